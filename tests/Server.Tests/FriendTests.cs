using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Friends and companions.</summary>
public class FriendTests : ServerTest
{
    [Fact]
    public void Friends_find_each_other_and_talk()
    {
        LogIn("other");
        Ask<S2C_Name>(new C2S_Name { Name = "Bea" });
        string bea = Hub.UserID!;
        string me = LogInAs();
        Ask<S2C_Name>(new C2S_Name { Name = "Ada" });
        Assert.Equal(bea, Ask<S2C_SearchFriend>(new C2S_SearchFriend { Name = "bea" })!.UserData!._id);
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = bea });
        Assert.Null(Ask<S2C_FriendChat>(new C2S_FriendChat { UserID = bea, Chat = "Hello" }));
        LogIn("other");
        Assert.Equal(
            "Ada",
            Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = me, Accept = true })!.FriendList![0].Name
        );
        Ask<S2C_FriendChat>(new C2S_FriendChat { UserID = me, Chat = "Hello" });
        LogIn();
        Assert.Equal("Hello", Ask<S2C_ChatList>(new C2S_ChatList { Friend = true })!.FriendChatList.Single().Chat);
    }

    [Fact]
    public void A_player_with_all_friends_that_there_is_room_for_asks_nobody_else()
    {
        LogIn("other");
        Ask<S2C_Name>(new C2S_Name { Name = "Bea" });
        string bea = Hub.UserID!;
        LogIn();
        Tables.lvAccount.dic[1] = new() { PlayToken_Max = 60, Friend_Max = 0 };
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = bea });
        Assert.Equal(nameof(Result.SE_MaxFriend), Box.Text);
        Assert.Equal("SM_RequestFriendCountFullMe", PLAY_DATA.ins.dataFriend.WhyNotAsk(bea));
    }

    [Fact]
    public void Lines_in_the_chat_are_read_only_on_their_channel()
    {
        LogIn();
        Ask<S2C_ChannelChat>(new C2S_ChannelChat { Chat = "One" });
        Ask<S2C_ChatChannelChange>(new C2S_ChatChannelChange { ChatChannelNO = 2 });
        Ask<S2C_ChannelChat>(new C2S_ChannelChat { Chat = "Two" });
        int most = Tables.dataSystem.GetInt("ChattingLimitCount", 0);
        Assert.Null(Ask<S2C_ChannelChat>(new C2S_ChannelChat { Chat = new string('x', most + 1) }));
        // The other is on channel 1, as all new players are.
        LogIn("other");
        Assert.Equal("One", Heard());
        Ask<S2C_ChatChannelChange>(new C2S_ChatChannelChange { ChatChannelNO = 2 });
        Assert.Equal("Two", Heard());

        string Heard() =>
            string.Join(
                ' ',
                Ask<S2C_ChatList>(new C2S_ChatList { Channel = true })!.ChannelChatList.Select(it => it.Chat)
            );
    }

    [Fact]
    public void A_player_who_has_played_for_hours_was_last_seen_just_now()
    {
        LogIn("other");
        Ask<S2C_Name>(new C2S_Name { Name = "Bea" });
        Server.Clock = static () => Now.AddHours(3);
        Ask<S2C_FriendList>(new C2S_FriendList());
        LogIn();
        Assert.Equal(
            Now.AddHours(3),
            Ask<S2C_SearchFriend>(new C2S_SearchFriend { Name = "Bea" })!.UserData!.LoginDate
        );
    }

    [Fact]
    public void As_many_ask_to_be_friends_as_the_list_has_room_for()
    {
        int room = Tables.dataSystem.GetInt("FriendRequestCount", 0);
        Prepare(context => context.Account.Asked.AddRange(Enumerable.Range(1, room - 1).Select(static it => $"p{it}")));
        string me = LogInAs();
        LogIn("other");
        Assert.NotNull(Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = me }));
        LogIn("third");
        Assert.Null(Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = me }));
        Assert.Equal(nameof(Result.SE_MaxAskedFriend), Box.Text);
    }

    [Fact]
    public void A_player_who_wants_no_visitors_still_has_a_card_in_the_rankings()
    {
        string bea = LogInAs("other");
        Ask<S2C_Option>(new C2S_Option { ProtectUser = true });
        LogIn();
        var card = Ask<S2C_VisitUser>(new C2S_VisitUser { UserID = bea })!.UserData!;
        Assert.True(card.ProtectUser);
        Assert.Empty(card.ShipList);
        var page = new C2S_VisitUser { UserID = bea, VisitType = C2S_VisitUser.Type.User };
        Assert.Null(Ask<S2C_VisitUser>(page));
        page.VisitType = C2S_VisitUser.Type.Hanger;
        Assert.NotNull(Ask<S2C_VisitUser>(page));
        // To its own player the page stays open.
        LogIn("other");
        page.VisitType = C2S_VisitUser.Type.User;
        Assert.NotNull(Ask<S2C_VisitUser>(page));
        page.VisitType = C2S_VisitUser.Type.Hanger;
        // The hangar is closed by itself.
        LogIn("other");
        Ask<S2C_Option>(new C2S_Option { ProtectHanger = true });
        LogIn();
        Assert.Null(Ask<S2C_VisitUser>(page));
        page.VisitType = C2S_VisitUser.Type.User;
        Assert.NotNull(Ask<S2C_VisitUser>(page));
    }

    [Fact]
    public void Two_who_ask_each_other_become_friends_once()
    {
        string bea = LogInAs("other");
        string me = LogInAs();
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = bea });
        LogIn("other");
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = me });
        Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = me, Accept = true });
        LogIn();
        Assert.Null(Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = bea, Accept = true }));
        var list = Ask<S2C_FriendList>(new C2S_FriendList())!;
        Assert.Equal((1, 0, 0), (list.FriendList!.Count, list.AskedList!.Count, list.AskingList!.Count));
    }

    [Fact]
    public void Two_become_friends_only_while_both_have_room()
    {
        string bea = LogInAs("other");
        string me = LogInAs();
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = bea });
        LogIn("other");
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = me });
        Prepare(context =>
            context.Account.Friends.AddRange(
                Enumerable.Range(0, Tables.lvAccount.dic[context.Data.Level].Friend_Max).Select(static it => $"p{it}")
            )
        );
        RestartServer();
        foreach (var (player, asked, why) in new[] { ("me", bea, "SE_MaxFriend"), ("other", me, "SE_MaxOtherFriend") })
        {
            LogIn(player);
            var answer = new C2S_AnswerFriend { UserID = asked, Accept = true };
            Assert.Equal((player, true, why), (player, Ask<S2C_AnswerFriend>(answer) is null, Box.Text));
        }
    }

    [Fact]
    public void A_player_who_was_refused_can_ask_for_friendship_again()
    {
        string bea = LogInAs("other");
        string me = LogInAs();
        var ask = new C2S_AskFriend { UserID = bea };
        Assert.NotNull(Ask<S2C_AskFriend>(ask));
        Assert.Null(Ask<S2C_AskFriend>(ask));
        LogIn("other");
        Assert.Empty(Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = me })!.FriendList!);
        LogIn();
        Assert.NotNull(Ask<S2C_AskFriend>(ask));
    }

    [Fact]
    public void A_stranger_comes_along_until_the_first_victory()
    {
        LogIn();
        string guest = Ask<S2C_RecommendData>(
            new C2S_RecommendData { Side = SideType.LightSide }
        )!.RecommendData!.UserData!._id;
        foreach (bool isWon in new[] { false, true })
        {
            Assert.NotNull(Ask<S2C_StageStart>(Start()));
            var end = new C2S_StageEnd
            {
                RecordID = $"{Ids.FirstStage}",
                Clear = isWon,
                playTime = 100,
            };
            Assert.Equal(isWon ? RewardType.SocialPoint : null, Ask<S2C_StageEnd>(end)!.SocialPoint?.Type);
        }
        Assert.Null(Ask<S2C_StageStart>(Start()));
        Assert.Equal(nameof(Result.SE_NotAllowedParty), Box.Text);

        C2S_StageStart Start() =>
            new()
            {
                RecordID = $"{Ids.FirstStage}",
                ShipList = Squad("11"),
                PartyUserID = guest,
                PartyType = EPartyType.Recomm,
            };
    }

    [Fact]
    public void News_of_friends_last_until_they_are_seen_and_a_friendship_ends_for_both()
    {
        string bea = LogInAs("other");
        string me = LogInAs();
        Hub.SendAskFriend(bea);
        Settle();
        LogIn("other");
        Hub.SendAnswerFriend(me, true);
        Settle();
        string cy = LogInAs("third");
        Hub.SendAskFriend(me);
        Settle();
        LogIn();
        Assert.Equal([bea, cy], News());
        Hub.SendConfirmNewFriend();
        Assert.Equal([cy], News());
        Hub.SendConfirmAskedFriend();
        Assert.Empty(News());

        Hub.SendDeleteFriend(bea);
        Settle();
        foreach (string? player in new[] { null, "other" })
        {
            if (player is not null)
                LogIn(player);
            Assert.Empty(Ask<S2C_FriendList>(new C2S_FriendList())!.FriendList!);
        }

        IEnumerable<string> News()
        {
            var told = Ask<S2C_FriendList>(new C2S_FriendList())!;
            return told.NewFriendList!.Concat(told.NewAskedList!);
        }
    }

    [Fact]
    public void A_companion_tires_of_battles_and_of_scouts_each_by_itself()
    {
        string bea = LogInAs("other");
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Account.Friends.Add(bea);
        });
        RestartServer();
        LogIn();
        var battle = new C2S_StageStart
        {
            RecordID = $"{Ids.FirstStage}",
            ShipList = Squad("11"),
            PartyUserID = bea,
            PartyType = EPartyType.Friend,
        };
        Assert.NotNull(Ask<S2C_StageStart>(battle));
        Ask<S2C_StageEnd>(FirstStageWon());
        Assert.Null(Ask<S2C_StageStart>(battle));
        var scout = new C2S_Scout
        {
            RecordID = $"{Ids.FirstErrand}",
            ShipList = ["21"],
            PartyUserID = bea,
            PartyType = EPartyType.Friend,
        };
        Assert.NotNull(Ask<S2C_Scout>(scout));
        // A friend who is away must not be offered for another errand.
        Assert.Single(Ask<S2C_FriendList>(new C2S_FriendList())!.ScoutCoolList!);
        Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = $"{Ids.FirstErrand}", Cost = 1000 });
        Assert.Null(Ask<S2C_Scout>(scout));
        Assert.Equal(nameof(Result.SE_MismatchPartyCoolTime), Box.Text);
        var list = Ask<S2C_FriendList>(new C2S_FriendList())!;
        Assert.Equal((1, 1), (list.StageCoolList!.Count, list.ScoutCoolList!.Count));
        Server.Clock = static () => Now.AddHours(3);
        Assert.NotNull(Ask<S2C_StageStart>(battle));
    }

    [Fact]
    public void Players_who_have_deleted_their_account_are_not_recommended()
    {
        LogIn("bea");
        Ask<S2C_Name>(new C2S_Name { Name = "Bea" });
        Assert.Equal([1, 0], new[] { false, true }.Select(CountOffered));

        int CountOffered(bool isDeleted)
        {
            LogIn("bea");
            if (isDeleted)
                Ask<S2C_UserDelete>(new C2S_UserDelete { Text = "DELETE", Confirm = "DELETE" });
            LogIn();
            return Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList())!.RecommendFriendList.Count;
        }
    }

    [Fact]
    public void A_letter_to_another_player_still_tells_its_sender_when_the_game_was_closed()
    {
        string bea = LogInAs("bea");
        Prepare(context => context.MailTo(context.FindAccount(bea)!, "Friend_Point").Sender = "Ann");
        RestartServer();
        LogIn("bea");
        Assert.Contains(Ask<S2C_MailList>(new C2S_MailList())!.MailList, static it => it.Sender == "Ann");
    }

    [Theory]
    [InlineData(EPartyType.Recomm, Result.SE_NotAllowedParty)]
    [InlineData(EPartyType.Friend, Result.SE_NotAllowedParty)]
    [InlineData(EPartyType.Guild, Result.SE_InvalidGuildMember)]
    public void Only_friends_members_and_offered_strangers_can_be_companions(EPartyType type, Result why)
    {
        string stranger = LogInAs("other");
        LogIn();
        var start = new C2S_StageStart
        {
            RecordID = $"{Ids.FirstStage}",
            ShipList = Squad("11"),
            PartyUserID = stranger,
            PartyType = type,
        };
        Assert.Null(Ask<S2C_StageStart>(start));
        Assert.Equal($"{why}", Box.Text);
    }
}
