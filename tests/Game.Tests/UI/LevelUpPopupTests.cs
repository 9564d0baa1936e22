/*
 * Raises the account's level and reads what the level-up popup then tells. The constructor fills
 * the table rows for levels 3 to 6 and makes the popup, and Rise plays a climb:
 * SetPreviousPlayToken notes the values at each old level, then Show compares them with the new
 * one. The order matters, because the notes must be taken before the level changes. CheckLine
 * reads one line of the result.
 */
namespace Vimra.Game.Tests;

/// <summary>The popup that tells of a new level. The account's values are noted before each one.</summary>
public sealed class LevelUpPopupTests : PopupTest
{
    readonly UILevelUpPopup popup;

    public LevelUpPopupTests()
    {
        Canvas.Node.Add<UIModelThumbs>();
        Data.LoadCSV();
        // Fuel rises at levels 4 and 5 and friends at 5, while 5 and 6 are alike, which gives the
        // tests both a change and a standstill.
        Data.lvAccount.dic[3] = new() { PlayToken_Max = 63, Friend_Max = 20 };
        Data.lvAccount.dic[4] = new() { PlayToken_Max = 64, Friend_Max = 20 };
        Data.lvAccount.dic[5] = new() { PlayToken_Max = 65, Friend_Max = 21 };
        Data.lvAccount.dic[6] = new() { PlayToken_Max = 65, Friend_Max = 21 };
        popup = Make<UILevelUpPopup>("popup/level-up");
    }

    void Rise(int from, int to)
    {
        for (int level = from; level < to; level++)
        {
            Hub.userData.Level = level;
            popup.SetPreviousPlayToken();
        }
        Hub.userData.Level = to;
        popup.Show();
    }

    static void CheckLine(UILevelUpLine line, string before, string after)
    {
        Assert.Equal(before, line.txtPre.Value);
        Assert.Equal(after, line.txtAfter.Value);
        Assert.True(line.objArrow.IsShown);
    }

    [Fact]
    public void Several_levels_at_once_are_told_together()
    {
        // Values are noted at levels 3 and 4. The line has to start from 63, the first note, and
        // not from the 64 of level 4.
        Rise(from: 3, to: 5);
        Assert.Equal("5", popup.txtLv.Value);
        CheckLine(popup.maxFuel, "63", "65");
        CheckLine(popup.maxFriend, "20", "21");
    }

    [Fact]
    public void Only_features_that_open_at_the_new_level_itself_are_listed()
    {
        Rise(from: 3, to: 5);
        Assert.Equal("Daily battles", popup.item[0].txt.Value);
        Assert.Equal(3, popup.item.Count(static it => it.IsShown));
    }

    [Fact]
    public void A_value_that_stays_has_no_arrow()
    {
        Rise(from: 5, to: 6);
        Assert.False(popup.fuel.objArrow.IsShown);
        Assert.False(popup.maxFuel.objArrow.IsShown);
    }

    [Fact]
    public void The_noted_values_are_forgotten_once_they_have_been_told()
    {
        Rise(from: 3, to: 5);
        popup.Hide();
        Pass(0.4f);
        // Levels 5 and 6 share the maximum of 65, so an arrow could come only from the old note of
        // 63.
        Hub.userData.Level = 6;
        popup.Show();
        Assert.False(popup.maxFuel.objArrow.IsShown);
    }

    // Each quick flight notes the fuel before it, though few bring a level.
    [Fact]
    public void A_new_level_tells_the_fuel_that_was_there_just_before()
    {
        Hub.userData.Level = 3;
        // Both notes fall on level 3, and the later one replaces the earlier: the line starts from
        // 20, not 50.
        foreach (int fuel in (int[])[50, 20])
        {
            Hub.CurrentPlayToken = fuel;
            popup.SetPreviousPlayToken();
        }
        Hub.userData.Level = 4;
        Hub.CurrentPlayToken = 35;
        popup.Show();
        CheckLine(popup.fuel, "20", "35");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_level_can_wait_until_something_else_has_been_shown(bool waits)
    {
        popup.waits = waits;
        NetworkManager.Screens.Publish(ScreenEvent.LevelUp);
        Assert.Equal(!waits, popup.IsOpen);
    }

    [Fact]
    public void The_caller_is_told_once_that_the_popup_has_closed()
    {
        int closed = 0;
        popup.Show();
        popup.fncHide = () => closed++;
        popup.Hide();
        // Hiding a popup that is already closed must not call fncHide again.
        popup.Hide();
        Assert.Equal(1, closed);
    }
}
