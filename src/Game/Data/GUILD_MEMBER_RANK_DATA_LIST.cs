namespace Vimra.Game;

/// <summary>A grade of guild members, and its rights.</summary>
public sealed class GUILD_MEMBER_RANK_DATA
{
    public int Id;
    public SideType Side;

    /// <summary>1 for the master; a member's grade + 1.</summary>
    public int Rank;
    public bool Is_GuildMaster;

    /// <summary>Whether the grade may change the grades of others and exclude them.</summary>
    public bool Is_Manage;

    /// <summary>Whether the grade sees and answers the players who ask to join.</summary>
    public bool Is_RequestMsg;

    /// <summary>Whether the grade may change the guild's settings.</summary>
    public bool Is_Option;

    /// <summary>Whether the master may hand the guild over to this grade.</summary>
    public bool Is_GmDelegate;

    /// <summary>Whether the grade may call off the closing of the guild.</summary>
    public bool Is_Disperse;

    /// <summary>Not read by the game.</summary>
    [Column("Is_Withdrawal")]
    public bool Is_Leave;
    public string Icon = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strGuildMemberRank"/>.</summary>
    [Column("String")]
    public int StringId;
}

/// <summary>The grades of guild members on both sides.</summary>
public sealed class GUILD_MEMBER_RANK_DATA_LIST : DataClassParent
{
    public OrderedDictionary<SideType, OrderedDictionary<int, GUILD_MEMBER_RANK_DATA>> m_Dic = [];

    /// <summary>The lowest grade that may receive a guild; an empty row when none may.</summary>
    public Dictionary<SideType, GUILD_MEMBER_RANK_DATA> m_MasterEntrust = [];

    protected override void Load()
    {
        m_Dic = [];
        m_MasterEntrust = [];
        var rows = TableReader.Read("GuildMemberRankData", (GUILD_MEMBER_RANK_DATA row) => (row.Side, row.Rank)).Values;
        foreach (var row in rows)
            m_Dic.GetOrAdd(row.Side).Add(row.Rank, row);
        foreach (var (side, ranks) in m_Dic)
            m_MasterEntrust.Add(side, ranks.Values.Where(row => row.Is_GmDelegate).MaxBy(row => row.Rank) ?? new());
    }
}

public partial class PLAY_DATA
{
    [Table(56)]
    public GUILD_MEMBER_RANK_DATA_LIST dataGuildMemeberRank = new();
}
