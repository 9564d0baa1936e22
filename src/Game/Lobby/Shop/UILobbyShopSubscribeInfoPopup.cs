using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup of a subscription, with the rewards of each day. Sells it, or shows the time left while it runs.</summary>
public sealed class UILobbyShopSubscribeInfoPopup : UIShopPopup
{
    public UIReuseGrid grid;

    /// <summary>The line that connects the days.</summary>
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

    // The line begins and ends in the middle of the first and last day, so it is shorter than the list by this much.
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
        (txtTime.Value, float next) = Utility.ShortTimeLeft(held.EndDate);
        After(next, ShowTime);
    }
}

/// <summary>A day of a subscription.</summary>
/// <param name="HasCome">Whether the rewards of this day have been delivered.</param>
public sealed record SubscribeDay(SUBSCRIBE_DATA Data, bool HasCome);

/// <summary>A day of a subscription in the list.</summary>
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
        var gifts = day.RewardType.Select((type, i) => P_RewardData.Of(type, day.RecordId[i], day.Stack[i]));
        rewardItems.SetItems(gifts, hasCome);
    }
}
