/*
 * Puts errands into the account with Send and SendShip, opens the page for the light side, and
 * reads the rows or presses one of them. The constructor of the base class supplies the errands'
 * level ranges and a limit of one errand per side on levels 4, 5 and 11. What is sent must be in
 * the account before Show, as the rows are read right after it.
 */
namespace Vimra.Game.Tests;

/// <summary>Which errands are on offer, and who flies those that are under way.</summary>
public sealed class ScoutPageTests : ScoutPageTest
{
    /// <summary>The errands that the page lists at a level.</summary>
    IEnumerable<int> ErrandsAt(int level)
    {
        Hub.userData.Level = level;
        ErrandPage.Show(SideType.LightSide);
        // The rows keep the order of the grid, so the tests that compare this result check the
        // order as well.
        return Rows<ScoutErrand>(ErrandPage.grid).Select(static it => it.Scout.Id);
    }

    [Theory]
    [InlineData(5, SpecialErrand, ErrandForTwoShips, ErrandForFourthGrade)]
    [InlineData(4, SpecialErrand, ErrandForTwoShips, ErrandForBeginners)]
    [InlineData(11, SpecialErrand)]
    public void Errands_are_offered_for_some_levels_and_special_ones_for_a_while(int level, params int[] errands) =>
        Assert.Equal(errands, ErrandsAt(level));

    [Fact]
    public void Errands_that_are_under_way_stay_even_if_they_are_offered_no_more()
    {
        // On level 11 neither errand would be listed otherwise: one ends at level 4, and the time
        // of the other has passed.
        Send(ErrandForBeginners, minutes: 60);
        Send(PastErrand, minutes: 60);
        Assert.Equal([PastErrand, SpecialErrand, ErrandForBeginners], ErrandsAt(level: 11));
    }

    [Fact]
    public void Errands_whose_ships_are_back_come_before_those_on_offer()
    {
        Send(ErrandForTwoShips, minutes: 60);
        Send(ErrandForFourthGrade, AreBack);
        Send(ErrandOfDarkSide, AreBack);
        // By number, errand 2 would precede 3; the return of the ships lifts 3 above it. The
        // special errand still leads, and the errand of the dark side is missing because the light
        // side is shown.
        Assert.Equal([SpecialErrand, ErrandForFourthGrade, ErrandForTwoShips], ErrandsAt(level: 5));
    }

    [Fact]
    public void Errands_of_the_other_side_leave_room_for_one()
    {
        // The level allows one errand, but this one counts for the dark side only.
        Send(ErrandOfDarkSide, minutes: 60);
        ErrandPage.Show(SideType.LightSide);
        Row(ErrandForTwoShips).ClickAction();
        Assert.True(Choice.IsOpen);
        Assert.Equal("", Told);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(AreBack)] // but nobody has received them
    public void A_side_has_as_many_errands_at_once_as_the_level_allows(int minutes)
    {
        Send(ErrandForFourthGrade, minutes);
        ErrandPage.Show(SideType.LightSide);
        Row(ErrandForTwoShips).ClickAction();
        Assert.False(Choice.IsOpen);
        Assert.Equal(PLAY_DATA.SM_ScoutBTN_CountMax, Told);
    }

    [Theory]
    [InlineData(ErrandForFourthGrade, 60, false)]
    [InlineData(ErrandForFourthGrade, AreBack, true)]
    [InlineData(ErrandOfDarkSide, AreBack, false)] // the player has no ship of that side any more
    public void The_menu_tells_that_ships_are_back(int errand, int minutes, bool isTold)
    {
        // All seven ships are of the light side, so the returned errand of the dark side gives no
        // sign.
        Send(errand, minutes);
        Assert.Equal(isTold, ErrandPage.Sign.HasNews);
    }

    [Fact]
    public void An_errand_that_is_under_way_tells_who_flies_it()
    {
        Send(ErrandForTwoShips, minutes: 60);
        Send(ErrandForFourthGrade, minutes: 60);
        SendShip(1, errand: ErrandForTwoShips);
        SendShip(4, errand: ErrandForFourthGrade);
        SendShip(6, errand: ErrandForTwoShips);
        // The companion stands in the errand's record and not among the player's ships, so the
        // popup shows her in a slot of her own and not in the grid.
        Hub.userData.ScoutGroupData.ScoutList[$"{ErrandForTwoShips}"].PartyUserData = new()
        {
            UserData = new()
            {
                _id = "ann",
                Name = "Ann",
                FlagShip = new() { RecordID = "8" },
            },
        };
        ErrandPage.Show(SideType.LightSide);
        var popup = ErrandPage.uiScoutShipPopup;
        Row(ErrandForTwoShips).Click_ScoutingShip();
        Assert.Equal([1, 6], Shown());
        Assert.True(popup.friendSlot.IsActive);
        Assert.Equal("Ann", popup.txtFriendName.Value);
        // The same popup is filled again, so the ships and the companion of the first errand must
        // be gone.
        Row(ErrandForFourthGrade).Click_ScoutingShip();
        Assert.Equal([4], Shown());
        Assert.False(popup.friendSlot.IsActive);

        IEnumerable<int> Shown() => Rows<SHIP_DATA>(popup.grid).Select(static it => it.id);
    }
}
