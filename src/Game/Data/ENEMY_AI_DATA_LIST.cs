namespace Vimra.Game;

/// <summary>A rule of enemies: when all conditions hold, the enemy acts.</summary>
public class ENEMY_AI_DATA
{
    public int Id;
    public ENEMY_AI_DATA_LIST.CONDITION[] ConditionCode = new ENEMY_AI_DATA_LIST.CONDITION[ENEMY_AI_DATA_LIST.COUNT];

    /// <summary>The value of each condition.</summary>
    [NoColumn]
    public int[] Value = new int[ENEMY_AI_DATA_LIST.COUNT];

    /// <summary>The second value of each condition, for those that take two; otherwise 0.</summary>
    [NoColumn]
    public int[] Value2 = new int[ENEMY_AI_DATA_LIST.COUNT];

    public ENEMY_AI_DATA_LIST.ACTION ActionCode;

    /// <summary>The value of the action.</summary>
    [NoColumn]
    public int ActValue;

    /// <summary>The second value of the action, for those that take two; otherwise 0.</summary>
    [NoColumn]
    public int ActValue2;

    /// <summary>
    /// The number of the enemy's own variable that becomes <see cref="Array_Variable"/> when the rule acts, from 1 to 10; 0 for
    /// none.
    /// </summary>
    public int Array_Slot;

    /// <summary>The new value of that variable.</summary>
    public int Array_Variable;

    /// <summary>The group of rules that an enemy can take as a whole; 0 for none.</summary>
    public int AIGroupId;
}

/// <summary>The rules of all enemies, by id and by group.</summary>
public partial class ENEMY_AI_DATA_LIST : DataClassParent
{
    /// <summary>Conditions of a rule.</summary>
    public const int COUNT = 10;

    public OrderedDictionary<int, ENEMY_AI_DATA> dic = [];
    public OrderedDictionary<int, List<ENEMY_AI_DATA>> groupdic = [];

    protected override void Load()
    {
        dic = [];
        foreach (var rule in TableReader.Read("EnemyAIData", (Cells row) => row.Id).Values)
        {
            rule.Finish();
            dic.Add(rule.Id, rule);
        }
        groupdic = dic.Values.InGroups(static rule => rule.AIGroupId);
    }

    /// <summary>A rule as it stands in the table, where a value can have a second part: 3_20.</summary>
    sealed class Cells : ENEMY_AI_DATA
    {
        [Column("Value"), Split]
        public int[][] Parts = [];

        [Column("ActValue"), Split]
        public int[] ActParts = [];

        public void Finish()
        {
            for (int i = 0; i < COUNT && i < Parts.Length; i++)
                (Value[i], Value2[i]) = Two(Parts[i]);
            (ActValue, ActValue2) = Two(ActParts);
        }

        static (int, int) Two(int[]? parts) =>
            parts switch
            {
                null or [] => (0, 0),
                [var only] => (only, 0),
                [var first, var second, ..] => (first, second),
            };
    }
}

/// <summary>The words that an editor shows beside a condition or an action, to explain its values.</summary>
public class ENEMY_AI_CODE_DATA
{
    /// <summary>The meaning of the code, for people.</summary>
    [Column("Value_1")]
    public string value1 = "";

    /// <summary>The meaning of the code's value, for people; empty if it has none.</summary>
    [Column("Value_2")]
    public string value2 = "";
}

public class ENEMY_AI_CODE_CONDITION_DATA : ENEMY_AI_CODE_DATA
{
    [Column("Code")]
    public ENEMY_AI_DATA_LIST.CONDITION code;
}

public class ENEMY_AI_CODE_ACTION_DATA : ENEMY_AI_CODE_DATA
{
    [Column("Code")]
    public ENEMY_AI_DATA_LIST.ACTION code;
}

/// <summary>The words of the rule editor. Only the stage editor loads them.</summary>
public class ENEMY_AI_CODE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<ENEMY_AI_DATA_LIST.CONDITION, ENEMY_AI_CODE_CONDITION_DATA> dicCondition = [];
    public OrderedDictionary<ENEMY_AI_DATA_LIST.ACTION, ENEMY_AI_CODE_ACTION_DATA> dicAction = [];

    protected override void Load()
    {
        dicCondition = TableReader.Read("EnemyAI_Condition", (ENEMY_AI_CODE_CONDITION_DATA row) => row.code);
        dicAction = TableReader.Read("EnemyAI_Action", (ENEMY_AI_CODE_ACTION_DATA row) => row.code);
    }
}

public partial class PLAY_DATA
{
    /// <summary>Loaded when the first battle begins.</summary>
    public ENEMY_AI_DATA_LIST dataEnemyAI = new();

    public ENEMY_AI_CODE_DATA_LIST dataEnemyAICode = new();
}
