/*
 * Checks how the hub spreads the lobby's answer over mails, friends, guild and play time, and when
 * the request may be sent again. Tests of the request go through the scripted server, where Answer
 * agrees and then steps so that the reply is handled. Tests of a single list hand a reply straight
 * to ReceiveFriendList or ReceiveGuild, without any request.
 */
namespace Vimra.Game.Tests;

/// <summary>The request of the lobby, and the lists that come with its answer.</summary>
public sealed class LobbyRequestTests : NetTest
{
    [Fact]
    public void The_lobby_gets_its_lists()
    {
        Hub.SendLobby();
        Answer(
            new S2C_Lobby
            {
                MailList = new() { MailList = [new() { MailID = "m1" }] },
                FriendList = new() { FriendList = [new() { _id = "a", Name = "Ann" }] },
                GuildData = new()
                {
                    GUState = GuildUser_State.In,
                    GuildData = new() { Name = "Gulls" },
                },
                PlayTime = 90,
            }
        );
        Assert.Equal("m1", Assert.Single(Hub.MailList).MailID);
        Assert.Equal("a", Hub.dicFriendName["Ann"]);
        Assert.Equal("Gulls", Hub.userGuildName);
        Assert.Equal(90, PLAY_DATA.ins.GetAccumulatedTime());
    }

    [Fact]
    public void Of_two_friends_with_the_same_name_the_first_one_is_found_by_it()
    {
        // The names are keys that lead to ids, so a second "Ann" must neither throw nor replace
        // the first one's id.
        Hub.ReceiveFriendList(
            new S2C_FriendList { FriendList = [new() { _id = "a", Name = "Ann" }, new() { _id = "b", Name = "Ann" }] }
        );
        Assert.Equal("a", Hub.dicFriendName["Ann"]);
    }

    [Fact]
    public void A_list_that_a_reply_leaves_out_stays_as_it_was()
    {
        var friends = PLAY_DATA.ins.dataFriend;
        Hub.ReceiveFriendList(
            new S2C_FriendList { FriendList = [new() { _id = "a", Name = "Ann" }], NewAskedList = ["c"] }
        );
        // Null leaves the one friend in place, while the empty list does replace the earlier "c".
        Hub.ReceiveFriendList(new S2C_FriendList { FriendList = null!, NewAskedList = [] });
        Assert.Single(friends.Of(FRIEND_DATA_LIST.UIFriendTabMode.FRIENDS));
        // An empty list is another matter.
        Assert.Empty(friends.newAskedList);
    }

    [Fact]
    public void A_player_who_has_left_the_guild_has_none()
    {
        Hub.ReceiveGuild(
            new()
            {
                GUState = GuildUser_State.In,
                GuildData = new() { Name = "Gulls" },
            }
        );
        Assert.Equal("Gulls", Hub.userGuildName);
        // A fresh reply carries neither a guild nor the state In, and that has to clear the name
        // kept from the reply before.
        Hub.ReceiveGuild(new());
        Assert.Equal("", Hub.userGuildName);
    }

    [Theory]
    [InlineData("")]
    [InlineData("500 Internal Server Error")]
    public void A_failed_request_of_the_lobby_is_sent_again_once(string error)
    {
        Hub.SendLobby();
        Hub.SendLobbyAgain();
        // The first one is still under way.
        Assert.Single(Server.Got);
        // With an empty error the server itself refuses by its result; with a text the exchange
        // fails as such. Both have to allow another attempt.
        Server.Answer(new ResponsePacket { Result = "SE_LockFailed" }, error);
        Step(2);
        // The message about the failure is closed before the lobby is asked for again.
        Box.PressOk();
        Hub.SendLobbyAgain();
        // The call before has posted the second request, which is still unanswered, so this one
        // adds nothing and the count stays at two.
        Hub.SendLobbyAgain();
        Assert.Equal(2, Server.Got.Count);
    }

    [Fact]
    public void An_answered_request_of_the_lobby_is_not_sent_again()
    {
        Hub.SendLobby();
        Answer(new S2C_Lobby());
        Hub.SendLobbyAgain();
        Assert.Single(Server.Got);
    }

    void Answer(object reply)
    {
        Server.Agree(reply);
        Step(2);
    }
}
