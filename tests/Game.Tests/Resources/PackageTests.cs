using System.Text;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class PackageTests : GameTest
{
    readonly string folder = Directory.CreateTempSubdirectory("packages").FullName;
    readonly byte[] content = PackageFile.Write(
        new Dictionary<string, byte[]>
        {
            ["text/long.txt"] = Encoding.UTF8.GetBytes(new string('a', 5000)),
            ["text/noise.bin"] = Noise(300_000),
            ["text/empty.txt"] = [],
        }
    );
    readonly PackageCache cache;
    readonly BundleData package;

    public PackageTests()
    {
        string file = Path.Combine(folder, "made");
        File.WriteAllBytes(file, content);
        cache = new PackageCache(Path.Combine(folder, "cache"));
        package = new BundleData
        {
            m_BundleName = "Sub/Some.bdlx",
            m_Version = PackageFile.VersionOf(file),
            m_FileSize = content.Length,
        };
    }

    public override void Dispose()
    {
        Directory.Delete(folder, true);
        base.Dispose();
    }

    [Fact]
    public void A_package_gives_back_its_files_in_any_case_and_is_always_made_the_same()
    {
        using var server = new FileServer(content);
        Assert.True(Fetch(server));
        using var open = cache.Open(package)!;
        Assert.Equal(new string('a', 5000), Encoding.UTF8.GetString(open.Read("TEXT/Long.txt")!));
        Assert.Equal(Noise(300_000), open.Read("text/noise.bin"));
        Assert.Empty(open.Read("text/empty.txt")!);
        Assert.Null(open.Read("text/none.txt"));
        Assert.Equal(content, PackageFile.Write(open.Names.Reverse().ToDictionary(it => it, it => open.Read(it)!)));
    }

    [Fact]
    public void A_download_that_broke_off_goes_on_where_it_ended()
    {
        using var server = new FileServer(content) { BreakAfter = 100_000 };
        Assert.False(Fetch(server));
        Assert.False(cache.Has(package));
        server.BreakAfter = int.MaxValue;
        Assert.True(Fetch(server));
        Assert.True(cache.Has(package));
        Assert.Equal(0, server.Starts[0]);
        Assert.InRange(server.Starts[1], 1, 100_000);
    }

    [Fact]
    public void A_damaged_package_is_never_opened_but_downloaded_again()
    {
        byte[] damaged = [.. content];
        damaged[^5] ^= 1;
        using (var server = new FileServer(damaged))
            Assert.False(Fetch(server));
        Assert.Null(cache.Open(package));
        using var good = new FileServer(content);
        Assert.True(Fetch(good));
        Assert.Equal([0], good.Starts);

        // The file is damaged on the disk, between two runs.
        string file = Directory.GetFiles(Path.Combine(folder, "cache"), "*", SearchOption.AllDirectories).Single();
        File.WriteAllBytes(file, damaged);
        var next = new PackageCache(Path.Combine(folder, "cache"));
        Assert.Null(next.Open(package));
        Assert.False(File.Exists(file));
    }

    [Fact]
    public void Files_of_packages_that_are_no_longer_listed_are_deleted()
    {
        using var server = new FileServer(content) { BreakAfter = 1000 };
        Assert.False(Fetch(server));
        server.BreakAfter = int.MaxValue;
        cache.DeleteOthers([package]);
        Assert.True(Fetch(server));
        Assert.Equal([0, 1000], server.Starts);
        cache.DeleteOthers([package]);
        Assert.True(cache.Has(package));
        package.m_Version++;
        Assert.False(cache.Has(package));
        cache.DeleteOthers([package]);
        Assert.Empty(Directory.GetFiles(Path.Combine(folder, "cache"), "*", SearchOption.AllDirectories));
    }

    [Theory]
    [InlineData("../out.bdlx")]
    [InlineData("/out.bdlx")]
    [InlineData("a/../../out.bdlx")]
    [InlineData("a\\..\\..\\out.bdlx")]
    [InlineData("C:out.bdlx")]
    [InlineData("out.exe")]
    [InlineData("")]
    public void Names_that_lead_out_of_the_cache_are_refused(string name)
    {
        package.m_BundleName = name;
        Assert.False(package.IsValid());
        Assert.Throws<ArgumentException>(() => cache.Download("http://127.0.0.1/", package));
    }

    bool Fetch(FileServer server)
    {
        var load = cache.Download(server.Address, package);
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
        Step();
        return load.Error.Length == 0 && cache.Keep(package);
    }

    static byte[] Noise(int length)
    {
        byte[] all = new byte[length];
        new Random(1).NextBytes(all);
        return all;
    }
}
