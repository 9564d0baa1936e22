using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Gives a screen that is shown alone the colour of a side. In a scene, the screen's view of a ship or a place shows what the
/// scene's camera sees.
/// </summary>
public sealed class ShowSide : Component
{
    public CameraView? view;

    /// <summary>"solace" or "vigil".</summary>
    public string side = "solace";

    protected override void OnStarted()
    {
        Color.AccentNow = Color.Named(side);
        if (view != null)
            view.Source = Scenes.FindAnywhere<Camera>();
    }
}
