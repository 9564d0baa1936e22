using Vimra.Campaign;
using Vimra.Game;
using static Vimra.Packer.Enemies;
using static Vimra.Packer.EnemyTables;

namespace Vimra.Packer;

/// <summary>
/// Writes the script of a flight, in the order in which things happen. Times are seconds after the start of the wave.
/// </summary>
sealed partial class FlightScript
{
    const string Columns =
        "id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index,Value,enemy_show_delay,enemy_dir_x,enemy_dir_y,enemy_dir_z,"
        + "move_index,intro_index,mother_index,weapon_index,Mode_Point,Svalue,call_id,Stype,"
        // Only for entries that are changed in the editor, and for enemies on a flight past a boss.
        + "outtro_index,return_index,move_speed,Wave_Shift";

    public ComputedTable Table { get; }

    /// <summary>The score of all enemies so far.</summary>
    public int Score { get; private set; }

    /// <summary>The id of the next row, for <see cref="RepeatFromRow"/>.</summary>
    public int NextRow => nextRow;

    // The stage for whose squads the flight is made; null for scripts that show the editor something.
    CampaignTables.Stage? stage;

    // The ids of the next row and of the present wave.
    int nextRow;
    int wave = -1;

    // The number of enemies that can still come in two ranks in this wave.
    int room = Crowd;

    // The factor for the pauses of this wave.
    double pace = 1;

    // The id of the boss; 0 for none.
    int boss;

    // The line that is said after a victory; 0 for none.
    int victoryLine;

    /// <param name="name">The name in the stage editor.</param>
    public FlightScript(string file, string name)
    {
        Table = new(file, Columns);
        Add(("name", name), ("enemy_data", "EnemyData01.csv"));
    }

    public FlightScript(CampaignTables.Stage stage)
        : this(stage.Script, stage.Name) => this.stage = stage;

    /// <summary>A flight outside the campaign, for the squads of one of its stages.</summary>
    public FlightScript(string file, CampaignTables.Stage like)
        : this(file, file.Replace("Wave_", "")) => stage = like;

    /// <summary>How far along the road the next groups have their places, on flights over a road.</summary>
    public int Ahead { get; set; }

    /// <summary>
    /// Whether the flight follows a road. Its waves don't wait for those before, so groups have no second rank.
    /// </summary>
    public bool IsOfRoad { get; init; }

    int Level => stage?.Level ?? 1;

    /// <summary>Whether the stage is at least hard.</summary>
    public bool IsHard => Level >= 2;

    /// <summary>Whether the stage is at least extreme.</summary>
    public bool IsExtreme => Level >= 3;

    /// <summary>
    /// Stretches the time between the groups of a wave: the one number to change when flights are too hasty or too slow.
    /// </summary>
    const double Pace = 1.35;

    /// <summary>A new wave. It begins when all of the one before have gone, or have had their time.</summary>
    /// <param name="patience">Seconds after which the next wave comes anyway; 0 waits until all enemies have gone.</param>
    public FlightScript Wave(double patience = 14)
    {
        pace = patience > 0 ? Pace : 1;
        room = patience > 0 ? Crowd : int.MaxValue;
        Begin(++wave, patience);
        return this;
    }

    /// <summary>A breath before something hard: only mines drift by.</summary>
    public FlightScript Breath() =>
        Wave(5).Fly(Formation.Pair, EnemyKind.Mine, 0.3).Fly(Formation.Alone, EnemyKind.Mine, 1.5);

    /// <summary>A group of enemies, made for the squads that this flight recommends.</summary>
    /// <param name="carrier">In the league: which of the round's carriers the last of them is, 1 to 5; 0 for none.</param>
    public FlightScript Fly(Formation formation, EnemyKind who, double after = 0, int carrier = 0)
    {
        int start = Milliseconds(after * pace);
        if (HasWalls)
            formation = formation.BetweenWalls;
        foreach (var (i, (delay, x, z)) in formation.Places.Index())
            Row(
                carrier > 0 && i == formation.Places.Length - 1
                    ? ACT_TYPE.ChallengeEnemyCall_1 + (carrier - 1)
                    : ACT_TYPE.EnemyCall,
                IdOf(who),
                start + delay,
                Aside(x),
                z + Ahead,
                (int)formation.Path
            );
        room -= formation.Places.Length;
        if (KindOf(who).Bulk != Bulk.Small || IsOfRoad || isPast || room < 0)
            return this;
        // The second rank: a little later, on the other side and above the first
        foreach (var (delay, x, z) in formation.Places)
            Row(
                ACT_TYPE.EnemyCall,
                IdOf(who),
                start + delay + 350,
                -Aside(x) * 4 / 5,
                z + Ahead + 25,
                (int)formation.Path,
                height: RankHeight
            );
        room -= formation.Places.Length;
        return this;
    }

    /// <summary>Multiplies the width of all formations. No place is further to the side than the limits below.</summary>
    const double Spread = 1.4;
    const int Outermost = 84,
        NearWalls = 66,
        RankHeight = 34;

    bool HasWalls => stage?.Map is Map.Sluice or Map.QuietSluice or Map.Lowtown or Map.OpenLowtown;

    int Aside(int x)
    {
        if (HasWalls)
            return (int)Math.Clamp(x * Spread, -NearWalls, NearWalls);
        int most = Math.Max(Outermost, Math.Abs(x));
        return (int)Math.Clamp(x * Spread, -most, most);
    }

    /// <summary>
    /// The enemies of a wave with a time limit after which the picture is full, so that later groups come in one rank.
    /// </summary>
    const int Crowd = 14;

    /// <summary>An enemy that draws walls of shots across the way.</summary>
    public FlightScript Draw(Walls walls, double after = 0.5)
    {
        Row(
            ACT_TYPE.EnemyCall,
            Id(KinAt(stage?.Map ?? default, EnemyKind.Carder), stage?.Walls ?? 0),
            Milliseconds(after * pace),
            z: Ahead,
            intro: (int)Arrival.OverTheTop,
            fight: (int)walls
        );
        return this;
    }

    /// <summary>An enemy with others hidden behind it.</summary>
    public FlightScript Behind(EnemyKind front, EnemyKind who, int x, double after = 0) =>
        Fly(Formation.Alone.Moved(x), front, after)
            .Fly((KindOf(who).Bulk == Bulk.Large ? Formation.Rank : Formation.Column).Moved(x, 22), who, after + 0.3);

    /// <summary>A carrier with its load. Enemies that still hang on it fall with it, except those of a Gorse.</summary>
    /// <param name="nth">A different number for each equal carrier of a wave, so that each finds its own load.</param>
    public FlightScript Carry(EnemyKind who, EnemyKind load, int count, int x, double after = 0, int nth = 0)
    {
        int carrier = Id(who, Power, nth);
        Call(carrier, Milliseconds(after * pace), x);
        for (int place = 1; place <= count; place++)
            Row(ACT_TYPE.TransportEnemyCall, IdOf(load), mother: carrier, mount: place);
        return this;
    }

    /// <summary>Brings in what the squad protects: a ship that flies along, or a thing that stays.</summary>
    public FlightScript Along(EnemyKind who)
    {
        Call(IdOf(who), delay: 500, path: Arrival.PastTheShips);
        return this;
    }

    /// <summary>Others jump in and fight beside the squad for a while; so does the companion, if the player has one.</summary>
    public FlightScript Help(EnemyKind who, double after)
    {
        foreach (var (delay, x, z) in ((int, int, int)[])[(0, -46, 96), (350, 44, 112), (700, -4, 134)])
            Jump(IdOf(who), Milliseconds(after) + delay, x, z);
        return Do(ACT_TYPE.CallFriend, 1, after + 1).Do(ACT_TYPE.OutFriend, 1, after + 22);
    }

    /// <summary>Enemies that nobody has seen coming: they jump into the midst of the field.</summary>
    /// <param name="places">To the side, and how far ahead of the ships.</param>
    public FlightScript Ambush(EnemyKind who, double after, params (int X, int Z)[] places)
    {
        int path = KindOf(who).Course == Course.Rams ? JumpsAndRams : JumpsAndComes;
        for (int i = 0; i < places.Length; i++)
            Jump(IdOf(who), Milliseconds(after * pace) + 250 * i, places[i].X, places[i].Z, path);
        return this;
    }

    /// <param name="path">The path from then on; 0 for the enemy's own one.</param>
    void Jump(int enemy, int delay, int x, int z, int path = 0)
    {
        Act(
            ACT_TYPE.EnemyHyper,
            ("enemy_index", enemy),
            ("enemy_show_delay", delay),
            ("enemy_dir_x", x),
            ("enemy_dir_y", 0),
            ("enemy_dir_z", z),
            ("move_index", path),
            ("intro_index", 0),
            ("Svalue", JumpsIn),
            ("Stype", "HyperAni")
        );
        Score += ScoreOf(enemy);
    }

    // A row of the table of animations.
    const int JumpsIn = 7;

    // Paths for enemies that jump in near the ships. Their own ones would first lead them far away.
    const int JumpsAndComes = 30,
        JumpsAndRams = 41;

    /// <summary>An enemy that comes back. Each pass begins on a path, at some place to the side.</summary>
    public FlightScript Returning(EnemyKind who, double after, params (int X, Arrival Path)[] passes)
    {
        foreach (var (x, path) in passes.Skip(1))
            Row(ACT_TYPE.LinkEnemyCall, IdOf(who), x: x, intro: (int)path);
        Call(IdOf(who), Milliseconds(after), passes[0].X, path: passes[0].Path);
        return this;
    }

    /// <summary>Shells from beyond the field, one after the other, each down its lane.</summary>
    /// <param name="lanes">To the side.</param>
    public FlightScript Shells(double after, params int[] lanes)
    {
        for (int i = 0; i < lanes.Length; i++)
            Act(
                ACT_TYPE.SkillIDCall,
                ("enemy_index", EnemyGuns.HeavyShell),
                ("enemy_show_delay", Milliseconds(after) + 350 * i),
                ("enemy_dir_x", lanes[i]),
                ("enemy_dir_y", 0),
                ("enemy_dir_z", Beyond),
                ("Svalue", BlowFor(Power)),
                ("Stype", "Power")
            );
        return this;
    }

    const int Beyond = 620;

    /// <summary>Guns on both sides of a road, which are there before its first wave.</summary>
    /// <param name="places">How far along it.</param>
    public FlightScript Guns(EnemyKind who, int aside, int height, params int[] places)
    {
        for (int i = 0; i < places.Length; i++)
            Row(
                ACT_TYPE.Vorlance,
                IdOf(who),
                x: i % 2 == 0 ? -aside : aside,
                z: places[i],
                // The angle at which they stand, in place of a path
                intro: 180,
                height: height
            );
        return this;
    }

    /// <summary>Adds the wave that a stage's boss may call for help. The boss's rules name its number.</summary>
    public void ReinforcementsOf(CampaignTables.Stage caller, Action<FlightScript> write)
    {
        (stage, pace, room) = (caller, 1, int.MaxValue);
        CalledWave(caller.Era * 10000 + caller.Side * 1000 + caller.Level * 100 + caller.Number);
        write(this);
    }

    /// <summary>The buoy at the end of the way, for the task that leads to it. At first it is only a light.</summary>
    public FlightScript Buoy()
    {
        Call(FarBuoy, path: default);
        return this;
    }

    /// <summary>Begins a wave that comes only when it is called, by a number of its own.</summary>
    public FlightScript CalledWave(int number)
    {
        Add(("call_id", number));
        return this;
    }

    /// <summary>Ends the script. After a success the last line is said, if there is one.</summary>
    public FlightScript Finish()
    {
        if (victoryLine == 0)
            return this;
        Begin(Won, 0);
        // Players can't steer any more, so this takes no longer than the line to be read. Meanwhile the squad gathers, unless
        // the lead leaves alone: the others would stay behind at the sides of the picture.
        if (stage is not { LeavesAlone: true })
            Do(ACT_TYPE.WingManCall, 1);
        return Do(ACT_TYPE.SpeechCall, victoryLine).Do(ACT_TYPE.BattleEnd, 1, 1.2);
    }

    /// <summary>Ends the script with the waves that follow success and failure.</summary>
    public ComputedTable End()
    {
        foreach (int end in (int[])[Won, Lost])
        {
            Begin(end, 0);
            Do(ACT_TYPE.BattleEnd, 1, 1);
        }
        return Table;
    }

    /// <summary>A single enemy, by its id.</summary>
    /// <param name="delay">Milliseconds.</param>
    public void Call(int enemy, int delay = 0, int x = 0, int z = 0, Arrival path = Arrival.Straight) =>
        Row(ACT_TYPE.EnemyCall, enemy, delay, x, z, (int)path);

    /// <summary>An enemy of any kind of entry, in the columns that all of them have.</summary>
    /// <param name="delay">Milliseconds.</param>
    /// <param name="z">How far behind the others.</param>
    /// <param name="intro">The path on which it comes. Some kinds of entries have another number there.</param>
    /// <param name="mother">The id of the enemy that carries it; 0 for none.</param>
    /// <param name="mount">Its place on that enemy.</param>
    /// <param name="fight">The path on which it fights; 0 for its own.</param>
    void Row(
        ACT_TYPE act,
        int enemy,
        int delay = 0,
        int x = 0,
        int z = 0,
        int intro = 0,
        int mother = 0,
        int mount = 0,
        int height = 0,
        int fight = 0
    )
    {
        int score = ScoreOf(enemy);
        // Enemies that get past damage the place that is defended, by their score. Friends have none, and may leave.
        int costs = stage is { Guards: true } && score > 0 ? Math.Clamp(score / 100, 1, 8) : 0;
        // Paths would lead to places that the squad passes. Without any, enemies come straight at it.
        bool isStraight = isPast && mother == 0;
        Act(
            act,
            [
                ("enemy_index", enemy),
                ("enemy_show_delay", delay),
                ("enemy_dir_x", x),
                ("enemy_dir_y", height),
                ("enemy_dir_z", z),
                ("move_index", isStraight ? -1 : fight),
                ("intro_index", isStraight ? -1 : intro),
                ("mother_index", mother),
                ("weapon_index", isStraight ? 0 : mount),
                ("Mode_Point", costs),
                .. isStraight ? straightOn : [],
            ]
        );
        Score += score;
    }

    // Values of wave_index: the waves that follow success and failure.
    const int Won = -1,
        Lost = -2;

    void Begin(int wave, double patience) => Add(("wave_index", wave), ("wave_wait_time", Milliseconds(patience)));

    void Act(ACT_TYPE act, params (string Column, object Value)[] cells) => Add([("Type", act), .. cells]);

    void Add(params (string Column, object Value)[] cells) => Table.ShortRow([("id", nextRow++), .. cells]);

    double Power => stage?.Strength ?? 0;

    int IdOf(EnemyKind who) => Id(KinAt(stage?.Map ?? default, who), Power);

    static int Milliseconds(double seconds) => (int)Math.Round(seconds * 1000);
}
