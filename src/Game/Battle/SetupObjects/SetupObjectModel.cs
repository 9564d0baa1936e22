using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What a thing looks like at its place.</summary>
public sealed class SetupObjectModel : ShipModelInterface
{
    public Collider m_Col;
    public Node m_ModelObj;
    public MineObject? m_MineObject;

    protected override void OnEnabled() => m_ModelObj.SetActive(true);
}
