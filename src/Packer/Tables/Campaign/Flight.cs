using Vimra.Packer;

// Enemies are called like their models. Outside the packer's own space the flights can call them by their names alone.
namespace Vimra.Campaign;

/// <summary>Who speaks, by the numbers of their portraits.</summary>
enum Pilot
{
    Ines = 1,
    Tomo,
    Adaeze,
    Kesi,
    Osric,
    Yuna,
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
    /// <summary>What may get past before the place behind the squad is lost; 0 when there is none.</summary>
    public int Defends { get; init; }

    /// <summary>Seconds.</summary>
    public int TimeLimit { get; init; } = 180;
}
