using static Vimra.Game.StageEntry;

namespace Vimra.Game.Tests;

/// <summary>What stages cost and bring, and how the campaign's widgets show it.</summary>
public sealed class CampaignTests : PopupTest
{
    // A stage that can be flown. All its entries can be bought back, and so can fuel.
    static readonly StageEntryFacts ready = new()
    {
        IsUnlocked = true,
        IsKnown = true,
        EnterCount = 3,
        Charge = new() { ChargeLimitCount = 1 },
        HasFuel = true,
        CanBuyFuel = true,
    };

    static readonly StageEntryFacts withoutEntries = ready with { Played = 3 };
    static readonly StageEntryFacts withoutFuel = ready with { HasFuel = false };

    [Fact]
    public void A_stage_with_entries_and_fuel_is_open_even_if_neither_could_be_bought() =>
        Assert.Equal(Open, (ready with { Charge = null, CanBuyFuel = false }).State);

    [Fact]
    public void A_stage_that_was_not_reached_is_closed_whatever_the_player_has() =>
        Assert.Equal(Closed, (ready with { IsUnlocked = false }).State);

    [Fact]
    public void Entries_count_from_the_first_flight_on()
    {
        Assert.Equal(Open, (withoutEntries with { IsKnown = false, Charge = null }).State);
        Assert.Equal(NeedsFuel, (withoutEntries with { IsKnown = false, Charge = null, HasFuel = false }).State);
    }

    [Fact]
    public void Entries_are_bought_before_fuel() =>
        Assert.Equal(NeedsEntries, (withoutEntries with { HasFuel = false }).State);

    [Fact]
    public void A_stage_without_entries_is_closed_if_no_more_can_be_bought() =>
        Assert.Equal(Closed | NoEntries, (withoutEntries with { Charge = new(), HasFuel = false }).State);

    [Fact]
    public void A_stage_without_fuel_is_closed_if_none_can_be_bought() =>
        Assert.Equal(Closed | NoFuel, (withoutFuel with { CanBuyFuel = false }).State);

    [Fact]
    public void A_closed_stage_tells_all_that_it_lacks() =>
        Assert.Equal(
            Closed | NoFuel | NoEntries,
            (withoutEntries with { Charge = new(), HasFuel = false, CanBuyFuel = false }).State
        );

    // The server works out the same price: a bonus that would save only a part of a unit doesn't save it.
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
    public void A_star_that_was_lighting_up_when_the_page_closed_does_not_glow_on_other_stages(bool isFilledWhileHidden)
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
        row.SetActive(!isFilledWhileHidden);
        row.SetData(mission, isClear: false);
        row.SetActive(true);
        Assert.False(glow.IsShown);
        Assert.Equal(1f, row.img.Node.Scale.X);
        Assert.Equal("icon_star_02", row.img.SpriteName);
    }

    // Gifts wait at 5, 10 and 15 stars. The first one has been taken.
    static GiftProgress With(int stars) => new(stars, [5, 10, 15], new HashSet<int> { 0 });

    [Fact]
    public void A_gift_is_ready_once_a_chapter_has_its_stars()
    {
        var progress = With(stars: 12);
        Assert.Equal(GiftProgress.Gift.Taken, progress.StateOf(0));
        Assert.Equal(GiftProgress.Gift.Ready, progress.StateOf(1));
        Assert.Equal(GiftProgress.Gift.Ahead, progress.StateOf(2));
    }

    [Theory]
    [InlineData(4, 5)]
    [InlineData(12, 15)]
    [InlineData(40, 15)] // there is no further gift
    public void The_stars_of_a_chapter_lead_to_the_next_gift(int stars, int next) =>
        Assert.Equal(next, With(stars).Next);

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
        // The chapters of the campaign, by their levels. The player can't fly the second one yet.
        const int Chapter = 211;
        const int HarderChapter = 212;
        Hub.userData.Level = 15;
        var stage = new STAGE_DATA { Id = 7, StageGroupID = Chapter };
        Data.dataStage.dic[7] = stage;
        Data.dataStage.dicGroup[Chapter] = Data.dataStage.dicGroup[HarderChapter] = [stage];
        Data.dataStageGroup.m_Dic[2] =
        [
            new()
            {
                StageGroupID = Chapter,
                SideType = SideType.LightSide,
                LevelType = 1,
                UnlockAccountLv = 15,
                UnlockCode = STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.LicenseOpen,
            },
            new()
            {
                StageGroupID = HarderChapter,
                SideType = SideType.LightSide,
                LevelType = 2,
                UnlockAccountLv = 24,
            },
        ];
        Hub.userData.StageGroupStateList[$"{Chapter}"] = new() { TotalClear = cleared };
        var card = Make<UICampaignSelectItem>("campaign/card");
        card.Show(new() { CampaignID = 2 }, SideType.LightSide);
        Assert.True(card.IsOpen);
        Assert.Equal(isNew, card.IsNew);
        // Only the stars that can be had now are counted.
        Assert.Equal("/3", card.txtSubMissionMax.Value);
    }
}
