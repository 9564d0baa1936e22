/*
 * Follows a player from the first login to a won battle, and checks what refuses a login or ends a
 * session. The tests act through Hub as the game does, call Settle so that replies arrive, and
 * read failures from the text of Box. For the end of a session, LogInAndFly sets up a battle that
 * counts how often it is sent away; then the account is locked or taken over, and
 * LetGameAskForNews gives the client time to find out.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>From the login to the first battle, and what ends a session.</summary>
public sealed class LoginTests : ServerTest
{
    [Fact]
    public void A_new_player_has_ships_of_both_sides_and_the_licences_for_them()
    {
        LogIn();
        var account = Hub.userData;
        Assert.Equal(account.FlagShip, account.ShipList[account.FlagShip].RecordID);
        Assert.Equal(["1", "11"], account.LicenseList);
        // The expected list also fixes an order: the ships of the light side come first in the new
        // account.
        Assert.Equal(
            [SideType.LightSide, SideType.DarkSide],
            account.ShipList.Keys.Select(it => Tables.dataShip.dic[int.Parse(it)].type_side).Distinct()
        );
    }

    [Fact]
    public void The_client_takes_over_the_servers_clock()
    {
        LogIn();
        // The minute leaves room for the client's clock, which may run on after the login.
        Assert.InRange(Hub.GetCurrentTime(), Now, Now.AddMinutes(1));
    }

    [Fact]
    public void A_new_player_can_win_a_first_battle()
    {
        const int SecondStage = 111002;
        LogIn();
        var account = Hub.userData;
        // The first ship leads and the next two are its wingmen; -1 marks a place that stays
        // empty.
        int[] squad = [.. account.ShipList.Keys.Take(3).Select(int.Parse)];
        var campaign = PlayMode.Of(PLAY_DATA.PLAYMODE.CAMPAIGN);
        campaign.SendStageStart(
            new Flight
            {
                Mode = campaign.Id,
                Stage = campaign.Stage(Ids.FirstStage),
                Leaders = [squad[0], -1, -1],
                Wingmen = [squad[1], squad[2], -1, -1, -1, -1],
            }
        );
        Settle();
        Assert.Equal("", Box.Text);
        Assert.Equal(Ids.FirstStage, Tables.STAGE_ID);

        // Read after the start and before the end. The fuel check below takes NeedPlayToken off
        // this value, so the client's account loses the fuel with the reply to the end of the
        // battle. The variable still holds the object from the login, so that object must be
        // updated in place.
        long money = account.Money;
        int fuel = account.PlayToken;
        new Node("Battle").Add<LongBattle>();
        Fly(100);
        campaign.SendStageEnd(Clear: true);
        Settle();
        Assert.Equal("", Box.Text);
        Assert.True(Utility.IsClearStage(Ids.FirstStage));
        Assert.True(Utility.IsUnLockStage(SecondStage));
        var stage = Tables.dataStage.dic[Ids.FirstStage];
        // At least the stage's credits; other rewards of the flight may add to them.
        Assert.True(account.Money >= money + stage.Reward_Credit);
        // The first flight leads to the second level, which fills the tank a little.
        Assert.Equal(2, account.Level);
        Assert.Equal(fuel - stage.NeedPlayToken + Tables.lvAccount.dic[2].PlayToken_Give, account.PlayToken);
    }

    [Fact]
    public void No_account_is_made_before_the_tables_are_loaded()
    {
        var ships = Tables.dataShip.dic;
        // Without ships in the table a new account would begin with none. The login has to fail
        // without storing such an account, or the second login below would find it and its empty
        // list.
        Tables.dataShip.dic = [];
        Assert.False(TryLogIn());
        Tables.dataShip.dic = ships;
        LogIn();
        Assert.NotEmpty(Hub.userData.ShipList);
    }

    [Fact]
    public void Options_are_kept_until_the_next_login()
    {
        LogIn();
        Hub.SendOptionSetting(
            ProtectHanger: true,
            ProtectUser: false,
            new P_UserExtraOptionData { viewCrosshairType = 150, isInGameHpBar = true }
        );
        Settle();
        // Only a new login shows what the server has kept, as the client's own copy could still
        // hold what was sent.
        LogIn();
        Assert.True(Hub.userData.ProtectHanger);
        Assert.False(Hub.userData.ProtectUser);
        var options = Hub.ExtraData.UserOption!;
        Assert.Equal(150, options.viewCrosshairType);
        Assert.True(options.isInGameHpBar);
        // An option that was left out of the request stays false and does not turn into some
        // default.
        Assert.False(options.isDamageFonts);
    }

    [Fact]
    public void The_accounts_belong_to_the_first_of_two_running_games()
    {
        LogIn();
        // Runs on the same folder as the first server, which still holds the accounts.
        using var second = LocalServer.Start(Folder, Path.Combine(Folder, "packages"));
        Box.IsOpen = true;
        Hub.SendAuth(null!, "me", second.Address);
        Settle();
        Assert.Equal(nameof(Result.SE_LockFailed), Box.Text);
        Assert.Equal("", Hub.SessionToken);

        // When the first game has ended, the player tries again.
        Server.Dispose();
        Box.Text = "";
        Box.IsOpen = false;
        // Does what the box was waiting to do when closed, which is to try the login again at the
        // second server.
        Box.Next!();
        Settle();
        Assert.Equal("", Box.Text);
        Assert.NotEqual("", Hub.SessionToken);
    }

    /// <summary>Logs in a player as the title screen does it, and begins a battle.</summary>
    HeldBattle LogInAndFly()
    {
        App.DataFolder = Folder;
        // The battle must exist before anything can end the session, since it counts only what is
        // announced after it has subscribed.
        var battle = new Node("Battle").Add<HeldBattle>();
        GamePlatformControlManager.Instance.Login(GamePlatformControlManager.Guest);
        LogIn();
        return battle;
    }

    [Fact]
    public void A_battle_goes_on_while_nothing_happens_to_the_account()
    {
        var battle = LogInAndFly();
        LetGameAskForNews();
        Assert.Equal("", Box.Text);
        Assert.Equal(0, battle.Held);
    }

    /// <summary>Locks the account, as the owner of the server does it.</summary>
    /// <returns>The file that lists locked accounts.</returns>
    string LockAccount()
    {
        string file = Path.Combine(Folder, LocalServer.LockedFile);
        // A line begins with the ID of an account, and words after it are allowed. The other ID in
        // front shows that more than the first line is read.
        File.WriteAllText(file, $"u123\n{Hub.userData._id} since Monday\n");
        return file;
    }

    [Fact]
    public void A_locked_account_ends_the_running_game_and_the_player_is_told_once()
    {
        var battle = LogInAndFly();
        LockAccount();
        LetGameAskForNews();
        Assert.Equal("CE_BANNED_MEMBER", Box.Text);
        Assert.Equal(1, battle.Held);
        // Emptied so that a second message would show. The battle's count staying at 1 proves the
        // same for the announcement.
        Box.Text = "";
        LetGameAskForNews();
        Assert.Equal("", Box.Text);
        Assert.Equal(1, battle.Held);
    }

    [Fact]
    public void A_locked_account_can_do_nothing_until_it_is_unlocked()
    {
        LogIn();
        string file = LockAccount();
        // The lock works on a session that is already open, not just at the next login. Deleting
        // the file lifts it without a restart.
        AssertRefused(new C2S_ServerTime(), Result.SE_BlockedUser);
        Assert.False(TryLogIn());
        Assert.Equal(nameof(Result.SE_BlockedUser), Box.Text);
        File.Delete(file);
        LogIn();
    }

    [Fact]
    public void A_login_elsewhere_ends_the_running_game()
    {
        var battle = LogInAndFly();
        var (user, token) = (Hub.UserID, Hub.SessionToken);
        // Somebody else logs in who knows the player's key.
        var login = new C2S_Auth
        {
            Type = AccountType.Gameplatform,
            UserID = GamePlatformControlManager.Instance.GetUserID(),
            AccessString = GamePlatformControlManager.Instance.GetAccessToken(),
        };
        var packet = new RequestPacket { Protocol = nameof(C2S_Auth), Body = Json.Write(login) };
        // Posted past Hub, so the client learns nothing of this login and keeps its old token,
        // which the server no longer takes.
        Http.Post(Server.Address, System.Text.Encoding.UTF8.GetBytes(Json.Write(packet)));
        Settle();
        LetGameAskForNews();
        Assert.Equal("CE_PUSH_TRANSFER_KICKOUT", Box.Text);
        Assert.Equal(1, battle.Held);
        // Being sent away must not make the client take over the session of the other login.
        Assert.Equal(user, Hub.UserID);
        Assert.Equal(token, Hub.SessionToken);
    }

    /// <summary>Lets some time pass, in which the game asks what has happened to the account.</summary>
    static void LetGameAskForNews()
    {
        // Time passes in four steps of 5, with replies let in between, so that the client can ask,
        // hear the answer and act on it.
        for (int i = 0; i < 4; i++)
        {
            Fly(5);
            Settle();
        }
    }

    sealed class HeldBattle : Component
    {
        /// <summary>
        /// How often this battle was told that the player is sent away; the tests expect 0 or 1.
        /// </summary>
        public int Held;

        protected override void OnCreated() =>
            NetworkManager.Screens.Subscribe(ScreenEvent.SentAway, this, () => Held++);
    }
}
