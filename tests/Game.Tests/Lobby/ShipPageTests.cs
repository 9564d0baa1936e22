using Vimra.Engine;
using static Vimra.Game.UILobbyShipsInfo;

namespace Vimra.Game.Tests;

/// <summary>The hangar's screen as its files have it, over a hall without a picture.</summary>
public sealed class ShipPageTests : PageTest
{
    readonly UILobbyShipsInfo hangar;

    public ShipPageTests()
        : base(
            (
                "ShipData",
                """
                id,StringId,ShipGroupId,Grade,type_side,Class,Era_Type
                11,1,1,1,1,1,1
                12,1,1,2,1,1,1
                21,2,2,1,1,1,1
                22,2,2,2,1,1,1
                31,3,3,1,2,1,1
                """
            ),
            (
                "ShipLevelData",
                """
                Level,NeedExp,Con_Grade
                1,100,1
                2,100,1
                3,100,2
                """
            ),
            (
                "ShipMissionData",
                """
                Id,ShipGroupId,MissionCode,MissionCount,RewardType1,Stack1
                101,1,StageClear,5,Money,300
                """
            ),
            (
                "SystemValueData",
                """
                Id,Code,Value
                1,MaxMoney,1000
                2,InventoryDefaultSlot,9
                3,ShipInitializeChargeId,5
                """
            ),
            (
                "ChargeData",
                """
                Id,ChargeType,ChargeLimitCount,CoinType,CoinValue1,CoinValue2
                1,Money,2,Cash,20,30
                5,Reset,2,Cash,20,30
                """
            ),
            (
                "ItemData",
                """
                Id,MainType,SubType,Side,Value
                1,5,1,0,15
                2,5,1,2,15
                """
            ),
            (
                "ShipCollectionGroupData",
                """
                GroupId,SideType,RewardCondition1,RewardType1,RewardCondition2,RewardType2
                7,1,9,Cash,,
                8,1,8,Cash,9,Cash
                """
            ),
            (
                "ShipCollectionData",
                """
                Id,GroupId,ShipGroupId,IsView
                1,7,1,1
                2,8,3,1
                """
            )
        )
    {
        Lobby.uiLobbyShipsInfo = hangar = Join<UILobbyShipsInfo>("hangar/hangar");
        foreach (string id in new[] { "12", "21", "31" })
            Hub.userData.ShipList[id] = new() { RecordID = id, GroupID = id[0] - '0' };
        Hub.userData.FlagShip = "21";
    }

    [Fact]
    public void The_hangar_opens_with_all_its_parts_after_a_jump_from_the_view_of_the_ship()
    {
        hangar.Show();
        hangar.uiShipViewControl.Show();
        Assert.False(hangar.objFoot.IsActive);
        Lobby.uiTop.RestLobby();
        hangar.Show();
        Assert.False(hangar.uiShipViewControl.Node.IsActive);
        Assert.True(hangar.objFoot.IsActive);
    }

    [Theory]
    [InlineData(-1, SideType.All, 12)]
    [InlineData(21, SideType.All, 21)]
    // The ship has reached its next grade since.
    [InlineData(11, SideType.All, 12)]
    [InlineData(99, SideType.All, 12)]
    [InlineData(-1, SideType.DarkSide, 31)]
    public void Opens_with_the_ship_that_was_asked_for(int ship, SideType side, int expected)
    {
        hangar.SetShipSelect(ship);
        hangar.SetSideTypeFirst(side);
        hangar.Show();
        Assert.Equal(expected, hangar.m_ShipSelect);
        hangar.Hide();
        // Nothing of that is left for the next time.
        hangar.Show();
        Assert.Equal(12, hangar.m_ShipSelect);
        Assert.Equal(ShipsCenterViewMode.Info, hangar.m_Mode);
    }

    [Fact]
    public void A_new_grade_takes_the_place_of_the_ship_on_show_and_of_the_one_noted_on_the_way()
    {
        hangar.SetShipSelect(21);
        hangar.Show();
        var noted = new BeforWindow(BeforWindow.WindowsName.Lobby_Hanger_GradeUp, 21);
        var ship = Hub.userData.ShipList["21"];
        Hub.userData.ShipList.Remove("21");
        ship.RecordID = "22";
        Hub.userData.ShipList["22"] = ship;
        NetworkManager.Screens.Publish(ScreenEvent.Ships);
        Assert.Equal(22, hangar.m_ShipSelect);
        hangar.Hide();
        hangar.Restore(noted);
        Assert.Equal(22, hangar.m_ShipSelect);
        Assert.Equal(ShipsCenterViewMode.Grade, hangar.m_Mode);
        // Back leads from the page to the ship, and only then away.
        Assert.False(hangar.Back(isHome: false));
        Assert.True(hangar.IsOpen);
        Assert.Equal(ShipsCenterViewMode.Info, hangar.m_Mode);
        hangar.Back(isHome: false);
        Assert.False(hangar.IsOpen);
    }

    [Fact]
    public void A_new_ship_that_the_hangar_has_shown_is_still_new_in_the_collection()
    {
        Hub.userData.ShipList.Remove("12");
        Assert.False(Data.alram.IsShipGroupAlarm());
        var won = new P_ShipData { RecordID = "12", GroupID = 1 };
        Hub.SetRewardData([
            new P_RewardedData
            {
                Type = RewardType.Ship,
                RecordID = won.RecordID,
                Object = Json.Write(won),
            },
        ]);
        hangar.Show();
        hangar.Hide();
        Assert.Empty(Hub.newShip[SideType.LightSide]);
        Assert.True(Data.alram.IsShipGroupAlarm());
    }

    [Fact]
    public void The_grid_leads_from_one_collection_to_the_next()
    {
        var screen = Make<UILobbyCollectionShipList>("collection/ship-list");
        screen.Init();
        Hub.newCollectionShip.Add(12);
        var groups = Data.alram.m_ShipGroupDataList[SideType.LightSide].ToArray();
        screen.Show(groups[0], 0);
        Assert.Equal(1, Gifts());
        Assert.True(Data.alram.IsShipGroupAlarm());
        var list = Lobby.ShipLists[UILobbyShipList.LIST_MODE.COLLECTION];
        list.GridOpened!();
        // The new ship of the first one has been seen.
        Assert.False(Data.alram.IsShipGroupAlarm());
        list.CollectionClick!(groups[1], 0);
        Assert.Equal(2, Gifts());

        int Gifts() => screen.steps.steps.imgStar.Count(static it => it.IsShown);
    }

    [Fact]
    public void A_ship_that_can_be_built_is_met_on_the_pages_too()
    {
        Hub.userData.ShipList.Remove("12");
        var row = Data.dataShip.dic[11];
        row.TapeDriveItemId = 1;
        row.TapeDriveItemCount = 2;
        Hub.userData.ItemList["a"] = new()
        {
            ItemID = "a",
            RecordID = "1",
            Stack = 2,
        };
        hangar.SetShipSelect(21);
        hangar.SetStartMode(ShipsCenterViewMode.Mission);
        hangar.Show();
        var sides = hangar.uiBothSideShipsInfo;
        Assert.True(sides.leftIcon.Node.IsActive);
        Assert.False(sides.rightIcon.Node.IsActive);
        sides.leftIcon.ClickIcon();
        // The ship on show stays while the player is asked, and is the next one from there.
        Assert.True(Lobby.popup.IsOpen);
        Assert.Equal(21, hangar.m_ShipSelect);
        Assert.False(sides.leftIcon.Node.IsActive);
        Assert.True(sides.rightIcon.Node.IsActive);
        Lobby.popup.ClickOK();
        Assert.Equal(1, AllSent<C2S_ShipGradeUp>().Single().GroupID);
    }

    // The ship has level 5 and grade 1, the player two tapes and 100 credits. All of that is just enough.
    [Theory]
    [InlineData(ShipsCenterViewMode.Grade, "", "C2S_ShipGradeUp")]
    [InlineData(ShipsCenterViewMode.Grade, "level", "SM_LimitShipLevel")]
    [InlineData(ShipsCenterViewMode.Grade, "tapes", "SM_TapeDriveLack")]
    [InlineData(ShipsCenterViewMode.Grade, "credits", "SM_CreditCharge_Lobby")]
    [InlineData(ShipsCenterViewMode.Skill, "", "C2S_ShipSkillUp")]
    [InlineData(ShipsCenterViewMode.Skill, "level", "SM_LimitShipLevel")]
    [InlineData(ShipsCenterViewMode.Skill, "grade", "SM_LimitShipGrade")]
    [InlineData(ShipsCenterViewMode.Skill, "mission", "SM_LimitShipMission")]
    [InlineData(ShipsCenterViewMode.Skill, "credits", "SM_CreditCharge_Lobby")]
    [InlineData(ShipsCenterViewMode.Wingman, "", "C2S_ShipWingUp")]
    [InlineData(ShipsCenterViewMode.Wingman, "level", "SM_LimitShipLevel")]
    [InlineData(ShipsCenterViewMode.Wingman, "grade", "SM_LimitShipGrade")]
    [InlineData(ShipsCenterViewMode.Wingman, "credits", "SM_CreditCharge_Lobby")]
    public void A_ship_is_improved_if_nothing_is_missing(ShipsCenterViewMode page, string missing, string expected)
    {
        OfferUpgrades(missing);
        OpenPage(page);
        // The dot on a tab promises that its button works.
        if (page != ShipsCenterViewMode.Wingman)
            Assert.Equal(missing.Length == 0, hangar.btnTabs[(int)page - 1].objAni!.IsActive);
        PressUpgrade(page);
        Step();
        string offered = Lobby.uiCharge.uiLobbyStagePopup is { IsOpen: true } more ? more.txtTitle.Value : "";
        Assert.Equal(expected, Told + offered + string.Concat(Server.Got.Select(static it => it.Protocol)));
    }

    [Fact]
    public void The_skill_that_was_pressed_is_improved_for_the_ship_on_show()
    {
        OfferUpgrades(missing: "");
        OpenPage(ShipsCenterViewMode.Skill);
        PressUpgrade(ShipsCenterViewMode.Skill);
        var sent = Sent<C2S_ShipSkillUp>();
        Assert.Equal("21", sent.RecordID);
        Assert.Equal("7", sent.SkillRecordID);
    }

    [Fact]
    public void The_wingmans_place_that_was_pressed_is_improved_for_the_ship_on_show()
    {
        OfferUpgrades(missing: "");
        OpenPage(ShipsCenterViewMode.Wingman);
        PressUpgrade(ShipsCenterViewMode.Wingman);
        var sent = Sent<C2S_ShipWingUp>();
        Assert.Equal("21", sent.RecordID);
        Assert.Equal(1, sent.WingIndex);
        Assert.Equal(1, sent.CurWingLevel);
    }

    /// <summary>Gives the player just enough for an upgrade of each kind, or one too little of what is missing.</summary>
    void OfferUpgrades(string missing)
    {
        var ship = Hub.userData.ShipList["21"];
        ship.Level = 5;
        ship.SkillList["7"] = 1;
        Hub.userData.Level = 9;
        Hub.userData.Money = 100;
        Hub.userData.ItemList["a"] = new()
        {
            ItemID = "a",
            RecordID = "1",
            Stack = 2,
        };
        int level = 5 + One("level");
        int grade = 1 + One("grade");
        int cost = 100 + One("credits");
        var next = Data.dataShip.dic[22];
        next.Condition_ShipLevel = level;
        next.Cost = cost;
        next.TapeDriveItemId = 1;
        next.TapeDriveItemCount = 2 + One("tapes");
        Data.dataWingmanSlot.dic[1] = new()
        {
            slotLevel = 1,
            shipLevel = level,
            shipGrade = grade,
            cost = cost,
        };
        Data.dataWingmanSlot.dic[2] = new() { slotLevel = 2 };
        Data.dataShipSkill.m_DicGroup[2] = [new() { ShipGroupId = 2, SkillId = 7 }];
        var step = new SHIP_SKILL_LEVEL_DATA
        {
            Condition_ShipLevel = level,
            Condition_Grade = grade,
            Condition_MissionId = One("mission") * 9,
            Cost = cost,
        };
        Data.dataShipSkillLevel.m_Dic[2] = new() { [0] = [step, new()] };
        Data.alram.SetAlarm();

        int One(string what) => what == missing ? 1 : 0;
    }

    void OpenPage(ShipsCenterViewMode page)
    {
        hangar.SetShipSelect(21);
        hangar.SetStartMode(page);
        hangar.Show();
        Step();
        Server.Got.Clear();
    }

    /// <summary>Presses the button that improves the ship. On the pages of skills and wingmen, that is one of several.</summary>
    void PressUpgrade(ShipsCenterViewMode page)
    {
        switch (page)
        {
            case ShipsCenterViewMode.Grade:
                hangar.Page<UILobbyShipGradeInfo>()!.btnUpgrade.btn.Click.Emit();
                break;
            case ShipsCenterViewMode.Skill:
                var skills = hangar.Page<UILobbyShipsSkillInfo>()!;
                skills.popup = Make<UIShipsSkillInfoPopup>("hangar/skill");
                skills.items[0].ClickItem();
                skills.popup.ClickUpgrade();
                break;
            default:
                hangar.Page<UILobbyShipsWingmanInfo>()!.slots[1].ClickUpgrade();
                break;
        }
    }

    // Ship 2 has led the second squad of the last flight.
    [Theory]
    [InlineData("1 3 0 2 0 1", false, true)]
    [InlineData("1 3 0 2 3 0", true, false)]
    [InlineData("1 2 3 0 0 0", false, false)]
    public void The_pilots_beside_a_ship_are_those_of_its_last_squad(string flown, bool hasLeft, bool hasRight)
    {
        Data.dataShip.CheckGroupIndex(Hub.userData);
        Hub.userData.PlayingShipList["1_1_1"] = [.. flown.Split(' ').Select(int.Parse)];
        hangar.SetShipSelect(21);
        hangar.SetStartMode(ShipsCenterViewMode.Wingman);
        hangar.Show();
        Assert.Equal(
            [!hasLeft, !hasRight],
            hangar.Page<UILobbyShipsWingmanInfo>()!.slots.Select(static it => it.objEmpty.IsActive)
        );
    }

    // A reset costs 20 crystals, the second one of the day 30.
    [Theory]
    [InlineData(0, 20, 0, "sent")]
    [InlineData(0, 19, 0, "SM_CashLackShopMove")]
    [InlineData(1, 30, 0, "sent")]
    [InlineData(1, 29, 0, "SM_CashLackShopMove")]
    [InlineData(2, 99, 0, "SM_DailyInitializationNot")]
    // Credits that come back would be lost.
    [InlineData(0, 20, 1000, "SM_CreditMaxRewardNot")]
    public void A_ship_is_reset_twice_a_day_for_its_price(int done, int cash, int money, string expected)
    {
        Lobby.uiViewPopup = Make<UIViewPopup>("popup/view");
        Hub.userData.DailyData.ShipInitCharge = done;
        Hub.userData.Cash = cash;
        Hub.userData.Money = money;
        hangar.SetShipSelect(21);
        hangar.SetStartMode(ShipsCenterViewMode.ShipInit);
        hangar.Show();
        Step();
        Server.Agree(new S2C_ShipInitCheck { RewardList = [new() { Type = RewardType.Money, Stack = 700 }] });
        Step();
        var page = hangar.Page<UILobbyShipsInit>()!;
        Assert.Equal("700", page.txtReCredit.Value);
        page.btnOK.btn.Click.Emit();
        // Nothing is lost before the player has agreed.
        Assert.Empty(AllSent<C2S_ShipInit>());
        if (Lobby.uiViewPopup.IsOpen)
            Lobby.uiViewPopup.ClickOK();
        string told = Lobby.popup.IsOpen ? Lobby.popup.txt.Value : Box.Text;
        Assert.Equal(expected, AllSent<C2S_ShipInit>() is [{ RecordID: "21" }] ? "sent" : told);
    }

    [Fact]
    public void The_page_that_resets_a_ship_closes_if_the_server_does_not_tell_what_comes_back()
    {
        hangar.Restore(new(BeforWindow.WindowsName.Lobby_Hangar_ShipInit, 21));
        Assert.Equal(ShipsCenterViewMode.ShipInit, hangar.m_Mode);
        Step();
        Server.Refuse("SE_SystemError");
        Step(2);
        Assert.Equal(ShipsCenterViewMode.Info, hangar.m_Mode);
        Assert.Equal(21, hangar.m_ShipSelect);
    }

    [Fact]
    public void A_visit_opens_with_the_hosts_flagship_and_ends_with_the_players_own_ships()
    {
        hangar.Show(MakeHost());
        Assert.Equal(12, hangar.m_ShipSelect);
        Assert.True(hangar.is_friend);
        Assert.Equal("Wren", hangar.m_UILobbyShipsInfoTitle.txtFriendNickName.Value);
        // The player has this one, the host doesn't.
        Assert.False(hangar.OnChangeSelect_ShipID(31));
        hangar.Hide();
        Assert.Same(Hub.userData, hangar.userData);
    }

    [Fact]
    public void Another_players_ships_cannot_be_improved()
    {
        hangar.Show(MakeHost());
        Assert.False(hangar.m_UILobbyShipInfo.objLevelUpNotFriend.IsShown);
        // The host is far enough for grades, the player isn't.
        hangar.ClickTabs(ShipsCenterViewMode.Grade);
        var grade = hangar.Page<UILobbyShipGradeInfo>()!;
        Assert.True(grade.IsOpen);
        Assert.False(grade.btnUpgrade.Node.IsShown);
    }

    [Theory]
    [InlineData(ShipsCenterViewMode.BoosterCard)]
    [InlineData(ShipsCenterViewMode.ShipInit)]
    [InlineData(ShipsCenterViewMode.Mission)]
    public void Pages_for_owners_do_not_open_during_a_visit(ShipsCenterViewMode page)
    {
        hangar.Show(MakeHost());
        hangar.ClickTabs(ShipsCenterViewMode.Grade);
        hangar.ShowData(page);
        Assert.Equal(ShipsCenterViewMode.Info, hangar.m_Mode);
    }

    [Fact]
    public void A_host_whose_flagship_is_unknown_cannot_be_visited()
    {
        var host = MakeHost();
        host.FlagShip = "gone";
        hangar.Show(host);
        Assert.False(hangar.IsOpen);
    }

    static P_UserVisitData MakeHost()
    {
        var host = new P_UserVisitData
        {
            Name = "Wren",
            FlagShip = "12",
            Level = 3,
        };
        host.ShipList["12"] = new()
        {
            RecordID = "12",
            GroupID = 1,
            Level = 2,
        };
        return host;
    }

    [Fact]
    public void A_ship_chosen_from_a_page_of_a_visit_is_found_in_the_strip_afterwards()
    {
        var host = new P_UserVisitData { FlagShip = "12", Level = 3 };
        foreach (string id in new[] { "12", "31" })
            host.ShipList[id] = new() { RecordID = id, GroupID = id[0] - '0' };
        hangar.Show(host);
        hangar.ClickTabs(ShipsCenterViewMode.Grade);
        hangar.ClickShipGridList();
        var grid = Lobby.uiShipGridList;
        grid.Align.ClickSide01();
        grid.grid.CellListData.OfType<UIShipListItem>().First(static it => it.IsShown).btn.btn.Click.Emit();
        Assert.Equal(31, hangar.m_ShipSelect);
        Assert.Equal(ShipsCenterViewMode.Grade, hangar.m_Mode);
        Assert.False(grid.IsOpen);
        Lobby.uiTop.ClickBack();
        Assert.Equal(31, hangar.m_ShipSelect);
        Assert.Equal(ShipsCenterViewMode.Info, hangar.m_Mode);
        Assert.True(Lobby.uiShipList.Align.objSelect01.IsActive);
        // The name of the host stands where the player's money would be.
        Assert.False(Lobby.uiTop.objTop.IsActive);
    }

    // Shortcuts name a group of ships; 0 stands for the ship that the player comes from, or else for the flagship.
    [Theory]
    [InlineData(RADER_DATA_LIST.RaderCode.HangerMove, "1", -1, 12, ShipsCenterViewMode.Info)]
    [InlineData(RADER_DATA_LIST.RaderCode.HangerGradeMove, "0", -1, 21, ShipsCenterViewMode.Grade)]
    [InlineData(RADER_DATA_LIST.RaderCode.HangerGradeMove, "0", 31, 31, ShipsCenterViewMode.Grade)]
    [InlineData(RADER_DATA_LIST.RaderCode.HangerMoveSide, "0", -1, 21, ShipsCenterViewMode.Info)]
    [InlineData(RADER_DATA_LIST.RaderCode.HangerMoveSide, "2", -1, 31, ShipsCenterViewMode.Info)]
    [InlineData(RADER_DATA_LIST.RaderCode.HangerMove, "4", -1, -1, ShipsCenterViewMode.Info)] // nobody has it
    public void Shortcuts_lead_to_a_ship_or_a_side(
        RADER_DATA_LIST.RaderCode code,
        string value,
        int from,
        int ship,
        ShipsCenterViewMode page
    )
    {
        Hub.userData.Level = 9;
        Data.dataShip.CheckGroupIndex(Hub.userData);
        bool goes = Data.RaderMove(new(code, value, "", BeforWindow.WindowsName.None, Select: from));
        Assert.Equal(ship > 0, goes);
        Assert.Equal(ship, hangar.m_ShipSelect);
        Assert.Equal(page, hangar.m_Mode);
        Assert.Equal(goes ? "" : PLAY_DATA.SM_RaderMoveNot, Told);
    }

    [Fact]
    public void A_page_that_is_still_locked_tells_when_it_opens()
    {
        Hub.userData.Level = 8;
        Data.strUnlockContents.dic[7] = new() { name = "It opens at level 9." };
        Data.dataUnlockContents.dicCode[UNLOCK_CONTENTS.Hanger_Grade] = new()
        {
            UnLockCode = [new() { code = UNLOCK_CONTENS_CODE.AccountLv, value = 9 }],
            StringId = 7,
        };
        hangar.Show();
        hangar.btnTabs[0].btn.Click.Emit();
        Assert.Equal(ShipsCenterViewMode.Info, hangar.m_Mode);
        Assert.Equal("It opens at level 9.", Told);
        Hub.userData.Level = 9;
        hangar.btnTabs[0].btn.Click.Emit();
        Assert.Equal(ShipsCenterViewMode.Grade, hangar.m_Mode);
    }

    [Fact]
    public void The_details_of_another_players_ship_are_those_of_that_player()
    {
        Lobby.uiPopupShipDetail = Make<UIPopupShipDetail>("hangar/facts");
        Hub.userData.ShipList["12"].Level = 1;
        var host = new P_UserVisitData { Name = "Wren", FlagShip = "12" };
        host.ShipList["12"] = new()
        {
            RecordID = "12",
            GroupID = 1,
            Level = 3,
        };
        var details = Lobby.uiPopupShipDetail;
        hangar.Show(host);
        hangar.ClickView();
        Assert.Equal("3", details.objLv.txtLv.Value);
        Assert.False(details.objDataTape.IsActive);
        details.Hide();
        hangar.Hide();
        hangar.SetShipSelect(12);
        hangar.Show();
        hangar.ClickView();
        Assert.Equal("1", details.objLv.txtLv.Value);
        Assert.True(details.objDataTape.IsActive);
    }

    [Theory]
    [InlineData(99, 2, true, false, "")]
    [InlineData(99, 0, true, true, "")]
    [InlineData(100, 2, false, false, "SM_LimitShipGrade")]
    public void A_ship_is_offered_logs_until_its_grade_is_full(
        int exp,
        int held,
        bool isOffered,
        bool isNone,
        string whyNot
    )
    {
        if (held > 0)
            Hub.userData.ItemList["a"] = new()
            {
                ItemID = "a",
                RecordID = "1",
                Stack = held,
            };
        var ship = Hub.userData.ShipList["21"];
        ship.Level = 2;
        ship.Exp = exp;
        hangar.SetShipSelect(21);
        hangar.Show();
        Assert.Equal(!isOffered, hangar.m_UILobbyShipInfo.btnLevelUp.Get<ButtonLook>()!.IsClosed);
        hangar.m_UILobbyShipInfo.btnLevel.btn.Click.Emit();
        var page = hangar.Page<UILobbyShipMissionInfo>()!;
        Assert.True(page.IsOpen);
        Assert.Equal(isOffered, page.m_ItemGrid.Node.IsActive);
        Assert.Equal(isNone, page.objListNone.IsActive);
        Assert.Equal(whyNot, page.objMax.Value);
    }

    [Theory]
    [InlineData(1000, 9, true)]
    [InlineData(999, 0, true)]
    [InlineData(999, 9, false)]
    public void A_mission_is_taken_when_there_is_room_for_what_it_pays(int money, int slots, bool isRefused)
    {
        Hub.userData.Money = money;
        Hub.userData.InventorySlot = slots;
        // Its lock doesn't matter.
        Data.dataShipMission.dic[101].unlockMissionLevel = 9;
        ShowMission(count: 5).ButtonOnClick();
        Assert.Equal(isRefused, Box.IsOpen);
        Assert.Equal(!isRefused, AllSent<C2S_ShipMissionReward>().Any());
    }

    [Theory]
    [InlineData(4, "0", 0)]
    [InlineData(5, "4", 0.8f)]
    public void A_mission_that_is_still_closed_has_not_begun(int level, string count, float share)
    {
        Data.dataShipMission.dic[101].unlockMissionLevel = 5;
        Hub.userData.ShipList["12"].Level = level;
        var cell = ShowMission(count: 4);
        Assert.Equal(count, cell.m_MissionCount.Value);
        Assert.Equal(share, cell.m_HorGauge.Fill);
    }

    UIShiplMisssionItem ShowMission(int count)
    {
        Hub.dataShipMissionRe["1"] = new()
        {
            ["101"] = new() { RecordID = "101", Count = count },
        };
        return (UIShiplMisssionItem)MissionsOf(12).missions.grid.CellListData[0];
    }

    UILobbyCollectionShipMission MissionsOf(int ship)
    {
        var page = Join<UILobbyCollectionShipMission>("collection/ship-mission");
        page.Show(Data.dataShip.dic[ship]);
        return page;
    }

    [Fact]
    public void The_missions_of_another_ship_begin_at_the_top()
    {
        foreach (int group in new[] { 1, 2 })
            Data.dataShipMission.m_ShipDic[group] =
            [
                .. Enumerable
                    .Range(1, 9)
                    .Select(it => new SHIP_MISSION_DATA { id = group * 100 + it, missionCount = 1 }),
            ];
        var page = MissionsOf(12);
        page.missions.grid.Place = 300;
        page.missions.SetData(Data.dataShip.dic[12]);
        Assert.Equal(300, page.missions.grid.Place);
        page.Show(Data.dataShip.dic[21]);
        Assert.Equal(0, page.missions.grid.Place);
    }

    [Fact]
    public void The_way_of_a_mission_leads_back_to_it()
    {
        var page = MissionsOf(31);
        // To the hangar: the mission asks for something that is done there.
        Data.dataRader.m_Dic[1] = new()
        {
            RaderType = RADER_DATA.Jumps,
            RaderCode = [RADER_DATA_LIST.RaderCode.HangerMove],
            RaderValue = ["0"],
        };
        ShipMissionList.GoTo(new(new() { raderId = 1 }, page.ShipData!), page.CURRENT_POPUP);
        Assert.Equal(31, hangar.m_ShipSelect);
        Assert.False(page.IsOpen);
        page.ShipData = null;
        Lobby.uiTop.ClickBack();
        Assert.True(page.IsOpen);
        Assert.Equal(31, page.ShipData?.id);
    }

    [Theory]
    [InlineData(true, RADER_DATA_LIST.RaderCode.StageMove)]
    [InlineData(false, RADER_DATA_LIST.RaderCode.LicenseMove)]
    public void A_ship_that_may_not_fly_yet_is_sent_for_its_licence(bool hasLicence, RADER_DATA_LIST.RaderCode expected)
    {
        var ship = Data.dataShip.dic[31];
        Data.dataLicenseData.list =
        [
            new()
            {
                Id = 7,
                SideType = ship.type_side,
                EraType = ship.Era_Type,
            },
        ];
        if (hasLicence)
            Hub.userData.LicenseList.Add("7");
        List<RADER_DATA_LIST.RaderCode> opened = [];
        foreach (var place in new[] { RADER_DATA_LIST.RaderCode.StageMove, RADER_DATA_LIST.RaderCode.LicenseMove })
            Lobby.Places[place] = new() { Open = to => opened.Add(to.Code), IsPopup = static _ => true };
        Data.dataRader.m_Dic[1] = new()
        {
            RaderType = RADER_DATA.Jumps,
            RaderCode = [RADER_DATA_LIST.RaderCode.StageMove],
            RaderValue = ["0"],
        };
        ShipMissionList.GoTo(new(new() { raderId = 1 }, ship), hangar.CURRENT_POPUP);
        Assert.Equal([expected], opened);
    }

    [Theory]
    [InlineData(60, 9, 3)]
    [InlineData(55, 9, 3)]
    [InlineData(54, 9, 4)]
    [InlineData(54, 2, 2)]
    [InlineData(100, 9, 0)] // it is full
    public void No_more_logs_are_used_than_the_grade_can_take(int exp, int held, int expected)
    {
        var popup = Make<UIExpUse>("hangar/level");
        Hub.userData.ItemList["a"] = new()
        {
            ItemID = "a",
            RecordID = "1",
            Stack = held - 1,
        };
        Hub.userData.ItemList["b"] = new()
        {
            ItemID = "b",
            RecordID = "1",
            Stack = 1,
        };
        // This item is for the other side.
        Hub.userData.ItemList["c"] = new()
        {
            ItemID = "c",
            RecordID = "2",
            Stack = 50,
        };
        var ship = Hub.userData.ShipList["12"];
        ship.Level = 3;
        ship.Exp = exp;
        popup.Show(ship);
        Assert.Equal(1, popup.grid.MaxCellData);
        var logs = (ExpLogs)popup.grid.GetCellData(0);
        Assert.Equal(held, logs.Count);
        popup.SelectItem(logs);
        popup.stepper.Count = 99;
        popup.m_BtnUpgrade.btn.Click.Emit();
        Assert.Equal(
            expected > 0 ? [("12", "1", expected)] : [],
            AllSent<C2S_ShipExpUp>().Select(static it => (it.RecordID, it.ItemRecordID, it.Stack))
        );
    }
}
