/*
 * Checks the way from recipes and .glb files to the .model files that the game reads. ShipBuilder
 * builds a recipe's form, GlbWriter and GlbReader carry it through the .glb form, and ModelBaker
 * writes .model files into a folder. Two tests measure built forms by their geometry, others bake
 * or read small files that they make themselves, and the last two compare the sources and stamps
 * of the recipes. xUnit makes a new instance for each test case, so every case has an empty folder
 * of its own, which Dispose deletes.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using SharpGLTF.Schema2;
using Vimra.Engine;

namespace Vimra.Packer.Tests;

/// <summary>The way from a model's recipe, or a file of a 3D tool, to the file that the game reads.</summary>
public sealed class BakingTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("models").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>In a closed form, the faces that look one way are as large as those that look the other way.</summary>
    [Theory]
    [InlineData("Carillon")] // hoops
    [InlineData("Cog")] // wheels
    [InlineData("Halite")] // blocks
    [InlineData("Footman")] // wings
    public void Closed_forms_have_no_slit(string name)
    {
        var recipe = ModelRecipe.All.Single(it => it.Name == name);
        var model = GlbReader.Read(GlbWriter.Write(ShipBuilder.Build(recipe, draft: true)));
        Assert.All(
            model.Nodes.Where(static it => it.Mesh >= 0 && it.Name != "far"),
            node =>
            {
                // The cross product of two edges stands upright on the face and is twice as long
                // as the face is large. Over a closed form these vectors cancel each other out.
                var mesh = model.Meshes[node.Mesh];
                Vector3[] faces =
                [
                    .. mesh
                        .Indices.Select(corner => mesh.Vertices[corner].Position)
                        .Chunk(3)
                        .Select(static it => Vector3.Cross(it[1] - it[0], it[2] - it[0])),
                ];
                // The share of the faces that nothing opposite makes up for. A cube with sides of
                // 1 has vectors of length 12 in all, and their sum is 0. Without one of its sides
                // a sum of 2 is left over from 10, which gives 0.2, far above the limit. The limit
                // itself leaves room for rounding.
                float open = faces.Aggregate(Vector3.Add).Length() / faces.Sum(static it => it.Length());
                Assert.True(open < 0.0005f, $"{node.Name} is open: {open}");
            }
        );
    }

    /// <summary>Only the front of a face is drawn: a form that is inside out shows its far side through its near one.</summary>
    [Theory]
    [InlineData("Cog")] // a hub with two fronts
    [InlineData("TankWagon")] // a hoop that looks inwards
    [InlineData("Throat")]
    public void Closed_forms_are_not_inside_out(string name)
    {
        var recipe = ModelRecipe.All.Single(it => it.Name == name);
        var ship = ShipBuilder.Build(recipe, draft: true);
        foreach (var part in ship.Parts)
        foreach (var patch in part.Patches)
        {
            // Every patch gets a builder of its own, as a small form that is inside out would not
            // show in the sum of a whole part. A mirrored patch is measured with both its sides:
            // the volume of an open half would depend on where the origin lies.
            var mesh = new MeshBuilder(ship.Skin.Size);
            mesh.Add(patch, leftSide: false);
            if (patch.Mirrored)
                mesh.Add(patch, leftSide: true);
            // For a closed form this sum is six times its volume, with a sign that tells which way
            // the corners run. The face (1, 0, 0), (0, 0, 1), (0, 1, 0) gives 1, and the same face
            // with its last two corners swapped gives -1.
            float volume = mesh
                .Indices.Select(corner => mesh.Positions[corner])
                .Chunk(3)
                .Sum(static it => Vector3.Dot(it[0], Vector3.Cross(it[2], it[1])));
            Assert.True(volume > 0, $"{part.Name} has a form in {patch.Coat} that is inside out");
        }
    }

    [Fact]
    public void A_file_without_normals_and_pictures_is_baked_too()
    {
        // One triangle in one colour, without normals.
        float[] corners = [0, 0, 0, 1, 0, 0, 0, 1, 0];
        // Nine numbers of four bytes are the 36 bytes that the buffer and its view state below.
        string data = Convert.ToBase64String(MemoryMarshal.AsBytes<float>(corners));
        string source = Path.Combine(folder, "kite.gltf");
        File.WriteAllText(
            source,
            $$"""
            {
              "asset": { "version": "2.0" }, "scene": 0, "scenes": [{ "nodes": [0] }], "nodes": [{ "name": "kite", "mesh": 0 }],
              "meshes": [{ "primitives": [{ "attributes": { "POSITION": 0 }, "material": 0 }] }],
              "materials": [{ "pbrMetallicRoughness": { "baseColorFactor": [0.5, 0, 0, 1] } }],
              "accessors": [{ "bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3", "min": [0, 0, 0], "max": [1, 1, 0] }],
              "bufferViews": [{ "buffer": 0, "byteLength": 36 }],
              "buffers": [{ "uri": "data:application/octet-stream;base64,{{data}}", "byteLength": 36 }]
            }
            """
        );
        ModelRoot.Load(source).SaveGLB(Path.Combine(folder, "Kite.glb"));
        // No recipes are passed, so the model can only come from the .glb file.
        new ModelBaker(folder).Bake([], static _ => { });
        // The factor 0.5 in the file is linear light. In sRGB that is 188 of 255, the middle of
        // the range that is checked last.
        var model = ModelFile.Read(File.ReadAllBytes(Path.Combine(folder, "Kite.model")));
        // The reader puts a root without a mesh above the nodes of the file, so the kite comes
        // second.
        Assert.Equal([-1, 0], model.Nodes.Take(2).Select(static it => it.Mesh));
        // The normal has to come from the corners: the edges (1, 0, 0) and (0, 1, 0) have the
        // cross product (0, 0, 1).
        Assert.Equal(Vector3.UnitZ, model.Meshes[0].Vertices[0].Normal);
        // The light of half a lamp looks brighter than half.
        Assert.InRange(model.Materials[0].Paint.Unpack()[0], 180, 196);
    }

    [Fact]
    public void Trees_that_stand_side_by_side_in_a_file_stay_so()
    {
        var file = ModelRoot.CreateModel();
        var scene = file.UseScene("harbour");
        // The crane has a child so that the reader must climb back up before the mast. If it went
        // on from the last node, the mast would hang on the crane or its hook.
        scene.CreateNode("crane").CreateNode("hook");
        scene.CreateNode("mast");
        var nodes = GlbReader.Read(file).Nodes;
        Assert.Equal("model", ParentOf("crane"));
        Assert.Equal("model", ParentOf("mast"));

        // Parent is an index into the same list. Single also fails when a name is missing or
        // occurs twice.
        string ParentOf(string name) => nodes[nodes.Single(it => it.Name == name).Parent].Name;
    }

    [Fact]
    public void A_file_that_is_no_model_is_named()
    {
        File.WriteAllText(Path.Combine(folder, "Torn.glb"), "no model");
        var error = Record.Exception(() => new ModelBaker(folder).Bake([], static _ => { }));
        // ToString includes inner exceptions, so the name may stand in any of them. If nothing was
        // thrown, error is null and this line fails the test.
        Assert.Contains("Torn", error.ToString());
    }

    [Fact]
    public void A_file_with_the_name_of_a_recipe_is_refused()
    {
        // The file is written in lower case, the recipe is not: names that differ in case alone
        // must clash, too.
        GlbWriter.Write(ShipBuilder.Build(new Dart(), draft: true)).SaveGLB(Path.Combine(folder, "dart.glb"));
        var error = Record.Exception(() => new ModelBaker(folder).Bake([new Crate(), new Dart()], static _ => { }));
        Assert.Contains("Rename the .glb file", error?.Message);
    }

    [Fact]
    public void Only_what_has_changed_is_baked()
    {
        // The baker keeps the stamps of its recipes here. Below, a 0 is put in front of Crate's
        // stamp, which then no longer fits its recipe, while Dart's still does.
        string stamps = Path.Combine(folder, "stamps.txt");
        Assert.Equal(["Crate", "Dart"], Bake(new Crate(), new Dart()));
        // Each call of Bake makes a new ModelBaker, so what it knows of the last run comes from
        // the folder.
        Assert.Empty(Bake(new Crate(), new Dart()));

        // The recipe was another one when the file was made.
        File.WriteAllText(stamps, File.ReadAllText(stamps).Replace("Crate ", "Crate 0"));
        Assert.Equal(["Crate"], Bake(new Crate(), new Dart()));

        // The stamp still fits, but without its file the model has to be baked again.
        File.Delete(Path.Combine(folder, "Dart.model"));
        Assert.Equal(["Dart"], Bake(new Crate(), new Dart()));

        // The file of a recipe that is gone goes, too.
        Assert.Equal(["Dart"], Bake(new Crate()));
        Assert.False(File.Exists(Path.Combine(folder, "Dart.model")));

        string[] Bake(params ModelRecipe[] recipes)
        {
            var touched = new List<string>();
            // The baker reports lines that begin with a model's name and a colon. Models that it
            // removes are reported as well, which is why Dart is expected once more when its
            // recipe is gone.
            new ModelBaker(folder).Bake(recipes, line => touched.Add(line.Split(':')[0]));
            return [.. touched];
        }
    }

    /// <summary>What a recipe took from another one could change without its stamp.</summary>
    [Fact]
    public void Recipes_take_nothing_from_others_but_their_base_classes()
    {
        // This is the folder of the real sources, and hides the temporary one of the class.
        string folder = Path.Combine(ProjectFolder.Content, "../src/Packer/Models/Recipes");
        var recipes = typeof(ModelRecipe).Assembly.GetTypes().Where(static it => it.IsSubclassOf(typeof(ModelRecipe)));
        // Single demands one source file for each recipe class, named like it. Comments are cut
        // off before the search, and a name counts only as a whole word with a dot behind it:
        // "Tern.Wing" is found, "new Tern()" is not. IsAssignableTo lets a recipe name itself and
        // its base classes.
        var taken =
            from recipe in recipes
            let file = Directory.GetFiles(folder, recipe.Name + ".cs", SearchOption.AllDirectories).Single()
            let code = string.Concat(File.ReadLines(file).Select(static it => it.Split("//")[0]))
            from other in recipes
            where !recipe.IsAssignableTo(other) && Regex.IsMatch(code, $@"\b{other.Name}\.")
            select $"{recipe.Name} takes something from {other.Name}";
        Assert.Empty(taken);
    }

    [Fact]
    public void Each_recipe_has_a_stamp_of_its_own_that_stays_the_same()
    {
        Assert.NotEqual(ModelSources.StampOf(new Tern()), ModelSources.StampOf(new Gannet()));
        // Two instances are compared, so the stamp can't hang on the object itself.
        Assert.Equal(ModelSources.StampOf(new Tern()), ModelSources.StampOf(new Tern()));
    }
}
