/*
 * Tests which page an operation opens from the menu, what the menu says about operations that
 * aren't open yet, and whether a page comes back after a flight. PressEntry sets the player's
 * progress, enters the menu and clicks one entry; the tests then look at the lobby's top bar or at
 * the message told.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The menu of operations, and the way home from their flights.</summary>
public sealed class OperationPageTests : LobbyRig
{
    /// <summary>Opens the menu of operations, and presses one.</summary>
    static UILobbyBattleRecordMenu PressEntry(BattleRecordType operation)
    {
        // Progress and level are set before the menu is entered; they open some operations and
        // leave Defence and Battleship closed.
        Clear(111010);
        Hub.userData.Level = 13;
        var menu = Enter<UILobbyBattleRecordMenu>();
        menu.Show(SideType.LightSide);
        menu.menus.Single(it => it.m_Type == operation).OnClickEnter();
        return menu;
    }

    [Theory]
    [InlineData(BattleRecordType.EliteShip, BeforWindow.WindowsName.Lobby_BattleRecord_Stage)]
    [InlineData(BattleRecordType.Epic, BeforWindow.WindowsName.Lobby_Epic)]
    [InlineData(BattleRecordType.DailyBattle, BeforWindow.WindowsName.Lobby_DailyBattle)]
    public void Each_operation_leads_to_its_own_page(BattleRecordType operation, BeforWindow.WindowsName page)
    {
        PressEntry(operation);
        Assert.Equal(page, Lobby.uiTop.CURRENT_POPUP);
    }

    [Theory]
    [InlineData(BattleRecordType.Defence, 2)]
    [InlineData(BattleRecordType.Battleship, 3)]
    public void An_operation_that_opens_later_tells_what_it_waits_for(BattleRecordType operation, int row)
    {
        // The menu must stay open under the message, whose text is the given row of the tab
        // strings.
        Assert.True(PressEntry(operation).IsOpen);
        Assert.Equal(Utility.GetString(row, Data.strBattleRecordTab, isCode: true), Told);
    }

    [Fact]
    public void A_daily_battle_that_is_flown_past_midnight_leads_home_to_the_main_menu() =>
        FlyOvernight(Enter<UILobbyDailyBattleList>());

    [Fact]
    public void A_battle_of_the_records_that_is_flown_past_midnight_leads_home_to_the_main_menu() =>
        FlyOvernight(Enter<UILobbyBattleRecordStage>());

    static void FlyOvernight(UILobbyPopupBase page)
    {
        // On the same day, the page takes the player back.
        Data.Begin(new Flight());
        Assert.True(page.ReturnFromBattle());
        // The clock then stands still at the start of the next day. The flight begun again is a
        // copy of the first in all but PartyUserID, so starting it after midnight doesn't make it
        // one of the new day.
        var midnight = Data.NextDay(Hub.GetCurrentTime());
        Hub.Clock = () => midnight;
        // It is flown again from the result.
        Data.Begin(Data.Flight with { PartyUserID = "" });
        Assert.False(page.ReturnFromBattle());
    }

    [Fact]
    public void An_operation_stays_open_if_the_window_was_minimised_while_the_lobby_loaded()
    {
        App.TellPaused(true);
        var page = Enter<UILobbyDailyBattleList>();
        page.Show(Data.dataDailyBattleGroup.dic[1]);
        App.TellPaused(false);
        Assert.True(page.IsOpen);
    }
}
