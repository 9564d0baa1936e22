namespace Vimra.Benchmarks;

/// <summary>Finds the files of the project, from wherever the benchmarks are started.</summary>
static class Project
{
    public static string PathOf(params string[] parts) => Path.Combine([home, .. parts]);

    static readonly string home = FindHome();

    static string FindHome()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Vimra.slnx")))
            folder = folder.Parent!;
        return folder.FullName;
    }
}
