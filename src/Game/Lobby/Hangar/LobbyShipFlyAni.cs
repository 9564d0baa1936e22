using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Takes the calls of the movement that lifts a ship off and lands it.</summary>
public sealed class LobbyShipFlyAni : Component
{
    [ClipEvent]
    public void SetEventPlayString(string value) => GetAbove<ShipModel>().OrNull()?.PlayBody(value);

    /// <summary>A strength of the engines, and the seconds to come there, joined by '_'.</summary>
    [ClipEvent]
    public void SetEmmision(string value)
    {
        var parts = value.Split('_');
        Lobby.OrNull()?.SetBooter(Utility.ToNumber(parts[0]), parts.Length > 1 ? Utility.ToNumber(parts[1]) : 0);
    }

    static LobbyShips? Lobby => LobbyManager.ins.OrNull()?.lobbyShips;
}
