/*
 * Reads a small option table and checks the dictionary that `InitOption` makes of it: 300 in the
 * table becomes 3, and an option without a row keeps the value set in the code.
 */
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The first values of the game's options.</summary>
public sealed class OptionTableTests : GameTest
{
    readonly Dictionary<OP_KEY, float> options;

    public OptionTableTests()
    {
        // In hundredths.
        Tables["GameOption"] = """
            Code,Value
            QUICK_MOVE_COOL,300
            NOTHING,100
            IS_AUTO_Y,0
            """;
        var data = new Node("data").Add<PLAY_DATA>();
        // Reads the rows from which `InitOption` then fills `dicOption`, so it has to come first.
        data.dataOption.Init();
        data.InitOption();
        options = data.dicOption!;
    }

    [Theory]
    [InlineData(OP_KEY.QUICK_MOVE_COOL, 3)]
    [InlineData(OP_KEY.IS_AUTO_Y, 0)]
    public void Options_have_the_values_of_the_table(OP_KEY option, float value) =>
        Assert.Equal(value, options[option]);

    [Fact]
    public void An_option_that_the_table_leaves_out_has_the_value_of_the_program() =>
        Assert.Equal(200, options[OP_KEY.MOVE_MAX_X]);

    /// <summary>
    /// The count stays at `MAX`, so the row `NOTHING` has added no entry.
    /// </summary>
    [Fact]
    public void An_unknown_option_in_the_table_is_left_out() => Assert.Equal((int)OP_KEY.MAX, options.Count);
}
