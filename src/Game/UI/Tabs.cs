using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Tabs over a common line, which is thick under the open one and slides to the next.</summary>
public sealed class Tabs : Component
{
    public ButtonObject[] tabs;
    public Rect lineOn;

    /// <summary>The tab that the player has opened. A press on the open one is no news.</summary>
    public readonly Signal<int> Change = new();

    public int Open
    {
        get => open;
        set
        {
            open = value;
            if (tabs is not null)
                Show(slides: lineOn.Node.IsShown);
        }
    }

    protected override void OnCreated()
    {
        for (int i = 0; i < tabs.Length; i++)
        {
            int own = i;
            tabs[i]
                .btn.Click.Add(() =>
                {
                    if (own == open)
                        return;
                    Open = own;
                    Change.Tell(own);
                });
        }
        Show(slides: false);
    }

    const float SlideSeconds = 0.2f;

    [Copied]
    int open;

    void Show(bool slides)
    {
        for (int i = 0; i < tabs.Length; i++)
            if (tabs[i].txt.OrNull() is { } label)
                label.Style = i == open ? "strong" : "rest";
        lineOn.Node.SetActive(open >= 0 && open < tabs.Length);
        if (!lineOn.Node.IsActive)
            return;
        var under = tabs[open].Rect;
        float x = lineOn.Node.Parent!.ToLocal(under.Node.ToWorld(new(under.Area.Middle, 0))).X;
        lineOn.Width = under.Width;
        if (slides)
            Tween.X(lineOn.Node, x, SlideSeconds, Ease.OutQuart);
        else
            lineOn.Node.LocalPosition = lineOn.Node.LocalPosition with { X = x };
    }
}
