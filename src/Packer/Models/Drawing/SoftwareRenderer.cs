using System.Buffers;
using System.Numerics;
using SkiaSharp;
using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>
/// Draws a model on a clear ground without any graphics chip: for judging a design, and for the ships' pictures in the
/// interface. The light is that of a photo studio, the surface that of the game's ship shader.
/// </summary>
public sealed class SoftwareRenderer
{
    // The number of samples across a pixel, and down it.
    const int Samples = 2;

    // The camera's angle of view, in radians.
    const float Lens = 24 * MathF.PI / 180;

    readonly List<(ModelVertex A, ModelVertex B, ModelVertex C)> triangles = [];
    readonly StudioLight light;

    /// <summary>Takes the model as it flies, without its landing gear.</summary>
    /// <param name="decal">The name of a decal; null for the model's own paint.</param>
    public SoftwareRenderer(ModelFile model, string? decal = null)
    {
        var places = new Matrix4x4[model.Nodes.Length];
        for (int i = 0; i < places.Length; i++)
        {
            var node = model.Nodes[i];
            places[i] =
                Matrix4x4.CreateScale(node.Scale)
                * Matrix4x4.CreateFromQuaternion(node.Rotation)
                * Matrix4x4.CreateTranslation(node.Position)
                * (node.Parent < 0 ? Matrix4x4.Identity : places[node.Parent]);
            if (node.Mesh >= 0 && node.Name is not (GlbWriter.Far or ShipBuilder.LandingGear))
                Add(model.Meshes[node.Mesh], places[i]);
        }
        light = new(model.Materials[0], decal);
    }

    void Add(ModelMesh mesh, Matrix4x4 place)
    {
        ModelVertex At(int index)
        {
            var vertex = mesh.Vertices[mesh.Indices[index]];
            return new(
                Vector3.Transform(vertex.Position, place),
                Vector3.TransformNormal(vertex.Normal, place),
                vertex.Uv
            );
        }
        for (int i = 0; i < mesh.Indices.Length; i += 3)
            triangles.Add((At(i), At(i + 1), At(i + 2)));
    }

    /// <summary>The model as seen from a direction, as large as the picture allows.</summary>
    public SKBitmap Draw(Vector3 from, int width, int height)
    {
        var camera = Fit(Vector3.Normalize(from), (float)width / height);
        int wide = width * Samples,
            tall = height * Samples;
        var faces = Seen(camera, wide, tall);
        byte[] pixels = new byte[width * height * 4];
        // Rows of samples that one thread draws at a time
        const int Band = 32;
        Parallel.For(
            0,
            (tall + Band - 1) / Band,
            band =>
            {
                var points = ArrayPool<SeenPoint>.Shared.Rent(wide * Band);
                points.AsSpan().Fill(new(-1, float.MaxValue, 0, 0));
                var rows = new Rows(points, wide, band * Band, Math.Min(tall, (band + 1) * Band));
                for (int i = 0; i < faces.Length; i++)
                    if (faces[i].Top < rows.End && faces[i].Bottom >= rows.First)
                        Fill(rows, faces[i], i);
                Develop(rows, faces, camera.Eye, pixels.AsSpan(rows.First / Samples * width * 4));
                ArrayPool<SeenPoint>.Shared.Return(points);
            }
        );
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        pixels.CopyTo(picture.GetPixelSpan());
        return picture;
    }

    /// <summary>A strip of the picture that one thread fills.</summary>
    readonly record struct Rows(SeenPoint[] Points, int Width, int First, int End);

    /// <summary>
    /// The nearest point under a sample: its face (-1 for none), its distance, and the weights of the face's first two corners.
    /// </summary>
    readonly record struct SeenPoint(int Face, float Depth, float A, float B);

    readonly record struct Camera(Vector3 Eye, Vector3 Right, Vector3 Up, Vector3 Ahead, float Aspect)
    {
        /// <summary>The point's place in the picture, from -1 to 1, and its distance ahead of the camera.</summary>
        public Vector3 See(Vector3 point)
        {
            var way = point - Eye;
            float depth = Vector3.Dot(way, Ahead),
                reach = depth * MathF.Tan(Lens / 2);
            return new(Vector3.Dot(way, Right) / (reach * Aspect), Vector3.Dot(way, Up) / reach, depth);
        }
    }

    // Moves the camera until the outline fills the picture but for a small margin. Each round comes nearer to it.
    Camera Fit(Vector3 from, float aspect)
    {
        const float FirstDistance = 300,
            Margin = 0.06f;
        const int Rounds = 6;
        var up = MathF.Abs(from.Y) > 0.95f ? Vector3.UnitZ : Vector3.UnitY;
        var right = Vector3.Normalize(Vector3.Cross(up, -from));
        var camera = new Camera(from * FirstDistance, right, Vector3.Cross(-from, right), -from, aspect);
        for (int round = 0; round < Rounds; round++)
        {
            var seen = triangles.SelectMany(it => new[] { it.A, it.B, it.C }).Select(it => camera.See(it.Position));
            Vector3 low = new(float.MaxValue),
                high = new(float.MinValue);
            foreach (var point in seen)
                (low, high) = (Vector3.Min(low, point), Vector3.Max(high, point));
            float distance = (low.Z + high.Z) / 2,
                reach = distance * MathF.Tan(Lens / 2);
            var middle = (low + high) / 2 * reach;
            float fill = MathF.Max(high.X - low.X, high.Y - low.Y) / 2 * (1 + Margin);
            camera = camera with
            {
                Eye =
                    camera.Eye
                    + right * middle.X * aspect
                    + camera.Up * middle.Y
                    + camera.Ahead * distance * (1 - fill),
            };
        }
        return camera;
    }

    /// <summary>A triangle that looks at the camera: its corners on the picture, and the rows that it touches.</summary>
    readonly record struct SeenFace(
        (ModelVertex A, ModelVertex B, ModelVertex C) Corners,
        StudioLight.Face Look,
        Vector3 A,
        Vector3 B,
        Vector3 C,
        int Top,
        int Bottom
    )
    {
        /// <summary>Twice the area, below 0 for faces that look at the camera.</summary>
        public float Area => AreaOf(A, B, C);

        public static float AreaOf(Vector3 a, Vector3 b, Vector3 c) =>
            (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
    }

    // The faces that look at the camera: they run counter-clockwise, so their area is below 0 on a picture whose y points down.
    SeenFace[] Seen(Camera camera, int width, int height)
    {
        var faces = new List<SeenFace>();
        foreach (var corners in triangles)
        {
            Vector3 a = OnPicture(camera.See(corners.A.Position), width, height),
                b = OnPicture(camera.See(corners.B.Position), width, height),
                c = OnPicture(camera.See(corners.C.Position), width, height);
            int top = (int)MathF.Ceiling(MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) - 0.5f),
                bottom = (int)MathF.Floor(MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) - 0.5f);
            float area = SeenFace.AreaOf(a, b, c);
            if (top <= bottom && area < 0)
                faces.Add(
                    new(corners, light.FaceOf(corners.A, corners.B, corners.C, pixels: -area), a, b, c, top, bottom)
                );
        }
        return [.. faces];
    }

    // Keeps the samples of a face that lie nearer than those of the faces before it.
    static void Fill(in Rows rows, in SeenFace face, int which)
    {
        var (a, b, c) = (face.A, face.B, face.C);
        int top = Math.Max(rows.First, face.Top),
            bottom = Math.Min(rows.End - 1, face.Bottom),
            left = Math.Max(0, (int)MathF.Ceiling(MathF.Min(a.X, MathF.Min(b.X, c.X)) - 0.5f)),
            right = Math.Min(rows.Width - 1, (int)MathF.Floor(MathF.Max(a.X, MathF.Max(b.X, c.X)) - 0.5f));
        float area = face.Area;
        for (int y = top; y <= bottom; y++)
        for (int x = left; x <= right; x++)
        {
            float px = x + 0.5f,
                py = y + 0.5f,
                u = ((b.X - px) * (c.Y - py) - (b.Y - py) * (c.X - px)) / area,
                v = ((c.X - px) * (a.Y - py) - (c.Y - py) * (a.X - px)) / area,
                w = 1 - u - v;
            if (u < 0 || v < 0 || w < 0)
                continue;
            // Corrects the weights of the corners for perspective.
            (u, v, w) = (u / a.Z, v / b.Z, w / c.Z);
            float depth = 1 / (u + v + w);
            ref var nearest = ref rows.Points[(y - rows.First) * rows.Width + x];
            if (depth < nearest.Depth)
                nearest = new(which, depth, u * depth, v * depth);
        }
    }

    // The light that a seen point sends to the eye.
    Vector3 Light(in SeenPoint seen, in SeenFace face, Vector3 eye)
    {
        var (a, b, c) = face.Corners;
        float u = seen.A,
            v = seen.B,
            w = 1 - u - v;
        var point = new ModelVertex(
            a.Position * u + b.Position * v + c.Position * w,
            a.Normal * u + b.Normal * v + c.Normal * w,
            a.Uv * u + b.Uv * v + c.Uv * w
        );
        return light.Shade(point, face.Look, eye);
    }

    // Turns places from -1 to 1 into samples of the picture. The distance stays.
    static Vector3 OnPicture(Vector3 seen, int width, int height) =>
        new((seen.X + 1) / 2 * width, (1 - seen.Y) / 2 * height, seen.Z);

    /// <summary>Lights what is seen, and joins the samples of each pixel.</summary>
    void Develop(in Rows rows, SeenFace[] faces, Vector3 eye, Span<byte> pixels)
    {
        int at = 0;
        for (int y = 0; y < rows.End - rows.First; y += Samples)
        for (int x = 0; x < rows.Width; x += Samples)
        {
            var sum = Vector4.Zero;
            for (int i = 0; i < Samples * Samples; i++)
            {
                ref var seen = ref rows.Points[(y + i / Samples) * rows.Width + x + i % Samples];
                if (seen.Face >= 0)
                    sum += new Vector4(StudioLight.ToneMap(Light(seen, faces[seen.Face], eye)), 1);
            }
            sum *= 255f / (Samples * Samples);
            for (int i = 0; i < 4; i++)
                pixels[at++] = (byte)(sum[i] + 0.5f);
        }
    }
}
