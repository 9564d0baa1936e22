using Vimra.Engine;

namespace Vimra.Packer.Tests;

/// <summary>The models that the game plays with.</summary>
public sealed class ModelTests
{
    static readonly string Folder = Path.Combine(Home.Content, "models");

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
}
