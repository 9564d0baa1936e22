/*
 * Turns the figures of a battle's report into one flag per mission, which RewardStars matches by
 * index with the missions and with the player's stored list. All three rest on the order and
 * length of MissionsOf. Nothing here changes the report or asks whether the battle was won.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Judges by a battle's report which missions of a stage have been fulfilled.</summary>
static class Stars
{
    /// <summary>One flag for each mission that the stage names.</summary>
    public static List<bool> Judge(COMMON_STAGE_DATA stage, P_StageEnd battle) =>
        [.. MissionsOf(stage).Select(it => IsFulfilled(it, stage, battle))];

    /// <summary>
    /// Ids without a row in the table are dropped, so positions here can differ from those in
    /// MissionIds. Index stored flags only by this sequence.
    /// </summary>
    public static IEnumerable<STAGE_MISSION_DATA> MissionsOf(COMMON_STAGE_DATA stage) =>
        stage
            .MissionIds.Select(it => Tables.dataStageMission.m_Dic.GetValueOrDefault(Utility.ToId(it)))
            .OfType<STAGE_MISSION_DATA>();

    static bool IsFulfilled(STAGE_MISSION_DATA mission, COMMON_STAGE_DATA stage, P_StageEnd battle)
    {
        // Wingmen count in no ship mission. A null ship would throw here; CheckReport refuses
        // those.
        var leaders = battle.ShipList.Where(it => it.Value.leader).ToArray();
        // Codes without a case are never fulfilled. StageTimeCheck reads the last part of its
        // value: with "1_60" and a limit of 180, playTime may be 120 at most.
        return mission.MissionCode switch
        {
            QUEST_DATA_LIST.CODE.StageClear => true,
            QUEST_DATA_LIST.CODE.EnemyKill => Count(battle.DestroyList) >= mission.MissionCount,
            QUEST_DATA_LIST.CODE.ProbeClear => Count(battle.ProbeList) >= mission.MissionCount,
            QUEST_DATA_LIST.CODE.CrashCount => Count(battle.CrashList) >= mission.MissionCount,
            QUEST_DATA_LIST.CODE.UnderCrashCount => Count(battle.CrashList) <= mission.MissionCount,
            QUEST_DATA_LIST.CODE.AttackByCount => Hits() >= mission.MissionCount,
            QUEST_DATA_LIST.CODE.UnderAttackByCount => Hits() <= mission.MissionCount,
            QUEST_DATA_LIST.CODE.SurviveShipCount => leaders.Count(it => it.Value.hp > 0)
                >= Utility.ToId(mission.MissionValue),
            // The value is the highest number of squads.
            QUEST_DATA_LIST.CODE.EnterShipCount => leaders.Length <= Utility.ToId(mission.MissionValue),
            QUEST_DATA_LIST.CODE.EnterShip => leaders
                .Where(it => IsMeant(it.Key))
                .DistinctBy(it => GroupOf(it.Key))
                .Count() >= mission.MissionCount,
            QUEST_DATA_LIST.CODE.ShipDestroyCount => SumOf(static it => it.hp > 0 ? 0 : 1) >= mission.MissionCount,
            QUEST_DATA_LIST.CODE.SpecialSkillUseCount => SumOf(static it => it.useSpecial) >= mission.MissionCount,
            QUEST_DATA_LIST.CODE.TagSkillUseCount => SumOf(static it => it.useTag) >= mission.MissionCount,
            QUEST_DATA_LIST.CODE.StageScoreCount => battle.Score >= mission.MissionCount,
            QUEST_DATA_LIST.CODE.LeftHPCount => battle.DefenceHP >= mission.MissionCount,
            QUEST_DATA_LIST.CODE.StageTimeCheck => stage.TimeLimit - battle.playTime
                >= Utility.ToId(mission.MissionValue.Split('_')[^1]),
            _ => false,
        };

        // Value 0 asks for any, others name the keys that count.
        int Count(OrderedDictionary<string, int> tally) =>
            mission.MissionValue is "" or "0"
                ? tally.Values.Sum()
                : mission.MissionValue.Split('_').Sum(tally.GetValueOrDefault);

        // Value 0 asks for any ship, others name the groups that count.
        long SumOf(Func<C2S_ShipData, int> count) =>
            leaders.Where(it => IsMeant(it.Key)).Sum(it => (long)count(it.Value));

        // Compares whole parts: "12_15" means groups 12 and 15, but not 1.
        bool IsMeant(string ship) =>
            mission.MissionValue is "" or "0" || mission.MissionValue.Split('_').Contains($"{GroupOf(ship)}");

        // Ships missing from the table get group 0, so they still count where any ship will do,
        // though EnterShip takes them all as one.
        static int GroupOf(string ship) => Tables.dataShip.dic.GetValueOrDefault(Utility.ToId(ship))?.ShipGroupId ?? 0;

        // A value above 0 is a position counted from 1: 2 reads AttackedList[1]. Past the end of
        // the list there are 0 hits, which fulfils UnderAttackByCount. Sum throws on overflow,
        // which the limit in CheckReport rules out.
        int Hits() =>
            Utility.ToId(mission.MissionValue) is > 0 and var kind
                ? battle.AttackedList.ElementAtOrDefault(kind - 1)
                : battle.AttackedList.Sum();
    }
}
