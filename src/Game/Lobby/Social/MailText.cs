using Vimra.Engine;
using static Vimra.Game.MAIL_TYPE_DATA_LIST;

namespace Vimra.Game;

/// <summary>The texts of a letter. If the server sends none, the letter's kind has its own.</summary>
public static class MailText
{
    public static string Title(P_MailData mail) => mail.Title.Length > 0 ? mail.Title : UsualTexts(mail)?.Code ?? "";

    public static string Sender(P_MailData mail) => mail.Sender.Length > 0 ? mail.Sender : UsualTexts(mail)?.name ?? "";

    public static string Message(P_MailData mail)
    {
        if (mail.Message.Length > 0)
            return PilotWords.Decode(mail.Message);
        string format = UsualTexts(mail)?.Value ?? "";
        if (MailBox.RewardsOf(mail) is not [var first, ..] || !Enum.TryParse(mail.MailType, out MAIL_TYPE type))
            return format;
        return type switch
        {
            MAIL_TYPE.Attend_Event
            or MAIL_TYPE.Attend_Monthly
            or MAIL_TYPE.Attend_NewUser
            or MAIL_TYPE.Attend_ReturnUser => Utility.Fill(
                format,
                // The day of the calendar, which the server counts from 0.
                mail.Extra.Length > 0
                    ? Utility.ToId(mail.Extra) + 1
                    : 0,
                UILobbyItemIcon.NameOf(first),
                first.Stack
            ),
            MAIL_TYPE.Friend_Point or MAIL_TYPE.Guild_Point => Utility.Fill(format, first.Stack),
            MAIL_TYPE.Shop_Package => GoodsName(mail.Extra) is { Length: > 0 } goods ? Utility.Fill(format, goods) : "",
            MAIL_TYPE.Shop_Subscribe => Json.TryRead(mail.Extra, out P_MailData.P_MailExtraSubscribe it)
                ? Utility.Fill(format, GoodsName(it.RecordID), it.Day)
                : "",
            MAIL_TYPE.Guild_RequestItem
            or MAIL_TYPE.Guild_ShareCredit
            or MAIL_TYPE.Friend_Invite
            or MAIL_TYPE.Friend_InviteReceive => Utility.Fill(format, Sender(mail)),
            _ => format,
        };
    }

    /// <summary>The age of a letter as text, like "4 min ago".</summary>
    public static string Age(P_MailData mail) =>
        Utility.Fill(
            Text.Strings(PLAY_DATA.SM_Time_Ago),
            GetTimeCount(NetworkManager.ins.GetCurrentTime() - mail.Date, isAge: true)
        );

    /// <summary>The time left as text, like "5 h 20 min left"; empty for a letter that doesn't expire.</summary>
    public static string TimeLeft(P_MailData mail) =>
        MailBox.Expires(mail) ? Utility.TimeLeft(GetTimeCount(Left(mail), isAge: false)) : "";

    public static bool IsEndingSoon(P_MailData mail) => MailBox.Expires(mail) && Left(mail).TotalDays < 1;

    /// <summary>A time as text: in days, in hours and minutes, in minutes or in seconds. An age is at least a minute.</summary>
    static string GetTimeCount(TimeSpan time, bool isAge) =>
        time switch
        {
            { Days: > 0 and var days } => Utility.Fill(Text.Strings("SM_Time_Day_S"), days),
            { Hours: > 0 and var hours } => Utility.Fill(Text.Strings("SM_Time_HourMin_S"), hours, time.Minutes),
            { Minutes: > 0 and var minutes } => Utility.Fill(Text.Strings("SM_Time_Min_S"), minutes),
            _ when isAge => Utility.Fill(Text.Strings("SM_Time_Min_S"), 1),
            _ => Utility.Fill(Text.Strings("SM_Time_Sec_S"), Math.Max(0, time.Seconds)),
        };

    static TimeSpan Left(P_MailData mail) => mail.ExpireDate - NetworkManager.ins.GetCurrentTime();

    /// <summary>
    /// The texts of the letter's kind, if it has some: the sender as the name, the title as the code, and the message.
    /// </summary>
    static STRING_DATA? UsualTexts(P_MailData mail) =>
        PLAY_DATA.ins.dataMailType.dic.TryGetValue(mail.MailType, out var kind)
            ? PLAY_DATA.ins.strMailType.dic.GetValueOrDefault(kind.StringId)
            : null;

    static string GoodsName(string id) =>
        PLAY_DATA.ins.dataShop.dic.TryGetValue(Utility.ToId(id), out var goods) ? Purchase.NameOf(goods) : "";
}
