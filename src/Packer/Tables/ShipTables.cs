namespace Vimra.Packer;

/// <summary>Every ship at every grade, from what sets the ships apart.</summary>
static class ShipTables
{
    /// <summary>A ship. Its power, hull and shield are shares of an ordinary one's.</summary>
    /// <param name="Side">1 Solace, 2 Vigil.</param>
    /// <param name="Era">1 First Light, 2 Afterglow.</param>
    /// <param name="Class">2 interceptor, 3 bomber, 4 support, 5 heavy. A fighter, 1, needs its lines in
    /// <see cref="ShipSkillTables"/> first.</param>
    /// <param name="Rarity">1 normal, 2 rare, 3 epic.</param>
    sealed record Ship(
        int Side,
        int Era,
        string Model,
        int Class,
        int Rarity,
        double Power,
        double Hull,
        double Shield,
        int Speed,
        int Size,
        string Title
    );

    static readonly Ship[] ships =
    [
        new(1, 1, "Tern", 2, 1, 1.10, 0.85, 0.95, 1350, 2, "Turns inside anything and is home for supper"),
        new(1, 1, "Gannet", 3, 1, 1.30, 1.00, 0.65, 1000, 3, "Dives from too high, too fast, and climbs out dry"),
        new(1, 1, "Plover", 4, 1, 0.80, 0.95, 1.30, 1100, 3, "Mends hulls in mid-fight and hums on the open channel"),
        new(1, 1, "Fulmar", 5, 2, 1.10, 1.35, 1.00, 850, 4, "Goes through the storm that others go round"),
        new(2, 1, "Adze", 2, 1, 1.25, 0.90, 0.75, 1300, 2, "One stroke, no second thought"),
        new(2, 1, "Anvil", 3, 1, 1.35, 1.15, 0.50, 900, 3, "Lets you strike first, then answers"),
        new(2, 1, "Bellows", 4, 1, 0.90, 1.05, 1.10, 1050, 3, "Breathes, and the line behind it burns brighter"),
        new(2, 1, "Grapnel", 5, 2, 1.20, 1.30, 0.90, 850, 4, "What it holds stays held"),
        new(1, 2, "Avocet", 2, 2, 1.30, 0.90, 1.05, 1450, 2, "A needle: it touches one point, and the point is gone"),
        new(1, 2, "Skua", 3, 2, 1.45, 1.05, 0.85, 1100, 3, "Takes what it came for, twice"),
        new(1, 2, "Dunlin", 4, 2, 0.95, 1.05, 1.20, 1150, 3, "Nobody sees it work; everybody comes back"),
        new(1, 2, "Petrel", 5, 3, 1.30, 1.45, 1.20, 950, 4, "The ship they follow"),
        new(2, 2, "Burin", 2, 2, 1.45, 0.95, 0.85, 1400, 2, "Signs its work so finely that you notice later"),
        new(2, 2, "Swage", 3, 2, 1.50, 1.20, 0.65, 1000, 3, "Gives things a new shape"),
        new(2, 2, "Crucible", 4, 2, 1.05, 1.15, 1.25, 1100, 3, "Carries the fire so that others may see"),
        new(2, 2, "Mandrel", 5, 3, 1.45, 1.50, 1.00, 900, 4, "Everything turns around it"),
    ];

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
    public static int Count => ships.Length;

    public static IEnumerable<int> Grades => Enumerable.Range(1, growth.Length);

    /// <summary>The id of a ship at one of its grades, and of its buff as a leader.</summary>
    public static int Id(int group, int grade) => group * 10 + grade;

    public static string NameOf(int group) => ships[group - 1].Model;

    /// <summary>The group of the ship with this name; 0 if there is none.</summary>
    public static int GroupOf(string name) => Array.FindIndex(ships, it => it.Model == name) + 1;

    /// <summary>The row of SoundData with the engine of a ship group.</summary>
    public static int EngineOf(int group) => 128 + 2 * KindOf(group).Side + KindOf(group).Era;

    public static (int Class, int Side, int Era) KindOf(int group) =>
        (ships[group - 1].Class, ships[group - 1].Side, ships[group - 1].Era);

    public static IEnumerable<ComputedTable> All()
    {
        var rows = new ComputedTable("ShipData");
        var names = new ComputedTable("ShipString", "id,Name_US,PliotName_US,Story_US");
        for (int group = 1; group <= ships.Length; group++)
        {
            // A cell can't hold a comma.
            var ship = ships[group - 1];
            names.Row(group, ship.Model, pilots[group - 1], ship.Title.Replace(",", "&nbsp;"));
            foreach (int grade in Grades)
                Add(rows, ship, group, grade);
        }
        // A ship of each side and era that only fills a place, and as a helper that enemies shoot at
        var dummies = new ComputedTable("ShipForDummyData");
        var escorts = new ComputedTable("BattleTekkoData");
        foreach (int group in (int[])[1, 5, 9, 13])
        {
            Add(dummies, ships[group - 1], group, 1);
            Add(escorts, ships[group - 1], group, 1, ("Type_Target", 1));
        }
        return [rows, names, dummies, escorts];
    }

    // The ships' pilots, in the same order.
    static readonly string[] pilots =
    [
        "Ines Calder",
        "Tomo Raske",
        "Adaeze Lind",
        "Joram Haldane",
        "Kesi Arrowood",
        "Yuna Marsh",
        "Osric Pell",
        "Berit Stroud",
        "Lio Serrin",
        "Dara Quince",
        "Noor Ashby",
        "Isaura Kell",
        "Silas Fenn",
        "Bruna Tack",
        "Emrys Dole",
        "Mirela Roan",
    ];

    /// <summary>Pilots are numbered by their first names.</summary>
    static int PilotOf(int group) => (int)Enum.Parse<Campaign.Pilot>(pilots[group - 1].Split(' ')[0]);

    static void Add(ComputedTable rows, Ship ship, int group, int grade, params (string, object)[] more)
    {
        double much = growth[grade - 1];
        bool isHeavy = ship.Class == 5,
            isThird = grade >= 3;
        var counting = isThird && ShipActs.All.ElementAtOrDefault(group - 1).Third is { Counts: true } it ? it : null;
        int Share(double value) => (int)Math.Round(value);
        rows.Row([
            ("id", Id(group, grade)),
            ("name", ship.Model),
            ("model", ship.Model),
            ("type_side", ship.Side),
            ("Era_Type", ship.Era),
            ("hpmax", Share(Hull * ship.Hull * much)),
            ("shieldmax", Share(Shield * ship.Shield * much)),
            ("power", Share(Power * ship.Power * much)),
            ("vimramax", 100),
            ("vimra_need", 100),
            ("move_speed", ship.Speed),
            ("aim_length", ship.Class == 3 ? 33000 : 30000),
            ("size", 100),
            // By itself it flies about as a finger would steer it.
            ("auto_speed_rate", 33),
            ("aim_length_skill1", 30000),
            ("normal_skill", group * 100 + 1),
            ("skill1", group * 100 + 2),
            ("skill2", group * 100 + 3),
            ("vimra_skill", counting is { OfSpecial: true } ? ShipSkillTables.CountingOf(group) : group * 100 + 4),
            ("change_skill", counting is { OfSpecial: false } ? ShipSkillTables.CountingOf(group) : group * 100 + 5),
            ("bonus_skill", isThird ? ShipSkillTables.ThirdOf(group) : 0),
            ("bonus_skill_apply_time", ShipActs.RightAfter),
            ("UserIcon", PilotOf(group)),
            ("BattleIcon", BattleIcon(ship.Class)),
            ("StringId", group),
            ("ShipGroupId", group),
            ("Class", ship.Class),
            ("HiddenClass", ship.Class),
            ("Grade", grade),
            ("HiddenGrade", ship.Rarity),
            ("Size_Type", ship.Size),
            ("Era_Bonus", 5),
            ("Cost", cost[grade - 1] * ship.Rarity),
            ("Condition_ShipLevel", level[grade - 1]),
            ("TapeDriveItemId", 2100 + group),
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
            ("passive1", 1000 + group * 10 + 1),
            ("passive2", 1000 + group * 10 + 2),
            ("leaderbuff_id", Id(group, grade)),
            ("CrossHair", ship.Side),
            ("Ground_StartCutScene", 5),
            ("HangarCutScene", 10001),
            ("LobbyCutScene", 10002),
            ("GetCutScene", 20001),
            ("UpgradeCutScene", 30001),
            // After a login, one of these is drawn.
            ("IntroCutScene", ship.Class is 3 or 5 ? "10003_10005" : "10003_10004"),
            // The chart of its strengths: 1000 is the rim
            ("Rate_Chart_Power", Share(ship.Power * 620)),
            ("Rate_Chart_Durability", Share(ship.Hull * 620)),
            ("Rate_Chart_Shield", Share(ship.Shield * 620)),
            ("Rate_Chart_Missile", ship.Class == 3 ? 900 : 550),
            ("Rate_Chart_Mobility", Share(ship.Speed * 0.65)),
            // 0 light, 1 medium, 2 heavy
            (
                "Armor_type",
                ship.Class == 2 ? 0
                : isHeavy ? 2
                : 1
            ),
            ("TargetDistanceMax", ship.Class == 3 ? 520 : 480),
            ("normal_Model", ShipSkillTables.GunOf(ship.Class, ship.Side)),
            ("Invincible_effect", isHeavy ? 2 : 1),
            ("Sound_ShipEnter", 140 + ship.Side),
            ("Sound_Engine", EngineOf(group)),
            ("Sound_Destroy", 123),
            ("ship_kind_group", group),
            .. more,
        ]);
    }

    /// <summary>The signs are numbered interceptor, bomber, support, heavy, fighter.</summary>
    static int BattleIcon(int shipClass) => shipClass == 1 ? 5 : shipClass - 1;
}
