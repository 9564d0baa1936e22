using System.Numerics;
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
        lights = [.. Node.GetAllBelow<Jet>().Select(static it => (it, it.Light))];
        skins = [.. Node.GetAllBelow<MeshRenderer>()];
        if (tranColSphere == null)
            return;
        // A ball a little larger than the thing is easier to hit.
        tranColSphere.LocalScale *= 1.3f;
        m_Col = tranColSphere.Add<SphereCollider>();
        m_Col.Radius = 1;
        tranColSphere.Tag = Utility.SETUPOBJECT;
    }

    /// <summary>Only the other side can hit it, and sees by its light whose it is.</summary>
    public void SetSide(bool isPlayer)
    {
        foreach (var (jet, own) in lights)
            jet.Light = isPlayer ? own : Hostile;
        foreach (var skin in skins)
        {
            skin.Values.Set("_HitColor", new Vector4(Hostile, 1));
            skin.Values.Set("_HIT", isPlayer ? 0 : 1);
        }
        if (tranColSphere != null)
            tranColSphere.Layer = Layers.Number(isPlayer ? "COL_SETUP_OBJECT_PLAYER" : "COL_SETUP_OBJECT_ENEMY");
        SetTouchable(true);
    }

    public void SetTouchable(bool value)
    {
        if (m_Col != null)
            m_Col.Enabled = value;
    }

    static readonly Vector3 Hostile = new(1.1f, 1.5f, 0.3f);

    (Jet Jet, Vector3 Own)[] lights = [];
    MeshRenderer[] skins = [];
    SphereCollider? m_Col;
}
