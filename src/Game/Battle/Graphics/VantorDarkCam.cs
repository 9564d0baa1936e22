using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Draws its camera's picture through a material.</summary>
public sealed class VantorDarkCam : PostProcess
{
    /// <summary>The material; without one this switches itself off.</summary>
    public Material? material;

    protected override bool Draw(Texture picture, RenderTarget to)
    {
        if (material is null)
        {
            Enabled = false;
            return false;
        }
        to.Paint(picture, material);
        return true;
    }
}
