namespace Vimra.Game;

/// <summary>
/// A choice of ships that is under way: the squads that it changes, the place to fill and the ship on show. Unless the player
/// keeps the changes, they are taken back at its end.
/// </summary>
public sealed class SquadChoice
{
    public SquadChoice(Squads squads, int place)
    {
        Squads = squads;
        before = [.. squads.Ships];
        int leader = Squads.LeaderOf(place);
        LookAt(squads.Ships[leader] == Squads.Empty ? leader : place);
    }

    public Squads Squads { get; }

    /// <summary>The place to fill. A squad without a lead begins with that.</summary>
    public int Place { get; private set; }

    /// <summary>The id of the ship on show; <see cref="Squads.Empty"/> for none.</summary>
    public int Ship { get; set; }

    public bool IsChanged => !Squads.Ships.SequenceEqual(before);

    public bool IsKept { get; private set; }

    /// <summary>Goes on to a place, with the ship that is there.</summary>
    public void LookAt(int place)
    {
        Place = place;
        Ship = Squads.Ships[place];
    }

    public void Keep() => IsKept = true;

    /// <summary>Resets the squads to their state before the choice, and goes to their first ship.</summary>
    public void TakeBack()
    {
        Squads.Fill(before);
        LookAt(Squads.FirstFilled);
    }

    readonly int[] before;
}
