using System.Buffers.Binary;
using SkiaSharp;

namespace Vimra.Engine;

/// <summary>
/// How much nearer two letters of a font stand than their widths say, such as "A" and "V". Read from the font's own table of
/// positions, because Skia knows only the older kind.
/// </summary>
internal sealed class Kerning
{
    public Kerning(SKTypeface face)
    {
        unitsPerEm = face.UnitsPerEm;
        data = face.TryGetTableData(Tag("GPOS"), out byte[] table) ? table : [];
        if (data.Length > 0)
            ReadLookups();
    }

    /// <summary>The change of the distance between two letters, as a share of the size; mostly 0 or less.</summary>
    public float Between(ushort left, ushort right)
    {
        if (pairs.Count == 0)
            return 0;
        uint pair = (uint)left << 16 | right;
        ref var slot = ref recent[left * 31 + right & recent.Length - 1];
        if (slot.Pair != pair)
            slot = (pair, Search(left, right) / unitsPerEm);
        return slot.Share;
    }

    readonly byte[] data;
    readonly float unitsPerEm;

    /// <summary>Lists of tables of pairs. In each list the first table that knows a pair counts.</summary>
    readonly List<int[]> pairs = [];

    /// <summary>The pairs that were asked for lately, each at a place of its own as far as possible.</summary>
    readonly (uint Pair, float Share)[] recent = new (uint, float)[4096];

    static uint Tag(string name) => (uint)(name[0] << 24 | name[1] << 16 | name[2] << 8 | name[3]);

    int At(int offset) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(offset));

    int Long(int offset) => BinaryPrimitives.ReadInt32BigEndian(data.AsSpan(offset));

    void ReadLookups()
    {
        int features = At(6),
            lookups = At(8);
        var wanted = new SortedSet<int>();
        for (int i = 0; i < At(features); i++)
        {
            int record = features + 2 + i * 6;
            if (Long(record) != (int)Tag("kern"))
                continue;
            int feature = features + At(record + 4);
            for (int k = 0; k < At(feature + 2); k++)
                wanted.Add(At(feature + 4 + k * 2));
        }
        foreach (int number in wanted)
            if (ReadPairs(lookups + At(lookups + 2 + number * 2)) is { Length: > 0 } found)
                pairs.Add(found);
    }

    int[] ReadPairs(int lookup)
    {
        const int pairTable = 2,
            farAway = 9;
        var found = new List<int>();
        for (int i = 0; i < At(lookup + 4); i++)
        {
            int table = lookup + At(lookup + 6 + i * 2),
                kind = At(lookup);
            if (kind == farAway)
                (kind, table) = (At(table + 2), table + Long(table + 4));
            if (kind == pairTable)
                found.Add(table);
        }
        return [.. found];
    }

    float Search(int left, int right)
    {
        float sum = 0;
        foreach (var tables in pairs)
        foreach (int table in tables)
        {
            int row = Covered(table + At(table + 2), left);
            if (row < 0)
                continue;
            int? change = At(table) == 1 ? InRow(table, row, right) : InClasses(table, left, right);
            if (change is null)
                continue;
            sum += change.Value;
            break;
        }
        return sum;
    }

    /// <summary>Finds a pair in a table that has a list of right letters for each left one; null if it isn't there.</summary>
    int? InRow(int table, int row, int right)
    {
        int first = At(table + 4),
            size = 2 + Size(first) + Size(At(table + 6)),
            list = table + At(table + 10 + row * 2);
        int low = 0,
            high = At(list) - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2,
                record = list + 2 + middle * size,
                letter = At(record);
            if (letter == right)
                return Advance(record + 2, first);
            if (letter < right)
                low = middle + 1;
            else
                high = middle - 1;
        }
        return null;
    }

    /// <summary>Finds a pair in a table that has a value for each two classes of letters.</summary>
    int? InClasses(int table, int left, int right)
    {
        int first = At(table + 4),
            size = Size(first) + Size(At(table + 6)),
            row = ClassOf(table + At(table + 8), left),
            column = ClassOf(table + At(table + 10), right);
        return Advance(table + 16 + (row * At(table + 14) + column) * size, first);
    }

    /// <summary>A value has two bytes for each bit of its format.</summary>
    static int Size(int format) => 2 * int.PopCount(format);

    int Advance(int value, int format)
    {
        const int advance = 4;
        return (format & advance) == 0 ? 0 : (short)At(value + Size(format & advance - 1));
    }

    /// <summary>The place of a letter in a coverage table, or -1.</summary>
    int Covered(int table, int letter)
    {
        bool isList = At(table) == 1;
        int size = isList ? 2 : 6,
            low = 0,
            high = At(table + 2) - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2,
                record = table + 4 + middle * size,
                from = At(record),
                to = isList ? from : At(record + 2);
            if (letter < from)
                high = middle - 1;
            else if (letter > to)
                low = middle + 1;
            else
                return isList ? middle : At(record + 4) + letter - from;
        }
        return -1;
    }

    int ClassOf(int table, int letter)
    {
        if (At(table) == 1)
        {
            int place = letter - At(table + 2);
            return place >= 0 && place < At(table + 4) ? At(table + 6 + place * 2) : 0;
        }
        int low = 0,
            high = At(table + 2) - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2,
                record = table + 4 + middle * 6;
            if (letter < At(record))
                high = middle - 1;
            else if (letter > At(record + 2))
                low = middle + 1;
            else
                return At(record + 4);
        }
        return 0;
    }
}
