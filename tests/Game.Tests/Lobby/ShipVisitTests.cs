/*
 * Checks what the player sees and may do while the hangar shows the ships of another player. Each
 * test has MakeHost build the host's record, passes it to Hangar.Show, and then reads the hangar,
 * its pages or the popups and lists of Lobby. The host's ships are at LevelOfHost and the player's
 * Tern is at level 1, so a value taken from the wrong player shows as a wrong number. Hiding the
 * hangar ends the visit and gives it the player's own data again.
 */
using static Vimra.Game.UILobbyShipsInfo;

namespace Vimra.Game.Tests;

/// <summary>A visit in the hangar of another player, the host.</summary>
public sealed class ShipVisitTests : ShipPageTest
{
    // The host's Tern is further than the player's.
    const int LevelOfHost = 2;

    /// <summary>
    /// The flagship is Tern whatever ships are passed, so a host who can be visited needs Tern
    /// among them. The list is keyed by the id as text.
    /// </summary>
    static P_UserVisitData MakeHost(params int[] ships)
    {
        var host = new P_UserVisitData
        {
            Name = "Wren",
            FlagShip = $"{Tern}",
            Level = 3,
        };
        foreach (int ship in ships)
            host.ShipList[$"{ship}"] = MakeShip(ship, LevelOfHost);
        return host;
    }

    [Fact]
    public void A_visit_opens_with_the_hosts_flagship_and_ends_with_the_players_own_ships()
    {
        Hangar.Show(MakeHost(Tern));
        Assert.Equal(Tern, Hangar.m_ShipSelect);
        Assert.True(Hangar.is_friend);
        Assert.Equal("Wren", Hangar.m_UILobbyShipsInfoTitle.txtFriendNickName.Value);
        // The player has this one, the host doesn't.
        Assert.False(Hangar.OnChangeSelect_ShipID(ShipOfDarkSide));
        Hangar.Hide();
        // Same compares references: the hangar must hold the player's live record again, not an
        // equal copy.
        Assert.Same(Hub.userData, Hangar.userData);
    }

    [Fact]
    public void Another_players_ships_cannot_be_improved()
    {
        Hangar.Show(MakeHost(Tern));
        Assert.False(Hangar.m_UILobbyShipInfo.objLevelUpNotFriend.IsShown);
        // The host is far enough for grades, the player isn't.
        Hangar.ClickTabs(ShipsCenterViewMode.Grade);
        var grade = Hangar.Page<UILobbyShipGradeInfo>()!;
        Assert.True(grade.IsOpen);
        Assert.False(grade.btnUpgrade.Node.IsShown);
    }

    [Theory]
    [InlineData(ShipsCenterViewMode.BoosterCard)]
    [InlineData(ShipsCenterViewMode.ShipInit)]
    [InlineData(ShipsCenterViewMode.Mission)]
    public void Pages_for_owners_do_not_open_during_a_visit(ShipsCenterViewMode page)
    {
        Hangar.Show(MakeHost(Tern));
        // Leaving Info first gives the last check its meaning. If ShowData did nothing, the mode
        // would still be Grade and the test would fail.
        Hangar.ClickTabs(ShipsCenterViewMode.Grade);
        Hangar.ShowData(page);
        Assert.Equal(ShipsCenterViewMode.Info, Hangar.m_Mode);
    }

    [Fact]
    public void A_host_whose_flagship_is_unknown_cannot_be_visited()
    {
        var host = MakeHost(Tern);
        // Tern stays in the host's list, so the flagship alone is the reason for the refusal.
        host.FlagShip = "gone";
        Hangar.Show(host);
        Assert.False(Hangar.IsOpen);
    }

    [Fact]
    public void A_ship_chosen_from_a_page_of_a_visit_is_found_in_the_strip_afterwards()
    {
        Hangar.Show(MakeHost(Tern, ShipOfDarkSide));
        Hangar.ClickTabs(ShipsCenterViewMode.Grade);
        Hangar.ClickShipGridList();
        var grid = Lobby.uiShipGridList;
        grid.Align.ClickSide01();
        // Cells may be hidden, so the first shown one is taken. After the change of side it must
        // be the dark ship, not Tern.
        grid.grid.CellListData.OfType<UIShipListItem>().First(static it => it.IsShown).btn.btn.Click.Emit();
        Assert.Equal(ShipOfDarkSide, Hangar.m_ShipSelect);
        Assert.Equal(ShipsCenterViewMode.Grade, Hangar.m_Mode);
        Assert.False(grid.IsOpen);
        Lobby.uiTop.ClickBack();
        Assert.Equal(ShipOfDarkSide, Hangar.m_ShipSelect);
        Assert.Equal(ShipsCenterViewMode.Info, Hangar.m_Mode);
        Assert.True(Lobby.uiShipList.Align.objSelect01.IsActive);
        // The name of the host stands where the player's money would be.
        Assert.False(Lobby.uiTop.objTop.IsActive);
    }

    [Theory]
    [InlineData(FlagShip)]
    [InlineData(NextFlagShip)]
    public void Among_the_hosts_ships_the_player_sees_the_tapes_that_he_has_for_them(int ship)
    {
        // Just this row gets a tape, yet the card of FlagShip must show the same 3/20: three logs
        // owned by the player out of twenty needed.
        var row = Data.dataShip.dic[NextFlagShip];
        row.TapeDriveItemId = Utility.ToId(Log);
        row.TapeDriveItemCount = 20;
        Own(Log, 3);
        Hangar.Show(MakeHost(Tern, ship));
        Hangar.ClickShipGridList();
        var cells = Lobby.uiShipGridList.grid.CellListData.OfType<UIShipListItemTapes>();
        var card = cells.Single(it => it.IsShown && it.m_Data.tData.id == ship).ship;
        Assert.Equal("3/20", card.txtSlider.Value);
        Assert.False(card.objGet.IsShown);
    }

    [Fact]
    public void The_details_of_another_players_ship_are_those_of_that_player()
    {
        var details = Lobby.uiPopupShipDetail = Make<UIPopupShipDetail>("hangar/facts");
        Hangar.Show(MakeHost(Tern));
        Hangar.ClickView();
        Assert.Equal($"{LevelOfHost}", details.objLv.txtLv.Value);
        Assert.False(details.objDataTape.IsActive);
        // The same popup is used again for the player's own Tern, so the level 2 and the hidden
        // tape of the visit must not stick to it.
        details.Hide();
        Hangar.Hide();
        Open(Tern);
        Hangar.ClickView();
        Assert.Equal("1", details.objLv.txtLv.Value);
        Assert.True(details.objDataTape.IsActive);
    }
}
