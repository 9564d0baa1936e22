using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>An empty world in which the game reads the given tables instead of packages. It ends when this is disposed.</summary>
sealed class WorldWithTables : IDisposable
{
    /// <param name="textOf">Returns the text of a table by its name; null if there is none.</param>
    public WorldWithTables(Func<string, string?> textOf)
    {
        World.Reset();
        TableText.Package = textOf;
    }

    public void Dispose()
    {
        TableText.Package = null;
        World.Reset();
    }
}
