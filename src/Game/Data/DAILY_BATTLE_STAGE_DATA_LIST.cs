namespace Vimra.Game;

/// <summary>A daily battle of one era and level.</summary>
public sealed class DAILY_BATTLE_STAGE_DATA : STAGE_DATA_BASE
{
    /// <summary>The era whose ships fly here, one of <see cref="Eras"/>.</summary>
    [Column("Era_Type")]
    public int Era;

    /// <summary>From 1 for the easiest of the group.</summary>
    public int Level;

    /// <summary>The fuel that the stage takes.</summary>
    public int NeedPlayToken;

    [Column("Reward_Account_Exp")]
    public int RewardAccountExp;

    /// <summary>The experience that a clear gives to the player's guild.</summary>
    public int GuildExp;

    /// <summary>The points that a clear adds to the player's contribution to the guild.</summary>
    public int ContributionExp;
}

/// <summary>The daily battles.</summary>
public sealed class DAILY_BATTLE_STAGE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, DAILY_BATTLE_STAGE_DATA> dic = [];
    public OrderedDictionary<int, List<DAILY_BATTLE_STAGE_DATA>> dicGroup = [];

    /// <summary>By era, then by group.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, List<DAILY_BATTLE_STAGE_DATA>>> dicEraGroup = [];

    /// <summary>The stages that the clear of a stage opens.</summary>
    public OrderedDictionary<int, List<int>> dicUnlockStage = [];

    protected override void Load()
    {
        dic = COMMON_STAGE_DATA.Read<DAILY_BATTLE_STAGE_DATA>("DailyBattleStageData");
        dicGroup = dic.Values.InGroups(stage => stage.StageGroupID);
        dicEraGroup = [];
        foreach (var stage in dic.Values)
            dicEraGroup.GetOrAdd(stage.Era).GetOrAdd(stage.StageGroupID).Add(stage);
        dicUnlockStage = dic.Values.InGroups(stage => stage.UnlockStage, stage => stage.Id);
    }

    /// <summary>Whether the group can be flown on a day. The name says the opposite; false means locked.</summary>
    public static bool IsDayLock(DAILY_BATTLE_GROUP_DATA group, DateTime now) => group.IsOpenOn(now);

    /// <summary>The day of the week as the table counts it, from 0 for Monday.</summary>
    public static int DayOf(DateTime time) => ((int)time.DayOfWeek + 6) % 7;
}

public partial class PLAY_DATA
{
    [Table(81)]
    public DAILY_BATTLE_STAGE_DATA_LIST dataDailyBattleStage = new();
}
