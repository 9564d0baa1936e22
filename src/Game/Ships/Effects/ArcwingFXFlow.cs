using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The base of lights that move over a ship.</summary>
public abstract class ArcwingFXFlowBase : ArcwingFXBase
{
    public FXAxis fxAxis = FXAxis.Right;

    /// <summary>The turn about the axis, in degrees.</summary>
    public float fxAngle = 90;

    /// <summary>Whether the picture's coordinates run from 0 to 1 instead of -0.5 to 0.5.</summary>
    public bool fxSaturateUV;
    public Color fxColor = Color.White;
    public float fxIntensity = 1;

    /// <summary>The position of the band over the seconds.</summary>
    public Curve fxFlowCurve = Curve.Line(0, 0, 1, 1);

    /// <summary>The strength of the band over the seconds.</summary>
    public Curve fxIntensityCurve = Curve.Level(1);

    /// <summary>Whether the effect switches itself off at the end of both curves.</summary>
    public bool autoEndDisable;
    public Texture? flowTexture;

    /// <summary>The height on the picture that lies on the middle of the ship, from 0 to 1.</summary>
    public float fxVPosition = 0.5f;

    /// <summary>How many seconds the strength is ahead of the position.</summary>
    protected virtual float Lead => 0.5f;

    protected override Material EffectMaterial => material;

    protected override void SetFXTime()
    {
        localTime += Time.Delta;
        if (autoEndDisable && MathF.Max(fxFlowCurve.End, fxIntensityCurve.End) <= localTime)
            Enabled = false;
    }

    protected override void SetFXMaterialProperty()
    {
        Project(fxAxis, fxAngle, fxSaturateUV);
        SetTextureProperty("_EffectTex", flowTexture);
        float strength = fxIntensityCurve.At(localTime + Lead) * fxIntensity;
        SetVectorProperty("_FxProperties", new Vector4(strength, 0, fxVPosition, fxFlowCurve.At(localTime)));
        SetColorProperty("_FxColor", fxColor);
    }

    static readonly Material material = new() { Fragment = "ship-flow.frag", Adds = true };
}

/// <summary>A band of light that moves over a ship when it gains power.</summary>
public sealed class ArcwingFXFlow : ArcwingFXFlowBase;

/// <summary>A second band of light on the same ship, for when it gains a level.</summary>
public sealed class ArcwingFXFlow2 : ArcwingFXFlowBase;

/// <summary>Rings of light that spread from one point of the ship.</summary>
public sealed class ArcwingFXRadial : ArcwingFXFlowBase
{
    protected override float Lead => 0;

    protected override Material EffectMaterial => material;

    static readonly Material material = new() { Fragment = "ship-rings.frag", Adds = true };
}
