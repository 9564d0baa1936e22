namespace Vimra.Game.Tests;

/// <summary>The choice of ships for an errand, until they depart.</summary>
public sealed class ScoutChoiceTests : ScoutPageTest
{
    [Fact]
    public void An_errand_does_not_begin_with_fewer_ships_than_it_asks_for()
    {
        Choice.Show(Data.dataScout.dic[ErrandForTwoShips]);
        Choice.ClickItem_ShipID(1);
        Choice.ClickScoutStart();
        Assert.Equal("SM_ScoutEnterNot", Told);
        Assert.Empty(AllSent<C2S_Scout>());
    }

    [Fact]
    public void Up_to_five_ships_that_are_at_home_go_together()
    {
        Send(ErrandForFourthGrade, minutes: 60);
        SendShip(2, ErrandForFourthGrade);
        Choice.Show(Data.dataScout.dic[ErrandForTwoShips]);
        foreach (int ship in (int[])[1, 2, 3, 4, 5, 6, 7])
            Choice.ClickItem_ShipID(ship);
        Assert.Equal([1, 3, 4, 5, 6], Choice.SelectedPlayerShips);
    }

    [Fact]
    public void Ships_can_be_taken_off_an_errand_before_it_begins()
    {
        Choice.Show(Data.dataScout.dic[ErrandForTwoShips]);
        foreach (int ship in (int[])[1, 3, 4, 5, 6])
            Choice.ClickItem_ShipID(ship);
        // A second press on the ship takes it off, and so does one on its place.
        Choice.ClickItem_ShipID(3);
        Choice.ClickSelectCancel(0);
        Choice.ClickScoutStart();
        var sent = AllSent<C2S_Scout>().Single();
        Assert.Equal($"{ErrandForTwoShips}", sent.RecordID);
        Assert.Equal(["4", "5", "6"], sent.ShipList);
    }

    bool CanStart => !Choice.btnScoutStart.Get<ButtonLook>()!.IsClosed;

    /// <summary>
    /// Chooses a ship for an errand that asks for one of the fourth grade, and a companion who has such a ship.
    /// </summary>
    void ChooseCompanion()
    {
        Choice.Show(Data.dataScout.dic[ErrandForFourthGrade]);
        Choice.ClickItem_ShipID(1);
        Assert.False(CanStart);
        Data.AddPasserby(
            new()
            {
                UserData = new()
                {
                    _id = "Odile",
                    FlagShip = new() { RecordID = "8", Level = 3 },
                },
                NextDate = Hub.GetCurrentTime().AddHours(1),
            }
        );
        Choice.ClickSlotFriend();
        Choice.friendSelect.list.itemGuest.OnClickBtn();
        Assert.True(CanStart);
    }

    [Fact]
    public void A_companion_helps_to_meet_the_conditions_and_comes_along()
    {
        ChooseCompanion();
        Choice.ClickScoutStart();
        var sent = AllSent<C2S_Scout>().Single();
        Assert.Equal("1", sent.ShipList.Single());
        Assert.Equal("Odile", sent.PartyUserID);
        Assert.Equal("8", sent.PartyUserFlagShip);
        Assert.Equal(EPartyType.Recomm, sent.PartyType);
    }

    [Fact]
    public void A_companion_who_has_left_the_guild_does_not_stay_chosen()
    {
        ChooseCompanion();
        Choice.ClickScoutStart();
        Step();
        Server.Refuse(nameof(Result.SE_InvalidGuildMember));
        Step();
        Assert.False(CanStart);
    }

    /// <summary>Lets ships depart on the guide's errand.</summary>
    /// <param name="isUnderWay">Whether the errand is still there at the end. It isn't if the guide was skipped.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_departure_ends_with_a_message_about_ships_that_are_away(bool isUnderWay)
    {
        Choice.Show(Data.dataScout.dic[ErrandOfGuide]);
        Choice.ShowSendAction();
        if (isUnderWay)
            Send(ErrandOfGuide, minutes: 60);
        Choice.EndSendAction();
        Assert.False(Choice.IsOpen);
        Assert.Equal(isUnderWay, Lobby.popup.IsOpen);
    }
}
