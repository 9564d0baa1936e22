using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>The size, the lines and the letters of texts.</summary>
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
    public void A_text_that_is_too_long_shrinks_then_breaks_then_ends_with_dots()
    {
        var text = Label("Continue without saving", 240, 30);
        string Seen()
        {
            CanvasPainter.Rebuild();
            return $"{text.layout.Lines.Count} {text.fitScale:0.00} {(text.layout.IsCut ? "cut" : "whole")}";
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
}
