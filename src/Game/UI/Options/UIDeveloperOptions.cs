using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// Every option of the game, for its developers. Changes take effect at once, also during a battle. A
/// <see cref="DeveloperButton"/> opens it.
/// </summary>
public sealed class UIDeveloperOptions : UIPopupBase
{
    /// <summary>The buttons of the eight sets of options.</summary>
    public ButtonObject[] listBtns = [];
    public ButtonObject btnCloseDev;
    public UIReuseGrid grid;

    /// <summary>A button over the first set, which tells why that can't be changed.</summary>
    public ButtonObject btnPlane0;

    // The resolution of the picture, as a share and in pixels.
    public Slider m_ResSlider;
    public InputField m_ResSizeInputWidth;
    public InputField m_ResSizeInputHeight;

    /// <summary>Begins the game anew, with the texts of another language.</summary>
    public Action Restart = static () => NetworkConnector.ins.ReLogin();

    public override void Show()
    {
        UIOption.Init();
        language = ins.GetOption(OP_KEY.IS_LANG);
        base.Show();
        RefreshSet();
        ShowResolution();
    }

    public override void Hide()
    {
        if (IsOpen)
            UIOption.SaveDataStore();
        base.Hide();
    }

    /// <summary>Closes the panel. After a change of the language, the player has to agree to a new start first.</summary>
    protected override void ClickBack()
    {
        if (ins.GetOption(OP_KEY.IS_LANG) == language)
            Hide();
        else
            NetworkConnector.ins?.popup?.ShowSelect(
                Utility.Fill(Text.Strings("SM_LanguageChangePopup"), UIOptionItem.LanguageOf(ins)),
                () =>
                {
                    Hide();
                    Restart();
                },
                null,
                ""
            );
    }

    protected override void OnCreated()
    {
        btnCloseDev.fncOnClick = _ => ClickBack();
        btnLockPlane!.btn.Click.Add(ClickBack);
        btnPlane0.fncOnClick = static _ => Service<IMessageBox>.Found?.Show(Text.Strings("SM_Develop_FirstSet"), null);
        for (int i = 0; i < listBtns.Length; i++)
        {
            int set = i;
            listBtns[i].fncOnClick = _ => OnClickBtnSet(set);
        }
        grid.Made = it => ((UIOptionItem)it).Tried = UIOption.Try;
        m_ResSlider.Change.Add(SetResolution);
        m_ResSizeInputWidth.EditEnd.Add(text => SetResolution(text, Screen.Width));
        m_ResSizeInputHeight.EditEnd.Add(text => SetResolution(text, Screen.Height));
    }

    // The lowest share. Below it, nothing could be made out.
    const float Coarsest = 0.1f;

    /// <summary>The language of the texts that are loaded.</summary>
    float language;

    void OnClickBtnSet(int set)
    {
        UIOption.Choose(set);
        RefreshSet();
    }

    void RefreshSet()
    {
        for (int i = 0; i < listBtns.Length; i++)
            listBtns[i].objAni!.SetActive(i == UIOption.cur_set);
        btnPlane0.SetActive(UIOption.cur_set == 0);
        grid.ChangeItem(UIOption.Tuned.Select(static it => new TunedOption(it)), keepsPlace: true);
    }

    void SetResolution(string text, int whole)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out int pixels))
            SetResolution((float)pixels / whole);
        ShowResolution();
    }

    void SetResolution(float share)
    {
        Quality.RenderScale = Math.Clamp(share, Coarsest, 1);
        ShowResolution();
    }

    void ShowResolution()
    {
        float share = Quality.RenderScale;
        m_ResSlider.Value = share;
        m_ResSizeInputWidth.Value = $"{(int)(Screen.Width * share)}";
        m_ResSizeInputHeight.Value = $"{(int)(Screen.Height * share)}";
    }
}

/// <summary>A row of the panel. The first one of a group has a gap before it.</summary>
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

/// <summary>Opens the options for developers. The button is there only if the platform switches it on, or for testers.</summary>
public sealed class DeveloperButton : Component
{
    public ButtonObject btn;

    protected override void OnCreated() =>
        btn.fncOnClick = static _ => Scenes.FindAnywhere<UIDeveloperOptions>()?.Show();

    protected override void OnEnabled() =>
        btn.SetActive(
            ins.launching_btns.Contains("btn_dev_option") || GamePlatformControlManager.Instance.IsForTesters
        );
}
