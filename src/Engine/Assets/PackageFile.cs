using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace Vimra.Engine;

/// <summary>
/// Many files in one: a mark, the length of the list, the list, then the files one after the other. Only the list of an open
/// package is in memory. The same files always make the same package.
/// </summary>
public sealed class PackageFile : IAssetStore, IDisposable
{
    public IEnumerable<string> Names => entries.Keys;

    public bool Has(string path) => entries.ContainsKey(path);

    public byte[]? Read(string path)
    {
        if (!entries.TryGetValue(path, out var entry))
            return null;
        try
        {
            byte[] packed = ReadExactly(file, start + entry.Offset, entry.PackedLength);
            return entry.PackedLength == entry.Length ? packed : Unpack(packed, entry.Length);
        }
        catch (Exception error)
            when (error is IOException or InvalidDataException or ObjectDisposedException or OutOfMemoryException)
        {
            Log.Once(LogKind.Error, $"\"{path}\" can't be read from its package: {error.Message}");
            return null;
        }
    }

    public void Dispose() => file.Dispose();

    /// <exception cref="InvalidDataException">This is no package, or a damaged one.</exception>
    public static PackageFile Open(string path)
    {
        // On every system the file may be deleted meanwhile: what is open can still be read.
        var file = File.OpenHandle(path, share: FileShare.Read | FileShare.Delete);
        try
        {
            return new PackageFile(file);
        }
        catch (Exception error)
        {
            file.Dispose();
            throw error is InvalidDataException
                ? error
                : new InvalidDataException("The package's list is damaged.", error);
        }
    }

    /// <summary>Makes a package of files by their names.</summary>
    public static byte[] Write(IEnumerable<KeyValuePair<string, byte[]>> files)
    {
        using var list = new MemoryStream();
        var all = new List<byte[]>();
        long length = 0;
        using (var line = new BinaryWriter(list, Encoding.UTF8, leaveOpen: true))
            foreach (var (name, content) in files.OrderBy(it => it.Key, StringComparer.Ordinal))
            {
                byte[] packed = IsCompressedKind(name) ? content : Pack(content);
                line.Write(name);
                line.Write(length);
                line.Write(packed.Length);
                line.Write(content.Length);
                all.Add(packed);
                length += packed.Length;
            }
        byte[] package = new byte[HeadLength + list.Length + length];
        using var to = new BinaryWriter(new MemoryStream(package));
        to.Write(Mark);
        to.Write((int)list.Length);
        list.WriteTo(to.BaseStream);
        foreach (byte[] it in all)
            to.Write(it);
        return package;
    }

    /// <summary>
    /// The version of a package follows from its content: a changed one has another, and a damaged one is recognised by it.
    /// </summary>
    public static int VersionOf(string path)
    {
        using var content = File.OpenRead(path);
        return BitConverter.ToInt32(SHA256.HashData(content)) & int.MaxValue;
    }

    // The first bytes of every package: its kind and version, "VPK1" as letters.
    const int Mark = 0x314b5056;

    // The mark and the length of the list.
    const int HeadLength = 2 * sizeof(int);

    // A file is only compressed if no more than this share of it is left: unpacking takes time.
    const double WorthPacking = 0.9;

    readonly SafeFileHandle file;

    // The place in the package where the first file begins. Offsets count from there.
    readonly long start;

    readonly Dictionary<string, Entry> entries = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The place of a file in the package. If both lengths are the same, it isn't compressed.</summary>
    readonly record struct Entry(long Offset, int PackedLength, int Length);

    PackageFile(SafeFileHandle file)
    {
        this.file = file;
        long length = RandomAccess.GetLength(file);
        byte[] head = ReadExactly(file, 0, HeadLength);
        int listLength = BitConverter.ToInt32(head, 4);
        if (BitConverter.ToInt32(head) != Mark || listLength < 0 || listLength > length - HeadLength)
            throw new InvalidDataException("This is no package.");
        start = HeadLength + listLength;
        var list = new BinaryReader(new MemoryStream(ReadExactly(file, HeadLength, listLength)));
        while (list.BaseStream.Position < listLength)
        {
            string name = list.ReadString();
            var entry = new Entry(Offset: list.ReadInt64(), PackedLength: list.ReadInt32(), Length: list.ReadInt32());
            if (
                !Assets.IsPlain(name)
                || entry is not { Offset: >= 0, PackedLength: >= 0, Length: >= 0 }
                || entry.Offset > length - start - entry.PackedLength
            )
                throw new InvalidDataException($"The package tells nonsense about \"{name}\".");
            entries[name] = entry;
        }
    }

    static byte[] ReadExactly(SafeFileHandle file, long at, int count)
    {
        byte[] all = new byte[count];
        for (int done = 0, part; done < count; done += part)
            if ((part = RandomAccess.Read(file, all.AsSpan(done), at + done)) == 0)
                throw new InvalidDataException("The package ends too early.");
        return all;
    }

    // Models and sheets of sprites consist of compressed pictures.
    static bool IsCompressedKind(string name) =>
        Path.GetExtension(name) is ".png" or ".jpg" or ".ogg" or ".model" or ".sheet";

    /// <summary>The compressed content; the content itself if that hardly becomes smaller.</summary>
    static byte[] Pack(byte[] content)
    {
        using var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            deflate.Write(content);
        return packed.Length < content.Length * WorthPacking ? packed.ToArray() : content;
    }

    static byte[] Unpack(byte[] packed, int length)
    {
        byte[] all = new byte[length];
        using var deflate = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        deflate.ReadExactly(all);
        return all;
    }
}
