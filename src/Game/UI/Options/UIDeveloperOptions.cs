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

    /// <summary>The resolution of the picture, as a share of the screen's.</summary>
    public Slider m_ResSlider;

    /// <summary>The width of the picture in pixels. The height follows.</summary>
    public InputField m_ResSizeInputWidth;

    /// <summary>The height of the picture in pixels. The width follows.</summary>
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
                valueCancel: null,
                strYes: ""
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

/// <summary>Opens the options for developers. The button is there only if the platform switches it on, or for testers.</summary>
public sealed class DeveloperButton : Component
{
    public ButtonObject btn;

    protected override void OnCreated() =>
        btn.fncOnClick = static _ => Scenes.FindAnywhere<UIDeveloperOptions>()?.Show();

    protected override void OnEnabled() =>
        btn.SetActive(
            ins.launching_btns.Contains(LaunchSwitch.DeveloperOptions)
                || GamePlatformControlManager.Instance.IsForTesters
        );
}
