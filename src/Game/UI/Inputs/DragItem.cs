using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A thing to pick up and put down on a <see cref="DropTarget"/>, such as a ship for a place in a squad. The finger carries a
/// copy over everything else; it flies back if no place takes it.
/// </summary>
[Needs(typeof(PressArea))]
public sealed class DragItem : Component, IDragged
{
    /// <summary>Whether a drag to the side picks the thing up. Turn it off in a list that such a drag scrolls.</summary>
    public bool Horizontal = true;

    /// <summary>Whether a drag up or down picks the thing up. Turn it off in a list that such a drag scrolls.</summary>
    public bool Vertical = true;

    /// <summary>The part that is copied and carried; null for the whole node.</summary>
    public Node? look;

    /// <summary>Told with the place that the thing was put down on.</summary>
    public readonly Signal<DropTarget> Dropped = new();

    public bool IsCarried => carried != null;

    bool IDragged.Wants(Vector2 way) =>
        Enabled && (MathF.Abs(way.X) > MathF.Abs(way.Y) ? Horizontal : Vertical) && !IsCarried;

    void IDragged.DragStarted(Press press)
    {
        var own = look.OrNull() ?? Node;
        carried = own.Copy(GetAbove<Canvas>()!.Node);
        carried.Position = home = own.Position;
        carried.ToFront();
        var group = carried.Get<Group>() ?? carried.Add<Group>();
        // The copy must not take presses from what lies below it.
        group.Alpha = Faint;
        group.TakesPresses = false;
        Carry(press);
    }

    void IDragged.Dragged(Press press) => Carry(press);

    void IDragged.DragEnded(Press press)
    {
        if (carried.OrNull() is not { } thing)
            return;
        carried = null;
        if (over.OrNull() is { } place)
        {
            World.Destroy(thing);
            place.ShowOver(false);
            over = null;
            place.Dropped.Emit(this);
            Dropped.Emit(place);
            return;
        }
        var from = thing.Position;
        Tween.Value(
            thing,
            0,
            1,
            BackSeconds,
            share => thing.Position = Vector3.Lerp(from, home, share),
            Ease.OutQuart,
            done: () => World.Destroy(thing)
        );
    }

    protected override void OnDisabled()
    {
        World.Destroy(carried);
        carried = null;
        over.OrNull()?.ShowOver(false);
        over = null;
    }

    // The opacity of the carried copy, so that the places below show through.
    const float Faint = 0.8f;
    const float BackSeconds = 0.2f;

    Node? carried;
    DropTarget? over;
    Vector3 home;

    void Carry(Press press)
    {
        if (carried == null)
            return;
        carried.Position = home + new Vector3(press.Point - press.Start, 0);
        var next = DropTarget.Find(press.Point, this);
        if (next == over)
            return;
        over.OrNull()?.ShowOver(false);
        next.OrNull()?.ShowOver(true);
        over = next;
    }
}

/// <summary>A place where a <see cref="DragItem"/> can be put down.</summary>
public sealed class DropTarget : Component
{
    /// <summary>Shown while a thing that fits is held over the place.</summary>
    public Node? objOver;

    /// <summary>Whether the place takes a thing; null for all things.</summary>
    public Func<DragItem, bool>? Takes;

    public readonly Signal<DragItem> Dropped = new();

    /// <summary>The place at a point of the canvases that takes a thing; the one that was shown last lies in front.</summary>
    internal static DropTarget? Find(Vector2 point, DragItem thing)
    {
        for (int i = visibleTargets.Count - 1; i >= 0; i--)
        {
            var it = visibleTargets[i];
            var at = it.Node.ToLocal(new Vector3(point, 0));
            if (it.Rect.Area.Contains(new Vector2(at.X, at.Y)) && it.Takes?.Invoke(thing) != false)
                return it;
        }
        return null;
    }

    internal void ShowOver(bool isOver) => objOver.OrNull()?.SetActive(isOver);

    protected override void OnEnabled()
    {
        visibleTargets.Add(this);
        ShowOver(false);
    }

    protected override void OnDisabled() => visibleTargets.Remove(this);

    static readonly List<DropTarget> visibleTargets = [];
}
