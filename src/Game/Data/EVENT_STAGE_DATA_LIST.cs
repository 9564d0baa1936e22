namespace Vimra.Game;

/// <summary>A stage of an event.</summary>
public sealed class EVENT_STAGE_DATA : STAGE_DATA_BASE
{
    public int EventStageGroupID;

    /// <summary>The tier of the stage within the group.</summary>
    public int LevelType;

    /// <summary>Entries a day.</summary>
    public int EnterCount;

    /// <summary>The charge that buys further entries, a row of <see cref="PLAY_DATA.dataCharge"/>.</summary>
    public int ChargeID;

    /// <summary>The event tickets that an entry takes.</summary>
    public int NeedEventTicket;

    /// <summary>The number of the stage within the tier, from 1.</summary>
    public int PreviousStage;
    public int Reward_Account_Exp;

    /// <summary>The points of the event that a clear gives.</summary>
    public int EventPoint;

    /// <summary>The experience that a clear gives to the player's guild.</summary>
    public int GuildExp;

    /// <summary>The points that a clear adds to the player's contribution to the guild.</summary>
    public int ContributionExp;

    /// <summary>The place behind the stage's page, a file in the folder of the lobby's places.</summary>
    public string BGImage = "";
    public string BGIcon = "";

    /// <summary>Not read by the game.</summary>
    [Column("LogEventKey_ener|LogEventKey_enter")]
    public string LogEventKey_enter = "";

    /// <summary>Not read by the game.</summary>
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
