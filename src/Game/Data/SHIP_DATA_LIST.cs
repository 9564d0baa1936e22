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

    /// <summary>The share by which the hulls and shields of wingmen can raise those of this ship as their leader.</summary>
    [Scale(0.001)]
    public float SquadHPShieldRate;

    /// <summary>
    /// The number of the class whose rates raise the ship's power, in system values such as <c>RC_PowerRate_1</c>.
    /// </summary>
    public int HiddenClass;

    /// <summary>The share by which the ship is stronger in a stage of its own era.</summary>
    [Scale(0.01)]
    public float Era_Bonus;

    /// <summary>The size by which cameras scale the ship.</summary>
    public SHIP_SIZE Size_Type;

    /// <summary>The skill when the ship takes over as the lead, a row of <see cref="PLAY_DATA.dataSkill"/>; 0 for none.</summary>
    public int change_skill;

    /// <summary>The special skill, a row of <see cref="PLAY_DATA.dataSkill"/>; 0 for none.</summary>
    public int vimra_skill;

    /// <summary>The pilot's portrait, a row of <see cref="PLAY_DATA.resPilotIcons"/>.</summary>
    public int UserIcon;

    /// <summary>The sign of the ship, a row of <see cref="PLAY_DATA.resShipBattleIcons"/>.</summary>
    public int BattleIcon;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strShip"/>.</summary>
    public int StringId;

    /// <summary>The ship in whatever grade.</summary>
    public int ShipGroupId;

    /// <summary>1 fighter, 2 interceptor, 3 bomber, 4 supporter, 5 hero.</summary>
    public int Class;

    /// <summary>From 1 to 5.</summary>
    public int Grade;

    /// <summary>The credits that this grade costs.</summary>
    public int Cost;

    /// <summary>The ship's level that this grade takes.</summary>
    public int Condition_ShipLevel;

    /// <summary>The data tape of the ship, a row of <see cref="PLAY_DATA.dataItem"/>.</summary>
    public int TapeDriveItemId;

    /// <summary>The data tapes that this grade takes; for the first one, those for the ship itself.</summary>
    public int TapeDriveItemCount;

    /// <summary>The data tapes for a second ship of the kind; 0 for as many as the ship takes.</summary>
    public int ChangeTapeDriveCount;

    /// <summary>The data tapes that a player who has the ship gets instead of a second one.</summary>
    public int TapesInstead => Math.Max(1, ChangeTapeDriveCount > 0 ? ChangeTapeDriveCount : TapeDriveItemCount);

    /// <summary>
    /// The clips with which a battle over ground begins, rows of <see cref="PLAY_DATA.resCutAnis"/>. As with all clips below,
    /// chance picks one.
    /// </summary>
    [Split, ZeroIsNone]
    public int[] Ground_StartCutScene = [];

    /// <summary>The clips with which a battle in space begins.</summary>
    [Split, ZeroIsNone]
    public int[] Space_StartCutScene = [];

    /// <summary>The clips in the hangar.</summary>
    [Split, ZeroIsNone]
    public int[] HangarCutScene = [];

    /// <summary>The clips when the player gets the ship.</summary>
    [Split, ZeroIsNone]
    public int[] GetCutScene = [];

    /// <summary>The clips when the ship reaches a new grade.</summary>
    [Split, ZeroIsNone]
    public int[] UpgradeCutScene = [];

    /// <summary>The clips in the lobby.</summary>
    [Split, ZeroIsNone]
    public int[] LobbyCutScene = [];

    /// <summary>The clips when the player comes from the login.</summary>
    [Split, ZeroIsNone]
    public int[] IntroCutScene = [];

    /// <summary>The look of the aim, a row of <see cref="PLAY_DATA.resShipCrossHairData"/>.</summary>
    public int CrossHair;

    /// <summary>The sound when the ship comes as a companion, a row of <see cref="PLAY_DATA.dataSound"/>; 0 for none.</summary>
    public int Sound_ShipEnter;

    /// <summary>The sound of the engine, a row of <see cref="PLAY_DATA.dataSound"/>; below 1 for none.</summary>
    public int Sound_Engine;

    /// <summary>The sound of the ship's end, a row of <see cref="PLAY_DATA.dataSound"/>; below 1 for none.</summary>
    public int Sound_Destroy;

    /// <summary>The power of which levels add a share, <see cref="LV_SHIP_DATA.rate_power"/>.</summary>
    public int StandardPower;

    /// <summary>The hull of which levels add a share, <see cref="LV_SHIP_DATA.rate_hp"/>.</summary>
    public int StandardHPmax;

    /// <summary>The shield of which levels add a share, <see cref="LV_SHIP_DATA.rate_shield"/>.</summary>
    public int StandardShieldmax;

    /// <summary>The gauge of which levels add a share, <see cref="LV_SHIP_DATA.rate_vimra"/>.</summary>
    public int StandardVimramax;

    /// <summary>The share that the ship takes of the power that all ships of its side have gained.</summary>
    [Scale(0.001)]
    public float Rate_ap_power_apply;

    /// <summary>The share that the ship takes of the hull that all ships of its side have gained.</summary>
    [Scale(0.001)]
    public float Rate_ap_HP_apply;

    /// <summary>The share that the ship takes of the shield that all ships of its side have gained.</summary>
    [Scale(0.001)]
    public float Rate_ap_shield_apply;

    /// <summary>The points that each hit adds to the gauge of the special skill.</summary>
    public int vimra_recoveryHit;

    /// <summary>
    /// A skill that can be used for a while after the ship has taken over, a row of <see cref="PLAY_DATA.dataSkill"/>; 0 for
    /// none.
    /// </summary>
    public int bonus_skill;

    /// <summary>The seconds for which <see cref="bonus_skill"/> can be used.</summary>
    [Scale(0.001)]
    public float bonus_skill_apply_time;

    /// <summary>A buff that the ship always has, a row of <see cref="PLAY_DATA.dataBuff"/>; 0 for none.</summary>
    public int passive1;

    /// <summary>A second such buff; 0 for none.</summary>
    public int passive2;

    /// <summary>A third such buff; 0 for none.</summary>
    public int passive3;

    /// <summary>A fourth such buff; 0 for none.</summary>
    public int passive4;

    /// <summary>The rarity: 1 normal, 2 rare, 3 epic.</summary>
    public int HiddenGrade;

    /// <summary>How far the ship's chart reaches in this direction, from 0 to 1.</summary>
    [Column("Rate_Chart_Power"), Scale(0.001)]
    public float rateChartPower;

    /// <summary>How far the ship's chart reaches in this direction, from 0 to 1.</summary>
    [Column("Rate_Chart_Durability"), Scale(0.001)]
    public float rateChartDurability;

    /// <summary>How far the ship's chart reaches in this direction, from 0 to 1.</summary>
    [Column("Rate_Chart_Shield"), Scale(0.001)]
    public float rateChartShield;

    /// <summary>How far the ship's chart reaches in this direction, from 0 to 1.</summary>
    [Column("Rate_Chart_Missile"), Scale(0.001)]
    public float rateChartMissile;

    /// <summary>How far the ship's chart reaches in this direction, from 0 to 1.</summary>
    [Column("Rate_Chart_Mobility"), Scale(0.001)]
    public float rateChartMobility;

    /// <summary>The kind for which leaders can have a buff.</summary>
    public int ship_kind_group;

    /// <summary>
    /// The buff that the ship gives as the leader, a row of <see cref="PLAY_DATA.dataLeaderBuffCondition"/>; 0 for none.
    /// </summary>
    public int leaderbuff_id;

    /// <summary>The look of the front shield, a row of <see cref="PLAY_DATA.dataInvincible"/>.</summary>
    public int Invincible_effect;

    /// <summary>The places for boost cards at this grade.</summary>
    [Column("BoostSlot")]
    public int boot_slot;

    /// <summary>The model of the first shot's bullet when the ship flies in a squad.</summary>
    [ZeroIsNone]
    public string normal_Model = "";

    /// <summary>The fraction by which the second weapon fires sooner.</summary>
    [Scale(0.001)]
    public float skill1_DelayDownPer;

    /// <summary>The fraction by which the third weapon fires sooner.</summary>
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
