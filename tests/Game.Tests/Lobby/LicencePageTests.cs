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

    [Theory]
    [InlineData(AskedLevel, true, true)]
    [InlineData(AskedLevel - 1, true, false)]
    [InlineData(AskedLevel, false, false)]
    public void A_licence_can_be_earned_once_all_that_it_asks_for_is_done(int level, bool isCleared, bool isOpen)
    {
        Hub.userData.Level = level;
        if (!isCleared)
            Clear(AskedStage - 1);
        var page = Enter<UILobbyLicenseSelect>();
        page.Show();
        Step(5);
        var card = page.Node.GetAllBelow<UILicenseSelectItem>().First(static it => it.Id == Afterglow);
        Assert.Equal(isOpen, card.rectUnLock.IsActive);
        Assert.Equal(!isOpen, card.objLockPlane.IsActive);
        // The player always has a ship of the era.
        Assert.Equal(
            [isCleared, level == AskedLevel, true],
            card.mCondition.Select(static it => it.objComplete.IsActive)
        );
        // The page opens with the licence that can be earned now.
        page.BackAddBeforeWindow();
        Assert.Equal(isOpen ? Afterglow : FirstLight, Data.m_BeforWindowList[^1].args[0]);
        card.ClickLicenseStage();
        Assert.Equal(isOpen, Lobby.Find<UILobbyLicenseStageList>()!.IsOpen);
    }

    [Theory]
    [InlineData("", Stage.Next, Stage.Locked, Stage.Locked)]
    [InlineData("50200", Stage.Clear, Stage.Next, Stage.Locked)]
    [InlineData("50201", Stage.Clear, Stage.Clear, Stage.Next)]
    public void The_flights_for_a_licence_are_flown_one_after_the_other(string lastFlown, params Stage[] states)
    {
        Hub.userData.LicenseStageList[$"{Afterglow}"] = lastFlown;
        var page = Enter<UILobbyLicenseStageList>();
        page.Show(Data.dataLicenseData.dic[Afterglow]);
        var flights = page.m_Stages.Where(static it => it.Node.IsActive).ToArray();
        Assert.Equal(states, flights.Select(static it => it.State));
        var ships = Lobby.Find<UILobbyShipSelect>()!;
        foreach (var flight in flights.Where(static it => it.State != Stage.Next))
            flight.OnClickStage();
        Assert.False(ships.IsOpen);
        // A locked flight tells which one comes first. The last press was on the third.
        string told = states.Contains(Stage.Locked) ? Utility.Fill(Text.Strings("SM_License_Unlock"), 2) : "";
        Assert.Equal(told, Told);
        flights.Single(static it => it.State == Stage.Next).OnClickStage();
        Assert.True(ships.IsOpen);
    }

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
        Assert.DoesNotContain(Logged, static it => it.Kind == LogKind.Error);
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
