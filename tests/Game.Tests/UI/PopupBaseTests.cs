using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class PopupBaseTests : PopupTest
{
    [Fact]
    public void The_back_key_closes_the_last_popup_first_and_the_lobby_rests_until_all_are_closed()
    {
        var told = new List<bool>();
        UIPopupBase.Opened += told.Add;
        var items = Make<UIPopupItemList>("popup/items");
        var refresh = Make<UIRefreshPopup>("popup/refresh");
        var message = Make<UIPopup>("popup/message");
        int closed = 0;
        message.Show("Stay?", null);
        refresh.Show("New goods?", "{0} left", 2, RewardType.Money, 10, () => closed = -1);
        items.Show([], "In this case", "", () => closed++);
        Assert.Equal([true], told);

        bool[] IsOpen() => [message.IsOpen, refresh.IsOpen, items.IsOpen];
        Assert.True(BackKey.Press());
        Assert.Equal([false, true, true], IsOpen());
        Assert.True(BackKey.Press());
        Assert.Equal([false, true, false], IsOpen());
        Assert.Equal([true], told);
        Assert.True(BackKey.Press());
        Assert.Equal([true, false], told);
        Assert.Equal(1, closed);
        Assert.False(BackKey.Press());

        items.Show([], "Again", "");
        World.Destroy(items.Node);
        Step();
        Assert.Equal([true, false, true, false], told);
        Assert.False(BackKey.Press());
        UIPopupBase.Opened -= told.Add;
    }

    [Theory]
    [InlineData(7, "CE_BANNED_MEMBER")]
    [InlineData(3314, "CE_AUTH_ADD_MAPPING_FORCIBLY_DIFFERENT_IDP")]
    [InlineData(3999, "CE_AUTH_UNKNOWN_ERROR")]
    [InlineData(0, "CE_UnknownIssue")]
    [InlineData(2000, "CE_UnknownIssue")]
    public void What_the_platform_says_is_told_by_its_code(int code, string key)
    {
        GameServices.Home = "http://127.0.0.1:1";
        var message = Make<UIPopup>("popup/message");
        int ok = 0;
        message.ShowGamePlatformError(code, () => ok++);
        Assert.Equal(Text.Strings(key), message.txt.Value);
        message.ClickOK();
        Assert.Equal(1, ok);
        GameServices.Home = "";
    }
}
