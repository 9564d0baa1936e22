namespace Vimra.Game;

/// <summary>The figures in a player's profile that the server counts. The values are indices in GameRecordList.</summary>
public enum GameRecord
{
    Scouts,
    Destroyed = 2,

    /// <summary>Seconds spent in battle.</summary>
    Seconds,
    Fuel,
    Crystals,
    Credits,
    LightRank = 8,
    DarkRank,
}
