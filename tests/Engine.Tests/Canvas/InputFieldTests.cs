/*
 * Drives fields through queued keys, text and taps, and checks their value, their events, the
 * clipboard and the layout of their label. A test focuses a field, pushes input and steps a frame
 * before it looks at the result; Hold and Tap step by themselves. Focus selects the old text, so
 * tests that need a bare cursor press End or Home first.
 */
namespace Vimra.Engine.Tests;

/// <summary>What keys and presses do in a field.</summary>
public sealed class InputFieldTests : InputFieldTest
{
    /// <summary>Presses keys while the first one is held, all in one frame.</summary>
    static void Hold(Key held, params Key[] others)
    {
        // The order in the queue matters: the other keys must arrive between the KeyDown and the
        // KeyUp of the held one. Without others this is a plain press and release.
        Press(held);
        foreach (var key in others)
            Press(key);
        Input.Push(new(InputKind.KeyUp, Key: held));
        Step();
    }

    readonly List<string> log = [];

    /// <summary>Makes a field that notes all its news.</summary>
    InputField MakeNotedField(string name, float y)
    {
        var field = MakeField(y);
        field.Change.Add(it => log.Add($"{name}={it}"));
        field.Submit.Add(_ => log.Add($"{name} submitted"));
        field.EditEnd.Add(_ => log.Add($"{name} ended"));
        field.FocusLost.Add(() => log.Add($"{name} left"));
        field.FocusGained.Add(() => log.Add($"{name} gained"));
        return field;
    }

    [Fact]
    public void A_field_tells_each_change_and_then_submitted_ended_and_left()
    {
        // The limit of 3 leaves room for two letters after the Korean one, so z is dropped and
        // Backspace then takes y. All this input is handled in order within a single frame.
        MakeNotedField("a", 0).Limit = 3;
        Tap(0, 0);
        Type("한");
        Type("xyz");
        Press(Key.Backspace);
        Press(Key.Enter);
        Step();
        Assert.Equal(["a gained", "a=한", "a=한xy", "a=한x", "a submitted", "a ended", "a left"], log);
    }

    [Fact]
    public void A_field_is_left_before_the_next_one_gains_the_focus()
    {
        MakeNotedField("a", 0);
        MakeNotedField("b", 100);
        Tap(0, 0);
        // The second tap lies outside the first field, which reaches only from -20 to 20. Leaving
        // this way ends the edit but submits nothing.
        Tap(0, 100);
        Assert.Equal(["a gained", "a ended", "a left", "b gained"], log);
    }

    [Fact]
    public void A_value_set_by_code_is_told_unless_it_is_set_quietly()
    {
        var field = MakeNotedField("a", 0);
        field.Value = "new";
        field.SetQuietly("old");
        Assert.Equal(["a=new"], log);
    }

    [Fact]
    public void Typing_happens_at_the_cursor_which_a_press_puts_between_letters()
    {
        var field = MakeField();
        field.Value = "ab😀cd";
        field.Focus();
        // Two steps from the end pass d and c. Backspace then removes the smiley as one sign,
        // though it takes two chars in the string.
        Press(Key.Left);
        Press(Key.Left);
        Press(Key.Backspace);
        Type("+");
        Step();
        Assert.Equal("ab+cd", field.Value);
        // The field reaches from -100 to 100, so these taps land just inside its edges, before the
        // first letter and after the last.
        Tap(-99, 0);
        Type("<");
        Step();
        Tap(99, 0);
        Type(">");
        Step();
        Assert.Equal("<ab+cd>", field.Value);
    }

    [Fact]
    public void Control_and_A_select_the_whole_text_but_not_where_they_write_a_letter()
    {
        var field = MakeField();
        field.Value = "old";
        field.Focus();
        // End drops the selection that Focus has made. Otherwise the new text would replace the
        // old one even if control and A did nothing.
        Hold(Key.End);
        Hold(Key.LeftCtrl, Key.A);
        Type("new");
        Step();
        Assert.Equal("new", field.Value);
        // On Windows a Polish ą comes with control and alt.
        Input.Push(new(InputKind.KeyDown, Key: Key.LeftCtrl));
        Input.Push(new(InputKind.KeyDown, Key: Key.RightAlt));
        // If this selected the text, the next letter would replace "new" and not follow it.
        Press(Key.A);
        Type("ą");
        Input.Push(new(InputKind.KeyUp, Key: Key.LeftCtrl));
        Input.Push(new(InputKind.KeyUp, Key: Key.RightAlt));
        Step();
        Assert.Equal("newą", field.Value);
    }

    [Fact]
    public void Letters_beyond_the_limit_are_left_out_and_none_is_parted()
    {
        var field = MakeField();
        field.Value = "new";
        field.Focus();
        field.Limit = 5;
        Press(Key.Home);
        // Two chars are free. The letter a takes one, the smiley needs two and is left out whole,
        // and b after it is dropped as well. That leaves room for c, but not for d.
        Type("a😀b");
        Step();
        Type("c");
        Type("d");
        Step();
        Assert.Equal("acnew", field.Value);
        // The cursor is after the second sign, which would be in the midst of this smiley.
        field.Value = "a😀b";
        // The cursor moves back from 2 to 1, before the smiley. The value has four chars, so the
        // dash just fits the limit of 5.
        Type("-");
        Step();
        Assert.Equal("a-😀b", field.Value);
    }

    [Fact]
    public void Nothing_is_copied_or_cut_without_a_selection()
    {
        var field = MakeField();
        field.Value = "text";
        field.Focus();
        // Focus has selected the text, so End must clear the selection before copying is tried.
        Hold(Key.End);
        Device.Clipboard = "kept";
        Hold(Key.LeftCtrl, Key.C, Key.X);
        Assert.Equal("kept", Device.Clipboard);
        Assert.Equal("text", field.Value);
    }

    [Fact]
    public void Escape_leaves_the_field_and_not_its_screen()
    {
        var field = MakeField();
        field.Focus();
        bool isClosed = false;
        // The assignment also returns true, by which a taker claims the back key.
        bool Close() => isClosed = true;
        BackKey.Add(0, Close);
        Hold(Key.Escape);
        // Removed before the assertions, so that a failing one can't leave it registered for later
        // tests.
        BackKey.Remove(Close);
        Assert.False(field.HasFocus);
        Assert.False(isClosed);
    }

    [Fact]
    public void Selected_text_is_copied_cut_and_typed_over()
    {
        var field = MakeField();
        field.Value = "one two";
        field.Focus();
        Hold(Key.End);
        // Three steps left from the end, with shift held, select "two".
        Hold(Key.LeftShift, Key.Left, Key.Left, Key.Left);
        Hold(Key.LeftCtrl, Key.C);
        Assert.Equal("two", Device.Clipboard);
        Assert.Equal("one two", field.Value);
        Hold(Key.LeftCtrl, Key.X);
        Assert.Equal("two", Device.Clipboard);
        Assert.Equal("one ", field.Value);
        Hold(Key.Home);
        Hold(Key.LeftCtrl, Key.V);
        Assert.Equal("twoone ", field.Value);
        // The cursor stands after the pasted "two", so Delete takes the o of "one". Shift and End
        // then select "ne ", which the exclamation mark replaces.
        Hold(Key.Delete);
        Hold(Key.LeftShift, Key.End);
        Type("!");
        Step();
        Assert.Equal("two!", field.Value);
        // The field has one line.
        Device.Clipboard = "a\nb";
        // The paste replaces the whole text, and the line break becomes a space.
        Hold(Key.LeftCtrl, Key.A, Key.V);
        Assert.Equal("a b", field.Value);
    }

    [Fact]
    public void The_end_of_a_long_line_stays_in_sight_while_it_is_typed()
    {
        var field = MakeField(height: 72);
        field.Focus();
        Input.Push(new(InputKind.Text, Text: string.Concat(Enumerable.Repeat("오늘 밤 같이 ", 9))));
        Step();
        CanvasPainter.Rebuild();
        var text = field.Label;
        // The text must scroll sideways: it may not wrap, shrink or be cut to fit. Its end has to
        // lie in the right half of the field, from 0 to 100.
        Assert.Single(text.layout.Lines);
        Assert.Equal(1, text.fitScale);
        Assert.False(text.layout.IsCut);
        Assert.InRange(text.PlaceOf(field.Value.Length).X, 0, 100);
        field.Leave();
        CanvasPainter.Rebuild();
        // Without the focus the label shows the text from its start again and cuts off the rest.
        Assert.True(text.layout.IsCut);
    }

    /// <summary>
    /// Number fields turn wide digits and signs into plain ones and drop letters. A cell keeps
    /// both, but its comma becomes a space, hence the two spaces in the last row.
    /// </summary>
    [Theory]
    [InlineData(InputContent.WholeNumber, "１x2", "12")]
    [InlineData(InputContent.Number, "－1．５", "-1.5")]
    [InlineData(InputContent.Any, "１x, y", "１x, y")]
    [InlineData(InputContent.Cell, "１x, y", "１x  y")]
    public void Only_what_a_field_can_hold_is_typed(InputContent content, string typed, string value)
    {
        var field = MakeField();
        field.Content = content;
        field.Focus();
        // Letters come one at a time, so each is checked against what the field holds already.
        foreach (char letter in typed)
            Input.Push(new(InputKind.Text, Text: $"{letter}"));
        Step();
        Assert.Equal(value, field.Value);
    }
}
