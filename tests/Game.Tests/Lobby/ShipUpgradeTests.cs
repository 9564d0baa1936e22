using static Vimra.Game.UILobbyShipsInfo;

namespace Vimra.Game.Tests;

/// <summary>Improving a ship in the hangar, and taking all of that back.</summary>
public sealed class ShipUpgradeTests : ShipPageTest
{
    /// <summary>Something that an upgrade asks for.</summary>
    public enum Need
    {
        None,
        Level,
        Grade,
        Tapes,
        Credits,
        Mission,
    }

    const int Skill = 7;

    /// <summary>
    /// Gives the player just enough for an upgrade of each kind: a ship of level 5 and grade 1, two tapes and 100 credits.
    /// </summary>
    /// <param name="missing">The upgrades ask for one more of this.</param>
    void OfferUpgrades(Need missing = Need.None)
    {
        var ship = Hub.userData.ShipList[$"{FlagShip}"];
        ship.Level = 5;
        ship.SkillList[$"{Skill}"] = 1;
        Hub.userData.Level = 9;
        Hub.userData.Money = 100;
        Own(Log, 2);
        int level = 5 + OneMore(Need.Level);
        int grade = 1 + OneMore(Need.Grade);
        int cost = 100 + OneMore(Need.Credits);
        var next = Data.dataShip.dic[NextFlagShip];
        next.Condition_ShipLevel = level;
        next.Cost = cost;
        next.TapeDriveItemId = Utility.ToId(Log);
        next.TapeDriveItemCount = 2 + OneMore(Need.Tapes);
        Data.dataWingmanSlot.dic[1] = new()
        {
            slotLevel = 1,
            shipLevel = level,
            shipGrade = grade,
            cost = cost,
        };
        Data.dataWingmanSlot.dic[2] = new() { slotLevel = 2 };
        Data.dataShipSkill.m_DicGroup[2] = [new() { ShipGroupId = 2, SkillId = Skill }];
        var step = new SHIP_SKILL_LEVEL_DATA
        {
            Condition_ShipLevel = level,
            Condition_Grade = grade,
            Condition_MissionId = OneMore(Need.Mission) * 9,
            Cost = cost,
        };
        Data.dataShipSkillLevel.m_Dic[2] = new() { [0] = [step, new()] };
        Data.alram.SetAlarm();

        int OneMore(Need what) => what == missing ? 1 : 0;
    }

    /// <summary>Presses the button that improves the ship. On the pages of skills and wingmen, that is one of several.</summary>
    void Upgrade(ShipsCenterViewMode page)
    {
        Open(FlagShip, page);
        Server.Got.Clear();
        switch (page)
        {
            case ShipsCenterViewMode.Grade:
                Hangar.Page<UILobbyShipGradeInfo>()!.btnUpgrade.btn.Click.Emit();
                break;
            case ShipsCenterViewMode.Skill:
                var skills = Hangar.Page<UILobbyShipsSkillInfo>()!;
                skills.popup = Make<UIShipsSkillInfoPopup>("hangar/skill");
                skills.items[0].ClickItem();
                skills.popup.ClickUpgrade();
                break;
            default:
                Hangar.Page<UILobbyShipsWingmanInfo>()!.slots[1].ClickUpgrade();
                break;
        }
        Step();
    }

    [Fact]
    public void A_ship_gets_its_next_grade()
    {
        OfferUpgrades();
        Upgrade(ShipsCenterViewMode.Grade);
        Assert.Equal(2, Sent<C2S_ShipGradeUp>().GroupID);
    }

    [Fact]
    public void The_skill_that_was_pressed_is_improved_for_the_ship_on_show()
    {
        OfferUpgrades();
        Upgrade(ShipsCenterViewMode.Skill);
        var sent = Sent<C2S_ShipSkillUp>();
        Assert.Equal($"{FlagShip}", sent.RecordID);
        Assert.Equal($"{Skill}", sent.SkillRecordID);
    }

    [Fact]
    public void The_wingmans_place_that_was_pressed_is_improved_for_the_ship_on_show()
    {
        OfferUpgrades();
        Upgrade(ShipsCenterViewMode.Wingman);
        var sent = Sent<C2S_ShipWingUp>();
        Assert.Equal($"{FlagShip}", sent.RecordID);
        Assert.Equal(1, sent.WingIndex);
        Assert.Equal(1, sent.CurWingLevel);
    }

    [Theory]
    [InlineData(ShipsCenterViewMode.Grade, Need.Level, "SM_LimitShipLevel")]
    [InlineData(ShipsCenterViewMode.Grade, Need.Tapes, "SM_TapeDriveLack")]
    [InlineData(ShipsCenterViewMode.Skill, Need.Level, "SM_LimitShipLevel")]
    [InlineData(ShipsCenterViewMode.Skill, Need.Grade, "SM_LimitShipGrade")]
    [InlineData(ShipsCenterViewMode.Skill, Need.Mission, "SM_LimitShipMission")]
    [InlineData(ShipsCenterViewMode.Wingman, Need.Level, "SM_LimitShipLevel")]
    [InlineData(ShipsCenterViewMode.Wingman, Need.Grade, "SM_LimitShipGrade")]
    public void An_upgrade_tells_what_is_missing(ShipsCenterViewMode page, Need missing, string told)
    {
        OfferUpgrades(missing);
        Upgrade(page);
        Assert.Equal(told, Told);
        Assert.Empty(Server.Got);
    }

    [Theory]
    [InlineData(ShipsCenterViewMode.Grade)]
    [InlineData(ShipsCenterViewMode.Skill)]
    [InlineData(ShipsCenterViewMode.Wingman)]
    public void Players_without_enough_credits_for_an_upgrade_are_offered_some(ShipsCenterViewMode page)
    {
        OfferUpgrades(Need.Credits);
        Upgrade(page);
        Assert.True(Lobby.uiCharge.uiLobbyStagePopup.IsOpen);
        Assert.Equal("SM_CreditCharge_Lobby", Lobby.uiCharge.uiLobbyStagePopup.txtTitle.Value);
        Assert.Empty(Server.Got);
    }

    [Theory]
    [InlineData(ShipsCenterViewMode.Grade, Need.None, true)]
    [InlineData(ShipsCenterViewMode.Grade, Need.Level, false)]
    [InlineData(ShipsCenterViewMode.Grade, Need.Tapes, false)]
    [InlineData(ShipsCenterViewMode.Grade, Need.Credits, false)]
    [InlineData(ShipsCenterViewMode.Skill, Need.None, true)]
    [InlineData(ShipsCenterViewMode.Skill, Need.Level, false)]
    [InlineData(ShipsCenterViewMode.Skill, Need.Grade, false)]
    [InlineData(ShipsCenterViewMode.Skill, Need.Mission, false)]
    [InlineData(ShipsCenterViewMode.Skill, Need.Credits, false)]
    public void The_dot_on_a_tab_promises_that_its_button_works(ShipsCenterViewMode page, Need missing, bool hasDot)
    {
        OfferUpgrades(missing);
        Open(FlagShip, page);
        // The first tab is that of the second page.
        Assert.Equal(hasDot, Hangar.btnTabs[(int)page - 1].objAni!.IsActive);
    }

    // The crystals for the first and the second reset of a day.
    const int FirstReset = 20;
    const int SecondReset = 30;

    /// <summary>Opens the page that resets a ship, presses its button, and agrees if there is a question.</summary>
    void ResetShip(int done, int crystals, int credits = 0)
    {
        Lobby.uiViewPopup = Make<UIViewPopup>("popup/view");
        Hub.userData.DailyData.ShipInitCharge = done;
        Hub.userData.Cash = crystals;
        Hub.userData.Money = credits;
        Open(FlagShip, ShipsCenterViewMode.ShipInit);
        Answer(new S2C_ShipInitCheck { RewardList = [new() { Type = RewardType.Money, Stack = 700 }] });
        var page = Hangar.Page<UILobbyShipsInit>()!;
        Assert.Equal("700", page.txtReCredit.Value);
        page.btnOK.btn.Click.Emit();
        // Nothing is lost before the player has agreed.
        Assert.Empty(AllSent<C2S_ShipInit>());
        if (Lobby.uiViewPopup.IsOpen)
            Lobby.uiViewPopup.ClickOK();
    }

    [Theory]
    [InlineData(0, FirstReset)]
    [InlineData(1, SecondReset)]
    public void A_ship_is_reset_for_the_next_price(int done, int crystals)
    {
        ResetShip(done, crystals);
        Assert.Equal($"{FlagShip}", AllSent<C2S_ShipInit>().Single().RecordID);
    }

    [Theory]
    [InlineData(0, FirstReset - 1)]
    [InlineData(1, SecondReset - 1)]
    public void Players_without_enough_crystals_for_a_reset_are_led_to_the_shop(int done, int crystals)
    {
        ResetShip(done, crystals);
        Assert.Equal("SM_CashLackShopMove", Box.Text);
        Assert.Empty(AllSent<C2S_ShipInit>());
    }

    [Fact]
    public void A_ship_is_reset_twice_a_day_at_most()
    {
        ResetShip(done: 2, crystals: 99);
        Assert.Equal("SM_DailyInitializationNot", Told);
        Assert.Empty(AllSent<C2S_ShipInit>());
    }

    [Fact]
    public void A_ship_is_not_reset_while_there_is_no_room_for_the_credits_that_come_back()
    {
        ResetShip(done: 0, FirstReset, credits: 1000);
        Assert.Equal("SM_CreditMaxRewardNot", Box.Text);
        Assert.Empty(AllSent<C2S_ShipInit>());
    }

    [Fact]
    public void The_page_that_resets_a_ship_closes_if_the_server_does_not_tell_what_comes_back()
    {
        Hangar.Restore(new(BeforWindow.WindowsName.Lobby_Hangar_ShipInit, FlagShip));
        Assert.Equal(ShipsCenterViewMode.ShipInit, Hangar.m_Mode);
        Step();
        Server.Refuse("SE_SystemError");
        Step(2);
        Assert.Equal(ShipsCenterViewMode.Info, Hangar.m_Mode);
        Assert.Equal(FlagShip, Hangar.m_ShipSelect);
    }

    /// <summary>
    /// Opens the page on which logs bring the ship to its next level. Its grade ends with 100 points of the second.
    /// </summary>
    UILobbyShipMissionInfo OpenLogs(int points)
    {
        var ship = Hub.userData.ShipList[$"{FlagShip}"];
        ship.Level = 2;
        ship.Exp = points;
        Open(FlagShip);
        Hangar.m_UILobbyShipInfo.btnLevel.btn.Click.Emit();
        var page = Hangar.Page<UILobbyShipMissionInfo>()!;
        Assert.True(page.IsOpen);
        return page;
    }

    bool CanRaiseLevel => !Hangar.m_UILobbyShipInfo.btnLevelUp.Get<ButtonLook>()!.IsClosed;

    [Theory]
    [InlineData(2)]
    [InlineData(0)]
    public void A_ship_is_offered_the_players_logs(int held)
    {
        if (held > 0)
            Own(Log, held);
        var page = OpenLogs(points: 99);
        Assert.True(CanRaiseLevel);
        Assert.True(page.m_ItemGrid.Node.IsActive);
        Assert.Equal(held == 0, page.objListNone.IsActive);
        Assert.Equal("", page.objMax.Value);
    }

    [Fact]
    public void A_ship_whose_grade_is_full_takes_no_logs()
    {
        Own(Log, 2);
        var page = OpenLogs(points: 100);
        Assert.False(CanRaiseLevel);
        Assert.False(page.m_ItemGrid.Node.IsActive);
        Assert.Equal("SM_LimitShipGrade", page.objMax.Value);
    }

    /// <summary>Uses as many logs as possible for the Tern, whose grade ends with 100 points of the third level.</summary>
    C2S_ShipExpUp[] UseLogs(int points, int held)
    {
        // They lie in two stacks.
        Own(Log, held - 1, id: "a");
        Own(Log, 1, id: "b");
        Own(LogOfDarkSide, 50, id: "c");
        var ship = Hub.userData.ShipList[$"{Tern}"];
        ship.Level = 3;
        ship.Exp = points;
        var popup = Make<UIExpUse>("hangar/level");
        popup.Show(ship);
        var logs = Assert.Single(Rows<ExpLogs>(popup.grid));
        Assert.Equal(held, logs.Count);
        popup.SelectItem(logs);
        popup.stepper.Count = 99;
        popup.m_BtnUpgrade.btn.Click.Emit();
        return AllSent<C2S_ShipExpUp>();
    }

    // A log brings 15 points.
    [Theory]
    [InlineData(60, 9, 3)]
    [InlineData(55, 9, 3)]
    [InlineData(54, 9, 4)]
    [InlineData(54, 2, 2)]
    public void No_more_logs_are_used_than_the_grade_can_take(int points, int held, int used)
    {
        var sent = UseLogs(points, held).Single();
        Assert.Equal($"{Tern}", sent.RecordID);
        Assert.Equal(Log, sent.ItemRecordID);
        Assert.Equal(used, sent.Stack);
    }

    [Fact]
    public void No_logs_are_used_once_the_grade_is_full() => Assert.Empty(UseLogs(points: 100, held: 9));
}
