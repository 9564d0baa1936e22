namespace Vimra.Engine.Tests;

/// <summary>Gives each test an empty folder.</summary>
public abstract class FolderTest : EngineTest
{
    /// <summary>A file of Linux that takes no byte, as if its disk were full.</summary>
    protected const string FullDisk = "/dev/full";

    protected readonly string folder = Directory.CreateTempSubdirectory("vimra-test").FullName;

    public override void Dispose()
    {
        base.Dispose();
        // A test may keep its settings in the folder, which goes now.
        Preferences.Open(null);
        Directory.Delete(folder, recursive: true);
    }
}
