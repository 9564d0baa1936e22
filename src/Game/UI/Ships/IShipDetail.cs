namespace Vimra.Game;

/// <summary>The popup that describes a ship. Only the lobby has one.</summary>
public interface IShipDetail
{
    void Show(SHIP_DATA ship, bool isOwned);
}
