using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Whether the stage that was just flown can be flown once more: how often today, and for how much.</summary>
/// <param name="Left">Entries that are left today.</param>
/// <param name="Cost">Fuel, or tickets of an event.</param>
public readonly record struct RetryCheck(int Left, int Cost, bool TakesTickets = false)
{
    /// <summary>For a stage of the account; none when it can't be flown again at all.</summary>
    public static RetryCheck? Of(PLAYMODE mode, int stage, P_UserData account)
    {
        var data = PLAY_DATA.ins;
        return mode switch
        {
            PLAYMODE.CAMPAIGN when data.dataStage.dic.TryGetValue(stage, out var it) => Campaign(data, it),
            PLAYMODE.BATTLE_RECORD when data.dataBattleRecrodStage.dic.TryGetValue(stage, out var it) => Record(
                data,
                it
            ),
            PLAYMODE.DAILY_BATTLE when data.dataDailyBattleStage.dic.TryGetValue(stage, out var it) => Daily(
                data,
                it,
                account
            ),
            PLAYMODE.EVENT_STAGE when data.dataEventStage.dic.TryGetValue(stage, out var it) => new(
                it.EnterCount - account.DailyData.GetEventStagePlayCount($"{stage}"),
                it.NeedEventTicket,
                TakesTickets: true
            ),
            _ => null,
        };
    }

    /// <summary>Why it isn't possible now, a line each; nothing when it is.</summary>
    public IEnumerable<string> Reasons(P_UserData account, int fuel, int tickets)
    {
        if (account.ItemList.Values.Count(IsInInventory) >= account.InventorySlot)
            yield return "SM_StageReplayNotInven";
        if (TakesTickets ? tickets < Cost : fuel < Cost)
            yield return TakesTickets ? "SM_EventStage_TicketNot" : "SM_StageReplayNotFuel";
        if (Left < 1)
            yield return "SM_StageReplayNotEnter";
    }

    static bool IsInInventory(P_ItemData it) =>
        PLAY_DATA.ins.dataItem.dic.GetValueOrDefault(Utility.ToId(it.RecordID)) is { Is_View: not 0 };

    static RetryCheck Campaign(PLAY_DATA data, STAGE_DATA stage)
    {
        int played =
            data.m_StageGroupData.GetValueOrDefault(stage.StageGroupID)
                ?.StageList.GetValueOrDefault($"{stage.Id}")
                ?.DailyPlayCount
            ?? 0;
        int cost = stage.NeedPlayToken;
        if (data.dataStageGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group))
            cost = Reduced(
                cost,
                data.hotTimeEvent.GetEventCodeValue(
                    HotTimeEventType.CampaignEvent,
                    HotTimeEventCodeType.PTDown,
                    group.SideType,
                    group.EraType,
                    group.LevelType
                )
            );
        return new(stage.EnterCount - played, cost);
    }

    static RetryCheck? Record(PLAY_DATA data, BATTLE_RECORD_STAGE_DATA stage)
    {
        if (!data.dataBattleRecrodGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group))
            return null;
        int played =
            data.m_BattleRecordData.GetValueOrDefault(group.TabId)
                ?.GroupList.GetValueOrDefault($"{group.GroupId}")
                ?.DailyPlayCount
            ?? 0;
        var tab = data.dataBattleRecordTab.m_Dic.GetValueOrDefault(group.TabId);
        int cost = tab is null
            ? stage.NeedPlayToken
            : Operation(stage.NeedPlayToken, HotTimeEventType.BattleRecordEvent, tab.sideType, (int)tab.type);
        return new(group.EnterCount - played, cost);
    }

    static RetryCheck? Daily(PLAY_DATA data, DAILY_BATTLE_STAGE_DATA stage, P_UserData account) =>
        data.dataDailyBattleGroup.dic.TryGetValue(stage.StageGroupID, out var group)
            ? new(
                group.EnterCount - account.DailyData.GetDailyBattlePlayCount($"{stage.StageGroupID}"),
                Operation(stage.NeedPlayToken, HotTimeEventType.DailyBattleEvent, group.Side, (int)group.Type)
            )
            : null;

    /// <summary>A bonus for all operations comes before that of their kind.</summary>
    static int Operation(int price, HotTimeEventType type, SideType side, int content)
    {
        var events = PLAY_DATA.ins.hotTimeEvent;
        int percent = events.GetEventCodeValue(
            HotTimeEventType.BattleOperationEvent,
            HotTimeEventCodeType.PTDown,
            side
        );
        if (percent == -1)
            percent = events.GetEventCodeValue(type, HotTimeEventCodeType.PTDown, side, content);
        return Reduced(price, percent);
    }

    static int Reduced(int price, int percent) => percent == -1 ? price : HotTimeEvent.Reduced(price, percent);
}
