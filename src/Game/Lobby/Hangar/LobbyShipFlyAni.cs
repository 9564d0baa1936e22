using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Receives the events of the clips that lift a ship off and land it.</summary>
public sealed class LobbyShipFlyAni : Component
{
    /// <summary>Plays an animation of the ship's wings or legs.</summary>
    [ClipEvent]
    public void SetEventPlayString(string value) => GetAbove<ShipModel>().OrNull()?.PlayBody(value);

    /// <summary>Sets the engines' strength. The value holds the strength and the seconds to reach it, joined by '_'.</summary>
    [ClipEvent]
    public void SetEmmision(string value)
    {
        var parts = value.Split('_');
        Lobby.OrNull()?.SetBooter(Utility.ToNumber(parts[0]), parts.Length > 1 ? Utility.ToNumber(parts[1]) : 0);
    }

    static LobbyShips? Lobby => LobbyManager.ins.OrNull()?.lobbyShips;
}
