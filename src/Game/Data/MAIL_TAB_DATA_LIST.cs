namespace Vimra.Game;

/// <summary>A tab of the mail box.</summary>
public sealed class MAIL_TAB_DATA
{
    public enum MAIL_TYPE
    {
        None,
        Friend_Point,
        Max,
    }

    [Column("TabID")]
    public int Id;

    [Column("MailType")]
    public MAIL_TYPE Type;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strMailTab"/>.</summary>
    [Column("StringID")]
    public int StringId;
}

/// <summary>The tabs of the mail box.</summary>
public sealed class MAIL_TAB_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, MAIL_TAB_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("MailTabData", (MAIL_TAB_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(44)]
    public MAIL_TAB_DATA_LIST dataMailTab = new();
}
