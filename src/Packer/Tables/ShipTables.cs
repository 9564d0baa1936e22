using Vimra.Game;
using static Vimra.Game.SHIP_DATA;
using Place = Vimra.Packer.ShipSkillTables.Place;

namespace Vimra.Packer;

/// <summary>The tables of <see cref="Ships"/>: each of them at every grade.</summary>
static class ShipTables
{
    // An ordinary ship at its first grade. Each ship has shares of these.
    const int Power = 50,
        Hull = 280,
        Shield = 170;

    // The points of a full gauge, all of which the special skill takes.
    const int Gauge = 100;

    // The width of the area in which weapons find a target. Bombers aim a little farther to the sides.
    const int AimWidth = 30000,
        BomberAimWidth = 33000;

    /// <summary>What a grade takes, and what a ship has with it.</summary>
    /// <param name="Growth">The ship's values, as multiples of those at the first grade.</param>
    /// <param name="Cost">Credits, for ships of the commonest rarity.</param>
    /// <param name="Level">The level that the ship must have before.</param>
    /// <param name="Cards">The boost cards that the ship can hold.</param>
    sealed record Grade(double Growth, int Cost, int Level, int Tapes, int Cards);

    // From the first grade on.
    static readonly Grade[] grades =
    [
        new(Growth: 1, Cost: 0, Level: 1, Tapes: 20, Cards: 0),
        new(1.45, 1500, 10, 20, 1),
        new(2.1, 12000, 20, 50, 1),
        new(3, 36000, 30, 100, 2),
        new(4.2, 100000, 40, 200, 2),
    ];

    /// <summary>The number of ship groups, which count from 1.</summary>
    public static int Count => Ships.All.Length;

    public static IEnumerable<int> Grades => Enumerable.Range(1, grades.Length);

    /// <summary>The id of a ship at one of its grades, and of its buff as a leader.</summary>
    public static int Id(int group, int grade) => group * 10 + grade;

    public static Ship Of(int group) => Ships.All[group - 1];

    /// <summary>The group of the ship with this name; 0 if there is none.</summary>
    public static int GroupOf(string name) => Array.FindIndex(Ships.All, it => it.Model == name) + 1;

    /// <summary>The row of SoundData with the engine of a ship group.</summary>
    public static int EngineOf(int group) => SoundIds.EngineOf(Of(group).Side, Of(group).Era);

    public static IEnumerable<ComputedTable> All()
    {
        var rows = new ComputedTable("ShipData");
        var names = new ComputedTable("ShipString", "id,Name_US,PliotName_US,Story_US");
        for (int group = 1; group <= Count; group++)
        {
            var ship = Of(group);
            names.Row(group, ship.Model, $"{ship.Pilot} {ship.Surname}", ship.Title);
            foreach (int grade in Grades)
                Add(rows, ship, group, grade);
        }
        // Ships that only fill a place, and helpers that enemies shoot at: the first ship of each side and era.
        var dummies = new ComputedTable("ShipForDummyData");
        var escorts = new ComputedTable("BattleTekkoData");
        foreach (int group in Enumerable.Range(1, Count).DistinctBy(static it => (Of(it).Side, Of(it).Era)))
        {
            Add(dummies, Of(group), group, grade: 1);
            Add(escorts, Of(group), group, grade: 1, ("Type_Target", 1));
        }
        return [rows, names, dummies, escorts];
    }

    /// <summary>Adds the row of a ship. Its columns are explained at <see cref="SHIP_DATA"/>.</summary>
    /// <param name="more">Further cells of a table that has them.</param>
    static void Add(ComputedTable rows, Ship ship, int group, int grade, params (string, object)[] more) =>
        rows.Row([
            ("id", Id(group, grade)),
            ("name", ship.Model),
            ("model", ship.Model),
            ("type_side", (int)ship.Side),
            ("Era_Type", (int)ship.Era),
            .. BattleValues(ship, grades[grade - 1].Growth),
            .. Skills(ship, group, grade),
            .. Kind(ship, group, grade),
            .. Upgrade(ship, group, grades[grade - 1]),
            .. StandardValues(ship),
            ("passive1", ShipSkillTables.PassiveId(group, 1)),
            ("passive2", ShipSkillTables.PassiveId(group, 2)),
            ("leaderbuff_id", Id(group, grade)),
            ("CrossHair", (int)ship.Side),
            .. CutScenes(ship),
            .. Chart(ship),
            .. Fight(ship),
            ("Sound_ShipEnter", SoundIds.ArrivalOf(ship.Side)),
            ("Sound_Engine", EngineOf(group)),
            ("Sound_Destroy", SoundIds.LargeExplosion),
            ("ship_kind_group", group),
            .. more,
        ]);

    /// <param name="grown">The ship's values at its grade, as a multiple of those at the first.</param>
    static (string, object)[] BattleValues(Ship ship, double grown) =>
        [
            ("hpmax", Rounded(Hull * ship.Hull * grown)),
            ("shieldmax", Rounded(Shield * ship.Shield * grown)),
            ("power", Rounded(Power * ship.Power * grown)),
            ("vimramax", Gauge),
            ("vimra_need", Gauge),
            ("move_speed", ship.Speed),
            ("aim_length", ship.Class == ShipClass.Bomber ? BomberAimWidth : AimWidth),
            ("size", 100),
            // By itself it flies about as a finger would steer it.
            ("auto_speed_rate", 33),
            ("aim_length_skill1", AimWidth),
        ];

    static (string, object)[] Skills(Ship ship, int group, int grade)
    {
        var third = ship.Acts.Third;
        bool hasThird = grade >= 3,
            counts = hasThird && third.Counts;
        return
        [
            ("normal_skill", ShipSkillTables.Id(group, Place.Guns)),
            ("skill1", ShipSkillTables.Id(group, Place.Missiles)),
            ("skill2", ShipSkillTables.Id(group, Place.HeavyShots)),
            ("vimra_skill", ShipSkillTables.Id(group, counts && third.OfSpecial ? Place.Counting : Place.Special)),
            ("change_skill", ShipSkillTables.Id(group, counts && !third.OfSpecial ? Place.Counting : Place.Change)),
            ("bonus_skill", hasThird && !counts ? ShipSkillTables.Id(group, Place.ThirdGrade) : 0),
            ("bonus_skill_apply_time", ShipActs.RightAfter),
        ];
    }

    static (string, object)[] Kind(Ship ship, int group, int grade) =>
        [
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
                    ship.Class switch
                    {
                        ShipClass.Interceptor => SHIP_SIZE.ShipSize_Small,
                        ShipClass.Heavy => SHIP_SIZE.ShipSize_large,
                        _ => SHIP_SIZE.ShipSize_Medium,
                    }
                )
            ),
            ("Era_Bonus", 5),
        ];

    /// <summary>What it takes to bring the ship to this grade, and the boost cards that it holds then.</summary>
    static (string, object)[] Upgrade(Ship ship, int group, Grade grade) =>
        [
            ("Cost", grade.Cost * (int)ship.Rarity),
            ("Condition_ShipLevel", grade.Level),
            ("TapeDriveItemId", ItemIds.Tape(group)),
            ("TapeDriveItemCount", grade.Tapes),
            ("BoostSlot", grade.Cards),
        ];

    /// <summary>The values of the first grade, from which levels and the combat power are computed.</summary>
    static (string, object)[] StandardValues(Ship ship) =>
        [
            ("StandardPower", Rounded(Power * ship.Power)),
            ("StandardHPmax", Rounded(Hull * ship.Hull)),
            ("StandardShieldmax", Rounded(Shield * ship.Shield)),
            ("StandardVimramax", Gauge),
            ("Rate_ap_power_apply", 1000),
            ("Rate_ap_HP_apply", 1000),
            ("Rate_ap_shield_apply", 1000),
            ("SquadHPShieldRate", 300),
            ("vimra_recoveryHit", 2),
        ];

    /// <summary>Rows of Res_CutAni.</summary>
    static (string, object)[] CutScenes(Ship ship) =>
        [
            ("Ground_StartCutScene", 5),
            ("HangarCutScene", 10001),
            ("LobbyCutScene", 10002),
            ("GetCutScene", 20001),
            ("UpgradeCutScene", 30001),
            // After a login, one of these is drawn.
            ("IntroCutScene", ship.Class is ShipClass.Bomber or ShipClass.Heavy ? "10003_10005" : "10003_10004"),
        ];

    /// <summary>The chart of the ship's strengths: 1000 is the rim.</summary>
    static (string, object)[] Chart(Ship ship)
    {
        // An ordinary ship reaches this far.
        const int Ordinary = 620;
        return
        [
            ("Rate_Chart_Power", Rounded(ship.Power * Ordinary)),
            ("Rate_Chart_Durability", Rounded(ship.Hull * Ordinary)),
            ("Rate_Chart_Shield", Rounded(ship.Shield * Ordinary)),
            ("Rate_Chart_Missile", ship.Class == ShipClass.Bomber ? 900 : 550),
            ("Rate_Chart_Mobility", Rounded(ship.Speed * 0.65)),
        ];
    }

    static (string, object)[] Fight(Ship ship) =>
        [
            (
                "Armor_type",
                (int)(
                    ship.Class switch
                    {
                        ShipClass.Interceptor => DAMAGE_ARMOR_TYPE.Light_Armor,
                        ShipClass.Heavy => DAMAGE_ARMOR_TYPE.Heavy_Armor,
                        _ => DAMAGE_ARMOR_TYPE.Medium_Armor,
                    }
                )
            ),
            ("TargetDistanceMax", ship.Class == ShipClass.Bomber ? 520 : 480),
            ("normal_Model", ShipSkillTables.GunOf(ship)),
            ("Invincible_effect", ship.Class == ShipClass.Heavy ? 2 : 1),
        ];

    static int Rounded(double value) => (int)Math.Round(value);

    /// <summary>The signs are numbered interceptor, bomber, support, heavy, fighter.</summary>
    static int BattleIcon(ShipClass its) => its == ShipClass.Fighter ? 5 : (int)its - 1;
}
