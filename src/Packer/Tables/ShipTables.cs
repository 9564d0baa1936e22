using Vimra.Game;
using static Vimra.Game.SHIP_DATA;
using Place = Vimra.Packer.ShipSkillTables.Place;

namespace Vimra.Packer;

/// <summary>The tables of <see cref="Ships"/>: each of them at every grade.</summary>
static class ShipTables
{
    const int Power = 50,
        Hull = 280,
        Shield = 170;

    // By grade, from the first: what a ship has, in shares of a new one, and what it takes to come there.
    static readonly double[] growth = [1, 1.45, 2.1, 3, 4.2];
    static readonly int[] cost = [0, 1500, 12000, 36000, 100000];
    static readonly int[] level = [1, 10, 20, 30, 40];
    static readonly int[] tapes = [20, 20, 50, 100, 200];
    static readonly int[] cards = [0, 1, 1, 2, 2];

    /// <summary>The number of ship groups, which count from 1.</summary>
    public static int Count => Ships.All.Length;

    public static IEnumerable<int> Grades => Enumerable.Range(1, growth.Length);

    /// <summary>The id of a ship at one of its grades, and of its buff as a leader.</summary>
    public static int Id(int group, int grade) => group * 10 + grade;

    public static Ship Of(int group) => Ships.All[group - 1];

    /// <summary>The group of the ship with this name; 0 if there is none.</summary>
    public static int GroupOf(string name) => Array.FindIndex(Ships.All, it => it.Model == name) + 1;

    /// <summary>The row of SoundData with the engine of a ship group.</summary>
    public static int EngineOf(int group) => 128 + 2 * (int)Of(group).Side + (int)Of(group).Era;

    public static IEnumerable<ComputedTable> All()
    {
        var rows = new ComputedTable("ShipData");
        var names = new ComputedTable("ShipString", "id,Name_US,PliotName_US,Story_US");
        for (int group = 1; group <= Count; group++)
        {
            // A cell can't hold a comma.
            var ship = Of(group);
            names.Row(group, ship.Model, $"{ship.Pilot} {ship.Surname}", ship.Title.Replace(",", "&nbsp;"));
            foreach (int grade in Grades)
                Add(rows, ship, group, grade);
        }
        // A ship of each side and era that only fills a place, and as a helper that enemies shoot at
        var dummies = new ComputedTable("ShipForDummyData");
        var escorts = new ComputedTable("BattleTekkoData");
        foreach (int group in (int[])[1, 5, 9, 13])
        {
            Add(dummies, Of(group), group, 1);
            Add(escorts, Of(group), group, 1, ("Type_Target", 1));
        }
        return [rows, names, dummies, escorts];
    }

    static void Add(ComputedTable rows, Ship ship, int group, int grade, params (string, object)[] more)
    {
        double much = growth[grade - 1];
        bool isBomber = ship.Class == ShipClass.Bomber,
            isHeavy = ship.Class == ShipClass.Heavy,
            isThird = grade >= 3;
        var counting = isThird && ship.Acts.Third.Counts ? ship.Acts.Third : null;
        int Share(double value) => (int)Math.Round(value);
        rows.Row([
            ("id", Id(group, grade)),
            ("name", ship.Model),
            ("model", ship.Model),
            ("type_side", (int)ship.Side),
            ("Era_Type", (int)ship.Era),
            ("hpmax", Share(Hull * ship.Hull * much)),
            ("shieldmax", Share(Shield * ship.Shield * much)),
            ("power", Share(Power * ship.Power * much)),
            ("vimramax", 100),
            ("vimra_need", 100),
            ("move_speed", ship.Speed),
            ("aim_length", isBomber ? 33000 : 30000),
            ("size", 100),
            // By itself it flies about as a finger would steer it.
            ("auto_speed_rate", 33),
            ("aim_length_skill1", 30000),
            ("normal_skill", ShipSkillTables.Id(group, Place.Guns)),
            ("skill1", ShipSkillTables.Id(group, Place.Missiles)),
            ("skill2", ShipSkillTables.Id(group, Place.HeavyShots)),
            (
                "vimra_skill",
                ShipSkillTables.Id(group, counting is { OfSpecial: true } ? Place.Counting : Place.Special)
            ),
            (
                "change_skill",
                ShipSkillTables.Id(group, counting is { OfSpecial: false } ? Place.Counting : Place.Change)
            ),
            ("bonus_skill", isThird && counting is null ? ShipSkillTables.Id(group, Place.ThirdGrade) : 0),
            ("bonus_skill_apply_time", ShipActs.RightAfter),
            ("UserIcon", (int)ship.Pilot),
            ("BattleIcon", BattleIcon(ship.Class)),
            ("StringId", group),
            ("ShipGroupId", group),
            ("Class", (int)ship.Class),
            ("HiddenClass", (int)ship.Class),
            ("Grade", grade),
            ("HiddenGrade", (int)ship.Rarity),
            (
                "Size_Type",
                (int)(
                    ship.Class == ShipClass.Interceptor ? SHIP_SIZE.ShipSize_Small
                    : isHeavy ? SHIP_SIZE.ShipSize_large
                    : SHIP_SIZE.ShipSize_Medium
                )
            ),
            ("Era_Bonus", 5),
            ("Cost", cost[grade - 1] * (int)ship.Rarity),
            ("Condition_ShipLevel", level[grade - 1]),
            ("TapeDriveItemId", ItemIds.Tape(group)),
            ("TapeDriveItemCount", tapes[grade - 1]),
            ("BoostSlot", cards[grade - 1]),
            // Standard values, from which its levels and its combat power are computed
            ("StandardPower", Share(Power * ship.Power)),
            ("StandardHPmax", Share(Hull * ship.Hull)),
            ("StandardShieldmax", Share(Shield * ship.Shield)),
            ("StandardVimramax", 100),
            ("Rate_ap_power_apply", 1000),
            ("Rate_ap_HP_apply", 1000),
            ("Rate_ap_shield_apply", 1000),
            ("SquadHPShieldRate", 300),
            ("vimra_recoveryHit", 2),
            ("passive1", ShipSkillTables.PassiveId(group, 1)),
            ("passive2", ShipSkillTables.PassiveId(group, 2)),
            ("leaderbuff_id", Id(group, grade)),
            ("CrossHair", (int)ship.Side),
            // Rows of Res_CutAni
            ("Ground_StartCutScene", 5),
            ("HangarCutScene", 10001),
            ("LobbyCutScene", 10002),
            ("GetCutScene", 20001),
            ("UpgradeCutScene", 30001),
            // After a login, one of these is drawn.
            ("IntroCutScene", isBomber || isHeavy ? "10003_10005" : "10003_10004"),
            // The chart of its strengths: 1000 is the rim
            ("Rate_Chart_Power", Share(ship.Power * 620)),
            ("Rate_Chart_Durability", Share(ship.Hull * 620)),
            ("Rate_Chart_Shield", Share(ship.Shield * 620)),
            ("Rate_Chart_Missile", isBomber ? 900 : 550),
            ("Rate_Chart_Mobility", Share(ship.Speed * 0.65)),
            (
                "Armor_type",
                (int)(
                    ship.Class == ShipClass.Interceptor ? DAMAGE_ARMOR_TYPE.Light_Armor
                    : isHeavy ? DAMAGE_ARMOR_TYPE.Heavy_Armor
                    : DAMAGE_ARMOR_TYPE.Medium_Armor
                )
            ),
            ("TargetDistanceMax", isBomber ? 520 : 480),
            ("normal_Model", ShipSkillTables.GunOf(ship)),
            ("Invincible_effect", isHeavy ? 2 : 1),
            ("Sound_ShipEnter", 140 + (int)ship.Side),
            ("Sound_Engine", EngineOf(group)),
            ("Sound_Destroy", 123),
            ("ship_kind_group", group),
            .. more,
        ]);
    }

    /// <summary>The signs are numbered interceptor, bomber, support, heavy, fighter.</summary>
    static int BattleIcon(ShipClass its) => its == ShipClass.Fighter ? 5 : (int)its - 1;
}
