/*
 * Checks how packages are written, fetched, resumed, kept and deleted, with a FileServer as the
 * source and a temporary folder for the cache. The constructor packs three files and fills a
 * BundleData with the version and size of the undamaged bytes. Fetch takes that description
 * through a whole download, after which the tests look at the cache, at the files in its folder,
 * or at the offsets from which the server was asked to send.
 */
using System.Text;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Packages of files, as the game downloads and keeps them.</summary>
public sealed class PackageTests : GameTest
{
    readonly string folder = Directory.CreateTempSubdirectory("packages").FullName;
    /// <summary>
    /// The noise hardly compresses, so the package stays well above the 100,000 bytes after which
    /// one test breaks the download off.
    /// </summary>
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
        // VersionOf reads a file, so the bytes are written out once. This file lies beside the
        // cache folder and not in it, or CachedFiles would count it.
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
    public void A_package_gives_back_its_files_whatever_the_case_of_their_names()
    {
        using var server = new FileServer(content);
        Assert.True(Fetch(server));
        using var open = cache.Open(package)!;
        Assert.Equal(new string('a', 5000), Encoding.UTF8.GetString(open.Read("TEXT/Long.txt")!));
        Assert.Equal(Noise(300_000), open.Read("text/noise.bin"));
        Assert.Empty(open.Read("text/empty.txt")!);
        Assert.Null(open.Read("text/none.txt"));
    }

    // Otherwise players would download what hasn't changed.
    [Fact]
    public void The_same_files_make_the_same_package_in_any_order()
    {
        using var server = new FileServer(content);
        Assert.True(Fetch(server));
        using var open = cache.Open(package)!;
        // The files go back to Write in the opposite order, so equal bytes show that the order of
        // the dictionary doesn't matter.
        var files = open.Names.Reverse().ToDictionary(static it => it, it => open.Read(it)!);
        Assert.Equal(content, PackageFile.Write(files));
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
        // A start at 0 would mean that the download began anew, and one above 100,000 would leave
        // a gap.
        Assert.InRange(server.Starts[1], 1, 100_000);
    }

    static byte[] Damage(byte[] package)
    {
        byte[] damaged = [.. package];
        // Flips one bit in a copy. The length stays the same, so the size alone doesn't give the
        // damage away, and the shared content stays intact for the good server.
        damaged[^5] ^= 1;
        return damaged;
    }

    string CacheFolder => Path.Combine(folder, "cache");

    string[] CachedFiles => Directory.GetFiles(CacheFolder, "*", SearchOption.AllDirectories);

    [Fact]
    public void A_package_that_comes_damaged_is_never_opened_but_downloaded_again()
    {
        using (var server = new FileServer(Damage(content)))
            Assert.False(Fetch(server));
        Assert.Null(cache.Open(package));
        using var good = new FileServer(content);
        Assert.True(Fetch(good));
        // From its beginning
        Assert.Equal([0], good.Starts);
    }

    [Fact]
    public void A_package_that_was_damaged_between_two_runs_is_deleted()
    {
        using var server = new FileServer(content);
        Assert.True(Fetch(server));
        string file = Assert.Single(CachedFiles);
        File.WriteAllBytes(file, Damage(content));
        // A second cache over the same folder knows only what is on the disk, as after a restart.
        Assert.Null(new PackageCache(CacheFolder).Open(package));
        Assert.False(File.Exists(file));
    }

    [Fact]
    public void A_listed_package_keeps_what_was_downloaded_of_it()
    {
        using var server = new FileServer(content) { BreakAfter = 1000 };
        Assert.False(Fetch(server));
        cache.DeleteOthers([package]);
        server.BreakAfter = int.MaxValue;
        Assert.True(Fetch(server));
        // DeleteOthers ran between the two requests. The second one starts at 1000, so all the
        // bytes that had arrived were still there.
        Assert.Equal([0, 1000], server.Starts);
        cache.DeleteOthers([package]);
        Assert.True(cache.Has(package));
    }

    [Fact]
    public void An_older_version_of_a_package_is_deleted()
    {
        using var server = new FileServer(content);
        Assert.True(Fetch(server));
        package.m_Version++;
        // The description now asks for a higher version than the file has, which makes the kept
        // file one of the others.
        Assert.False(cache.Has(package));
        cache.DeleteOthers([package]);
        Assert.Empty(CachedFiles);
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
        // The refusal comes from the call itself and not through load.Error, so no server has to
        // run.
        Assert.Throws<ArgumentException>(() => cache.Download("http://127.0.0.1/", package));
    }

    /// <summary>
    /// Tells whether the package arrived and was accepted. Keep is called only after a load without
    /// an error, so after a broken download the cache is left as the load left it, ready for
    /// another Fetch.
    /// </summary>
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
        // The fixed seed gives the same bytes for the same length, so tests can call Noise again
        // to get the expected content.
        new Random(1).NextBytes(all);
        return all;
    }
}
