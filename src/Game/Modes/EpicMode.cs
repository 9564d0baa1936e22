/*
 * Connects the operations to their tables, the account and the server. Progress and daily counts
 * both live in the account's EpicStageGroupList, where groups are keyed by number as text and hold
 * their stages. FindProgress and FindEntry read that list, and RecieveStageEnd replaces a whole
 * group in it, so the next look at progress or entries sees the server's latest state.
 */
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The operations: story battles that lend their ships to the player.</summary>
public sealed class EpicMode
    : ServedMode<EPIC_STAGE_DATA, C2S_EpicStageStart, S2C_EpicStageStart, C2S_EpicStageEnd, S2C_EpicStageEnd>
{
    public override PLAYMODE Id => PLAYMODE.EPIC;
    public override bool HasStoryPaint => true;
    public override bool HasLessons => true;
    public override string LoadList => "epicstageload";
    public override STRING_DATA_LIST Texts => Data.strEpicStage;
    public override WindowsName Home => WindowsName.Lobby_Epic;
    protected override OrderedDictionary<int, EPIC_STAGE_DATA> Table => Data.dataEpicStage.dic;

    /// <summary>
    /// Goes from group to stage by their numbers as text. A missing manager, group or stage gives
    /// null instead of failing.
    /// </summary>
    protected override P_StageBase? FindProgress(EPIC_STAGE_DATA stage) =>
        NetworkManager
            .ins?.userData.EpicStageGroupList.GetValueOrDefault($"{stage.StageGroupID}")
            ?.StageList.GetValueOrDefault($"{stage.Id}");

    protected override (SideType Side, int Era)? FindHome(EPIC_STAGE_DATA stage) =>
        Data.dataEpicGroup.dic.GetValueOrDefault(stage.StageGroupID) is { } group
            ? (group.Side_Type, Eras.Classic)
            : null;

    protected override StageEntryFacts? FindEntry(EPIC_STAGE_DATA stage)
    {
        if (!Data.dataEpicGroup.dic.TryGetValue(stage.StageGroupID, out var group))
            return null;
        var known = Hub.userData.EpicStageGroupList.GetValueOrDefault($"{group.ID}");
        // Yesterday's counts must not use up today's entries. A stored group that fails this check
        // is treated as absent, so a DailyPlayCount of 3 in it is shown as Played 0, and its
        // charges also drop to 0.
        var today = StageEntryFacts.IsToday(known) ? known : null;
        // UnlockStage 0 means that no other stage has to be cleared first.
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

    /// <summary>
    /// Unlike most modes here, this one sends no ship list, just the stage's number.
    /// </summary>
    protected override C2S_EpicStageStart CreateStartRequest(Flight flight) =>
        new() { RecordID = $"{flight.Stage!.Id}" };

    protected override void RecieveStageStart(S2C_EpicStageStart reply, Flight flight)
    {
        if (FindOpenedStage(reply.RecordID) is { } stage)
            Enter(flight with { Stage = stage });
    }

    protected override void FillReport(C2S_EpicStageEnd report, bool isClear) => report.Clear = isClear;

    protected override void RecieveStageEnd(S2C_EpicStageEnd reply)
    {
        // A lost battle has used up an entry, too.
        if (reply.StageGroupStateData is { } group)
            Hub.userData.EpicStageGroupList[group.RecordID] = group;
        Hub.Finish(reply);
    }
}
