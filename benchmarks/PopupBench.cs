using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures how long popups take to open: the player must not see the frame in which that happens.</summary>
static class PopupBench
{
    const float Frame = 1 / 60f;
    const int Rounds = 60;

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

    /// <summary>Measures the call and the first frame after it. The first opening builds the popup and doesn't count.</summary>
    static void Tell(string name, UIPopupBase popup, Action open)
    {
        var times = new double[Rounds];
        for (int i = -1; i < Rounds; i++)
        {
            double time = Figure.Median(
                1,
                () =>
                {
                    open();
                    World.Step(Frame);
                }
            );
            if (i >= 0)
                times[i] = time;
            popup.Hide();
            while (popup.IsShown)
                World.Step(Frame);
        }
        Array.Sort(times);
        // The third longest time counts, as players also notice a frame that is lost now and then.
        Figure.Tell($"opening a {name} again, without drawing", times[^3], 1000 / 60.0, "ms");
    }
}
