using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What comes day by day: for sale, or under way with the days that are left.</summary>
public sealed class UILobbyShopSubscribeInfoPopup : UIShopPopup
{
    public UIReuseGrid grid;

    /// <summary>Joins the days.</summary>
    public Rect rectLine;
    public Node objInUse;
    public Text txtTime;

    protected override void Refresh(bool isFirst)
    {
        var held = Purchase.HeldOf(shopData);
        btnPurchase.SetActive(held is null);
        btnPurchase.SetPrice(GoodsPrice.Of(shopData));
        objInUse.SetActive(held is not null);
        var days = PLAY_DATA.ins.dataSubscribe.groupDic.GetValueOrDefault(shopData.RecordId) ?? [];
        grid.ChangeItem(days.Select(it => new SubscribeDay(it, held?.Step >= it.Subscribe_Day)), keepsPlace: !isFirst);
        rectLine.Height = grid.Rect.Height - AroundLine;
        if (isFirst)
            grid.PlayIntro();
        CancelCall(ShowTime);
        if (held is not null)
            ShowTime();
    }

    // Half of the first and of the last day, where the line begins and ends.
    const float AroundLine = 112;

    void ShowTime()
    {
        if (!IsOpen)
            return;
        if (Purchase.HeldOf(shopData) is not { } held)
        {
            Refresh(isFirst: false);
            return;
        }
        var left = held.EndDate - NetworkManager.ins.GetCurrentTime();
        txtTime.Value = Utility.TimeLeft(Utility.RemainShortString(left));
        After((float)Utility.RemainShortSame(left).TotalSeconds, ShowTime);
    }
}

/// <summary>A day of a subscription.</summary>
/// <param name="HasCome">It has been delivered.</param>
public sealed record SubscribeDay(SUBSCRIBE_DATA Data, bool HasCome);

/// <summary>The same in the list.</summary>
public sealed class UIShopSubscribeInfoItem : UIReuseScrollViewCell<SubscribeDay>
{
    public Text txtDay;
    public Text txtDayValue;
    public PolygonGraphic imgDot;
    public Node objComplete;
    public UIItemRow rewardItems;

    public override void ResetData()
    {
        var (day, hasCome) = m_Data;
        txtDay.Value = Utility.Fill(Text.Strings("SM_Shop_Day"), day.Subscribe_Day);
        txtDayValue.Value = $"{day.Subscribe_Day}";
        txtDay.Color = txtDayValue.Color = Color.Named(hasCome ? "soft" : "paper");
        imgDot.Color = hasCome ? Color.Accent : Color.White.WithAlpha(0.26f);
        objComplete.SetActive(hasCome);
        rewardItems.isComplete = hasCome;
        rewardItems.SetItems(day.RewardType.Select((type, i) => P_RewardData.Of(type, day.RecordId[i], day.Stack[i])));
    }
}
