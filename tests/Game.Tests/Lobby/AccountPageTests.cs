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

    public override void Dispose()
    {
        Engine.Preferences.DeleteAll();
        base.Dispose();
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
            Assert.Equal(("Delete me", "Delete me"), (Sent<C2S_UserDelete>().Text, Sent<C2S_UserDelete>().Confirm));
    }
}
