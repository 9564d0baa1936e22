using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>The stars of <see cref="Space"/>, which crowd along its band of gas.</summary>
internal static unsafe class Stars
{
    /// <summary>Draws the stars behind everything in the picture.</summary>
    /// <param name="matrix">From space, which may be turned, to the picture.</param>
    /// <param name="band">The axis about which the band runs.</param>
    /// <param name="sun">The direction of the sun, which outshines the stars around it.</param>
    /// <param name="time">Seconds by which they twinkle.</param>
    public static void Draw(View view, in Matrix4x4 matrix, Vector3 band, Vector3 sun, float time)
    {
        if (array == 0)
            Open();
        if (band != madeFor)
            Make(band);
        Gpu.Prepare(Blend.Over, depth: true);
        Shaders
            .Get("star.vert", "star.frag")
            .Use()
            .Set("viewProjection", matrix)
            .Set("eye", view.Eye)
            .Set("sun", sun)
            .Set("pixel", new Vector2(2f / view.Width, 2f / view.Height))
            .Set("time", time);
        Gpu.Gl.BindVertexArray(array);
        Gpu.Gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, Count);
        Gpu.DrawCalls++;
    }

    const int Count = 2600;

    /// <summary>A star as its shader reads it: two groups of four numbers.</summary>
    readonly record struct Star(Vector3 Direction, float Size, Vector3 Light, float HasCross);

    // The vertex array and its buffer on the chip; 0 until they are made.
    static uint array;
    static uint buffer;

    // The band along which the present stars crowd. Only one space is seen at a time.
    static Vector3 madeFor;

    static Stars() => Gpu.Opened += static () => (array, madeFor) = (0, default);

    static void Open()
    {
        var gl = Gpu.Gl;
        array = gl.GenVertexArray();
        buffer = gl.GenBuffer();
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        for (uint i = 0; i < 2; i++)
        {
            gl.EnableVertexAttribArray(i);
            gl.VertexAttribPointer(
                i,
                4,
                VertexAttribPointerType.Float,
                false,
                (uint)sizeof(Star),
                (void*)(i * sizeof(Vector4))
            );
            gl.VertexAttribDivisor(i, 1);
        }
    }

    /// <summary>Makes the stars for a band. Most of them are faint; one in twelve is bright and has a cross.</summary>
    static void Make(Vector3 band)
    {
        madeFor = band;
        var random = new Random(7);
        var stars = new Star[Count];
        for (int i = 0; i < Count; )
        {
            var way = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * 2 - Vector3.One;
            // Directions are only even if what lies in the corners of the cube is left out.
            if (way.Length() is > 1 or < 0.1f)
                continue;
            way = Vector3.Normalize(way);
            float height = Vector3.Dot(way, band);
            if (random.NextSingle() > 0.35f + MathF.Exp(-height * height * 8))
                continue;
            float bright = MathF.Pow(random.NextSingle(), 7),
                warm = random.NextSingle();
            var tint = Vector3.Lerp(new(0.65f, 0.8f, 1), new(1, 0.8f, 0.6f), warm * warm);
            stars[i++] = new Star(
                way,
                Size: 1.6f + 5 * bright,
                Light: tint * (0.35f + 2.6f * bright),
                HasCross: bright > 0.55f ? 1 : 0
            );
        }
        Gpu.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        Gpu.Gl.BufferData<Star>(BufferTargetARB.ArrayBuffer, stars, BufferUsageARB.StaticDraw);
    }
}
