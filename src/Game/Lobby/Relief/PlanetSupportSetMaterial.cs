using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The look of holograms, set while this component is shown.</summary>
public sealed class PlanetSupportSetMaterial : Component
{
    /// <summary>The colour. Its blue is above 1, so that it glows.</summary>
    public Vector4 hologramColor = new(0, 0.4470588f, 1.498039f, 0.8235294f);

    /// <summary>The number of lines per pixel.</summary>
    public float scanlineTiling = 0.15f;

    /// <summary>The speed of the lines in pixels per second.</summary>
    public float scanlineSpeed = 20;

    /// <summary>The height of a distortion in pixels.</summary>
    public float distortionScale = 30;

    /// <summary>Gives all parts of a model the material of holograms.</summary>
    public static void PutOn(Node model)
    {
        foreach (var part in model.GetAllBelow<MeshRenderer>())
            part.Material = hologram;
    }

    /// <summary>Sets the look of all holograms, which share it.</summary>
    public void SetPlanetSupportMaterialParameters()
    {
        MaterialValues.Global.Set("_HologramColor", hologramColor);
        MaterialValues.Global.Set("_ScanLineParam", new Vector4(scanlineTiling, scanlineSpeed, distortionScale, 0));
    }

    protected override void OnEnabled() => SetPlanetSupportMaterialParameters();

    static readonly Material hologram = Material.Parse("hologram adds");
}
