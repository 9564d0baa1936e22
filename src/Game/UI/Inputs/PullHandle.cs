using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A handle that opens something when it is pulled far enough or pressed, and closes it the other way.</summary>
public sealed class PullHandle : ButtonObject, IDragged
{
    /// <summary>How far it has to be pulled, in canvas units: upwards, or downwards below 0.</summary>
    public float GAP = 30;

    /// <summary>Told while a finger pulls: 0 at rest, 1 when it is enough.</summary>
    public Action<float>? Pulling;

    /// <summary>It has been pulled far enough, or pressed.</summary>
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
        // There is no need to let go first.
        isHeld = false;
        Pulled?.Invoke();
    }
}
