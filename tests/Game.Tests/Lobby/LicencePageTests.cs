using Vimra.Engine;
using static Vimra.Game.LicenseStageListItem;

namespace Vimra.Game.Tests;

/// <summary>The licences, what each asks for, and the flights that earn it.</summary>
public sealed class LicencePageTests : LobbyRig
{
    // The licences of Solace, by their eras. The player has the first one.
    const int FirstLight = 1;
    const int Afterglow = 2;

    // The second licence asks for this stage, for this level of the account and for a ship of its era.
    const int AskedStage = 111005;
    const int AskedLevel = 12;

    public LicencePageTests()
    {
        Hub.userData.LicenseList = [$"{FirstLight}", "11"];
        Hub.userData.Level = AskedLevel;
        Clear(AskedStage);
    }

    /// <summary>Opens the page of licences, and finds the one that comes next.</summary>
    static (UILobbyLicenseSelect Page, UILicenseSelectItem Next) OpenLicences()
    {
        var page = Enter<UILobbyLicenseSelect>();
        page.Show();
        Step(5);
        return (page, page.Node.GetAllBelow<UILicenseSelectItem>().First(static it => it.Id == Afterglow));
    }

    /// <summary>The licence that the page has chosen, as the way back remembers it.</summary>
    static object ChosenOn(UILobbyLicenseSelect page)
    {
        page.BackAddBeforeWindow();
        return Data.m_BeforWindowList[^1].args[0];
    }

    [Fact]
    public void A_licence_can_be_earned_once_all_that_it_asks_for_is_done()
    {
        var (page, next) = OpenLicences();
        Assert.True(next.rectUnLock.IsActive);
        Assert.False(next.objLockPlane.IsActive);
        Assert.All(next.mCondition, static it => Assert.True(it.objComplete.IsActive));
        Assert.Equal(Afterglow, ChosenOn(page));
        next.ClickLicenseStage();
        Assert.True(Lobby.Find<UILobbyLicenseStageList>()!.IsOpen);
    }

    [Theory]
    [InlineData(AskedLevel - 1, AskedStage)]
    [InlineData(AskedLevel, AskedStage - 1)]
    public void A_licence_shows_what_it_still_asks_for(int level, int lastCleared)
    {
        Hub.userData.Level = level;
        Clear(lastCleared);
        var (page, next) = OpenLicences();
        Assert.False(next.rectUnLock.IsActive);
        Assert.True(next.objLockPlane.IsActive);
        // The player always has a ship of the era.
        Assert.Equal(
            [lastCleared == AskedStage, level == AskedLevel, true],
            next.mCondition.Select(static it => it.objComplete.IsActive)
        );
        Assert.Equal(FirstLight, ChosenOn(page));
        next.ClickLicenseStage();
        Assert.False(Lobby.Find<UILobbyLicenseStageList>()!.IsOpen);
    }

    /// <summary>Opens the flights for the next licence.</summary>
    /// <param name="lastFlown">The stage of the last one that was flown; empty for none.</param>
    static LicenseStageListItem[] OpenFlights(string lastFlown = "")
    {
        Hub.userData.LicenseStageList[$"{Afterglow}"] = lastFlown;
        var page = Enter<UILobbyLicenseStageList>();
        page.Show(Data.dataLicenseData.dic[Afterglow]);
        return [.. page.m_Stages.Where(static it => it.Node.IsActive)];
    }

    static bool IsChoosingShips => Lobby.Find<UILobbyShipSelect>()!.IsOpen;

    [Theory]
    [InlineData("", Stage.Next, Stage.Locked, Stage.Locked)]
    [InlineData("50200", Stage.Clear, Stage.Next, Stage.Locked)]
    [InlineData("50201", Stage.Clear, Stage.Clear, Stage.Next)]
    public void The_flights_for_a_licence_are_flown_one_after_the_other(string lastFlown, params Stage[] states)
    {
        var flights = OpenFlights(lastFlown);
        Assert.Equal(states, flights.Select(static it => it.State));
        foreach (var flight in flights.Where(static it => it.State != Stage.Next))
            flight.OnClickStage();
        Assert.False(IsChoosingShips);
        flights.Single(static it => it.State == Stage.Next).OnClickStage();
        Assert.True(IsChoosingShips);
    }

    [Fact]
    public void A_locked_flight_tells_which_one_comes_first()
    {
        OpenFlights()[2].OnClickStage();
        Assert.Equal(Utility.Fill(Text.Strings("SM_License_Unlock"), 2), Told);
    }

    // The test fails if the game logs an error.
    [Fact]
    public void The_lobby_can_close_while_a_new_licence_is_celebrated()
    {
        Hub.endLicenseStage.Add(Afterglow);
        var page = Enter<UILobbyLicenseStageList>();
        page.Show(Data.dataLicenseData.dic[Afterglow]);
        Step(5);
        Assert.True(page.objAcquiredFX.IsActive);
        World.Destroy(Lobby);
        World.Destroy(page.Node);
        Step();
    }

    [Fact]
    public void An_earned_licence_has_no_flight_left()
    {
        Hub.userData.LicenseList.Add($"{Afterglow}");
        var page = Enter<UILobbyLicenseStageList>();
        page.Show(Data.dataLicenseData.dic[Afterglow]);
        Assert.All(page.m_Stages, static it => Assert.Equal(Stage.Clear, it.State));
        page.m_Stages[2].OnClickStage();
        Assert.True(page.IsOpen);
        Assert.True(page.objMark.IsActive);
    }
}
