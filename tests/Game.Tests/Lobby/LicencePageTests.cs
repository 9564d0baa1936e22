using Vimra.Engine;
using static Vimra.Game.LicenseStageListItem;

namespace Vimra.Game.Tests;

/// <summary>The licences, what each asks for, and the flights that earn it.</summary>
public sealed class LicencePageTests : LobbyRig
{
    public LicencePageTests()
    {
        // The later licence of Solace asks for a cleared stage, an account level and a ship of its era.
        (Hub.userData.LicenseList, Hub.userData.Level) = (["1", "11"], 12);
        Clear(111005);
    }

    [Theory]
    [InlineData(12, true, 2)]
    [InlineData(11, true, 1)]
    [InlineData(12, false, 1)]
    public void A_licence_can_be_earned_once_all_that_it_asks_for_is_done(int level, bool isCleared, int first)
    {
        Hub.userData.Level = level;
        if (!isCleared)
            Clear(111004);
        var page = Enter<UILobbyLicenseSelect>();
        page.Show();
        Step(5);
        var card = page.Node.GetAllBelow<UILicenseSelectItem>().First(static it => it.Id == 2);
        bool isOpen = first == 2;
        Assert.Equal((isOpen, !isOpen), (card.rectUnLock.IsActive, card.objLockPlane.IsActive));
        Assert.Equal([isCleared, level == 12, true], card.mCondition.Select(static it => it.objComplete.IsActive));
        // The page opens with the licence that can be earned now.
        page.BackAddBeforeWindow();
        Assert.Equal(first, Data.m_BeforWindowList[^1].args[0]);
        card.ClickLicenseStage();
        Assert.Equal(isOpen, Lobby.Find<UILobbyLicenseStageList>()!.IsOpen);
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("50200", 1)]
    [InlineData("50201", 2)]
    public void The_flights_for_a_licence_are_flown_one_after_the_other(string last, int next)
    {
        Hub.userData.LicenseStageList["2"] = last;
        var page = Enter<UILobbyLicenseStageList>();
        page.Show(Data.dataLicenseData.dic[2]);
        var flights = page.m_Stages.Where(static it => it.Node.IsActive).ToArray();
        Assert.Equal(
            Enumerable
                .Range(0, 3)
                .Select(i =>
                    i < next ? Stage.Clear
                    : i == next ? Stage.Next
                    : Stage.Locked
                ),
            flights.Select(static it => it.State)
        );
        var ships = Lobby.Find<UILobbyShipSelect>()!;
        foreach (var flight in flights.Where(static it => it.State != Stage.Next))
            flight.OnClickStage();
        Assert.Equal(
            (false, next == 2 ? "" : Utility.Fill(Text.Strings("SM_License_Unlock"), 2)),
            (ships.IsOpen, Told)
        );
        flights[next].OnClickStage();
        Assert.True(ships.IsOpen);
    }

    [Fact]
    public void The_lobby_can_close_while_a_new_licence_is_celebrated()
    {
        Hub.endLicenseStage.Add(2);
        var page = Enter<UILobbyLicenseStageList>();
        page.Show(Data.dataLicenseData.dic[2]);
        Step(5);
        Assert.True(page.objAcquiredFX.IsActive);
        int errors = Log.ErrorCount;
        World.Destroy(Lobby);
        World.Destroy(page.Node);
        Assert.Equal(errors, Log.ErrorCount);
    }

    [Fact]
    public void An_earned_licence_has_no_flight_left()
    {
        Hub.userData.LicenseList.Add("2");
        var page = Enter<UILobbyLicenseStageList>();
        page.Show(Data.dataLicenseData.dic[2]);
        Assert.All(page.m_Stages, static it => Assert.Equal(Stage.Clear, it.State));
        page.m_Stages[2].OnClickStage();
        Assert.Equal((true, true), (page.IsOpen, page.objMark.IsActive));
    }
}
