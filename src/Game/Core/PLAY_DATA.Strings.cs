using System.Reflection;
using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>The setting with the chosen language.</summary>
    public const string LANGUAGE = "LANGUAGE_NEW";

    /// <summary>Looks up the texts of the interface.</summary>
    public SYSTEM_UI_STRING setUI = new();

    /// <summary>The device's country, in two letters.</summary>
    public string m_DeviceCountry = "KR";

    /// <summary>The device's language, in two letters.</summary>
    public string m_DeviceLanguage = "ko";

    readonly STRING_DATA_LIST first = new("First_UIString");

    // The language whose translations have been read, and these.
    string spoken = "";
    Dictionary<string, string> translations = [];

    /// <summary>Reads all texts in a language, given by its key such as "US".</summary>
    public void LoadString(string Keyword)
    {
        var known = TranslationsOf(Keyword);
        foreach (var table in StringTables)
            table.Init(Keyword, known);
    }

    /// <summary>Reads all texts again, after some files have been changed.</summary>
    public void ReloadStrings()
    {
        foreach (var table in StringTables)
            table.Forget();
        LoadString(GetStringKey(strLang));
    }

    /// <summary>
    /// The key of the chosen language. At the first start it is that of the device's country; a choice that no longer exists is
    /// replaced by the first language.
    /// </summary>
    public string GetStringKey(STRING_DATA_LIST vStrLang)
    {
        var chosen = Preferences.Has(LANGUAGE)
            ? vStrLang.dic.GetValueOrDefault(ToCount(Preferences.GetFloat(LANGUAGE)) + 1)
            : vStrLang.dic.Values.FirstOrDefault(it =>
                it.Code == m_DeviceCountry.ToUpperInvariant() && Text.CanShow(it.Value)
            );
        chosen ??= vStrLang.dic.GetValueOrDefault(1);
        Preferences.Set(LANGUAGE, chosen is null ? 0 : OptionOf(chosen));
        return chosen?.Code ?? "US";
    }

    /// <summary>One of the texts that come with the program, for the time before the tables are there.</summary>
    public string FirstString(FirstText key)
    {
        strLang.Init("");
        string language = GetStringKey(strLang);
        first.Init(language, TranslationsOf(language));
        return first.dic.TryGetValue((int)key, out var row) ? row.Value : "";
    }

    Dictionary<string, string> TranslationsOf(string language)
    {
        if (language != spoken)
        {
            spoken = language;
            translations = Translations.Read(language);
            Text.Language = strLang.dic.Values.FirstOrDefault(it => it.Code == language)?.arr[0] ?? "";
        }
        return translations;
    }

    /// <summary>A text from the folder beside the tables, such as the steps of a guide; empty if there is none.</summary>
    public static string GetStringReaderText(string name) =>
        TableText.IsPlain(name) ? Assets.ReadText($"text/{name}.txt") ?? "" : "";

    /// <summary>All tables of texts but that of the languages.</summary>
    IEnumerable<STRING_DATA_LIST> StringTables => stringFields.Select(it => (STRING_DATA_LIST)it.GetValue(this)!);

    static readonly FieldInfo[] stringFields =
    [
        .. typeof(PLAY_DATA)
            .GetFields()
            .Where(it => it.FieldType == typeof(STRING_DATA_LIST) && it.Name != nameof(strLang)),
    ];
}
