using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What a stage shows, by name, so that all of it can be loaded before the battle begins.</summary>
public sealed class LoadData
{
    public List<string> m_Maps = [];
    public List<string> m_Ships = [];
    public List<string> m_LandObjs = [];

    /// <summary>The same of a new player's first flight. It comes with the program: its packages are fetched by it.</summary>
    public static LoadData FirstFlight() =>
        Json.TryRead(Assets.ReadText("csv/tutorialstage.json"), out LoadData first) ? first : new();
}
