using System.Numerics;

namespace Vimra.Packer;

/// <summary>
/// The words in which recipes are written. This file holds what they share; hulls, wings, engines and details
/// have files of their own.
/// </summary>
public sealed partial class ShipBuilder
{
    readonly float scale;
    readonly Random random;
    readonly List<ShipPart> parts = [new("hull")];
    readonly List<ShipPoint> points = [];
    readonly List<(Coat, Area)> marks = [];
    ShipPart current;

    float Bevel => 0.025f * scale;

    ShipBuilder(ModelRecipe recipe)
    {
        scale = recipe.Scale;
        random = new(recipe.Seed);
        current = parts[0];
    }

    /// <summary>A draft has a coarse skin and takes a tenth of the time: enough to judge the form.</summary>
    public static BakedShip Build(ModelRecipe recipe, bool draft = false)
    {
        // Each patch has panels of its own: its seed is that of the recipe, followed by its number.
        const int SeedsOfRecipe = 1000;
        var builder = new ShipBuilder(recipe);
        recipe.Build(builder);
        builder.RepeatShortMotions();
        if (recipe.BreaksUp)
            builder.AddBreakUp();

        var patches = builder.parts.SelectMany(p => p.Patches).ToArray();
        var tree = new Bvh(patches.SelectMany(MeshBuilder.Triangles));
        if (recipe.IsShip)
            builder.AddCommonPoints(tree);
        int size = draft ? recipe.TextureSize / 4 : recipe.TextureSize;
        SkinAtlas.Arrange(patches, size);
        var grids = patches.Select(p => new TexelGrid(p)).ToArray();
        var occlusions = grids.Select(it => new AmbientOcclusion(it, tree, recipe.Reach)).ToArray();

        Skin PaintSkin(Palette palette)
        {
            var skin = new Skin(size);
            var painter = new SkinPainter(skin, palette, recipe.Panels.Scaled(recipe.Scale), builder.marks);
            for (int i = 0; i < patches.Length; i++)
                painter.Paint(patches[i], grids[i], occlusions[i], recipe.Seed * SeedsOfRecipe + i);
            return skin;
        }
        return new(
            recipe.Name,
            recipe.Palette,
            builder.parts,
            builder.points,
            PaintSkin(recipe.Palette),
            recipe.Decals.ToDictionary(d => d.Key, d => PaintSkin(d.Value))
        );
    }

    /// <summary>Paints an area of all surfaces in the first or second paint. Later paint covers earlier paint.</summary>
    public void Paint(Coat coat, Area area) => marks.Add((coat, area));

    /// <summary>
    /// A point for the game's code, which finds it by the name of the field that it fills. One at x above 0 appears on both sides.
    /// </summary>
    /// <param name="size">The radius of a sphere or flame.</param>
    public void Point(string name, double x, double y, double z, double size = 1)
    {
        points.Add(new(name, new((float)x, (float)y, (float)z), (float)size));
        if (x > 0)
            points.Add(new(name, new((float)-x, (float)y, (float)z), (float)size));
    }

    void Add(Loft loft, Coat coat, int steps) => Add(loft.ToPatch(coat, steps), loft.Mirrored);

    void Add(Patch patch, bool mirrored)
    {
        patch.Mirrored = mirrored;
        current.Patches.Add(patch);
    }

    // The points that every ship has. They follow from the size of its hull.
    void AddCommonPoints(Bvh tree)
    {
        var hull = parts[0].Patches.SelectMany(p => p.Points).ToArray();
        Vector3 min = hull.Aggregate(Vector3.Min),
            max = hull.Aggregate(Vector3.Max);
        var middle = new Vector3(0, (min.Y + max.Y) / 2, (min.Z + max.Z) / 2);
        float length = max.Z - min.Z;

        // Shots meet the first sphere; while the battle is seen from above, the wider second one.
        points.Add(new("tranColSphere", middle, 0.3f * length));
        points.Add(new("tranTopViewColSphere", middle, 0.38f * length));

        // Ships without launchers and guns of their own launch missiles from the belly and shoot from the nose.
        if (points.All(p => p.Name != "tranMissile"))
            points.Add(new("tranMissile", middle with { Y = min.Y }));
        if (points.All(p => p.Name != "tranBullet"))
            points.Add(new("tranBullet", middle with { Z = max.Z }));

        points.Add(new("tranBroken", middle));
        points.Add(new("objFrontShield", middle with { Z = max.Z }, 0.2f * length));

        // Smoke leaves from one of three places on the back, given as shares of the length from the tail. They lie a little
        // beside the middle, where both halves of the hull meet.
        foreach (float share in new[] { 0.25f, 0.45f, 0.6f })
        {
            var above = new Vector3(0.01f, max.Y + 1, float.Lerp(min.Z, max.Z, share));
            float drop = tree.Cast(above, -Vector3.UnitY, max.Y - min.Y + 1);
            points.Add(new("tranDamageEffect", above - new Vector3(0, drop, 0)));
        }
    }

    static Vector3 Vector((double X, double Y, double Z) v) => new((float)v.X, (float)v.Y, (float)v.Z);
}
