/*
 * Shows error codes of the login platform in the message box and compares the text with the game's
 * own table of words. Show counts confirmations, and Told reads what the box says at that moment,
 * so a test can press OK and then look at the next message.
 */
namespace Vimra.Game.Tests;

/// <summary>Errors of the platform that the player logs in with, as the message box tells them.</summary>
public sealed class PlatformErrorTests : PopupTest
{
    // An error without a name of its own
    const int UnknownToPlatform = 3999;

    readonly UIPopup box;
    int confirmed;

    public PlatformErrorTests()
    {
        Data.LoadCSV();
        box = Make<UIPopup>("popup/message");
    }

    void Show(int code) => box.ShowGamePlatformError(code, () => confirmed++);

    /// <summary>
    /// The box may spread a message over two texts. Trim drops the space that is left when one is
    /// empty.
    /// </summary>
    string Told => $"{box.txt.Value} {box.txtMore.Value}".Trim();

    [Theory]
    [InlineData(7, "CE_BANNED_MEMBER")]
    [InlineData(3314, "CE_AUTH_ADD_MAPPING_FORCIBLY_DIFFERENT_IDP")]
    [InlineData(UnknownToPlatform, "CE_AUTH_UNKNOWN_ERROR")]
    [InlineData(0, "CE_UnknownIssue")]
    [InlineData(2000, "CE_UnknownIssue")]
    public void Each_error_is_told_in_its_words(int code, string key)
    {
        Show(code);
        Assert.Equal(Engine.Text.Strings(key), Told);
        box.ClickOK();
        Assert.Equal(1, confirmed);
    }

    [Fact]
    public void An_error_whose_words_are_missing_is_told_by_its_name()
    {
        Data.strError.strdic.Remove("CE_AUTH_UNKNOWN_ERROR");
        Show(UnknownToPlatform);
        Assert.Equal("CE_AUTH_UNKNOWN_ERROR", Told);
    }

    [Fact]
    public void Without_a_network_that_is_told_first_and_the_next_error_behind_it()
    {
        Server.IsReachable = false;
        // The first call shows that the connection has failed, while the second waits its turn. OK
        // confirms the first only, so the count is 1 when the second appears.
        Show(UnknownToPlatform);
        Show(UnknownToPlatform);
        Assert.Equal(Engine.Text.Strings("SE_Connect_Fail"), Told);
        box.ClickOK();
        Assert.Equal(1, confirmed);
        Assert.Equal(Engine.Text.Strings("CE_AUTH_UNKNOWN_ERROR"), Told);
    }
}
