namespace Vimra.Game;

/// <summary>The special effect of a skill, with up to seven values.</summary>
public class SKILLFUNCTION_DATA
{
    /// <summary>The seconds that a skill's level adds, by the values of the ship. The battle sets this function.</summary>
    public static Func<AIR_DATA, int, float> AddedTime { get; set; } = (_, _) => 0;

    public int Id;

    /// <summary>The effect.</summary>
    [Column("Function")]
    public SKILLFUNCTION_DATA_LIST.FUNCTION Func;

    /// <summary>Whether each of the ship's three weapons goes on firing while the skill runs.</summary>
    [NotZero, Column("is_NormalSkill", Slot = 1), Column("is_Skill1", Slot = 2), Column("is_Skill2", Slot = 3)]
    public bool[] is_Skill = new bool[3];

    /// <summary>The seconds that the effect lasts.</summary>
    [Scale(0.001)]
    public float Time;

    /// <summary>The values; <see cref="Types"/> tells what each is for.</summary>
    [Column("Value"), Scale(1)]
    public int[] Values = [];

    /// <summary>The meaning of each value.</summary>
    [Column("Type")]
    public SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE[] Types = [];

    /// <summary>The factor for the reach of the skill in the view from above.</summary>
    [Scale(0.001)]
    public float DistanceRatio;

    /// <summary>The factor for the radius of the skill in the view from above.</summary>
    [Scale(0.001)]
    public float AreaRatio;

    /// <summary>Whether shots of the player fly level, at whatever height their target is.</summary>
    [NotZero]
    public bool TargetIgnoreYaxis;

    /// <summary>The seconds that the effect lasts when the last ship of a squad may use it once more; -1 if it can't.</summary>
    [Scale(0.001, KeepsMinusOne = true)]
    public float LastSPTime;

    /// <summary>The first value of this kind, as the table has it; 0 if there is none.</summary>
    public int GetValue(SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE type) =>
        Array.IndexOf(Types, type) is var at and >= 0 ? Values[at] : 0;

    /// <summary>The seconds that the skill of a ship lasts.</summary>
    public float GetTime(AIR_DATA? air, int skill) => Time + (air is null ? 0 : AddedTime(air, skill));

    public float GetLastSPTime(AIR_DATA? air, int skill) =>
        LastSPTime == -1 || air is null ? LastSPTime : LastSPTime + AddedTime(air, skill);
}

/// <summary>The special effects of all skills, by id.</summary>
public partial class SKILLFUNCTION_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SKILLFUNCTION_DATA> dic = [];

    protected override void Load()
    {
        dic = TableReader.Read("SkillFunctionData", (SKILLFUNCTION_DATA row) => row.Id);
        foreach (var function in dic.Values)
            Array.Resize(ref function.Values, function.Types.Length);
    }
}

public partial class PLAY_DATA
{
    [Table(6, InFirstRun = true)]
    public SKILLFUNCTION_DATA_LIST dataSkillFnc = new();
}
