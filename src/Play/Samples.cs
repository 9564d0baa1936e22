using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Play;

/// <summary>Gives popups and widgets that are shown alone something to show, so that they can be looked at.</summary>
static partial class Samples
{
    public static void Fill(Node screen)
    {
        if (screen.GetBelow<ShowPopups>().OrNull() is { } all)
        {
            all.Fill = Fill;
            return;
        }
        // The popups of a screen open from it.
        foreach (var it in screen.GetAllBelow<Component>().Where(it => it.Node == screen || it is not UIPopupBase))
            if (Find(it) is { } fill)
                fill(it);
            else if (it is UIPopupBase popup)
                popup.Show();
    }

    /// <summary>Cases of the ship's side, one after the other: common ones, or as rare as HowMany says, from 1 to 3.</summary>
    public static IEnumerator<Wait> OpenCases(int ship)
    {
        yield return Wait.Until(static () => Scenes.FindAnywhere<DataValutControl>().OrNull() is not null);
        var (control, row) = (Scenes.FindAnywhere<DataValutControl>()!, PLAY_DATA.ins.dataShip.dic[ship]);
        while (true)
        {
            bool isOver = false;
            control.DataValutEnd = () => isOver = true;
            control.StartPlay((ShipGradeAniName)HowMany, row.type_side, best: HowMany > 2 ? row : null);
            yield return Wait.Until(() => isOver);
        }
    }

    /// <summary>How one kind of popup or widget is filled.</summary>
    sealed record Sample(Type Kind, Action<Component> Fill);

    static Sample For<T>(Action<T> fill)
        where T : Component => new(typeof(T), it => fill((T)it));

    static Action<Component>? Find(Component it) =>
        it is UIReuseGrid grid ? Find(lists, grid.cell) : Find(popups, it) ?? Find(widgets, it) ?? Find(cards, it);

    static Action<Component>? Find(Sample[] samples, Component kind) =>
        Array.Find(samples, it => it.Kind.IsInstanceOfType(kind))?.Fill;

    // The number of the last widget of each class that was filled.
    static readonly Dictionary<Type, int> filled = [];

    /// <summary>Counts the widgets of a class from 0 on, so that each can show something else.</summary>
    static int Next(Component widget) => filled[widget.GetType()] = filled.GetValueOrDefault(widget.GetType(), -1) + 1;

    /// <summary>What the variable VIMRA_COUNT says: mostly the number of rewards to show; 1 without it.</summary>
    static int HowMany => int.TryParse(Environment.GetEnvironmentVariable("VIMRA_COUNT"), out int count) ? count : 1;

    /// <summary>Coins, a ship, and then items in growing numbers.</summary>
    static List<P_RewardedData> Rewards(int count)
    {
        var all = PLAY_DATA
            .ins.dataItem.dic.Values.Where(static it => it.Icon > 0)
            .Select(static (it, i) => Reward(RewardType.Item, it.id, 1 << i % 14));
        return
        [
            .. new[]
            {
                Reward(RewardType.Cash, 0, 250),
                Reward(RewardType.Money, 0, 1250000),
                Reward(RewardType.Ship, PLAY_DATA.ins.dataShip.dic.GetAt(0).Key, 1),
            }
                .Concat(all)
                .Take(count),
        ];
    }

    static P_RewardedData Reward(RewardType type, int id, int count) =>
        new()
        {
            Type = type,
            RecordID = $"{id}",
            Stack = count,
        };
}
