using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class MessageBoxTests : PopupTest
{
    readonly UIPopup box;
    readonly List<string> heard = [];

    public MessageBoxTests()
    {
        Canvas.Node.Add<UIModelThumbs>();
        Data.LoadCSV();
        box = Make<UIPopup>("popup/message");
        box.Init();
    }

    Action Hear(string what) => () => heard.Add(what);

    string Buttons =>
        string.Join(
            ' ',
            new[] { box.btnCancel, box.btnOK, box.btnYes, box.btnNone!, box.btnKeep, box.btnDelete, box.btnSkip }
                .Where(static it => it.obj.IsShown)
                .Select(static it => it.txt!.Value)
        );

    [Theory]
    [InlineData(1)]
    [InlineData(40)]
    [InlineData(400)]
    public void The_words_stay_above_the_buttons_however_many_they_are(int sentences)
    {
        box.ShowUseMoney(
            string.Concat(Enumerable.Repeat("The berth is closed. ", sentences)),
            RewardType.Cash,
            5,
            null
        );
        float foot = box.words.Node.ToWorld(new(box.words.Rect.Area.Min, 0)).Y,
            top = box.btnYes.Node.ToWorld(new(box.btnYes.Rect.Area.Max, 0)).Y;
        Assert.True(foot > top);
        float head = box.words.Node.ToWorld(new(box.words.Rect.Area.Max, 0)).Y;
        Assert.True(head < box.sheet.Node.ToWorld(new(box.sheet.Area.Max, 0)).Y);
    }

    [Theory]
    [InlineData("Save? The game restarts.", "Save?", "The game restarts.")]
    [InlineData("保存しますか？ゲームが再起動します。", "保存しますか？", "ゲームが再起動します。")]
    public void The_first_sentence_stands_above_the_rest(string message, string first, string rest)
    {
        box.Show(message, null);
        Assert.Equal(first, box.txt.Value);
        Assert.Equal(rest, box.txtMore.Value);
    }

    [Fact]
    public void A_second_message_waits_with_its_own_buttons()
    {
        box.ShowSelect("Sell it?", Hear("sold"), Hear("kept"), "SM_Btn_Save");
        box.Show("No connection.", Hear("read"));
        Assert.Equal("Sell it?", box.txt.Value);
        Assert.Equal("Cancel Save", Buttons);
        Pass(0.3f);
        ScreenTest.Tap(box.btnYes.Node);
        Assert.Equal("No connection.", box.txt.Value);
        Assert.Equal("OK", Buttons);
        // So early a press doesn't count, as nobody has read the words yet.
        ScreenTest.Tap(box.btnOK.Node);
        Assert.True(box.IsOpen);
        Pass(0.3f);
        ScreenTest.Tap(box.btnOK.Node);
        Assert.False(box.IsOpen);
        Assert.Equal(["sold", "read"], heard);
    }

    [Fact]
    public void The_cross_and_the_back_key_save_nothing_and_lose_nothing()
    {
        box.ShowSave("Save your changes?", Hear("saved"), Hear("lost"));
        Assert.True(BackKey.Press());
        Assert.False(box.IsOpen);
        Assert.Empty(heard);
        box.ShowSelect("Sell it?", null);
        Assert.False(box.btn!.IsShown);
        box.ClickCancel();
        box.ShowSave("Save your changes?", Hear("saved"), Hear("lost"));
        Pass(0.3f);
        ScreenTest.Tap(box.btn.Node);
        Assert.False(box.IsOpen);
        Assert.Empty(heard);
        box.ShowSave("Save your changes?", Hear("saved"), Hear("lost"));
        box.ClickCancel();
        Assert.Equal(["lost"], heard);
    }

    [Fact]
    public void The_question_about_skipping_goes_on_with_the_bright_button_and_the_back_key()
    {
        void Ask() => box.ShowSkip("Skip the flight?", Hear("skipped"), Hear("went on"), "60002", "60003");
        Ask();
        Assert.Equal("Fly on Skip", Buttons);
        Assert.True(box.btnKeep.Get<ButtonLook>()!.isBright);
        Assert.False(box.btnSkip.Get<ButtonLook>()!.isBright);
        Pass(0.3f);
        ScreenTest.Tap(box.btnKeep.Node);
        Ask();
        Assert.True(BackKey.Press());
        Ask();
        Pass(0.3f);
        ScreenTest.Tap(box.btnSkip.Node);
        Assert.Equal(["went on", "went on", "skipped"], heard);
    }

    [Fact]
    public void A_message_that_the_game_puts_away_makes_room_for_the_next_one()
    {
        box.ShowSelect("Sell it?", Hear("sold"), Hear("kept"), "");
        box.Show("No connection.", Hear("read"));
        box.Hide();
        Assert.Equal("No connection.", box.txt.Value);
        Assert.Equal("OK", Buttons);
        Assert.True(BackKey.Press());
        Assert.False(box.IsOpen);
        Assert.Equal("read", string.Join(' ', heard));
    }

    [Fact]
    public void In_battle_no_button_takes_a_tutorial_on()
    {
        ButtonObject[] buttons =
        [
            box.btnCancel,
            box.btnOK,
            box.btnYes,
            box.btnNone!,
            box.btnKeep,
            box.btnDelete,
            box.btnSkip,
        ];
        foreach (var it in buttons)
            it.m_IsTutorial = true;
        box.TutorialDisable();
        Assert.DoesNotContain(buttons, static it => it.m_IsTutorial);
    }

    // Messages come from servers and tables, and may be empty.
    [Theory]
    [InlineData(null, false, "")]
    [InlineData(" \n", false, "")]
    [InlineData("\nThe berth is closed. ", true, "The berth is closed.")]
    public void A_message_without_words_does_not_open(string? message, bool isOpen, string text)
    {
        box.ShowSelect(message!, Hear("ok"));
        Assert.Equal(isOpen, box.IsOpen);
        Assert.Equal(text, box.txt.Value);
    }

    [Theory]
    [InlineData(null, "Cancel OK")]
    [InlineData("", "Cancel ")]
    [InlineData("SM_Btn_Save", "Cancel Save")]
    public void A_question_tells_what_it_costs(string? yes, string buttons)
    {
        box.ShowUseMoney("Buy it?", RewardType.Money, 2_000_000_000, Hear("bought"), yes);
        Assert.Equal(buttons, Buttons);
        Assert.Equal("2,000,000,000", box.txtMoneyCount.Value);
        Assert.True(box.imgMoney.Node.IsShown);
        box.ClickCancel();
        // A number without a currency shows no sign of another one.
        box.ShowUseMoney("Use them?", (Sprite?)null, 3, Hear("used"), yes);
        Assert.Equal("3", box.txtMoneyCount.Value);
        Assert.False(box.imgMoney.Node.IsShown);
        Pass(0.4f);
        box.ClickOK();
        Assert.Equal(["used"], heard);
        box.Show("Done.", null);
        Assert.False(box.objMoney.IsShown);
    }

    [Theory]
    [InlineData(true, "deleted")]
    [InlineData(false, "")]
    public void Only_the_button_that_says_delete_deletes(bool isSure, string answer)
    {
        box.ShowDelete("Delete your account?", Hear("deleted"), "SM_Btn_Delete");
        Assert.Equal("Cancel Delete", Buttons);
        box.ClickLockPlane();
        // The rest of a double click doesn't count.
        ScreenTest.Tap(box.btnDelete.Node);
        Assert.True(box.IsOpen);
        Pass(0.4f);
        ScreenTest.Tap((isSure ? box.btnDelete : box.btnKeep).Node);
        Assert.False(box.IsOpen);
        Assert.Equal(answer, string.Join(' ', heard));
        box.Show("Done.", null);
        Assert.Equal("OK", Buttons);
    }

    // The back key agrees to a notice, which may lead on to the login. For a question it means no.
    [Theory]
    [InlineData(false, 0, "ok")]
    [InlineData(false, 5, "ok")]
    [InlineData(false, 60, "ok")]
    [InlineData(true, 0, "no")]
    [InlineData(true, 60, "no")]
    public void The_back_key_answers_at_any_moment(bool isQuestion, int frames, string answer)
    {
        if (isQuestion)
            box.ShowSelect("Sell it?", Hear("ok"), Hear("no"), "");
        else
            box.Show("Log in again.", Hear("ok"));
        Step(frames);
        Assert.True(BackKey.Press());
        Assert.False(box.IsOpen);
        Assert.Equal([answer], heard);
        Assert.False(BackKey.Press());
    }

    [Fact]
    public void Popups_work_while_the_game_stands_still()
    {
        Time.Scale = 0;
        Step();
        box.ShowSelect("Leave the battle?", Hear("left"), null, "");
        // The press comes while the box is still opening, but can be seen.
        Pass(0.2f);
        ScreenTest.Tap(box.btnYes.Node);
        Assert.Equal(["left"], heard);
        box.Show("Saved.", null);
        var sheet = box.btnOK.Node.Parent!.Parent!;
        Step(2);
        Assert.InRange(sheet.LocalScale.X, 0.9f, 0.999f);
        Pass(1);
        Assert.Equal(1, sheet.LocalScale.X);
        ScreenTest.Tap(box.btnOK.Node);
        Assert.False(box.IsOpen);
    }

    [Fact]
    public void Names_of_players_are_never_read_as_marks()
    {
        const string Name = "<color=#FF0000>Wren</color>";
        box.Show($"Remove {Name}?", null);
        Assert.False(box.txt.HasMarks);
        Assert.Equal($"Remove {Name}?", box.txt.Value);
        Step(30);
        Assert.True(box.txt.Rect.Width <= 560);
    }
}
