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
        int picture = pictures.Length == 0 ? 0 : Utility.ToId(pictures[Dice.Cosmetic.Next(pictures.Length)]);
        if (LobbyManager.ins is { } lobby)
        {
            lobby.uiSceneLoading.ShowLoad(picture, Go);
            return;
        }
        data.m_LoadingImgIndex = picture;
        Go();

        void Go()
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
