using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The player's boost cards, opened for one slot of a ship: above, the card in the slot or the chosen one; below, all cards.
/// Cards can be fitted, taken out, merged, and sold for points.
/// </summary>
public sealed partial class UILobbyShipsBoostCard : UILobbyShipsPage
{
    /// <summary>The blurred hangar behind the page.</summary>
    public Image rednerTextrue;
    public Text txtTab;

    /// <summary>The chosen card, in the upper part of the page.</summary>
    public UIChosenBoostCard objSelectCard;

    /// <summary>Shown there instead if no card is chosen.</summary>
    public Node objNotSelectCard;
    public Node objUnLock;
    public Node objLock;
    public Text txtNotSelectDesc;

    /// <summary>The list of all cards.</summary>
    public UIReuseGrid grid;
    public UIDropDown sortDropDown;
    public Text txtCount;
    public Text txtCountMax;
    public ButtonObject btnBCPoint;
    public ButtonObject btnSellMode;

    public UIShipsBoostCardEnchantPopup enchantPopup;
    public UIShipsInBoostCardPopup cardPopup;

    /// <summary>The index of the slot, from 0.</summary>
    public int curIdx { get; private set; }

    /// <summary>The own id of the chosen card; empty if there is none.</summary>
    public string select { get; private set; } = "";

    public override UILobbyShipsInfo.ShipsCenterViewMode Mode => UILobbyShipsInfo.ShipsCenterViewMode.BoosterCard;

    public override bool IsAlone => true;

    public override UNLOCK_CONTENTS Contents => UNLOCK_CONTENTS.BoostCardSlot;

    public override void Init()
    {
        // In the order of BoostCardOrder.
        sortDropDown.AddBtn(["SM_Ship_HighGrade", "SM_Ship_RowGrade", "SM_BoostCard_SortingEquip"]);
        sortDropDown.Change.Add(_ =>
        {
            sellList.Clear();
            ShowSum();
            ShowCards(isSort: true, keepsPlace: false);
        });
        grid.Made = it => ((UIBoostCardCell)it).Clicked = ClickItem;
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, ShowPoints);
    }

    public override bool IsFor(SHIP_DATA ship) => PLAY_DATA.ins.dataShip.GetMaxBoostSlot(ship.ShipGroupId) > 0;

    public override void Look(LobbyShips ships) => ships.MoveHangar();

    public override void SetInfo(int ship, int part = -1)
    {
        if (Find(ship) is not { } found)
            return;
        bool isOpenAlready = own?.GroupID == found.Own.GroupID && part < 0;
        (own, row) = found;
        if (isOpenAlready)
        {
            ShowCards(isSort: false, keepsPlace: true);
            return;
        }
        rednerTextrue.Sprite = LobbyManager.ins.BlurredHangar;
        rednerTextrue.SetActive(rednerTextrue.Sprite is not null);
        curIdx = Math.Clamp(part, 0, PLAY_DATA.ins.dataShip.GetMaxBoostSlot(row.ShipGroupId) - 1);
        if (row.boot_slot > curIdx && Fitted.Length == 0)
            Service<ILobbyTutorials>.Found?.StartTutorial(UILobbyShipsInfo.WindowOf(Mode));
        select = Guide is null ? Fitted : IPractice.FirstCard;
        txtTab.Value = Utility.Fill(Text.Strings("SM_BoostCard_Slot"), curIdx + 1);
        HideSellMode();
        // Fills the list, too: the drop-down reports its order even if it is the same as before.
        sortDropDown.RefreshVimraBtns((int)BoostCardOrder.Equip);
        grid.PlayIntro();
    }

    public override void Hide()
    {
        HideSellMode();
        NetworkManager.ins.newBoostCard.Clear();
        own = null;
        select = "";
        base.Hide();
    }

    public void ClickEquip()
    {
        if (Picked is not { } picked)
            return;
        var fit = FitOf(picked);
        if (fit.WhyNot.Length > 0)
        {
            LobbyManager.ins.uiTooltip.Refuse(fit.WhyNot);
            return;
        }
        if (!fit.Fits)
            return;
        string before = Fitted;
        if (before.Length == 0)
            Send(picked, isEquip: true);
        else
            cardPopup.ShowCardChange(before, picked.ItemID, () => Send(picked, isEquip: true));
    }

    public void ClickRelease()
    {
        if (Picked is { } picked)
            Send(picked, isEquip: false);
    }

    public void ClickUpgrade()
    {
        if (Picked is not { } picked)
            return;
        var check = PLAY_DATA.ins.shipBoostCardCheck;
        if (PLAY_DATA.ins.dataBoostCard.GetNextGradeIndex(Utility.ToId(picked.RecordID)) < 0)
            LobbyManager.ins.uiTooltip.ShowTooltipSystem("SM_BoostCard_MaxGrade");
        else if (check.GetUpgradeCardFirst(picked.ItemID) is not { } twin)
            LobbyManager.ins.uiTooltip.ShowTooltipSystem("SM_BoostCard_EnchantLack");
        else if (check.ShipWith(twin.ItemID) is { } carrier)
            cardPopup.ShowUpgrade(carrier.id, () => enchantPopup.Show(picked.ItemID));
        else
            enchantPopup.Show(picked.ItemID);
    }

    public void ClickDetail()
    {
        if (Picked is { } picked && RowOf(picked) is { } data)
            LobbyManager.ins.uiBoostCardSkillDetailPopup.Show(data);
    }

    /// <summary>Opens the supplies that can be bought with points.</summary>
    public void ClickBoostCardPoint()
    {
        var lobby = LobbyManager.ins;
        if (!PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.Supply))
            Utility.ShowUnLockContentsTootip(UNLOCK_CONTENTS.Supply);
        else
            lobby.uiTop.GoOn(() =>
                lobby
                    .Find<UILobbySupplies>()!
                    .ShowIndex(PLAY_DATA.ins.dataSuppliseTab.GetTypeIndex(RewardType.BoostPoint))
            );
    }

    /// <summary>The ship whose slot is open; null while the page is closed.</summary>
    P_ShipData? own;
    SHIP_DATA row;

    /// <summary>All cards in the order of the list.</summary>
    List<P_BoostCardData> showData = [];

    /// <summary>The running guide, which lends two cards for practice; null if there is none.</summary>
    static IPractice? Guide => Service<IPractice>.Found is { m_IsTutorial: true } guide ? guide : null;

    static P_UserData Account => NetworkManager.ins.userData;

    /// <summary>The own id of the card in the slot; empty if there is none.</summary>
    string Fitted => own?.BoostCard.ElementAtOrDefault(curIdx) ?? "";

    /// <summary>The chosen card; null if there is none.</summary>
    P_BoostCardData? Picked => Account.BoostCardList.GetValueOrDefault(select);

    BoostCardFit FitOf(P_BoostCardData it) => new(row, own!, curIdx, it);

    static BOOSTCARD_DATA? RowOf(P_BoostCardData it) =>
        PLAY_DATA.ins.dataBoostCard.GetBoostCardData(Utility.ToId(it.RecordID));

    void Send(P_BoostCardData picked, bool isEquip)
    {
        string name = UILobbyItemIcon.NameOf(RewardType.BoostCard, picked.RecordID);
        NetworkManager.ins.SendUserShipBoostCardEquip(
            row.id,
            picked.ItemID,
            isEquip,
            curIdx,
            _ =>
            {
                if (!isEquip && IsOpen)
                    ShowCards(isSort: true, keepsPlace: false);
                EquipingShowPopup(name, isEquip);
            }
        );
    }

    /// <summary>Tells that a card has been fitted or taken out.</summary>
    static void EquipingShowPopup(string name, bool isEquip)
    {
        string message = Text.Strings(isEquip ? "SM_BoostCardEquipComplete" : "SM_BoostCard_EquipNotCom");
        LobbyManager.ins.popup.Show(Utility.Fill(message, name));
    }

    /// <summary>Updates the page from the account.</summary>
    /// <param name="isSort">Whether the cards are sorted again. Otherwise they keep their order, so that the player still finds
    /// the card that was just fitted.</param>
    void ShowCards(bool isSort, bool keepsPlace)
    {
        if (own is null)
            return;
        Guide?.SetTutoBoostCardDatas();
        var account = Account.BoostCardList;
        if (isSort || account.Count != showData.Count || !showData.TrueForAll(it => account.ContainsKey(it.ItemID)))
            showData = ((BoostCardOrder)sortDropDown.curSel).Sort(account.Values, row.ShipGroupId);
        else
            showData = [.. showData.Select(it => account[it.ItemID])];
        if (!account.ContainsKey(select))
            select = Fitted;
        grid.ChangeItem(showData, keepsPlace);
        btnSellMode.btn.IsInteractable = showData.Count > 0;
        txtCount.Value = $"{showData.Count}";
        txtCountMax.Value = $"/{PLAY_DATA.ins.dataSystem.GetValue("BoostCardMaxCount", 0)}";
        ShowPoints();
        ShowPlace();
    }

    void ShowPoints() => btnBCPoint.txt!.Value = $"{Account.BoostPoint:#,0}";

    /// <summary>Shows the chosen card, or what the empty slot needs.</summary>
    void ShowPlace()
    {
        var picked = Picked;
        objSelectCard.SetActive(picked is not null);
        objNotSelectCard.SetActive(picked is null);
        if (picked is not null && RowOf(picked) is { } data)
            objSelectCard.Show(picked, data, row, FitOf(picked));
        else
            ShowEmpty();
    }

    void ShowEmpty()
    {
        bool isOpen = row.boot_slot > curIdx;
        objUnLock.SetActive(isOpen);
        objLock.SetActive(!isOpen);
        txtNotSelectDesc.Value = isOpen
            ? Text.Strings("SM_BoostCard_ChoiceCard")
            : Utility.Fill(
                Text.Strings("SM_BoostCard_NotSlotCard"),
                PLAY_DATA.ins.dataShip.GetBoostSlotGrade(row.ShipGroupId, curIdx + 1)
            );
    }

    void ClickItem(UIBoostCardCell cell)
    {
        if (isSellMode)
        {
            Mark(cell.m_Data);
            return;
        }
        select = cell.m_Data.ItemID;
        ShowPlace();
        grid.VisibleCellAllUpdate();
    }
}

/// <summary>One of the player's cards in the list.</summary>
public sealed class UIBoostCardCell : UIReuseScrollViewCell<P_BoostCardData>
{
    public UILobbyBoostCard card;
    public Action<UIBoostCardCell>? Clicked;

    public override void ResetData()
    {
        var screen = GetAbove<UILobbyShipsBoostCard>()!;
        card.IS_UPGRADE = card.IS_EQUIP = card.IS_NEW = true;
        bool isChosen = !screen.isSellMode && m_Data.ItemID == screen.select;
        card.SetDataServerID(m_Data.ItemID, isChosen);
        Raise(isChosen);
        if (screen.sellList.ContainsKey(m_Data.ItemID))
            card.IsSelect(isCancel: false);
    }

    public void OnClick() => Clicked?.Invoke(this);
}
