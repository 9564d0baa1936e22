using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The state of a kind of operations for a side.</summary>
public sealed class UIBattleRecordListData(BATTLE_RECORD_TAB_DATA tab)
{
    public readonly BATTLE_RECORD_TAB_DATA m_TableData = tab;

    public bool IsOpen { get; } = BATTLE_RECORD_TAB_DATA_LIST.IsOpen(tab) && HasOpenStage(tab);

    /// <summary>Whether its card is chosen.</summary>
    public bool m_IsSelect;

    /// <summary>Whether there are stages that the player hasn't looked at yet.</summary>
    public bool m_IsNew { get; } =
        PLAY_DATA.ins.m_LocalData.m_BattleRecordData is { } marks
        && (tab.type == BattleRecordType.Epic ? marks.IsNewEpic(tab.sideType) : marks.IsNewTab(tab.TabId));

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
            var open = FirstStages(m_TableData).Where(static it => it is { IsUnlocked: true }).ToList();
            return open.Count > 0 ? open.Sum(static it => it!.EntriesLeft) : null;
        }
    }

    static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>The entries to the first stages of all groups that are open today.</summary>
    static IEnumerable<StageEntryFacts?> FirstStages(BATTLE_RECORD_TAB_DATA tab) =>
        tab.type switch
        {
            BattleRecordType.Epic => FirstEpics(tab)
                .Select(static it => PlayMode.Of(PLAY_DATA.PLAYMODE.EPIC).EntryTo(it.Id)),
            BattleRecordType.DailyBattle => Data
                .dataDailyBattleGroup.dicSide.GetValueOrDefault(tab.sideType, [])
                .Where(static it => DAILY_BATTLE_STAGE_DATA_LIST.IsDayLock(it, NetworkManager.ins.GetCurrentTime()))
                .Select(static it => Data.dataDailyBattleStage.dicGroup.GetValueOrDefault(it.GroupId)?[0])
                .Select(static it => PlayMode.Of(PLAY_DATA.PLAYMODE.DAILY_BATTLE).EntryTo(it?.Id ?? 0)),
            _ => Data
                .dataBattleRecrodGroup.m_Dic.GetValueOrDefault(tab.TabId, [])
                .Select(static it => Data.dataBattleRecrodStage.dicGroup.GetValueOrDefault(it.GroupId)?[0])
                .Select(static it => PlayMode.Of(PLAY_DATA.PLAYMODE.BATTLE_RECORD).EntryTo(it?.Id ?? 0)),
        };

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

    static BATTLE_RECORD_STAGE_DATA? FirstStage(BATTLE_RECORD_TAB_DATA tab) =>
        Data.dataBattleRecrodStage.dicTabGroup.GetValueOrDefault(tab.TabId)?.FirstOrDefault();

    static bool HasBonus(BATTLE_RECORD_TAB_DATA tab)
    {
        var (events, side) = (Data.hotTimeEvent, tab.sideType);
        return tab.type switch
        {
            BattleRecordType.Epic => false,
            _ when events.IsSideEventLabel(HotTimeEventType.BattleOperationEvent, side) => true,
            BattleRecordType.DailyBattle => events.IsContentsEventLabel(side),
            var type => events.IsContentsEventLabel(HotTimeEventType.BattleRecordEvent, side, (int)type),
        };
    }
}

/// <summary>A kind of operations in the menu, with a picture or only with texts.</summary>
public sealed class UIBattleRecordMenu : Component
{
    public BattleRecordType m_Type;
    public Image? picture;
    public Image? edge;

    /// <summary>The light that passes behind unlocked operations.</summary>
    public Node? light;
    public Text m_TxtName;
    public Text txtDesc;
    public Text txtLeft;
    public Text txtLock;
    public Node m_ObjNew;
    public Node m_ObjEvent;
    public Node m_ObjLock;
    public Node? next;

    [NotCopied]
    public Action<UIBattleRecordListData>? m_OnClickEnter;

    [NotCopied]
    public UIBattleRecordListData? m_Data;

    public void SetData(UIBattleRecordListData entry)
    {
        m_Data = entry;
        var (tab, isOpen) = (entry.m_TableData, entry.IsOpen);
        picture.OrNull()?.SpriteName = tab.Image;
        picture.OrNull()?.Color = isOpen ? Color.White : Faint;
        edge.OrNull()?.Color = isOpen ? Color.Accent : Color.White.WithAlpha(0.2f);
        light.OrNull()?.SetActive(isOpen);
        m_TxtName.Value = Utility.GetString(tab.StringId, PLAY_DATA.ins.strBattleRecordTab, isName: true);
        m_TxtName.Color = Color.Named(isOpen ? "paper" : "soft");
        txtDesc.Value = Utility.GetString(tab.StringId, PLAY_DATA.ins.strBattleRecordTab);
        txtLeft.SetActive(isOpen);
        int? left = entry.EntriesLeft;
        txtLeft.Value = left is null ? "" : Utility.Fill(Text.Strings("SM_EnterCount"), left);
        txtLeft.Color = left == 0 ? Color.Named("danger") : Color.Accent;
        m_ObjNew.SetActive(isOpen && entry.m_IsNew);
        m_ObjEvent.SetActive(isOpen && entry.m_IsEvent);
        m_ObjLock.SetActive(!isOpen);
        txtLock.Value = entry.WhyClosed;
        next.OrNull()?.SetActive(isOpen);
    }

    public void OnClickEnter()
    {
        if (m_Data is { } entry)
            m_OnClickEnter?.Invoke(entry);
    }

    // The tint of locked operations. It isn't transparent, because the entries overlap.
    internal static readonly Color Faint = new(0.34f, 0.34f, 0.34f);
}
