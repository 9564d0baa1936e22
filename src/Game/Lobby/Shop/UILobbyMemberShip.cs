/*
 * Shows one membership with its daily rewards and the button that collects them. Show(goods) keeps
 * the goods in shopData, which the pack lookup, the check for collected rewards and the way back
 * all read; Refresh then fills in what can change. Refresh runs again on shop events, and on a
 * timer that it sets itself while the membership lasts. When no goods are named, Membership picks
 * them: false sorts before true, so a held membership precedes those that are only for sale.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The screen of a running membership, with the rewards of the day.</summary>
public sealed class UILobbyMemberShip : UILobbyPopupBase
{
    public SpriteImageLoader imgLoader;
    public Text txtShop;
    public Text txtDesc;
    public UIMemberShipItem[] dailyRewards;
    public ButtonObject btnGetAll;

    public override void Init()
    {
        base.Init();
        NetworkManager.Screens.Subscribe(ScreenEvent.Shop, this, Refresh);
        // IsPopup and Open rely on a membership being there, which is what WhyNot checks. One that
        // the player doesn't hold counts as a popup.
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.MemberShip] = new()
        {
            WhyNot = static _ => Membership is null ? Text.Strings("SE_NotFoundMemberShip") : "",
            IsPopup = static _ => Purchase.HeldOf(Membership!) is null,
            Open = static _ => GoodsPopups.Open(Membership!),
        };
    }

    public override void Show()
    {
        if (Membership is { } goods)
            Show(goods);
    }

    /// <summary>
    /// shopData is set first because msPackData reads it. Refresh comes after base.Show(), since it
    /// returns early unless the screen is open.
    /// </summary>
    public void Show(SHOP_DATA goods)
    {
        shopData = goods;
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        imgLoader.LoadGoods(msPackData.GetImage());
        txtShop.Value = Purchase.NameOf(goods);
        Refresh();
    }

    /// <summary>
    /// Takes the id that BackAddBeforeWindow stored. An id that the shop data lacks leads to
    /// Show(), which picks a membership anew.
    /// </summary>
    public override void Restore(BeforWindow from)
    {
        if (from.args is [int id] && PLAY_DATA.ins.dataShop.dic.TryGetValue(id, out var goods))
            Show(goods);
        else
            Show();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, shopData?.Id ?? 0));

    /// <summary>Collects all rewards of the day.</summary>
    public void ClickGetAll()
    {
        if (!IsComplete && UILobbyMaxValue.CheckInven(UILobbyCharge.MoveInventory, new(CURRENT_POPUP, shopData!.Id)))
            NetworkManager.ins.SendMemberShipDailyReward($"{shopData!.Id}");
    }

    SHOP_DATA? shopData;

    /// <summary>The membership that the player has, or else the first one for sale.</summary>
    static SHOP_DATA? Membership =>
        PLAY_DATA
            .ins.dataShop.dic.Values.Where(static it => it.RewardType == RewardType.MemberShip)
            .OrderBy(static it => Purchase.HeldOf(it) is null)
            .FirstOrDefault();

    MEMBER_SHIP_PACK_DATA msPackData => PLAY_DATA.ins.dataMemberShipPack.dic[shopData!.RecordId];

    bool IsComplete => NetworkManager.ins.userData.DailyData.MemberShipReward.Contains($"{shopData?.Id}");

    void Refresh()
    {
        // Dropping the pending call before the early return keeps a shop event from starting a
        // second chain of timers, and leaves none for a closed screen.
        CancelCall(Refresh);
        if (shopData is null || !IsOpen)
            return;
        var held = Purchase.HeldOf(shopData);
        if (held is null)
            txtDesc.Value = Text.Strings("SM_Event_Ended");
        else
        {
            (txtDesc.Value, float next) = Utility.ShortTimeLeft(held.EndDate);
            After(next, Refresh);
        }
        P_RewardData[] rewards = [.. UIMemberShipPopup.RewardsOf(msPackData)];
        dailyRewards.ShowEach(rewards, (place, reward) => place.SetData(reward, IsComplete));
        // An ended membership still lists its rewards, but they can't be collected.
        btnGetAll.btn.IsInteractable = !IsComplete && held is not null;
    }
}

/// <summary>A reward of the day.</summary>
public sealed class UIMemberShipItem : Component
{
    public UILobbyItemIcon item;
    public Text txtTitle;
    public Text txtEx;
    public Node objComplete;

    public void SetData(P_RewardData data, bool isComplete)
    {
        item.SetData(data);
        txtTitle.Value = UILobbyItemIcon.KindOf(data, isForMoney: true);
        txtTitle.SetActive(txtTitle.Value.Length > 0);
        txtEx.Value = UILobbyItemIcon.NameOf(data);
        txtEx.Color = Color.Named(isComplete ? "soft" : "paper");
        objComplete.SetActive(isComplete);
    }
}
