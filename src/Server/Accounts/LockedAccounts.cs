using Vimra.Engine;

namespace Vimra.Server;

/// <summary>
/// The accounts that the operator of the server has locked. Each line of the file begins with an account id, and may go on with a
/// remark. Changes count as soon as the file is saved.
/// </summary>
sealed class LockedAccounts(string path)
{
    public bool Has(string id)
    {
        try
        {
            var saved = File.GetLastWriteTimeUtc(path);
            if (saved != read)
            {
                locked = File.Exists(path) ? [.. File.ReadLines(path).Select(NumberIn)] : [];
                // Only now, so that a file that couldn't be read is tried again.
                read = saved;
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Once(LogKind.Warning, $"{path} can't be read: {error.Message}");
        }
        return locked.Contains(id);
    }

    HashSet<string> locked = [];
    DateTime read;

    static string NumberIn(string line) => line.Trim().Split(' ', '\t')[0];
}
