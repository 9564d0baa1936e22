using Vimra.Game;

namespace Vimra.Server;

/// <summary>A guild. It is stored in its master's account, and the accounts of all members name that one.</summary>
sealed class Guild
{
    /// <summary>The guild as players see it. Its <c>GuildID</c> is the id of the master's account.</summary>
    public P_GuildData Data = new();

    /// <summary>The row of a guild that the game's own pilots have founded; 0 for guilds of players.</summary>
    public int House;

    /// <summary>The row of such a guild's notice; 0 once a member has written another one.</summary>
    public int HouseNotice;

    /// <summary>The members, by user id.</summary>
    public OrderedDictionary<string, GuildMember> Members = [];

    /// <summary>The ids of players who ask to join.</summary>
    public List<string> Requests = [];
    public List<P_GdChatData> Chat = [];

    /// <summary>The items that members ask for, by the members' ids.</summary>
    public OrderedDictionary<string, GuildWish> Wishes = [];

    /// <summary>Adds experience, and updates the guild's level.</summary>
    public void AddExperience(int experience)
    {
        Data.Exp += experience;
        int left = Data.Exp;
        Data.Lev = 1;
        foreach (var level in Tables.dataGuildLevel.m_Dic.Values)
        {
            Data.Lev = level.GuildLevel;
            Data.MaxMembCnt = level.GuildMemberCount;
            if ((left -= level.GuildExp) < 0)
                break;
        }
    }

    /// <summary>Credits experience to the guild, and contribution points to the member.</summary>
    public void Credit(GuildMember member, int experience, int contribution)
    {
        AddExperience(experience);
        member.Contrib += contribution;
    }
}

sealed class GuildMember
{
    public GuildMemberType Grade = GuildMemberType.Pawn;

    /// <summary>Contribution points of all time.</summary>
    public int Contrib;

    /// <summary>The time until which a new member can't be sent away.</summary>
    public DateTime JoinTime;
    public int QuestPoints;

    /// <summary>The member's progress in the guild's quests.</summary>
    public OrderedDictionary<string, P_GuildQuest> Quests = [];

    /// <summary>The guild's quest rewards that the member has taken.</summary>
    public HashSet<int> Rewarded = [];

    /// <summary>The time from which the member may ask for an item again.</summary>
    public DateTime WishAgain;

    /// <summary>News about the membership that the member hasn't been told yet.</summary>
    public GuildUser_State News = GuildUser_State.In;
}

sealed partial class Account
{
    /// <summary>The guild that the player leads; null for all others.</summary>
    public Guild? Guild;

    /// <summary>The id of the master of the player's guild; empty without a guild.</summary>
    public string GuildMaster = "";

    /// <summary>The time until which the player can't join a guild.</summary>
    public DateTime GuildBan;

    /// <summary>The quest rewards taken in the last guild.</summary>
    public HashSet<int> GuildGifts = [];

    /// <summary>The time until which these rewards also count as taken in the next guild.</summary>
    public DateTime GuildGiftsAgain;

    /// <summary>The name of the guild that has sent the player away, until the player has been told; else empty.</summary>
    public string KickedFrom = "";

    /// <summary>The player's goods in the guild's shop; null until the player looks at them.</summary>
    public P_SuppliesGroupBase? GuildShop;
}

sealed partial class RequestContext
{
    /// <summary>
    /// The player's guild; null without one. An account that was restored from its spare may name a guild that it has left since.
    /// </summary>
    public Guild? Guild =>
        FindAccount(Account.GuildMaster)?.Guild is { } guild && guild.Members.ContainsKey(Data._id) ? guild : null;

    /// <summary>The player's guild and membership. Refuses players without a guild.</summary>
    public (Guild Guild, GuildMember Me) MyGuild() =>
        Guild is { } guild ? (guild, guild.Members[Data._id]) : throw new Refusal(Result.SE_InvalidGuild);

    /// <summary>Marks the account that holds a guild to be stored. The player's own account is stored in any case.</summary>
    public void KeepGuild(Guild guild)
    {
        if (FindAccount(guild.Data.GuildID) is { } master && master != Account)
            Keep(master);
    }

    /// <summary>Credits something that the player has done to the guild, too.</summary>
    /// <returns>The credited points; 0 without a guild.</returns>
    public (int Exp, int Contribution) ServeGuild(int experience, int contribution)
    {
        if (Guild is not { } guild)
            return default;
        guild.Credit(guild.Members[Data._id], experience, contribution);
        KeepGuild(guild);
        return (experience, contribution);
    }

    /// <summary>Takes a player out of a guild.</summary>
    public void LeaveGuild(Guild guild, Account member)
    {
        if (guild.Members.Remove(member.Data._id, out var left))
        {
            member.GuildGifts = left.Rewarded;
            member.GuildGiftsAgain = guild.Data.GQReset;
            GuildChatAnswers.Tell(this, guild, "SM_GuildNews_Left", member);
        }
        guild.Data.MembCnt = guild.Members.Count;
        member.GuildMaster = "";
        member.Data.GuildName = "";
        member.GuildShop = null;
        GuildShipAnswers.TakeBack(this, member);
        if (member != Account)
            BoardAnswers.AfterGuild(this, member);
    }

    /// <summary>Keeps a player who has left a guild from joining the next one for a while.</summary>
    public void Ban(Account member) =>
        member.GuildBan = Now.AddMinutes(Tables.dataSystem.GetInt("GuildRejoinCoolTime", 1440));

    /// <summary>
    /// Ends the player's guild if its dissolution is due: takes out all members, and the guild out of its master's account.
    /// </summary>
    void EndGuild()
    {
        if (Guild is not { Data.State: GuildState.Destroy } guild || guild.Data.Period > Now)
            return;
        foreach (var member in guild.Members.Keys.Select(FindAccount).OfType<Account>().ToArray())
        {
            member.Guild = null;
            LeaveGuild(guild, member);
        }
    }
}
