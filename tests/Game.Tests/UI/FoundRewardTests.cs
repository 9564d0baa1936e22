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

    [Fact]
    public void The_same_material_from_two_tables_is_told_once()
    {
        P_RewardedData Item(string id, int stack, RewardType from = RewardType.Item) =>
            new()
            {
                Type = RewardType.Item,
                RecordID = id,
                Stack = stack,
                Orig = P_RewardData.Of(from, 1, 1),
            };
        var told = UIItemCellListData.Summed([
            Item("1", 2),
            Item("2", 30, RewardType.Ship),
            Item("1", 3),
            Item("2", 4),
        ]);
        Assert.Equal([("1", 5), ("2", 30), ("2", 4)], told.Select(static it => (it.Reward.RecordID, it.Reward.Stack)));
    }

    [Fact]
    public void Money_from_two_places_is_told_once_and_each_card_stands_for_itself()
    {
        static P_RewardedData Found(RewardType type, string id, int stack, int before) =>
            new()
            {
                Type = type,
                RecordID = id,
                Stack = stack,
                Orig = before > 0 ? P_RewardData.Of(type, 0, before) : null,
            };
        var told = UIItemCellListData.Summed([
            Found(RewardType.Money, "0", 240, 200),
            Found(RewardType.BoostCard, "31", 1, 0),
            Found(RewardType.Cash, "0", 5, 0),
            Found(RewardType.Money, "", 300, 0),
            Found(RewardType.BoostCard, "31", 1, 0),
        ]);
        Assert.Equal(
            [
                (RewardType.Money, 540, 40),
                (RewardType.BoostCard, 1, 0),
                (RewardType.Cash, 5, 0),
                (RewardType.BoostCard, 1, 0),
            ],
            told.Select(static it => (it.Reward.Type, it.Reward.Stack, it.Bonus))
        );
    }
}
