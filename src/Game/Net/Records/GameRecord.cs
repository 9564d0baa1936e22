namespace Vimra.Game;

/// <summary>
/// The figures in a player's profile that the server counts. The values are indices in <see cref="P_UserBase.GameRecordList"/>.
/// </summary>
public enum GameRecord
{
    /// <summary>Errands on which ships were sent.</summary>
    Scouts,

    /// <summary>Destroyed enemies.</summary>
    Destroyed = 2,

    /// <summary>Seconds spent in battle.</summary>
    Seconds,

    /// <summary>Spent fuel.</summary>
    Fuel,

    /// <summary>Spent crystals.</summary>
    Crystals,

    /// <summary>Spent credits.</summary>
    Credits,

    /// <summary>The best place in a season of the league on the light side; 0 for none.</summary>
    LightRank = 8,

    /// <summary>The best place in a season of the league on the dark side; 0 for none.</summary>
    DarkRank,
}
