namespace Vimra.Game.Tests;

/// <summary>The choice of a companion for a flight, which lies over the choice of ships.</summary>
public sealed class CompanionChoiceTests : ShipSelectTest
{
    [Fact]
    public void A_companion_who_has_left_the_guild_is_not_asked_again()
    {
        ShipSelect.Show(Campaign);
        Invite();
        ShipSelect.ClickStart();
        Step();
        Server.Refuse(nameof(Result.SE_InvalidGuildMember));
        Step();
        Assert.Null(ShipSelect.m_SelectListParty);
        Server.Agree(new S2C_GuildMember());
        Step();
        ShipSelect.ClickStart();
        Assert.Equal(["Odile", ""], AllSent<C2S_StageStart>().Select(static it => it.PartyUserID));
    }

    /// <summary>
    /// Chooses a companion, and takes the leader of the second squad off its place: the squads lie above the companions, too.
    /// </summary>
    /// <param name="goesOnToShips">Whether the player then goes on from the companions to the ships.</param>
    /// <param name="leave">Leaves the page: with "Done", or by going back.</param>
    void InviteAndChangeSquad(bool goesOnToShips, Action leave) =>
        Invite(() =>
        {
            ShipSelect.choice.setting.squad[1].slot[0].btnSel.btn.Click.Emit();
            ShipSelect.choice.OnClickRelease();
            if (goesOnToShips)
                ShipSelect.choice.ClickShipSelect();
            leave();
        });

    void AssertAllClosed()
    {
        Assert.False(Lobby.partySelect.IsOpen);
        Assert.False(Lobby.uiShipGridList.IsOpen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_companion_comes_along_when_the_player_is_done(bool goesOnToShips)
    {
        ShipSelect.Show(Campaign);
        InviteAndChangeSquad(goesOnToShips, ShipSelect.choice.ClickOK);
        AssertAllClosed();
        Assert.Equal("Odile", ShipSelect.m_SelectListParty?.GetUserName());
        Assert.Equal(Squads.Empty, ShipSelect.Squads.Ships[Squads.Size]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_who_goes_back_gives_up_the_companion_and_the_changed_squads(bool goesOnToShips)
    {
        ShipSelect.Show(Campaign);
        InviteAndChangeSquad(goesOnToShips, Lobby.uiTop.ClickBack);
        AssertAllClosed();
        Assert.Null(ShipSelect.m_SelectListParty);
        Assert.Equal(4, ShipSelect.Squads.Ships[Squads.Size]);
    }
}
