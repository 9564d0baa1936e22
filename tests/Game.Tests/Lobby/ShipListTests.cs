using Vimra.Engine;
using static Vimra.Game.UILobbyShipCardListAlign;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game.Tests;

/// <summary>The strip and the grid of ships, as their files have them, over an empty lobby.</summary>
public sealed class ShipListTests : PopupTest
{
    const LIST_MODE Mode = LIST_MODE.SHIP_INFO;
    readonly LobbyManager lobby;
    readonly Rect holder;
    readonly List<int> told = [];

    public ShipListTests()
    {
        Tables["ShipData"] =
            "id,StringId,ShipGroupId,Grade,type_side,Era_Type,Class\n"
            + string.Join(
                '\n',
                Enumerable.Range(1, 300).Select(static it => $"{it},1,{it},{it % 5 + 1},1,{it % 2 + 1},1")
            )
            + "\n1001,1,1001,1,2,1,1";
        Tables["ShipCollectionGroupData"] = "GroupId,SideType,RewardCondition1,RewardType1\n7,1,2,Cash";
        Tables["ShipCollectionData"] =
            "Id,GroupId,ShipGroupId,IsView\n"
            + string.Join('\n', Enumerable.Range(1, 5).Select(static it => $"{it},7,{it},1"));
        Data.LoadCSV();
        Text.Strings = static key => key;
        Canvas.Node.Add<UIModelThumbs>();
        lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.lobbyShips = new Node("ships").Add<LobbyShips>();
        lobby.lobbyShips.SetActive(false);
        lobby.popup = Make<UIPopup>("popup/message");
        lobby.popup.Init();
        lobby.uiTop = Make<UILobbyTop>("lobby/top");
        lobby.uiShipList = Make<UILobbyShipList>("ships/strip");
        lobby.uiShipGridList = Make<UILobbyShipGridList>("ships/grid");
        Grid.Init();
        holder = new Node("holder", Canvas.Node).Add<Rect>();
        holder.Size = new(720, 344);
    }

    UILobbyShipList List => lobby.uiShipList;

    UILobbyShipGridList Grid => lobby.uiShipGridList;

    string Shown => string.Join(' ', List.ShowShipIndex);

    void Own(int ship, int level = 1, float power = 0, string? away = null) =>
        Hub.userData.ShipList[$"{ship}"] = new()
        {
            RecordID = $"{ship}",
            GroupID = ship,
            Level = level,
            AP = power,
            ScoutRecordID = away,
        };

    void Open(ShipListMode mode)
    {
        lobby.ShipLists[Mode] = mode;
        List.SetDataList(Mode, holder, SideType.LightSide, told.Add);
    }

    static void Press(UIReuseGrid grid, int ship)
    {
        var cell = grid.CellListData.First(it => it.IsShown && ((UIShipListItem)it).m_Data.tData.id == ship);
        ((UIShipListItem)cell).btn.btn.Click.Emit();
    }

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
            grid.SetPosition(count);
            Pass(1);
            var last = grid.CellListData.LastOrDefault(it => it.IsShown && it.Index == count - 1);
            Assert.Equal(count > 0, last is not null);
            Assert.InRange(grid.CellListData.Count(static it => it.IsShown), Math.Min(count, 1), 24);
        }
        Grid.Hide();
        Assert.False(Grid.IsOpen);
    }

    [Theory]
    // Ships 1 to 4 have the grades 2 to 5 and the levels 9, 3, 9 and 1; 2 and 4 are of the first era.
    [InlineData(SortMode.GradeHighOrder, "4 3 2 1")]
    [InlineData(SortMode.LevelHighOrder, "3 1 2 4")]
    [InlineData(SortMode.APHighOrder, "2 1 4 3")]
    [InlineData(SortMode.Solvane, "4 2 3 1")]
    [InlineData(SortMode.Veyra, "3 1 4 2")]
    [InlineData(SortMode.IDSort, "1 2 3 4")]
    [InlineData(SortMode.Squad, "1 4 3 2")]
    public void Ships_have_an_order(SortMode order, string expected)
    {
        foreach (var (ship, level, power) in new[] { (1, 9, 40f), (2, 3, 90f), (3, 9, 10f), (4, 1, 20f) })
            Own(ship, level, power);
        var mode = new ShipListMode { Order = order, Mark = static it => it.set_pos = it.tData.id == 1 ? 0 : -1 };
        Open(mode);
        Assert.Equal(expected, Shown);
        // Ships that can't fly, are at work or aren't owned yet have places of their own.
        mode.Order = SortMode.GradeHighOrder;
        mode.Ships = _ => Enumerable.Range(1, 5).Select(it => Data.dataShip.dic[it]);
        mode.Mark = static it => (it.IsBusy, it.IsBehind) = (it.tData.id == 4, it.tData.id == 3);
        Open(mode);
        Assert.Equal("5 2 1 3 4", Shown);
    }

    [Fact]
    public void Sides_have_the_dots_of_the_list_on_show()
    {
        Open(new() { SideNews = static side => side == SideType.DarkSide });
        Assert.Equal([false, true], List.Align.objUpScab.Select(static it => it.IsActive));
        Open(new());
        Assert.DoesNotContain(List.Align.objUpScab, static it => it.IsActive);
    }

    [Fact]
    public void Orders_can_be_turned_round()
    {
        foreach (var (ship, level, power) in new[] { (1, 9, 40f), (2, 3, 90f), (3, 9, 10f), (4, 1, 20f) })
            Own(ship, level, power);
        Open(new ShipListMode { Mark = static it => it.IsBusy = it.tData.id == 2 });
        Assert.Equal(
            ["1 3 4 2", "4 1 3 2", "3 4 1 2"],
            new[] { ShipSortGradeLowOrder, ShipSortLevelLowOrder, ShipSortAPLowOrder }.Select(it =>
            {
                List.Rows.Sort(it);
                return Shown;
            })
        );
    }

    [Fact]
    public void The_players_order_is_kept_for_each_account_and_follows_the_side()
    {
        Own(1);
        Own(2);
        Own(1001);
        Hub.userData._id = "a";
        Open(new() { HasSides = true });
        List.Align.dropDown!.RefreshBtns((int)SortMode.Veyra - 1);
        Assert.Equal("1 2", Shown);
        // Each later change of the list tells the chosen ship.
        Assert.Equal([1], told);
        List.Align.Show(Mode, SideType.DarkSide);
        Assert.Equal((int)SortMode.Oskren - 1, List.Align.dropDown.curSel);
        Hub.userData._id = "b";
        List.Align.Show(Mode, SideType.LightSide);
        Assert.Equal((int)SortMode.GradeHighOrder - 1, List.Align.dropDown.curSel);
    }

    [Fact]
    public void The_other_side_begins_with_a_ship_of_its_own_and_names_the_order_after_its_own_people()
    {
        foreach (int ship in new[] { 1, 2, 1001 })
            Own(ship);
        Hub.userData.FlagShip = "2";
        Open(new() { HasSides = true, First = side => ShipListMode.FlagShipOf(Hub.userData, side) });
        List.Align.dropDown!.RefreshBtns((int)SortMode.Veyra - 1);
        List.Align.ChangeSide(SideType.DarkSide, true);
        Assert.Equal((int)SortMode.Oskren - 1, List.Align.dropDown.curSel);
        List.Align.ChangeSide(SideType.LightSide, true);
        Assert.Equal((int)SortMode.Veyra - 1, List.Align.dropDown.curSel);
        Assert.Equal([2, 1001, 2], told);
    }

    [Fact]
    public void A_press_chooses_once_and_a_side_without_ships_is_refused()
    {
        Own(1);
        Own(2);
        var pressed = new List<int>();
        Open(new() { HasSides = true, Click = it => Note(it) != 2 });
        Assert.Equal(2, List.m_Select);
        Assert.Empty(told);
        Press(List.grid, 2);
        Press(List.grid, 1);
        Press(List.grid, 1);
        // The screen refuses this one.
        Press(List.grid, 2);
        Assert.Equal([1, 2], pressed);
        Assert.Equal(1, List.m_Select);
        List.Align.ChangeSide(SideType.DarkSide, true);
        Assert.Equal(SideType.LightSide, List.Rows.m_SideType);
        Assert.True(lobby.popup.IsOpen);
        lobby.popup.Hide();
        Own(1001);
        List.Align.ChangeSide(SideType.DarkSide, true);
        Assert.Equal("1001", Shown);
        Assert.Equal(1001, told[^1]);

        int Note(UIShipListItemData it)
        {
            pressed.Add(it.tData.id);
            return it.tData.id;
        }
    }

    [Fact]
    public void The_chosen_ship_stands_higher_until_its_cell_shows_another()
    {
        for (int i = 1; i <= 300; i++)
            Own(i);
        Open(new() { Click = static _ => true });
        Press(List.grid, 9);
        Pass(0.5f);
        Assert.Equal([9], HigherThanOthers());
        List.MoveScroll(200, isAni: false);
        Assert.Empty(HigherThanOthers());
        List.MoveScroll(9, isAni: false);
        Assert.Equal([9], HigherThanOthers());

        int[] HigherThanOthers()
        {
            var cells = List.grid.CellListData.Where(static it => it.IsShown).ToArray();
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
    public void The_grid_hands_back_what_was_chosen_there()
    {
        for (int i = 1; i <= 9; i++)
            Own(i);
        int closed = 0;
        var mode = new ShipListMode
        {
            Click = static _ => true,
            ClosesGrid = true,
            GridClosed = () => closed++,
        };
        Open(mode);
        Grid.Show(Mode, SideType.LightSide, 3);
        Press(Grid.grid, 7);
        Assert.False(Grid.IsOpen);
        Assert.Equal(7, List.m_Select);
        Assert.Equal(1, closed);
        // Nothing is left for the back key.
        Assert.Empty(lobby.uiTop.fncBackList);

        // A ship that is looked at has room below its row, and stays in sight.
        int looked = 9;
        mode.ClosesGrid = false;
        mode.Viewed = () => looked;
        Grid.Show(Mode, SideType.LightSide);
        Pass(1);
        Assert.True(Grid.rectSettingInfo.IsShown);
        looked = -1;
        Grid.RefreshListSelScrollLine();
        Assert.False(Grid.rectSettingInfo.IsShown);
        lobby.uiTop.fncBackList[^1]();
        Assert.False(Grid.IsOpen);
        Assert.Equal(2, closed);
    }

    [Fact]
    public void Collections_stand_in_the_place_of_single_ships()
    {
        Own(2);
        var pressed = new List<(int Group, int Ship)>();
        lobby.ShipLists[Mode] = new()
        {
            Collections = static side => PLAY_DATA.ins.alram.m_ShipGroupDataList[side],
            CollectionClick = (group, ship) => pressed.Add((group.m_GroupShipData!.GroupId, ship)),
        };
        Grid.Show(Mode, SideType.LightSide);
        var cell = (UICollectionShipListItem)Grid.collectionGrid.CellListData.First(static it => it.IsShown);
        // The row also has the cards that the player doesn't have.
        Assert.False(Grid.normalList.IsShown);
        Assert.Equal(5, cell.cards.Widgets.Count);
        Assert.Equal("1/5", cell.m_TxtCount.Value);
        cell.cards.Widgets[3].btn.btn.Click.Emit();
        Assert.Equal((7, 4), Assert.Single(pressed));
        Assert.False(Grid.IsOpen);
    }

    [Fact]
    public void Each_kind_of_cell_is_kept_for_the_next_time()
    {
        Own(1);
        Open(new() { Cell = "ships/cell-scout", IsMany = true });
        Assert.IsType<UIShipListItemScout>(List.grid.CellListData[0]);
        var first = List.grid.CellListData[0];
        Open(new());
        Assert.IsType<UIShipListItem>(List.grid.CellListData[0]);
        Open(new() { Cell = "ships/cell-scout", IsMany = true });
        Assert.Same(first, List.grid.CellListData[0]);
        Assert.Equal(0, List.m_Select);
    }
}
