namespace Vimra.Game;

/// <summary>Whether a stage can be entered now. Above <see cref="Closed"/> the flags tell what is missing, and can't be bought today.</summary>
[Flags]
public enum StageEntry
{
    Open = 0,

    /// <summary>More fuel can be bought.</summary>
    NeedsFuel = 1,

    /// <summary>More entries can be bought.</summary>
    NeedsEntries = 2,
    Closed = 3,
    NoFuel = 0x10,
    NoEntries = 0x20,
}

/// <summary>What decides about an entry.</summary>
public readonly record struct StageEntryFacts
{
    /// <summary>The player has come to the stage.</summary>
    public bool IsUnlocked { get; init; }

    /// <summary>It has been entered before; entries count from then on.</summary>
    public bool IsKnown { get; init; }
    public int EntriesLeft { get; init; }
    public bool CanBuyEntries { get; init; }
    public bool HasFuel { get; init; }
    public bool CanBuyFuel { get; init; }

    public StageEntry State
    {
        get
        {
            if (!IsUnlocked)
                return StageEntry.Closed;
            bool hasEntries = !IsKnown || EntriesLeft > 0;
            if (!hasEntries && CanBuyEntries)
                return StageEntry.NeedsEntries;
            if (hasEntries && HasFuel)
                return StageEntry.Open;
            if (hasEntries && CanBuyFuel)
                return StageEntry.NeedsFuel;
            return StageEntry.Closed
                | (HasFuel || CanBuyFuel ? 0 : StageEntry.NoFuel)
                | (hasEntries ? 0 : StageEntry.NoEntries);
        }
    }
}
