using Vimra.Engine;
using Vimra.Packer;

namespace Vimra.Game.Tests;

/// <summary>
/// The game's own popups, as their files have them, with an empty account and a server that answers when the test says so.
/// </summary>
public abstract class PopupTest : NetTest
{
    internal static readonly FolderStore content = new(FindContent());

    // All sprites by name, without their pictures; those of places, ships and pilots are drawn only when the game is packed.
    static readonly SpriteSheet sprites = new(
        1,
        content
            .Names.Where(static it => it.StartsWith("sprites/") && it.EndsWith(".svg"))
            .Select(static it => string.Join('/', it[..^4].Split('/')[2..]))
            .Concat(PictureCrop.Cards.Select(static it => it.Name))
            .Concat(["pilot_ines", "pilot_tomo", "Tern_01"])
            .Distinct()
            .ToDictionary(static it => it, static _ => new SpriteEntry(1, 1))
    );

    protected readonly Canvas Canvas;

    protected PopupTest()
    {
        Template.AddComponents(typeof(PLAY_DATA).Assembly);
        Assets.Mount(content);
        // Other tests have templates of their own under these names.
        Template.Clear();
        Sprite.AddSheet(sprites);
        StyleFile.Load("ui/style.xml");
        StyleFile.Load("ui/sprites.xml");
        StyleFile.Load("sprites/places.xml");
        Engine.Screen.Resize(720, 1280);
        Canvas = new Node("canvas").Add<Canvas>();
    }

    public override void Dispose()
    {
        Assets.Unmount(content);
        Template.Clear();
        Sprite.RemoveSheet(sprites);
        base.Dispose();
    }

    protected static PLAY_DATA Data => PLAY_DATA.ins;

    protected T Make<T>(string template)
        where T : Component => Template.Make<T>(template, Canvas);

    /// <summary>Makes a page of the lobby as a part of another screen, so that it leaves the lobby alone.</summary>
    protected T Page<T>(string template)
        where T : UILobbyPopupBase
    {
        var page = Make<T>(template);
        page.Node.SetParent(new Node("frame", Canvas.Node).Add<NotedScreen>().Node);
        page.Init();
        return page;
    }

    protected static void Pass(float seconds)
    {
        for (int frames = (int)(seconds * 64) + 1; frames > 0; frames--)
        {
            // All loads are done before the frame, however busy the machine is.
            Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
            Step();
        }
    }

    /// <summary>The rows of a list, also those out of sight.</summary>
    protected static IEnumerable<T> Rows<T>(UIReuseGrid grid) =>
        Enumerable.Range(0, grid.MaxCellData).Select(it => (T)grid.GetCellData(it));

    /// <summary>The cells in sight, in the order of their rows.</summary>
    protected static List<T> Cells<T>(UIReuseGrid grid)
        where T : UIReuseScrollViewCell =>
        [.. grid.CellListData.Where(static it => it.Index >= 0).OrderBy(static it => it.Index).Cast<T>()];

    /// <summary>The words of those parts that are shown.</summary>
    protected static string ShownWords(params (Node Part, string Says)[] parts) =>
        string.Join(' ', parts.Where(static it => it.Part.IsShown).Select(static it => it.Says));

    static string FindContent()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder!.FullName, "content", "ui")))
            folder = folder.Parent;
        return Path.Combine(folder.FullName, "content");
    }
}
