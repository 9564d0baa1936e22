using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>A server with the game's own pilots, the bots.</summary>
public abstract class BotTest : ServerTest
{
    protected BotTest()
    {
        Server.HasBots = true;
        Tables.strPilotTalk.Init("US");
    }

    /// <summary>Logs in, and asks five bots to be friends.</summary>
    protected void LogInWithFriends()
    {
        LogIn();
        TakeName("Ada");
        foreach (var it in Ask<S2C_RecommendFriendList>(new C2S_RecommendFriendList()).RecommendFriendList.Take(5))
            Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = it._id });
    }

    /// <summary>Creates the bots and a player, and makes one of the bots the player's friend.</summary>
    internal (AccountStore Accounts, Account Me, Account Friend) Befriend()
    {
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        var me = accounts.LogIn(new C2S_Auth { UserID = "me" }, Now);
        var friend = accounts.All().First(static it => it.PilotID > 0);
        friend.Friends.Add(me.Data._id);
        return (accounts, me, friend);
    }
}
