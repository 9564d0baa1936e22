namespace Vimra.Game;

/// <summary>The files that come with the program itself, so that the first scenes can show before there is any package.</summary>
public static class BuiltIn
{
    public static bool Holds(string name) =>
        beginnings.Any(it => name.StartsWith(it, StringComparison.OrdinalIgnoreCase));

    // Names of files begin like this: folders, and files without their ending.
    static readonly string[] beginnings =
    [
        "csv/",
        "films/",
        // The ships of the film "GameIntro".
        "models/Adze.model",
        "models/Tern.model",
        "pictures/icon/",
        "scenes/00_LOADING",
        "scenes/05_LOADING",
        "scenes/06_DOWN_AND_LOAD",
        "scenes/08_FIRST_TUTORIAL",
        "shaders/",
        // The music until the tables are there, see BGMPlayer.
        "sounds/music-vigil-rest.ogg",
        "sprites/kit",
        "ui/",
    ];
}
