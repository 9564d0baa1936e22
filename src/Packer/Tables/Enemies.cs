namespace Vimra.Packer;

/// <summary>The enemies of both sides, by their numbers. New ones join at the end, up to 89.</summary>
enum EnemyKind
{
    Mite = 1,
    Dart,
    Burr,
    Sentry,
    Mine,
    Husk,
    Shuttle,
    Freighter,
    Wreck,
    Target,
    Teasel = 11,
    OldBurr,
    Duellist,
    Overgrown,
    Stray,
    FirstBurr = 19,
    Nettle = 21,
    Spall,
    Lackey,
    Gong,
    Gorse,
    Bramble,
    Ermine,
    Chime,
    Footman,
    Sphinx,
    Rime,
    Sloe,
    Tocsin,
    Treble,
    Sliver,
    Drinker,
    Tenor,
    Halite,
    Druse,
    Kite,
    Carillon = 41,
    Atlas,
    Pharos,
    Emperor,
    Garland,
    Selenite,
    Burdock,
    TideBell,
    Keeper,
    Carder = 51,
    Spinner,
    Ringer,
    Cutter,
    Bombard,
    Sprout,
    Clapper = 61,
    Spine,
    Mirror,
    Wagon,
    Knot,
    Eye,
    Thorn,
    Jingle,
    Ferry = 71,
    Barge,
    SolacePatrol,
    VigilPatrol,
    Lamp,
    Rack,
    Packet = 79,
}

/// <summary>The enemies as the first stage meets them. <see cref="EnemyTables"/> makes them stronger for later ones.</summary>
static class Enemies
{
    /// <summary>An enemy. A value that its entry leaves out is that of most enemies.</summary>
    public sealed record Kind(EnemyKind Which)
    {
        /// <summary>The name that players read.</summary>
        public string Name { get; init; } = $"{Which}";

        public string Model { get; init; } = $"{Which}";

        /// <summary>Percents of the model.</summary>
        public int Size { get; init; }

        /// <summary>From 200 on the enemy falls with more noise, and ships that ram it are thrown further.</summary>
        public int Hull { get; init; }

        public int Shield { get; init; }

        /// <summary>The damage of a plain shot.</summary>
        public int Power { get; init; }

        /// <summary>The damage to a ship that the enemy rams, as a multiple of a plain shot's.</summary>
        public int Ram { get; init; } = 2;

        /// <summary>How fast the enemy flies its course, in units a second.</summary>
        public int Speed { get; init; } = 60;

        public Course Course { get; init; } = Course.StraightOn;
        public Look Look { get; init; }

        /// <summary>
        /// What the enemy fires by itself: one of <see cref="EnemyGuns"/> or <see cref="PatternTables"/>; 0 for nothing.
        /// </summary>
        public int Gun { get; init; }

        /// <summary>Whether the enemy shoots straight down its lane, not at a ship.</summary>
        public bool ShootsStraight { get; init; }

        /// <summary>
        /// <see cref="EnemyHabits"/>, or what <see cref="BossRules"/> gives. Only the first rule that holds acts. A rule that
        /// remembers something needs a slot of its own in EnemyAIData: rules that share one take each other's turn.
        /// </summary>
        public string[] Rules { get; init; } = [];

        /// <summary>Milliseconds between two checks of the rules.</summary>
        public int Think { get; init; } = 1000;

        /// <summary>Milliseconds after which the enemy flies home; 0 for never.</summary>
        public int Stays { get; init; } = 30000;

        /// <summary>Whether the enemy comes back for each pass that the script lists, until it is shot down.</summary>
        public bool ComesBack { get; init; }

        /// <summary>Whether the enemy drifts or stands, without an engine that could be heard.</summary>
        public bool IsSilent { get; init; }

        /// <summary>Enemies with 160 or less are small: they come in two ranks, one above the other.</summary>
        public int Score { get; init; }

        /// <summary>What the enemy may leave behind.</summary>
        public Drop[] Drops { get; init; } = [Drop.Score, Drop.Credits];

        public Role Role { get; init; }
    }

    public enum Role
    {
        Ordinary,

        /// <summary>A strong enemy with a sign over it.</summary>
        Elite,

        /// <summary>
        /// An elite enemy that draws walls of shots. Nothing aims at it or hurts it before it stands in its place, because a
        /// chance hit on its way would decide the flight.
        /// </summary>
        Drawer,

        Boss,

        /// <summary>A part of a boss: it stays where the boss is, and the wave waits for the boss alone.</summary>
        Part,

        /// <summary>A friend of the squad: nothing hits it, and waves don't wait for it.</summary>
        Friend,

        /// <summary>
        /// A gun on the ground that passes by. It comes and goes with that ground, and waves don't wait for it.
        /// </summary>
        OfPlace,
    }

    /// <summary>Where an enemy looks.</summary>
    public enum Look
    {
        Ahead,
        DownTheField,
        AtLead,
        Spinning = 5,
    }

    /// <summary>How an enemy flies while it fights: the paths of MoveData.</summary>
    public enum Course
    {
        /// <summary>In its place beside a boss, not on a mount.</summary>
        Beside = 9,
        StraightOn = 11,
        ToAndFro,
        HoldsItsPlace,
        WalksAcross,
        StaysUntilItFalls,
        Rams,
        Advances,
        SideToSide,
        StopsAndDarts,
        FarBack,
        BehindOthers,
        StandsAndTurns,
        NearerInSteps,
        Sways,
        TurnsAround,
        LeadsTheWay,
        Weaves,
        LetsGo,
        BesideTheSquad,
        SwingsUntilHit = 35,
        FliesAhead,
        MakesOff,
        DriftsBy,
        StandsUntilHit,
        BelowTheWay,
        SwingsLikeABell = 81,
        ComesNear,
        StandsAcross,
        Duels,
    }

    /// <summary>What enemies leave behind: the groups of ItemDropData.</summary>
    public enum Drop
    {
        Score = 1,
        Credits,

        /// <summary>Repairs or light.</summary>
        Repairs,

        /// <summary>More credits, and always some.</summary>
        Treasure,
        Time,
        Freight,
        Scrap,

        // Those of the league's carriers: always one of them.
        CarriedRepairs = 9,
        CarriedLight,
        CarriedScore,
    }

    // What the enemies of a role have in common, unless their own entries differ.
    static Kind Elite(EnemyKind which) =>
        new(which)
        {
            Role = Role.Elite,
            Look = Look.AtLead,
            Drops = [Drop.Credits, Drop.Repairs],
        };

    static Kind Drawer(EnemyKind which, string model, int size) =>
        Elite(which) with
        {
            Role = Role.Drawer,
            Model = model,
            Size = size,
            Hull = 240,
            Power = 12,
            Speed = 150,
            Course = Course.HoldsItsPlace,
            Rules = [EnemyHabits.SafeUntilInPlace],
            Think = 400,
            Score = 600,
        };

    static Kind Boss(EnemyKind which) =>
        new(which)
        {
            Role = Role.Boss,
            Speed = 40,
            Look = Look.AtLead,
            Gun = EnemyGuns.Boss,
            Stays = 0,
            Score = 10000,
            Drops = [Drop.Treasure],
        };

    /// <summary>The rules of a boss, in the order in which they are looked at: rows of EnemyAIData, such as "431-435_305".</summary>
    /// <param name="answers">Those that answer what players do.</param>
    /// <param name="changes">Those by which the boss changes as it is wounded.</param>
    /// <param name="phases">Those that fire its patterns, the last phase first.</param>
    static string[] BossRules(string changes, string phases, string? answers = null) =>
        answers is null ? [changes, phases] : [answers, changes, phases];

    static Kind Part(EnemyKind which) =>
        new(which)
        {
            Role = Role.Part,
            Speed = 40,
            Stays = 0,
            Drops = [Drop.Credits, Drop.Repairs],
        };

    static Kind Friend(EnemyKind which) =>
        new(which)
        {
            Role = Role.Friend,
            Size = 200,
            Hull = 1000,
            Power = 12,
            Speed = 20,
            Stays = 0,
            Drops = [],
        };

    /// <summary>Each has one idea that players learn to answer.</summary>
    public static readonly Kind[] All =
    [
        new(EnemyKind.Mite)
        {
            Size = 490,
            Hull = 75,
            Power = 9,
            Gun = EnemyGuns.Mite,
            ShootsStraight = true,
            Score = 100,
        },
        // Quick and in a hurry
        new(EnemyKind.Dart)
        {
            Size = 950,
            Hull = 115,
            Power = 11,
            Speed = 100,
            Course = Course.ToAndFro,
            Gun = EnemyGuns.Dart,
            Score = 150,
        },
        new(EnemyKind.Burr)
        {
            Size = 410,
            Hull = 200,
            Power = 10,
            Speed = 50,
            Course = Course.HoldsItsPlace,
            Gun = EnemyGuns.Burr,
            Rules = [EnemyHabits.ShakesItself],
            Think = 3400,
            Score = 250,
            Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
        },
        // The boss of a new player's first flight: large, slow, and gone in half a minute
        Boss(EnemyKind.FirstBurr) with
        {
            Name = "The first Burr",
            Model = "Burr",
            Size = 1100,
            Hull = 3100,
            Power = 9,
            Course = Course.StaysUntilItFalls,
            Rules = [EnemyHabits.StaysOnItsPath, EnemyHabits.ShakesItself],
        },
        new(EnemyKind.Sentry)
        {
            Size = 600,
            Hull = 210,
            Shield = 60,
            Power = 12,
            Speed = 40,
            Course = Course.HoldsItsPlace,
            Gun = EnemyGuns.Sentry,
            Score = 350,
            Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
        },
        new(EnemyKind.Mine)
        {
            Size = 820,
            Hull = 50,
            Power = 40,
            Ram = 1,
            Score = 80,
            Drops = [Drop.Score],
        },
        Elite(EnemyKind.Husk) with
        {
            Size = 480,
            Hull = 560,
            Shield = 140,
            Power = 13,
            Speed = 40,
            Course = Course.WalksAcross,
            Gun = EnemyGuns.Husk,
            Rules = [EnemyHabits.HurriesWithoutShield, EnemyHabits.RagesWhenHurt],
            Score = 1500,
        },
        new(EnemyKind.Shuttle)
        {
            Model = "Crate",
            Size = 790,
            Hull = 150,
            Course = Course.WalksAcross,
            Score = 200,
            Drops = [Drop.Time],
        },
        // Stands still before it rams: leave its lane.
        new(EnemyKind.Nettle)
        {
            Size = 370,
            Hull = 160,
            Power = 12,
            Ram = 4,
            Speed = 70,
            Course = Course.Rams,
            Score = 200,
        },
        // Stops dead and darts off: shoot while it stands.
        new(EnemyKind.Spall)
        {
            Size = 400,
            Hull = 140,
            Power = 9,
            Speed = 90,
            Course = Course.StopsAndDarts,
            Gun = EnemyGuns.Spall,
            Score = 140,
        },
        // Keeps its place in a screen before others: open a hole.
        new(EnemyKind.Lackey)
        {
            Size = 320,
            Hull = 90,
            Power = 8,
            Speed = 65,
            Course = Course.Weaves,
            Gun = EnemyGuns.Lackey,
            ShootsStraight = true,
            Score = 100,
        },
        // Takes the hits of those behind it: fly to the side.
        new(EnemyKind.Gong)
        {
            Size = 330,
            Hull = 400,
            Shield = 160,
            Power = 12,
            Course = Course.Advances,
            Look = Look.DownTheField,
            Gun = EnemyGuns.Gong,
            Rules = [EnemyHabits.LosesItsDisc, EnemyHabits.BracesWhenHurt],
            Score = 500,
            Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
        },
        // Three others hang on it and live on: be ready for them.
        new(EnemyKind.Gorse)
        {
            Size = 300,
            Hull = 250,
            Power = 11,
            Speed = 45,
            Course = Course.HoldsItsPlace,
            Gun = EnemyGuns.Burr,
            Rules = [EnemyHabits.LoadLivesOn, EnemyHabits.ShotsMakeBrittle],
            Score = 400,
        },
        // Sows thorns that lie in the way: shoot it before the field is full.
        new(EnemyKind.Bramble)
        {
            Size = 260,
            Hull = 230,
            Power = 12,
            Speed = 70,
            Course = Course.SideToSide,
            Gun = PatternTables.Caltrop,
            Rules = [EnemyHabits.ShotsCrackHulls],
            Score = 400,
            Drops = [Drop.Score, Drop.Repairs],
        },
        // Mends all around it: it comes first.
        new(EnemyKind.Ermine)
        {
            Size = 240,
            Hull = 180,
            Course = Course.BehindOthers,
            Look = Look.AtLead,
            Rules = [EnemyHabits.FliesHomeAlone, EnemyHabits.MendsOthers],
            Think = 2000,
            Score = 450,
            Drops = [Drop.Credits, Drop.Repairs],
        },
        // Rings when it falls: not at close range.
        new(EnemyKind.Chime)
        {
            Size = 500,
            Hull = 115,
            Power = 9,
            Course = Course.ToAndFro,
            Gun = EnemyGuns.Mite,
            Rules = [EnemyHabits.RingsAsItFalls],
            Score = 160,
        },
        // Comes from behind and turns around: listen to the warning.
        new(EnemyKind.Footman)
        {
            Size = 255,
            Hull = 235,
            Power = 11,
            Speed = 80,
            Course = Course.TurnsAround,
            Look = Look.AtLead,
            Gun = EnemyGuns.Footman,
            Score = 260,
        },
        // Draws a line to a ship and shoots where it ends: step aside when it goes out.
        new(EnemyKind.Sphinx)
        {
            Size = 205,
            Hull = 165,
            Power = 13,
            Course = Course.FarBack,
            Look = Look.AtLead,
            Rules = [EnemyHabits.DrawsLine],
            Think = 3400,
            Score = 500,
            Drops = [Drop.Score, Drop.Repairs],
        },
        // Turns and draws a spiral: fly along with it.
        new(EnemyKind.Rime)
        {
            Size = 260,
            Hull = 235,
            Shield = 80,
            Power = 11,
            Speed = 50,
            Course = Course.StandsAndTurns,
            Look = Look.Spinning,
            Gun = PatternTables.Whirl,
            Rules = [EnemyHabits.ShotsChill],
            Score = 500,
            Drops = [Drop.Score, Drop.Repairs],
        },
        // Closed, nothing hurts it; it has to open to shoot.
        Elite(EnemyKind.Sloe) with
        {
            Size = 200,
            Hull = 400,
            Power = 13,
            Speed = 45,
            Course = Course.NearerInSteps,
            Rules = [EnemyHabits.OpensToShoot],
            Think = 1100,
            Score = 900,
        },
        // Throws lanterns that burst halfway: be far from them or past them.
        Elite(EnemyKind.Tocsin) with
        {
            Size = 340,
            Hull = 340,
            Shield = 80,
            Power = 13,
            Speed = 50,
            Course = Course.Sways,
            Rules = [EnemyHabits.ThrowsLantern],
            Think = 3000,
            Score = 900,
        },
        // Six others hang on it. One after the other they leave, and at last it goes too: be quick, and they fall with it.
        Elite(EnemyKind.Burdock) with
        {
            Size = 260,
            Hull = 1500,
            Shield = 200,
            Power = 12,
            Speed = 45,
            Course = Course.LetsGo,
            Rules = [EnemyHabits.LetsGo],
            Think = 2600,
            Score = 1800,
        },
        // When it comes, up and down change places.
        Elite(EnemyKind.TideBell) with
        {
            Name = "The tide bell",
            Model = "Tocsin",
            Size = 420,
            Hull = 1000,
            Shield = 120,
            Power = 13,
            Speed = 50,
            Course = Course.Sways,
            Rules = [EnemyHabits.TurnsPlaceUpsideDown, EnemyHabits.ThrowsLantern],
            Think = 400,
            Score = 900,
        },
        // The keeper of a town's key. Three times it comes back, from another side: remember it.
        Elite(EnemyKind.Keeper) with
        {
            Name = "The keeper",
            Model = "Footman",
            Size = 420,
            Hull = 1500,
            Shield = 160,
            Power = 12,
            Speed = 75,
            Course = Course.TurnsAround,
            Gun = EnemyGuns.Footman,
            Rules = [EnemyHabits.ComesBackAngry],
            Think = 400,
            Stays = 0,
            ComesBack = true,
            Score = 2400,
            Drops = [Drop.Repairs, Drop.Time],
        },
        // Enemies with the habits of others, in the looks of other places
        new(EnemyKind.Treble)
        {
            Size = 295,
            Hull = 220,
            Power = 10,
            Speed = 50,
            Course = Course.HoldsItsPlace,
            Gun = EnemyGuns.Treble,
            Rules = [EnemyHabits.ShakesItself],
            Think = 3400,
            Score = 260,
            Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
        },
        new(EnemyKind.Sliver)
        {
            Size = 260,
            Hull = 130,
            Power = 11,
            Speed = 100,
            Course = Course.ToAndFro,
            Gun = EnemyGuns.Sliver,
            Score = 160,
        },
        new(EnemyKind.Drinker)
        {
            Size = 200,
            Hull = 230,
            Power = 10,
            Speed = 50,
            Course = Course.HoldsItsPlace,
            Gun = EnemyGuns.Drinker,
            Rules = [EnemyHabits.ShotsTakeLight, EnemyHabits.ShakesItself],
            Think = 3400,
            Score = 260,
            Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
        },
        Elite(EnemyKind.Tenor) with
        {
            Size = 190,
            Hull = 620,
            Shield = 140,
            Power = 13,
            Speed = 40,
            Course = Course.WalksAcross,
            Gun = EnemyGuns.Tenor,
            Rules = [EnemyHabits.ShotsDeafen, EnemyHabits.HurriesWithoutShield, EnemyHabits.RagesWhenHurt],
            Score = 1500,
        },
        Elite(EnemyKind.Halite) with
        {
            Size = 255,
            Hull = 640,
            Shield = 140,
            Power = 13,
            Speed = 40,
            Course = Course.WalksAcross,
            Gun = EnemyGuns.Halite,
            Rules = [EnemyHabits.ShotsClogLaunchers, EnemyHabits.HurriesWithoutShield, EnemyHabits.RagesWhenHurt],
            Score = 1500,
        },
        Elite(EnemyKind.Druse) with
        {
            Size = 165,
            Hull = 580,
            Shield = 140,
            Power = 13,
            Speed = 40,
            Course = Course.WalksAcross,
            Gun = EnemyGuns.Druse,
            Rules = [EnemyHabits.HurriesWithoutShield, EnemyHabits.RagesWhenHurt],
            Score = 1500,
        },
        // Enemies that draw walls across the whole way, from far back. They stand above the gap first: be there. Their paths tell
        // what comes when. At the end they come near.
        Drawer(EnemyKind.Carder, model: "Sentry", size: 900),
        Drawer(EnemyKind.Spinner, model: "Drinker", size: 300),
        Drawer(EnemyKind.Ringer, model: "Treble", size: 440),
        Drawer(EnemyKind.Cutter, model: "Halite", size: 255),
        // Enemies that stand on the ground, and come with it
        new(EnemyKind.Bombard)
        {
            Role = Role.OfPlace,
            Size = 330,
            Hull = 170,
            Power = 11,
            Gun = EnemyGuns.Bombard,
            Score = 300,
            Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
        },
        new(EnemyKind.Sprout)
        {
            Role = Role.OfPlace,
            Size = 470,
            Hull = 230,
            Power = 11,
            Gun = EnemyGuns.Sprout,
            Score = 300,
            Drops = [Drop.Score, Drop.Credits, Drop.Repairs],
        },
        // The bosses, in the order in which they are met
        Boss(EnemyKind.Carillon) with
        {
            Name = "The ninth bell",
            Size = 165,
            Hull = 3400,
            Shield = 400,
            Power = 17,
            Course = Course.SwingsLikeABell,
            Rules = BossRules(answers: "431-435", changes: "307-308_305-306", phases: "301-304"),
        },
        Boss(EnemyKind.OldBurr) with
        {
            Name = "The old Burr",
            Model = "Burr",
            Size = 1450,
            Hull = 6600,
            Shield = 800,
            Power = 19,
            Course = Course.StaysUntilItFalls,
            Rules = BossRules(answers: "441-447", changes: "114_314-315", phases: "311-313"),
        },
        Boss(EnemyKind.Teasel) with
        {
            Size = 175,
            Hull = 7150,
            Shield = 1200,
            Power = 20,
            Course = Course.StaysUntilItFalls,
            Gun = EnemyGuns.Teasel,
            Rules = BossRules(answers: "451-453", changes: "321-322_326-327", phases: "323-325"),
        },
        Boss(EnemyKind.Atlas) with
        {
            Size = 84,
            Hull = 5400,
            Shield = 1000,
            Power = 20,
            Course = Course.ComesNear,
            Rules = BossRules(answers: "461-467", changes: "331-332_336-337", phases: "333-335"),
        },
        Boss(EnemyKind.Pharos) with
        {
            Size = 84,
            Hull = 8400,
            Shield = 900,
            Power = 15,
            Course = Course.StandsAcross,
            Rules = BossRules(answers: "345-349", changes: "341", phases: "342-344"),
        },
        Boss(EnemyKind.Emperor) with
        {
            Size = 300,
            Hull = 7350,
            Shield = 900,
            Power = 20,
            Course = Course.ComesNear,
            Rules = BossRules(answers: "471-479", changes: "354-357", phases: "351-353"),
        },
        Boss(EnemyKind.Garland) with
        {
            Name = "The lost convoy",
            Size = 104,
            Hull = 7300,
            Shield = 1200,
            Power = 13,
            Course = Course.StaysUntilItFalls,
            Rules = BossRules(answers: "481-486", changes: "361_365-366", phases: "362-364"),
        },
        Boss(EnemyKind.Selenite) with
        {
            Size = 98,
            Hull = 8450,
            Shield = 1800,
            Power = 17,
            Course = Course.StandsAcross,
            Rules = BossRules(answers: "491-494", changes: "375-378_371", phases: "372-374"),
        },
        // Parts that can be shot off bosses. Those on a mount grow with their carrier.
        Part(EnemyKind.Clapper) with
        {
            Name = "Small bell",
            Model = "Chime",
            Size = 330,
            Hull = 190,
            Power = 11,
            Gun = EnemyGuns.SmallBell,
            Rules = [EnemyHabits.IsCounted],
            Score = 600,
        },
        Part(EnemyKind.Spine) with
        {
            Model = "Mite",
            Size = 320,
            Hull = 170,
            Power = 6,
            Gun = EnemyGuns.Spine,
            Score = 500,
            Drops = [Drop.Credits],
        },
        Part(EnemyKind.Mirror) with
        {
            Model = "Beacon",
            Size = 320,
            Hull = 400,
            Shield = 100,
            Power = 9,
            Gun = EnemyGuns.Mirror,
            Rules = [EnemyHabits.MendsBoss],
            Think = 16000,
            Score = 800,
        },
        Part(EnemyKind.Wagon) with
        {
            Model = "Crate",
            Size = 1040,
            Hull = 300,
            Power = 12,
            Course = Course.Beside,
            Gun = EnemyGuns.Wagon,
            Score = 600,
        },
        Part(EnemyKind.Knot) with
        {
            Model = "Druse",
            Size = 73,
            Hull = 840,
            Shield = 200,
            Power = 12,
            Gun = EnemyGuns.Knot,
            Rules = [EnemyHabits.WakesWithoutShield],
            Score = 900,
        },
        Part(EnemyKind.Eye) with
        {
            Model = "Mine",
            Size = 930,
            Hull = 500,
            Power = 12,
            Gun = EnemyGuns.Eye,
            Rules = [EnemyHabits.RagesWithBoss],
            Score = 600,
            Drops = [Drop.Credits],
        },
        Part(EnemyKind.Thorn) with
        {
            Model = "Dart",
            Size = 1300,
            Hull = 400,
            Power = 11,
            Course = Course.Beside,
            Gun = EnemyGuns.Spine,
            Score = 500,
            Drops = [Drop.Credits],
        },
        // The stray bell's, each to be worn down over several flights past.
        Part(EnemyKind.Jingle) with
        {
            Name = "Small bell",
            Model = "Chime",
            Size = 330,
            Hull = 365,
            Power = 27,
            Gun = EnemyGuns.SmallBell,
            Rules = [EnemyHabits.SleepsUntilPassed],
            Think = 400,
            Score = 600,
        },
        // Ships that fly along with the squad. Their paint tells them from the player's own.
        Friend(EnemyKind.Ferry) with
        {
            Name = "The ferry",
            Model = "Fulmar",
            Course = Course.LeadsTheWay,
            Gun = EnemyGuns.Helper,
        },
        Friend(EnemyKind.Barge) with
        {
            Name = "The barge",
            Model = "Grapnel",
            Course = Course.LeadsTheWay,
            Gun = EnemyGuns.Helper,
            Rules = [EnemyHabits.SpreadsSail],
            Think = 500,
        },
        // Things to guard, which don't move. The lamp burns as long as it is there.
        Friend(EnemyKind.Lamp) with
        {
            Name = "The lamp",
            Model = "Beacon",
            Size = 420,
            Course = Course.BelowTheWay,
            Rules = [EnemyHabits.Burns],
            Think = 500,
            IsSilent = true,
        },
        Friend(EnemyKind.Rack) with
        {
            Name = "The plates",
            Course = Course.BelowTheWay,
            IsSilent = true,
        },
        // Helpers that come when they are called, and stay for a while
        Friend(EnemyKind.SolacePatrol) with
        {
            Name = "The patrol",
            Model = "Plover",
            Size = 150,
            Power = 30,
            Speed = 40,
            Course = Course.BesideTheSquad,
            Gun = EnemyGuns.Patrol,
            Stays = 22000,
        },
        Friend(EnemyKind.VigilPatrol) with
        {
            Name = "The patrol",
            Model = "Swage",
            Size = 150,
            Power = 30,
            Speed = 40,
            Course = Course.BesideTheSquad,
            Gun = EnemyGuns.Patrol,
            Stays = 22000,
        },
        // Makes off with what it carries, and loses some of it with each hit: catch it before it is gone.
        new(EnemyKind.Freighter)
        {
            Model = "Husk",
            Size = 330,
            Hull = 260,
            Course = Course.MakesOff,
            Rules = [EnemyHabits.LosesCrates],
            Think = 400,
            Score = 400,
            Drops = [Drop.Freight],
        },
        // Drifts by with something in it: shoot it open, and fetch what floats out.
        new(EnemyKind.Wreck)
        {
            Size = 48,
            Hull = 95,
            Power = 20,
            Ram = 1,
            Speed = 26,
            Course = Course.DriftsBy,
            Look = Look.Spinning,
            IsSilent = true,
            Score = 200,
            Drops = [Drop.Scrap],
        },
        // Targets that stand, or swing to and fro, until somebody hits them
        new(EnemyKind.Target)
        {
            Model = "Beacon",
            Size = 640,
            Hull = 160,
            Power = 10,
            Ram = 1,
            Speed = 90,
            Course = Course.StandsUntilHit,
            Look = Look.AtLead,
            IsSilent = true,
            Score = 170,
            Drops = [],
        },
        new(EnemyKind.Kite)
        {
            Model = "Beacon",
            Size = 640,
            Hull = 150,
            Power = 16,
            Ram = 1,
            Course = Course.SwingsUntilHit,
            Look = Look.AtLead,
            Gun = EnemyGuns.Burr,
            Rules = [EnemyHabits.SwingsUntilHit],
            Think = 400,
            Score = 220,
            Drops = [],
        },
        // A ship that leaves the harbour, and is gone
        Friend(EnemyKind.Packet) with
        {
            Name = "The packet",
            Model = "Plover",
            Course = Course.FliesAhead,
        },
        // Alone it uses all the room there is: it charges down a lane, and comes back from behind.
        Boss(EnemyKind.Duellist) with
        {
            Name = "The old Burr",
            Model = "Burr",
            Size = 1450,
            Hull = 5300,
            Shield = 700,
            Power = 18,
            Course = Course.Duels,
            Rules = BossRules(changes: "381-382", phases: "383-385"),
            Think = 700,
        },
        // Nothing hurts it as long as small bells hang on it. It doesn't move: the squad flies past.
        Boss(EnemyKind.Stray) with
        {
            Name = "The ninth bell",
            Model = "Carillon",
            Size = 200,
            Hull = 1070,
            Shield = 100,
            Power = 36,
            Course = Course.StaysUntilItFalls,
            Gun = 0,
            Rules = BossRules(changes: "521-524", phases: "525-527"),
            Think = 500,
        },
        // Closed as long as its thorns are there
        Boss(EnemyKind.Overgrown) with
        {
            Name = "Teasel",
            Model = "Teasel",
            Size = 175,
            Hull = 5050,
            Shield = 800,
            Power = 20,
            Course = Course.StaysUntilItFalls,
            Gun = EnemyGuns.Teasel,
            Rules = BossRules(changes: "392-399", phases: "389-391"),
            Think = 600,
        },
    ];
}
