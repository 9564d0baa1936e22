using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The gauge that leads to the gifts of a chapter or a collection, at most three.</summary>
public sealed class StageReward : Component
{
    public Slider[] sliderGauge = [];
    public Image[] imgStar = [];

    /// <summary>The effects on gifts that can be collected.</summary>
    public Node[] objStar_P_FX = [];

    /// <returns>True if a gift can be collected.</returns>
    public bool SetData(GiftProgress progress)
    {
        // A stretch leads to each gift; some collections have only two gifts.
        for (int i = 0; i < sliderGauge.Length; i++)
            sliderGauge[i].Node.Parent!.SetActive(i < progress.Steps.Length);
        for (int i = 0; i < sliderGauge.Length && i < progress.Steps.Length; i++)
        {
            int before = i == 0 ? 0 : progress.Steps[i - 1],
                length = progress.Steps[i] - before;
            sliderGauge[i].Value = length > 0 ? Math.Clamp((float)(progress.Count - before) / length, 0, 1) : 1;
            var state = progress.StateOf(i);
            imgStar[i].SpriteName = GiftProgress.PictureOf(state);
            objStar_P_FX[i].SetActive(state == GiftProgress.Gift.Ready);
        }
        return progress.HasGift;
    }
}

/// <summary>The progress towards gifts: those of a chapter for stars, or those of a collection for ships or cards.</summary>
/// <param name="Count">The number of stars, ships or cards that the player has.</param>
/// <param name="Steps">The number that each gift needs.</param>
/// <param name="Taken">The indexes of the gifts that have been taken.</param>
public readonly record struct GiftProgress(int Count, int[] Steps, IReadOnlySet<int> Taken)
{
    public enum Gift
    {
        Ahead,
        Ready,
        Taken,
    }

    public static GiftProgress Of(STAGE_GROUP_DATA group) =>
        new(
            NetworkManager.ins.userData.StageGroupStateList.GetValueOrDefault($"{group.StageGroupID}")?.TotalStar ?? 0,
            Array.ConvertAll(group.m_Rewards, static it => it.StageGroupReward),
            PLAY_DATA.ins.m_StageGroupData.GetValueOrDefault(group.StageGroupID)?.RewardedList ?? []
        );

    public static GiftProgress Of(UICollectionGroupData group) =>
        new(
            group.m_GetCount,
            Array.ConvertAll(group.Steps, static it => it.RewardCondition),
            Enumerable
                .Range(0, group.Steps.Length)
                .Where(step => group.m_RewardStates[step] == RewardState.Complete)
                .ToHashSet()
        );

    /// <summary>The number that the next gift needs, or the last one if all are reached.</summary>
    public int Next
    {
        get
        {
            int count = Count;
            return Array.Find(Steps, it => it > count) is > 0 and var next ? next : Steps.LastOrDefault();
        }
    }

    /// <summary>Whether a gift can be collected.</summary>
    public bool HasGift
    {
        get
        {
            var progress = this;
            return Enumerable.Range(0, Steps.Length).Any(step => progress.StateOf(step) == Gift.Ready);
        }
    }

    /// <summary>The name of the picture of a gift.</summary>
    public static string PictureOf(Gift gift) =>
        gift switch
        {
            Gift.Taken => "icon_box_star_03",
            Gift.Ready => "icon_box_star_02",
            _ => "icon_box_star_01",
        };

    public Gift StateOf(int step) =>
        Count < Steps[step] ? Gift.Ahead
        : Taken.Contains(step) ? Gift.Taken
        : Gift.Ready;
}
