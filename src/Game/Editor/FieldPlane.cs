using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Reports presses, drags and the wheel over the field, in the coordinates that all canvases share.</summary>
public sealed class FieldPlane : Component, IPressed, IDragged, IWheeled
{
    /// <summary>Called with the place where the pointer goes down.</summary>
    public Action<Vector2>? Pressed;

    /// <summary>Called while the pointer is dragged, with its place and its way since the last call.</summary>
    public Action<Vector2, Vector2>? Pulled;

    /// <summary>Called when the pointer lets go; true if it hadn't moved.</summary>
    public Action<bool>? Released;

    /// <summary>Called when the wheel turns, with its notches.</summary>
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
