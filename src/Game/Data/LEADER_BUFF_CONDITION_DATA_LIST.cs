namespace Vimra.Game;

/// <summary>A buff that a leader gives to the squad, and the conditions for the ships that get it.</summary>
public class LEADER_BUFF_CONDITION_DATA
{
    public int Id;

    [Column("Condition_Type")]
    public LEADER_BUFF_CONDITION_DATA_LIST.LEADER_BUFF_CONDITION[] Condition_Types =
        new LEADER_BUFF_CONDITION_DATA_LIST.LEADER_BUFF_CONDITION[3];

    [Column("Condition_Value")]
    public int[] Condition_Values = new int[3];

    public int SkillBuffID;

    [Column("Icon")]
    public int IconID;

    [Column("WingManMultiple_is")]
    public bool IsWingManMultiple;

    public int StringID;
}

/// <summary>All leader buffs, by id.</summary>
public class LEADER_BUFF_CONDITION_DATA_LIST : DataClassParent
{
    public enum LEADER_BUFF_CONDITION
    {
        NotUsed = -1,

        /// <summary>Every ship.</summary>
        None,
        Ship,
        Era,
        Class,
        Max,
    }

    public OrderedDictionary<int, LEADER_BUFF_CONDITION_DATA> dic = [];

    protected override void Load() =>
        dic = TableReader.Read("LeaderBuffConditionData", (LEADER_BUFF_CONDITION_DATA row) => row.Id);

    /// <summary>Puts the buff's value, as players read it, into a text.</summary>
    public string GetValueString(string strbase, BUFF_DATA buff) =>
        Utility.Fill(strbase, PLAY_DATA.ins.dataSkillUpgradeCode.Shown(buff.BuffCode, buff.Value1));

    /// <summary>The value of a leader's buff; 0 when it is of another kind.</summary>
    public float GetBuffValue(int leaderid, BUFF_DATA_LIST.BUFF_CODE code) =>
        dic.TryGetValue(leaderid, out var leader)
        && PLAY_DATA.ins.dataBuff.m_Dic.TryGetValue(leader.SkillBuffID, out var buff)
        && buff.BuffCode == code
            ? buff.Value1
            : 0;
}

public partial class PLAY_DATA
{
    [Table(54)]
    public LEADER_BUFF_CONDITION_DATA_LIST dataLeaderBuffCondition = new();
}
