using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>
/// Fills the places of the squads from the grid of ships, and chooses the companion from another list. The squads are shown above
/// both lists, and the details of a ship below its row. Only "Done" keeps the changes, however the list closes.
/// </summary>
public sealed class UILobbyShipChoice : Component
{
    // The parts that move into the open list.
    public Node top;
    public UILobbyShipSelectSetting setting;

    /// <summary>The companion, who can be changed here, too. Hidden while the places of saved squads are filled.</summary>
    public UILobbyShipPartner partner;

    /// <summary>Leads from the companions to the ships.</summary>
    public ButtonObject btnShipSelect;

    /// <summary>Explains the mark of ships that the lead's buff strengthens. Shown for a moment.</summary>
    public Group LmarkDesc;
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
    public void Show(int at) => Show(screen.Squads, at, null);

    /// <param name="changed">Called when the grid has closed; null for the screen's own squads.</param>
    public void Show(Squads value, int at, Action? changed)
    {
        Begin(value, at, changed);
        ShowShips();
        if (place != at)
            LobbyManager.ins.popup.Show(Text.Strings("SM_SquadLeaderChoice"), null);
    }

    /// <summary>Opens the companions, also from the grid.</summary>
    /// <param name="open">Opens their list.</param>
    public void ShowParty(Action open)
    {
        if (Node.IsActive)
            MoveFrom(LobbyManager.ins.uiShipGridList);
        else
            Begin(screen.Squads, screen.sel_pos, null);
        party = screen.m_SelectListParty;
        open();
        var page = LobbyManager.ins.partySelect;
        MoveTo(page.obj, page.rectSettingParent);
    }

    /// <summary>Goes on from the companions to the ships.</summary>
    public void ClickShipSelect()
    {
        MoveFrom(LobbyManager.ins.partySelect);
        LookAt(0);
        ShowShips();
    }

    /// <summary>Puts the ship on show on the place.</summary>
    public void OnClickEquip()
    {
        int from = squads.GetSelectShipSlotIndex(view_index);
        if (from == Squads.LeaderOf(place) && from != place)
            LobbyManager.ins.popup.Show(Text.Strings("SM_SquadLeaderNotChoice"), null);
        else if (from >= 0 && Squads.LeaderOf(from) != Squads.LeaderOf(place))
            LobbyManager.ins.popup.ShowSelect(
                Utility.Fill(Text.Strings("SM_ShipSelect_SquadChange"), from / Squads.Size + 1),
                Take
            );
        else
            Take();
    }

    /// <summary>Tells everything about the ship on show.</summary>
    public void ClickDetail()
    {
        if (PLAY_DATA.ins.dataShip.dic.TryGetValue(view_index, out var ship))
            LobbyManager.ins.uiPopupShipDetail.Show(ship, isUserShip: true);
    }

    public void OnClickRelease()
    {
        if (squads.GetSelectShipSlotIndex(view_index) is not (>= 0 and var at))
            return;
        squads.Remove(at);
        SoundManager.Instance.OrNull()?.UIPlaySound(UILobbyShipSelect.LeaveSound);
        LookAt(at);
        Refresh();
    }

    /// <summary>Resets the squads to their state when the grid opened.</summary>
    public void ClickReset()
    {
        squads.Fill(BACK_PLAY_SHIP);
        LookAt(squads.FirstFilled);
        Refresh();
    }

    /// <summary>Updates the companion.</summary>
    public void RefreshParty()
    {
        if (Node.IsActive)
            partner.Show(
                squadsChanged is null && !IsParty ? screen.Sortie.Companion : Door.Absent,
                screen.m_SelectListParty
            );
    }

    public void ClickCancel() => LobbyManager.ins.uiTop.ClickBack();

    public void ClickOK()
    {
        is_set = true;
        LobbyManager.ins.uiTop.ClickBack();
    }

    /// <summary>Ends the choice when the list closes, and returns its parts to the screen.</summary>
    protected override void OnDisabled()
    {
        if (home == null || Node.Parent == home || isMoving)
            return;
        if (!is_set)
            squads.Fill(BACK_PLAY_SHIP);
        Node.SetActive(false);
        Node.SetParent(home, keepPlace: false);
        top.SetParent(Node, keepPlace: false);
        info.Node.SetParent(Node, keepPlace: false);
        filled = null;
        if (screen.IsOpen)
            ShowResult();
    }

    const float ExplainSeconds = 2;

    UILobbyShipSelect screen = null!;
    Node home;

    /// <summary>The squads that are changed while the grid is open; null for the screen's own.</summary>
    Squads? filled;

    /// <summary>The ships of the squads when the choice began.</summary>
    int[] BACK_PLAY_SHIP = [];

    /// <summary>Whether the player has pressed "Done".</summary>
    bool is_set;

    /// <summary>Called at the end of a choice for other squads than the screen's own.</summary>
    Action? squadsChanged;

    /// <summary>The companion to whom "Cancel" returns; null for none.</summary>
    FriendSelectListData? party;

    /// <summary>Whether one list closes to make room for the other.</summary>
    bool isMoving;

    // The place to fill, and the id of the ship on show; Squads.Empty for none.
    int place;
    int view_index;

    Squads squads => filled ?? screen.Squads;

    static bool IsParty => LobbyManager.ins.partySelect.IsOpen;

    static bool HasButtons => PLAY_DATA.ins.GetOption(OP_KEY.IS_SHIP_SELECT_EQUIP) != 0;

    ShipListMode SettingsOf(LIST_MODE mode) =>
        new()
        {
            Cell = "ships/cell-squad",
            Ships = _ => ShipListMode.Owned(NetworkManager.ins.userData).Where(it => screen.Sortie?.Takes(it) == true),
            Mark = Mark,
            First = _ => view_index,
            Click = Click,
            Viewed = () => view_index,
            Order = mode == LIST_MODE.PLANET_SUPPORT_STAGE ? UILobbyShipCardListAlign.SortMode.Squad : null,
            OpensIn = UILobbyShipCardListAlign.SortMode.Squad,
            Title = () => UILobbyShipSelectSlot.NameOf(place),
            Era = () => screen.Sortie.OnlyEra,
            HidesEras = () => screen.playMode == PLAYMODE.LICENSE_STAGE,
            Empty = mode == LIST_MODE.SHIP_SELECT ? SM_ShipAreaNot : SM_SideShipNotHave,
        };

    void ShowResult()
    {
        LobbyManager.ins.uiTop.ChangeBottom(true);
        if (!is_set)
            screen.ShowParty(party);
        if (squadsChanged is { } follow)
            follow();
        else
            screen.ViewShip(is_set ? Squads.LeaderOf(place) : squads.FirstFilled);
    }

    void Begin(Squads value, int at, Action? changed)
    {
        filled = value;
        BACK_PLAY_SHIP = [.. value.Ships];
        is_set = false;
        squadsChanged = changed;
        party = screen.m_SelectListParty;
        int leader = Squads.LeaderOf(at);
        LookAt(squads.Ships[leader] == Squads.Empty ? leader : at);
    }

    void ShowShips()
    {
        var grid = LobbyManager.ins.uiShipGridList;
        // Without the buttons below its row, a press on the ship on show takes it.
        LobbyManager.ins.ShipLists[screen.Sortie.ListMode].IsMany = !HasButtons;
        grid.Show(screen.Sortie.ListMode, screen.sideType, view_index);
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
        LookAt(leader);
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
            LobbyManager.ins.popup.Show(Text.Strings("SM_SquadLeaderChoice"), null);
            at = leader;
        }
        else if (at == place && squads.Ships[at] != Squads.Empty)
        {
            LookAt(at);
            OnClickRelease();
            return;
        }
        LookAt(at);
        Refresh();
    }

    void ExplainMark()
    {
        Tween.Cancel(LmarkDesc.Node);
        LmarkDesc.Alpha = 0;
        if (squads.Ships[Squads.LeaderOf(place)] != Squads.Empty)
            Tween.Alpha(LmarkDesc, 1, ExplainSeconds, Ease.InOutQuart, done: Fade);

        void Fade() => Tween.Alpha(LmarkDesc, 0, ExplainSeconds, Ease.InOutQuart);
    }

    /// <summary>Goes on to a place, with the ship that is there. Call <see cref="Refresh"/> to show it.</summary>
    void LookAt(int at)
    {
        place = at;
        view_index = squads.Ships[at];
    }

    bool Click(UIShipListItemData ship)
    {
        view_index = ship.tData.id;
        if (!HasButtons)
            if (squads.GetSelectShipSlotIndex(view_index) == place)
                OnClickRelease();
            else
                OnClickEquip();
        RefreshInfo();
        // Without buttons the next place may be on show already, so the list must not choose this ship.
        return HasButtons;
    }

    void Take()
    {
        if (!squads.Put(place, view_index))
        {
            LobbyManager.ins.uiTooltip.Refuse(
                PLAY_DATA.ins.dataShip.dic.TryGetValue(view_index, out var ship)
                    ? screen.Sortie.WhyNot(ship)
                    : Text.Strings(SM_ShipAreaNot)
            );
            return;
        }
        SoundManager.Instance.OrNull()?.UIPlaySound(UILobbyShipSelect.TakeSound);
        if (squads.NextEmpty(place) is >= 0 and var next)
            LookAt(next);
        // If the ship stayed on show, "Leave" would stand where "Take" was, and a second press would take it out again.
        else if (HasButtons)
            view_index = Squads.Empty;
        Refresh();
    }

    void Refresh()
    {
        if (!IsParty)
        {
            LobbyManager.ins.uiShipList.Rows.Choose(view_index);
            LobbyManager.ins.uiShipGridList.RefreshListSelScrollLine();
        }
        RefreshInfo();
    }

    void RefreshInfo()
    {
        bool isHere = squads.Ships[place] == view_index;
        setting.Refresh(squads, place);
        btnEquip.SetActive(HasButtons && !isHere);
        btnEquip.Get<ButtonLook>()!.IsClosed = !squads.MayFly(view_index);
        btnRelease.SetActive(HasButtons && isHere);
        btnReset.btn.IsInteractable = !squads.Ships.SequenceEqual(BACK_PLAY_SHIP);
        if (
            PLAY_DATA.ins.dataShip.dic.TryGetValue(view_index, out var ship)
            && NetworkManager.ins.userData.FindShip(view_index) is { } own
        )
            // Without the buttons, the place that is filled is told instead of the ship's own.
            info.Show(ship, own, HasButtons ? squads.GetSelectShipSlotIndex(ship.id) : place, screen.Sortie);
    }

    void Mark(UIShipListItemData ship)
    {
        ship.SetShipSelectData([.. squads.Ships], screen.Sortie.StageEra, screen.Sortie.Mode);
        ship.IsBehind = ship.IsLicense && screen.Sortie.ListMode is LIST_MODE.SHIP_SELECT or LIST_MODE.CHALLENGE;
        int at = ship.set_pos;
        ship.IsOther = at >= 0 && Squads.LeaderOf(at) != Squads.LeaderOf(place);
        ship.IsLeaderBuffLb = UIShipLeaderBuff.IsBuff(squads.Ships[Squads.LeaderOf(place)], ship.tData.id);
        ship.IsMissionShip = screen.Sortie.Wants(ship.tData);
        ship.EventBonus = screen.Sortie.BonusOf(ship.tData.id);
    }
}
