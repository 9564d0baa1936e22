namespace Vimra.Game;

// Requests about membership in a guild: founding, joining, ranks, its rules and its end.
public sealed partial class NetworkManager
{
    /// <summary>The player's membership in a guild.</summary>
    public GuildUser_State userGuildState;

    /// <summary>The time until which the player can't join a guild.</summary>
    public DateTime userGuildTime;

    /// <summary>The name of the player's guild; empty without one.</summary>
    public string userGuildName = "";

    /// <summary>A text about the player's membership in the guild, until the main menu has shown it; else empty.</summary>
    public string userGuilStatePopupString = "";

    /// <summary>Asks for the state of the player's guild, without a loading indicator.</summary>
    /// <param name="callback">Runs when the answer has been stored.</param>
    public RequestInfo? SendGuild(Action? callback = null) =>
        Send<S2C_GuildData>(
            new C2S_GuildData(),
            reply =>
            {
                ReceiveGuild(reply);
                callback?.Invoke();
            },
            valueLoading: false
        );

    /// <summary>Stores the state of the player's guild, and tells the screens.</summary>
    /// <param name="packet">Null for a player without a guild.</param>
    public void ReceiveGuild(S2C_GuildData? packet)
    {
        packet ??= new S2C_GuildData();
        userGuildState = packet.GUState;
        userGuildTime = packet.GUPeriod;
        bool isMember = packet.GuildData is not null && IsGuildMember;
        // After an expulsion the guild is gone, and the news need the name that it had.
        string name = packet.GuildData?.Name ?? userGuildName;
        PLAY_DATA.ins.SetGuildData(isMember ? packet : null);
        // The guild's skills make ships stronger.
        TellShips();
        // This reads the player's rank, so the guild must be stored by now.
        ShowGuildState(name);
        userData.GuildName = userGuildName = isMember ? name : "";
        Screens.Publish(ScreenEvent.Guild);
        // The list of members is missing, or members have joined or left since.
        if (isMember && PLAY_DATA.ins.pGuildMember?.Count != packet.GuildData!.MembCnt)
            SendGuildMemberData(valueLoading: false);
    }

    /// <summary>Whether the player is a member of a guild.</summary>
    public bool IsGuildMember =>
        userGuildState
            is GuildUser_State.In
                or GuildUser_State.In_OK
                or GuildUser_State.In_Up
                or GuildUser_State.In_Down;

    /// <summary>The time from which the player can join a guild again; null if there is nothing to wait for.</summary>
    public DateTime? GuildRejoinTime => !IsGuildMember && userGuildTime > GetCurrentTime() ? userGuildTime : null;

    /// <summary>Asks for guilds that the player could join.</summary>
    /// <param name="name">A part of their names; empty for the guilds that the server recommends.</param>
    public RequestInfo? SendGuildList(string name, Action<S2C_GuildList> done) =>
        Send<S2C_GuildList>(
            new C2S_GuildList { Name = name },
            reply =>
            {
                userGuildState = reply.GUState;
                done(reply);
            }
        );

    public void SendGuildOpen(string name, SideType side, GuildJoinType joinType, Action<S2C_GuildCreate> done) =>
        Send<S2C_GuildCreate>(
            new C2S_GuildCreate
            {
                Name = name,
                Side = side,
                JoinType = joinType,
            },
            reply =>
            {
                SetRewardData(reply.Money, valueRefresh: true);
                // The founder needs no welcome to the guild.
                reply.GUState = GuildUser_State.In;
                ReceiveGuild(reply);
                done(reply);
            }
        );

    /// <param name="done">Learns whether the player is in, or has to wait for an answer.</param>
    public void SendGuildJoin(string name, Action<GuildJoinType> done) =>
        Send<S2C_GuildJoin>(new C2S_GuildJoin { Name = name }, reply => done(reply.JoinType));

    /// <summary>Asks for the members of the guild, and for the players who want to join.</summary>
    public RequestInfo? SendGuildMemberData(Action? done = null, bool valueLoading = true) =>
        Send<S2C_GuildMember>(
            new C2S_GuildMember(),
            reply =>
            {
                SetGuildMember(reply);
                done?.Invoke();
            },
            valueLoading
        );

    /// <summary>Leaves the guild.</summary>
    /// <param name="done">Gets the name of the guild that the player has left.</param>
    public void SendGuildLeave(Action<string> done) =>
        Send<S2C_GuildOut>(
            new C2S_GuildOut(),
            reply =>
            {
                string formerGuild = userGuildName;
                ReceiveGuild(new() { GUState = reply.GUState, GUPeriod = reply.GUPeriod });
                done(formerGuild);
            }
        );

    /// <summary>Answers a player who asks to join, sends a member away or gives a member another rank.</summary>
    /// <param name="grade">The new rank; Max if there is none.</param>
    public void SendGuildMemberManager(GuildManageType type, GuildMemberType grade, string memeberId) =>
        Send<S2C_GuildMemMange>(
            new C2S_GuildMemMange
            {
                Type = type,
                UserID = memeberId,
                Grade = grade,
            },
            SetGuildMember
        );

    /// <summary>Makes another member the leader of the guild.</summary>
    /// <param name="grade">The member's present rank.</param>
    public void SendGuildLeaderEntrust(string userID, GuildMemberType grade, Action done) =>
        Send<S2C_GuildMemMange>(
            new C2S_GuildMemMange
            {
                Type = GuildManageType.Inherit,
                UserID = userID,
                Grade = grade,
            },
            reply =>
            {
                if (
                    reply.Member.Find(static it => it.Grade == GuildMemberType.King) is { } king
                    && PLAY_DATA.ins.pGuildData?.GuildData is { } guild
                )
                    guild.Master = king.Name ?? "";
                SetGuildMember(reply);
                done();
            }
        );

    /// <summary>Changes the guild's notice, and how players can join.</summary>
    public void SendGuildSetting(GuildJoinType join, string notice, Action? done = null) =>
        SendGuildMange(
            new()
            {
                Type = GuildManageType.Notice,
                Join = join,
                Notice = notice,
            },
            done
        );

    /// <summary>Begins to dissolve the guild. It ends at its <c>Period</c>.</summary>
    public void SendGuildDestroy(Action done) => SendGuildMange(new() { Type = GuildManageType.Destroy }, done);

    /// <summary>Stops the dissolution of the guild.</summary>
    public void SendGuildDestroyCancel(Action? done = null) =>
        SendGuildMange(new() { Type = GuildManageType.Cancel }, done);

    void SendGuildMange(C2S_GuildMange question, Action? done) =>
        Send<S2C_GuildMange>(
            question,
            reply =>
            {
                PLAY_DATA.ins.pGuildData?.GuildData = reply;
                Screens.Publish(ScreenEvent.Guild);
                done?.Invoke();
            }
        );

    void SetGuildMember(S2C_GuildMember reply)
    {
        var data = PLAY_DATA.ins;
        data.pGuildMember = [.. reply.Member.Select(static it => new GuildMemberData(it))];
        data.pGuildRequest = reply.Request;
        if (data.pGuildData is { } mine)
        {
            mine.GuildData?.MembCnt = reply.Member.Count;
            if (reply.Member.Find(it => it._id == userData._id) is { } me)
                mine.Grade = me.Grade;
        }
        Screens.Publish(ScreenEvent.GuildMembers);
    }

    /// <summary>
    /// Keeps news about the player's membership for the main menu, as the server sends them only once. The state itself then loses
    /// them: <c>In_Up</c> becomes <c>In</c>, and <c>Kick</c> becomes <c>Kicked</c>.
    /// </summary>
    void ShowGuildState(string name)
    {
        var news = userGuildState;
        var rank = PLAY_DATA.ins.MyGuildRank;
        string grade = Utility.GetString(rank?.StringId ?? 0, PLAY_DATA.ins.strGuildMemberRank, isName: true);
        userGuilStatePopupString = news switch
        {
            GuildUser_State.In_OK => Utility.Fill(Engine.Text.Strings("SM_Guild_JoinComplete"), name),
            GuildUser_State.In_Up when rank?.Is_Manage == true => Engine.Text.Strings("SM_GuildMasterGet"),
            GuildUser_State.In_Up => Utility.Fill(Engine.Text.Strings("SM_Guild_GradeUp"), grade),
            GuildUser_State.In_Down => Utility.Fill(Engine.Text.Strings("SM_Guild_GradeDown"), grade),
            GuildUser_State.Kick => Utility.Fill(Engine.Text.Strings("SM_Guild_Deport"), name),
            _ => userGuilStatePopupString,
        };
        if (news == GuildUser_State.Kick)
            userGuildState = GuildUser_State.Kicked;
        else if (IsGuildMember)
            userGuildState = GuildUser_State.In;
    }

    [Renewal(RenewalType.RenewalGuildData)]
    void UpdateGuildData(P_GuildData value)
    {
        PLAY_DATA.ins.pGuildData?.GuildData = value;
        Screens.Publish(ScreenEvent.Guild);
    }
}
