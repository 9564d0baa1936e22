/*
 * Checks the strip of ships: the order of its rows, the change of sides, the choice of a ship and
 * the reuse of its cells. Tests first put ships into the player's data with Own, then call Open
 * with a ShipListMode whose delegates steer the list. Results are read from ShowShipIndex,
 * m_Select and Told, the ids that the strip reported to its page. The base class derives the grade
 * and era of ships 1 to 300 from their ids (id % 5 + 1 and id % 2 + 1), and the expected orders
 * rest on that.
 */
using Vimra.Engine;
using static Vimra.Game.UILobbyShipCardListAlign;

namespace Vimra.Game.Tests;

/// <summary>The strip of ships: its order, its sides and the chosen ship.</summary>
public sealed class ShipListTests : ShipListTest
{
    /// <summary>
    /// Covers an empty list, a single row, a few rows and far more rows than there are cells.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(300)]
    public void Lists_of_any_length_open_and_scroll_to_their_end(int count)
    {
        for (int i = 1; i <= count; i++)
            Own(i);
        Open(new());
        Grid.Show(Mode, SideType.LightSide);
        Assert.Equal(count, List.Rows.List.Count);
        foreach (var grid in (UIReuseGrid[])[List.grid, Grid.grid])
        {
            // The count is one past the last index, so this asks for the very end. With 300 ships,
            // row 299 must then be in sight; with none, no cell may be shown.
            grid.SetPosition(count);
            Pass(1);
            var shown = grid.CellListData.Where(static it => it.IsShown).ToList();
            Assert.Equal(count > 0, shown.Exists(it => it.Index == count - 1));
            // Only rows in sight have cells.
            Assert.InRange(shown.Count, Math.Min(count, 1), 24);
        }
        Grid.Hide();
        Assert.False(Grid.IsOpen);
    }

    // Ships 1 to 4 have the grades 2 to 5; 2 and 4 are of the first era.
    void OwnFourShips()
    {
        Own(1, level: 9, power: 40);
        Own(2, level: 3, power: 90);
        Own(3, level: 9, power: 10);
        Own(4, level: 1, power: 20);
    }

    /// <summary>
    /// Ties fall to the higher grade: ships 1 and 3 are both of level 9, and 3 (grade 4) stands
    /// before 1 (grade 2). Within an era the grade decides too, so Solvane gives 4, 2 and then 3,
    /// 1.
    /// </summary>
    [Theory]
    [InlineData(SortMode.GradeHighOrder, 4, 3, 2, 1)]
    [InlineData(SortMode.LevelHighOrder, 3, 1, 2, 4)]
    [InlineData(SortMode.APHighOrder, 2, 1, 4, 3)]
    [InlineData(SortMode.Solvane, 4, 2, 3, 1)] // the first era
    [InlineData(SortMode.Veyra, 3, 1, 4, 2)] // the second one
    [InlineData(SortMode.IDSort, 1, 2, 3, 4)]
    public void Ships_stand_in_the_chosen_order(SortMode order, params int[] ships)
    {
        OwnFourShips();
        Open(new() { Order = order });
        Assert.Equal(ships, List.ShowShipIndex);
    }

    [Fact]
    public void Ships_of_the_squads_can_come_first()
    {
        OwnFourShips();
        // Ship 1 has the lowest grade of the four, so only its place in a squad, 0, can bring it
        // to the front. The others have -1 and follow by grade.
        Open(new() { Order = SortMode.Squad, Mark = static it => it.set_pos = it.tData.id == 1 ? 0 : -1 });
        Assert.Equal([1, 4, 3, 2], List.ShowShipIndex);
    }

    /// <summary>
    /// By grade alone the order would be 4, 3, 2, 1, 5. The marks send ship 3 behind the others and
    /// the busy ship 4 behind even that, while ship 5, which isn't owned, comes first in spite of
    /// its grade 1.
    /// </summary>
    [Fact]
    public void Ships_that_cannot_be_chosen_now_stand_behind_the_others()
    {
        const int NotOwned = 5;
        const int Busy = 4;
        const int Behind = 3;
        OwnFourShips();
        Open(
            new()
            {
                Order = SortMode.GradeHighOrder,
                Ships = static _ => Enumerable.Range(1, NotOwned).Select(static it => Data.dataShip.dic[it]),
                Mark = static it => (it.IsBusy, it.IsBehind) = (it.tData.id == Busy, it.tData.id == Behind),
            }
        );
        Assert.Equal([NotOwned, 2, 1, Behind, Busy], List.ShowShipIndex);
    }

    [Fact]
    public void Sides_have_the_dots_of_the_list_on_show()
    {
        Open(new() { SideNews = static side => side == SideType.DarkSide });
        Assert.Equal([false, true], List.Align.objUpScab.Select(static it => it.IsActive));
        // A mode without SideNews has to clear the dot that the mode before it had lit.
        Open(new());
        Assert.DoesNotContain(List.Align.objUpScab, static it => it.IsActive);
    }

    [Fact]
    public void Orders_can_be_turned_round_but_busy_ships_stay_last()
    {
        const int Busy = 2;
        OwnFourShips();
        Open(new() { Mark = static it => it.IsBusy = it.tData.id == Busy });
        List.Rows.Sort(ShipSortGradeLowOrder);
        Assert.Equal([1, 3, 4, Busy], List.ShowShipIndex);
        // Ship 2 has level 3 and would stand second if it weren't busy. Ships 1 and 3 share level
        // 9, and here 1 comes first, the reverse of the order from high to low.
        List.Rows.Sort(ShipSortLevelLowOrder);
        Assert.Equal([4, 1, 3, Busy], List.ShowShipIndex);
        List.Rows.Sort(ShipSortAPLowOrder);
        Assert.Equal([3, 4, 1, Busy], List.ShowShipIndex);
    }

    /// <summary>The chosen order, as it stands in the menu of orders. That has none for <see cref="SortMode.None"/>.</summary>
    SortMode ChosenOrder => (SortMode)(List.Align.dropDown!.curSel + 1);

    /// <summary>
    /// The inverse of ChosenOrder: the menu has no entry for None, so entry 0 is the order with the
    /// value 1.
    /// </summary>
    void ChooseOrder(SortMode order) => List.Align.dropDown!.RefreshBtns((int)order - 1);

    [Fact]
    public void The_players_order_is_kept_for_each_account()
    {
        Own(1);
        Own(2);
        Hub.userData._id = "a";
        Open(new() { HasSides = true });
        ChooseOrder(SortMode.Veyra);
        // Ship 1 is of the second era and ship 2 of the first, so Veyra turns round the order by
        // grade, which would be 2, 1.
        Assert.Equal([1, 2], List.ShowShipIndex);
        // Each later change of the list tells the chosen ship.
        Assert.Equal([1], Told);
        Hub.userData._id = "b";
        // Showing the menu again reads the order of the current account. Account b has chosen none
        // and gets the order by grade.
        List.Align.Show(Mode, SideType.LightSide);
        Assert.Equal(SortMode.GradeHighOrder, ChosenOrder);
        Hub.userData._id = "a";
        List.Align.Show(Mode, SideType.LightSide);
        Assert.Equal(SortMode.Veyra, ChosenOrder);
    }

    [Fact]
    public void Each_side_begins_with_a_ship_of_its_own()
    {
        foreach (int ship in new[] { 1, 2, ShipOfDarkSide })
            Own(ship);
        Hub.userData.FlagShip = "2";
        Open(new() { HasSides = true, First = side => Hub.userData.FlagShipOf(side) });
        List.Align.ChangeSide(SideType.DarkSide, true);
        List.Align.ChangeSide(SideType.LightSide, true);
        // Opening the list tells nothing, so the two changes of side account for both entries.
        Assert.Equal([ShipOfDarkSide, 2], Told);
    }

    // Each side has a people of its own for each era.
    [Fact]
    public void An_order_by_eras_is_named_after_the_people_of_the_side()
    {
        Own(1);
        // Both sides need a ship, because a change to a side without ships is refused.
        Own(ShipOfDarkSide);
        Open(new() { HasSides = true });
        ChooseOrder(SortMode.Veyra);
        List.Align.ChangeSide(SideType.DarkSide, true);
        Assert.Equal(SortMode.Oskren, ChosenOrder);
        List.Align.ChangeSide(SideType.LightSide, true);
        Assert.Equal(SortMode.Veyra, ChosenOrder);
    }

    [Fact]
    public void A_press_chooses_a_ship_once_and_only_if_the_screen_agrees()
    {
        const int Refused = 2;
        Own(1);
        Own(Refused);
        List<int> pressed = [];
        Open(new() { Click = IsTaken });
        // Ship 2 has the higher grade (3 against 2), so it stands first and is chosen on opening,
        // without being told to the page.
        Assert.Equal(Refused, List.m_Select);
        Assert.Empty(Told);
        Press(List.grid, Refused);
        Press(List.grid, 1);
        Press(List.grid, 1);
        Press(List.grid, Refused);
        // Only two of the four presses reach Click: those on the ship already chosen are dropped
        // before it. The last one is asked and refused, so ship 1 stays chosen.
        Assert.Equal([1, Refused], pressed);
        Assert.Equal(1, List.m_Select);

        bool IsTaken(UIShipListItemData it)
        {
            pressed.Add(it.tData.id);
            return it.tData.id != Refused;
        }
    }

    [Fact]
    public void A_side_without_ships_is_refused()
    {
        Own(1);
        Open(new() { HasSides = true });
        List.Align.ChangeSide(SideType.DarkSide, true);
        // The side must stay as it was, and the popup says why nothing changed. Once a dark ship
        // is owned, the same call goes through.
        Assert.Equal(SideType.LightSide, List.Rows.m_SideType);
        Assert.True(Lobby.popup.IsOpen);
        Lobby.popup.Hide();
        Own(ShipOfDarkSide);
        List.Align.ChangeSide(SideType.DarkSide, true);
        Assert.Equal([ShipOfDarkSide], List.ShowShipIndex);
        Assert.Equal(ShipOfDarkSide, Told[^1]);
    }

    [Fact]
    public void The_chosen_ship_stands_higher_until_its_cell_shows_another()
    {
        for (int i = 1; i <= 300; i++)
            Own(i);
        Open(new() { Click = static _ => true });
        Press(List.grid, 9);
        // Gives the pressed cell time to rise before the heights are compared.
        Pass(0.5f);
        Assert.Equal([9], HigherThanOthers());
        // Cells are reused for other ships while scrolling, so the raised one must come down when
        // it shows another and rise again for ship 9.
        List.MoveScroll(200, isAni: false);
        Assert.Empty(HigherThanOthers());
        List.MoveScroll(9, isAni: false);
        Assert.Equal([9], HigherThanOthers());

        int[] HigherThanOthers()
        {
            var cells = List.grid.CellListData.Where(static it => it.IsShown).ToArray();
            // Heights are measured against the lowest shown cell, with one unit of tolerance. Min
            // throws if no cell is shown, so the list must not be empty here.
            float lowest = cells.Min(static it => it.Rect.Anchored.Y);
            return
            [
                .. cells
                    .Where(it => it.Rect.Anchored.Y > lowest + 1)
                    .Select(static it => ((UIShipListItem)it).m_Data.tData.id),
            ];
        }
    }

    [Fact]
    public void Each_kind_of_cell_is_kept_for_the_next_time()
    {
        Own(1);
        Open(new() { Cell = "ships/cell-scout", IsMany = static () => true });
        // IsType asks for the exact type, so a cell of a derived kind would not pass for the plain
        // one below.
        Assert.IsType<UIShipListItemScout>(List.grid.CellListData[0]);
        var first = List.grid.CellListData[0];
        Open(new());
        Assert.IsType<UIShipListItem>(List.grid.CellListData[0]);
        Open(new() { Cell = "ships/cell-scout", IsMany = static () => true });
        Assert.Same(first, List.grid.CellListData[0]);
        // With IsMany no ship is chosen on opening, although ship 1 is owned.
        Assert.Equal(0, List.m_Select);
    }
}
