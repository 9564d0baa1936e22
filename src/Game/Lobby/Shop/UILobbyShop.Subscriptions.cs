using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game;

// Shows the rewards of subscriptions, which come by mail each day.
public sealed partial class UILobbyShop
{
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

    /// <summary>Shows the rewards of a day, and notes that they have been shown today.</summary>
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

    /// <summary>
    /// The setting that notes when a subscription's rewards were last shown. It contains the player's id, because several players can
    /// take turns on a device.
    /// </summary>
    static string KeyOf(P_MailData.P_MailExtraSubscribe day) => $"{NetworkManager.ins.UserID}_{day.RecordID}";

    /// <summary>The value of the setting for today.</summary>
    static string MarkOf(P_MailData.P_MailExtraSubscribe day)
    {
        string today = NetworkManager.ins.GetToday().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        return $"{today}{NetworkManager.ins.UserID}shop{day.RecordID}";
    }
}
