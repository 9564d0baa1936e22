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
        Assert.Equal((RewardType.Ship, false), (shown.m_Icon.Reward.Type, shown.m_First.IsActive));
        shown.Light();
        Assert.Equal(RewardType.Ship, shown.m_Icon.Reward.Type);
        Pass(0.3f);
        Assert.Equal((RewardType.Item, false), (shown.m_Icon.Reward.Type, shown.m_First.IsActive));
        found.IsTold = true;
        shown.SetData(found);
        Assert.Equal((RewardType.Item, true), (shown.m_Icon.Reward.Type, shown.m_First.IsActive));
    }

    [Fact]
    public void Only_rare_finds_shine_as_they_light_up()
    {
        Tables["ShipData"] = "id,ShipGroupId,Grade\n11,1,1\n15,1,5";
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        var shown = Make<UIResultReward>("result/found");
        new Engine.Node("sounds").Add<SoundManager>();

        float GlowOf(RewardType type, int id)
        {
            shown.SetData(new FoundReward(new UIItemCellListData(P_RewardData.Of(type, id, 1)), "Probe"));
            Assert.Equal(0, shown.glow.Alpha);
            shown.Light();
            Pass(0.5f);
            return shown.glow.Alpha;
        }

        Assert.InRange(GlowOf(RewardType.Ship, 15), 0.3f, 1);
        Assert.Equal(0, GlowOf(RewardType.Ship, 11));
    }
}
