namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>The player's guild as the server last told it; none without one.</summary>
    public S2C_GuildData? pGuildData;

    /// <summary>Its members; none until the server has been asked for them.</summary>
    public List<GuildMemberData>? pGuildMember;

    /// <summary>Who asks to join it.</summary>
    public List<P_UserSimpleData> pGuildRequest = [];

    /// <summary>What its members do together, by record id.</summary>
    public OrderedDictionary<string, P_GuildQuest> guildQuestList = [];

    /// <summary>What the player may do in the guild; none without one.</summary>
    public GUILD_MEMBER_RANK_DATA? MyGuildRank => pGuildData is { } mine ? GuildRankOf(mine.Grade) : null;

    /// <summary>The rank that a grade is in the player's guild.</summary>
    public GUILD_MEMBER_RANK_DATA? GuildRankOf(GuildMemberType grade) =>
        dataGuildMemeberRank
            .m_Dic.GetValueOrDefault(pGuildData?.GuildData?.SideType ?? SideType.All)
            ?.GetValueOrDefault((int)grade + 1);

    /// <summary>Takes what the server tells of the guild. In another one there are other people.</summary>
    public void SetGuildData(S2C_GuildData? data)
    {
        if (data?.GuildData is null || data.GuildData.Name != pGuildData?.GuildData?.Name)
            (pGuildMember, pGuildRequest, guildQuestList) = (null, [], []);
        pGuildData = data;
    }
}
