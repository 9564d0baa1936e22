namespace Vimra.Game.Tests;

/// <summary>Rewards of a flight, as its result shows them.</summary>
public sealed class FoundRewardTests : PopupTest
{
    [Fact]
    public void A_ship_that_the_player_has_turns_into_its_tape_when_it_lights_up()
    {
        Data.LoadCSV();
        var shown = Make<UIResultReward>("result/found");
        new Engine.Node("sounds").Add<SoundManager>();
        var found = new FoundReward(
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
        shown.SetData(found);
        Assert.Equal(RewardType.Ship, shown.m_Icon.Reward.Type);
        Assert.False(shown.m_First.IsActive);
        shown.Light();
        Assert.Equal(RewardType.Ship, shown.m_Icon.Reward.Type);
        Pass(0.3f);
        Assert.Equal(RewardType.Item, shown.m_Icon.Reward.Type);
        Assert.False(shown.m_First.IsActive);
        found.IsTold = true;
        shown.SetData(found);
        Assert.Equal(RewardType.Item, shown.m_Icon.Reward.Type);
        Assert.True(shown.m_First.IsActive);
    }
}
