using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Makes a view that scrolls sideways come to rest on whole pages. A short pull is enough to turn one.</summary>
[Needs(typeof(ScrollView))]
public sealed class ScrollEpic : Component
{
    /// <summary>The share of a page that has to be pulled to turn it.</summary>
    public float pagePassScrollRate = 0.1f;

    /// <summary>The page that is in the middle, or comes there.</summary>
    public int nowPageNum { get; private set; }

    /// <summary>Told whenever the pages have moved.</summary>
    [Fresh]
    public Action? Moved;

    /// <summary>Where it stands between the pages.</summary>
    public float Page => itemW > 0 ? view.Offset.X / itemW : 0;

    public void Init(float itemW, int itemsCount)
    {
        (this.itemW, this.itemsCount, nowPageNum) = (itemW, itemsCount, 0);
        Tween.Cancel(Node);
        view.StopMovement();
        UpdateScroll(0);
    }

    public void UpdateScroll(float x)
    {
        view.Offset = view.Offset with { X = x };
        Moved?.Invoke();
    }

    public void SetPosition(int page, float time)
    {
        nowPageNum = Math.Clamp(page, 0, Math.Max(0, itemsCount - 1));
        view.StopMovement();
        Tween.Cancel(Node);
        Tween.Value(Node, view.Offset.X, nowPageNum * itemW, time, UpdateScroll, Ease.OutCubic);
    }

    protected override void OnCreated()
    {
        view = Get<ScrollView>()!;
        view.Change.Add(_ => Moved?.Invoke());
        view.DragStart.Add(_ =>
        {
            Tween.Cancel(Node);
            (dragStartNum, dragStart) = (Nearest, view.Offset.X);
        });
        view.DragEnd.Add(_ =>
        {
            int page = Nearest;
            float pulled = (view.Offset.X - dragStart) / itemW;
            if (page == dragStartNum && MathF.Abs(pulled) > pagePassScrollRate)
                page += MathF.Sign(pulled);
            SetPosition(page, 0.3f);
        });
    }

    ScrollView view = null!;
    float itemW;
    int itemsCount;
    int dragStartNum;
    float dragStart;

    int Nearest => itemW > 0 ? (int)MathF.Round(view.Offset.X / itemW) : 0;
}
