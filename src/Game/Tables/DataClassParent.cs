namespace Vimra.Game;

/// <summary>
/// A table of game data. It is read once: what it holds then never changes, and whoever needs another value copies the row.
/// </summary>
public abstract class DataClassParent
{
    /// <summary>The table has been read. One whose text was missing is tried again: it may come with a later package.</summary>
    public bool m_IsInit { get; private set; }

    public void Init()
    {
        if (!m_IsInit)
            Reload();
    }

    /// <summary>Reads the table anew, for editors that have written its text.</summary>
    public void Reload()
    {
        int missing = TableText.Missing;
        Load();
        m_IsInit = TableText.Missing == missing;
    }

    /// <summary>Runs the loading without any text.</summary>
    internal void Rehearse()
    {
        TableText.IsRehearsal = true;
        try
        {
            Load();
        }
        catch (Exception)
        {
            // Some look for rows of other tables, and there are none yet.
        }
        finally
        {
            TableText.IsRehearsal = false;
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

    /// <summary>The first battle of a new player needs it, which begins while the rest is still coming.</summary>
    public bool InFirstRun { get; init; }
}
