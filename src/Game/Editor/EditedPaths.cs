using System.Numerics;

namespace Vimra.Game;

/// <summary>
/// The flight paths while they are edited. Whoever flies or shows a path takes its points from the same table, so a change is seen
/// everywhere at once; the file has it when it is saved.
/// </summary>
public sealed class EditedPaths
{
    public const string File = "MoveData.csv";

    /// <summary>Something is not in the file yet.</summary>
    public bool IsChanged { get; private set; }

    /// <summary>Grows with each change, for whoever shows paths.</summary>
    public int Version { get; private set; }

    /// <summary>The points of a path; none for one that isn't there.</summary>
    public static IReadOnlyList<POINT> Points(int path) => Table.dic.TryGetValue(path, out var found) ? found.data : [];

    public static string Desc(int path) => Table.dic.GetValueOrDefault(path)?.desc ?? "";

    /// <summary>Numbers below 1 stand for none and for remarks.</summary>
    public static bool MayBe(int path) => path > 0;

    /// <summary>A point has been changed by whoever holds it.</summary>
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

    /// <summary>All paths are again as their file has them.</summary>
    public void Drop()
    {
        Table.Reload();
        IsChanged = false;
        Version++;
    }

    static MOVE_POINT_DATA Table => PLAY_DATA.ins.dataMovePoint;
}
