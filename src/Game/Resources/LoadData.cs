using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The names of all things that a stage shows, so that they can be loaded before the battle begins.</summary>
public sealed class LoadData
{
    public List<string> m_Maps = [];
    public List<string> m_Ships = [];
    public List<string> m_LandObjs = [];

    /// <summary>
    /// The things in a new player's first flight. The packer reads the same file, to tell which packages are downloaded first.
    /// </summary>
    public static LoadData FirstFlight() =>
        Json.TryRead(Assets.ReadText("csv/tutorialstage.json"), out LoadData first) ? first : new();
}
