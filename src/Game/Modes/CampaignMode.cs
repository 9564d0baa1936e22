using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The campaign, chapter by chapter.</summary>
public sealed class CampaignMode : PlayMode<STAGE_DATA>
{
    public override PLAYMODE Id => PLAYMODE.CAMPAIGN;
    public override bool CanRepeat => true;
    public override bool HasCompanion => true;
    public override bool HasEraBonus => true;
    public override bool HasLessons => true;
    public override bool HurriesEnemies => true;
    public override string LoadList => "stageload";
    public override STRING_DATA_LIST Texts => Data.strStage;
    protected override OrderedDictionary<int, STAGE_DATA> Table => Data.dataStage.dic;

    public override bool IsLearned(COMMON_STAGE_DATA stage) => Data.m_ClearStage.Contains(stage.Id);

    public override (string? Enter, string? Clear) MilestonesOf(int stage) =>
        Table.TryGetValue(stage, out var row) ? (row.LogEventKey_enter, row.LogEventKey_clear) : default;

    protected override P_StageBase? Done(STAGE_DATA stage) =>
        Data.m_StageGroupData.GetValueOrDefault(stage.StageGroupID)?.StageList.GetValueOrDefault($"{stage.Id}");

    protected override (SideType Side, int Era)? HomeOf(STAGE_DATA stage) =>
        Data.dataStageGroup.m_GroupDic.GetValueOrDefault(stage.StageGroupID) is { } chapter
            ? (chapter.SideType, stage.EraType)
            : null;

    protected override StageEntryFacts? EntryTo(STAGE_DATA stage)
    {
        if (!Data.dataStageGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group))
            return null;
        var chapter = Data.m_StageGroupData.GetValueOrDefault(stage.StageGroupID);
        var state = chapter?.StageList.GetValueOrDefault($"{stage.Id}");
        bool isToday = StageEntryFacts.IsToday(chapter);
        return new StageEntryFacts
        {
            IsUnlocked = Utility.IsUnLockStage(stage.Id),
            IsKnown = state is not null,
            EnterCount = stage.EnterCount,
            Played = isToday ? state?.DailyPlayCount ?? 0 : 0,
            Charge = StageEntryFacts.ChargeOf(stage.ChargeID),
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
}
