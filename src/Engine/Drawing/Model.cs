using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// A ship, a room or a part of one, read from its file. It can be placed any number of times; all places share its meshes and
/// paints on the graphics chip.
/// </summary>
public sealed class Model
{
    /// <summary>The clip in which a thing beats its wings or turns its hoops for as long as it is shown.</summary>
    public const string Alive = "Alive";

    public string Name { get; }

    /// <summary>The lower corner of the box around all that shows in flight, in the model's own space.</summary>
    public Vector3 Min { get; private set; } = new(float.MaxValue);

    /// <summary>The upper corner of that box.</summary>
    public Vector3 Max { get; private set; } = new(float.MinValue);

    /// <summary>The colour of the model's lights.</summary>
    public Vector3 Glow => materials.Length > 0 ? materials[0].Skin!.Glow : Vector3.One;

    /// <summary>The names of the paints that the model can have besides its own.</summary>
    public IEnumerable<string> Decals => materials.SelectMany(static it => it.Skin!.Decals).Distinct();

    /// <summary>
    /// The material of this name: its own, or one of its decals; null if there is none. All places of the model share it.
    /// </summary>
    public Material? GetMaterial(string name)
    {
        foreach (var it in materials)
            if (it.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
                return it;
            else if (it.Skin!.GetDecal(name) is { } decal)
                return decal;
        return null;
    }

    /// <summary>
    /// Puts the model into the scene: its nodes with their points, an animator with its clips, and a <see cref="ModelLook"/> at
    /// the top. Landing gear is folded away.
    /// </summary>
    public Node Place(Node? parent = null)
    {
        var root = Template.Make(path, parent);
        if (parent.IsAlive())
            root.SetLayers(parent.Layer);
        return root;
    }

    /// <summary>The parts of the model, in the order of its file.</summary>
    public IReadOnlyList<Mesh> Meshes => meshes;

    public ClipSet Clips { get; }

    /// <summary>Whether the model has a simple form for the distance.</summary>
    internal bool HasFar { get; }

    /// <summary>Whether parts of the model move for as long as it is shown.</summary>
    internal bool IsAlive { get; }

    /// <summary>Whether the model has a point where it stands on the ground. Ships have one, rooms don't.</summary>
    internal bool CanLand { get; }

    /// <summary>The name of the node that holds the simple form for the distance.</summary>
    internal const string Far = "far";

    /// <summary>The name of the node that holds the landing gear.</summary>
    internal const string LandingGear = "objLanding";

    readonly string path;
    readonly ModelFile file;
    readonly Material[] materials;
    readonly Mesh[] meshes;

    internal Model(string path, ModelFile file)
    {
        (Name, this.path, this.file) = (Path.GetFileNameWithoutExtension(path), path, file);
        materials = [.. file.Materials.Select(ModelSkin.MakeMaterial)];
        meshes = [.. file.Meshes.Select(static it => new Mesh(it.Vertices, it.Indices))];
        Clips = new ClipSet(file.Clips.Select(ReadClip));
        HasFar = file.Nodes.Any(static it => it.Name == Far);
        IsAlive = Clips.Find(Alive) is not null;
        CanLand = file.Nodes.Any(static it => it.Name == "ground");
        Measure();
    }

    /// <summary>Works out the box, without landing gear and the simple form.</summary>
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
            if (node.Mesh < 0 || node.Name is LandingGear or Far)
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
            tracks.Add(Track(path, Channel.Euler, it, static key => Rotations.ToEuler(key.Rotation)));
            if (it.Keys.Any(static key => key.Scale != Vector3.One))
                tracks.Add(Track(path, Channel.Scale, it, static key => key.Scale));
        }
        return new Clip
        {
            Name = from.Name,
            Length = from.Length,
            Loops = from.Name == Alive,
            // Wings begin to beat when they have opened.
            Next = from.Name == "WingOpen" && file.Clips.Any(static it => it.Name == Alive) ? Alive : null,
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
                    before.X + Rotations.Short(before.X, now.X),
                    before.Y + Rotations.Short(before.Y, now.Y),
                    before.Z + Rotations.Short(before.Z, now.Z)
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

    /// <summary>The path of a node below the root, as tracks need it.</summary>
    string PathOf(int node)
    {
        string path = "";
        for (; file.Nodes[node].Parent >= 0; node = file.Nodes[node].Parent)
            path = path.Length == 0 ? file.Nodes[node].Name : file.Nodes[node].Name + "/" + path;
        return path;
    }

    internal sealed class Reader : IAssetReader<Model>
    {
        /// <summary>Only a warning, because tables and servers name models: without one the game goes on.</summary>
        public LogKind Missing => LogKind.Warning;

        public object Decode(string path, byte[] content)
        {
            var file = ModelFile.Read(content);
            ModelElements.Remember(path, file);
            return new Model(path, file);
        }

        public Model Finish(string path, object decoded)
        {
            var model = (Model)decoded;
            foreach (var it in model.materials)
                it.Skin!.SendToChip();
            return model;
        }
    }
}
