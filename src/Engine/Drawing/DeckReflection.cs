using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// What a polished floor reflects for one camera: the room upside down, at half the resolution. It is only drawn anew when
/// something in it has moved, and not in each frame where the chip is slow.
/// </summary>
internal sealed class DeckReflection(Camera camera) : IDisposable
{
    public Camera Camera { get; } = camera;

    /// <summary>The reflected room; null until it is first drawn.</summary>
    public Texture? Picture => picture?.Texture;

    /// <summary>Draws the reflection, if it is due.</summary>
    /// <param name="view">What the camera sees.</param>
    /// <param name="floor">The height of the floor.</param>
    public void Update(View view, float floor)
    {
        int width = Math.Max(1, view.Width / 2),
            height = Math.Max(1, view.Height / 2);
        long age = Time.Frame - drawnIn;
        if (picture is null || (picture.Width, picture.Height) != (width, height))
        {
            picture?.Dispose();
            picture = new RenderTarget(width, height, depth: true, bright: true, mipmaps: true);
            seen = 0;
        }
        // A negative age means that the frames have been counted anew.
        else if (age >= 0 && age < Quality.MirrorEvery && !HasCut)
            return;
        var flip = Matrix4x4.CreateScale(1, -1, 1, new Vector3(0, floor, 0));
        var mirrored = CutAt(floor, flip * view.Matrix);
        below.Look(mirrored, Vector3.Transform(view.Eye, flip), width, height, view.Mask, ViewKind.Mirror);
        DrawQueue.Collect(below);
        int now = HashCode.Combine(below.Matrix, DrawQueue.PlacesHash);
        if (now == seen && age < LongestStill)
        {
            DrawQueue.Clear();
            return;
        }
        (seen, drawnIn) = (now, Time.Frame);
        (eye, ahead) = (Camera.Node.Position, Camera.Node.Forward);
        Draw(picture);
    }

    public void Dispose() => picture?.Dispose();

    // Frames after which a reflection is drawn again although nothing moves, because lamps in it pulsate.
    const int LongestStill = 20;

    // Metres. A camera that moves further between two reflections has cut to another shot.
    const float LongestStep = 3;

    // The cosine of an angle. A camera that turns further has cut, too.
    const float WidestTurn = 0.97f;

    // The view from below the floor. Shared, because reflections are drawn one after the other.
    static readonly View below = new();

    RenderTarget? picture;

    // The frame in which the picture was drawn.
    long drawnIn;

    // The place and the direction of the camera in that frame.
    Vector3 eye;
    Vector3 ahead;

    // A hash of everything that was in the picture.
    int seen;

    /// <summary>Whether the camera has cut to another shot, which must not show the reflection of the last one.</summary>
    bool HasCut =>
        Vector3.DistanceSquared(eye, Camera.Node.Position) > LongestStep * LongestStep
        || Vector3.Dot(ahead, Camera.Node.Forward) < WidestTurn;

    /// <summary>Makes the floor the near plane of a reflection, so that things below it aren't seen there.</summary>
    static Matrix4x4 CutAt(float height, Matrix4x4 look)
    {
        if (!Matrix4x4.Invert(look, out var back))
            return look;
        var floor = new Vector4(0, 1, 0, -height);
        // The corner that lies farthest above the floor stays as far away as it was.
        var seen = Vector4.Transform(floor, Matrix4x4.Transpose(back));
        float farthest = MathF.Abs(seen.X) + MathF.Abs(seen.Y) + seen.Z + seen.W;
        if (farthest <= 0)
            return look;
        var depth = floor * (2 / farthest) - new Vector4(look.M14, look.M24, look.M34, look.M44);
        (look.M13, look.M23, look.M33, look.M43) = (depth.X, depth.Y, depth.Z, depth.W);
        return look;
    }

    /// <summary>Draws what was collected for the view from below.</summary>
    static void Draw(RenderTarget picture)
    {
        picture.Bind();
        var gl = Gpu.Gl;
        gl.DepthMask(true);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        FrameDrawer.DrawCollectedSolidScene(below);
        picture.MakeMipmaps();
    }
}
