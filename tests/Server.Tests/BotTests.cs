using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The game's own pilots.</summary>
public sealed class BotTests : ServerTest
{
    public BotTests()
    {
        Server.HasBots = true;
        Tables.strPilotTalk.Init("US");
    }

    [Fact]
    public void A_new_player_meets_others_who_have_come_further_and_have_looked_in()
    {
        LogIn();
        var others = Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList())!.RecommendFriendList;
        Assert.NotEmpty(others);
        Assert.All(others, static it => Assert.True(it is { Level: > 1, FlagShip.AP: > 0, Name.Length: > 0 }));
        Assert.All(others, static it => Assert.InRange(Now - it.LoginDate, TimeSpan.Zero, TimeSpan.FromDays(4)));
        // One of them also flies along as a stranger, and can be asked to become a friend.
        var guest = Ask<S2C_RecommendData>(
            new C2S_RecommendData { Side = SideType.DarkSide }
        )!.RecommendData!.UserData!;
        Assert.Contains(others, it => it._id == guest._id);
        foreach (var board in new[] { BoardType.ArcWingGrade, BoardType.CampaignMission, BoardType.MaxAP })
        {
            var ranking = Ask<S2C_Ranking>(new C2S_Ranking { Board = board })!;
            Assert.InRange(ranking.RankingList.Select(static it => it.Score).Distinct().Count(), 8, 100);
        }
    }

    [Fact]
    public void An_error_of_theirs_at_a_login_leaves_the_dates_corrected_after_a_clock_that_was_ahead()
    {
        var then = Now.AddYears(1);
        Server.Clock = () => then;
        LogIn();
        string ship = Hub.userData.FlagShip;
        Prepare(it => it.Data.ShipList[ship].ScoutEndDate = then.AddHours(3));
        RestartServer();
        Server.HasBots = true;
        Tables.dataPilot.dic[int.MaxValue] = null!;
        ExpectedErrors = 1;
        LogIn();
        Assert.Equal(Now.AddHours(3), Hub.userData.ShipList[ship].ScoutEndDate);
    }

    [Fact]
    public void Their_pages_have_a_line_of_their_own_and_the_experience_of_their_level()
    {
        LogIn();
        var pages = Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList())!
            .RecommendFriendList.Select(it =>
                Ask<S2C_VisitUser>(
                    new C2S_VisitUser { UserID = it._id, VisitType = C2S_VisitUser.Type.User }
                )!.UserData!
            )
            .ToList();
        // Players can't write anything but letters, digits and spaces there either.
        Assert.All(
            pages,
            static it =>
                Assert.True(it.Message.Length > 0 && !Utility.CheckSpecialStringAfterRemovingSpaces(it.Message))
        );
        Assert.All(pages, it => Assert.InRange(it.Exp, 0, Tables.lvAccount.dic[it.Level].NeedExp - 1));
        Assert.Contains(pages, static it => it.Exp > 0);
    }

    [Fact]
    public void Their_day_is_the_same_whoever_looks_and_they_are_never_ahead_of_the_clock()
    {
        foreach (var row in Tables.dataPilot.dic.Values)
        {
            var seen = new HashSet<DateTime>();
            for (var now = Now; now < Now.AddDays(20); now = now.AddHours(1))
            {
                var last = Bots.LastVisit(row, now);
                Assert.InRange(now - last, TimeSpan.Zero, TimeSpan.FromDays(5));
                seen.Add(last);
            }
            Assert.InRange(seen.Count, 8, 20 * row.Visits);
        }
    }

    [Fact]
    public void They_and_their_guilds_go_on_while_no_player_is_there()
    {
        LogIn();
        var before = Levels();
        Server.Clock = static () => Now.AddDays(90);
        LogIn();
        var after = Levels();
        // As far as with a player who looks in each day.
        Assert.InRange(after.Pilots, before.Pilots * 1.1, before.Pilots * 1.2);
        Assert.InRange(after.Guilds, before.Guilds + 500, before.Guilds + 5000);

        (int Pilots, int Guilds) Levels()
        {
            var all = new AccountStore(Path.Combine(Folder, "accounts")).All();
            return (
                all.Where(static it => it.PilotID > 0).Sum(static it => it.Data.Level),
                all.Sum(static it => it.Guild?.Data.Exp ?? 0)
            );
        }
    }

    [Fact]
    public void Some_of_them_help_the_planets()
    {
        LogIn();
        for (int day = 1; day < 6; day++)
        {
            var now = Now.AddDays(day);
            Server.Clock = () => now;
            LogIn();
        }
        var planets = Ask<S2C_PlanetSupportGlobalData>(new C2S_PlanetSupportGlobalData())!.PlanetGlobalList;
        Assert.All(planets, static it => Assert.True(it.LightSidePoint > 0 && it.DarkSidePoint > 0));
        Assert.NotEmpty(planets.SelectMany(static it => it.LightRankingList.Concat(it.DarkRankingList)));
    }

    [Fact]
    public void Who_speaks_on_the_channel_is_answered_in_a_while_and_who_asks_finds_friends()
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ada" });
        var heard = Ask<S2C_ChatList>(new C2S_ChatList { Channel = true })!.ChannelChatList;
        Assert.NotEmpty(heard);
        Assert.Equal(heard.OrderBy(static it => it.Date).Select(static it => it.ID), heard.Select(static it => it.ID));
        Ask<S2C_ChannelChat>(new C2S_ChannelChat { Chat = "Is anybody there?" });
        Assert.Empty(Ask<S2C_ChatList>(new C2S_ChatList { Channel = true })!.ChannelChatList);

        var stranger = Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList())!.RecommendFriendList[0];
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = stranger._id });
        Server.Clock = static () => Now.AddMinutes(12);
        Assert.NotEmpty(Ask<S2C_ChatList>(new C2S_ChatList { Channel = true })!.ChannelChatList);
        Assert.Equal(stranger._id, Ask<S2C_FriendList>(new C2S_FriendList())!.FriendList!.Single()._id);
        var thanks = Ask<S2C_ChatList>(new C2S_ChatList { Friend = true })!.FriendChatList.Single();
        Assert.Equal((stranger._id, Hub.UserID), (thanks.SendUserID, thanks.RecvUserID));

        Ask<S2C_FriendChat>(new C2S_FriendChat { UserID = stranger._id, Chat = "Shall we fly?" });
        Server.Clock = static () => Now.AddMinutes(30);
        var answer = Ask<S2C_ChatList>(new C2S_ChatList { Friend = true })!.FriendChatList;
        Assert.Equal(stranger._id, answer[^1].SendUserID);
        Assert.Equal(answer[^1].Date, Ask<S2C_FriendList>(new C2S_FriendList())!.FriendList!.Single().LoginDate);
    }

    [Fact]
    public void Who_speaks_in_a_guild_of_the_house_is_answered_there_within_a_minute()
    {
        LogIn();
        var guild = Ask<S2C_GuildList>(new C2S_GuildList())!
            .GuildList.First(static it => it.JoinType == GuildJoinType.Immediate);
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = guild.Name });
        string[] members = [.. Ask<S2C_GuildMember>(new C2S_GuildMember())!.Member.Select(static it => it._id)];
        long said = Ask<S2C_GuildChat>(new C2S_GuildChat { Mesg = "Is anybody there?" })!.ChatList[^1].ID;
        Server.Clock = static () => Now.AddMinutes(1);
        var answers = Ask<S2C_GuildChatList>(new C2S_GuildChatList { ChatID = said })!.ChatList;
        Assert.InRange(answers.Count, 1, 2);
        Assert.All(answers, it => Assert.Contains(it.SendUser!._id, members.Except([Hub.UserID!])));
    }

    [Fact]
    public void Rare_finds_are_told_once_and_seldom_enough_to_be_news()
    {
        const string HeroesCase = "104";
        Prepare(static context => (context.Data.Level, context.Data.Cash, context.Data.Name) = (20, 50_000, "Ada"));
        var told = new List<P_ChatData>();
        for (int day = 0; day < 12; day++)
        {
            var now = Now.AddDays(day);
            Server.Clock = () => now;
            LogIn();
            Assert.All(Hear(), it => Assert.InRange(now - it.Date, TimeSpan.Zero, TimeSpan.FromDays(1)));
        }
        Assert.InRange(told.Count, 4, 12 * 4);
        Assert.Equal(told.Count, told.DistinctBy(static it => it.ID).Count());

        bool isRare = false;
        for (int hour = 1; !isRare; hour++)
        {
            var now = Now.AddDays(12).AddHours(hour);
            Server.Clock = () => now;
            Hear();
            var opened = Ask<S2C_BuyShop>(new C2S_BuyShop { RecordID = HeroesCase, Count = 10 })!.RewardedList;
            isRare = opened.Exists(static it => FindAnswers.IsRare(it.Type, Utility.ToId(it.RecordID)));
        }
        string ada = Hub.userData._id;
        Assert.Equal(ada, Hear()[0].SendUserID);
        // News of rare finds isn't sent to players who don't know the shop yet.
        LogIn("newcomer");
        Assert.Empty(Hear());

        List<P_ChatData> Hear()
        {
            Ask<S2C_ChatList>(new C2S_ChatList());
            var news = Tables.dataChat.SystemChatMessage;
            Tables.dataChat.SystemChatMessage = [];
            told.AddRange(news);
            return news;
        }
    }

    [Fact]
    public void Nobody_repeats_what_has_just_been_said()
    {
        for (int day = 0; day < 6; day++)
        {
            var now = Now.AddDays(day);
            Server.Clock = () => now;
            LogIn();
        }
        string[] said =
        [
            .. Ask<S2C_ChatList>(new C2S_ChatList { Channel = true })!.ChannelChatList.Select(static it => it.Chat),
        ];
        Assert.InRange(said.Length, 20, 50);
        for (int i = 10; i < said.Length; i++)
            Assert.DoesNotContain(said[i], said[(i - 10)..i]);
    }

    [Fact]
    public void New_friends_greet_the_player_each_in_other_words()
    {
        BefriendSome();
        Server.Clock = static () => Now.AddMinutes(20);
        Ask<S2C_ServerTime>(new C2S_ServerTime());
        var greetings = Ask<S2C_ChatList>(new C2S_ChatList { Friend = true })!.FriendChatList;
        Assert.InRange(greetings.Count, 3, 5);
        Assert.Distinct(greetings.Select(static it => it.Chat));
    }

    [Fact]
    public void Friends_among_them_send_something_within_a_few_days_but_not_too_much()
    {
        BefriendSome();
        var mails = new HashSet<string>();
        for (int day = 0; day < 6; day++)
        {
            int days = day;
            Server.Clock = () => Now.AddDays(days).AddMinutes(20);
            for (int i = 0; i < 40; i++)
                Ask<S2C_ServerTime>(new C2S_ServerTime());
            foreach (var it in Ask<S2C_MailList>(new C2S_MailList())!.MailList.Where(static it => it.Sender.Length > 0))
                mails.Add(it.MailID);
        }
        Assert.InRange(mails.Count, 3, 5 * 6);
    }

    [Fact]
    public void What_pilots_have_said_and_written_is_read_in_the_language_chosen_since()
    {
        var accounts = new AccountStore(Path.Combine(Folder, "accounts"));
        Bots.Arrive(accounts, Now);
        var me = accounts.LogIn(new C2S_Auth { UserID = "me" }, Now);
        var friend = accounts.All().First(static it => it.PilotID > 0);
        friend.Friends.Add(me.Data._id);
        for (int day = 0; day < 40; day++)
            BotSocialAnswers.Live(new RequestContext(accounts, friend, Now.AddDays(day)), new Random(day));
        var english = Tables.strPilotTalk.dic.Values.Select(static it => it.name).ToHashSet();
        Assert.All(Told(), it => Assert.Contains(it, english));
        Tables.strPilotTalk.Forget();
        Tables.strPilotTalk.Init("KR", english.ToDictionary(static it => it, static it => "KR " + it));
        Assert.All(Told(), static it => Assert.StartsWith("KR ", it));

        IEnumerable<string> Told() =>
            [
                MailText.Message(me.Mails.First(static it => it.MailType == "GM_MSG")),
                UIChattingListData.Of(friend.Lines[0], inConversation: false).Message,
            ];
    }

    [Fact]
    public void Friends_send_one_mail_a_day_also_to_a_player_who_deletes_them()
    {
        var accounts = new AccountStore(Path.Combine(Folder, "accounts"));
        Bots.Arrive(accounts, Now);
        var me = accounts.LogIn(new C2S_Auth { UserID = "me" }, Now);
        var friend = accounts.All().First(static it => it.PilotID > 0);
        friend.Friends.Add(me.Data._id);
        for (int day = 0; day < 2; day++)
        {
            int got = 0;
            for (int visits = 0; visits < 20; visits++)
            {
                BotSocialAnswers.Live(new RequestContext(accounts, friend, Now.AddDays(day)), new Random(visits));
                got += me.Mails.Count;
                me.Mails.Clear();
            }
            Assert.Equal(1, got);
        }
    }

    // The mail box would fill with points that nobody can take, and its red dot would never go.
    [Theory]
    [InlineData(0, true)]
    [InlineData(6000, false)]
    public void Friends_send_no_points_to_a_player_who_has_plenty(int held, bool getsPoints)
    {
        var accounts = new AccountStore(Path.Combine(Folder, "accounts"));
        Bots.Arrive(accounts, Now);
        var me = accounts.LogIn(new C2S_Auth { UserID = "me" }, Now);
        me.Data.SocialPoint = held;
        var friend = accounts.All().First(static it => it.PilotID > 0);
        friend.Friends.Add(me.Data._id);
        for (int day = 0; day < 100; day++)
            BotSocialAnswers.Live(new RequestContext(accounts, friend, Now.AddDays(day)), new Random(day));
        Assert.Equal(getsPoints, me.Mails.Exists(static it => it.MailType == "Friend_Point"));
        // Nobody writes the same words twice in a row.
        string[] letters = [.. me.Mails.Where(static it => it.MailType == "GM_MSG").Select(static it => it.Message)];
        Assert.NotEmpty(letters);
        Assert.All(letters.Zip(letters.Skip(1)), static it => Assert.NotEqual(it.First, it.Second));
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(20, 1)]
    [InlineData(21, 0)]
    public void Players_are_asked_for_friendship_while_they_have_room_for_it(int friends, int asked)
    {
        var accounts = new AccountStore(Path.Combine(Folder, "accounts"));
        Bots.Arrive(accounts, Now);
        var me = accounts.LogIn(new C2S_Auth { UserID = "me" }, Now);
        me.Data.Name = "Ada";
        me.Friends.AddRange(Enumerable.Range(0, friends).Select(static it => $"{it}"));
        foreach (var pilot in accounts.All().Where(static it => it.PilotID > 0))
            for (int visits = 0; visits < 40; visits++)
                BotSocialAnswers.Live(new RequestContext(accounts, pilot, Now), new Random(visits));
        Assert.Equal(asked, me.Asked.Count);
    }

    [Fact]
    public void Who_invites_others_is_followed_once_a_day_and_collects_each_gift_once()
    {
        LogIn();
        Assert.Null(Ask<S2C_InviteReward>(new C2S_InviteReward { ID = 1 }));
        for (int i = 0; i < 3; i++)
            Ask<S2C_InviteFriendCount>(new C2S_InviteFriendCount());
        Assert.Equal(0, Ask<S2C_FriendList>(new C2S_FriendList())!.InviteCount);
        Server.Clock = static () => Now.AddHours(2);
        Ask<S2C_InviteFriendCount>(new C2S_InviteFriendCount());
        Server.Clock = static () => Now.AddHours(4);
        Ask<S2C_ServerTime>(new C2S_ServerTime());
        Assert.Equal(1, Ask<S2C_FriendList>(new C2S_FriendList())!.InviteCount);
        Assert.Single(
            Ask<S2C_MailList>(new C2S_MailList())!.MailList,
            static it => it is { MailType: "Friend_Invite", Sender.Length: > 0 }
        );
        // Another invitation on the same day brings nobody, one on the next day does.
        foreach (var (hours, followers) in new[] { (4, 1), (28, 2) })
        {
            Server.Clock = () => Now.AddHours(hours);
            Ask<S2C_InviteFriendCount>(new C2S_InviteFriendCount());
            Server.Clock = () => Now.AddHours(hours + 1);
            Ask<S2C_ServerTime>(new C2S_ServerTime());
            Assert.Equal(followers, Ask<S2C_FriendList>(new C2S_FriendList())!.InviteCount);
            Assert.Equal(
                followers,
                Ask<S2C_MailList>(new C2S_MailList())!.MailList.Count(static it => it.MailType == "Friend_Invite")
            );
        }
        Assert.NotEmpty(Ask<S2C_InviteReward>(new C2S_InviteReward { ID = 1 })!.Rewarded);
        Assert.Null(Ask<S2C_InviteReward>(new C2S_InviteReward { ID = 1 }));
        Assert.Equal(nameof(Result.SE_AlreadyRewardedInvite), Box.Text);
        Assert.Null(Ask<S2C_InviteReward>(new C2S_InviteReward { ID = 2 }));
    }

    [Fact]
    public void Who_names_the_inviter_asks_them_and_has_followed_once()
    {
        LogIn();
        string inviter = Hub.userData._id;
        LogIn("bea");
        string bea = Hub.userData._id;
        Assert.Null(Ask<S2C_InviteFriend>(new C2S_InviteFriend { Inviter = bea }));
        Assert.Null(Ask<S2C_InviteFriend>(new C2S_InviteFriend { Inviter = "nobody" }));
        var named = Ask<S2C_InviteFriend>(new C2S_InviteFriend { Inviter = inviter })!;
        Assert.Equal([inviter], named.AskingList!.Keys);
        LogIn();
        Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = bea, Accept = false });
        LogIn("bea");
        Assert.NotNull(Ask<S2C_InviteFriend>(new C2S_InviteFriend { Inviter = inviter }));
        LogIn();
        var lists = Ask<S2C_FriendList>(new C2S_FriendList())!;
        Assert.Equal((1, bea), (lists.InviteCount, lists.AskedList!.Single()._id));
    }

    /// <summary>Logs in, and asks five pilots to be friends.</summary>
    void BefriendSome()
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ada" });
        foreach (var it in Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList())!.RecommendFriendList.Take(5))
            Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = it._id });
    }
}
