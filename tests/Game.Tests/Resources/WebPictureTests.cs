/*
 * Checks how LoadWebPicture and UIImageLoader fetch a picture, share it in memory and bring it
 * back from the disk. A local FileServer counts its requests in Starts, so a single start proves
 * that later pictures did not come over the network. The work alternates between background jobs
 * and frames, which is why Load and Settle wait for the jobs and then step. Each test uses its own
 * data folder, set up before any widget is made.
 */
using System.Net;
using System.Net.Sockets;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Pictures of web pages, such as banners. They are kept on the disk.</summary>
public sealed class WebPictureTests : GameTest
{
    readonly Node canvas;

    public WebPictureTests()
    {
        UseOwnDataFolder();
        canvas = new Node("canvas").Add<Canvas>();
    }

    /// <summary>
    /// The jobs have to end before the base class cleans up, or one of them could still be at work
    /// during the next test.
    /// </summary>
    public override void Dispose()
    {
        BackgroundJobs.Wait(TimeSpan.FromSeconds(30));
        base.Dispose();
    }

    [Fact]
    public void A_picture_is_fetched_once()
    {
        using var server = new FileServer(PictureFile.Png);
        var first = Load(server.Address);
        Assert.Equal(1, first!.Width);
        Assert.Same(first, Load(server.Address));
        Assert.Single(server.Starts);
    }

    [Fact]
    public void In_a_later_scene_a_picture_comes_from_the_disk()
    {
        using var server = new FileServer(PictureFile.Png);
        var first = Load(server.Address);
        // Emptying the memory rules out that the second load gets the same object again. As the
        // server still counts one start, the new texture must have been read from the disk.
        ResourceManager.Instance.SetTexture("banner", first!);
        ResourceManager.Instance.TextureAllRemove("");
        var second = Load(server.Address);
        Assert.NotNull(second);
        Assert.NotSame(first, second);
        Assert.Single(server.Starts);
    }

    [Fact]
    public void A_picture_leaves_memory_with_the_last_screen_that_shows_it_and_comes_back_from_the_disk()
    {
        using var server = new FileServer(PictureFile.Png);
        var first = Make();
        var second = Make();
        // The first widget has to fetch the picture and shows its loading sign. By the time the
        // second one asks, Settle has brought the picture into memory, so no sign appears.
        foreach (var it in (UIImageLoader[])[first, second])
        {
            it.LoadAddress(server.Address);
            // Only the first one has to wait for the server.
            Assert.Equal(it == first, it.loading!.IsLoading());
            Settle();
        }
        first.SetActive(false);
        // The picture stays as long as one of the two widgets shows it. Hiding the second one
        // removes it, and showing that widget again reads the file without a loading sign.
        Assert.True(IsInMemory(first));
        second.SetActive(false);
        Assert.False(IsInMemory(first));
        second.SetActive(true);
        Assert.False(second.loading!.IsLoading());
        Settle();
        Assert.NotNull(second.rawImage!.Texture);
        Assert.Single(server.Starts);
    }

    [Fact]
    public void A_picture_that_comes_while_its_screen_is_hidden_is_there_when_it_opens()
    {
        using var server = new FileServer(PictureFile.Png);
        var shown = Make();
        shown.LoadAddress(server.Address);
        // Hidden before the answer is handled, the widget must not take the texture yet. It gets
        // it only after it has been shown again.
        shown.SetActive(false);
        Settle();
        Assert.Null(shown.rawImage!.Texture);
        shown.SetActive(true);
        Settle();
        Assert.NotNull(shown.rawImage.Texture);
    }

    [Fact]
    public void A_picture_comes_back_also_if_another_one_was_asked_for_while_its_widget_was_hidden()
    {
        using var server = new FileServer(PictureFile.Png);
        var banner = Make();
        banner.LoadAddress(server.Address);
        Settle();
        banner.SetActive(false);
        banner.Load("http://127.0.0.1:1/", "other.png", SpriteImageLoader.KeepSize, null, isAlphaTween: false);
        banner.SetActive(true);
        Settle();
        Assert.NotNull(banner.rawImage!.Texture);
        // The second time the picture comes from the disk, because its address is the same.
        Assert.Single(server.Starts);
    }

    [Fact]
    public void A_hidden_screen_shows_its_picture_also_if_the_last_one_that_had_it_has_closed()
    {
        using var server = new FileServer(PictureFile.Png);
        var first = Make();
        var second = Make();
        second.LoadAddress(server.Address);
        Settle();
        // The first widget gets its address under a hidden parent, while the picture is in memory
        // thanks to the second. Closing the second one drops the picture, so the first has to load
        // it anew when its screen opens.
        var screen = new Node("screen", canvas);
        screen.SetActive(false);
        first.Node.SetParent(screen, keepPlace: false);
        first.LoadAddress(server.Address);
        second.SetActive(false);
        screen.SetActive(true);
        Settle();
        Assert.True(IsInMemory(first));
    }

    /// <summary>Expects that a file is neither shown nor kept.</summary>
    static void CheckRefused(byte[] file)
    {
        using var server = new FileServer(file);
        Assert.Null(Load(server.Address));
        // This relies on the fresh data folder from the constructor: whatever lay in it would stem
        // from the refused file.
        Assert.Empty(Directory.GetFiles(App.DataFolder, "*", SearchOption.AllDirectories));
    }

    [Fact]
    public void A_file_that_is_no_picture_is_refused() => CheckRefused([1, 2, 3]);

    [Fact]
    public void A_picture_that_is_far_too_large_is_refused()
    {
        // The header claims 400 million pixels, but none follow. Checking SizeOf first proves that
        // the header is readable, so that the refusal is due to the size and not to a broken file.
        byte[] vast = PictureFile.BitmapWithoutPixels(20000, 20000);
        Assert.Equal((20000, 20000), Texture.SizeOf(vast));
        CheckRefused(vast);
    }

    [Theory]
    [InlineData("")]
    [InlineData("banner.png")]
    [InlineData("file:///etc/hostname")]
    [InlineData("http://127.0.0.1:1/none.png")]
    public void A_bad_address_answers_with_nothing(string address) => Assert.Null(Load(address));

    [Fact]
    public void A_server_that_never_answers_is_given_up()
    {
        // Port 0 lets the system choose a free one. The listener never accepts or answers, so a
        // client can connect but waits in vain.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        bool isTold = false;
        ResourceManager.Instance.StartRoutine(
            ResourceManager.Instance.LoadWebPicture($"http://{server.LocalEndpoint}/banner.png", _ => isTold = true)
        );
        // 700 steps of 0.05 make 35 seconds, enough for the loader to give up. Then the job has to
        // end, and one more step lets the routine call back.
        Step(700, 0.05f);
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
        Step();
        Assert.True(isTold);
    }

    UIImageLoader Make()
    {
        var loader = new Node("picture", canvas).Add<UIImageLoader>();
        loader.obj = loader.Node;
        loader.rect = loader.Node.Rect;
        loader.rawImage = loader.Node.Add<RawImage>();
        var sign = new Node("sign", loader.Node);
        loader.loading = sign.Add<UIBundleLoading>();
        loader.loading.obj = sign;
        loader.loading.objLoading = new Node("ring", sign);
        loader.loading.objLoading.SetActive(false);
        loader.loading.imgLoading = loader.loading.objLoading.Add<Image>();
        return loader;
    }

    static bool IsInMemory(UIImageLoader loader) => ResourceManager.Instance.CheckTexture(loader.strImg);

    /// <summary>
    /// A step may start a job whose result needs a further step, so both take turns. The number of
    /// rounds is fixed, since some tests expect that nothing appears and have no event to wait for.
    /// </summary>
    static void Settle()
    {
        for (int i = 0; i < 60; i++)
        {
            Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(10)));
            Step();
        }
    }

    /// <summary>
    /// Null is a valid answer, so isTold records separately that the callback came. A load that has
    /// not called back after 20 rounds fails the test.
    /// </summary>
    static Texture? Load(string address)
    {
        Texture? result = null;
        bool isTold = false;
        ResourceManager.Instance.StartRoutine(
            ResourceManager.Instance.LoadWebPicture(address, it => (result, isTold) = (it, true))
        );
        for (int i = 0; i < 20 && !isTold; i++)
        {
            Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
            Step();
        }
        Assert.True(isTold);
        return result;
    }
}
