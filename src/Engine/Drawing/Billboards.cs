using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// All light, fire and smoke of a frame. Billboards are added anew each frame, in late updates at the latest. While
/// <see cref="Gpu.IsDrawing"/> is off none are taken. They are sorted from back to front and drawn in one call.
/// </summary>
public static unsafe class Billboards
{
    const int Most = 65536;

    // The number of bits of the keys that are sorted at a time.
    const int KeyStep = 11;

    /// <summary>The number of billboards in this frame.</summary>
    public static int Count { get; private set; }

    /// <summary>Adds a billboard to this frame. More than can be drawn at once are left out.</summary>
    /// <param name="layer">The layer whose cameras see it.</param>
    public static void Add(in Billboard it, int layer = 0)
    {
        if (!Gpu.IsDrawing)
            return;
        DropOld();
        if (Count >= Most)
            return;
        layers[Count] = (byte)layer;
        all[Count++] = it;
    }

    /// <summary>A soft round light.</summary>
    public static void Glow(Vector3 at, float radius, Vector3 light, int layer = 0) =>
        Add(
            new Billboard
            {
                Middle = at,
                HalfWidth = radius,
                Light = light,
                Kind = BillboardKind.Glow,
            },
            layer
        );

    /// <summary>A light with two crossed rays.</summary>
    public static void Flare(Vector3 at, float radius, Vector3 light, float turn = 0, int layer = 0) =>
        Add(
            new Billboard
            {
                Middle = at,
                HalfWidth = radius,
                Light = light,
                Turn = turn,
                Kind = BillboardKind.Flare,
            },
            layer
        );

    /// <summary>An enemy's slow shot: a pale core in a coloured skin with a crisp edge.</summary>
    public static void Orb(Vector3 at, float radius, Vector3 light, int layer = 0) =>
        Add(
            new Billboard
            {
                Middle = at,
                // The orb fills half the quad; the rest is its glow.
                HalfWidth = radius * 2,
                Light = light,
                Kind = BillboardKind.Orb,
            },
            layer
        );

    /// <summary>A shot with its front at the given place.</summary>
    public static void Bolt(
        Vector3 front,
        Vector3 direction,
        float length,
        float width,
        Vector3 light,
        int layer = 0
    ) =>
        Add(
            new Billboard
            {
                Middle = front - direction * length / 2,
                Axis = direction * length / 2,
                HalfWidth = width,
                Light = light,
                Kind = BillboardKind.Bolt,
            },
            layer
        );

    /// <summary>An engine's flame behind its nozzle.</summary>
    public static void Flame(
        Vector3 nozzle,
        Vector3 backwards,
        float length,
        float radius,
        Vector3 light,
        int layer = 0
    ) =>
        Add(
            new Billboard
            {
                Middle = nozzle + backwards * length / 2,
                Axis = -backwards * length / 2,
                HalfWidth = radius * 1.9f,
                Light = light,
                Age = Shaders.WrapTime(Time.Now) * 2.2f,
                Seed = nozzle.X * 0.13f,
                Kind = BillboardKind.Flame,
            },
            layer
        );

    /// <summary>A ribbon through points, newest first, that fades and narrows towards the oldest.</summary>
    public static void Trail(ReadOnlySpan<Vector3> points, float width, Vector3 light, int layer = 0)
    {
        for (int i = 1; i < points.Length; i++)
        {
            // A piece without length would be drawn as a dot.
            if (points[i] == points[i - 1])
                continue;
            float front = 1 - (float)(i - 1) / (points.Length - 1),
                back = MathF.Max(0.001f, 1 - (float)i / (points.Length - 1));
            Add(
                new Billboard
                {
                    Middle = (points[i] + points[i - 1]) / 2,
                    Axis = (points[i - 1] - points[i]) / 2,
                    HalfWidth = width * (0.4f + 0.6f * front),
                    Light = light * back * back,
                    EndStrength = front * front / (back * back),
                    Kind = BillboardKind.Trail,
                },
                layer
            );
        }
    }

    static readonly Billboard[] all = new Billboard[Most];
    static readonly byte[] layers = new byte[Most];

    // The billboards that a camera sees, in the order in which they are drawn.
    static readonly Billboard[] drawn = new Billboard[Most];

    // The index of each billboard in the lower half, and in the upper half a key that is larger for nearer ones.
    static ulong[] order = new ulong[Most];

    // The keys in their next order, while they are sorted.
    static ulong[] reordered = new ulong[Most];

    // For each value of the sorted bits the index of its next key.
    static readonly int[] places = new int[1 << KeyStep];

    // Whether the billboards are those of the last frame.
    static bool isOld;

    // The vertex array on the chip; 0 until it is made.
    static uint array;
    static uint buffer;

    static Billboards() => Gpu.Opened += static () => array = 0;

    /// <summary>
    /// Ends the frame: billboards that are added from now on belong to the next one. Until then the last ones can be drawn once
    /// more.
    /// </summary>
    internal static void EndFrame() => isOld = true;

    internal static void DropOld()
    {
        if (!isOld)
            return;
        Count = 0;
        isOld = false;
    }

    internal static void Draw(View view, Camera camera)
    {
        var seen = Sort(view, camera.Node.Forward);
        if (seen.IsEmpty)
            return;
        Bind(seen);
        Gpu.Prepare(Blend.Over, depth: true);
        Gpu.Bind(TextureUnits.Noise, TextureTarget.Texture2D, Noise.Texture);
        Shaders
            .Get("sprite.vert", "sprite.frag")
            .Use()
            .Set("noise", TextureUnits.Noise)
            .Set("viewProjection", view.Matrix)
            .Set("eye", view.Eye)
            .Set("right", camera.Node.Right)
            .Set("up", camera.Node.Up);
        Gpu.Gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, (uint)seen.Length);
        Gpu.DrawCalls++;
    }

    /// <summary>The billboards that the camera sees, the farthest first.</summary>
    internal static ReadOnlySpan<Billboard> Sort(View view, Vector3 ahead)
    {
        int count = 0;
        for (int i = 0; i < Count; i++)
        {
            if (!view.Sees(layers[i]))
                continue;
            ref readonly var it = ref all[i];
            float distance = Vector3.Dot(it.Middle - view.Eye, ahead);
            // Long things may reach into the picture from behind the eye.
            if (distance < -it.HalfWidth && it.Axis == Vector3.Zero)
                continue;
            // The bits of a positive float grow with it, so they are turned round. Those of a negative one have the highest bit
            // set.
            uint bits = BitConverter.SingleToUInt32Bits(distance),
                key = distance < 0 ? bits : ~bits & int.MaxValue;
            order[count++] = (ulong)key << 32 | (uint)i;
        }
        SortByKeys(count);
        for (int i = 0; i < count; i++)
            drawn[i] = all[(uint)order[i]];
        return drawn.AsSpan(0, count);
    }

    /// <summary>Sorts by a few bits at a time, the lowest first, which is quick also for tens of thousands.</summary>
    static void SortByKeys(int count)
    {
        for (int shift = 32; shift < 64; shift += KeyStep)
        {
            Array.Clear(places);
            for (int i = 0; i < count; i++)
                places[(int)(order[i] >> shift) & places.Length - 1]++;
            for (int i = 0, before = 0; i < places.Length; i++)
                (places[i], before) = (before, before + places[i]);
            for (int i = 0; i < count; i++)
                reordered[places[(int)(order[i] >> shift) & places.Length - 1]++] = order[i];
            (order, reordered) = (reordered, order);
        }
    }

    static void Bind(ReadOnlySpan<Billboard> billboards)
    {
        var gl = Gpu.Gl;
        if (array == 0)
        {
            array = gl.GenVertexArray();
            buffer = gl.GenBuffer();
            gl.BindVertexArray(array);
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
            // A billboard is four groups of four floats.
            for (uint i = 0; i < 4; i++)
            {
                gl.EnableVertexAttribArray(i);
                gl.VertexAttribPointer(
                    i,
                    4,
                    VertexAttribPointerType.Float,
                    false,
                    (uint)sizeof(Billboard),
                    (void*)(i * sizeof(Vector4))
                );
                gl.VertexAttribDivisor(i, 1);
            }
        }
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BufferData(BufferTargetARB.ArrayBuffer, billboards, BufferUsageARB.StreamDraw);
    }
}
