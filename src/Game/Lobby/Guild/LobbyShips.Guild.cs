namespace Vimra.Game;

public sealed partial class LobbyShips
{
    /// <summary>The ships that members of the guild lend, around the player's own.</summary>
    public LobbyShipGuild guild;
}
