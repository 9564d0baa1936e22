/*
 * Works the developer panel through its own events: a click on a set, a click on a row's button or
 * the end of typing in its field. The constructor loads the words and opens the panel on the
 * player's own set, so tests that change something choose the trial set first. Results are read
 * from the row's label or from Data.GetOption, which gives the values of the set now chosen. Row
 * scrolls to an option before each use, because its cell has to be on show.
 */
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>The options for developers. The first set holds the player's own; the others are for trying things out.</summary>
public sealed class DeveloperOptionTests : PopupTest
{
    const int OwnSet = 0;
    const int Trial = 1;

    readonly UIDeveloperOptions panel;

    public DeveloperOptionTests()
    {
        Tables["SystemString"] = """
            Code,Value_US
            SM_Develop_Switch,OFF|ON
            SM_Develop_AIM_3D_IS,2D|3D
            """;
        // The words are prepared before the panel is made, as its rows take their labels from
        // them.
        Data.strLang.Init("");
        Data.strSystem.Init("US");
        panel = Make<UIDeveloperOptions>("options/develop");
        panel.Show();
    }

    void ChooseSet(int set) => panel.listBtns[set].btn.Click.Emit();

    /// <summary>Scrolls to the row of an option.</summary>
    UIOptionItem Row(OP_KEY key)
    {
        // The index in Tuned is also the row's position in the grid, so only options listed there
        // can be found.
        panel.grid.SetPosition(Array.IndexOf(UIOption.Tuned, key));
        Pass(0.1f);
        // Single fails when the option has no cell or more than one, so a test can't go on with a
        // wrong row.
        return Cells<UIOptionItem>(panel.grid).Single(it => it.m_Data.Key == key);
    }

    static void Press(UIOptionItem row) => row.btn.btn.Click.Emit();

    /// <summary>
    /// The choices are the parts between the bars, as in OFF|ON. IS_AUTO_Y begins at ON, the last
    /// one, so its first press already wraps round to OFF; the other two wrap on their second
    /// press.
    /// </summary>
    [Theory]
    [InlineData(OP_KEY.IS_AUTO_Y, "ON", "OFF")]
    [InlineData(OP_KEY.IS_MOVE_CON_Y, "OFF", "ON")]
    [InlineData(OP_KEY.AIM_3D_IS, "2D", "3D")]
    public void A_press_leads_on_to_the_next_choice_and_from_the_last_to_the_first(
        OP_KEY key,
        string present,
        string other
    )
    {
        ChooseSet(Trial);
        var row = Row(key);
        Assert.Equal(present, row.btn.txt!.Value);
        Press(row);
        Assert.Equal(other, row.btn.txt.Value);
        Press(row);
        Assert.Equal(present, row.btn.txt.Value);
    }

    [Fact]
    public void A_battle_follows_each_change()
    {
        ChooseSet(Trial);
        int followed = 0;
        // Subscribing after the set is chosen keeps that change out of the count.
        NetworkManager.Screens.Subscribe(ScreenEvent.Tuned, Screen(), () => followed++);
        var row = Row(OP_KEY.IS_AUTO_Y);
        Press(row);
        Press(row);
        Assert.Equal(2, followed);
    }

    [Fact]
    public void Only_the_players_own_set_is_covered()
    {
        Assert.True(panel.btnPlane0.IsShown);
        ChooseSet(Trial);
        Assert.False(panel.btnPlane0.IsShown);
    }

    /// <summary>
    /// Typed percent are divided by 100, so 250 becomes 2.5, and an empty field counts as 0.
    /// </summary>
    [Theory]
    [InlineData("250", 2.5f)]
    [InlineData("", 0)]
    public void An_amount_is_typed_in_percent(string typed, float value)
    {
        ChooseSet(Trial);
        Row(OP_KEY.SIZE_PLAYER).input.EditEnd.Emit(typed);
        Assert.Equal(value, Data.GetOption(OP_KEY.SIZE_PLAYER));
    }

    [Fact]
    public void A_text_that_is_no_number_changes_nothing()
    {
        ChooseSet(Trial);
        // A first valid amount makes sure that the value kept is the one typed and not a default.
        Row(OP_KEY.SIZE_PLAYER).input.EditEnd.Emit("250");
        Row(OP_KEY.SIZE_PLAYER).input.EditEnd.Emit("large");
        Assert.Equal(2.5f, Data.GetOption(OP_KEY.SIZE_PLAYER));
    }

    [Fact]
    public void Trying_out_options_leaves_the_players_own_as_they_are()
    {
        // The player's value is read before the trial set is chosen, as that replaces the current
        // values.
        float size = Data.GetOption(OP_KEY.SIZE_PLAYER);
        // No set has this option, as developers don't tune it.
        Data.dicOption![OP_KEY.VIEW_CROSSHAIR_TYPE] = 0.01f;
        ChooseSet(Trial);
        Row(OP_KEY.SIZE_PLAYER).input.EditEnd.Emit("250");
        ChooseSet(OwnSet);
        // Going back restores the tuned option, and the one that no set holds must pass through
        // both changes untouched.
        Assert.Equal(size, Data.GetOption(OP_KEY.SIZE_PLAYER));
        Assert.Equal(0.01f, Data.GetOption(OP_KEY.VIEW_CROSSHAIR_TYPE));
    }

    [Fact]
    public void A_set_keeps_what_was_tried_in_it()
    {
        ChooseSet(Trial);
        Row(OP_KEY.SIZE_PLAYER).input.EditEnd.Emit("250");
        // The detour over the own set replaces the current value, so 2.5 can only come back from
        // what the trial set has stored.
        ChooseSet(OwnSet);
        ChooseSet(Trial);
        Assert.Equal(2.5f, Data.GetOption(OP_KEY.SIZE_PLAYER));
    }

    [Fact]
    public void Another_language_asks_before_the_game_begins_anew()
    {
        ChooseSet(Trial);
        var row = Row(OP_KEY.IS_LANG);
        Press(row);
        Assert.Equal("한국어", row.btn.txt!.Value);
        panel.btnCloseDev.btn.Click.Emit();
        Assert.True(Box.IsOpen);
        // Cancelling drops only the closing, so the panel is still there afterwards.
        Box.PressCancel();
        Assert.True(panel.IsOpen);
    }

    [Fact]
    public void The_panel_closes_without_a_question_if_the_language_is_the_old_one_again()
    {
        ChooseSet(Trial);
        var row = Row(OP_KEY.IS_LANG);
        // There are three languages.
        for (int i = 0; i < 3; i++)
            Press(row);
        Assert.Equal("English", row.btn.txt!.Value);
        // What counts is the language at closing compared with the one at the start, not whether
        // the row was pressed.
        panel.btnCloseDev.btn.Click.Emit();
        Assert.False(panel.IsOpen);
        Assert.False(Box.IsOpen);
    }
}
