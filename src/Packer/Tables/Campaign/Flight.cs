using Vimra.Packer;

// Enemies have the names of models, which are classes in Vimra.Packer. Outside that namespace the flights can use the names
// alone.
namespace Vimra.Campaign;

enum Side
{
    Solace = 1,
    Vigil = 2,
}

/// <summary>The places of battles: rows of MapData, with the names of their pictures.</summary>
enum Map
{
    Harbour = 11,
    Saltglass = 12,
    Cinder = 13,
    Lantern = 14,
    Shelf = 15,
    Ninebell = 16,
    Tidewall = 17,
    Underlight = 18,
    Slipway = 19,
    Throat = 20,
    Sluice = 31,
    Ashbeds = 32,
    Lowtown = 33,
    Clock = 34,
    Convoy = 35,
    Coldforge = 37,

    /// <summary><see cref="Lowtown"/> with open doors.</summary>
    OpenLowtown = 38,
    Mouth = 39,
    Standing = 40,

    /// <summary><see cref="Sluice"/> without its guns.</summary>
    QuietSluice = 41,
}

/// <summary>The ways on which enemies come: paths of MoveData.</summary>
enum Arrival
{
    Straight = 1,
    BowFromLeft = 2,
    BowFromRight = 3,
    OverTheTop = 4,
    FromBelow = 5,
    FromBehind = 6,
    BehindLeft = 7,
    BehindRight = 8,

    /// <summary>To a place beside a larger enemy.</summary>
    Beside = 9,
    LeftSide = 10,
    RightSide = 31,
    Screw = 32,
    OutOfTheGround = 33,
    PastTheShips = 34,

    // Between walls
    OverLeftWall = 42,
    OverRightWall = 43,
    LowFromBehind = 47,
    DownLeftWall = 50,
    DownRightWall = 51,
}

/// <summary>Pilots, with the numbers of their pictures.</summary>
enum Pilot
{
    Ines = 1,
    Tomo = 2,
    Adaeze = 3,
    Kesi = 4,
    Osric = 5,
    Yuna = 6,
    Joram = 7,
    Berit = 8,
    Lio = 9,
    Dara = 10,
    Noor = 11,
    Isaura = 12,
    Silas = 13,
    Bruna = 14,
    Emrys = 15,
    Mirela = 16,
}

/// <summary>The moods of a speaking pilot; calm unless another is chosen.</summary>
static class PilotMoods
{
    extension(Pilot who)
    {
        public Pilot Alarmed => who + 100;
        public Pilot Laughing => who + 200;

        /// <summary>The pilot, whatever the mood.</summary>
        public Pilot Calm => (Pilot)((int)who % 100);
    }
}

/// <summary>Tasks that earn a star. The table of missions has each of them for every difficulty.</summary>
enum Star
{
    /// <summary>To bring the leads of both squads home.</summary>
    BothHome = 1,

    /// <summary>To finish long before the time limit.</summary>
    InTime = 2,
    Kills = 3,
    FewMissileHits = 4,

    /// <summary>To ram hardly any enemies.</summary>
    FewRams = 5,

    /// <summary>To use the special skill often.</summary>
    SpecialSkills = 6,
    LeadChanges = 7,

    /// <summary>To keep half of what the flight guards.</summary>
    Guarded = 8,

    /// <summary>To ram some enemies.</summary>
    Rams = 9,

    /// <summary><see cref="InTime"/> where the limit leaves room for a boss.</summary>
    Swift = 10,
}

/// <summary>What new players are taught in a flight: groups of TutorialInGame_EventData, which each side has for itself.</summary>
enum Lesson
{
    Steering = 1,
    SpecialSkill = 2,

    /// <summary>To change the lead, and to fetch what enemies drop.</summary>
    ChangesAndFinds = 3,
    Evading = 4,
    Defence = 5,
    BossParts = 6,
    Time = 7,
    Autopilot = 8,
    Distance = 9,

    /// <summary>The words before the chapters of Afterglow.</summary>
    Afterglow = 30,
}

/// <summary>Tasks that clear a stage or a wave: rows of StageClearMissionData.</summary>
enum Goal
{
    ClearTheWay = 1,
    ReachTheBuoy = 2,
    LetMissilesPass = 3,
    DownOrPast = 4,
    BuoyBehindLowtown = 11,
    FarBuoy = 12,
    TenPanes = 14,
    LetLinesMiss = 15,
    OpenTheCrates = 16,
    TwelveBells = 17,
}

/// <summary>The ways in which a squad leaves after a victory: rows of the table of endings.</summary>
enum Leaving
{
    /// <summary>The squad is shown, and stays.</summary>
    Stays = 0,
    Together = 31,
    Fast = 32,
}

/// <summary>A flight of the campaign. It is flown at three difficulties, and what happens may differ.</summary>
/// <param name="Text">The text that players read before the flight.</param>
/// <param name="Lines">Lines that are said on the way. The script calls them by their place, from 1.</param>
sealed record Flight(string Name, Map Map, string Text, (Pilot Who, string Text)[] Lines, Action<FlightScript> Script)
{
    public required Star[] Stars { get; init; }

    /// <summary>The picture of the place.</summary>
    public string Picture => $"{(Map == Map.OpenLowtown ? Map.Lowtown : Map)}";

    /// <summary>At each difficulty: the power for which its enemies are made, in percents of the recommended one.</summary>
    public int[] Strength { get; init; } = [100, 100, 100];

    /// <summary>How hard the walls of shots are, in percents of what squads of the recommended power should feel.</summary>
    public int[] Walls { get; init; } = [100, 100, 100];

    /// <summary>
    /// The damage that enemies do by getting past until the place behind the squad is lost; 0 if there is none.
    /// </summary>
    public int GuardedHull { get; init; }

    /// <summary>The name of that place, as in the warning "The wall is under fire".</summary>
    public string GuardedName { get; init; } = "";

    /// <summary>The sprite of that place, beside its bar in battle; "0" for none.</summary>
    public string GuardedSign { get; init; } = "0";

    /// <summary>Writes the wave that the flight's boss may call for help; null for none.</summary>
    public Action<FlightScript>? Reinforcements { get; init; }

    public Leaving Leaving { get; init; }

    /// <summary>The seconds after which the flight is lost.</summary>
    public int TimeLimit { get; init; } = 180;
}
