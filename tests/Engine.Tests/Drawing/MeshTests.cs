using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Forms, and the variant of them whose surface is closed for outlines and shields.</summary>
public sealed class MeshTests
{
    [Fact]
    public void Corners_of_a_closed_form_face_the_mean_of_the_sides_that_meet_there()
    {
        // A box with hard edges: each side has corners of its own.
        var corners =
            from axis in (int[])[0, 1, 2]
            from side in (int[])[-1, 1]
            from a in (int[])[-1, 1]
            from b in (int[])[-1, 1]
            select new ModelVertex(Turned(side, a, b, axis), Turned(side, 0, 0, axis), Vector2.Zero);
        var box = new Mesh([.. corners], []);
        Assert.All(box.Closed.Vertices, it => Assert.Equal(0, Vector3.Distance(it.Position / 3, it.Normal), 1e-5f));
        Assert.Equal(24, box.Closed.Vertices.Length);
        static Vector3 Turned(float x, float y, float z, int axis) =>
            axis switch
            {
                0 => new(x, y, z),
                1 => new(z, x, y),
                _ => new(y, z, x),
            };
    }
}
