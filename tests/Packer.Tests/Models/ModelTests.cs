using System.Numerics;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>The models that the game plays with.</summary>
public sealed class ModelTests
{
    static readonly string Folder = Path.Combine(ProjectFolder.Content, "models");

    public static TheoryData<string> Names => [.. ModelRecipe.All.Select(it => it.Name)];

    [Fact]
    public void All_are_baked_from_their_recipes_as_they_stand()
    {
        var baker = new ModelBaker(Folder);
        Assert.Empty(ModelRecipe.All.Where(it => !baker.IsCurrent(it)).Select(it => it.Name));
    }

    [Theory, MemberData(nameof(Names))]
    public void Each_reads_and_has_the_points_that_the_game_works_with(string name)
    {
        var recipe = ModelRecipe.All.Single(it => it.Name == name);
        var model = ModelFile.Read(File.ReadAllBytes(Path.Combine(Folder, name + ".model")));
        var points = model.Nodes.Where(it => it.Mesh < 0).ToLookup(it => it.Name);
        var parts = model.Nodes.Where(it => it.Mesh >= 0).Select(it => it.Name).ToArray();
        var clips = model.Clips.Select(it => it.Name).ToArray();

        Assert.Contains("far", parts);
        Assert.All(
            model.Meshes,
            mesh => Assert.All(mesh.Indices, it => Assert.InRange(it, 0, mesh.Vertices.Length - 1))
        );
        Assert.All(
            model.Materials.SelectMany(it => it.Decals.Values.Append(it.Paint).Append(it.Relief)),
            it => it.Unpack()
        );
        if (!recipe.IsShip)
            return;
        Assert.All(
            ["tranBullet", "tranMissile", "tranColSphere", "tranTopViewColSphere", "tranBroken", "objFrontShield"],
            it => Assert.NotEmpty(points[it])
        );
        Assert.Equal(3, points["tranDamageEffect"].Count());
        if (recipe is not (Seabird or Tool))
            return;
        Assert.Equal(points["throttles"].Count(), points["particles"].Count());
        Assert.NotEmpty(points["throttles"]);
        Assert.True(points["ground"].Single().Position.Y < 0);
        Assert.Contains("objLanding", parts);
        Assert.Contains("LandinggearDown", clips);
        Assert.Equal(2, model.Materials[0].Decals.Count);
    }

    [Fact]
    public void Points_have_the_names_of_what_they_fill_in_the_game()
    {
        // The game asks for the height of the ground by this name alone.
        string[] known = ["ground", .. typeof(ShipModel).GetMembers().Select(static it => it.Name)];
        var unknown =
            from recipe in ModelRecipe.All
            from node in ModelFile.Read(File.ReadAllBytes(Path.Combine(Folder, recipe.Name + ".model"))).Nodes
            where node.Mesh < 0 && node.Parent >= 0 && !known.Contains(node.Name)
            select $"{recipe.Name}: {node.Name}";
        Assert.Empty(unknown);
    }

    /// <summary>A turn may end in another pose than it began with, but every corner must lie where another one was.</summary>
    [Fact]
    public void Parts_that_never_rest_begin_anew_unseen()
    {
        var models = ModelRecipe
            .All.Select(it =>
                (it.Name, File: ModelFile.Read(File.ReadAllBytes(Path.Combine(Folder, it.Name + ".model"))))
            )
            .ToArray();
        var jumps =
            from model in models
            from clip in model.File.Clips
            where clip.Name == Model.Alive
            from track in clip.Tracks
            let node = model.File.Nodes[track.Node]
            where node.Mesh >= 0 && Jumps(model.File.Meshes[node.Mesh], track.Keys[0], track.Keys[^1])
            select $"{model.Name}: {node.Name}";
        Assert.Contains(models, static it => it.File.Clips.Any(static clip => clip.Name == Model.Alive));
        Assert.Empty(jumps);
    }

    static bool Jumps(ModelMesh mesh, ModelKey first, ModelKey last)
    {
        // Nobody sees a fiftieth of the part's size.
        float unseen = mesh.Vertices.Max(static it => it.Position.Length()) / 50;
        var before = Places(first).Select(Cell).ToHashSet();
        return Places(last).Any(place => !Around(Cell(place)).Any(before.Contains));

        IEnumerable<Vector3> Places(ModelKey key) =>
            mesh.Vertices.Select(it => Vector3.Transform(it.Position * key.Scale, key.Rotation) + key.Position);

        (int X, int Y, int Z) Cell(Vector3 it) =>
            ((int)MathF.Round(it.X / unseen), (int)MathF.Round(it.Y / unseen), (int)MathF.Round(it.Z / unseen));

        static IEnumerable<(int, int, int)> Around((int X, int Y, int Z) it) =>
            from x in Enumerable.Range(it.X - 1, 3)
            from y in Enumerable.Range(it.Y - 1, 3)
            from z in Enumerable.Range(it.Z - 1, 3)
            select (x, y, z);
    }
}
