using Vimra.Packer;

// Enemies have the names of models, which are classes in Vimra.Packer. Outside that namespace the flights can use the names
// alone.
namespace Vimra.Campaign;

enum Side
{
    Solace = 1,
    Vigil,
}

/// <summary>The places of battles: rows of MapData, with the names of their pictures.</summary>
enum Map
{
    Harbour = 11,
    Saltglass,
    Cinder,
    Lantern,
    Shelf,
    Ninebell,
    Tidewall,
    Underlight,
    Slipway,
    Throat,
    Sluice = 31,
    Ashbeds,
    Lowtown,
    Clock,
    Convoy,
    Coldforge = 37,

    /// <summary><see cref="Lowtown"/> with open doors.</summary>
    OpenLowtown,
    Mouth,
    Standing,

    /// <summary><see cref="Sluice"/> without its guns.</summary>
    QuietSluice,
}

/// <summary>The ways on which enemies come: paths of MoveData.</summary>
enum Arrival
{
    Straight = 1,
    BowFromLeft,
    BowFromRight,
    OverTheTop,
    FromBelow,
    FromBehind,
    BehindLeft,
    BehindRight,

    /// <summary>To a place beside a larger enemy.</summary>
    Beside,
    LeftSide,
    RightSide = 31,
    Screw,
    OutOfTheGround,
    PastTheShips,

    // Between walls
    OverLeftWall = 42,
    OverRightWall,
    LowFromBehind = 47,
    DownLeftWall = 50,
    DownRightWall,
}

/// <summary>Pilots, with the numbers of their pictures.</summary>
enum Pilot
{
    Ines = 1,
    Tomo,
    Adaeze,
    Kesi,
    Osric,
    Yuna,
    Joram,
    Berit,
    Lio,
    Dara,
    Noor,
    Isaura,
    Silas,
    Bruna,
    Emrys,
    Mirela,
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
    BothHome = 1,
    InTime,
    Weeding,
    LightFeet,
    NoScratches,
    Bright,
    Relay,
    Guarded,
    HeadFirst,

    /// <summary><see cref="InTime"/> where the limit leaves room for a boss.</summary>
    Swift,
}

/// <summary>What new players are taught in a flight: groups of TutorialInGame_EventData, which each side has for itself.</summary>
enum Lesson
{
    Steering = 1,
    SpecialSkill,

    /// <summary>To change the lead, and to fetch what enemies drop.</summary>
    ChangesAndFinds,
    Evading,
    Defence,
    BossParts,
    Time,
    Autopilot,
    Distance,

    /// <summary>The words before the chapters of Afterglow.</summary>
    Afterglow = 30,
}

/// <summary>Tasks that clear a stage or a wave: rows of StageClearMissionData.</summary>
enum Goal
{
    ClearTheWay = 1,
    ReachTheBuoy,
    LetMissilesPass,
    DownOrPast,
    BuoyBehindLowtown = 11,
    FarBuoy,
    TenPanes = 14,
    LetLinesMiss,
    OpenTheCrates,
    TwelveBells,
}

/// <summary>The ways in which a squad leaves after a victory: rows of the table of endings.</summary>
enum Leaving
{
    /// <summary>The squad is shown, and stays.</summary>
    Not,
    Together = 31,
    Fast,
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
    public int Defends { get; init; }

    /// <summary>The name of that place, as in the warning "The wall is under fire".</summary>
    public string Guards { get; init; } = "";

    /// <summary>The sprite of that place, beside its bar in battle; "0" for none.</summary>
    public string GuardsSign { get; init; } = "0";

    /// <summary>Writes the wave that the flight's boss may call for help.</summary>
    public Action<FlightScript>? Calls { get; init; }

    public Leaving Leaving { get; init; }

    /// <summary>Seconds.</summary>
    public int TimeLimit { get; init; } = 180;
}
