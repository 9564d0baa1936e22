namespace Vimra.Game.Tests;

/// <summary>Rows of the table of cameras.</summary>
static class Views
{
    public const int BehindShips = 1;

    /// <summary>The view of special skills.</summary>
    public const int CloseBehind = 2;

    /// <summary>The view of bosses.</summary>
    public const int Higher = 3;
    public const int FromAbove = 4;

    /// <summary>From above, while the ships can also fly ahead and back.</summary>
    public const int FromAboveFree = 21;
}
