namespace Vimra.Game;

// The music of the present map.
public partial class StageManager
{
    /// <summary>The music of the map for the side that flies here; empty for any other side.</summary>
    public string MapMusic => MusicFor(static it => it.Light_BGM, static it => it.Dark_BGM);

    /// <summary>The music of the map while a boss is there.</summary>
    public string BossMusic => MusicFor(static it => it.Light_Boss_BGM, static it => it.Dark_Boss_BGM);

    string MusicFor(Func<MAP_DATA, string> light, Func<MAP_DATA, string> dark) =>
        (PLAY_DATA.ins.PLAY_SIDE, m_MapData) switch
        {
            (SideType.LightSide, { } map) => light(map),
            (SideType.DarkSide, { } map) => dark(map),
            _ => "",
        };
}
