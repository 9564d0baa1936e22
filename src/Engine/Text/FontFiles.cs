using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using SkiaSharp;

namespace Vimra.Engine;

public enum FontWeight
{
    Light,
    Regular,
    Medium,
    SemiBold,
    Bold,
}

/// <summary>
/// The game's own font, which lies beside the program inside a package's assembly. No package was found that has such a font as
/// plain files.
/// </summary>
internal static class FontFiles
{
    public static SKTypeface Load(FontWeight weight)
    {
        string name = $"/Assets/Inter-{weight}.ttf";
        if (files.Value.TryGetValue(name, out byte[]? file))
            return SKTypeface.FromData(SKData.CreateCopy(file));
        Log.Once(LogKind.Error, $"The font {name} is missing.");
        return SKTypeface.Default;
    }

    public static string Package => Path.Combine(AppContext.BaseDirectory, "fonts", "Inter.pack");

    static readonly Lazy<Dictionary<string, byte[]>> files = new(Read);

    /// <summary>
    /// Reads the files out of the package's resource. It begins with the size of a list, the list's version and its length; then
    /// come the name, place and size of each file, and after the list the files themselves.
    /// </summary>
    static Dictionary<string, byte[]> Read()
    {
        var found = new Dictionary<string, byte[]>();
        if (!File.Exists(Package))
            return found;
        using var assembly = new PEReader(File.OpenRead(Package));
        var reader = Resource(assembly, "!AvaloniaResources");
        int listSize = reader.ReadInt32();
        int start = reader.Offset + listSize;
        _ = reader.ReadInt32();
        var list = new (string Name, int At, int Size)[reader.ReadInt32()];
        for (int i = 0; i < list.Length; i++)
            list[i] = (reader.ReadSerializedString() ?? "", reader.ReadInt32(), reader.ReadInt32());
        foreach (var (name, at, size) in list)
        {
            reader.Offset = start + at;
            found[name] = reader.ReadBytes(size);
        }
        return found;
    }

    /// <summary>The contents of a resource, which stand behind their length.</summary>
    static BlobReader Resource(PEReader assembly, string name)
    {
        var metadata = assembly.GetMetadataReader();
        int place = assembly.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress;
        var section = assembly.GetSectionData(place);
        foreach (var handle in metadata.ManifestResources)
        {
            var resource = metadata.GetManifestResource(handle);
            if (metadata.GetString(resource.Name) != name)
                continue;
            var sized = section.GetReader((int)resource.Offset, section.Length - (int)resource.Offset);
            int length = sized.ReadInt32();
            return section.GetReader((int)resource.Offset + sizeof(int), length);
        }
        throw new InvalidDataException($"The font package has no {name}.");
    }
}
