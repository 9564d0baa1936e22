using Vimra.Game;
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

/// <summary>
/// The enemies' table, computed from one line for each enemy. It has a row for every strength that a stage can ask for, with the
/// id: the enemy's number × 100 + the strength.
/// </summary>
static class EnemyTables
{
    /// <summary>An enemy as the first stage meets it.</summary>
    /// <param name="Power">Damage of a plain shot.</param>
    /// <param name="Size">Percents of the model.</param>
    /// <param name="Speed">How fast it flies its path, in units a second.</param>
    /// <param name="Skill">The skill with which it shoots; 0 for none.</param>
    /// <param name="Grade">0 ordinary, 2 elite with a sign over it, 5 a boss.</param>
    /// <param name="Path">The path that the enemy flies while it fights.</param>
    /// <param name="Drops">Groups of the table of drops that the enemy may leave behind.</param>
    /// <param name="Rules">The enemy's rules, of which the first that holds acts. Bosses first answer what players do, then
    /// change as they are wounded, then fire their phases. A rule that remembers something needs a slot of its own: rules that
    /// share one take each other's turn.</param>
    /// <param name="Think">Milliseconds between two checks of the rules; 0 if they are checked only once when it appears, and
    /// when it dies.</param>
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
        string Rules = "0",
        int Think = 0
    )
    {
        /// <summary>Where the enemy looks: 0 where it flies, 1 straight down the field, 2 at the lead; 5 if it spins.</summary>
        public int Look { get; init; }

        /// <summary>Where the enemy shoots: 1 at a ship, 2 straight down its lane.</summary>
        public int Aim { get; init; } = 1;

        /// <summary>The damage to a ship that it rams, as a multiple of a plain shot's.</summary>
        public int Ram { get; init; } = 2;

        /// <summary>
        /// Milliseconds after which a boss, a part, a friend or one that comes back flies home; 0 for never. Others always
        /// stay for 30 seconds.
        /// </summary>
        public int Stays { get; init; }

        /// <summary>The paint of a ship, by its id in ShipDecalData; 0 for the model's own.</summary>
        public int Paint { get; init; }

        /// <summary>Whether this is a friend of the squad: nothing hits it, and waves don't wait for it.</summary>
        public bool IsFriend => Which is >= EnemyKind.Ferry and <= EnemyKind.Packet;

        /// <summary>
        /// Whether the enemy draws walls of shots. Nothing aims at it or hurts it before it stands in its place, because a
        /// chance hit on its way would decide the flight.
        /// </summary>
        public bool IsDrawer => Which is >= EnemyKind.Carder and <= EnemyKind.Cutter;

        /// <summary>Whether the enemy comes back for each pass that the script lists, until it is shot down.</summary>
        public bool ComesBack => Which is EnemyKind.Keeper;

        /// <summary>
        /// Whether the enemy stands on the ground that passes by, and comes and goes with that. Waves don't wait for it.
        /// </summary>
        public bool IsOfPlace => Which is EnemyKind.Bombard or EnemyKind.Sprout;

        /// <summary>
        /// Whether the enemy is a part of a boss: it stays where the boss is, and the wave waits for the boss alone.
        /// </summary>
        public bool IsPart => Which is >= EnemyKind.Clapper and < EnemyKind.Ferry;
    }

    /// <summary>Each has one idea that players learn to answer.</summary>
    // Name, model, hull, shield, power, size, speed, skill, grade, score, path, drops, rules, think
    static readonly Kind[] kinds =
    [
        new(EnemyKind.Mite, "Mite", "Mite", 75, 0, 9, 490, 60, 8001, 0, 100, 11, "1_2") { Aim = 2 },
        // Quick and in a hurry
        new(EnemyKind.Dart, "Dart", "Dart", 115, 0, 11, 950, 100, 8002, 0, 150, 12, "1_2"),
        new(EnemyKind.Burr, "Burr", "Burr", 200, 0, 10, 410, 50, 8003, 0, 250, 13, "1_2_3", "210", 3400),
        // The boss of a new player's first flight: large, slow, and gone in half a minute
        Great(EnemyKind.FirstBurr, "The first Burr", "Burr", 3100, 0, 9, 1100, 15, "309_210"),
        new(EnemyKind.Sentry, "Sentry", "Sentry", 210, 60, 12, 600, 40, 8004, 0, 350, 13, "1_2_3"),
        new(EnemyKind.Mine, "Mine", "Mine", 50, 0, 40, 820, 60, 0, 0, 80, 11, "1") { Ram = 1 },
        new(EnemyKind.Husk, "Husk", "Husk", 560, 140, 13, 480, 40, 8005, 2, 1500, 14, "2_3", "239_235", 1000)
        {
            Look = 2,
        },
        new(EnemyKind.Shuttle, "Shuttle", "Crate", 150, 0, 0, 790, 60, 0, 0, 200, 14, "5"),
        // Stands still before it rams: leave its lane.
        new(EnemyKind.Nettle, "Nettle", "Nettle", 160, 0, 12, 370, 70, 0, 0, 200, 16, "1_2") { Ram = 4 },
        // Stops dead and darts off: shoot while it stands.
        new(EnemyKind.Spall, "Spall", "Spall", 140, 0, 9, 400, 90, 8006, 0, 140, 19, "1_2"),
        // Keeps its place in a screen before others: open a hole.
        new(EnemyKind.Lackey, "Lackey", "Lackey", 90, 0, 8, 320, 65, 8007, 0, 100, 27, "1_2") { Aim = 2 },
        // Takes the hits of those behind it: fly to the side.
        new(EnemyKind.Gong, "Gong", "Gong", 400, 160, 12, 330, 60, 8008, 0, 500, 17, "1_2_3", "240_236", 1000)
        {
            Look = 1,
        },
        // Three others hang on it and live on: be ready for them.
        new(EnemyKind.Gorse, "Gorse", "Gorse", 250, 0, 11, 300, 45, 8003, 0, 400, 13, "1_2", "201_237", 1000),
        // Sows thorns that lie in the way: shoot it before the field is full.
        new(
            EnemyKind.Bramble,
            "Bramble",
            "Bramble",
            230,
            0,
            12,
            260,
            70,
            PatternTables.Caltrop,
            0,
            400,
            18,
            "1_3",
            "234",
            1000
        ),
        // Mends all around it: it comes first.
        new(EnemyKind.Ermine, "Ermine", "Ermine", 180, 0, 0, 240, 60, 0, 0, 450, 21, "2_3", "241_202", 2000)
        {
            Look = 2,
        },
        // Rings when it falls: not at close range.
        new(EnemyKind.Chime, "Chime", "Chime", 115, 0, 9, 500, 60, 8001, 0, 160, 12, "1_2", "203", 1000),
        // Comes from behind and turns around: listen to the warning.
        new(EnemyKind.Footman, "Footman", "Footman", 235, 0, 11, 255, 80, 8009, 0, 260, 25, "1_2") { Look = 2 },
        // Draws a line to a ship and shoots where it ends: step aside when it goes out.
        new(EnemyKind.Sphinx, "Sphinx", "Sphinx", 165, 0, 13, 205, 60, 0, 0, 500, 20, "1_3", "204", 3400) { Look = 2 },
        // Turns and draws a spiral: fly along with it.
        new(EnemyKind.Rime, "Rime", "Rime", 235, 80, 11, 260, 50, PatternTables.Whirl, 0, 500, 22, "1_3", "231", 1000)
        {
            Look = 5,
        },
        // Closed, nothing hurts it; it has to open to shoot.
        new(EnemyKind.Sloe, "Sloe", "Sloe", 400, 0, 13, 200, 45, 0, 2, 900, 23, "2_3", "205-208", 1100) { Look = 2 },
        // Throws lanterns that burst halfway: be far from them or past them.
        new(EnemyKind.Tocsin, "Tocsin", "Tocsin", 340, 80, 13, 340, 50, 0, 2, 900, 24, "2_3", "209", 3000)
        {
            Look = 2,
        },
        // Six others hang on it. One after the other they leave, and at last it goes too: be quick, and they fall with it.
        new(EnemyKind.Burdock, "Burdock", "Burdock", 1500, 200, 12, 260, 45, 0, 2, 1800, 28, "2_3", "401-407", 2600)
        {
            Look = 2,
        },
        // When it comes, up and down change places.
        new(
            EnemyKind.TideBell,
            "The tide bell",
            "Tocsin",
            1000,
            120,
            13,
            420,
            50,
            0,
            2,
            900,
            24,
            "2_3",
            "420_421_209",
            400
        )
        {
            Look = 2,
        },
        // The keeper of a town's key. Three times it comes back, from another side: remember it.
        new(EnemyKind.Keeper, "The keeper", "Footman", 1500, 160, 12, 420, 75, 8009, 2, 2400, 25, "3_5", "501-506", 400)
        {
            Look = 2,
        },
        // Enemies with the habits of others, in the looks of other places
        new(EnemyKind.Treble, "Treble", "Treble", 220, 0, 10, 295, 50, 8011, 0, 260, 13, "1_2_3", "210", 3400),
        new(EnemyKind.Sliver, "Sliver", "Sliver", 130, 0, 11, 260, 100, 8012, 0, 160, 12, "1_2"),
        new(EnemyKind.Drinker, "Drinker", "Drinker", 230, 0, 10, 200, 50, 8013, 0, 260, 13, "1_2_3", "233_210", 3400),
        new(EnemyKind.Tenor, "Tenor", "Tenor", 620, 140, 13, 190, 40, 8014, 2, 1500, 14, "2_3", "232_239_235", 1000)
        {
            Look = 2,
        },
        new(EnemyKind.Halite, "Halite", "Halite", 640, 140, 13, 255, 40, 8015, 2, 1500, 14, "2_3", "238_239_235", 1000)
        {
            Look = 2,
        },
        new(EnemyKind.Druse, "Druse", "Druse", 580, 140, 13, 165, 40, 8016, 2, 1500, 14, "2_3", "239_235", 1000)
        {
            Look = 2,
        },
        // Enemies that draw walls across the whole way, from far back. They stand above the gap first: be there. Their paths tell
        // what comes when. At the end they come near.
        Drawer(EnemyKind.Carder, "Carder", "Sentry", 900),
        Drawer(EnemyKind.Spinner, "Spinner", "Drinker", 300),
        Drawer(EnemyKind.Ringer, "Ringer", "Treble", 440),
        Drawer(EnemyKind.Cutter, "Cutter", "Halite", 255),
        // Enemies that stand on the ground, and come with it
        new(EnemyKind.Bombard, "Bombard", "Bombard", 170, 0, 11, 330, 60, 8017, 0, 300, 11, "1_2_3"),
        new(EnemyKind.Sprout, "Sprout", "Sprout", 230, 0, 11, 470, 60, 8018, 0, 300, 11, "1_2_3"),
        // The bosses, in the order in which they are met
        Great(
            EnemyKind.Carillon,
            "The ninth bell",
            "Carillon",
            3400,
            400,
            17,
            165,
            81,
            "431-435_307-308_305-306_301-304"
        ),
        Great(EnemyKind.OldBurr, "The old Burr", "Burr", 6600, 800, 19, 1450, 15, "441-447_114_314-315_311-313"),
        Great(EnemyKind.Teasel, "Teasel", "Teasel", 7150, 1200, 20, 175, 15, "451-453_321-322_326-327_323-325") with
        {
            Skill = 8025,
        },
        Great(EnemyKind.Atlas, "Atlas", "Atlas", 5400, 1000, 20, 84, 82, "461-467_331-332_336-337_333-335"),
        Great(EnemyKind.Pharos, "Pharos", "Pharos", 8400, 900, 15, 84, 83, "345-349_341-344"),
        Great(EnemyKind.Emperor, "Emperor", "Emperor", 7350, 900, 20, 300, 82, "471-479_354-357_351-353"),
        Great(EnemyKind.Garland, "The lost convoy", "Garland", 7300, 1200, 13, 104, 15, "481-486_361_365-366_362-364"),
        Great(EnemyKind.Selenite, "Selenite", "Selenite", 8450, 1800, 17, 98, 83, "491-494_375-378_371-374"),
        // Parts that can be shot off bosses. Those on a mount grow with their carrier.
        new(EnemyKind.Clapper, "Small bell", "Chime", 190, 0, 11, 330, 40, 8037, 0, 600, 11, "2_3", "415", 1000),
        new(EnemyKind.Spine, "Spine", "Mite", 170, 0, 6, 320, 40, 8032, 0, 500, 11, "2"),
        new(EnemyKind.Mirror, "Mirror", "Beacon", 400, 100, 9, 320, 40, 8033, 0, 800, 11, "2_3", "411", 16000),
        new(EnemyKind.Wagon, "Wagon", "Crate", 300, 0, 12, 1040, 40, 8034, 0, 600, 9, "2_3"),
        new(EnemyKind.Knot, "Knot", "Druse", 840, 200, 12, 73, 40, 8035, 0, 900, 11, "2_3", "412-413", 1000),
        new(EnemyKind.Eye, "Eye", "Mine", 500, 0, 12, 930, 40, 8036, 0, 600, 11, "2", "414", 1000),
        new(EnemyKind.Thorn, "Thorn", "Dart", 400, 0, 11, 1300, 40, 8032, 0, 500, 9, "2"),
        // The stray bell's, each to be worn down over several flights past.
        new(EnemyKind.Jingle, "Small bell", "Chime", 365, 0, 27, 330, 40, 8037, 0, 600, 11, "2_3", "528-529", 400),
        // Ships that fly along with the squad. Their paint tells them from the player's own.
        new(EnemyKind.Ferry, "The ferry", "Fulmar", 1000, 0, 12, 200, 20, 8031, 0, 0, 26, "0") { Paint = 4124 },
        new(EnemyKind.Barge, "The barge", "Grapnel", 1000, 0, 12, 200, 20, 8031, 0, 0, 26, "0", "417", 500)
        {
            Paint = 4128,
        },
        // Things to guard, which don't move. The lamp burns as long as it is there.
        new(EnemyKind.Lamp, "The lamp", "Beacon", 1000, 0, 12, 420, 20, 0, 0, 0, 40, "0", "418", 500),
        new(EnemyKind.Rack, "The plates", "Rack", 1000, 0, 12, 200, 20, 0, 0, 0, 40, "0"),
        // Helpers that come when they are called, and stay for a while
        new(EnemyKind.SolacePatrol, "The patrol", "Plover", 1000, 0, 30, 150, 40, 8038, 0, 0, 29, "0")
        {
            Stays = 22000,
            Paint = 4123,
        },
        new(EnemyKind.VigilPatrol, "The patrol", "Swage", 1000, 0, 30, 150, 40, 8038, 0, 0, 29, "0")
        {
            Stays = 22000,
            Paint = 4134,
        },
        // Makes off with what it carries, and loses some of it with each hit: catch it before it is gone.
        new(EnemyKind.Freighter, "Freighter", "Husk", 260, 0, 0, 330, 60, 0, 0, 400, 37, "6", "387_388", 400),
        // Drifts by with something in it: shoot it open, and fetch what floats out.
        new(EnemyKind.Wreck, "Wreck", "Wreck", 95, 0, 20, 48, 26, 0, 0, 200, 38, "7") { Look = 5, Ram = 1 },
        // Targets that stand, or swing to and fro, until somebody hits them
        new(EnemyKind.Target, "Target", "Beacon", 160, 0, 10, 640, 90, 0, 0, 170, 39, "0") { Look = 2, Ram = 1 },
        new(EnemyKind.Kite, "Kite", "Beacon", 150, 0, 16, 640, 60, 8003, 0, 220, 35, "0", "416", 400)
        {
            Look = 2,
            Ram = 1,
        },
        // A ship that leaves the harbour, and is gone
        new(EnemyKind.Packet, "The packet", "Plover", 1000, 0, 12, 200, 20, 0, 0, 0, 36, "0") { Paint = 4123 },
        // Alone it uses all the room there is: it charges down a lane, and comes back from behind.
        Great(EnemyKind.Duellist, "The old Burr", "Burr", 5300, 700, 18, 1450, 84, "381-385") with
        {
            Think = 700,
        },
        // Nothing hurts it as long as small bells hang on it. It doesn't move: the squad flies past.
        Great(EnemyKind.Stray, "The ninth bell", "Carillon", 1070, 100, 36, 200, 15, "521-527") with
        {
            Skill = 0,
            Think = 500,
        },
        // Closed as long as its thorns are there
        Great(EnemyKind.Overgrown, "Teasel", "Teasel", 5050, 800, 20, 175, 15, "392-399_389-391") with
        {
            Skill = 8025,
            Think = 600,
        },
    ];

    /// <summary>"431-433_301" as the game reads it: "431_432_433_301".</summary>
    static string Spelled(string rules) =>
        string.Join(
            '_',
            rules
                .Split('_')
                .Select(it => it.Split('-').Select(int.Parse).ToArray())
                .SelectMany(it => Enumerable.Range(it[0], it[^1] - it[0] + 1))
        );

    /// <summary>The era of enemies that draw walls, so that they have levels of their own in the league and on planets.</summary>
    const int WallsEra = 2;

    static Kind Drawer(EnemyKind which, string name, string model, int size) =>
        new(which, name, model, 240, 0, 12, size, 150, 0, 2, 600, 13, "2_3", "220_221", 400) { Look = 2 };

    static Kind Great(
        EnemyKind which,
        string name,
        string model,
        int hull,
        int shield,
        int power,
        int size,
        int path,
        string rules
    ) => new(which, name, model, hull, shield, power, size, 40, 8020, 5, 10000, path, "4", rules, 1000) { Look = 2 };

    /// <summary>The enemies' shots. They are slow enough to be flown around.</summary>
    public static readonly (int Id, string Name, Shot Shot)[] Shots =
    [
        (8001, "Mite: three on a string", new("beam", Speed: 190, Delay: 260, Count: 3, Pause: 2200, Rate: 400)),
        (8002, "Dart: three on its way past", new("beam", Speed: 240, Delay: 200, Count: 3, Pause: 2600, Rate: 400)),
        (8003, "Burr: three in a row", new("beam", Speed: 190, Delay: 280, Count: 3, Pause: 3000)),
        (
            8004,
            "Sentry: a missile that turns slowly",
            new("missile_red", From: Launchers, Speed: 150, Delay: 1400, Count: 1, Pause: 4200, Rate: 2200, Follow: 60)
        ),
        (8005, "Husk: a long burst", new("beam", Speed: 180, Delay: 180, Count: 7, Pause: 3200)),
        (8006, "Spall: three splinters", new("beam_sliver", Speed: 240, Delay: 200, Count: 3, Pause: 1800, Rate: 240)),
        (8007, "Lackey: dust", new("beam_dust", Speed: 170, Delay: 300, Count: 3, Pause: 2600, Rate: 600)),
        (8008, "Gong: a slow stroke", new("beam_toll", Speed: 150, Delay: 1500, Count: 2, Pause: 3600, Rate: 1050)),
        (
            8009,
            "Footman: from both wings",
            new("beam_moon", From: AllGuns, Speed: 220, Delay: 300, Count: 3, Pause: 2400, Rate: 360)
        ),
        (8011, "Treble: three pairs", new("beam_knell", Speed: 190, Delay: 280, Count: 3, Pause: 3000)),
        (
            8012,
            "Sliver: three on its way past",
            new("beam_sliver", Speed: 240, Delay: 200, Count: 3, Pause: 2600, Rate: 400)
        ),
        (8013, "Drinker: three moons", new("beam_moon", Speed: 180, Delay: 320, Count: 3, Pause: 3000)),
        (8014, "Tenor: ring after ring", new("beam_toll", Speed: 170, Delay: 200, Count: 7, Pause: 3200)),
        (8015, "Halite: blocks", new("beam_salt", Speed: 165, Delay: 240, Count: 6, Pause: 3200, Rate: 1150)),
        (
            8016,
            "Druse: its bed of blades",
            new("beam_sliver", Speed: 200, Delay: 150, Count: 8, Pause: 3200, Rate: 900)
        ),
        (8017, "Bombard: two up the way", new("beam_knell", Speed: 240, Delay: 320, Count: 2, Pause: 2400, Rate: 500)),
        (8018, "Sprout: slow thorns", new("beam_thorn", Speed: 190, Delay: 420, Count: 2, Pause: 3000, Rate: 500)),
        // Between their patterns
        (8020, "Great ones: three on a string", new("beam", Speed: 190, Delay: 260, Count: 3, Pause: 2200, Rate: 450)),
        (8025, "Teasel: seed after seed", new("beam", Speed: 190, Delay: 900, Count: 1, Pause: 900, Rate: 650)),
        (8026, "A shell from far away", new("sphere_red", From: AllGuns, Speed: 250)),
        (8031, "A helper's spark", new("beam", Speed: 1200, Delay: 150, Count: 2, Pause: 2000, Rate: 300)),
        (8032, "Spine: two", new("beam_thorn", Speed: 190, Delay: 300, Count: 2, Pause: 3600)),
        (8033, "Mirror: a long flash", new("beam_knell", Speed: 230, Delay: 140, Count: 4, Pause: 4200, Rate: 500)),
        (
            8034,
            "Wagon: what it carried",
            new("tail_red", From: Launchers, Speed: 150, Delay: 1500, Count: 1, Pause: 6500, Follow: 60)
        ),
        (8035, "Knot: three splinters", new("beam_sliver", Speed: 230, Delay: 200, Count: 3, Pause: 3800, Rate: 400)),
        (8036, "Eye: a long look", new("beam_moon", Speed: 170, Delay: 260, Count: 4, Pause: 3600, Rate: 650)),
        (8037, "Small bell: now and then", new("beam_toll", Speed: 150, Delay: 2000, Count: 1, Pause: 2600)),
        // Bosses change to these when they are hurt. A rule of its own tells what the shots leave on ships.
        (
            8041,
            "The ninth bell: two that deafen",
            new("beam_toll", Speed: 180, Delay: 320, Count: 2, Pause: 2000, Rate: 700)
        ),
        (
            8042,
            "The old Burr: burrs that cling",
            new("beam_burr", Speed: 180, Delay: 260, Count: 3, Pause: 2200, Rate: 450)
        ),
        (
            8043,
            "Atlas: dust from its wings",
            new("beam_dust", Speed: 180, Delay: 260, Count: 3, Pause: 2200, Rate: 450)
        ),
        (8044, "Garland: seeds that burn", new("beam_seed", Speed: 190, Delay: 260, Count: 3, Pause: 2200, Rate: 450)),
        (8045, "Selenite: frost", new("beam_frost", Speed: 180, Delay: 260, Count: 3, Pause: 2200, Rate: 450)),
        (8038, "The patrol: bursts", new("beam", Speed: 1200, Delay: 110, Count: 5, Pause: 900, Rate: 500)),
    ];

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
    static readonly (int Id, string Name, EnemyKind Like, string Drops)[] carriers =
    [
        (9021, "Carries repairs", EnemyKind.Ermine, "9"),
        (9022, "Carries light", EnemyKind.Drinker, "10"),
        (9023, "Carries score", EnemyKind.Gorse, "11"),
    ];

    /// <summary>The place that some flights have to reach.</summary>
    public const int FarBuoy = 9011;

    const int Strengths = 45;

    // The power of the squads that meet enemies of the first strength, and of those for which the figures above are written.
    const double Weakest = 600,
        First = 1500;

    // The factor from the power of the squads that one strength is made for to that of the next.
    const double Growth = 1.1;

    /// <summary>Multiplies all hulls and shields: the one number to change when flights are too short or too long.</summary>
    const double Toughness = 5;

    /// <summary>Multiplies the damage of all enemies.</summary>
    const double Sting = 0.58;

    /// <summary>
    /// The size of enemies and bosses in percents of their figures above, as ships fight far from the camera.
    /// </summary>
    const int Stature = 150,
        GreatStature = 180;

    /// <summary>The id of an enemy for a squad of some power.</summary>
    /// <param name="more">How many strengths to go beyond that, for an enemy that needs an id of its own.</param>
    public static int Id(EnemyKind which, double squadPower, int more = 0) =>
        (int)which * 100 + Math.Min(StrengthFor(squadPower) + more, Strengths);

    /// <summary>How strong enemies are that make a fair fight for a squad of some power.</summary>
    public static int StrengthFor(double squadPower) =>
        Math.Max(1, 1 + (int)Math.Round(Math.Log(squadPower / Weakest, Growth)));

    /// <summary>The damage of a heavy shell that no enemy fires.</summary>
    public static int BlowFor(double squadPower) =>
        (int)Math.Round(24 * Sting * PowerFor(StrengthFor(squadPower)) / First);

    /// <summary>The power of the squads that make a fair fight for enemies of some strength.</summary>
    public static double PowerFor(int strength) => Weakest * Math.Pow(Growth, strength - 1);

    /// <summary>Maps that lead between walls.</summary>
    public const int Sluice = 31,
        LowerTown = 33,
        OpenDoors = 38,
        QuietSluice = 41;

    /// <summary>
    /// The enemy with the same habits on these maps: moths at the lamps, bells where bells hang, glass on the moon.
    /// </summary>
    public static EnemyKind KinAt(int map, EnemyKind who) =>
        (who, map) switch
        {
            (EnemyKind.Burr, 14 or 18 or LowerTown or OpenDoors) => EnemyKind.Drinker,
            (EnemyKind.Burr, 16 or 17 or Sluice) => EnemyKind.Treble,
            (EnemyKind.Dart, 12) => EnemyKind.Sliver,
            (EnemyKind.Husk, 12) => EnemyKind.Halite,
            (EnemyKind.Husk, 16 or 17 or Sluice) => EnemyKind.Tenor,
            (EnemyKind.Husk, 19) => EnemyKind.Druse,
            (EnemyKind.Carder, 14 or 18 or 20 or LowerTown or OpenDoors) => EnemyKind.Spinner,
            (EnemyKind.Carder, 16 or 17 or Sluice) => EnemyKind.Ringer,
            (EnemyKind.Carder, 12 or 19 or 40) => EnemyKind.Cutter,
            _ => who,
        };

    /// <summary>The score of an enemy. It doesn't depend on its strength.</summary>
    public static int ScoreOf(int id) => Array.Find(kinds, it => (int)it.Which == id / 100)?.Score ?? 0;

    public static IEnumerable<ComputedTable> All()
    {
        var rows = new ComputedTable("EnemyData01");
        var names = new ComputedTable("EnemyString", "id,Name_US");
        foreach (var kind in kinds)
        {
            names.Row((int)kind.Which, kind.Name);
            if (kind.Which != Model)
                AddAll(kind);
        }
        foreach (var (id, name, model, size) in things)
        {
            names.Row(id, name);
            AddThing(rows, id, name, model, Enemy.Item, size, "0");
        }
        foreach (var (id, name, like, drops) in carriers)
        {
            var kind = Array.Find(kinds, it => it.Which == like)!;
            names.Row(id, kind.Name);
            AddThing(rows, id, name, kind.Model, 0, kind.Size * Stature / 10, drops);
        }
        names.Row(FarBuoy, "The far buoy");
        AddBuoy(rows);
        AddAll(Array.Find(kinds, static it => it.Which == Model)!);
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
        kind.Grade >= 5 ? GreatStature
        : kind.IsFriend || kind.IsPart && kind.Path != Beside ? 100
        : Stature;

    // The path of parts that fly beside their boss.
    const int Beside = 9;

    /// <summary>Milliseconds that a ship in waiting fights an enemy that has got past.</summary>
    const int EngagedFor = 12000;

    static readonly Dictionary<string, ModelRecipe> recipes = ModelRecipe.All.ToDictionary(static it => it.Name);

    /// <summary>The row of SoundData with which an enemy hums; 0 for none.</summary>
    static int EngineOf(Kind kind) =>
        recipes[kind.Model] switch
        {
            Seabird or Tool => ShipTables.EngineOf(ShipTables.GroupOf(kind.Model)),
            Moth => 136,
            Bell => 137,
            Crystal => 138,
            Thistle => 135,
            // Those of the other machines have none that only stand, swing or drift.
            _ => kind.Path is >= 38 and <= 40 ? 0 : 135,
        };

    // Nothing draws, throws, stuns, lifts or turns a boss, nor its parts.
    static void AddEnemy(ComputedTable rows, Kind kind, int strength)
    {
        double much = PowerFor(strength) / First;
        int Much(double value) => (int)Math.Round(value * much);
        bool isGreat = kind.Grade >= 5,
            isElite = kind.Grade > 0 && !isGreat;
        rows.Row(
            ("id", (int)kind.Which * 100 + strength),
            ("name", kind.Name),
            ("model", kind.Model),
            ("Type", kind.IsFriend ? 2 : 0),
            ("hp", Math.Max(1, Much(kind.Hull * Toughness))),
            ("shield", Much(kind.Shield * Toughness)),
            // In tenths
            ("power", Much(kind.Power * Sting * 10)),
            ("crash_power", Much(kind.Power * Sting * kind.Ram)),
            ("size", kind.Size * StatureOf(kind) / 10),
            ("move_speed", kind.Speed),
            ("normal_skill", kind.Skill),
            (
                "start_pos",
                kind.IsFriend ? 150
                : isGreat ? 400
                : 365
            ),
            ("return_pos", 160),
            ("view_time", isGreat || kind.IsFriend || kind.IsPart || kind.ComesBack ? kind.Stays : 30000),
            (
                "intro_speed",
                isGreat ? 300
                : kind.IsFriend ? 120
                : 420
            ),
            ("outtro_speed", 300),
            ("return_speed", 500),
            (
                "vimra_point",
                isGreat ? 50
                : kind.Grade > 0 ? 10
                : 2
            ),
            ("score_point", kind.Score),
            ("move_index", kind.Path),
            ("intro_index", 1),
            ("outtro_index", 0),
            ("return_index", 0),
            ("is_attack", kind.Skill > 0 ? 1 : 0),
            ("is_target", kind.IsFriend || kind.IsDrawer ? 0 : 1),
            ("is_damage", kind.IsFriend || kind.IsDrawer ? 0 : 1),
            ("is_wave_check", kind.IsFriend || kind.IsPart || kind.IsOfPlace ? 0 : 1),
            ("is_move_end", isGreat || kind.ComesBack ? 0 : 1),
            ("aim_type", kind.Aim),
            (
                "Armor_type",
                isGreat ? 2
                : kind.Grade > 0 ? 1
                : 0
            ),
            ("TargetDistanceMin", 0),
            ("TargetDistanceMax", 1200),
            ("AICallTime", kind.Think),
            ("AI", Spelled(kind.Rules)),
            ("Sound_Engine", EngineOf(kind)),
            (
                "Sound_Destroy",
                isGreat ? 124
                : kind.Grade > 0 ? 123
                : kind.Hull >= 200 ? 122
                : 121
            ),
            ("Grade", kind.Grade),
            ("Level", strength),
            ("ItemDropGroup", kind.Drops),
            (
                "HitAndCrashType",
                kind.IsFriend ? 3
                : isGreat ? 2
                : 0
            ),
            ("StringId", (int)kind.Which),
            // How hard it jerks the ship that rams it.
            (
                "CollisionType",
                kind.Grade > 0 ? 3
                : kind.Hull >= 200 ? 2
                : 1
            ),
            // The league and relief scale those that have a side and an era: by the era they tell walls from all else.
            ("type_side", 1),
            ("EraType", kind.IsDrawer ? WallsEra : 1),
            ("look_type", kind.Look),
            ("Skill_Control", isGreat || kind.IsPart ? "1_2_3_4_5" : ""),
            // An elite one that has got past is taken on by a ship in waiting.
            ("wingmanAttack_Time", isElite ? EngagedFor : 0),
            ("wingmanAttack_DPS", Much(kind.Power * Sting)),
            // Those that take long to fall show how near they are to it.
            ("is_DMG_Effect", kind.Grade > 0 ? 1 : 0),
            ("Decal_texture", kind.Paint),
            // For enemies that are made in the editor: further guns, other speeds and pauses far away and near.
            ("skill1", ""),
            ("skill2", ""),
            ("move_speed_far", ""),
            ("move_speed_near", ""),
            ("normal_skillDelay_Far", ""),
            ("normal_skillDelay_Near", "")
        );
    }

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
            ("Armor_type", 4),
            ("Level", 1),
            ("HitAndCrashType", 3),
            ("StringId", FarBuoy)
        );

    /// <summary>Something that drifts in the field. Nothing shoots at it, and waves don't wait for it.</summary>
    static void AddThing(ComputedTable rows, int id, string name, string model, int type, int size, string drops) =>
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
            ("Armor_type", 4),
            ("Level", 1),
            ("ItemDropGroup", drops),
            // Ships take items by flying into them.
            ("HitAndCrashType", type == Enemy.Item ? 0 : 2),
            ("StringId", id)
        );
}
