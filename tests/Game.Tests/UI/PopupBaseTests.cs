using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class PopupBaseTests : PopupTest
{
    [Fact]
    public void The_back_key_closes_the_last_popup_first_and_the_lobby_rests_until_all_are_closed()
    {
        var told = new List<bool>();
        UIPopupBase.Opened += told.Add;
        var items = Make<UIPopupItemList>("popup/item-list");
        var refresh = Make<UIRefreshPopup>("popup/refresh");
        var message = Make<UIPopup>("popup/message");
        int closed = 0;
        message.Show("Stay?", null);
        refresh.Show("New goods?", "{0} left", 2, RewardType.Money, 10, () => closed = -1);
        items.Show([new P_RewardData { Type = RewardType.Cash, Stack = 5 }], "In this case", "", () => closed++);
        Assert.Equal("5", ((UIRewardPopupItem)items.grid.CellListData[0]).icon.txtCount.Value);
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
        Assert.False(items.IsOpen);
        UIPopupBase.Opened -= told.Add;
    }

    [Fact]
    public void Another_screen_closes_popups_but_neither_messages_nor_text_fields()
    {
        var refresh = Make<UIRefreshPopup>("popup/refresh");
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        var message = Make<UIPopup>("popup/message");
        refresh.Show("New goods?", "{0} left", 2, RewardType.Money, 10, null);
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.ProfileChange, isFirst: false);
        message.Show("No connection.", null);
        UIPopupBase.HideAll();
        Assert.False(refresh.IsOpen);
        Assert.True(write.IsOpen);
        Assert.True(message.IsOpen);
    }

    [Fact]
    public void Beside_a_single_reward_is_what_members_get_on_top()
    {
        var popup = Make<UIRewardPopup>("popup/reward");
        var credits = new P_RewardedData { Type = RewardType.Money, Stack = 500 };
        popup.SetItems([credits], [credits]);
        Assert.True(popup.uiOneItem_MS.Node.IsActive);
        Assert.Equal(500, popup.uiOneItem.Reward.Stack);
    }

    [Fact]
    public void The_popup_that_has_opened_last_lies_in_front_but_behind_a_message()
    {
        var items = Make<UIPopupItemList>("popup/item-list");
        var refresh = Make<UIRefreshPopup>("popup/refresh");
        var message = Make<UIPopup>("popup/message");
        refresh.Show("New goods?", "{0} left", 2, RewardType.Money, 10, null);
        message.Show("Saved.", null);
        items.Show([], "In this case", "");
        Assert.Equal(0, refresh.Node.Order);
        Assert.Equal(1, items.Node.Order);
        Assert.Equal(2, message.Node.Order);
    }

    [Fact]
    public void A_popup_that_a_new_day_opens_anew_stays_behind_the_one_in_front()
    {
        var count = Make<UIPopupItemList>("popup/item-list");
        var offer = Make<UIItemDescPopup>("popup/item-desc");
        count.Show();
        count.RenewOnNewDay(count.Show);
        offer.Show();
        NetworkManager.Screens.Publish(ScreenEvent.NewDay);
        Assert.True(offer.Node.Order > count.Node.Order);
        BackKey.Press();
        Assert.True(count.IsOpen);
        Assert.False(offer.IsOpen);
    }

    [Fact]
    public void The_back_key_closes_the_popup_that_is_seen_in_front_even_if_it_opened_first()
    {
        var level = Make<UIRefreshPopup>("popup/refresh");
        var over = new Node("over").Add<Canvas>();
        over.Order = 10;
        level.Node.SetParent(over.Node, false);
        var items = Make<UIPopupItemList>("popup/item-list");
        level.Show("New goods?", "{0} left", 2, RewardType.Money, 10, null);
        items.Show([], "In this case", "");
        Assert.True(BackKey.Press());
        Assert.False(level.IsOpen);
        Assert.True(items.IsOpen);
        Assert.True(BackKey.Press());
        Assert.False(items.IsOpen);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void A_popup_takes_a_moment_to_go_and_no_presses_meanwhile(float timeScale)
    {
        Time.Scale = timeScale;
        Step();
        int behind = 0,
            paid = 0;
        var button = new Node("behind").Add<Button>();
        button.Node.SetParent(Canvas.Node, false);
        button.Rect.Size = new(720, 1280);
        button.Node.Add<PressArea>();
        button.Click.Add(() => behind++);
        var refresh = Make<UIRefreshPopup>("popup/refresh");
        void Ask() => refresh.Show("New goods?", "{0} left", 2, RewardType.Money, 10, () => paid++);
        var sheet = refresh.btnOK.Node.Parent!.Parent!;

        // A finger lies on the button while the back key closes the popup.
        Ask();
        Pass(0.4f);
        Input.Push(new(InputKind.Down, ScreenTest.PixelOf(refresh.btnOK.Node)));
        Step();
        Assert.True(BackKey.Press());
        Input.Push(new(InputKind.Up, ScreenTest.PixelOf(refresh.btnOK.Node)));
        Pass(0.15f);
        ScreenTest.Tap(refresh.btnOK.Node);
        Assert.False(refresh.IsOpen);
        Assert.True(sheet.IsShown);
        Assert.Equal(0, paid);
        Assert.Equal(0, behind);
        Pass(0.2f);
        Assert.False(sheet.IsShown);
        ScreenTest.Tap(button.Node);
        Assert.Equal(1, behind);

        // A popup that opens again while it goes stays open.
        Ask();
        refresh.Hide();
        Pass(0.1f);
        Ask();
        Pass(1);
        Assert.True(sheet.IsShown);
        Assert.Equal(1, sheet.LocalScale.X);
        ScreenTest.Tap(refresh.btnOK.Node);
        Assert.Equal(1, paid);
        Assert.Equal(1, behind);
        Assert.Equal(0, GarbageOf(static () => Step(2)));
        Assert.True(sheet.IsShown);

        // The screen closes before the popup has gone. The popup doesn't come back with it.
        Canvas.SetActive(false);
        Canvas.SetActive(true);
        Assert.False(sheet.IsShown);
    }

    [Fact]
    public void A_popup_with_movements_of_its_own_can_open_again_while_it_goes()
    {
        var found = Make<UIScoutClearPopup>("scouts/clear");
        found.Show();
        Pass(1);
        found.Hide();
        Pass(0.1f);
        found.Show();
        Pass(1);
        Assert.True(found.obj.IsShown);
    }

    [Theory]
    [InlineData(0.1f, 0.05f, 0)] // over before anybody can have read it
    [InlineData(0.1f, 0.2f, 1)]
    [InlineData(0.3f, 0.05f, 1)]
    public void A_press_during_an_opening_counts_once_the_popup_stands(float after, float held, int expected)
    {
        int paid = 0;
        var refresh = Make<UIRefreshPopup>("popup/refresh");
        refresh.Show("New goods?", "{0} left", 2, RewardType.Money, 10, () => paid++);
        Pass(after);
        Input.Push(new(InputKind.Down, ScreenTest.PixelOf(refresh.btnOK.Node)));
        Pass(held);
        Input.Push(new(InputKind.Up, ScreenTest.PixelOf(refresh.btnOK.Node)));
        Pass(0.1f);
        Assert.Equal(expected, paid);
    }

    [Theory]
    [InlineData(7, "CE_BANNED_MEMBER")]
    [InlineData(3314, "CE_AUTH_ADD_MAPPING_FORCIBLY_DIFFERENT_IDP")]
    [InlineData(3999, "CE_AUTH_UNKNOWN_ERROR")]
    [InlineData(0, "CE_UnknownIssue")]
    [InlineData(2000, "CE_UnknownIssue")]
    [InlineData(3999, "CE_AUTH_UNKNOWN_ERROR", false)] // its words are missing: its name tells more than nothing
    public void Errors_of_the_platform_are_told_by_their_codes(int code, string key, bool hasWords = true)
    {
        Data.LoadCSV();
        string words = Text.Strings(key);
        if (!hasWords)
            Data.strError.strdic.Remove(words = key);
        var message = Make<UIPopup>("popup/message");
        string Told() => $"{message.txt.Value} {message.txtMore.Value}".Trim();
        int ok = 0;
        message.ShowGamePlatformError(code, () => ok++);
        Assert.Equal(words, Told());
        message.ClickOK();
        Assert.Equal(1, ok);

        // Without a network, that is told first, and the message after it isn't lost.
        Server.IsReachable = false;
        message.ShowGamePlatformError(code, () => ok++);
        message.ShowGamePlatformError(code, () => ok++);
        Assert.Equal(Text.Strings("SE_Connect_Fail"), Told());
        message.ClickOK();
        Assert.Equal(2, ok);
        Assert.Equal(words, Told());
    }
}
