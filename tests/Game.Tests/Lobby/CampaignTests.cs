using Vimra.Engine;
using static Vimra.Game.StageEntry;

namespace Vimra.Game.Tests;

/// <summary>What stages cost and bring, and how the campaign's widgets show it.</summary>
public sealed class CampaignTests : PopupTest
{
    [Theory]
    [InlineData(false, true, 3, false, true, true, Closed)]
    // Entries count from the first flight on.
    [InlineData(true, false, 0, false, true, false, Open)]
    [InlineData(true, false, 0, false, false, true, NeedsFuel)]
    [InlineData(true, true, 2, false, true, true, Open)]
    // Entries and fuel are missing, and both could be bought: an entry comes first.
    [InlineData(true, true, 0, true, false, true, NeedsEntries)]
    [InlineData(true, true, 0, false, false, true, Closed | NoEntries)]
    [InlineData(true, true, 1, false, false, false, Closed | NoFuel)]
    [InlineData(true, true, 0, false, false, false, Closed | NoFuel | NoEntries)]
    public void A_stage_tells_what_stands_in_the_way(
        bool isUnlocked,
        bool isKnown,
        int entries,
        bool canBuyEntries,
        bool hasFuel,
        bool canBuyFuel,
        StageEntry expected
    ) =>
        Assert.Equal(
            expected,
            new StageEntryFacts
            {
                IsUnlocked = isUnlocked,
                IsKnown = isKnown,
                EnterCount = entries,
                Charge = new CHARGE_DATA { ChargeLimitCount = canBuyEntries ? 1 : 0 },
                HasFuel = hasFuel,
                CanBuyFuel = canBuyFuel,
            }.State
        );

    // The server asks for the same price: a bonus that would save part of a unit saves nothing of it.
    [Theory]
    [InlineData(6, 80, 5)]
    [InlineData(10, 50, 5)]
    [InlineData(100, 47, 48)]
    [InlineData(5, 100, 5)]
    [InlineData(1, 50, 1)]
    [InlineData(0, 50, 0)]
    public void Fuel_costs_its_share_while_a_bonus_runs(int full, int percent, int price) =>
        Assert.Equal(price, HotTimeEvent.Reduced(full, percent));

    [Fact]
    public void Tabs_that_are_asked_for_at_once_keep_their_own_records()
    {
        var told = new List<int>();
        foreach (int tab in (int[])[11, 21])
            Hub.SendBattleRecrodTabData(tab, () => told.Add(tab), isWaitedFor: false);
        for (int i = 0; i < 2; i++)
        {
            string asked = Json.Read<C2S_BattleRecordTabData>(Server.Last.Body!)!.RecordID;
            Server.Agree(new S2C_BattleRecordTabData { BattleRecordTabData = new() { RecordID = asked } });
            Step(2);
        }
        Assert.Equal([11, 21], told);
        Assert.Equal(["11", "21"], PLAY_DATA.ins.m_BattleRecordData.Values.Select(static it => it.RecordID));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_star_that_was_lighting_up_when_the_page_closed_does_not_glow_on_other_stages(bool isFilledFirst)
    {
        Data.LoadCSV();
        var row = Make<StageMission>("campaign/mission");
        var glow = row.img.Node.Find("objParticle")!;
        var mission = Data.dataStageMission.m_Dic.Values.First();
        row.SetData(mission, isClear: false);
        row.Light();
        Pass(0.1f);
        Assert.True(glow.IsActive);
        row.SetActive(false);
        row.SetActive(!isFilledFirst);
        row.SetData(mission, isClear: false);
        row.SetActive(true);
        Assert.False(glow.IsShown);
        Assert.Equal(1f, row.img.Node.Scale.X);
        Assert.Equal("icon_star_02", row.img.SpriteName);
    }

    [Fact]
    public void The_stars_of_a_chapter_bring_its_gifts()
    {
        var stars = new GiftProgress(12, [5, 10, 15], new HashSet<int> { 0 });
        Assert.Equal(15, stars.Next);
        Assert.Equal(
            [GiftProgress.Gift.Taken, GiftProgress.Gift.Ready, GiftProgress.Gift.Ahead],
            [stars.StateOf(0), stars.StateOf(1), stars.StateOf(2)]
        );
        Assert.Equal(5, (stars with { Count = 4 }).Next);
        Assert.Equal(15, (stars with { Count = 40 }).Next);
    }

    [Fact]
    public void A_press_on_the_level_leaves_it_its_colour()
    {
        var button = Make<UILobbyButton>("campaign/level-button");
        button.m_SoundType = ButtonObject.SoundType.None;
        button.txt!.Color = Utility.GetLodColor(2);
        ScreenTest.Tap(button.Node);
        Assert.Equal(Utility.GetLodColor(2), button.txt.Color);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(2, false)] // on another device
    public void A_campaign_opens_before_the_eyes_of_those_who_have_not_flown_there(int cleared, bool isNew)
    {
        Hub.userData.Level = 15;
        var stage = new STAGE_DATA { Id = 7, StageGroupID = 211 };
        Data.dataStage.dic[7] = stage;
        Data.dataStage.dicGroup[211] = Data.dataStage.dicGroup[212] = [stage];
        Data.dataStageGroup.m_Dic[2] =
        [
            new()
            {
                StageGroupID = 211,
                SideType = SideType.LightSide,
                LevelType = 1,
                UnlockAccountLv = 15,
                UnlockCode = STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.LicenseOpen,
            },
            new()
            {
                StageGroupID = 212,
                SideType = SideType.LightSide,
                LevelType = 2,
                UnlockAccountLv = 24,
            },
        ];
        Hub.userData.StageGroupStateList["211"] = new() { TotalClear = cleared };
        var card = Make<UICampaignSelectItem>("campaign/card");
        card.Show(new() { CampaignID = 2 }, SideType.LightSide);
        Assert.True(card.IsOpen);
        Assert.Equal(isNew, card.IsNew);
        Assert.Equal("/3", card.txtSubMissionMax.Value);
    }
}
