using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The pages of operations: which flights they offer, what they ask the server for, and what they show of its answer.</summary>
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

    [Fact]
    public void Each_operation_leads_to_its_own_page_or_tells_what_it_waits_for()
    {
        Clear(111010);
        Hub.userData.Level = 13;
        var menu = Enter<UILobbyBattleRecordMenu>();
        var led = new List<string>();
        foreach (var type in Enum.GetValues<BattleRecordType>())
        {
            menu.Show(SideType.LightSide);
            if (Array.Find(menu.menus, it => it.m_Type == type) is not { } entry)
                continue;
            entry.OnClickEnter();
            led.Add($"{type}: {(menu.IsOpen ? Told : Lobby.uiTop.CURRENT_POPUP)}");
            Lobby.uiTop.MoveLobbyMain();
        }
        Assert.Equal(
            [
                "EliteShip: Lobby_BattleRecord_Stage",
                $"Defence: {Utility.GetString(2, Data.strBattleRecordTab, isCode: true)}",
                $"Battleship: {Utility.GetString(3, Data.strBattleRecordTab, isCode: true)}",
                "Epic: Lobby_Epic",
                "DailyBattle: Lobby_DailyBattle",
            ],
            led
        );
    }

    [Fact]
    public void A_battle_of_the_records_is_flown_at_an_open_difficulty_and_its_entries_are_those_of_all()
    {
        Clear(111010, 113002);
        var today = new P_BattleRecordTabData.DailyData { DailyPlayCount = 3 };
        Data.m_BattleRecordData[11] = new()
        {
            NextResetTime = DateTime.MaxValue,
            GroupList = new() { ["111"] = today },
            StageList = new()
            {
                ["21101"] = new() { Clear = true, MissionList = [true, true, true] },
            },
        };
        var page = Enter<UILobbyBattleRecordStage>();
        page.Show(Data.dataBattleRecordTab.m_Dic[11]);
        page.ClickLevelList(2);
        Assert.Equal("1,500", page.txtCredit.txt!.Value);
        page.ClickLevelList(3);
        Assert.Equal("1,500", page.txtCredit.txt!.Value);
        Assert.Contains(Utility.GetLodName(2), Told);

        page.ClickBattleStart();
        Buy();
        Assert.Equal("111", Asked<C2S_ChargeBattleRecord>()?.GroupID);
        Agree(
            new S2C_ChargeBattleRecord
            {
                GroupID = "111",
                GroupData = new() { DailyCharge = 1 },
            }
        );
        Assert.Equal(Utility.Fill(Text.Strings("SM_FlightsLeft"), 3), page.txtPlayCount.Value);

        page.ClickQuickBattle();
        Assert.False(page.uiBattleSkipUsePopup.IsOpen, "The stars of this difficulty are missing.");
        page.ClickLevelList(1);
        page.ClickQuickBattle();
        page.uiBattleSkipUsePopup.count.Count = 2;
        page.uiBattleSkipUsePopup.ClickOk();
        var asked = Asked<C2S_BattleRecordSkip>()!;
        Assert.Equal("21101", asked.RecordID);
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
        Assert.Equal(Utility.Fill(Text.Strings("SM_FlightsLeft"), 1), page.txtPlayCount.Value);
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
    public void An_operation_that_is_flown_past_midnight_leads_home_to_the_main_menu()
    {
        FlyOvernight(Enter<UILobbyDailyBattleList>());
        FlyOvernight(Lobby.Find<UILobbyBattleRecordStage>()!);

        void FlyOvernight(UILobbyPopupBase page)
        {
            Data.Begin(new Flight());
            Assert.True(page.ReturnFromBattle());
            var midnight = Data.NextDay(Hub.GetCurrentTime());
            Hub.Clock = () => midnight;
            // It is flown again from the result.
            Data.Begin(Data.Flight with { PartyUserID = "" });
            Assert.False(page.ReturnFromBattle());
        }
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

    [Fact]
    public void A_daily_battle_is_sent_at_a_cleared_level_only_and_its_entries_can_be_bought_back()
    {
        // A Thursday, on which credits are to be had.
        Hub.Clock = static () => new DateTime(2027, 3, 11, 12, 0, 0, DateTimeKind.Utc);
        var battle = new P_DailyBattle { GroupID = "1" };
        battle.Detail[0].StageID = 3102;
        battle.Detail[0].PreReward["3102"] = [new() { Type = RewardType.Money, Stack = 700 }];
        Hub.DailyBattle["1"] = battle;
        Data.SetClearDailyBattleStage(3102);
        var page = Enter<UILobbyDailyBattleList>();
        var group = Data.dataDailyBattleGroup.dic[1];
        page.Show(group);
        page.BackAddBeforeWindow();
        // The player has to choose a level first.
        Assert.Equal(0, Data.m_BeforWindowList[^1].args[0]);
        page.ClickQuickBattle();
        Assert.False(page.uiDailyBattleSkipItemUse.IsOpen);
        Assert.Equal("", Told);
        page.Show(group, 3103);
        page.ClickQuickBattle();
        Assert.Equal(Text.Strings("SM_DailyBattle_CT_StageClear"), Told);

        page.Show(group, 3102);
        page.ClickQuickBattle();
        page.uiDailyBattleSkipItemUse.ClickOK();
        Assert.Equal("3102", Asked<C2S_DailyBattle>()?.RecordID);
        Server.Agree(
            new S2C_DailyBattle { RewardedList = [new() { Type = RewardType.Money, Object = "317100" }] },
            (RenewalType.RenewalDailyData, new P_DailyData { DailyBattlePlayList = new() { ["1"] = 2 } })
        );
        Step(2);
        Assert.Equal(317100, Hub.userData.Money);
        Assert.Equal("0/2", page.txtEnterCount.Value);
        page.uiDailyBattleSkipRewardPopup.Hide();

        page.ClickStartBattle();
        Buy();
        Assert.Equal("1", Asked<C2S_DailyBattleCharge>()?.RecordID);
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void A_story_is_flown_with_the_ships_that_it_lends_while_entries_are_left(int flown, bool isOpen)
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
        Assert.Equal(Left(3 - flown), page.txtEnterCount.Value);
        page.ClickBattleStart();
        Assert.Equal(isOpen ? "1" : null, Asked<C2S_EpicStageStart>()?.RecordID);
        if (!isOpen)
        {
            Assert.Equal(Text.Strings("SM_StageReplayNotEnter"), Told);
            return;
        }
        Agree(new S2C_EpicStageStart { RecordID = "1" });
        Assert.Equal([12, 22, 32], Data.PLAY_SHIP);
        Assert.Equal(1, Data.STAGE_ID);
        Assert.Equal(42, Data.Flight.EventShip);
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
