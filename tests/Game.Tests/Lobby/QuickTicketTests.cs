namespace Vimra.Game.Tests;

public sealed class QuickTicketTests : PopupTest
{
    [Theory]
    [InlineData(1, 9, 1, 4)]
    [InlineData(5, 3, 3, 12)]
    [InlineData(5, 9, 5, 20)]
    public void Flights_are_counted_and_asked_for_once(int most, int wanted, int count, int cost)
    {
        var popup = Make<UIBattleSkipItemUse>("ui/result/quick-ticket.xml");
        Data.strSystem.strdic["SM_EnterCostCount"] = new() { Value = "Takes {0}" };
        List<int> asked = [];
        popup.SetInfo(5732, most, 4, most, RewardType.PlayToken, asked.Add);
        popup.count.Count = wanted;
        Assert.Equal($"Takes {cost}", popup.txtConsumeFuelValue.Value);
        popup.OnClickOk();
        popup.OnClickOk();
        Assert.Equal([count], asked);
        Assert.False(popup.IsOpen);
    }

    [Fact]
    public void The_caller_can_close_something_else_before_the_popup_hides()
    {
        var popup = Make<UIBattleSkipItemUse>("ui/result/quick-ticket.xml");
        int cancelled = 0;
        popup.SetInfo(5732, 5, 4, 5, RewardType.PlayToken, static _ => { }, () => cancelled++);
        popup.Hide();
        Assert.Equal(1, cancelled);
        Assert.True(popup.IsOpen);
        popup.Hide();
        Assert.Equal(1, cancelled);
        Assert.False(popup.IsOpen);
    }
}
