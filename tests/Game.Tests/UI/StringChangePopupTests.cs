/*
 * Plays a player who writes in the popup and a server that answers. Open shows the popup and waits
 * until it stands, Send types and confirms, and Answer delivers a reply. Server.Got holds what was
 * sent, and heard collects what the caller of the popup is told. Some tests call ShowPopup
 * directly instead of Open, because they check what is true at once or while the popup is still
 * opening.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The popup in which players write a name, an introduction or a notice of their guild.</summary>
public sealed class StringChangePopupTests : PopupTest
{
    // Seconds until the popup stands, or has gone.
    const float Opening = 0.4f;

    readonly UILobbyStringChangePopup write;
    readonly List<string> heard = [];

    public StringChangePopupTests()
    {
        // The canvas gets this before the popup is made, and the tables are loaded first as well,
        // since the tests expect texts and filter words from them.
        Canvas.Node.Add<UIModelThumbs>();
        Data.LoadCSV();
        write = Make<UILobbyStringChangePopup>("popup/string-change");
    }

    /// <summary>
    /// Gives a callback that logs its name, so a test can check both that it was called and how
    /// often.
    /// </summary>
    Action Hear(string what) => () => heard.Add(what);

    void Open(UILobbyStringChangePopup.ChangeMode what, bool isFirst = false)
    {
        write.ShowPopup(what, isFirst);
        Pass(Opening);
    }

    void Send(string text)
    {
        write.m_Input.Value = text;
        // Confirms directly, without a tap or a key. The tests of the enter key and of the guild
        // notice go through real input instead.
        write.OnClickSendConFirm();
        Pass(0.1f);
    }

    void Answer(object reply)
    {
        Server.Agree(reply);
        Pass(0.1f);
    }

    [Fact]
    public void A_name_that_is_too_short_is_not_sent()
    {
        Open(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: true);
        Send("W");
        // A single letter is refused by the popup itself, so no message may reach the server.
        Assert.Empty(Server.Got);
        Assert.Equal("This name is too short.", write.m_ChangeInputTitle.Value);
    }

    [Fact]
    public void When_a_name_is_taken_the_player_can_type_another_at_once()
    {
        Open(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: true);
        Send("Wren");
        Answer(new S2C_Name { Result = Result.SE_DuplicatedName, Name = "Wren" });
        Assert.Equal("This name is taken.", write.m_ChangeInputTitle.Value);
        Assert.Equal("[Wren]", write.m_ChangeInputDesc.Value);
        // The refused name moves to the description, and the field is emptied but keeps the
        // keyboard.
        Assert.Equal("", write.m_Input.Value);
        Assert.True(write.m_Input.HasFocus);
    }

    [Fact]
    public void A_new_name_that_was_sent_with_the_enter_key_is_shown_before_the_popup_closes()
    {
        Open(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: true);
        write.m_Input.Value = "Wren";
        Input.Push(new(InputKind.KeyDown, Key: Key.Enter));
        Input.Push(new(InputKind.KeyUp, Key: Key.Enter));
        Step(2);
        Pass(0.1f);
        Answer(new S2C_Name { Result = Result.Success, Name = "Wren" });
        Pass(Opening);
        Assert.True(write.m_ChangeSuccessObj.IsShown);
        Assert.Equal("[Wren]", write.m_ChangeSuccessName.Value);
        // Even a first name, which cannot be cancelled, lets the back key close the popup once it
        // has been accepted.
        BackKey.Press();
        Pass(Opening);
        Assert.False(write.IsOpen);
    }

    [Theory]
    [InlineData(Result.SE_BadWordMessage, "Some of this can't be used here.", "*** all")]
    [InlineData(Result.SE_InvalidMessage, "This text can't be used.", "Hello all")]
    public void A_refused_introduction_stays_open_and_tells_why(Result result, string why, string text)
    {
        Open(UILobbyStringChangePopup.ChangeMode.ProfileChange);
        Send("Hello all");
        Answer(new S2C_Message { Result = result, Message = "*** all" });
        Assert.True(write.IsOpen);
        Assert.Equal(why, write.m_ChangeInputTitle.Value);
        Assert.Equal(text, write.m_Input.Value);
    }

    [Fact]
    public void A_text_field_loses_the_keyboard_to_a_message_until_that_is_read()
    {
        var message = Make<UIPopup>("popup/message");
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: true);
        Assert.True(write.m_Input.HasFocus);
        message.Show("Saved.", null);
        Assert.False(write.m_Input.HasFocus);
        // The back key goes to the message on top, not to the popup behind it, which then gets the
        // keyboard back.
        BackKey.Press();
        Assert.True(write.m_Input.HasFocus);
    }

    [Fact]
    public void A_text_field_that_opens_behind_a_message_gets_the_keyboard_when_that_is_read()
    {
        var message = Make<UIPopup>("popup/message");
        message.Show("Saved.", null);
        // The popup is shown later than the message but must not take the keyboard from it.
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: true);
        Assert.False(write.m_Input.HasFocus);
        BackKey.Press();
        Assert.True(write.m_Input.HasFocus);
    }

    [Fact]
    public void Words_that_are_refused_are_covered_in_a_notice_of_a_guild()
    {
        string word = Data.dataFiltering.list[0];
        write.ShowPopup(
            UILobbyStringChangePopup.ChangeMode.GuildNoticeChange,
            isFirst: false,
            Hear("cancelled"),
            heard.Add,
            "Fly tonight"
        );
        Assert.Equal("Fly tonight", write.m_Input.Value);
        write.m_Input.Value = $"No {word} here";
        Pass(Opening);
        ScreenTest.Tap(write.m_ConFirm.Node);
        // The notice goes to the caller's callback, with one star for each letter of the refused
        // word. Since the list holds nothing else, "cancelled" was not told.
        Assert.Equal([$"No {new string('*', word.Length)} here"], heard);
        Pass(Opening);
        Assert.False(write.IsOpen);
    }

    [Fact]
    public void An_answer_that_comes_late_is_not_taken_for_another()
    {
        Open(UILobbyStringChangePopup.ChangeMode.ProfileChange);
        Send("Hello all");
        BackKey.Press();
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: false);
        // The reply belongs to the introduction that was sent before the popup was closed and
        // opened again for a name. Its text is still stored in the user data, but the popup has to
        // stay at its input instead of showing a success.
        Answer(new S2C_Message { Message = "Hello all" });
        Assert.Equal("Hello all", Hub.userData.Message);
        Assert.True(write.m_ChangeInputObj.IsShown);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(60)]
    public void The_caller_is_told_once_that_the_player_has_cancelled(int frames)
    {
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: false, Hear("cancelled"));
        Step(frames);
        write.OnClickCancel();
        write.OnClickCancel();
        Assert.False(write.IsOpen);
        Assert.Equal(["cancelled"], heard);
    }

    [Fact]
    public void While_a_first_name_has_to_be_chosen_there_is_no_way_out()
    {
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: true, Hear("cancelled"));
        Pass(Opening);
        // Both ways out are tried, the button and the back key. Neither may close the popup or
        // call the caller back.
        write.OnClickCancel();
        BackKey.Press();
        Assert.True(write.IsOpen);
        Assert.Empty(heard);
    }
}
