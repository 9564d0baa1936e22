namespace Vimra.Game.Tests;

/// <summary>Rows of the table of maps.</summary>
static class Places
{
    public const int Saltglass = 12;

    /// <summary>A place for epic flights, which bring their own road.</summary>
    public const int Bridge = 21;

    /// <summary>The inside of a clockwork, where a pendulum swings through the way.</summary>
    public const int Clock = 34;

    /// <summary>A road that ends beside a train, where the last waves come.</summary>
    public const int Convoy = 35;
}
