namespace Vimra.Game;

/// <summary>A buff that a leader gives to the squad, and the conditions for the ships that get it.</summary>
public class LEADER_BUFF_CONDITION_DATA
{
    public int Id;

    /// <summary>
    /// The kind of each condition. In battle, one that is met is enough; the lobby recommends only ships that meet all.
    /// </summary>
    [Column("Condition_Type")]
    public LEADER_BUFF_CONDITION_DATA_LIST.LEADER_BUFF_CONDITION[] Condition_Types =
        new LEADER_BUFF_CONDITION_DATA_LIST.LEADER_BUFF_CONDITION[3];

    /// <summary>The kind of ship, era or class that each condition asks for.</summary>
    [Column("Condition_Value")]
    public int[] Condition_Values = new int[3];

    /// <summary>The buff, a row of <see cref="PLAY_DATA.dataBuff"/>.</summary>
    public int SkillBuffID;

    /// <summary>The icon, a row of <see cref="PLAY_DATA.resShipSkillIcons"/>.</summary>
    [Column("Icon")]
    public int IconID;

    /// <summary>Whether the buff counts once for each ship of the leader's squad.</summary>
    [Column("WingManMultiple_is")]
    public bool IsWingManMultiple;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strLeaderBuffCondition"/>.</summary>
    public int StringID;
}

/// <summary>All leader buffs, by id.</summary>
public class LEADER_BUFF_CONDITION_DATA_LIST : DataClassParent
{
    public enum LEADER_BUFF_CONDITION
    {
        /// <summary>A place without a condition, which no ship meets.</summary>
        NotUsed = -1,

        /// <summary>Every ship.</summary>
        None,

        /// <summary>Ships with this <see cref="SHIP_DATA.ship_kind_group"/>.</summary>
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
