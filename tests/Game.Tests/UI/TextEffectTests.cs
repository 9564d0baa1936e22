/*
 * Runs typed texts and counting numbers frame by frame and checks them halfway, at their end and
 * when they are cut short. The callbacks raise ends, which tells an effect that ran out, and
 * reports it, from one that was skipped or replaced, which must stay silent. xUnit makes a new
 * instance for each test, so the count starts at 0.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Texts that are typed and numbers that count.</summary>
public sealed class TextEffectTests : ScreenTest
{
    // The number of shown letters that stands for the whole text.
    const int All = -1;

    int ends;

    UITextTypingEffect MakeTyping() =>
        Make<UITextTypingEffect>(
            """<UITextTypingEffect size="300,50"><Text name="DialogText" anchor="fill"/></UITextTypingEffect>"""
        );

    [Fact]
    public void A_text_is_typed_to_its_end()
    {
        var typing = MakeTyping();
        typing.StartTypingAction("Tern", () => ends++, 0.1f);
        // At 64 frames a second this is 0.125 s. With 0.1 s for each letter some of the four are
        // shown, but not all. The 30 frames that follow lead past the 0.4 s of the whole word.
        Step(8);
        Assert.InRange(typing.DialogText.Shown, 1, 3);
        Assert.True(typing.IsAction);
        Step(30);
        Assert.Equal(All, typing.DialogText.Shown);
        Assert.False(typing.IsAction);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void A_text_that_is_skipped_is_whole_and_tells_of_no_end()
    {
        var typing = MakeTyping();
        typing.StartTypingAction("Adze", () => ends++, 0.1f);
        Step();
        typing.SkipTyping();
        Assert.Equal(All, typing.DialogText.Shown);
        Step(60);
        Assert.Equal(All, typing.DialogText.Shown);
        // The 60 frames would be enough to type the word, so a typing that went on after the skip
        // would show up here.
        Assert.Equal(0, ends);
    }

    [Fact]
    public void An_empty_text_ends_at_once()
    {
        var typing = MakeTyping();
        typing.StartTypingAction("", () => ends++);
        Step(2);
        Assert.False(typing.IsAction);
        // Having nothing to type still counts as reaching the end, so the callback comes, unlike
        // after a skip.
        Assert.Equal(1, ends);
    }

    [Fact]
    public void A_text_is_whole_when_it_is_hidden_while_it_is_typed()
    {
        var typing = MakeTyping();
        typing.StartTypingAction("Tern");
        // Hiding completes the text at once, without a frame in between. Otherwise it would come
        // back half typed.
        typing.SetActive(false);
        Assert.Equal(All, typing.DialogText.Shown);
        Assert.False(typing.IsAction);
    }

    [Fact]
    public void A_hidden_text_is_not_typed_but_whole()
    {
        var typing = MakeTyping();
        typing.SetActive(false);
        typing.StartTypingAction("Adze");
        Assert.Equal(All, typing.DialogText.Shown);
        Assert.False(typing.IsAction);
    }

    [Fact]
    public void A_new_count_takes_over_from_one_that_still_runs()
    {
        var text = new Node("text", Canvas).Add<Text>();
        // The target is larger than an int can hold, so the count has to work with long values.
        text.CountTo(0, 2_000_000_000_000, 1, done: () => ends++);
        Step(32);
        Assert.NotEqual("2,000,000,000,000", text.Value);
        text.CountTo(50, 10, 0.5f, static it => $"{it}%", () => ends++);
        // 70 frames are more than the second the first count needed. Had it gone on, it would have
        // overwritten the text and raised ends to 2.
        Step(70);
        Assert.Equal("10%", text.Value);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void A_count_without_time_is_at_its_end_at_once()
    {
        var text = new Node("text", Canvas).Add<Text>();
        // No frame is run after this, so a duration of 0 has to set the final number within the
        // call.
        text.CountTo(10, 99, 0);
        Assert.Equal("99", text.Value);
    }
}
