/*
 * Checks how texts are measured, parted into lines and fitted into their boxes. Label makes a text
 * of the usual size 20, whose preferred size can be read at once, without a frame. Script and line
 * rules are tested on a TextLayout alone. The fitting tests go through Squeeze, which sizes the
 * box and rebuilds the canvas, and then AssertDrawn, which reads the layout and the scale that
 * this rebuild left behind.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>The size, the lines and the letters of texts.</summary>
public sealed class TextTests : CanvasTest
{
    Text Label(string value, float width = 200, float height = 40)
    {
        var text = Widget<Text>(canvas, 0, 0, width, height);
        text.Value = value;
        return text;
    }

    [Fact]
    public void The_width_of_a_text_is_right_at_once_also_while_hidden()
    {
        var text = Label("Hangar");
        // Nothing is stepped or rebuilt from here on, so the width must come from the text itself
        // and follow a new font size at once.
        text.SetActive(false);
        float width = text.PreferredWidth;
        Assert.InRange(width, 55, 75);
        text.FontSize *= 2;
        Assert.Equal(width * 2, text.PreferredWidth, 1);
    }

    [Fact]
    public void Marks_are_letters_like_all_others_unless_a_text_has_marks()
    {
        float width = Label("Hangar").PreferredWidth;
        // Size 20 is the usual one, and the colour and the empty bold mark take no room. So the
        // width equals that of the bare word once marks are read, while before that their signs
        // are measured as letters.
        var text = Label("<size=20><b></b>Han<color=#FF0000>gar</color></size>");
        Assert.True(text.PreferredWidth > width * 3);
        text.HasMarks = true;
        Assert.Equal(width, text.PreferredWidth, 1);
    }

    [Fact]
    public void A_mark_changes_the_size_of_the_letters_inside_it_alone()
    {
        float width = Label("Hangar").PreferredWidth;
        // The first word is twice as large as the usual 20 and the second is not, which makes 2 +
        // 1 = 3 widths.
        var text = Label("<size=40>Hangar</size>Hangar");
        text.HasMarks = true;
        Assert.Equal(width * 3, text.PreferredWidth, 1);
    }

    [Fact]
    public void Text_of_others_is_shown_as_it_was_written_also_where_marks_are_allowed()
    {
        // Plain changes the text so that the reader of marks gives back "<b>" as letters. Without
        // it the mark would be read and the width would differ.
        var text = Label(Markup.Plain("<b>"));
        text.HasMarks = true;
        Assert.Equal(Label("<b>").PreferredWidth, text.PreferredWidth, 1);
    }

    /// <summary>
    /// The three cases part at spaces, at a line break, and inside a word that is wider than the
    /// box of 60.
    /// </summary>
    [Theory]
    [InlineData("one two three", 3)]
    [InlineData("a\nb", 2)]
    [InlineData("unbreakable", 3)]
    public void A_growing_text_is_as_high_as_its_lines_in_a_narrow_box(string value, int lines)
    {
        var text = Label(value, width: 60);
        text.TooLong = TooLong.Grows;
        Assert.Equal(lines * LineHeight, text.PreferredHeight, 2);
    }

    /// <summary>
    /// The box of 60 would part this text into three lines. HeightIn goes by the given 500 instead,
    /// where one line is enough.
    /// </summary>
    [Fact]
    public void The_height_of_a_text_can_be_asked_for_another_width() =>
        Assert.Equal(LineHeight, Label("one two three", width: 60).HeightIn(500), 2);

    // For the usual size of 20.
    const float LineHeight = 20 * 1.4f;

    [Theory]
    [InlineData("한글 격납고")]
    [InlineData("格納庫へ ようこそ")]
    [InlineData("Zoë ▲▼")]
    public void Other_scripts_have_letters(string value)
    {
        var layout = new TextLayout();
        layout.Set(value, 20, FontWeight.Regular, false);
        // Glyph 0 is what a font gives for a character that it does not have.
        Assert.All(layout.Glyphs, it => Assert.True(it.Glyph.Id != 0));
    }

    /// <summary>
    /// Letters are joined where they form a syllable: 가 and a final letter become 각. A syllable
    /// that has its final letter takes no second one, and a space between letters keeps them apart.
    /// </summary>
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
        // The limit must count the joined text: the first case has 15 letters but only 7
        // characters afterwards. Cutting before joining would lose the end.
        field.Limit = text.Length;
        field.Value = letters;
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
    [InlineData(6, "残り24日11時間", "残り24日|11時間")]
    [InlineData(9, "ベリット・ストラウド", "ベリット・|ストラウド")]
    [InlineData(4, "격납고로 가자", "격납고로 |가자")]
    [InlineData(9, "비행이 끝나면 꼭 들러 봐.", "비행이 끝나면 꼭 |들러 봐.")]
    [InlineData(4, "an old gate", "an old |gate")]
    public void Lines_part_where_their_script_allows_it(int room, string text, string lines)
    {
        var layout = new TextLayout();
        // A full-width character is 20 wide at size 20. The one unit more keeps a line that just
        // fits from being parted by rounding.
        layout.Set(text, 20, FontWeight.Regular, false, room * 20 + 1);
        var parts = layout.Glyphs.GroupBy(static it => it.Line, static it => it.After).ToArray();
        // After is the place in the text behind a glyph, so one less for the first glyph of a line
        // is where that line starts. For "an old gate" this gives 0 and 7, and with the length 11
        // the parts "an old " and "gate". A space stays at the end of its line.
        var starts = parts.Select(static it => it.First() - 1).Append(text.Length).ToArray();
        Assert.Equal(lines, string.Join('|', starts.Zip(starts[1..], (a, b) => text[a..b])));
    }

    [Fact]
    public void A_running_text_is_the_same_as_one_that_is_set()
    {
        // The text begins longer than what is written into it later, so letters left over from
        // before would show in the width.
        var text = Label("1234567");
        float width = Label("12:07").PreferredWidth;
        for (int second = 5; second < 8; second++)
            text.Write($"{12}:{second:D2}");
        Assert.Equal(width, text.PreferredWidth);
        // The copy is made while the text still shows what Write put there. It must keep 12:07
        // when the next Write changes the first text.
        var copy = text.Node.Copy().Get<Text>()!;
        text.Write($"{8}");
        Assert.Equal("12:07", copy.Value);
        Assert.Equal("8", text.Value);
        text.Value = "";
        Assert.Equal(0, text.PreferredWidth);
    }

    [Fact]
    public void Running_digits_all_take_the_same_room()
    {
        // The font gives 1 and 0 different widths, which is checked first. Otherwise the even
        // digits below would prove nothing.
        var text = Label("1111");
        Assert.NotEqual(Label("0000").PreferredWidth, text.PreferredWidth);
        text.HasEvenDigits = true;
        float width = text.PreferredWidth;
        text.Value = "0000";
        Assert.Equal(width, text.PreferredWidth, 3);
    }

    /// <summary>A text that shrinks, in a box whose size is a share of the width that the text wants.</summary>
    Text Squeeze(string value, float share, float height)
    {
        // The width wanted is read before the box is changed, so a share of 0.9 means that the
        // text fits at a scale of 0.9.
        var text = Label(value);
        text.Rect.Size = new(text.PreferredWidth * share, height);
        CanvasPainter.Rebuild();
        return text;
    }

    static void AssertDrawn(Text text, int lines, float scale, bool isCut = false)
    {
        // Layout and scale belong to the last rebuild, so CanvasPainter.Rebuild must have run
        // after the last change of the text or its box.
        Assert.Equal(lines, text.layout.Lines.Count);
        Assert.Equal(scale, text.fitScale, 2);
        Assert.Equal(isCut, text.layout.IsCut);
    }

    // The height of one line, and of two.
    const float OneLine = 30;
    const float TwoLines = 60;

    // As small as letters may become before a text breaks or is cut.
    const float Smallest = 0.85f;

    /// <summary>
    /// A scale of 0.9 is still above the smallest, so shrinking alone is enough.
    /// </summary>
    [Fact]
    public void A_text_that_is_a_little_too_long_shrinks() =>
        AssertDrawn(Squeeze("Continue without saving", share: 0.9f, OneLine), lines: 1, scale: 0.9f);

    /// <summary>
    /// The text would need 0.6, so it stops at 0.85. It then takes 0.85 / 0.6, or about 1.4 lines,
    /// and the box has room for two.
    /// </summary>
    [Fact]
    public void A_text_that_is_much_too_long_breaks_where_there_is_room() =>
        AssertDrawn(Squeeze("Continue without saving", share: 0.6f, TwoLines), lines: 2, Smallest);

    /// <summary>
    /// The same text with height for one line only has nowhere to break to, so it is cut.
    /// </summary>
    [Fact]
    public void A_text_that_is_much_too_long_ends_with_dots_in_a_single_line() =>
        AssertDrawn(Squeeze("Continue without saving", share: 0.6f, OneLine), lines: 1, Smallest, isCut: true);

    /// <summary>
    /// A number goes below the smallest scale, even to 0.4, and does so although a second line
    /// would fit: half a number would read as another one.
    /// </summary>
    [Theory]
    [InlineData("100.00M", 0.8f)]
    [InlineData("100.00M", 0.4f)]
    public void A_number_is_never_parted_or_cut(string value, float share) =>
        AssertDrawn(Squeeze(value, share, TwoLines), lines: 1, share);

    /// <summary>
    /// At 0.8 these names are below the smallest scale for other texts. They still shrink and stay
    /// in one line, also where the box has room for two.
    /// </summary>
    [Theory]
    [InlineData("フルマカモメ", OneLine)]
    [InlineData("ブーストケース券", TwoLines)]
    public void A_Japanese_name_which_has_no_spaces_is_not_cut_or_parted(string value, float height) =>
        AssertDrawn(Squeeze(value, share: 0.8f, height), lines: 1, scale: 0.8f);

    [Fact]
    public void Korean_lines_find_room_where_Latin_ones_do_though_they_stand_further_apart()
    {
        // The height of 56 is just two Latin lines of 28. Korean lines want more, but they must
        // neither shrink nor be cut for it.
        var text = Label("경계선에 닿았습니다.\n누군가는 뽑아야 합니다.", 400, 56);
        text.TooLong = TooLong.Wraps;
        CanvasPainter.Rebuild();
        AssertDrawn(text, lines: 2, scale: 1);
    }
}
