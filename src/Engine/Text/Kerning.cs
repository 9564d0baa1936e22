using System.Buffers.Binary;
using SkiaSharp;

namespace Vimra.Engine;

/// <summary>
/// How much nearer two letters of a font stand than their widths say, such as "A" and "V". They are read from the font's table
/// "GPOS", because Skia knows only the older "kern". All offsets here are those of
/// the OpenType format (https://learn.microsoft.com/typography/opentype), whose names stand in the comments.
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

    // The whole table.
    readonly byte[] data;
    readonly float unitsPerEm;

    // For each lookup the offsets of its pair tables. The first one that has a pair counts.
    readonly List<int[]> pairs = [];

    // A cache of the pairs that were asked for lately. Each has one place, which it may share with others.
    readonly (uint Pair, float Share)[] recent = new (uint, float)[4096];

    /// <summary>The number that stands for a name of four letters in a font.</summary>
    internal static uint Tag(string name) => (uint)(name[0] << 24 | name[1] << 16 | name[2] << 8 | name[3]);

    int U16(int offset) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(offset));

    int I32(int offset) => BinaryPrimitives.ReadInt32BigEndian(data.AsSpan(offset));

    /// <summary>Finds the pair tables of all features "kern", by the FeatureList and the LookupList.</summary>
    void ReadLookups()
    {
        int features = U16(6),
            lookups = U16(8);
        var wanted = new SortedSet<int>();
        for (int i = 0; i < U16(features); i++)
        {
            int record = features + 2 + i * 6;
            if (I32(record) != (int)Tag("kern"))
                continue;
            int feature = features + U16(record + 4);
            for (int k = 0; k < U16(feature + 2); k++)
                wanted.Add(U16(feature + 4 + k * 2));
        }
        foreach (int number in wanted)
            if (ReadPairs(lookups + U16(lookups + 2 + number * 2)) is { Length: > 0 } found)
                pairs.Add(found);
    }

    /// <summary>The offsets of a lookup's pair tables. An Extension only tells where the real table stands.</summary>
    int[] ReadPairs(int lookup)
    {
        const int pairAdjustment = 2,
            extension = 9;
        var found = new List<int>();
        for (int i = 0; i < U16(lookup + 4); i++)
        {
            int table = lookup + U16(lookup + 6 + i * 2),
                kind = U16(lookup);
            if (kind == extension)
                (kind, table) = (U16(table + 2), table + I32(table + 4));
            if (kind == pairAdjustment)
                found.Add(table);
        }
        return [.. found];
    }

    /// <summary>The change of the distance in the font's units.</summary>
    float Search(int left, int right)
    {
        float sum = 0;
        foreach (var tables in pairs)
        foreach (int table in tables)
        {
            int row = Covered(table + U16(table + 2), left);
            if (row < 0)
                continue;
            int? change = U16(table) == 1 ? InPairSet(table, row, right) : InClasses(table, left, right);
            if (change is null)
                continue;
            sum += change.Value;
            break;
        }
        return sum;
    }

    /// <summary>
    /// Finds a pair in a PairPos of format 1, which has a PairSet of right letters for each left one; null if it isn't there.
    /// </summary>
    int? InPairSet(int table, int row, int right)
    {
        int first = U16(table + 4),
            size = 2 + Size(first) + Size(U16(table + 6)),
            list = table + U16(table + 10 + row * 2);
        int record = FindRecord(list + 2, U16(list), size, right, isRange: false);
        return record < 0 ? null : Advance(record + 2, first);
    }

    /// <summary>Finds a pair in a PairPos of format 2, which has a value for each two classes of letters.</summary>
    int? InClasses(int table, int left, int right)
    {
        int first = U16(table + 4),
            size = Size(first) + Size(U16(table + 6)),
            row = ClassOf(table + U16(table + 8), left),
            column = ClassOf(table + U16(table + 10), right);
        return Advance(table + 16 + (row * U16(table + 14) + column) * size, first);
    }

    /// <summary>The bytes of a ValueRecord: two for each bit of its format.</summary>
    static int Size(int format) => 2 * int.PopCount(format);

    /// <summary>The XAdvance of a ValueRecord, which stands behind the numbers of all lower bits; 0 if there is none.</summary>
    int Advance(int value, int format)
    {
        const int xAdvance = 4,
            lowerBits = xAdvance - 1;
        return (format & xAdvance) == 0 ? 0 : (short)U16(value + Size(format & lowerBits));
    }

    /// <summary>The index of a letter in a Coverage table; -1 if it isn't there.</summary>
    int Covered(int table, int letter)
    {
        bool isList = U16(table) == 1;
        int records = table + 4,
            size = isList ? 2 : RangeSize,
            record = FindRecord(records, U16(table + 2), size, letter, isRange: !isList);
        if (record < 0)
            return -1;
        return isList ? (record - records) / size : U16(record + 4) + letter - U16(record);
    }

    /// <summary>The class of a letter by a ClassDef table; 0 for all letters that aren't there.</summary>
    int ClassOf(int table, int letter)
    {
        if (U16(table) == 1)
        {
            int place = letter - U16(table + 2);
            return place >= 0 && place < U16(table + 4) ? U16(table + 6 + place * 2) : 0;
        }
        int record = FindRecord(table + 4, U16(table + 2), RangeSize, letter, isRange: true);
        return record < 0 ? 0 : U16(record + 4);
    }

    // A range has its first letter, its last one, and a number for them.
    const int RangeSize = 6;

    /// <summary>The offset of a letter's record; -1 if there is none. Records are sorted by the letter that they begin with.</summary>
    /// <param name="isRange">Whether a record holds all letters from its first to its second number.</param>
    int FindRecord(int records, int count, int size, int letter, bool isRange)
    {
        int low = 0,
            high = count - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2,
                record = records + middle * size,
                from = U16(record),
                to = isRange ? U16(record + 2) : from;
            if (letter < from)
                high = middle - 1;
            else if (letter > to)
                low = middle + 1;
            else
                return record;
        }
        return -1;
    }
}
