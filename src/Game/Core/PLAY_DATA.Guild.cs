namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>The player's guild, as last sent by the server; null without a guild.</summary>
    public S2C_GuildData? pGuildData;

    /// <summary>The members of the guild; null until the server has been asked for them.</summary>
    public List<GuildMemberData>? pGuildMember;

    /// <summary>The players who ask to join the guild.</summary>
    public List<P_UserSimpleData> pGuildRequest = [];

    /// <summary>The quests that the members do together, by record id.</summary>
    public OrderedDictionary<string, P_GuildQuest> guildQuestList = [];

    /// <summary>The player's rank, which says what is allowed in the guild; null without a guild.</summary>
    public GUILD_MEMBER_RANK_DATA? MyGuildRank => pGuildData is { } mine ? GuildRankOf(mine.Grade) : null;

    /// <summary>The rank for a grade in the player's guild.</summary>
    public GUILD_MEMBER_RANK_DATA? GuildRankOf(GuildMemberType grade) =>
        dataGuildMemeberRank
            .m_Dic.GetValueOrDefault(pGuildData?.GuildData?.SideType ?? SideType.All)
            ?.GetValueOrDefault((int)grade + 1);

    /// <summary>
    /// Stores the guild's data from the server. Members, requests and quests are dropped if it is another guild.
    /// </summary>
    public void SetGuildData(S2C_GuildData? data)
    {
        if (data?.GuildData is null || data.GuildData.Name != pGuildData?.GuildData?.Name)
        {
            pGuildMember = null;
            pGuildRequest = [];
            guildQuestList = [];
        }
        pGuildData = data;
    }
}
