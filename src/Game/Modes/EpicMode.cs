using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The operations: story battles, which lend their ships.</summary>
public sealed class EpicMode : PlayMode<EPIC_STAGE_DATA>
{
    public override PLAYMODE Id => PLAYMODE.EPIC;
    public override bool HasStoryPaint => true;
    public override bool HasLessons => true;
    public override string LoadList => "epicstageload";
    public override STRING_DATA_LIST Texts => Data.strEpicStage;
    protected override OrderedDictionary<int, EPIC_STAGE_DATA> Table => Data.dataEpicStage.dic;

    protected override P_StageBase? Done(EPIC_STAGE_DATA stage) =>
        NetworkManager
            .ins?.userData.EpicStageGroupList.GetValueOrDefault($"{stage.StageGroupID}")
            ?.StageList.GetValueOrDefault($"{stage.Id}");

    protected override (SideType Side, int Era)? HomeOf(EPIC_STAGE_DATA stage) =>
        Data.dataEpicGroup.dic.GetValueOrDefault(stage.StageGroupID) is { } group ? (group.Side_Type, 1) : null;

    protected override StageEntryFacts? EntryTo(EPIC_STAGE_DATA stage)
    {
        if (!Data.dataEpicGroup.dic.TryGetValue(stage.StageGroupID, out var group))
            return null;
        var known = Hub.userData.EpicStageGroupList.GetValueOrDefault($"{group.ID}");
        var today = StageEntryFacts.IsToday(known) ? known : null;
        return new StageEntryFacts
        {
            IsUnlocked = stage.UnlockStage == 0 || Utility.IsClearStage(stage.UnlockStage),
            IsKnown = today is not null,
            EnterCount = group.EnterCount,
            Played = today?.DailyPlayCount ?? 0,
            Charge = StageEntryFacts.ChargeOf(group.ChargeID),
            Charged = today?.DailyCharge ?? 0,
        };
    }
}
