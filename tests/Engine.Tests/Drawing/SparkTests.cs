using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Lights and bolts, which are drawn from the farthest to the nearest.</summary>
public sealed class SparkTests : EngineTest
{
    [Fact]
    public void A_camera_sees_all_lights_of_its_layers_the_farthest_first()
    {
        var look = new View().Look(Matrix4x4.Identity, new Vector3(0, 0, 5), 720, 1280, mask: 1 << 3);
        var dice = new Random(1);
        Billboards.EndFrame();
        const int Lights = 40_000;
        // From a tenth of a millimetre to ten kilometres away.
        for (int i = 0; i < Lights; i++)
            Billboards.Glow(new(0, 0, 5 + MathF.Pow(10, dice.NextSingle() * 8 - 4)), 1, Vector3.One, layer: 3);
        Billboards.Glow(new(0, 0, 50), 1, Vector3.One, layer: 4);
        // A long bolt reaches into the picture from behind the camera.
        Billboards.Bolt(new(0, 0, 8), Vector3.UnitZ, 20, 1, Vector3.One, layer: 3);
        float[] places = [.. Billboards.Sort(look, Vector3.UnitZ).ToArray().Select(static it => it.Middle.Z)];
        Assert.Equal(Lights + 1, places.Length);
        Assert.Equal(-2f, places[^1]);
        Assert.Equal(places.OrderDescending(), places);
    }
}
