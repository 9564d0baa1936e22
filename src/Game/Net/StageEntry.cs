using static Vimra.Game.PLAY_DATA;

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

/// <summary>An entry to a stage of any kind: what it takes, how many are left today, and what could be bought for it.</summary>
public sealed record StageEntryFacts
{
    /// <summary>The player has come to the stage.</summary>
    public bool IsUnlocked { get; init; }

    /// <summary>It has been entered before; entries count from then on.</summary>
    public bool IsKnown { get; init; }

    /// <summary>Entries a day, for the stage or for its whole group.</summary>
    public int EnterCount { get; init; }

    /// <summary>Those that have been used today.</summary>
    public int Played { get; init; }

    /// <summary>What brings today's entries back, if anything does, and how often it has done so.</summary>
    public CHARGE_DATA? Charge { get; init; }
    public int Charged { get; init; }

    /// <summary>Fuel, or tickets of an event.</summary>
    public RewardType Coin { get; init; } = RewardType.PlayToken;

    /// <summary>What an entry takes now, and what it takes without a bonus.</summary>
    public int Price { get; init; }
    public int FullPrice { get; init; }
    public bool HasFuel { get; init; } = true;
    public bool CanBuyFuel { get; init; }

    public int EntriesLeft => Math.Max(0, EnterCount - Played);

    public bool CanBuyEntries => Charge is { } row && Charged < row.ChargeLimitCount;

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

    /// <summary>How the player's account stands to a stage; none when the tables don't know it.</summary>
    public static StageEntryFacts? Of(PLAYMODE mode, int stage) =>
        mode switch
        {
            PLAYMODE.CAMPAIGN when Data.dataStage.dic.TryGetValue(stage, out var it) => Campaign(it),
            PLAYMODE.BATTLE_RECORD when Data.dataBattleRecrodStage.dic.TryGetValue(stage, out var it) => Record(it),
            PLAYMODE.DAILY_BATTLE when Data.dataDailyBattleStage.dic.TryGetValue(stage, out var it) => Daily(it),
            PLAYMODE.EPIC when Data.dataEpicStage.dic.TryGetValue(stage, out var it) => Epic(it),
            PLAYMODE.EVENT_STAGE when Data.dataEventStage.dic.TryGetValue(stage, out var it) => Event(it),
            _ => null,
        };

    static PLAY_DATA Data => PLAY_DATA.ins;
    static NetworkManager Hub => NetworkManager.ins;

    static CHARGE_DATA? ChargeOf(int id) => Data.dataCharge.m_Indexdic.GetValueOrDefault(id);

    static StageEntryFacts? Campaign(STAGE_DATA stage)
    {
        if (!Data.dataStageGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group))
            return null;
        var chapter = Data.m_StageGroupData.GetValueOrDefault(stage.StageGroupID);
        var state = chapter?.StageList.GetValueOrDefault($"{stage.Id}");
        bool isToday = IsToday(chapter);
        return new StageEntryFacts
        {
            IsUnlocked = Utility.IsUnLockStage(stage.Id),
            IsKnown = state is not null,
            EnterCount = stage.EnterCount,
            Played = isToday ? state?.DailyPlayCount ?? 0 : 0,
            Charge = ChargeOf(stage.ChargeID),
            Charged = isToday ? state?.DailyCharge ?? 0 : 0,
        }.WithFuel(
            stage.NeedPlayToken,
            Data.hotTimeEvent.IsEventCodeLabel(HotTimeEventCodeType.PTDown, group.SideType, group.LevelType)
                ? Data.hotTimeEvent.GetEventCodeValue(
                    HotTimeEventType.CampaignEvent,
                    HotTimeEventCodeType.PTDown,
                    group.SideType,
                    group.CampaignID,
                    group.LevelType
                )
                : -1
        );
    }

    /// <summary>All stages of a group share its entries.</summary>
    static StageEntryFacts? Record(BATTLE_RECORD_STAGE_DATA stage)
    {
        if (
            !Data.dataBattleRecrodGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group)
            || !Data.dataBattleRecordTab.m_Dic.TryGetValue(group.TabId, out var tab)
        )
            return null;
        var known = Data.m_BattleRecordData.GetValueOrDefault(group.TabId);
        var today = IsToday(known) ? known!.GroupList.GetValueOrDefault($"{group.GroupId}") : null;
        return new StageEntryFacts
        {
            IsUnlocked = Utility.IsClearStage(stage.UnlockStage),
            IsKnown = today is not null,
            EnterCount = group.EnterCount,
            Played = today?.DailyPlayCount ?? 0,
            Charge = ChargeOf(group.ChargerId),
            Charged = today?.DailyCharge ?? 0,
        }.WithFuel(
            stage.NeedPlayToken,
            OperationBonus(HotTimeEventType.BattleRecordEvent, tab.sideType, (int)tab.type)
        );
    }

    static StageEntryFacts? Daily(DAILY_BATTLE_STAGE_DATA stage)
    {
        if (!Data.dataDailyBattleGroup.dic.TryGetValue(stage.StageGroupID, out var group))
            return null;
        string id = $"{group.GroupId}";
        var today = Hub.userData.DailyData;
        return new StageEntryFacts
        {
            IsUnlocked = Utility.IsUnLockDailyBattleStage(stage.Id),
            // Also lost battles have taken an entry.
            IsKnown = today.GetDailyBattlePlayCount(id) > 0,
            EnterCount = group.EnterCount,
            Played = today.GetDailyBattlePlayCount(id),
            Charge = ChargeOf(group.ChargerId),
            Charged = today.GetDailyBattleChargeCount(id),
        }.WithFuel(stage.NeedPlayToken, OperationBonus(HotTimeEventType.DailyBattleEvent, group.Side, (int)group.Type));
    }

    static StageEntryFacts? Epic(EPIC_STAGE_DATA stage)
    {
        if (!Data.dataEpicGroup.dic.TryGetValue(stage.StageGroupID, out var group))
            return null;
        var known = Hub.userData.EpicStageGroupList.GetValueOrDefault($"{group.ID}");
        var today = IsToday(known) ? known : null;
        return new StageEntryFacts
        {
            IsUnlocked = stage.UnlockStage == 0 || Utility.IsClearStage(stage.UnlockStage),
            IsKnown = today is not null,
            EnterCount = group.EnterCount,
            Played = today?.DailyPlayCount ?? 0,
            Charge = ChargeOf(group.ChargeID),
            Charged = today?.DailyCharge ?? 0,
        };
    }

    static StageEntryFacts Event(EVENT_STAGE_DATA stage)
    {
        var today = Hub.userData.DailyData;
        var tickets = Data.dataCharge.dic.GetValueOrDefault(CHARGE_DATA_LIST.EventTicket);
        return new StageEntryFacts
        {
            IsUnlocked = Utility.IsUnLockEventStage(stage.Id),
            IsKnown = today.GetEventStagePlayCount($"{stage.Id}") > 0,
            EnterCount = stage.EnterCount,
            Played = today.GetEventStagePlayCount($"{stage.Id}"),
            Charge = ChargeOf(stage.ChargeID),
            Charged = today.GetEventStageChargeCount($"{stage.Id}"),
            Coin = RewardType.EventTicket,
            Price = stage.NeedEventTicket,
            FullPrice = stage.NeedEventTicket,
            HasFuel = Hub.CurrentEventTicket >= stage.NeedEventTicket,
            CanBuyFuel = today.EventTicketCharge < tickets?.ChargeLimitCount,
        };
    }

    /// <summary>What was counted on a day that is over counts no more.</summary>
    static bool IsToday<T>(P_StageGroupBase<T>? known) => known?.NextResetTime > Hub.GetCurrentTime();

    /// <summary>A bonus for all operations comes before that of their kind; -1 when none runs.</summary>
    static int OperationBonus(HotTimeEventType type, SideType side, int content)
    {
        var events = Data.hotTimeEvent;
        const HotTimeEventType All = HotTimeEventType.BattleOperationEvent;
        const HotTimeEventCodeType Code = HotTimeEventCodeType.PTDown;
        return events.IsEventCodeLabel(All, Code, side) ? events.GetEventCodeValue(All, Code, side)
            : events.IsEventCodeLabel(type, Code, side, content) ? events.GetEventCodeValue(type, Code, side, content)
            : -1;
    }

    /// <param name="percent">So much of the fuel is still needed while a bonus runs; -1 without one.</param>
    StageEntryFacts WithFuel(int fuel, int percent)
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
}
