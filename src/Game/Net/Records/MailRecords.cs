namespace Vimra.Game;

/// <summary>One mail.</summary>
public sealed class P_MailData
{
    /// <summary>The mail id made by the server.</summary>
    public string MailID = "";
    public string MailType = "";
    public string Code = "";
    public string Title = "";
    public string Message = "";
    public string Sender = "";
    public DateTime Date;
    public DateTime ExpireDate;
    public bool Read;

    /// <summary>Whether the mail's rewards were taken.</summary>
    public bool Rewarded;
    public List<P_RewardData> RewardList = [];

    /// <summary>A number, or a record such as <see cref="P_MailExtraSubscribe"/>, depending on <see cref="MailType"/>.</summary>
    public string Extra = "";

    /// <summary>The extra data of a membership's mail.</summary>
    public sealed class P_MailExtraSubscribe
    {
        /// <summary>The shop record id of the membership.</summary>
        public string RecordID = "";

        /// <summary>The day of the membership that the mail rewards.</summary>
        public int Day;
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

    /// <summary>The sort key, ascending.</summary>
    public int Order;

    /// <summary>The lowest application version that the notice is for.</summary>
    public float MinVersion = float.MinValue;

    /// <summary>The highest application version.</summary>
    public float MaxVersion = float.MaxValue;

    /// <summary>The platform that the notice is for; Max for all.</summary>
    public PlatformType Platform = PlatformType.Max;

    /// <summary>The texts, by language code (the account's <see cref="P_UserData.OptionLanguageCode"/>).</summary>
    public OrderedDictionary<string, LanguageData> LanguageList = [];

    /// <summary>The shortcut row opened from the notice; empty for none.</summary>
    public string RaderID = "";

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
    /// <summary>The sort key.</summary>
    public int Order;

    /// <summary>The start of the display window.</summary>
    public DateTime BeginDate;

    /// <summary>The end of the display window.</summary>
    public DateTime EndDate;

    /// <summary>The lowest application version.</summary>
    public float MinVersion = float.MinValue;

    /// <summary>The highest application version.</summary>
    public float MaxVersion = float.MaxValue;
    public PlatformType Platform = PlatformType.Max;

    /// <summary>The shortcut row opened from the banner.</summary>
    public string RaderID = "";

    /// <summary>The kind of target that the banner points at.</summary>
    public EventShortcutType Type;

    /// <summary>The target's id.</summary>
    public string Value = "";

    /// <summary>The pictures, by language code.</summary>
    public OrderedDictionary<string, LanguageData> LangData = [];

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

    /// <summary>The start of the display window.</summary>
    public DateTime BeginDate;

    /// <summary>The end of the display window.</summary>
    public DateTime EndDate;

    /// <summary>The sort key.</summary>
    public int Order;
    public PlatformType Platform = PlatformType.Max;

    /// <summary>The text of the message, by language code.</summary>
    public OrderedDictionary<string, string> LanguageList = [];

    /// <summary>Whether the message passes through the main menu; others open above the screen.</summary>
    public bool Floating;
}

/// <summary>The rewarded-advert offer.</summary>
public sealed class P_AdsRewardData : P_EventBase
{
    /// <summary>The record id of the item that an advert brings.</summary>
    public int ItemRecordID;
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
    /// <summary>The mail box tab to clear.</summary>
    public int TabID;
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
    /// <summary>The mail box tab whose rewards are all taken.</summary>
    public int TabID;
}

public sealed class S2C_RewardAllMail
{
    public List<P_MailData> MailList = [];
    public List<P_RewardedData> RewardedList = [];

    /// <summary>Whether some rewards stayed in the box because a currency is at its cap.</summary>
    public bool CoinMax;

    /// <summary>Whether some boost cards stayed in the box because the card storage is full.</summary>
    public bool BoostCardMax;
}

public sealed class C2S_AdsReward;

public sealed class S2C_AdsReward
{
    public DateTime AdsDate;

    /// <summary>The number of adverts rewarded today.</summary>
    public int DailyAdsCount;
    public List<P_RewardedData> RewardedList = [];
}
