/*
 * Draws a white ball and a wave ring, then reads single pixels back to find gaps where a round
 * mesh closes on itself. Look sets up the camera and must come before Draw, and At takes places
 * from 0 to 1 across the picture and returns the colour as hex digits.
 */
using System.Numerics;
using Vimra.Engine;
using Vimra.Game;
using Color = Vimra.Engine.Color;

namespace Vimra.Drawing.Tests;

/// <summary>Balls and rings, whose first and last side have to meet.</summary>
public sealed class RoundShapeTests : DrawingTest
{
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 90)]
    [InlineData(0, 180)]
    [InlineData(0, 270)]
    [InlineData(90, 0)]
    [InlineData(-90, 0)]
    public void A_ball_has_no_gap_on_any_side(float up, float around)
    {
        Look(Color.Black);
        var ball = Square(Color.White);
        ball.Mesh = Mesh.Ball;
        ball.Node.LocalEuler = new Vector3(up, around, 0);
        Draw();
        // Pixel centres are tested, hence the half added to x and y. The limit of 0.45 stays
        // inside the ball's edge at 0.5, where pixels may be only partly covered.
        Assert.All(
            from x in Enumerable.Range(0, Size)
            from y in Enumerable.Range(0, Size)
            let place = new Vector2(x + 0.5f, y + 0.5f) / Size
            where Vector2.Distance(place, new(0.5f)) < 0.45f
            select place,
            it => Assert.Equal("FFFFFFFF", At(it.X, it.Y))
        );
    }

    [Fact]
    public void A_wave_runs_to_all_sides()
    {
        Look(Color.Black).Orthographic = 11;
        var wave = new Node("wave") { LocalEuler = new Vector3(-90, 0, 0) }.Add<ShockWave>();
        wave.curve = Curve.Level(1);
        Draw();
        // The middle of the ring's band as a share of the picture. An orthographic size of 11
        // spans 22 units, so a distance of 11 gives 0.5, the picture's edge.
        float far = (wave.radius - wave.width / 2) / 11 / 2;
        Assert.All(
            Enumerable.Range(0, 360).Select(static it => MathF.SinCos(it * MathF.Tau / 360)),
            it => Assert.NotEqual("000000", At(0.5f + far * it.Cos, 0.5f + far * it.Sin)[..6])
        );
    }
}
