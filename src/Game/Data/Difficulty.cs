namespace Vimra.Game;

/// <summary>The difficulties of stages and chapters, as tables and accounts number them.</summary>
public static class Difficulty
{
    public const int Normal = 1;
    public const int Hard = 2;
    public const int Extreme = 3;
}
