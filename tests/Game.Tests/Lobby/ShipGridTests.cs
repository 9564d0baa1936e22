/*
 * Checks the full-page grid: how it closes, what it hands back to the strip, and what it shows in
 * place of single cards. Open registers a mode and fills the strip, then Grid.Show reads the mode
 * under the same key, so the mode has to be set before the grid is shown. The callbacks write into
 * locals, which the tests then check.
 */
namespace Vimra.Game.Tests;

/// <summary>The grid, which lists the ships of the strip over the whole page.</summary>
public sealed class ShipGridTests : ShipListTest
{
    [Fact]
    public void The_grid_hands_back_what_was_chosen_there()
    {
        for (int i = 1; i <= 9; i++)
            Own(i);
        int closed = 0;
        Open(
            new()
            {
                Click = static _ => true,
                Grid = new() { ClosesOnPress = true, Closed = () => closed++ },
            }
        );
        // The grid begins with ship 3 and the press is on 7, so a selection of 7 can only come
        // from the press.
        Grid.Show(Mode, SideType.LightSide, 3);
        Press(Grid.grid, 7);
        Assert.False(Grid.IsOpen);
        Assert.Equal(7, List.m_Select);
        Assert.Equal(1, closed);
        // Nothing is left for the back key.
        Assert.Empty(Lobby.uiTop.fncBackList);
    }

    [Fact]
    public void The_back_key_closes_the_grid()
    {
        Own(1);
        int closed = 0;
        Open(new() { Grid = new() { Closed = () => closed++ } });
        Grid.Show(Mode, SideType.LightSide);
        // Calls the newest entry of the back list directly, as the grid puts its own way of
        // closing there when it is shown.
        Lobby.uiTop.fncBackList[^1]();
        Assert.False(Grid.IsOpen);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void A_ship_that_is_looked_at_in_the_grid_has_room_below_its_row()
    {
        for (int i = 1; i <= 9; i++)
            Own(i);
        int viewed = 9;
        Open(new() { Grid = new() { Viewed = () => viewed } });
        Grid.Show(Mode, SideType.LightSide);
        Pass(1);
        Assert.True(Grid.rectSettingInfo.IsShown);
        // No ship has the id -1, so the refresh has to ask Viewed again and take the room away.
        viewed = -1;
        Grid.RefreshListSelScrollLine();
        Assert.False(Grid.rectSettingInfo.IsShown);
    }

    [Fact]
    public void Collections_stand_in_the_place_of_single_ships()
    {
        Own(2);
        var pressed = new List<(int Group, int Ship)>();
        // The mode is set without Open, since the strip plays no part here.
        Lobby.ShipLists[Mode] = new()
        {
            Collections = new(
                Of: static side => PLAY_DATA.ins.alram.m_ShipGroupDataList[side],
                Click: (group, ship) => pressed.Add((group.m_GroupShipData!.GroupId, ship))
            ),
        };
        Grid.Show(Mode, SideType.LightSide);
        var cell = (UICollectionShipListItem)Grid.collectionGrid.CellListData.First(static it => it.IsShown);
        // The row also has the cards that the player doesn't have.
        Assert.False(Grid.normalList.IsShown);
        Assert.Equal(5, cell.cards.Widgets.Count);
        Assert.Equal("1/5", cell.m_TxtCount.Value);
        // Widget 3 is the fourth card, ship 4, which the player doesn't own. Its press still
        // reaches Click, with group 7.
        cell.cards.Widgets[3].btn.btn.Click.Emit();
        Assert.Equal((7, 4), Assert.Single(pressed));
        Assert.False(Grid.IsOpen);
    }
}
