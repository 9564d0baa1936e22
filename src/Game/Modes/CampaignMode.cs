/*
 * Supplies ServedMode with the tables, entry rules and server messages of the campaign. Progress
 * is stored by chapter, under StageGroupID, and within it by the stage's id as text. Entries and
 * charges are counted for each stage, while the day they belong to is read from the chapter. The
 * start reply records where the lobby returns to before it enters the stage; the end reply stores
 * progress, opens what a clear brings, hands out rewards and finishes the flight.
 */
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The campaign, chapter by chapter.</summary>
public sealed class CampaignMode : ServedMode<STAGE_DATA, C2S_StageStart, S2C_StageStart, C2S_StageEnd, S2C_StageEnd>
{
    public override PLAYMODE Id => PLAYMODE.CAMPAIGN;
    public override bool CanRepeat => true;
    public override bool HasCompanion => true;
    public override bool HasEraBonus => true;
    public override bool HasLessons => true;
    public override bool HasStageNumbers => true;
    public override bool HurriesEnemies => true;
    protected override bool IsStepOfGuides => true;
    public override string TitleOfDefeat => Data.PLAY_TITLE;
    public override string LoadList => "stageload";
    public override STRING_DATA_LIST Texts => Data.strStage;
    public override WindowsName Home => WindowsName.Lobby_Stage;
    protected override OrderedDictionary<int, STAGE_DATA> Table => Data.dataStage.dic;

    public override bool IsLearned(COMMON_STAGE_DATA stage) => Data.m_ClearStage.Contains(stage.Id);

    /// <summary>
    /// A stage that isn't in the table gives two nulls, so callers must expect missing keys.
    /// </summary>
    public override (string? Enter, string? Clear) MilestonesOf(int stage) =>
        Table.TryGetValue(stage, out var row) ? (row.LogEventKey_enter, row.LogEventKey_clear) : default;

    protected override P_StageBase? FindProgress(STAGE_DATA stage) =>
        Data.m_StageGroupData.GetValueOrDefault(stage.StageGroupID)?.StageList.GetValueOrDefault($"{stage.Id}");

    /// <summary>
    /// The side belongs to the chapter but the era to the stage, so stages of one chapter can
    /// differ in era.
    /// </summary>
    protected override (SideType Side, int Era)? FindHome(STAGE_DATA stage) =>
        Data.dataStageGroup.m_GroupDic.GetValueOrDefault(stage.StageGroupID) is { } chapter
            ? (chapter.SideType, stage.EraType)
            : null;

    protected override StageEntryFacts? FindEntry(STAGE_DATA stage)
    {
        if (!Data.dataStageGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group))
            return null;
        var chapter = Data.m_StageGroupData.GetValueOrDefault(stage.StageGroupID);
        var state = chapter?.StageList.GetValueOrDefault($"{stage.Id}");
        // The counters count only if the chapter's data is from today. A stage played 3 times
        // yesterday has Played 0 but is still known, because IsKnown needs only its stored state,
        // whatever the day.
        bool isToday = StageEntryFacts.IsToday(chapter);
        return new StageEntryFacts
        {
            IsUnlocked = Utility.IsUnLockStage(stage.Id),
            IsKnown = state is not null,
            EnterCount = stage.EnterCount,
            Played = isToday ? state?.DailyPlayCount ?? 0 : 0,
            Charge = StageEntryFacts.ChargeOf(stage.ChargeID),
            Charged = isToday ? state?.DailyCharge ?? 0 : 0,
        }.WithFuel(stage.NeedPlayToken, FuelBonus(group));
    }

    /// <summary>The percentage of the fuel that the stages of a chapter still need; -1 if no bonus runs.</summary>
    static int FuelBonus(STAGE_GROUP_DATA chapter)
    {
        // The value is read only if the check finds a running event. The -1 keeps "no bonus" apart
        // from 0, which would mean that no fuel is needed.
        var events = Data.hotTimeEvent;
        const HotTimeEventCodeType Code = HotTimeEventCodeType.PTDown;
        return events.IsEventCodeLabel(Code, chapter.SideType, chapter.LevelType)
            ? events.GetEventCodeValue(
                HotTimeEventType.CampaignEvent,
                Code,
                chapter.SideType,
                chapter.CampaignID,
                chapter.LevelType
            )
            : -1;
    }

    /// <summary>
    /// The flight must already have a stage; without one, reading its Id throws.
    /// </summary>
    protected override C2S_StageStart CreateStartRequest(Flight flight) =>
        new()
        {
            RecordID = $"{flight.Stage!.Id}",
            ShipList = NetworkManager.SetStageStartShipList(flight),
            PartyUserID = flight.PartyUserID,
            PartyType = flight.PartyType,
        };

    protected override void RecieveStageStart(S2C_StageStart reply, Flight flight)
    {
        if (FindOpenedStage(reply.RecordID) is not { } stage)
            return;
        var chapter = Data.dataStageGroup.m_GroupDic.GetValueOrDefault(stage.StageGroupID);
        // The lobby doesn't come back to a stage that is only flown once more after its clear.
        bool isRepeated =
            Data.PLAY_RETRAY_STAGE > 0
            && chapter is not null
            && Data.END_STAGE_ID.TryGetValue((chapter.CampaignID, chapter.SideType, chapter.LevelType), out int last)
            && last == PLAY_DATA.ClearedSince;
        // In a repeat, the stage already on record for this campaign, side and level type is
        // passed on again. If ClearedSince and the record are both 105 and stage 104 is flown with
        // PLAY_RETRAY_STAGE above 0, 105 stays; if the record is 103, 104 is set instead.
        Data.SetEndStage(stage.StageGroupID, isRepeated ? PLAY_DATA.ClearedSince : stage.Id);
        Enter(flight with { Stage = stage, Companion = reply.PartyUserData });
        Service<IMilestones>.Found?.SendStageEnter(stage.Id, Id);
    }

    protected override void FillReport(C2S_StageEnd report, bool isClear) => report.Clear = isClear;

    protected override void RecieveStageEnd(S2C_StageEnd reply)
    {
        int id = Utility.ToId(reply.StageData?.RecordID);
        if (Table.TryGetValue(id, out var stage))
        {
            NetworkManager.KeepStage(id, reply.StageData);
            NetworkManager.MarkMissions(Hub.newStageMission, id, reply);
            // A defeat keeps the stage's own state and missions from above but leaves the chapter
            // as it was. A clear without chapter data does the same.
            if (reply.Clear != 0 && reply.StageGroupStateData is { } chapter)
            {
                Data.m_LocalData.m_BattleRecordData?.Save(id);
                Hub.userData.StageGroupStateList[$"{stage.StageGroupID}"] = chapter;
                // The last cleared stage is taken from the chapter in the reply, not from the
                // stage just flown, so flying an early stage again doesn't pass that stage's id
                // here.
                Data.SetClearStage(Utility.ToId(chapter.LastStageRecordID));
            }
        }
        // The milestone and the companion's rest need a clear but no row in the table. After a
        // defeat the companion isn't sent to rest, while the rewards in the reply and Finish below
        // are handled either way.
        if (reply.Clear != 0)
        {
            Service<IMilestones>.Found?.SendStageClear(id, Id);
            Hub.LetRest(reply.PartyUserData, reply.FriendCoolEndTime);
        }
        Hub.SetRewardData(reply.Pay, valueRefresh: true);
        Hub.SetRewardData(reply.SocialPoint, valueRefresh: false);
        Hub.Finish(reply);
    }
}
