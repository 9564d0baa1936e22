using System.Xml.Linq;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>
/// Takes large pictures of small scenes with the game's own drawing, such as those that are shown while the game loads. It opens
/// when the first one is wanted.
/// </summary>
public sealed class SceneStudio : IDisposable
{
    /// <summary>
    /// The scenes: each gives a picture of the same name. First come places, which have most in them and planets of their own;
    /// most others share one.
    /// </summary>
    public static IEnumerable<string> Files => ScenesIn("lobbyspaces").Concat(ScenesIn("pictures"));

    /// <summary>
    /// The names of the places that the lobby's screens show behind them. Pictures of them are parts of many others.
    /// </summary>
    public static IEnumerable<string> Places =>
        ScenesIn("lobbyspaces").Select(it => Path.GetFileNameWithoutExtension(it));

    public static string NameOf(string file) =>
        Path.ChangeExtension(Path.GetRelativePath(ProjectFolder.Content, file), ".png")
            .Replace('\\', '/')
            .Replace("lobbyspaces/", "pictures/places/");

    /// <summary>The scene itself with all files that it names, and those that they name.</summary>
    public static IEnumerable<string> SourcesOf(string file)
    {
        var found = new HashSet<string>();
        Follow(file);
        return found;

        void Follow(string path)
        {
            if (!found.Add(path) || !path.EndsWith(".xml"))
                return;
            foreach (var attribute in XDocument.Load(path).Descendants().Attributes())
            {
                string name = attribute.Value.Split(':')[0];
                if (!name.Contains('/') || !Assets.IsPlain(name))
                    continue;
                foreach (string named in (string[])[name, name + ".xml"])
                    if (File.Exists(Path.Combine(ProjectFolder.Content, named)))
                        Follow(Path.Combine(ProjectFolder.Content, named));
            }
        }
    }

    /// <summary>Takes the picture of a scene as a PNG file.</summary>
    /// <returns>The shaders that have drawn it.</returns>
    public string[] Take(string file, string to)
    {
        window ??= Open();
        World.Reset();
        Gpu.TakeShaders();
        // Smoke and sparks look different each time, but a picture that players download must not.
        Dice.Seed = 1;
        var scene = Template.Make(Path.GetRelativePath(ProjectFolder.Content, file).Replace('\\', '/'));
        for (int i = 0; i <= Frames; i++)
        {
            Loading.Finish(file);
            // Things that drift and burn need their time; only the last frame is looked at.
            Gpu.IsDrawing = i == Frames;
            World.Step(1 / 60f);
        }
        Screenshot.Save(to);
        World.Destroy(scene);
        return [.. Gpu.TakeShaders().Select(static it => Path.Combine(ProjectFolder.Content, "shaders", it))];
    }

    public void Dispose()
    {
        if (window is null)
            return;
        World.Reset();
        Assets.Unmount(content);
        window.Dispose();
    }

    const int Frames = 180;

    // As high as most screens.
    const int Width = 1080;
    const int Height = 1920;

    readonly FolderStore content = new(ProjectFolder.Content);
    Window? window;

    static IEnumerable<string> ScenesIn(string folder) =>
        Directory.EnumerateFiles(Path.Combine(ProjectFolder.Content, folder), "*.xml", SearchOption.AllDirectories);

    Window Open()
    {
        Template.AddComponents(typeof(PLAY_DATA).Assembly);
        Assets.Mount(content);
        // Most scenes share one planet, and painting it takes longer than all else.
        Space.KeepsPlanets = true;
        Gpu.IsSeldomSeen = true;
        return new Window("Vimra", Width, Height, offscreen: true, keepsSize: true);
    }
}
