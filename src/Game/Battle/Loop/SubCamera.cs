using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows one ship in a small picture of its own.</summary>
public sealed class SubCamera : Component
{
    public Node obj;
    public Node tran;
    public Camera cam;
    public Node tranCam;

    [Fresh]
    public FieldShip? target;

    [ToBuild]
    public void Init() { }

    /// <summary>Looks at the ship from that far.</summary>
    [ToBuild]
    public void Show(FieldShip? value, float valueZ) { }

    [ToBuild]
    public void Hide() { }
}
