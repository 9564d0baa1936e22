using System.Text;
using System.Text.Json;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Accounts on the disk: their files can be damaged, missing, or written by another version.</summary>
public sealed class AccountFileTests : ServerTest
{
    /// <summary>The file of the only account.</summary>
    string AccountFile => Directory.GetFiles(AccountFolder, "*.json").Single();

    [Fact]
    public void Accounts_survive_a_restart_and_an_interrupted_write()
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ada" });
        string file = AccountFile;
        File.WriteAllText(file + ".new", File.ReadAllText(file)[..200]);
        string ships = string.Join(' ', Hub.userData.ShipList.Keys);

        RestartServer();
        Assert.Null(Ask<S2C_ServerTime>(new C2S_ServerTime()));
        LogIn();
        Assert.Equal(("Ada", ships), (Hub.userData.Name, string.Join(' ', Hub.userData.ShipList.Keys)));
    }

    [Theory]
    [InlineData(false, "Ann", "Bea")]
    [InlineData(true, "Cleo", "Cleo")]
    public void Two_accounts_that_change_together_are_stored_both_or_not_at_all(
        bool isWritten,
        string one,
        string other
    )
    {
        foreach (var (id, name) in new[] { ("me", "Ann"), ("you", "Bea") })
        {
            LogIn(id);
            Ask<S2C_Name>(new C2S_Name { Name = name });
        }
        // The game ends while both are being put into their places.
        Server.Dispose();
        string[] files = Directory.GetFiles(AccountFolder, "*.json");
        foreach (string file in files)
            File.WriteAllText(
                file + ".new",
                File.ReadAllText(file).Replace("\"Ann\"", "\"Cleo\"").Replace("\"Bea\"", "\"Cleo\"")
            );
        if (isWritten)
        {
            File.WriteAllLines(
                Path.Combine(AccountFolder, "together"),
                files.Select(Path.GetFileNameWithoutExtension)!
            );
            File.Move(files[0] + ".new", files[0], overwrite: true);
        }
        RestartServer();
        LogIn("me");
        Assert.Equal(one, Hub.userData.Name);
        LogIn("you");
        Assert.Equal(other, Hub.userData.Name);
    }

    [Fact]
    public void Accounts_that_do_not_fit_on_a_full_disk_leave_no_files_there()
    {
        var accounts = new AccountStore(Folder);
        foreach (string name in new[] { "ann", "bea" })
            accounts.Keep(accounts.LogIn(new C2S_Auth { UserID = name }, Now));
        File.CreateSymbolicLink(Path.Combine(Folder, accounts.All()[1].Data._id + ".json.new"), "/dev/full");
        Assert.Throws<IOException>(accounts.Store);
        Assert.Empty(Directory.GetFiles(Folder));
    }

    [Theory]
    [InlineData("{\"Data\":")]
    [InlineData("{}")]
    [InlineData("")]
    public void A_damaged_account_is_restored_from_its_spare_file(string text)
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        string file = AccountFile;
        RestartServer();
        File.WriteAllText(file, text);
        LogInRestored();
        Assert.Equal(("Ann", text), (Hub.userData.Name, File.ReadAllText(file + ".damaged")));

        // Without a spare the player is told, and begins anew. Nothing that was damaged is lost.
        RestartServer();
        File.WriteAllText(file, text + " ");
        File.WriteAllText(file + ".spare", text);
        Assert.False(TryLogIn());
        Assert.Equal(nameof(Result.SE_DamagedUser), Box.Text);
        LogIn();
        Assert.Equal("", Hub.userData.Name);
        Assert.Equal(
            [text, text + " ", text],
            new[] { ".damaged", ".damaged2", ".spare.damaged" }.Select(it => File.ReadAllText(file + it))
        );
    }

    [Fact]
    public void A_missing_account_is_restored_from_its_spare_file()
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        string file = AccountFile;
        RestartServer();
        File.Delete(file);
        // A full disk is no reason to give the spare up.
        File.CreateSymbolicLink(file + ".new", "/dev/full");
        var accounts = OpenAccounts();
        Assert.Throws<IOException>(() => accounts.LogIn(new C2S_Auth { UserID = "me" }, Now));
        LogInRestored();
        Assert.Equal("Ann", Hub.userData.Name);

        // A damaged spare is no reason to lose it for good.
        RestartServer();
        File.Delete(file);
        File.WriteAllText(file + ".spare", "{");
        Assert.False(TryLogIn());
        Assert.Equal(nameof(Result.SE_DamagedUser), Box.Text);
        LogIn();
        Assert.Equal(("", "{"), (Hub.userData.Name, File.ReadAllText(file + ".spare.damaged")));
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
    public void A_damaged_part_of_an_account_leaves_the_other_parts_as_they_are(
        string part,
        string damaged,
        bool isTold,
        string name
    )
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        RestartServer();
        LogIn();
        Hub.userData.Money = 0;
        Prepare(static it => it.Data.Name = "Bea");
        string file = AccountFile,
            text = File.ReadAllText(file);
        Assert.Contains(part, text);
        RestartServer();
        File.WriteAllText(file, text.Replace(part, damaged));
        Assert.Equal(!isTold, TryLogIn());
        Assert.Equal(isTold ? nameof(Result.SE_MendedUser) : "", Box.Text);
        LogIn();
        Assert.Equal((name, 30000), (Hub.userData.Name, Hub.userData.Money));
    }

    [Theory]
    [InlineData("\"Money\":", "\"M??ey\":")]
    [InlineData("\"ShipList\":", "\"S??pList\":")]
    [InlineData("\"Money\":", "\"Mo~ey\":")]
    [InlineData("\"ShipList\":", "\"SiipList\":")]
    [InlineData("\"BoardData\":", "\"BoardData\":{\"Renewal\":false,\"Light\":[7],\"Dark\":[]},\"More\":")]
    public void Fields_whose_names_are_damaged_come_from_the_spare_file(string part, string damaged)
    {
        LogIn();
        RestartServer();
        string file = AccountFile;
        File.WriteAllText(file, File.ReadAllText(file).Replace(part, damaged));
        // The first login may only bring the message that the account was mended.
        TryLogIn();
        LogIn();
        Assert.Equal((30000, 7), (Hub.userData.Money, Hub.userData.ShipList.Count));
        Assert.NotNull(Ask<S2C_Name>(new C2S_Name { Name = "Ann" }));
    }

    [Fact]
    public void An_account_with_any_wrong_bit_still_opens()
    {
        LogIn();
        Ask<S2C_Name>(new C2S_Name { Name = "Ann" });
        Server.Dispose();
        string folder = AccountFolder,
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
    public void A_wrong_bit_is_corrected_without_a_spare_file()
    {
        Prepare(it =>
        {
            foreach (var ship in Tables.dataShip.dicGroup.Values)
                if (!it.Data.ShipList.ContainsKey($"{ship.id}"))
                    it.Give(RewardType.Ship, ship.id, 1);
        });
        string folder = AccountFolder,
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
        string file = AccountFile;
        string text = File.ReadAllText(file);
        text = text[..text.LastIndexOf(",\"Sum\"", StringComparison.Ordinal)] + "}" + end;
        File.WriteAllText(file, text.Replace("\"Money\":30000", "\"Money\":30001"));
        LogIn();
        Assert.Equal(30001, Hub.userData.Money);
        RestartServer();
        File.Delete(file);
        LogInRestored();
        Assert.Equal(30001, Hub.userData.Money);
    }

    [Fact]
    public void An_account_saved_by_an_older_version_is_not_taken_for_damaged()
    {
        Prepare(static it => it.Account.KnowsScouting = true);
        LogIn();
        RestartServer();
        string file = AccountFile,
            own = "\"KnowsScouting\":true",
            text = Encoding.UTF8.GetString(CheckSum.Take(File.ReadAllBytes(file)));
        Assert.Contains(own, text);
        // The older version was killed, so the spare is still that of this one.
        File.WriteAllBytes(file, CheckSum.Add(Encoding.UTF8.GetBytes(text.Replace(own, "\"Scouted\":1"))));
        LogIn();
        Assert.Equal(("", false), (Box.Text, File.Exists(file + ".damaged")));
        Assert.Contains(own, File.ReadAllText(file));
    }

    [Fact]
    public void A_ship_that_is_missing_in_the_tables_returns_with_its_row()
    {
        LogIn();
        string flagship = Hub.userData.FlagShip;
        int count = Hub.userData.ShipList.Count;
        Tables.dataShip.dic.Remove(int.Parse(flagship), out var row);
        RestartServer();
        LogIn();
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
    public void An_account_with_an_unknown_ship_opens()
    {
        Prepare(it => it.Data.ShipList[it.Data.FlagShip].RecordID = "999999");
        LogIn();
    }

    [Fact]
    public void An_account_with_an_empty_entry_opens_without_it()
    {
        Prepare(it => it.Data.ShipList["999"] = null!);
        LogIn();
        Assert.DoesNotContain("999", Hub.userData.ShipList.Keys);
    }

    /// <summary>The player is told first that the game goes on from an earlier time.</summary>
    void LogInRestored()
    {
        Assert.False(TryLogIn());
        Assert.Equal(nameof(Result.SE_RestoredUser), Box.Text);
        LogIn();
    }
}
