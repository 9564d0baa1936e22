namespace Vimra.Game;

/// <summary>The values of a stage that the battle needs, whatever the mode.</summary>
public class COMMON_STAGE_DATA
{
    public enum StageMode
    {
        NormalStage,
        DefenceStage,
        FrontMove,
        BossStage = 10,
    }

    public StageMode Mode;
    public int Id;

    /// <summary>The file of its waves, with ".csv".</summary>
    public string WaveTable = "";

    /// <summary>Ids of its missions, joined by '_'.</summary>
    public string StageMissionID = "";

    public string[] MissionIds => StageMissionID.Split('_', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Seconds.</summary>
    public int TimeLimit;
    public int MapId;
    public int StringId;

    /// <summary>In a defence, the hit points of the defended object.</summary>
    public int Mode_Value;
    public string Mode_IconSub = "";
    public int EndingSceneID;
    public int ComboID;
    public int StandardScore;

    /// <summary>Reads a table of stages, and adds the ending to the names of their wave files.</summary>
    internal static OrderedDictionary<int, T> Read<T>(string name)
        where T : COMMON_STAGE_DATA, new()
    {
        var stages = TableReader.Read(name, (T stage) => stage.Id);
        foreach (var stage in stages.Values)
            stage.WaveTable += ".csv";
        return stages;
    }
}

/// <summary>A stage that can be chosen, unlocked and rewarded.</summary>
public class STAGE_DATA_BASE : COMMON_STAGE_DATA
{
    [Column("StageGroupID|StageGroup|GroupID|GroupId")]
    public int StageGroupID;

    /// <summary>The stage whose clear opens this one; 0 for none.</summary>
    [Column("UnlockStage|UnlockStageId")]
    public int UnlockStage;

    /// <summary>
    /// Reward groups, joined by '_'. Where a stage has other rewards for its first clear, these are for the later ones.
    /// </summary>
    public string RewardGroupId = "";

    /// <summary>The power of a squad for which the stage is a fair fight.</summary>
    [Column("RecommendAP")]
    public float RecommentAP;
    public int VictorySoundID;

    [Column("DefeatSoundID|DefeatScoundID")]
    public int DefeatSoundID;
}
