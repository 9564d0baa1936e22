using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>From the login to the first battle, and what ends a session or an account.</summary>
public sealed class LoginTests : ServerTest
{
    [Fact]
    public void A_new_player_can_log_in_and_win_a_first_battle()
    {
        LogIn();
        var account = Hub.userData;
        Assert.Equal(account.FlagShip, account.ShipList[account.FlagShip].RecordID);
        Assert.Equal(["1", "11"], account.LicenseList);
        Assert.Equal(
            [SideType.LightSide, SideType.DarkSide],
            account.ShipList.Keys.Select(it => Tables.dataShip.dic[int.Parse(it)].type_side).Distinct()
        );
        Assert.InRange(Hub.GetCurrentTime(), Now, Now.AddMinutes(1));

        Hub.SendLobby();
        Hub.SendName("Ada");
        Settle();
        Assert.Equal(("Ada", GuildUser_State.None), (account.Name, Hub.userGuildState));

        string[] squad = [.. account.ShipList.Keys.Take(3)];
        var campaign = PlayMode.Of(PLAY_DATA.PLAYMODE.CAMPAIGN);
        campaign.SendStageStart(
            new Flight
            {
                Mode = campaign.Id,
                Stage = campaign.Stage(Ids.FirstStage),
                Leaders = [int.Parse(squad[0]), -1, -1],
                Wingmen = [int.Parse(squad[1]), int.Parse(squad[2]), -1, -1, -1, -1],
            }
        );
        Settle();
        Assert.Equal(Ids.FirstStage, Tables.STAGE_ID);

        Assert.Equal("", Box.Text);
        long money = account.Money;
        int fuel = account.PlayToken;
        new Node("Battle").Add<LongBattle>();
        Fly(100);
        campaign.SendStageEnd(Clear: true);
        Settle();
        var stage = Tables.dataStage.dic[Ids.FirstStage];
        Assert.Equal("", Box.Text);
        Assert.True(Utility.IsClearStage(Ids.FirstStage) && Utility.IsUnLockStage(111002));
        Assert.True(account.Money >= money + stage.Reward_Credit);
        // The first flight leads to the second level, which fills the tank a little.
        Assert.Equal(
            (2, fuel - stage.NeedPlayToken + Tables.lvAccount.dic[2].PlayToken_Give),
            (account.Level, account.PlayToken)
        );
        Assert.Equal("", Box.Text);
    }

    [Fact]
    public void No_account_is_made_before_the_tables_are_loaded()
    {
        var ships = Tables.dataShip.dic;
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
        LogIn();
        var (account, options) = (Hub.userData, Hub.ExtraData.UserOption!);
        Assert.Equal((true, false), (account.ProtectHanger, account.ProtectUser));
        Assert.Equal((150, true, false), (options.viewCrosshairType, options.isInGameHpBar, options.isDamageFonts));
    }

    [Fact]
    public void The_accounts_belong_to_the_first_of_two_running_games()
    {
        LogIn();
        using (var second = LocalServer.Start(Folder, Path.Combine(Folder, "packages")))
        {
            Box.IsOpen = true;
            Hub.SendAuth(null!, "me", second.Address);
            Settle();
            Assert.Equal((nameof(Result.SE_LockFailed), ""), (Box.Text, Hub.SessionToken));
            Server.Dispose();
            Box.Text = "";
            Box.IsOpen = false;
            Box.Next!();
            Settle();
            Assert.Equal("", Box.Text);
            Assert.NotEqual("", Hub.SessionToken);
        }
    }

    [Fact]
    public void A_locked_account_ends_the_running_game()
    {
        App.DataFolder = Folder;
        var battle = new Node("Battle").Add<HeldBattle>();
        GamePlatformControlManager.Instance.Login(GamePlatformControlManager.Guest);
        LogIn();
        Fly(20);
        Settle();
        Assert.Equal(("", 0), (Box.Text, battle.Held));

        string file = Path.Combine(Folder, LocalServer.LockedFile);
        File.WriteAllText(file, $"u123\n{Hub.userData._id} since Monday\n");
        Beat();
        Assert.Equal(("CE_BANNED_MEMBER", 1), (Box.Text, battle.Held));
        Assert.Null(Ask<S2C_ServerTime>(new C2S_ServerTime()));
        Assert.Equal(nameof(Result.SE_BlockedUser), Box.Text);
        // The player is told once, until the game starts anew.
        Box.Text = "";
        Beat();
        Assert.Equal(("", 1), (Box.Text, battle.Held));
        Assert.False(TryLogIn());
        Assert.Equal(nameof(Result.SE_BlockedUser), Box.Text);

        File.Delete(file);
        LogIn();
    }

    [Fact]
    public void A_login_elsewhere_ends_the_running_game()
    {
        App.DataFolder = Folder;
        var battle = new Node("Battle").Add<HeldBattle>();
        GamePlatformControlManager.Instance.Login(GamePlatformControlManager.Guest);
        LogIn();
        // Somebody else logs in who knows the player's key.
        var here = (Hub.UserID, Hub.SessionToken);
        using var other = new HttpClient();
        var login = new C2S_Auth
        {
            Type = AccountType.Gameplatform,
            UserID = GamePlatformControlManager.Instance.GetUserID(),
            AccessString = GamePlatformControlManager.Instance.GetAccessToken(),
        };
        var sent = other.PostAsync(
            Server.Address,
            new StringContent(
                Json.Write(new RequestPacket { Protocol = nameof(C2S_Auth), Body = Json.Write(login) }),
                System.Text.Encoding.UTF8,
                "application/json"
            )
        );
        while (!sent.IsCompleted)
            Settle();
        Beat();
        Assert.Equal((here, "CE_PUSH_TRANSFER_KICKOUT", 1), ((Hub.UserID, Hub.SessionToken), Box.Text, battle.Held));
    }

    /// <summary>The game asks what has happened to the account.</summary>
    static void Beat()
    {
        for (int i = 0; i < 4; i++)
        {
            Fly(5);
            Settle();
        }
    }

    sealed class HeldBattle : Component
    {
        public int Held;

        protected override void OnCreated() =>
            NetworkManager.Screens.Subscribe(ScreenEvent.SentAway, this, () => Held++);
    }

    [Theory]
    [InlineData(6, "Ann")]
    [InlineData(8, "")]
    public void A_deleted_account_can_be_restored_for_a_week(int days, string name)
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        Ask<S2C_UserDelete>(new C2S_UserDelete { Text = "DELETE", Confirm = "DELETE" });
        RestartServer();
        Server.Clock = () => Now.AddDays(days);
        if (!TryLogIn())
        {
            Assert.Equal("SM_AccountRestore", Box.Text);
            Hub.SendUserDeleteCancel();
            Settle();
        }
        Assert.Equal(name, Hub.userData.Name);
    }

    [Fact]
    public void After_a_week_nothing_is_left_of_a_deleted_account()
    {
        string bea = LogInAs("bea");
        string ann = LogInAs();
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = bea });
        LogIn("bea");
        Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = ann, Accept = true });
        Ask<S2C_FriendChat>(new C2S_FriendChat { UserID = ann, Chat = "Where are you?" });
        RestartServer();
        LogIn();
        var delete = new C2S_UserDelete { Text = "DELETE", Confirm = "DELETE" };
        Ask<S2C_UserDelete>(delete);
        // Asking for it again doesn't begin the wait anew.
        Server.Clock = static () => Now.AddDays(6);
        Ask<S2C_UserDelete>(delete);

        Server.Clock = static () => Now.AddDays(8);
        // While nothing can be written, nothing goes.
        string inTheWay = Path.Combine(Folder, "accounts", bea + ".json.new");
        Directory.CreateDirectory(inTheWay);
        Assert.False(TryLogIn("bea"));
        Directory.Delete(inTheWay);
        Assert.NotEmpty(Directory.GetFiles(Folder, ann + "*", SearchOption.AllDirectories));
        LogIn("bea");
        Assert.Empty(Ask<S2C_FriendList>(new C2S_FriendList())!.FriendList!);
        Assert.Null(Ask<S2C_SearchFriend>(new C2S_SearchFriend { Name = "Ann" })!.UserData);
        Assert.Empty(Directory.GetFiles(Folder, ann + "*", SearchOption.AllDirectories));
        LogIn();
        Assert.Empty(Ask<S2C_ChatList>(new C2S_ChatList { Friend = true, FriendUserID = bea })!.FriendChatList);
    }
}
