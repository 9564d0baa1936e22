namespace Vimra.Game;

/// <summary>A small helper that a ship takes along.</summary>
public class TEKKO_DATA
{
    public int id;
    public SideType type_side;

    /// <summary>The stats that the helper raises.</summary>
    public TEKKO_DATA_LIST.CODE[] StatCode = new TEKKO_DATA_LIST.CODE[5];

    /// <summary>By how much the helper raises each of them.</summary>
    public int[] StatVar = new int[5];

    /// <summary>The event that starts the skill.</summary>
    public TEKKO_DATA_LIST.CONDITION SkillCondition;

    /// <summary>The chance of the condition.</summary>
    public int Value;

    /// <summary>The skill, a row of <see cref="PLAY_DATA.dataSkill"/>.</summary>
    public int skill;

    /// <summary>The seconds between two tries to start the skill.</summary>
    [Scale(0.001)]
    public float SkillCoolTime;

    public string model = "";

    [Scale(0.01)]
    public float size;

    public string Portrait = "";
    public int StringId;
}

/// <summary>The helpers: number n is the n-th row. Only the stage editor loads them.</summary>
public class TEKKO_DATA_LIST : DataClassParent
{
    public enum CODE
    {
        none,
        Add_Power,
        Add_Vimra,
        Add_Shield,
        Add_HP,
        Add_Hp,
        Add_aimLength,
        Add_MoveSpeed,
        max,
    }

    public enum CONDITION
    {
        ShootRate,
        max,
    }

    public List<TEKKO_DATA> list = [];

    protected override void Load() => list = TableReader.Read<TEKKO_DATA>("TekkoData");
}

/// <summary>An armed escort of a ship.</summary>
public class BTEKKO_DATA : SHIP_DATA
{
    /// <summary>1 for an escort that turns its guns to its target. The shots of others find their way themselves.</summary>
    public int Type_Target;

    /// <summary>A copy for a battle that changes some of the values.</summary>
    public BTEKKO_DATA Copy() => (BTEKKO_DATA)MemberwiseClone();
}

/// <summary>The armed escorts: number n is the n-th row. Only the stage editor loads them.</summary>
public class BTEKKO_DATA_LIST : DataClassParent
{
    public List<BTEKKO_DATA> list = [];

    protected override void Load() => list = TableReader.Read<BTEKKO_DATA>("BattleTekkoData");
}

public partial class PLAY_DATA
{
    public TEKKO_DATA_LIST dataTekko = new();
    public BTEKKO_DATA_LIST dataBattleTekko = new();
}
