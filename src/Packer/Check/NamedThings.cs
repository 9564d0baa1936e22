using System.Text.RegularExpressions;
using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>
/// The things besides rows that tables name: files, pictures, sounds and paths. <see cref="TableLinks"/> knows them by their kinds,
/// such as "models".
/// </summary>
static class NamedThings
{
    public static bool IsModel(string name) =>
        File.Exists(Path.Combine(ProjectFolder.Content, "models", name + ".model"));

    /// <summary>Whether there is a thing of some name, by its kind.</summary>
    /// <param name="texts">The tables by name.</param>
    public static Dictionary<string, Func<string, bool>> For(IReadOnlyDictionary<string, string> texts)
    {
        var sounds = SoundLibrary
            .Effects.Select(it => it.GameName)
            .Concat(SoundLibrary.Music.Select(it => it.Name))
            .ToHashSet();
        var paths = texts.GetValueOrDefault("MoveData", "").Split('\n').Select(line => line.Split(',')[0]).ToHashSet();
        var shows = ContentCheck
            .FilesBelow("content/shows", "*.xml")
            .SelectMany(static file => Regex.Matches(File.ReadAllText(file), @"(?<=<Clip name="")\w+"))
            .Select(static it => it.Value)
            .ToHashSet();
        // The server has to count what quests ask for.
        var counted = ContentCheck
            .FilesBelow("src/Server", "*.cs")
            .SelectMany(static file => Regex.Matches(File.ReadAllText(file), @"(?<=\bQUEST_DATA_LIST\.CODE\.)\w+"))
            .Select(static it => it.Value)
            .ToHashSet();
        return new()
        {
            ["src/Server"] = counted.Contains,
            ["models"] = IsModel,
            ["sprites/ships.xml"] = name => Sprite.Find("Icon_" + name) is not null,
            ["effects"] = static name => File.Exists(Path.Combine(ProjectFolder.Content, "effects", name + ".xml")),
            // Beams that ships charge sound like "beam_line", and look as their side has them.
            ["bullets"] = static name =>
                name == "beam_line" || File.Exists(Path.Combine(ProjectFolder.Content, "bullets", name + ".xml")),
            // The lobby is a scene of its own.
            ["maps"] = static name =>
                name == "Lobby" || File.Exists(Path.Combine(ProjectFolder.Content, "maps", name + ".xml")),
            ["pictures"] = name => Sprite.Find(name) is not null,
            ["lobbyspaces"] = name => SceneStudio.Places.Contains(name, StringComparer.OrdinalIgnoreCase),
            ["loadingimages"] = name =>
                File.Exists(Path.Combine(ProjectFolder.Content, "pictures", "loadingimages", name + ".xml")),
            ["battlerecord"] = name => PictureCrop.Exists($"pictures/battlerecord/{name}.png"),
            // The list has a part of a picture, and the page of the battle a whole one.
            ["dailybattle"] = name =>
                PictureCrop.Exists($"pictures/dailybattle/{name}.png")
                && File.Exists(Path.Combine(ProjectFolder.Content, "pictures", "lobby_big", $"img_bg_{name}.xml")),
            ["shop"] = name => PictureCrop.Exists($"pictures/shop/{name}"),
            ["images"] = name => PictureCrop.Exists($"packages/images/{name}"),
            // Enemies without a path have -1.
            ["paths"] = id => id == "-1" || paths.Contains(id),
            ["scripts"] = texts.ContainsKey,
            ["sounds"] = sounds.Contains,
            ["shows"] = shows.Contains,
        };
    }
}
