/*
 * Runs the analyser over a small class with one changing statement, and expects exactly as many
 * VIM002 faults as the case names.
 */
using Vimra.Analyzers;

namespace Vimra.Engine.Tests;

/// <summary>The rule that labels take their words from the texts.</summary>
public sealed class HardcodedTextTests
{
    /// <summary>
    /// Each piece of text with words counts by itself, so a choice between "Flagship" and "{n}
    /// left" gives 2. Signs and number formats, the lone letter "v", a key handed to Text.Strings
    /// and a plain string variable give none.
    /// </summary>
    [Theory]
    [InlineData("txt.Value = \"Log out\";", 1)]
    [InlineData("txt.Value = $\"Level {n}\";", 1)]
    [InlineData("txt.Value = n > 3 ? \"Flagship\" : $\"{n} left\";", 2)]
    [InlineData("txt.Value = n switch { 0 => \"None\", _ => \"\" } + \" ships\";", 2)]
    [InlineData("txt.Value += name ?? \"Guest\";", 1)]
    [InlineData("txt.Value = $\"{n:#,0} / {n}%\";", 0)]
    [InlineData("txt.Value = \"v\" + name;", 0)]
    [InlineData("txt.Value = Text.Strings(\"SM_Level\");", 0)]
    [InlineData("name = \"Log out\";", 0)]
    public async Task Labels_take_their_words_from_the_texts(string line, int faults) =>
        Assert.Equal(
            Enumerable.Repeat("VIM002", faults),
            await Probe.Faults(
                new HardcodedTextAnalyzer(),
                $$"""
                using Vimra.Engine;
                class Label : Component
                {
                    Text txt = new(); string? name;
                    void M(int n) { {{line}} }
                }
                """
            )
        );
}
