namespace Vimra.Game;

public static partial class ShipsPrefabs
{
    /// <summary>Builds a ship of the squad from a model that is loaded; nothing without one.</summary>
    /// <param name="valueID">An own ship; 0 for none.</param>
    [ToBuild]
    public static Player? SetPlayer(string value, int valueID, bool isdecal) => default;

    /// <summary>Builds a wingman.</summary>
    [ToBuild]
    public static PlayerSquad? SetPlayerSquad(string value, int valueID, bool isdecal) => default;

    /// <summary>Builds a ship that comes to help.</summary>
    [ToBuild]
    public static SummonPlayer? SetSummonPlayer(string value, int valueID, bool isFriend) => default;
}
