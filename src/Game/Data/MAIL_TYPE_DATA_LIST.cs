namespace Vimra.Game;

/// <summary>A kind of mail, with its name and its tab.</summary>
public sealed class MAIL_TYPE_DATA
{
    [Column("MailType")]
    public MAIL_TYPE_DATA_LIST.MAIL_TYPE Type;

    /// <summary>The days after which the mail goes; 0 for mails that stay, such as bought goods.</summary>
    public int RemoveTime;

    /// <summary>The tab that lists these mails, a row of <see cref="PLAY_DATA.dataMailTab"/>.</summary>
    public int MailTabId;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strMailType"/>.</summary>
    public int StringId;
}

/// <summary>The kinds of mail.</summary>
public sealed class MAIL_TYPE_DATA_LIST : DataClassParent
{
    public enum MAIL_TYPE
    {
        None,
        GM_MSG,
        Attend_Event,
        Attend_Monthly,
        Attend_NewUser,
        Attend_ReturnUser,
        Friend_Point,
        Shop_Package,
        Shop_Subscribe,
        Challenge_LeagueUp,
        Challenge_LeagueGroup,
        Challenge_Rank,
        BoostCard,
        Guild_RequestItem,
        Guild_Point,
        Guild_ShareCredit,
        Friend_Invite,
        Friend_InviteReceive,
        Web_Coupon,
        ADMail,
        Event_Reservation,
        FirstCash,
        InvenMax,
        MemberShip_Quest,
        PlanetSupport_TotalReward,
        PlanetSupport_InitializeReward,
        Max,
    }

    /// <summary>The kinds by the names that the server uses.</summary>
    public OrderedDictionary<string, MAIL_TYPE_DATA> dic = [];

    protected override void Load() =>
        dic = TableReader.Read("MailTypeData", (MAIL_TYPE_DATA row) => row.Type.ToString());
}

public partial class PLAY_DATA
{
    [Table(45)]
    public MAIL_TYPE_DATA_LIST dataMailType = new();
}
