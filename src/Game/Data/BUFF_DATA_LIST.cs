namespace Vimra.Game;

/// <summary>A buff: an effect on a ship, good or bad, that lasts for a while.</summary>
public class BUFF_DATA
{
    public int id;
    public BUFF_DATA_LIST.BUFF_CODE BuffCode;

    /// <summary>Whose the buff is, such as <see cref="BUFF_DATA_LIST.ApplyToSquad"/>; 0 for the ship's alone.</summary>
    public int ApplyTo;

    /// <summary>Seconds.</summary>
    [Scale(0.001)]
    public float Time;

    public int Value1;
    public int Value2;
    public int IconID;

    // Buffs of a group stand together, the first by priority.
    public int Group;
    public int Priority;

    /// <summary>One of the four kinds of <see cref="BUFF_DATA_LIST"/>.</summary>
    public int Type;
    public BUFF_DATA_LIST.COUNT_TYPE CountType;
    public int effectID;
    public int effectType;
    public int effectSoundID;

    [Column("StringID")]
    public int stringID;
}

/// <summary>All buffs, by id.</summary>
public partial class BUFF_DATA_LIST : DataClassParent
{
    public const int TYPE_BUFF = 0;
    public const int TYPE_BUFF_DOT = 1;
    public const int TYPE_DEBUFF = 2;
    public const int TYPE_DEBUFF_DOT = 3;

    /// <summary>The buff goes to enemies that the ship hits.</summary>
    public const int ApplyToEnemies = 1;
    public const int ApplyToFleet = 3;
    public const int ApplyToSquad = 4;

    public enum COUNT_TYPE
    {
        None,
        Stack,
        Count,
        max,
    }

    public OrderedDictionary<int, BUFF_DATA> m_Dic = [];

    protected override void Load() => m_Dic = TableReader.Read("SkillBuffData", (BUFF_DATA row) => row.id);
}

public partial class PLAY_DATA
{
    [Table(110, InFirstRun = true)]
    public BUFF_DATA_LIST dataBuff = new();
}
