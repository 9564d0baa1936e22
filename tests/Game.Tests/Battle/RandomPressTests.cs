using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Presses on any button that can be seen, at any moment: the battle still goes on and ends.</summary>
public sealed class RandomPressTests : BattleRig
{
    [Theory]
    [InlineData("111001", 1)]
    [InlineData("111010", 2)]
    [InlineData("EPIC:1", 3)]
    public void No_press_brings_a_battle_to_a_halt(string stage, int luck)
    {
        PLAY_DATA.ins.IS_GUEST = true; // no server is asked
        SampleBattle.Choose(stage);
        Open();
        var dice = new Random(luck);
        for (int i = 0; i < 150; i++)
        {
            Step(dice.Next(30));
            if (dice.Next(3) == 0)
                PressEscape();
            else if (Buttons() is { Count: > 0 } seen)
                Tap(MiddleOf(seen[dice.Next(seen.Count)].Node));
        }
        var (pause, popup) = (Battle.mgrUI.pause, Battle.mgrUI.popup);
        if (popup.IsOpen)
            popup.ClickCancel();
        // Options may have been changed, too. Nobody answers the question about them here.
        if (pause.obj.IsShown)
            pause.PlayContinue();
        Until(static () => Battle.is_play && !Battle.is_Pause && Time.Scale > 0, "It stands still.", 20);
    }

    /// <summary>All visible buttons but those that leave or end a battle.</summary>
    static List<ButtonObject> Buttons()
    {
        var pause = Battle.mgrUI.pause;
        foreach (var it in (ButtonObject[])[pause.btnLobby, pause.btnClear, pause.btnFail])
            it.SetActive(false);
        var all = Scenes.All.SelectMany(static it => it.Nodes).SelectMany(static it => it.GetAllBelow<ButtonObject>());
        return [.. all.Where(static it => it.IsShown)];
    }

    static Vector2 MiddleOf(Node button)
    {
        var middle = button.ToWorld(new Vector3(button.Rect.Area.Middle, 0));
        return Canvas.ToScreen(middle.AsVector2());
    }

    static void Tap(Vector2 at)
    {
        Input.Push(new(InputKind.Down, at));
        Step(2);
        Input.Push(new(InputKind.Up, at));
        Step();
    }

    static void PressEscape()
    {
        Input.Push(new(InputKind.KeyDown, Key: Key.Escape));
        Step();
        Input.Push(new(InputKind.KeyUp, Key: Key.Escape));
        Step();
    }
}
