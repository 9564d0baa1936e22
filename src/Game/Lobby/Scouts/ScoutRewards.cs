using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What an errand brings, as the list of errands and the choice of ships show it.</summary>
static class ScoutRewards
{
    /// <param name="or">The word between the items, shown if the errand brings only one of them.</param>
    public static void Show(
        SCOUT_DATA scout,
        UILobbyItemIcon[] items,
        Text or,
        UIRewardGoods credits,
        UIRewardGoods experience
    )
    {
        items.ShowEach(scout.Rewards.ToArray(), static (place, reward) => place.SetData(reward));
        or.SetActive(scout.BringsOneOf);
        credits.txt.Value = $"{scout.Reward_Credit:#,0}";
        experience.ShowExperience(scout.Reward_Account_Exp);
    }

    /// <summary>Whether an event raises a kind of reward for the errands of a side.</summary>
    public static bool HasBonus(SideType side, HotTimeEventCodeType code) =>
        PLAY_DATA.ins.hotTimeEvent.IsEventCodeLabel(HotTimeEventType.ScoutEvent, code, side);
}
