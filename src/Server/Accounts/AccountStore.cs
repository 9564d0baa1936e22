using System.Collections;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The accounts, a file each. A file is written beside the old one, flushed and renamed, so a crash leaves the one or the other whole.
/// </summary>
sealed class AccountStore(string folder) : IDisposable
{
    /// <summary>When the players' battles began, by the clock of the game.</summary>
    public readonly Dictionary<string, double> Starts = [];

    /// <summary>Learns how accounts are written, which takes a while: the first login would wait for it.</summary>
    public static void Prepare() =>
        JsonSerializer.Deserialize<Account>(JsonSerializer.SerializeToUtf8Bytes(new Account(), Json.Options), reading);

    /// <summary>
    /// Takes the accounts for this server alone. False while another one has them, because the game was started twice: each would undo
    /// what the other has stored.
    /// </summary>
    public bool TakeAlone()
    {
        try
        {
            Directory.CreateDirectory(folder);
            if (taken is not null)
                return true;
            taken = new FileStream(folder + ".lock", FileMode.Create, FileAccess.Write, FileShare.None);
            Complete();
            return true;
        }
        catch (IOException)
        {
            taken?.Dispose();
            taken = null;
            return false;
        }
    }

    /// <summary>Leaves a spare of each account, for the day on which its file is damaged.</summary>
    public void Dispose()
    {
        if (taken is null)
            return;
        foreach (var (id, entry) in open)
            if (entry.Stored is { } stored)
                Files.TryWrite(Spare(PathOf(id)), CheckSum.Add(stored));
        taken.Dispose();
    }

    /// <summary>The account of a player, a new one if need be.</summary>
    public Account LogIn(C2S_Auth login, DateTime now)
    {
        Refusal.Unless(login.UserID.Length is > 0 and <= 200 && Enum.IsDefined(login.Type), Result.SE_Unauthorized);
        string id = IdOf(login);
        string access = login.AccessString.Length == 0 ? "" : Hash($"{id}:{login.AccessString}");
        try
        {
            if (!open.ContainsKey(id))
                open[id] = Read(id) ?? new Entry(Make(id, access, now));
            if (open[id] is { IsTried: false, Stored: not null } entry)
                open[id] = Try(id, entry, now);
        }
        catch (JsonException)
        {
            throw GiveUp(PathOf(id));
        }
        var account = open[id].Account;
        if (account.Access != access)
        {
            Refusal.Unless(IsDamaged(account.Access) || SpareAccess(id) == access, Result.SE_Unauthorized);
            Log.Warning($"The access to {id} was damaged.");
            account.Access = access;
        }
        if (account.Repair is not { } told)
            return account;
        account.Repair = null;
        Keep(account);
        Store();
        throw new Refusal(told, ResponseException.Relogin);
    }

    /// <summary>A new account for somebody who never logs in, also where an old one is damaged. Nobody else can log in with that name.</summary>
    public Account Begin(string name, DateTime now)
    {
        string id = IdOf(new C2S_Auth { UserID = name });
        var account = Make(id, Hash($"{Guid.NewGuid()}"), now);
        open[id] = new Entry(account);
        return account;
    }

    /// <summary>The account of a player who has logged in.</summary>
    public Account Find(string id) => open[id].Account;

    /// <summary>Every account that can be read.</summary>
    public List<Account> All()
    {
        if (Directory.Exists(folder))
            foreach (string path in Directory.EnumerateFiles(folder, "*.json"))
                if (Path.GetFileNameWithoutExtension(path) is var id && !open.ContainsKey(id))
                    try
                    {
                        if (Read(id) is { } entry)
                            open[id] = entry;
                    }
                    catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
                    {
                        // Nobody meets this player until the file can be read again.
                    }
        return [.. open.Values.Select(static it => it.Account)];
    }

    /// <summary>
    /// This machine's clock may have been ahead. What accounts have noted since then lies as much earlier as the clock has gone back:
    /// otherwise ships would stay away, and gifts closed, until that time comes again.
    /// </summary>
    public void TurnBack(DateTime now)
    {
        foreach (var account in All())
        {
            var seen = account.Seen > account.Data.LoginDate ? account.Seen : account.Data.LoginDate;
            if (seen <= now.AddMinutes(1))
                continue;
            Log.Warning($"{account.Data._id} was last seen on {seen:s}: its dates go back with the clock.");
            var turned = new JsonSerializerOptions(reading);
            turned.Converters.Insert(0, new TurnedDate(now, seen));
            byte[] text = JsonSerializer.SerializeToUtf8Bytes(account, Json.Options);
            var before = open[account.Data._id];
            var entry = new Entry(JsonSerializer.Deserialize<Account>(text, turned)!) { Stored = before.Stored };
            open[account.Data._id] = entry;
            // How long an open flight has lasted nobody knows any more: its report may still come.
            if (entry.Account.Battle is not null)
                entry.Account.Start = now.AddHours(-1);
            Keep(entry.Account);
        }
    }

    /// <summary>
    /// Deletes the accounts whose players have had their time to come back. Others meet them no more, and their next login begins anew.
    /// </summary>
    /// <returns>Their ids.</returns>
    public List<string> DeleteClosed(DateTime now)
    {
        var closed = All().FindAll(it => it.DeletedFrom < now.AddDays(-DaysToReturn));
        foreach (var account in closed)
        {
            string id = account.Data._id;
            Answers.End(new Visit(this, account, now));
            Store();
            open.Remove(id);
            // The account goes last: what is cut off here is done again at the next login.
            foreach (string file in Directory.GetFiles(folder, id + ".json.*").Append(PathOf(id)))
                Files.TryDelete(file);
        }
        return [.. closed.Select(static it => it.Data._id)];
    }

    /// <summary>Takes an account as it now is, for the next <see cref="Store"/>.</summary>
    public void Keep(Account account)
    {
        var entry = open[account.Data._id];
        byte[] now = JsonSerializer.SerializeToUtf8Bytes(account, Json.Options);
        entry.Next = now.AsSpan().SequenceEqual(entry.Stored) ? null : now;
    }

    /// <summary>
    /// Writes what has been kept. Some requests change two accounts, which are stored together or not at all, whatever ends the game
    /// or fills the disk.
    /// </summary>
    public void Store()
    {
        var changed = open.Where(static it => it.Value.Next is not null).ToArray();
        foreach (var (id, entry) in changed)
            WriteBeside(PathOf(id), CheckSum.Add(entry.Next!));
        if (changed.Length > 1)
            Files.Write(Together, Encoding.ASCII.GetBytes(string.Join('\n', changed.Select(static it => it.Key))));
        int moved = 0;
        try
        {
            for (; moved < changed.Length; moved++)
                Files.Move(Beside(PathOf(changed[moved].Key)), PathOf(changed[moved].Key));
        }
        catch
        {
            foreach (var (id, entry) in changed[..moved])
                if (entry.Stored is { } before)
                    Files.TryWrite(PathOf(id), CheckSum.Add(before));
                else
                    Files.TryDelete(PathOf(id));
            Files.TryDelete(Together);
            throw;
        }
        if (changed.Length > 1)
            Files.TryDelete(Together);
        foreach (var (_, entry) in changed)
            (entry.Stored, entry.Next) = (entry.Next, null);
    }

    /// <summary>Drops all that has changed since the last <see cref="Store"/>.</summary>
    public void Undo()
    {
        foreach (var (id, entry) in open.ToArray())
            if (entry.Stored is null)
                open.Remove(id);
            else
                open[id] = new Entry(id, entry.Stored);
    }

    sealed class Entry
    {
        public readonly Account Account;
        public byte[]? Stored;
        public byte[]? Next;

        /// <summary>Requests can be answered with it.</summary>
        public bool IsTried;

        public Entry(Account account) => Account = account;

        /// <exception cref="JsonException">It is damaged, whatever is wrong with it.</exception>
        public Entry(string id, byte[] stored)
        {
            Stored = stored;
            try
            {
                Account = JsonSerializer.Deserialize<Account>(stored, reading) is { Data._id.Length: > 0 } account
                    ? account
                    : throw new JsonException("The file holds no account.");
                // The name of the file says whose it is.
                Account.Data._id = id;
                Account.Muster();
            }
            catch (Exception error) when (error is not JsonException)
            {
                throw new JsonException(error.Message, error);
            }
        }
    }

    // So long the player of a deleted account can have it back.
    const int DaysToReturn = 7;

    readonly Dictionary<string, Entry> open = [];
    FileStream? taken;

    static readonly JsonSerializerOptions reading = new(Json.Options)
    {
        TypeInfoResolver = Json.Options.TypeInfoResolver!.WithAddedModifier(LeaveOutEmptyEntries),
    };

    /// <summary>An entry that holds nothing costs its player that entry, not the whole account.</summary>
    static void LeaveOutEmptyEntries(JsonTypeInfo type)
    {
        foreach (var field in type.Properties)
            if (field.PropertyType.IsAssignableTo(typeof(ICollection)) && field.Set is { } set)
                field.Set = (record, value) =>
                {
                    if (value is IDictionary map)
                        foreach (object key in map.Keys.Cast<object>().Where(it => map[it] is null).ToArray())
                            map.Remove(key);
                    else if (value is IList { IsFixedSize: false } list)
                        for (int i = list.Count - 1; i >= 0; i--)
                            if (list[i] is null)
                                list.RemoveAt(i);
                    set(record, value);
                };
    }

    /// <summary>Names the accounts that are being stored at once, from when all of them are written until all are in their place.</summary>
    string Together => Path.Combine(folder, "together");

    /// <summary>Goes on where an earlier run has ended in the middle.</summary>
    void Complete()
    {
        if (!File.Exists(Together))
            return;
        foreach (string id in File.ReadAllLines(Together))
            if (File.Exists(Beside(PathOf(id))))
                Files.Move(Beside(PathOf(id)), PathOf(id));
        File.Delete(Together);
    }

    /// <summary>It is neither what <see cref="Hash"/> gives nor the mark of an account without any.</summary>
    static bool IsDamaged(string access) =>
        access.Length > 0 && (access.Length != 2 * SHA256.HashSizeInBytes || !access.All(char.IsAsciiHexDigitUpper));

    /// <summary>What opened the account at the end of an earlier run; null when there is no spare.</summary>
    string? SpareAccess(string id)
    {
        try
        {
            return File.Exists(Spare(PathOf(id)))
                ? new Entry(id, CheckSum.Take(File.ReadAllBytes(Spare(PathOf(id))))).Account.Access
                : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    // Ids come from outside: they name neither accounts nor files.
    static string IdOf(C2S_Auth login) => "u" + Hash($"{login.Type}:{login.UserID}")[..20].ToLowerInvariant();

    static string Hash(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    Account Make(string id, string access, DateTime now)
    {
        var account = new Account { Access = access };
        account.Data._id = id;
        var visit = new Visit(this, account, now);
        account.Day = visit.Today;
        Answers.Begin(visit);
        Answers.After(visit);
        return account;
    }

    string PathOf(string id) => Path.Combine(folder, id + ".json");

    /// <exception cref="JsonException">It is damaged or gone, and its spare is damaged too.</exception>
    Entry? Read(string id)
    {
        string path = PathOf(id);
        if (!File.Exists(path) && !File.Exists(Spare(path)))
            return null;
        try
        {
            return File.Exists(path)
                ? new Entry(id, CheckSum.Take(File.ReadAllBytes(path)))
                : throw new JsonException("It is gone.");
        }
        catch (JsonException error)
        {
            Log.Once(LogKind.Warning, $"{path} is damaged: {error.Message}");
            if ((Mend(path) ?? ReadSpare(path)) is { } found)
                return found;
            throw;
        }
    }

    /// <summary>An account that can be read may still hold what no answer can bear. Only that is left out then.</summary>
    Entry Try(string id, Entry entry, DateTime now)
    {
        entry.IsTried = true;
        string path = PathOf(id);
        using var aside = new AccountStore(folder);
        byte[]? spare = File.Exists(Spare(path)) ? CheckSum.Take(File.ReadAllBytes(Spare(path))) : null;
        byte[] read = JsonSerializer.SerializeToUtf8Bytes(entry.Account, Json.Options);
        if (
            spare is not null
            && AccountMender.MendNames(entry.Stored!, read, spare) is { } mended
            && Fault(mended) is null
        )
            return Replace(path, mended, Result.SE_MendedUser);
        if (Fault(entry.Stored!) is not { } fault)
            return entry;
        Log.Warning($"Nothing can be answered with {id}: {fault}");
        byte[] ground =
            spare is not null && Fault(spare) is null
                ? spare
                : JsonSerializer.SerializeToUtf8Bytes(aside.Make(id, entry.Account.Access, now), Json.Options);
        return Replace(path, AccountMender.Rebuild(ground, read, it => Fault(it) is null), Result.SE_MendedUser);

        // Nothing of this is kept.
        string? Fault(byte[] stored)
        {
            try
            {
                aside.open[id] = new Entry(id, stored);
                if (aside.Find(id).Data is { ShipList.Count: 0 } or { Level: < 1 })
                    return "Nobody begins with so little.";
                var visit = new Visit(aside, aside.Find(id), now);
                visit.CatchUp();
                Answers.Greet(visit);
                Answers.After(visit);
                aside.Keep(visit.Account);
                return null;
            }
            catch (Exception error) when (error is not (IOException or UnauthorizedAccessException))
            {
                return error.Message;
            }
        }
    }

    /// <summary>Puts aside what can't be read, and tells the player, whose next login begins anew.</summary>
    static Refusal GiveUp(string path) =>
        new[] { path, Spare(path) }.All(static it => !File.Exists(it) || Files.TryMove(it, Aside(it)))
            ? new Refusal(Result.SE_DamagedUser, ResponseException.Relogin)
            : new Refusal(Result.SE_DBError);

    /// <summary>The account without the parts that are damaged, if it is whole otherwise.</summary>
    static Entry? Mend(string path)
    {
        if (!File.Exists(path))
            return null;
        byte[]? spare = File.Exists(Spare(path)) ? CheckSum.Take(File.ReadAllBytes(Spare(path))) : null,
            mended = AccountMender.Mend(
                CheckSum.Take(File.ReadAllBytes(path)),
                spare,
                static it => it.Deserialize<Account>(reading)
            );
        if (mended is null)
            return null;
        try
        {
            return Replace(path, mended, Result.SE_MendedUser);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Puts something better into the place of a damaged file, which stays beside it: somebody may mend it.</summary>
    static Entry Replace(string path, byte[] better, Result how)
    {
        var entry = new Entry(Path.GetFileNameWithoutExtension(path), better);
        entry.Account.Repair = how;
        entry.Stored = better = JsonSerializer.SerializeToUtf8Bytes(entry.Account, Json.Options);
        if (File.Exists(path))
            File.Copy(path, Aside(path));
        Files.Write(path, CheckSum.Add(better));
        return entry;
    }

    /// <summary>The account as an earlier run has left it.</summary>
    static Entry? ReadSpare(string path)
    {
        if (!File.Exists(Spare(path)))
            return null;
        try
        {
            return Replace(path, CheckSum.Take(File.ReadAllBytes(Spare(path))), Result.SE_RestoredUser);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Once(LogKind.Warning, $"{Spare(path)} is of no use: {error.Message}");
            return null;
        }
    }

    static string Spare(string path) => path + ".spare";

    /// <summary>Where a damaged file is kept; never the place of an earlier one.</summary>
    static string Aside(string path)
    {
        string aside = path + ".damaged";
        for (int i = 2; File.Exists(aside); i++)
            aside = $"{path}.damaged{i}";
        return aside;
    }

    static string Beside(string path) => path + ".new";

    static void WriteBeside(string path, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new FileStream(Beside(path), FileMode.Create, FileAccess.Write);
        file.Write(bytes);
        file.Flush(flushToDisk: true);
    }
}
