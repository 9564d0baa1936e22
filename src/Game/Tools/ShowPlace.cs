using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Puts one of the places behind a screen that is shown alone, and a side's colour on it.</summary>
public sealed class ShowPlace : Component
{
    /// <summary>Its file below "lobbyspaces"; without one the screen has a ground of its own.</summary>
    public string place = "";

    /// <summary>"solace" or "vigil".</summary>
    public string side = "solace";

    protected override void OnStarted()
    {
        Color.AccentNow = Color.Named(side);
        if (place.Length > 0)
            Template.Make($"lobbyspaces/{place}");
    }
}
