using Vimra.Engine;

namespace Vimra.Game;

// The part that starts a battle after the server has opened its stage, from the lobby or after another battle.
public sealed partial class QLSceneLoadManager : IStageEntry
{
    public void ReadyGame()
    {
        var data = PLAY_DATA.ins;
        if (data.COMMON_STAGE_DATA is not { } stage)
            return;
        string[] pictures = data.dataMap.dic.GetValueOrDefault(stage.MapId)?.LoadingId ?? [];
        // One of the pictures of the place where the battle is; 0 if it has none.
        int picture = pictures.Length == 0 ? 0 : Utility.ToId(pictures[Dice.Cosmetic.Next(pictures.Length)]);
        if (LobbyManager.ins is { } lobby)
        {
            lobby.uiSceneLoading.ShowLoad(picture, OpenBattle);
            return;
        }
        data.m_LoadingImgIndex = picture;
        OpenBattle();

        void OpenBattle()
        {
            data.GameDataInit();
            // Without a script, the flight would be won at once.
            if (data.SetData(stage.WaveTable))
                LoadingScene(PLAY_DATA.SCENES.PLAY);
            else
                TellFailure(hasLobby: true);
        }
    }
}
