using Vimra.Game;

namespace Vimra.Server;

/// <summary>A guild. Its master's account keeps it, and those of the others name that account.</summary>
sealed class Guild
{
    public P_GuildData Data = new();

    /// <summary>The row of a guild that pilots of the house have founded; 0 for those of players.</summary>
    public int House;

    /// <summary>The row of what they say of it; 0 once a member has written something else.</summary>
    public int HouseNotice;

    /// <summary>By user id.</summary>
    public OrderedDictionary<string, GuildMember> Members = [];

    /// <summary>Who asks to join.</summary>
    public List<string> Requests = [];
    public List<P_GdChatData> Chat = [];

    /// <summary>What members ask for, by their ids.</summary>
    public OrderedDictionary<string, GuildWish> Wishes = [];

    /// <summary>Experience lifts the guild.</summary>
    public void Grow(int experience)
    {
        Data.Exp += experience;
        int left = Data.Exp;
        Data.Lev = 1;
        foreach (var level in Tables.dataGuildLevel.m_Dic.Values)
        {
            (Data.Lev, Data.MaxMembCnt) = (level.GuildLevel, level.GuildMemberCount);
            if ((left -= level.GuildExp) < 0)
                break;
        }
    }

    /// <summary>What a member does for the guild lifts both.</summary>
    public void Credit(GuildMember member, int experience, int contribution)
    {
        Grow(experience);
        member.Contrib += contribution;
    }
}

sealed class GuildMember
{
    public GuildMemberType Grade = GuildMemberType.Pawn;

    /// <summary>Contribution points of all time.</summary>
    public int Contrib;

    /// <summary>Until when the member can't be sent away: they have only just joined.</summary>
    public DateTime JoinTime;
    public int QuestPoints;

    /// <summary>How far the member is with what the guild does together.</summary>
    public OrderedDictionary<string, P_GuildQuest> Quests = [];

    /// <summary>The guild's quest rewards that the member has taken.</summary>
    public HashSet<int> Rewarded = [];

    /// <summary>When the member may ask for an item again.</summary>
    public DateTime WishAgain;

    /// <summary>What the member hasn't been told yet.</summary>
    public GuildUser_State News = GuildUser_State.In;
}

sealed partial class Account
{
    /// <summary>The guild, in its master's account.</summary>
    public Guild? Guild;

    /// <summary>Whose guild the player belongs to; empty for none.</summary>
    public string GuildMaster = "";

    /// <summary>Until when no guild takes the player.</summary>
    public DateTime GuildBan;

    /// <summary>What the player has taken of the last guild's quest rewards, and until when that counts in the next one too.</summary>
    public HashSet<int> GuildGifts = [];
    public DateTime GuildGiftsAgain;

    /// <summary>The guild that has sent the player away, until he has been told; empty for none.</summary>
    public string KickedFrom = "";
    public P_SuppliesGroupBase? GuildShop;
}

sealed partial class Visit
{
    /// <summary>The player's guild; null without one.</summary>
    public Guild? Guild
    {
        get
        {
            if (FindAccount(Account.GuildMaster)?.Guild is not { } guild)
                return null;
            if (guild.Data.State == GuildState.Destroy && guild.Data.Period <= Now)
                Dissolve(guild);
            // An account that was restored from its spare may name a guild that it has left since.
            return guild.Members.ContainsKey(Data._id) ? guild : null;
        }
    }

    /// <summary>The guild and the player's place in it. Refuses those who have none.</summary>
    public (Guild, GuildMember) MyGuild() =>
        Guild is { } guild ? (guild, guild.Members[Data._id]) : throw new Refusal(Result.SE_InvalidGuild);

    /// <summary>Stores the guild, whoever keeps it.</summary>
    public void KeepGuild()
    {
        if (FindAccount(Account.GuildMaster) is { } master && master != Account)
            Keep(master);
    }

    /// <summary>What a player does can help the guild too.</summary>
    /// <returns>What it has earned; nothing without a guild.</returns>
    public (int Exp, int Contribution) ServeGuild(int experience, int contribution)
    {
        if (Guild is not { } guild)
            return default;
        guild.Credit(guild.Members[Data._id], experience, contribution);
        KeepGuild();
        return (experience, contribution);
    }

    /// <summary>Takes a player out of a guild.</summary>
    public void Part(Guild guild, Account member)
    {
        if (guild.Members.Remove(member.Data._id, out var left))
            (member.GuildGifts, member.GuildGiftsAgain) = (left.Rewarded, guild.Data.GQReset);
        guild.Data.MembCnt = guild.Members.Count;
        (member.GuildMaster, member.Data.GuildName, member.GuildShop) = ("", "", null);
        GuildShipAnswers.TakeBack(this, member);
        if (member != Account)
            Keep(member);
    }

    /// <summary>Whoever leaves a guild needs some time before the next one.</summary>
    public void Ban(Account member) => member.GuildBan = Now.AddMinutes(Value("GuildRejoinCoolTime", 1440));

    void Dissolve(Guild guild)
    {
        foreach (var member in guild.Members.Keys.Select(FindAccount).OfType<Account>().ToArray())
        {
            member.Guild = null;
            Part(guild, member);
        }
    }
}
