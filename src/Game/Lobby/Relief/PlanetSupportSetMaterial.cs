using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How holograms look while it is shown.</summary>
public sealed class PlanetSupportSetMaterial : Component
{
    /// <summary>Brighter than white in its blue.</summary>
    public Vector4 hologramColor = new(0, 0.4470588f, 1.498039f, 0.8235294f);

    /// <summary>Lines a pixel.</summary>
    public float scanlineTiling = 0.15f;

    /// <summary>Pixels a second that they wander.</summary>
    public float scanlineSpeed = 20;

    /// <summary>Pixels that a disturbance is high.</summary>
    public float distortionScale = 30;

    /// <summary>A model is worn by light alone.</summary>
    public static void PutOn(Node model)
    {
        foreach (var part in model.GetAllBelow<MeshRenderer>())
            part.Material = hologram;
    }

    public void SetPlanetSupportMaterialParameters()
    {
        MaterialValues.Global.Set("_HologramColor", hologramColor);
        MaterialValues.Global.Set("_ScanLineParam", new Vector4(scanlineTiling, scanlineSpeed, distortionScale, 0));
    }

    protected override void OnEnabled() => SetPlanetSupportMaterialParameters();

    static readonly Material hologram = Material.Parse("hologram adds");
}
