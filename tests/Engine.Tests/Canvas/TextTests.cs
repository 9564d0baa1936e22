using System.Numerics;

namespace Vimra.Engine.Tests;

public class TextTests : CanvasTest
{
    Text Label(string value, float width = 200, float height = 40)
    {
        var text = Widget<Text>(canvas, 0, 0, width, height);
        text.Value = value;
        return text;
    }

    [Fact]
    public void Sizes_are_right_at_once_also_hidden_and_with_marks()
    {
        var text = Label("Hangar");
        text.SetActive(false);
        float width = text.PreferredWidth;
        Assert.InRange(width, 55, 75);
        text.FontSize = 40;
        Assert.Equal(width * 2, text.PreferredWidth, 1);
        text.Value = "<size=20><b></b>Han<color=#FF0000>gar</color></size>";
        Assert.True(text.PreferredWidth > width * 3);
        text.HasMarks = true;
        Assert.Equal(width, text.PreferredWidth, 1);
        text.Value = "<size=20>Hangar</size>Hangar";
        Assert.Equal(width * 3, text.PreferredWidth, 1);
        text.Value = Markup.Plain("<b>");
        Assert.True(text.PreferredWidth > 40);
    }

    [Fact]
    public void Lines_break_at_words_and_give_the_height()
    {
        var text = Label("one two three", 60);
        text.TooLong = TooLong.Grows;
        Assert.Equal(3 * 20 * 1.4f, text.PreferredHeight, 2);
        Assert.Equal(20 * 1.4f, text.HeightIn(500), 2);
        text.Value = "a\nb";
        Assert.Equal(2 * 20 * 1.4f, text.PreferredHeight, 2);
        text.Value = "unbreakable";
        Assert.True(text.PreferredHeight > 20 * 1.4f);
    }

    [Theory]
    [InlineData("한글 격납고")]
    [InlineData("格納庫へ ようこそ")]
    [InlineData("Zoë ▲▼")]
    public void Other_scripts_have_letters(string value)
    {
        var layout = new TextLayout();
        layout.Set(value, 20, FontWeight.Regular, false);
        Assert.All(layout.Glyphs, it => Assert.True(it.Glyph.Id != 0));
    }

    [Theory]
    [InlineData(
        "\u1100\u1167\u11A8\u1102\u1161\u11B8\u1100\u1169\u1105\u1169 \u1100\u1161\u110C\u1161",
        "격납고로 가자"
    )]
    [InlineData("가\u11A8", "각")]
    [InlineData("각\u11A8", "각\u11A8")]
    [InlineData("\u1100 \u1161\u1100", "\u1100 \u1161\u1100")]
    public void Korean_in_single_letters_is_put_together(string letters, string text)
    {
        var label = Label(letters);
        Assert.Equal(text, label.Value);
        var field = Widget<Image>(canvas, 0, 0, 200, 40).Node.Add<InputField>();
        (field.Limit, field.Value) = (text.Length, letters);
        Assert.Equal(text, field.Value);
    }

    // The first value is the number of full-width characters that fit.
    [Theory]
    [InlineData(5, "格納庫へどうぞ。", "格納庫へど|うぞ。")]
    [InlineData(7, "格納庫へどうぞ。", "格納庫へどう|ぞ。")]
    [InlineData(3, "声は「はい」だ", "声は|「は|い」だ")]
    [InlineData(4, "新型のVimraだ", "新型の|Vimraだ")]
    [InlineData(9, "見ておくのは三つ。勝手に回るわ。", "見ておくのは三つ。|勝手に回るわ。")]
    [InlineData(12, "ここで強くなる。記録でレベルが上がる。", "ここで強くなる。記録で|レベルが上がる。")]
    [InlineData(11, "今日は私が呼び戻してあげる。", "今日は私が|呼び戻してあげる。")]
    [InlineData(7, "当たった敵が10秒のあいだ燃える。", "当たった敵が|10秒のあいだ|燃える。")]
    [InlineData(10, "ショップはレベル2で開放", "ショップは|レベル2で開放")]
    [InlineData(4, "격납고로 가자", "격납고로 |가자")]
    [InlineData(9, "비행이 끝나면 꼭 들러 봐.", "비행이 끝나면 꼭 |들러 봐.")]
    [InlineData(4, "an old gate", "an old |gate")]
    public void Lines_part_where_their_script_allows_it(int room, string text, string lines)
    {
        var layout = new TextLayout();
        layout.Set(text, 20, FontWeight.Regular, false, room * 20 + 1);
        var parts = layout.Glyphs.GroupBy(static it => it.Line, static it => it.After).ToArray();
        var starts = parts.Select(static it => it.First() - 1).Append(text.Length).ToArray();
        Assert.Equal(lines, string.Join('|', starts.Zip(starts[1..], (a, b) => text[a..b])));
    }

    [Fact]
    public void A_running_text_is_the_same_as_one_that_is_set()
    {
        var text = Label("1234567");
        float width = Label("12:07").PreferredWidth;
        for (int second = 5; second < 8; second++)
            text.Write($"{12}:{second:D2}");
        Assert.Equal(width, text.PreferredWidth);
        var copy = text.Node.Copy().Get<Text>()!;
        text.Write($"{8}");
        Assert.Equal(("12:07", "8"), (copy.Value, text.Value));
        text.Value = "";
        Assert.Equal(0, text.PreferredWidth);
    }

    [Fact]
    public void Running_digits_all_take_the_same_room()
    {
        var text = Label("1111");
        Assert.NotEqual(Label("0000").PreferredWidth, text.PreferredWidth);
        text.HasEvenDigits = true;
        float width = text.PreferredWidth;
        text.Value = "0000";
        Assert.Equal(width, text.PreferredWidth, 3);
    }

    [Fact]
    public void A_field_tells_submitted_ended_and_left_in_this_order_before_the_next_gains_the_focus()
    {
        var log = new List<string>();
        InputField Field(string name, float y)
        {
            var field = Widget<Image>(canvas, 0, y, 200, 40, name).Node.Add<InputField>();
            field.Label = Widget<Text>(field, 0, 0, 200, 40);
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
        InputField.Focused?.Leave();
    }

    [Fact]
    public void Typing_happens_at_the_cursor_which_a_press_puts_between_letters()
    {
        var field = Widget<Image>(canvas, 0, 0, 200, 40).Node.Add<InputField>();
        field.Label = Widget<Text>(field, 0, 0, 200, 40);
        field.Value = "ab😀cd";
        void Press(Key key) => Input.Push(new(InputKind.KeyDown, Key: key));
        void Type(string text) => Input.Push(new(InputKind.Text, Text: text));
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
        Input.Push(new(InputKind.KeyDown, Key: Key.LeftCtrl));
        Press(Key.A);
        Input.Push(new(InputKind.KeyUp, Key: Key.LeftCtrl));
        Step();
        Type("new");
        Step();
        Assert.Equal("new", field.Value);
        // On Windows a Polish ą comes with both.
        Input.Push(new(InputKind.KeyDown, Key: Key.LeftCtrl));
        Input.Push(new(InputKind.KeyDown, Key: Key.RightAlt));
        Press(Key.A);
        Type("ą");
        Input.Push(new(InputKind.KeyUp, Key: Key.LeftCtrl));
        Input.Push(new(InputKind.KeyUp, Key: Key.RightAlt));
        Step();
        Assert.Equal("newą", field.Value);
        Press(Key.Backspace);
        field.Limit = 5;
        Press(Key.Home);
        Type("a😀b");
        Step();
        Type("c");
        Type("d");
        Step();
        Assert.Equal("acnew", field.Value);
        field.Value = "a😀b";
        Type("-");
        Step();
        Assert.Equal("a-😀b", field.Value);

        // With nothing selected there is nothing to copy.
        Device.Clipboard = "kept";
        Input.Push(new(InputKind.KeyDown, Key: Key.LeftCtrl));
        Press(Key.C);
        Press(Key.X);
        Input.Push(new(InputKind.KeyUp, Key: Key.LeftCtrl));
        Step();
        Assert.Equal(("kept", "a-😀b"), (Device.Clipboard, field.Value));

        bool Closes() => throw new InvalidOperationException("The screen closed.");
        BackKey.Add(0, Closes);
        Press(Key.Escape);
        Input.Push(new(InputKind.KeyUp, Key: Key.Escape));
        Step();
        Assert.False(field.HasFocus);
        BackKey.Remove(Closes);
    }

    [Fact]
    public void What_is_selected_is_copied_cut_and_typed_over()
    {
        var field = Widget<Image>(canvas, 0, 0, 200, 40).Node.Add<InputField>();
        field.Label = Widget<Text>(field, 0, 0, 200, 40);
        field.Value = "one two";
        field.Focus();
        Press(Key.End);
        Press(Key.LeftShift, Key.Left, Key.Left, Key.Left);
        Press(Key.LeftCtrl, Key.C);
        Assert.Equal(("two", "one two"), (Device.Clipboard, field.Value));
        Press(Key.LeftCtrl, Key.X);
        Assert.Equal(("two", "one "), (Device.Clipboard, field.Value));
        Press(Key.Home);
        Press(Key.LeftCtrl, Key.V);
        Assert.Equal("twoone ", field.Value);
        Press(Key.Delete);
        Press(Key.LeftShift, Key.End);
        Input.Push(new(InputKind.Text, Text: "!"));
        Step();
        Assert.Equal("two!", field.Value);
        // The field has one line.
        Device.Clipboard = "a\nb";
        Press(Key.LeftCtrl, Key.A, Key.V);
        Assert.Equal("a b", field.Value);
        field.Leave();

        static void Press(Key held, params Key[] keys)
        {
            Input.Push(new(InputKind.KeyDown, Key: held));
            foreach (var key in keys)
                Input.Push(new(InputKind.KeyDown, Key: key));
            Input.Push(new(InputKind.KeyUp, Key: held));
            Step();
        }
    }

    [Fact]
    public void The_end_of_a_long_line_stays_in_sight_while_it_is_typed()
    {
        var field = Widget<Image>(canvas, 0, 0, 200, 72).Node.Add<InputField>();
        field.Label = Widget<Text>(field, 0, 0, 200, 72);
        field.Focus();
        Input.Push(new(InputKind.Text, Text: string.Concat(Enumerable.Repeat("오늘 밤 같이 ", 9))));
        Step();
        CanvasPainter.Rebuild();
        var text = field.Label;
        Assert.Equal((1, 1, false), (text.layout.Lines.Count, text.shrunk, text.layout.IsCut));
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
        var field = Widget<Image>(canvas, 0, 0, 200, 40).Node.Add<InputField>();
        field.Label = Widget<Text>(field, 0, 0, 200, 40);
        field.Content = content;
        field.Focus();
        foreach (char letter in typed)
            Input.Push(new(InputKind.Text, Text: $"{letter}"));
        Step();
        Assert.Equal(value, field.Value);
        field.Leave();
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
        var field = Widget<Image>(canvas, 0, 0, 200, 40).Node.Add<InputField>();
        field.Label = Widget<Text>(field, 0, 0, 200, 40);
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
        field.Leave();
        Push(InputKind.Up, 0, 300);
        Input.Push(new(InputKind.FocusLost));
        Step();
    }

    [Fact]
    public void A_text_that_is_too_long_shrinks_then_breaks_then_ends_with_dots()
    {
        var text = Label("Continue without saving", 240, 30);
        string Seen()
        {
            CanvasPainter.Rebuild();
            return $"{text.layout.Lines.Count} {text.shrunk:0.00} {(text.layout.IsCut ? "cut" : "whole")}";
        }
        Assert.Equal("1 1.00 whole", Seen());
        text.Rect.Width = text.PreferredWidth * 0.9f;
        Assert.Equal("1 0.90 whole", Seen());
        text.Rect.Size = new(text.PreferredWidth * 0.6f, 60);
        Assert.Equal("2 0.85 whole", Seen());
        text.Rect.Height = 30;
        Assert.Equal("1 0.85 cut", Seen());

        // A number is never parted, nor cut.
        text.Value = "100.00M";
        text.Rect.Size = new(text.PreferredWidth * 0.8f, 60);
        Assert.Equal("1 0.80 whole", Seen());
        text.Rect.Width = text.PreferredWidth * 0.4f;
        Assert.Equal("1 0.40 whole", Seen());

        // Nor is a Japanese name, which has no spaces.
        text.Value = "フルマカモメ";
        text.Rect.Size = new(text.PreferredWidth * 0.8f, 30);
        Assert.Equal("1 0.80 whole", Seen());

        // Korean lines stand further apart, but find room where Latin ones do.
        text.TooLong = TooLong.Wraps;
        text.Value = "경계선에 닿았습니다.\n누군가는 뽑아야 합니다.";
        text.Rect.Size = new(400, 56);
        Assert.Equal("2 1.00 whole", Seen());
    }

    [Theory]
    [InlineData(10, 10, true)]
    [InlineData(10, 300, false)]
    [InlineData(300, 300, false)]
    [InlineData(300, 2000, false)]
    public void The_longest_texts_of_a_line_give_way(int first, int second, bool isWhole)
    {
        var line = Widget<Image>(canvas, 0, 0, 400, 40);
        var stack = Widget<Stack>(line, 0, 0, 10, 40);
        (stack.Horizontal, stack.FitsTexts, stack.Inset, stack.Gap) = (true, true, 20, 10);
        Text[] texts = [Widget<Text>(stack, 0, 0, 10, 40), Widget<Text>(stack, 0, 0, 10, 40)];
        texts[0].Value = new string('o', first);
        Widget<Image>(stack, 0, 0, 30, 30);
        texts[1].Value = new string('o', second);
        stack.LayOut();
        if (isWhole)
            Assert.All(texts, static it => Assert.Equal(it.PreferredWidth, it.Rect.Width));
        else
            Assert.InRange(stack.Rect.Width, 355, 360);
        Assert.Equal(first == 10, texts[0].PreferredWidth == texts[0].Rect.Width);
    }

    [Fact]
    public void A_stack_places_its_children_and_grows_with_them()
    {
        var stack = Widget<Stack>(canvas, 0, 0, 100, 10);
        stack.Gap = 5;
        var first = Widget<Image>(stack, 0, 0, 100, 20);
        var second = Widget<Image>(stack, 0, 0, 100, 30);
        stack.LayOut();
        Assert.Equal(55, stack.Rect.Height);
        Assert.Equal(35, first.Node.Position.Y - second.Node.Position.Y - 5 + 10, 3);
        first.SetActive(false);
        stack.LayOut();
        Assert.Equal(new Vector2(100, 30), stack.Rect.Size);

        stack.Columns = 2;
        first.SetActive(true);
        var third = Widget<Image>(stack, 0, 0, 100, 20);
        stack.LayOut();
        Assert.Equal(55, stack.Rect.Height);
        Assert.Equal(105, second.Node.Position.X - first.Node.Position.X, 3);
        Assert.Equal(35, first.Node.Position.Y - third.Node.Position.Y, 3);
    }
}
