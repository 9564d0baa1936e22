using System.Text;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>
/// Joins all content that doesn't come with the program into packages, and writes the list that clients compare with theirs.
/// </summary>
/// <param name="makers">The sources that tell how packages are made.</param>
sealed class PackageFolder(PackedFolder output, string[] makers)
{
    // The folder of the server that holds the packages, with one for each platform in it.
    const string Folder = "game";

    /// <summary>Writes the packages, the list of what each needs, and the lists of all and of those for the first battle.</summary>
    public void Make()
    {
        var files = FilesFor(output);
        var needs = new PackageNeeds(files);
        string list = ResourceManager.PathOf(ResourceManager.JSONANDCVS_BASE_PATH, "bundledependencies.json");
        output.Make(list, [.. files.Values.Where(IsTemplate), .. makers], needs.Write);
        files[list] = output.PathOf(list);
        string[] packages = MakePackages(files);
        MakeList("androidjson.json", packages);
        var first = PackagesOfFirstBattle(needs);
        MakeList("TutorialAndroidjson.json", [.. packages.Where(it => IsInEveryBattle(it) || first.Contains(it))]);
    }

    /// <summary>Joins files to packages, and returns the names of these.</summary>
    string[] MakePackages(Dictionary<string, string> files)
    {
        var packages = files.GroupBy(static it => ResourceManager.BundleOf(it.Key)).ToArray();
        Parallel.ForEach(
            // The largest takes longest, so it begins first.
            packages.OrderByDescending(static it => it.Sum(static file => new FileInfo(file.Value).Length)),
            package =>
                output.Make(
                    PathOf(package.Key),
                    [.. package.Select(static it => it.Value), .. makers],
                    () =>
                        PackageFile.Write(package.ToDictionary(static it => it.Key, static it => Files.Read(it.Value)))
                )
        );
        return [.. packages.Select(static it => it.Key).Order(StringComparer.Ordinal)];
    }

    /// <summary>Writes a list of packages with their versions and sizes.</summary>
    void MakeList(string name, string[] packages) =>
        output.Make(
            $"packages/{name}",
            [.. packages.Select(it => output.PathOf(PathOf(it))), .. makers],
            () =>
                Encoding.UTF8.GetBytes(
                    Json.Write(packages.Select(it => Describe(it, output.PathOf(PathOf(it)))).ToArray())
                )
        );

    static bool IsInEveryBattle(string package) =>
        package.Contains(AssetBundleRef.Permanent) || inEveryBattle.Any(package.StartsWith);

    // Packages that skills may need on every stage.
    static readonly string[] inEveryBattle =
    [
        .. new[]
        {
            ResourceManager.PLAYEFFECT_BASE_BUNDLE_PATH,
            ResourceManager.PLAYBULLET_BASE_BUNDLE_PATH,
            ResourceManager.PLAY_SETUP_OBJECT_MODEL_BASE_BUNDLE_PATH,
            ResourceManager.PLAY_SETUP_OBJECT_BULLET_BASE_BUNDLE_PATH,
        }.Select(static it => it.Split("??")[0]),
    ];

    /// <summary>The packages of a new player's first battle, which begins before the others are there.</summary>
    static HashSet<string> PackagesOfFirstBattle(PackageNeeds needs)
    {
        string stage = Path.Combine(ProjectFolder.Content, "csv", "tutorialstage.json");
        var shown = File.Exists(stage) ? Json.Read<LoadData>(File.ReadAllText(stage)) : new LoadData();
        string[] packages =
        [
            .. new[] { "08_FIRST_TUTORIAL", PLAY_DATA.SCENE_PLAY }.Select(it =>
                ResourceManager.BundleOf(ResourceManager.SCENEMODEL_BASE_BUNDLE_PATH, it)
            ),
            .. shown.m_Maps.Select(it => ResourceManager.BundleOf(ResourceManager.MAPMODEL_BASE_BUNDLE_PATH, it)),
            .. shown.m_Ships.Select(it => ResourceManager.BundleOf(ResourceManager.SHIPMODEL_BASE_BUNDLE_PATH, it)),
            .. shown.m_LandObjs.Select(it => ResourceManager.BundleOf(ResourceManager.LENDOBJ_BASE_BUNDLE_PATH, it)),
        ];
        // Players who skip the battle come to its end at once.
        return [.. packages, .. packages.SelectMany(needs.NeedsOf), .. needs.PackagesOf("scenes/CutFirstFlightEnd")];
    }

    static string PathOf(string package) => $"packages/{Folder}/{Utility.GetPlatformName()}/{package}";

    static BundleData Describe(string name, string path) =>
        new()
        {
            m_BundleName = name,
            m_Folder = Folder,
            m_Version = PackageFile.VersionOf(path),
            m_FileSize = new FileInfo(path).Length,
        };

    /// <summary>
    /// The files by the names under which the game asks for them, in the order of these. Converted files replace their sources.
    /// </summary>
    static Dictionary<string, string> FilesFor(PackedFolder converted)
    {
        var all = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (string file in Directory.EnumerateFiles(ProjectFolder.Content, "*", SearchOption.AllDirectories))
            all[Path.GetRelativePath(ProjectFolder.Content, file).Replace('\\', '/')] = file;
        foreach (string name in converted.Names)
            all[name] = converted.PathOf(name);
        // Folders list their files in another order on each machine.
        return all.Where(it => it.Key.Contains('/') && !IsSource(it.Key) && !BuiltIn.Holds(it.Key))
            .OrderBy(static it => it.Key, StringComparer.Ordinal)
            .ToDictionary();
    }

    static bool IsTemplate(string file) => file.EndsWith(".xml");

    static bool IsSource(string name) =>
        name.EndsWith(".svg")
        || name == "models/stamps.txt"
        || IsOnlyCut(name)
        || name.StartsWith("pages/")
        || name.StartsWith("packages/")
        || name.StartsWith("pictures/") && name.EndsWith(".xml");

    /// <summary>
    /// Whether players see only parts of a picture: cards, rows and posters, which lie in sheets or in files of their own.
    /// </summary>
    static bool IsOnlyCut(string name) =>
        name == "pictures/worlds.png"
        || name.StartsWith("pictures/shop/") && name.EndsWith(".png")
        || ((string[])["collection", "events", "operations", "places", "rankings", "supplies"]).Any(it =>
            name.StartsWith($"pictures/{it}/")
        );
}
