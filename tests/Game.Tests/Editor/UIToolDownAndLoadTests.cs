using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The files that a test flight from the editor needs.</summary>
public sealed class UIToolDownAndLoadTests : BattleRig
{
    [Theory]
    [InlineData("Tern")] // a ship has this name
    [InlineData("Nowhere")]
    public void A_place_that_is_missing_is_told_before_the_flight(string place)
    {
        Script(OneEnemy);
        PLAY_DATA.ins.IS_GUEST = true;
        PLAY_DATA.ins.Flight = PLAY_DATA.ins.Flight with { TestSpace = place };
        Scenes.Open("07_TOOL_DOWN_AND_LOAD");
        Step(2);
        var popup = Scenes.FindAnywhere<UIToolDownAndLoad>()!.popup;
        Assert.True(popup.IsOpen);
        Assert.Equal($"{place} is missing.", popup.txt.Value);
    }
}
