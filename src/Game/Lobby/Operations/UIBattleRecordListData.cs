namespace Vimra.Game;

/// <summary>The state of a kind of operations for a side.</summary>
public sealed class UIBattleRecordListData(BATTLE_RECORD_TAB_DATA tab)
{
    public readonly BATTLE_RECORD_TAB_DATA m_TableData = tab;

    /// <summary>Whether the player has unlocked the operations.</summary>
    public bool IsOpen { get; } = BATTLE_RECORD_TAB_DATA_LIST.IsOpen(tab) && HasOpenStage(tab);

    /// <summary>Whether its card is chosen.</summary>
    public bool m_IsSelect;

    /// <summary>Whether there are unlocked stages that the player hasn't looked at yet.</summary>
    public bool m_IsNew { get; } =
        PLAY_DATA.ins.m_LocalData.m_BattleRecordData is { } marks
        && (tab.type == BattleRecordType.Epic ? marks.IsNewEpic(tab.sideType) : marks.IsNewTab(tab.TabId));

    /// <summary>Whether an event has a bonus for these operations.</summary>
    public bool m_IsEvent { get; } = HasBonus(tab);

    /// <summary>Whether the battles belong to the records. Epic and daily battles have screens of their own.</summary>
    public bool IsRecord => m_TableData.type is not (BattleRecordType.Epic or BattleRecordType.DailyBattle);

    /// <summary>Whether the server has sent the state of the stages today.</summary>
    public bool IsKnown =>
        PLAY_DATA.ins.m_BattleRecordData.GetValueOrDefault(m_TableData.TabId)?.NextResetTime
        > NetworkManager.ins.GetCurrentTime();

    /// <summary>Tells what unlocks the operations.</summary>
    public string WhyClosed => Utility.GetString(m_TableData.StringId, Data.strBattleRecordTab, isCode: true);

    /// <summary>The flights left today; null if the number isn't known yet, or nothing is unlocked.</summary>
    public int? EntriesLeft
    {
        get
        {
            if (IsRecord && !IsKnown)
                return null;
            var open = FirstEntries(m_TableData).Where(static it => it is { IsUnlocked: true }).ToList();
            return open.Count > 0 ? open.Sum(static it => it!.EntriesLeft) : null;
        }
    }

    static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>
    /// The entries to the first stages of all battles that are open today; null for a battle without stages. All stages of a
    /// battle share its entries.
    /// </summary>
    static IEnumerable<StageEntryFacts?> FirstEntries(BATTLE_RECORD_TAB_DATA tab) =>
        tab.type switch
        {
            BattleRecordType.Epic => EntriesTo(PLAY_DATA.PLAYMODE.EPIC, FirstEpics(tab)),
            BattleRecordType.DailyBattle => EntriesTo(PLAY_DATA.PLAYMODE.DAILY_BATTLE, FirstDailyBattles(tab)),
            _ => EntriesTo(PLAY_DATA.PLAYMODE.BATTLE_RECORD, FirstRecords(tab)),
        };

    static IEnumerable<StageEntryFacts?> EntriesTo(PLAY_DATA.PLAYMODE mode, IEnumerable<COMMON_STAGE_DATA?> stages) =>
        stages.Select(it => PlayMode.Of(mode).EntryTo(it?.Id ?? 0));

    /// <summary>
    /// Whether the operations have an unlocked stage. Epic and daily battles tell on their own screens what is locked.
    /// </summary>
    static bool HasOpenStage(BATTLE_RECORD_TAB_DATA tab) =>
        tab.type is BattleRecordType.Epic or BattleRecordType.DailyBattle
        || FirstStage(tab) is { } first && Utility.IsClearStage(first.UnlockStage);

    /// <summary>The epic battles of a side at their first difficulty.</summary>
    static IEnumerable<EPIC_STAGE_DATA> FirstEpics(BATTLE_RECORD_TAB_DATA tab) =>
        Data.dataEpicStage.dic.Values.Where(it =>
            it.LevelType == Difficulty.Normal
            && Data.dataEpicGroup.dic.GetValueOrDefault(it.StageGroupID)?.Side_Type == tab.sideType
        );

    static IEnumerable<DAILY_BATTLE_STAGE_DATA?> FirstDailyBattles(BATTLE_RECORD_TAB_DATA tab) =>
        Data
            .dataDailyBattleGroup.dicSide.GetValueOrDefault(tab.sideType, [])
            .Where(static it => it.IsOpenOn(NetworkManager.ins.GetCurrentTime()))
            .Select(static it => Data.dataDailyBattleStage.dicGroup.GetValueOrDefault(it.GroupId)?[0]);

    static IEnumerable<BATTLE_RECORD_STAGE_DATA?> FirstRecords(BATTLE_RECORD_TAB_DATA tab) =>
        Data
            .dataBattleRecrodGroup.m_Dic.GetValueOrDefault(tab.TabId, [])
            .Select(static it => Data.dataBattleRecrodStage.dicGroup.GetValueOrDefault(it.GroupId)?[0]);

    static BATTLE_RECORD_STAGE_DATA? FirstStage(BATTLE_RECORD_TAB_DATA tab) =>
        Data.dataBattleRecrodStage.dicTabGroup.GetValueOrDefault(tab.TabId)?.FirstOrDefault();

    static bool HasBonus(BATTLE_RECORD_TAB_DATA tab)
    {
        var events = Data.hotTimeEvent;
        var side = tab.sideType;
        return tab.type switch
        {
            BattleRecordType.Epic => false,
            _ when events.IsSideEventLabel(HotTimeEventType.BattleOperationEvent, side) => true,
            BattleRecordType.DailyBattle => events.IsContentsEventLabel(side),
            var type => events.IsContentsEventLabel(HotTimeEventType.BattleRecordEvent, side, (int)type),
        };
    }
}
