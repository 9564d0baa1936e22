using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The named places of a model that battles work with.</summary>
public class ShipModelInterface : Component
{
    public Node obj = null!;
    public Node tran = null!;

    // Where shots leave: muzzles, launchers, turrets.
    public Node[] tranBullet = [];
    public Node[] tranMissile = [];
    public Node[] tranTurrets = [];

    /// <summary>The body that can be hit, and the one for the view from above.</summary>
    public Node? tranColSphere;
    public Node? tranTopViewColSphere;
}
