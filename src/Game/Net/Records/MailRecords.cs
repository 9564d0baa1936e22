namespace Vimra.Game;

/// <summary>One mail.</summary>
public sealed class P_MailData
{
    public string MailID = ""; // mail id made by the server
    public string MailType = "";
    public string Code = "";
    public string Title = "";
    public string Message = "";
    public string Sender = "";
    public DateTime Date;
    public DateTime ExpireDate;
    public bool Read;
    public bool Rewarded; // its rewards taken
    public List<P_RewardData> RewardList = [];
    public string Extra = ""; // a number, or one of the records below, by MailType

    /// <summary>The extra data of a membership's mail.</summary>
    public sealed class P_MailExtraSubscribe
    {
        public string RecordID = ""; // shop record id of the membership
        public int Day; // its day that the mail rewards
    }

    /// <summary>The extra data of a mail about a new league tier.</summary>
    public sealed class P_MailExtraChallengeLeagueUP
    {
        public SideType Side;
        public int LeagueType;
    }

    /// <summary>The extra data of a mail about the place in the group at a season's end.</summary>
    public sealed class P_MailExtraChallengeGroup
    {
        public SideType Side;
        public int LeagueType;
        public int GroupNO;
        public int Ranking;
    }

    /// <summary>The extra data of a mail about the place in the whole season.</summary>
    public sealed class P_MailExtraChallengeSeason
    {
        public SideType Side;
        public int Ranking;
    }
}

/// <summary>One notice or event notice.</summary>
public sealed class P_NoticeData
{
    public string NoticeID = "";
    public DateTime BeginDate;
    public DateTime EndDate;
    public int Order; // sort key, ascending
    public float MinVersion = float.MinValue; // lowest application version the notice is for
    public float MaxVersion = float.MaxValue; // highest application version
    public PlatformType Platform = PlatformType.Max; // platform the notice is for, Max for all
    public OrderedDictionary<string, LanguageData> LanguageList = []; // texts by language code (the account's OptionLanguageCode)
    public string RaderID = ""; // shortcut row opened from the notice, empty for none

    public sealed class LanguageData
    {
        public string Title = "";
        public string Message = "";
        public string LinkURL = "";
        public string ImageURL = "";
        public string BigImageURL = "";
    }
}

/// <summary>One lobby banner.</summary>
public sealed class P_BannerData
{
    public int Order; // sort key
    public DateTime BeginDate; // start of the display window
    public DateTime EndDate; // end of the display window
    public float MinVersion = float.MinValue; // lowest application version
    public float MaxVersion = float.MaxValue; // highest application version
    public PlatformType Platform = PlatformType.Max;
    public string RaderID = ""; // shortcut row opened from the banner
    public EventShortcutType Type; // what the banner points at
    public string Value = ""; // target's id
    public OrderedDictionary<string, LanguageData> LangData = []; // pictures by language code

    public sealed class LanguageData
    {
        public string ImgURL = "";
        public string LinkURL = "";
    }
}

/// <summary>One system message of the chat.</summary>
public sealed class P_SystemMessageData
{
    public string GUID = "";
    public DateTime BeginDate; // start of the display window
    public DateTime EndDate; // end of the display window
    public int Order; // sort key
    public PlatformType Platform = PlatformType.Max;
    public OrderedDictionary<string, string> LanguageList = []; // message text by language code
    public bool Floating; // passes through the main menu; others open above the screen
}

/// <summary>The rewarded-advert offer.</summary>
public sealed class P_AdsRewardData : P_EventBase
{
    public int ItemRecordID; // item whose reward pack is given
}

public sealed class C2S_MailList;

public sealed class S2C_MailList
{
    public List<P_MailData> MailList = [];
}

public sealed class C2S_ReadMail
{
    public string MailID = "";
}

public sealed class S2C_ReadMail
{
    public string MailID = "";
    public List<P_MailData> MailList = [];
}

public sealed class C2S_DeleteMail
{
    public string MailID = "";
}

public sealed class S2C_DeleteMail
{
    public string MailID = "";
    public List<P_MailData> MailList = [];
}

public sealed class C2S_DeleteAllMail
{
    public int TabID; // mail box tab to clear
}

public sealed class S2C_DeleteAllMail
{
    public List<P_MailData> MailList = [];
}

public sealed class C2S_RewardMail
{
    public string MailID = "";
}

public sealed class S2C_RewardMail
{
    public string MailID = "";
    public List<P_MailData> MailList = [];
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_RewardAllMail
{
    public int TabID; // mail box tab whose rewards are all taken
}

public sealed class S2C_RewardAllMail
{
    public List<P_MailData> MailList = [];
    public List<P_RewardedData> RewardedList = [];
    public bool CoinMax; // some rewards stayed in the box because a currency is at its cap
    public bool BoostCardMax; // some boost cards stayed in the box because the card storage is full
}

public sealed class C2S_AdsReward;

public sealed class S2C_AdsReward
{
    public DateTime AdsDate;
    public int DailyAdsCount; // adverts rewarded today
    public List<P_RewardedData> RewardedList = [];
}
