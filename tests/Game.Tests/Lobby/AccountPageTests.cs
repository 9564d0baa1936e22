/*
 * Checks two things on the account's page of the options that need a second yes: deleting the
 * account and choosing another language. AskToDelete types a phrase and ChooseOtherLanguage marks
 * a language; the right phrase or a new language leads to a question in Lobby.popup, which the
 * test then answers. Server.Got shows whether a request has gone out, after a Step that lets a
 * waiting one be sent.
 */
namespace Vimra.Game.Tests;

/// <summary>The account's page of the options, and the choice of a language.</summary>
public sealed class AccountPageTests : PageTest
{
    const string Phrase = "Delete me";

    readonly UIOptionSetting page;

    public AccountPageTests()
    {
        // The text that the player has to type. Case counts, so "delete me" fails.
        Words["40156"] = Phrase;
        Hub.ExtraData.UserOption = new();
        Connector.popup = Lobby.popup;
        page = Page<UILobbyOption>("options/option").account;
    }

    /// <summary>Asks to delete the account, with the phrase that proves that the player means it.</summary>
    void AskToDelete(string phrase)
    {
        page.ClickWithdraw();
        page.popupCoupon.input.Value = phrase;
        page.popupCoupon.ClickOK();
    }

    [Theory]
    [InlineData("delete me")]
    [InlineData("")]
    public void An_account_is_not_deleted_without_its_phrase(string typed)
    {
        AskToDelete(typed);
        Assert.False(Lobby.popup.IsOpen);
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void An_account_is_not_deleted_if_the_player_cancels()
    {
        AskToDelete(Phrase);
        Assert.True(Lobby.popup.IsOpen);
        Lobby.popup.ClickCancel();
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void An_account_is_deleted_once_its_phrase_is_typed_and_confirmed()
    {
        AskToDelete(Phrase);
        // The right phrase alone sends nothing, even a frame later; only the OK below does.
        Step();
        Assert.Empty(Server.Got);
        Lobby.popup.ClickOK();
        var sent = Sent<C2S_UserDelete>();
        Assert.Equal(Phrase, sent.Text);
        Assert.Equal(Phrase, sent.Confirm);
    }

    OptionSheet Options => page.GetAbove<OptionSheet>()!;

    /// <summary>Opens the list of languages, where the present one is marked.</summary>
    UILanguagePopup OpenLanguages()
    {
        page.ShowLanguage(Options.items.Single(static it => it.key == PLAY_DATA.OP_KEY.IS_LANG));
        return page.popupLanguage;
    }

    /// <summary>Chooses another language, which brings a question.</summary>
    UILanguagePopup ChooseOtherLanguage()
    {
        var languages = OpenLanguages();
        // Any language but the marked one will do, as just a change brings the question.
        languages.Mark(Data.strLang.dic.Values.First(it => it != languages.Marked));
        Assert.False(Lobby.popup.IsOpen);
        languages.ClickYes();
        Assert.True(Lobby.popup.IsOpen);
        return languages;
    }

    [Fact]
    public void Another_language_waits_for_the_options_to_be_saved()
    {
        var languages = ChooseOtherLanguage();
        Lobby.popup.ClickOK();
        Step();
        Assert.False(languages.IsOpen);
        // The choice is only noted in the options here; nothing has gone to the server yet.
        Assert.True(Options.is_relogn);
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_player_who_does_not_agree_to_another_language_keeps_the_present_one()
    {
        var languages = ChooseOtherLanguage();
        Lobby.popup.ClickCancel();
        Step();
        Assert.True(languages.IsOpen);
        Assert.False(Options.is_relogn);
    }

    [Fact]
    public void The_present_language_is_chosen_without_a_question()
    {
        var languages = OpenLanguages();
        // The present language is still marked, so there is no change to ask about and the list
        // just closes.
        languages.ClickYes();
        Assert.False(languages.IsOpen);
        Assert.False(Lobby.popup.IsOpen);
    }

    [Fact]
    public void Another_language_has_to_be_saved_before_the_next_tab()
    {
        const int Graphics = (int)UILobbyOption.TAB.GRAPHIC;
        var options = page.GetAbove<UILobbyOption>()!;
        options.Show();
        var language = options.options.items.Single(static it => it.key == PLAY_DATA.OP_KEY.IS_LANG);
        // Without a change the tab opens freely, which shows that the later refusal comes from the
        // language alone.
        options.ClickTab(UILobbyOption.TAB.GRAPHIC);
        Assert.Equal(Graphics, options.tabs.Open);
        Assert.False(Lobby.popup.IsOpen);
        // Each language has a value of its own; the next one is a hundredth higher.
        language.Choose(PLAY_DATA.ins.GetOption(language.key) + 0.01f);
        options.ClickTab(UILobbyOption.TAB.ACCOUNT);
        // The tab stays where it was, and the popup speaks up instead.
        Assert.Equal(Graphics, options.tabs.Open);
        Assert.Equal("SM_Option_GameReStart_Popup", Lobby.popup.txt.Value);
    }
}
