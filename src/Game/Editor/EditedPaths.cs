using System.Numerics;

namespace Vimra.Game;

/// <summary>
/// The flight paths while they are edited. The preview and all pictures take the points from the same table, so a change is seen
/// everywhere at once, while the file changes only when it is saved.
/// </summary>
public sealed class EditedPaths
{
    public const string File = "MoveData.csv";

    /// <summary>Whether there are changes that aren't saved.</summary>
    public bool IsChanged { get; private set; }

    /// <summary>Raised when a path has got its first point.</summary>
    public event Action? Begun;

    /// <summary>Grows with each change, so that pictures of paths know when to be drawn anew.</summary>
    public int Version { get; private set; }

    /// <summary>The text of the file when it was last read or saved.</summary>
    public static string Source => Table.Source;

    /// <summary>The points of a path; empty if there is no such path.</summary>
    public static IReadOnlyList<POINT> Points(int path) => Table.dic.TryGetValue(path, out var found) ? found.data : [];

    public static string Desc(int path) => Table.dic.GetValueOrDefault(path)?.desc ?? "";

    /// <summary>Whether a number can be that of a path. Numbers below 1 stand for none and for remarks.</summary>
    public static bool IsPathNumber(int path) => path > 0;

    /// <summary>Notes a change that was made to a point directly.</summary>
    public void Touch()
    {
        IsChanged = true;
        Version++;
    }

    public void SetDesc(int path, string text)
    {
        if (!Table.dic.TryGetValue(path, out var found) || found.desc == text)
            return;
        found.desc = text;
        Touch();
    }

    /// <summary>Puts a new point before the one at a place. A path that isn't there yet begins with it.</summary>
    public POINT Insert(int path, int at, Vector3 place)
    {
        if (!Table.dic.TryGetValue(path, out var found))
            Table.dic.Add(path, found = new POINT_DATA());
        var point = new POINT { vec = place };
        found.data.Insert(Math.Clamp(at, 0, found.data.Count), point);
        Touch();
        if (found.data.Count == 1)
            Begun?.Invoke();
        return point;
    }

    public void Remove(int path, int at)
    {
        if (!Table.dic.TryGetValue(path, out var found) || at < 0 || at >= found.data.Count)
            return;
        found.data.RemoveAt(at);
        Touch();
    }

    public bool Save()
    {
        bool isGood = Table.Save(EditorFiles.Folder);
        if (isGood)
            IsChanged = false;
        return isGood;
    }

    /// <summary>Reads all paths from their file again, without the changes.</summary>
    public void Reload()
    {
        Table.Reload();
        IsChanged = false;
        Version++;
    }

    static MOVE_POINT_DATA Table => PLAY_DATA.ins.dataMovePoint;
}
