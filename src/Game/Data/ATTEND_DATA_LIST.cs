namespace Vimra.Game;

/// <summary>A calendar with a gift for each day on which the player comes by.</summary>
public sealed class ATTEND_DATA
{
    public int Id;

    /// <summary>The gifts, a key of <see cref="PLAY_DATA.dataAttendReward"/>.</summary>
    public int RewardId;
    public ATTEND_DATA_LIST.AttendCode AttendCode;

    /// <summary>The condition under which a player gets the calendar.</summary>
    public UNLOCK_CONTENS_CODE UnlockCode;
    public int UnlockValue;

    /// <summary>Whether the time left until the calendar ends is shown: 0 hides it.</summary>
    public int ResetTime;

    /// <summary>Not read by the game.</summary>
    public int IsAttendReward;

    /// <summary>The calendar with the highest number is shown first.</summary>
    public int Order;

    // The column is spelled with a small L.
    [Column("Main_lmage")]
    public string ImageMain = "";

    [Column("Image_KR")]
    public string ImageKR = "";

    [Column("Image_US")]
    public string ImageUS = "";

    [Column("Image_JP")]
    public string ImageJP = "";

    /// <summary>The kind of mail that brings the gifts, a name of <see cref="MAIL_TYPE_DATA_LIST.MAIL_TYPE"/>.</summary>
    public string MailType = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strAttend"/>.</summary>
    public int StringId;

    public string GetImageName() => PictureNames.Choose(ImageKR, ImageUS, ImageJP);
}

/// <summary>The calendars of gifts.</summary>
public sealed class ATTEND_DATA_LIST : DataClassParent
{
    public enum AttendCode
    {
        None,
        MonthlyAttend,
        NewUser,
        ReturnUser,
        EventAttend,
        max,
    }

    public OrderedDictionary<int, ATTEND_DATA> m_Dic = [];

    protected override void Load() => m_Dic = TableReader.Read("AttendData", (ATTEND_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(106)]
    public ATTEND_DATA_LIST dataAttend = new();
}
