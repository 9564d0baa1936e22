/*
 * Opens the hangar page in several ways (plain show, preset request, stored way back, shortcut)
 * and then reads which ship and page it ended on from m_ShipSelect and m_Mode. The player's ships
 * and the data tables are changed first, and the page is then opened or told of the change by the
 * Ships event. RaiseFlagShip and Follow are the shared helpers: the first swaps the flagship's
 * record and publishes that event, the second sends a shortcut through Data.RaderMove. Further
 * tests follow a new ship into the collection screens, whose alarm is kept apart from the hangar's
 * own list of new ships.
 */
using static Vimra.Game.UILobbyShipsInfo;

namespace Vimra.Game.Tests;

/// <summary>The hangar's screen: which ship and which page it shows, and the ways there.</summary>
public sealed class ShipPageTests : ShipPageTest
{
    [Fact]
    public void The_hangar_opens_with_all_its_parts_after_a_jump_from_the_view_of_the_ship()
    {
        Hangar.Show();
        Hangar.uiShipViewControl.Show();
        Assert.False(Hangar.objFoot.IsActive);
        // The jump happens while the view of the ship still covers the hangar and has switched its
        // foot off. The next Show therefore has to undo both: close the view and bring the foot
        // back.
        Lobby.uiTop.RestLobby();
        Hangar.Show();
        Assert.False(Hangar.uiShipViewControl.Node.IsActive);
        Assert.True(Hangar.objFoot.IsActive);
    }

    /// <summary>
    /// An asked id of -1 names no ship, so the side decides: Tern for All, ShipOfDarkSide for
    /// DarkSide. An unknown id such as 99 ends at the same ship as no id.
    /// </summary>
    [Theory]
    [InlineData(-1, SideType.All, Tern)]
    [InlineData(FlagShip, SideType.All, FlagShip)]
    [InlineData(TernBefore, SideType.All, Tern)] // it has reached its next grade since
    [InlineData(99, SideType.All, Tern)] // there is no such ship
    [InlineData(-1, SideType.DarkSide, ShipOfDarkSide)]
    public void The_hangar_opens_with_the_ship_or_side_that_was_asked_for(int asked, SideType side, int shown)
    {
        // Both wishes are stored before Show, which reads them when it picks the ship.
        Hangar.SetShipSelect(asked);
        Hangar.SetSideTypeFirst(side);
        Hangar.Show();
        Assert.Equal(shown, Hangar.m_ShipSelect);
    }

    [Fact]
    public void The_next_time_the_hangar_opens_as_usual()
    {
        // The wished side and the opened page hold for one visit. After Hide, a plain Show falls
        // back to Tern and the Info page.
        Hangar.SetSideTypeFirst(SideType.DarkSide);
        Open(ShipOfDarkSide, ShipsCenterViewMode.Grade);
        Hangar.Hide();
        Hangar.Show();
        Assert.Equal(Tern, Hangar.m_ShipSelect);
        Assert.Equal(ShipsCenterViewMode.Info, Hangar.m_Mode);
    }

    /// <summary>Gives the flagship its next grade, and with it another id.</summary>
    void RaiseFlagShip()
    {
        // Ships are keyed by their id as text, so a new grade means one key out and another in.
        // The event comes last, so that listeners find the finished list and not the moment in
        // which the player has neither ship.
        Hub.userData.ShipList.Remove($"{FlagShip}");
        Hub.userData.ShipList[$"{NextFlagShip}"] = MakeShip(NextFlagShip);
        NetworkManager.Screens.Publish(ScreenEvent.Ships);
    }

    [Fact]
    public void A_new_grade_takes_the_place_of_the_ship_on_show()
    {
        Open(FlagShip);
        // The hangar stays open here, so the published event alone has to move the selection to
        // the new id.
        RaiseFlagShip();
        Assert.Equal(NextFlagShip, Hangar.m_ShipSelect);
    }

    [Fact]
    public void A_ship_that_another_page_has_chosen_stays_chosen_while_the_hangar_is_closed()
    {
        // First picks Tern whatever it is given, and SetDataList makes that the selection. The
        // event then arrives with the hangar closed, and must not replace the choice with the
        // hangar's own ship.
        Lobby.ShipLists[UILobbyShipList.LIST_MODE.MY_INFO] = new() { First = static _ => Tern };
        Lobby.uiShipList.SetDataList(UILobbyShipList.LIST_MODE.MY_INFO, Canvas.Rect, SideType.LightSide);
        NetworkManager.Screens.Publish(ScreenEvent.Ships);
        Assert.Equal(Tern, Lobby.uiShipList.m_Select);
    }

    [Fact]
    public void The_way_back_leads_to_the_page_of_a_ship_that_has_a_new_grade()
    {
        // The grade rises before the way back is taken, so the stored id is one that the player no
        // longer has. Restore must find the successor for it, while the window's name decides on
        // the Grade page.
        RaiseFlagShip();
        Hangar.Restore(new(BeforWindow.WindowsName.Lobby_Hanger_GradeUp, FlagShip));
        Assert.Equal(NextFlagShip, Hangar.m_ShipSelect);
        Assert.Equal(ShipsCenterViewMode.Grade, Hangar.m_Mode);
    }

    [Fact]
    public void Back_leads_from_a_page_to_the_ship_and_only_then_away()
    {
        Open(FlagShip, ShipsCenterViewMode.Grade);
        // The first call gives false although it did something: it went from Grade to Info and
        // kept the hangar open. Only from Info does the next call close it.
        Assert.False(Hangar.Back(isHome: false));
        Assert.True(Hangar.IsOpen);
        Assert.Equal(ShipsCenterViewMode.Info, Hangar.m_Mode);
        Hangar.Back(isHome: false);
        Assert.False(Hangar.IsOpen);
    }

    [Fact]
    public void A_new_ship_that_the_hangar_has_shown_is_still_new_in_the_collection()
    {
        // Tern has to go first, or the reward would bring a ship that the player already has. The
        // alarm is checked here as well, so that its later true can only stem from the reward.
        Hub.userData.ShipList.Remove($"{Tern}");
        Assert.False(Data.alram.IsShipGroupAlarm());
        var won = MakeShip(Tern);
        // The reward carries the whole ship as JSON beside its RecordID, in the way the hub
        // expects a won ship.
        Hub.SetRewardData([
            new P_RewardedData
            {
                Type = RewardType.Ship,
                RecordID = won.RecordID,
                Object = Json.Write(won),
            },
        ]);
        Hangar.Show();
        Hangar.Hide();
        // Newness is kept twice: showing the hangar empties Hub.newShip for the side, but the
        // collection's alarm must outlast that visit.
        Assert.Empty(Hub.newShip[SideType.LightSide]);
        Assert.True(Data.alram.IsShipGroupAlarm());
    }

    [Fact]
    public void The_grid_leads_from_one_collection_to_the_next()
    {
        var screen = Make<UILobbyCollectionShipList>("collection/ship-list");
        screen.Init();
        Hub.newCollectionShip.Add(Tern);
        // A fixed array keeps the order, so that groups[0] and groups[1] are the first and the
        // second collection below.
        var groups = Data.alram.m_ShipGroupDataList[SideType.LightSide].ToArray();
        screen.Show(groups[0], 0);
        // The number of lit stars tells which collection is on show: one for the first, two for
        // the second.
        Assert.Equal(1, Gifts());
        Assert.True(Data.alram.IsShipGroupAlarm());
        var list = Lobby.ShipLists[UILobbyShipList.LIST_MODE.COLLECTION];
        // The grid's callback is invoked by hand, as if it had finished opening. Until then the
        // new ship counts as unseen, which is why the alarm was still on just before.
        list.Grid.Opened!();
        // The new ship of the first one has been seen.
        Assert.False(Data.alram.IsShipGroupAlarm());
        list.Collections!.Click(groups[1], 0);
        Assert.Equal(2, Gifts());

        int Gifts() => screen.steps.steps.imgStar.Count(static it => it.IsShown);
    }

    [Fact]
    public void A_new_ship_of_the_collection_has_been_seen_once_its_details_open()
    {
        // Both screens are joined because the click leads from the list to the details and closes
        // the list. Showing the list alone leaves the alarm on; opening the details turns it off.
        var screen = Join<UILobbyCollectionShipList>("collection/ship-list");
        Join<UILobbyCollectionShipInfo>("collection/ship-info");
        Hub.newCollectionShip.Add(Tern);
        screen.Show(Data.alram.m_ShipGroupDataList[SideType.LightSide].First(), 0);
        Assert.True(Data.alram.IsShipGroupAlarm());
        screen.OnClickShipDetail();
        Assert.False(screen.IsOpen);
        Assert.False(Data.alram.IsShipGroupAlarm());
    }

    [Fact]
    public void A_ship_that_can_be_built_is_met_on_the_pages_too()
    {
        // Without Tern, its group has no ship. The two tapes that the row of TernBefore asks for
        // are then exactly what the player owns, so the ship can be built.
        Hub.userData.ShipList.Remove($"{Tern}");
        var row = Data.dataShip.dic[TernBefore];
        row.TapeDriveItemId = Utility.ToId(Log);
        row.TapeDriveItemCount = 2;
        Own(Log, 2);
        Open(FlagShip, ShipsCenterViewMode.Mission);
        var sides = Hangar.uiBothSideShipsInfo;
        Assert.True(sides.leftIcon.Node.IsActive);
        Assert.False(sides.rightIcon.Node.IsActive);
        // The click only asks. The arrows already count from the ship to be built, so the left one
        // goes and the right one leads back, while m_ShipSelect keeps the flagship.
        sides.leftIcon.ClickIcon();
        // The ship on show stays while the player is asked, and is the next one from there.
        Assert.True(Lobby.popup.IsOpen);
        Assert.Equal(FlagShip, Hangar.m_ShipSelect);
        Assert.False(sides.leftIcon.Node.IsActive);
        Assert.True(sides.rightIcon.Node.IsActive);
        Lobby.popup.ClickOK();
        // The request goes out after the player's OK and names the group, here 1 for Tern, not a
        // ship's id.
        Assert.Equal(1, AllSent<C2S_ShipGradeUp>().Single().GroupID);
    }

    /// <summary>
    /// isUserShip is false throughout, so the ship itself decides. The power is told for a ship
    /// that the player owns, but not if the same ship is lent through UseNPCShipID, nor for a grade
    /// that the player hasn't reached.
    /// </summary>
    [Theory]
    [InlineData(FlagShip, false, true)]
    [InlineData(FlagShip, true, false)]
    [InlineData(NextFlagShip, false, false)]
    public void A_ship_that_is_not_the_players_own_tells_no_power(int ship, bool isLent, bool isTold)
    {
        var details = Make<UIPopupShipDetail>("hangar/facts");
        details.Show(Data.dataShip.dic[ship], isUserShip: false, isLent ? new() { UseNPCShipID = [ship] } : null);
        Assert.Equal(isTold, details.txtAP.IsShown);
    }

    /// <param name="from">The ship that the player comes from; -1 for none.</param>
    bool Follow(RADER_DATA_LIST.RaderCode code, string value, int from = -1)
    {
        // Level and group index are set before the move, because a shortcut names a group and has
        // to be turned into one of the player's ships.
        Hub.userData.Level = 9;
        Data.dataShip.CheckGroupIndex(Hub.userData);
        return Data.RaderMove(new(code, value, "", BeforWindow.WindowsName.None, Select: from));
    }

    // Shortcuts name a group of ships; 0 stands for the ship that the player comes from, or else for the flagship.
    [Theory]
    [InlineData(RADER_DATA_LIST.RaderCode.HangerMove, "1", -1, Tern, ShipsCenterViewMode.Info)]
    [InlineData(RADER_DATA_LIST.RaderCode.HangerGradeMove, "0", -1, FlagShip, ShipsCenterViewMode.Grade)]
    [InlineData(
        RADER_DATA_LIST.RaderCode.HangerGradeMove,
        "0",
        ShipOfDarkSide,
        ShipOfDarkSide,
        ShipsCenterViewMode.Grade
    )]
    [InlineData(RADER_DATA_LIST.RaderCode.HangerMoveSide, "0", -1, FlagShip, ShipsCenterViewMode.Info)]
    [InlineData(RADER_DATA_LIST.RaderCode.HangerMoveSide, "2", -1, ShipOfDarkSide, ShipsCenterViewMode.Info)]
    public void Shortcuts_lead_to_a_ship_or_a_side(
        RADER_DATA_LIST.RaderCode code,
        string value,
        int from,
        int ship,
        ShipsCenterViewMode page
    )
    {
        // For HangerMove and HangerGradeMove the value is a group, so "1" leads to Tern. For
        // HangerMoveSide it is a side, so "2" leads to the ship of the dark side.
        Assert.True(Follow(code, value, from));
        Assert.Equal(ship, Hangar.m_ShipSelect);
        Assert.Equal(page, Hangar.m_Mode);
        Assert.Equal("", Told);
    }

    [Fact]
    public void A_shortcut_to_a_ship_that_nobody_has_leads_nowhere()
    {
        // Nobody has a ship of group 4. The move then fails as a whole: it gives false, leaves the
        // hangar closed and tells why.
        Assert.False(Follow(RADER_DATA_LIST.RaderCode.HangerMove, "4"));
        Assert.False(Hangar.IsOpen);
        Assert.Equal(PLAY_DATA.SM_RaderMoveNot, Told);
    }

    [Fact]
    public void A_page_that_is_still_locked_tells_when_it_opens()
    {
        // Level 8 is one short of the 9 that the page asks for. StringId 7 ties the condition to
        // the text that the player reads.
        Hub.userData.Level = 8;
        Data.strUnlockContents.dic[7] = new() { name = "It opens at level 9." };
        Data.dataUnlockContents.dicCode[UNLOCK_CONTENTS.Hanger_Grade] = new()
        {
            UnLockCode = [new() { code = UNLOCK_CONTENS_CODE.AccountLv, value = 9 }],
            StringId = 7,
        };
        Hangar.Show();
        Hangar.btnTabs[0].btn.Click.Emit();
        Assert.Equal(ShipsCenterViewMode.Info, Hangar.m_Mode);
        Assert.Equal("It opens at level 9.", Told);
        // The level rises while the hangar stays open, and the same button now works: the lock is
        // checked at the press, not when the hangar opens.
        Hub.userData.Level = 9;
        Hangar.btnTabs[0].btn.Click.Emit();
        Assert.Equal(ShipsCenterViewMode.Grade, Hangar.m_Mode);
    }

    /// <param name="flown">The groups of the ships in the squads of the last flight, three for each; 0 where nobody flew.</param>
    [Theory]
    [InlineData(new[] { 1, 3, 0, 2, 0, 1 }, false, true)]
    [InlineData(new[] { 1, 3, 0, 2, 3, 0 }, true, false)]
    [InlineData(new[] { 1, 2, 3, 0, 0, 0 }, false, false)] // the ship didn't lead
    public void The_pilots_beside_a_ship_are_those_who_flew_behind_it(int[] flown, bool hasLeft, bool hasRight)
    {
        Data.dataShip.CheckGroupIndex(Hub.userData);
        // The first of each three leads. In 1, 3, 0, 2, 0, 1 the flagship's group 2 leads the
        // second squad, followed by 0 and 1, so the left place is empty and the right one taken.
        // In 1, 2, 3 it flew behind group 1, and both places stay empty.
        Hub.userData.PlayingShipList["1_1_1"] = flown;
        Open(FlagShip, ShipsCenterViewMode.Wingman);
        // objEmpty marks a free place, hence the negation of both expectations.
        Assert.Equal(
            [!hasLeft, !hasRight],
            Hangar.Page<UILobbyShipsWingmanInfo>()!.slots.Select(static it => it.objEmpty.IsActive)
        );
    }
}
