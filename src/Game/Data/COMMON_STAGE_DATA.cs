namespace Vimra.Game;

/// <summary>The values of a stage that the battle needs, whatever the mode.</summary>
public class COMMON_STAGE_DATA
{
    /// <summary>The kinds of battles. Other numbers are flown like a normal stage.</summary>
    public enum StageMode
    {
        NormalStage,

        /// <summary>Something has to be defended.</summary>
        DefenceStage,

        /// <summary>A flight along a road, on which the place starts the waves.</summary>
        FrontMove,

        /// <summary>A flight past a boss, along a path.</summary>
        BossStage = 10,
    }

    public StageMode Mode;
    public int Id;

    /// <summary>The file of its waves, with ".csv".</summary>
    public string WaveTable = "";

    /// <summary>Ids of its missions, joined by '_'.</summary>
    public string StageMissionID = "";

    public string[] MissionIds => StageMissionID.Split('_', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The seconds in which the stage has to be won.</summary>
    public int TimeLimit;

    /// <summary>The place, a row of <see cref="PLAY_DATA.dataMap"/>.</summary>
    public int MapId;

    /// <summary>The texts, a row of the mode's own table of texts.</summary>
    public int StringId;

    /// <summary>In a defence, the hit points of the defended object.</summary>
    public int Mode_Value;

    /// <summary>The beginning of the names of the icons for the mode's gauge. "_01" is the icon itself, "_02" its glow.</summary>
    public string Mode_IconSub = "";

    /// <summary>
    /// The scenes after victory and defeat, a row of <see cref="PLAY_DATA.dataEndingCut"/>; 0 for the usual ones.
    /// </summary>
    public int EndingSceneID;

    /// <summary>The steps of the combo, a row of <see cref="PLAY_DATA.dataCombo"/>.</summary>
    public int ComboID;

    /// <summary>The usual score, by which the steps of the combo are measured.</summary>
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
    /// <summary>The group of the stage in the table of groups of its mode.</summary>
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

    /// <summary>The music after a victory, a row of <see cref="PLAY_DATA.dataSound"/>.</summary>
    public int VictorySoundID;

    /// <summary>The music after a defeat, a row of <see cref="PLAY_DATA.dataSound"/>.</summary>
    [Column("DefeatSoundID|DefeatScoundID")]
    public int DefeatSoundID;
}
