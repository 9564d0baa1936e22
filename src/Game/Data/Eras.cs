namespace Vimra.Game;

/// <summary>The eras of ships, stages and licences, as tables and accounts number them. 0 stands for none, or for all.</summary>
public static class Eras
{
    /// <summary>The early era, "First Light" to players.</summary>
    public const int Classic = 1;

    /// <summary>The late era, "Afterglow" to players.</summary>
    public const int Sequel = 2;

    /// <summary>An era of which the game has neither ships nor stages at present.</summary>
    public const int Prequel = 3;
}
