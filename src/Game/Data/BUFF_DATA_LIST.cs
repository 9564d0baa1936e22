namespace Vimra.Game;

/// <summary>A buff: an effect on a ship, good or bad, that lasts for a while.</summary>
public class BUFF_DATA
{
    public int id;
    public BUFF_DATA_LIST.BUFF_CODE BuffCode;

    /// <summary>Whose the buff is, such as <see cref="BUFF_DATA_LIST.ApplyToSquad"/>; 0 for the ship's alone.</summary>
    public int ApplyTo;

    /// <summary>The seconds that the buff lasts.</summary>
    [Scale(0.001)]
    public float Time;

    /// <summary>The strength, in the unit of <see cref="BuffCode"/>.</summary>
    public int Value1;

    /// <summary>A second value for some codes; for buffs that act again and again, the milliseconds between two times.</summary>
    public int Value2;

    /// <summary>The icon, a row of <see cref="PLAY_DATA.resSkillBuff"/>.</summary>
    public int IconID;

    /// <summary>Of the buffs of a group that a ship has, only the first by <see cref="Priority"/> acts.</summary>
    public int Group;

    /// <summary>The buff with the highest number acts.</summary>
    public int Priority;

    /// <summary>One of the four kinds of <see cref="BUFF_DATA_LIST"/>.</summary>
    public int Type;

    /// <summary>The events by whose number the buff grows, as the skill that gives it has counted them.</summary>
    public BUFF_DATA_LIST.COUNT_TYPE CountType;

    /// <summary>The effect on the ship, a row of <see cref="PLAY_DATA.resEffects"/>; below 1 for none.</summary>
    public int effectID;

    /// <summary>1 to light the rim of the ship, too.</summary>
    public int effectType;

    /// <summary>The sound, a row of <see cref="PLAY_DATA.dataSound"/>; below 1 for none.</summary>
    public int effectSoundID;

    /// <summary>The text that floats up from the ship, a row of <see cref="PLAY_DATA.strBuffSKill"/>; 0 for none.</summary>
    [Column("StringID")]
    public int stringID;
}

/// <summary>All buffs, by id.</summary>
public partial class BUFF_DATA_LIST : DataClassParent
{
    /// <summary>A <see cref="BUFF_DATA.Type"/>: a good effect.</summary>
    public const int TYPE_BUFF = 0;

    /// <summary>A <see cref="BUFF_DATA.Type"/>: a good effect that acts again and again.</summary>
    public const int TYPE_BUFF_DOT = 1;

    /// <summary>A <see cref="BUFF_DATA.Type"/>: a bad effect.</summary>
    public const int TYPE_DEBUFF = 2;

    /// <summary>A <see cref="BUFF_DATA.Type"/>: a bad effect that acts again and again.</summary>
    public const int TYPE_DEBUFF_DOT = 3;

    /// <summary>Turns a value in percent into a share.</summary>
    public const float OfPercent = 0.01f;

    /// <summary>Turns thousandths of a percent into a share. Some codes have this unit, such as all repairs.</summary>
    public const float OfThousandthPercent = 0.00001f;

    /// <summary>The buff goes to enemies that the ship hits.</summary>
    public const int ApplyToEnemies = 1;

    /// <summary>The buff goes to all ships of the player.</summary>
    public const int ApplyToFleet = 3;

    /// <summary>The buff goes to a lead and its wingmen.</summary>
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
