using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A band of light that flows over a ship, thrown on it from one side: it gains power.</summary>
public class ArcwingFXFlow : ArcwingFXBase
{
    public FXAxis fxAxis = FXAxis.Right;

    /// <summary>Degrees about the axis.</summary>
    public float fxAngle = 90;
    public bool fxSaturateUV;
    public Color fxColor = Color.White;
    public float fxIntensity = 1;

    /// <summary>Where the band is, and how strong, over seconds.</summary>
    public Curve fxFlowCurve = Curve.Line(0, 0, 1, 1);
    public Curve fxIntensityCurve = Curve.Level(1);

    /// <summary>Switches itself off when both curves have run out.</summary>
    public bool autoEndDisable;
    public Texture? flowTexture;
    public float fxVPosition = 0.5f;

    /// <summary>The strength is read so many seconds ahead.</summary>
    protected virtual float Lead => 0.5f;

    protected override Material Shader => shader;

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

    static readonly Material shader = new() { Fragment = "ship-flow.frag", Adds = true };
}

/// <summary>The same a second time on one ship: it gains a level.</summary>
public sealed class ArcwingFXFlow2 : ArcwingFXFlow;

/// <summary>Rings of light that run out from one place on the ship.</summary>
public sealed class ArcwingFXRadial : ArcwingFXFlow
{
    protected override float Lead => 0;

    protected override Material Shader => shader;

    static readonly Material shader = new() { Fragment = "ship-rings.frag", Adds = true };
}
