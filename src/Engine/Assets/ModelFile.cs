using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vimra.Engine;

/// <summary>
/// A 3D model as it lies in its file, ready to be put on the graphics chip. All places are in the engine's own
/// left-handed space with the nose at +z.
/// </summary>
public sealed class ModelFile
{
    /// <summary>Parents stand before their children; the first is the root.</summary>
    public required ModelNode[] Nodes { get; init; }

    // Nodes and meshes refer to these by their indices.
    public required ModelMesh[] Meshes { get; init; }
    public required ModelMaterial[] Materials { get; init; }

    public required ModelClip[] Clips { get; init; }

    /// <summary>
    /// The first bytes of every model file: its kind and version, "VMM2" as letters. What follows is packed, and stands in the
    /// order of the methods below.
    /// </summary>
    public const uint Mark = 0x324d4d56;

    /// <summary>Reads a whole file. The pictures stay packed until someone asks for them.</summary>
    public static ModelFile Read(byte[] content)
    {
        if (content.Length < sizeof(uint) || BitConverter.ToUInt32(content) != Mark)
            throw new InvalidDataException("This is no model file, or one of another version.");
        using var packed = new BrotliStream(
            new MemoryStream(content, sizeof(uint), content.Length - sizeof(uint)),
            CompressionMode.Decompress
        );
        var plain = new MemoryStream();
        packed.CopyTo(plain);
        plain.Position = 0;
        return Read(new BinaryReader(plain));
    }

    static ModelFile Read(BinaryReader file) =>
        new()
        {
            Nodes = ReadAll(file, ReadNode),
            Meshes = ReadAll(file, ReadMesh),
            Materials = ReadAll(file, ReadMaterial),
            Clips = ReadAll(file, ReadClip),
        };

    static T[] ReadAll<T>(BinaryReader file, Func<BinaryReader, T> read)
    {
        var all = new T[file.ReadUInt16()];
        for (int i = 0; i < all.Length; i++)
            all[i] = read(file);
        return all;
    }

    static ModelNode ReadNode(BinaryReader file) =>
        new(
            Name: file.ReadString(),
            Parent: file.ReadInt16(),
            Position: Read<Vector3>(file),
            Rotation: Read<Quaternion>(file),
            Scale: Read<Vector3>(file),
            Mesh: file.ReadInt16()
        );

    static ModelMesh ReadMesh(BinaryReader file) =>
        new(Material: file.ReadInt16(), Vertices: ReadArray<ModelVertex>(file), Indices: ReadArray<ushort>(file));

    static ModelMaterial ReadMaterial(BinaryReader file) =>
        new(
            Name: file.ReadString(),
            Glow: Read<Vector3>(file),
            Paint: ReadPicture(file),
            Relief: ReadPicture(file),
            Decals: ReadAll(file, it => (Name: it.ReadString(), Paint: ReadPicture(it)))
                .ToDictionary(it => it.Name, it => it.Paint)
        );

    static ModelPicture ReadPicture(BinaryReader file)
    {
        int size = file.ReadUInt16();
        if (!BitOperations.IsPow2(size) || size > ModelPicture.LargestSize)
            throw new InvalidDataException($"A model's picture can't be {size} texels wide.");
        return new(
            size,
            ReadAll(file, static it => new ModelLayer(Channel: it.ReadByte(), Packed: ReadArray<byte>(it)))
        );
    }

    static ModelClip ReadClip(BinaryReader file) =>
        new(
            Name: file.ReadString(),
            Length: file.ReadSingle(),
            Tracks: ReadAll(file, static it => new ModelTrack(Node: it.ReadInt16(), Keys: ReadArray<ModelKey>(it)))
        );

    static T Read<T>(BinaryReader file)
        where T : unmanaged
    {
        var value = default(T);
        file.BaseStream.ReadExactly(MemoryMarshal.AsBytes(new Span<T>(ref value)));
        return value;
    }

    static T[] ReadArray<T>(BinaryReader file)
        where T : unmanaged
    {
        long count = file.ReadUInt32();
        if (count * Marshal.SizeOf<T>() > file.BaseStream.Length - file.BaseStream.Position)
            throw new EndOfStreamException("The model file ends too early.");
        var all = new T[count];
        file.BaseStream.ReadExactly(MemoryMarshal.AsBytes(all.AsSpan()));
        return all;
    }
}

/// <summary>
/// A place in a model's tree. One without a mesh marks a point that the game works with: its name is that of the field
/// it fills, such as `tranBullet`, and its scale a radius where one is needed. Parent and mesh are -1 for none.
/// </summary>
public sealed record ModelNode(
    string Name,
    int Parent,
    Vector3 Position,
    Quaternion Rotation,
    Vector3 Scale,
    int Mesh = -1
);

/// <summary>Triangles of one material, in the space of their node. Front faces run counter-clockwise on screen.</summary>
/// <param name="Material">The index among the materials of the file.</param>
/// <param name="Indices">Three for each triangle.</param>
public sealed record ModelMesh(int Material, ModelVertex[] Vertices, ushort[] Indices);

/// <summary>A corner as the ship shader reads it: 32 bytes.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public record struct ModelVertex(Vector3 Position, Vector3 Normal, Vector2 Uv);

/// <summary>
/// The surface of a model: `Paint` has the colour and, as alpha, the ship's own light, which shines in the colour `Glow`;
/// `Relief` has the normal's x and y, roughness and open sky. Decals are other paints by name.
/// </summary>
public sealed record ModelMaterial(
    string Name,
    Vector3 Glow,
    ModelPicture Paint,
    ModelPicture Relief,
    IReadOnlyDictionary<string, ModelPicture> Decals
);

/// <summary>Movement of some nodes, such as `WingOpen`. Length is seconds.</summary>
public sealed record ModelClip(string Name, float Length, ModelTrack[] Tracks);

/// <summary>The movement of one node, given by its index. The keys are in the order of their times.</summary>
public sealed record ModelTrack(int Node, ModelKey[] Keys);

/// <summary>The local pose of a node at a time in seconds. Between two keys it runs evenly.</summary>
public record struct ModelKey(float Time, Vector3 Position, Quaternion Rotation, Vector3 Scale);
