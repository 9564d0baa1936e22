using static Vimra.Packer.ShipSkillTables;

namespace Vimra.Packer;

/// <summary>The enemies of both sides, by their numbers.</summary>
enum EnemyKind
{
    Mite = 1,
    Dart,
    Burr,
    Sentry,
    Mine,
    Husk,
    Shuttle,
    Teasel = 11,
    OldBurr,
    Lackey = 21,
    Footman,
    Sphinx,
    Drinker,
    Ermine,
    Emperor,
    Chime = 31,
    Treble,
    Gong,
    Tocsin,
    Tenor,
    Spall = 41,
    Sliver,
    Rime,
    Halite,
    Druse,
    Nettle = 51,
    Gorse,
    Bramble,
    Sloe,
    Atlas = 61,
    Carillon,
    Selenite,
    Garland,
    Pharos,
}

/// <summary>
/// The thistles, from what sets them apart. Each stands in the table at every strength that a stage can ask for: its id is its
/// number × 100 + that strength.
/// </summary>
static class EnemyTables
{
    /// <summary>An enemy as the first stage meets it.</summary>
    /// <param name="Power">Damage of a plain shot.</param>
    /// <param name="Size">Percents of the model.</param>
    /// <param name="Speed">How fast it flies its path, in units a second.</param>
    /// <param name="Skill">What it shoots with.</param>
    /// <param name="Grade">0 ordinary, 2 and 3 elite, which have a sign over them, 5 a great one.</param>
    /// <param name="Path">The path of its fight.</param>
    /// <param name="Drops">What it may leave behind: groups of the table of drops.</param>
    sealed record Kind(
        EnemyKind Which,
        string Name,
        string Model,
        int Hull,
        int Shield,
        int Power,
        int Size,
        int Speed,
        int Skill,
        int Grade,
        int Score,
        int Path,
        string Drops,
        string Rules = "0"
    );

    /// <summary>Teasel and the old Burr end the stages of Solace and Vigil.</summary>
    static readonly Kind[] kinds =
    [
        new(EnemyKind.Mite, "Mite", "Mite", 70, 0, 9, 100, 90, 8001, 0, 100, 11, "1_2"),
        new(EnemyKind.Dart, "Dart", "Dart", 110, 0, 11, 100, 150, 8002, 0, 150, 12, "1_2"),
        new(EnemyKind.Burr, "Burr", "Burr", 200, 0, 10, 100, 60, 8003, 0, 250, 13, "1_2_3"),
        new(EnemyKind.Sentry, "Sentry", "Sentry", 240, 80, 12, 100, 50, 8004, 0, 350, 13, "1_2_3"),
        new(EnemyKind.Mine, "Mine", "Mine", 50, 0, 40, 100, 70, 0, 0, 80, 11, "1"),
        new(EnemyKind.Husk, "Husk", "Husk", 800, 200, 13, 130, 45, 8005, 2, 1500, 14, "2_3"),
        new(EnemyKind.Shuttle, "Shuttle", "Crate", 150, 0, 0, 250, 70, 0, 0, 200, 14, "5"),
        new(EnemyKind.Teasel, "Teasel", "Teasel", 5000, 1000, 14, 100, 40, 8011, 5, 10000, 15, "4", "104_101_102_103"),
        new(
            EnemyKind.OldBurr,
            "The old Burr",
            "Burr",
            4500,
            1600,
            15,
            400,
            40,
            8012,
            5,
            10000,
            15,
            "4",
            "114_111_112_113"
        ),
        new(EnemyKind.Lackey, "Lackey", "Lackey", 60, 0, 8, 100, 100, 8041, 0, 100, 11, "1_2"),
        new(EnemyKind.Footman, "Footman", "Footman", 130, 0, 11, 100, 80, 8042, 0, 220, 13, "1_2"),
        new(EnemyKind.Sphinx, "Sphinx", "Sphinx", 110, 0, 12, 100, 170, 8043, 0, 240, 12, "1_2"),
        new(EnemyKind.Drinker, "Drinker", "Drinker", 420, 0, 14, 100, 50, 8044, 0, 600, 14, "1_2_3"),
        new(EnemyKind.Ermine, "Ermine", "Ermine", 260, 160, 9, 100, 55, 8045, 0, 450, 13, "2_3"),
        new(EnemyKind.Emperor, "Emperor", "Emperor", 950, 150, 14, 100, 42, 8046, 3, 1900, 14, "2_3"),
        new(EnemyKind.Chime, "Chime", "Chime", 75, 0, 9, 100, 85, 8047, 0, 110, 11, "1_2"),
        new(EnemyKind.Treble, "Treble", "Treble", 220, 40, 11, 100, 65, 8048, 0, 300, 13, "1_2"),
        new(EnemyKind.Gong, "Gong", "Gong", 300, 500, 6, 110, 45, 8049, 0, 700, 14, "2_3"),
        new(EnemyKind.Tocsin, "Tocsin", "Tocsin", 480, 80, 15, 100, 48, 8050, 0, 750, 13, "1_2_3"),
        new(EnemyKind.Tenor, "Tenor", "Tenor", 1100, 300, 14, 100, 38, 8051, 3, 2100, 14, "2_3"),
        new(EnemyKind.Spall, "Spall", "Spall", 55, 0, 9, 100, 130, 8052, 0, 110, 12, "1_2"),
        new(EnemyKind.Sliver, "Sliver", "Sliver", 120, 0, 13, 100, 190, 8053, 0, 260, 12, "1_2"),
        new(EnemyKind.Rime, "Rime", "Rime", 240, 200, 8, 100, 50, 8054, 0, 480, 13, "2_3"),
        new(EnemyKind.Halite, "Halite", "Halite", 900, 0, 14, 100, 40, 8055, 2, 1500, 14, "2_3"),
        new(EnemyKind.Druse, "Druse", "Druse", 1000, 250, 14, 100, 40, 8056, 3, 2000, 14, "2_3"),
        new(EnemyKind.Nettle, "Nettle", "Nettle", 90, 0, 11, 100, 180, 8057, 0, 180, 12, "1_2"),
        new(EnemyKind.Gorse, "Gorse", "Gorse", 360, 0, 14, 100, 55, 8058, 0, 520, 13, "1_2_3"),
        new(EnemyKind.Bramble, "Bramble", "Bramble", 320, 0, 12, 100, 50, 8059, 0, 500, 14, "1_2"),
        new(EnemyKind.Sloe, "Sloe", "Sloe", 1000, 200, 14, 100, 40, 8060, 3, 1900, 14, "2_3"),
        new(EnemyKind.Atlas, "Atlas", "Atlas", 5200, 600, 14, 100, 40, 8061, 5, 10000, 15, "4", "124_121_122_123"),
        new(
            EnemyKind.Carillon,
            "The ninth bell",
            "Carillon",
            4800,
            1800,
            14,
            100,
            40,
            8062,
            5,
            10000,
            15,
            "4",
            "134_131_132_133"
        ),
        new(
            EnemyKind.Selenite,
            "Selenite",
            "Selenite",
            5600,
            400,
            14,
            100,
            40,
            8063,
            5,
            10000,
            15,
            "4",
            "144_141_142_143"
        ),
        new(
            EnemyKind.Garland,
            "The lost convoy",
            "Garland",
            5400,
            800,
            14,
            100,
            40,
            8064,
            5,
            10000,
            15,
            "4",
            "154_151_152_153"
        ),
        new(EnemyKind.Pharos, "Pharos", "Pharos", 5000, 1500, 15, 100, 40, 8065, 5, 10000, 15, "4", "164_161_162_163"),
    ];

    /// <summary>What enemies shoot with, and the missile of a boost card. They are slow enough to be flown around.</summary>
    public static readonly (int Id, string Name, Shot Shot)[] Shots =
    [
        (8001, "Mite: one at a time", new("beam", 2, 210, 200, 1, 2400, 1000)),
        (8002, "Dart: two on its way past", new("beam", 2, 260, 220, 2, 2600, 1000)),
        (8003, "Burr: three in a row", new("beam", 2, 200, 280, 3, 3000, 1000)),
        (8004, "Sentry: a missile that turns slowly", new("missile", 4, 150, 400, 1, 4200, 2200, 250)),
        (8005, "Husk: a long burst", new("beam", 2, 190, 180, 7, 3200, 1000)),
        (8011, "Teasel: from all thorns", new("beam", 1, 180, 450, 3, 3500, 900)),
        (8012, "The old Burr: without a pause", new("beam", 2, 170, 260, 12, 2500, 900)),
        // Armed by the phases of the great ones.
        (8021, "Three seeds that follow", new("missile", 4, 140, 0, 0, 0, 2500, 300)),
        (8022, "A ring of thorns", new("beam", 1, 160, 0, 0, 0, 1400)),
        (8023, "A heavy thorn", new("tail", 1, 240, 0, 0, 0, 4000)),
        // Moths, bells, glass and the younger thistles. The name of a shot is also that of its form.
        (8041, "Lackey: a pinch of dust", new("beam_dust", 2, 230, 160, 2, 2600, 900)),
        (8042, "Footman: a moon from each wing", new("beam_moon", 1, 170, 500, 1, 2800, 1000)),
        (8043, "Sphinx: three in a line", new("beam_dust", 2, 260, 120, 3, 2600, 900)),
        (8044, "Drinker: moons in a slow row", new("beam_moon", 2, 150, 350, 4, 3600, 1000)),
        (8045, "Ermine: a ball of stolen light", new("tail_red", 2, 140, 0, 1, 3600, 1600)),
        (8046, "Emperor: moons from both sides", new("beam_moon", 1, 180, 380, 4, 3200, 900)),
        (8047, "Chime: a ring at a time", new("beam_toll", 2, 200, 200, 1, 2600, 1000)),
        (8048, "Treble: two that fly as one", new("beam_knell", 2, 200, 260, 2, 2800, 900)),
        (8049, "Gong: it seldom strikes", new("beam_toll", 2, 150, 0, 1, 4200, 1200)),
        (8050, "Tocsin: missiles at the top of its swing", new("missile_red", 4, 150, 450, 2, 4200, 1900, 250)),
        (8051, "Tenor: ring after ring", new("beam_toll", 1, 170, 300, 5, 3200, 900)),
        (8052, "Spall: a splinter", new("beam_sliver", 2, 250, 180, 1, 2500, 900)),
        (8053, "Sliver: two splinters at once", new("beam_sliver", 1, 260, 200, 1, 2400, 900)),
        (8054, "Rime: flakes that drift", new("beam_frost", 2, 130, 300, 3, 3400, 800)),
        (8055, "Halite: blocks", new("beam_salt", 1, 150, 500, 2, 3400, 1200)),
        (8056, "Druse: its bed of blades", new("beam_sliver", 2, 220, 110, 8, 3200, 800)),
        (8057, "Nettle: stings in passing", new("beam_seed", 2, 260, 140, 2, 2400, 900)),
        (8058, "Gorse: a ripe pod", new("missile_red", 4, 150, 300, 3, 4400, 1600, 250)),
        (8059, "Bramble: caltrops on the way", new("beam_burr", 2, 90, 400, 3, 3200, 1200)),
        (8060, "Sloe: from all thorns", new("beam_thorn", 1, 190, 260, 5, 3000, 900)),
        (8061, "Atlas: what it has drunk", new("beam_moon", 1, 170, 420, 4, 3400, 900)),
        (8062, "The ninth bell: its hoops answer", new("beam_toll", 1, 160, 480, 4, 3400, 900)),
        (8063, "Selenite: from every knot", new("beam_sliver", 1, 210, 260, 5, 3200, 800)),
        (8064, "The lost convoy: wagon after wagon", new("beam_thorn", 2, 180, 90, 12, 2800, 900)),
        (8065, "Pharos: along its beam", new("beam_knell", 1, 190, 240, 5, 3200, 900)),
        (8071, "A heavy ball", new("sphere_red", 2, 110, 0, 0, 0, 3600)),
        (8072, "A wheel of flakes", new("beam_frost", 1, 130, 0, 0, 0, 1200)),
        (8073, "A wheel of rings", new("beam_toll", 1, 150, 0, 0, 0, 1300)),
        (8074, "Two missiles that turn slowly", new("missile_red", 4, 140, 0, 0, 0, 2500, 300)),
        (8031, "A helper's spark", new("beam", 2, 1200, 150, 2, 2000, 300)),
        (BuffTables.EchoShot, "Boost card: echo", new("missile", 4, 700, 0, 0, 0, 2500, 900)),
    ];

    /// <summary>What falls out of thistles. Their ids are those that the table of drops names.</summary>
    static readonly (int Id, string Name, string Model)[] things =
    [
        (9001, "Score", "Crate"),
        (9002, "Credits", "Crate"),
        (9003, "Repair", "Beacon"),
        (9004, "Light", "Beacon"),
        (9005, "Time", "Beacon"),
        (FarBuoy, "The far buoy", "Beacon"),
    ];

    /// <summary>The place that some flights have to reach.</summary>
    public const int FarBuoy = 9011;

    const int Strengths = 40;

    // A squad of this power meets enemies of the strength 1, of twice the power 2, and so on.
    const int PowerStep = 500;

    // The strength for which the enemies are written.
    const double First = 3;

    /// <summary>The id of an enemy for a squad of some power.</summary>
    public static int Id(EnemyKind which, int squadPower) =>
        (int)which * 100 + Math.Clamp(squadPower / PowerStep, 1, Strengths);

    /// <summary>What an enemy is worth, however strong it is.</summary>
    public static int ScoreOf(int id) => Array.Find(kinds, it => (int)it.Which == id / 100)?.Score ?? 0;

    public static IEnumerable<ComputedTable> All()
    {
        var rows = new ComputedTable(
            "EnemyData01",
            "id,name,model,Type,hp,shield,power,crash_power,size,move_speed,normal_skill,start_pos,return_pos,view_time,"
                + "intro_speed,outtro_speed,return_speed,vimra_point,score_point,move_index,intro_index,outtro_index,return_index,"
                + "is_attack,is_target,is_damage,is_wave_check,is_move_end,aim_type,Armor_type,TargetDistanceMin,TargetDistanceMax,"
                + "AICallTime,AI,Sound_Engine,Sound_Destroy,Grade,Level,ItemDropGroup,HitAndCrashType,StringId,type_side,EraType"
        );
        var names = new ComputedTable("EnemyString", "id,Name_US");
        foreach (var kind in kinds)
        {
            names.Row((int)kind.Which, kind.Name);
            for (int strength = 1; strength <= Strengths; strength++)
                AddEnemy(rows, kind, strength);
        }
        foreach (var (id, name, model) in things)
        {
            names.Row(id, name);
            AddThing(rows, id, name, model);
        }
        return [rows, names];
    }

    static void AddEnemy(ComputedTable rows, Kind kind, int strength)
    {
        double much = strength / First;
        int Much(double value) => (int)Math.Round(value * much);
        bool isGreat = kind.Grade >= 5;
        rows.Row(
            (int)kind.Which * 100 + strength,
            kind.Name,
            kind.Model,
            0,
            Math.Max(1, Much(kind.Hull)),
            Much(kind.Shield),
            // In tenths
            Much(kind.Power * 10),
            Much(kind.Power * 3),
            kind.Size * 10,
            kind.Speed,
            kind.Skill,
            isGreat ? 650 : 520,
            230,
            isGreat ? 0 : 30000,
            isGreat ? 400 : 600,
            300,
            500,
            isGreat ? 50
                : kind.Grade > 0 ? 10
                : 2,
            kind.Score,
            kind.Path,
            1,
            0,
            0,
            kind.Skill > 0 ? 1 : 0,
            1,
            1,
            1,
            isGreat ? 0 : 1,
            1,
            isGreat ? 2
                : kind.Grade > 0 ? 1
                : 0,
            0,
            1200,
            isGreat ? 1000 : 0,
            kind.Rules,
            135,
            isGreat ? 124
                : kind.Grade > 0 ? 123
                : kind.Hull >= 200 ? 122
                : 121,
            kind.Grade,
            strength,
            kind.Drops,
            isGreat ? 2 : 0,
            (int)kind.Which,
            // The league and relief scale those that have a side and an era; the numbers are the same for all.
            1,
            1
        );
    }

    static void AddThing(ComputedTable rows, int id, string name, string model) =>
        rows.Row([
            id,
            name,
            model,
            4,
            1,
            0,
            0,
            0,
            1000,
            100,
            0,
            400,
            0,
            0,
            // How it comes and goes
            300,
            300,
            300,
            0,
            0,
            0,
            0,
            0,
            0,
            // Nobody shoots at it or waits for it
            0,
            0,
            0,
            0,
            1,
            0,
            4,
            0,
            0,
            0,
            "0",
            0,
            0,
            0,
            1,
            "0",
            2,
            id,
        ]);
}
