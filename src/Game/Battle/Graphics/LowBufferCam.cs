using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Copies the solid parts of its camera's picture, at half the size, to "_GrabHalfBuffer". Shaders of holograms and hot air read
/// it.
/// </summary>
public sealed class LowBufferCam : PostProcess
{
    public const string GrabHalfBuffer = "_GrabHalfBuffer";

    protected override bool WantsSolids => true;

    protected override void OnSolids(Texture picture)
    {
        int width = Math.Max(1, picture.Width / 2);
        int height = Math.Max(1, picture.Height / 2);
        if (half is null || (half.Width, half.Height) != (width, height))
        {
            half?.Dispose();
            half = new RenderTarget(width, height, depth: false, bright: true);
        }
        half.Paint(picture);
        MaterialValues.Global.Set(GrabHalfBuffer, half.Texture);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (half is null)
            return;
        if (MaterialValues.Global.GetTexture(GrabHalfBuffer) == half.Texture)
            MaterialValues.Global.Remove(GrabHalfBuffer);
        half.Dispose();
        half = null;
    }

    RenderTarget? half;
}
