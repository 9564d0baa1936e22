namespace Vimra.Game;

/// <summary>The sounds of a ship's own scenes, by its model; 0 for none.</summary>
public partial class PLAY_DATA
{
    /// <summary>It flies into a battle with this movement.</summary>
    public int GetSoundPlayInGameIntro(string shipmodel, int aniid) =>
        dataSceneSound.m_Dic.GetValueOrDefault(GroupOf(shipmodel))?.GetValueOrDefault(aniid) ?? 0;

    public int GetSoundLobbyIntro(string shipmodel) => ScenesOf(shipmodel)?.LobbyEnter ?? 0;

    public int GetSoundLobbyScoutIntro(string shipmodel) => ScenesOf(shipmodel)?.ScoutSend ?? 0;

    public int GetPlentShipSoundId(string shipmodel) => ScenesOf(shipmodel)?.PlanetSupport_around ?? 0;

    COMMON_SCENE_SOUND_DATA? ScenesOf(string shipmodel) =>
        dataCommonSceneSound.m_Dic.GetValueOrDefault(GroupOf(shipmodel));

    string GroupOf(string shipmodel) => dataModelGroup.GetPlayerGroupModel(shipmodel);
}
