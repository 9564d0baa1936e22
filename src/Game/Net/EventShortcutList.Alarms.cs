using static Vimra.Game.EVENT_DATA_LIST;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>The marks of an entry in the event list.</summary>
/// <param name="CanTake">Whether there is something to collect.</param>
/// <param name="IsUnseen">Whether the player has not looked at the entry today.</param>
/// <param name="IsQuiet">Whether only the word on the menu's button tells what there is to collect, without a dot.</param>
public readonly record struct EventMarks(bool CanTake, bool IsUnseen = false, bool IsQuiet = false)
{
    public bool IsAny => CanTake || IsUnseen;
}

// Marks are not stored, as they depend on the account, the day and the clock.
public sealed partial class EventShortcutList
{
    /// <summary>Whether the list has entries that the player has not seen in it.</summary>
    public bool IsAnyNew => PLAY_DATA.ins.m_LocalData.m_EventListData?.IsNewEventAlram() == true;

    /// <summary>The marks of all entries together.</summary>
    public EventMarks AllMarks()
    {
        var all = Running.Select(MarksOf).ToList();
        return new(
            all.Exists(static it => it.CanTake),
            all.Exists(static it => it.IsUnseen),
            // The button has a dot as soon as a single reward calls for one.
            IsQuiet: !all.Exists(static it => it is { CanTake: true, IsQuiet: false })
        );
    }

    public EventMarks MarksOf(P_EventShortcutData it)
    {
        // Other entries have a mark only if they lead to a membership.
        if (it.Type != EventShortcutType.EventType)
            return new(IsMemberGiftReady(it.RaderID));
        return PLAY_DATA.ins.dataEvent.dic.TryGetValue(Utility.ToId(it.Value), out var row) ? MarksOf(row) : default;
    }

    public static EventMarks MarksOf(EVENT_DATA row)
    {
        var data = PLAY_DATA.ins;
        switch (row.type)
        {
            case EVENT_TYPE.MissionType:
                return MarksOfMissions(row);
            case EVENT_TYPE.ReservationType or EVENT_TYPE.FirstCashType:
                return new(
                    data.dataEventReward.dic.TryGetValue(row.RewardID, out var reward)
                        && data.IsContentOpen(reward.Condition, reward.ConditionValue)
                        && !NetworkManager.ins.ExtraData.AlwaysEventHistory.Contains($"{row.Id}")
                );
            case EVENT_TYPE.EventStageGroupType
                when data.IsEventStageGroupData()
                    && (data.ContentsOpen(UNLOCK_CONTENTS.EventStage) || data.ContentsView(UNLOCK_CONTENTS.EventStage)):
                return new(data.IsHaveEventStageReward(), IsUnseen(row.type));
            case EVENT_TYPE.TimeRewardType:
                return new(NextTimeReward(row) is { } next && next.RewardTime <= data.GetAccumulatedTime());
            case EVENT_TYPE.ConsumeType:
                return new(
                    data.ContentsOpen(UNLOCK_CONTENTS.ZentriteEvent)
                        && data.consumptionEvent.GetEventData(row.Id)?.HasReward == true,
                    IsQuiet: true
                );
            default:
                return default;
        }
    }

    static EventMarks MarksOfMissions(EVENT_DATA row)
    {
        bool isRunning = false;
        foreach (var it in NetworkManager.ins.userData.MissionEventList.Values)
        {
            if (Utility.ToId(it.EventRecordID) != row.Id || !it.IsClaimable)
                continue;
            isRunning = true;
            if (CanTake(it))
                return new(CanTake: true, IsUnseen(row.type));
        }
        return new(CanTake: false, isRunning && IsUnseen(row.type));
    }

    /// <summary>Whether a reward of the event waits to be collected: for a mission, or for a step of its points.</summary>
    public static bool CanTake(P_MissionEventData running)
    {
        foreach (var step in running.GageRewardList)
            if (!step.Rewarded && step.NeedGage <= running.Gage)
                return true;
        foreach (var it in running.MissionList)
            if (
                !it.Rewarded
                && PLAY_DATA.ins.dataEventMission.dic.TryGetValue(Utility.ToId(it.RecordID), out var mission)
                && it.Count >= mission.MissionCodeCount
            )
                return true;
        return false;
    }

    /// <summary>
    /// The time at which the next gift for time in the game will be ready, if the game runs on; <c>DateTime.MaxValue</c> for
    /// none.
    /// </summary>
    public DateTime NextTimeGift()
    {
        int played = PLAY_DATA.ins.GetAccumulatedTime();
        int shortestWait = int.MaxValue;
        foreach (var row in GetEventDatas(EVENT_TYPE.TimeRewardType))
            if (NextTimeReward(row) is { } gift && gift.RewardTime > played)
                shortestWait = Math.Min(shortestWait, gift.RewardTime - played);
        return shortestWait == int.MaxValue
            ? DateTime.MaxValue
            : NetworkManager.ins.GetCurrentTime().AddSeconds(shortestWait);
    }

    /// <summary>The events of a type that have an entry in the list.</summary>
    public IEnumerable<EVENT_DATA> GetEventDatas(EVENT_TYPE eventType) =>
        Running
            .Where(static it => it.Type == EventShortcutType.EventType)
            .Select(static it => PLAY_DATA.ins.dataEvent.dic.GetValueOrDefault(Utility.ToId(it.Value)))
            .OfType<EVENT_DATA>()
            .Where(it => it.type == eventType)
            .Distinct();

    /// <summary>The id of the membership that the list leads to, if it brings more rewards for quests; 0 for none.</summary>
    public int GetMemeberShipQuestRewardShopID()
    {
        foreach (var it in Running)
            if (it.Type == EventShortcutType.None)
                foreach (int id in MembershipsOf(it.RaderID))
                    if (
                        PLAY_DATA.ins.dataShop.dic.TryGetValue(id, out var goods)
                        && goods.RewardType == RewardType.MemberShip
                        && PLAY_DATA.ins.dataMemberShipPack.dic.GetValueOrDefault(goods.RecordId)?.Is_QuestReward
                            == true
                    )
                        return id;
        return 0;
    }

    static bool IsUnseen(EVENT_TYPE type) => PLAY_DATA.ins.m_LocalData.m_EventListData?.IsAlram(type) == true;

    /// <summary>The first gift for time in the game that has not been taken today; null for none.</summary>
    static TIME_REWARD_DATA? NextTimeReward(EVENT_DATA row)
    {
        var taken = NetworkManager.ins.userData.DailyData.PlayTimeReward;
        if (PLAY_DATA.ins.dataTimeReward.dicGroup.TryGetValue(row.TypeValue, out var gifts))
            foreach (var gift in gifts)
                if (!taken.Contains(gift.Id))
                    return gift;
        return null;
    }

    /// <summary>Whether the player has a membership and has not taken its gift of today.</summary>
    static bool IsMemberGiftReady(string shortcut)
    {
        var shop = NetworkManager.ins.userData.ShopData;
        var today = NetworkManager.ins.userData.DailyData;
        foreach (int id in MembershipsOf(shortcut))
            if (shop.SubscribeList.GetValueOrDefault($"{id}")?.EndDate > NetworkManager.ins.GetCurrentTime())
                return !today.MemberShipReward.Contains($"{id}");
        return false;
    }

    static IEnumerable<int> MembershipsOf(string shortcut)
    {
        if (!PLAY_DATA.ins.dataRader.m_Dic.TryGetValue(Utility.ToId(shortcut), out var row))
            yield break;
        for (int i = 0; i < row.RaderCode.Length; i++)
            if (row.RaderCode[i] == RaderCode.MemberShip)
                yield return Utility.ToId(row.RaderValue[i]);
    }
}
