namespace Vimra.Game;

/// <summary>The skill of an active boost card, with the event and the conditions that start it.</summary>
public class BOOSTCARD_CONDITION_DATA
{
    public int Id;

    /// <summary>Seconds between two uses, whatever the name of the field says.</summary>
    [Scale(0.001)]
    public float CoolTimeMS;

    /// <summary>The event that drives the skill.</summary>
    public BOOSTCARD_CONDITION_DATA_LIST.CODE_EVENT CallEventCode;

    /// <summary>The only <see cref="SKILL_DATA.bullet_type"/> of shots that counts, for events about shots and hits; 0 for all.</summary>
    public int CallEventType;

    /// <summary>The number of events that start the skill; for <c>B_Event_Time</c>, milliseconds.</summary>
    public int CallEventValue;

    /// <summary>The conditions that must hold besides.</summary>
    [Column("ConditionCode")]
    public BOOSTCARD_CONDITION_DATA_LIST.CODE_CON[] ConditionCodes = [];

    /// <summary>
    /// The value of each condition: millionths for a chance, percent for hull and shield, a number of uses for
    /// <c>B_ActivateCount</c>.
    /// </summary>
    [Column("ConditionValue")]
    public float[] ConditionValues = [];

    /// <summary>The stats that the card changes of <see cref="SkillId"/>.</summary>
    [Column("StatCode")]
    public SHIP_SKILL_LEVEL_DATA_LIST.STATCODE[] StatCodes = [];

    /// <summary>The amount of each change.</summary>
    [Column("Value")]
    public int[] StatValues = [];

    /// <summary>The skill that starts, a row of <see cref="PLAY_DATA.dataSkill"/>.</summary>
    public int SkillId;
}

/// <summary>The conditions of all active boost cards by id, and the texts of boost cards.</summary>
public class BOOSTCARD_CONDITION_DATA_LIST : DataClassParent
{
    public enum CODE_EVENT
    {
        B_None,
        B_Event_Time,
        B_Event_TargetDeath,
        B_Event_Collision,
        B_Event_TargetHit,
        B_Event_MyAttack,
        B_Event_MyAttackHit,
        B_Event_FragmentGet,
        B_Event_SpecialSkillUse,
        max,
    }

    public enum CODE_CON
    {
        B_None,
        B_Rate,
        B_MyHPCheckUp,
        B_MyHPCheckDown,
        B_MyShieldCheckUp,
        B_MyShieldCheckDown,
        B_ActivateCount,
        max,
    }

    public OrderedDictionary<int, BOOSTCARD_CONDITION_DATA> dic = [];

    /// <summary>The ship skills that some card changes.</summary>
    public HashSet<int> dicSkill = [];

    protected override void Load()
    {
        dic = TableReader.Read("BoostCardConditionData", (BOOSTCARD_CONDITION_DATA row) => row.Id);
        foreach (var row in dic.Values)
        {
            Array.Resize(ref row.ConditionValues, row.ConditionCodes.Length);
            Array.Resize(ref row.StatValues, row.StatCodes.Length);
        }
        dicSkill = [.. dic.Values.Select(it => it.SkillId)];
    }

    /// <summary>The text of a passive skill with its value.</summary>
    public string GetPassiveValueString(string strbase, BUFF_DATA_LIST.BUFF_CODE buffCode, float buffValue) =>
        Utility.Fill(strbase, PLAY_DATA.ins.dataSkillUpgradeCode.Shown(buffCode, buffValue));

    /// <summary>The text of an active skill with the events that it takes and its chance in percent.</summary>
    public string GetActiveValueString(string strbase, BOOSTCARD_CONDITION_DATA boost)
    {
        int rate = Array.IndexOf(boost.ConditionCodes, CODE_CON.B_Rate);
        return rate < 0 || !strbase.Contains("{1}")
            ? strbase
            : Utility.Fill(strbase, boost.CallEventValue, (int)MathF.Round(boost.ConditionValues[rate] * 0.0001f));
    }
}

/// <summary>An active boost card in a battle.</summary>
public class BOOSTCARD_SET_DATA
{
    /// <summary>The card's id.</summary>
    public int idx_boost;
    public BOOSTCARD_CONDITION_DATA data;

    /// <summary>The time on the ship's clock from which the card can be used again.</summary>
    public double call_time;

    /// <summary>The number of events so far; for <c>B_Event_Time</c>, the time of the next use.</summary>
    public double event_value;

    /// <summary>The number of times that the card can be used in this battle; -1 for any.</summary>
    public int m_MaxUseCnt = -1;

    /// <summary>The number of times that the card has been used.</summary>
    public int m_UseCnt;

    /// <summary>Whether the card's skill is just being started.</summary>
    public bool isFiring;
}

public partial class PLAY_DATA
{
    [Table(1)]
    public BOOSTCARD_CONDITION_DATA_LIST dataBoostCardCondition = new();
}
