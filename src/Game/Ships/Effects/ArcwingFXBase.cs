using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The base of effects that cover a ship. Each visible part of the ship is drawn once more with the effect's shader. The
/// component stands on the ship's top node and is off at first.
/// </summary>
public abstract class ArcwingFXBase : Component
{
    /// <summary>An axis of the ship.</summary>
    public enum FXAxis
    {
        Forward,
        Right,
        Up,
    }

    /// <summary>The ship; if it isn't set, the one on the own node.</summary>
    public ShipModel? sm;

    /// <summary>
    /// The matrix that projects a picture on a ship from one side. What lies within <paramref name="size"/> of the middle gets
    /// coordinates between -0.5 and 0.5, or between 0 and 1 if <paramref name="isSaturate"/> is set.
    /// </summary>
    /// <param name="r">The direction of the projection.</param>
    /// <param name="t">The middle of the picture, in the world.</param>
    public static Matrix4x4 orthoVP(float size, Quaternion r, Vector3 t, bool isSaturate)
    {
        var shrink = Matrix4x4.CreateScale(1 / (2 * size), 1 / (2 * size), 1);
        if (isSaturate)
            (shrink.M41, shrink.M42) = (0.5f, 0.5f);
        return Matrix4x4.CreateTranslation(-t) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(r)) * shrink;
    }

    protected ArcwingFXBase() => Enabled = false;

    /// <summary>The material of the effect, with its shader.</summary>
    protected abstract Material EffectMaterial { get; }

    /// <summary>The seconds since the effect was switched on, in effects that count them.</summary>
    protected float localTime;

    /// <summary>A sphere around the whole ship, measured when the effect was prepared.</summary>
    protected (Vector3 Middle, float Radius) wholeBoundingSphere;

    /// <summary>Sets the shader values that never change.</summary>
    protected virtual void SetStatic() { }

    /// <summary>Sets the shader values of this frame. Called only if the ship is visible.</summary>
    protected virtual void SetFXMaterialProperty() { }

    /// <summary>Counts the time of the effect, and may switch it off.</summary>
    protected virtual void SetFXTime() { }

    protected void SetFloatProperty(string name, float x)
    {
        foreach (var it in fxMat)
            it.Values.Set(name, x);
    }

    protected void SetVectorProperty(string name, Vector4 x)
    {
        foreach (var it in fxMat)
            it.Values.Set(name, x);
    }

    protected void SetColorProperty(string name, Color x) => SetVectorProperty(name, x.ToVector());

    protected void SetMatrixProperty(string name, in Matrix4x4 x)
    {
        foreach (var it in fxMat)
            it.Values.Set(name, x);
    }

    protected void SetTextureProperty(string name, Texture? x)
    {
        foreach (var it in fxMat)
            it.Values.Set(name, x);
    }

    /// <summary>Projects a picture on the ship from a side, given by a turn about an axis.</summary>
    protected void Project(FXAxis axis, float degrees, bool isSaturate)
    {
        var about = axis switch
        {
            FXAxis.Forward => Vector3.UnitZ,
            FXAxis.Right => Vector3.UnitX,
            _ => Vector3.UnitY,
        };
        var from = Node.Rotation * Rotations.About(about, degrees);
        SetMatrixProperty("_ObjectProjectionVP", orthoVP(wholeBoundingSphere.Radius, from, Node.Position, isSaturate));
    }

    protected override void OnEnabled()
    {
        localTime = 0;
        Show(true);
    }

    protected override void OnStarted() => Prepare();

    /// <summary>Creates the parts of the effect before it is first shown.</summary>
    public void Prepare()
    {
        sm = sm.OrNull() ?? Get<ShipModel>();
        if (sm == null || fxRenderer.Length > 0)
            return;
        wholeBoundingSphere = BallAround(sm.renderers);
        // Parts that share a material share one in the effect too.
        var materials = new Dictionary<Material, Material>();
        fxRenderer = new MeshRenderer[sm.renderers.Length];
        for (int i = 0; i < fxRenderer.Length; i++)
        {
            var part = sm.renderers[i];
            if (!materials.TryGetValue(part.Material, out var material))
                materials[part.Material] = material = part.Material.WithShaderOf(EffectMaterial);
            var over = new Node(part.Name, part.Node) { Layer = part.Node.Layer }.Add<MeshRenderer>();
            over.Mesh = FormOf(part);
            over.Material = material;
            fxRenderer[i] = over;
        }
        fxMat = [.. materials.Values];
        SetStatic();
        Show(Enabled);
    }

    protected override void OnUpdate()
    {
        if (sm == null)
            return;
        SetFXTime();
        if (!Enabled)
            return;
        bool isSeen = false;
        for (int i = 0; i < fxRenderer.Length; i++)
        {
            bool isPartSeen = IsPartSeen(sm.renderers[i]);
            fxRenderer[i].SetActive(isPartSeen);
            isSeen |= isPartSeen;
        }
        if (isSeen)
            SetFXMaterialProperty();
    }

    protected override void OnDisabled() => Show(false);

    protected override void OnDestroyed()
    {
        foreach (var it in fxRenderer)
            World.Destroy(it.Node);
    }

    /// <summary>Whether the effect shows on a part of the hull.</summary>
    protected virtual bool IsPartSeen(MeshRenderer part) => part.IsSeen;

    /// <summary>The mesh that is drawn over a part of the hull.</summary>
    protected virtual Mesh? FormOf(MeshRenderer part) => part.Mesh;

    MeshRenderer[] fxRenderer = [];
    Material[] fxMat = [];

    void Show(bool isOn)
    {
        foreach (var it in fxRenderer)
            it.SetActive(isOn);
    }

    static (Vector3, float) BallAround(MeshRenderer[] parts)
    {
        Vector3 min = new(float.MaxValue),
            max = new(float.MinValue);
        foreach (var it in parts)
        {
            var (low, high) = it.Box;
            min = Vector3.Min(min, low);
            max = Vector3.Max(max, high);
        }
        return parts.Length == 0 ? (Vector3.Zero, 0) : ((min + max) / 2, (max - min).Length() / 2);
    }
}
