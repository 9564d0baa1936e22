using System.Security.Cryptography;
using System.Text.Json;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server;

// Reads files that are damaged, and repairs accounts with which nothing can be answered.
sealed partial class AccountStore
{
    /// <summary>Reads an account, and repairs its file if need be. Null if there is no such account.</summary>
    /// <exception cref="JsonException">The file is damaged or gone, and neither it nor its spare can be used.</exception>
    Entry? Read(string id)
    {
        string path = PathOf(id);
        if (!File.Exists(path) && !File.Exists(SpareOf(path)))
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
    Entry CheckUsable(string id, Entry entry, DateTime now)
    {
        entry.IsTried = true;
        string path = PathOf(id);
        using var trial = new AccountStore(folder) { IsFirstCaseOpen = IsFirstCaseOpen };
        byte[]? spare = BytesOfSpare(path);
        byte[] read = Write(entry.Account);
        if (
            spare is not null
            && AccountMender.MendNames(entry.Stored!, read, spare) is { } mended
            && FindFault(mended) is null
        )
            // In a file with the right sum nothing is damaged: another version of the game has written it, with names of its own.
            return Replace(path, mended, CheckSum.IsRight(File.ReadAllBytes(path)) ? null : Result.SE_MendedUser);
        if (FindFault(entry.Stored!) is not { } fault)
            return entry;
        Log.Warning($"Nothing can be answered with {id}: {fault}");
        byte[] basis =
            spare is not null && FindFault(spare) is null ? spare : Write(trial.Make(id, entry.Account.Access, now));
        return Replace(path, AccountMender.Rebuild(basis, read, it => FindFault(it) is null), Result.SE_MendedUser);

        // Why nothing can be answered with an account; null if all is well. The test runs on a store of its own, which writes
        // nothing.
        string? FindFault(byte[] stored)
        {
            try
            {
                trial.open[id] = new Entry(id, stored);
                if (trial.Find(id).Data is { ShipList.Count: 0 } or { Level: < 1 })
                    return "Nobody begins with so little.";
                var context = new RequestContext(trial, trial.Find(id), now);
                context.CatchUp();
                Answers.AnswerFirstRequests(context);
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
    static Refusal MoveDamagedAside(string path) =>
        new[] { path, SpareOf(path) }.All(static it => !File.Exists(it) || Files.TryMove(it, FreeDamagedPath(it)))
            ? new Refusal(Result.SE_DamagedUser, ResponseException.Relogin)
            : new Refusal(Result.SE_DBError);

    /// <summary>The account without its damaged parts; null if it can't be repaired.</summary>
    static Entry? Mend(string path)
    {
        if (!File.Exists(path))
            return null;
        byte[]? mended = AccountMender.Mend(
            CheckSum.Take(File.ReadAllBytes(path)),
            BytesOfSpare(path),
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
    /// <param name="message">What the player is told; null if nothing was damaged.</param>
    static Entry Replace(string path, byte[] repaired, Result? message)
    {
        var entry = new Entry(Path.GetFileNameWithoutExtension(path), repaired);
        entry.Account.Repair = message;
        entry.Stored = repaired = Write(entry.Account);
        if (message is not null && File.Exists(path))
            Files.WriteInPlace(FreeDamagedPath(path), File.ReadAllBytes(path));
        Files.Write(path, CheckSum.Add(repaired));
        return entry;
    }

    /// <summary>The content of an account's spare without its checksum; null if there is no spare.</summary>
    static byte[]? BytesOfSpare(string path) =>
        File.Exists(SpareOf(path)) ? CheckSum.Take(File.ReadAllBytes(SpareOf(path))) : null;

    /// <summary>The account from the spare, as it was at the end of an earlier run; null if there is no readable spare.</summary>
    static Entry? ReadSpare(string path)
    {
        if (BytesOfSpare(path) is not { } spare)
            return null;
        try
        {
            return Replace(path, spare, Result.SE_RestoredUser);
        }
        catch (JsonException error)
        {
            Log.Once(LogKind.Warning, $"{SpareOf(path)} is of no use: {error.Message}");
            return null;
        }
    }

    /// <summary>Whether a stored access is neither a result of <see cref="Hash"/> nor empty.</summary>
    static bool IsDamaged(string access) =>
        access.Length > 0 && (access.Length != 2 * SHA256.HashSizeInBytes || !access.All(char.IsAsciiHexDigitUpper));

    /// <summary>The access stored in the spare; null if there is no readable spare.</summary>
    string? SpareAccess(string id)
    {
        try
        {
            return BytesOfSpare(PathOf(id)) is { } spare ? new Entry(id, spare).Account.Access : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
