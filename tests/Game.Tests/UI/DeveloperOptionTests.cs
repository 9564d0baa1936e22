using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The options for developers of the game.</summary>
public sealed class DeveloperOptionTests : PopupTest
{
    readonly UIDeveloperOptions panel;

    public DeveloperOptionTests()
    {
        Tables["SystemString"] = """
            Code,Value_US
            SM_Develop_Switch,OFF|ON
            SM_Develop_AIM_3D_IS,2D|3D
            """;
        Data.strLang.Init("");
        Data.strSystem.Init("US");
        panel = Make<UIDeveloperOptions>("options/develop");
        panel.Show();
    }

    [Theory]
    [InlineData(OP_KEY.IS_AUTO_Y, "ON OFF ON")]
    [InlineData(OP_KEY.IS_MOVE_CON_Y, "OFF ON OFF")]
    [InlineData(OP_KEY.AIM_3D_IS, "2D 3D 2D")]
    public void A_press_leads_on_to_the_next_choice_and_the_battle_follows(OP_KEY key, string words)
    {
        panel.listBtns[1].btn.Click.Emit();
        int followed = 0;
        NetworkManager.Screens.Subscribe(ScreenEvent.Tuned, Screen(), () => followed++);
        var row = Row(key);
        List<string> read = [row.btn.txt!.Value];
        for (int i = 0; i < 2; i++)
        {
            row.btn.btn.Click.Emit();
            read.Add(row.btn.txt.Value);
        }
        Assert.Equal(words, string.Join(' ', read));
        Assert.Equal(2, followed);
    }

    [Fact]
    public void Trying_out_options_leaves_the_players_own_as_they_are()
    {
        float size = Data.GetOption(OP_KEY.SIZE_PLAYER);
        Data.dicOption![OP_KEY.VIEW_CROSSHAIR_TYPE] = 0.01f;
        Assert.True(panel.btnPlane0.IsShown);
        panel.listBtns[2].btn.Click.Emit();
        Assert.False(panel.btnPlane0.IsShown);
        foreach (var (typed, expected) in new[] { ("250", 2.5f), ("large", 2.5f), ("", 0) })
        {
            Row(OP_KEY.SIZE_PLAYER).input.EditEnd.Emit(typed);
            Assert.Equal(expected, Data.GetOption(OP_KEY.SIZE_PLAYER));
        }
        panel.listBtns[0].btn.Click.Emit();
        Assert.Equal(size, Data.GetOption(OP_KEY.SIZE_PLAYER));
        Assert.Equal(0.01f, Data.GetOption(OP_KEY.VIEW_CROSSHAIR_TYPE));
        panel.listBtns[2].btn.Click.Emit();
        Assert.Equal(0, Data.GetOption(OP_KEY.SIZE_PLAYER));
    }

    [Fact]
    public void Another_language_asks_before_the_game_begins_anew()
    {
        panel.listBtns[1].btn.Click.Emit();
        var row = Row(OP_KEY.IS_LANG);
        row.btn.btn.Click.Emit();
        Assert.Equal("한국어", row.btn.txt!.Value);
        panel.btnCloseDev.btn.Click.Emit();
        Assert.True(panel.IsOpen);
        Assert.True(Box.IsOpen);
        Box.PressCancel();
        Assert.True(panel.IsOpen);
        // Past the last one comes the first again.
        row.btn.btn.Click.Emit();
        row.btn.btn.Click.Emit();
        Assert.Equal("English", row.btn.txt.Value);
        panel.btnCloseDev.btn.Click.Emit();
        Assert.False(panel.IsOpen);
        Assert.False(Box.IsOpen);
    }

    UIOptionItem Row(OP_KEY key)
    {
        panel.grid.SetPosition(Array.IndexOf(UIOption.Tuned, key));
        Pass(0.1f);
        return panel.grid.CellListData.Cast<UIOptionItem>().Single(it => it.Index >= 0 && it.m_Data.Key == key);
    }
}
