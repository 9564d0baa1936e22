/*
 * Checks the popup that brings flights in for tickets, through the two actions that SetInfo takes.
 * The confirm action receives the chosen number of flights, while a cancel action takes the place
 * of the first close. Both tests read IsOpen to see whether the popup is still there.
 */
namespace Vimra.Game.Tests;

/// <summary>Flights that are paid with tickets and brought in without the player.</summary>
public sealed class QuickTicketTests : PopupTest
{
    const int Ticket = 5732;
    const int PriceOfAFlight = 4;

    // The cases give the flights that are left and those that the player wants, and what these come to.
    [Theory]
    [InlineData(1, 9, 1, 4)]
    [InlineData(5, 3, 3, 12)]
    [InlineData(5, 9, 5, 20)]
    public void Flights_are_counted_and_asked_for_once(int left, int wanted, int count, int cost)
    {
        var popup = Make<UIBattleSkipItemUse>("ui/result/quick-ticket.xml");
        Data.strSystem.strdic["SM_EnterCostCount"] = new() { Value = "Takes {0}" };
        List<int> asked = [];
        // The list's own Add is the confirm action, so a second click that got through would show
        // up as a second entry. With 5 left and 9 wanted, the count is held at 5 and the cost is 5
        // × 4 = 20.
        popup.SetInfo(Ticket, max: left, PriceOfAFlight, enterCount: left, RewardType.PlayToken, asked.Add);
        popup.count.Count = wanted;
        Assert.Equal($"Takes {cost}", popup.txtConsumeFuelValue.Value);
        popup.OnClickOk();
        popup.OnClickOk();
        Assert.Equal([count], asked);
        Assert.False(popup.IsOpen);
    }

    [Fact]
    public void A_cancel_action_is_called_once_instead_of_closing_the_popup()
    {
        var popup = Make<UIBattleSkipItemUse>("ui/result/quick-ticket.xml");
        int cancelled = 0;
        popup.SetInfo(
            Ticket,
            max: 5,
            PriceOfAFlight,
            enterCount: 5,
            RewardType.PlayToken,
            action: static _ => { },
            cancel: () => cancelled++
        );
        popup.Hide();
        Assert.Equal(1, cancelled);
        Assert.True(popup.IsOpen);
        // The cancel action is used up by now, so this call closes the popup.
        popup.Hide();
        Assert.Equal(1, cancelled);
        Assert.False(popup.IsOpen);
    }
}
