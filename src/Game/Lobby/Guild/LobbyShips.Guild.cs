namespace Vimra.Game;

public sealed partial class LobbyShips
{
    /// <summary>The ships that members of a guild lend, around the player's own.</summary>
    public LobbyShipGuild guild;
}
