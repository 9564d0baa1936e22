/*
 * Plays an input method to a field: Compose pushes unfinished letters, Finish ends them and types
 * the result, and AssertText steps a frame before it compares value, label and focus. The value
 * and the label differ while letters are unfinished, which is why both are checked. Most tests
 * start from MakeFocusedField, where typing replaces the selected "old"; those about a letter kept
 * on leaving the window start from ComposeAndLeaveWindow.
 */
namespace Vimra.Engine.Tests;

/// <summary>Letters that come from an input method, as Korean ones do: they are put together before they are typed.</summary>
public sealed class InputMethodTests : InputFieldTest
{
    /// <summary>Makes a field for three letters that has the focus, and whose old text is selected.</summary>
    InputField MakeFocusedField()
    {
        var field = MakeField();
        field.Limit = 3;
        field.Value = "old";
        field.Focus();
        return field;
    }

    /// <summary>Shows letters that the input method hasn't finished yet; none when it ends.</summary>
    static void Compose(string letters) => Input.Push(new(InputKind.Editing, Text: letters));

    /// <summary>Ends the input method with letters, as it does in one frame.</summary>
    static void Finish(string letters)
    {
        // The empty composition must come before the text, or the letters would still count as
        // unfinished when they are typed.
        Compose("");
        Type(letters);
    }

    /// <summary>
    /// Steps first, so a test may push its last input and call this at once.
    /// </summary>
    static void AssertText(InputField field, string value, string shown, bool hasFocus = true)
    {
        Step();
        Assert.Equal(value, field.Value);
        Assert.Equal(shown, field.Label.Value);
        Assert.Equal(hasFocus, field.HasFocus);
    }

    [Fact]
    public void Unfinished_letters_are_shown_but_are_no_part_of_the_text_yet()
    {
        var field = MakeFocusedField();
        Compose("하");
        Step();
        Compose("한");
        // The unfinished letter hides the selected "old" in the label, while the value keeps it
        // until something is typed.
        AssertText(field, value: "old", shown: "한");
    }

    [Fact]
    public void The_next_letter_may_begin_in_the_frame_in_which_one_is_finished()
    {
        var field = MakeFocusedField();
        Compose("한");
        Step();
        Finish("한");
        // Both events wait in the same frame: the finished letter goes into the value, and the new
        // one is only shown behind it.
        Compose("ㄱ");
        AssertText(field, value: "한", shown: "한ㄱ");
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Backspace)]
    [InlineData(Key.Left)]
    public void Keys_belong_to_the_input_method_until_its_letters_are_finished(Key key)
    {
        var field = MakeFocusedField();
        Compose("하");
        Step();
        // If the field took the key itself, Enter would leave it, Backspace would delete the
        // selected "old", and Left would drop the selection.
        Press(key);
        AssertText(field, value: "old", shown: "하");
    }

    [Fact]
    public void Enter_after_the_last_letter_leaves_the_field()
    {
        var field = MakeFocusedField();
        Compose("하");
        Step();
        Finish("한");
        Press(Key.Enter);
        AssertText(field, value: "한", shown: "한", hasFocus: false);
    }

    [Fact]
    public void Escape_ends_only_the_input_method_which_may_keep_its_letters()
    {
        var field = MakeFocusedField();
        Compose("하");
        Step();
        // This Escape comes while letters are unfinished, so the field keeps its focus and still
        // accepts the letter that follows.
        Press(Key.Escape);
        Finish("하");
        AssertText(field, value: "하", shown: "하");
    }

    [Fact]
    public void A_second_Escape_leaves_the_field()
    {
        var field = MakeFocusedField();
        Compose("하");
        Step();
        Press(Key.Escape);
        // The input method ends without typing anything, so "old" is shown again and the next
        // Escape belongs to the field.
        Compose("");
        Step();
        Press(Key.Escape);
        AssertText(field, value: "old", shown: "old", hasFocus: false);
    }

    [Fact]
    public void Unfinished_letters_are_kept_when_the_player_presses_elsewhere()
    {
        var field = MakeFocusedField();
        Compose("하");
        Step();
        // The press lies far below or above the field's 40 units of height. Down alone is enough
        // to take the focus away; no Up follows.
        Push(InputKind.Down, 0, 300);
        AssertText(field, value: "하", shown: "하", hasFocus: false);
    }

    /// <summary>Begins a letter, and leaves the window. The field takes the letter then.</summary>
    InputField ComposeAndLeaveWindow()
    {
        var field = MakeFocusedField();
        Compose("하");
        Step();
        // Only the window loses its focus here. The field keeps its own, but makes the unfinished
        // letter part of its value.
        Input.Push(new(InputKind.FocusLost));
        AssertText(field, value: "하", shown: "하");
        return field;
    }

    [Fact]
    public void A_letter_that_was_kept_is_not_taken_again_when_the_input_method_sends_it_later()
    {
        var field = ComposeAndLeaveWindow();
        // This text comes without a new composition, so it is the kept letter arriving late and
        // must not be added twice.
        Type("하");
        AssertText(field, value: "하", shown: "하");
    }

    [Fact]
    public void The_same_letter_can_follow_one_that_was_kept()
    {
        var field = ComposeAndLeaveWindow();
        // A new composition marks the letter as a new one, so the same text is now added.
        Compose("하");
        Step();
        Finish("하");
        AssertText(field, value: "하하", shown: "하하");
    }

    [Fact]
    public void A_letter_that_was_kept_can_be_deleted()
    {
        var field = ComposeAndLeaveWindow();
        Press(Key.Backspace);
        AssertText(field, value: "", shown: "");
    }

    [Fact]
    public void A_full_field_shows_no_unfinished_letters()
    {
        var field = MakeFocusedField();
        // Three letters replace the selected "old" and reach the limit of 3, so there is no room
        // for a fourth, not even an unfinished one.
        Type("가나다");
        Step();
        Compose("라");
        AssertText(field, value: "가나다", shown: "가나다");
    }
}
