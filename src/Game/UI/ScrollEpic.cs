using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Pages side by side. A drag or the wheel always comes to rest on a whole page; a tenth of one is enough to turn it.</summary>
public sealed class ScrollEpic : ScrollView, IWheeled
{
    public ScrollEpic() => (Horizontal, Vertical) = (true, false);

    /// <summary>The page that is seen, or will be when it has come to rest.</summary>
    public int nowPageNum { get; private set; }

    /// <summary>Another page has been turned to.</summary>
    public readonly Signal<int> Turned = new();

    /// <summary>Whenever its pages have been made anew: it stands at the first one.</summary>
    /// <param name="itemW">From one page to the next.</param>
    public void Init(float itemW, int itemsCount)
    {
        (width, count, nowPageNum) = (itemW, itemsCount, 0);
        // The last page stands where the first one did.
        Content.Rect.Width = Viewport!.Rect.Width + width * Math.Max(0, count - 1);
        way.Cancel();
        UpdateScroll(0);
    }

    /// <summary>How far it has scrolled; each page is as wide as <see cref="Init"/> was told.</summary>
    public void UpdateScroll(float x) => Offset = new Vector2(x, Offset.Y);

    /// <summary>Turns to a page, as far as there is one.</summary>
    public void SetPosition(int page, float time = TurnSeconds, Action? endScroll = null)
    {
        int before = nowPageNum;
        nowPageNum = Math.Clamp(page, 0, Math.Max(0, count - 1));
        StopMovement();
        way.Cancel();
        way = Tween.Value(Node, Offset.X, nowPageNum * width, time, UpdateScroll, Ease.OutCubic, done: endScroll);
        if (nowPageNum != before)
            Turned.Tell(nowPageNum);
    }

    protected override void OnDragStart(Press press)
    {
        way.Cancel();
        startContentx = Offset.X;
        base.OnDragStart(press);
    }

    protected override void OnDragEnd(Press press)
    {
        base.OnDragEnd(press);
        if (width <= 0)
            return;
        int from = (int)MathF.Round(startContentx / width),
            page = (int)MathF.Round(Offset.X / width);
        float moved = (Offset.X - startContentx) / width;
        if (page == from && MathF.Abs(moved) > pagePassScrollRate)
            page += Math.Sign(moved);
        SetPosition(page);
    }

    bool IWheeled.Wheeled(float notches)
    {
        if (!Enabled)
            return false;
        SetPosition(nowPageNum - Math.Sign(notches));
        return true;
    }

    const float TurnSeconds = 0.3f;

    /// <summary>So much of a page turns it.</summary>
    const float pagePassScrollRate = 0.1f;

    float width;
    int count;
    float startContentx;
    Tween way;
}
