namespace Vimra.Game;

/// <summary>
/// Whether a stage can be entered now. Above <see cref="Closed"/> the flags tell what is missing, and can't be bought today.
/// </summary>
[Flags]
public enum StageEntry
{
    Open = 0,

    /// <summary>More fuel can be bought.</summary>
    NeedsFuel = 1,

    /// <summary>More entries can be bought.</summary>
    NeedsEntries = 2,

    /// <summary>Nothing can be bought to enter the stage. This is a state of its own, not the two above together.</summary>
    Closed = 3,

    /// <summary>With <see cref="Closed"/>: there is too little fuel, and no more to buy.</summary>
    NoFuel = 0x10,

    /// <summary>With <see cref="Closed"/>: no entries are left, and there are no more to buy.</summary>
    NoEntries = 0x20,
}

/// <summary>An entry to a stage of any kind: what it takes, how many are left today, and what could be bought for it.</summary>
public sealed record StageEntryFacts
{
    /// <summary>Whether the player has reached the stage.</summary>
    public bool IsUnlocked { get; init; }

    /// <summary>Whether the stage has been entered before. Entries are only counted from then on.</summary>
    public bool IsKnown { get; init; }

    /// <summary>Entries a day, for the stage or for its whole group.</summary>
    public int EnterCount { get; init; }

    /// <summary>The entries that have been used today.</summary>
    public int Played { get; init; }

    /// <summary>The price of getting today's entries back; null if that isn't possible.</summary>
    public CHARGE_DATA? Charge { get; init; }

    /// <summary>The number of times that today's entries have been bought back.</summary>
    public int Charged { get; init; }

    /// <summary>The currency of an entry: fuel, or tickets of an event.</summary>
    public RewardType Coin { get; init; } = RewardType.PlayToken;

    /// <summary>The price of an entry now.</summary>
    public int Price { get; init; }

    /// <summary>The price of an entry without a bonus.</summary>
    public int FullPrice { get; init; }

    /// <summary>Whether the player can pay <see cref="Price"/>.</summary>
    public bool HasFuel { get; init; } = true;

    /// <summary>Whether more fuel, or more tickets, can be bought today.</summary>
    public bool CanBuyFuel { get; init; }

    /// <summary>
    /// The facts for quick flights. Fuel that can be bought is asked for later, when the player has chosen the number of flights.
    /// </summary>
    public StageEntryFacts ForQuickFlights => this with { HasFuel = HasFuel || CanBuyFuel };

    public int EntriesLeft => Math.Max(0, EnterCount - Played);

    public bool CanBuyEntries => Charge is { } row && Charged < row.ChargeLimitCount;

    /// <summary>Whether the stage can't be entered, whatever the player buys.</summary>
    public bool IsClosed => State >= StageEntry.Closed;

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

    /// <summary>The facts with the price of an entry in fuel, and whether the player can pay it.</summary>
    /// <param name="percent">The percentage of the fuel that is still needed while a bonus runs; -1 without one.</param>
    public StageEntryFacts WithFuel(int fuel, int percent)
    {
        int price = percent < 0 ? fuel : HotTimeEvent.Reduced(fuel, percent);
        var charge = Data.dataCharge.dic.GetValueOrDefault(CHARGE_DATA_LIST.PlayToken);
        return this with
        {
            Price = price,
            FullPrice = fuel,
            HasFuel = Hub.CurrentPlayToken >= price,
            CanBuyFuel = Hub.userData.DailyData.PlayTokenCharge < charge?.ChargeLimitCount,
        };
    }

    public static CHARGE_DATA? ChargeOf(int id) => Data.dataCharge.m_Indexdic.GetValueOrDefault(id);

    /// <summary>Whether the counts of a stage group are from today. Older ones don't count any more.</summary>
    public static bool IsToday<T>(P_StageGroupBase<T>? known) => known?.NextResetTime > Hub.GetCurrentTime();

    /// <summary>
    /// Makes a stage group one of today, before counts of today are stored in it. True if it was from an earlier day: then its
    /// other counts have to begin anew.
    /// </summary>
    public static bool BeginDay<T>(P_StageGroupBase<T> known)
    {
        if (IsToday(known))
            return false;
        known.NextResetTime = Data.NextDay(Hub.GetCurrentTime());
        return true;
    }

    /// <summary>
    /// The percentage of the fuel that an operation still needs; -1 if no bonus runs. A bonus for all operations comes before
    /// that of their kind.
    /// </summary>
    public static int OperationBonus(HotTimeEventType type, SideType side, int content)
    {
        var events = Data.hotTimeEvent;
        const HotTimeEventType All = HotTimeEventType.BattleOperationEvent;
        const HotTimeEventCodeType Code = HotTimeEventCodeType.PTDown;
        return events.IsEventCodeLabel(All, Code, side) ? events.GetEventCodeValue(All, Code, side)
            : events.IsEventCodeLabel(type, Code, side, content) ? events.GetEventCodeValue(type, Code, side, content)
            : -1;
    }

    static PLAY_DATA Data => PLAY_DATA.ins;
    static NetworkManager Hub => NetworkManager.ins;
}
