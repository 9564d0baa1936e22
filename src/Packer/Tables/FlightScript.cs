using Vimra.Campaign;
using Vimra.Game;
using static Vimra.Packer.EnemyTables;

namespace Vimra.Packer;

/// <summary>Walls of shots that an enemy draws. Each value is the path on which it does.</summary>
enum Walls
{
    /// <summary>Left half, right half.</summary>
    Halves = 501,

    /// <summary>With a gate that wanders.</summary>
    Gates,

    /// <summary>With a gate that jumps from side to side.</summary>
    Jumps,

    /// <summary>Two rows to weave through.</summary>
    Weaves,

    /// <summary>From one side to the other.</summary>
    Slants,

    /// <summary>Wall after wall, through which a way winds.</summary>
    Rivers,

    /// <summary>Some of each.</summary>
    All,

    /// <summary>With two doors, one on each side.</summary>
    Doors,

    /// <summary>In four time: three times the same gate, then the other.</summary>
    Beats,

    /// <summary>Round a way that grows narrow.</summary>
    Funnels,

    /// <summary>Halves and gates over a road, drawn more quickly, because no wave there waits for the one before.</summary>
    RoadHalves,
    RoadGates,

    /// <summary>With a gate in the middle, time after time.</summary>
    Middles,
    RoadMiddles,
}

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

    /// <summary>The id of the next row, for <see cref="AgainFrom"/>.</summary>
    public int NextRow => row;

    CampaignTables.Stage? stage;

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
        int start = Thousandths(after * pace);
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
                formation.Path
            );
        room -= formation.Places.Length;
        if (!IsSmall(who) || IsOfRoad || isPast || room < 0)
            return this;
        foreach (var (delay, x, z) in formation.Places)
            Row(
                ACT_TYPE.EnemyCall,
                IdOf(who),
                start + delay + 350,
                -Aside(x) * 4 / 5,
                z + Ahead + 25,
                formation.Path,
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

    /// <summary>Whether enemies of this kind are small. Those come in two ranks, the second above the first.</summary>
    static bool IsSmall(EnemyKind who) => ScoreOf((int)who * 100) <= 160;

    /// <summary>An enemy that draws walls of shots across the way.</summary>
    public FlightScript Draw(Walls walls, double after = 0.5)
    {
        Row(
            ACT_TYPE.EnemyCall,
            Id(KinAt(stage?.Map ?? default, EnemyKind.Carder), stage?.Walls ?? 0),
            Thousandths(after * pace),
            z: Ahead,
            path: Arrival.OverTheTop,
            fight: (int)walls
        );
        return this;
    }

    /// <summary>An enemy with others hidden behind it.</summary>
    public FlightScript Behind(EnemyKind front, EnemyKind who, int x, double after = 0) =>
        Fly(Formation.Alone.Moved(x), front, after)
            .Fly((ScoreOf(IdOf(who)) < 400 ? Formation.Column : Formation.Rank).Moved(x, 22), who, after + 0.3);

    /// <summary>A carrier with its load. Enemies that still hang on it fall with it, except those of a Gorse.</summary>
    /// <param name="nth">A different number for each equal carrier of a wave, so that each finds its own load.</param>
    public FlightScript Carry(EnemyKind who, EnemyKind load, int count, int x, double after = 0, int nth = 0)
    {
        int carrier = Id(who, Power, nth);
        Call(carrier, Thousandths(after * pace), x);
        for (int place = 1; place <= count; place++)
            Row(ACT_TYPE.TransportEnemyCall, IdOf(load), mother: carrier, mount: place);
        return this;
    }

    /// <summary>The boss of a chapter: it is presented, and then fights. The wave lasts until it falls.</summary>
    public FlightScript Great(EnemyKind who)
    {
        great = IdOf(who);
        Wave(0);
        bool isLate = who is EnemyKind.Pharos or EnemyKind.Emperor or EnemyKind.Garland or EnemyKind.Selenite;
        Act(
            ACT_TYPE.BossAnimation,
            ("Value", isLate ? LateGreatClip : 0),
            ("enemy_show_delay", 100),
            ("Svalue", great)
        );
        Do(ACT_TYPE.CameraChange, BossView, 0.5).Notify(NoticeOf(who), 2.5).Do(ACT_TYPE.BossGaugeCall, great, 2.5);
        Call(great);
        return this;
    }

    /// <summary>The notice about a boss: a row of the notices of waves.</summary>
    static int NoticeOf(EnemyKind boss) =>
        boss switch
        {
            EnemyKind.OldBurr => 2,
            EnemyKind.Carillon => 3,
            EnemyKind.Atlas => 4,
            EnemyKind.Pharos => 5,
            EnemyKind.Garland => 6,
            EnemyKind.Emperor => 7,
            EnemyKind.Selenite => 8,
            EnemyKind.Duellist => 11,
            _ => 1,
        };

    /// <summary>Parts on the mounts of the boss.</summary>
    public FlightScript Parts(EnemyKind part, params int[] mounts)
    {
        foreach (int mount in mounts)
            Row(ACT_TYPE.EnemyWeapon, IdOf(part), mother: great, mount: mount);
        return this;
    }

    /// <summary>Parts that keep their places beside the boss.</summary>
    public FlightScript Around(EnemyKind part, params (int X, int Z)[] places)
    {
        for (int i = 0; i < places.Length; i++)
            Row(
                ACT_TYPE.EnemyCall,
                IdOf(part),
                2600 + 100 * i,
                places[i].X,
                places[i].Z,
                Arrival.Beside,
                mother: great,
                mount: i + 1
            );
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
            Jump(IdOf(who), Thousandths(after) + delay, x, z);
        return Do(ACT_TYPE.CallFriend, 1, after + 1).Do(ACT_TYPE.OutFriend, 1, after + 22);
    }

    /// <summary>Enemies that nobody has seen coming: they jump into the midst of the field.</summary>
    /// <param name="places">To the side, and how far ahead of the ships.</param>
    public FlightScript Ambush(EnemyKind who, double after, params (int X, int Z)[] places)
    {
        for (int i = 0; i < places.Length; i++)
            Jump(IdOf(who), Thousandths(after * pace) + 250 * i, places[i].X, places[i].Z);
        return this;
    }

    void Jump(int enemy, int delay, int x, int z)
    {
        Act(
            ACT_TYPE.EnemyHyper,
            ("enemy_index", enemy),
            ("enemy_show_delay", delay),
            ("enemy_dir_x", x),
            ("enemy_dir_y", 0),
            ("enemy_dir_z", z),
            ("move_index", 0),
            ("intro_index", 0),
            ("Svalue", JumpsIn),
            ("Stype", "HyperAni")
        );
        Score += ScoreOf(enemy);
    }

    // A row of the table of animations.
    const int JumpsIn = 7;

    /// <summary>Enemies that come out of the boss's own gun ports, not out of the distance.</summary>
    public FlightScript Launch(EnemyKind who, double after, params int[] ports)
    {
        for (int i = 0; i < ports.Length; i++)
            Row(
                ACT_TYPE.CarrierEnemyCall,
                IdOf(who),
                Thousandths(after) + 600 * i,
                (i % 2 * 2 - 1) * (30 + 12 * i),
                // The boss, in place of a path
                path: (Arrival)(-great),
                mount: ports[i]
            );
        return this;
    }

    /// <summary>Shows an enemy or a friend in a second picture, until it leaves or falls.</summary>
    /// <param name="from">The distance of the camera.</param>
    public FlightScript Watch(EnemyKind who, double after, int from = 90) =>
        Do(ACT_TYPE.SubCamera, IdOf(who), after, more: from);

    /// <summary>Stops the battle to show the first two of a kind from near, side by side.</summary>
    public FlightScript ShowPair(EnemyKind who, double after) =>
        Do(ACT_TYPE.EnemyAnimation, PairClip, after, IdOf(who));

    // Rows of the table of cut scenes.
    const int LateGreatClip = 3,
        PairClip = 4;

    /// <summary>An enemy that comes back. Each pass begins on a path, at some place to the side.</summary>
    public FlightScript Returning(EnemyKind who, double after, params (int X, Arrival Path)[] passes)
    {
        foreach (var (x, path) in passes.Skip(1))
            Row(ACT_TYPE.LinkEnemyCall, IdOf(who), x: x, path: path);
        Call(IdOf(who), Thousandths(after), passes[0].X, path: passes[0].Path);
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
                ("enemy_show_delay", Thousandths(after) + 350 * i),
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
                path: (Arrival)180,
                height: height
            );
        return this;
    }

    /// <summary>Sets the clock of the flight.</summary>
    public FlightScript Clock(int seconds) => Do(ACT_TYPE.SetTimeLimit, 1000 * seconds);

    /// <summary>A wave that adds seconds to the flight's clock as it begins, so that quick squads gain time.</summary>
    public FlightScript Answer(int seconds) => Wave(Slow).Do(ACT_TYPE.AddTimeLimit, 1000 * seconds, 0.2);

    const double Slow = 26;

    /// <summary>A countdown. When it is over, the flight is lost, unless the boss has fallen.</summary>
    public FlightScript Hurry(int seconds, double after = 0) => Do(ACT_TYPE.CountDown, 1000 * seconds, after);

    /// <summary>All lights out: no display, no shots, wings folded.</summary>
    public FlightScript LightsOut(double after = 0) =>
        Do(ACT_TYPE.IsUiHide, 1, after)
            .Do(ACT_TYPE.IsAttackChange, 0, after)
            .Do(ACT_TYPE.IsShipTag, 0, after)
            .Do(ACT_TYPE.ShipChangeMode, 1, after);

    public FlightScript LightsOn(double after = 0) =>
        Do(ACT_TYPE.IsUiHide, 0, after)
            .Do(ACT_TYPE.IsAttackChange, 1, after)
            .Do(ACT_TYPE.IsShipTag, 1, after)
            .Do(ACT_TYPE.ShipChangeMode, 0, after);

    /// <summary>Adds the wave that a stage's boss may call for help. The boss's rules name its number.</summary>
    public void Called(CampaignTables.Stage by, Action<FlightScript> write)
    {
        (stage, pace, room) = (by, 1, int.MaxValue);
        OpenCall(by.Era * 10000 + by.Side * 1000 + by.Level * 100 + by.Number);
        write(this);
    }

    /// <summary>The buoy at the end of the way, for the task that leads to it. At first it is only a light.</summary>
    public FlightScript Buoy()
    {
        Call(FarBuoy, path: default);
        return this;
    }

    /// <summary>Warns of enemies that come from behind or out of nowhere.</summary>
    /// <param name="time">Milliseconds for which the warning stays.</param>
    public FlightScript Caution(double after = 0, int time = 1500) => Do(ACT_TYPE.Caution, time, after);

    /// <summary>Warns of a wave that is harder than the others.</summary>
    public FlightScript Warn() => Do(ACT_TYPE.Warning, 1800);

    /// <summary>A notice in the middle of the picture: a row of the notices of waves.</summary>
    public FlightScript Notify(int notice, double after) => Do(ACT_TYPE.WaveNotify, notice, after);

    /// <summary>Changes how fast the ground flows past.</summary>
    /// <param name="speed">Units a second.</param>
    /// <param name="over">The seconds that the change takes.</param>
    public FlightScript FlowTo(int speed, double over, double after = 0) =>
        Do(ACT_TYPE.MapFlowSpeedChange, speed, after, Thousandths(over));

    /// <summary>Changes how far the ground lies below the ships.</summary>
    /// <param name="over">The seconds that the change takes.</param>
    public FlightScript FloorTo(int depth, double over, double after = 0) =>
        Do(ACT_TYPE.MapFloorHeightChange, depth, after, Thousandths(over));

    /// <summary>One of the flight's own lines.</summary>
    public FlightScript Say(int line, double after = 1) => Speak(SpeechOf(stage!, line), after);

    /// <summary>A line that isn't the flight's own: one of <see cref="SpeechTables"/>.</summary>
    public FlightScript Speak(int speech, double after) => Do(ACT_TYPE.SpeechCall, speech, after);

    /// <summary>Teaches something. Only the lowest difficulty has lessons.</summary>
    public FlightScript Teach(Lesson lesson, double after = 1.5) =>
        stage is { Level: 1, Side: var side }
            ? Do(
                ACT_TYPE.TutorialEvent,
                lesson == Lesson.Afterglow ? (int)lesson + side : 10 * side + (int)lesson,
                after
            )
            : this;

    /// <summary>The line that is said when the flight has succeeded.</summary>
    public FlightScript Last(int line)
    {
        last = SpeechOf(stage!, line);
        return this;
    }

    public static int SpeechOf(CampaignTables.Stage stage, int line) =>
        (stage.Era * 10 + stage.Side) * 1000 + stage.Number * 10 + line;

    /// <summary>From now on only this clears the stage.</summary>
    public FlightScript Task(Goal goal) => Do(ACT_TYPE.StageClearMission, (int)goal);

    /// <summary>Only this clears the wave.</summary>
    public FlightScript TaskOfWave(Goal goal) => Do(ACT_TYPE.WaveClearMission, (int)goal);

    /// <summary>From now on the battle is seen from above.</summary>
    /// <param name="isFree">Whether the squad also flies ahead and back there, instead of only to the sides.</param>
    public FlightScript FromAbove(bool isFree = false) =>
        Do(ACT_TYPE.CameraChange, OnTheWay, more: isFree ? FreeTopView : TopView);

    /// <summary>From now on the battle is seen from behind the ships again.</summary>
    public FlightScript FromBehind() => Do(ACT_TYPE.CameraChange, OnTheWay, more: UsualView);

    // Rows of CameraData. The camera bends towards the last one on its way, so that the ships stay in the picture.
    const int UsualView = 1,
        BossView = 3,
        TopView = 4,
        FreeTopView = 21,
        OnTheWay = 5;

    /// <summary>Back to an earlier wave, as long as the task is not done.</summary>
    public FlightScript Again(int from, double after) => Do(ACT_TYPE.GoToWave, from, after);

    /// <summary>Back to a row of an earlier wave, so that the rows before it aren't repeated.</summary>
    public FlightScript AgainFrom(int row, double after) => Do(ACT_TYPE.GoToId, row, after);

    /// <summary>Something else that happens in the flight. Each <see cref="ACT_TYPE"/> has values of its own.</summary>
    /// <param name="more">A second value, of those that have one.</param>
    public FlightScript Do(ACT_TYPE act, int value, double after = 0, int more = 0)
    {
        Act(
            act,
            ("Value", value),
            ("enemy_show_delay", Thousandths(after)),
            // Some look for it here, some there.
            ("move_index", more),
            ("Svalue", more)
        );
        return this;
    }

    /// <summary>A wave that is called by a number of its own.</summary>
    public FlightScript OpenCall(int number)
    {
        Add(("call_id", number));
        return this;
    }

    /// <summary>A film over the battle: a row of the table of films.</summary>
    public FlightScript Film(int film, double after = 0)
    {
        Act(ACT_TYPE.CutScenePlay, ("enemy_index", film), ("enemy_show_delay", Thousandths(after)));
        return this;
    }

    /// <summary>Ends the script. After a success the last line is said, if there is one.</summary>
    public FlightScript Finish()
    {
        if (last == 0)
            return this;
        Begin(Won, 0);
        // Players can't steer any more, so this takes no longer than the line to be read. Meanwhile the squad gathers.
        return Do(ACT_TYPE.WingManCall, 1).Do(ACT_TYPE.SpeechCall, last).Do(ACT_TYPE.BattleEnd, 1, 1.2);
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
        Row(ACT_TYPE.EnemyCall, enemy, delay, x, z, path);

    void Row(
        ACT_TYPE act,
        int enemy,
        int delay = 0,
        int x = 0,
        int z = 0,
        Arrival path = default,
        int mother = 0,
        int mount = 0,
        int height = 0,
        int fight = 0
    )
    {
        int score = ScoreOf(enemy);
        // Enemies that get past damage the place that is defended, by their score.
        int costs = stage is { Defends: true } ? Math.Clamp(score / 100, 1, 8) : 0;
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
                ("intro_index", isStraight ? -1 : (int)path),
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

    void Begin(int wave, double patience) => Add(("wave_index", wave), ("wave_wait_time", Thousandths(patience)));

    void Act(ACT_TYPE act, params (string Column, object Value)[] cells) => Add([("Type", act), .. cells]);

    void Add(params (string Column, object Value)[] cells) => Table.ShortRow([("id", row++), .. cells]);

    double Power => stage?.Strength ?? 0;

    int IdOf(EnemyKind who) => Id(KinAt(stage?.Map ?? default, who), Power);

    static int Thousandths(double seconds) => (int)Math.Round(seconds * 1000);

    int row;
    int wave = -1;
    int room = Crowd;
    double pace = 1;
    int great;
    int last;
}
