using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Friends and companions.</summary>
public class FriendTests : ServerTest
{
    S2C_FriendList Lists() => Ask<S2C_FriendList>(new C2S_FriendList());

    [Fact]
    public void A_player_is_found_by_name_in_any_case()
    {
        string bea = LogInAs("bea");
        TakeName("Bea");
        LogIn();
        Assert.Equal(bea, Ask<S2C_SearchFriend>(new C2S_SearchFriend { Name = "bEA" }).UserData!._id);
    }

    [Fact]
    public void Only_friends_talk_to_each_other()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        AssertAccepted(new C2S_AskFriend { UserID = bea });
        AssertRefused(new C2S_FriendChat { UserID = bea, Chat = "Hello" });
        LogIn("bea");
        AssertAccepted(new C2S_AnswerFriend { UserID = me, Accept = true });
        AssertAccepted(new C2S_FriendChat { UserID = me, Chat = "Hello" });
        LogIn();
        Assert.Equal("Hello", Ask<S2C_ChatList>(new C2S_ChatList { Friend = true }).FriendChatList.Single().Chat);
    }

    [Fact]
    public void A_player_who_accepts_friendship_sees_the_new_friend_at_once()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        TakeName("Ada");
        AssertAccepted(new C2S_AskFriend { UserID = bea });
        LogIn("bea");
        var answer = Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = me, Accept = true });
        Assert.Equal("Ada", answer.FriendList!.Single().Name);
    }

    [Fact]
    public void A_player_with_all_friends_that_there_is_room_for_asks_nobody_else()
    {
        string bea = LogInAs("bea");
        LogIn();
        Tables.lvAccount.dic[1] = new() { PlayToken_Max = 60, Friend_Max = 0 };
        AssertRefused(new C2S_AskFriend { UserID = bea }, Result.SE_MaxFriend);
        Assert.Equal("SM_RequestFriendCountFullMe", Tables.dataFriend.WhyNotAsk(bea));
    }

    [Fact]
    public void Lines_in_the_chat_are_read_only_on_their_channel()
    {
        LogIn();
        AssertAccepted(new C2S_ChannelChat { Chat = "One" });
        AssertAccepted(new C2S_ChatChannelChange { ChatChannelNO = 2 });
        AssertAccepted(new C2S_ChannelChat { Chat = "Two" });
        // All new players are on channel 1.
        LogIn("bea");
        Assert.Equal(["One"], Heard());
        AssertAccepted(new C2S_ChatChannelChange { ChatChannelNO = 2 });
        Assert.Equal(["Two"], Heard());

        IEnumerable<string> Heard() =>
            Ask<S2C_ChatList>(new C2S_ChatList { Channel = true }).ChannelChatList.Select(static it => it.Chat);
    }

    [Fact]
    public void Lines_in_the_chat_have_a_greatest_length()
    {
        LogIn();
        string longest = new('x', Tables.dataSystem.GetInt("ChattingLimitCount", 0));
        AssertAccepted(new C2S_ChannelChat { Chat = longest });
        AssertRefused(new C2S_ChannelChat { Chat = longest + "x" });
    }

    [Fact]
    public void A_player_who_has_played_for_hours_was_last_seen_just_now()
    {
        LogIn("bea");
        TakeName("Bea");
        SetClock(Now.AddHours(3));
        Ask<S2C_FriendList>(new C2S_FriendList());
        LogIn();
        Assert.Equal(Now.AddHours(3), Ask<S2C_SearchFriend>(new C2S_SearchFriend { Name = "Bea" }).UserData!.LoginDate);
    }

    [Fact]
    public void As_many_ask_to_be_friends_as_the_list_has_room_for()
    {
        int room = Tables.dataSystem.GetInt("FriendRequestCount", 0);
        Prepare(context => context.Account.Asked.AddRange(Enumerable.Range(1, room - 1).Select(static it => $"p{it}")));
        string me = LogInAs();
        LogIn("bea");
        AssertAccepted(new C2S_AskFriend { UserID = me });
        LogIn("third");
        AssertRefused(new C2S_AskFriend { UserID = me }, Result.SE_MaxAskedFriend);
    }

    /// <summary>The request for Bea's card, her page or her hangar. She has chosen who may see them.</summary>
    C2S_VisitUser VisitBea(C2S_Option option, C2S_VisitUser.Type where)
    {
        string bea = LogInAs("bea");
        AssertAccepted(option);
        LogIn();
        return new() { UserID = bea, VisitType = where };
    }

    [Fact]
    public void A_player_who_wants_no_visitors_still_has_a_card_in_the_rankings()
    {
        var card = Ask<S2C_VisitUser>(VisitBea(new() { ProtectUser = true }, where: default)).UserData!;
        Assert.True(card.ProtectUser);
        Assert.Empty(card.ShipList);
    }

    [Fact]
    public void A_page_is_closed_to_visitors_but_not_to_its_own_player()
    {
        var visit = VisitBea(new() { ProtectUser = true }, C2S_VisitUser.Type.User);
        AssertRefused(visit);
        LogIn("bea");
        AssertAccepted(visit);
    }

    [Fact]
    public void A_player_who_closes_the_page_leaves_the_hangar_open() =>
        AssertAccepted(VisitBea(new() { ProtectUser = true }, C2S_VisitUser.Type.Hanger));

    [Fact]
    public void A_hangar_is_closed_to_visitors() =>
        AssertRefused(VisitBea(new() { ProtectHanger = true }, C2S_VisitUser.Type.Hanger));

    [Fact]
    public void A_player_who_closes_the_hangar_leaves_the_page_open() =>
        AssertAccepted(VisitBea(new() { ProtectHanger = true }, C2S_VisitUser.Type.User));

    [Fact]
    public void Two_who_ask_each_other_become_friends_once()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = bea });
        LogIn("bea");
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = me });
        Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = me, Accept = true });
        LogIn();
        AssertRefused(new C2S_AnswerFriend { UserID = bea, Accept = true });
        var lists = Lists();
        Assert.Single(lists.FriendList!);
        Assert.Empty(lists.AskedList!);
        Assert.Empty(lists.AskingList!);
    }

    [Fact]
    public void Two_become_friends_only_while_both_have_room()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        AssertAccepted(new C2S_AskFriend { UserID = bea });
        LogIn("bea");
        AssertAccepted(new C2S_AskFriend { UserID = me });
        // My own list is full.
        Prepare(context =>
            context.Account.Friends.AddRange(
                Enumerable.Range(0, Tables.lvAccount.dic[context.Data.Level].Friend_Max).Select(static it => $"p{it}")
            )
        );
        RestartServer();
        LogIn();
        AssertRefused(new C2S_AnswerFriend { UserID = bea, Accept = true }, Result.SE_MaxFriend);
        LogIn("bea");
        AssertRefused(new C2S_AnswerFriend { UserID = me, Accept = true }, Result.SE_MaxOtherFriend);
    }

    [Fact]
    public void A_player_who_was_refused_can_ask_for_friendship_again()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        var ask = new C2S_AskFriend { UserID = bea };
        AssertAccepted(ask);
        AssertRefused(ask);
        LogIn("bea");
        Assert.Empty(Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = me }).FriendList!);
        LogIn();
        AssertAccepted(ask);
    }

    static C2S_StageStart StartWith(string companion, EPartyType type) =>
        new()
        {
            RecordID = $"{Ids.FirstStage}",
            ShipList = Squad("11"),
            PartyUserID = companion,
            PartyType = type,
        };

    [Fact]
    public void A_stranger_comes_along_until_the_first_victory()
    {
        LogIn();
        var offer = Ask<S2C_RecommendData>(new C2S_RecommendData { Side = SideType.LightSide }).RecommendData!;
        var start = StartWith(offer.UserData!._id, EPartyType.Recomm);

        AssertAccepted(start);
        var end = FirstStageWon();
        end.Clear = false;
        Assert.Null(Ask<S2C_StageEnd>(end).SocialPoint);

        AssertAccepted(start);
        Assert.Equal(RewardType.SocialPoint, Ask<S2C_StageEnd>(FirstStageWon()).SocialPoint!.Type);
        AssertRefused(start, Result.SE_NotAllowedParty);
    }

    /// <summary>New friends, and players who ask to be friends, until the player has seen that.</summary>
    IEnumerable<string> News()
    {
        var lists = Lists();
        return lists.NewFriendList!.Concat(lists.NewAskedList!);
    }

    [Fact]
    public void News_of_friends_last_until_they_are_seen()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        AssertAccepted(new C2S_AskFriend { UserID = bea });
        LogIn("bea");
        AssertAccepted(new C2S_AnswerFriend { UserID = me, Accept = true });
        string cy = LogInAs("cy");
        AssertAccepted(new C2S_AskFriend { UserID = me });
        LogIn();
        Assert.Equal([bea, cy], News());
        Hub.SendConfirmNewFriend();
        Assert.Equal([cy], News());
        Hub.SendConfirmAskedFriend();
        Assert.Empty(News());
    }

    [Fact]
    public void A_friendship_ends_for_both()
    {
        string bea = LogInAs("bea");
        string me = LogInAs();
        AssertAccepted(new C2S_AskFriend { UserID = bea });
        LogIn("bea");
        AssertAccepted(new C2S_AnswerFriend { UserID = me, Accept = true });
        Hub.SendDeleteFriend(me);
        Settle();
        Assert.Empty(Lists().FriendList!);
        LogIn();
        Assert.Empty(Lists().FriendList!);
    }

    /// <summary>Logs in a player whose friend Bea can come along, and returns her id.</summary>
    string LogInWithBea()
    {
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Account.Friends.Add(bea);
        });
        RestartServer();
        LogIn();
        return bea;
    }

    static C2S_Scout ErrandWith(string companion) =>
        new()
        {
            RecordID = $"{Ids.FirstErrand}",
            ShipList = ["21"],
            PartyUserID = companion,
            PartyType = EPartyType.Friend,
        };

    [Fact]
    public void A_companion_rests_after_a_battle_but_still_comes_along_on_an_errand()
    {
        string bea = LogInWithBea();
        var battle = StartWith(bea, EPartyType.Friend);
        AssertAccepted(battle);
        AssertAccepted(FirstStageWon());
        AssertRefused(battle, Result.SE_MismatchPartyCoolTime);
        Assert.Single(Lists().StageCoolList!);
        AssertAccepted(ErrandWith(bea));
        SetClock(Now.AddHours(3));
        AssertAccepted(battle);
    }

    [Fact]
    public void A_companion_rests_after_an_errand_but_still_comes_along_into_a_battle()
    {
        string bea = LogInWithBea();
        var errand = ErrandWith(bea);
        AssertAccepted(errand);
        // A friend who is away must not be offered for another errand.
        Assert.Single(Lists().ScoutCoolList!);
        AssertAccepted(new C2S_ScoutReward { RecordID = errand.RecordID, Cost = 1000 });
        AssertRefused(errand, Result.SE_MismatchPartyCoolTime);
        Assert.Single(Lists().ScoutCoolList!);
        AssertAccepted(StartWith(bea, EPartyType.Friend));
    }

    [Fact]
    public void Players_who_have_deleted_their_account_are_not_recommended()
    {
        LogIn("bea");
        TakeName("Bea");
        LogIn();
        Assert.Single(Recommended());
        LogIn("bea");
        AssertAccepted(new C2S_UserDelete { Text = "DELETE", Confirm = "DELETE" });
        LogIn();
        Assert.Empty(Recommended());

        List<P_UserSimpleData> Recommended() =>
            Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList()).RecommendFriendList;
    }

    [Fact]
    public void A_letter_to_another_player_still_tells_its_sender_when_the_game_was_closed()
    {
        string bea = LogInAs("bea");
        Prepare(context => context.MailTo(context.FindAccount(bea)!, "Friend_Point").Sender = "Ann");
        RestartServer();
        LogIn("bea");
        Assert.Contains(Letters(), static it => it.Sender == "Ann");
    }

    [Theory]
    [InlineData(EPartyType.Recomm, Result.SE_NotAllowedParty)]
    [InlineData(EPartyType.Friend, Result.SE_NotAllowedParty)]
    [InlineData(EPartyType.Guild, Result.SE_InvalidGuildMember)]
    public void Only_friends_members_and_offered_strangers_can_be_companions(EPartyType type, Result why)
    {
        string stranger = LogInAs("bea");
        LogIn();
        AssertRefused(StartWith(stranger, type), why);
    }
}
