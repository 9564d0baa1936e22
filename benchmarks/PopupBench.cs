/*
 * Measures three popups over an open lobby, each through Tell, which gives Figure.Opening one
 * action that opens the popup and one that closes it again. The popups live in the scene that
 * LobbyBench.Open sets up, so that call comes first, and the world is reset last.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures how long popups take to open: the player must not see the frame in which that happens.</summary>
static class PopupBench
{
    public static void Run()
    {
        var lobby = LobbyBench.Open();
        var rewards = PLAY_DATA
            .ins.dataItem.dic.Keys.Select(static id => new P_RewardedData
            {
                Type = RewardType.Item,
                RecordID = $"{id}",
                Stack = 5,
            })
            .ToList();
        Tell("message", lobby.popup, () => lobby.popup.ShowSelect("Leave the game?", null));
        Tell("level-up popup", Find<UILevelUpPopup>(), Find<UILevelUpPopup>().Show);
        Tell("long reward popup", Find<UIRewardPopup>(), () => Find<UIRewardPopup>().SetItems(rewards));
        World.Reset();
    }

    static T Find<T>()
        where T : class => Scenes.FindAnywhere<T>()!;

    static void Tell(string name, UIPopupBase popup, Action open)
    {
        Figure.Opening($"a {name}", open, Close);

        void Close()
        {
            // Hiding may take several frames, so the game is stepped until the popup is really
            // gone; otherwise the next opening would begin with one still shown.
            popup.Hide();
            while (popup.IsShown)
                GameTime.Step();
        }
    }
}
