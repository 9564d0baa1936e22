namespace Vimra.Game.Tests;

/// <summary>Gives tests one table at a time.</summary>
public abstract class TableTest : GameTest
{
    /// <summary>Reads a table from the texts of the test.</summary>
    protected static T Load<T>()
        where T : DataClassParent, new()
    {
        var table = new T();
        table.Init();
        return table;
    }
}
