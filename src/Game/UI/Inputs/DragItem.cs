using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Can be picked up and put down on a <see cref="DropPlace"/>, such as a ship on its place in a squad. What is carried is a copy over
/// everything; beside a place that takes it, it flies back.
/// </summary>
[Needs(typeof(PressArea))]
public sealed class DragItem : Component, IDragged
{
    // The ways in which a pull picks it up. In a list, the other one scrolls.
    public bool Horizontal = true;
    public bool Vertical = true;

    /// <summary>What is carried; all of it when none is named.</summary>
    public Node? look;

    /// <summary>Where it has been put down.</summary>
    public readonly Signal<DropPlace> Dropped = new();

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
        // The places below are looked for through it.
        (group.Alpha, group.TakesPresses) = (Faint, false);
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
            place.Dropped.Tell(this);
            Dropped.Tell(place);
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

    // What lies under the thing shows through.
    const float Faint = 0.8f;
    const float BackSeconds = 0.2f;

    Node? carried;
    DropPlace? over;
    Vector3 home;

    protected override void OnDisabled()
    {
        World.Destroy(carried);
        carried = null;
        over.OrNull()?.ShowOver(false);
        over = null;
    }

    void Carry(Press press)
    {
        if (carried == null)
            return;
        carried.Position = home + new Vector3(press.Point - press.Start, 0);
        var next = DropPlace.Find(press.Point, this);
        if (next == over)
            return;
        over.OrNull()?.ShowOver(false);
        next.OrNull()?.ShowOver(true);
        over = next;
    }
}

/// <summary>Takes what a player carries there.</summary>
public sealed class DropPlace : Component
{
    /// <summary>Shown while something hangs over it that it would take.</summary>
    public Node? objOver;

    /// <summary>Whether it takes a thing; everything when nobody says.</summary>
    public Func<DragItem, bool>? Takes;

    public readonly Signal<DragItem> Dropped = new();

    /// <summary>The place at a point of the canvases that takes a thing; the one that was shown last lies in front.</summary>
    internal static DropPlace? Find(Vector2 point, DragItem thing)
    {
        for (int i = shown.Count - 1; i >= 0; i--)
        {
            var it = shown[i];
            var at = it.Node.ToLocal(new Vector3(point, 0));
            if (it.Rect.Area.Contains(new Vector2(at.X, at.Y)) && it.Takes?.Invoke(thing) != false)
                return it;
        }
        return null;
    }

    internal void ShowOver(bool isOver) => objOver.OrNull()?.SetActive(isOver);

    protected override void OnEnabled()
    {
        shown.Add(this);
        ShowOver(false);
    }

    protected override void OnDisabled() => shown.Remove(this);

    static readonly List<DropPlace> shown = [];
}
