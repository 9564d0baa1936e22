using Vimra.Engine;
using Vimra.Game;
using Vimra.Server;

namespace Vimra.Play;

/// <summary>Finds the game's content and opens its first scene.</summary>
static class Content
{
    /// <summary>The folder with the packages that the built-in server hands out.</summary>
    public static string Packages =>
        folders.Select(static it => Path.Combine(FindHome(), it, "packages")).FirstOrDefault(Directory.Exists)
        ?? throw new DirectoryNotFoundException(
            "A part of the game's content is missing: run \"dotnet build src/Play\", or unpack the whole game anew."
        );

    /// <summary>
    /// Mounts the sources and what the packer has made of them: all for a single screen, and for the game only what comes with
    /// the program, as it downloads the rest.
    /// </summary>
    public static void Open(bool isWhole = true)
    {
        Template.AddComponents(typeof(ButtonObject).Assembly);
        string home = FindHome();
        foreach (string folder in folders)
        {
            var files = new FolderStore(Path.Combine(home, folder));
            Assets.Mount(isWhole ? files : new PartStore(files, BuiltIn.Holds));
        }
        Scenes.Source = new SceneFiles();
        ResourceManager.OpenSheets();
        StyleFile.Load("ui/style.xml");
        StyleFile.Load("ui/sprites.xml");
    }

    /// <summary>Whether the game runs from its sources. A published game has its tables only in packages.</summary>
    public static bool IsOfProject => Directory.Exists(Path.Combine(FindHome(), Packed));

    /// <summary>Has the stage editor save its tables into the project, if the game runs from its sources.</summary>
    public static void KeepTables()
    {
        if (IsOfProject)
            EditorFiles.Folder = Path.Combine(FindHome(), Sources, "tables");
    }

    /// <summary>Opens the first scene of the game, or one screen alone.</summary>
    /// <param name="server">The built-in server, which answers single screens; null if the player has named another one.</param>
    public static void Start(string? screen, LocalServer? server = null)
    {
        if (screen is null)
            Scenes.Open(PLAY_DATA.SCENE_LOADING);
        else
            SingleScreen.Open(screen, server);
    }

    // What people write, and what the packer makes. A published game has everything in the first folder.
    const string Sources = "content";
    const string Packed = "artifacts/content";

    static readonly string[] folders = [Sources, Packed];

    /// <summary>The folder of the project, or that of a published game. The program lies in it, or further down.</summary>
    static string FindHome()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, Sources, "ui")))
                return folder.FullName;
        // The translations are missing as well, so this is told in each language.
        throw new DirectoryNotFoundException(
            """
            The game's content is missing. If its folder is packed, unpack all of it and open the game there.
            게임 파일이 없습니다. 압축된 폴더라면 모두 푼 뒤 그 안에서 게임을 여세요.
            ゲームのファイルがありません。圧縮されたフォルダーなら、すべて展開してから開いてください。
            """
        );
    }
}
