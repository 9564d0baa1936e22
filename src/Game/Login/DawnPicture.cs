using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The picture of a dawn behind login and loading. It is painted when it is first shown, and again whenever one of its values has
/// changed.
/// </summary>
[Needs(typeof(RawImage))]
public sealed class DawnPicture : Component
{
    /// <summary>The way flown around the planet; 1 is once around it.</summary>
    public float Flown;

    /// <summary>How far the sun has risen, from 0 to 1.</summary>
    public float Sun = 0.5f;

    protected override void OnEnabled() => Paint();

    protected override void OnLateUpdate()
    {
        if ((Flown, Sun) != painted && Gpu.IsDrawing)
            Paint();
    }

    protected override void OnDestroyed()
    {
        map?.Dispose();
        picture?.Dispose();
    }

    // The size of the painted map of the ground, in pixels.
    const int MapWidth = 512;
    const int MapHeight = 1024;

    // The seconds after which the shader's clock begins again, because a float loses precision as it grows.
    const float ClockPeriod = 1000;

    // The scale of the picture's width and height on slow devices, where it has about a third of the pixels.
    const float ScaleWhenSlow = 0.6f;

    static readonly Material ground = new() { Fragment = "dawn-map.frag" };

    readonly Material dawn = new() { Fragment = "dawn.frag" };
    RenderTarget? map;
    RenderTarget? picture;

    // The values of the painted picture; null before the first one.
    (float Flown, float Sun)? painted;

    void Paint()
    {
        if (!Gpu.IsOpen)
            return;
        if (map is null)
        {
            map = new RenderTarget(MapWidth, MapHeight, depth: false, bright: true);
            map.Paint(ground);
        }
        float scale = Quality.Step > 1 ? ScaleWhenSlow : 1;
        int width = (int)(Screen.Width * scale),
            height = (int)(Screen.Height * scale);
        if (picture is null || (picture.Width, picture.Height) != (width, height))
        {
            picture?.Dispose();
            picture = new RenderTarget(width, height, depth: false);
            Get<RawImage>()!.Texture = picture.Texture;
        }
        dawn.Values.Set("map", map.Texture);
        dawn.Values.Set("aspect", width / (float)height);
        dawn.Values.Set("flown", Flown);
        dawn.Values.Set("sun", Sun);
        dawn.Values.Set("time", (float)(Time.Now % ClockPeriod));
        picture.Paint(dawn);
        painted = (Flown, Sun);
    }
}
