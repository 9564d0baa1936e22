using Vimra.Engine;

namespace Vimra.Game;

// The options, each a number. Quantities are stored as they are; switches, choices and counts in hundredths: 0.01 is on, 0.02 the
// third choice.
public partial class PLAY_DATA
{
    /// <summary>The present options; null until they have been read.</summary>
    public Dictionary<OP_KEY, float>? dicOption;

    /// <summary>The options before anybody has changed them.</summary>
    public Dictionary<OP_KEY, float>? dicBasicOption;

    /// <summary>Reads the options, once. The table of options and the languages must have been read.</summary>
    public void InitOption()
    {
        if (dicOption is not null)
            return;
        dicBasicOption = [];
        dicOption = [];
        SetBasicOption();
        // Chooses a language, if none has been chosen yet.
        GetStringKey(strLang);
        dicBasicOption[OP_KEY.IS_LANG] = Preferences.GetFloat(LANGUAGE);
        ResetOption();
    }

    public void SetBasicOption()
    {
        for (var key = OP_KEY.IS_MOVE_Y; key < OP_KEY.MAX; key++)
            dicBasicOption![key] = dataOption.dic.TryGetValue(key, out var row)
                ? row.Value
                : optionDefaults.GetValueOrDefault(key);
    }

    public void ResetOption()
    {
        foreach (var (key, value) in dicBasicOption!)
            dicOption![key] = value;
    }

    /// <summary>The present value of an option; its default until the options have been read.</summary>
    public float GetOption(OP_KEY key) =>
        dicOption is not null ? dicOption[key] : optionDefaults.GetValueOrDefault(key);

    /// <summary>Whether a switch is on.</summary>
    public bool IsOn(OP_KEY key) => GetOption(key) != 0;

    /// <summary>The value of a switch that is on.</summary>
    internal const float SwitchedOn = 0.01f;

    /// <summary>Converts a switch, choice or count to a whole number.</summary>
    internal static int ToCount(float value) => (int)MathF.Round(value * 100);

    /// <summary>The value of an option for a choice or count.</summary>
    internal static float FromCount(int count) => count * 0.01f;

    /// <summary>The language for which a value of the option stands; null if there is none.</summary>
    internal STRING_DATA? LanguageOf(float option) => strLang.dic.GetValueOrDefault(ToCount(option) + 1);

    /// <summary>The value of the option that stands for a language.</summary>
    internal static float OptionOf(STRING_DATA language) => FromCount(language.id - 1);
}
