using System.Numerics;
using Vimra.Engine;

namespace Vimra.Packer.Tests;

/// <summary>A ship that was baked from its recipe, and the file that the game reads.</summary>
public sealed class WrittenShip
{
    public BakedShip Ship { get; } = ShipBuilder.Build(new Tern(), draft: true);

    /// <summary>The model before it is written, and as it is read again.</summary>
    public ModelFile Written { get; }
    public ModelFile Read { get; }

    public byte[] Paint { get; }
    public byte[] Relief { get; }

    public WrittenShip()
    {
        Written = GlbReader.Read(GlbWriter.Write(Ship));
        Read = ModelFile.Read(ModelWriter.Write(Written));
        Paint = Read.Materials[0].Paint.Unpack();
        Relief = Read.Materials[0].Relief.Unpack();
    }
}

/// <summary>All that a recipe says is in the file that the game reads.</summary>
public sealed class WrittenModelTests(WrittenShip ship) : IClassFixture<WrittenShip>
{
    [Fact]
    public void The_nodes_are_the_same() => Assert.Equal(ship.Written.Nodes, ship.Read.Nodes);

    [Fact]
    public void The_faces_are_the_same() =>
        Assert.Equal(ship.Written.Meshes.Select(it => it.Indices), ship.Read.Meshes.Select(it => it.Indices));

    [Fact]
    public void The_corners_are_less_than_a_millimetre_off()
    {
        foreach (var (mesh, read) in ship.Written.Meshes.Zip(ship.Read.Meshes))
        foreach (var (vertex, rounded) in mesh.Vertices.Zip(read.Vertices))
            Assert.True(Vector3.Distance(vertex.Position, rounded.Position) < 0.001f);
    }

    [Fact]
    public void The_clips_have_their_names_lengths_and_keys()
    {
        Assert.Equal(
            ship.Written.Clips.Select(it => (it.Name, it.Length)),
            ship.Read.Clips.Select(it => (it.Name, it.Length))
        );
        Assert.Equal(
            ship.Written.Clips.SelectMany(it => it.Tracks).SelectMany(it => it.Keys),
            ship.Read.Clips.SelectMany(it => it.Tracks).SelectMany(it => it.Keys)
        );
    }

    [Fact]
    public void Other_paints_are_found_by_their_names() =>
        Assert.Equal(ship.Ship.Decals.Keys, ship.Read.Materials[0].Decals.Keys);

    [Fact]
    public void Right_stays_right_and_the_nose_ahead()
    {
        // The .glb file between the two has x turned round.
        var built = ship.Ship.Points.First(static it => it.Name == "tranBullet");
        var read = ship.Read.Nodes.First(static it => it.Name == "tranBullet");
        Assert.Equal(built.Position, read.Position);
    }

    [Theory]
    [InlineData(0)] // red
    [InlineData(2)] // blue
    public void The_paint_has_the_colour(int channel) =>
        CheckChannel(ship.Paint, channel, ship.Ship.Skin.Colour, channel);

    [Fact]
    public void The_paint_has_the_ships_own_light_as_its_alpha() =>
        CheckChannel(ship.Paint, 3, ship.Ship.Skin.Light, 0);

    [Theory]
    [InlineData(0)] // across
    [InlineData(1)] // down
    public void The_relief_has_the_slopes(int channel) =>
        CheckChannel(ship.Relief, channel, ship.Ship.Skin.Normal, channel);

    [Fact]
    public void The_relief_has_the_roughness_as_its_blue() => CheckChannel(ship.Relief, 2, ship.Ship.Skin.Surface, 1);

    [Fact]
    public void The_relief_has_the_occlusion_as_its_alpha() => CheckChannel(ship.Relief, 3, ship.Ship.Skin.Surface, 0);

    /// <summary>Compares a channel with its source. Packing loses a little; a mistaken channel or row would be far off.</summary>
    static void CheckChannel(byte[] texels, int channel, byte[] source, int sourceChannel)
    {
        const int ChannelsOfTexel = 4;
        double difference = Enumerable
            .Range(0, source.Length / ChannelsOfTexel)
            .Average(i =>
                Math.Abs(texels[i * ChannelsOfTexel + channel] - source[i * ChannelsOfTexel + sourceChannel])
            );
        Assert.InRange(difference, 0, 8);
    }
}
