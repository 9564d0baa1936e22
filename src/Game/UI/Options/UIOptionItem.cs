using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A row of the options for developers. The first one of a group has a gap before it.</summary>
public sealed record TunedOption(OP_KEY Key) : ISizedRow
{
    float ISizedRow.CellSize => RowHeight + (firstOfGroups.Contains(Key) ? Gap : 0);

    const float RowHeight = 56;
    const float Gap = 20;

    static readonly HashSet<OP_KEY> firstOfGroups =
    [
        OP_KEY.QUALITY_IS_SHADOW,
        OP_KEY.NO_DAMAGE_IS,
        OP_KEY.IS_LANG,
        OP_KEY.WINGMAN_SQUARD_WIDTH,
        OP_KEY.IS_INGAME_HP_HIDE,
        OP_KEY.IS_DISTANCE_MISSION,
        OP_KEY.QUICK_MOVE_TIME,
        OP_KEY.IS_CHALLANGE_BOSS_INTRO,
        OP_KEY.IS_LOBBY_MAIN_ANI,
    ];
}

/// <summary>An option that can be tried out: a number, typed in hundredths, or a choice that changes with each press.</summary>
public sealed class UIOptionItem : UIReuseScrollViewCell<TunedOption>
{
    public Text txtDesc;
    public InputField input;
    public ButtonObject btn;

    public Action<OP_KEY, float>? Tried;

    public override void ResetData()
    {
        // Developers know the options by these names.
        txtDesc.Value = $"{Key}".Replace('_', ' ').ToLowerInvariant();
        bool isChoice = UIOption.IsChoice(Key);
        input.Node.SetActive(!isChoice);
        btn.SetActive(isChoice);
        int value = ToCount(ins.GetOption(Key));
        if (!isChoice)
        {
            input.Value = $"{value}";
            return;
        }
        string[] words = WordsOf(Key);
        btn.txt!.Value = Key == OP_KEY.IS_LANG ? LanguageOf(ins) : words[Math.Clamp(value, 0, words.Length - 1)];
        btn.txt.Color = Color.Named(value == 0 && words.Length == 2 ? "soft" : "accent");
    }

    internal static string LanguageOf(PLAY_DATA data) => data.LanguageOf(data.GetOption(OP_KEY.IS_LANG))?.Value ?? "";

    protected override void OnCreated()
    {
        btn.fncOnClick = _ => ClickBtn();
        input.EditEnd.Add(SaveData);
    }

    OP_KEY Key => m_Data.Key;

    /// <summary>The names of an option's choices; most have only off and on.</summary>
    static string[] WordsOf(OP_KEY key) =>
        (
            Utility.GetSystemString($"SM_Develop_{key}") is { Length: > 0 } own
                ? own
                : Text.Strings("SM_Develop_Switch")
        ).Split('|');

    void ClickBtn()
    {
        int next = ToCount(ins.GetOption(Key)) + 1;
        // Some switches are on with 1 instead of 0.01, which counts as 100 here.
        Try(next < UIOption.ChoicesOf(Key) ? next : 0);
    }

    /// <summary>Takes over a typed number. An empty text is 0; any other text is undone.</summary>
    void SaveData(string text)
    {
        if (text.Length == 0)
            Try(0);
        else if (int.TryParse(text, CultureInfo.InvariantCulture, out int value))
            Try(value);
        else
            ResetData();
    }

    void Try(int hundredths)
    {
        Tried?.Invoke(Key, FromCount(hundredths));
        ResetData();
    }
}
