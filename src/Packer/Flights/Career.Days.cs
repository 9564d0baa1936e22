using Vimra.Game;
using Vimra.Server;

namespace Vimra.Packer;

// The things that every player gets by coming each day: rewards, which have red dots in the lobby until they are taken, and daily
// battles.
sealed partial class Career
{
    /// <summary>The flights of a day: about an hour, with the time between them.</summary>
    const int FlightsADay = 20;

    // The daily battles that were flown so far. Each has a seed of its own.
    int dailyFlights;

    /// <summary>The next daily battle to fly; null when those of the day are done.</summary>
    int? dailyBattle;

    /// <summary>A new day has daily battles of its own. They are looked up after its first flight.</summary>
    void BeginDay()
    {
        now = now.Date.AddDays(1) + Begin.TimeOfDay;
        dailyBattle = null;
    }

    /// <summary>Asks for every reward that may be ready; the server refuses the others.</summary>
    void ClaimRewards()
    {
        foreach (var chapter in Data.StageGroupStateList.Keys.ToArray())
            for (int step = 0; step < 3; step++)
                TrySend(new C2S_StageGroupReward { GroupID = chapter, RewardStep = step });
        foreach (string quest in Data.QuestGroupData.QuestList.Keys.ToArray())
            TrySend(new C2S_QuestReward { RecordIDList = [quest] });
        TrySend(new C2S_QuestLevelReward { Type = QuestType.Daily });
        for (int level = 1; level <= Data.QuestGroupData.AcheivementLevel; level++)
            if (!Data.QuestGroupData.AcheivementRewardedList.Contains(level))
                TrySend(new C2S_QuestLevelReward { Type = QuestType.Achievement, AcheivementLevelList = [level] });
        foreach (var ship in Flying.ToArray())
        foreach (var mission in Tables.dataShipMission.m_ShipDic[ship.GroupID])
            if (!ship.RewardedMissionList.Contains($"{mission.id}"))
                TrySend(
                    new C2S_ShipMissionReward { RecordID = ship.RecordID, MissionRecordIDList = [$"{mission.id}"] }
                );
        foreach (string calendar in Data.AttendList.Keys.ToArray())
            TrySend(new C2S_AttendReward { RecordID = calendar });
        foreach (int tab in Tables.dataMailTab.dic.Keys)
            TrySend(new C2S_RewardAllMail { TabID = tab });
    }

    /// <summary>
    /// The next daily battle to fly. Each open kind goes up to the highest for which the ships are strong enough. Once that is
    /// won, it is repeated without a flight, as the server allows.
    /// </summary>
    int? NextDailyBattle(int power)
    {
        foreach (var stages in Tables.dataDailyBattleStage.dicEraGroup[Tables.PLAY_CHAPTER].Values)
        {
            var group = Tables.dataDailyBattleGroup.dic[stages[0].StageGroupID];
            if (
                group.Side != Tables.PLAY_SIDE
                || !group.IsOpenOn(now)
                || !Tables.ContentsOpen(group.Content, Data)
                || stages.FindLast(it => it.RecommentAP <= power) is not { } best
            )
                continue;
            while (Data.DailyData.GetDailyBattlePlayCount($"{group.GroupId}") < group.EnterCount)
                if (stages.Find(it => it.Id > Won(group, it.Era) && it.Id <= best.Id) is { } next)
                    return next.Id;
                else if (!TrySend(new C2S_DailyBattle { RecordID = $"{best.Id}" }))
                    break;
        }
        return null;
    }

    int Won(DAILY_BATTLE_GROUP_DATA group, int era) =>
        store.Find(userId).DailyBattle.GetValueOrDefault($"{group.GroupId}")?.GetEraData(era).StageID ?? 0;
}
