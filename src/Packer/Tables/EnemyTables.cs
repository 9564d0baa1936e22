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
