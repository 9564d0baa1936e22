namespace Vimra.Game.Tests;

/// <summary>The account's page of the options, and the choice of a language.</summary>
public sealed class AccountPageTests : PageTest
{
    readonly UIOptionSetting page;

    public AccountPageTests()
    {
        Words["40156"] = "Delete me";
        Hub.ExtraData.UserOption = new();
        Connector.popup = Lobby.popup;
        page = Page<UILobbyOption>("options/option").account;
    }

    [Theory]
    [InlineData("delete me", false, false)]
    [InlineData("", false, false)]
    [InlineData("Delete me", false, false)]
    [InlineData("Delete me", true, true)]
    public void An_account_is_deleted_when_its_phrase_is_typed_and_confirmed(string typed, bool confirms, bool isSent)
    {
        page.ClickWithdraw();
        page.popupCoupon.input.Value = typed;
        page.popupCoupon.ClickOK();
        Assert.Equal(typed == "Delete me", Lobby.popup.IsOpen);
        if (confirms)
            Lobby.popup.ClickOK();
        else
            Lobby.popup.ClickCancel();
        Step();
        Assert.Equal(isSent, Server.Got.Count > 0);
        if (isSent)
        {
            var sent = Sent<C2S_UserDelete>();
            Assert.Equal("Delete me", sent.Text);
            Assert.Equal("Delete me", sent.Confirm);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Another_language_is_taken_only_by_whoever_agrees_to_it(bool agrees)
    {
        var sheet = page.GetAbove<OptionSheet>()!;
        var popup = page.popupLanguage;
        page.ShowLanguage(sheet.items.Single(static it => it.key == PLAY_DATA.OP_KEY.IS_LANG));
        var present = popup.Marked!;
        var other = Data.strLang.dic.Values.First(it => it != present);
        popup.Mark(other);
        Assert.Equal(other, popup.Marked);
        Assert.False(Lobby.popup.IsOpen);
        popup.ClickYes();
        Assert.True(Lobby.popup.IsOpen);
        if (agrees)
            Lobby.popup.ClickOK();
        else
            Lobby.popup.ClickCancel();
        Step();
        // It waits for the options to be saved.
        Assert.Equal(agrees, sheet.is_relogn);
        Assert.Empty(Server.Got);
        Assert.Equal(!agrees, popup.IsOpen);
        if (agrees)
            return;
        popup.Mark(present);
        popup.ClickYes();
        Assert.False(popup.IsOpen);
        Assert.False(Lobby.popup.IsOpen);
    }

    [Fact]
    public void Another_language_has_to_be_saved_before_the_next_tab()
    {
        var options = page.GetAbove<UILobbyOption>()!;
        options.Show();
        var item = options.options.items.Single(static it => it.key == PLAY_DATA.OP_KEY.IS_LANG);
        options.ClickTab(UILobbyOption.TAB.GRAPHIC);
        Assert.Equal(1, options.tabs.Open);
        Assert.False(Lobby.popup.IsOpen);
        item.Choose(PLAY_DATA.ins.GetOption(item.key) + 0.01f);
        options.ClickTab(UILobbyOption.TAB.ACCOUNT);
        Assert.Equal(1, options.tabs.Open);
        Assert.Equal("SM_Option_GameReStart_Popup", Lobby.popup.txt.Value);
    }
}
