using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A line around a whole ship.</summary>
public class ArcwingFXOutline : ArcwingFXBase
{
    public Color fxColor = Color.White;

    /// <summary>The width of the line, in pixels of a picture 1280 high.</summary>
    public float fxThickness = 5;

    protected override Material EffectMaterial => material;

    protected override void SetFXMaterialProperty()
    {
        SetColorProperty("_FxColor", fxColor);
        SetFloatProperty("_FxThickness", fxThickness);
    }

    protected override Mesh? FormOf(MeshRenderer part) => part.Mesh?.Closed;

    static readonly Material material = new()
    {
        Vertex = "outline.vert",
        Fragment = "outline.frag",
        IsInsideOut = true,
    };
}

/// <summary>A layer of light a little outside the ship, brightest at its rim.</summary>
public sealed class ArcwingFXShield : ArcwingFXOutline
{
    public Gradient fresnelRamp = Gradient.Parse("0:black 0.5:#404040 1:white");

    protected override Material EffectMaterial => material;

    protected override void SetStatic() => SetTextureProperty("_Ramp", fresnelRamp.ToTexture());

    static readonly Material material = new()
    {
        Vertex = "outline.vert",
        Fragment = "ship-rim.frag",
        Adds = true,
    };
}
