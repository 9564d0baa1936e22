using Vimra.Engine;
using static Vimra.Game.UILobbyShipsInfo;

namespace Vimra.Game;

/// <summary>The hangar's page for resetting a ship: what the player gets back, and the price. Grade and paint stay.</summary>
public sealed class UILobbyShipsInit : UILobbyShipsPage
{
    public Text m_ShipName;
    public UILobbyShipNameInfo nameInfo;

    /// <summary>The tapes that the player has for the ship, and the number that the next grade takes.</summary>
    public Text txtDataTape;

    /// <summary>The credits that come back.</summary>
    public Text txtReCredit;
    public UIReuseGrid grid;
    public Text txtLv;

    /// <summary>Resets left today.</summary>
    public Text txtInitCount;
    public ButtonObject btnOK;
    public PriceTag price;
    public ButtonObject btnCancel;

    /// <summary>Shows what the player has got back.</summary>
    public UIDailyBattleSkipRewardPopup uiDailyBattleSkipRewardPopup;

    public override ShipsCenterViewMode Mode => ShipsCenterViewMode.ShipInit;

    public override bool IsAlone => true;

    public override UNLOCK_CONTENTS Contents => UNLOCK_CONTENTS.ShipInitialize;

    /// <summary>Whether something has been spent on the ship that a reset would give back.</summary>
    public static bool IsCheckShipInit(int ship) => PLAY_DATA.ins.alram.CanUpgrade(ship, ShipUpgradeType.ShipInit);

    public override void Init()
    {
        btnOK.btn.Click.Add(ClickOK);
        btnCancel.btn.Click.Add(LobbyManager.ins.uiTop.ClickBack);
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, ShowPrice);
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, this, ShowPrice);
    }

    /// <summary>Asks the server what a reset would give back, then opens the page.</summary>
    public void Ask(int ship) =>
        NetworkManager.ins.SendUserShipInitCheck(
            $"{ship}",
            rewards =>
            {
                // The player may have gone on meanwhile.
                if (!Hangar.IsOpen || Hangar.m_ShipSelect != ship)
                    return;
                SetRewardData(ship, rewards);
                Hangar.ShowData(Mode);
            }
        );

    public override void Look(LobbyShips ships) => ships.ReturnToHangar();

    public override void SetInfo(int ship, int part = -1)
    {
        shipId = ship;
        // The page was opened without Ask, for example after a visit to the shop.
        if (refund?.Ship != ship)
            AskWhileOpen(ship);
        var top = LobbyManager.ins.uiTop;
        top.HideTop();
        top.ChangeBottom(false);
        var row = PLAY_DATA.ins.dataShip.dic[ship];
        m_ShipName.Value = Utility.Fill(Text.Strings("SM_Hanger_Reset"), row.ShipName);
        nameInfo.SetShipInfo(row, _ => Hangar.ClickView());
        txtDataTape.Value = ShipUpgrade.TapesOf(row);
        txtLv.Value = $"{NetworkManager.ins.userData.ShipList[$"{ship}"].Level}";
        ShowPrice();
    }

    public override void Hide()
    {
        refund = null;
        base.Hide();
        LobbyManager.ins.uiTop.ShowTop();
        LobbyManager.ins.uiTop.ChangeBottom(true);
    }

    const int ResetSound = 90075;

    /// <summary>The id of the ship on show.</summary>
    int shipId;

    /// <summary>What the server has told for the ship on show; null while its answer isn't there.</summary>
    Refund? refund;

    /// <summary>The credits that come back for a ship.</summary>
    sealed record Refund(int Ship, int Credits);

    /// <summary>The price of a reset, and how many there are each day; null if the tables have none.</summary>
    static CHARGE_DATA? chargeData =>
        PLAY_DATA.ins.dataCharge.m_Indexdic.GetValueOrDefault(
            PLAY_DATA.ins.dataSystem.GetInt("ShipInitializeChargeId", 0)
        );

    static int ResetsToday => NetworkManager.ins.userData.DailyData.ShipInitCharge;

    static int ResetsLeft => Math.Max(0, (chargeData?.ChargeLimitCount ?? 0) - ResetsToday);

    /// <summary>Asks the server what would come back, and shows nothing until it has answered.</summary>
    void AskWhileOpen(int ship)
    {
        txtReCredit.Value = "";
        grid.ChangeItem([]);
        NetworkManager
            .ins.SendUserShipInitCheck(
                $"{ship}",
                rewards =>
                {
                    if (IsOpen && shipId == ship)
                        SetRewardData(ship, rewards);
                }
            )
            ?.OnLost = Leave;
    }

    /// <summary>
    /// Shows what would come back. The server sends the credits first; flight logs are listed before other items.
    /// </summary>
    void SetRewardData(int ship, List<P_RewardData> rewards)
    {
        refund = new(ship, Credits: rewards.FirstOrDefault()?.Stack ?? 0);
        txtReCredit.Value = $"{refund.Credits:#,0}";
        grid.ChangeItem(
            rewards
                .Skip(1)
                .OrderBy(static it => !IsLog(it))
                .ThenBy(static it => Utility.ToId(it.RecordID))
                .Select(static it => new UIItemCellListData(it))
                .ToList()
        );
    }

    static bool IsLog(P_RewardData it) =>
        PLAY_DATA.ins.dataItem.dic.TryGetValue(Utility.ToId(it.RecordID), out var item)
        && ITEM_DATA_LIST.IsShipLevelUpItem(item.MainType, item.SubType);

    /// <summary>Returns to the ship, because the server doesn't tell what would come back for it.</summary>
    void Leave()
    {
        if (IsOpen && refund?.Ship != shipId)
            Hangar.ShowShipInfo();
    }

    void ShowPrice()
    {
        if (chargeData is { } charge)
            price.SetData(charge.CoinType, charge.PriceAfter(ResetsToday));
        txtInitCount.Value = Utility.Fill(Text.Strings("SM_Initialization_Count"), ResetsLeft);
        btnOK.Get<ButtonLook>()!.IsClosed = ResetsLeft == 0;
        // Without resets left there is no price.
        price.imgPrice.SetActive(ResetsLeft > 0);
        price.txtPrice.Node.SetActive(ResetsLeft > 0);
    }

    void ClickOK()
    {
        var lobby = LobbyManager.ins;
        if (chargeData is not { } charge || ResetsLeft == 0)
            lobby.popup.Show(Text.Strings(PLAY_DATA.SM_DailyInitializationNot));
        else if (!price.IsEnough)
            lobby.uiCharge.Show(charge.CoinType, Hangar.BackAddBeforeWindow);
        // A player who has the maximum of credits would lose those that come back.
        else if (refund is { Credits: 0 } || UILobbyMaxValue.CheckMaxReward(RewardType.Money))
        {
            lobby.uiViewPopup.ShowShipInit(charge.CoinType, charge.PriceAfter(ResetsToday), shipId, Reset);
            lobby.uiViewPopup.RenewOnNewDay(ClickOK);
        }
    }

    void Reset()
    {
        SoundManager.Instance.UIPlaySound(ResetSound);
        // If there is no room for the items, the player comes back here after making some.
        NetworkManager.ins.beforWindowInvenMove = new(BeforWindow.WindowsName.Lobby_Hangar_ShipInit, shipId);
        NetworkManager.ins.SendUserShipInit($"{shipId}", ShowBack);
    }

    void ShowBack(S2C_ShipInit reply)
    {
        if (IsOpen)
            Hangar.ShowShipInfo();
        uiDailyBattleSkipRewardPopup.Show(reply);
    }
}
