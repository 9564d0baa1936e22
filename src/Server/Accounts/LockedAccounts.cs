using Vimra.Engine;

namespace Vimra.Server;

/// <summary>
/// Accounts that whoever runs the server has locked: a file with a number a line, and behind it what one wants to remember. It counts as
/// soon as it is saved.
/// </summary>
sealed class LockedAccounts(string path)
{
    public bool Has(string id)
    {
        try
        {
            var saved = File.GetLastWriteTimeUtc(path);
            if (saved != read)
                (read, locked) = (saved, File.Exists(path) ? [.. File.ReadLines(path).Select(NumberIn)] : []);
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
