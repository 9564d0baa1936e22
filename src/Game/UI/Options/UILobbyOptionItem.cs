using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>One option: a switch, a list of choices that opens, or a button that opens a popup with them.</summary>
public sealed class UILobbyOptionItem : Component
{
    public OP_KEY key;
    public Text txtTitle;
    public Switch? btnBool;
    public UIDropDown? btnSelect;
    public ButtonObject? btnPopup;

    /// <summary>The keys of the choices' names.</summary>
    public string[] choices = [];

    /// <summary>Called to let the player choose in a popup.</summary>
    public Action<UILobbyOptionItem>? Opened;

    public void Init(Action changed)
    {
        this.changed = changed;
        txtTitle.Value = TitleOf(key);
        btnBool.OrNull()?.Change.Add(OnClickBool);
        btnSelect.OrNull()?.AddBtn(choices);
        btnSelect.OrNull()?.Change.Add(OnClickSelect);
    }

    /// <summary>Shows the option as it is now.</summary>
    public void SetData()
    {
        float value = ins.GetOption(key);
        if (btnBool.OrNull() is { } lever)
            lever.IsOn = value != 0;
        btnSelect.OrNull()?.Select(ToCount(value));
        if (btnPopup.OrNull()?.txt.OrNull() is { } label)
            label.Value = ins.LanguageOf(value)?.Value ?? "";
    }

    /// <summary>Says what the option does.</summary>
    public void OnClickDesc() => ShowDesc(key);

    public void OnClickPopup() => Opened?.Invoke(this);

    /// <summary>Sets another value. It takes effect when the options are saved.</summary>
    public void Choose(float value)
    {
        ins.dicOption![key] = value;
        SetData();
        changed();
    }

    protected override void OnDisabled() => btnSelect.OrNull()?.ClickBack();

    internal static void ShowDesc(OP_KEY key) =>
        Service<UITooltip>.Found.OrNull()?.ShowTooltip(Utility.GetString(TextOf(key), ins.strGameOption, isCode: true));

    internal static string TitleOf(OP_KEY key) => Utility.GetString(TextOf(key), ins.strGameOption, isName: true);

    // Texts by their numbers.
    const string NewsOn = "40160";
    const string NewsOff = "40161";
    const string NightNewsOn = "40162";
    const string NightNewsOff = "40163";

    Action changed = static () => { };

    /// <summary>The number of the texts about an option.</summary>
    static int TextOf(OP_KEY key) => ins.dataOption.dic.GetValueOrDefault(key)?.StringId ?? 0;

    void OnClickBool(bool isOn)
    {
        Choose(isOn ? SwitchedOn : 0);
        string said = (key, isOn) switch
        {
            (OP_KEY.IS_PUSH_EVENT, true) => NewsOn,
            (OP_KEY.IS_PUSH_EVENT, false) => NewsOff,
            (OP_KEY.IS_PUSH_LATE_NIGHT, true) => NightNewsOn,
            (OP_KEY.IS_PUSH_LATE_NIGHT, false) => NightNewsOff,
            _ => "",
        };
        var today = Time.Local;
        if (said.Length > 0)
            Service<LoginUiTost>
                .Found.OrNull()
                ?.Show(Utility.Fill(Text.Strings(said), today.Year, today.Month, today.Day));
    }

    void OnClickSelect(int choice) => Choose(FromCount(choice));
}
