using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// A ship, a room or a part of one, read from its file. It can be placed any number of times; all places share its meshes and
/// paints on the graphics chip.
/// </summary>
public sealed class Model
{
    public string Name { get; }

    /// <summary>The box around all that shows in flight, in the model's own space.</summary>
    public Vector3 Min { get; private set; } = new(float.MaxValue);
    public Vector3 Max { get; private set; } = new(float.MinValue);

    /// <summary>The colour of all light on it.</summary>
    public Vector3 Glow => materials.Length > 0 ? materials[0].Glow : Vector3.One;

    /// <summary>The paints that it can wear besides its own.</summary>
    public IEnumerable<string> Decals => materials.SelectMany(static it => it.File.Decals.Keys).Distinct();

    /// <summary>
    /// Puts it into the scene: its nodes with their points, an animator with its clips, and a <see cref="ModelLook"/> at the top.
    /// Landing gear is folded away.
    /// </summary>
    public Node Place(Node? parent = null)
    {
        var nodes = new Node[file.Nodes.Length];
        for (int i = 0; i < nodes.Length; i++)
        {
            var from = file.Nodes[i];
            var node = nodes[i] = new Node(from.Name, active: from.Name != "objLanding");
            if (i == 0)
                node.Join(new ModelLook { Model = this });
            if (from.Parent >= 0)
                nodes[from.Parent].AttachBuilt(node);
            node.LocalPosition = from.Position;
            node.LocalRotation = from.Rotation;
            node.LocalScale = from.Scale;
            if (from.Mesh >= 0)
                node.Join(new ModelPart { Mesh = meshes[from.Mesh], IsFar = from.Name == "far" });
        }
        if (clips.Clips.Count > 0)
            nodes[0].Join(new Animator { Clips = clips });
        if (parent.IsAlive())
            Layer(nodes[0], parent.Layer);
        Build.Finish(nodes[0], parent.OrNull());
        return nodes[0];
    }

    internal bool HasFar { get; }

    /// <summary>It has a point where it stands on the ground: a ship, not a room.</summary>
    internal bool CanLand { get; }

    readonly ModelFile file;
    readonly ModelSkin[] materials;
    readonly ModelShape[] meshes;
    readonly ClipSet clips;

    internal Model(string name, ModelFile file, ModelSkin[] skins)
    {
        (Name, this.file, materials) = (name, file, skins);
        meshes = [.. file.Meshes.Select(it => new ModelShape(it, skins[it.Material]))];
        clips = new ClipSet(file.Clips.Select(ReadClip));
        HasFar = file.Nodes.Any(static it => it.Name == "far");
        CanLand = file.Nodes.Any(static it => it.Name == "ground");
        Measure();
    }

    static void Layer(Node node, int layer)
    {
        node.Layer = layer;
        foreach (var child in node.children)
            Layer(child, layer);
    }

    void Measure()
    {
        var places = new Matrix4x4[file.Nodes.Length];
        for (int i = 0; i < places.Length; i++)
        {
            var node = file.Nodes[i];
            places[i] =
                Matrix4x4.CreateScale(node.Scale)
                * Matrix4x4.CreateFromQuaternion(node.Rotation)
                * Matrix4x4.CreateTranslation(node.Position);
            if (node.Parent >= 0)
                places[i] *= places[node.Parent];
            if (node.Mesh < 0 || node.Name is "objLanding" or "far")
                continue;
            foreach (var vertex in file.Meshes[node.Mesh].Vertices)
            {
                var at = Vector3.Transform(vertex.Position, places[i]);
                (Min, Max) = (Vector3.Min(Min, at), Vector3.Max(Max, at));
            }
        }
        if (Min.X > Max.X)
            Min = Max = Vector3.Zero;
    }

    Clip ReadClip(ModelClip from)
    {
        var tracks = new List<Track>();
        foreach (var it in from.Tracks)
        {
            string path = PathOf(it.Node);
            tracks.Add(Track(path, Channel.Position, it, static key => key.Position));
            tracks.Add(Track(path, Channel.Euler, it, static key => Turn.ToEuler(key.Rotation)));
            if (it.Keys.Any(static key => key.Scale != Vector3.One))
                tracks.Add(Track(path, Channel.Scale, it, static key => key.Scale));
        }
        return new Clip
        {
            Name = from.Name,
            Length = from.Length,
            Tracks = [.. tracks],
        };
    }

    static Track Track(string path, Channel channel, ModelTrack from, Func<ModelKey, Vector3> value)
    {
        var keys = new ClipKey[from.Keys.Length];
        var before = Vector3.Zero;
        for (int i = 0; i < keys.Length; i++)
        {
            var now = value(from.Keys[i]);
            // Angles go on from the key before, the short way round.
            if (channel == Channel.Euler && i > 0)
                now = new Vector3(
                    before.X + Turn.Short(before.X, now.X),
                    before.Y + Turn.Short(before.Y, now.Y),
                    before.Z + Turn.Short(before.Z, now.Z)
                );
            before = now;
            keys[i] = new ClipKey(from.Keys[i].Time, new Vector4(now, 0));
        }
        return new Track
        {
            Path = path,
            Channel = channel,
            Keys = keys,
        };
    }

    string PathOf(int node)
    {
        string path = "";
        for (; file.Nodes[node].Parent >= 0; node = file.Nodes[node].Parent)
            path = path.Length == 0 ? file.Nodes[node].Name : file.Nodes[node].Name + "/" + path;
        return path;
    }

    internal sealed class Reader : IAssetReader<Model>
    {
        public object Decode(string path, byte[] content)
        {
            var file = ModelFile.Read(content);
            return new Model(
                Path.GetFileNameWithoutExtension(path),
                file,
                [.. file.Materials.Select(it => new ModelSkin(it))]
            );
        }

        public Model Finish(string path, object decoded) => (Model)decoded;
    }
}

/// <summary>The paints of a material on the graphics chip.</summary>
internal sealed unsafe class ModelSkin
{
    public ModelMaterial File { get; }

    public Vector3 Glow => File.Glow;

    public ModelSkin(ModelMaterial file)
    {
        File = file;
        // Unpacked here, in the loading thread; a frame only uploads them.
        paint = file.Paint.Unpack();
        relief = file.Relief.Unpack();
    }

    public uint Relief => reliefId != 0 ? reliefId : reliefId = Upload(ref relief, colour: false);

    /// <summary>The texture of a decal, or of its own paint when there is no such decal.</summary>
    public uint Paint(string? decal)
    {
        if (decal is not null && decals.TryGetValue(decal, out uint known))
            return known;
        if (decal is not null && File.Decals.TryGetValue(decal, out var picture))
        {
            byte[][]? levels = picture.Unpack();
            return decals[decal] = Upload(ref levels, colour: true);
        }
        return paintId != 0 ? paintId : paintId = Upload(ref paint, colour: true);
    }

    byte[][]? paint;
    byte[][]? relief;
    uint paintId;
    uint reliefId;
    readonly Dictionary<string, uint> decals = [];

    static uint Upload(ref byte[][]? levels, bool colour)
    {
        var gl = Gpu.Gl;
        uint id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, id);
        int size = (int)Math.Sqrt(levels![0].Length / 4);
        for (int i = 0; i < levels.Length; i++)
            fixed (byte* texels = levels[i])
                gl.TexImage2D(
                    TextureTarget.Texture2D,
                    i,
                    colour ? InternalFormat.Srgb8Alpha8 : InternalFormat.Rgba8,
                    (uint)(size >> i),
                    (uint)(size >> i),
                    0,
                    PixelFormat.Rgba,
                    PixelType.UnsignedByte,
                    texels
                );
        Texture.Set(TextureTarget.Texture2D, mipmaps: true, repeats: false);
        levels = null;
        return id;
    }
}

/// <summary>One thing on screen, as the ship shader reads it.</summary>
[System.Runtime.InteropServices.StructLayout(System.Runtime.InteropServices.LayoutKind.Sequential)]
internal record struct ModelState(Matrix4x4 World, Vector4 Condition);

/// <summary>A mesh on the graphics chip, and the things of this frame that have its shape.</summary>
internal sealed unsafe class ModelShape(ModelMesh mesh, ModelSkin skin)
{
    public ModelSkin Skin => skin;

    /// <summary>What is to be drawn now, in one call for each paint.</summary>
    public readonly List<ModelState> Queue = [];
    public string? Decal;

    /// <summary>The same mesh in other paint.</summary>
    public ModelShape Wearing(string decal) => new(mesh, skin) { Decal = decal };

    uint array;
    uint instances;

    public void Draw(ShaderProgram shader)
    {
        var gl = Gpu.Gl;
        if (array == 0)
            Upload();
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instances);
        gl.BufferData(
            BufferTargetARB.ArrayBuffer,
            (ReadOnlySpan<ModelState>)System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Queue),
            BufferUsageARB.StreamDraw
        );
        Gpu.Bind(0, TextureTarget.Texture2D, skin.Paint(Decal));
        Gpu.Bind(1, TextureTarget.Texture2D, skin.Relief);
        shader.Set("glow", skin.Glow);
        gl.DrawElementsInstanced(
            PrimitiveType.Triangles,
            (uint)mesh.Indices.Length,
            DrawElementsType.UnsignedShort,
            null,
            (uint)Queue.Count
        );
        Gpu.DrawCalls++;
    }

    void Upload()
    {
        var gl = Gpu.Gl;
        array = gl.GenVertexArray();
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, gl.GenBuffer());
        gl.BufferData<ModelVertex>(BufferTargetARB.ArrayBuffer, mesh.Vertices, BufferUsageARB.StaticDraw);
        Attribute(0, 3, 32, 0);
        Attribute(1, 3, 32, 12);
        Attribute(2, 2, 32, 24);
        instances = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instances);
        for (uint i = 0; i < 5; i++)
        {
            Attribute(3 + i, 4, (uint)sizeof(ModelState), (int)i * 16);
            gl.VertexAttribDivisor(3 + i, 1);
        }
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, mesh.Indices, BufferUsageARB.StaticDraw);
    }

    static void Attribute(uint index, int count, uint stride, int offset)
    {
        Gpu.Gl.EnableVertexAttribArray(index);
        Gpu.Gl.VertexAttribPointer(index, count, VertexAttribPointerType.Float, false, stride, (void*)offset);
    }
}
