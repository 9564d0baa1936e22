using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A large card of a ship.</summary>
public sealed class UILobbyShipCard : Component
{
    public Node obj;
    public Rect rect;
    public UIObjectTxt objLv;

    /// <param name="value">The ship's id.</param>
    [ToBuild]
    public void SetData(int value, bool isOwn) { }
}
