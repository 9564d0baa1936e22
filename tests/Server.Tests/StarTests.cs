/*
 * Checks Stars.Judge on one fixed result of a battle, so that the rows differ only in the task.
 * The test enters the task in the table of missions, builds a stage that names only this one, and
 * expects a list with a single answer. No login or request is involved.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The stars of a stage, each for a task.</summary>
public sealed class StarTests : ServerTest
{
    // The groups of the ship that leads the first squad, and of one that doesn't fly.
    const string FirstLead = "1";
    const string Absent = "99";

    /// <summary>
    /// Rows often come in pairs at a limit. Five destroyed enemies satisfy a demand for five and
    /// fail one for six, while three hits pass an allowance of three and break one of two.
    /// SurviveShipCount fails for 2 although ships 21 and 31 both have hp left, for only one of
    /// them leads.
    /// </summary>
    [Theory]
    // One squad of three, and two. The lead of the first one was lost.
    [InlineData(QUEST_DATA_LIST.CODE.EnterShipCount, "1", 0, false)]
    [InlineData(QUEST_DATA_LIST.CODE.EnterShipCount, "2", 0, true)]
    [InlineData(QUEST_DATA_LIST.CODE.EnterShipCount, "3", 0, true)]
    [InlineData(QUEST_DATA_LIST.CODE.EnterShip, FirstLead, 1, true)]
    [InlineData(QUEST_DATA_LIST.CODE.EnterShip, FirstLead + "_" + Absent, 2, false)]
    [InlineData(QUEST_DATA_LIST.CODE.ShipDestroyCount, "0", 1, true)]
    [InlineData(QUEST_DATA_LIST.CODE.ShipDestroyCount, "0", 2, false)]
    [InlineData(QUEST_DATA_LIST.CODE.SpecialSkillUseCount, FirstLead, 2, true)]
    [InlineData(QUEST_DATA_LIST.CODE.SpecialSkillUseCount, Absent, 1, false)]
    [InlineData(QUEST_DATA_LIST.CODE.TagSkillUseCount, "0", 1, true)]
    [InlineData(QUEST_DATA_LIST.CODE.TagSkillUseCount, "0", 2, false)]
    [InlineData(QUEST_DATA_LIST.CODE.SurviveShipCount, "1", 1, true)]
    [InlineData(QUEST_DATA_LIST.CODE.SurviveShipCount, "2", 1, false)]
    // The squads have destroyed five enemies, rammed three of them and taken three hits; half a minute was left.
    [InlineData(QUEST_DATA_LIST.CODE.EnemyKill, "0", 5, true)]
    [InlineData(QUEST_DATA_LIST.CODE.EnemyKill, "0", 6, false)]
    [InlineData(QUEST_DATA_LIST.CODE.CrashCount, "0", 3, true)]
    [InlineData(QUEST_DATA_LIST.CODE.CrashCount, "0", 4, false)]
    [InlineData(QUEST_DATA_LIST.CODE.UnderCrashCount, "0", 3, true)]
    [InlineData(QUEST_DATA_LIST.CODE.UnderCrashCount, "0", 2, false)]
    [InlineData(QUEST_DATA_LIST.CODE.UnderAttackByCount, "0", 3, true)]
    [InlineData(QUEST_DATA_LIST.CODE.UnderAttackByCount, "0", 2, false)]
    [InlineData(QUEST_DATA_LIST.CODE.LeftHPCount, "0", 50, true)]
    [InlineData(QUEST_DATA_LIST.CODE.LeftHPCount, "0", 51, false)]
    [InlineData(QUEST_DATA_LIST.CODE.StageTimeCheck, "0_30", 1, true)]
    [InlineData(QUEST_DATA_LIST.CODE.StageTimeCheck, "0_31", 1, false)]
    public void Stars_are_judged_as_the_battle_shows_them(
        QUEST_DATA_LIST.CODE task,
        string value,
        int count,
        bool hasStar
    )
    {
        const int Mission = 999;
        Tables.dataStageMission.m_Dic[Mission] = new()
        {
            ID = Mission,
            MissionCode = task,
            MissionValue = value,
            MissionCount = count,
        };
        // A limit of 120 seconds less the 90 flown leaves 30, so "0_30" is met and "0_31" is not.
        var stage = new STAGE_DATA { StageMissionID = $"{Mission}", TimeLimit = 120 };
        // Ship 11 has no hp set and counts as the one lost. The hits are the sum of AttackedList,
        // 2 + 1, and the kills the sum of DestroyList, 3 + 2.
        var flown = new P_StageEnd
        {
            playTime = 90,
            DestroyList = { ["101"] = 3, ["102"] = 2 },
            CrashList = { ["101"] = 3 },
            AttackedList = [2, 1],
            DefenceHP = 50,
            ShipList =
            {
                ["11"] = new()
                {
                    leader = true,
                    useSpecial = 2,
                    useTag = 1,
                },
                ["21"] = new() { leader = true, hp = 5 },
                ["31"] = new() { hp = 5 },
            },
        };
        Assert.Equal([hasStar], Stars.Judge(stage, flown));
    }
}
