namespace Vimra.Game;

// The sounds of ships in their own scenes, by the ship's model, and those of the hangars; 0 for none.
public partial class PLAY_DATA
{
    // The hum of each hangar.
    public const int AMBIENT_SOUND_CLASSIC_LIGHT = 100001;
    public const int AMBIENT_SOUND_CLASSIC_DARK = 100002;
    public const int AMBIENT_SOUND_SEQUEL_LIGHT = 100003;
    public const int AMBIENT_SOUND_SEQUEL_DARK = 100004;

    /// <summary>The sound of a ship that flies into a battle with an animation.</summary>
    public int GetSoundPlayInGameIntro(string shipmodel, int aniid) =>
        dataSceneSound.m_Dic.GetValueOrDefault(GetShipGroupModel(shipmodel))?.GetValueOrDefault(aniid) ?? 0;

    public int GetSoundLobbyIntro(string shipmodel) => GetCommonSceneSound(shipmodel)?.LobbyEnter ?? 0;

    public int GetSoundLobbyScoutIntro(string shipmodel) => GetCommonSceneSound(shipmodel)?.ScoutSend ?? 0;

    public int GetPlentShipSoundId(string shipmodel) => GetCommonSceneSound(shipmodel)?.PlanetSupport_around ?? 0;

    public COMMON_SCENE_SOUND_DATA? GetCommonSceneSound(string shipmodel) =>
        dataCommonSceneSound.m_Dic.GetValueOrDefault(GetShipGroupModel(shipmodel));

    /// <summary>The hum of a hangar.</summary>
    public static int GetHangerAmgientSound(SideType side, int era) =>
        (side, era) switch
        {
            (SideType.LightSide, Eras.Sequel) => AMBIENT_SOUND_SEQUEL_LIGHT,
            (SideType.LightSide, _) => AMBIENT_SOUND_CLASSIC_LIGHT,
            (_, Eras.Classic) => AMBIENT_SOUND_CLASSIC_DARK,
            (_, Eras.Sequel) => AMBIENT_SOUND_SEQUEL_DARK,
            _ => AMBIENT_SOUND_CLASSIC_LIGHT,
        };

    /// <summary>The model whose sounds a ship uses. Ships of one group sound alike; a ship without a group has its own.</summary>
    public string GetShipGroupModel(string shipmodel) =>
        dataModelGroup.GetPlayerGroupModel(shipmodel) is { Length: > 0 } group ? group : shipmodel;

    /// <summary>The model whose sounds a bullet uses. Bullets of one family sound alike.</summary>
    public static string GetBulletModel(string shipmodel) =>
        shipmodel == "beam" || shipmodel.StartsWith("beam_green") || shipmodel.StartsWith("beam_red") ? "beam"
        : shipmodel.StartsWith("missile") ? "missile"
        : shipmodel.StartsWith("tail") ? "tail"
        : shipmodel;

    /// <summary>The sound of an enemy's bullet that hits a player's ship.</summary>
    public int GetUserHitSound(string shipmodel, string bulletmodel, bool issheild) =>
        dataHitSound.GetUserHitSound(GetShipGroupModel(shipmodel), GetBulletModel(bulletmodel), issheild);

    public int GetEnemyHitSound(string shipmodel, string bulletmodel, bool issheild) =>
        dataHitSound.GetEnemyHitSound(GetShipGroupModel(shipmodel), GetBulletModel(bulletmodel), issheild);
}
