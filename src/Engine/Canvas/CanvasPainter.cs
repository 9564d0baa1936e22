using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>Paints the canvases over the picture. One that has not changed since the last frame is only drawn again.</summary>
internal static unsafe class CanvasPainter
{
    /// <summary>The quads that 16-bit indices can reach. Longer runs are drawn in several calls.</summary>
    const int MostQuads = 16384;

    // The texture unit of what isn't in the atlas, such as large pictures.
    const int SingleUnit = TextureAtlas.Unit + 1;

    // The first texture unit for materials.
    const int FirstFreeUnit = SingleUnit + 1;

    // Half a step of the 255 that a screen can show. Whatever is fainter isn't painted.
    const float LeastAlpha = 0.002f;

    /// <summary>Makes sure that the canvases take part in the frame.</summary>
    public static void Join() { }

    /// <summary>Paints the canvases that have changed into their brushes, without drawing them.</summary>
    public static void Rebuild()
    {
        // When the atlas is full it begins anew, and then all that was painted before is void. Canvases that need more than a
        // whole atlas would go on for ever: they are shown with wrong pictures.
        const int MostTries = 5;
        for (int tries = 0; tries < MostTries; tries++)
            if (TryRebuild())
                return;
    }

    /// <summary>Whether there is something to draw on the canvases of a camera.</summary>
    public static bool HasAny(Camera camera)
    {
        foreach (var canvas in Canvas.Shown)
            if (ReferenceEquals(canvas.Camera, camera) && canvas.Brush.Batches.Count > 0)
                return true;
        return false;
    }

    /// <summary>Draws the canvases of one camera, or with null those without a camera, into the bound target.</summary>
    public static void Draw(Camera? camera)
    {
        bool isOpen = false;
        foreach (var canvas in Canvas.Shown)
        {
            if (!ReferenceEquals(canvas.Camera.OrNull(), camera) || canvas.Brush.Batches.Count == 0)
                continue;
            if (!isOpen)
                BeginPass();
            isOpen = true;
            Draw(canvas);
        }
    }

    /// <summary>The shaders of materials by the name of their file, and the usual one under an empty name.</summary>
    static readonly Dictionary<string, ShaderProgram> shaders = [];

    // The shader in use; null at the start of a pass.
    static ShaderProgram? currentShader;

    // The corners of the triangles of quads, for all canvases; 0 until it is made.
    static uint indexBuffer;

    // The generation of the atlas for which the canvases were last painted.
    static int generation = -1;

    static CanvasPainter()
    {
        FrameDrawer.Join();
        Gpu.Opened += static () =>
        {
            shaders.Clear();
            indexBuffer = 0;
        };
    }

    /// <summary>Paints the canvases that have changed. False if the atlas has begun anew meanwhile.</summary>
    static bool TryRebuild()
    {
        if (generation != TextureAtlas.Generation)
            foreach (var canvas in Canvas.Shown)
                canvas.IsStale = true;
        generation = TextureAtlas.Generation;
        foreach (var canvas in Canvas.Shown)
        {
            if (!canvas.IsStale || !canvas.IsSeen)
                continue;
            canvas.IsStale = false;
            canvas.Brush.Begin(Canvas.Scale);
            Paint(canvas.Node, canvas.Brush);
            if (canvas.Buffer is { } buffer)
                buffer.IsStale = true;
        }
        return generation == TextureAtlas.Generation;
    }

    /// <summary>Paints a node and all below it, within its masks and groups.</summary>
    static void Paint(Node node, Brush brush)
    {
        float alpha = brush.Alpha;
        var clip = brush.Clip;
        var edge = brush.Edge;
        foreach (var it in node.components)
        {
            if (!it.IsLive)
                continue;
            if (it is Group group)
                brush.Alpha *= group.Alpha;
            else if (it is Mask { Clips: true } mask)
                mask.Cut(brush);
        }
        if (brush.Alpha > LeastAlpha && brush.Clip is { Width: > 0, Height: > 0 })
        {
            foreach (var it in node.components)
                if (it is Graphic { IsLive: true } graphic)
                    Paint(graphic, brush);
            foreach (var child in node.children)
                if (child.IsShown)
                    Paint(child, brush);
        }
        brush.Alpha = alpha;
        brush.Clip = clip;
        brush.Edge = edge;
    }

    static void Paint(Graphic graphic, Brush brush)
    {
        try
        {
            brush.BeginGraphic(graphic);
            graphic.Paint(brush);
            if (graphic.Second is { } second)
                brush.PlaceSecondPicture(second);
        }
        catch (Exception error)
        {
            Log.Error(error, $"Painting {graphic}");
        }
    }

    /// <summary>Draws all that was painted on a canvas, in one call for each batch.</summary>
    static void Draw(Canvas canvas)
    {
        var buffer = canvas.Buffer ??= new CanvasBuffer(indexBuffer);
        buffer.Bind(canvas.Brush.Vertices);
        foreach (var batch in canvas.Brush.Batches)
        {
            if (batch.Texture is { IsDisposed: true })
                continue;
            UseShader(batch.Material);
            if (batch.Texture is null)
                TextureAtlas.Bind();
            else
                Gpu.Bind(SingleUnit, TextureTarget.Texture2D, batch.Texture.Id);
            currentShader!.Set("single", batch.Texture is null ? 0 : 1);
            for (int quad = 0; quad < batch.Count / 4; quad += MostQuads)
            {
                int count = Math.Min(MostQuads, batch.Count / 4 - quad);
                Gpu.Gl.DrawElementsBaseVertex(
                    PrimitiveType.Triangles,
                    (uint)count * 6,
                    DrawElementsType.UnsignedShort,
                    null,
                    batch.First + quad * 4
                );
                Gpu.DrawCalls++;
            }
        }
    }

    /// <summary>Sets all that drawing canvases depends on, because other things have been drawn before.</summary>
    static void BeginPass()
    {
        if (indexBuffer == 0)
            indexBuffer = MakeIndices();
        Gpu.Prepare(Blend.Over);
        currentShader = null;
    }

    /// <summary>Switches to the shader of a material, or without one to the usual shader.</summary>
    static void UseShader(Material? material)
    {
        string name = material?.Fragment ?? "";
        if (!shaders.TryGetValue(name, out var shader))
            shaders[name] = shader = new ShaderProgram(
                VertexSource,
                material is null ? FragmentSource : ShaderProgram.Read(name),
                $"canvas {name}"
            );
        if (shader == currentShader && material is null)
            return;
        currentShader = shader;
        shader
            .Use()
            .Set("pages", TextureAtlas.Unit)
            .Set("picture", SingleUnit)
            .Set("scale", new Vector2(2f / Screen.Width, 2f / Screen.Height) * Canvas.Scale);
        if (material is null)
            return;
        int unit = FirstFreeUnit;
        MaterialValues.Global.ApplyTo(shader.Set("time", Shaders.WrapTime(Time.Now)), ref unit);
        material.Values.ApplyTo(shader, ref unit);
    }

    /// <summary>Makes the indices by which the chip draws quads: two triangles for each.</summary>
    static uint MakeIndices()
    {
        var all = new ushort[MostQuads * 6];
        for (int quad = 0, i = 0; quad < MostQuads; quad++)
            foreach (int corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
                all[i++] = (ushort)(quad * 4 + corner);
        uint buffer = Gpu.Gl.GenBuffer();
        // Bound as an element buffer, it would become a part of whatever vertex array is in use.
        Gpu.Gl.BindVertexArray(0);
        Gpu.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        Gpu.Gl.BufferData<ushort>(BufferTargetARB.ArrayBuffer, all, BufferUsageARB.StaticDraw);
        return buffer;
    }

    internal const string VertexSource = """
        layout(location=0) in vec2 place;
        layout(location=1) in vec2 texel;
        layout(location=2) in vec4 colour;
        layout(location=3) in vec4 kind;  // page, whether it adds light, whether it is grey
        layout(location=4) in vec2 other;
        uniform vec2 scale;
        out vec3 uv;
        out vec2 second;
        out vec4 tint;
        out float grey;
        void main() {
            uv = vec3(texel, kind.x);
            second = other;
            tint = vec4(colour.rgb * colour.a, colour.a);
            tint.a *= 1.0 - kind.y;
            grey = kind.z;
            gl_Position = vec4(place * scale, 0, 1);
        }
        """;

    // Colours are multiplied with their opacity beforehand. If the opacity is then set to 0, they are added to what lies below.
    const string FragmentSource = """
        in vec3 uv;
        in vec4 tint;
        in float grey;
        uniform sampler2DArray pages;
        uniform sampler2D picture;
        uniform int single;
        out vec4 result;
        void main() {
            vec4 texel = single == 1 ? textureLod(picture, uv.xy, 0.0) : textureLod(pages, uv, 0.0);
            if (grey > 0.5)
                texel.rgb = vec3(dot(texel.rgb, vec3(0.3, 0.59, 0.11)));
            result = texel * tint;
        }
        """;
}
