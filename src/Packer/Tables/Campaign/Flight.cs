using Vimra.Packer;

// Enemies are called like their models. Outside the packer's own space the flights can call them by their names alone.
namespace Vimra.Campaign;

/// <summary>Who flies and speaks, by the numbers of their pictures.</summary>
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

/// <summary>How a pilot looks who speaks; calm unless told otherwise.</summary>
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

/// <summary>What earns a star, as the table of missions tells for each difficulty. Each changes how one flies.</summary>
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

    /// <summary><see cref="InTime"/> where the limit leaves room for a great one.</summary>
    Swift,
}

/// <summary>How a squad leaves that has won: rows of the table of endings.</summary>
enum Leaving
{
    /// <summary>It is looked at, and stays.</summary>
    Not,
    Together = 31,
    Fast,
}

/// <summary>A flight of the campaign. It is flown at three difficulties, and what happens may differ.</summary>
/// <param name="Text">What the pilots are told.</param>
/// <param name="Lines">What is said on the way; the script calls them by their place, from 1.</param>
sealed record Flight(
    string Name,
    int Map,
    string Space,
    string Text,
    (Pilot Who, string Text)[] Lines,
    Action<FlightScript> Script
)
{
    public required Star[] Stars { get; init; }

    /// <summary>At each difficulty: the power for which its enemies are made, in percents of the recommended one.</summary>
    public int[] Strength { get; init; } = [100, 100, 100];

    /// <summary>How hard the walls of shots are, in percents of what squads of the recommended power should feel.</summary>
    public int[] Walls { get; init; } = [100, 100, 100];

    /// <summary>What may get past before the place behind the squad is lost; 0 when there is none.</summary>
    public int Defends { get; init; }

    /// <summary>What that place is, as warnings name it: "The wall is under fire".</summary>
    public string Guards { get; init; } = "";

    /// <summary>Whom the great one of this flight may call for help.</summary>
    public Action<FlightScript>? Calls { get; init; }

    public Leaving Leaving { get; init; }

    /// <summary>Seconds.</summary>
    public int TimeLimit { get; init; } = 180;
}
