namespace Vimra.Game;

/// <summary>A stage of an event.</summary>
public sealed class EVENT_STAGE_DATA : STAGE_DATA_BASE
{
    public int EventStageGroupID;

    /// <summary>The tier of the stage within the group.</summary>
    public int LevelType;
    public int EnterCount;
    public int ChargeID;
    public int NeedEventTicket;

    /// <summary>The number of the stage within the tier, from 1.</summary>
    public int PreviousStage;
    public int Reward_Account_Exp;
    public int EventPoint;
    public int GuildExp;
    public int ContributionExp;
    public string BGImage = "";
    public string BGIcon = "";

    [Column("LogEventKey_ener|LogEventKey_enter")]
    public string LogEventKey_enter = "";
    public string LogEventKey_clear = "";
}

/// <summary>The stages of events.</summary>
public sealed class EVENT_STAGE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, EVENT_STAGE_DATA> dic = [];

    /// <summary>By group, then by tier.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, List<EVENT_STAGE_DATA>>> dicGroup = [];

    /// <summary>The highest tier of any group.</summary>
    public int levelType = 1;

    protected override void Load()
    {
        dic = COMMON_STAGE_DATA.Read<EVENT_STAGE_DATA>("EventStageData");
        dicGroup = [];
        foreach (var stage in dic.Values)
            dicGroup.GetOrAdd(stage.EventStageGroupID).GetOrAdd(stage.LevelType).Add(stage);
        levelType = dic.Values.Select(stage => stage.LevelType).Append(1).Max();
    }
}

public partial class PLAY_DATA
{
    [Table(84)]
    public EVENT_STAGE_DATA_LIST dataEventStage = new();
}
