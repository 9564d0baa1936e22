using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ship at one of its grades. All grades of a ship are its group.</summary>
[Scale(0.01, nameof(move_speed), nameof(aim_length), nameof(size), nameof(auto_speed_rate), nameof(aim_length_skill1))]
[Remarks("ShipIcon")]
public class SHIP_DATA : AIR_DATA
{
    public enum SHIP_SIZE
    {
        None,
        ShipSize_VerySmall,
        ShipSize_Small,
        ShipSize_Medium,
        ShipSize_large,
        ShipSize_Extreme,
        Max,
    }

    [Scale(0.001)]
    public float SquadHPShieldRate;

    public int HiddenClass;

    /// <summary>The share by which the ship is stronger in a stage of its own era.</summary>
    [Scale(0.01)]
    public float Era_Bonus;

    public SHIP_SIZE Size_Type;
    public int change_skill;
    public int vimra_skill;
    public int UserIcon;
    public int BattleIcon;
    public int StringId;
    public int ShipGroupId;

    /// <summary>1 fighter, 2 interceptor, 3 bomber, 4 supporter, 5 hero.</summary>
    public int Class;
    public int Grade;

    // The costs of this grade; for the first one, those of the ship.
    public int Cost;
    public int Condition_ShipLevel;
    public int TapeDriveItemId;
    public int TapeDriveItemCount;
    public int ChangeTapeDriveCount;

    /// <summary>The data tapes that a player who has the ship gets instead of a second one.</summary>
    public int TapesInstead => Math.Max(1, ChangeTapeDriveCount > 0 ? ChangeTapeDriveCount : TapeDriveItemCount);

    // Ids of cut scenes, of which one is played.
    [Split, ZeroIsNone]
    public int[] Ground_StartCutScene = [];

    [Split, ZeroIsNone]
    public int[] Space_StartCutScene = [];

    [Split, ZeroIsNone]
    public int[] HangarCutScene = [];

    [Split, ZeroIsNone]
    public int[] GetCutScene = [];

    [Split, ZeroIsNone]
    public int[] UpgradeCutScene = [];

    [Split, ZeroIsNone]
    public int[] LobbyCutScene = [];

    [Split, ZeroIsNone]
    public int[] IntroCutScene = [];

    public int CrossHair;
    public int Sound_ShipEnter;
    public int Sound_Engine;
    public int Sound_Destroy;

    // The combat power is calculated from these.
    public int StandardPower;
    public int StandardHPmax;
    public int StandardShieldmax;
    public int StandardVimramax;

    [Scale(0.001)]
    public float Rate_ap_power_apply;

    [Scale(0.001)]
    public float Rate_ap_HP_apply;

    [Scale(0.001)]
    public float Rate_ap_shield_apply;

    public int vimra_recoveryHit;

    /// <summary>A skill that can be used for some seconds after the ships have been changed.</summary>
    public int bonus_skill;

    [Scale(0.001)]
    public float bonus_skill_apply_time;

    // Buffs that the ship always has.
    public int passive1;
    public int passive2;
    public int passive3;
    public int passive4;

    /// <summary>1 normal, 2 rare, 3 epic.</summary>
    public int HiddenGrade;

    [Column("Rate_Chart_Power"), Scale(0.001)]
    public float rateChartPower;

    [Column("Rate_Chart_Durability"), Scale(0.001)]
    public float rateChartDurability;

    [Column("Rate_Chart_Shield"), Scale(0.001)]
    public float rateChartShield;

    [Column("Rate_Chart_Missile"), Scale(0.001)]
    public float rateChartMissile;

    [Column("Rate_Chart_Mobility"), Scale(0.001)]
    public float rateChartMobility;

    public int ship_kind_group;
    public int leaderbuff_id;
    public int Invincible_effect;

    /// <summary>Places for boost cards at this grade.</summary>
    [Column("BoostSlot")]
    public int boot_slot;

    /// <summary>The model of the first shot's bullet when the ship flies in a squad.</summary>
    [ZeroIsNone]
    public string normal_Model = "";

    [Scale(0.001)]
    public float skill1_DelayDownPer;

    [Scale(0.001)]
    public float skill2_DelayDownPer;

    public string ShipName => Utility.GetString(StringId, PLAY_DATA.ins.strShip, isName: true);
    public string PilotName => Utility.GetString(StringId, PLAY_DATA.ins.strShip, isCode: true);

    /// <summary>The row of the next grade; null at the highest one.</summary>
    public SHIP_DATA? NextGrade => PLAY_DATA.ins.dataShip.GetGrupGradeData(ShipGroupId, Grade + 1);

    public bool IsCheckDefaultGrade => Grade == 1;
    public bool IsNormalGrade => HiddenGrade == 1;
    public bool IsRareGrade => HiddenGrade == 2;
    public bool IsEpicGrade => HiddenGrade == 3;

    /// <summary>The id of the ship's skill of a kind; for a passive skill, that of its buff. 0 for none.</summary>
    /// <param name="kind">A value of <see cref="SHIP_SKILL_DATA.SkillKind"/>.</param>
    public int GetSkillId(int kind) =>
        kind switch
        {
            SHIP_SKILL_DATA.Special => vimra_skill,
            SHIP_SKILL_DATA.Change => change_skill,
            SHIP_SKILL_DATA.Guns => normal_skill,
            SHIP_SKILL_DATA.Skill1 => skill1,
            SHIP_SKILL_DATA.Skill2 => skill2,
            SHIP_SKILL_DATA.FirstPassive => passive1,
            SHIP_SKILL_DATA.FirstPassive + 1 => passive2,
            SHIP_SKILL_DATA.FirstPassive + 2 => passive3,
            SHIP_SKILL_DATA.LastPassive => passive4,
            _ => 0,
        };

    // Each of these picks a cut scene at random; 0 for none.
    public int GetGroundStartCutScene() => OneOf(Ground_StartCutScene);

    public int GetSpaceStartCutScene() => OneOf(Space_StartCutScene);

    public int GetHangarCutScene() => OneOf(HangarCutScene);

    public int GetLobbyCutScene() => OneOf(LobbyCutScene);

    public int GetLobbyIntroScene() => OneOf(IntroCutScene);

    public int GetGetShipCutScene() => OneOf(GetCutScene);

    public int GetUpgradeCutScene() => OneOf(UpgradeCutScene);

    /// <summary>Sets the values that a ship can't do without, if their cells are empty or 0.</summary>
    internal void Finish()
    {
        move_speed = OrElse(move_speed, 10);
        vimramax = OrElse(vimramax, 100);
        vimra_need = OrElse(vimra_need, 10);
        aim_length = OrElse(aim_length, 40);
        size = OrElse(size, 1);
    }

    static float OrElse(float value, float other) => value == 0 ? other : value;

    static int OneOf(int[] scenes) => scenes.Length == 0 ? 0 : scenes[Dice.Cosmetic.Next(scenes.Length)];
}

/// <summary>All ships, by id and by group.</summary>
public partial class SHIP_DATA_LIST : DataClassParent
{
    public List<SHIP_DATA> list = [];
    public OrderedDictionary<int, SHIP_DATA> dic = [];

    /// <summary>The first row of each group.</summary>
    public OrderedDictionary<int, SHIP_DATA> dicGroup = [];
    public OrderedDictionary<int, List<SHIP_DATA>> dicGroupShipList = [];

    /// <summary>The number of groups of each side.</summary>
    public Dictionary<SideType, int> dicSideCnt = [];

    protected override void Load()
    {
        dic = TableReader.Read("ShipData", (SHIP_DATA row) => row.id);
        list = [.. dic.Values];
        foreach (var ship in list)
            ship.Finish();
        dicGroupShipList = list.InGroups(it => it.ShipGroupId);
        dicGroup = [];
        dicSideCnt = [];
        foreach (var (id, grades) in dicGroupShipList)
        {
            dicGroup.Add(id, grades[0]);
            dicSideCnt[grades[0].type_side] = dicSideCnt.GetValueOrDefault(grades[0].type_side) + 1;
        }
    }
}

public partial class PLAY_DATA
{
    [Table(3, InFirstRun = true)]
    public SHIP_DATA_LIST dataShip = new();
}
