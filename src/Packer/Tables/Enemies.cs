namespace Vimra.Packer;

/// <summary>The enemies as the first stage meets them. <see cref="EnemyTables"/> makes them stronger for later ones.</summary>
static partial class Enemies
{
    /// <summary>An enemy. A value that its entry leaves out is that of most enemies.</summary>
    public sealed record Kind(EnemyKind Which)
    {
        /// <summary>The name that players read.</summary>
        public string Name { get; init; } = $"{Which}";

        public string Model { get; init; } = $"{Which}";

        /// <summary>Percents of the model.</summary>
        public int Size { get; init; }

        public int Hull { get; init; }

        /// <summary>
        /// Whether an ordinary enemy falls with more noise than others, and throws ships that ram it further. Elite ones and
        /// bosses have their own noise and weight.
        /// </summary>
        public bool IsHeavy { get; init; }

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

        /// <summary>The points for shooting the enemy down. They don't change how it flies.</summary>
        public int Score { get; init; }

        public Bulk Bulk { get; init; } = Bulk.Medium;

        /// <summary>What the enemy may leave behind.</summary>
        public Drop[] Drops { get; init; } = [Drop.Score, Drop.Credits];

        public Role Role { get; init; }
    }

    /// <summary>How close together enemies of a kind can fly. Scripts write their groups accordingly.</summary>
    public enum Bulk
    {
        /// <summary>Groups come in two ranks, one above the other.</summary>
        Small,

        /// <summary>Groups come in one rank. Behind a larger enemy there is room for a column of four.</summary>
        Medium,

        /// <summary>Groups come in one rank. Behind a larger enemy there is room for two.</summary>
        Large,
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
            Bulk = Bulk.Large,
            Look = Look.AtLead,
            Drops = [Drop.Credits, Drop.Repairs],
        };

    static Kind Drawer(EnemyKind which, string model, int size) =>
        Elite(which) with
        {
            Role = Role.Drawer,
            Model = model,
            Size = size,
            Hull = 215,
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
            Bulk = Bulk.Large,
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
            Bulk = Bulk.Large,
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
            IsHeavy = true,
            Power = 12,
            Speed = 20,
            Stays = 0,
            Drops = [],
        };

    /// <summary>All enemies. Their rows stand in this order in the table of the game.</summary>
    public static readonly Kind[] All =
    [
        .. Fighters,
        .. Drawers,
        .. OfPlaces,
        .. Bosses,
        .. Parts,
        .. Friends,
        .. Finds,
        .. BossesOfOperations,
    ];
}
