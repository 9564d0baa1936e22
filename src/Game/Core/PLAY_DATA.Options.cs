using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Every option is one number. Quantities are what they are; switches, choices and counts are hundredths: 0.01 is on, 0.02 the third
/// choice.
/// </summary>
public partial class PLAY_DATA
{
    /// <summary>The options as they are now; none until they have been read.</summary>
    public Dictionary<OP_KEY, float>? dicOption;

    /// <summary>What they are before anybody has changed them.</summary>
    public Dictionary<OP_KEY, float>? dicBasicOption;

    /// <summary>Once, when the table of options and the languages have been read.</summary>
    public void InitOption()
    {
        if (dicOption is not null)
            return;
        dicBasicOption = [];
        dicOption = [];
        SetBasicOption();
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

    /// <summary>An option as it is now; before the options have been read, its default.</summary>
    public float GetOption(OP_KEY key) =>
        dicOption is not null ? dicOption[key] : optionDefaults.GetValueOrDefault(key);

    /// <summary>A switch, choice or count as a whole number.</summary>
    internal static int ToCount(float value) => (int)MathF.Round(value * 100);
}
