using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The options that a screen shows, and the button that saves them: in the lobby, and during a battle. A change is heard at once,
/// and seen when it is saved. If it isn't, it is undone when the sheet is hidden.
/// </summary>
public sealed class OptionSheet : Component
{
    /// <summary>The page with the options, which may be hidden while the sheet is open.</summary>
    public Node obj;
    public UILobbyOptionItem[] items = [];
    public UILobbyOptionVolume[] volumes = [];
    public ButtonObject btnSave;

    /// <summary>Told when an option has been changed, or the options have been saved.</summary>
    public readonly Signal Change = new();

    /// <summary>Whether another language is chosen, so that saving starts the game anew.</summary>
    public bool is_relogn => draft.HasNewLanguage;

    public bool isChange => draft.IsChanged;

    /// <summary>
    /// Prepares the sheet, once. That happens when it is first shown; call it to take over the account's options before.
    /// </summary>
    public void Init()
    {
        if (isInit)
            return;
        isInit = true;
        UIOption.Init();
        foreach (var item in items)
            item.Init(RefreshEdit);
        foreach (var volume in volumes)
            volume.Init(RefreshEdit);
        NetworkManager.Screens.Subscribe(ScreenEvent.LogOut, this, draft.Drop);
        var hub = NetworkManager.ins;
        if (hub.ExtraData.UserOption is { } record)
            ServerOptions.ToWorking(hub.userData, record);
        else
        {
            // The account has no options yet, so the server gets the present ones.
            ServerOptions.ReadConsents();
            if (hub.AuthUrl.Length > 0)
                draft.Send(_ => Redraw());
        }
    }

    /// <summary>Asks whether to save what has changed before the player may leave. False when there is nothing to ask.</summary>
    public bool AskFirst(Action leave)
    {
        if (!isChange)
            return false;
        string question = is_relogn ? Text.Strings("SM_Option_GameReStart_Popup") : Text.Strings(SaveChanges);
        Box?.ShowSelect(
            question,
            () => SendData(leave),
            () =>
            {
                draft.Drop();
                leave();
            },
            strYes: ""
        );
        return true;
    }

    public void ClickSave()
    {
        if (is_relogn)
            Box?.ShowSelect(Text.Strings("SM_Option_GameReStart_Popup"), () => SendData());
        else
            SendData();
    }

    /// <summary>Asks the server to keep the options. Until it agrees, nothing is stored.</summary>
    /// <param name="valueFnc">Runs once they are saved, unless another language starts the game anew.</param>
    public void SendData(Action? valueFnc = null)
    {
        fncCall = valueFnc;
        draft.Send(CompleteOptionSetting);
    }

    protected override void OnEnabled()
    {
        Init();
        draft.Begin();
        Redraw();
    }

    protected override void OnDisabled()
    {
        // The player has left another way, and the answer must not lead on from wherever that was.
        fncCall = null;
        draft.Drop();
    }

    /// <summary>The number of the text that asks whether to save.</summary>
    const string SaveChanges = "40108";

    // Whether the sheet has been prepared.
    bool isInit;
    readonly OptionDraft draft = new();

    /// <summary>Called once the options are saved.</summary>
    Action? fncCall;

    /// <summary>The message box of the scene on screen.</summary>
    static UIPopup? Box => (NetworkConnector.ins?.popup as UIPopup).OrNull();

    /// <summary>Shows all options as they are now.</summary>
    void Redraw()
    {
        foreach (var item in items)
            item.SetData();
        foreach (var volume in volumes)
            volume.SetData();
        RefreshEdit();
    }

    void RefreshEdit()
    {
        btnSave.btn.IsInteractable = isChange;
        Change.Emit();
    }

    void CompleteOptionSetting(bool restarts)
    {
        Redraw();
        var follow = fncCall;
        fncCall = null;
        if (obj.IsShown || restarts)
            Box?.Show(Text.Strings("SM_Option_SaveCompletePopup"), restarts ? NetworkConnector.ins!.ReLogin : null);
        if (!restarts)
            follow?.Invoke();
    }
}
