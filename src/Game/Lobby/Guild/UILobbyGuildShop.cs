using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The guild's shop, which sells a few goods for guild points and changes them each day. Its level decides on the number of
/// slots. Some goods need a contribution to the guild.
/// </summary>
public sealed class UILobbyGuildShop : UILobbyGuildPage
{
    public UIReuseGrid grid;
    public Text txtLevel;
    public Text txtPoint;
    public Text txtRefreshTime;
    public ButtonObject btnRefresh;

    /// <summary>Raises the shop's level. Only for the guild's leader.</summary>
    public ButtonObject btnUpgrade;
    public UIGuildShopLevelDetailPopup levels;

    public override UILobbyGuild.GuildContent Content => UILobbyGuild.GuildContent.Shop;

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UILobbyGuildShopItem)it).Clicked = ClickItem;
    }

    public override void Show()
    {
        base.Show();
        DropOldOffer();
        SetList(keepsPlace: false);
        grid.PlayIntro();
        TellNewSlots();
        retryAt = 0;
        Every(1, UpdateResetTime);
        UpdateResetTime();
    }

    public override void Hide()
    {
        CancelCalls();
        newSlotsFrom = null;
        base.Hide();
    }

    public override void Refresh()
    {
        DropOldOffer();
        SetList(keepsPlace: true);
    }

    public void ClickDatail() => levels.Show();

    public void ClickRefresh()
    {
        if (pShopData is { } offer && Charge is { } charge)
            SuppliesDeal.AskToRenew(charge, offer.ResetCount, ClickRefreshOK, Screen.BackAddBeforeWindow);
    }

    public void ClickUpgrade()
    {
        if (Guild is not { } guild || GuildNews.Shop is not { } shop)
            return;
        if (GuildNews.NextShop is { } next)
            LobbyManager.ins.uiGuildContentPopup.ShowShopUpgrade(shop, next, guild, ShopUpgrade);
        else
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings("SM_Guild_ShopTop"));
    }

    // The seconds after which the offer is requested again if it doesn't come.
    const double RetrySeconds = 3;

    /// <summary>The current offer; null until it comes.</summary>
    S2C_GuildShopList? pShopData;

    /// <summary>The guild, and the level of its shop, that have made the offer.</summary>
    (string? Guild, int? Level) offeredBy;

    /// <summary>
    /// The index of the first new slot. The marks stay until the shop closes, also when the player has read about the slots.
    /// </summary>
    int? newSlotsFrom;
    RequestInfo? request;

    /// <summary>
    /// The time at which the offer is requested again if it doesn't come; 0 before the first request and once it has come.
    /// </summary>
    double retryAt;

    /// <summary>Whether the player is being asked about a purchase. The question refers to a slot of the current offer.</summary>
    bool isAsking;

    static CHARGE_DATA? Charge =>
        PLAY_DATA.ins.dataCharge.m_Indexdic.GetValueOrDefault(Tuning.GetInt("GuildShopChargeId", 15));

    void ClickItem(UILobbyGuildShopItem cell)
    {
        int place = cell.m_Data.index;
        var goods = cell.m_Data.shopData!;
        isAsking = SuppliesDeal.AskToBuy(goods, Buy);

        void Buy()
        {
            isAsking = false;
            // If there is no room for the goods, the player comes back here after making some.
            NetworkManager.ins.beforWindowInvenMove = Screen.GetGuildBeforWindow(Content);
            NetworkManager.ins.SendGuildShopListBuy(
                place,
                reply =>
                {
                    SetNeworkData(reply);
                    NetworkManager.ins.ShowRewardData(reply.RewardedList);
                    SuppliesDeal.TellBought(goods, cell.ware);
                }
            );
        }
    }

    void ClickRefreshOK()
    {
        btnRefresh.TurnIcon();
        NetworkManager.ins.SendGuildShopListRefresh(reply =>
        {
            SetNeworkData(reply, reply.ResetCount);
            grid.PlayIntro();
        });
    }

    void ShopUpgrade() =>
        NetworkManager.ins.SendGuildShopListUpGrade(reply =>
        {
            SetNeworkData(reply);
            TellNewSlots();
        });

    /// <summary>Tells the player once about new slots.</summary>
    void TellNewSlots()
    {
        if (GuildNews.NewSlotsFrom is null)
            GuildNews.SetPlayerPrefs();
        else
            LobbyManager.ins.popup.Show(
                Utility.Fill(Text.Strings("SM_GuildShop_SlotLv"), Guild!.ShopLev),
                GuildNews.SetPlayerPrefs
            );
    }

    /// <summary>Drops the offer if the player is in another guild now, or if the shop has another level.</summary>
    void DropOldOffer()
    {
        var shop = (Guild?.GuildID, Guild?.ShopLev);
        if (offeredBy == shop)
            return;
        offeredBy = shop;
        pShopData = null;
    }

    /// <param name="resetCount">How often the shop has been renewed today; null if that hasn't changed.</param>
    void SetNeworkData(P_SuppliesGroupBase reply, int? resetCount = null)
    {
        pShopData = new()
        {
            NextResetTime = reply.NextResetTime,
            SuppliesList = reply.SuppliesList,
            ResetCount = resetCount ?? pShopData?.ResetCount ?? 0,
        };
        // The slot in the open question may have other goods now.
        if (isAsking)
            LobbyManager.ins.uiViewPopup.Hide();
        isAsking = false;
        if (!IsOpen)
            return;
        SetList(keepsPlace: true);
        UpdateResetTime();
    }

    void SetList(bool keepsPlace)
    {
        if (Guild is not { } guild)
            return;
        newSlotsFrom = GuildNews.NewSlotsFrom ?? newSlotsFrom;
        txtLevel.Value = $"{guild.ShopLev}";
        txtPoint.Value = $"{NetworkManager.ins.userData.GuildPoint:#,0}";
        bool leads = PLAY_DATA.ins.MyGuildRank is { Is_GuildMaster: true };
        btnUpgrade.SetActive(leads);
        btnUpgrade.Get<ButtonLook>()!.IsClosed = !GuildNews.CanRaiseShop;
        btnRefresh.SetActive(Charge is not null && pShopData is not null);
        if (Charge is { } charge)
            SuppliesDeal.ShowRenewal(btnRefresh, charge, pShopData?.ResetCount ?? 0);
        grid.ChangeItem(CreateListData(guild), keepsPlace);
    }

    /// <summary>One entry for each slot that the shop has at its highest level.</summary>
    IEnumerable<UILobbyGuildShopData> CreateListData(P_GuildData guild)
    {
        if (pShopData is not { } offer)
            yield break;
        var rules = PLAY_DATA.ins.dataGuildShopGoods.m_Dic.GetValueOrDefault(guild.ShopLev)?.GuildGoods ?? [];
        int contribution = PLAY_DATA.ins.dataGuildContribute.LevelOf(PLAY_DATA.ins.pGuildData?.Contrib ?? 0);
        int places = GuildNews.ShopLevels.Values.Select(static it => it.Slot).Append(0).Max();
        for (int i = 0; i < places; i++)
        {
            var goods = offer.SuppliesList.ElementAtOrDefault(i);
            int needed = rules.ElementAtOrDefault(i)?.Contribute ?? 0;
            yield return new UILobbyGuildShopData
            {
                index = i,
                shopData = goods?.RewardData is null ? null : goods,
                needShopLv = GuildNews.ShopLevels.Values.FirstOrDefault(it => it.Slot > i)?.GuildShopLV ?? 0,
                needContribLv = contribution < needed ? needed : 0,
                isNewSlot = newSlotsFrom <= i,
            };
        }
    }

    void UpdateResetTime()
    {
        var left = (pShopData?.NextResetTime ?? default) - NetworkManager.ins.GetCurrentTime();
        Utility.WriteRemainTime(txtRefreshTime, left);
        if (left > TimeSpan.Zero || NetworkConnector.ins.IsWaiting(request) || Time.Now < retryAt)
            return;
        bool isRetry = retryAt > 0;
        retryAt = Time.Now + RetrySeconds;
        request = NetworkManager.ins.SendGuildShopList(reply =>
        {
            retryAt = 0;
            SetNeworkData(reply, reply.ResetCount);
            // The player has seen the new goods; the guild's data updates the dots.
            NetworkManager.ins.SendGuild();
        });
        // The player has been told of the first failure.
        request?.IsQuiet = isRetry;
    }
}

/// <summary>A slot of the shop.</summary>
public sealed class UILobbyGuildShopData
{
    /// <summary>The slot's index, which the server uses, too.</summary>
    public int index;

    /// <summary>The goods; null while the shop's level is too low for this slot.</summary>
    public P_SuppliesData? shopData;

    /// <summary>The shop's level that opens the slot.</summary>
    public int needShopLv;

    /// <summary>The contribution level that is needed to buy; 0 if the player has reached it.</summary>
    public int needContribLv;

    /// <summary>Whether the player hasn't seen the slot yet.</summary>
    public bool isNewSlot;
}

/// <summary>A slot in the list, with its goods or with what opens it.</summary>
public sealed class UILobbyGuildShopItem : UIReuseScrollViewCell<UILobbyGuildShopData>
{
    public UILobbySuppliesItem ware;

    /// <summary>Stands in the price's place if the player's contribution is too low.</summary>
    public Node objContribLock;
    public Text txtLockContribLv;

    /// <summary>Covers the slot if the shop's level is too low.</summary>
    public Node objShopLock;
    public Text txtLockShopLv;

    /// <summary>Shown on a new slot.</summary>
    public Node objFX;
    public Action<UILobbyGuildShopItem>? Clicked;

    public override void ResetData()
    {
        bool isOpen = m_Data.shopData is not null;
        bool isLocked = m_Data is { shopData.Purchased: false, needContribLv: > 0 };
        ware.SetActive(isOpen);
        objShopLock.SetActive(!isOpen);
        txtLockShopLv.Value = Utility.Fill(Text.Strings("SM_Guild_ShopLv"), m_Data.needShopLv);
        objContribLock.SetActive(isLocked);
        txtLockContribLv.Value = Utility.Fill(Text.Strings("SM_Guild_ContribLv"), m_Data.needContribLv);
        objFX.SetActive(isOpen && !isLocked && m_Data.isNewSlot);
        if (isOpen)
            ware.UpdateData(m_Data.shopData!);
        if (isLocked)
            ware.HidePrice();
    }

    protected override void OnCreated() => ware.Clicked = _ => Clicked?.Invoke(this);
}
