using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>
/// Fills the places of the squads from the grid of ships, and chooses the companion from another list. The squads are shown above
/// both lists, and the details of a ship below its row. Only "Done" keeps the changes, however the list closes.
/// </summary>
public sealed partial class UILobbyShipChoice : Component
{
    /// <summary>The squads and their buttons, which move above the open list.</summary>
    public Node top;
    public UILobbyShipSelectSetting setting;

    /// <summary>The companion, who can be changed here, too. Hidden while the places of saved squads are filled.</summary>
    public UILobbyShipPartner partner;

    /// <summary>Leads from the companions to the ships.</summary>
    public ButtonObject btnShipSelect;

    /// <summary>Explains the mark of ships that the lead's buff strengthens. Shown for a moment.</summary>
    public Group LmarkDesc;

    /// <summary>The details of the ship on show, which move below its row in the grid.</summary>
    public UIShipChoiceInfo info;
    public ButtonObject btnEquip;
    public ButtonObject btnRelease;
    public ButtonObject btnReset;

    public void Init(UILobbyShipSelect value)
    {
        screen = value;
        home = Node.Parent!;
        setting.Init(value, OpenSquad, ClickSelect, fill: null);
        partner.Init(value.OnClickFriendBtn, value.OnClickFriendCancel);
        foreach (
            var mode in (LIST_MODE[])
                [LIST_MODE.SHIP_SELECT, LIST_MODE.CHALLENGE, LIST_MODE.EVENT_STAGE, LIST_MODE.PLANET_SUPPORT_STAGE]
        )
            LobbyManager.ins.ShipLists[mode] = SettingsOf(mode);
        NetworkManager.Screens.Subscribe(ScreenEvent.Ships, this, RefreshInfo);
        Node.SetActive(false);
    }

    /// <summary>Opens the grid for a place in the screen's squads.</summary>
    public void Show(int at) => Show(screen.Squads, at);

    /// <summary>Opens the grid for a place in the screen's squads or in saved ones.</summary>
    public void Show(Squads value, int at)
    {
        Begin(value, at);
        ShowShips();
        if (shown.Place != at)
            LobbyManager.ins.popup.Show(Text.Strings("SM_SquadLeaderChoice"));
    }

    /// <summary>Opens the companions, also from the grid.</summary>
    /// <param name="show">Opens their list.</param>
    public void ShowParty(Action show)
    {
        if (Node.IsActive)
            MoveFrom(LobbyManager.ins.uiShipGridList);
        else
            Begin(screen.Squads, screen.sel_pos);
        companionBefore = screen.m_SelectListParty;
        show();
        var page = LobbyManager.ins.partySelect;
        MoveTo(page.obj, page.rectSettingParent);
    }

    /// <summary>Goes on from the companions to the ships.</summary>
    public void ClickShipSelect()
    {
        MoveFrom(LobbyManager.ins.partySelect);
        open?.LookAt(0);
        ShowShips();
    }

    /// <summary>Tells everything about the ship on show.</summary>
    public void ClickDetail()
    {
        if (PLAY_DATA.ins.dataShip.dic.TryGetValue(shown.Ship, out var ship))
            LobbyManager.ins.uiPopupShipDetail.Show(ship, isUserShip: true);
    }

    /// <summary>Resets the squads to their state when the grid opened.</summary>
    public void ClickReset()
    {
        open?.TakeBack();
        UILobbyShipSelect.PlayTake(squads);
        Refresh();
    }

    /// <summary>Updates the companion.</summary>
    public void RefreshParty()
    {
        if (Node.IsActive)
            partner.Show(
                squads == screen.Squads && !IsParty ? screen.Sortie.Companion : CompanionAccess.Absent,
                screen.m_SelectListParty
            );
    }

    public void ClickCancel() => LobbyManager.ins.uiTop.ClickBack();

    public void ClickOK()
    {
        open?.Keep();
        LobbyManager.ins.uiTop.ClickBack();
    }

    /// <summary>Ends the choice when the list closes, and returns its parts to the screen.</summary>
    protected override void OnDisabled()
    {
        if (home == null || open is not { } ended || isMoving)
            return;
        open = null;
        if (!ended.IsKept)
            ended.TakeBack();
        Node.SetActive(false);
        Node.SetParent(home, keepPlace: false);
        top.SetParent(Node, keepPlace: false);
        info.Node.SetParent(Node, keepPlace: false);
        if (screen.IsOpen)
            ShowResult(ended);
    }

    const float ExplainSeconds = 2;

    UILobbyShipSelect screen = null!;
    Node home;

    /// <summary>The choice that is under way; null while both lists are closed.</summary>
    SquadChoice? open;

    /// <summary>The companion to whom "Cancel" returns; null for none.</summary>
    FriendSelectListData? companionBefore;

    /// <summary>Whether one list closes to make room for the other. <see cref="OnDisabled"/> must not end the choice then.</summary>
    bool isMoving;

    /// <summary>
    /// What the list of ships shows: the choice that is under way, or else the screen's own squads, because the start of a flight
    /// fills the list, too. Only to be read; changes go to <see cref="open"/>.
    /// </summary>
    SquadChoice shown => open ?? new(screen.Squads, screen.sel_pos);

    Squads squads => shown.Squads;

    /// <summary>Whether the list of companions is open, not the grid of ships.</summary>
    static bool IsParty => LobbyManager.ins.partySelect.IsOpen;

    void ShowResult(SquadChoice ended)
    {
        LobbyManager.ins.uiTop.ChangeBottom(true);
        if (!ended.IsKept)
        {
            screen.ShowParty(companionBefore);
            UILobbyShipSelect.PlayTake(ended.Squads);
        }
        if (ended.Squads == screen.Squads)
            screen.ViewShip(Squads.LeaderOf(ended.Place));
        else
            LobbyManager.ins.uiShipSelectFullMode.Refresh();
    }

    void Begin(Squads value, int at)
    {
        open = new(value, at);
        companionBefore = screen.m_SelectListParty;
    }

    void ShowShips()
    {
        var grid = LobbyManager.ins.uiShipGridList;
        grid.Show(screen.Sortie.ListMode, screen.sideType, shown.Ship);
        info.Node.SetParent(grid.rectSettingInfo.Node, keepPlace: false);
        MoveTo(grid.obj, grid.rectSettingParent);
    }

    /// <summary>Closes a list while the choice goes on.</summary>
    void MoveFrom(UILobbyPopupBase list)
    {
        isMoving = true;
        list.Hide();
        isMoving = false;
    }

    /// <param name="above">The room for the squads.</param>
    void MoveTo(Node list, Rect above)
    {
        Node.SetParent(list, keepPlace: false);
        top.SetParent(above.Node, keepPlace: false);
        Node.SetActive(true);
        info.SetActive(!IsParty);
        btnShipSelect.SetActive(IsParty);
        RefreshParty();
        LobbyManager.ins.uiTop.ChangeBottom(false);
        ExplainMark();
        Refresh();
    }

    /// <summary>Goes on with the lead of another squad.</summary>
    void OpenSquad(int leader)
    {
        open?.LookAt(leader);
        Refresh();
    }

    void ClickSelect(int at)
    {
        if (squads.WhyClosed(at) is { Length: > 0 } why)
        {
            LobbyManager.ins.uiTooltip.Refuse(why);
            return;
        }
        int leader = Squads.LeaderOf(at);
        if (at != leader && squads.Ships[leader] == Squads.Empty)
        {
            LobbyManager.ins.popup.Show(Text.Strings("SM_SquadLeaderChoice"));
            at = leader;
        }
        else if (at == shown.Place && squads.Ships[at] != Squads.Empty)
        {
            open?.LookAt(at);
            OnClickRelease();
            return;
        }
        open?.LookAt(at);
        Refresh();
    }

    void ExplainMark()
    {
        Tween.Cancel(LmarkDesc.Node);
        LmarkDesc.Alpha = 0;
        Tween.Alpha(LmarkDesc, 1, ExplainSeconds, Ease.InOutQuart, done: Fade);

        void Fade() => Tween.Alpha(LmarkDesc, 0, ExplainSeconds, Ease.InOutQuart);
    }

    void Refresh()
    {
        if (!IsParty)
        {
            LobbyManager.ins.uiShipList.Rows.Choose(shown.Ship);
            LobbyManager.ins.uiShipGridList.RefreshListSelScrollLine();
        }
        RefreshInfo();
    }

    void RefreshInfo()
    {
        bool isHere = squads.Ships[shown.Place] == shown.Ship;
        setting.Refresh(squads, shown.Place);
        btnEquip.SetActive(HasButtons && !isHere);
        btnEquip.Get<ButtonLook>()!.IsClosed = !squads.MayFly(shown.Ship);
        btnRelease.SetActive(HasButtons && isHere);
        btnReset.btn.IsInteractable = shown.IsChanged;
        if (
            PLAY_DATA.ins.dataShip.dic.TryGetValue(shown.Ship, out var ship)
            && NetworkManager.ins.userData.FindShip(shown.Ship) is { } own
        )
            // Without the buttons, the place that is filled is told instead of the ship's own.
            info.Show(ship, own, HasButtons ? squads.GetSelectShipSlotIndex(ship.id) : shown.Place, screen.Sortie);
    }
}
