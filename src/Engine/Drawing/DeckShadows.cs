using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// The shadows of the ships on a deck: those on the floor, and those that the ships cast on themselves. Parked ships stand still,
/// so they are only drawn anew when something has moved.
/// </summary>
internal sealed class DeckShadows : IDisposable
{
    /// <summary>
    /// The shadows on the floor, one in each colour: red straight below the ships, green away from the rim light, blue where
    /// something touches the floor. Null until they are first drawn.
    /// </summary>
    public Texture? Picture => picture?.Texture;

    /// <summary>Draws the shadows, if something has moved.</summary>
    /// <param name="middle">The middle of the landing place.</param>
    /// <param name="reach">How far from there shadows fall, in metres.</param>
    public void Update(Vector3 middle, float reach, SceneLight light)
    {
        DrawQueue.CollectShadows();
        int now = HashCode.Combine(DrawQueue.PlacesHash, Quality.ShadesHulls);
        if (picture is null || now != seen)
            Draw(middle, reach, light);
        seen = now;
        DrawQueue.Clear();
    }

    /// <summary>Gives a shader the shadows that ships cast on themselves.</summary>
    /// <param name="unit">The texture unit for their picture.</param>
    public void ShadeHulls(ShaderProgram shader, int unit) => onHulls.Apply(shader, unit);

    /// <summary>Frees the larger picture while the deck isn't seen. The next update draws all shadows anew.</summary>
    public void Rest()
    {
        onHulls.Dispose();
        seen = 0;
    }

    public void Dispose()
    {
        onHulls.Dispose();
        picture?.Dispose();
    }

    // The width of the picture in pixels. The shadows on the floor are soft, so few will do.
    const int Size = 512;

    // Metres above the floor. Feet and other parts that are nearer darken it.
    const float Contact = 0.6f;

    // The height of the rim light's direction from which on its shadows get no longer.
    const float LowestRim = 0.1f;

    readonly ShadowMap onHulls = new();
    RenderTarget? picture;

    // A hash of everything that cast a shadow when they were drawn.
    int seen;

    void Draw(Vector3 middle, float reach, SceneLight light)
    {
        picture ??= new RenderTarget(Size, Size, depth: false, mipmaps: true);
        picture.Bind();
        Gpu.Gl.ClearColor(0, 0, 0, 1);
        Gpu.Gl.Clear(ClearBufferMask.ColorBufferBit);
        Gpu.Prepare(Blend.None);
        var rim = light.RimDirection;
        Gpu.Gl.ColorMask(red: true, green: false, blue: false, alpha: false);
        DrawForms(middle, reach, lean: Vector2.Zero);
        Gpu.Gl.ColorMask(red: false, green: true, blue: false, alpha: false);
        DrawForms(middle, reach, lean: new Vector2(rim.X, rim.Z) / MathF.Max(rim.Y, LowestRim));
        Gpu.Gl.ColorMask(red: false, green: false, blue: true, alpha: false);
        DrawForms(middle, reach, lean: Vector2.Zero, height: Contact);
        Gpu.Gl.ColorMask(true, true, true, true);
        picture.MakeMipmaps();
        if (Quality.ShadesHulls)
            onHulls.Draw(middle, reach, light.KeyDirection);
    }

    /// <summary>Draws the outlines of all ships onto the floor, into the colour that is switched on.</summary>
    /// <param name="lean">Metres that the shadow moves sideways for each metre of height.</param>
    /// <param name="height">Only parts below this height cast the shadow, in metres.</param>
    static void DrawForms(Vector3 middle, float reach, Vector2 lean, float height = float.PositiveInfinity)
    {
        // Looks down: x stays x, z becomes the picture's y, and what lies too high is cut off as too far away.
        var down = new Matrix4x4(1, 0, 0, 0, -lean.X, -lean.Y, reach / height, 0, 0, 1, 0, 0, 0, 0, 0, 1);
        var place = Matrix4x4.CreateTranslation(-middle) * down * Matrix4x4.CreateScale(1 / reach);
        place.M44 = 1;
        Shaders.Get("mesh.vert", "flat.frag").Use().Set("viewProjection", place);
        DrawQueue.DrawForms();
    }
}
