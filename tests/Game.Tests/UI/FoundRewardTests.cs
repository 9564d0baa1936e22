/*
 * Follows one reward on a flight's result, a ship that came as 30 tapes, through the two ways in
 * which it is shown. SetData followed by Light shows the ship first and swaps it for the item a
 * moment later; SetData with IsTold set shows the item and its label at once. The tests share the
 * widget and the reward that are made anew for each of them.
 */
namespace Vimra.Game.Tests;

/// <summary>Rewards of a flight, as its result shows them.</summary>
public sealed class FoundRewardTests : PopupTest
{
    readonly UIResultReward shown;

    // Tapes that have come for a ship because the player had it already
    readonly FoundReward found = new(
        new UIItemCellListData(
            new P_RewardedData
            {
                Type = RewardType.Item,
                RecordID = "2101",
                Stack = 30,
                Orig = P_RewardData.Of(RewardType.Ship, 11, 1),
            }
        ),
        "Probe"
    );

    public FoundRewardTests()
    {
        Data.LoadCSV();
        new Engine.Node("sounds").Add<SoundManager>();
        shown = Make<UIResultReward>("result/found");
    }

    [Fact]
    public void A_ship_that_the_player_has_turns_into_its_tapes_when_it_lights_up()
    {
        shown.SetData(found);
        shown.Light();
        Assert.Equal(RewardType.Ship, shown.m_Icon.Reward.Type);
        // The swap runs on time, so the icon still shows the ship right after Light and the item
        // 0.3 seconds later.
        Pass(0.3f);
        Assert.Equal(RewardType.Item, shown.m_Icon.Reward.Type);
        Assert.False(shown.m_First.IsActive);
    }

    [Fact]
    public void A_reward_tells_how_it_came_when_all_have_lit_up()
    {
        shown.SetData(found);
        shown.Light();
        // SetData reads this flag, so it must be called again for the label to appear.
        found.IsTold = true;
        shown.SetData(found);
        Assert.Equal(RewardType.Item, shown.m_Icon.Reward.Type);
        Assert.True(shown.m_First.IsActive);
        Assert.Equal("Probe", shown.m_txtFirst.Value);
    }
}
