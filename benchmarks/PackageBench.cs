using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures how long a downloaded package takes until its files can be read.</summary>
static class PackageBench
{
    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("packages").FullName;
        byte[] noise = new byte[50_000];
        new Random(1).NextBytes(noise);
        string file = Path.Combine(folder, "some.bdlx");
        File.WriteAllBytes(
            file,
            PackageFile.Write(Enumerable.Range(0, 100).ToDictionary(i => $"models/{i}", _ => noise))
        );
        var package = new BundleData
        {
            m_BundleName = "some.bdlx",
            m_Version = PackageFile.VersionOf(file),
            m_FileSize = new FileInfo(file).Length,
        };
        File.Move(file, $"{file}.{package.m_Version}");
        // Each run has a new cache, as a cache checks a package only once.
        Figure.Tell(
            "a package of 5 MB checked and opened",
            Figure.Median(21, () => new PackageCache(folder).Open(package)!.Dispose()),
            20,
            "ms"
        );
        Directory.Delete(folder, true);
    }
}
