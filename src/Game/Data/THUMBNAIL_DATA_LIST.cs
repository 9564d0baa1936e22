namespace Vimra.Game;

/// <summary>A portrait of the player.</summary>
public sealed class THUMBNAIL_DATA
{
    /// <summary>The ways to earn a portrait, with the row's <c>UnlockValue</c> and <c>UnlockCount</c>.</summary>
    public enum UNLOCK_CODE
    {
        /// <summary>All players have it.</summary>
        None,

        /// <summary>So many ships of a group; value 0 for ships of any group.</summary>
        ShipGetCount,

        /// <summary>So much power on a side; value 0 for any side.</summary>
        AccountAPUp,

        /// <summary>The stage of the campaign that the value names.</summary>
        StageClear,

        /// <summary>The epic stage that the value names.</summary>
        EpicStageClear,

        /// <summary>The league that the count names, on a side; value 0 for any side.</summary>
        Challenge_League,

        /// <summary>Comes only as a reward.</summary>
        Reward,
        Max,
    }

    public int Id;

    /// <summary>The picture.</summary>
    public string Resource = "";

    /// <summary>The way to earn the portrait.</summary>
    public UNLOCK_CODE UnlockCode;

    /// <summary>The ship, stage or side that the way asks for. <see cref="UNLOCK_CODE"/> tells more.</summary>
    public int UnlockValue;

    /// <summary>The number, power or league that the way asks for. <see cref="UNLOCK_CODE"/> tells more.</summary>
    public int UnlockCount;

    /// <summary>The stats that wearing it raises; <c>NONE</c> for nothing.</summary>
    public StatCode[] StatCode = new StatCode[3];

    /// <summary>By how much the portrait raises each stat, in hundredths of a percent.</summary>
    public int[] StatValue = new int[3];

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strThumbnail"/>.</summary>
    public int StringId;

    /// <summary>The fraction by which the portrait raises a stat.</summary>
    public float ShareOf(StatCode code) => StatColumns.SumOf(StatCode, StatValue, code) * 0.0001f;
}

/// <summary>The portraits.</summary>
public sealed class THUMBNAIL_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, THUMBNAIL_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("ThumbnailData", (THUMBNAIL_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(42)]
    public THUMBNAIL_DATA_LIST dataThumbnail = new();
}
