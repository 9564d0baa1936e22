using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The field under the pointer: it tells of presses, pulls and the wheel, in places that all canvases share.</summary>
public sealed class FieldPlane : Component, IPressed, IDragged, IWheeled
{
    /// <summary>The pointer goes down.</summary>
    public Action<Vector2>? Pressed;

    /// <summary>It moves: where it is, and the way since the last time.</summary>
    public Action<Vector2, Vector2>? Pulled;

    /// <summary>It has let go; true when it had not moved.</summary>
    public Action<bool>? Released;

    public Action<float>? Rolled;

    void IPressed.Pressed(Press press) => Pressed?.Invoke(press.Point);

    void IPressed.Released(Press press) => Released?.Invoke(!press.IsDrag);

    void IPressed.Clicked(Press press) { }

    bool IDragged.Wants(Vector2 way) => true;

    void IDragged.DragStarted(Press press) => Pulled?.Invoke(press.Point, press.Point - press.Start);

    void IDragged.Dragged(Press press) => Pulled?.Invoke(press.Point, press.Step);

    void IDragged.DragEnded(Press press) { }

    bool IWheeled.Wheeled(float notches)
    {
        Rolled?.Invoke(notches);
        return true;
    }
}
