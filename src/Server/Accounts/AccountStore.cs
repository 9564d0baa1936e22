using System.Collections;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// Stores the accounts, each in a file of its own. A new file is written beside the old one, flushed and renamed, so that a crash
/// leaves one of them whole.
/// </summary>
sealed class AccountStore(string folder) : IDisposable
{
    /// <summary>The start of each player's battle by the clock of the program, by account id.</summary>
    public readonly Dictionary<string, double> Starts = [];

    /// <summary>Whether new players have opened their first case already.</summary>
    public bool IsFirstCaseOpen { get; set; }

    /// <summary>
    /// Prepares the serializer for accounts. This takes a while, and the first login would have to wait for it.
    /// </summary>
    public static void Prepare() => JsonSerializer.Deserialize<Account>(Write(new Account()), reading);

    /// <summary>
    /// Locks the accounts for this server. False if another server has them because the game was started twice: each would
    /// overwrite what the other has stored.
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

    /// <summary>Writes a spare copy of each open account, in case its file is damaged one day.</summary>
    public void Dispose()
    {
        if (taken is null)
            return;
        // The accounts themselves are on the disk already. Waiting for each spare too would delay the end of the game by seconds.
        foreach (var (id, entry) in open)
            if (entry.Stored is { } stored)
                Files.TryWrite(Spare(PathOf(id)), CheckSum.Add(stored), isUrgent: false);
        taken.Dispose();
    }

    /// <summary>The account of a player. A new one is created if there is none.</summary>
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

    /// <summary>
    /// Creates an account for a pilot of the game, who never logs in; it replaces a damaged one. The random access keeps others
    /// from logging in with this name.
    /// </summary>
    public Account Begin(string name, DateTime now)
    {
        string id = IdOf(new C2S_Auth { UserID = name });
        var account = Make(id, Hash($"{Guid.NewGuid()}"), now);
        open[id] = new Entry(account);
        return account;
    }

    /// <summary>The account of a player who has logged in.</summary>
    public Account Find(string id) => open[id].Account;

    /// <summary>The account with an id; null if there is none that can be read.</summary>
    public Account? Seek(string id)
    {
        // Lists ask for one friend after the other, and the folder takes far longer than the accounts that are open.
        if (!open.ContainsKey(id))
            All();
        return open.GetValueOrDefault(id)?.Account;
    }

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
                        // Other players don't meet this one until the file can be read again.
                    }
        return [.. open.Values.Select(static it => it.Account)];
    }

    /// <summary>
    /// Corrects the accounts after the machine's clock was ahead. Dates stored since then move back as far as the clock has:
    /// otherwise ships would stay away, and gifts closed, until those dates come again.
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
            byte[] text = Write(account);
            var before = open[account.Data._id];
            var entry = new Entry(JsonSerializer.Deserialize<Account>(text, turned)!) { Stored = before.Stored };
            open[account.Data._id] = entry;
            // The length of an open battle is unknown now. With an hour its report is still accepted.
            if (entry.Account.Battle is not null)
                entry.Account.Start = now.AddHours(-1);
            // The day that the account has seen last is today. Only a clock with a wrong time zone has begun the next one early, and
            // that doesn't begin a second time.
            if (
                entry.Account.Day > RequestContext.DayOf(now)
                && (seen > now + widestZone || account.Data.CreateDate > now)
            )
                entry.Account.Day = RequestContext.DayOf(now);
            Answers.TurnBack(new RequestContext(this, entry.Account, now));
            Keep(entry.Account);
        }
    }

    /// <summary>
    /// Deletes the accounts whose players have asked for it more than <see cref="DaysToReturn"/> days ago. Their next login
    /// creates a new account.
    /// </summary>
    /// <returns>The ids of the deleted accounts.</returns>
    public List<string> DeleteClosed(DateTime now)
    {
        var closed = All().FindAll(it => it.DeletedFrom < now.AddDays(-DaysToReturn));
        foreach (var account in closed)
        {
            string id = account.Data._id;
            Answers.End(new RequestContext(this, account, now));
            Store();
            open.Remove(id);
            // The account's own file goes last, so that an interrupted deletion is repeated at the next login.
            foreach (string file in Directory.GetFiles(folder, id + ".json.*").Append(PathOf(id)))
                Files.TryDelete(file);
        }
        return [.. closed.Select(static it => it.Data._id)];
    }

    /// <summary>Marks an account to be written by the next <see cref="Store"/>, with all changes until then.</summary>
    public void Keep(Account account) => open[account.Data._id].IsKept = true;

    /// <summary>Serializes the marked accounts as they are now.</summary>
    public void Serialize()
    {
        foreach (var entry in open.Values.Where(static it => it.IsKept))
        {
            byte[] now = Write(entry.Account);
            (entry.Next, entry.IsKept) = (now.AsSpan().SequenceEqual(entry.Stored) ? null : now, false);
        }
    }

    /// <summary>
    /// Writes all accounts marked by <see cref="Keep"/>. Some requests change two accounts: both are stored or none, even if the
    /// game is killed or the disk is full.
    /// </summary>
    public void Store()
    {
        Serialize();
        var changed = open.Where(static it => it.Value.Next is not null).ToArray();
        int moved = 0;
        try
        {
            foreach (var (id, entry) in changed)
                Files.WriteInPlace(Beside(PathOf(id)), CheckSum.Add(entry.Next!));
            if (changed.Length > 1)
                Files.Write(Together, Encoding.ASCII.GetBytes(string.Join('\n', changed.Select(static it => it.Key))));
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
            // On a full disk, those that did fit would take the last room from others.
            foreach (var (id, _) in changed[moved..])
                Files.TryDelete(Beside(PathOf(id)));
            throw;
        }
        if (changed.Length > 1)
            Files.TryDelete(Together);
        foreach (var (_, entry) in changed)
            (entry.Stored, entry.Next) = (entry.Next, null);
    }

    /// <summary>Drops all changes since the last <see cref="Store"/>.</summary>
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

        /// <summary>Whether <see cref="Keep"/> has marked the account.</summary>
        public bool IsKept;

        /// <summary>Whether <see cref="Try"/> has tested the account.</summary>
        public bool IsTried;

        public Entry(Account account) => Account = account;

        /// <exception cref="JsonException">The account is damaged in any way.</exception>
        public Entry(string id, byte[] stored)
        {
            Stored = stored;
            try
            {
                Account = JsonSerializer.Deserialize<Account>(stored, reading) is { Data._id.Length: > 0 } account
                    ? account
                    : throw new JsonException("The file holds no account.");
                // The name of the file decides the id, whatever the account says.
                Account.Data._id = id;
                Account.Muster();
            }
            catch (Exception error) when (error is not JsonException)
            {
                throw new JsonException(error.Message, error);
            }
        }
    }

    // The most by which a clock is ahead because of a wrong time zone.
    static readonly TimeSpan widestZone = TimeSpan.FromHours(14);

    // Days in which a player can have a deleted account back.
    const int DaysToReturn = 7;

    readonly Dictionary<string, Entry> open = [];
    FileStream? taken;

    static readonly JsonSerializerOptions reading = new(Json.Options)
    {
        TypeInfoResolver = Json.Options.TypeInfoResolver!.WithAddedModifier(LeaveOutEmptyEntries),
    };

    /// <summary>
    /// Removes null entries from lists and dictionaries while reading, so that the rest of the account can be used.
    /// </summary>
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

    /// <summary>
    /// A file with the ids of the accounts that are being stored together. It exists from the moment when all of them are written
    /// until all are renamed.
    /// </summary>
    string Together => Path.Combine(folder, "together");

    /// <summary>Finishes a <see cref="Store"/> that was interrupted in an earlier run.</summary>
    void Complete()
    {
        if (!File.Exists(Together))
            return;
        foreach (string id in File.ReadAllLines(Together))
            if (File.Exists(Beside(PathOf(id))))
                Files.Move(Beside(PathOf(id)), PathOf(id));
        Files.TryDelete(Together);
    }

    /// <summary>Whether a stored access is neither a result of <see cref="Hash"/> nor empty.</summary>
    static bool IsDamaged(string access) =>
        access.Length > 0 && (access.Length != 2 * SHA256.HashSizeInBytes || !access.All(char.IsAsciiHexDigitUpper));

    /// <summary>The access stored in the spare; null if there is no readable spare.</summary>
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

    static byte[] Write(Account account) => JsonSerializer.SerializeToUtf8Bytes(account, Json.Options);

    // User ids come from outside, so they are hashed before they name accounts and files.
    static string IdOf(C2S_Auth login) => "u" + Hash($"{login.Type}:{login.UserID}")[..20].ToLowerInvariant();

    static string Hash(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    Account Make(string id, string access, DateTime now)
    {
        var account = new Account { Access = access };
        account.Data._id = id;
        var context = new RequestContext(this, account, now);
        account.Day = context.Today;
        Answers.Begin(context);
        Answers.After(context);
        return account;
    }

    string PathOf(string id) => Path.Combine(folder, id + ".json");

    /// <exception cref="JsonException">The file is damaged or gone, and neither it nor its spare can be used.</exception>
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

    /// <summary>
    /// Tests whether requests can be answered with an account. If not, the parts that make them fail are left out.
    /// </summary>
    Entry Try(string id, Entry entry, DateTime now)
    {
        entry.IsTried = true;
        string path = PathOf(id);
        using var aside = new AccountStore(folder);
        byte[]? spare = File.Exists(Spare(path)) ? CheckSum.Take(File.ReadAllBytes(Spare(path))) : null;
        byte[] read = Write(entry.Account);
        if (
            spare is not null
            && AccountMender.MendNames(entry.Stored!, read, spare) is { } mended
            && Fault(mended) is null
        )
            // In a file with the right sum nothing is damaged: another version of the game has written it, with names of its own.
            return Replace(path, mended, CheckSum.IsRight(File.ReadAllBytes(path)) ? null : Result.SE_MendedUser);
        if (Fault(entry.Stored!) is not { } fault)
            return entry;
        Log.Warning($"Nothing can be answered with {id}: {fault}");
        byte[] ground =
            spare is not null && Fault(spare) is null ? spare : Write(aside.Make(id, entry.Account.Access, now));
        return Replace(path, AccountMender.Rebuild(ground, read, it => Fault(it) is null), Result.SE_MendedUser);

        // The test runs on a store of its own, which writes nothing.
        string? Fault(byte[] stored)
        {
            try
            {
                aside.open[id] = new Entry(id, stored);
                if (aside.Find(id).Data is { ShipList.Count: 0 } or { Level: < 1 })
                    return "Nobody begins with so little.";
                var context = new RequestContext(aside, aside.Find(id), now);
                context.CatchUp();
                Answers.Greet(context);
                Answers.After(context);
                Write(context.Account);
                return null;
            }
            catch (Exception error) when (error is not (IOException or UnauthorizedAccessException))
            {
                return error.Message;
            }
        }
    }

    /// <summary>
    /// Moves the damaged files aside. Returns the message for the player, whose next login creates a new account.
    /// </summary>
    static Refusal GiveUp(string path) =>
        new[] { path, Spare(path) }.All(static it => !File.Exists(it) || Files.TryMove(it, Aside(it)))
            ? new Refusal(Result.SE_DamagedUser, ResponseException.Relogin)
            : new Refusal(Result.SE_DBError);

    /// <summary>The account without its damaged parts; null if it can't be repaired.</summary>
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

    /// <summary>
    /// Writes a repaired account in place of a damaged file. The damaged one is kept beside it, in case somebody can save more of
    /// it.
    /// </summary>
    /// <param name="how">What the player is told; null if nothing was damaged.</param>
    static Entry Replace(string path, byte[] better, Result? how)
    {
        var entry = new Entry(Path.GetFileNameWithoutExtension(path), better);
        entry.Account.Repair = how;
        entry.Stored = better = Write(entry.Account);
        if (how is not null && File.Exists(path))
            Files.WriteInPlace(Aside(path), File.ReadAllBytes(path));
        Files.Write(path, CheckSum.Add(better));
        return entry;
    }

    /// <summary>The account from the spare, as it was at the end of an earlier run; null if there is no readable spare.</summary>
    static Entry? ReadSpare(string path)
    {
        if (!File.Exists(Spare(path)))
            return null;
        try
        {
            return Replace(path, CheckSum.Take(File.ReadAllBytes(Spare(path))), Result.SE_RestoredUser);
        }
        catch (JsonException error)
        {
            Log.Once(LogKind.Warning, $"{Spare(path)} is of no use: {error.Message}");
            return null;
        }
    }

    static string Spare(string path) => path + ".spare";

    /// <summary>A free name for a damaged file, so that no earlier one is overwritten.</summary>
    static string Aside(string path)
    {
        string aside = path + ".damaged";
        for (int i = 2; File.Exists(aside); i++)
            aside = $"{path}.damaged{i}";
        return aside;
    }

    static string Beside(string path) => path + ".new";
}
