using Vimra.Campaign;
using Vimra.Game;
using static Vimra.Packer.Enemies;

namespace Vimra.Packer;

/// <summary>
/// The table of <see cref="Enemies"/>. It has a row for every strength that a stage can ask for, with the id: the enemy's number ×
/// 100 + the strength.
/// </summary>
static class EnemyTables
{
    /// <summary>
    /// Things that fallen enemies leave behind, and their size in thousandths. The table of drops names their ids.
    /// </summary>
    static readonly (int Id, string Name, string Model, int Size)[] things =
    [
        (9001, "Score", "Crate", 1000),
        (9002, "Credits", "Coin", 2600),
        (9003, "Repair", "Beacon", 1000),
        (9004, "Light", "Beacon", 1000),
        (9005, "Time", "Beacon", 1000),
    ];

    /// <summary>
    /// The looks of carriers in the league, by what they have for the squad. The enemy that flies as one keeps its own habits.
    /// </summary>
    static readonly (int Id, string Name, EnemyKind Like, Drop Drop)[] carriers =
    [
        (9021, "Carries repairs", EnemyKind.Ermine, Drop.CarriedRepairs),
        (9022, "Carries light", EnemyKind.Drinker, Drop.CarriedLight),
        (9023, "Carries score", EnemyKind.Gorse, Drop.CarriedScore),
    ];

    /// <summary>The place that some flights have to reach.</summary>
    public const int FarBuoy = 9011;

    const int Strengths = 45;

    // The power of the squads that meet enemies of the first strength, and of those for which `Enemies` is written.
    const double Weakest = 600,
        First = 1500;

    // The factor from the power of the squads that one strength is made for to that of the next.
    const double Growth = 1.1;

    /// <summary>Multiplies all hulls and shields: the one number to change when flights are too short or too long.</summary>
    const double Toughness = 5;

    /// <summary>Multiplies the damage of all enemies.</summary>
    const double Sting = 0.58;

    /// <summary>
    /// The size of enemies and bosses in percents of <see cref="Kind.Size"/>, as ships fight far from the camera.
    /// </summary>
    const int Stature = 150,
        GreatStature = 180;

    /// <summary>The id of an enemy for a squad of some power.</summary>
    /// <param name="more">How many strengths to go beyond that, for an enemy that needs an id of its own.</param>
    public static int Id(EnemyKind which, double squadPower, int more = 0) =>
        IdAt(which, Math.Min(StrengthFor(squadPower) + more, Strengths));

    static int IdAt(EnemyKind which, int strength) => (int)which * IdsOfKind + strength;

    // More than there are strengths.
    const int IdsOfKind = 100;

    /// <summary>How strong enemies are that make a fair fight for a squad of some power.</summary>
    public static int StrengthFor(double squadPower) =>
        Math.Max(1, 1 + (int)Math.Round(Math.Log(squadPower / Weakest, Growth)));

    /// <summary>The damage of a heavy shell that no enemy fires.</summary>
    public static int BlowFor(double squadPower) =>
        (int)Math.Round(24 * Sting * PowerFor(StrengthFor(squadPower)) / First);

    /// <summary>The power of the squads that make a fair fight for enemies of some strength.</summary>
    public static double PowerFor(int strength) => Weakest * Math.Pow(Growth, strength - 1);

    /// <summary>
    /// The enemy with the same habits on these maps: moths at the lamps, bells where bells hang, glass on the moon.
    /// </summary>
    public static EnemyKind KinAt(Map map, EnemyKind who) =>
        (who, map) switch
        {
            (EnemyKind.Burr, Map.Lantern or Map.Underlight or Map.Lowtown or Map.OpenLowtown) => EnemyKind.Drinker,
            (EnemyKind.Burr, Map.Ninebell or Map.Tidewall or Map.Sluice) => EnemyKind.Treble,
            (EnemyKind.Dart, Map.Saltglass) => EnemyKind.Sliver,
            (EnemyKind.Husk, Map.Saltglass) => EnemyKind.Halite,
            (EnemyKind.Husk, Map.Ninebell or Map.Tidewall or Map.Sluice) => EnemyKind.Tenor,
            (EnemyKind.Husk, Map.Slipway) => EnemyKind.Druse,
            (EnemyKind.Carder, Map.Lantern or Map.Underlight or Map.Throat or Map.Lowtown or Map.OpenLowtown) =>
                EnemyKind.Spinner,
            (EnemyKind.Carder, Map.Ninebell or Map.Tidewall or Map.Sluice) => EnemyKind.Ringer,
            (EnemyKind.Carder, Map.Saltglass or Map.Slipway or Map.Standing) => EnemyKind.Cutter,
            _ => who,
        };

    public static Kind KindOf(EnemyKind which) =>
        Array.Find(Enemies.All, it => it.Which == which)
        ?? throw new InvalidDataException($"{which} has no entry in Enemies.Fighters.cs or its neighbours.");

    /// <summary>The score of an enemy; 0 for things that aren't enemies. It doesn't depend on the enemy's strength.</summary>
    public static int ScoreOf(int id) => Array.Find(Enemies.All, it => (int)it.Which == id / IdsOfKind)?.Score ?? 0;

    public static IEnumerable<ComputedTable> All()
    {
        var rows = new ComputedTable("EnemyData01");
        var names = new ComputedTable("EnemyString", "id,Name_US");
        foreach (var kind in Enemies.All)
        {
            names.Row((int)kind.Which, kind.Name);
            if (kind.Which != Model)
                AddAll(kind);
        }
        foreach (var (id, name, model, size) in things)
        {
            names.Row(id, name);
            AddThing(rows, id, name, model, ENEMY_DATA.Item, size);
        }
        foreach (var (id, name, like, drop) in carriers)
        {
            var kind = KindOf(like);
            names.Row(id, kind.Name);
            AddThing(rows, id, name, kind.Model, 0, kind.Size * Stature / 10, drop);
        }
        names.Row(FarBuoy, "The far buoy");
        AddBuoy(rows);
        AddAll(KindOf(Model));
        return [rows, names];

        void AddAll(Kind kind)
        {
            for (int strength = 1; strength <= Strengths; strength++)
                AddEnemy(rows, kind, strength);
        }
    }

    /// <summary>The enemy at the end of the table. New ones of the stage editor are like it at first.</summary>
    const EnemyKind Model = EnemyKind.Dart;

    // Parts on a mount grow with their carrier.
    static int StatureOf(Kind kind) =>
        kind.Role switch
        {
            Role.Boss => GreatStature,
            Role.Friend => 100,
            Role.Part when kind.Course != Course.Beside => 100,
            _ => Stature,
        };

    /// <summary>Milliseconds that a ship in waiting fights an enemy that has got past.</summary>
    const int EngagedFor = 12000;

    static readonly Dictionary<string, ModelRecipe> recipes = ModelRecipe.All.ToDictionary(static it => it.Name);

    /// <summary>The row of SoundData with which an enemy hums; 0 for none.</summary>
    static int EngineOf(Kind kind) =>
        recipes.GetValueOrDefault(kind.Model) switch
        {
            Seabird or Tool => ShipTables.EngineOf(ShipTables.GroupOf(kind.Model)),
            Moth => SoundIds.MothEngine,
            Bell => SoundIds.BellEngine,
            Crystal => SoundIds.GlassEngine,
            _ => kind.IsSilent ? 0 : SoundIds.ThistleEngine,
        };

    /// <summary>The paint of a ship that flies with the squad: its second one, which tells it from the player's own.</summary>
    static int PaintOf(Kind kind) =>
        kind.Role == Role.Friend && ShipTables.GroupOf(kind.Model) is > 0 and var group ? ItemIds.Paint(group, 2) : 0;

    /// <summary>"431-433" and "301" as the game reads them: "431_432_433_301".</summary>
    static string Spelled(string[] rules) =>
        string.Join(
            '_',
            rules
                .SelectMany(static it => it.Split('_'))
                .Select(it => it.Split('-').Select(int.Parse).ToArray())
                .SelectMany(it => Enumerable.Range(it[0], it[^1] - it[0] + 1))
        );

    static string Listed(params Drop[] drops) =>
        drops.Length == 0 ? "0" : string.Join('_', drops.Select(static it => (int)it));

    /// <summary>The era of enemies that draw walls, so that they have levels of their own in the league and on planets.</summary>
    const int WallsEra = 2;

    // Values of HitAndCrashType: whether ships can ram an enemy, too.
    const int MetByAll = 0,
        MetByShots = 2;

    /// <summary>Adds the row of an enemy. Its columns are explained at <see cref="ENEMY_DATA"/>.</summary>
    static void AddEnemy(ComputedTable rows, Kind kind, int strength) =>
        rows.Row([
            ("id", IdAt(kind.Which, strength)),
            ("name", kind.Name),
            ("model", kind.Model),
            ("Type", kind.Role == Role.Friend ? ENEMY_DATA.Volunteer : 0),
            .. BattleValues(kind, PowerFor(strength) / First),
            .. Flight(kind),
            .. Behaviour(kind),
            .. RulesOf(kind),
            .. Fall(kind),
            ("Level", strength),
            ("ItemDropGroup", Listed(kind.Drops)),
            .. Contact(kind),
            // The league and relief scale those that have a side and an era: by the era they tell walls from all else.
            ("type_side", 1),
            ("EraType", kind.Role == Role.Drawer ? WallsEra : 1),
            // Only those with a gun turn to the lead in a fight. Others would show their backs as they draw back.
            ("look_type", (int)(kind is { Look: Look.AtLead, Gun: 0 } ? Look.DownTheField : kind.Look)),
            // Nothing draws, throws, stuns, lifts or turns a boss, nor its parts.
            ("Skill_Control", kind.Role is Role.Boss or Role.Part ? "1_2_3_4_5" : ""),
            // An elite one that has got past is taken on by a ship in waiting.
            ("wingmanAttack_Time", IsElite(kind) ? EngagedFor : 0),
            ("wingmanAttack_DPS", Scaled(kind.Power * Sting, PowerFor(strength) / First)),
            // Those that take long to fall show how near they are to it.
            ("is_DMG_Effect", kind.Role == Role.Boss || IsElite(kind) ? 1 : 0),
            ("Decal_texture", PaintOf(kind)),
            // For enemies that are made in the editor: further guns, other speeds and pauses far away and near.
            ("skill1", ""),
            ("skill2", ""),
            ("move_speed_far", ""),
            ("move_speed_near", ""),
            ("normal_skillDelay_Far", ""),
            ("normal_skillDelay_Near", ""),
        ]);

    static bool IsElite(Kind kind) => kind.Role is Role.Elite or Role.Drawer;

    static int Scaled(double value, double factor) => (int)Math.Round(value * factor);

    /// <param name="grown">The enemy's values at its strength, as a multiple of those in <see cref="Enemies"/>.</param>
    static (string, object)[] BattleValues(Kind kind, double grown) =>
        [
            ("hp", Math.Max(1, Scaled(kind.Hull * Toughness, grown))),
            ("shield", Scaled(kind.Shield * Toughness, grown)),
            // In tenths
            ("power", Scaled(kind.Power * Sting * 10, grown)),
            ("crash_power", Scaled(kind.Power * Sting * kind.Ram, grown)),
            ("size", kind.Size * StatureOf(kind) / 10),
            ("move_speed", kind.Speed),
            ("normal_skill", kind.Gun),
        ];

    /// <summary>Where the enemy fights, and how fast it comes and leaves, in units a second.</summary>
    static (string, object)[] Flight(Kind kind)
    {
        var (depth, arrival) = kind.Role switch
        {
            Role.Boss => (400, 300),
            Role.Friend => (150, 120),
            _ => (365, 420),
        };
        return
        [
            ("start_pos", depth),
            ("return_pos", 160),
            ("view_time", kind.Stays),
            ("intro_speed", arrival),
            ("outtro_speed", 300),
            ("return_speed", 500),
        ];
    }

    static (string, object)[] Behaviour(Kind kind)
    {
        bool isSafe = kind.Role is Role.Friend or Role.Drawer;
        return
        [
            (
                "vimra_point",
                kind.Role == Role.Boss ? 50
                : IsElite(kind) ? 10
                : 2
            ),
            ("score_point", kind.Score),
            ("move_index", (int)kind.Course),
            ("intro_index", 1),
            ("outtro_index", 0),
            ("return_index", 0),
            ("is_attack", kind.Gun > 0 ? 1 : 0),
            ("is_target", isSafe ? 0 : 1),
            ("is_damage", isSafe ? 0 : 1),
            ("is_wave_check", kind.Role is Role.Friend or Role.Part or Role.OfPlace ? 0 : 1),
            ("is_move_end", kind.Role == Role.Boss || kind.ComesBack ? 0 : 1),
            ("aim_type", kind.ShootsStraight ? Aims.AtHeight : Aims.AtTarget),
            (
                "Armor_type",
                (int)(
                    kind.Role == Role.Boss ? DAMAGE_ARMOR_TYPE.Heavy_Armor
                    : IsElite(kind) ? DAMAGE_ARMOR_TYPE.Medium_Armor
                    : DAMAGE_ARMOR_TYPE.Light_Armor
                )
            ),
            ("TargetDistanceMin", 0),
            ("TargetDistanceMax", 1200),
        ];
    }

    static (string, object)[] RulesOf(Kind kind) =>
        kind.Rules.Length > 0
            ? [("AICallTime", kind.Think), ("AI", Spelled(kind.Rules))]
            : [("AICallTime", 0), ("AI", 0)];

    /// <summary>What is heard of the enemy, and how great it is.</summary>
    static (string, object)[] Fall(Kind kind) =>
        [
            ("Sound_Engine", EngineOf(kind)),
            (
                "Sound_Destroy",
                kind.Role == Role.Boss ? SoundIds.BossExplosion
                : IsElite(kind) ? SoundIds.LargeExplosion
                : kind.IsHeavy ? SoundIds.MediumExplosion
                : SoundIds.SmallExplosion
            ),
            (
                "Grade",
                kind.Role == Role.Boss ? ENEMY_DATA.Great
                : IsElite(kind) ? 2
                : 0
            ),
        ];

    static (string, object)[] Contact(Kind kind) =>
        [
            (
                "HitAndCrashType",
                kind.Role switch
                {
                    Role.Friend => Enemy.Untouchable,
                    Role.Boss => MetByShots,
                    _ => MetByAll,
                }
            ),
            ("StringId", (int)kind.Which),
            // How hard it jerks the ship that rams it.
            (
                "CollisionType",
                kind.Role == Role.Boss || IsElite(kind) ? 3
                : kind.IsHeavy ? 2
                : 1
            ),
        ];

    /// <summary>
    /// The buoy is far away at first; the mission brings it near. Nothing shoots at it, and waves don't wait for it.
    /// </summary>
    static void AddBuoy(ComputedTable rows) =>
        rows.Row(
            ("id", FarBuoy),
            ("name", "The far buoy"),
            ("model", "Beacon"),
            ("hp", 1),
            ("size", 8000),
            ("move_speed", 50),
            ("start_pos", 6000),
            ("intro_speed", 50),
            ("outtro_speed", 50),
            ("return_speed", 50),
            ("is_move_end", 1),
            ("Armor_type", (int)DAMAGE_ARMOR_TYPE.None),
            ("Level", 1),
            ("HitAndCrashType", Enemy.Untouchable),
            ("StringId", FarBuoy)
        );

    /// <summary>Something that drifts in the field. Nothing shoots at it, and waves don't wait for it.</summary>
    static void AddThing(
        ComputedTable rows,
        int id,
        string name,
        string model,
        int type,
        int size,
        params Drop[] drops
    ) =>
        rows.Row(
            ("id", id),
            ("name", name),
            ("model", model),
            ("Type", type),
            ("hp", 1),
            ("size", size),
            ("move_speed", 100),
            ("start_pos", 400),
            ("intro_speed", 300),
            ("outtro_speed", 300),
            ("return_speed", 300),
            ("is_move_end", 1),
            ("Armor_type", (int)DAMAGE_ARMOR_TYPE.None),
            ("Level", 1),
            ("ItemDropGroup", Listed(drops)),
            // Ships take items by flying into them.
            ("HitAndCrashType", type == ENEMY_DATA.Item ? MetByAll : MetByShots),
            ("StringId", id)
        );
}
