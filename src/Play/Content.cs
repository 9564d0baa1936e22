using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Play;

/// <summary>Finds the game's content and opens its first scene.</summary>
static class Content
{
    /// <summary>What the built-in server hands out.</summary>
    public static string Packages => Path.Combine(FindHome(), "artifacts", "content", "packages");

    /// <summary>Mounts the sources and what the packer has made of them.</summary>
    public static void Open()
    {
        Template.AddComponents(typeof(ButtonObject).Assembly);
        string home = FindHome();
        Assets.Mount(new FolderStore(Path.Combine(home, "content")));
        Assets.Mount(new FolderStore(Path.Combine(home, "artifacts", "content")));
        Scenes.Source = new SceneFiles();
        foreach (string sheet in Assets.NamesBelow("sprites/").Where(it => it.EndsWith(".sheet")))
            if (Assets.LoadNow<SpriteSheet>(sheet) is { } sprites)
                Sprite.AddSheet(sprites);
        StyleFile.Load("ui/style.xml");
        StyleFile.Load("ui/sprites.xml");
        Color.AccentNow = Values.FindColor("solace") ?? Color.White;
    }

    public static void Start(string? screen)
    {
        if (screen is null)
        {
            Scenes.Open(PLAY_DATA.SCENE_LOADING);
            return;
        }
        SampleAccount.Open(Environment.GetEnvironmentVariable("VIMRA_SHIP") ?? "91");
        if (Assets.Has($"scenes/{screen}.xml"))
        {
            Scenes.Open(screen);
            return;
        }
        var canvas = new Node("canvas").Add<Canvas>();
        canvas.Node.Add<UIModelThumbs>().Init();
        Samples.Fill(Template.Make(screen, canvas));
    }

    static string FindHome()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "content", "ui")))
                return folder.FullName;
        throw new DirectoryNotFoundException("The game's content is missing.");
    }
}
