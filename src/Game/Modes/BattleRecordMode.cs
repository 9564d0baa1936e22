using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Battles on record.</summary>
public sealed class BattleRecordMode : PlayMode<BATTLE_RECORD_STAGE_DATA>
{
    public override PLAYMODE Id => PLAYMODE.BATTLE_RECORD;
    public override bool CanRepeat => true;
    public override bool HasCompanion => true;
    public override bool HasEraBonus => true;
    public override bool GrowsEnemies => true;
    public override bool HurriesEnemies => true;
    public override string LoadList => "battlerecordstageload";
    public override STRING_DATA_LIST Texts => Data.strBattleRecordStage;
    protected override OrderedDictionary<int, BATTLE_RECORD_STAGE_DATA> Table => Data.dataBattleRecrodStage.dic;

    protected override P_StageBase? Done(BATTLE_RECORD_STAGE_DATA stage) =>
        Data
            .m_BattleRecordData.GetValueOrDefault(GroupOf(stage)?.TabId ?? 0)
            ?.StageList.GetValueOrDefault($"{stage.Id}");

    protected override (SideType Side, int Era)? HomeOf(BATTLE_RECORD_STAGE_DATA stage) =>
        GroupOf(stage) is { } group && Data.dataBattleRecordTab.m_Dic.GetValueOrDefault(group.TabId) is { } tab
            ? (tab.sideType, group.EraType)
            : null;

    /// <summary>All stages of a group share its entries.</summary>
    protected override StageEntryFacts? EntryTo(BATTLE_RECORD_STAGE_DATA stage)
    {
        if (GroupOf(stage) is not { } group || !Data.dataBattleRecordTab.m_Dic.TryGetValue(group.TabId, out var tab))
            return null;
        var known = Data.m_BattleRecordData.GetValueOrDefault(group.TabId);
        var today = StageEntryFacts.IsToday(known) ? known!.GroupList.GetValueOrDefault($"{group.GroupId}") : null;
        return new StageEntryFacts
        {
            IsUnlocked = Utility.IsClearStage(stage.UnlockStage),
            IsKnown = today is not null,
            EnterCount = group.EnterCount,
            Played = today?.DailyPlayCount ?? 0,
            Charge = StageEntryFacts.ChargeOf(group.ChargerId),
            Charged = today?.DailyCharge ?? 0,
        }.WithFuel(
            stage.NeedPlayToken,
            StageEntryFacts.OperationBonus(HotTimeEventType.BattleRecordEvent, tab.sideType, (int)tab.type)
        );
    }

    static BATTLE_RECORD_GROUP_DATA? GroupOf(BATTLE_RECORD_STAGE_DATA stage) =>
        Data.dataBattleRecrodGroup.m_GroupDic.GetValueOrDefault(stage.StageGroupID);
}
