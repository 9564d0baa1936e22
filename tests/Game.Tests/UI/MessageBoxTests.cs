/*
 * Puts questions and notices into one message box and checks which words, buttons and answers
 * result. Each answer given through Hear writes a word into heard, so a test sees which callbacks
 * ran, how often and in what order. A message that comes while another is open waits for its turn.
 * Taps go through the screen and need Pass(Read) first, while BackKey and the Click methods answer
 * without that wait.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The box for notices and questions.</summary>
public sealed class MessageBoxTests : PopupTest
{
    // Seconds until a press counts. Before, nobody can have read the words.
    const float Read = 0.3f;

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

    /// <summary>
    /// Buttons keeps this order, so the expected words must follow it too. The cross, box.btn, is
    /// not among them.
    /// </summary>
    ButtonObject[] AllButtons =>
        [box.btnCancel, box.btnOK, box.btnYes, box.btnNone!, box.btnKeep, box.btnDelete, box.btnSkip];

    /// <summary>The words on the buttons that are shown.</summary>
    IEnumerable<string> Buttons => AllButtons.Where(static it => it.obj.IsShown).Select(static it => it.txt!.Value);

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
        // The edges belong to different nodes, so they are compared in world coordinates, where a
        // greater Y is higher up.
        float foot = box.words.Node.ToWorld(new(box.words.Rect.Area.Min, 0)).Y,
            top = box.btnYes.Node.ToWorld(new(box.btnYes.Rect.Area.Max, 0)).Y;
        Assert.True(foot > top);
        // The words are held from both sides: 400 sentences, 8400 characters, may run neither into
        // the buttons nor over the top of the sheet.
        float head = box.words.Node.ToWorld(new(box.words.Rect.Area.Max, 0)).Y;
        Assert.True(head < box.sheet.Node.ToWorld(new(box.sheet.Area.Max, 0)).Y);
    }

    /// <summary>
    /// Japanese puts no space after its full-width question mark, so the split can't depend on one.
    /// Where there is a space, it belongs to neither half.
    /// </summary>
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
        // The second message must not touch the words, buttons or callbacks of the open question.
        box.Show("No connection.", Hear("read"));
        Assert.Equal("Sell it?", box.txt.Value);
        Assert.Equal(["Cancel", "Save"], Buttons);
        Pass(Read);
        ScreenTest.Tap(box.btnYes.Node);
        Assert.Equal(["sold"], heard);
        Assert.Equal("No connection.", box.txt.Value);
        Assert.Equal(["OK"], Buttons);
    }

    [Fact]
    public void A_press_before_anybody_can_have_read_the_words_does_not_count()
    {
        box.Show("No connection.", Hear("read"));
        ScreenTest.Tap(box.btnOK.Node);
        // The early tap is swallowed: it neither closes the box nor is kept for later.
        Assert.True(box.IsOpen);
        Pass(Read);
        ScreenTest.Tap(box.btnOK.Node);
        Assert.False(box.IsOpen);
        Assert.Equal(["read"], heard);
    }

    /// <summary>
    /// This question has three ways out: save, lose the changes, or close the box and decide
    /// nothing.
    /// </summary>
    void AskToSave() => box.ShowSave("Save your changes?", Hear("saved"), Hear("lost"));

    [Fact]
    public void The_back_key_neither_saves_changes_nor_loses_them()
    {
        AskToSave();
        // The key is used up, as the result true tells, yet neither callback runs.
        Assert.True(BackKey.Press());
        Assert.False(box.IsOpen);
        Assert.Empty(heard);
    }

    [Fact]
    public void The_cross_neither_saves_changes_nor_loses_them()
    {
        AskToSave();
        Pass(Read);
        ScreenTest.Tap(box.btn!.Node);
        Assert.False(box.IsOpen);
        Assert.Empty(heard);
    }

    [Fact]
    public void Changes_are_lost_only_by_the_button_that_says_so()
    {
        AskToSave();
        box.ClickCancel();
        Assert.Equal(["lost"], heard);
    }

    [Fact]
    public void Other_questions_have_no_cross()
    {
        // The cross stands for not deciding, which a plain question with yes and no doesn't offer.
        box.ShowSelect("Sell it?", null);
        Assert.False(box.btn!.IsShown);
    }

    void AskToSkip() => box.ShowSkip("Skip the flight?", Hear("skipped"), Hear("went on"), "60002", "60003");

    [Fact]
    public void Of_the_answers_about_skipping_the_one_that_goes_on_is_bright()
    {
        AskToSkip();
        Assert.Equal(["Fly on", "Skip"], Buttons);
        // The bright button is the one that leads the eye, so it must be the answer that skips
        // nothing.
        Assert.True(box.btnKeep.Get<ButtonLook>()!.isBright);
        Assert.False(box.btnSkip.Get<ButtonLook>()!.isBright);
    }

    [Fact]
    public void Only_the_button_that_says_skip_skips()
    {
        AskToSkip();
        Pass(Read);
        ScreenTest.Tap(box.btnKeep.Node);
        AskToSkip();
        // The back key counts as going on here, unlike with the question about saving, where it
        // calls nothing. That is why "went on" is heard twice.
        Assert.True(BackKey.Press());
        AskToSkip();
        Pass(Read);
        ScreenTest.Tap(box.btnSkip.Node);
        Assert.Equal(["went on", "went on", "skipped"], heard);
    }

    [Fact]
    public void A_message_that_the_game_puts_away_makes_room_for_the_next_one()
    {
        box.ShowSelect("Sell it?", Hear("sold"), Hear("kept"), "");
        box.Show("No connection.", Hear("read"));
        // Hide gives no answer for the player, so neither "sold" nor "kept" is heard, but the
        // waiting message still gets its turn.
        box.Hide();
        Assert.Equal("No connection.", box.txt.Value);
        Assert.Equal(["OK"], Buttons);
        Assert.True(BackKey.Press());
        Assert.False(box.IsOpen);
        Assert.Equal(["read"], heard);
    }

    [Fact]
    public void In_battle_no_button_takes_a_tutorial_on()
    {
        // The mark is set on each button first, so one that TutorialDisable forgets makes the test
        // fail.
        foreach (var it in AllButtons)
            it.m_IsTutorial = true;
        box.TutorialDisable();
        Assert.DoesNotContain(AllButtons, static it => it.m_IsTutorial);
    }

    // Messages come from servers and tables, and may be empty.
    [Theory]
    [InlineData(null, false, "")]
    [InlineData(" \n", false, "")]
    [InlineData("\nThe berth is closed. ", true, "The berth is closed.")]
    public void A_message_without_words_does_not_open(string? message, bool isOpen, string text)
    {
        // White space is cut off at both ends before the decision, so a lone line break counts as
        // no words. Null has to be borne as well.
        box.ShowSelect(message!, Hear("ok"));
        Assert.Equal(isOpen, box.IsOpen);
        Assert.Equal(text, box.txt.Value);
    }

    [Fact]
    public void A_question_tells_what_it_costs()
    {
        box.ShowUseMoney("Buy it?", RewardType.Money, 2_000_000_000, Hear("bought"));
        // The amount is written with separators. Two billion is close to the limit of an int,
        // 2,147,483,647, so a sum that overflows on the way would show.
        Assert.Equal("2,000,000,000", box.txtMoneyCount.Value);
        Assert.True(box.imgMoney.Node.IsShown);
        Pass(Read);
        box.ClickOK();
        Assert.Equal(["bought"], heard);
    }

    [Fact]
    public void A_cost_without_a_currency_shows_no_sign_of_the_one_before()
    {
        box.ShowUseMoney("Buy it?", RewardType.Money, 10, null);
        box.ClickCancel();
        // The cast chooses the overload that takes a picture. Its null must hide the sign that the
        // first question has shown.
        box.ShowUseMoney("Use them?", (Sprite?)null, 3, null);
        Assert.Equal("3", box.txtMoneyCount.Value);
        Assert.False(box.imgMoney.Node.IsShown);
    }

    [Fact]
    public void A_notice_after_a_question_shows_no_cost()
    {
        box.ShowUseMoney("Buy it?", RewardType.Money, 10, null);
        box.ClickCancel();
        box.Show("Done.", null);
        // The box is reused, so each kind of message has to clear what another kind has switched
        // on.
        Assert.False(box.objMoney.IsShown);
    }

    [Theory]
    [InlineData(null, "OK")]
    [InlineData("", "")]
    [InlineData("SM_Btn_Save", "Save")]
    public void The_button_that_pays_may_have_words_of_its_own_or_none(string? key, string words)
    {
        box.ShowUseMoney("Buy it?", RewardType.Money, 10, null, key);
        // Null means the usual word and an empty key means none, but the button itself is shown in
        // both cases.
        Assert.Equal(["Cancel", words], Buttons);
    }

    /// <summary>
    /// No callback is given for a refusal, so keeping the account leaves heard empty.
    /// </summary>
    void AskToDelete() => box.ShowDelete("Delete your account?", Hear("deleted"), "SM_Btn_Delete");

    [Fact]
    public void Only_the_button_that_says_delete_deletes()
    {
        AskToDelete();
        Assert.Equal(["Cancel", "Delete"], Buttons);
        Pass(Read);
        ScreenTest.Tap(box.btnKeep.Node);
        Assert.False(box.IsOpen);
        Assert.Empty(heard);
        AskToDelete();
        Pass(Read);
        ScreenTest.Tap(box.btnDelete.Node);
        Assert.False(box.IsOpen);
        Assert.Equal(["deleted"], heard);
    }

    [Fact]
    public void A_press_beside_a_question_does_not_answer_it()
    {
        AskToDelete();
        // A press beside the box must leave the question open, since closing it would count as an
        // answer.
        box.ClickLockPlane();
        Assert.True(box.IsOpen);
        Assert.Empty(heard);
    }

    [Fact]
    public void A_notice_after_a_question_has_its_usual_button_again()
    {
        AskToDelete();
        box.ClickCancel();
        box.Show("Done.", null);
        Assert.Equal(["OK"], Buttons);
    }

    // Behind some notices the game has to go on, such as to the login.
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    [InlineData(60)]
    public void The_back_key_agrees_to_a_notice_at_any_moment(int frames)
    {
        box.Show("Log in again.", Hear("ok"));
        Step(frames);
        Assert.True(BackKey.Press());
        Assert.False(box.IsOpen);
        Assert.Equal(["ok"], heard);
        // With the box closed nothing takes the key any more, so a second press reports false and
        // calls nothing.
        Assert.False(BackKey.Press());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(60)]
    public void The_back_key_says_no_to_a_question_at_any_moment(int frames)
    {
        // The back key must give the answer of the cancel button, whether the box has just been
        // asked to open or has long been open.
        box.ShowSelect("Sell it?", Hear("ok"), Hear("no"), "");
        Step(frames);
        Assert.True(BackKey.Press());
        Assert.False(box.IsOpen);
        Assert.Equal(["no"], heard);
    }

    [Fact]
    public void Popups_work_while_the_game_stands_still()
    {
        // The opening has to run on real time. On game time the box would stay at its first frame,
        // as in a paused battle.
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
        // After two frames the sheet is still growing, which shows that the opening does move. A
        // second later it must be at exactly 1.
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
        // The tags stay in the text as plain characters, so a player can't colour the box through
        // a name.
        Assert.Equal($"Remove {Name}?", box.txt.Value);
        Step(30);
        // The unbroken tags make the line long, and it still has to keep within this width.
        Assert.True(box.txt.Rect.Width <= 560);
    }
}
