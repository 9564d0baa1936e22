namespace Vimra.Packer;

/// <summary>Where the project lies: the packer works on its sources, wherever it is started.</summary>
public static class ProjectFolder
{
    public static string Content { get; internal set; } = Path.Combine(Find(), "content");

    static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, "Vimra.slnx")))
                return folder.FullName;
        throw new DirectoryNotFoundException("The packer doesn't stand inside the project.");
    }
}
