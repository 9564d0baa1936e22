using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// Stores the accounts, each in a file of its own. A new file is written beside the old one, flushed and renamed, so that a crash
/// leaves one of them whole.
/// </summary>
sealed partial class AccountStore(string folder) : IDisposable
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
    public bool TryLock()
    {
        try
        {
            Directory.CreateDirectory(folder);
            if (lockFile is not null)
                return true;
            lockFile = new FileStream(folder + ".lock", FileMode.Create, FileAccess.Write, FileShare.None);
            FinishStore();
            return true;
        }
        catch (IOException)
        {
            lockFile?.Dispose();
            lockFile = null;
            return false;
        }
    }

    /// <summary>Writes a spare copy of each open account, in case its file is damaged one day.</summary>
    public void Dispose()
    {
        if (lockFile is null)
            return;
        // The accounts themselves are on the disk already. Waiting for each spare too would delay the end of the game by seconds.
        foreach (var (id, entry) in open)
            if (entry.Stored is { } stored)
                Files.TryWrite(SpareOf(PathOf(id)), CheckSum.Add(stored), isUrgent: false);
        lockFile.Dispose();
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
                open[id] = CheckUsable(id, entry, now);
        }
        catch (JsonException)
        {
            throw MoveDamagedAside(PathOf(id));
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
    public Account? FindOrNull(string id)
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
            entry.Next = now.AsSpan().SequenceEqual(entry.Stored) ? null : now;
            entry.IsKept = false;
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
                Files.WriteInPlace(NewFileOf(PathOf(id)), CheckSum.Add(entry.Next!));
            if (changed.Length > 1)
                Files.Write(
                    JournalPath,
                    Encoding.ASCII.GetBytes(string.Join('\n', changed.Select(static it => it.Key)))
                );
            for (; moved < changed.Length; moved++)
                Files.Move(NewFileOf(PathOf(changed[moved].Key)), PathOf(changed[moved].Key));
        }
        catch
        {
            foreach (var (id, entry) in changed[..moved])
                if (entry.Stored is { } before)
                    Files.TryWrite(PathOf(id), CheckSum.Add(before));
                else
                    Files.TryDelete(PathOf(id));
            Files.TryDelete(JournalPath);
            // On a full disk, those that did fit would take the last room from others.
            foreach (var (id, _) in changed[moved..])
                Files.TryDelete(NewFileOf(PathOf(id)));
            throw;
        }
        if (changed.Length > 1)
            Files.TryDelete(JournalPath);
        foreach (var (_, entry) in changed)
        {
            entry.Stored = entry.Next;
            entry.Next = null;
        }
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

    // Days in which a player can have a deleted account back.
    const int DaysToReturn = 7;

    readonly Dictionary<string, Entry> open = [];
    FileStream? lockFile;

    /// <summary>
    /// A file with the ids of the accounts that are being stored together. It exists from the moment when all of them are written
    /// until all are renamed.
    /// </summary>
    string JournalPath => Path.Combine(folder, "together");

    /// <summary>Finishes a <see cref="Store"/> that was interrupted in an earlier run.</summary>
    void FinishStore()
    {
        if (!File.Exists(JournalPath))
            return;
        foreach (string id in File.ReadAllLines(JournalPath))
            if (File.Exists(NewFileOf(PathOf(id))))
                Files.Move(NewFileOf(PathOf(id)), PathOf(id));
        Files.TryDelete(JournalPath);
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

    static string SpareOf(string path) => path + ".spare";

    /// <summary>A free name for a damaged file, so that no earlier one is overwritten.</summary>
    static string FreeDamagedPath(string path)
    {
        string aside = path + ".damaged";
        for (int i = 2; File.Exists(aside); i++)
            aside = $"{path}.damaged{i}";
        return aside;
    }

    static string NewFileOf(string path) => path + ".new";
}
