using System.Numerics;
using Silk.NET.OpenGL;
using Vimra.Engine;
using Color = Vimra.Engine.Color;

namespace Vimra.Drawing.Tests;

/// <summary>The light of explosions and damaged ships.</summary>
public sealed class BlastTests : DrawingTest
{
    // Pictures a second.
    const int Rate = 64;

    /// <summary>
    /// More than three flashes a second can cause seizures in people with photosensitive epilepsy. A flash is a rise and a fall
    /// of the light by a tenth, on a quarter of the picture.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void A_large_explosion_flashes_at_most_three_times_a_second(int seed)
    {
        const int MostFlashes = 3;
        // No two explosions are the same.
        Dice.Seed = seed;
        Look(Color.Black).Orthographic = 80;
        var blast = new Node("blast").Add<Blast>();
        blast.Node.LocalPosition = new Vector3(0, 0, 200);
        blast.Radius = 26;
        blast.Count = 14;
        blast.Step = 0.17f;
        var changes = Changes(0.1f / 4, seconds: 4);
        Assert.NotEmpty(changes);
        // Each flash has two changes.
        Assert.All(
            changes,
            from => Assert.InRange(changes.Count(it => it >= from && it < from + Rate), 1, 2 * MostFlashes)
        );
    }

    /// <summary>The smoke is as large as the ship is, and bright enough for the dark of space.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void The_smoke_of_a_damaged_ship_is_seen(int level)
    {
        Look(Color.Black).Orthographic = 30;
        var ship = new Node("ship") { LocalPosition = new Vector3(0, 0, 200), LocalScale = new Vector3(40) };
        ship.Add<Wound>().Level = level;
        Draw();
        Assert.True(Light() > 0.0002f, $"It is as dark as {Light()}.");
    }

    /// <summary>The pictures in which the light has risen or fallen by a limit, in turn.</summary>
    List<int> Changes(float limit, int seconds)
    {
        var all = new List<int>();
        float low = 0,
            high = 0;
        for (int i = 0; i < seconds * Rate; i++)
        {
            Draw();
            float light = Light();
            bool rises = all.Count % 2 == 0;
            low = MathF.Min(low, light);
            high = MathF.Max(high, light);
            if (rises ? light < low + limit : light > high - limit)
                continue;
            all.Add(i);
            low = high = light;
        }
        return all;
    }

    /// <summary>The mean luminance of the picture, from 0 to 1.</summary>
    unsafe float Light()
    {
        byte[] pixels = new byte[Size * Size * 4];
        picture.Bind();
        fixed (byte* to = pixels)
            Gpu.Gl.ReadPixels(0, 0, Size, Size, PixelFormat.Rgba, PixelType.UnsignedByte, to);
        float sum = 0;
        for (int i = 0; i < pixels.Length; i += 4)
            sum += 0.2126f * Linear(pixels[i]) + 0.7152f * Linear(pixels[i + 1]) + 0.0722f * Linear(pixels[i + 2]);
        return sum / (Size * Size);
    }

    static float Linear(byte value) => MathF.Pow(value / 255f, 2.2f);
}
