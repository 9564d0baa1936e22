/*
 * Checks how the missions of a stage move between in progress, complete and failed. The
 * constructor opens a battle for each test, and Mission makes one hand-written mission the only
 * entry in the stage manager's list. A test then changes what the mission looks at, either by
 * writing a tally and calling the check itself or by letting ships, shots and the clock do it, and
 * reads the state and the count from the object that Mission returned. Tests that need a running
 * battle call Begin before Mission.
 */
using static Vimra.Game.QUEST_DATA_LIST;
using MissionState = Vimra.Game.StageManager.MissionState;

namespace Vimra.Game.Tests;

/// <summary>The missions of a stage, each of which brings a star.</summary>
public sealed class StageStarTests : BattleRig
{
    public StageStarTests() => Open();

    static StageManager Stage => Battle.mgrStage;

    /// <summary>
    /// Clears the list before it adds, so a second call replaces the first mission and later checks
    /// reach the newest one alone.
    /// </summary>
    static StageManager.StageMission Mission(CODE code, string value, int count)
    {
        var mission = new StageManager.StageMission
        {
            m_MissionData = new()
            {
                MissionCode = code,
                MissionValue = value,
                MissionCount = count,
            },
        };
        // The first check returns the state, which has to be stored here. It can decide a mission
        // at once, as it does for the choice of ships, and the count can be read right after it,
        // as for the surviving leads.
        mission.m_MissionState = Stage.StageMissionFirstCheck(mission);
        Stage.m_MissionList.Clear();
        Stage.m_MissionList.Add(mission);
        return mission;
    }

    /// <summary>The lead meets enemies of the kind 7. The values are the kinds that count, or 0 for all.</summary>
    [Theory]
    [InlineData(CODE.EnemyKill, "0", 5, 5, MissionState.NowComplete)]
    [InlineData(CODE.EnemyKill, "7_8", 5, 5, MissionState.NowComplete)]
    [InlineData(CODE.EnemyKill, "8_9", 5, 9, MissionState.InProgress)]
    [InlineData(CODE.CrashCount, "0", 3, 2, MissionState.InProgress)]
    [InlineData(CODE.UnderCrashCount, "0", 3, 3, MissionState.InProgress)]
    [InlineData(CODE.UnderCrashCount, "0", 3, 4, MissionState.Fail)]
    public void Kills_and_crashes_count(CODE code, string value, int wanted, int done, MissionState state)
    {
        var mission = Mission(code, value, wanted);
        // Both codes for crashes read the same tally. For CrashCount the number is a goal, for
        // UnderCrashCount a limit that may be reached but not passed: of 3 allowed, 3 crashes are
        // still in progress and the fourth fails.
        var tally = code == CODE.EnemyKill ? Battle.DestroyList : Battle.CrashList;
        for (int i = 1; i <= done; i++)
        {
            // The tally holds the total for a kind, so it is set to i and not added to. The check
            // runs after each step, as the numbers would grow in a battle.
            tally["7"] = i;
            Stage.MissionCountCheck(code);
        }
        Assert.Equal(state, mission.m_MissionState);
    }

    /// <summary>The ships that a star names, beside some that don't fly.</summary>
    public enum Named
    {
        All,
        TheOneThatActs,
        Others,
    }

    [Theory]
    [InlineData(CODE.SpecialSkillUseCount, Named.All, 1)]
    [InlineData(CODE.SpecialSkillUseCount, Named.TheOneThatActs, 1)]
    [InlineData(CODE.SpecialSkillUseCount, Named.Others, 0)]
    [InlineData(CODE.TagSkillUseCount, Named.All, 1)]
    [InlineData(CODE.TagSkillUseCount, Named.TheOneThatActs, 1)]
    [InlineData(CODE.TagSkillUseCount, Named.Others, 0)]
    public void Skills_count_for_the_ships_that_a_star_names(CODE code, Named ships, int count)
    {
        Begin();
        ProtectSquad();
        bool isChange = code == CODE.TagSkillUseCount;
        // The tag skill belongs to the ship that comes in by the change, so the group is taken
        // from place 1. The other skill is used by the lead at place 0.
        int group = Battle.list_player[isChange ? 1 : 0]!.data_ship.ShipGroupId;
        string named = ships switch
        {
            Named.All => "0",
            Named.TheOneThatActs => $"98_{group}",
            _ => "98_99",
        };
        // Two uses are wanted and one is made, so the mission stays in progress in each case and
        // the count alone tells whether the use was credited.
        var mission = Mission(code, named, 2);
        var change = Battle.mgrUI.change;
        Until(static () => !Lead.is_intro, "The lead doesn't arrive.");
        // ClickChange tells whether the change was accepted, so it is tried until it is. The
        // special skill is made ready by hand and needs one press.
        if (isChange)
            Until(() => change.ClickChange(1), "Nobody takes over.");
        else
        {
            Battle.m_PlayerSpecialSkill.MakeReady();
            change.ClickVimra();
        }
        Pass(5);
        Assert.Equal(count, mission.m_MissionCount);
        Assert.Equal(MissionState.InProgress, mission.m_MissionState);
    }

    const string AnyGuidedShot = "0";
    const string ShotWithTail = "1";
    const string Missile = "2";

    /// <param name="kind">The kind of shots that mustn't hit the lead.</param>
    [Theory]
    [InlineData("missile_red", AnyGuidedShot, 1)]
    [InlineData("missile_red", ShotWithTail, 0)]
    [InlineData("missile_red", Missile, 1)]
    [InlineData("tail_red", ShotWithTail, 1)]
    [InlineData("sphere_red", AnyGuidedShot, 0)]
    public void Hits_by_guided_shots_cost_a_star(string shot, string kind, int count)
    {
        Begin();
        ClearField();
        // The number 0 allows no such hit, so the first one that counts fails the mission. A red
        // missile counts as any guided shot and as a missile, but not as a shot with a tail.
        var mission = Mission(CODE.UnderAttackByCount, kind, 0);
        var foe = Foes.Make(0, 300);
        var row = PLAY_DATA.ins.dataSkill.dic.Values.First(it => it.model == shot);
        // Health and shield are added up, so that a hit shows whichever of them takes the damage.
        float whole = Lead.data.hp + Lead.data.shield;
        FireBack(foe, new SHOT_DATA { data = row });
        Until(() => Lead.data.hp + Lead.data.shield < whole, "It misses.", 10);
        Step();
        Assert.Equal(count, mission.m_MissionCount);
        Assert.Equal(count > 0 ? MissionState.Fail : MissionState.InProgress, mission.m_MissionState);
    }

    [Fact]
    public void Enemies_that_get_past_weaken_the_guarded_thing_and_cost_the_star_below_a_share()
    {
        SampleBattle.Choose(Stages.HoldTheWall);
        Begin();
        var place = Battle.mgrUI.status.statusMode;
        // SetMode must follow the new value to take it over. With a strength of 200, an enemy
        // worth 60 points takes 30 percent.
        PLAY_DATA.ins.COMMON_STAGE_DATA!.Mode_Value = 200;
        place.SetMode();
        // The 50 is a share in percent, not points: after one enemy 140 of 200 are left, which is
        // 70, and after two 80 of 200, which is 40 and too little.
        var mission = Mission(CODE.LeftHPCount, "0", 50);
        var foe = Foes.Make(0, 300);
        foe.show_data = new() { Mode_Point = 60 };
        place.DamageStarShip(foe);
        Assert.Equal("70", place.txtNormalValue.Value);
        Assert.Equal(MissionState.InProgress, mission.m_MissionState);
        place.DamageStarShip(foe);
        Assert.Equal("40", place.txtNormalValue.Value);
        Assert.Equal(MissionState.Fail, mission.m_MissionState);
        // An enemy that has fallen before does no damage.
        foe.data.hp = 0;
        place.DamageStarShip(foe);
        // Still 200 - 2 * 60, so the third call took nothing.
        Assert.Equal(80, place.StarShipPoint);
    }

    [Fact]
    public void Points_count()
    {
        Begin();
        var mission = Mission(CODE.StageScoreCount, "0", 700);
        // Adding points runs the check by itself, so none is called here. 699 is one short of the
        // goal, and the next point reaches it.
        Battle.Score.Add(699);
        Assert.Equal(MissionState.InProgress, mission.m_MissionState);
        Battle.Score.Add(1);
        Assert.Equal(MissionState.NowComplete, mission.m_MissionState);
    }

    [Fact]
    public void Probes_of_the_landmarks_that_a_star_names_count()
    {
        Begin();
        var mission = Mission(CODE.ProbeClear, "15_16", 5);
        // Landmark 17 isn't named by the star. Its 99 probes would complete the mission at once if
        // they counted.
        Battle.ProbList["17"] = 99;
        Probe(4);
        Assert.Equal(MissionState.InProgress, mission.m_MissionState);
        Probe(5);
        Assert.Equal(MissionState.NowComplete, mission.m_MissionState);

        static void Probe(int times)
        {
            // Sets the total for landmark 16, so the second call makes it 5 and not 9.
            Battle.ProbList["16"] = times;
            Stage.MissionCountCheck(CODE.ProbeClear);
        }
    }

    // A mission that asks for a minute to be left.
    const string MinuteLeft = "0_60";

    [Fact]
    public void The_star_for_time_shows_what_is_left()
    {
        var mission = Mission(CODE.StageTimeCheck, MinuteLeft, 0);
        Stage.TimeMissionCheck(90);
        // The check is given the seconds that are left. 61 is still above the minute, and the
        // count follows the latest value.
        Stage.TimeMissionCheck(61);
        Assert.Equal(MissionState.InProgress, mission.m_MissionState);
        Assert.Equal(61, mission.m_MissionCount);
    }

    [Fact]
    public void The_star_for_time_stays_lost_when_time_is_gained_afterwards()
    {
        var mission = Mission(CODE.StageTimeCheck, MinuteLeft, 0);
        Stage.TimeMissionCheck(59.5f);
        // The 80 would be enough on its own, but a failed mission isn't taken up again, and its
        // count stays as well.
        Stage.TimeMissionCheck(80);
        Assert.Equal(MissionState.Fail, mission.m_MissionState);
        Assert.Equal(60, mission.m_MissionCount);
    }

    [Fact]
    public void Before_the_fight_the_star_for_time_shows_the_whole_time()
    {
        PLAY_DATA.ins.COMMON_STAGE_DATA!.TimeLimit = 185;
        // Opened a second time, so that the battle starts from the new limit. 185 seconds are 3 *
        // 60 + 5, hence 03:05.
        Open();
        Assert.Equal("03:05", UIGameStageInfo.CountOf(Mission(CODE.StageTimeCheck, MinuteLeft, 0)));
    }

    [Fact]
    public void The_star_for_time_is_lost_in_the_frame_in_which_its_time_is_over()
    {
        Begin();
        ProtectSquad();
        var status = Battle.mgrUI.status;
        Until(() => status.playStartTime > 0, "The clock doesn't start.");
        // Leaves a second and a half until the limit of 60, well within the three seconds of the
        // wait below.
        status.SetTime(61.5f);
        Step();
        var mission = Mission(CODE.StageTimeCheck, MinuteLeft, 0);
        // The condition also tests each frame before the limit. It ends the wait in the first
        // frame below 60, so a state or a star that changed one frame late would fail the
        // assertions after it.
        Until(
            () =>
            {
                if (status.curTime < 60)
                    return true;
                Assert.Equal(MissionState.InProgress, mission.m_MissionState);
                Assert.False(IsMissed());
                return false;
            },
            "The clock stands still.",
            seconds: 3
        );
        Assert.Equal(MissionState.Fail, mission.m_MissionState);
        Assert.True(IsMissed());

        // The first star belongs to the only mission in the list.
        bool IsMissed() => status.m_MissionStars[0].Node.Find("missed")!.IsActive;
    }

    [Fact]
    public void A_flight_without_missions_shows_no_stars()
    {
        PLAY_DATA.ins.COMMON_STAGE_DATA!.StageMissionID = "";
        Stage.SetStageMission();
        Assert.DoesNotContain(Battle.mgrUI.status.m_MissionStars, static it => it.obj.IsActive);
    }

    [Fact]
    public void A_press_on_the_stars_tells_how_far_their_missions_are()
    {
        var panel = Battle.mgrUI.status.uiStageMission;
        Mission(CODE.EnemyKill, "0", 2);
        Assert.False(panel.m_Obj.IsActive);
        Battle.mgrUI.status.ClickMission();
        foreach (var (kills, told, star) in new[] { (1, "1/2", "icon_star_02"), (2, "Done", "icon_star_01") })
        {
            Battle.DestroyList["7"] = kills;
            // The open panel has to follow each check: one kill of two reads 1/2, the second reads
            // Done and changes the star's picture.
            Stage.MissionCountCheck(CODE.EnemyKill);
            Assert.Equal(told, panel.m_MissionStates[0].Value);
            Assert.Equal(star, panel.m_Stars[0].img.SpriteName);
        }
        // The panel is still there, and the next press lets it stay as long again.
        Pass(3.8);
        // The panel is looked at 4.8 seconds after the first press, which is 1 second after this
        // one, and must be gone 5 seconds after this one.
        Battle.mgrUI.status.ClickMission();
        Pass(1);
        Assert.True(panel.m_Obj.IsActive, "The second press counts for nothing.");
        Pass(4);
        Assert.False(panel.m_Obj.IsActive);
    }

    [Fact]
    public void Stars_for_the_choice_of_ships_are_decided_before_the_battle()
    {
        // This is the squad's own array, so the change to its third place below reaches the next
        // check.
        int[] sortie = PLAY_DATA.ins.PLAY_SHIP;
        int group = PLAY_DATA.ins.dataShip.dic[sortie[0]].ShipGroupId;
        Assert.Equal(MissionState.NowComplete, Mission(CODE.EnterShip, $"{group}", 1).m_MissionState);
        // Two ships are wanted, but group 999 isn't in the squad. No battle can change that, so
        // the mission fails at once.
        Assert.Equal(MissionState.Fail, Mission(CODE.EnterShip, $"{group}_999", 2).m_MissionState);
        Assert.Equal(MissionState.Fail, Mission(CODE.EnterShipCount, "2", 0).m_MissionState);
        // -1 empties the third place. The squad then has the two ships that the star asks for, and
        // a new mission is needed to see it, since the first check decides.
        sortie[2] = -1;
        Assert.Equal(MissionState.NowComplete, Mission(CODE.EnterShipCount, "2", 0).m_MissionState);
    }

    [Fact]
    public void Leads_count_as_survivors_until_they_are_lost()
    {
        int leaders = Battle.list_player.Count(static it => it != null);
        // All leads are alive, yet the mission isn't complete, because one can still be lost.
        var mission = Mission(CODE.SurviveShipCount, $"{leaders}", 1);
        Assert.Equal(leaders, mission.m_MissionCount);
        Assert.Equal(MissionState.InProgress, mission.m_MissionState);
        // Places of the list can be empty, so the first lead that exists is taken. The check then
        // counts the living again.
        Battle.list_player.First(static it => it != null)!.data.hp = 0;
        Stage.MissionCountCheck(CODE.SurviveShipCount);
        Assert.Equal(leaders - 1, mission.m_MissionCount);
        Assert.Equal(MissionState.Fail, mission.m_MissionState);
    }
}
