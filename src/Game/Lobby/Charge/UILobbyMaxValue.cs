using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Warns the player before something is lost because the account can't hold more. Each check returns whether to go on at once.
/// Checks that take an action run it if the player chooses to go on all the same.
/// </summary>
public static class UILobbyMaxValue
{
    /// <summary>Checks credits and crystals before a battle, which earns them.</summary>
    public static bool CheckMaxPlay(Action fncConfirm)
    {
        bool isCashFull = IsFull(RewardType.Cash),
            isMoneyFull = IsFull(RewardType.Money);
        if (isCashFull && isMoneyFull)
            return Ask("SM_CashMaxNotGo", () => Ask("SM_MoneyMaxNotGo", fncConfirm));
        if (isCashFull || isMoneyFull)
            return Ask(isCashFull ? "SM_CashMaxNotGo" : "SM_MoneyMaxNotGo", fncConfirm);
        return true;
    }

    /// <summary>Checks the friend points before a companion is taken along, which earns some.</summary>
    public static bool CheckMaxFriendPlay(Action fncConfirm) =>
        !IsFull(RewardType.SocialPoint) || Ask("SM_FriendPoitnMaxNotGo", fncConfirm);

    /// <summary>Checks the league points before a run in the league.</summary>
    public static bool CheckMaxChallengePlay(Action fncConfirm) =>
        !IsFull(RewardType.ChallengePoint) || Ask("SM_CPointMaxRewardNot", fncConfirm);

    public static bool CheckMaxDataTapePlay(Action fncConfirm) =>
        !IsFull(RewardType.DataPoint) || Ask("SM_DataPointMaxChangeNot", fncConfirm);

    public static bool CheckMaxBoostPointSell(int value) =>
        !IsFull(RewardType.BoostPoint, value) || Refuse("SM_BoostPointMaxRewardNot");

    public static bool CheckMaxMoneySell(long value) =>
        !IsFull(RewardType.Money, value) || Refuse("SM_CreditMaxSellNot");

    /// <summary>Checks a currency before more of it is bought. Below its limit the player gets all, even beyond it.</summary>
    public static bool CheckMaxCharge(RewardType value) => !IsFull(value) || Refuse(Currency.Of(value)?.FullForCharge);

    /// <summary>Checks a currency before a reward is taken.</summary>
    public static bool CheckMaxReward(RewardType value) => !IsFull(value) || Refuse(Currency.Of(value)?.FullForReward);

    public static bool CheckMaxChargeCount(int chargeLimitCount, int userChargeCount) =>
        userChargeCount < chargeLimitCount || Refuse("SM_ChargeNot");

    /// <summary>Checks the inventory before something is added to it.</summary>
    /// <inheritdoc cref="OfferRoom"/>
    public static bool CheckInven(Action? fncInvenExpandLimit, BeforWindow? befor)
    {
        if (Utility.IsInventoryFull(NetworkManager.ins.userData))
            return OfferRoom(fncInvenExpandLimit, befor);
        NetworkManager.ins.beforWindowInvenMove = null;
        return true;
    }

    /// <summary>
    /// Offers more inventory room, or the way to the inventory once no more can be bought. Also called while some places are
    /// free, but too few.
    /// </summary>
    /// <param name="fncInvenExpandLimit">Opens the inventory, where the player can make room.</param>
    /// <param name="befor">The window to come back to; the open one if null.</param>
    public static bool OfferRoom(Action? fncInvenExpandLimit, BeforWindow? befor)
    {
        var data = PLAY_DATA.ins;
        NetworkManager.ins.beforWindowInvenMove = null;
        if (CanBuySlots && LobbyManager.ins is { } lobby)
            return Ask("SM_InvenFullExpand", () => lobby.uiCharge.Show(RewardType.InventorySlot, NoteWay));
        return Ask(
            "SM_InventoryExtendFinish",
            () =>
            {
                NoteWay();
                fncInvenExpandLimit?.Invoke();
            },
            "SM_Btn_Move"
        );

        void NoteWay()
        {
            if (befor is not null)
                data.AddBeforeWindowMove(befor);
            else
                LobbyManager.ins?.uiTop.BackAddBeforeWindow();
        }
    }

    /// <summary>How much more of a currency the account can hold.</summary>
    public static long RoomFor(RewardType type) =>
        Currency.Of(type)?.Most is > 0 and var most ? most - PriceTag.BalanceOf(type) : long.MaxValue;

    /// <summary>Whether the inventory can still be extended.</summary>
    public static bool CanBuySlots => NetworkManager.ins.userData.InventorySlot < MostSlots(PLAY_DATA.ins);

    static int MostSlots(PLAY_DATA data) =>
        data.dataSystem.GetInt("InventoryDefaultSlot", 0)
        + (
            data.dataCharge.dic.GetValueOrDefault(CHARGE_DATA_LIST.InventoryExtend) is { } row
                ? row.ChargeReward * row.ChargeLimitCount
                : 0
        );

    /// <summary>Whether adding <paramref name="more"/> would reach the most that the account can hold.</summary>
    static bool IsFull(RewardType type, long more = 0) => RoomFor(type) <= more;

    /// <summary>Shows why the player can't go on. Without a text, the player can.</summary>
    static bool Refuse(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return true;
        NetworkConnector.ins.popup?.Show(Text.Strings(text));
        return false;
    }

    static bool Ask(string text, Action goOn, string yes = "")
    {
        NetworkConnector.ins.popup?.ShowSelect(Text.Strings(text), goOn, valueCancel: null, yes);
        return false;
    }
}
