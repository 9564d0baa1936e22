using System.Text;

namespace Vimra.Engine;

/// <summary>
/// Reads files, also while others have them open. Writes files that are either whole or not there: under another name first, then
/// renamed.
/// </summary>
public static class Files
{
    /// <summary>Opens a file to read it, also while a program has it open that may write it, such as a spreadsheet.</summary>
    public static FileStream Open(string path) =>
        new(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);

    /// <summary>Reads a whole file, which others may have open.</summary>
    public static byte[] Read(string path)
    {
        using var file = Open(path);
        byte[] content = new byte[file.Length];
        file.ReadExactly(content);
        return content;
    }

    /// <summary>Reads a whole text, which others may have open.</summary>
    public static string ReadText(string path)
    {
        using var reader = new StreamReader(Open(path));
        return reader.ReadToEnd();
    }

    /// <param name="isPrivate">Whether only the user of this device may read the file.</param>
    /// <param name="isUrgent">
    /// Whether to wait until the file is on the disk, which takes some of them a tenth of a second. Without it, a power cut soon
    /// afterwards may cost the file.
    /// </param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool isPrivate = false, bool isUrgent = true)
    {
        WriteInPlace(path + ".new", content, isPrivate, isUrgent);
        Move(path + ".new", path);
    }

    /// <summary>
    /// Writes a new file under its own name at once. If it fails, nothing of the file stays: on a full disk, a part would take the
    /// last room from others.
    /// </summary>
    public static void WriteInPlace(
        string path,
        ReadOnlySpan<byte> content,
        bool isPrivate = false,
        bool isUrgent = true
    )
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (isPrivate && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using var stream = new FileStream(path, options);
            stream.Write(content);
            stream.Flush(flushToDisk: isUrgent);
        }
        catch (IOException)
        {
            TryDelete(path);
            throw;
        }
    }

    /// <summary>Puts a file into the place of another.</summary>
    public static void Move(string from, string to) => Retry(() => File.Move(from, to, overwrite: true));

    /// <summary>Like <see cref="Write"/>, but a full disk or a missing right doesn't stop the game. False if it failed.</summary>
    public static bool TryWrite(string path, ReadOnlySpan<byte> content, bool isPrivate = false, bool isUrgent = true)
    {
        try
        {
            Write(path, content, isPrivate, isUrgent);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} can't be written: {error.Message}");
            return false;
        }
    }

    /// <summary>
    /// Writes a text for other programs, too. A byte order mark at the start of the old file is kept, and none is added: some
    /// spreadsheets need it to read letters beyond Latin.
    /// </summary>
    public static bool TryWriteText(string path, string text)
    {
        byte[] content = Encoding.UTF8.GetBytes(text);
        try
        {
            if (HasMark(path))
                content = [.. Encoding.UTF8.Preamble, .. content];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning(error.Message);
            return false;
        }
        return TryWrite(path, content);
    }

    /// <summary>Whether files can be written there.</summary>
    public static bool MayWrite(string folder)
    {
        string trial = Path.Combine(folder, ".trial");
        return TryWrite(trial, [0]) && TryDelete(trial);
    }

    public static bool TryMove(string from, string to)
    {
        try
        {
            Move(from, to);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{from} can't be moved: {error.Message}");
            return false;
        }
    }

    public static bool TryDelete(string path)
    {
        try
        {
            Retry(() => File.Delete(path));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} can't be deleted: {error.Message}");
            return false;
        }
    }

    /// <summary>Bytes that can still be written in a folder; more than enough where nobody knows.</summary>
    public static long FreeSpace(string folder)
    {
        try
        {
            var drive = new DriveInfo(Path.GetFullPath(folder));
            // Some drives on other machines report only zeros.
            return drive.TotalSize > 0 ? drive.AvailableFreeSpace : long.MaxValue;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return long.MaxValue;
        }
    }

    static bool HasMark(string path)
    {
        if (!File.Exists(path))
            return false;
        using var file = Open(path);
        Span<byte> first = stackalloc byte[3];
        return file.ReadAtLeast(first, 3, throwOnEndOfStream: false) == 3
            && first.SequenceEqual(Encoding.UTF8.Preamble);
    }

    // The error of Windows for a file that another program has open.
    const int SharingViolation = unchecked((int)0x80070020);

    // Milliseconds. All pauses together are a quarter of a second, each twice as long as the one before.
    const int LongestPause = 128;

    /// <summary>
    /// Moves or deletes a file. Windows refuses that as long as a virus scanner reads it, which begins when a file has just been
    /// written and lasts a moment.
    /// </summary>
    static void Retry(Action change)
    {
        for (int pause = 1; ; pause *= 2)
            try
            {
                change();
                return;
            }
            catch (Exception error)
                when (OperatingSystem.IsWindows()
                    && pause <= LongestPause
                    && error is UnauthorizedAccessException or IOException { HResult: SharingViolation }
                )
            {
                Thread.Sleep(pause);
            }
    }
}
