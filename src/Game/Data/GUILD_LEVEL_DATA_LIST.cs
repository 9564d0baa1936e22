namespace Vimra.Game;

/// <summary>A level of guilds.</summary>
public sealed class GUILD_LEVEL_DATA
{
    public int GuildLevel;

    /// <summary>Experience that this level takes.</summary>
    public int GuildExp;

    /// <summary>The highest number of members.</summary>
    public int GuildMemberCount;
}

/// <summary>The levels of guilds.</summary>
public sealed class GUILD_LEVEL_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, GUILD_LEVEL_DATA> m_Dic = [];

    /// <summary>The highest level; null if the table is empty.</summary>
    public GUILD_LEVEL_DATA? m_DataMaxLevel;

    protected override void Load()
    {
        m_Dic = TableReader.Read("GuildLevelData", (GUILD_LEVEL_DATA row) => row.GuildLevel);
        m_DataMaxLevel = m_Dic.Values.MaxBy(row => row.GuildLevel);
    }
}

public partial class PLAY_DATA
{
    [Table(55)]
    public GUILD_LEVEL_DATA_LIST dataGuildLevel = new();
}
