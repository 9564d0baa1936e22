using System.Numerics;
using Vimra.Engine;
using Color = Vimra.Engine.Color;

namespace Vimra.Drawing.Tests;

public class SpaceTests : DrawingTest
{
    [Fact]
    public void Lightning_in_clouds_does_not_shine_on_the_planet_in_front_of_them()
    {
        var camera = Look(Color.Black);
        (camera.Orthographic, camera.FieldOfView) = (0, 90);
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

    bool IsLit() =>
        Enumerable
            .Range(0, Size * Size)
            .Any(it => !At(it % Size / (float)Size, it / Size / (float)Size).StartsWith("000000"));
}
