using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Looks up the texts of the interface. A missing one is logged once and shown as "NO_STRING".</summary>
public sealed class SYSTEM_UI_STRING
{
    const string Missing = "NO_STRING";

    public string SetSystemString(string idx) => SystemString(PLAY_DATA.ins.strSystem, idx);

    public string SetSystemStringUS(string idx) => SystemString(PLAY_DATA.ins.strSystem_US, idx);

    public string GetUIString(int idx, string key = "") => Find(PLAY_DATA.ins.strUI, idx, key) ?? Missing;

    /// <summary>Sets the text of a label. If the text is missing, the label stays as it is.</summary>
    public void SetUIStringEdit(Text? txt, int idx, string key = "") => Show(txt, PLAY_DATA.ins.strUI, idx, key);

    public void SetUIStringEditUS(Text? txt, int idx, string key = "") => Show(txt, PLAY_DATA.ins.strUI_US, idx, key);

    /// <summary>
    /// The text for a key in the files of screens: the row number of an interface text, or the name of a system text or an error.
    /// </summary>
    internal static string Of(string key)
    {
        if (PLAY_DATA.ins.OrNull() is not { } data || data.strSystem.strdic.Count == 0)
            return key;
        if (int.TryParse(key, CultureInfo.InvariantCulture, out int row))
            return data.setUI.GetUIString(row);
        return data.strError.strdic.TryGetValue(key, out var error) ? error.Value : data.setUI.SetSystemString(key);
    }

    /// <summary>The text of an error. An unknown one, from a newer server or platform, is shown by its name.</summary>
    internal static string OfError(string error) =>
        PLAY_DATA.ins.OrNull() is { } data
        && !data.strError.strdic.ContainsKey(error)
        && !data.strSystem.strdic.ContainsKey(error)
            ? error
            : Text.Strings(error);

    static string SystemString(STRING_DATA_LIST texts, string code)
    {
        if (code.Length == 0)
            return "";
        if (texts.strdic.TryGetValue(code, out var row))
            return row.Value;
        Log.Once(LogKind.Warning, $"There is no system text \"{code}\".");
        return Missing;
    }

    static void Show(Text? txt, STRING_DATA_LIST texts, int idx, string key)
    {
        if (txt != null && Find(texts, idx, key) is { } text)
            txt.Value = text;
    }

    static string? Find(STRING_DATA_LIST texts, int idx, string key)
    {
        if (texts.dic.TryGetValue(idx, out var row))
            return row.Value;
        Log.Once(LogKind.Warning, $"There is no text {idx} {key}");
        return null;
    }
}
