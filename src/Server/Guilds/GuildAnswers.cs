/*
 * Answers the players' requests about guilds: each Answer method checks the request, refuses it by
 * throwing a Refusal, or changes the guild and builds the reply. Membership stands in two places,
 * the guild's Members and the account's GuildMaster and GuildName, and RequestContext.Guild only
 * finds a guild if both agree. So members come in through AddMember and go out through
 * RequestContext.LeaveGuild, which change both sides. The guild itself lives in its master's
 * account, so a change has to be followed by KeepGuild, and changes to a third player's account by
 * Keep. Report builds the state that a player sees, and hands out pending news once.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Guilds among the players of this machine: founding, joining, ranks and leaving.</summary>
static class GuildAnswers
{
    public static S2C_GuildData Answer(C2S_GuildData request, RequestContext context) =>
        Report(new S2C_GuildData(), context);

    /// <summary>
    /// Matches any part of the name, ignoring case, so an empty search text lists all guilds up to
    /// the limit. Guilds that wait for their dissolution are left out, as nobody can join them.
    /// </summary>
    public static S2C_GuildList Answer(C2S_GuildList request, RequestContext context) =>
        new()
        {
            GUState = context.Guild is null ? GuildUser_State.None : GuildUser_State.In,
            GuildList =
            [
                .. All(context)
                    .Where(it =>
                        it.Data.State == GuildState.Normal
                        && it.Data.Name.Contains(request.Name, StringComparison.OrdinalIgnoreCase)
                    )
                    .Take(MostListed)
                    .Select(it => DataOf(it, context)),
            ],
        };

    /// <summary>
    /// All checks come before the payment, so a request with a bad name or side costs nothing.
    /// </summary>
    public static S2C_GuildCreate Answer(C2S_GuildCreate request, RequestContext context)
    {
        CheckFree(context);
        // Trimmed first, so that spaces at the ends count neither for the length nor for the
        // search for the same name.
        string name = request.Name.Trim();
        Refusal.Unless(context.Data.Level >= Tables.dataSystem.GetInt("GuildAccountLevel", 10), Result.SE_ShortLevel);
        // RankOf looks up the rights of members by the guild's side, so a guild has to have one of
        // these two.
        Refusal.Unless(request.Side is SideType.LightSide or SideType.DarkSide, Result.SE_PacketError);
        Refusal.Unless(
            name.Length >= Tables.dataSystem.GetInt("GuildNameMinCount", 2)
                && name.Length <= Tables.dataSystem.GetInt("GuildNameMaxCount", 12)
                && !Utility.CheckSpecialStringAfterRemovingSpaces(name),
            Result.SE_InvalidName
        );
        Refusal.Unless(!ProfileAnswers.IsRude(name), Result.SE_BadWordName);
        // Names have to be unique regardless of case, because players join by name and FindByName
        // takes the first match. The name of a guild that is being dissolved stays taken until the
        // guild has ended.
        Refusal.Unless(FindByName(context, name) is null, Result.SE_DuplicatedName);
        var paid = context.Pay(RewardType.Money, Tables.dataSystem.GetInt("GuildMakeCost", 50000));
        Found(context, name, request.Side, request.JoinType);
        context.Count(QUEST_DATA_LIST.CODE.CreateOrJoinGuild);
        // Found has already put the guild into the account, so Report finds it and adds its data
        // to the reply with the payment.
        return Report(new S2C_GuildCreate { Money = paid }, context);
    }

    public static S2C_GuildJoin Answer(C2S_GuildJoin request, RequestContext context)
    {
        CheckFree(context);
        // A guild that is being dissolved gets the same refusal as a name that doesn't exist.
        if (FindByName(context, request.Name) is not { Data.State: GuildState.Normal } guild)
            throw new Refusal(Result.SE_JoinNotExistGuild);
        // Applies to both ways of joining: a full guild doesn't take requests either.
        Refusal.Unless(guild.Members.Count < guild.Data.MaxMembCnt, Result.SE_MaxGuildMember);
        if (guild.Data.JoinType == GuildJoinType.Immediate)
        {
            // The member's News stays at In here, because the player learns of the success from
            // this reply. Only those who are let in later, by Welcome, get news of it.
            AddMember(context, guild, context.Account, GuildMemberType.Pawn);
            GuildChatAnswers.Tell(context, guild, "SM_GuildNews_Joined", context.Account);
            context.Count(QUEST_DATA_LIST.CODE.CreateOrJoinGuild);
        }
        else
        {
            // Only this guild's list is checked, so a player may ask several guilds at once.
            // Requests left over after joining one of them are dropped by ListMembers.
            Refusal.Unless(!guild.Requests.Contains(context.Data._id), Result.SE_AlreadyGuildRequest);
            Refusal.Unless(guild.Requests.Count < Tables.dataSystem.MostGuildRequests, Result.SE_MaxGuildRequestUser);
            guild.Requests.Add(context.Data._id);
        }
        context.KeepGuild(guild);
        return new S2C_GuildJoin { JoinType = guild.Data.JoinType };
    }

    public static S2C_GuildMember Answer(C2S_GuildMember request, RequestContext context) =>
        ListMembers(new S2C_GuildMember(), context, context.MyGuild().Guild);

    public static S2C_GuildMemMange Answer(C2S_GuildMemMange request, RequestContext context)
    {
        var (guild, me) = context.MyGuild();
        // Answering requests and managing members are separate rights. A rank without a row in the
        // table gives null, which isn't true, so it has neither right.
        bool isRequest = request.Type is GuildManageType.OK or GuildManageType.No;
        var rights = RankOf(guild, me);
        Refusal.Unless((isRequest ? rights?.Is_RequestMsg : rights?.Is_Manage) == true, Result.SE_InvalidGuildRank);
        var other = context.FindAccount(request.UserID) ?? throw new Refusal(Result.SE_InvalidGuildMember);
        if (isRequest)
            AnswerRequest(context, guild, other, request.Type == GuildManageType.OK);
        else
            Manage(context, guild, me, other, request);
        // Looks up the account by the guild's present GuildID. After a handover that is already
        // the new master's, so the guild is stored where it now lives.
        context.KeepGuild(guild);
        return ListMembers(new S2C_GuildMemMange(), context, guild);
    }

    public static S2C_GuildMange Answer(C2S_GuildMange request, RequestContext context)
    {
        var (guild, me) = context.MyGuild();
        var data = guild.Data;
        switch (request.Type)
        {
            case GuildManageType.Notice:
                // One right covers both the notice and the way of joining, as the client sends
                // them together.
                Refusal.Unless(RankOf(guild, me)?.Is_Option == true, Result.SE_InvalidGuildRank);
                Refusal.Unless(
                    request.Notice.Length <= Tables.dataSystem.GetInt("GuildInfoMaxCount", 60),
                    Result.SE_InvalidMessage
                );
                // Compared before the new text is stored. If a member only changes the way of
                // joining, the notice is the same, HouseNotice stays, and Report goes on
                // translating it.
                if (request.Notice != data.Notice)
                    guild.HouseNotice = 0;
                data.Notice = request.Notice;
                data.JoinType = request.Join;
                break;
            case GuildManageType.Destroy or GuildManageType.Cancel:
                Refusal.Unless(me.Grade == GuildMemberType.King, Result.SE_NotGuildMaster);
                bool isEnding = request.Type == GuildManageType.Destroy;
                // A master can't dissolve a guild that has other members.
                Refusal.Unless(!isEnding || guild.Members.Count == 1, Result.SE_GuildHasMembers);
                // This only marks the guild. EndGuild takes it apart once Period has passed; until
                // then Cancel can set both fields back. Meanwhile joining and accepting requests
                // are refused, as both need the state Normal.
                data.State = isEnding ? GuildState.Destroy : GuildState.Normal;
                data.Period = isEnding
                    ? context.Now.AddMinutes(Tables.dataSystem.GetInt("GuildBreakupTime", 1440))
                    : default;
                break;
            default:
                throw new Refusal(Result.SE_PacketError);
        }
        context.KeepGuild(guild);
        // The reply is a separate object, made by writing the data as JSON and reading it back as
        // the type of the reply.
        return Copy(data);
    }

    /// <summary>Leaves the guild. Its master has to hand it over first, or to dissolve it.</summary>
    public static S2C_GuildOut Answer(C2S_GuildOut request, RequestContext context)
    {
        // The guild is held in a variable because context.Guild is null after LeaveGuild, while
        // KeepGuild still needs it.
        var (guild, me) = context.MyGuild();
        Refusal.Unless(me.Grade != GuildMemberType.King, Result.SE_DeleteAfterGuildOut);
        context.LeaveGuild(guild, context.Account);
        // Has to come before the reply, which tells the player when the ban ends.
        context.Ban(context.Account);
        context.KeepGuild(guild);
        return new S2C_GuildOut { GUState = GuildUser_State.Out, GUPeriod = context.Account.GuildBan };
    }

    /// <summary>
    /// Takes a deleted account out of its guild. A guild that it led goes to the next in rank, and only ends if nobody else is in
    /// it.
    /// </summary>
    public static void End(RequestContext context)
    {
        // The filter itself removes the request, so only guilds that had one are stored. ToArray
        // finishes the pass over the accounts before any of them is kept.
        foreach (var requested in All(context).Where(it => it.Requests.Remove(context.Data._id)).ToArray())
            context.KeepGuild(requested);
        if (context.Guild is not { } guild)
            return;
        // A smaller Grade is a higher rank, hence the ascending order. Of two members with the
        // same grade and 500 and 300 contribution points, the one with 500 becomes the heir.
        var heir = guild
            .Members.Select(it => (Account: context.FindAccount(it.Key), Member: it.Value))
            .Where(it => it.Account is not null && it.Account != context.Account)
            // Accounts that wait for their own deletion come last.
            .OrderBy(static it => it.Account!.DeletedFrom is not null)
            .ThenBy(static it => it.Member.Grade)
            .ThenByDescending(static it => it.Member.Contrib)
            .FirstOrDefault()
            .Account;
        // Has to happen before LeaveGuild, because Inherit swaps grades with the leaving master
        // and needs that entry in Members.
        if (context.Account.Guild == guild && heir is not null)
            Inherit(context, guild, guild.Members[context.Data._id], heir);
        context.LeaveGuild(guild, context.Account);
        context.KeepGuild(guild);
    }

    /// <summary>Fills in the state of the player's guild.</summary>
    public static T Report<T>(T reply, RequestContext context)
        where T : S2C_GuildData
    {
        // Set before the check for a guild, since the ban matters to players without one.
        reply.GUPeriod = context.Account.GuildBan;
        if (context.Guild is not { } guild)
        {
            if (context.Account.KickedFrom is { Length: > 0 } name)
            {
                // The message to the player names the guild.
                reply.GUState = GuildUser_State.Kick;
                reply.GuildData = new P_GuildData { Name = name };
                // Cleared once reported, so the player is told only once. This is the player's own
                // account, which is stored in any case.
                context.Account.KickedFrom = "";
            }
            return reply;
        }
        var me = guild.Members[context.Data._id];
        // Remembered before News is reset below, as the decision to store the guild at the end
        // depends on it.
        bool isNews = me.News != GuildUser_State.In;
        reply.GUState = me.News;
        me.News = GuildUser_State.In;
        // Comes before the quest marks, points and rewards are read, so that the reply shows them
        // as they are after a reset that was due.
        GuildQuestAnswers.ResetIfDue(guild, context);
        reply.QAlarm = GuildQuestAnswers.HasFinishedQuest(guild, me, context) ? S2C_GuildData.QuestMarks : 0;
        reply.ShopUpdate = GuildShopAnswers.HasNewGoods(context) ? S2C_GuildData.NewGoods : 0;
        // The notice of the game's own guilds comes in the player's language.
        if (guild.HouseNotice > 0)
            guild.Data.Notice = Utility.GetString(guild.HouseNotice, Tables.strGuildTalk);
        reply.GuildData = DataOf(guild, context);
        reply.Grade = me.Grade;
        reply.Contrib = me.Contrib;
        reply.QPoint = me.QuestPoints;
        reply.QRewarded = me.Rewarded;
        reply.WantCool = me.WishAgain;
        reply.ShareShip = context.Account.SharedShip;
        reply.SupStageCool = context.Account.GuildRests;
        reply.SupScoutCool = context.Account.GuildScoutRests;
        // The client asks every few seconds, and mostly there is nothing to store.
        if (isNews)
            context.KeepGuild(guild);
        return reply;
    }

    // The most guilds that a list shows.
    const int MostListed = 30;

    // The time for which new members can't be sent away.
    static readonly TimeSpan protection = TimeSpan.FromHours(1);

    /// <summary>Founds a guild that the player leads.</summary>
    internal static Guild Found(RequestContext context, string name, SideType side, GuildJoinType joinType)
    {
        var guild = new Guild
        {
            Data = new P_GuildData
            {
                GuildID = context.Data._id,
                Name = name,
                JoinType = joinType,
                SideType = side,
                Master = context.Data.Name,
                ShopLev = 1,
                GQReset = GuildQuestAnswers.NextReset(context),
            },
        };
        // Adding nothing still runs through the level table, which sets the first level and the
        // highest number of members. Joining is checked against that number.
        guild.AddExperience(0);
        context.Account.Guild = guild;
        AddMember(context, guild, context.Account, GuildMemberType.King);
        return guild;
    }

    /// <summary>The guild's data with the present name of its master, who may have changed it.</summary>
    static P_GuildData DataOf(Guild guild, RequestContext context)
    {
        // If the master's account can't be found, the last known name stays.
        guild.Data.Master = context.FindAccount(guild.Data.GuildID)?.Data.Name ?? guild.Data.Master;
        return guild.Data;
    }

    /// <summary>
    /// Only a master's account holds a guild, so going through the accounts yields each guild once.
    /// The sequence is lazy and walks through the accounts anew each time it is used.
    /// </summary>
    internal static IEnumerable<Guild> All(RequestContext context) =>
        context.Others().Append(context.Account).Select(static it => it.Guild).OfType<Guild>();

    /// <summary>
    /// A name of null matches no guild.
    /// </summary>
    internal static Guild? FindByName(RequestContext context, string? name) =>
        All(context).FirstOrDefault(it => it.Data.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    static void CheckFree(RequestContext context)
    {
        Refusal.Unless(context.Guild is null, Result.SE_AlreadyGuild);
        // A ban that ends at this very moment no longer counts, and an account that was never
        // banned has the earliest date, which passes.
        Refusal.Unless(context.Account.GuildBan <= context.Now, Result.SE_CoolTime);
    }

    /// <summary>Makes a player a member. A member who comes back soon can't take the same quest rewards again.</summary>
    internal static void AddMember(RequestContext context, Guild guild, Account who, GuildMemberType grade)
    {
        // JoinTime is the end of the protection, not the moment of joining: who joins at 10:00 can
        // be sent away from 11:00. LeaveGuild sets GuildGiftsAgain to the old guild's next quest
        // reset, so earlier rewards count as taken until then. The set is shared with the account,
        // not copied.
        guild.Members[who.Data._id] = new GuildMember
        {
            Grade = grade,
            JoinTime = context.Now + protection,
            Rewarded = who.GuildGiftsAgain > context.Now ? who.GuildGifts : [],
        };
        guild.Data.MembCnt = guild.Members.Count;
        who.GuildMaster = guild.Data.GuildID;
        who.Data.GuildName = guild.Data.Name;
    }

    static void AnswerRequest(RequestContext context, Guild guild, Account other, bool isWelcome)
    {
        // Also refuses if the player hasn't asked to join, so nobody can be pulled into a guild.
        // For a rejection, removing the request is all there is to do.
        Refusal.Unless(guild.Requests.Remove(other.Data._id), Result.SE_InvalidGuildMember);
        if (!isWelcome)
            return;
        Refusal.Unless(guild.Data.State == GuildState.Normal, Result.SE_InvalidGuild);
        Refusal.Unless(guild.Members.Count < guild.Data.MaxMembCnt, Result.SE_MaxGuildMember);
        // The player may have joined another guild since asking.
        Refusal.Unless(other.GuildMaster.Length == 0, Result.SE_InvalidGuildMember);
        Welcome(context, guild, other);
    }

    /// <summary>Lets in a player who has asked to join, with news of it.</summary>
    internal static void Welcome(RequestContext context, Guild guild, Account asking)
    {
        AddMember(context, guild, asking, GuildMemberType.Pawn);
        GuildChatAnswers.Tell(context, guild, "SM_GuildNews_Joined", asking);
        // Set after AddMember, which creates the entry with no news. The player's next Report
        // delivers it.
        guild.Members[asking.Data._id].News = GuildUser_State.In_OK;
        // Counts for the quest of the player who asked, not of the member who has accepted.
        context.Of(asking).Count(QUEST_DATA_LIST.CODE.CreateOrJoinGuild);
        BoardAnswers.AfterGuild(context, asking);
    }

    static void Manage(RequestContext context, Guild guild, GuildMember me, Account other, C2S_GuildMemMange request)
    {
        Refusal.Unless(guild.Members.TryGetValue(other.Data._id, out var member), Result.SE_InvalidGuildMember);
        // Smaller grades rank higher, so members can only manage those below them, neither their
        // equals nor themselves.
        Refusal.Unless(member.Grade > me.Grade, Result.SE_InvalidGuildRank);
        switch (request.Type)
        {
            case GuildManageType.Kick:
                Refusal.Unless(member.JoinTime <= context.Now, Result.SE_CoolTime);
                context.LeaveGuild(guild, other);
                context.Ban(other);
                // The membership with its News is gone by now, so the account itself carries the
                // message until Report delivers it.
                other.KickedFrom = guild.Data.Name;
                // KeepGuild only stores the master's account, so the changes to this one need
                // their own call.
                context.Keep(other);
                break;
            case GuildManageType.Upgrade:
                // The new grade has to be below that of the acting member. If that is 1 and the
                // other member has 3, then 2 is a rise, 4 is a fall, and 1 is refused. Leadership
                // therefore only passes through Inherit.
                Refusal.Unless(
                    request.Grade > me.Grade && request.Grade < GuildMemberType.Max,
                    Result.SE_InvalidGuildRank
                );
                // Needs the old grade, so it comes before the assignment.
                member.News = request.Grade < member.Grade ? GuildUser_State.In_Up : GuildUser_State.In_Down;
                member.Grade = request.Grade;
                break;
            case GuildManageType.Inherit:
                Refusal.Unless(me.Grade == GuildMemberType.King, Result.SE_NotGuildMaster);
                // Checks the rank of the member who is to take over, not that of the master.
                Refusal.Unless(RankOf(guild, member)?.Is_GmDelegate == true, Result.SE_InvalidGuildRank);
                Inherit(context, guild, me, other);
                break;
            default:
                throw new Refusal(Result.SE_PacketError);
        }
    }

    /// <summary>Makes another member the master, and moves the guild into that account.</summary>
    static void Inherit(RequestContext context, Guild guild, GuildMember me, Account heir)
    {
        // The two swap grades, so the guild keeps exactly one King. The context has to be the
        // present master's, as its account gives up the guild below.
        var next = guild.Members[heir.Data._id];
        me.Grade = next.Grade;
        next.Grade = GuildMemberType.King;
        // News that the member hasn't seen yet, such as being let in, isn't overwritten.
        if (next.News == GuildUser_State.In)
            next.News = GuildUser_State.In_Up;
        GuildChatAnswers.Tell(context, guild, "SM_GuildNews_Leads", heir);
        heir.Guild = guild;
        context.Account.Guild = null;
        guild.Data.Master = heir.Data.Name;
        // GuildID and the GuildMaster of every member have to change together, since members find
        // their guild through that id. The old master is still in Members, so the loop updates and
        // stores that account, too.
        guild.Data.GuildID = heir.Data._id;
        foreach (var member in guild.Members.Keys.Select(context.FindAccount).OfType<Account>())
        {
            member.GuildMaster = heir.Data._id;
            context.Keep(member);
        }
    }

    /// <summary>The ship that a member lends; null for none.</summary>
    internal static P_ShipData? SharedShip(Account account) =>
        account.Data.ShipList.GetValueOrDefault(account.SharedShip?.ShipID ?? "");

    /// <summary>
    /// The table numbers the ranks from one above the value of the grade. Null if the side or the
    /// rank has no row, which callers treat as having no rights.
    /// </summary>
    internal static GUILD_MEMBER_RANK_DATA? RankOf(Guild guild, GuildMember member) =>
        Tables
            .dataGuildMemeberRank.m_Dic.GetValueOrDefault(guild.Data.SideType)
            ?.GetValueOrDefault((int)member.Grade + 1);

    static T ListMembers<T>(T reply, RequestContext context, Guild guild)
        where T : S2C_GuildMember
    {
        // Members whose account can't be found are missing from the list but stay in the guild.
        foreach (var (id, member) in guild.Members)
            if (context.FindAccount(id) is { } account)
                reply.Member.Add(CardOf(account, member));
        // Some of them have joined another guild meanwhile.
        guild.Requests.RemoveAll(id => context.FindAccount(id) is not { GuildMaster.Length: 0 });
        reply.Request = [.. guild.Requests.Select(context.FindAccount).OfType<Account>().Select(FriendAnswers.CardOf)];
        return reply;
    }

    /// <summary>The card of a member. It shows the ship that the member lends, if there is one.</summary>
    static P_GdMemberData CardOf(Account account, GuildMember member)
    {
        var card = FriendAnswers.FillCard(
            new P_GdMemberData
            {
                Contrib = member.Contrib,
                Grade = member.Grade,
                JoinTime = member.JoinTime,
                QPoint = member.QuestPoints,
            },
            account
        );
        // Replaces the flagship that FillCard has entered, so it has to come after that call.
        if (SharedShip(account) is { } lent)
        {
            card.IsShare = true;
            card.FlagShip = lent;
        }
        return card;
    }

    /// <summary>The guild's data as the record of a reply.</summary>
    static S2C_GuildMange Copy(P_GuildData data) => Json.Read<S2C_GuildMange>(Json.Write(data));
}
