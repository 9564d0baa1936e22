using Vimra.Game;

namespace Vimra.Packer;

/// <summary>`bring`: puts the content beside a published game: what comes with the program, and what its server hands out.</summary>
public static class BringCommand
{
    public static int Run(string folder)
    {
        int code = PackCommand.Run();
        if (code == 0)
            Copy([Home.Content, Path.Combine(Home.Content, "..", "artifacts", "content")], folder);
        return code;
    }

    /// <param name="sources">Later ones win.</param>
    public static void Copy(IEnumerable<string> sources, string folder)
    {
        // An older game may lie there.
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        foreach (string source in sources)
        foreach (string file in Directory.EnumerateFiles(source, "*", SearchOption.AllDirectories))
        {
            string name = Path.GetRelativePath(source, file).Replace('\\', '/'),
                to = Path.Combine(folder, name);
            if (!BuiltIn.Holds(name) && !name.StartsWith("packages/"))
                continue;
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(file, to, overwrite: true);
        }
    }
}
