using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Vimra.Packer;

/// <summary>The libraries of machine code that a published game needs beside it, in the form of its system.</summary>
static class NativeFiles
{
    /// <summary>Libraries that the game asks for by name, but that aren't there or have the form of another system.</summary>
    /// <param name="build">The folder where the game was built.</param>
    public static IEnumerable<string> Missing(string game, string build)
    {
        var system = SystemOf(new BuiltGame(build).System);
        return Directory
            .EnumerateFiles(build, "*.dll")
            .SelectMany(AskedBy)
            .Distinct()
            // All others are a part of the system.
            .Where(it => IsThere(AppContext.BaseDirectory, it, SystemOf(Here)))
            .Where(it => !IsThere(game, it, system))
            .Select(it => NameOf(it, system));
    }

    sealed record SystemForm(string Prefix, string Ending, params byte[][] Starts);

    static SystemForm SystemOf(string name) =>
        name.Split('-')[0] switch
        {
            "win" => new("", ".dll", "MZ"u8.ToArray()),
            // For one kind of processor, or for several
            "osx" => new("lib", ".dylib", [0xCF, 0xFA, 0xED, 0xFE], [0xCA, 0xFE, 0xBA, 0xBE]),
            _ => new("lib", ".so", "\u007FELF"u8.ToArray()),
        };

    static string Here =>
        OperatingSystem.IsWindows() ? "win"
        : OperatingSystem.IsMacOS() ? "osx"
        : "linux";

    static string NameOf(string asked, SystemForm system) =>
        (asked.StartsWith(system.Prefix) ? asked : system.Prefix + asked) + system.Ending;

    static bool IsThere(string folder, string asked, SystemForm system)
    {
        string path = Path.Combine(folder, NameOf(asked, system));
        if (!File.Exists(path))
            return false;
        using var file = File.OpenRead(path);
        byte[] start = new byte[4];
        file.ReadAtLeast(start, start.Length, throwOnEndOfStream: false);
        return system.Starts.Any(it => start.AsSpan().StartsWith(it));
    }

    static string[] AskedBy(string path)
    {
        using var file = new PEReader(File.OpenRead(path));
        if (!IsAssembly(file))
            return [];
        var code = file.GetMetadataReader();
        return
        [
            .. code
                .MethodDefinitions.Select(it => code.GetMethodDefinition(it).GetImport().Module)
                .Where(it => !it.IsNil)
                .Distinct()
                .Select(it => code.GetString(code.GetModuleReference(it).Name)),
        ];
    }

    static bool IsAssembly(PEReader file)
    {
        try
        {
            return file.HasMetadata;
        }
        catch (BadImageFormatException) // of another system
        {
            return false;
        }
    }
}
