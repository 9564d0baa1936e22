namespace Vimra.Game;

/// <summary>A task that clears a stage or a wave.</summary>
public class STAGE_CLEAR_MISSION_DATA
{
    public int Id;

    /// <summary>The enemies that count; "0" for all.</summary>
    public string Value = "";

    /// <summary>The number of enemies, or of seconds.</summary>
    public int Count;
    public string Icon = "";
    public STAGE_CLEAR_MISSION_DATA_LIST.ClearType Type;

    /// <summary>The enemies that count, one by one; null for all.</summary>
    public string[]? Enemies => field ??= Value == "0" ? null : Value.Split('_');
}

/// <summary>All tasks that clear a stage or a wave, by id.</summary>
public class STAGE_CLEAR_MISSION_DATA_LIST : DataClassParent
{
    public enum ClearType
    {
        NONE,
        DESTROY_ENEMY,
        GOAL_DISTANCE,
        EVADE_PROJECTILE,
        DESTROY_AND_EVADE,
    }

    /// <summary>The ways in which an enemy can count.</summary>
    public enum ClearTypeCheck
    {
        NONE,
        ENEMY_EVADE,
        ENEMY_DESTROY_AND_EVADE,
    }

    public OrderedDictionary<int, STAGE_CLEAR_MISSION_DATA> m_Dic = [];

    protected override void Load() =>
        m_Dic = TableReader.Read("StageClearMissionData", (STAGE_CLEAR_MISSION_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(118, InFirstRun = true)]
    public STAGE_CLEAR_MISSION_DATA_LIST dataStageClearMissionData = new();
}
