namespace Vimra.Game.Tests;

public sealed class LevelUpPopupTests : PopupTest
{
    public LevelUpPopupTests()
    {
        Canvas.Node.Add<UIModelThumbs>();
        Data.LoadCSV();
    }

    [Fact]
    public void Several_levels_at_once_are_told_together()
    {
        foreach (int level in new[] { 3, 4, 5 })
            Data.lvAccount.dic[level] = new() { PlayToken_Max = 60 + level, Friend_Max = 20 + level / 5 };
        var popup = Make<UILevelUpPopup>("popup/level-up");
        for (Hub.userData.Level = 3; Hub.userData.Level < 5; Hub.userData.Level++)
            popup.SetPreviousPlayToken();
        popup.Show();
        Assert.Equal(
            ("5", "63", "65", "20", "21"),
            (
                popup.txtLv.Value,
                popup.maxFuel.txtPre.Value,
                popup.maxFuel.txtAfter.Value,
                popup.maxFriend.txtPre.Value,
                popup.maxFriend.txtAfter.Value
            )
        );
        Assert.False(popup.fuel.objArrow.IsShown);
        // Only what opens at the new level itself.
        Assert.Equal(("Daily battles", 3), (popup.item[0].txt.Value, popup.item.Count(static it => it.IsShown)));
        popup.Hide();
        Pass(0.4f);
        Hub.userData.Level = 6;
        popup.Show();
        Assert.False(popup.maxFuel.objArrow.IsShown);
    }

    // Each quick flight notes the fuel before it, though few bring a level.
    [Fact]
    public void A_new_level_tells_the_fuel_that_was_there_just_before()
    {
        Data.lvAccount.dic[3] = new();
        var popup = Make<UILevelUpPopup>("popup/level-up");
        Hub.userData.Level = 3;
        foreach (int fuel in new[] { 50, 20 })
        {
            Hub.CurrentPlayToken = fuel;
            popup.SetPreviousPlayToken();
        }
        (Hub.userData.Level, Hub.CurrentPlayToken) = (4, 35);
        popup.Show();
        Assert.Equal(("20", "35"), (popup.fuel.txtPre.Value, popup.fuel.txtAfter.Value));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_level_can_wait_until_something_else_has_been_shown(bool waits)
    {
        int closed = 0;
        var popup = Make<UILevelUpPopup>("popup/level-up");
        popup.waits = waits;
        NetworkManager.Screens.Publish(ScreenEvent.LevelUp);
        Assert.Equal(!waits, popup.IsOpen);
        popup.Show();
        popup.fncHide = () => closed++;
        popup.Hide();
        popup.Hide();
        Assert.Equal(1, closed);
    }
}
