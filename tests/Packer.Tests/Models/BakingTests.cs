using System.Numerics;
using System.Runtime.InteropServices;
using SharpGLTF.Schema2;
using Vimra.Engine;

namespace Vimra.Packer.Tests;

public sealed class BakingTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("models").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_recipe_becomes_a_file_that_reads_as_it_was_written()
    {
        var ship = ShipBuilder.Build(new Tern(), draft: true);
        var model = GlbReader.Read(GlbWriter.Write(ship));
        var back = ModelFile.Read(ModelWriter.Write(model));

        Assert.Equal(model.Nodes, back.Nodes);
        Assert.Equal(model.Meshes.Select(it => it.Indices), back.Meshes.Select(it => it.Indices));
        foreach (var (mesh, read) in model.Meshes.Zip(back.Meshes))
        foreach (var (vertex, rounded) in mesh.Vertices.Zip(read.Vertices))
            Assert.True(Vector3.Distance(vertex.Position, rounded.Position) < 0.001f);
        Assert.Equal(model.Clips.Select(it => (it.Name, it.Length)), back.Clips.Select(it => (it.Name, it.Length)));
        Assert.Equal(
            model.Clips.SelectMany(it => it.Tracks).SelectMany(it => it.Keys),
            back.Clips.SelectMany(it => it.Tracks).SelectMany(it => it.Keys)
        );
        Assert.Equal(ship.Decals.Keys, back.Materials[0].Decals.Keys);

        // Right is right and the nose is ahead, although the file between has x turned round.
        var gun = ship.Points.First(it => it.Name == "tranBullet");
        Assert.Equal(gun.Position, back.Nodes.First(it => it.Name == "tranBullet").Position);

        // Lossy, but not by much; a mistaken channel or row would be far off.
        var (paint, relief) = (back.Materials[0].Paint.Unpack(), back.Materials[0].Relief.Unpack());
        double Off(byte[] texels, int channel, byte[] source, int from) =>
            Enumerable
                .Range(0, source.Length / 4)
                .Average(i => Math.Abs(texels[i * 4 + channel] - source[i * 4 + from]));
        Assert.All(
            [
                Off(paint, 0, ship.Skin.Colour, 0),
                Off(paint, 2, ship.Skin.Colour, 2),
                Off(paint, 3, ship.Skin.Light, 0),
                Off(relief, 0, ship.Skin.Normal, 0),
                Off(relief, 1, ship.Skin.Normal, 1),
                Off(relief, 2, ship.Skin.Surface, 1),
                Off(relief, 3, ship.Skin.Surface, 0),
            ],
            off => Assert.InRange(off, 0, 8)
        );
    }

    /// <summary>What faces one way of a closed form has as much room as what faces the other way.</summary>
    [Theory]
    [InlineData("Carillon")]
    [InlineData("Cog")]
    [InlineData("Halite")]
    [InlineData("Footman")]
    public void Hoops_wheels_blocks_and_wings_have_no_slit(string name)
    {
        var recipe = ModelRecipe.All.Single(it => it.Name == name);
        var model = GlbReader.Read(GlbWriter.Write(ShipBuilder.Build(recipe, draft: true)));
        Assert.All(
            model.Nodes.Where(static it => it.Mesh >= 0 && it.Name != "far"),
            node =>
            {
                var mesh = model.Meshes[node.Mesh];
                Vector3[] faces =
                [
                    .. mesh
                        .Indices.Select(corner => mesh.Vertices[corner].Position)
                        .Chunk(3)
                        .Select(static it => Vector3.Cross(it[1] - it[0], it[2] - it[0])),
                ];
                float open = faces.Aggregate(Vector3.Add).Length() / faces.Sum(static it => it.Length());
                Assert.True(open < 0.0005f, $"{node.Name} is open: {open}");
            }
        );
    }

    [Fact]
    public void What_simple_programs_write_is_baked_too()
    {
        // One triangle in one colour, without normals.
        float[] corners = [0, 0, 0, 1, 0, 0, 0, 1, 0];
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
        new ModelBaker(folder).Bake([], static _ => { });
        var model = ModelFile.Read(File.ReadAllBytes(Path.Combine(folder, "Kite.model")));
        Assert.Equal((-1, 0), (model.Nodes[0].Mesh, model.Nodes[1].Mesh));
        Assert.Equal(Vector3.UnitZ, model.Meshes[0].Vertices[0].Normal);
        // The light of half a lamp looks brighter than half.
        Assert.InRange(model.Materials[0].Paint.Unpack()[0], 180, 196);

        File.WriteAllText(Path.Combine(folder, "Torn.glb"), "no model");
        var error = Record.Exception(() => new ModelBaker(folder).Bake([], static _ => { }));
        Assert.Contains("Torn", error.ToString());
    }

    [Fact]
    public void A_file_with_the_name_of_a_recipe_is_refused()
    {
        GlbWriter.Write(ShipBuilder.Build(new Dart(), draft: true)).SaveGLB(Path.Combine(folder, "dart.glb"));
        var error = Record.Exception(() => new ModelBaker(folder).Bake([new Crate(), new Dart()], static _ => { }));
        Assert.Contains("Rename the .glb file", error?.Message);
    }

    [Fact]
    public void Only_what_has_changed_is_baked()
    {
        string[] Bake(params ModelRecipe[] recipes)
        {
            var touched = new List<string>();
            new ModelBaker(folder).Bake(recipes, line => touched.Add(line.Split(':')[0]));
            return [.. touched];
        }
        string stamps = Path.Combine(folder, "stamps.txt");

        Assert.Equal(["Crate", "Dart"], Bake(new Crate(), new Dart()));
        Assert.Empty(Bake(new Crate(), new Dart()));

        File.WriteAllText(stamps, File.ReadAllText(stamps).Replace("Crate ", "Crate 0"));
        Assert.Equal(["Crate"], Bake(new Crate(), new Dart()));

        File.Delete(Path.Combine(folder, "Dart.model"));
        Assert.Equal(["Dart"], Bake(new Crate(), new Dart()));

        Assert.Equal(["Dart"], Bake(new Crate()));
        Assert.False(File.Exists(Path.Combine(folder, "Dart.model")));
    }

    [Fact]
    public void A_stamp_speaks_of_the_recipe_and_its_family()
    {
        Assert.NotEqual(ModelSources.StampOf(new Tern()), ModelSources.StampOf(new Gannet()));
        Assert.Equal(ModelSources.StampOf(new Tern()), ModelSources.StampOf(new Tern()));
    }
}
