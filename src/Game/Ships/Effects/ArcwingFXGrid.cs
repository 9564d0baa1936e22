using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A grid in the shape of a ship that fills with light from tail to nose. It replaces the ship while that is being built or
/// rebuilt.
/// </summary>
public sealed class ArcwingFXGrid : ArcwingFXBase
{
    public FXAxis fxAxis = FXAxis.Right;

    /// <summary>The turn about <see cref="fxAxis"/>, in degrees.</summary>
    public float testFloat = 90;

    // These colours are multiplied with the colour of the ship's own light.
    public Gradient fresnelRamp = Gradient.Parse("0:#080808 0.6:#303030 1:#c0c0c0");
    public Gradient flowRamp = Gradient.Parse("0:black 0.5:#606060 1:white");

    /// <summary>The colour of the light along the rim.</summary>
    public Color fxColor = Color.White;

    /// <summary>The colour of the lines, and of the light that fills the ship.</summary>
    public Color fxGridColor = Color.White;

    /// <summary>How much of the ship is filled, from 0 to 1.</summary>
    public float fxFlowValue;

    /// <summary>The number of lines for each metre in both directions, and where they begin.</summary>
    public Vector4 fxGridTile = new(1, 1, 0, 0);

    protected override Material EffectMaterial => material;

    protected override void SetStatic()
    {
        SetTextureProperty("_Ramp", fresnelRamp.ToTexture());
        SetTextureProperty("_FlowRamp", flowRamp.ToTexture());
        // The lines stay in place even if the ship moves.
        Project(fxAxis, testFloat, false);
    }

    protected override void SetFXMaterialProperty()
    {
        SetColorProperty("_FxColor", fxColor);
        SetColorProperty("_FxGridColor", fxGridColor);
        SetVectorProperty("_FxGridTile", fxGridTile);
        SetFloatProperty("_EffectFlowValue", fxFlowValue * 2 - 1);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShowShip(false);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        ShowShip(true);
    }

    // The parts of the ship are hidden, but the effect is shown on all of them.
    protected override bool IsPartSeen(MeshRenderer part) => true;

    static readonly Material material = new() { Fragment = "ship-grid.frag" };

    void ShowShip(bool isShown)
    {
        sm = sm.OrNull() ?? Get<ShipModel>();
        if (sm == null)
            return;
        foreach (var it in sm.renderers)
            it.Enabled = isShown;
    }
}
