using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The popup of a level pack, which gives rewards at certain levels. Sells the pack, or collects the rewards if the player owns
/// it.
/// </summary>
public sealed class UILobbyShopLevelPackPopup : UIShopPopup
{
    public UIReuseGrid grid;
    public Node objAfterPurchase;
    public ButtonObject btnGetAll;
    public UILabel objSaleMark;

    /// <summary>The tabs of the packs. Hidden if there is only one pack.</summary>
    public Node objTabContent;
    public UIReuseGrid tabs;

    /// <summary>A dot for each pack. The dot of the open pack is bright.</summary>
    public Stack rectPoints;
    public Image objTabPoint;

    /// <summary>Leads to the previous pack.</summary>
    public ButtonObject btnLeft;

    /// <summary>Leads to the next pack.</summary>
    public ButtonObject btnRight;

    /// <summary>Shows another pack.</summary>
    public void ClickTab(SHOP_DATA pack)
    {
        if (pack == shopData)
            return;
        float place = tabs.Place;
        ShowGoods(pack);
        // The tabs slide there from where they were.
        tabs.Place = place;
        tabs.SetPosition(Packs.IndexOf(pack), SlideSeconds, isMiddle: true);
    }

    public void ClickLeft() => ClickTab(Beside(-1) ?? shopData);

    public void ClickRight() => ClickTab(Beside(1) ?? shopData);

    /// <summary>Buys the pack and closes the popup. Other offers wait until the main menu opens next.</summary>
    public override void ClickPurchase()
    {
        if (UILevelPackCheck.IsReached(shopData))
            Purchase.Ask(shopData, sent: Hide);
        else
            LobbyManager.ins.uiTooltip.Refuse(
                Utility.Fill(Text.Strings("SM_ShopPackLevelNot"), UILevelPackCheck.LevelOf(shopData))
            );
    }

    public void ClickReward(LEVELPACK_DATA step)
    {
        if (UILevelPackCheck.IsReady(step) && UILobbyMaxValue.CheckMaxReward(step.rewardDatas[0].rewardType))
            NetworkManager.ins.SendLevelPackReward($"{step.Id}");
    }

    public void ClickRewardGetAll()
    {
        var ready = Steps.FindAll(UILevelPackCheck.IsReady);
        if (ready.Count > 0)
            NetworkManager.ins.SendLevelPackRewardAll([.. ready.Select(static it => $"{it.Id}")]);
    }

    // As after a purchase, other offers wait.
    protected override void ClickBack() => Hide();

    protected override void OnCreated()
    {
        base.OnCreated();
        grid.Made = it => ((UIShopLevelPackItem)it).fncReward = ClickReward;
        tabs.Made = it => ((UILvPackBtnItem)it).fncClick = ClickTab;
    }

    protected override void Refresh(bool isFirst)
    {
        bool isOwned = UILevelPackCheck.IsOwned(shopData);
        btnPurchase.SetActive(!isOwned);
        objAfterPurchase.SetActive(isOwned);
        btnGetAll.btn.IsInteractable = Steps.Exists(UILevelPackCheck.IsReady);
        btnPurchase.SetPrice(GoodsPrice.Of(shopData));
        btnPurchase.Get<ButtonLook>()!.IsClosed |= !UILevelPackCheck.IsReached(shopData);
        ShowLabel(objSaleMark, !isOwned && shopData.Sale > 0, $"{shopData.Sale}%");
        grid.ChangeItem(Steps, keepsPlace: !isFirst);
        btnLeft.SetActive(Beside(-1) is not null);
        btnRight.SetActive(Beside(1) is not null);
        objTabContent.SetActive(Packs.Count > 1);
        tabs.ChangeItem(Packs.Select(it => new LevelPackTab(it, it == shopData)), keepsPlace: !isFirst);
        ShowPoints();
        if (!isFirst)
            return;
        tabs.SetPosition(Packs.IndexOf(shopData), isMiddle: true);
        // Scroll to the first reward that hasn't been taken.
        grid.SetPosition(Steps.TakeWhile(UILevelPackCheck.IsTaken).Count());
        grid.PlayIntro();
    }

    const float SlideSeconds = 0.4f;

    readonly List<Image> points = [];

    List<LEVELPACK_DATA> Steps => PLAY_DATA.ins.dataLevelPack.dicGroup.GetValueOrDefault(shopData.RecordId) ?? [];

    static List<SHOP_DATA> Packs => [.. PLAY_DATA.ins.dataShop.dicLevelPacks.Values];

    /// <param name="way">1 for the next pack, -1 for the previous one.</param>
    SHOP_DATA? Beside(int way) => Packs.ElementAtOrDefault(Packs.IndexOf(shopData) + way);

    void ShowPoints()
    {
        while (points.Count < Packs.Count)
            points.Add(points.Count == 0 ? objTabPoint : Node.Copy(objTabPoint, rectPoints.Node));
        for (int i = 0; i < points.Count; i++)
            points[i].Alpha = Packs[i] == shopData ? 1 : 0.35f;
        rectPoints.SetActive(Packs.Count > 1);
    }
}

/// <summary>The data of a pack's tab.</summary>
public sealed record LevelPackTab(SHOP_DATA Pack, bool IsOpen);

/// <summary>The tab of a pack.</summary>
public sealed class UILvPackBtnItem : UIReuseScrollViewCell<LevelPackTab>
{
    public ButtonObject btn;
    public SpriteImageLoader imgLoader;
    public Node objOpen;
    public Action<SHOP_DATA>? fncClick;

    public override void ResetData()
    {
        btn.txt!.Value = Purchase.NameOf(m_Data.Pack);
        imgLoader.LoadGoods(PLAY_DATA.ins.dataShopImageData.GetTapImageName(m_Data.Pack.ImageId));
        objOpen.SetActive(m_Data.IsOpen);
    }

    public void ClickBtn() => fncClick?.Invoke(m_Data.Pack);
}

/// <summary>The reward of a level.</summary>
public sealed class UIShopLevelPackItem : UIStepCell<LEVELPACK_DATA>
{
    public Text txtLvValue;
    public Text txtLv;
    public Text txtLvStr;
    public Node objLv;

    /// <summary>Shown instead of the level for the reward that comes with the purchase.</summary>
    public Node objTxt;
    public UIItemRow rewards;
    public ButtonObject btnReward;
    public Node objComplete;
    public Action<LEVELPACK_DATA>? fncReward;

    public override void ResetData()
    {
        var steps = PLAY_DATA.ins.dataLevelPack.dicGroup[m_Data.GroupId];
        var next = steps.ElementAtOrDefault(Index + 1);
        ShowWay(IsReached(m_Data), next is null ? null : IsReached(next));
        txtLvValue.Value = txtLv.Value = m_Data.Level > 0 ? $"{m_Data.Level}" : "";
        txtLvStr.Color = txtLv.Color = Color.Named(IsReached(m_Data) ? "paper" : "soft");
        objLv.SetActive(m_Data.Level > 0);
        objTxt.SetActive(m_Data.Level == 0);
        bool isTaken = UILevelPackCheck.IsTaken(m_Data);
        var gifts = m_Data.rewardDatas.Select(static it => P_RewardData.Of(it.rewardType, it.recordId, it.stack));
        rewards.SetItems(gifts, isTaken);
        bool isReady = UILevelPackCheck.IsReady(m_Data);
        btnReward.SetActive(!isTaken);
        btnReward.btn.IsInteractable = isReady;
        btnReward.objAni!.SetActive(isReady);
        objComplete.SetActive(isTaken);
    }

    public void ClickReward() => fncReward?.Invoke(m_Data);

    static bool IsReached(LEVELPACK_DATA step) => NetworkManager.ins.userData.Level >= step.Level;
}
