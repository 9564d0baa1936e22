using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Texts that are typed and numbers that count.</summary>
public sealed class TextEffectTests : ScreenTest
{
    [Fact]
    public void A_text_is_typed_to_its_end_or_skipped_to_it()
    {
        var typing = Make<UITextTypingEffect>(
            """<UITextTypingEffect size="300,50"><Text name="DialogText" anchor="fill"/></UITextTypingEffect>"""
        );
        int ends = 0;
        typing.StartTypingAction("Tern", () => ends++, 0.1f);
        Step(8);
        Assert.InRange(typing.DialogText.Shown, 1, 3);
        Step(30);
        Assert.Equal(-1, typing.DialogText.Shown);
        Assert.False(typing.IsAction);
        Assert.Equal(1, ends);

        typing.StartTypingAction("Adze", () => ends++, 0.1f);
        Step();
        typing.SkipTyping();
        Step(60);
        Assert.Equal(-1, typing.DialogText.Shown);
        Assert.Equal(1, ends);
        typing.StartTypingAction("", () => ends++);
        Step(2);
        Assert.False(typing.IsAction);
        Assert.Equal(2, ends);

        // A hidden text isn't typed: it is whole when it comes back.
        typing.StartTypingAction("Tern");
        typing.SetActive(false);
        Assert.Equal(-1, typing.DialogText.Shown);
        Assert.False(typing.IsAction);
        typing.StartTypingAction("Adze");
        Assert.Equal(-1, typing.DialogText.Shown);
        Assert.False(typing.IsAction);
    }

    [Fact]
    public void A_number_counts_to_its_end_and_a_new_count_takes_over()
    {
        var text = new Node("text", Canvas).Add<Text>();
        int ends = 0;
        text.CountTo(0, 2_000_000_000_000, 1, done: () => ends++);
        Step(32);
        Assert.NotEqual("2,000,000,000,000", text.Value);
        text.CountTo(50, 10, 0.5f, static it => $"{it}%", () => ends++);
        Step(70);
        Assert.Equal("10%", text.Value);
        Assert.Equal(1, ends);
        text.CountTo(10, 99, 0);
        Assert.Equal("99", text.Value);
    }
}
