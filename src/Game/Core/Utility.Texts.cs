using Vimra.Engine;

namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>
    /// An optional system text, or its name; empty if there is none. For all others use <see cref="Text.Strings"/>.
    /// </summary>
    public static string GetSystemString(string code, bool isName = false) =>
        PLAY_DATA.ins.strSystem.strdic.TryGetValue(code, out var row)
            ? isName
                ? row.name
                : row.Value
            : "";

    /// <summary>A text by its row number; empty if there is none.</summary>
    public static string GetString(int idx, STRING_DATA_LIST? strList, bool isName = false, bool isCode = false) =>
        strList?.dic.GetValueOrDefault(idx) is not { } row ? ""
        : isName ? row.name
        : isCode ? row.Code
        : row.Value;

    /// <summary>Names in a row, with the commas of the player's language.</summary>
    public static string ListOf(IEnumerable<string> names) =>
        names.Aggregate(
            "",
            static (list, name) => list.Length > 0 ? Fill(Text.Strings("SM_List_Next"), list, name) : name
        );
}
