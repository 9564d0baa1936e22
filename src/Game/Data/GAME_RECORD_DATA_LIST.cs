namespace Vimra.Game;

/// <summary>A line of the player's record page.</summary>
public sealed class GAME_RECORD_DATA
{
    public int Id;

    /// <summary>The value that the line shows.</summary>
    public GAME_RECORD_DATA_LIST.RECORD_CODE RecordCode;

    /// <summary>Rows with the same number share a line, with a value for each side; 0 for a line of the whole account.</summary>
    public int RecordGroup;

    [Column("Side_Type")]
    public SideType RecordSideType;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strGameRecord"/>.</summary>
    public int StringId;
}

/// <summary>The lines of the player's record page.</summary>
public sealed class GAME_RECORD_DATA_LIST : DataClassParent
{
    public enum RECORD_CODE
    {
        None,
        LightStageClearCount,
        DarkStageClearCount,
        LightStageMissionCount,
        DarkStageMissionCount,
        LightShipCount,
        DarkShipCount,
        LightDecalCount,
        DarkDecalCount,
        LightChallenge_Ranking,
        LightChallenge_Point,
        LightChallenge_League,
        DarkChallenge_Ranking,
        DarkChallenge_Point,
        DarkChallenge_League,
        AchievementLv,
        ScoutCount,
        DestroyShipCount,
        IngamePlayTime,
        ConsumePT,
        ConsumeCash,
        ConsumeMoney,
        BoostCardCount,
        Max,
    }

    public OrderedDictionary<int, GAME_RECORD_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("GameRecordData", (GAME_RECORD_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(38)]
    public GAME_RECORD_DATA_LIST dataGameRecord = new();
}
