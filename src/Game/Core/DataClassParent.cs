namespace Vimra.Game;

/// <summary>
/// A table of game data. It is read once: what it holds then never changes, and whoever needs another value copies the row.
/// </summary>
public abstract class DataClassParent
{
    /// <summary>The table has been read. A read that failed may be tried again.</summary>
    public bool m_IsInit { get; private set; }

    public void Init()
    {
        if (m_IsInit)
            return;
        Load();
        m_IsInit = true;
    }

    /// <summary>Fills the table from its texts.</summary>
    protected abstract void Load();
}

/// <summary>
/// Marks a table of the registry and its place in the order of loading: later tables may look into earlier ones.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TableAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
