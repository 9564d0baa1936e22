using System.Numerics;
using System.Runtime.Intrinsics;
using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>
/// How a model's surface looks in a photo studio: a grey room with a large soft light above. The surface answers to light as in
/// `ship.frag`, and the picture is developed as in `final.frag`: whoever changes a figure there changes it here, too.
/// </summary>
public sealed class StudioLight
{
    // Directions towards two lamps, and the light from above, from the sides and from below.
    static readonly Vector3 Key = Vector3.Normalize(new(0.5f, 0.8f, -0.4f));
    static readonly Vector3 KeyColour = new(1.75f, 1.65f, 1.5f);
    static readonly Vector3 Rim = Vector3.Normalize(new(-0.6f, 0.2f, 0.8f));
    static readonly Vector3 RimColour = new(0.35f, 0.6f, 1);
    static readonly Vector3 Sky = new(0.20f, 0.24f, 0.30f);
    static readonly Vector3 Side = new(0.13f, 0.14f, 0.18f);
    static readonly Vector3 Ground = new(0.10f, 0.08f, 0.07f);

    // How strongly the ship's own light shines, and how deep the relief is. The ship shader has the same figures.
    const float GlowStrength = 3.2f;
    const float ReliefDepth = 1.5f;

    readonly ModelPicture picture;
    readonly byte[] paint;
    readonly byte[] relief;
    readonly Vector3 glow;

    public StudioLight(ModelMaterial material, string? decal)
    {
        picture = decal is null ? material.Paint : material.Decals[decal];
        paint = picture.Unpack();
        relief = material.Relief.Unpack();
        glow = material.Glow;
    }

    /// <summary>
    /// Values that all points of a triangle share: the texture's level of detail, and the directions of its x and y in space.
    /// </summary>
    public readonly record struct Face(int Level, Vector3 Across, Vector3 Down);

    /// <param name="pixels">Twice the triangle's area on the picture.</param>
    public Face FaceOf(in ModelVertex a, in ModelVertex b, in ModelVertex c, float pixels)
    {
        Vector2 ab = b.Uv - a.Uv,
            ac = c.Uv - a.Uv;
        Vector3 toB = b.Position - a.Position,
            toC = c.Position - a.Position;
        float area = ab.X * ac.Y - ab.Y * ac.X,
            texels = MathF.Abs(area) * picture.Size * picture.Size;
        int level = (int)Math.Clamp(0.5f * MathF.Log2(texels / pixels + 1e-6f) + 0.5f, 0, picture.Levels - 1);
        return new(level, Direction((toB * ac.Y - toC * ab.Y) / area), Direction((toC * ab.X - toB * ac.X) / area));
    }

    static Vector3 Direction(Vector3 way) =>
        way.LengthSquared() is > 0 and < float.PositiveInfinity ? Vector3.Normalize(way) : Vector3.Zero;

    /// <summary>The light that a point sends to the eye.</summary>
    public Vector3 Shade(in ModelVertex point, in Face face, Vector3 eye)
    {
        Vector4 coat = Texel(paint, face.Level, point.Uv),
            surface = Texel(relief, face.Level, point.Uv);
        // Pictures hold colours as screens show them; light adds up in linear ones.
        var colour = Power(coat.AsVector3(), 2.2f);
        float rough = surface.Z,
            openSky = surface.W;
        var slope = (new Vector2(surface.X, surface.Y) * 2 - Vector2.One) * ReliefDepth;
        var normal = Vector3.Normalize(Vector3.Normalize(point.Normal) + face.Across * slope.X - face.Down * slope.Y);
        var toEye = Vector3.Normalize(eye - point.Position);

        // The share of light that is reflected as by a mirror, which takes on some of the colour.
        var shine = new Vector3(0.04f) + 0.25f * colour;
        var lit =
            (colour * 0.75f + shine * Highlight(normal, toEye, rough))
            * MathF.Max(Vector3.Dot(normal, Key), 0)
            * Smooth(0.15f, 0.65f, openSky)
            * KeyColour;
        lit += colour * Vector3.Lerp(Side, normal.Y > 0 ? Sky : Ground, MathF.Abs(normal.Y)) * openSky;

        // Surfaces that are seen edge-on reflect all light.
        float edge = 1 - Math.Clamp(Vector3.Dot(normal, toEye), 0, 1),
            edge3 = edge * edge * edge;
        var mirrored = shine + (Vector3.One - shine) * edge3 * edge * edge * (1 - rough);
        lit += mirrored * Room(Vector3.Reflect(-toEye, normal), rough) * openSky;
        lit += edge3 * MathF.Max(Vector3.Dot(normal, Rim) * 0.7f + 0.3f, 0) * openSky * RimColour;
        return lit + glow * coat.W * GlowStrength;
    }

    /// <summary>How bright the key light's reflection is (GGX, with a simple term for shadows).</summary>
    static float Highlight(Vector3 normal, Vector3 toEye, float rough)
    {
        var halfway = Vector3.Normalize(toEye + Key);
        float facing = MathF.Max(Vector3.Dot(normal, halfway), 0),
            fromEye = MathF.Max(Vector3.Dot(toEye, halfway), 0.1f),
            alpha = MathF.Max(rough * rough, 0.02f),
            spread = facing * facing * (alpha * alpha - 1) + 1;
        return MathF.Min(alpha * alpha / (3.14f * spread * spread * 4 * fromEye * fromEye * (rough + 0.5f)), 6);
    }

    // The room's light from the direction of a reflection. Rough surfaces blur its lamps.
    static Vector3 Room(Vector3 d, float rough)
    {
        var room = Vector3.Lerp(new(0.05f, 0.06f, 0.08f), new(0.22f, 0.26f, 0.32f), Smooth(-0.4f, 0.9f, d.Y));
        return room + new Vector3(1.5f, 1.45f, 1.35f) * Smooth(0.8f - rough, 0.92f + rough * 0.4f, d.Y);
    }

    /// <summary>Turns light into a screen colour, with a film-like curve that keeps coloured light from bleaching.</summary>
    public static Vector3 ToneMap(Vector3 light)
    {
        const float exposure = 0.85f;
        light *= exposure;
        float top = MathF.Max(MathF.Max(light.X, light.Y), MathF.Max(light.Z, 1e-4f)),
            curved = Curve(top);
        var kept = Vector3.Lerp(light * (curved / top), new(curved), Smooth(2, 9, top));
        var mixed = Vector3.Lerp(new(Curve(light.X), Curve(light.Y), Curve(light.Z)), kept, 0.65f);
        return Power(mixed, 1 / 2.2f);
    }

    /// <summary>Raises three channels to a power at once, as this is done for millions of points.</summary>
    static Vector3 Power(Vector3 channels, float by) =>
        Vector128.Exp(Vector128.Log(channels.AsVector128()) * by).AsVector3();

    static float Curve(float x) => Math.Clamp(x * (2.51f * x + 0.03f) / (x * (2.43f * x + 0.59f) + 0.14f), 0, 1);

    static float Smooth(float from, float to, float value)
    {
        float t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    Vector4 Texel(byte[] copies, int level, Vector2 uv)
    {
        int start = picture[level].Start.Value,
            size = picture.Size >> level;
        float x = Math.Clamp(uv.X * size - 0.5f, 0, size - 1),
            y = Math.Clamp(uv.Y * size - 0.5f, 0, size - 1);
        int left = (int)x,
            top = (int)y,
            right = Math.Min(left + 1, size - 1),
            below = Math.Min(top + 1, size - 1);
        Vector4 At(int column, int row)
        {
            var texel = Vector128
                .CreateScalar(BitConverter.ToUInt32(copies, start + (row * size + column) * 4))
                .AsByte();
            var channels = Vector128.WidenLower(Vector128.WidenLower(texel));
            return Vector128.ConvertToSingle(channels.AsInt32()).AsVector4();
        }
        return Vector4.Lerp(
                Vector4.Lerp(At(left, top), At(right, top), x - left),
                Vector4.Lerp(At(left, below), At(right, below), x - left),
                y - top
            ) / 255;
    }
}
