namespace Vimra.Game;

/// <summary>A level of a member's contribution to the guild.</summary>
public sealed class GUILD_CONTRIBUTE_DATA
{
    public int ContributeLevel;
    public int ContributeExp;
}

/// <summary>The levels of members' contributions.</summary>
public sealed class GUILD_CONTRIBUTE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, GUILD_CONTRIBUTE_DATA> m_Dic = [];

    /// <summary>The highest level; null if the table is empty.</summary>
    public GUILD_CONTRIBUTE_DATA? m_DataMaxContibu;

    /// <summary>The level for a number of points. Each row has the points that its own level takes.</summary>
    public int LevelOf(int points)
    {
        foreach (var row in m_Dic.Values)
            if ((points -= row.ContributeExp) < 0)
                return row.ContributeLevel;
        return m_DataMaxContibu?.ContributeLevel ?? 0;
    }

    protected override void Load()
    {
        m_Dic = TableReader.Read("GuildContributeData", (GUILD_CONTRIBUTE_DATA row) => row.ContributeLevel);
        m_DataMaxContibu = m_Dic.Values.MaxBy(row => row.ContributeLevel);
    }
}

public partial class PLAY_DATA
{
    [Table(57)]
    public GUILD_CONTRIBUTE_DATA_LIST dataGuildContribute = new();
}
