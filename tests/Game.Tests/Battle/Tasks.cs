namespace Vimra.Game.Tests;

/// <summary>Rows of the table of tasks that clear a stage.</summary>
static class Tasks
{
    /// <summary>Asks for <see cref="KillsToClear"/> kills.</summary>
    public const int ClearTheWay = 1;
    public const int KillsToClear = 12;

    /// <summary>Leads to the enemy <see cref="Buoy"/> in <see cref="SecondsToBuoy"/>.</summary>
    public const int ReachTheFarBuoy = 2;
    public const int SecondsToBuoy = 40;
    public const int Buoy = 9011;

    /// <summary>Leads to a buoy in two minutes.</summary>
    public const int BehindLowtown = 11;

    /// <summary>Asks for five shots of one kind that miss the lead.</summary>
    public const int LetTheirLinesMiss = 15;
}
