namespace Vimra.Packer;

/// <summary>Notices in the middle of the picture: rows of WaveString.</summary>
enum Notice
{
    /// <summary>The words before a boss that has none of its own.</summary>
    OtherBoss = 1,
    OldBurr = 2,
    Carillon = 3,
    Atlas = 4,
    Pharos = 5,
    Garland = 6,
    Emperor = 7,
    Selenite = 8,
    Duellist = 11,

    /// <summary>A new player's first flight is won.</summary>
    SkyIsClear = 20,

    /// <summary>The number of the round is added to this one. A pilot announces the first round, so it has no row.</summary>
    Rounds = 100,
}
