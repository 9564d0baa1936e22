using System.Numerics;

namespace Vimra.Packer;

/// <summary>Paints patches into a skin: coat, marks, panels, worn edges, relief and baked shade.</summary>
public sealed class SkinPainter(
    Skin skin,
    Palette palette,
    PanelStyle style,
    IReadOnlyList<(Coat Coat, Area Area)> marks
)
{
    // One texel while its layers are painted.
    struct Texel
    {
        public Vector3 Colour;
        public float Roughness;
        public float Metal;
        public float Light;

        // The height of the relief, in metres
        public float Height;
    }

    public void Paint(Patch patch, TexelGrid grid, AmbientOcclusion occlusion, int seed)
    {
        var layout = new PanelLayout(style, patch.Across[^1], patch.Down[^1], Seams(patch), seed);
        var texels = new Texel[grid.Width * grid.Height];
        Parallel.For(
            0,
            grid.Height,
            y =>
            {
                for (int x = 0; x < grid.Width; x++)
                    texels[y * grid.Width + x] = PaintTexel(grid.At(x, y), layout, grid.Texel);
            }
        );
        Store(patch.Place, grid, occlusion, texels);
    }

    Texel PaintTexel(TexelGrid.Spot spot, PanelLayout layout, float blur)
    {
        var texel = Coated(spot.Coat);
        if (spot.Coat is Coat.Glow)
            return texel with { Light = 1 };

        if (spot.Coat is Coat.Hull or Coat.Second)
            foreach (var (coat, area) in marks)
            {
                float cover = Inside(area(spot.Point.Position), blur);
                if (cover > 0)
                    texel = Mix(texel, Coated(coat), cover);
            }
        if (spot.Coat is not Coat.Glass)
        {
            var (panel, depth) = layout.At(spot.X, spot.Y, spot.ScaleX, spot.ScaleY);
            AddPanel(ref texel, panel, depth, spot, blur);
            AddWear(ref texel, spot);
        }
        return texel;
    }

    Texel Coated(Coat coat)
    {
        var finish = palette[coat];
        return new()
        {
            Colour = finish.Colour,
            Roughness = finish.Roughness,
            Metal = finish.Metal,
            Light = coat == Coat.Glow ? 1 : 0,
        };
    }

    // The panel's shade, and the seam around it. The depth is the distance from that seam.
    void AddPanel(ref Texel texel, Panel panel, float depth, TexelGrid.Spot spot, float blur)
    {
        float line = Inside(depth - style.Line / 2, blur);
        if (panel.Kind == PanelKind.SecondPaint && spot.Coat == Coat.Hull)
            texel = Mix(texel, Coated(Coat.Second), 0.8f);
        texel.Colour *= 1 + panel.Shade;
        texel.Roughness -= panel.Shade;

        if (panel.Kind is PanelKind.Hatch or PanelKind.Vent or PanelKind.Windows)
            AddInset(ref texel, panel, depth, spot, blur);

        // A thin bright rim beside the dark seam reads as a bevel.
        float rim = Inside(MathF.Abs(depth - style.Line * 1.1f) - style.Line * 0.35f, blur);
        texel.Colour *= 1 + 0.10f * rim;
        texel.Colour *= 1 - 0.62f * line;
        texel.Roughness += 0.25f * line;
        texel.Light *= 1 - line;
        texel.Height -= 0.3f * style.Line * line;
    }

    // A field within the panel. A border of a sixth of its shorter side stays free.
    void AddInset(ref Texel texel, Panel panel, float depth, TexelGrid.Spot spot, float blur)
    {
        float border = 0.16f * MathF.Min(panel.Width, panel.Height),
            inside = Inside(border - depth, blur);
        switch (panel.Kind)
        {
            case PanelKind.Hatch:
                float frame = Inside(MathF.Abs(depth - border) - style.Line * 0.4f, blur);
                texel.Colour *= 1 - 0.35f * frame;
                texel.Height += 0.25f * style.Line * inside;
                break;
            case PanelKind.Vent:
                AddSlits(ref texel, spot, inside, blur);
                break;
            default:
                AddWindows(ref texel, panel, spot, inside, blur);
                break;
        }
    }

    // Slits across the panel, in a field of bare metal.
    void AddSlits(ref Texel texel, TexelGrid.Spot spot, float inside, float blur)
    {
        float pitch = 5 * style.Line,
            phase = spot.Y / pitch - MathF.Floor(spot.Y / pitch),
            slit = inside * Inside(MathF.Abs(phase - 0.5f) * pitch - 0.3f * pitch, blur);
        texel = Mix(texel, Coated(Coat.Metal), 0.8f * inside);
        texel.Colour *= 1 - 0.7f * slit;
        texel.Height -= 0.6f * style.Line * slit;
    }

    // Rows of windows, some of them lit. Their sizes are multiples of the width of a seam.
    void AddWindows(ref Texel texel, Panel panel, TexelGrid.Spot spot, float inside, float blur)
    {
        // Distances from one window to the next. The panes take about half of them.
        float apart = 3.2f * style.Line,
            floor = 2.5f * apart;
        int column = (int)MathF.Floor(spot.X / apart),
            row = (int)MathF.Floor(spot.Y / floor);
        float fromPane = MathF.Max(
            MathF.Abs(spot.X / apart - column - 0.5f) - 0.28f,
            MathF.Abs(spot.Y / floor - row - 0.5f) - 0.22f
        );
        bool isLit = SkinNoise.At(new(column * 5.3f, row * 3.7f, panel.Left * 11)) > 0.45f;
        float window = inside * Inside(fromPane * apart, blur);
        texel.Colour *= 1 - 0.7f * window;
        texel.Light = MathF.Max(texel.Light, isLit ? 0.55f * window : 0);
    }

    // Paint that has worn off along the edges of the form.
    void AddWear(ref Texel texel, TexelGrid.Spot spot)
    {
        float edge = 1 - Smooth(0, 2.8f * style.Line, spot.ToBevel);
        if (edge <= 0)
            return;
        float chance = SkinNoise.Rough(spot.Point.Position * (0.06f / style.Line)),
            worn = Smooth(1.05f - palette.Wear, 1.25f - palette.Wear, edge * (0.35f + chance));
        texel.Colour *= 1 + 0.12f * edge;
        texel = Mix(
            texel,
            texel with
            {
                Colour = palette.Worn.Colour,
                Roughness = palette.Worn.Roughness,
                Metal = palette.Worn.Metal,
            },
            worn
        );
    }

    // Writes the texels into the skin, with the shade and light that the rest of the ship throws on them.
    void Store(SkinPlace place, TexelGrid grid, AmbientOcclusion occlusion, Texel[] texels)
    {
        for (int y = 0; y < grid.Height; y++)
        for (int x = 0; x < grid.Width; x++)
        {
            var texel = texels[y * grid.Width + x];
            var (open, received) = occlusion.At(x, y);
            var colour = texel.Colour * float.Lerp(0.72f, 1, open);
            // Light from other places never shines as brightly as a lamp.
            float fromElsewhere = MathF.Min(0.5f, received * palette.Spill),
                light = MathF.Max(texel.Light, fromElsewhere * (1 - texel.Light));

            float HeightAt(int dx, int dy) =>
                texels[
                    Math.Clamp(y + dy, 0, grid.Height - 1) * grid.Width + Math.Clamp(x + dx, 0, grid.Width - 1)
                ].Height;
            var slope = new Vector3(HeightAt(-1, 0) - HeightAt(1, 0), HeightAt(0, 1) - HeightAt(0, -1), 2 * grid.Texel);
            var normal = Vector3.Normalize(slope) * 0.5f + new Vector3(0.5f);

            int at = ((place.Y + y) * skin.Size + place.X + x) * 4;
            Write(skin.Colour, at, colour);
            Write(skin.Normal, at, normal);
            Write(skin.Surface, at, new(open, texel.Roughness, texel.Metal));
            Write(skin.Light, at, new(light));
        }
    }

    static void Write(byte[] picture, int at, Vector3 value)
    {
        for (int i = 0; i < 3; i++)
            picture[at + i] = (byte)(Math.Clamp(value[i], 0, 1) * 255 + 0.5f);
        picture[at + 3] = 255;
    }

    // Panels begin at the edges of the form.
    static List<float> Seams(Patch patch)
    {
        var seams = new List<float>();
        for (int i = 0; i < patch.BevelColumns.Length; i++)
            if (patch.BevelColumns[i])
                seams.Add((patch.Across[i] + patch.Across[i + 1]) / 2);
        return seams;
    }

    static Texel Mix(Texel a, Texel b, float t) =>
        new()
        {
            Colour = Vector3.Lerp(a.Colour, b.Colour, t),
            Roughness = float.Lerp(a.Roughness, b.Roughness, t),
            Metal = float.Lerp(a.Metal, b.Metal, t),
            Light = float.Lerp(a.Light, b.Light, t),
            Height = a.Height,
        };

    // 1 inside an edge, 0 outside, with one texel in between. The distance is below 0 inside.
    static float Inside(float distance, float blur) => Math.Clamp(0.5f - distance / blur, 0, 1);

    // 0 below the first value, 1 above the second, and a soft step between them.
    static float Smooth(float from, float to, float value)
    {
        float t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
