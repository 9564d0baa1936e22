namespace Vimra.Game;

/// <summary>What a stage shows, by name, so that all of it can be loaded before the battle begins.</summary>
public sealed class LoadData
{
    public List<string> m_Maps = [];
    public List<string> m_Ships = [];
    public List<string> m_LandObjs = [];
}
