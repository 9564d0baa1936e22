/*
 * Checks the two things that a tooltip shows: a box of text beside a press, and a note that counts
 * from a side's former power to its new one. The box is tested with real taps on a button, so its
 * place follows from the input. The note is fed by ChangePower, and the tests let time run to read
 * it while it counts, at its end and after it has gone.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A few words beside what was pressed, and the note of a side's new power.</summary>
public sealed class TooltipTests : PopupTest
{
    const int Above = 1;
    const int Below = -1;

    readonly UITooltip tip;

    public TooltipTests() => tip = Make<UITooltip>("popup/tooltip");

    [Theory]
    [InlineData(0, 0, Above)]
    [InlineData(-350, 0, Above)]
    [InlineData(350, -600, Above)]
    [InlineData(0, 600, Below)] // near the top there is no room above the finger
    public void A_tip_stands_beside_the_press_on_the_screen_until_the_next_one(float x, float y, int side)
    {
        var locked = new Node("locked", Canvas.Node);
        locked.Rect.Size = new Vector2(40);
        locked.Rect.Anchored = new Vector2(x, y);
        locked.Add<PressArea>();
        // Twelve repeats make the box wide, so that beside a press at -350 or 350 it would leave
        // the canvas unless it is pushed back.
        locked.Add<Button>().Click.Add(() => tip.Refuse(string.Join(' ', Enumerable.Repeat("Not yet.", 12))));
        ScreenTest.Tap(locked);
        var box = Canvas.AreaOf(tip.m_TextBgTran);
        Assert.True(tip.m_TextBgTran.Node.IsShown);
        // The canvas reaches from -360 to 360, and X is the left edge of the box, so its own width
        // is taken off the upper limit.
        Assert.InRange(box.X, -360, 360 - box.Width);
        Assert.Equal(side, MathF.Sign(box.Middle.Y - y));
        // Thirty frames without input show that the tip does not go by itself soon after the
        // press.
        Step(30);
        Assert.True(tip.m_TextBgTran.Node.IsShown);
        Input.Push(new(InputKind.Down, Vector2.One));
        Step();
        Assert.False(tip.m_TextBgTran.Node.IsShown);
    }

    /// <summary>Sets the power that was told last, and that of now.</summary>
    void ChangePower(int from, int to)
    {
        tip.curSide = SideType.DarkSide;
        tip.preAP = from;
        // The server keeps the power in the upper bits.
        Hub.userData.BoardData.Dark[(int)BoardType.AP] = (long)to << 36;
        // Everything must be in place before this call, which compares the power told last with
        // the one on the board and shows nothing if they are equal.
        tip.ShowAP(0);
    }

    [Fact]
    public void A_power_that_is_the_same_is_not_told()
    {
        ChangePower(from: 100, to: 100);
        Assert.False(tip.objAPChange.obj.IsActive);
    }

    [Fact]
    public void A_side_counts_from_its_former_power_to_the_new_one_and_the_note_goes()
    {
        ChangePower(from: 100, to: 1400);
        Assert.Equal("100", tip.objAPChange.txt.Value);
        // After 0.8 seconds the count is under way, after 1.4 it has reached its end but the note
        // still stands, and after 2.9 the note is gone.
        Pass(0.8f);
        Assert.NotEqual("100", tip.objAPChange.txt.Value);
        Pass(0.6f);
        Assert.Equal("1,400", tip.objAPChange.txt.Value);
        Assert.True(tip.objAPChange.obj.IsActive);
        Pass(1.5f);
        Assert.False(tip.objAPChange.obj.IsActive);
    }

    [Fact]
    public void The_last_of_two_changes_counts()
    {
        ChangePower(from: 100, to: 1400);
        Pass(0.8f);
        ChangePower(from: 1400, to: 1390);
        // This is 2 seconds after the first change and 1.2 after the second. A first count that
        // ran on would end at 1,400, and its end must not take the note away early.
        Pass(1.2f);
        Assert.True(tip.objAPChange.obj.IsActive);
        Assert.Equal("1,390", tip.objAPChange.txt.Value);
    }
}
