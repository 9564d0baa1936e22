using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The world that comes to a ship, point by point.</summary>
public sealed class RoadTurnTests : GameTest
{
    /// <param name="way">The distance that the world moves in a frame.</param>
    [Theory]
    [InlineData("straight ahead", 0, 0, 400, 2)]
    [InlineData("aside and up", 300, 120, 400, 2)]
    [InlineData("behind", -40, 0, -500, 2)]
    [InlineData("in steps longer than what is left", 10, 0, 400, 90)]
    public void Each_point_comes_to_the_ship(string where, float x, float y, float z, float way)
    {
        const float Speed = 3;
        Node rig = new("rig"),
            pivot = new("pivot", rig),
            world = new("world", pivot);
        var road = new Road(rig, pivot, world);
        road.Straighten();
        Vector3 point = new(x, y, z),
            beside = point + 50 * Vector3.UnitX;
        road.SetOff(Vector3.Distance(Road.vecCenter, world.ToWorld(point)));
        int frames = 0;
        do
        {
            Assert.True(++frames < 1000, $"A point {where} is never reached.");
            var (now, goal) = road.Fly(world, point, way, Speed);
            pivot.Rotation = Rotations.Blend(now, goal, way * 0.01f);
        } while (!road.IsReached(world.ToWorld(point), near: 100));
        Assert.InRange(Vector3.Distance(Road.vecCenter, world.ToWorld(point)), 0, MathF.Max(5, way));
        // Near the point the ship comes to its own speed.
        Assert.InRange(road.speed_rate, Speed / 2, Speed);
        // The world has kept its shape.
        Assert.Equal(50, Vector3.Distance(world.ToWorld(point), world.ToWorld(beside)), 0.01f);
    }
}
