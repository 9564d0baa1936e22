using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The main menu: the player, the flagship, and the ways to everything else, over the hangar.</summary>
[One]
public sealed class UILobby : Component
{
    public Node obj = null!;
    public Image imgMark = null!;
    public Text txtFlagShip = null!;
    public Text txtAP = null!;
    public Text txtID = null!;
    public Text txtLV = null!;
    public Text txtStage = null!;
    public Image imgExp = null!;
    public Image imgCampaign = null!;
    public Image imgThumbnail = null!;

    /// <summary>The row of small buttons, and the arrow that folds it.</summary>
    public Rect rectEtc = null!;
    public Node objEtcArrow = null!;

    public void Init()
    {
        buttons = obj.GetAllBelow<UILobbyButton>();
        foreach (var button in buttons)
            button.objBubble.OrNull()?.SetActive(false);
        UIPopupBase.Opened += HoldLoop;
    }

    public void Show()
    {
        RefreshAccount();
        ShowFlagShip();
        ChangeActive(true);
    }

    public void RefreshAccount()
    {
        var account = NetworkManager.ins.userData;
        txtID.Value = account.Name.Length > 0 ? account.Name : account._id;
        txtLV.Value =
            account.GuildName.Length > 0 ? $"Level {account.Level} · {account.GuildName}" : $"Level {account.Level}";
        imgExp.Fill = PLAY_DATA.ins.lvAccount.dic.TryGetValue(account.Level, out var level)
            ? account.Exp / (float)Math.Max(1, level.NeedExp)
            : 0;
    }

    /// <summary>The ship in the hangar, with its name and its side's sign.</summary>
    public void ShowFlagShip()
    {
        var account = NetworkManager.ins.userData;
        if (PLAY_DATA.ins.dataShip.GetShipListIndex(account.FlagShip, account) is not { } ship)
            return;
        txtFlagShip.Value = Utility.GetString(ship.StringId, PLAY_DATA.ins.strShip, isName: true);
        imgMark.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(ship.Era_Type, ship.type_side);
        imgCampaign.Sprite = Sprite.Find(
            ship.type_side == SideType.DarkSide ? "button-dawn-vigil" : "button-dawn-solace"
        );
        txtAP.Value = $"{account.ShipList[account.FlagShip].AP:#,0}";
        LobbyManager.ins.lobbyShips.SetShip(ship.id);
    }

    /// <summary>Shows or hides the menu, when a screen opens or closes.</summary>
    public void SetLobbyActive(bool isActive)
    {
        ChangeActive(isActive);
        if (!isActive)
            return;
        RefreshAccount();
        LobbyManager.ins.lobbyShips.TurnOnShipModel(true);
        LobbyManager.ins.lobbyShips.MoveLobby();
        ShowFlagShip();
    }

    /// <summary>Opens what a button leads to, or tells why it is closed.</summary>
    public void Open(UILobbyButton button)
    {
        if (button.IsOpen)
            LobbyManager.ins.Find(button.window)!.Show();
        else
            LobbyManager.ins.uiTooltip.ShowTooltip(WhyClosed(button.contents));
    }

    /// <summary>Holding the hangar lets the ship rise.</summary>
    public void PressBtnBack(bool value)
    {
        var ships = LobbyManager.ins.lobbyShips;
        if (value)
            ships.SetLobbyShipBooster();
        else
            ships.HideLobbyShipBooster();
    }

    /// <summary>Folds the row of small buttons away, or opens it.</summary>
    public void ClickEtc()
    {
        isEtcUpDown = !isEtcUpDown;
        Tween.Cancel(rectEtc);
        Tween.Size(rectEtc, rectEtc.Size with { Y = isEtcUpDown ? ETC_MIN : ETC_MAX }, 0.3f, Ease.OutQuart);
        Tween.Rotate(objEtcArrow, new System.Numerics.Vector3(0, 0, isEtcUpDown ? 180 : 0), 0.3f, Ease.OutQuart);
    }

    /// <summary>After a while without a press the menu leaves the picture to the ship.</summary>
    public void ResetLoopWait()
    {
        CancelCall(ShowLoopMotion);
        if (obj.IsActive)
            After(PLAY_DATA.ins.dataSystem.GetValue("LobbyWaitingTime", 25), ShowLoopMotion);
    }

    public void StopLoopWait() => CancelCall(ShowLoopMotion);

    public void ShowLoopMotion()
    {
        if (!obj.IsActive || isShow)
            return;
        isShow = true;
        Tween.Alpha(obj, 0, 0.6f);
        LobbyManager.ins.uiTop.HideTop();
        LobbyManager.ins.lobbyShips.SetLobbyShipBooster();
    }

    /// <summary>A press brings the menu back.</summary>
    public void ClickLoopMotion()
    {
        if (!isShow)
            return;
        isShow = false;
        Tween.Cancel(obj);
        Tween.Alpha(obj, 1, 0.3f);
        LobbyManager.ins.uiTop.ShowTop();
        LobbyManager.ins.lobbyShips.HideLobbyShipBooster();
    }

    protected override void OnUpdate()
    {
        if (!Input.TouchBegan)
            return;
        ClickLoopMotion();
        ResetLoopWait();
    }

    protected override void OnDestroyed() => UIPopupBase.Opened -= HoldLoop;

    const int ETC_MAX = 438;
    const int ETC_MIN = 134;

    List<UILobbyButton> buttons = [];
    bool isEtcUpDown;

    // The menu is away and the ship shows itself.
    bool isShow;

    void HoldLoop(bool isOpen)
    {
        if (isOpen)
            StopLoopWait();
        else
            ResetLoopWait();
    }

    void ChangeActive(bool isActive)
    {
        obj.SetActive(isActive);
        StopLoopWait();
        if (!isActive)
            return;
        LobbyManager.ins.uiTop.CURRENT_POPUP = BeforWindow.WindowsName.Lobby_Main;
        LobbyManager.ins.uiTop.ChangeBottom(false);
        foreach (var button in buttons)
            button.SetLock(!button.IsOpen);
        ResetLoopWait();
    }

    static string WhyClosed(UNLOCK_CONTENTS contents) =>
        !PLAY_DATA.ins.ContentsOpen(contents)
        && PLAY_DATA.ins.dataUnlockContents.dicCode.TryGetValue(contents, out var row)
            ? Utility.GetString(row.StringId, PLAY_DATA.ins.strUnlockContents, isName: true)
            : Text.Strings(nameof(PLAY_DATA.SM_RaderMoveNot));
}
