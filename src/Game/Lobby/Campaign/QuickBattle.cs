using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Sends ships without the player, to a stage that has given all its stars.</summary>
public sealed class QuickBattle : Component
{
    public Image icon;
    public Text txt;

    public void SetData(bool hasAllStars, bool isClosed)
    {
        icon.SpriteName = hasAllStars ? "icon/next" : "icon/lock";
        icon.Color = txt.Color = Color.Named(hasAllStars && !isClosed ? "paper" : "dim");
    }
}
