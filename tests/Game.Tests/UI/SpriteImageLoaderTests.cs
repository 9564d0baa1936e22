/*
 * Checks how loaders fetch, share, size and give back pictures, with the test class itself mounted
 * as the asset store. Read makes bitmaps of known sizes and logs each file name, so a test can
 * tell a picture that was read from one that was still in memory. A request goes through Load,
 * then Settle lets background jobs and frames finish before anything is checked. Where a test
 * checks without Settle, it claims that the picture was there at once. ResourceManager is shared
 * by all tests, so Dispose has to empty it.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Large pictures, which come one by one and are shared by all screens.</summary>
public sealed class SpriteImageLoaderTests : GameTest, IAssetStore
{
    /// <summary>
    /// Pictures are asked for by this folder, while the store lists them under pictures/pilot_big.
    /// </summary>
    const string Folder = ResourceManager.TEXTURE_PILOT_BIG_PATH;

    // A picture of 202 x 102, and one of 600 x 200
    const string Ines = "ines.png";
    const string Wide = "wide.png";

    // More very large pictures than stay in memory for the next screen
    const int Grounds = 6;

    readonly Node canvas;
    readonly List<string> read = [];

    public SpriteImageLoaderTests()
    {
        Assets.Mount(this);
        canvas = new Node("canvas").Add<Canvas>();
    }

    public override void Dispose()
    {
        // What stays in memory would otherwise reach the next test, where a picture would come
        // without being read and the log would lack it.
        ResourceManager.Instance.SpriteAllRemove();
        ResourceManager.Instance.TextureAllRemove("");
        Assets.Unmount(this);
        base.Dispose();
    }

    /// <summary>
    /// The store holds only these. A name outside the list, such as none.png, stands for a missing
    /// picture. wide.png is in two folders because the lobby background is loaded from its own.
    /// </summary>
    public IEnumerable<string> Names =>
        [
            $"pictures/pilot_big/{Ines}",
            $"pictures/pilot_big/{Wide}",
            "pictures/lobby_big/img_bg_ex001.png",
            $"pictures/lobby_big/{Wide}",
            .. Enumerable.Range(0, Grounds).Select(static it => $"pictures/pilot_big/{Ground(it)}"),
        ];

    public bool Has(string path) => Names.Contains(path);

    public byte[] Read(string path)
    {
        string file = Path.GetFileName(path);
        // Pictures are read by background jobs, so additions to the list are guarded. Tests look
        // at it after Settle, when no job is left.
        lock (read)
            read.Add(file);
        return file switch
        {
            Wide => PictureFile.Bitmap(600, 200),
            _ when file.StartsWith("ground") => PictureFile.Bitmap(2048, 2048),
            _ => PictureFile.Bitmap(202, 102),
        };
    }

    static string Ground(int index) => $"ground{index}.png";

    SpriteImageLoader Make<T>()
        where T : Graphic, new() => Make<T, SpriteImageLoader>();

    /// <summary>Makes a picture of 50 x 50 without a content.</summary>
    TLoader Make<T, TLoader>()
        where T : Graphic, new()
        where TLoader : SpriteImageLoader, new()
    {
        var node = new Node("picture", canvas);
        node.Rect.SizeDelta = new(50, 50);
        var loader = node.Add<TLoader>();
        loader.obj = node;
        loader.rect = node.Rect;
        // The cast gives null for a graphic that is not an Image, so a loader made with RawImage
        // has to work through rawImage.
        loader.img = node.Add<T>() as Image;
        loader.rawImage = node.Get<RawImage>();
        return loader;
    }

    /// <summary>Asks for a picture, and waits until the loader tells whether it has come.</summary>
    static bool Load(SpriteImageLoader loader, string file, float height = SpriteImageLoader.KeepSize)
    {
        int told = 0;
        loader.Load(Folder, file, height, _ => told++);
        Settle();
        // The callback must come exactly once, for a failure as well as for a success. The result
        // then says which it was.
        Assert.Equal(1, told);
        return loader.Is_Success;
    }

    static void Settle()
    {
        // One round may not do: a job's result is taken up in a frame, and that frame may start
        // another job. Five rounds of waiting and stepping cover such chains.
        for (int i = 0; i < 5; i++)
        {
            Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
            Step();
        }
    }

    [Fact]
    public void A_picture_that_is_asked_for_twice_is_read_once()
    {
        var loader = Make<Image>();
        // There is no Settle after this request, so the second one arrives while the first is
        // still on its way and has to join it.
        loader.Load(Folder, Ines, SpriteImageLoader.KeepSize, null);
        Assert.True(Load(loader, Ines));
        Assert.Equal([Ines], read);
    }

    [Fact]
    public void Without_a_name_nothing_is_loaded_and_nobody_is_told()
    {
        var loader = Make<Image>();
        loader.Load(Folder, "", SpriteImageLoader.KeepSize, static _ => Assert.Fail("There is nothing to tell."));
        Settle();
        Assert.Empty(read);
    }

    [Theory]
    [InlineData(false, 202, 102)]
    [InlineData(true, 200, 100)]
    public void A_picture_can_have_its_own_size_without_the_pixels_at_its_edge(bool cutsEdge, float width, float height)
    {
        var loader = Make<Image>();
        loader.side_delete = cutsEdge;
        Load(loader, Ines, SpriteImageLoader.NativeSize);
        Assert.Equal(new Vector2(width, height), loader.rect.Size);
    }

    [Fact]
    public void Two_widgets_share_a_picture_each_in_its_own_size()
    {
        var first = Make<Image>();
        Load(first, Ines, SpriteImageLoader.NativeSize);
        var second = Make<Image>();
        // Nothing waits after this call. The picture is in memory, so Load has to set the sprite
        // before it returns.
        second.Load(Folder, Ines, SpriteImageLoader.KeepSize, null);
        Assert.Same(first.img!.Sprite, second.img!.Sprite);
        Assert.Equal(new Vector2(50, 50), second.rect.Size);
    }

    [Fact]
    public void A_hidden_widget_lets_go_of_its_picture_and_has_it_again_when_it_is_shown()
    {
        var loader = Make<Image>();
        Load(loader, Ines, SpriteImageLoader.NativeSize);
        loader.SetActive(false);
        Assert.Null(loader.img!.Sprite);
        loader.SetActive(true);
        // No frame has passed, so the sprite comes from memory. Its native size has to survive the
        // hiding as well.
        Assert.NotNull(loader.img.Sprite);
        Assert.Equal(new Vector2(202, 102), loader.rect.Size);
    }

    [Fact]
    public void The_width_follows_the_height()
    {
        var loader = Make<RawImage>();
        Load(loader, Wide, height: 300);
        // The picture is 600 x 200, so a height of 300 gives a width of 600 * 300 / 200 = 900.
        Assert.Equal(new Vector2(900, 300), loader.rect.Size);
    }

    [Fact]
    public void The_grounds_of_a_picture_as_high_as_the_screen_fill_the_screen()
    {
        var loader = Make<RawImage>();
        loader.rectBg = [new Node("ground", canvas).Rect];
        // The canvas height marks the picture as one for the whole screen. Only then are the rects
        // in rectBg expected to take the canvas size.
        Load(loader, Wide, canvas.Rect.Height);
        Assert.Equal(canvas.Rect.Height, loader.rect.Height);
        Assert.Equal(canvas.Rect.Size, loader.rectBg[0].Size);
    }

    [Fact]
    public void A_cell_that_is_used_again_never_shows_the_picture_before()
    {
        var loader = Make<Image>();
        Load(loader, Ines);
        Assert.True(loader.img!.Enabled);
        loader.Load(Folder, "nobody.png", SpriteImageLoader.KeepSize, null);
        // The old picture must vanish at the request itself, before it is known that the new one
        // is missing. It must not return after the failure, nor when the cell is hidden and shown.
        Assert.False(loader.img.Enabled);
        Settle();
        Assert.False(loader.img.Enabled);
        loader.SetActive(false);
        loader.SetActive(true);
        Assert.False(loader.img.Enabled);
    }

    [Fact]
    public void A_picture_whose_screen_has_closed_waits_for_the_next_one()
    {
        var loader = Make<Image>();
        loader.Load(Folder, Ines, SpriteImageLoader.KeepSize, null);
        // The widget goes while its picture is being read. The result must neither touch the
        // destroyed node nor be thrown away, so the next loader succeeds without waiting.
        World.Destroy(loader.Node);
        Settle();
        var next = Make<RawImage>();
        next.Load(Folder, Ines, SpriteImageLoader.KeepSize, null);
        Assert.True(next.Is_Success);
    }

    // Frames after which pictures that nobody shows have been given back.
    const int Cleared = 120;

    /// <summary>
    /// This query runs anew each time it is enumerated, so it tells the state at that moment.
    /// CheckSprite goes by the file name alone.
    /// </summary>
    static IEnumerable<int> InMemory =>
        Enumerable.Range(0, Grounds).Where(static it => ResourceManager.Instance.CheckSprite(Ground(it)));

    /// <summary>Shows all the very large pictures one after the other, and then hides them but for the first.</summary>
    SpriteImageLoader[] ShowAndHide(Action<SpriteImageLoader[]>? before = null)
    {
        SpriteImageLoader[] all = [.. Enumerable.Range(0, Grounds).Select(_ => Make<Image>())];
        for (int i = 0; i < Grounds; i++)
            Load(all[i], Ground(i));
        Step(Cleared);
        // As long as all six are shown none may be given back, however many frames pass.
        Assert.Equal(Grounds, InMemory.Count());
        before?.Invoke(all);
        // They are hidden in ascending order, which makes picture 1 the one that has been hidden
        // longest. The tests below count on that.
        foreach (var it in all[1..])
            it.SetActive(false);
        Step(Cleared);
        return all;
    }

    [Fact]
    public void Pictures_that_nobody_shows_are_given_back_but_for_the_last_ones()
    {
        ShowAndHide();
        // Picture 0 is still shown. Of the five hidden ones the last four are kept, and picture 1
        // has to go.
        Assert.Equal([0, 2, 3, 4, 5], InMemory);
    }

    [Fact]
    public void A_picture_that_was_given_back_still_shows_in_a_widget_that_no_loader_knows()
    {
        var copy = new Node("copy", canvas).Add<Image>();
        // The copy takes the sprite directly, without a loader. Giving the picture back may
        // therefore drop it from the manager, but must not dispose of a texture that is still in
        // use.
        ShowAndHide(before: all => copy.Sprite = all[1].img!.Sprite);
        Assert.DoesNotContain(1, InMemory);
        Assert.False(copy.Sprite!.Texture!.IsDisposed);
    }

    [Fact]
    public void Only_pictures_that_were_given_back_are_read_again()
    {
        var all = ShowAndHide();
        read.Clear();
        foreach (var it in all)
            it.SetActive(true);
        // Before any waiting, all but picture 1 have their sprite from memory. Only picture 1
        // needs the Settle that follows.
        Assert.All(all.Where(it => it != all[1]), static it => Assert.NotNull(it.img!.Sprite));
        Settle();
        Step(Cleared);
        Assert.All(all, static it => Assert.True(it.img is { Enabled: true, Sprite.Texture.IsDisposed: false }));
        Assert.Equal([Ground(1)], read);
    }

    [Fact]
    public void A_picture_that_came_while_it_was_hidden_is_seen_afterwards()
    {
        var loader = Make<Image>();
        loader.group = loader.Node.Add<Group>();
        loader.group.Alpha = 0;
        loader.Load(Folder, Ines, SpriteImageLoader.KeepSize, null);
        // The widget is hidden before the picture can arrive, so any fading in has to wait until
        // it is shown again. 70 frames are enough for the alpha to go from 0 to 1.
        loader.SetActive(false);
        Settle();
        loader.SetActive(true);
        Step(70);
        Assert.True(loader.img!.Enabled);
        Assert.Equal(1, loader.group.Alpha);
    }

    [Fact]
    public void A_banner_without_a_picture_shows_none_and_tells_so()
    {
        // Nothing answers there, so only a picture that is in memory can come.
        const string Nowhere = "http://127.0.0.1:1/";
        // This puts ines.png in memory. The banner then shows it although its address differs,
        // because memory is searched by file name.
        Load(Make<Image>(), Ines);
        var banner = Make<Image, UIImageLoader>();
        banner.Load(Nowhere, Ines, 0, null, false);
        Assert.True(banner.img!.Enabled);
        var told = new List<bool>();
        banner.Load(Nowhere, "", 0, it => told.Add(it.Is_Success), false);
        // Unlike SpriteImageLoader, which tells nobody when the name is empty, a banner reports
        // the failure, and does so before Load returns.
        Assert.Equal([false], told);
        Assert.False(banner.img.Enabled);
    }

    [Fact]
    public void A_missing_picture_is_told_and_asked_for_again()
    {
        var loader = Make<Image>();
        Assert.False(Load(loader, "none.png"));
        // The helper demands one callback per request, so this shows that an earlier failure does
        // not silence the next request.
        Assert.False(Load(loader, "none.png"));
    }

    [Fact]
    public void The_background_of_a_screen_is_loaded_whenever_it_opens()
    {
        var screen = new Node("screen", canvas);
        // The node is inactive while the component is added and its fields are set, so that
        // opening the screen finds them filled.
        screen.SetActive(false);
        screen.Rect.Size = new(720, 1080);
        var ground = screen.Add<UILobbyBGLoad>();
        ground.rect = screen.Rect;
        ground.bgLoader = Make<Image>();
        screen.SetActive(true);
        Settle();
        Assert.Equal("img_bg_ex001", ground.bgLoader.GetImgName());
        Assert.Equal(1080, ground.bgLoader.rect.Height);
        ground.Load(Wide);
        Settle();
        Assert.Equal("wide", ground.bgLoader.GetImgName());
        screen.SetActive(false);
        screen.SetActive(true);
        // The default background returns when the screen opens again, in place of the one that was
        // chosen by Load. The name is there at once, without Settle.
        Assert.Equal("img_bg_ex001", ground.bgLoader.GetImgName());
    }

    [Fact]
    public void A_screens_pictures_come_when_it_opens_and_its_ground_is_as_high_as_the_screen()
    {
        var screen = new Node("screen", canvas);
        screen.SetActive(false);
        LoadingImageData ground = Add("wide", isBackground: true),
            picture = Add("wide", isBackground: false),
            nothing = Add("", isBackground: true);
        var set = screen.Add<LoadingImageSet>();
        set.m_IsEnable = true;
        set.m_ImageDatas = [ground, picture, nothing];
        Step();
        // While the screen is closed nothing is loaded, even though the pictures' own nodes lie on
        // the canvas and are active.
        Assert.All(set.m_ImageDatas, static it => Assert.Null(it.m_Img.img!.Sprite));
        screen.SetActive(true);
        Settle();
        // A background takes the canvas height: 1280 / 200 = 6.4, and 600 * 6.4 = 3840. The same
        // picture without the mark keeps its 50 x 50, and so does an entry without a name.
        Assert.Equal(new Vector2(3840, 1280), ground.m_Img.rect.Size);
        Assert.Equal(new Vector2(50, 50), picture.m_Img.rect.Size);
        Assert.Equal(new Vector2(50, 50), nothing.m_Img.rect.Size);

        LoadingImageData Add(string name, bool isBackground)
        {
            var data = screen.Add<LoadingImageData>();
            data.m_ImgName = name;
            data.m_IsBackground = isBackground;
            data.m_Img = Make<Image>();
            return data;
        }
    }
}
