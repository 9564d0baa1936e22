using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The look of an object at its place.</summary>
public sealed class SetupObjectModel : ShipModelInterface
{
    public Node m_ModelObj;

    /// <summary>The mine, if the object is one; else null.</summary>
    public MineObject? m_MineObject => Get<MineObject>();

    /// <summary>How full an absorber is, 0 to 1.</summary>
    public float Charge
    {
        set => m_ModelObj.GetBelow<ModelLook>()?.Flash = value * BrightestFlash;
    }

    public override void Init()
    {
        lights = [.. Node.GetAllBelow<Jet>().Select(static it => (it, it.Light))];
        skins = [.. Node.GetAllBelow<MeshRenderer>()];
        // The same sphere in all views, because the view may change while the object stands.
        tranTopViewColSphere = null;
        if (tranColSphere == null)
            return;
        // The collision sphere is a little larger than the object, so that it is easier to hit.
        tranColSphere.LocalScale *= EasierToHit;
        m_Col = tranColSphere.Add<SphereCollider>();
        m_Col.Radius = 1;
        tranColSphere.Tag = Utility.SETUPOBJECT;
    }

    /// <summary>Sets the side of the object. Only the other side can hit it, and its light tells which side it is on.</summary>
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

    /// <summary>Sets whether shots and ships touch the object.</summary>
    public void SetTouchable(bool value)
    {
        if (m_Col != null)
            m_Col.Enabled = value;
    }

    const float EasierToHit = 1.3f;

    /// <summary>The light of a full absorber, as a share of white.</summary>
    const float BrightestFlash = 0.6f;

    /// <summary>The light of enemies' objects: a yellowish green.</summary>
    static readonly Vector3 Hostile = new(1.1f, 1.5f, 0.3f);

    /// <summary>The jets of the model, with the light that their file gives them.</summary>
    (Jet Jet, Vector3 Own)[] lights = [];
    MeshRenderer[] skins = [];
    SphereCollider? m_Col;
}
