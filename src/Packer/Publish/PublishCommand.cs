using Vimra.Game;

namespace Vimra.Packer;

/// <summary>
/// `publish`: puts content and licences beside a published game. The content is both what comes with the program and what its
/// server hands out.
/// </summary>
public static class PublishCommand
{
    /// <param name="game">The folder of the game.</param>
    /// <param name="build">The folder with the parts of the game, as they were before most went into one file.</param>
    /// <param name="packages">The folder of the libraries with which the game was built.</param>
    public static int Run(string game, string build, string packages)
    {
        string[] missing = [.. NativeFiles.Missing(game, build)];
        foreach (string name in missing)
            Console.Error.WriteLine($"The game asks for {name}, which isn't there, or is made for another system.");
        if (missing.Length > 0)
            return 1;
        File.WriteAllText(Path.Combine(game, "LICENSES.txt"), Licences.Of(build, packages));
        int code = PackCommand.Run();
        if (code == 0)
            Copy(
                [ProjectFolder.Content, Path.Combine(ProjectFolder.Content, "..", "artifacts", "content")],
                Path.Combine(game, "content")
            );
        return code;
    }

    /// <param name="sources">The folders to copy from; later ones win.</param>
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
