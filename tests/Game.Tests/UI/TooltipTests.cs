using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class TooltipTests : PopupTest
{
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(-350, 0, 1)]
    [InlineData(350, -600, 1)]
    [InlineData(0, 600, -1)] // near the top there is room only below the finger
    public void A_tip_stands_beside_the_press_on_the_screen_until_the_next_one(float x, float y, int above)
    {
        var tip = Make<UITooltip>("popup/tooltip");
        var locked = new Node("locked", Canvas.Node);
        locked.Rect.Size = new Vector2(40);
        locked.Rect.Anchored = new Vector2(x, y);
        locked.Add<PressArea>();
        locked.Add<Button>().Click.Add(() => tip.Refuse(string.Join(' ', Enumerable.Repeat("Not yet.", 12))));
        ScreenTest.Tap(locked);
        var box = Canvas.AreaOf(tip.m_TextBgTran);
        Assert.True(tip.m_TextBgTran.Node.IsShown);
        Assert.InRange(box.X, -360, 360 - box.Width);
        Assert.Equal(above, MathF.Sign(box.Middle.Y - y));
        Step(30);
        Assert.True(tip.m_TextBgTran.Node.IsShown);
        Input.Push(new(InputKind.Down, Vector2.One));
        Step();
        Assert.False(tip.m_TextBgTran.Node.IsShown);
    }

    [Fact]
    public void A_side_counts_to_its_new_power_and_the_last_change_counts()
    {
        var tip = Make<UITooltip>("popup/tooltip");
        void Have(int power) => Hub.userData.BoardData.Dark[(int)BoardType.AP] = (long)power << 36;
        tip.curSide = SideType.DarkSide;
        tip.preAP = 100;
        Have(100);
        tip.ShowAP(0);
        Assert.False(tip.objAPChange.obj.IsActive);
        Have(1400);
        tip.ShowAP(0);
        Assert.Equal("100", tip.objAPChange.txt.Value);
        Pass(0.8f);
        Assert.NotEqual("100", tip.objAPChange.txt.Value);
        tip.preAP = 1400;
        Have(1390);
        tip.ShowAP(0);
        Pass(1.2f);
        Assert.True(tip.objAPChange.obj.IsActive);
        Assert.Equal("1,390", tip.objAPChange.txt.Value);
        Pass(1.5f);
        Assert.False(tip.objAPChange.obj.IsActive);
    }
}
