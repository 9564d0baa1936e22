using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Light along the rim of a ship while something strengthens it.</summary>
public sealed class ArcwingFXFresnel : ArcwingFXBase
{
    /// <summary>
    /// The brightness from the surfaces that face the camera to the rim, in the colour of the ship's own light.
    /// </summary>
    public Gradient fresnelRamp = Gradient.Parse("0:black 0.45:#303030 1:white");

    protected override Material EffectMaterial => material;

    protected override void SetStatic() => SetTextureProperty("_Ramp", fresnelRamp.ToTexture());

    static readonly Material material = new() { Fragment = "ship-rim.frag", Adds = true };
}
