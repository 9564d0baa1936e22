using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The part of a screen that folds its heading while the main list scrolls. Each part of the heading may be missing; without any,
// the title stays in place.
public abstract partial class UILobbyPopupBase
{
    public ScrollView? scroll;

    /// <summary>The scroll position at which the heading is folded, in canvas units; 0 for a heading that stays.</summary>
    public float SCROLL_MAX;

    /// <summary>The scroll position at which the title is gone and the short heading begins to show.</summary>
    public float SCROLL_MIDDLE = 56;

    /// <summary>How far the texts of the heading's buttons rise at most, in canvas units.</summary>
    public float SCROLL_TXT = 10;

    /// <summary>The title, which moves up and fades.</summary>
    public UIObjectScroll? scrollTitle;

    /// <summary>The background of the short heading.</summary>
    public UIObjectScroll? scrollPlane;

    /// <summary>The short heading.</summary>
    public UIObjectScroll? scrollText;

    /// <summary>The buttons beside the title, which move up with it.</summary>
    public UIObjectScroll? scrollBtns;

    /// <summary>The background that appears behind the whole heading.</summary>
    public UIObjectScroll? scrollBackPlane;

    /// <summary>Whether the heading is folded.</summary>
    public bool is_scroll_mode { get; private set; }

    /// <summary>Scrolls to the top of the list.</summary>
    public void ResetScroll() => GoTo(0);

    /// <summary>Scrolls to where the heading is folded.</summary>
    public void MoveScrollMax() => GoTo(SCROLL_MAX);

    /// <summary>Places the parts of the heading for a scroll position.</summary>
    protected virtual void MoveUpdate(float value)
    {
        value = Math.Max(value, 0);
        SetAlpha(scrollBackPlane, Share(value, SCROLL_MAX));
        // In a list that scrolls only a little, the short heading still shows at its end.
        float middle = Math.Max(1, Math.Min(SCROLL_MIDDLE, SCROLL_MAX));
        float visibility = Share(value - middle, SCROLL_MAX - middle);
        is_scroll_mode = value >= middle;
        SetAlpha(scrollText, visibility);
        if (scrollText != null)
            scrollText.group.TakesPresses = visibility > TouchableAlpha;
        float away = Math.Min(value, middle);
        float share = Share(away, middle);
        SetY(scrollTitle, away);
        SetAlpha(scrollTitle, 1 - share);
        SetAlpha(scrollPlane, share);
        SetY(scrollBtns, away);
        ShrinkLabels(share);
    }

    // The short heading takes presses from this alpha on.
    const float TouchableAlpha = 0.1f;

    // How far the texts of the buttons would rise without the limit of SCROLL_TXT, in canvas units.
    const float TextRise = 10;

    // The share by which the texts of the buttons shrink.
    const float SmallerFolded = 0.1f;
    const float MoveSeconds = 0.5f;

    // The speed below which the list counts as stopped, in canvas units a second.
    const float NearlyStill = 120;

    // The scroll position at the last report.
    float before_scroll;

    // Whether the list moves by itself to where the heading is open or folded.
    bool isSnapping;

    void InitScroll()
    {
        if (scroll == null || SCROLL_MAX <= 0)
            return;
        scroll.Change.Add(OnChangeScroll);
        scroll.DragStart.Add(_ => StopSnapping());
        scroll.DragEnd.Add(_ => MovePosition(MathF.Abs(scroll.Velocity.Y)));
        MoveUpdate(0);
    }

    void OnChangeScroll(Vector2 _)
    {
        float y = scroll!.Offset.Y;
        if (y > 0)
            MakeRoom();
        MoveUpdate(y);
        MovePosition(MathF.Abs(before_scroll - y) / Time.RealDelta);
        before_scroll = y;
    }

    /// <summary>Makes a short list long enough to fold the heading.</summary>
    void MakeRoom()
    {
        var list = scroll!.Content.Rect;
        list.Height = Math.Max(list.Height, scroll.Viewport!.Rect.Height + SCROLL_MAX);
    }

    /// <summary>Folds or opens the heading if the list has nearly stopped in between.</summary>
    /// <param name="speed">In canvas units a second.</param>
    void MovePosition(float speed)
    {
        float y = scroll!.Offset.Y;
        if (!scroll.IsDragging && !isSnapping && speed < NearlyStill && y > 0 && y < SCROLL_MAX)
            GoTo(y > SCROLL_MAX / 2 ? SCROLL_MAX : 0);
    }

    void GoTo(float to)
    {
        if (scroll == null)
            return;
        StopSnapping();
        scroll.StopMovement();
        isSnapping = true;
        Tween.Value(
            scroll.Node,
            scroll.Offset.Y,
            to,
            MoveSeconds,
            value => scroll.Offset = scroll.Offset with { Y = value },
            Ease.OutCubic,
            done: () => isSnapping = false
        );
    }

    void StopSnapping()
    {
        isSnapping = false;
        Tween.Cancel(scroll!.Node);
    }

    /// <summary>How far a value has come on a way, from 0 to 1. A way without length is done as soon as the value is 0.</summary>
    static float Share(float value, float of) =>
        of > 0 ? Math.Clamp(value / of, 0, 1)
        : value < 0 ? 0
        : 1;

    /// <summary>Lets the texts of the heading's buttons rise and shrink.</summary>
    /// <param name="share">How far the title has gone, from 0 to 1.</param>
    void ShrinkLabels(float share)
    {
        if (scrollBtns == null)
            return;
        float scale = 1 - SmallerFolded * share;
        foreach (var label in scrollBtns.rectTxt)
        {
            label.Anchored = label.Anchored with { Y = Math.Min(TextRise * share, SCROLL_TXT) };
            label.Node.LocalScale = new Vector3(scale, scale, 1);
        }
    }

    static void SetAlpha(UIObjectScroll? part, float alpha)
    {
        if (part != null)
            part.group.Alpha = alpha;
    }

    static void SetY(UIObjectScroll? part, float y)
    {
        if (part != null)
            part.rect.Anchored = part.rect.Anchored with { Y = y };
    }
}
