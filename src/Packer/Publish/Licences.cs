using System.Text;
using System.Xml.Linq;
using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>The licences of everything in the game that others made. They ask to be included.</summary>
static class Licences
{
    /// <param name="build">The folder where the game was built.</param>
    /// <param name="packages">The folder of the libraries with which the game was built.</param>
    public static string Of(string build, string packages)
    {
        var libraries =
            from path in new BuiltGame(build).Libraries
            from licence in TextsOf(Path.Combine(packages, path)).Concat(LeftOutOf(Path.GetDirectoryName(path)!))
            select (Name: path.Replace('/', ' '), Text: licence);
        var all = libraries
            .Append((Name: "the font", Text: $"{FontNotice.Read()}\n\n{Known("OFL-1.1")}"))
            .Append((Name: "the file of the font", Text: $"{FontNotice.OfFile}\n\n{Known("MIT")}"));
        var text = new StringBuilder("Vimra contains the work of others, under these licences.\n");
        foreach (var same in all.GroupBy(static it => it.Text, static it => it.Name))
            text.Append($"\n\n==== {string.Join(", ", same.Distinct())}\n\n{same.Key}\n");
        return text.ToString();
    }

    /// <summary>The licences that a package brings as text, or else the one that it names.</summary>
    static IEnumerable<string> TextsOf(string package)
    {
        string[] files =
        [
            .. Directory
                .EnumerateFiles(package)
                .Where(it =>
                    Path.GetFileName(it).ToUpperInvariant() is { } name
                    && (name.StartsWith("LICENSE") || name.StartsWith("THIRD-PARTY"))
                )
                .Order(StringComparer.Ordinal),
        ];
        if (files.Length > 0)
            return files.Select(it => File.ReadAllText(it).ReplaceLineEndings("\n").Trim());
        var about = XDocument.Load(Directory.EnumerateFiles(package, "*.nuspec").Single()).Root!.Elements().First();
        string? Say(string what) => about.Elements().FirstOrDefault(it => it.Name.LocalName == what)?.Value;
        return [$"{Say("copyright") ?? $"Copyright (c) {Say("authors")}"}\n\n{Known(Say("license") ?? "")}"];
    }

    /// <summary>The licence of a native library that a package brings without a word; its text has the package's name.</summary>
    static IEnumerable<string> LeftOutOf(string package) => Find(package) is { } text ? [text] : [];

    static string Known(string licence) =>
        Find(licence)
        ?? throw new InvalidOperationException(
            $"The text of the licence \"{licence}\" is missing in src/Packer/Publish/Texts."
        );

    static string? Find(string name)
    {
        using var text = typeof(Licences).Assembly.GetManifestResourceStream($"licences/{name}");
        return text is null ? null : new StreamReader(text).ReadToEnd().Trim();
    }
}
