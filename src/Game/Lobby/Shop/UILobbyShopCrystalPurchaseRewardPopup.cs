/*
 * Lists the gifts for spent crystals and requests those that the player takes. Show fills the grid
 * through UpdateData, and each cell draws itself in ResetData from its own row and the one after
 * it. A click passes from the cell through fncClick to the popup, which sends a request only if
 * the gift is ready. A Shop screen event redraws the list while the popup is open.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lists the gifts for spent crystals.</summary>
[SceneSingleton]
public sealed class UILobbyShopCrystalPurchaseRewardPopup : UIPopupBase
{
    public UIReuseGrid grid;
    public ButtonObject btnGetAll;

    public override void Show()
    {
        base.Show();
        UpdateData();
        grid.PlayIntro();
    }

    /// <summary>Updates the list and scrolls to the first gift that hasn't been taken.</summary>
    public void UpdateData()
    {
        var steps = PLAY_DATA.ins.dataCrystalReward.list;
        grid.ChangeItem(steps, keepsPlace: true);
        // The number of taken gifts before the first untaken one is that gift's index: taken,
        // taken, ready gives 2.
        grid.SetPosition(steps.TakeWhile(CrystalGifts.IsTaken).Count());
        btnGetAll.btn.IsInteractable = steps.Exists(CrystalGifts.IsReady);
    }

    public void ClickGet(UILobbyShopCrystalPurchaseRewardPopupItem item)
    {
        if (CrystalGifts.IsReady(item.m_Data))
            NetworkManager.ins.SendCrystalGageReward(item.m_Data.Id);
    }

    public void ClickRewardGetAll()
    {
        // Checks the gifts again at the click, since the button's state dates from the last
        // UpdateData.
        var ready = PLAY_DATA.ins.dataCrystalReward.list.FindAll(CrystalGifts.IsReady);
        if (ready.Count > 0)
            NetworkManager.ins.SendCrystalGaugeRewardAll([.. ready.Select(static it => $"{it.Id}")]);
    }

    protected override void OnCreated()
    {
        grid.Made = it => ((UILobbyShopCrystalPurchaseRewardPopupItem)it).fncClick = ClickGet;
        NetworkManager.Screens.Subscribe(
            ScreenEvent.Shop,
            this,
            () =>
            {
                // A closed popup can skip this, as Show calls UpdateData when it opens.
                if (!IsOpen)
                    return;
                UpdateData();
                LobbyManager.ins.Find<UILobbyShop>().OrNull()?.ScrollToTop();
            }
        );
    }
}

/// <summary>A gift in the list.</summary>
public sealed class UILobbyShopCrystalPurchaseRewardPopupItem : UIStepCell<CRYSTAL_REWARD_DATA>
{
    public Text txtCrystalCount;
    public UIItemRow things;
    public ButtonObject btnGet;
    public Node objComplete;
    public Action<UILobbyShopCrystalPurchaseRewardPopupItem>? fncClick;

    public override void ResetData()
    {
        var table = PLAY_DATA.ins.dataCrystalReward;
        var next = table.list.ElementAtOrDefault(Index + 1);
        bool isReady = CrystalGifts.IsReady(m_Data),
            isTaken = CrystalGifts.IsTaken(m_Data);
        // The last gift passes null, which keeps "no next gift" apart from "next gift not reached"
        // (false).
        ShowWay(CrystalGifts.IsReached(m_Data), next is null ? null : CrystalGifts.IsReached(next));
        txtCrystalCount.Value = $"{m_Data.Condition_Count:#,0}";
        things.SetItems(table.GetRewardData(m_Data.Id) ?? []);
        btnGet.SetActive(!isTaken);
        btnGet.btn.IsInteractable = isReady;
        btnGet.objAni!.SetActive(isReady);
        objComplete.SetActive(isTaken);
    }

    public void ClickGet() => fncClick?.Invoke(this);
}
