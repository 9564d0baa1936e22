/*
 * Turns a model into bytes: a plain mark, then one Brotli stream with nodes, meshes, materials and
 * clips. Write passes each list to WriteAll, which puts a count before the items; the item writers
 * use WriteArray for long runs of plain values and Write for single ones. Nothing in the stream
 * names its fields, so a change of order, type or count width here needs the same change in
 * ModelFile.
 */
using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;
using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>Writes model files in the order in which <see cref="ModelFile"/> reads them.</summary>
public static class ModelWriter
{
    public static byte[] Write(ModelFile model)
    {
        var content = new MemoryStream();
        content.Write(BitConverter.GetBytes(ModelFile.Mark));
        // Both writers must be closed before the bytes are taken, because Brotli writes its last
        // block only then. ToArray still works on the closed memory stream.
        using (var packed = new BrotliStream(content, CompressionLevel.SmallestSize))
        using (var file = new BinaryWriter(packed))
        {
            WriteAll(file, model.Nodes, WriteNode);
            WriteAll(file, model.Meshes, WriteMesh);
            WriteAll(file, model.Materials, WriteMaterial);
            WriteAll(file, model.Clips, WriteClip);
        }
        return content.ToArray();
    }

    static void WriteAll<T>(BinaryWriter file, IReadOnlyCollection<T> all, Action<BinaryWriter, T> write)
    {
        // More than 65,535 items throw, as a wrapped count would shift everything read after it.
        file.Write(checked((ushort)all.Count));
        foreach (var one in all)
            write(file, one);
    }

    static void WriteNode(BinaryWriter file, ModelNode node)
    {
        file.Write(node.Name);
        // Signed, because -1 stands for no parent.
        file.Write(checked((short)node.Parent));
        Write(file, [node.Position]);
        Write(file, [node.Rotation]);
        Write(file, [node.Scale]);
        // Negative for a node without a mesh.
        file.Write(checked((short)node.Mesh));
    }

    static void WriteMesh(BinaryWriter file, ModelMesh mesh)
    {
        file.Write(checked((short)mesh.Material));
        WriteArray(file, [.. mesh.Vertices.Select(Rounded)]);
        WriteArray(file, mesh.Indices);
    }

    static void WriteMaterial(BinaryWriter file, ModelMaterial material)
    {
        file.Write(material.Name);
        Write(file, [material.Glow]);
        WritePicture(file, material.Paint);
        WritePicture(file, material.Relief);
        WriteAll(
            file,
            material.Decals,
            (_, decal) =>
            {
                file.Write(decal.Key);
                WritePicture(file, decal.Value);
            }
        );
    }

    static void WritePicture(BinaryWriter file, ModelPicture picture)
    {
        file.Write(checked((ushort)picture.Size));
        WriteAll(
            file,
            picture.Layers,
            (_, layer) =>
            {
                // The cast is unchecked and keeps only the low byte of the channel.
                file.Write((byte)layer.Channel);
                WriteArray(file, layer.Packed);
            }
        );
    }

    static void WriteClip(BinaryWriter file, ModelClip clip)
    {
        file.Write(clip.Name);
        file.Write(clip.Length);
        WriteAll(
            file,
            clip.Tracks,
            (_, track) =>
            {
                // The track refers to its node by its place in the list of nodes, so that order
                // must match the one written above.
                file.Write(checked((short)track.Node));
                WriteArray(file, track.Keys);
            }
        );
    }

    static void WriteArray<T>(BinaryWriter file, T[] all)
        where T : unmanaged
    {
        // The count is in elements, not bytes: 100 indices write 100, then 200 bytes.
        file.Write(all.Length);
        Write<T>(file, all);
    }

    /// <summary>
    /// Copies the values as they lie in memory, without a count. The field order and layout of
    /// structs such as ModelVertex and ModelKey are therefore part of the file format.
    /// </summary>
    static void Write<T>(BinaryWriter file, ReadOnlySpan<T> all)
        where T : unmanaged => file.Write(MemoryMarshal.AsBytes(all));

    // Rounds to half a millimetre, half a degree and a tenth of a texel. That is invisible and halves the file.
    static ModelVertex Rounded(ModelVertex vertex) =>
        new(Rounded(vertex.Position, 2048), Rounded(vertex.Normal, 128), Rounded(vertex.Uv, 16384));

    /// <summary>
    /// Steps are powers of two, so the rounded values end in zero bits, which pack well. At 2048
    /// steps, 1.2345 becomes 2528 / 2048 = 1.234375. A rounded normal may be slightly off length 1.
    /// </summary>
    static Vector3 Rounded(Vector3 value, float steps) =>
        new Vector3(MathF.Round(value.X * steps), MathF.Round(value.Y * steps), MathF.Round(value.Z * steps)) / steps;

    /// <summary>
    /// At 16384 steps, one step is a sixteenth of a texel in a picture 1024 wide.
    /// </summary>
    static Vector2 Rounded(Vector2 value, float steps) =>
        new Vector2(MathF.Round(value.X * steps), MathF.Round(value.Y * steps)) / steps;
}
