using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What a thing looks like at its place.</summary>
public sealed class SetupObjectModel : ShipModelInterface
{
    public Node m_ModelObj;

    /// <summary>It is a mine.</summary>
    public MineObject? m_MineObject => Get<MineObject>();

    /// <summary>How much a thing that swallows hits has in it, from 0 to 1.</summary>
    public float Charge
    {
        set => m_ModelObj.GetBelow<ModelLook>()?.Flash = value * 0.6f;
    }

    public override void Init()
    {
        if (tranColSphere == null)
            return;
        // A ball a little larger than the thing is easier to hit.
        tranColSphere.LocalScale *= 1.3f;
        m_Col = tranColSphere.Add<SphereCollider>();
        m_Col.Radius = 1;
        tranColSphere.Tag = Utility.SETUPOBJECT;
    }

    /// <summary>Only the other side can hit it.</summary>
    public void SetSide(bool isPlayer)
    {
        if (tranColSphere != null)
            tranColSphere.Layer = Layers.Number(isPlayer ? "COL_SETUP_OBJECT_PLAYER" : "COL_SETUP_OBJECT_ENEMY");
        SetTouchable(true);
    }

    public void SetTouchable(bool value)
    {
        if (m_Col != null)
            m_Col.Enabled = value;
    }

    SphereCollider? m_Col;
}
