using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A place for one ship in a scene of the lobby.</summary>
public sealed class LobbyShipObject : Component
{
    public Node obj = null!;
    public Node tran = null!;

    /// <summary>What the ship stands under.</summary>
    public Node tranAni = null!;
    public ShipModel? model;
}
