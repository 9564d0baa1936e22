using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Deleted accounts. They are kept for a week, in which their players can come back.</summary>
public sealed class AccountDeletionTests : ServerTest
{
    /// <summary>Deletes an account with the name Ann. Some days later the player comes back.</summary>
    void ReturnAfterDeletion(int days)
    {
        LogIn();
        TakeName("Ann");
        AssertAccepted(DeleteAccount);
        RestartServer();
        SetClock(Now.AddDays(days));
    }

    [Fact]
    public void A_deleted_account_can_be_restored_for_a_week()
    {
        ReturnAfterDeletion(days: 6);
        Assert.False(TryLogIn());
        Assert.Equal("SM_AccountRestore", Box.Text);
        Hub.SendUserDeleteCancel();
        Settle();
        Assert.Equal("Ann", Hub.userData.Name);
    }

    [Fact]
    public void A_player_whose_account_was_deleted_begins_anew_after_a_week()
    {
        ReturnAfterDeletion(days: 8);
        LogIn();
        Assert.Equal("", Hub.userData.Name);
    }

    /// <summary>Deletes Ann's account, who has talked with her friend Bea, and lets more than a week pass.</summary>
    (string Ann, string Bea) DeleteFriendOfBea()
    {
        string bea = LogInAs("bea");
        string ann = LogInAs("ann");
        TakeName("Ann");
        AssertAccepted(new C2S_AskFriend { UserID = bea });
        LogIn("bea");
        AssertAccepted(new C2S_AnswerFriend { UserID = ann, Accept = true });
        AssertAccepted(new C2S_FriendChat { UserID = ann, Chat = "Where are you?" });
        RestartServer();
        LogIn("ann");
        AssertAccepted(DeleteAccount);
        // Asking for it again doesn't begin the wait anew.
        SetClock(Now.AddDays(6));
        TryAsk<S2C_UserDelete>(DeleteAccount);
        SetClock(Now.AddDays(8));
        return (ann, bea);
    }

    string[] FilesOf(string player) => Directory.GetFiles(Folder, player + "*", SearchOption.AllDirectories);

    [Fact]
    public void After_a_week_nothing_is_left_of_a_deleted_account()
    {
        var (ann, bea) = DeleteFriendOfBea();
        LogIn("bea");
        Assert.Empty(Ask<S2C_FriendList>(new C2S_FriendList()).FriendList!);
        Assert.Null(Ask<S2C_SearchFriend>(new C2S_SearchFriend { Name = "Ann" }).UserData);
        Assert.Empty(FilesOf(ann));
        LogIn("ann");
        Assert.Empty(Ask<S2C_ChatList>(new C2S_ChatList { Friend = true, FriendUserID = bea }).FriendChatList);
    }

    [Fact]
    public void A_deleted_account_does_not_go_while_nothing_can_be_written()
    {
        var (ann, bea) = DeleteFriendOfBea();
        string inTheWay = Path.Combine(AccountFolder, bea + ".json.new");
        Directory.CreateDirectory(inTheWay);
        Assert.False(TryLogIn("bea"));
        Directory.Delete(inTheWay);
        Assert.NotEmpty(FilesOf(ann));
    }
}
