using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A panel over the field: it can be pulled anywhere, folds to its head by a press on that, and remembers where it was.
/// </summary>
public sealed class FloatingPanel : Component, IDragged
{
    /// <summary>The name under which the options keep the panel's place, with "_X" and "_Y".</summary>
    public string Key = "";

    /// <summary>The parts that are hidden while the panel is folded.</summary>
    public Node[] folds = [];

    /// <summary>A press on it folds the panel.</summary>
    public ButtonObject? btnBg;

    /// <summary>An arrow that points down while it is folded.</summary>
    public Node? mark;

    /// <summary>The height of the folded panel; 0 if folding doesn't change the height.</summary>
    public float head;

    /// <summary>Whether the panel folds to its foot, because it lies at the foot of the picture.</summary>
    public bool isLow;

    public bool IsOpen { get; private set; } = true;

    /// <summary>Tells whether the panel is open, when that has changed.</summary>
    public readonly Signal<bool> OpenChanged = new();

    /// <summary>Unfolds the panel, or folds it.</summary>
    public void SetOpen(bool isOpen)
    {
        if (IsOpen == isOpen)
            return;
        IsOpen = isOpen;
        foreach (var it in folds)
            it.SetActive(isOpen);
        mark.OrNull()?.LocalEuler = new Vector3(0, 0, isOpen ? 0 : 180);
        if (head > 0)
            Tween.Size(Node, Rect.Size with { Y = isOpen ? height : head }, 0.15f, Ease.OutQuart);
        OpenChanged.Emit(isOpen);
    }

    public void Toggle() => SetOpen(!IsOpen);

    /// <summary>Moves the panel to its place in a view. Each view remembers a place of its own.</summary>
    /// <param name="view">The name of the view, which is added to the key; empty for the usual view.</param>
    /// <param name="aside">The distance from the usual place, until the user drags the panel somewhere.</param>
    public void Arrange(string view, Vector2 aside)
    {
        placeKey = Key + view;
        this.aside = aside;
        GoToPlace();
    }

    protected override void OnCreated()
    {
        height = Rect.Height;
        if (head > 0)
        {
            // With this pivot, the head stays where it is when the panel folds.
            float pivot = isLow ? 0 : 1;
            Rect.Anchored += new Vector2(0, (pivot - Rect.Pivot.Y) * height);
            Rect.Pivot = Rect.Pivot with { Y = pivot };
        }
        home = Rect.Anchored;
        placeKey = Key;
        if (folds.Length > 0)
            btnBg.OrNull()?.fncOnClick = _ => Toggle();
    }

    protected override void OnEnabled() => GoToPlace();

    // The height of the bar over the field.
    const float Bar = 56;

    // The height of a panel that must stay in sight at the foot of the picture.
    const float Least = 52;

    // The height of the open panel.
    float height;

    // The usual place, and the distance from it in this view.
    Vector2 home;
    Vector2 aside;

    // The name under which the options keep the panel's place in this view.
    string placeKey = "";

    bool IDragged.Wants(Vector2 way) => true;

    void IDragged.DragStarted(Press press) => Pull(press);

    void IDragged.Dragged(Press press) => Pull(press);

    void IDragged.DragEnded(Press press)
    {
        StayInSight();
        if (Key.Length == 0)
            return;
        UIOption.FirstSet[placeKey + "_X"] = Rect.Anchored.X;
        UIOption.FirstSet[placeKey + "_Y"] = Rect.Anchored.Y;
        UIOption.SaveDataStore();
    }

    void Pull(Press press) => Rect.Anchored += press.Step;

    void GoToPlace()
    {
        var kept = UIOption.FirstSet;
        Rect.Anchored =
            kept.TryGetValue(placeKey + "_X", out float x) && kept.TryGetValue(placeKey + "_Y", out float y)
                ? new Vector2(x, y)
                : home + aside;
        StayInSight();
    }

    void StayInSight()
    {
        Area all = new(-Canvas.DesignSize.X / 2, -Canvas.DesignSize.Y / 2, Canvas.DesignSize.X, Canvas.DesignSize.Y),
            own = Canvas.AreaOf(Rect);
        float x = Math.Clamp(own.X, all.X, Math.Max(all.X, all.Right - own.Width)),
            top = Math.Clamp(own.Top, all.Y + Least, all.Top - Bar);
        Rect.Anchored += new Vector2(x - own.X, top - own.Top);
    }
}
