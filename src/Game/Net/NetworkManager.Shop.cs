namespace Vimra.Game;

// Purchases in the shop, and its gifts: for crystals, level packs and memberships.
public sealed partial class NetworkManager
{
    /// <summary>Buys goods. Screens ask the player first: see <c>Purchase</c>.</summary>
    /// <param name="value">The goods' id.</param>
    /// <param name="type">The kind of ticket that pays, if any.</param>
    /// <param name="next">Called when the player has seen the goods, or if the purchase fails.</param>
    public void SendBuyShop(string value, int valueCount, SideType side, GachaTicketType type, Action? next = null) =>
        SendStep<S2C_BuyShop>(
            new C2S_BuyShop
            {
                RecordID = value,
                Count = valueCount,
                Side = side,
                ShopTicketRecordID = TicketOf(type),
            },
            reply => RecieveBuyShop(reply, next)
        )?.OnLost += next;

    /// <summary>Buys goods for case points.</summary>
    /// <param name="done">Runs when the server has agreed, before anything is shown.</param>
    public void SendBuyLuckyShop(string value, int count, Action? done = null) =>
        Send<S2C_BuyGachaShop>(
            new C2S_BuyGachaShop { RecordID = value, Count = count },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: false);
                SetRewardData(reply.RewardedList);
                Screens.Publish(ScreenEvent.Shop);
                ShowShips(
                    reply.RewardedList,
                    () =>
                    {
                        ShowRewardData(reply.RewardedList);
                        done?.Invoke();
                    }
                );
            }
        );

    public void SendCrystalGageReward(int id) =>
        Send<S2C_CrystalReward>(
            new C2S_CrystalReward { RecordID = $"{id}" },
            reply => TakeGifts(reply.CrystalRewardList, reply.RewardedList)
        );

    public void SendCrystalGaugeRewardAll(List<string> ids) =>
        Send<S2C_CrystalRewardAll>(
            new C2S_CrystalRewardAll { RecordIDList = ids },
            reply => TakeGifts(reply.CrystalRewardList, reply.RewardedList)
        );

    public void SendLevelPackReward(string id) =>
        Send<S2C_LevelPackReward>(
            new C2S_LevelPackReward { RecordID = id },
            reply => TakeShopRewards(reply.ShopData, reply.RewardedList)
        );

    public void SendLevelPackRewardAll(List<string> ids) =>
        Send<S2C_LevelPackRewardAll>(
            new C2S_LevelPackRewardAll { RecordIDList = ids },
            reply => TakeShopRewards(reply.ShopData, reply.RewardedList)
        );

    /// <param name="shopRecordID">The goods' id of the membership.</param>
    public void SendMemberShipDailyReward(string shopRecordID) =>
        Send<S2C_MemberShipDailyReward>(
            new C2S_MemberShipDailyReward { ShopRecordID = shopRecordID },
            reply => TakeShopRewards(shop: null, reply.RewardedList)
        );

    /// <summary>Takes the present of an event that always runs.</summary>
    /// <param name="done">Runs when the present has been credited.</param>
    public void SendAlwaysEventReward(string eventId, Action? done = null) =>
        Send<S2C_AlwaysEventReward>(
            new C2S_AlwaysEventReward { EventRecordID = eventId },
            reply =>
            {
                ExtraData.AlwaysEventHistory = reply.AlwaysEventHistory;
                SetRewardData(reply.RewardedList);
                Screens.Publish(ScreenEvent.Banners);
                done?.Invoke();
            }
        );

    void RecieveBuyShop(S2C_BuyShop reply, Action? next)
    {
        var goods = PLAY_DATA.ins.dataShop.dic.GetValueOrDefault(Utility.ToId(reply.RecordID));
        userData.ShopData = reply.ShopData ?? userData.ShopData;
        SetRewardData(reply.Pay, valueRefresh: true);
        if (goods is not { IsByMail: true })
        {
            SetRewardData(reply.RewardedList);
            SetRewardData(reply.RewardedList10);
            SetRewardData(reply.GachaPoint, valueRefresh: true);
        }
        Screens.Publish(ScreenEvent.Shop);
        if (goods is not null && Service<IShopCounter>.Found is { } counter)
            counter.ShowPurchase(goods, reply, next);
        else
            next?.Invoke();
    }

    /// <summary>Credits and shows the gifts for crystals.</summary>
    /// <param name="taken">The ids of all such gifts that the player has taken.</param>
    void TakeGifts(HashSet<string> taken, List<P_RewardedData> rewards)
    {
        userData.ShopData.CrystalRewardList = taken;
        TakeShopRewards(shop: null, rewards);
    }

    /// <summary>Credits and shows rewards of the shop.</summary>
    /// <param name="shop">The new state of the shop; null if the reply has none.</param>
    void TakeShopRewards(P_ShopData? shop, List<P_RewardedData> rewards)
    {
        userData.ShopData = shop ?? userData.ShopData;
        SetRewardData(rewards);
        Screens.Publish(ScreenEvent.Shop);
        ShowRewardData(rewards);
    }

    static string? TicketOf(GachaTicketType type) =>
        PLAY_DATA.ins.dataItem.dicGachaTicket.TryGetValue(type, out var ticket) ? $"{ticket.id}" : null;

    [Renewal(RenewalType.RenewalShopData)]
    void UpdateShopData(P_ShopData value)
    {
        userData.ShopData = value;
        Screens.Publish(ScreenEvent.Shop);
    }
}
