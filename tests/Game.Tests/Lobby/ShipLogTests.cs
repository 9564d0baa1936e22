using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Logs of flights, which bring a ship to its next level without flying.</summary>
public sealed class ShipLogTests : ShipPageTest
{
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

    [Fact]
    public void The_lists_begin_at_the_top_when_the_page_opens_again()
    {
        Own(Log, 2);
        var page = OpenLogs(points: 99);
        var places = page.m_RaderGrid.GetAbove<ScrollView>()!;
        places.Offset = new(0, 300);
        Hangar.Back(isHome: false);
        Assert.False(page.IsOpen);
        Hangar.m_UILobbyShipInfo.btnLevel.btn.Click.Emit();
        Assert.True(page.IsOpen);
        Assert.Equal(0, places.Offset.Y);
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
