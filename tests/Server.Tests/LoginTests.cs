using System.Text;
using System.Text.Json;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

public class LoginTests : ServerTest
{
    [Fact]
    public void A_new_player_gets_from_the_login_through_a_first_battle()
    {
        Assert.True(LogIn());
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
                Stage = campaign.Stage(111001),
                Leaders = [int.Parse(squad[0]), -1, -1],
                Wingmen = [int.Parse(squad[1]), int.Parse(squad[2]), -1, -1, -1, -1],
            }
        );
        Settle();
        Assert.Equal(111001, Tables.STAGE_ID);

        Assert.Equal("", Box.Text);
        long money = account.Money;
        int fuel = account.PlayToken;
        new Node("Battle").Add<LongBattle>();
        Fly(100);
        campaign.SendStageEnd(Clear: true);
        Settle();
        var stage = Tables.dataStage.dic[111001];
        Assert.Equal("", Box.Text);
        Assert.True(Utility.IsClearStage(111001) && Utility.IsUnLockStage(111002));
        Assert.True(account.Money >= money + stage.Reward_Credit);
        // The first flight leads to the second level, which fills the tank a little.
        Assert.Equal(
            (2, fuel - stage.NeedPlayToken + Tables.lvAccount.dic[2].PlayToken_Give),
            (account.Level, account.PlayToken)
        );
        Assert.Equal("", Box.Text);
    }

    [Fact]
    public void Accounts_survive_a_restart_and_a_write_cut_short()
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ada" });
        string file = Directory.GetFiles(Path.Combine(Folder, "accounts")).Single();
        File.WriteAllText(file + ".new", File.ReadAllText(file)[..200]);
        string ships = string.Join(' ', Hub.userData.ShipList.Keys);

        RestartServer();
        Assert.Null(Ask<S2C_ServerTime>(new C2S_ServerTime()));
        Assert.True(LogIn());
        Assert.Equal(("Ada", ships), (Hub.userData.Name, string.Join(' ', Hub.userData.ShipList.Keys)));
    }

    [Fact]
    public void A_game_started_twice_leaves_the_accounts_to_the_first()
    {
        LogIn();
        using (var second = LocalServer.Start(Folder, Path.Combine(Folder, "packages")))
        {
            Box.IsOpen = true;
            Hub.SendAuth(null!, "me", second.Address);
            Settle();
            Assert.Equal((nameof(Result.SE_LockFailed), ""), (Box.Text, Hub.SessionToken));
            Server.Dispose();
            (Box.Text, Box.IsOpen) = ("", false);
            Box.Next!();
            Settle();
            Assert.Equal("", Box.Text);
            Assert.NotEqual("", Hub.SessionToken);
        }
    }

    [Fact]
    public void A_locked_account_ends_the_game_that_is_being_played()
    {
        App.DataFolder = Folder;
        var battle = new Node("Battle").Add<HeldBattle>();
        GamePlatformControlManager.Instance.Login(GamePlatformControlManager.Guest);
        Assert.True(LogIn());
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
        Assert.False(LogIn());
        Assert.Equal(nameof(Result.SE_BlockedUser), Box.Text);

        File.Delete(file);
        Assert.True(LogIn());
        // Somebody else logs in who knows the player's key.
        var here = (Hub.UserID, Hub.SessionToken);
        Box.Text = "";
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
        Assert.Equal((here, "CE_PUSH_TRANSFER_KICKOUT", 2), ((Hub.UserID, Hub.SessionToken), Box.Text, battle.Held));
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

    [Fact]
    public void A_ship_that_the_game_has_lost_waits_until_it_is_back()
    {
        LogIn();
        string flagship = Hub.userData.FlagShip;
        int count = Hub.userData.ShipList.Count;
        Tables.dataShip.dic.Remove(int.Parse(flagship), out var row);
        RestartServer();
        Assert.True(LogIn());
        Assert.Equal(
            (count - 1, true),
            (Hub.userData.ShipList.Count, Hub.userData.ShipList.ContainsKey(Hub.userData.FlagShip))
        );
        Tables.dataShip.dic.Add(int.Parse(flagship), row!);
        RestartServer();
        LogIn();
        Assert.Contains(flagship, Hub.userData.ShipList.Keys);
    }

    [Fact]
    public void Nobody_begins_before_the_tables_are_there()
    {
        var ships = Tables.dataShip.dic;
        Tables.dataShip.dic = [];
        Assert.False(LogIn());
        Tables.dataShip.dic = ships;
        Assert.True(LogIn());
        Assert.NotEmpty(Hub.userData.ShipList);
    }

    [Theory]
    [InlineData(1970)]
    [InlineData(2095)]
    public void A_machine_with_a_wrong_clock_can_play(int year)
    {
        Server.Clock = () => new DateTime(year, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        Assert.True(LogIn());
        Hub.SendLobby();
        Settle();
        Assert.NotNull(
            Ask<S2C_StageStart>(
                new C2S_StageStart { RecordID = "111001", ShipList = ["11", .. Enumerable.Repeat("", 8)] }
            )
        );
        Assert.Equal("", Box.Text);
    }

    [Theory]
    [InlineData("{\"Data\":")]
    [InlineData("{}")]
    [InlineData("")]
    public void A_damaged_account_comes_back_as_the_last_run_has_left_it(string text)
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        string file = Directory.GetFiles(Path.Combine(Folder, "accounts")).Single();
        RestartServer();
        File.WriteAllText(file, text);
        LogInRestored();
        Assert.Equal(("Ann", text), (Hub.userData.Name, File.ReadAllText(file + ".damaged")));

        // Without a spare the player is told, and begins anew. Nothing that was damaged is lost.
        RestartServer();
        File.WriteAllText(file, text + " ");
        File.WriteAllText(file + ".spare", text);
        Assert.False(LogIn());
        Assert.Equal(nameof(Result.SE_DamagedUser), Box.Text);
        Assert.True(LogIn());
        Assert.Equal("", Hub.userData.Name);
        Assert.Equal(
            [text, text + " ", text],
            new[] { ".damaged", ".damaged2", ".spare.damaged" }.Select(it => File.ReadAllText(file + it))
        );
    }

    [Theory]
    [InlineData(6, "Ann")]
    [InlineData(8, "")]
    public void A_deleted_account_waits_for_its_player_for_a_week(int days, string name)
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        Ask<S2C_UserDelete>(new C2S_UserDelete { Text = "DELETE", Confirm = "DELETE" });
        RestartServer();
        Server.Clock = () => Now.AddDays(days);
        if (!LogIn())
        {
            Assert.Equal("SM_AccountRestore", Box.Text);
            Hub.SendUserDeleteCancel();
            Settle();
        }
        Assert.Equal(name, Hub.userData.Name);
    }

    [Fact]
    public void Nobody_meets_a_deleted_account_any_more()
    {
        LogIn("bea");
        string bea = Hub.userData._id;
        LogIn();
        string ann = Hub.userData._id;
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
        Assert.False(LogIn("bea"));
        Directory.Delete(inTheWay);
        Assert.NotEmpty(Directory.GetFiles(Folder, ann + "*", SearchOption.AllDirectories));
        LogIn("bea");
        Assert.Empty(Ask<S2C_FriendList>(new C2S_FriendList())!.FriendList!);
        Assert.Null(Ask<S2C_SearchFriend>(new C2S_SearchFriend { Name = "Ann" })!.UserData);
        Assert.Empty(Directory.GetFiles(Folder, ann + "*", SearchOption.AllDirectories));
        Assert.True(LogIn());
        Assert.Empty(Ask<S2C_ChatList>(new C2S_ChatList { Friend = true, FriendUserID = bea })!.FriendChatList);
    }

    /// <summary>The player is told first that the game goes on from an earlier time.</summary>
    void LogInRestored()
    {
        Assert.False(LogIn());
        Assert.Equal(nameof(Result.SE_RestoredUser), Box.Text);
        Assert.True(LogIn());
    }

    [Fact]
    public void An_account_that_is_gone_comes_back_from_its_spare()
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        string file = Directory.GetFiles(Path.Combine(Folder, "accounts")).Single();
        RestartServer();
        File.Delete(file);
        // A full disk is no reason to give the spare up.
        File.CreateSymbolicLink(file + ".new", "/dev/full");
        var accounts = new AccountStore(Path.GetDirectoryName(file)!);
        Assert.Throws<IOException>(() => accounts.LogIn(new C2S_Auth { UserID = "me" }, Now));
        LogInRestored();
        Assert.Equal("Ann", Hub.userData.Name);

        // A damaged spare is no reason to lose it for good.
        RestartServer();
        File.Delete(file);
        File.WriteAllText(file + ".spare", "{");
        Assert.False(LogIn());
        Assert.Equal(nameof(Result.SE_DamagedUser), Box.Text);
        Assert.True(LogIn());
        Assert.Equal(("", "{"), (Hub.userData.Name, File.ReadAllText(file + ".spare.damaged")));
    }

    [Theory]
    [InlineData(false, "Ann", "Bea")]
    [InlineData(true, "Cleo", "Cleo")]
    public void Two_accounts_that_change_at_once_are_stored_both_or_not_at_all(bool isWritten, string one, string other)
    {
        string folder = Path.Combine(Folder, "accounts");
        foreach (var (id, name) in new[] { ("me", "Ann"), ("you", "Bea") })
        {
            LogIn(id);
            Ask<S2C_Name>(new C2S_Name { Name = name });
        }
        // The game ends while both are being put into their places.
        Server.Dispose();
        string[] files = Directory.GetFiles(folder, "*.json");
        foreach (string file in files)
            File.WriteAllText(
                file + ".new",
                File.ReadAllText(file).Replace("\"Ann\"", "\"Cleo\"").Replace("\"Bea\"", "\"Cleo\"")
            );
        if (isWritten)
        {
            File.WriteAllLines(Path.Combine(folder, "together"), files.Select(Path.GetFileNameWithoutExtension)!);
            File.Move(files[0] + ".new", files[0], overwrite: true);
        }
        RestartServer();
        LogIn("me");
        Assert.Equal(one, Hub.userData.Name);
        LogIn("you");
        Assert.Equal(other, Hub.userData.Name);
    }

    [Fact]
    public void Accounts_that_a_full_disk_refuses_take_no_room_there()
    {
        var accounts = new AccountStore(Folder);
        foreach (string name in new[] { "ann", "bea" })
            accounts.Keep(accounts.LogIn(new C2S_Auth { UserID = name }, Now));
        File.CreateSymbolicLink(Path.Combine(Folder, accounts.All()[1].Data._id + ".json.new"), "/dev/full");
        Assert.Throws<IOException>(accounts.Store);
        Assert.Empty(Directory.GetFiles(Folder));
    }

    [Theory]
    // A damaged part comes from the spare, or begins anew where that has nothing better.
    [InlineData("\"Name\":\"Bea\"", "\"Name\":{}", true, "Ann")]
    [InlineData("\"Mails\":[]", "\"Mails\":[7]", true, "Bea")]
    [InlineData("\"EventStages\":null", "\"EventStages\":\"?\"", true, "Bea")]
    [InlineData("\"Access\":\"", "\"Access\":\"?", false, "Bea")]
    [InlineData("\"Access\":\"", "\"Access\":[],\"More\":\"", true, "Bea")]
    // These parts can be read, but no request could be answered with them.
    [InlineData("\"MissionEventList\":{", "\"MissionEventList\":{\"m1\":{},", true, "Bea")]
    [InlineData("\"Repair\":null", "\"Repair\":-1", true, "Bea")]
    // An account can't go on without ships, or with a level below 1.
    [InlineData("\"Flag\":\"Default\",\"Level\":1", "\"Flag\":\"Default\",\"Level\":-1", true, "Bea")]
    [InlineData("\"ShipList\":", "\"ShipList\":{},\"More\":", true, "Bea")]
    public void A_damaged_part_costs_only_itself(string part, string damaged, bool isTold, string name)
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        RestartServer();
        LogIn();
        Hub.userData.Money = 0;
        Prepare(static it => it.Data.Name = "Bea");
        string file = Directory.GetFiles(Path.Combine(Folder, "accounts"), "*.json").Single(),
            text = File.ReadAllText(file);
        Assert.Contains(part, text);
        RestartServer();
        File.WriteAllText(file, text.Replace(part, damaged));
        Assert.Equal(!isTold, LogIn());
        Assert.Equal(isTold ? nameof(Result.SE_MendedUser) : "", Box.Text);
        Assert.True(LogIn());
        Assert.Equal((name, 30000), (Hub.userData.Name, Hub.userData.Money));
    }

    [Fact]
    public void An_account_on_which_an_older_version_was_played_is_whole()
    {
        Prepare(static it => it.Account.KnowsScouting = true);
        LogIn();
        RestartServer();
        string file = Directory.GetFiles(Path.Combine(Folder, "accounts"), "*.json").Single(),
            own = "\"KnowsScouting\":true",
            text = Encoding.UTF8.GetString(CheckSum.Take(File.ReadAllBytes(file)));
        Assert.Contains(own, text);
        // The older version was killed, so the spare is still that of this one.
        File.WriteAllBytes(file, CheckSum.Add(Encoding.UTF8.GetBytes(text.Replace(own, "\"Scouted\":1"))));
        Assert.True(LogIn());
        Assert.Equal(("", false), (Box.Text, File.Exists(file + ".damaged")));
        Assert.Contains(own, File.ReadAllText(file));
    }

    [Fact]
    public void One_wrong_bit_anywhere_locks_nobody_out()
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        Server.Dispose();
        string folder = Path.Combine(Folder, "accounts"),
            file = Directory.GetFiles(folder, "*.json").Single();
        byte[] whole = File.ReadAllBytes(file);
        for (int place = 0; place < whole.Length; place += 1 + whole.Length / 300)
        {
            byte[] damaged = [.. whole];
            damaged[place] ^= (byte)(1 << place % 8);
            File.WriteAllBytes(file, damaged);
            var accounts = new AccountStore(folder);
            Account? account = null;
            for (int tries = 0; tries < 2 && account is null; tries++)
                try
                {
                    account = accounts.LogIn(new C2S_Auth { UserID = "me" }, Now);
                }
                catch (Refusal told) when (told.Reason == Result.SE_MendedUser) { }
            Assert.True(account is { Data.ShipList.Count: 7 }, $"{place}: {account?.Data.ShipList.Count}");
            var context = new RequestContext(accounts, account!, Now);
            context.CatchUp();
            Answers.After(context);
        }
    }

    [Fact]
    public void One_wrong_bit_in_a_large_account_costs_nothing()
    {
        Prepare(it =>
        {
            foreach (var ship in Tables.dataShip.dicGroup.Values)
                if (!it.Data.ShipList.ContainsKey($"{ship.id}"))
                    it.Give(RewardType.Ship, ship.id, 1);
        });
        string folder = Path.Combine(Folder, "accounts"),
            file = Directory.GetFiles(folder, "*.json").Single();
        byte[] whole = File.ReadAllBytes(file);
        string expected = Read();
        // Places all over the file, and every one at its end, where the sum stands.
        for (int place = 0; place < whole.Length; place += place < whole.Length - 40 ? 1 + whole.Length / 500 : 1)
        {
            byte[] damaged = [.. whole];
            damaged[place] ^= (byte)(1 << place % 8);
            File.WriteAllBytes(file, damaged);
            Assert.True(expected == Read(), $"{place}");
        }

        // There is no spare that could help.
        string Read() =>
            JsonSerializer.Serialize(new AccountStore(folder).LogIn(new C2S_Auth { UserID = "me" }, Now), Json.Options);
    }

    [Theory]
    [InlineData("\n")]
    [InlineData("")]
    public void An_account_edited_by_hand_is_read_as_it_stands(string end)
    {
        LogIn();
        RestartServer();
        string file = Directory.GetFiles(Path.Combine(Folder, "accounts"), "*.json").Single();
        string text = File.ReadAllText(file);
        text = text[..text.LastIndexOf(",\"Sum\"", StringComparison.Ordinal)] + "}" + end;
        File.WriteAllText(file, text.Replace("\"Money\":30000", "\"Money\":30001"));
        Assert.True(LogIn());
        Assert.Equal(30001, Hub.userData.Money);
        RestartServer();
        File.Delete(file);
        LogInRestored();
        Assert.Equal(30001, Hub.userData.Money);
    }

    [Theory]
    [InlineData("\"Money\":", "\"M??ey\":")]
    [InlineData("\"ShipList\":", "\"S??pList\":")]
    [InlineData("\"Money\":", "\"Mo~ey\":")]
    [InlineData("\"ShipList\":", "\"SiipList\":")]
    [InlineData("\"BoardData\":", "\"BoardData\":{\"Renewal\":false,\"Light\":[7],\"Dark\":[]},\"More\":")]
    public void Behind_a_damaged_name_lies_what_the_spare_has(string part, string damaged)
    {
        LogIn();
        RestartServer();
        string file = Directory.GetFiles(Path.Combine(Folder, "accounts"), "*.json").Single();
        File.WriteAllText(file, File.ReadAllText(file).Replace(part, damaged));
        LogIn();
        Assert.True(LogIn());
        Assert.Equal((30000, 7), (Hub.userData.Money, Hub.userData.ShipList.Count));
        Assert.NotNull(Ask<S2C_Name>(new C2S_Name { Name = "Ann" }));
    }

    [Fact]
    public void What_was_noted_while_the_clock_was_ahead_goes_back_with_it()
    {
        var (then, early) = (Now.AddYears(10), Now.AddDays(-5));
        Server.Clock = () => then;
        LogIn();
        string ship = Hub.userData.FlagShip;
        Ask<S2C_StageStart>(new C2S_StageStart { RecordID = "111001", ShipList = ["11", .. new string[8]] });
        Prepare(it =>
        {
            (it.Data.ShipList[ship].ScoutEndDate, it.Data.AdsDate, it.Data.CreateDate) = (
                then.AddHours(3),
                then,
                early
            );
            it.Mail("Shop_Package");
        });
        RestartServer();
        LogIn();
        var account = Hub.userData;
        Assert.Equal(
            (Now.AddHours(3), Now, early),
            (account.ShipList[ship].ScoutEndDate, account.AdsDate, account.CreateDate)
        );
        // Bought goods wait without an end.
        var mails = Ask<S2C_MailList>(new C2S_MailList())!.MailList;
        Assert.False(MailBox.Expires(mails.Single(static it => it.MailType == "Shop_Package")));
        // The length of a flight that was open meanwhile is unknown, so its report counts.
        var report = new C2S_StageEnd
        {
            RecordID = "111001",
            Clear = true,
            playTime = 100,
        };
        Assert.NotNull(Ask<S2C_StageEnd>(report));
    }

    [Fact]
    public void Events_and_the_month_last_as_long_as_ever_after_a_clock_that_was_days_ahead()
    {
        LogInFarOn();
        Hub.SendLobby();
        Hub.SendPlanetSupportStart("1", [1], SideType.LightSide, static () => { });
        Settle();
        var ends = Ends();
        Server.Clock = () => Now.AddDays(12);
        LogIn();
        RestartServer();
        foreach (int day in new[] { 1, 2 })
        {
            Server.Clock = () => Now.AddDays(day);
            LogIn();
        }
        Hub.SendLobby();
        Settle();
        Assert.Equal(ends, Ends());

        (DateTime, DateTime, DateTime, DateTime) Ends() =>
            (
                PLAY_DATA.ins.GetEventStageGroupData()!.EndDate,
                Hub.userData.MissionEventList.Values.Single().EndDate,
                Hub.userData.AttendList["1"].EndDate,
                Hub.userData.PlanetSupportData.PlanetList["1"].MiningEndDate
            );
    }

    /// <summary>The cases give the hours by which the clock was ahead, and the hour of the day at which it is put right.</summary>
    [Theory]
    [InlineData(24, 12)]
    [InlineData(24, 2)]
    [InlineData(7 * 24, 12)]
    [InlineData(30 * 24, 12)]
    public void An_account_that_was_made_while_the_clock_was_ahead_is_as_one_of_today(int ahead, int hour)
    {
        var time = Now.Date.AddHours(hour + ahead);
        Server.Clock = () => time;
        LogIn();
        time = Now.Date.AddHours(hour);
        for (int day = 0; day < 30; day++, time = time.AddDays(1))
            Assert.Equal(PlanOf("twin"), PlanOf("me"));

        string PlanOf(string id)
        {
            Assert.True(LogIn(id));
            var account = Hub.userData;
            return string.Join(
                '\n',
                [
                    $"{time} relief {account.PlanetSupportData.SeasonNO}",
                    .. account.AttendList.Values.Select(static it => $"calendar {it.RecordID} {it.NextReceiveDate}"),
                    .. account.MissionEventList.Values.Select(static it =>
                        $"event {it.EventRecordID} {it.BeginDate} {it.EndRewardDate}"
                    ),
                ]
            );
        }
    }

    [Fact]
    public void No_event_runs_twice_after_the_clock_has_gone_back_beyond_the_first_login()
    {
        Server.Clock = () => Now.AddMinutes(1);
        LogIn();
        Prepare(static it => it.Account.Seen = it.Now.AddDays(2));
        RestartServer();
        LogIn();
        Server.Clock = () => Now.AddDays(1);
        LogIn();
        Assert.Single(Hub.userData.MissionEventList);
    }

    /// <summary>One damaged date is no clock that was ahead, and costs neither its player nor the others their game.</summary>
    [Theory]
    [InlineData("9999-12-31")]
    [InlineData("0001-01-01")]
    public void An_impossible_date_keeps_nobody_out(string date)
    {
        LogIn("other");
        Prepare(it => (it.Account.Seen, it.Data.AdsDate) = (DateTime.Parse(date), Now.AddHours(1)));
        RestartServer();
        Assert.True(LogIn("other"));
        Assert.True(LogIn());
        Assert.NotNull(Ask<S2C_Name>(new C2S_Name { Name = "Ann" }));
    }

    [Fact]
    public void An_account_opens_also_with_a_ship_that_the_tables_no_longer_know()
    {
        Prepare(it => it.Data.ShipList[it.Data.FlagShip].RecordID = "999999");
        Assert.True(LogIn());
    }

    [Fact]
    public void An_account_opens_also_with_an_entry_that_holds_nothing()
    {
        Prepare(it => it.Data.ShipList["999"] = null!);
        Assert.True(LogIn());
        Assert.DoesNotContain("999", Hub.userData.ShipList.Keys);
    }

    [Theory]
    [InlineData("A", Result.SE_InvalidName)]
    [InlineData("Ada Lace", Result.SE_InvalidName)]
    [InlineData("שלום", Result.SE_InvalidName)]
    [InlineData("bea", Result.SE_DuplicatedName)]
    [InlineData("카모메", Result.Success)]
    public void Names_are_judged(string name, Result expected)
    {
        LogIn("other");
        Ask<S2C_Name>(new C2S_Name { Name = "Bea" });
        LogIn();
        Assert.Equal(expected, Ask<S2C_Name>(new C2S_Name { Name = name })!.Result);
    }

    [Fact]
    public void Options_are_the_same_after_the_next_login()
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
    public void A_player_can_change_the_first_name_a_few_times()
    {
        LogIn();
        int most = Tables.dataSystem.GetInt("NickNameChangeCount", 0);
        for (int i = 0; i <= most; i++)
            Assert.Equal(Result.Success, Ask<S2C_Name>(new C2S_Name { Name = $"Ada{i}" })!.Result);
        var last = Ask<S2C_Name>(new C2S_Name { Name = "Bea" })!;
        Assert.Equal((Result.SE_MaxBuyCount, $"Ada{most}"), (last.Result, last.Name));
    }

    [Fact]
    public void A_rude_word_comes_back_covered_with_the_rest_to_be_corrected()
    {
        LogIn();
        string word = Tables.dataFiltering.list[0],
            covered = new('*', word.Length);
        var name = Ask<S2C_Name>(new C2S_Name { Name = $"{word}A" })!;
        var line = Ask<S2C_Message>(new C2S_Message { Message = $"Not a {word} at all" })!;
        Assert.Equal((Result.SE_BadWordName, $"{covered}A"), (name.Result, name.Name));
        Assert.Equal((Result.SE_BadWordMessage, $"Not a {covered} at all"), (line.Result, line.Message));
        Assert.Equal(
            Result.Success,
            Ask<S2C_Message>(new C2S_Message { Message = "Come closer to this cumbersome ship" })!.Result
        );
    }
}
