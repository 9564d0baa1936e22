using Vimra.Game;
using static Vimra.Game.MAIL_TYPE_DATA_LIST;

namespace Vimra.Server;

/// <summary>The mail box. Rewards wait in their mails until the player takes them.</summary>
static class MailAnswers
{
    public static S2C_MailList Answer(C2S_MailList request, RequestContext context) =>
        new() { MailList = Box(context) };

    public static S2C_ReadMail Answer(C2S_ReadMail request, RequestContext context)
    {
        var mail = Find(context, request.MailID);
        mail.Read = true;
        return new S2C_ReadMail { MailID = mail.MailID, MailList = Box(context) };
    }

    public static S2C_DeleteMail Answer(C2S_DeleteMail request, RequestContext context)
    {
        var mail = Find(context, request.MailID);
        Refusal.Unless(IsDone(mail), mail.RewardList.Count > 0 ? Result.SE_NotRewardedMail : Result.SE_NotReadMail);
        context.Account.Mails.Remove(mail);
        return new S2C_DeleteMail { MailID = mail.MailID, MailList = Box(context) };
    }

    public static S2C_DeleteAllMail Answer(C2S_DeleteAllMail request, RequestContext context)
    {
        context.Account.Mails.RemoveAll(it => TabOf(it) == request.TabID && IsDone(it));
        return new S2C_DeleteAllMail { MailList = Box(context) };
    }

    public static S2C_RewardMail Answer(C2S_RewardMail request, RequestContext context)
    {
        var mail = Find(context, request.MailID);
        Refusal.Unless(!mail.Rewarded && mail.RewardList.Count > 0, Result.SE_AlreadyRewardedMail);
        if (mail.RewardList.Find(it => !context.HasRoomFor(it)) is { } tooMuch)
            throw RequestContext.TooMuch(tooMuch.Type);
        return new S2C_RewardMail
        {
            MailID = mail.MailID,
            RewardedList = Take(context, mail),
            MailList = Box(context),
        };
    }

    /// <summary>
    /// Collects all rewards of a tab. Those without room stay in the box, and so do ships, packages and cases, which are opened
    /// one by one.
    /// </summary>
    public static S2C_RewardAllMail Answer(C2S_RewardAllMail request, RequestContext context)
    {
        var reply = new S2C_RewardAllMail();
        foreach (
            var mail in Box(context)
                .Where(it => TabOf(it) == request.TabID && !it.Rewarded && !MailBox.IsOpenedAlone(it))
        )
            if (mail.RewardList.Find(it => !context.HasRoomFor(it)) is not { } tooMuch)
                reply.RewardedList.AddRange(Take(context, mail));
            else if (tooMuch.Type == RewardType.BoostCard)
                reply.BoostCardMax = true;
            else if (RequestContext.TooMuch(tooMuch.Type).FollowUp is not ResponseException.None and var room)
                context.FollowUp = room;
            else
                reply.CoinMax = true;
        reply.RewardedList = RequestContext.AddUp(reply.RewardedList);
        reply.MailList = Box(context);
        return reply;
    }

    /// <summary>
    /// Tells the client if others have sent mails meanwhile. It then asks for the list, so the pushed value itself isn't read.
    /// </summary>
    public static void After(RequestContext context)
    {
        if (!context.Account.HasNewMail)
            return;
        context.Account.HasNewMail = false;
        context.Push(RenewalType.RenewalMailList, value: true);
    }

    /// <summary>The mails that have not expired, newest first. Those that have are removed.</summary>
    public static List<P_MailData> Box(RequestContext context)
    {
        context.Account.Mails.RemoveAll(it => it.ExpireDate <= context.Now);
        // The list has no place for a letter of an unknown kind, and its rewards would be lost.
        foreach (
            var mail in context.Account.Mails.Where(static it => !Tables.dataMailType.dic.ContainsKey(it.MailType))
        )
            mail.MailType = nameof(MAIL_TYPE.GM_MSG);
        return context.Account.Mails;
    }

    static P_MailData Find(RequestContext context, string? id) =>
        Box(context).Find(it => it.MailID == id) ?? throw new Refusal(Result.SE_DataMismatchMail);

    /// <summary>Whether a mail can be deleted: its rewards are taken, or it has none and was read.</summary>
    static bool IsDone(P_MailData mail) => mail.RewardList.Count > 0 ? mail.Rewarded : mail.Read;

    // The tab for mails of an unknown kind.
    const int FirstTab = 1;

    static int TabOf(P_MailData mail) =>
        Tables.dataMailType.dic.TryGetValue(mail.MailType, out var type) ? type.MailTabId : FirstTab;

    /// <summary>Gives the rewards of a mail.</summary>
    static List<P_RewardedData> Take(RequestContext context, P_MailData mail)
    {
        // The league tells how the season went as long as these letters are unread, so collecting doesn't count as reading.
        mail.Read |=
            mail.MailType
                is not (
                    nameof(MAIL_TYPE.Challenge_LeagueUp)
                    or nameof(MAIL_TYPE.Challenge_LeagueGroup)
                    or nameof(MAIL_TYPE.Challenge_Rank)
                );
        mail.Rewarded = true;
        return [.. mail.RewardList.SelectMany(context.Give)];
    }
}

sealed partial class Account
{
    public List<P_MailData> Mails = [];

    /// <summary>Whether others have sent a mail that the client hasn't been told of.</summary>
    public bool HasNewMail;
}

sealed partial class RequestContext
{
    // The days for which mails of an unknown kind stay.
    const int UsualDays = 30;

    /// <summary>Sends the player a mail.</summary>
    /// <param name="type">The name of a <see cref="MAIL_TYPE"/>. It decides the title, and how long the mail stays.</param>
    public P_MailData Mail(string type, params P_RewardData[] rewards)
    {
        Push(RenewalType.RenewalMailList, value: true);
        return MailTo(Account, type, rewards);
    }

    /// <summary>Sends a mail to any player.</summary>
    /// <inheritdoc cref="Mail"/>
    public P_MailData MailTo(Account to, string type, params P_RewardData[] rewards)
    {
        int days = Tables.dataMailType.dic.TryGetValue(type, out var row) ? row.RemoveTime : UsualDays;
        var mail = new P_MailData
        {
            MailID = to.NewID(),
            MailType = type,
            Date = Now,
            ExpireDate = days > 0 ? Now.AddDays(days) : DateTime.MaxValue,
            RewardList = [.. rewards],
        };
        to.Mails.Insert(0, mail);
        if (to != Account)
        {
            to.HasNewMail = true;
            Keep(to);
        }
        return mail;
    }
}
