/*
 * Tests what becomes of stored accounts when the server stops, a write breaks off, the disk is
 * full, or files are damaged, edited or lost. A typical test logs in, restarts the server so that
 * it closes the account, changes the files and logs in again. Beside the .json file there can be
 * .new for a write in progress, .spare for a state to fall back on, and .damaged for what couldn't
 * be read. After a repair the first login is refused with a message in Box and the second
 * succeeds, so the helpers log in twice.
 */
using System.Text;
using System.Text.Json;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Accounts on the disk: their files can be damaged, missing, or written by another version.</summary>
public sealed class AccountFileTests : ServerTest
{
    // What a new player has.
    const int Credits = 30_000;
    const int Ships = 7;

    /// <summary>The file of the only account.</summary>
    string AccountFile => Directory.GetFiles(AccountFolder, "*.json").Single();

    /// <summary>Stores an account under the name Ann, and returns its file. The server has closed it.</summary>
    string StoreAnn()
    {
        LogIn();
        TakeName("Ann");
        string file = AccountFile;
        RestartServer();
        return file;
    }

    /// <summary>Logs in a player who is told first that the game goes on from an earlier time.</summary>
    void LogInRestored()
    {
        Assert.False(TryLogIn());
        Assert.Equal(nameof(Result.SE_RestoredUser), Box.Text);
        LogIn();
    }

    /// <summary>Logs in a player whose account is lost, who is told so and begins anew.</summary>
    void LogInAnew()
    {
        Assert.False(TryLogIn());
        Assert.Equal(nameof(Result.SE_DamagedUser), Box.Text);
        LogIn();
        Assert.Equal("", Hub.userData.Name);
    }

    [Fact]
    public void Accounts_survive_a_restart_and_an_interrupted_write()
    {
        LogIn();
        TakeName("Ann");
        string[] ships = [.. Hub.userData.ShipList.Keys];
        // Leaves the first 200 characters of the account as a .new file, as a write that broke off
        // would. The restart must not put them in the place of the whole file.
        File.WriteAllText(AccountFile + ".new", File.ReadAllText(AccountFile)[..200]);
        RestartServer();
        LogIn();
        Assert.Equal("Ann", Hub.userData.Name);
        Assert.Equal(ships, Hub.userData.ShipList.Keys);
    }

    [Fact]
    public void A_restart_ends_the_session()
    {
        LogIn();
        RestartServer();
        AssertRefused(new C2S_ServerTime());
    }

    /// <summary>Renames Ann and Bea to Cleo, and ends the game while both accounts are being stored.</summary>
    /// <param name="areListed">
    /// Whether the game came as far as the list of files that belong together, and put the first one in its place.
    /// </param>
    void EndWhileTwoAreStored(bool areListed)
    {
        foreach (var (id, name) in new[] { ("ann", "Ann"), ("bea", "Bea") })
        {
            LogIn(id);
            TakeName(name);
        }
        Server.Dispose();
        string[] files = Directory.GetFiles(AccountFolder, "*.json");
        foreach (string file in files)
        {
            string text = File.ReadAllText(file).Replace("\"Ann\"", "\"Cleo\"").Replace("\"Bea\"", "\"Cleo\"");
            File.WriteAllText(file + ".new", text);
        }
        if (areListed)
        {
            // The list holds one id per line, which is the file name without .json. Once the first
            // file is moved, one account is already Cleo while the other has only its .new file,
            // so the restart has to finish the second.
            string[] ids = [.. files.Select(static it => Path.GetFileNameWithoutExtension(it))];
            File.WriteAllLines(Path.Combine(AccountFolder, "together"), ids);
            File.Move(files[0] + ".new", files[0], overwrite: true);
        }
        RestartServer();
    }

    [Fact]
    public void Accounts_that_change_together_are_both_stored_once_they_are_listed()
    {
        EndWhileTwoAreStored(areListed: true);
        LogIn("ann");
        Assert.Equal("Cleo", Hub.userData.Name);
        LogIn("bea");
        Assert.Equal("Cleo", Hub.userData.Name);
    }

    /// <summary>
    /// Without the list nothing tells that both .new files are complete, so neither may be used.
    /// </summary>
    [Fact]
    public void Accounts_that_change_together_both_stay_as_they_were_until_they_are_listed()
    {
        EndWhileTwoAreStored(areListed: false);
        LogIn("ann");
        Assert.Equal("Ann", Hub.userData.Name);
        LogIn("bea");
        Assert.Equal("Bea", Hub.userData.Name);
    }

    [Fact]
    public void Accounts_that_do_not_fit_on_a_full_disk_leave_no_files_there()
    {
        var accounts = new AccountStore(Folder);
        foreach (string name in new[] { "ann", "bea" })
            accounts.Keep(accounts.LogIn(new C2S_Auth { UserID = name }, Now));
        // Writes to /dev/full fail as on a disk without space, so the second account can't be
        // written. Afterwards neither this link nor a file of the first account may be left, or
        // one of the two would be stored without the other.
        File.CreateSymbolicLink(Path.Combine(Folder, accounts.All()[1].Data._id + ".json.new"), "/dev/full");
        Assert.Throws<IOException>(accounts.Store);
        Assert.Empty(Directory.GetFiles(Folder));
    }

    [Theory]
    [InlineData("{\"Data\":")]
    [InlineData("{}")]
    [InlineData("")]
    public void A_damaged_account_is_restored_from_its_spare_file(string damaged)
    {
        string file = StoreAnn();
        File.WriteAllText(file, damaged);
        LogInRestored();
        Assert.Equal("Ann", Hub.userData.Name);
        Assert.Equal(damaged, File.ReadAllText(file + ".damaged"));
    }

    [Theory]
    [InlineData("{\"Data\":")]
    [InlineData("{}")]
    [InlineData("")]
    public void A_player_whose_spare_file_is_damaged_too_begins_anew_and_both_files_are_kept(string damaged)
    {
        string file = StoreAnn();
        // The added space makes the two files differ, so the assertions below can tell which one
        // was kept under which name.
        File.WriteAllText(file, damaged + " ");
        File.WriteAllText(file + ".spare", damaged);
        LogInAnew();
        Assert.Equal(damaged + " ", File.ReadAllText(file + ".damaged"));
        Assert.Equal(damaged, File.ReadAllText(file + ".spare.damaged"));
    }

    [Fact]
    public void A_file_that_is_damaged_again_does_not_replace_the_one_that_was_kept()
    {
        string file = StoreAnn();
        File.WriteAllText(file, "first");
        LogInRestored();
        RestartServer();
        File.WriteAllText(file, "second");
        // With a sound spare the account would be restored once more. Only when both files are
        // damaged does the player begin anew.
        File.WriteAllText(file + ".spare", "spare");
        LogInAnew();
        Assert.Equal("first", File.ReadAllText(file + ".damaged"));
        Assert.Equal("second", File.ReadAllText(file + ".damaged2"));
    }

    [Fact]
    public void A_missing_account_is_restored_from_its_spare_file()
    {
        File.Delete(StoreAnn());
        LogInRestored();
        Assert.Equal("Ann", Hub.userData.Name);
    }

    [Fact]
    public void A_spare_file_is_kept_while_the_disk_is_full()
    {
        string file = StoreAnn();
        File.Delete(file);
        // The restored account can't be written through this link, so the login fails. The spare
        // must outlast that failure, or the next login would find nothing to restore.
        File.CreateSymbolicLink(file + ".new", "/dev/full");
        var accounts = OpenAccounts();
        Assert.Throws<IOException>(() => accounts.LogIn(new C2S_Auth { UserID = "me" }, Now));
        LogInRestored();
        Assert.Equal("Ann", Hub.userData.Name);
    }

    [Fact]
    public void A_damaged_spare_file_of_a_missing_account_is_kept()
    {
        string file = StoreAnn();
        File.Delete(file);
        File.WriteAllText(file + ".spare", "{");
        LogInAnew();
        Assert.Equal("{", File.ReadAllText(file + ".spare.damaged"));
    }

    /// <summary>Stores an account that is called Ann in its spare file, and Bea since, and damages a part of it.</summary>
    void DamagePart(string part, string damaged)
    {
        StoreAnn();
        LogIn();
        Prepare(static it => it.Data.Name = "Bea");
        string file = AccountFile;
        // The text is read before the restart and written after it, when the server has closed the
        // account. The check for part is needed because Replace would otherwise change nothing,
        // and a sound account would be tested.
        string text = File.ReadAllText(file);
        Assert.Contains(part, text);
        RestartServer();
        File.WriteAllText(file, text.Replace(part, damaged));
    }

    /// <summary>
    /// The last value is the player's name afterwards. Only a damaged name falls back to Ann from
    /// the spare file; damage elsewhere leaves Bea from the main one. Cases with "More" give a
    /// field a wrong value and move the real one under that other name, so the JSON stays well
    /// formed.
    /// </summary>
    [Theory]
    // A damaged part comes from the spare file, or begins anew where that has nothing better.
    [InlineData("\"Name\":\"Bea\"", "\"Name\":{}", "Ann")]
    [InlineData("\"Mails\":[]", "\"Mails\":[7]", "Bea")]
    [InlineData("\"EventStages\":null", "\"EventStages\":\"?\"", "Bea")]
    [InlineData("\"Access\":\"", "\"Access\":[],\"More\":\"", "Bea")]
    // These parts can be read, but no request could be answered with them.
    [InlineData("\"MissionEventList\":{", "\"MissionEventList\":{\"m1\":{},", "Bea")]
    [InlineData("\"Repair\":null", "\"Repair\":-1", "Bea")]
    // An account can't go on without ships, or with a level below 1.
    [InlineData("\"Flag\":\"Default\",\"Level\":1", "\"Flag\":\"Default\",\"Level\":-1", "Bea")]
    [InlineData("\"ShipList\":", "\"ShipList\":{},\"More\":", "Bea")]
    public void A_damaged_part_of_an_account_leaves_the_other_parts_as_they_are(
        string part,
        string damaged,
        string name
    )
    {
        DamagePart(part, damaged);
        Assert.False(TryLogIn());
        Assert.Equal(nameof(Result.SE_MendedUser), Box.Text);
        LogIn();
        Assert.Equal(name, Hub.userData.Name);
        Assert.Equal(Credits, Hub.userData.Money);
    }

    [Fact]
    public void A_damaged_key_of_an_account_locks_nobody_out_and_needs_no_message()
    {
        // The key is still a string, only with a ? in front, so it can be read and isn't reported,
        // unlike the list that stands in its place in a case above.
        DamagePart("\"Access\":\"", "\"Access\":\"?");
        LogIn();
        Assert.Equal("", Box.Text);
        Assert.Equal("Bea", Hub.userData.Name);
        Assert.Equal(Credits, Hub.userData.Money);
    }

    /// <summary>
    /// The text stays valid JSON, and the damage shows only in a known field that is missing or,
    /// for BoardData, holds something else. Taken as it stands, the account would lose its money or
    /// its ships.
    /// </summary>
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
        Assert.Equal(Credits, Hub.userData.Money);
        Assert.Equal(Ships, Hub.userData.ShipList.Count);
        AssertAccepted(new C2S_Name { Name = "Ann" });
    }

    [Fact]
    public void An_account_with_any_wrong_bit_still_opens()
    {
        string file = StoreAnn();
        Server.Dispose();
        byte[] whole = File.ReadAllBytes(file);
        // Some 300 places all over the file.
        for (int place = 0; place < whole.Length; place += 1 + whole.Length / 300)
        {
            // Starts from the sound bytes in each round, so the main file never has more than one
            // wrong bit. With 6,000 bytes the step is 21, which gives 286 places.
            File.WriteAllBytes(file, WithWrongBit(whole, place));
            var accounts = OpenAccounts();
            var account = LogInMended(accounts);
            Assert.True(
                account.Data.ShipList.Count == Ships,
                $"{account.Data.ShipList.Count} ships are left after a wrong bit at {place}."
            );
            // Opening isn't enough: the account must also get through CatchUp and Answers.After
            // without an exception.
            var context = new RequestContext(accounts, account, Now);
            context.CatchUp();
            Answers.After(context);
        }

        // The first login may only bring the message that the account was mended.
        static Account LogInMended(AccountStore accounts)
        {
            var login = new C2S_Auth { UserID = "me" };
            try
            {
                return accounts.LogIn(login, Now);
            }
            catch (Refusal told) when (told.Reason == Result.SE_MendedUser)
            {
                // Only this refusal means that the account was mended and can now be opened. One
                // for another reason passes the filter by and fails the test.
                return accounts.LogIn(login, Now);
            }
        }
    }

    static byte[] WithWrongBit(byte[] file, int place)
    {
        byte[] damaged = [.. file];
        // The % binds tighter than the <<, so the place picks the bit: place 10 flips bit 2, which
        // has the value 4.
        damaged[place] ^= (byte)(1 << place % 8);
        return damaged;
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
        string file = AccountFile;
        byte[] whole = File.ReadAllBytes(file);
        string expected = Read();
        // Some 500 places all over the file, and every one at its end, where the sum stands.
        int sum = whole.Length - 40;
        // Before the last 40 bytes the step depends on the length, and is 101 for 50,000 bytes;
        // from there on it is 1.
        for (int place = 0; place < whole.Length; place += place < sum ? 1 + whole.Length / 500 : 1)
        {
            File.WriteAllBytes(file, WithWrongBit(whole, place));
            Assert.True(expected == Read(), $"A wrong bit at {place} isn't corrected.");
        }

        // Opens the account in a new store and turns it into text, so that a difference in any
        // field written there shows. LogIn throws when it has to tell of a repair, so the
        // correction must also be silent.
        string Read() =>
            JsonSerializer.Serialize(OpenAccounts().LogIn(new C2S_Auth { UserID = "me" }, Now), Json.Options);
    }

    [Theory]
    [InlineData("\n")]
    [InlineData("")]
    public void An_account_edited_by_hand_is_read_as_it_stands(string end)
    {
        const int Edited = Credits + 1;
        LogIn();
        RestartServer();
        string file = AccountFile;
        string text = File.ReadAllText(file);
        // Editors know nothing of the sum at the end.
        text = text[..text.LastIndexOf(",\"Sum\"", StringComparison.Ordinal)] + "}" + end;
        File.WriteAllText(file, text.Replace($"\"Money\":{Credits}", $"\"Money\":{Edited}"));
        LogIn();
        Assert.Equal(Edited, Hub.userData.Money);
        // The rest shows that the edit has reached the spare file too, which is all that is left
        // once the main one is deleted.
        RestartServer();
        File.Delete(file);
        LogInRestored();
        Assert.Equal(Edited, Hub.userData.Money);
    }

    [Fact]
    public void An_account_saved_by_an_older_version_is_not_taken_for_damaged()
    {
        const string OfThisVersion = "\"KnowsScouting\":true";
        const string OfTheOlderOne = "\"Scouted\":1";
        Prepare(static it => it.Account.KnowsScouting = true);
        LogIn();
        RestartServer();
        string file = AccountFile;
        // Take gives the text without its sum, and Add below puts a new sum to the changed text.
        // The file is therefore sound and differs only in its fields, which must not be taken for
        // damage.
        string text = Encoding.UTF8.GetString(CheckSum.Take(File.ReadAllBytes(file)));
        Assert.Contains(OfThisVersion, text);
        // The older version was killed, so the spare is still that of this one.
        File.WriteAllBytes(file, CheckSum.Add(Encoding.UTF8.GetBytes(text.Replace(OfThisVersion, OfTheOlderOne))));
        LogIn();
        Assert.Equal("", Box.Text);
        Assert.False(File.Exists(file + ".damaged"));
        // The file is read without a restart, so the login itself must have stored the account in
        // the form of this version.
        Assert.Contains(OfThisVersion, File.ReadAllText(file));
    }

    [Fact]
    public void A_ship_that_is_missing_in_the_tables_returns_with_its_row()
    {
        LogIn();
        string flagship = Hub.userData.FlagShip;
        // The tables outlive a restart of the server, so the row is kept here and put back below.
        Tables.dataShip.dic.Remove(int.Parse(flagship), out var row);
        RestartServer();
        LogIn();
        // The ship is only left out of the list, not deleted: it must still be there after the
        // next restart, when its row is back.
        Assert.DoesNotContain(flagship, Hub.userData.ShipList.Keys);
        // Another ship leads the way meanwhile.
        Assert.Contains(Hub.userData.FlagShip, Hub.userData.ShipList.Keys);
        Tables.dataShip.dic.Add(int.Parse(flagship), row!);
        RestartServer();
        LogIn();
        Assert.Contains(flagship, Hub.userData.ShipList.Keys);
    }

    [Fact]
    public void An_account_with_an_unknown_ship_opens()
    {
        const string Unknown = "999999";
        // Only the id within the record becomes unknown; its key in the list is still that of the
        // flagship.
        Prepare(it => it.Data.ShipList[it.Data.FlagShip].RecordID = Unknown);
        LogIn();
        Assert.DoesNotContain(Unknown, Hub.userData.ShipList.Keys);
    }

    [Fact]
    public void An_account_with_an_unknown_ship_and_two_records_of_another_opens_with_the_right_one()
    {
        const string Misplaced = "999998";
        const string Unknown = "999999";
        string[] ships = [];
        Prepare(it =>
        {
            var all = it.Data.ShipList;
            ships = [.. all.Keys];
            var second = all[it.Data.FlagShip].Copy();
            second.ClearCount = 77;
            // The copy stands first, so taking the first record found for a ship would give 77
            // clears. The one under the ship's own key must win, with its 0.
            all.Insert(0, Misplaced, second);
            all[Unknown] = new() { RecordID = Unknown };
        });
        LogIn();
        Assert.Equal(ships.Order(), Hub.userData.ShipList.Keys.Order());
        Assert.Equal(0, Hub.userData.ShipList[Hub.userData.FlagShip].ClearCount);
    }

    [Fact]
    public void An_account_with_an_empty_entry_opens_without_it()
    {
        Prepare(it => it.Data.ShipList["999"] = null!);
        LogIn();
        Assert.DoesNotContain("999", Hub.userData.ShipList.Keys);
    }
}
