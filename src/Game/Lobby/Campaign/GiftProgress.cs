namespace Vimra.Game;

/// <summary>The progress towards gifts: those of a chapter for stars, or those of a collection for ships or cards.</summary>
/// <param name="Count">The number of stars, ships or cards that the player has.</param>
/// <param name="Steps">The number that each gift needs.</param>
/// <param name="Taken">The indexes of the gifts that have been taken.</param>
public sealed record GiftProgress(int Count, int[] Steps, IReadOnlySet<int> Taken)
{
    public enum Gift
    {
        /// <summary>The player has too little for the gift.</summary>
        Ahead,

        /// <summary>The gift can be collected.</summary>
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
    public int Next => Steps.FirstOrDefault(it => it > Count, Steps.LastOrDefault());

    /// <summary>Whether a gift can be collected.</summary>
    public bool HasGift => Enumerable.Range(0, Steps.Length).Any(step => StateOf(step) == Gift.Ready);

    /// <summary>The name of the picture of a gift.</summary>
    public static string PictureOf(Gift gift) =>
        gift switch
        {
            Gift.Taken => "icon_box_star_03",
            Gift.Ready => "icon_box_star_02",
            _ => "icon_box_star_01",
        };

    /// <param name="step">The index of the gift.</param>
    public Gift StateOf(int step) =>
        Count < Steps[step] ? Gift.Ahead
        : Taken.Contains(step) ? Gift.Taken
        : Gift.Ready;
}
