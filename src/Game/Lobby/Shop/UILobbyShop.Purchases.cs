using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows the rewards of a purchase, and the popups with offers on the main menu.</summary>
public sealed partial class UILobbyShop : IShopCounter, ILobbyNews
{
    public int Order => 0;
    public bool IsEvent => false;

    public void ShowPurchase(SHOP_DATA goods, S2C_BuyShop reply, Action? next)
    {
        if (goods.TabId != ShopTabType.LuckyBox)
            ShowFirst();
        if (goods.TabId == ShopTabType.LuckyBox && goods.RewardType == RewardType.RewardData)
            Service<UILobbyLuckyBoxResult>.Found!.ShowPurchase(goods, reply, next);
        else if (goods.IsByMail)
            ShowMailed(goods, next);
        else if (goods.RewardType == RewardType.LevelPackData)
            next?.Invoke();
        else if (goods.RewardType == RewardType.Subscribe)
            NetworkManager.ins.SendMailList(() => ShowFirstDay(goods, next), next);
        else if (goods.RewardType == RewardType.MemberShip)
            Welcome(goods, reply.RewardedList, next);
        else if (goods.RewardType is RewardType.Cash or RewardType.CashPurchase)
            Service<UILobbyShopCrystalGetPopup>.Found!.Show(
                reply.RewardedList,
                PLAY_DATA.ins.dataShopImageData.GetImageSName(goods.ImageId),
                PLAY_DATA.ins.dataShop.IsCrystalFreeData(goods.Id),
                next
            );
        else if (goods.TabId == ShopTabType.Package)
        {
            NetworkManager.ins.ShowRewardData(reply.RewardedList);
            LobbyManager.ins.uiRewardPopup.fncOK = next;
        }
        else
            next?.Invoke();
    }

    public bool ShowNext(Action closed) =>
        PLAY_DATA.ins.shopPackageRelatedPrintCheck.ShowPopup(UNLOCK_CONTENTS.Lobby, closed)
        || CheckSubscribeReward(closed);

    /// <summary>Shows the rewards of subscriptions once a day. They wait in the mail.</summary>
    static bool CheckSubscribeReward(Action? closed)
    {
        if (Service<ILobbyTutorials>.Found is { IsTutorial: true })
            return false;
        var days = SubscribedDays.ToList();
        if (days.Count == 0 || days.Exists(static it => Preferences.GetString(KeyOf(it.Day)) == MarkOf(it.Day)))
            return false;
        ShowDay(days[0], closed);
        return true;
    }

    /// <summary>Shows the first rewards of a subscription that has just been bought, even if others were shown today.</summary>
    static void ShowFirstDay(SHOP_DATA goods, Action? closed)
    {
        if (SubscribedDays.FirstOrDefault(it => it.Day.RecordID == $"{goods.Id}") is { } first)
            ShowDay(first, closed);
        else
            closed?.Invoke();
    }

    /// <summary>A day of a subscription, and the mail that has brought its rewards.</summary>
    sealed record MailedDay(P_MailData Mail, P_MailData.P_MailExtraSubscribe Day);

    /// <summary>The rewards of subscriptions that the player hasn't taken from the mail yet, the latest first.</summary>
    static IEnumerable<MailedDay> SubscribedDays =>
        Subscribed().OrderByDescending(static it => it.Mail.Date).ThenByDescending(static it => it.Day.Day);

    static IEnumerable<MailedDay> Subscribed()
    {
        foreach (var mail in NetworkManager.ins.MailList)
            if (
                mail is { MailType: nameof(MAIL_TYPE_DATA_LIST.MAIL_TYPE.Shop_Subscribe), Read: false }
                && Json.TryRead(mail.Extra, out P_MailData.P_MailExtraSubscribe day)
            )
                yield return new(mail, day);
    }

    static void ShowDay(MailedDay due, Action? closed)
    {
        Preferences.Set(KeyOf(due.Day), MarkOf(due.Day));
        var goods = PLAY_DATA.ins.dataShop.dic.GetValueOrDefault(Utility.ToId(due.Day.RecordID));
        ShowRewards(
            due.Mail.RewardList,
            Utility.Fill(
                Text.Strings("SM_SubscribeRewardGet"),
                goods is null ? "" : Purchase.NameOf(goods),
                due.Day.Day
            ),
            Text.Strings("SM_SubscribeMailGet")
        );
        LobbyManager.ins.uiRewardPopup.fncOK = closed;
    }

    // The player's id is part of the key, because several players can take turns on a device.
    static string KeyOf(P_MailData.P_MailExtraSubscribe day) => $"{NetworkManager.ins.UserID}_{day.RecordID}";

    static string MarkOf(P_MailData.P_MailExtraSubscribe day)
    {
        string today = NetworkManager.ins.GetToday().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        return $"{today}{NetworkManager.ins.UserID}shop{day.RecordID}";
    }

    static void ShowMailed(SHOP_DATA goods, Action? follow)
    {
        SoundManager.Instance.OrNull()?.UIPlaySound(PurchaseSound);
        Service<UIShopPackageRewardPopup>.Found!.SetItems(
            GoodsPopups.ContentsOf(goods),
            Utility.Fill(Text.Strings("SM_GachaPackageGet"), Purchase.NameOf(goods)),
            Text.Strings("SM_GachaPackageMailGet"),
            follow
        );
    }

    const int PurchaseSound = 90019;

    /// <summary>Shows the first reward of a new membership, then its screen with the rewards of each day.</summary>
    static void Welcome(SHOP_DATA goods, List<P_RewardedData> rewards, Action? next)
    {
        ShowRewards(rewards, Text.Strings("SM_MemberShip_Purchase"), Text.Strings("SM_MemberShip_QuestReward"));
        LobbyManager.ins.uiRewardPopup.fncOK = () => GoodsPopups.Open(goods, next);
    }

    static void ShowRewards(IEnumerable<P_RewardData> rewards, string title, string desc)
    {
        var popup = LobbyManager.ins.uiRewardPopup;
        popup.SetItems([
            .. rewards.Select(static it =>
                it as P_RewardedData
                ?? new P_RewardedData
                {
                    Type = it.Type,
                    RecordID = it.RecordID,
                    Stack = it.Stack,
                }
            ),
        ]);
        popup.m_Title.Value = title;
        popup.m_Desc.Value = desc;
    }

    /// <summary>Registers the shortcuts to the tabs, a certain case, the level packs and the presents of events.</summary>
    void JoinPlaces()
    {
        var places = LobbyManager.ins.Places;
        places[RADER_DATA_LIST.RaderCode.ShopMove] = new()
        {
            Open = to =>
                Show(
                    to.Select > 0 || to.Value == "1" ? ShopTabType.LuckyBox
                        : to.Value == "2" ? ShopTabType.Package
                        : ShopTabType.Crystal,
                    to.Select
                ),
        };
        places[RADER_DATA_LIST.RaderCode.LevelPackMove] = new()
        {
            WhyNot = static _ => UILevelPackCheck.Current is null ? Text.Strings(PLAY_DATA.SM_RaderMoveNot) : "",
            IsPopup = static _ => true,
            Open = static _ => GoodsPopups.Open(UILevelPackCheck.Current!),
        };
        var events = LobbyManager.ins.EventPlaces;
        events[EVENT_DATA_LIST.EVENT_TYPE.PickUPType] = new()
        {
            Open = to => Show(ShopTabType.LuckyBox, to.Event!.TypeValue),
        };
        events[EVENT_DATA_LIST.EVENT_TYPE.ReservationType] = events[EVENT_DATA_LIST.EVENT_TYPE.FirstCashType] = new()
        {
            IsPopup = static _ => true,
            Open = static to => Service<UILobbyShopPackageInformPopup>.Found!.Show(to.Event!),
        };
    }
}
