using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Tabs over a common line, which is thick under the open one and slides to the next.</summary>
public sealed class Tabs : Component
{
    public ButtonObject[] tabs;
    public Rect lineOn;

    /// <summary>Told with the tab that the player has opened, if it wasn't open before.</summary>
    public readonly Signal<int> Change = new();

    /// <summary>The open tab, from 0; -1 for none. A change from code is told to nobody.</summary>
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

    /// <summary>Replaces the tabs by copies of the first one with these names, which share the width.</summary>
    public void SetTabs(IReadOnlyList<string> names)
    {
        var first = tabs[0];
        foreach (var old in tabs.Skip(1))
            World.Destroy(old.Node);
        tabs = [first, .. names.Skip(1).Select(_ => Node.Copy(first, first.Node.Parent))];
        float step = (Rect.Width + Gap) / tabs.Length;
        for (int i = 0; i < tabs.Length; i++)
        {
            var place = tabs[i].Rect;
            place.AnchorMin = place.AnchorMax = place.Pivot = new(0, 0.5f);
            place.Width = step - Gap;
            place.Anchored = new(i * step, 0);
            tabs[i].txt!.Value = names[i];
            if (i > 0)
                Listen(i);
        }
        Show(slides: false);
    }

    protected override void OnCreated()
    {
        for (int i = 0; i < tabs.Length; i++)
            Listen(i);
        Show(slides: false);
    }

    const float SlideSeconds = 0.2f;
    const float Gap = 16;

    [Copied]
    int open;

    void Listen(int own) =>
        tabs[own]
            .btn.Click.Add(() =>
            {
                if (own == open)
                    return;
                Open = own;
                Change.Emit(own);
            });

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
