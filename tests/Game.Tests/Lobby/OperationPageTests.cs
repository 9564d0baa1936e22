using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>
/// The pages of operations: which flights they offer, what they ask the server for, and what they show of its answer.
/// </summary>
public sealed class OperationPageTests : LobbyRig
{
    static UILobbyStagePopup Offer => Lobby.uiCharge.uiLobbyStagePopup;

    /// <summary>Buys the entries that are offered.</summary>
    static void Buy()
    {
        Assert.True(Offer.IsOpen, "No entries are offered.");
        Pass(0.4);
        Offer.ClickOK();
    }

    static string Left(int count) => Utility.Fill(Text.Strings("SM_EnterCount"), count);

    /// <summary>Opens the menu of operations, and presses one.</summary>
    static UILobbyBattleRecordMenu PressEntry(BattleRecordType operation)
    {
        Clear(111010);
        Hub.userData.Level = 13;
        var menu = Enter<UILobbyBattleRecordMenu>();
        menu.Show(SideType.LightSide);
        menu.menus.Single(it => it.m_Type == operation).OnClickEnter();
        return menu;
    }

    [Theory]
    [InlineData(BattleRecordType.EliteShip, BeforWindow.WindowsName.Lobby_BattleRecord_Stage)]
    [InlineData(BattleRecordType.Epic, BeforWindow.WindowsName.Lobby_Epic)]
    [InlineData(BattleRecordType.DailyBattle, BeforWindow.WindowsName.Lobby_DailyBattle)]
    public void Each_operation_leads_to_its_own_page(BattleRecordType operation, BeforWindow.WindowsName page)
    {
        PressEntry(operation);
        Assert.Equal(page, Lobby.uiTop.CURRENT_POPUP);
    }

    [Theory]
    [InlineData(BattleRecordType.Defence, 2)]
    [InlineData(BattleRecordType.Battleship, 3)]
    public void An_operation_that_opens_later_tells_what_it_waits_for(BattleRecordType operation, int row)
    {
        Assert.True(PressEntry(operation).IsOpen);
        Assert.Equal(Utility.GetString(row, Data.strBattleRecordTab, isCode: true), Told);
    }

    // A battle of the records, its group in the account, and its stage at the first difficulty.
    const int RecordTab = 11;
    const string RecordGroup = "111";
    const string EasyStage = "21101";

    /// <summary>
    /// Opens a battle whose three entries of today are used. Its first two difficulties are open, and the first has all stars.
    /// </summary>
    static UILobbyBattleRecordStage OpenRecords()
    {
        Clear(111010, 113002);
        Data.m_BattleRecordData[RecordTab] = new()
        {
            NextResetTime = DateTime.MaxValue,
            GroupList = new() { [RecordGroup] = new() { DailyPlayCount = 3 } },
            StageList = new()
            {
                [EasyStage] = new() { Clear = true, MissionList = [true, true, true] },
            },
        };
        var page = Enter<UILobbyBattleRecordStage>();
        page.Show(Data.dataBattleRecordTab.m_Dic[RecordTab]);
        return page;
    }

    static string FlightsLeft(int count) => Utility.Fill(Text.Strings("SM_FlightsLeft"), count);

    /// <summary>Buys the used entries back.</summary>
    void BuyRecordEntries(UILobbyBattleRecordStage page)
    {
        page.ClickBattleStart();
        Buy();
        Assert.Equal(RecordGroup, Asked<C2S_ChargeBattleRecord>()?.GroupID);
        Agree(
            new S2C_ChargeBattleRecord
            {
                GroupID = RecordGroup,
                GroupData = new() { DailyCharge = 1 },
            }
        );
    }

    [Fact]
    public void A_battle_of_the_records_is_flown_at_an_open_difficulty()
    {
        var page = OpenRecords();
        page.ClickLevelList(2);
        Assert.Equal("1,500", page.txtCredit.txt!.Value);
        Assert.Equal("", Told);
        page.ClickLevelList(3);
        Assert.Equal("1,500", page.txtCredit.txt.Value);
        Assert.Contains(Utility.GetLodName(2), Told);
    }

    [Fact]
    public void Entries_of_a_battle_are_bought_for_all_its_difficulties()
    {
        var page = OpenRecords();
        page.ClickLevelList(2);
        BuyRecordEntries(page);
        Assert.Equal(FlightsLeft(3), page.txtPlayCount.Value);
        page.ClickLevelList(1);
        Assert.Equal(FlightsLeft(3), page.txtPlayCount.Value);
    }

    [Fact]
    public void A_difficulty_that_lacks_a_star_is_not_flown_without_the_player()
    {
        var page = OpenRecords();
        page.ClickLevelList(2);
        BuyRecordEntries(page);
        page.ClickQuickBattle();
        Assert.False(page.uiBattleSkipUsePopup.IsOpen);
    }

    [Fact]
    public void Battles_without_the_player_use_up_entries()
    {
        var page = OpenRecords();
        BuyRecordEntries(page);
        page.ClickLevelList(1);
        page.ClickQuickBattle();
        page.uiBattleSkipUsePopup.count.Count = 2;
        page.uiBattleSkipUsePopup.ClickOk();
        var asked = Asked<C2S_BattleRecordSkip>()!;
        Assert.Equal(EasyStage, asked.RecordID);
        Assert.Equal(2, asked.Count);
        Agree(
            new S2C_BattleRecordSkip
            {
                GroupData = new() { DailyPlayCount = 2 },
                RewardedList =
                [
                    [],
                    [],
                ],
            }
        );
        Assert.Equal(FlightsLeft(1), page.txtPlayCount.Value);
    }

    [Fact]
    public void Each_daily_battle_of_each_side_has_a_picture_of_its_own()
    {
        var page = Enter<UILobbyDailyBattleList>();
        var pictures = new HashSet<string>();
        foreach (var group in Data.dataDailyBattleGroup.dic.Values)
        {
            page.Show(group);
            Assert.True(pictures.Add(page.ground.bgLoader.strImg), $"{group.Img} looks like another one.");
        }
    }

    [Fact]
    public void The_way_back_leads_to_the_same_daily_battle_although_no_level_was_chosen()
    {
        var page = Enter<UILobbyDailyBattleList>();
        page.Show(Data.dataDailyBattleGroup.dic[1]);
        string left = page.txtTitle2.Value;
        page.BackAddBeforeWindow();
        page.Show(Data.dataDailyBattleGroup.dic[2]);
        Assert.NotEqual(left, page.txtTitle2.Value);
        Data.BeforWindowMove();
        Assert.Equal(left, page.txtTitle2.Value);
    }

    [Fact]
    public void A_daily_battle_that_is_flown_past_midnight_leads_home_to_the_main_menu() =>
        FlyOvernight(Enter<UILobbyDailyBattleList>());

    [Fact]
    public void A_battle_of_the_records_that_is_flown_past_midnight_leads_home_to_the_main_menu() =>
        FlyOvernight(Enter<UILobbyBattleRecordStage>());

    static void FlyOvernight(UILobbyPopupBase page)
    {
        Data.Begin(new Flight());
        Assert.True(page.ReturnFromBattle());
        var midnight = Data.NextDay(Hub.GetCurrentTime());
        Hub.Clock = () => midnight;
        // It is flown again from the result.
        Data.Begin(Data.Flight with { PartyUserID = "" });
        Assert.False(page.ReturnFromBattle());
    }

    [Fact]
    public void An_operation_stays_open_if_the_window_was_minimised_while_the_lobby_loaded()
    {
        App.TellPaused(true);
        var page = Enter<UILobbyDailyBattleList>();
        page.Show(Data.dataDailyBattleGroup.dic[1]);
        App.TellPaused(false);
        Assert.True(page.IsOpen);
    }

    // A group of daily battles, and two of its levels.
    const int DailyGroup = 1;
    const int ClearedLevel = 3102;
    const int NextLevel = 3103;

    /// <summary>Opens the daily battles on a Thursday, on which credits are to be had.</summary>
    static UILobbyDailyBattleList OpenDailyBattles()
    {
        Hub.Clock = static () => new DateTime(2027, 3, 11, 12, 0, 0, DateTimeKind.Utc);
        var battle = new P_DailyBattle { GroupID = $"{DailyGroup}" };
        battle.Detail[0].StageID = ClearedLevel;
        battle.Detail[0].PreReward[$"{ClearedLevel}"] = [new() { Type = RewardType.Money, Stack = 700 }];
        Hub.DailyBattle[$"{DailyGroup}"] = battle;
        Data.SetClearDailyBattleStage(ClearedLevel);
        return Enter<UILobbyDailyBattleList>();
    }

    static DAILY_BATTLE_GROUP_DATA Daily => Data.dataDailyBattleGroup.dic[DailyGroup];

    [Fact]
    public void A_daily_battle_is_not_flown_before_a_level_is_chosen()
    {
        var page = OpenDailyBattles();
        page.Show(Daily);
        page.BackAddBeforeWindow();
        Assert.Equal(0, Data.m_BeforWindowList[^1].args[0]);
        page.ClickQuickBattle();
        Assert.False(page.uiDailyBattleSkipItemUse.IsOpen);
        Assert.Equal("", Told);
    }

    [Fact]
    public void A_daily_battle_is_flown_without_the_player_only_at_a_cleared_level()
    {
        var page = OpenDailyBattles();
        page.Show(Daily, NextLevel);
        page.ClickQuickBattle();
        Assert.Equal(Text.Strings("SM_DailyBattle_CT_StageClear"), Told);
        Assert.False(page.uiDailyBattleSkipItemUse.IsOpen);
    }

    [Fact]
    public void Entries_of_a_daily_battle_can_be_bought_back_when_they_are_used_up()
    {
        var page = OpenDailyBattles();
        page.Show(Daily, ClearedLevel);
        page.ClickQuickBattle();
        page.uiDailyBattleSkipItemUse.ClickOK();
        Assert.Equal($"{ClearedLevel}", Asked<C2S_DailyBattle>()?.RecordID);
        Server.Agree(
            new S2C_DailyBattle { RewardedList = [new() { Type = RewardType.Money, Object = "317100" }] },
            (RenewalType.RenewalDailyData, new P_DailyData { DailyBattlePlayList = new() { [$"{DailyGroup}"] = 2 } })
        );
        Step(2);
        Assert.Equal(317100, Hub.userData.Money);
        Assert.Equal("0/2", page.txtEnterCount.Value);
        page.uiDailyBattleSkipRewardPopup.Hide();
        page.ClickStartBattle();
        Buy();
        Assert.Equal($"{DailyGroup}", Asked<C2S_DailyBattleCharge>()?.RecordID);
    }

    /// <summary>Tries to fly the first story, which has three entries a day.</summary>
    UILobbyEpicBattleStart StartStory(int flown)
    {
        Clear(111003);
        Hub.userData.EpicStageGroupList["1"] = new()
        {
            RecordID = "1",
            NextResetTime = DateTime.MaxValue,
            DailyPlayCount = flown,
        };
        var page = Enter<UILobbyEpicBattleStart>();
        page.Show(Data.dataEpicStage.dic[1]);
        page.ClickBattleStart();
        return page;
    }

    [Fact]
    public void A_story_is_flown_with_the_ships_that_it_lends()
    {
        Assert.Equal(Left(1), StartStory(flown: 2).txtEnterCount.Value);
        Assert.Equal("1", Asked<C2S_EpicStageStart>()?.RecordID);
        Agree(new S2C_EpicStageStart { RecordID = "1" });
        Assert.Equal([12, 22, 32], Data.PLAY_SHIP);
        Assert.Equal(1, Data.STAGE_ID);
        Assert.Equal(42, Data.Flight.EventShip);
    }

    [Fact]
    public void A_story_without_entries_is_not_flown()
    {
        Assert.Equal(Left(0), StartStory(flown: 3).txtEnterCount.Value);
        Assert.Null(Asked<C2S_EpicStageStart>());
        Assert.Equal(Text.Strings("SM_StageReplayNotEnter"), Told);
    }

    [Fact]
    public void The_poster_of_a_story_offers_the_entries_of_its_own_story()
    {
        Clear(111005);
        foreach (string story in (string[])["1", "3"])
            Hub.userData.EpicStageGroupList[story] = new()
            {
                RecordID = story,
                NextResetTime = DateTime.MaxValue,
                DailyPlayCount = 3,
            };
        var page = Enter<UILobbyEpic>();
        page.ShowGroup(3);
        Step(5);
        var poster = page.Node.GetAllBelow<UIEpicMissionItem>().Single(static it => it.Data.ID == 3);
        poster.ClickDetailView();
        Buy();
        Assert.Equal("3", Asked<C2S_ChargeEpicStage>()?.GroupID);
        Agree(
            new S2C_ChargeEpicStage
            {
                EpicStageGroupData = new() { RecordID = "3", NextResetTime = DateTime.MaxValue },
            }
        );
        Assert.Equal(Left(3), poster.txtTicket.Value);
        Assert.False(page.HasStepInside);
        poster.ClickDetailView();
        Assert.True(page.HasStepInside);
    }

    [Fact]
    public void Stories_of_the_side_that_has_more_of_them_all_open_in_the_same_place()
    {
        // This leaves one story of Solace and two of Vigil.
        Data.dataEpicGroup.dic.Remove(3);
        var page = Enter<UILobbyEpic>();
        page.Show(SideType.LightSide);
        Assert.Equal(LayersOf(2), LayersOf(4));

        System.Numerics.Vector2[] LayersOf(int story)
        {
            page.ShowDetail(story);
            var poster = page.Node.GetAllBelow<UIEpicMissionItem>().Single(it => it.Data?.ID == story);
            return Array.ConvertAll(poster.layers, static it => it.Rect.Anchored);
        }
    }

    [Fact]
    public void A_battle_chosen_in_the_list_before_its_state_has_come_is_shown()
    {
        Clear(111010, 113002);
        var tab = Data.dataBattleRecordTab.m_Dic[11];
        var list = Enter<UILobbyBattleRecordGroup>();
        var page = Lobby.Find<UILobbyBattleRecordStage>()!;
        list.Show(tab);
        page.Show(tab);
        for (int i = 0; i < 3; i++)
            Agree(new S2C_BattleRecordTabData { BattleRecordTabData = new() { NextResetTime = DateTime.MaxValue } });
        Assert.True(page.m_HideParent.IsActive);
    }
}
