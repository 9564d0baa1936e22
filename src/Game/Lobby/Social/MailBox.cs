namespace Vimra.Game;

/// <summary>How the letters of a tab are ordered.</summary>
public enum MailOrder
{
    Newest,

    /// <summary>Those that stay longest come first.</summary>
    Expiring,
    Oldest,
}

/// <summary>The rules of the mail box: which letters lie in which tab, in what order, and what can be done with them.</summary>
public static class MailBox
{
    public const string AdvertID = "-1";

    /// <summary>Offers a reward for an advert. The game puts it there by itself, where there are adverts.</summary>
    public static bool IsAdvert(P_MailData mail) => mail.MailType == nameof(MAIL_TYPE_DATA_LIST.MAIL_TYPE.ADMail);

    /// <summary>The letters of a tab. Kinds that the tables don't know lie in none.</summary>
    /// <param name="tab">The tab's number in its table.</param>
    public static List<P_MailData> Of(int tab, MailOrder order)
    {
        var letters = NetworkManager.ins.MailList.FindAll(it => TabOf(it) == tab && !IsAdvert(it));
        letters.Sort((a, b) => Compare(a, b, order));
        if (tab == FirstTab && Advert() is { } advert)
            letters.Insert(0, advert);
        return letters;
    }

    public static P_MailData? Find(string id) =>
        id == AdvertID ? Advert() : NetworkManager.ins.MailList.Find(it => it.MailID == id);

    /// <summary>What is in it. Servers write empty places too.</summary>
    public static List<P_RewardData> RewardsOf(P_MailData mail) =>
        mail.RewardList.FindAll(static it => it.Type != RewardType.None);

    /// <summary>There is something to read or to take.</summary>
    public static bool IsPending(P_MailData mail) => RewardsOf(mail).Count > 0 ? !mail.Rewarded : !mail.Read;

    public static bool HasNews(int tab) =>
        NetworkManager.ins.MailList.Exists(it => TabOf(it) == tab && !IsAdvert(it) && IsPending(it));

    /// <summary>"Collect all" takes it too. Ships, packages and cases are opened one by one.</summary>
    public static bool IsCollectable(P_MailData mail) => !IsAdvert(mail) && IsPending(mail) && !IsOpenedAlone(mail);

    /// <summary>It holds a ship, a package or a case.</summary>
    public static bool IsOpenedAlone(P_MailData mail) => RewardsOf(mail) is [var first, ..] && IsOpenedAlone(first);

    /// <summary>It has been read and emptied.</summary>
    public static bool IsDone(P_MailData mail) => !IsAdvert(mail) && !IsPending(mail);

    /// <summary>Whether the account has room for what is in it; the player is told of what is too much.</summary>
    public static bool HasRoomFor(P_MailData mail) =>
        RewardsOf(mail).TrueForAll(static it => UILobbyMaxValue.CheckMaxReward(it.Type));

    /// <summary>Letters without an end have the last date there is, or none.</summary>
    public static bool Expires(P_MailData mail) =>
        !IsAdvert(mail) && mail.ExpireDate != default && mail.ExpireDate.Year < DateTime.MaxValue.Year;

    const int FirstTab = 1;

    static int TabOf(P_MailData mail) =>
        PLAY_DATA.ins.dataMailType.dic.GetValueOrDefault(mail.MailType)?.MailTabId ?? 0;

    static bool IsOpenedAlone(P_RewardData reward) =>
        reward.Type is RewardType.Ship or RewardType.RewardPackData
        || PLAY_DATA.ins.dataItem.dic.TryGetValue(Utility.ToId(reward.RecordID), out var item)
            && reward.Type == RewardType.Item
            && (
                ITEM_DATA_LIST.IsRandomBox(item.MainType, item.SubType)
                || ITEM_DATA_LIST.IsPackgeBox(item.MainType, item.SubType)
            );

    /// <summary>What waits comes before what is done.</summary>
    static int Compare(P_MailData a, P_MailData b, MailOrder order)
    {
        int found = a.Read.CompareTo(b.Read);
        if (found == 0)
            found = a.Rewarded.CompareTo(b.Rewarded);
        if (found == 0 && order == MailOrder.Expiring)
            found = EndOf(b).CompareTo(EndOf(a));
        if (found == 0)
            found = order == MailOrder.Newest ? IdOf(b).CompareTo(IdOf(a)) : IdOf(a).CompareTo(IdOf(b));
        return found;
    }

    static long IdOf(P_MailData mail) => long.TryParse(mail.MailID, out long id) ? id : 0;

    static DateTime EndOf(P_MailData mail) => Expires(mail) ? mail.ExpireDate : DateTime.MaxValue;

    static P_MailData? Advert()
    {
        var data = PLAY_DATA.ins;
        if (LobbyManager.ins is not { } lobby || data.dataSystem.GetValue("AdsMailGet", 0) < 1)
            return null;
        if (!data.ContentsOpen(UNLOCK_CONTENTS.Mail_AD) && !data.ContentsView(UNLOCK_CONTENTS.Mail_AD))
            return null;
        return new P_MailData
        {
            MailID = AdvertID,
            MailType = nameof(MAIL_TYPE_DATA_LIST.MAIL_TYPE.ADMail),
            Read = true,
            Rewarded = lobby.GetAdsPostState() != AdsPostState.StateShow,
            RewardList = AdvertRewards(),
        };
    }

    /// <summary>The item that an advert brings. For some days the server may offer something else.</summary>
    public static int AdvertItem()
    {
        var hub = NetworkManager.ins;
        var now = hub.GetCurrentTime();
        return hub.adsData is { } special && special.BeginDate <= now && now < special.EndDate
            ? special.ItemRecordID
            : (int)PLAY_DATA.ins.dataSystem.GetValue("AdsMailReward", 0);
    }

    static List<P_RewardData> AdvertRewards()
    {
        var (data, id) = (PLAY_DATA.ins, AdvertItem());
        if (!data.dataItem.dic.TryGetValue(id, out var item))
            return [];
        return
            ITEM_DATA_LIST.IsPackgeBox(item.MainType, item.SubType)
            && data.dataReward.dicPackGroup.TryGetValue(item.Value, out var package)
            ? [.. package.Select(static it => P_RewardData.Of(it.RewardType, it.RecordId, it.Stack))]
            : [P_RewardData.Of(RewardType.Item, id, 0)];
    }
}
