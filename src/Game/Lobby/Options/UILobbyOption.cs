using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The options: the server keeps some of them for the account, the rest stays on the device.</summary>
public sealed class UILobbyOption : UILobbyPopupBase
{
    public enum TAB
    {
        SYSTEM,
        GRAPHIC,
        ACCOUNT,
        MAX,
    }

    public Tabs tabs;
    public Node[] m_Subs = [];
    public UILobbyOptionItem[] items = [];
    public UILobbyOptionVolume[] volumes = [];
    public UIOptionSetting account;
    public ButtonObject btnSave;

    /// <summary>Another language is chosen: saving starts the game anew.</summary>
    public bool is_relogn => draft.HasNewLanguage;

    public bool isChange => draft.IsChanged;

    public override void Init()
    {
        base.Init();
        var option = new UIOption();
        option.Init();
        draft = new OptionDraft(option);
        foreach (var item in items)
            item.Init(RefreshEdit);
        foreach (var volume in volumes)
            volume.Init(RefreshEdit);
        account.Init();
        tabs.Change.Add(tab => ClickTab((TAB)tab));
        NetworkManager.Screens.Join(ScreenCall.Options, this, CompleteOptionSetting, alsoHidden: true);
        NetworkManager.Screens.Join(ScreenCall.LogOut, this, draft.Drop);
        if (NetworkManager.ins.ExtraData.UserOption is not null)
            CompleteOptionSetting();
        else
        {
            // The server has none yet: it keeps what is usual.
            ServerOptions.ReadConsents();
            if (NetworkManager.ins.AuthUrl.Length > 0)
                draft.Send();
        }
    }

    public override void Show()
    {
        base.Show();
        draft.Begin();
        Redraw();
        SetData(TAB.SYSTEM);
    }

    /// <summary>What has not been saved is given up.</summary>
    public override void Hide()
    {
        draft.Drop();
        base.Hide();
    }

    public override bool AskFirst(Action leave)
    {
        if (!isChange)
            return false;
        string question = is_relogn ? Text.Strings("SM_Option_GameReStart_Popup") : Text.Strings("40108");
        LobbyManager.ins.popup.ShowSelect(
            question,
            () => SendData(leave),
            () =>
            {
                draft.Drop();
                leave();
            },
            Text.Strings("SM_Btn_Save"),
            // "Cancel" would sound like staying.
            Text.Strings("SM_Btn_Leave")
        );
        return true;
    }

    public void ClickTab(TAB type)
    {
        // Another language comes first: the game starts anew.
        if (is_relogn)
        {
            tabs.Open = (int)curType;
            ClickSave();
        }
        else
            SetData(type);
    }

    public void SetData(TAB type)
    {
        curType = type;
        tabs.Open = (int)type;
        for (int i = 0; i < m_Subs.Length; i++)
            m_Subs[i].SetActive(i == (int)type);
        if (type == TAB.ACCOUNT)
            account.Show();
        else if (type == TAB.SYSTEM)
            ResetScroll();
        RefreshEdit();
    }

    /// <summary>There is something to save, or not. The account has nothing of that kind.</summary>
    public void RefreshEdit()
    {
        btnSave.obj.SetActive(curType != TAB.ACCOUNT);
        btnSave.btn.IsInteractable = isChange;
    }

    public void ClickSave()
    {
        if (is_relogn)
            LobbyManager.ins.popup.ShowSelect(Text.Strings("SM_Option_GameReStart_Popup"), () => SendData(null));
        else
            SendData(null);
    }

    /// <summary>Asks the server to keep the options. Until it agrees, nothing is stored.</summary>
    /// <param name="valueFnc">Runs once they are saved, unless another language starts the game anew.</param>
    public void SendData(Action? valueFnc)
    {
        fncCall = valueFnc;
        draft.Send();
    }

    /// <summary>Shows an option that another place has changed.</summary>
    public void Redraw()
    {
        foreach (var item in items)
            item.SetData();
        foreach (var volume in volumes)
            volume.SetData();
        RefreshEdit();
    }

    OptionDraft draft;
    Action? fncCall;
    TAB curType;

    void CompleteOptionSetting()
    {
        if (!draft.TakeReply())
            return;
        bool restarts = is_relogn;
        draft.Begin();
        // The server may have kept something else.
        Redraw();
        var follow = fncCall;
        fncCall = null;
        if (IsOpen || restarts)
            LobbyManager.ins.popup.Show(
                Text.Strings("SM_Option_SaveCompletePopup"),
                restarts ? NetworkConnector.ins.ReLogin : null
            );
        if (!restarts)
            follow?.Invoke();
    }
}
