/*
 * Turns the text of a table cell into a boxed value that reflection can put into a field. RowPlan
 * asks CanRead before it builds a plan for a field, and the constructor settles what the field's
 * type and marks demand. ColumnPlan then calls Read for each cell, which goes through ReadParts or
 * straight to ReadOne. Null means that the cell makes no sense, and the caller then leaves the
 * field as it was. A plan doesn't change after its constructor, so threads can share it.
 */
using System.Globalization;
using System.Reflection;

namespace Vimra.Game;

/// <summary>Converts cells into the values of one field.</summary>
sealed class FieldPlan
{
    public static bool CanRead(FieldInfo field)
    {
        // An array is judged by its entries: int[] counts as int, and int[][] as int[]. So the
        // test for int[] below admits only int[][], while string[][] is refused.
        var type = field.FieldType.GetElementType() ?? field.FieldType;
        return type.IsEnum || type == typeof(int[]) || Array.IndexOf(simple, type) >= 0;
    }

    static readonly Type[] simple =
    [
        typeof(int),
        typeof(float),
        typeof(double),
        typeof(string),
        typeof(bool),
        typeof(long),
        typeof(byte),
    ];

    public FieldInfo Info { get; }
    public Type ValueType { get; }
    public char Separator { get; } = '_';

    /// <summary>Whether the field is an array that is filled by several columns. An entry can have parts itself.</summary>
    public bool IsNumbered { get; }

    // The type of one part of a cell, or of the whole cell if it has no parts.
    readonly Type partType;
    readonly bool isSplit;
    readonly double factor = 1;
    readonly bool hasDecimals;
    readonly bool keepsMinusOne;
    readonly bool isText;
    readonly bool zeroIsNone;
    readonly bool notZero;
    readonly MemberNames? members;
    readonly TypeCode kind;

    /// <param name="scale">The scale that the row's class names for the field; null to use the field's own.</param>
    public FieldPlan(FieldInfo info, Attribute[] marks, ScaleAttribute? scale)
    {
        Info = info;
        ValueType = info.FieldType.GetElementType() ?? info.FieldType;
        partType = ValueType.GetElementType() ?? ValueType;
        isText = Mark<TextAttribute>() is not null;
        zeroIsNone = Mark<ZeroIsNoneAttribute>() is not null;
        notZero = Mark<NotZeroAttribute>() is not null;
        if (Mark<SplitAttribute>() is { } split)
        {
            isSplit = true;
            Separator = split.Separator;
        }
        scale ??= Mark<ScaleAttribute>();
        if (scale is not null)
        {
            hasDecimals = true;
            factor = scale.Factor;
            keepsMinusOne = scale.KeepsMinusOne;
        }
        // A split int[] takes all its entries from one cell, so it isn't numbered. A split int[][]
        // is: each column gives one int[].
        IsNumbered = info.FieldType.IsArray && (!isSplit || ValueType.IsArray);
        if (partType.IsEnum)
            members = MemberNames.Of(partType);
        // For an enum this is the code of its underlying number type, so ReadOne has to look at
        // members first.
        kind = Type.GetTypeCode(partType);

        T? Mark<T>()
            where T : Attribute => marks.OfType<T>().FirstOrDefault();
    }

    /// <summary>Reads a cell; null if it makes no sense.</summary>
    public object? Read(ReadOnlySpan<char> cell) => isSplit ? ReadParts(cell) : ReadOne(cell);

    Array? ReadParts(ReadOnlySpan<char> cell)
    {
        if (zeroIsNone && cell is "0")
            return Array.CreateInstance(partType, 0);
        var values = new List<object>();
        // Empty parts are skipped: "3__5" gives 3 and 5, and an empty cell gives an empty array.
        // One bad part rejects the whole cell.
        foreach (var part in cell.Split(Separator))
            if (cell[part].IsEmpty)
                continue;
            else if (ReadOne(cell[part]) is { } value)
                values.Add(value);
            else
                return null;
        // The array needs the exact part type, because an object[] can't be stored in a field such
        // as int[].
        var all = Array.CreateInstance(partType, values.Count);
        for (int i = 0; i < all.Length; i++)
            all.SetValue(values[i], i);
        return all;
    }

    object? ReadOne(ReadOnlySpan<char> cell)
    {
        if (members is not null)
            return members.Find(cell);
        if (kind == TypeCode.String)
            return Text(cell);
        // A finite double can still be too large for a float: 1e39 would become infinity, so it
        // gives null.
        if (kind == TypeCode.Single)
            return TryNumber(cell, out double number) && float.IsFinite((float)number) ? (float)number : null;
        if (kind == TypeCode.Double)
            return TryNumber(cell, out double exact) ? exact : null;
        if (!TryWhole(cell, out long whole))
            return null;
        // A number out of range gives null instead of wrapping around, such as 300 for a byte. A
        // flag accepts any whole number: 2 is true with notZero and false without.
        return kind switch
        {
            TypeCode.Int32 when whole is >= int.MinValue and <= int.MaxValue => (int)whole,
            TypeCode.Boolean => notZero ? whole != 0 : whole == 1,
            TypeCode.Int64 => whole,
            TypeCode.Byte when whole is >= 0 and <= byte.MaxValue => (byte)whole,
            _ => null,
        };
    }

    string Text(ReadOnlySpan<char> cell)
    {
        if (zeroIsNone && cell is "0")
            return "";
        // A comma ends a cell in CellReader, so a text has to write its commas as "&nbsp;".
        string text = cell.ToString();
        return isText ? text.Replace("\\n", "\n").Replace("&nbsp;", ",") : text;
    }

    bool TryNumber(ReadOnlySpan<char> cell, out double number)
    {
        if (
            !double.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out number)
            || !double.IsFinite(number)
        )
            return false;
        // With a factor of 0.01, 250 becomes 2.5, but a kept -1 stays -1 instead of becoming
        // -0.01.
        if (!(keepsMinusOne && number == -1))
            number *= factor;
        return true;
    }

    /// <summary>Reads a whole number. Decimals are cut off if the field has a scale, and wrong if not.</summary>
    bool TryWhole(ReadOnlySpan<char> cell, out long number)
    {
        if (!hasDecimals)
            return long.TryParse(cell, CultureInfo.InvariantCulture, out number);
        // Below 9e15 a double still holds every whole number exactly, and the cast to long can't
        // overflow. The cast cuts towards zero: 2.7 gives 2, and -2.7 gives -2.
        bool isGood = TryNumber(cell, out double exact) && Math.Abs(exact) < 9e15;
        number = isGood ? (long)exact : 0;
        return isGood;
    }
}
