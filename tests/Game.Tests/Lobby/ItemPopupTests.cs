/*
 * Checks the popup that shows one item, and the use and fuel popups it leads to. Tests give the
 * player items, call ShowItemIndex with either isSell or a leave callback, and then look at the
 * buttons or press them. What a use would do is read from the body of the last request to the
 * server. The list of places where an item is found comes from the static PlacesOf, which some
 * tests call without opening the popup.
 */
namespace Vimra.Game.Tests;

/// <summary>The popup that explains an item, and tells what can be done with it and where it is found.</summary>
public sealed class ItemPopupTests : ItemTest
{
    /// <summary>
    /// The number opened is the least of what is held, what is chosen and 1000: 9 of 5 gives 5, and
    /// 9999 of 1500 gives 1000. The request also carries the full number held, as CurStack.
    /// </summary>
    [Theory]
    [InlineData(5, 3, 3)]
    [InlineData(5, 9, 5)]
    [InlineData(1500, 9999, 1000)] // the server opens no more at once
    public void As_many_boxes_are_opened_as_the_player_chooses(int held, int chosen, int opened)
    {
        Own(MaterialBox, held);
        Lobby.uiLobbyItemPopup.ShowItemIndex(Utility.ToId(MaterialBox), isSell: true);
        Lobby.uiLobbyItemPopup.ClickUse();
        var popup = Lobby.uiLobbyItemUsePopup;
        Assert.Equal(1, popup.count.Count);
        popup.count.Count = chosen;
        popup.OnClickUse();
        var request = Json.Read<C2S_UseItem>(Server.Last.Body!).UseItemList.Single();
        Assert.Equal(MaterialBox, request.Key);
        Assert.Equal(held, request.Value.CurStack);
        Assert.Equal(opened, request.Value.Stack);
    }

    /// <summary>
    /// Three items are shown in turn without closing the popup. If the box from the first call were
    /// remembered, the use button would open the wrong popup or send the wrong record.
    /// </summary>
    [Fact]
    public void The_item_on_show_is_used_whatever_was_shown_before()
    {
        Own(MaterialBox, 3);
        Own(Canister, 4);
        var detail = Lobby.uiLobbyItemPopup;
        detail.ShowItemIndex(Utility.ToId(MaterialBox), isSell: true);
        // An item that is explained from within another one can't be used or sold there.
        detail.ShowItemIndex(Utility.ToId(Core));
        Assert.False(detail.btnDetailViewUse.Node.IsActive);
        Assert.False(detail.btnDetailViewSell.Node.IsActive);
        // Showing the canister with isSell has to bring back the buttons that the call before had
        // hidden.
        detail.ShowItemIndex(Utility.ToId(Canister), isSell: true);
        detail.ClickUse();
        Assert.True(Lobby.uiLobbyFuelExchangePopup.IsOpen);
        Lobby.uiLobbyFuelExchangePopup.ClickUse();
        Assert.Equal(Canister, Json.Read<C2S_UseItem>(Server.Last.Body!).UseItemList.Single().Key);
    }

    [Fact]
    public void Every_item_that_players_can_get_tells_where_it_is_found()
    {
        var items = Data.dataItem.dic.Values.Where(static it => it is { Is_View: not 0, Is_Get: not 0 }).ToList();
        // Without this check an empty table would let the test pass with nothing looked at.
        Assert.NotEmpty(items);
        var withoutPlace = items.Where(static item =>
            !UILobbyItemPopup.PlacesOf(item).Any(static place => place.Name.Length > 0)
        );
        // Comparing the ids lets a failure name the items that lack a place, not just the first.
        Assert.Empty(withoutPlace.Select(static it => it.id));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Tapes_are_found_for_case_points_only_with_their_ship(bool hasShip)
    {
        Hub.userData.Level = 12;
        // The ship table of these tests links its ships to tape 2101 only, so a ship that belongs
        // to tape 2103 is added here.
        Data.dataShip.dic[31] = new()
        {
            id = 31,
            ShipGroupId = 3,
            TapeDriveItemId = 2103,
        };
        // The level is the same in both cases, so owning the ship is what decides the lock.
        if (hasShip)
            Hub.userData.ShipList["31"] = new() { RecordID = "31", GroupID = 3 };
        var way = UILobbyItemPopup
            .PlacesOf(Data.dataItem.dic[2103])
            .Single(static it => it.m_RaderCode == RADER_DATA_LIST.RaderCode.MileageShopMove);
        Assert.Equal(!hasShip, way.m_IsLock);
    }

    [Fact]
    public void Battles_stand_below_their_place_even_where_the_table_forgets_it()
    {
        // The item is made by hand with one battle and no entry for its place. The first part of
        // the key, 2, must turn up as the value of the place, and the last, 50101, as the battle
        // right after it.
        var item = new ITEM_DATA { id = 1, raderId = 202 };
        item.RadarBattleMove.Add("2_1_1_50101");
        var places = UILobbyItemPopup.PlacesOf(item).ToList();
        int place = places.FindIndex(static it => it.m_RaderCode == RADER_DATA_LIST.RaderCode.BattleRecordMove);
        Assert.Equal("2", places[place].m_Radervalue);
        Assert.Equal(new(RADER_DATA_LIST.RaderCode.BattleRecordMove_List, "50101"), places[place + 1]);
        // None of the daily battles holds it.
        Assert.DoesNotContain(places, static it => it.m_RaderCode == RADER_DATA_LIST.RaderCode.DailyBattleMove);
    }

    /// <summary>
    /// Passing a leave callback is what tells the popup that it was opened after a battle. The grid
    /// is filled all the same, and only the button for the chances is gone.
    /// </summary>
    [Fact]
    public void After_a_battle_the_contents_of_a_box_are_shown_without_their_chances()
    {
        var popup = Lobby.uiLobbyItemPopup;
        popup.ShowItemIndex(Utility.ToId(MaterialBox), leave: static () => { });
        Assert.True(popup.m_PackageBoxGrid.MaxCellData > 0);
        Assert.False(popup.btnDetailRandomBoxRate.obj.IsActive);
    }

    // The shop for case points opens with the shop. The lobby tells whether a place is locked.
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void After_a_battle_an_item_leads_to_where_more_of_it_is_found(int level, bool isLocked)
    {
        int left = 0;
        var popup = Lobby.uiLobbyItemPopup;
        popup.ShowItemIndex(Utility.ToId(Wiring), leave: () => left++);
        // The level changes after the popup has opened. Both cases start alike and differ in the
        // lock, so it has to be worked out at the click.
        Hub.userData.Level = level;
        popup.OnClickRader(new(RADER_DATA_LIST.RaderCode.MileageShopMove, "0", "2"));
        // The callback must run exactly once, and the shortcut must be left in Data.RaderMovePrm
        // for the lobby to follow.
        Assert.Equal(1, left);
        Assert.False(popup.IsOpen);
        Assert.Equal(
            new Shortcut(
                RADER_DATA_LIST.RaderCode.MileageShopMove,
                "0",
                "2",
                BeforWindow.WindowsName.None,
                IsLock: isLocked
            ),
            Data.RaderMovePrm
        );
    }

    /// <summary>
    /// Each case owns one piece, so the kind alone decides. No kind here offers both buttons.
    /// </summary>
    [Theory]
    [InlineData(Wiring, false, true)]
    [InlineData(MaterialBox, true, false)]
    [InlineData(Purse, true, false)] // is opened by selling it
    [InlineData(TernTape, false, false)] // tapes are turned in elsewhere
    [InlineData(CaseTicket, false, false)]
    public void The_kind_of_an_item_decides_whether_it_can_be_used_or_sold(string record, bool canUse, bool canSell)
    {
        Own(record, 1);
        CheckButtons(record, canUse, canSell);
    }

    /// <summary>
    /// Wiring can be sold when it is held, as the cases above show. Here nothing is given to the
    /// player, so the button must be gone although isSell is set.
    /// </summary>
    [Fact]
    public void An_item_that_the_player_does_not_have_cannot_be_sold() =>
        CheckButtons(Wiring, canUse: false, canSell: false);

    void CheckButtons(string record, bool canUse, bool canSell)
    {
        var popup = Lobby.uiLobbyItemPopup;
        // Selling is asked for in every case, so a hidden button comes from the item or its count
        // and not from the way the popup was opened.
        popup.ShowItemIndex(Utility.ToId(record), isSell: true);
        Assert.Equal(canUse, popup.btnDetailViewUse.obj.IsActive);
        Assert.Equal(canSell, popup.btnDetailViewSell.obj.IsActive);
        Assert.True(popup.btnDetailViewClose.obj.IsActive);
    }
}
