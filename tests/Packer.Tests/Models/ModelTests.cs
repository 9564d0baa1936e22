/*
 * Checks the baked .model files in the content folder against the recipes and against what the
 * game looks for in them. The lists of names come from ModelRecipe.All, so a new recipe is tested
 * without a change here. Most tests read a file with Read and split its nodes by their mesh:
 * PointsOf takes those without one, PartsOf those that are drawn. The last test compares the first
 * and last keys of moving parts with the help of Jumps.
 */
using System.Numerics;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>The models that the game plays with.</summary>
public sealed class ModelTests
{
    static readonly string Folder = Path.Combine(ProjectFolder.Content, "models");

    public static TheoryData<string> Names => [.. ModelRecipe.All.Select(it => it.Name)];

    /// <summary>
    /// Fails after a change to a recipe until its model is baked again, and lists the names of
    /// those that are behind.
    /// </summary>
    [Fact]
    public void All_are_baked_from_their_recipes_as_they_stand()
    {
        var baker = new ModelBaker(Folder);
        Assert.Empty(ModelRecipe.All.Where(it => !baker.IsCurrent(it)).Select(it => it.Name));
    }

    public static TheoryData<string> Ships => [.. ModelRecipe.All.Where(it => it.IsShip).Select(it => it.Name)];

    /// <summary>The ships that players fly, which also stand in the hangar.</summary>
    public static TheoryData<string> PlayersShips =>
        [.. ModelRecipe.All.Where(it => it is Seabird or Tool).Select(it => it.Name)];

    static ModelFile Read(string name) => ModelFile.Read(File.ReadAllBytes(Path.Combine(Folder, name + ".model")));

    /// <summary>The points of a model by their names: nodes that draw nothing.</summary>
    static ILookup<string, ModelNode> PointsOf(ModelFile model) =>
        model.Nodes.Where(it => it.Mesh < 0).ToLookup(it => it.Name);

    static IEnumerable<string> PartsOf(ModelFile model) => model.Nodes.Where(it => it.Mesh >= 0).Select(it => it.Name);

    [Theory, MemberData(nameof(Names))]
    public void Each_model_can_be_read_and_has_a_form_for_the_distance(string name)
    {
        var model = Read(name);
        Assert.Contains("far", PartsOf(model));
        // An index past the last vertex would point to a corner that does not exist.
        Assert.All(
            model.Meshes,
            mesh => Assert.All(mesh.Indices, it => Assert.InRange(it, 0, mesh.Vertices.Length - 1))
        );
        // The results are dropped: a picture that can't be unpacked throws, and that fails the
        // test.
        Assert.All(
            model.Materials.SelectMany(it => it.Decals.Values.Append(it.Paint).Append(it.Relief)),
            it => it.Unpack()
        );
    }

    [Theory, MemberData(nameof(Ships))]
    public void Each_ship_has_the_points_that_battles_work_with(string name)
    {
        var points = PointsOf(Read(name));
        // A lookup gives an empty sequence for a name that it lacks, so a missing point fails the
        // assertion instead of throwing.
        Assert.All(
            ["tranBullet", "tranMissile", "tranColSphere", "tranTopViewColSphere", "tranBroken", "objFrontShield"],
            it => Assert.NotEmpty(points[it])
        );
        Assert.Equal(3, points["tranDamageEffect"].Count());
    }

    [Theory, MemberData(nameof(PlayersShips))]
    public void Each_ship_of_players_has_what_the_hangar_shows(string name)
    {
        var model = Read(name);
        var points = PointsOf(model);
        Assert.NotEmpty(points["throttles"]);
        // Throttles and particles belong together in pairs, so their numbers must agree.
        Assert.Equal(points["throttles"].Count(), points["particles"].Count());
        // The ground lies below the origin of the ship, and there must be exactly one such point.
        Assert.True(points["ground"].Single().Position.Y < 0);
        Assert.Contains("objLanding", PartsOf(model));
        Assert.Contains("LandinggearDown", model.Clips.Select(it => it.Name));
        Assert.Equal(2, model.Materials[0].Decals.Count);
    }

    [Fact]
    public void Points_have_the_names_of_what_they_fill_in_the_game()
    {
        // The game asks for the height of the ground by this name alone.
        string[] known = ["ground", .. typeof(ShipModel).GetMembers().Select(static it => it.Name)];
        // Roots have no parent and are left out, as their names are not those of points. Names are
        // compared with their case, against the public members of ShipModel.
        var unknown =
            from recipe in ModelRecipe.All
            from node in Read(recipe.Name).Nodes
            where node.Mesh < 0 && node.Parent >= 0 && !known.Contains(node.Name)
            select $"{recipe.Name}: {node.Name}";
        Assert.Empty(unknown);
    }

    /// <summary>A turn may end in another pose than it began with, but every corner must lie where another one was.</summary>
    [Fact]
    public void Parts_that_never_rest_begin_anew_unseen()
    {
        var models = ModelRecipe.All.Select(it => (it.Name, File: Read(it.Name))).ToArray();
        var jumps =
            from model in models
            from clip in model.File.Clips
            where clip.Name == Model.Alive
            from track in clip.Tracks
            let node = model.File.Nodes[track.Node]
            where node.Mesh >= 0 && Jumps(model.File.Meshes[node.Mesh], track.Keys[0], track.Keys[^1])
            select $"{model.Name}: {node.Name}";
        // Without any clip of this name the list of jumps would be empty for the wrong reason.
        Assert.Contains(models, static it => it.File.Clips.Any(static clip => clip.Name == Model.Alive));
        Assert.Empty(jumps);
    }

    /// <summary>
    /// Tells whether a corner in the last pose lies where no corner was in the first one. Corners
    /// are not compared one to one: a wheel with six equal spokes may end a sixth of a turn further
    /// on, as each spoke then lies where its neighbour was.
    /// </summary>
    static bool Jumps(ModelMesh mesh, ModelKey first, ModelKey last)
    {
        // Nobody sees a fiftieth of the part's size.
        float unseen = mesh.Vertices.Max(static it => it.Position.Length()) / 50;
        // Space is cut into cells as wide as the unseen distance, which saves comparing every pair
        // of corners. Close corners can still round to different cells: with cells of 0.1, 1.04
        // falls into cell 10 and 1.06 into cell 11. So the neighbours of a cell are searched, too.
        var before = Places(first).Select(Cell).ToHashSet();
        return Places(last).Any(place => !Around(Cell(place)).Any(before.Contains));

        // Scale comes first, then the turn, then the shift. In another order the turn would also
        // swing the part's position around.
        IEnumerable<Vector3> Places(ModelKey key) =>
            mesh.Vertices.Select(it => Vector3.Transform(it.Position * key.Scale, key.Rotation) + key.Position);

        (int X, int Y, int Z) Cell(Vector3 it) =>
            ((int)MathF.Round(it.X / unseen), (int)MathF.Round(it.Y / unseen), (int)MathF.Round(it.Z / unseen));

        // The cell itself and the 26 around it.
        static IEnumerable<(int, int, int)> Around((int X, int Y, int Z) it) =>
            from x in Enumerable.Range(it.X - 1, 3)
            from y in Enumerable.Range(it.Y - 1, 3)
            from z in Enumerable.Range(it.Z - 1, 3)
            select (x, y, z);
    }
}
