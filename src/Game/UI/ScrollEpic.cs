using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Pages side by side. The view always comes to rest on a whole page, after a drag or the wheel.</summary>
public sealed class ScrollEpic : ScrollView, IWheeled
{
    public ScrollEpic()
    {
        Horizontal = true;
        Vertical = false;
        IsElastic = false;
    }

    /// <summary>The number of the page in view, or of the one that the view moves to.</summary>
    public int nowPageNum { get; private set; }

    /// <summary>Told with the number of the new page.</summary>
    public readonly Signal<int> Turned = new();

    /// <summary>Call it whenever the pages have been made anew. The first one is shown then.</summary>
    /// <param name="itemW">The distance from one page to the next, in canvas units.</param>
    public void Init(float itemW, int itemsCount)
    {
        width = itemW;
        count = itemsCount;
        nowPageNum = 0;
        // Wide enough for the last page to scroll to where the first one stood.
        Content.Rect.Width = Viewport!.Rect.Width + width * Math.Max(0, count - 1);
        way.Cancel();
        UpdateScroll(0);
    }

    /// <summary>Scrolls the pages to this distance from the first one, in canvas units.</summary>
    public void UpdateScroll(float x) => Offset = new Vector2(x, Offset.Y);

    /// <summary>Turns to a page, or to the nearest one that exists.</summary>
    public void SetPosition(int page, float time = TurnSeconds, Action? endScroll = null)
    {
        int before = nowPageNum;
        nowPageNum = Math.Clamp(page, 0, Math.Max(0, count - 1));
        StopMovement();
        way.Cancel();
        way = Tween.Value(Node, Offset.X, nowPageNum * width, time, UpdateScroll, Ease.OutCubic, done: endScroll);
        if (nowPageNum != before)
            Turned.Emit(nowPageNum);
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

    /// <summary>The share of a page's width by which a drag turns it.</summary>
    const float pagePassScrollRate = 0.1f;

    float width;
    int count;
    float startContentx;
    Tween way;
}
