namespace Vimra.Game;

/// <summary>The sounds of a ship in the lobby and the hangar: rows of <see cref="PLAY_DATA.dataSound"/>, 0 for none.</summary>
public sealed class COMMON_SCENE_SOUND_DATA
{
    public string ShipModel = "";

    /// <summary>The sound of the ship when it leaves to scout or to support a planet.</summary>
    public int ScoutSend;

    /// <summary>The sound of the ship when it arrives in the lobby.</summary>
    public int LobbyEnter;

    /// <summary>The sound of the ship when it takes off.</summary>
    public int Arcwing_up;

    /// <summary>The sound of the ship while it hovers.</summary>
    public int Arcwing_loop;

    /// <summary>The sound of the ship when it lands.</summary>
    public int Arcwing_down;

    /// <summary>The sound of the ship when it flies round a planet, as a hologram.</summary>
    public int PlanetSupport_around;
}

/// <summary>The lobby's and hangar's sounds, by the ship's group model.</summary>
public sealed class COMMON_SCENE_SOUND_DATA_LIST : DataClassParent
{
    public OrderedDictionary<string, COMMON_SCENE_SOUND_DATA> m_Dic = [];

    protected override void Load()
    {
        m_Dic = TableReader.Read("CommonSceneSoundData", (COMMON_SCENE_SOUND_DATA row) => row.ShipModel);
        // A row that lacks its model would be that of every ship whose model isn't known.
        m_Dic.Remove("");
    }
}

public partial class PLAY_DATA
{
    [Table(127)]
    public COMMON_SCENE_SOUND_DATA_LIST dataCommonSceneSound = new();
}
