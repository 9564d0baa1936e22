using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Marks the rewards of a flight or an errand that an event raises.</summary>
public static class BonusMarks
{
    /// <param name="isRaised">Whether the event raises a kind of reward.</param>
    /// <param name="items">The mark for all items together.</param>
    /// <returns>Whether any reward is raised.</returns>
    public static bool Show(
        Predicate<HotTimeEventCodeType> isRaised,
        UIRewardGoods credits,
        UIRewardGoods experience,
        Node items
    )
    {
        bool areItems = isRaised(HotTimeEventCodeType.RewardUp),
            areCredits = isRaised(HotTimeEventCodeType.CreditUp),
            isExperience = isRaised(HotTimeEventCodeType.AccountEXPUp);
        items.SetActive(areItems);
        credits.objEvent.OrNull()?.SetActive(areCredits);
        experience.objEvent.OrNull()?.SetActive(isExperience);
        return areItems || areCredits || isExperience;
    }
}
