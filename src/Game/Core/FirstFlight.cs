using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The very first battle, which a new player flies while the rest of the game is being downloaded.</summary>
public static class FirstFlight
{
    /// <summary>Whether the battle has been flown to its end on this device.</summary>
    public static bool IsDone
    {
        get => Preferences.GetInt(Key) == Flown;
        set => Preferences.Set(Key, value ? Flown : 0);
    }

    /// <summary>Whether the opening has been shown. A second try begins with the first wave.</summary>
    public static bool HasBegun => Preferences.GetInt(Key) == Begun;

    public static void Begin() => Preferences.Set(Key, Begun);

    const string Key = "FIRST_TUTORIAL_KEY";
    const int Begun = 1;
    const int Flown = -1;
}
