/*
 * Checks the three upgrades of a ship in the hangar: grade, skill and wingman's place.
 * OfferUpgrades writes the player's means and the conditions of the upgrades so that they match
 * exactly, or miss by one in the need that a test names. Upgrade then opens the page, presses its
 * button and takes a step, after which the tests read the request, the message or the offer of
 * credits. OfferUpgrades must run before the page is opened, because it also sets the alarms that
 * the dots on the tabs show.
 */
using static Vimra.Game.UILobbyShipsInfo;

namespace Vimra.Game.Tests;

/// <summary>Improving the grade, the skills and the wingmen of a ship in the hangar.</summary>
public sealed class ShipUpgradeTests : ShipPageTest
{
    /// <summary>Something that an upgrade asks for.</summary>
    public enum Need
    {
        /// <summary>
        /// Nothing is raised for this one, so the player can afford each upgrade exactly.
        /// </summary>
        None,
        Level,
        Grade,
        Tapes,
        Credits,
        /// <summary>
        /// Turns the skill's mission condition from 0, which asks for nothing, into mission 9,
        /// which the player hasn't done.
        /// </summary>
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
        // With Need.Level the upgrades ask for level 6 while the ship has 5; otherwise they ask
        // for 5, which must be enough. Grade, credits and tapes work alike.
        int level = 5 + OneMore(Need.Level);
        int grade = 1 + OneMore(Need.Grade);
        int cost = 100 + OneMore(Need.Credits);
        var next = Data.dataShip.dic[NextFlagShip];
        next.Condition_ShipLevel = level;
        next.Cost = cost;
        next.TapeDriveItemId = Utility.ToId(Log);
        next.TapeDriveItemCount = 2 + OneMore(Need.Tapes);
        // The row of the present level holds what the step to the next one takes. The second row
        // is there so that a next level exists.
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
        // The skill is at level 1 and uses the first entry; the second is the level it can reach.
        // The key 2 is the flagship's group.
        Data.dataShipSkillLevel.m_Dic[2] = new() { [0] = [step, new()] };
        // Comes last, since the alarms are worked out from the ship, the means and the conditions
        // set above.
        Data.alram.SetAlarm();

        int OneMore(Need what) => what == missing ? 1 : 0;
    }

    /// <summary>Presses the button that improves the ship. On the pages of skills and wingmen, that is one of several.</summary>
    void Upgrade(ShipsCenterViewMode page)
    {
        Open(FlagShip, page);
        // Drops what opening the page has sent, so that an empty Server.Got means that the button
        // sent nothing.
        Server.Got.Clear();
        switch (page)
        {
            case ShipsCenterViewMode.Grade:
                Hangar.Page<UILobbyShipGradeInfo>()!.btnUpgrade.btn.Click.Emit();
                break;
            case ShipsCenterViewMode.Skill:
                var skills = Hangar.Page<UILobbyShipsSkillInfo>()!;
                // The popup is set before the click on the skill, which fills it; the upgrade is
                // then pressed in the popup and not on the page.
                skills.popup = Make<UIShipsSkillInfoPopup>("hangar/skill");
                skills.items[0].ClickItem();
                skills.popup.ClickUpgrade();
                break;
            default:
                // Place 1 and not 0, so that a request with the wrong index would show up.
                Hangar.Page<UILobbyShipsWingmanInfo>()!.slots[1].ClickUpgrade();
                break;
        }
        // Sends what the button has asked for, if it asked for something.
        Step();
    }

    [Fact]
    public void A_ship_gets_its_next_grade()
    {
        OfferUpgrades();
        Upgrade(ShipsCenterViewMode.Grade);
        // A grade is requested by the ship's group, whereas skills and wingmen go by its record
        // id.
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
        // The request tells the level that the place has now, not the one it is to reach.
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
        // One unmet need is enough to stop the upgrade, and the message names that need. Nothing
        // may reach the server.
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
        // Missing credits are treated apart from the other needs: a popup offers some in place of
        // a message.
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
        // The same shortages that stop a button must also put out its dot, so the needs are set
        // before the hangar reads the alarms.
        OfferUpgrades(missing);
        Open(FlagShip, page);
        // The first tab is that of the second page.
        Assert.Equal(hasDot, Hangar.btnTabs[(int)page - 1].objAni!.IsActive);
    }
}
