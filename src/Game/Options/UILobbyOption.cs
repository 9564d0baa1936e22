using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// The options. Every change is heard and seen at once, but counts only when it is saved: the server keeps some of them for the
/// account, the rest stays on the device.
/// </summary>
public sealed class UILobbyOption : UILobbyPopupBase
{
    public enum TAB
    {
        SYSTEM,
        GRAPHIC,
        ACCOUNT,
        MAX,
    }

    public Tabs tabs = null!;
    public Node[] m_Subs = [];
    public UILobbyOptionItem[] items = [];
    public UILobbyOptionVolume[] volumes = [];
    public UIOptionSetting account = null!;
    public ButtonObject btnSave = null!;

    /// <summary>Another language is chosen: saving starts the game anew.</summary>
    public bool is_relogn =>
        saved.TryGetValue(OP_KEY.IS_LANG, out float language) && language != Working(OP_KEY.IS_LANG);

    public bool isChange => saved.Any(it => !IsSame(it.Key, it.Value, Working(it.Key)));

    public override void Init()
    {
        base.Init();
        option.Init();
        foreach (var item in items)
            item.Init(RefreshEdit);
        foreach (var volume in volumes)
            volume.Init(RefreshEdit);
        account.Init();
        tabs.Change.Add(tab => ClickTab((TAB)tab));
        NetworkManager.Screens.Join(ScreenCall.Options, this, CompleteOptionSetting, alsoHidden: true);
        NetworkManager.Screens.Join(ScreenCall.LogOut, this, Forget);
        if (NetworkManager.ins.ExtraData.UserOption is not null)
            CompleteOptionSetting();
        else
        {
            // The server has none yet: it keeps what is usual.
            ServerOptions.ReadConsents();
            if (NetworkManager.ins.AuthUrl.Length > 0)
                Send();
        }
    }

    public override void Show()
    {
        base.Show();
        Remember();
        Redraw();
        SetData(TAB.SYSTEM);
    }

    /// <summary>What has not been saved is given up.</summary>
    public override void Hide()
    {
        Forget();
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
                Forget();
                leave();
            },
            "SM_Btn_Save"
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
        sent = saved.Keys.ToDictionary(static it => it, Working);
        Send();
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

    readonly UIOption option = new();
    readonly Dictionary<OP_KEY, float> saved = [];
    Action? fncCall;

    // What counts once the server has agreed, whatever the player does meanwhile.
    Dictionary<OP_KEY, float>? sent;
    TAB curType;

    static void Send() =>
        NetworkManager.ins.SendOptionSetting(
            !UIOption.IsOn(OP_KEY.IS_MY_HANGAR_PUBLIC),
            !UIOption.IsOn(OP_KEY.IS_MYINFO_PUBLIC),
            ServerOptions.ToRecord()
        );

    static float Working(OP_KEY key) => ins.GetOption(key);

    // A switch that is on may be written in two ways.
    static bool IsSame(OP_KEY key, float a, float b) =>
        $"{key}".StartsWith("IS_") && key != OP_KEY.IS_LANG ? a != 0 == (b != 0) : a == b;

    void Remember()
    {
        foreach (var key in ins.dataOption.listUI.Concat(ins.dataOption.listSer))
            saved[key] = Working(key);
    }

    void Forget() => Apply(saved);

    static void Apply(Dictionary<OP_KEY, float> options)
    {
        foreach (var (key, value) in options)
            ins.dicOption![key] = value;
        UIOption.SetData();
    }

    void CompleteOptionSetting()
    {
        var agreed = sent;
        sent = null;
        if (agreed is not null)
        {
            Apply(agreed);
            ServerOptions.StoreConsents();
        }
        if (NetworkManager.ins.ExtraData.UserOption is { } record)
            ServerOptions.ToWorking(NetworkManager.ins.userData, record);
        if (agreed is null)
            return;
        bool restarts = is_relogn;
        option.SaveDataStore();
        UIOption.SetData();
        Remember();
        RefreshEdit();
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
