namespace Vimra.Game;

/// <summary>A wingman.</summary>
public sealed class PlayerSquad : Player;
