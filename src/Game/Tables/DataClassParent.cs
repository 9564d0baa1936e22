namespace Vimra.Game;

/// <summary>
/// A table of game data. It is read once, and its rows never change afterwards: code that needs other values copies the row.
/// </summary>
public abstract class DataClassParent
{
    /// <summary>
    /// Whether the table has been read. A table whose text was missing is tried again, because it may come with a later package.
    /// </summary>
    public bool m_IsInit { get; private set; }

    public void Init()
    {
        if (!m_IsInit)
            Reload();
    }

    /// <summary>Reads the table anew, for editors that have written its text.</summary>
    public void Reload()
    {
        // Only this table looks for texts while it loads, so any that are missing are its own.
        int missing = TableText.Missing;
        Load();
        m_IsInit = TableText.Missing == missing;
    }

    /// <summary>Runs the loading without any text.</summary>
    internal void WarmUp()
    {
        TableText.IsWarmUp = true;
        try
        {
            Load();
        }
        catch (Exception)
        {
            // Some tables look for rows of other tables, which are still empty.
        }
        finally
        {
            TableText.IsWarmUp = false;
        }
    }

    /// <summary>Fills the table from its texts, from scratch.</summary>
    protected abstract void Load();
}

/// <summary>
/// Marks a table of the registry and its place in the order of loading: later tables may look into earlier ones.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TableAttribute(int order) : Attribute
{
    public int Order { get; } = order;

    /// <summary>
    /// Whether the first battle of a new player needs the table. That battle begins while the others are still being loaded.
    /// </summary>
    public bool InFirstRun { get; init; }
}
