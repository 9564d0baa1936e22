namespace Vimra.Engine.Tests;

/// <summary>Fields in which players type, also with an input method.</summary>
public class InputFieldTests : CanvasTest
{
    InputField MakeField(float y = 0, float height = 40)
    {
        var field = Widget<Image>(canvas, 0, y, 200, height).Node.Add<InputField>();
        field.Label = Widget<Text>(field, 0, 0, 200, height);
        return field;
    }

    static void Type(string text) => Input.Push(new(InputKind.Text, Text: text));

    static void Press(Key key) => Input.Push(new(InputKind.KeyDown, Key: key));

    /// <summary>Presses keys while the first one is held, all in one frame.</summary>
    static void Hold(Key held, params Key[] others)
    {
        Press(held);
        foreach (var key in others)
            Press(key);
        Input.Push(new(InputKind.KeyUp, Key: held));
        Step();
    }

    [Fact]
    public void A_field_tells_submitted_ended_and_left_in_this_order_before_the_next_gains_the_focus()
    {
        var log = new List<string>();
        InputField Field(string name, float y)
        {
            var field = MakeField(y);
            field.Change.Add(it => log.Add($"{name}={it}"));
            field.Submit.Add(_ => log.Add($"{name} submitted"));
            field.EditEnd.Add(_ => log.Add($"{name} ended"));
            field.FocusLost.Add(() => log.Add($"{name} left"));
            field.FocusGained.Add(() => log.Add($"{name} gained"));
            return field;
        }
        var a = Field("a", 0);
        a.Limit = 3;
        Field("b", 100);
        Tap(0, 0);
        Input.Push(new(InputKind.Text, Text: "한"));
        Input.Push(new(InputKind.Text, Text: "xyz"));
        Input.Push(new(InputKind.KeyDown, Key: Key.Backspace));
        Input.Push(new(InputKind.KeyDown, Key: Key.Enter));
        Step();
        Assert.Equal(["a gained", "a=한", "a=한xy", "a=한x", "a submitted", "a ended", "a left"], log);
        log.Clear();
        Tap(0, 0);
        Tap(0, 100);
        Assert.Equal(["a gained", "a ended", "a left", "b gained"], log);
        log.Clear();
        a.Value = "new";
        a.SetQuietly("old");
        Assert.Equal(["a=new"], log);
    }

    [Fact]
    public void Typing_happens_at_the_cursor_which_a_press_puts_between_letters()
    {
        var field = MakeField();
        field.Value = "ab😀cd";
        field.Focus();
        Press(Key.Left);
        Press(Key.Left);
        Press(Key.Backspace);
        Type("+");
        Step();
        Assert.Equal("ab+cd", field.Value);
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
        Hold(Key.End);
        Hold(Key.LeftCtrl, Key.A);
        Type("new");
        Step();
        Assert.Equal("new", field.Value);
        // On Windows a Polish ą comes with control and alt.
        Input.Push(new(InputKind.KeyDown, Key: Key.LeftCtrl));
        Input.Push(new(InputKind.KeyDown, Key: Key.RightAlt));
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
        Type("a😀b");
        Step();
        Type("c");
        Type("d");
        Step();
        Assert.Equal("acnew", field.Value);
        // The cursor is after the second sign, which would be in the midst of this smiley.
        field.Value = "a😀b";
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
        Hold(Key.End);
        Device.Clipboard = "kept";
        Hold(Key.LeftCtrl, Key.C, Key.X);
        Assert.Equal(("kept", "text"), (Device.Clipboard, field.Value));
    }

    [Fact]
    public void Escape_leaves_the_field_and_not_its_screen()
    {
        var field = MakeField();
        field.Focus();
        bool isClosed = false;
        bool Close() => isClosed = true;
        BackKey.Add(0, Close);
        Hold(Key.Escape);
        BackKey.Remove(Close);
        Assert.Equal((false, false), (field.HasFocus, isClosed));
    }

    [Fact]
    public void Selected_text_is_copied_cut_and_typed_over()
    {
        var field = MakeField();
        field.Value = "one two";
        field.Focus();
        Hold(Key.End);
        Hold(Key.LeftShift, Key.Left, Key.Left, Key.Left);
        Hold(Key.LeftCtrl, Key.C);
        Assert.Equal(("two", "one two"), (Device.Clipboard, field.Value));
        Hold(Key.LeftCtrl, Key.X);
        Assert.Equal(("two", "one "), (Device.Clipboard, field.Value));
        Hold(Key.Home);
        Hold(Key.LeftCtrl, Key.V);
        Assert.Equal("twoone ", field.Value);
        Hold(Key.Delete);
        Hold(Key.LeftShift, Key.End);
        Type("!");
        Step();
        Assert.Equal("two!", field.Value);
        // The field has one line.
        Device.Clipboard = "a\nb";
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
        Assert.Equal((1, 1, false), (text.layout.Lines.Count, text.fitScale, text.layout.IsCut));
        Assert.InRange(text.PlaceOf(field.Value.Length).X, 0, 100);
        field.Leave();
        CanvasPainter.Rebuild();
        Assert.True(text.layout.IsCut);
    }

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
        foreach (char letter in typed)
            Input.Push(new(InputKind.Text, Text: $"{letter}"));
        Step();
        Assert.Equal(value, field.Value);
    }

    [Theory]
    // A word is a frame: "하…" are unfinished letters, "…" ends them, and "+" joins what comes in one frame.
    [InlineData("하… 한…", "old", "한")]
    [InlineData("한… …+한+ㄱ…", "한", "한ㄱ")]
    [InlineData("하… Enter Backspace Left", "old", "하")]
    [InlineData("하… …+한+Enter", "한", "한", false)]
    [InlineData("하… Escape+…+하", "하", "하")]
    [InlineData("하… Escape+… Escape", "old", "old", false)]
    [InlineData("하… elsewhere", "하", "하", false)]
    [InlineData("하… away", "하", "하")]
    [InlineData("하… away 하", "하", "하")]
    [InlineData("하… away 하… …+하", "하하", "하하")]
    [InlineData("하… away Backspace", "", "")]
    [InlineData("가나다 라…", "가나다", "가나다")]
    public void Keys_belong_to_an_input_method_until_its_letters_are_finished_and_none_is_lost(
        string frames,
        string value,
        string seen,
        bool hasFocus = true
    )
    {
        var field = MakeField();
        field.Limit = 3;
        field.Value = "old";
        field.Focus();
        foreach (string frame in frames.Split(' '))
        {
            foreach (string it in frame.Split('+'))
                if (it == "elsewhere")
                    Push(InputKind.Down, 0, 300);
                else if (it == "away")
                    Input.Push(new(InputKind.FocusLost));
                else if (Enum.TryParse(it, out Key key))
                    Input.Push(new(InputKind.KeyDown, Key: key));
                else if (it.EndsWith('…'))
                    Input.Push(new(InputKind.Editing, Text: it[..^1]));
                else
                    Input.Push(new(InputKind.Text, Text: it));
            Step();
        }
        Assert.Equal((value, seen, hasFocus), (field.Value, field.Label.Value, field.HasFocus));
    }
}
