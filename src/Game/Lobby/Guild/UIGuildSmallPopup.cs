using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A small popup with three layouts: a countdown, a warning of a loss, or a question about a member. Other screens use the
/// countdown, too.
/// </summary>
[SceneSingleton]
public sealed class UIGuildSmallPopup : UIPopupBase
{
    enum PopupGuildType
    {
        Time,
        Warning,
        Member,
    }

    public Rect sheet;

    // Shown for a countdown.
    public Node objGuildTime;
    public Text txtTimeTitle;
    public Text txtTimeDesc;
    public Text txtTime;

    // Shown for a warning: what is lost, by whom, and for how long.
    public Node objGuildWarning;
    public Text txtWarningTitle;
    public Text txtWarningDesc;
    public Text txtWarningTime;
    public Node objMemeberInfo;
    public ProfileImage profile;
    public Text txtLv;
    public Image imgMemberRank;
    public Text txtMemeberName;
    public Text txtContrib;
    public Node objGuildInfo;
    public Text txtGuildName;
    public Text txtGuildLeveL;
    public Node objGuildLightSide;
    public Node objGuildDarkSide;

    // Shown for a question about a member.
    public Node objGuildMember;
    public UIGuildMember member;
    public Text txtMemberTitle;

    // Three sets of buttons: one to close, a question, and a question whose answer can't be undone.
    public Node objConfirm;
    public Node objOkCancel;
    public Node objLose;
    public ButtonObject btnOk;
    public ButtonObject btnLose;

    /// <summary>Counts down to a time, and closes when it has come.</summary>
    /// <param name="actOK">Called when the popup closes, in whatever way.</param>
    public void ShowTime(DateTime time, string desc, string title, Action? actOK = null)
    {
        Open(PopupGuildType.Time, objConfirm);
        fncConfirm = actOK;
        CountDown(time, desc, title);
    }

    /// <summary>Counts down to a time, and offers an action meanwhile.</summary>
    /// <param name="actOK">Called only if the player chooses it.</param>
    /// <param name="strOk">The text of its button; "OK" if it is empty.</param>
    public void ShowTime(DateTime time, string desc, string title, Action actOK, string strOk)
    {
        Open(PopupGuildType.Time, objOkCancel);
        Ask(btnOk, actOK, strOk);
        CountDown(time, desc, title);
    }

    /// <summary>Warns the player of the loss before leaving the guild.</summary>
    /// <param name="strTime">How long the loss lasts, as text.</param>
    public void ShowWarningMemeber(string title, string desc, string strOk, string strTime, Action action)
    {
        ShowWarning(title, desc, strOk, strTime, action);
        objMemeberInfo.SetActive(true);
        objGuildInfo.SetActive(false);
        var data = PLAY_DATA.ins;
        var account = NetworkManager.ins.userData;
        profile.SetPortrait(account.Thumbnail);
        txtLv.Value = $"{account.Level}";
        txtMemeberName.Value = account.Name;
        if (data.MyGuildRank is { } rank)
            imgMemberRank.Sprite = UIModelThumbs.Current?.GetUIPlayLobbySprite(rank.Icon);
        txtContrib.Value = $"{data.dataGuildContribute.LevelOf(data.pGuildData?.Contrib ?? 0)}";
    }

    /// <summary>Warns the leader of the loss before closing the guild.</summary>
    /// <inheritdoc cref="ShowWarningMemeber"/>
    public void ShowWarningGuild(
        string title,
        string desc,
        string strOk,
        string strTime,
        P_GuildData data,
        Action action
    )
    {
        ShowWarning(title, desc, strOk, strTime, action);
        objMemeberInfo.SetActive(false);
        objGuildInfo.SetActive(true);
        txtGuildName.Value = data.Name;
        txtGuildLeveL.Value = $"{data.Lev}";
        objGuildLightSide.SetActive(data.SideType != SideType.DarkSide);
        objGuildDarkSide.SetActive(data.SideType == SideType.DarkSide);
    }

    /// <summary>Asks a question about a member.</summary>
    /// <param name="isLoss">Whether the action can't be undone. Its button isn't highlighted then.</param>
    public void ShowMemberUI(
        GuildMemberData data,
        string title,
        string strOk,
        Action action,
        Action? actCancel = null,
        bool isLoss = false
    )
    {
        Open(PopupGuildType.Member, isLoss ? objLose : objOkCancel);
        Ask(isLoss ? btnLose : btnOk, action, strOk);
        fncCancel = actCancel;
        txtMemberTitle.Value = title;
        member.SetData(data);
    }

    public void ClickOK()
    {
        var action = fncOK;
        fncCancel = null;
        Hide();
        action?.Invoke();
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        CancelCall(Tick);
        var follow = fncConfirm ?? fncCancel;
        ClearCallbacks();
        base.Hide();
        follow?.Invoke();
    }

    Action? fncOK;

    /// <summary>Called when the popup closes, in whatever way.</summary>
    Action? fncConfirm;

    /// <summary>Called when the popup closes without a yes.</summary>
    Action? fncCancel;

    /// <summary>The end of the countdown.</summary>
    DateTime until;

    /// <summary>The sheet's height for a layout.</summary>
    static float HeightOf(PopupGuildType type) =>
        type switch
        {
            PopupGuildType.Time => 400,
            PopupGuildType.Warning => 600,
            _ => 520,
        };

    void Open(PopupGuildType type, Node buttons)
    {
        // The callbacks and the countdown of an earlier call end here.
        CancelCall(Tick);
        ClearCallbacks();
        sheet.Height = HeightOf(type);
        objGuildTime.SetActive(type == PopupGuildType.Time);
        objGuildWarning.SetActive(type == PopupGuildType.Warning);
        objGuildMember.SetActive(type == PopupGuildType.Member);
        foreach (var it in (Node[])[objConfirm, objOkCancel, objLose])
            it.SetActive(it == buttons);
        Show();
    }

    void ClearCallbacks()
    {
        fncOK = null;
        fncConfirm = null;
        fncCancel = null;
    }

    void Ask(ButtonObject button, Action action, string words)
    {
        fncOK = action;
        button.txt!.Value = words.Length > 0 ? words : Text.Strings("SM_Btn_OK");
    }

    void CountDown(DateTime time, string desc, string title)
    {
        until = time;
        txtTimeDesc.Value = desc;
        txtTimeTitle.Value = title;
        Every(1, Tick);
        Tick();
    }

    void Tick()
    {
        var left = until - NetworkManager.ins.GetCurrentTime();
        Utility.WriteRemainTime(txtTime, left);
        if (left <= TimeSpan.Zero)
            Hide();
    }

    void ShowWarning(string title, string desc, string strOk, string strTime, Action action)
    {
        Open(PopupGuildType.Warning, objLose);
        Ask(btnLose, action, strOk);
        txtWarningTitle.Value = title;
        txtWarningDesc.Value = desc;
        txtWarningTime.Value = strTime;
    }
}
