namespace Vimra.Game;

/// <summary>The sounds of a ship's own scenes and of the hangars, by the ship's model; 0 for none.</summary>
public partial class PLAY_DATA
{
    /// <summary>It flies into a battle with this movement.</summary>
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
            (SideType.LightSide, 2) => 100003,
            (SideType.LightSide, _) => 100001,
            (_, 1) => 100002,
            (_, 2) => 100004,
            _ => 100001,
        };

    /// <summary>Ships of one group sound alike. One that is in none stands for itself.</summary>
    public string GetShipGroupModel(string shipmodel) =>
        dataModelGroup.GetPlayerGroupModel(shipmodel) is { Length: > 0 } group ? group : shipmodel;

    /// <summary>So do bullets of one family.</summary>
    public static string GetBulletModel(string shipmodel) =>
        shipmodel == "beam" || shipmodel.StartsWith("beam_green") || shipmodel.StartsWith("beam_red") ? "beam"
        : shipmodel.StartsWith("missile") ? "missile"
        : shipmodel.StartsWith("tail") ? "tail"
        : shipmodel;

    /// <summary>A bullet of the enemy hits a player's ship.</summary>
    public int GetUserHitSound(string shipmodel, string bulletmodel, bool issheild) =>
        dataHitSound.GetUserHitSound(GetShipGroupModel(shipmodel), GetBulletModel(bulletmodel), issheild);

    public int GetEnemyHitSound(string shipmodel, string bulletmodel, bool issheild) =>
        dataHitSound.GetEnemyHitSound(GetShipGroupModel(shipmodel), GetBulletModel(bulletmodel), issheild);
}
