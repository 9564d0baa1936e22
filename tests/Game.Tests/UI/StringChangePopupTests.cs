using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class StringChangePopupTests : PopupTest
{
    readonly List<string> heard = [];

    public StringChangePopupTests()
    {
        Canvas.Node.Add<UIModelThumbs>();
        Data.LoadCSV();
    }

    Action Hear(string what) => () => heard.Add(what);

    [Fact]
    public void A_name_that_is_refused_can_be_written_again_and_one_that_is_taken_is_shown()
    {
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: true);
        Pass(0.4f);
        // A first name can't be put off.
        BackKey.Press();
        Assert.True(write.IsOpen);

        write.m_Input.Value = "W";
        write.OnClickSendConFirm();
        Assert.Empty(Server.Got);
        Assert.Equal("This name is too short.", write.m_ChangeInputTitle.Value);
        write.m_Input.Value = "Wren";
        write.OnClickSendConFirm();
        Pass(0.1f);
        Server.Agree(new S2C_Name { Result = Result.SE_DuplicatedName, Name = "Wren" });
        Pass(0.1f);
        Assert.Equal("This name is taken.", write.m_ChangeInputTitle.Value);
        Assert.Equal("[Wren]", write.m_ChangeInputDesc.Value);
        Assert.Equal("", write.m_Input.Value);
        // The player can type on at once.
        Assert.True(write.m_Input.HasFocus);
        write.m_Input.Value = "Wren2";
        Input.Push(new(InputKind.KeyDown, Key: Key.Enter));
        Input.Push(new(InputKind.KeyUp, Key: Key.Enter));
        Step(2);
        Pass(0.1f);
        Server.Agree(new S2C_Name { Result = Result.Success, Name = "Wren2" });
        Pass(0.5f);
        Assert.True(write.m_ChangeSuccessObj.IsShown);
        Assert.Equal("[Wren2]", write.m_ChangeSuccessName.Value);
        BackKey.Press();
        Pass(0.4f);
        Assert.False(write.IsOpen);
    }

    [Theory]
    [InlineData(Result.SE_BadWordMessage, "Some of this can't be used here.", "*** all")]
    [InlineData(Result.SE_InvalidMessage, "This text can't be used.", "Hello all")]
    public void A_refused_introduction_stays_open_and_tells_why(Result result, string why, string text)
    {
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.ProfileChange, isFirst: false);
        Pass(0.4f);
        write.m_Input.Value = "Hello all";
        write.OnClickSendConFirm();
        Pass(0.1f);
        Server.Agree(new S2C_Message { Result = result, Message = "*** all" });
        Pass(0.1f);
        Assert.True(write.IsOpen);
        Assert.Equal(why, write.m_ChangeInputTitle.Value);
        Assert.Equal(text, write.m_Input.Value);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_text_field_loses_the_keyboard_while_a_message_is_open(bool comesFirst)
    {
        var message = Make<UIPopup>("popup/message");
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        void Ask() => write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: true);
        if (!comesFirst)
            Ask();
        Assert.Equal(!comesFirst, write.m_Input.HasFocus);
        message.Show("Saved.", null);
        if (comesFirst)
            Ask();
        Assert.False(write.m_Input.HasFocus);
        BackKey.Press();
        Assert.True(write.m_Input.HasFocus);
    }

    [Fact]
    public void Words_that_are_refused_are_covered_in_a_notice_of_a_guild()
    {
        string word = Data.dataFiltering.list[0];
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        write.ShowPopup(
            UILobbyStringChangePopup.ChangeMode.GuildNoticeChange,
            isFirst: false,
            Hear("cancelled"),
            heard.Add,
            "Fly tonight"
        );
        Assert.Equal("Fly tonight", write.m_Input.Value);
        write.m_Input.Value = $"No {word} here";
        Pass(0.4f);
        ScreenTest.Tap(write.m_ConFirm.Node);
        Assert.Equal([$"No {new string('*', word.Length)} here"], heard);
        Pass(0.4f);
        Assert.False(write.IsOpen);
    }

    [Fact]
    public void An_answer_that_comes_late_is_not_taken_for_another()
    {
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.ProfileChange, isFirst: false);
        Pass(0.4f);
        write.m_Input.Value = "Hello all";
        write.OnClickSendConFirm();
        Pass(0.1f);
        BackKey.Press();
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: false);
        Server.Agree(new S2C_Message { Message = "Hello all" });
        Pass(0.1f);
        Assert.Equal("Hello all", Hub.userData.Message);
        Assert.True(write.m_ChangeInputObj.IsShown);
    }

    // While a name has to be chosen there is no way out.
    [Theory]
    [InlineData(false, 0, "cancelled")]
    [InlineData(false, 60, "cancelled")]
    [InlineData(true, 60, "")]
    public void The_caller_is_told_once_that_the_player_has_cancelled(bool isFirst, int frames, string told)
    {
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst, Hear("cancelled"));
        Step(frames);
        write.OnClickCancel();
        write.OnClickCancel();
        Assert.Equal(isFirst, write.IsOpen);
        Assert.Equal(told, string.Join(' ', heard));
    }
}
