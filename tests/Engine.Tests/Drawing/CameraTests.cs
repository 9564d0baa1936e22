/*
 * Checks that a camera converts points to pixels and back, and that a look tells which spheres
 * reach into its picture. The constructor makes one camera, moved and turned on all three axes so
 * that a mixed-up axis or sign shows, and hides it, so every conversion here works without the
 * camera being active. Points are given in the camera's own space and taken to the world through
 * its node.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Conversions between world, picture and canvas, also with hidden cameras.</summary>
public sealed class CameraTests : EngineTest
{
    readonly Camera camera;

    public CameraTests()
    {
        camera = new Node("camera").Add<Camera>();
        camera.Node.LocalPosition = new Vector3(5, 2, -30);
        camera.Node.LocalEuler = new Vector3(10, 20, 30);
        camera.SetActive(false);
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(12f)]
    public void A_point_is_found_again_through_its_pixel(float orthographic)
    {
        camera.Orthographic = orthographic;
        // A view that doesn't begin at the corner makes its offset count in both directions.
        camera.View = new Area(0.25f, 0.5f, 0.5f, 0.5f);
        var point = camera.Node.ToWorld(new Vector3(1.5f, -2, 25));
        var seen = camera.ToScreen(point);
        // The third value is the distance ahead of the camera, here the 25 of the local point, and
        // FromScreen needs it to find the same point again.
        Assert.Equal(25, seen.Z, 3);
        Near(point, camera.FromScreen(new Vector2(seen.X, seen.Y), seen.Z));
        var (from, way) = camera.Ray(new Vector2(seen.X, seen.Y));
        // The nearest place to the point on the ray is the point itself only if the ray passes
        // through it. The formula needs a way of length 1.
        Near(point, from + way * Vector3.Dot(point - from, way));
    }

    [Fact]
    public void Right_up_and_ahead_are_where_they_should_be()
    {
        Assert.Equal(new Vector3(0.5f, 0.5f, 10), Round(camera.ToViewport(camera.Node.ToWorld(new Vector3(0, 0, 10)))));
        Assert.True(camera.ToViewport(camera.Node.ToWorld(new Vector3(1, 0, 10))).X > 0.5f);
        Assert.True(camera.ToViewport(camera.Node.ToWorld(new Vector3(0, 1, 10))).Y > 0.5f);
    }

    [Fact]
    public void Points_behind_a_camera_are_recognised()
    {
        Assert.True(camera.ToCanvas(camera.Node.ToWorld(new Vector3(0, 0, 5)), out var middle));
        // The canvas has its origin in the middle, so a point straight ahead lands at about zero.
        Assert.True(middle.Length() < 0.01f);
        Assert.False(camera.ToCanvas(camera.Node.ToWorld(new Vector3(1, 0, -5)), out _));
    }

    [Fact]
    public void A_look_sees_what_reaches_into_its_picture()
    {
        camera.Node.LocalPosition = Vector3.Zero;
        camera.Node.LocalEuler = Vector3.Zero;
        // Ten units ahead, the picture reaches 10 units up and 5.6 to the side.
        camera.FieldOfView = 90;
        var look = new View().Look(camera.Matrix, Vector3.Zero, 720, 1280, Layers.All);
        Assert.True(look.Sees(new Vector3(0, 9, 10), 0.1f));
        Assert.False(look.Sees(new Vector3(0, 12, 10), 0.1f));
        // The sphere's centre is 2 above the edge, but the edge slopes by 45 degrees, so it is
        // only about 1.4 away, less than the radius of 2.
        Assert.True(look.Sees(new Vector3(0, 12, 10), 2));
        // A 9 that fits upwards is too far sideways, as the picture is narrower than it is high.
        Assert.False(look.Sees(new Vector3(9, 0, 10), 0.1f));
        Assert.False(look.Sees(new Vector3(0, 0, -1), 0.5f));
    }

    static void Near(Vector3 wanted, Vector3 found) =>
        Assert.True((wanted - found).Length() < 0.01f, $"{found} instead of {wanted}");

    static Vector3 Round(Vector3 it) => new(MathF.Round(it.X, 3), MathF.Round(it.Y, 3), MathF.Round(it.Z, 3));
}
