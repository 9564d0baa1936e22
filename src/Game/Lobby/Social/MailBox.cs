namespace Vimra.Game;

/// <summary>The order of the letters in a tab.</summary>
public enum MailOrder
{
    Newest,

    /// <summary>The letters that expire last come first.</summary>
    Expiring,
    Oldest,
}

/// <summary>The rules of the mail box: which letters a tab has, in what order, and what can be done with them.</summary>
public static class MailBox
{
    /// <summary>The id of the letter that offers a reward for an advert.</summary>
    public const string AdvertID = "-1";

    /// <summary>The number of the first tab in its table. It has the letters with gifts.</summary>
    public const int FirstTab = 1;

    /// <summary>Whether a letter offers a reward for an advert. The game adds it by itself, if there are adverts.</summary>
    public static bool IsAdvert(P_MailData mail) => mail.MailType == nameof(MAIL_TYPE_DATA_LIST.MAIL_TYPE.ADMail);

    /// <summary>The letters of a tab, except kinds that the tables don't have.</summary>
    /// <param name="tab">The tab's number in its table.</param>
    public static List<P_MailData> Of(int tab, MailOrder order)
    {
        var letters = NetworkManager.ins.MailList.FindAll(it => IsIn(it, tab));
        letters.Sort((a, b) => Compare(a, b, order));
        if (tab == FirstTab && Advert() is { } advert)
            letters.Insert(0, advert);
        return letters;
    }

    public static P_MailData? Find(string id) =>
        id == AdvertID ? Advert() : NetworkManager.ins.MailList.Find(it => it.MailID == id);

    /// <summary>The rewards of a letter. Servers may also send empty entries.</summary>
    public static List<P_RewardData> RewardsOf(P_MailData mail) =>
        mail.RewardList.FindAll(static it => it.Type != RewardType.None);

    /// <summary>Whether a letter has rewards to collect, or hasn't been read.</summary>
    public static bool IsPending(P_MailData mail) => RewardsOf(mail).Count > 0 ? !mail.Rewarded : !mail.Read;

    public static bool HasNews(int tab) => NetworkManager.ins.MailList.Exists(it => IsIn(it, tab) && IsPending(it));

    /// <summary>Whether "Collect all" includes a letter. Ships, packages and cases are opened one by one.</summary>
    public static bool IsCollectable(P_MailData mail) => !IsAdvert(mail) && IsPending(mail) && !IsOpenedAlone(mail);

    /// <summary>Whether the first reward of a letter is a ship, a package or a case. The others don't matter.</summary>
    public static bool IsOpenedAlone(P_MailData mail) => RewardsOf(mail) is [var first, ..] && IsOpenedAlone(first);

    /// <summary>Whether a letter's rewards have been collected, or it has none and has been read.</summary>
    public static bool IsDone(P_MailData mail) => !IsAdvert(mail) && !IsPending(mail);

    /// <summary>
    /// Collects the rewards of a letter. If the account has no room for them, the player is told instead. For the letter of the
    /// advert this shows the advert.
    /// </summary>
    public static void Collect(P_MailData mail)
    {
        var wayBack = LobbyManager.ins.Find<UIPost>()?.Here;
        if (IsAdvert(mail))
        {
            if (!PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.Mail_AD))
                Utility.ShowUnLockContentsTootip(UNLOCK_CONTENTS.Mail_AD);
            else if (UILobbyMaxValue.CheckInven(UILobbyCharge.MoveInventory, wayBack))
                AdvertMgr.Instance.ShowRewardedAd();
        }
        else if (RewardsOf(mail).TrueForAll(static it => UILobbyMaxValue.CheckMaxReward(it.Type)))
        {
            NetworkManager.ins.beforWindowInvenMove = wayBack;
            NetworkManager.ins.SendPostReward(mail.MailID);
        }
    }

    /// <summary>
    /// The rewards as the popup of a letter lists them: what is in a package, or else ships with their paints and then the others.
    /// </summary>
    public static IReadOnlyList<P_RewardData> ContentsOf(P_MailData mail)
    {
        var rewards = RewardsOf(mail);
        return rewards is [{ Type: RewardType.Item } box] && InPackage(Utility.ToId(box.RecordID)) is { } contents
            ? contents
            : UIRewardPopup.RewardListSort(rewards);
    }

    /// <summary>Whether a letter expires. Those that don't have the latest possible date, or none.</summary>
    public static bool Expires(P_MailData mail) =>
        !IsAdvert(mail) && mail.ExpireDate != default && mail.ExpireDate.Year < DateTime.MaxValue.Year;

    /// <summary>The number of adverts that bring an item on a day.</summary>
    public static int AdvertsPerDay => PLAY_DATA.ins.dataSystem.GetInt("AdsMailGet", 0);

    /// <summary>The id of the item that an advert brings. For some days the server may offer another one.</summary>
    public static int AdvertItem()
    {
        var hub = NetworkManager.ins;
        var now = hub.GetCurrentTime();
        return hub.adsData is { } special && special.BeginDate <= now && now < special.EndDate
            ? special.ItemRecordID
            : PLAY_DATA.ins.dataSystem.GetInt("AdsMailReward", 0);
    }

    /// <summary>Whether the server has sent a letter of a kind that belongs to a tab.</summary>
    static bool IsIn(P_MailData mail, int tab) =>
        !IsAdvert(mail) && PLAY_DATA.ins.dataMailType.dic.GetValueOrDefault(mail.MailType)?.MailTabId == tab;

    static bool IsOpenedAlone(P_RewardData reward) =>
        reward.Type is RewardType.Ship or RewardType.RewardPackData
        || PLAY_DATA.ins.dataItem.dic.TryGetValue(Utility.ToId(reward.RecordID), out var item)
            && reward.Type == RewardType.Item
            && (
                ITEM_DATA_LIST.IsRandomBox(item.MainType, item.SubType)
                || ITEM_DATA_LIST.IsPackgeBox(item.MainType, item.SubType)
            );

    /// <summary>Letters that haven't been read or emptied come first.</summary>
    static int Compare(P_MailData a, P_MailData b, MailOrder order)
    {
        int found = a.Read.CompareTo(b.Read);
        if (found == 0)
            found = a.Rewarded.CompareTo(b.Rewarded);
        if (found == 0 && order == MailOrder.Expiring)
            found = EndOf(b).CompareTo(EndOf(a));
        if (found == 0)
            found = (a.Date, IdOf(a)).CompareTo((b.Date, IdOf(b))) * (order == MailOrder.Newest ? -1 : 1);
        return found;
    }

    static long IdOf(P_MailData mail) => long.TryParse(mail.MailID, out long id) ? id : 0;

    static DateTime EndOf(P_MailData mail) => Expires(mail) ? mail.ExpireDate : DateTime.MaxValue;

    static P_MailData? Advert()
    {
        var data = PLAY_DATA.ins;
        if (LobbyManager.ins is not { } lobby || AdvertsPerDay < 1)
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

    static List<P_RewardData> AdvertRewards()
    {
        int id = AdvertItem();
        return PLAY_DATA.ins.dataItem.dic.ContainsKey(id)
            ? InPackage(id) ?? [P_RewardData.Of(RewardType.Item, id, 0)]
            : [];
    }

    /// <summary>The contents of a package; null for other items.</summary>
    static List<P_RewardData>? InPackage(int id)
    {
        var data = PLAY_DATA.ins;
        return
            data.dataItem.dic.TryGetValue(id, out var item)
            && ITEM_DATA_LIST.IsPackgeBox(item.MainType, item.SubType)
            && data.dataReward.dicPackGroup.TryGetValue(item.Value, out var package)
            ? [.. package.Select(static it => P_RewardData.Of(it.RewardType, it.RecordId, it.Stack))]
            : null;
    }
}
