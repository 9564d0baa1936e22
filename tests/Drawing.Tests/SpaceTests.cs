using System.Numerics;
using Vimra.Engine;
using Color = Vimra.Engine.Color;

namespace Vimra.Drawing.Tests;

/// <summary>The sky with its planets, suns and stars.</summary>
public sealed class SpaceTests : DrawingTest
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

    /// <summary>Makes a camera that draws nothing but the sky.</summary>
    Camera LookAtSky(float fieldOfView)
    {
        var camera = Look(Color.Black);
        camera.Clear = ClearMode.Sky;
        camera.Orthographic = 0;
        camera.FieldOfView = fieldOfView;
        return camera;
    }

    /// <summary>Makes a sky without gas and glowing dust, which only has its sun and its stars.</summary>
    static Space MakeEmptySky()
    {
        var space = new Node("space").Add<Space>();
        space.Deep = default;
        space.Gas = default;
        space.Ember = default;
        return space;
    }

    /// <summary>The gas and the sun are painted on six sides, of which two meet between two axes.</summary>
    [Fact]
    public void A_sun_between_two_sides_of_the_sky_is_as_whole_as_in_the_middle_of_one()
    {
        var camera = LookAtSky(fieldOfView: 16);
        float whole = QuartersWithSun(Vector3.UnitZ).Min();
        Assert.True(whole > 0.1f);
        var betweenTwoSides =
            from x in (int[])[-1, 0, 1]
            from y in (int[])[-1, 0, 1]
            from z in (int[])[-1, 0, 1]
            where x * x + y * y + z * z == 2
            select new Vector3(x, y, z);
        foreach (var sun in betweenTwoSides)
            Assert.All(QuartersWithSun(sun), it => Assert.InRange(it, 0.7f * whole, 1.4f * whole));

        // The brightness of each quarter of the picture, with the sun in its middle.
        float[] QuartersWithSun(Vector3 sun)
        {
            // A sky is painted once, so each sun has its own.
            var space = MakeEmptySky();
            space.Sun = sun;
            camera.Node.LookAt(camera.Node.Position + sun);
            Draw();
            World.Destroy(space.Node);
            return [Brightness(0, 0), Brightness(0.5f, 0), Brightness(0, 0.5f), Brightness(0.5f, 0.5f)];
        }
    }

    /// <summary>The mean brightness of a quarter of the picture, from 0 to 1.</summary>
    /// <param name="left">Its left edge, from 0 to 1.</param>
    /// <param name="bottom">Its lower edge.</param>
    float Brightness(float left, float bottom)
    {
        const int Samples = 8;
        float sum = 0;
        for (int x = 0; x < Samples; x++)
        for (int y = 0; y < Samples; y++)
            sum += RedAt(left + x / (2f * Samples), bottom + y / (2f * Samples));
        return sum / (Samples * Samples) / 255;
    }

    /// <summary>The red at a place, from 0 to 255. Suns and stars are white or nearly so.</summary>
    int RedAt(float x, float y) => Convert.ToInt32(At(x, y)[..2], 16);

    /// <summary>The number of pixels with the light of a star in a direction.</summary>
    int StarsTowards(Camera camera, Vector3 side)
    {
        camera.Node.LookAt(camera.Node.Position + side);
        Draw();
        return Pixels().Count(it => RedAt(it.X, it.Y) >= 16);
    }

    [Fact]
    public void There_are_stars_on_all_sides()
    {
        var camera = LookAtSky(fieldOfView: 60);
        MakeEmptySky();
        Vector3[] axes = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];
        foreach (var side in axes.Concat(axes.Select(Vector3.Negate)))
            Assert.True(StarsTowards(camera, side) > Size * Size / 8, $"There are few stars towards {side}.");
    }

    [Fact]
    public void The_stars_crowd_along_the_band_of_the_space_that_is_seen()
    {
        var camera = LookAtSky(fieldOfView: 60);
        foreach (var (axis, across) in new[] { (Vector3.UnitY, Vector3.UnitX), (Vector3.UnitX, Vector3.UnitY) })
        {
            var space = MakeEmptySky();
            space.Band = axis;
            Assert.True(
                StarsTowards(camera, across) > 1.3f * StarsTowards(camera, axis),
                $"There are not more stars along the band about {axis} than elsewhere."
            );
            World.Destroy(space.Node);
        }
    }

    bool IsLit() => Pixels().Any(it => !At(it.X, it.Y).StartsWith("000000"));

    /// <summary>The places of all pixels.</summary>
    static IEnumerable<Vector2> Pixels() =>
        from y in Enumerable.Range(0, Size)
        from x in Enumerable.Range(0, Size)
        select new Vector2(x, y) / Size;
}
