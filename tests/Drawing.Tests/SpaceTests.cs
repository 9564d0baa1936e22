using System.Numerics;
using Vimra.Engine;
using Color = Vimra.Engine.Color;

namespace Vimra.Drawing.Tests;

/// <summary>The sky with its planets, suns and stars.</summary>
public class SpaceTests : DrawingTest
{
    [Fact]
    public void Lightning_in_clouds_does_not_shine_on_the_planet_in_front_of_them()
    {
        var camera = Look(Color.Black);
        camera.Orthographic = 0;
        camera.FieldOfView = 90;
        var space = new Node("space").Add<Space>();
        space.Planet = new Vector3(0, 0, 1000);
        var clouds = Square(Color.White, z: 100, width: 400);
        clouds.Material = new Material { Fragment = "lightning-solace.frag", Adds = true };
        clouds.Values.Set("_AddIntensity", 100f);
        // Where it strikes changes with time.
        for (int i = 0; i < 20 && !IsLit(); i++)
            World.Step(1);
        Assert.True(IsLit());
        space.PlanetRadius = 1000;
        Draw();
        Assert.False(IsLit());
    }

    /// <summary>The gas and the sun are painted on six sides, of which two meet between two axes.</summary>
    [Fact]
    public void A_sun_between_two_sides_of_the_sky_is_as_whole_as_in_the_middle_of_one()
    {
        var camera = Look(Color.Black);
        camera.Clear = ClearMode.Sky;
        camera.Orthographic = 0;
        camera.FieldOfView = 16;
        float whole = Quarters(Vector3.UnitZ).Min();
        Assert.True(whole > 0.1f);
        foreach (int x in new[] { -1, 0, 1 })
        foreach (int y in new[] { -1, 0, 1 })
        foreach (int z in new[] { -1, 0, 1 })
            if (x * x + y * y + z * z == 2)
                Assert.All(Quarters(new(x, y, z)), it => Assert.InRange(it, 0.7f * whole, 1.4f * whole));

        // How bright each quarter of the picture is, from 0 to 1.
        float[] Quarters(Vector3 sun)
        {
            var space = new Node("space").Add<Space>();
            space.Sun = sun;
            space.Deep = default;
            space.Gas = default;
            space.Ember = default;
            camera.Node.LookAt(camera.Node.Position + sun);
            Draw();
            World.Destroy(space.Node);
            return
            [
                .. new[] { (0, 0), (0.5f, 0), (0, 0.5f), (0.5f, 0.5f) }.Select(corner =>
                    Enumerable
                        .Range(0, 64)
                        .Average(it =>
                            Convert.ToInt32(At(corner.Item1 + it % 8 / 16f, corner.Item2 + it / 8 / 16f)[..2], 16)
                            / 255f
                        )
                ),
            ];
        }
    }

    [Fact]
    public void There_are_stars_on_all_sides()
    {
        var camera = Look(Color.Black);
        camera.Clear = ClearMode.Sky;
        camera.Orthographic = 0;
        camera.FieldOfView = 60;
        var space = new Node("space").Add<Space>();
        space.Deep = default;
        space.Gas = default;
        space.Ember = default;
        var axes = new[] { Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ };
        foreach (var side in axes.Concat(axes.Select(Vector3.Negate)))
        {
            camera.Node.LookAt(camera.Node.Position + side);
            Draw();
            // Counts pixels whose red is at least 16.
            Assert.True(Count(static it => it[0] != '0') > Size * Size / 8, $"{side}");
        }
    }

    [Fact]
    public void The_stars_crowd_along_the_band_of_the_space_that_is_seen()
    {
        var camera = Look(Color.Black);
        camera.Clear = ClearMode.Sky;
        camera.Orthographic = 0;
        camera.FieldOfView = 60;
        foreach (var (axis, across) in new[] { (Vector3.UnitY, Vector3.UnitX), (Vector3.UnitX, Vector3.UnitY) })
        {
            var space = new Node("space").Add<Space>();
            space.Band = axis;
            space.Deep = default;
            space.Gas = default;
            space.Ember = default;
            Assert.True(StarsTowards(across) > 1.3f * StarsTowards(axis), $"The band about {axis}");
            World.Destroy(space.Node);
        }

        // The number of pixels with a star in this direction.
        int StarsTowards(Vector3 side)
        {
            camera.Node.LookAt(camera.Node.Position + side);
            Draw();
            return Count(static it => it[0] != '0');
        }
    }

    bool IsLit() => Count(static it => !it.StartsWith("000000")) > 0;

    /// <summary>The number of pixels with certain colours.</summary>
    int Count(Func<string, bool> isSo) =>
        Enumerable.Range(0, Size * Size).Count(it => isSo(At(it % Size / (float)Size, it / Size / (float)Size)));
}
