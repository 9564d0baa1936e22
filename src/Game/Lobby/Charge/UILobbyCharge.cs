using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Offers more of what the player can run out of: credits, fuel, tickets, inventory room, and crystals from the shop.
/// </summary>
[SceneSingleton]
public sealed partial class UILobbyCharge : Component
{
    public UILobbyStagePopup uiLobbyStagePopup;

    /// <param name="moveToShop">Called before the shop opens, to remember the way back.</param>
    /// <param name="isShort">Whether the player has just been stopped by the lack of it.</param>
    /// <param name="bought">Called when fuel or tickets have been bought.</param>
    public void Show(RewardType type, Action moveToShop, bool isShort = false, Action? bought = null)
    {
        if (isShort)
            StartGuide(type);
        if (ChargeOfGuide(type) is { } free)
        {
            OfferFree(free, type, isShort, bought);
            return;
        }
        var hub = NetworkManager.ins;
        switch (type)
        {
            case RewardType.Cash or RewardType.CashPurchase:
                OfferShop(moveToShop);
                break;
            case RewardType.Money or RewardType.MoneyPurchase:
                Offer(RewardType.Money, "SM_CreditCharge_Lobby", hub.SendChargeMoney, moveToShop, Anew);
                break;
            case RewardType.PlayToken:
                Offer(type, FuelTitle(isShort), () => hub.SendChargePlayToken(bought), moveToShop, Anew);
                break;
            case RewardType.EventTicket when PLAY_DATA.ins.GetEventStageGroupData() is { } running:
                Offer(
                    type,
                    isShort ? "SM_EventTicketLackCharge" : "SM_EventTicketCharge_Lobby",
                    () => hub.SendChargeEventTicket(running.EventID, bought),
                    moveToShop,
                    Anew
                );
                break;
            case RewardType.InventorySlot:
                OfferRoom(moveToShop);
                break;
        }

        void Anew() => Show(type, moveToShop, isShort, bought);
    }

    /// <summary>Makes the plus of a currency faint while a press on it can only tell that no more can be bought.</summary>
    public static void ShowPlus(Group plus, RewardType type)
    {
        bool canBuy =
            RefillOf(type) is var (row, done) && done < row.ChargeLimitCount && UILobbyMaxValue.RoomFor(type) > 0;
        ShowPlus(plus, canBuy);
    }

    /// <inheritdoc cref="ShowPlus(Group, RewardType)"/>
    public static void ShowPlus(Group plus, bool canBuy) => plus.Alpha = canBuy ? 1 : FaintPlus;

    /// <summary>
    /// Buys a charge, or offers the currency that the player lacks for it. <paramref name="chargeIdx"/> counts from 1.
    /// </summary>
    public void Charge(CHARGE_DATA data, int chargeIdx, Action act, Action moveToShop)
    {
        if (PriceTag.BalanceOf(data.CoinType) >= data.PriceAfter(chargeIdx - 1))
            act();
        else
            Show(data.CoinType, moveToShop, isShort: true);
    }

    /// <summary>Opens the crystals in the shop, or tells that the shop is still locked.</summary>
    /// <param name="leave">Closes the open windows and remembers the way back, as for any shortcut.</param>
    public static void GoToShop(Action<RADER_DATA_LIST.RaderCode, string>? leave = null)
    {
        if (!PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.Shop))
        {
            Box?.Show(Text.Strings(PLAY_DATA.SM_Tutorial_NotShop));
            return;
        }
        var lobby = LobbyManager.ins;
        if (lobby.Find(lobby.uiTop.CURRENT_POPUP) is UILobbyShop shop && shop.curTab == ShopTabType.Crystal)
        {
            // The player is there already. Another entry in the way back would lead from the crystals to the crystals.
            UIPopupBase.HideAll();
            shop.SetTab(ShopTabType.Crystal);
            return;
        }
        PLAY_DATA.ins.RaderMove(
            new(RADER_DATA_LIST.RaderCode.ShopMove, $"{ShopTabType.CrystalId}", "", lobby.uiTop.CURRENT_POPUP),
            leave
        );
    }

    /// <summary>Opens the inventory, where the player can make room.</summary>
    public static void MoveInventory()
    {
        var top = LobbyManager.ins.uiTop;
        if (top.CURRENT_POPUP == BeforWindow.WindowsName.Lobby_Item)
        {
            // The player is there already, to open a box. The way that has been noted would lead from here to here.
            UIPopupBase.HideAll();
            PLAY_DATA.ins.RemoveBeforeWindowMove();
            return;
        }
        PLAY_DATA.ins.RaderMove(
            new(RADER_DATA_LIST.RaderCode.InventoryMove, "", "", top.CURRENT_POPUP),
            (_, _) => top.HidePopup(isHome: true)
        );
    }

    protected override void OnCreated()
    {
        NetworkConnector.Answers.Subscribe("SE_ShortMoney", this, () => Show(RewardType.Money, NoteWay, isShort: true));
        NetworkConnector.Answers.Subscribe("SE_ShortCash", this, () => Show(RewardType.Cash, NoteWay));
        NetworkConnector.Answers.Subscribe(nameof(ResponseException.InventoryExtend), this, MakeRoom);
        NetworkManager.Screens.Subscribe(ScreenEvent.InventoryOffer, this, MakeRoomLater);
    }

    const float FaintPlus = 0.4f;

    static IMessageBox? Box => NetworkConnector.ins.popup;

    static void NoteWay() => LobbyManager.ins.uiTop.BackAddBeforeWindow();

    /// <summary>
    /// Called when the server finds too little room in the inventory: offers to buy more, or to go there and make some.
    /// </summary>
    static void MakeRoom() => UILobbyMaxValue.OfferRoom(MoveInventory, NetworkManager.ins.beforWindowInvenMove);

    /// <summary>
    /// Called when only a part of several rewards had room: offers more once the popup with that part has closed. It lies in front
    /// of all others, and would cover the offer.
    /// </summary>
    static void MakeRoomLater() =>
        LobbyManager.ins.uiRewardPopup.fncOK = static () =>
            LobbyManager.ins.uiCharge.Show(RewardType.InventorySlot, NoteWay);

    static CHARGE_DATA? Row(string name) => PLAY_DATA.ins.dataCharge.dic.GetValueOrDefault(name);

    /// <summary>The refill of a currency, and the number that the player has bought today; null if there is none.</summary>
    static (CHARGE_DATA Row, int Done)? RefillOf(RewardType type)
    {
        var today = NetworkManager.ins.userData.DailyData;
        var (name, done) = type switch
        {
            RewardType.Money => (CHARGE_DATA_LIST.Money, today.MoneyCharge),
            RewardType.PlayToken => (CHARGE_DATA_LIST.PlayToken, today.PlayTokenCharge),
            RewardType.EventTicket => (CHARGE_DATA_LIST.EventTicket, today.EventTicketCharge),
            _ => ("", 0),
        };
        return Row(name) is { } row ? (row, done) : null;
    }

    /// <summary>Offers a refill, unless the player has bought all of today or can't hold more.</summary>
    /// <param name="title">The key of the title's text.</param>
    /// <param name="anew">Makes the offer again when a new day begins.</param>
    void Offer(RewardType type, string title, Action send, Action moveToShop, Action anew)
    {
        if (
            RefillOf(type) is not var (row, done)
            || !UILobbyMaxValue.CheckMaxChargeCount(row.ChargeLimitCount, done)
            || !UILobbyMaxValue.CheckMaxCharge(type)
        )
            return;
        string left = Utility.Fill(Text.Strings("SM_ChargeCount"), row.ChargeLimitCount - done);
        uiLobbyStagePopup.SetCharge(
            row,
            type,
            Text.Strings(title),
            left,
            now: PriceTag.BalanceOf(type),
            number: done + 1,
            () => Charge(row, done + 1, send, moveToShop)
        );
        uiLobbyStagePopup.RenewOnNewDay(anew);
    }

    /// <summary>Whether there is a guide about the lack of a currency.</summary>
    static bool HasGuide(RewardType type) =>
        type is RewardType.Money or RewardType.MoneyPurchase or RewardType.PlayToken;

    /// <summary>Starts the guide about the lack of credits or fuel, unless the player knows it.</summary>
    static void StartGuide(RewardType type)
    {
        if (HasGuide(type))
            Service<IPractice>.Found?.StartTutorial(
                type == RewardType.PlayToken
                    ? TUTORIAL_DATA_LIST.TutorialConditionCode.PlayTokenLack
                    : TUTORIAL_DATA_LIST.TutorialConditionCode.CreditLack,
                isLobbyCheck: false
            );
    }

    /// <summary>The charge that the running guide gives for free; null if there is none.</summary>
    static CHARGE_DATA? ChargeOfGuide(RewardType type) =>
        HasGuide(type) ? Service<IPractice>.Found?.ChargeFor(type) : null;

    /// <summary>Offers the charge of a guide, which costs nothing and doesn't count.</summary>
    void OfferFree(CHARGE_DATA row, RewardType type, bool isShort, Action? bought)
    {
        var hub = NetworkManager.ins;
        bool isFuel = type == RewardType.PlayToken;
        uiLobbyStagePopup.SetCharge(
            row,
            type,
            Text.Strings(isFuel ? FuelTitle(isShort) : "SM_CreditCharge_Lobby"),
            desc: "",
            now: isFuel ? hub.CurrentPlayToken : hub.userData.Money,
            number: 1,
            isFuel ? () => hub.SendChargePlayToken(bought) : hub.SendChargeMoney
        );
    }

    static string FuelTitle(bool isShort) => isShort ? "SM_PTLackCharge" : "SM_PlayTokenCharge_Lobby";

    /// <summary>Offers more places in the inventory.</summary>
    void OfferRoom(Action moveToShop)
    {
        var account = NetworkManager.ins.userData;
        if (Row(CHARGE_DATA_LIST.InventoryExtend) is not { } row)
            return;
        if (account.InventorySlotCharge >= row.ChargeLimitCount)
        {
            Box?.Show(Text.Strings("SM_InventoryExtendNot"));
            return;
        }
        int next = account.InventorySlotCharge + 1;
        uiLobbyStagePopup.SetCharge(
            row,
            RewardType.InventorySlot,
            Text.Strings("SM_InventoryExtend"),
            Text.Strings("SM_InvenSlotCount"),
            now: account.InventorySlot,
            number: next,
            () => Charge(row, next, Extend, moveToShop)
        );

        void Extend() =>
            NetworkManager.ins.SendChargeInventorySlot(() => uiLobbyStagePopup.SetInventoryExtendChargeConfirm(row));
    }

    /// <summary>Offers the way to the crystals in the shop.</summary>
    static void OfferShop(Action moveToShop)
    {
        Box?.ShowSelect(
            Text.Strings("SM_CashLackShopMove"),
            () => GoToShop(CloseRaderShopMove),
            valueCancel: null,
            "SM_Btn_Move"
        );

        void CloseRaderShopMove(RADER_DATA_LIST.RaderCode code, string value)
        {
            moveToShop();
            LobbyManager.ins.uiTop.HidePopup(isHome: true);
        }
    }
}
