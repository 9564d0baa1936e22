using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The shield around a ship. It can be seen only when it appears, is hit or breaks. A battle controls it; elsewhere it appears
/// when the component is switched on and breaks when it is switched off.
/// </summary>
public sealed class ArcwingFXShieldBase : Component
{
    /// <summary>How far the shield stands off its shell when it begins to appear.</summary>
    public float shieldOnSize = 1;

    /// <summary>The seconds in which the shield appears.</summary>
    public float shieldOnSpeed = 0.5f;
    public Ease shieldOnEase = Ease.OutQuad;

    /// <summary>How far the shield stands off its shell at rest.</summary>
    public float shieldDefaultSize = 0.4f;

    /// <summary>How far the shield stands off its shell when it has broken.</summary>
    public float shieldOffSize = 1.4f;

    /// <summary>The seconds in which the shield breaks.</summary>
    public float shieldOffSpeed = 0.5f;
    public Ease shieldOffEase = Ease.OutQuad;

    /// <summary>Whether a hit is still to be shown.</summary>
    [NotCopied]
    public bool hit;

    /// <summary>The place of that hit in the world.</summary>
    [NotCopied]
    public Vector3 hitPos;

    /// <summary>Prepares the shield before a battle.</summary>
    public void Init()
    {
        Build();
        SetActive(true);
        material.Prepare();
        ArcwingFXShieldObject.material.Prepare();
        while (hitObjectList.Count < MostRipples)
            MakeRipple();
    }

    /// <summary>
    /// Called in each frame of a battle: shows the last hit, and lets a broken shield appear again once it recovers.
    /// </summary>
    public void UpdateShield(float left)
    {
        if (isBroken && left > 0)
            Raise();
        if (!hit || shell == null)
            return;
        hit = false;
        if (left > 0)
            GetPooledObject().Show(HitMatrix());
        else
            Break();
    }

    /// <summary>Shows the shield in a battle. From now on, hits on it are shown.</summary>
    public void Raise()
    {
        isBroken = false;
        SetActive(true);
        Enabled = true;
        ShieldON();
    }

    public void ShieldON()
    {
        Begin(isBreaking: false);
        Tween
            .Value(Node, 1, 0, shieldOnSpeed, this, SetAlpha, shieldOnEase)
            .Then(this, static it => it.shell!.Enabled = false);
        Tween.Value(Node, shieldOnSize, shieldDefaultSize, shieldOnSpeed, this, SetSize, shieldOnEase);
    }

    /// <summary>Shows how the shield breaks, then hides it.</summary>
    public void ShieldOFF()
    {
        Begin(isBreaking: true);
        Tween.Value(Node, 1, 0, shieldOffSpeed, this, SetAlpha, shieldOffEase);
        Tween
            .Value(Node, shieldDefaultSize, shieldOffSize, shieldOffSpeed, this, SetSize, shieldOffEase)
            .Then(this, static it => it.Vanish());
    }

    protected override void OnEnabled()
    {
        if (!IsInBattle)
            ShieldON();
    }

    protected override void OnDisabled()
    {
        if (!IsInBattle && IsShown)
            ShieldOFF();
    }

    static readonly Material material = new() { Fragment = "shield.frag", Adds = true };

    // The number of ripples made in advance. Under heavy fire a new one begins in every frame, and each lasts for half a second.
    const int MostRipples = 31;

    // How much larger than the ship the shield is, sideways and upwards. Around a flat ship it has this share of the ship's width.
    const float Around = 1.12f;
    const float Above = 1.5f;
    const float Flattest = 0.5f;

    readonly List<ArcwingFXShieldObject> hitObjectList = [];
    MeshRenderer? shell;
    bool isBroken;

    static bool IsInBattle => SoundManager.Scene is { IsBattle: true };

    void Break()
    {
        isBroken = true;
        Enabled = false;
        ShieldOFF();
    }

    void Begin(bool isBreaking)
    {
        Build();
        Tween.Cancel(Node);
        shell!.Enabled = true;
        shell.Values.Set("_ShieldOFFMode", isBreaking ? 1f : 0f);
    }

    void Build()
    {
        if (shell != null)
            return;
        Fit();
        shell = Get<MeshRenderer>() ?? Node.Add<MeshRenderer>();
        shell.Mesh = Mesh.Ball;
        shell.Material = material;
        shell.Enabled = false;
        shell.Values.MakeRoom(4);
        if (GetAbove<ModelLook>() is { } look)
            shell.Values.Set("_FxColor", new Vector4(look.Model.Glow, 1));
    }

    /// <summary>Fits the shield around the ship, unless the file has given it a size.</summary>
    void Fit()
    {
        if (Node.LocalScale != Vector3.One || GetAbove<ModelLook>() is not { Model: { } model })
            return;
        var half = (model.Max - model.Min) / 2;
        Node.LocalPosition = (model.Max + model.Min) / 2;
        Node.LocalScale = new Vector3(half.X * Around, MathF.Max(half.Y * Above, half.X * Flattest), half.Z * Around);
    }

    static void SetAlpha(ArcwingFXShieldBase it, float value) => it.shell!.Values.Set("_ShieldAlpha", value);

    static void SetSize(ArcwingFXShieldBase it, float value) => it.shell!.Values.Set("_FxThickness", value);

    void Vanish()
    {
        shell!.Enabled = false;
        SetActive(false);
    }

    /// <summary>
    /// The matrix that looks from the hit to the middle of the shield. The ripple spreads from the middle of that picture.
    /// </summary>
    Matrix4x4 HitMatrix()
    {
        var (middle, radius) = shell!.Ball;
        var way = middle - hitPos;
        way = way.LengthSquared() > 1e-6f ? Vector3.Normalize(way) : Vector3.UnitZ;
        return ArcwingFXBase.orthoVP(radius, Rotations.Look(way), middle - way * radius, isSaturate: false);
    }

    ArcwingFXShieldObject GetPooledObject()
    {
        foreach (var it in hitObjectList)
            if (!it.Node.IsActive)
                return it;
        return MakeRipple();
    }

    ArcwingFXShieldObject MakeRipple()
    {
        var ripple = new Node("ripple", Node).Add<ArcwingFXShieldObject>();
        ripple.Node.Layer = Node.Layer;
        ripple.Init();
        hitObjectList.Add(ripple);
        return ripple;
    }
}

/// <summary>A ripple on a shield that spreads from a hit, then hides itself.</summary>
public sealed class ArcwingFXShieldObject : Component
{
    /// <summary>The width of the ripple, as a share of the shield.</summary>
    public float fxThickness = 0.06f;

    /// <summary>How far the ripple spreads, as a share of the shield.</summary>
    public float shieldHitRange = 0.3f;

    /// <summary>The seconds in which the ripple spreads.</summary>
    public float shieldOffRange = 0.5f;
    public Ease ease = Ease.OutQuad;

    public void Init()
    {
        SetActive(false);
        skin = Node.Add<MeshRenderer>();
        skin.Mesh = Mesh.Ball;
        skin.Material = material;
        skin.Values.Set("_HitVPMat", Matrix4x4.Identity);
        skin.Values.Set("_FxColor", new Vector4(GetAbove<ModelLook>() is { } look ? look.Model.Glow : Vector3.One, 1));
        Run(0);
    }

    public void Show(in Matrix4x4 hitVPMatrix)
    {
        SetActive(true);
        skin.Values.Set("_HitVPMat", hitVPMatrix);
        Tween
            .Value(Node, 0, 1, shieldOffRange, this, static (it, share) => it.Run(share), ease)
            .Then(this, static it => it.SetActive(false));
    }

    internal static readonly Material material = new() { Fragment = "shield-hit.frag", Adds = true };

    MeshRenderer skin;

    void Run(float share) =>
        skin.Values.Set("_ShieldParam", new Vector4(fxThickness, shieldHitRange * share, 1 - share, 0));
}
