using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Draws its camera's picture through a material.</summary>
public sealed class VantorDarkCam : PostProcess
{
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
