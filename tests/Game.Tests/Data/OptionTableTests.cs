using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The table of options, and the values that the program has for those that it lacks.</summary>
public sealed class OptionTableTests : GameTest
{
    [Fact]
    public void Options_come_from_the_table_and_else_from_the_program()
    {
        Tables["GameOption"] = """
            Code,Value
            QUICK_MOVE_COOL,300
            NOTHING,100
            IS_AUTO_Y,0
            """;
        var data = new Node("data").Add<PLAY_DATA>();
        data.dataOption.Init();
        data.InitOption();
        Assert.Equal(3, data.dicOption![PLAY_DATA.OP_KEY.QUICK_MOVE_COOL]);
        Assert.Equal(0, data.dicOption[PLAY_DATA.OP_KEY.IS_AUTO_Y]);
        Assert.Equal(200, data.dicOption[PLAY_DATA.OP_KEY.MOVE_MAX_X]);
        Assert.Equal((int)PLAY_DATA.OP_KEY.MAX, data.dicOption.Count);
    }
}
