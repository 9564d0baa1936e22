using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class SpriteImageLoaderTests : GameTest, IAssetStore
{
    const string Folder = ResourceManager.TEXTURE_PILOT_BIG_PATH;

    readonly Node canvas;
    readonly List<string> told = [];

    public SpriteImageLoaderTests()
    {
        Assets.Mount(this);
        canvas = new Node("canvas").Add<Canvas>();
    }

    public override void Dispose()
    {
        ResourceManager.Instance.SpriteAllRemove();
        ResourceManager.Instance.TextureAllRemove("");
        Assets.Unmount(this);
        base.Dispose();
    }

    // A picture of 202 x 102, and of 600 x 200.
    public IEnumerable<string> Names =>
        [
            "pictures/pilot_big/ines.png",
            "pictures/pilot_big/wide.png",
            "pictures/lobby_big/img_bg_ex001.png",
            "pictures/lobby_big/wide.png",
            .. Enumerable.Range(0, Grounds).Select(static it => $"pictures/pilot_big/ground{it}.png"),
        ];

    // More large pictures than stay for the next screen.
    const int Grounds = 6;

    readonly List<string> read = [];

    public bool Has(string path) => Names.Contains(path);

    public byte[] Read(string path)
    {
        lock (read)
            read.Add(Path.GetFileNameWithoutExtension(path));
        return path.Contains("ground") ? Picture(2048, 2048)
            : path.Contains("wide") ? Picture(600, 200)
            : Picture(202, 102);
    }

    /// <summary>A black bitmap file.</summary>
    internal static byte[] Picture(int width, int height)
    {
        int row = (width * 3 + 3) / 4 * 4;
        byte[] file = new byte[54 + row * height];
        file[0] = (byte)'B';
        file[1] = (byte)'M';
        file[10] = 54;
        file[14] = 40;
        file[26] = 1;
        file[28] = 24;
        BitConverter.GetBytes(file.Length).CopyTo(file, 2);
        BitConverter.GetBytes(width).CopyTo(file, 18);
        BitConverter.GetBytes(height).CopyTo(file, 22);
        return file;
    }

    SpriteImageLoader Make<T>()
        where T : Graphic, new() => Make<T, SpriteImageLoader>();

    TLoader Make<T, TLoader>()
        where T : Graphic, new()
        where TLoader : SpriteImageLoader, new()
    {
        var node = new Node("picture", canvas);
        node.Rect.SizeDelta = new(50, 50);
        var loader = node.Add<TLoader>();
        loader.obj = node;
        loader.rect = node.Rect;
        loader.img = node.Add<T>() as Image;
        loader.rawImage = node.Get<RawImage>();
        return loader;
    }

    void Load(SpriteImageLoader loader, string file, float height)
    {
        loader.Load(Folder, file, height, it => told.Add($"{it.strImg} {it.Is_Success}"));
        for (int i = 0; i < 5 && told.Count == 0; i++)
        {
            Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
            Step();
        }
    }

    string Read()
    {
        string all = string.Join(", ", told);
        told.Clear();
        return all;
    }

    [Fact]
    public void A_picture_is_loaded_once_sized_as_asked_and_shared()
    {
        var loader = Make<Image>();
        loader.side_delete = true;
        Load(loader, "", 0);
        loader.Load(Folder, "ines.png", SpriteImageLoader.NativeSize, null);
        Load(loader, "ines.png", SpriteImageLoader.NativeSize);
        Assert.Equal("ines.png True", Read());
        Assert.Equal(new Vector2(200, 100), loader.rect.Size);

        var other = Make<Image>();
        other.Load(Folder, "ines.png", SpriteImageLoader.KeepSize, null);
        Assert.Same(loader.img!.Sprite, other.img!.Sprite);
        Assert.Equal(new Vector2(50, 50), other.rect.Size);

        loader.SetActive(false);
        Assert.Null(loader.img.Sprite);
        loader.SetActive(true);
        Assert.NotNull(loader.img.Sprite);
        Assert.Equal(new Vector2(200, 100), loader.rect.Size);
    }

    [Fact]
    public void The_width_follows_the_height_and_a_full_screen_picture_fills_the_screen()
    {
        var loader = Make<RawImage>();
        Load(loader, "wide.png", 300);
        Assert.Equal(new Vector2(900, 300), loader.rect.Size);

        var second = Make<RawImage>();
        second.rectBg = [new Node("ground", canvas).Rect];
        second.Load(Folder, "wide.png", canvas.Rect.Height, null);
        Assert.Equal(canvas.Rect.Height, second.rect.Height);
        Assert.Equal(canvas.Rect.Size, second.rectBg[0].Size);
    }

    [Fact]
    public void A_cell_that_is_used_again_never_shows_the_picture_before()
    {
        var loader = Make<Image>();
        Load(loader, "ines.png", SpriteImageLoader.KeepSize);
        Assert.True(loader.img!.Enabled);
        loader.Load(Folder, "nobody.png", SpriteImageLoader.KeepSize, null);
        Assert.False(loader.img.Enabled);
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
        Step(3);
        Assert.False(loader.img.Enabled);
        loader.SetActive(false);
        loader.SetActive(true);
        Assert.False(loader.img.Enabled);
    }

    [Fact]
    public void A_picture_whose_screen_has_closed_waits_for_the_next_one()
    {
        var loader = Make<Image>();
        loader.Load(Folder, "ines.png", SpriteImageLoader.KeepSize, null);
        World.Destroy(loader.Node);
        Settle();
        var next = Make<RawImage>();
        next.Load(Folder, "ines.png", SpriteImageLoader.KeepSize, null);
        Assert.True(next.Is_Success);
    }

    [Fact]
    public void Pictures_that_nobody_shows_are_given_back_but_for_the_last_ones()
    {
        SpriteImageLoader[] all = [.. Enumerable.Range(0, Grounds).Select(_ => Make<Image>())];
        for (int i = 0; i < Grounds; i++)
        {
            all[i].Load(Folder, $"ground{i}.png", SpriteImageLoader.KeepSize, null);
            Settle();
        }
        Step(120);
        Assert.Equal("012345", Known());

        // The first one stays on show, and a widget that no loader knows has the second one.
        var copy = new Node("copy", canvas).Add<Image>();
        copy.Sprite = all[1].img!.Sprite;
        foreach (var it in all[1..])
            it.SetActive(false);
        Assert.Equal("012345", Known());
        Step(120);
        Assert.Equal("02345", Known());
        Assert.False(copy.Sprite!.Texture!.IsDisposed);

        read.Clear();
        foreach (var it in all)
            it.SetActive(true);
        Assert.All(all.Where(it => it != all[1]), static it => Assert.NotNull(it.img!.Sprite));
        Settle();
        Step(120);
        Assert.All(all, static it => Assert.True(it.img is { Enabled: true, Sprite.Texture.IsDisposed: false }));
        Assert.Equal(["ground1"], read);

        static string Known() =>
            string.Concat(
                Enumerable.Range(0, Grounds).Where(static it => ResourceManager.Instance.CheckSprite($"ground{it}.png"))
            );
    }

    [Fact]
    public void A_picture_that_came_while_it_was_hidden_is_seen_afterwards()
    {
        var loader = Make<Image>();
        loader.group = loader.Node.Add<Group>();
        loader.group.Alpha = 0;
        loader.Load(Folder, "ines.png", SpriteImageLoader.KeepSize, null);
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
        Load(Make<Image>(), "ines.png", 0);
        Read();
        var loader = Make<Image, UIImageLoader>();
        loader.Load("http://127.0.0.1:1/", "ines.png", 0, null, false);
        Assert.True(loader.img!.Enabled);
        loader.Load("http://127.0.0.1:1/", "", 0, it => told.Add($"{it.Is_Success}"), false);
        Assert.Equal("False", Read());
        Assert.False(loader.img.Enabled);
    }

    [Fact]
    public void The_background_of_a_screen_is_loaded_whenever_it_opens()
    {
        var screen = new Node("screen", canvas);
        screen.SetActive(false);
        screen.Rect.Size = new(720, 1080);
        var ground = screen.Add<UILobbyBGLoad>();
        ground.rect = screen.Rect;
        ground.bgLoader = Make<Image>();
        screen.SetActive(true);
        Settle();
        Assert.Equal("img_bg_ex001", ground.bgLoader.GetImgName());
        Assert.Equal(1080, ground.bgLoader.rect.Height);
        ground.Load("wide.png");
        Settle();
        Assert.Equal("wide", ground.bgLoader.GetImgName());
        screen.SetActive(false);
        screen.SetActive(true);
        Assert.Equal("img_bg_ex001", ground.bgLoader.GetImgName());
    }

    static void Settle()
    {
        for (int i = 0; i < 5; i++)
        {
            Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(10)));
            Step();
        }
    }

    [Fact]
    public void A_missing_picture_is_told_and_asked_for_again()
    {
        var loader = Make<Image>();
        Load(loader, "none.png", 0);
        Assert.Equal("none.png False", Read());
        Load(loader, "none.png", 0);
        Assert.Equal("none.png False", Read());
    }

    [Fact]
    public void A_screens_pictures_come_when_it_opens_and_its_ground_is_as_high_as_the_screen()
    {
        var screen = new Node("screen", canvas);
        screen.SetActive(false);
        var set = screen.Add<LoadingImageSet>();
        set.m_IsEnable = true;
        set.m_ImageDatas =
        [
            .. new[] { ("wide", true), ("wide", false), ("", true) }.Select(it =>
            {
                var data = screen.Add<LoadingImageData>();
                data.m_ImgName = it.Item1;
                data.m_IsBackground = it.Item2;
                data.m_Img = Make<Image>();
                return data;
            }),
        ];
        Step();
        Assert.All(set.m_ImageDatas, static it => Assert.Null(it.m_Img.img!.Sprite));
        screen.SetActive(true);
        Settle();
        Assert.Equal(
            [new(3840, 1280), new(50, 50), new(50, 50)],
            set.m_ImageDatas.Select(static it => it.m_Img.rect.Size)
        );
    }
}
