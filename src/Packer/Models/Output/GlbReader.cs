using System.Numerics;
using SharpGLTF.Schema2;
using SharpGLTF.Transforms;
using Vimra.Engine;
using Material = SharpGLTF.Schema2.Material;
using Node = SharpGLTF.Schema2.Node;

namespace Vimra.Packer;

/// <summary>
/// Turns a glTF file into a model of the game. A material that no mesh uses is a decal: another paint for the first material,
/// under its own name.
/// </summary>
public sealed class GlbReader
{
    // glTF is right-handed, the game's world left-handed.
    static readonly Vector3 Mirror = new(-1, 1, 1);

    readonly ModelRoot file;
    readonly List<ModelNode> nodes = [];
    readonly List<ModelMesh> meshes = [];

    // The materials that meshes have, in the order of the model's own.
    readonly List<Material> used = [];

    // The place of each node of the file among `nodes`.
    readonly Dictionary<Node, int> numbers = [];

    // The material of meshes that have none.
    Material? plain;

    GlbReader(ModelRoot file) => this.file = file;

    public static ModelFile Read(ModelRoot file) => new GlbReader(file).Read();

    ModelFile Read()
    {
        var roots = file.DefaultScene.VisualChildren.ToArray();
        // The top node carries the `ModelLook`, so it has no mesh of its own.
        int top = roots is [{ Mesh: null }] ? NoParent : AddNode("model", NoParent, AffineTransform.Identity);
        foreach (var root in roots)
            AddTree(root, top);
        return new()
        {
            Nodes = [.. nodes],
            Meshes = [.. meshes],
            Materials = [.. used.Select(ReadMaterial)],
            Clips = [.. file.LogicalAnimations.Select(ReadClip)],
        };
    }

    void AddTree(Node node, int parent)
    {
        int number = numbers[node] = AddNode(node.Name, parent, node.LocalTransform);
        foreach (var part in node.Mesh?.Primitives ?? [])
        {
            // A node has one mesh; further ones stand below it.
            int holder = nodes[number].Mesh < 0 ? number : AddNode(node.Name, number, AffineTransform.Identity);
            nodes[holder] = nodes[holder] with { Mesh = meshes.Count };
            meshes.Add(ReadMesh(part));
        }
        foreach (var child in node.VisualChildren)
            AddTree(child, number);
    }

    const int NoParent = -1;

    // Returns the number of the new node.
    int AddNode(string? name, int parent, AffineTransform transform)
    {
        var pose = Pose(0, transform);
        nodes.Add(new(name ?? "", parent, pose.Position, pose.Rotation, pose.Scale));
        return nodes.Count - 1;
    }

    static ModelKey Pose(float time, AffineTransform transform)
    {
        var pose = transform.GetDecomposed();
        var turn = pose.Rotation;
        return new(time, pose.Translation * Mirror, new(turn.X, -turn.Y, -turn.Z, turn.W), pose.Scale);
    }

    ModelMesh ReadMesh(MeshPrimitive part)
    {
        var positions = part.GetVertexAccessor("POSITION").AsVector3Array();
        IList<Vector3> normals = part.GetVertexAccessor("NORMAL") is { } own
            ? own.AsVector3Array()
            : Normals(part, positions);
        var uvs = part.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
        if (positions.Count > ushort.MaxValue)
            throw new InvalidDataException(
                $"\"{part.LogicalParent.Name}\" has {positions.Count} vertices; a mesh can have 65,535."
            );
        var vertices = new ModelVertex[positions.Count];
        for (int i = 0; i < vertices.Length; i++)
            vertices[i] = new(positions[i] * Mirror, normals[i] * Mirror, uvs?[i] ?? Vector2.Zero);
        var material = part.Material ?? (plain ??= file.CreateMaterial("plain"));
        if (!used.Contains(material))
            used.Add(material);
        return new(
            used.IndexOf(material),
            vertices,
            [
                .. part.GetTriangleIndices()
                    .SelectMany(it => new[] { it.A, it.B, it.C })
                    .Select(it => checked((ushort)it)),
            ]
        );
    }

    // Normals for files without them: the mean of the triangles that meet at a vertex.
    static Vector3[] Normals(MeshPrimitive part, IList<Vector3> positions)
    {
        var sums = new Vector3[positions.Count];
        foreach (var (a, b, c) in part.GetTriangleIndices())
        {
            var face = Vector3.Cross(positions[b] - positions[a], positions[c] - positions[a]);
            foreach (int corner in (ReadOnlySpan<int>)[a, b, c])
                sums[corner] += face;
        }
        return [.. sums.Select(it => it == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(it))];
    }

    ModelMaterial ReadMaterial(Material material)
    {
        var decals = used.IndexOf(material) == 0 ? file.LogicalMaterials.Except(used) : [];
        return new(
            material.Name ?? "",
            material.FindChannel("Emissive")?.Color.AsVector3() ?? Vector3.Zero,
            SkinPacker.Paint(material),
            SkinPacker.Relief(material),
            decals.ToDictionary(it => it.Name, SkinPacker.Paint)
        );
    }

    ModelClip ReadClip(Animation clip)
    {
        var moved = clip.Channels.Select(it => it.TargetNode).ToHashSet();
        return new(
            clip.Name ?? "",
            clip.Duration,
            [.. numbers.Where(it => moved.Contains(it.Key)).Select(it => new ModelTrack(it.Value, Keys(clip, it.Key)))]
        );
    }

    // The game moves in straight lines between keys, so curves of any kind become many keys.
    static ModelKey[] Keys(Animation clip, Node node)
    {
        const int KeysPerSecond = 20;
        int steps = Math.Max(1, (int)MathF.Ceiling(clip.Duration * KeysPerSecond));
        var times = Enumerable.Range(0, steps + 1).Select(it => clip.Duration * it / steps);
        return [.. times.Select(time => Pose(time, node.GetLocalTransform(clip, time)))];
    }
}
