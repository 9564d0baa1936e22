using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The gauge of a chapter's stars, up to its three gifts.</summary>
public sealed class StageReward : Component
{
    public Slider[] sliderGauge = [];
    public Image[] imgStar = [];

    /// <summary>The effects on gifts that can be collected.</summary>
    public Node[] objStar_P_FX = [];

    /// <returns>True if a gift can be collected.</returns>
    public bool SetData(StageStars stars)
    {
        // A stretch leads to each gift; some collections have only two gifts.
        for (int i = 0; i < sliderGauge.Length; i++)
            sliderGauge[i].Node.Parent!.SetActive(i < stars.Steps.Length);
        for (int i = 0; i < sliderGauge.Length && i < stars.Steps.Length; i++)
        {
            int before = i == 0 ? 0 : stars.Steps[i - 1],
                length = stars.Steps[i] - before;
            sliderGauge[i].Value = length > 0 ? Math.Clamp((float)(stars.Count - before) / length, 0, 1) : 1;
            var state = stars.StateOf(i);
            imgStar[i].SpriteName = StageStars.PictureOf(state);
            objStar_P_FX[i].SetActive(state == StageStars.Gift.Ready);
        }
        return stars.HasGift;
    }
}

/// <summary>The number of stars in a chapter, the numbers that its gifts need, and the indexes of the taken gifts.</summary>
public readonly record struct StageStars(int Count, int[] Steps, IReadOnlySet<int> Taken)
{
    public enum Gift
    {
        Ahead,
        Ready,
        Taken,
    }

    public static StageStars Of(STAGE_GROUP_DATA group) =>
        new(
            NetworkManager.ins.userData.StageGroupStateList.GetValueOrDefault($"{group.StageGroupID}")?.TotalStar ?? 0,
            Array.ConvertAll(group.m_Rewards, static it => it.StageGroupReward),
            PLAY_DATA.ins.m_StageGroupData.GetValueOrDefault(group.StageGroupID)?.RewardedList ?? []
        );

    /// <summary>The number of stars for the next gift, or for the last one if all are reached.</summary>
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
            var stars = this;
            return Enumerable.Range(0, Steps.Length).Any(step => stars.StateOf(step) == Gift.Ready);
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
