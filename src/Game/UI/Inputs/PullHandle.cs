using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A handle that opens or closes something when it is pulled far enough, or pressed.</summary>
public sealed class PullHandle : ButtonObject, IDragged
{
    /// <summary>The distance to pull, in canvas units: upwards, or downwards if negative.</summary>
    public float GAP = 30;

    /// <summary>Called while a finger pulls: 0 at rest, 1 at the full distance.</summary>
    public Action<float>? Pulling;

    /// <summary>Called when the handle has been pulled far enough, or pressed.</summary>
    public Action? Pulled;

    protected override void OnCreated()
    {
        base.OnCreated();
        btn.Click.Add(() => Pulled?.Invoke());
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        isHeld = false;
    }

    bool IDragged.Wants(Vector2 way) => way.Y * GAP > 0;

    void IDragged.DragStarted(Press press)
    {
        isHeld = true;
        Pull(press);
    }

    void IDragged.Dragged(Press press) => Pull(press);

    void IDragged.DragEnded(Press press)
    {
        if (isHeld)
            Pulling?.Invoke(0);
        isHeld = false;
    }

    bool isHeld;

    void Pull(Press press)
    {
        if (!isHeld)
            return;
        float way = Math.Clamp((press.Point.Y - press.Start.Y) / GAP, 0, 1);
        Pulling?.Invoke(way);
        if (way < 1)
            return;
        // The handle counts as pulled before the finger lets go.
        isHeld = false;
        Pulled?.Invoke();
    }
}
