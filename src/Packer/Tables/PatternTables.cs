using Vimra.Game;
using static Vimra.Game.SKILLFUNCTION_DATA_LIST;
using static Vimra.Packer.ShipSkillTables;
using Value = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Packer;

/// <summary>
/// Patterns that enemies draw with their shots. Every shot is a skill with a way of its own; one calls the next, so the first
/// fires them all.
/// </summary>
static class PatternTables
{
    // The first shot of each pattern, by which rules and weapons call it. A pattern has room up to the next number. New ones go on
    // from 9361 to 9399.
    public const int Handful = 8201,
        Comb = 8241,
        Ring = 8281,
        Tolls = 8321,
        Spiral = 8361,
        Petals = 8401,
        Wings = 8441,
        CurtainLeft = 8481,
        CurtainMiddle = 8501,
        CurtainRight = 8521,
        Lattice = 8541,
        Scale = 8581,
        Pincers = 8601,
        Lighthouse = 8641,
        Hail = 8681,
        Chevron = 8701,
        Lantern = 8721,
        Needle = 8741,
        SmallRing = 8751,
        Spray = 8761;

    /// <summary>
    /// Walls across the whole field. Their lanes are those of the field, wherever the enemy is that draws them. Each leaves a way
    /// that is three ships wide.
    /// </summary>
    public const int GateLeft = 8801,
        GateMiddle = 8811,
        GateRight = 8821,
        HalfLeft = 8831,
        HalfRight = 8841,
        Weave = 8851,
        SlantLeft = 8861,
        SlantRight = 8881,
        River = 8901,
        RiverBack = 8941,
        Doors = 8981,
        BeatLeft = 9201,
        BeatRight = 9241,
        FunnelLeft = 9281,
        FunnelRight = 9321;

    /// <summary>Shots that a single enemy fires by itself, again and again.</summary>
    public const int Caltrop = 8771,
        Whirl = 8772,
        Mending = 8773,
        Wingbeat = 8774,
        Seed = 8775,
        Gaze = 8776;

    /// <summary>A barrage on the lead, with a warning before it.</summary>
    const int Barrage = 8780;

    // Skills after which an enemy's shots leave buffs on the ships that they hit.
    static readonly (int Id, string Name, int[] Buffs)[] gifts =
    [
        (8791, "Its shots are cold", [BuffTables.Cold]),
        (8792, "Its shots deafen", [BuffTables.Deafened]),
        (8793, "Its shots take light away", [BuffTables.Dimmed]),
        (8794, "Its shots dazzle", [BuffTables.Dazzled]),
        (8795, "Its shots crack hulls", [BuffTables.Cracked]),
        (8796, "Its shots burn on", [BuffTables.OnFire]),
        (8797, "Its shots make hulls brittle", [BuffTables.Brittle]),
        (8798, "Its shots clog launchers", [BuffTables.Clogged, BuffTables.CloggedHeavy]),
    ];

    // Ways of the table of paths: straight ones from 301 on, five degrees apart and clockwise; lanes of a curtain from its left
    // end; two rows that cross; two wings that open and close again.
    const int Straight = 301,
        Lanes = 381,
        FromLeft = 401,
        FromRight = 411,
        LeftWing = 421,
        RightWing = 431;

    // Lanes of the field, ten units apart from its left edge to its right one. Places there are units from the middle.
    const int FieldLanes = 451,
        FieldEdge = 100,
        LaneGap = 10;

    // The distance between the bars of a wall.
    const int BarGap = 20;

    /// <param name="After">Milliseconds after the shot before it.</param>
    /// <param name="Way">A path; 0 flies at the target.</param>
    readonly record struct Part(int After, int Way);

    /// <param name="Speed">Units a second.</param>
    /// <param name="Rate">Thousandths of the shooter's power.</param>
    sealed record Pattern(int Id, string Name, string Model, Part[] Parts, int Speed = 150, int Rate = 1000);

    /// <summary>The model of walls: bars that join, so that the way through is the only hole.</summary>
    const string Bars = "beam_wall";

    // What patterns do when they hit, in thousandths of the shooter's power. Attentive players avoid the plain ones easily, and see
    // walls from far away. So these hit hard, and fights with bosses ask for attention, too.
    const int PlainRate = 2500;

    /// <summary>For a light that sweeps over the whole way.</summary>
    const int SweepRate = 6500;
    const int WallRate = 12000;

    /// <summary>For walls that leave half of the way free, or its middle.</summary>
    const int HalfWallRate = 13000;

    /// <summary>For walls with more gaps than bars. Their single pieces are hit more often.</summary>
    const int GappedWallRate = 8000;

    /// <summary>For walls that follow each other.</summary>
    const int WallAfterWallRate = 6700;

    static readonly Pattern[] patterns =
    [
        new(Handful, "Five in a fan", "beam_thorn", [.. Fan(-20, 20, step: 10)], Speed: 170),
        new(
            Comb,
            "A fan and one through its gaps",
            "beam_thorn",
            [.. Fan(-35, 35, step: 10), .. After(500, Fan(-30, 30, step: 10)), .. After(500, Fan(-35, 35, step: 10))],
            Speed: 165,
            Rate: 1300
        ),
        new(Ring, "A ring", "beam_toll", [.. Fan(0, 350, step: 10)], Rate: PlainRate),
        new(
            Tolls,
            "Three rings each a little further round",
            "beam_toll",
            [.. Fan(-75, 75, step: 15), .. After(700, Fan(-70, 80, step: 15)), .. After(700, Fan(-80, 70, step: 15))],
            Rate: PlainRate
        ),
        new(
            Spiral,
            "A spiral of two turns",
            "beam_dust",
            [.. Sweep(from: 0, step: 25, count: 40, every: 60)],
            Rate: 900
        ),
        new(
            Petals,
            "Two sweeps that turn against each other",
            "beam_moon",
            [
                .. Sweep(from: -75, step: 10, count: 16, every: 110)
                    .Zip(Sweep(from: 75, step: -10, count: 16, every: 0), (a, b) => new[] { a, b })
                    .SelectMany(it => it),
            ],
            Rate: 900
        ),
        new(
            Wings,
            "Two wings that open and close again",
            "beam_moon",
            [
                .. Enumerable
                    .Range(0, 24)
                    // Pairs of shots, on the three ways of each wing in turns
                    .Select(i => new Part(i % 2 == 0 ? 200 : 0, (i % 2 == 0 ? LeftWing : RightWing) + i / 2 % 3)),
            ]
        ),
        new(CurtainLeft, "A curtain open on the left", "beam_thorn", [.. Curtain(gap: 1)], Rate: PlainRate),
        new(CurtainMiddle, "A curtain open in the middle", "beam_thorn", [.. Curtain(gap: 4)], Rate: PlainRate),
        new(CurtainRight, "A curtain open on the right", "beam_thorn", [.. Curtain(gap: 7)], Rate: PlainRate),
        new(
            Lattice,
            "Two rows that cross",
            "beam_sliver",
            [
                .. Enumerable
                    .Range(0, 24)
                    // Eight at once: four from each side
                    .Select(i => new Part(i % 8 == 0 ? 900 : 0, (i % 2 == 0 ? FromLeft : FromRight) + i % 8 / 2)),
            ],
            Rate: 1500
        ),
        new(
            Scale,
            "One lane after the other",
            "beam_salt",
            [.. Enumerable.Range(0, 9).Select(i => new Part(i == 0 ? 0 : 170, Lanes + 1 + i))],
            Speed: 190,
            Rate: PlainRate
        ),
        new(
            Pincers,
            "From both sides to the middle and then through it",
            "beam_burr",
            [
                .. Enumerable
                    .Range(0, 16)
                    // Pairs, each five degrees nearer to the middle
                    .Select(i => new Part(i % 2 == 0 ? 130 : 0, Way(SideOf(i) * (45 - i / 2 * 5)))),
                new(900, Way(0)),
                new(150, Way(0)),
                new(150, Way(0)),
            ],
            Rate: PlainRate
        ),
        new(
            Lighthouse,
            "A light that turns; there is a shutter in it",
            "beam_knell",
            [.. Shutter()],
            Speed: 180,
            Rate: SweepRate
        ),
        new(
            Hail,
            "Three times three at whoever looks",
            "beam_seed",
            [.. Enumerable.Range(0, 9).Select(i => new Part(i % 3 == 0 ? 600 : 90, 0))],
            Speed: 210,
            Rate: 900
        ),
        new(
            Chevron,
            "An arrow that grows wider",
            "beam_sliver",
            [
                new(0, Way(0)),
                .. Enumerable.Range(2, 14).Select(i => new Part(i % 2 == 0 ? 130 : 0, Way(SideOf(i) * (i / 2) * 5))),
            ],
            Speed: 170,
            Rate: PlainRate
        ),
        new(GateLeft, "A wall with a gate on the left", Bars, [.. Gate(-40)], Rate: WallRate),
        new(GateMiddle, "A wall with a gate in the middle", Bars, [.. Gate(0)], Rate: HalfWallRate),
        new(GateRight, "A wall with a gate on the right", Bars, [.. Gate(40)], Rate: WallRate),
        new(Doors, "A wall with two doors", Bars, [.. Wall(x => Near(x, 60) || Near(x, -60))], Rate: WallRate),
        new(HalfLeft, "A wall on the left", Bars, [.. Wall(x => x > 0)], Rate: HalfWallRate),
        new(HalfRight, "A wall on the right", Bars, [.. Wall(x => x < 0)], Rate: HalfWallRate),
        new(
            Weave,
            "Two rows and each before the gaps of the other",
            Bars,
            [.. Row(-90, -30, 30, 90), .. After(900, Row(-60, 0, 60))],
            Rate: GappedWallRate
        ),
        new(
            SlantLeft,
            "A slanting wall from the left",
            Bars,
            [.. Gate(40).Select((it, i) => it with { After = i == 0 ? 0 : 110 })],
            Speed: 160,
            Rate: WallRate
        ),
        new(
            SlantRight,
            "A slanting wall from the right",
            Bars,
            [.. Gate(-40).Reverse().Select((it, i) => it with { After = i == 0 ? 0 : 110 })],
            Speed: 160,
            Rate: WallRate
        ),
        new(
            River,
            "A way that leads to the right",
            Bars,
            [.. Gates(every: 450, -40, -20, 0, 20, 40)],
            Rate: WallAfterWallRate
        ),
        new(
            RiverBack,
            "A way that leads to the left",
            Bars,
            [.. Gates(every: 450, 40, 20, 0, -20, -40)],
            Rate: WallAfterWallRate
        ),
        new(
            BeatLeft,
            "Three on the right and then left",
            Bars,
            [.. Gates(every: 700, 40, 40, 40, -40)],
            Rate: WallAfterWallRate
        ),
        new(
            BeatRight,
            "Three on the left and then right",
            Bars,
            [.. Gates(every: 700, -40, -40, -40, 40)],
            Rate: WallAfterWallRate
        ),
        new(FunnelLeft, "A way that grows narrow on the left", Bars, [.. Narrowing(-40)], Rate: WallAfterWallRate),
        new(FunnelRight, "A way that grows narrow on the right", Bars, [.. Narrowing(40)], Rate: WallAfterWallRate),
        // The ring that bursts out of a lantern
        new(Lantern + 1, "A lantern: its ring", "beam_dust", [.. Fan(-100, 100, step: 20)], Rate: 800),
        new(Spray, "A burr shakes itself", "beam_thorn", [.. Fan(-25, 25, step: 10)], Speed: 160),
        new(SmallRing, "The last word of a bell", "beam_toll", [.. Fan(-60, 60, step: 20)], Rate: 700),
    ];

    /// <summary>Adds all patterns and single shots to the tables of skills.</summary>
    public static void AddTo(ComputedTable skills, ComputedTable functions)
    {
        AddPatterns(skills);
        AddAimed(skills, functions);
        AddOwn(skills, functions);
        AddGifts(skills, functions);
        AddBarrage(skills, functions);
    }

    static void AddPatterns(ComputedTable skills)
    {
        foreach (var pattern in patterns)
            for (int i = 0; i < pattern.Parts.Length; i++)
            {
                bool isLast = i == pattern.Parts.Length - 1;
                Add(
                    skills,
                    pattern.Id + i,
                    pattern.Name,
                    new(
                        pattern.Model,
                        Speed: pattern.Speed,
                        Pause: pattern.Parts[i].Way >= FieldLanes ? BeginsInField : 0,
                        Rate: pattern.Rate
                    ),
                    way: pattern.Parts[i].Way,
                    // Only the first counts how many follow it.
                    links: i == 0 ? pattern.Parts.Length - 1 : 0,
                    delay: isLast ? 0 : pattern.Parts[i + 1].After,
                    next: isLast ? 0 : pattern.Id + i + 1
                );
            }
    }

    /// <summary>Shots that rules fire at a place: a lantern that bursts on its way, and those that a line announces.</summary>
    static void AddAimed(ComputedTable skills, ComputedTable functions)
    {
        Add(
            skills,
            Lantern,
            "A lantern that bursts on its way",
            new("sphere_red", From: Launchers, Speed: 150, Rate: 1500),
            function: Lantern
        );
        AddFunction(
            functions,
            Lantern,
            FUNCTION.MoveLinkSkill,
            0,
            (Value.Distance, 130),
            (Value.Skill_ID, Lantern + 1)
        );
        const int LineTime = 1200;
        Add(skills, Needle, "Where its line has pointed", new("beam_sliver", Speed: 260, Rate: 1900), sign: LineTime);
        Add(
            skills,
            Gaze,
            "A beam that stands where its line has pointed",
            new("beam_Dunmaul", Pause: 500, Rate: 250),
            sign: LineTime,
            life: 1600
        );
    }

    /// <summary>Shots that a single enemy fires by itself.</summary>
    static void AddOwn(ComputedTable skills, ComputedTable functions)
    {
        Add(
            skills,
            Caltrop,
            "A thorn that lies in the way",
            new("beam_burr", Speed: 55, Delay: 900, Count: 5, Pause: 2200, Rate: 1500),
            life: 8000
        );
        // The way turns with the ship, so that a ship that spins draws a spiral.
        Add(
            skills,
            Whirl,
            "One on each side as it turns",
            new("beam_frost", Speed: 150, Delay: 130, Count: 22, Pause: 2600, Rate: 800),
            way: -Straight
        );
        Add(skills, Mending, "Mends those around it", Unarmed, function: Mending);
        AddFunction(
            functions,
            Mending,
            FUNCTION.HPRepair,
            0,
            (Value.ApplyTo, EnemiesNear),
            (Value.ApplyArea, 110),
            (Value.ApplyNum, 4),
            (Value.HPRepairPer, 10)
        );
        Add(skills, Wingbeat, "Stuns who is near", Unarmed, function: Wingbeat);
        AddFunction(functions, Wingbeat, FUNCTION.EMP, 0, (Value.Area, 295), (Value.ApplyTime, 1800));
        Add(
            skills,
            Seed,
            "A seed that follows for three seconds",
            new("missile_red", From: Launchers, Speed: 150, Rate: 2500, Follow: 60),
            function: Seed
        );
        AddFunction(
            functions,
            Seed,
            FUNCTION.MissileHomingBomb,
            3000,
            (Value.HomingSpeedRatio, 100),
            (Value.HomingLimitTime, 3)
        );
    }

    static void AddGifts(ComputedTable skills, ComputedTable functions)
    {
        foreach (var (id, name, buffs) in gifts)
        {
            Add(skills, id, name, Unarmed, function: id);
            AddFunction(functions, id, FUNCTION.PowerUp, 600_000, buffs.Select(it => (Value.SkillBuffDataID, it)));
        }
    }

    static void AddBarrage(ComputedTable skills, ComputedTable functions)
    {
        Add(
            skills,
            Barrage,
            "A barrage on whoever leads",
            new("sphere_red", Speed: 800, Delay: 450, Rate: 2000),
            function: Barrage
        );
        AddFunction(
            functions,
            Barrage,
            FUNCTION.ConcentratedAttack,
            6000,
            (Value.WarningBool, 1),
            (Value.AimTime, 2500),
            (Value.AimUISpeed, 300),
            (Value.ConcentratedArea, 1500),
            (Value.Speed, 250_000)
        );
    }

    /// <param name="way">A path; 0 flies at the target.</param>
    /// <param name="links">The number of shots that follow the first one of a pattern.</param>
    /// <param name="delay">Milliseconds until the next shot.</param>
    /// <param name="next">The id of the next shot; 0 for none.</param>
    /// <param name="sign">Milliseconds for which a line follows the ship that it will hit; 0 for no line.</param>
    /// <param name="life">Milliseconds for which the shot flies; 1 leaves that to its speed.</param>
    static void Add(
        ComputedTable skills,
        int id,
        string name,
        Shot shot,
        int way = 0,
        int links = 0,
        int delay = 0,
        int next = 0,
        int function = 0,
        int sign = 0,
        int life = 1
    ) =>
        shot.AddTo(
            skills,
            id,
            name,
            function,
            DAMAGE_ARMOR_TYPE.None,
            life,
            ("point", way),
            ("LinkCount", links),
            ("LinkDelay", delay),
            ("LinkSkill_Id", next),
            ("DangerAlarm", sign > 0 || shot.Follow > 0 ? 1 : 0),
            // Where it strikes: 10000 is where the line last was.
            ("AttackPoint_Xaxis", sign > 0 ? 10000 : ""),
            ("SignAlarm", sign > 0 ? 1 : 0),
            ("SignAlarm_Time", sign)
        );

    // This pause tells the game that a way lies in the field, and doesn't begin where the shot is fired.
    const int BeginsInField = 2;

    /// <summary>-1 for the left and 1 for the right, in turns.</summary>
    static int SideOf(int i) => i % 2 * 2 - 1;

    /// <summary>The way in some direction: 0 degrees is at the ships of the player, 90 to the right.</summary>
    static int Way(int degrees) => Straight + (degrees + 360) % 360 / 5;

    /// <summary>Shots at once, at places of the field.</summary>
    static IEnumerable<Part> Row(params int[] places) =>
        places.Select(x => new Part(0, FieldLanes + (x + FieldEdge) / LaneGap));

    /// <summary>Bars across the whole field, except where it is open.</summary>
    /// <param name="isOpen">Whether a place is open, in units from the middle.</param>
    static IEnumerable<Part> Wall(Func<int, bool> isOpen) =>
        Row([
            .. Enumerable
                .Range(0, 2 * FieldEdge / BarGap + 1)
                .Select(i => BarGap * i - FieldEdge)
                .Where(x => !isOpen(x)),
        ]);

    /// <summary>A wall with a way through it.</summary>
    static IEnumerable<Part> Gate(int middle) => Wall(x => Near(x, middle));

    /// <summary>Whether a bar would close the way around a place, which is three ships wide.</summary>
    static bool Near(int x, int middle) => Math.Abs(x - middle) < 25;

    /// <summary>Wall after wall, so that a way winds through them.</summary>
    static IEnumerable<Part> Gates(int every, params int[] middles) =>
        middles.SelectMany((x, i) => After(i == 0 ? 0 : every, Gate(x)));

    /// <summary>Four walls round the same place, each nearer to it.</summary>
    static IEnumerable<Part> Narrowing(int middle) =>
        ((int[])[70, 50, 25, 25]).SelectMany(
            (room, i) => After(i == 0 ? 0 : 450, Wall(x => Math.Abs(x - middle) < room))
        );

    /// <summary>Shots at once, from one direction to another. All in degrees.</summary>
    static IEnumerable<Part> Fan(int from, int to, int step) => Sweep(from, step, (to - from) / step + 1, 0);

    /// <summary>Shots one after the other, each some degrees further round.</summary>
    static IEnumerable<Part> Sweep(int from, int step, int count, int every) =>
        Enumerable.Range(0, count).Select(i => new Part(i == 0 ? 0 : every, Way((from + step * i) % 360)));

    /// <summary>A light that turns. Every second part of its way is dark.</summary>
    static IEnumerable<Part> Shutter() =>
        Enumerable
            .Range(0, 25)
            .Where(i => i % 8 < 4)
            .Select(
                (i, n) =>
                    new Part(
                        n == 0 ? 0
                            : i % 8 == 0 ? 650
                            : 130,
                        Way(-60 + 5 * i)
                    )
            );

    static IEnumerable<Part> After(int delay, IEnumerable<Part> parts) =>
        parts.Select((it, i) => i == 0 ? it with { After = delay } : it);

    /// <summary>Eleven lanes, three of them free.</summary>
    /// <param name="gap">The first free lane, from 0 on the left.</param>
    static IEnumerable<Part> Curtain(int gap) =>
        Enumerable.Range(0, 11).Where(lane => lane < gap || lane > gap + 2).Select(lane => new Part(0, Lanes + lane));
}
