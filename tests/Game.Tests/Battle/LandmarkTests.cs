/*
 * Follows landmarks from their call until they are probed, left behind or cleared away. Most tests
 * begin a battle, call a landmark with CallLandmark and wait for its box, because the lead can
 * only take the box in that state. The manager of the landmarks holds the one in sight, the
 * research display runs the probe, and ProbList counts the finished probes by the id of the
 * landmark. Some tests hand the landmark to the display themselves, which spares them the flight
 * to the box.
 */
using LandState = Vimra.Game.LandObject.LandState;

namespace Vimra.Game.Tests;

/// <summary>Landmarks, whose boxes the lead probes on its way.</summary>
public sealed class LandmarkTests : BattleRig
{
    /// <summary>Lets a landmark come at once, whatever the chance of the place.</summary>
    static LandObject CallLandmark()
    {
        Battle.mgrLand.SetCreateResearchRaderStartBtn(isCheck: false);
        // The landmark is there as soon as the call returns, so no frame has to pass first.
        return Battle.mgrLand.m_ShowLand!;
    }

    static void AwaitBox(LandObject land) => Until(() => land.m_State == LandState.BoxShow, "No box comes.");

    /// <summary>
    /// Only Z changes. The landmark is put one metre before the limit, so that it crosses it by its
    /// own movement and the game itself has to clear it away.
    /// </summary>
    static void LeaveBehind(LandObject land) =>
        land.tran.LocalPosition = land.tran.LocalPosition with { Z = JustInSight };

    // A landmark is gone two kilometres behind the squad.
    const float JustInSight = -1999;

    [Fact]
    public void A_lead_that_stays_at_the_box_of_a_landmark_probes_it()
    {
        Begin();
        var land = CallLandmark();
        AwaitBox(land);
        Until(
            () =>
            {
                // The target is set again with each check, so the lead follows the box if that
                // moves sideways. The link itself has to come from the game.
                Lead.dirPosition.X = land.m_BoxObj.Position.X;
                return land.m_State == LandState.PlayerLink;
            },
            "The ship can't take the box."
        );
        Assert.True(Battle.mgrUI.m_UIResearch.m_LeftLine.IsShown, "Nobody sees where to stay.");
        string id = $"{land.m_Data!.Id}";
        // An id without a probe counts as 0 here, so the wait goes on until the first one is
        // entered.
        Until(() => Battle.ProbList.GetValueOrDefault(id) == 1, "Nothing is seen.");
        Until(static () => Battle.mgrLand is { m_ShowLand: null, m_IsSearch: false }, "The next one can't come.");
    }

    [Fact]
    public void A_probe_waits_while_the_battle_is_paused()
    {
        Begin();
        var land = CallLandmark();
        AwaitBox(land);
        var search = Battle.mgrUI.m_UIResearch;
        search.SetResearch(land);
        Battle.is_Pause = true;
        // This is longer than a whole probe takes. If paused time counted, the probe would be
        // finished in the two frames after the pause.
        Pass(search.m_CheckTimeAdd + 1);
        Battle.is_Pause = false;
        Step(2);
        Assert.True(search.m_IsCheck);
        Assert.Empty(Battle.ProbList);
    }

    [Fact]
    public void The_box_of_a_landmark_waits_while_a_boss_is_presented()
    {
        Begin();
        var land = CallLandmark();
        AwaitBox(land);
        Lead.tran.Position = land.m_BoxObj.Position;
        // No frame runs between the move and this line, so the lead can't take the box before the
        // battle is held.
        Battle.is_play = false;
        Step(2);
        Assert.Equal(LandState.BoxShow, land.m_State);
        Battle.is_play = true;
        Step();
        Assert.Equal(land, Battle.mgrUI.m_UIResearch.m_TargetObj);
    }

    [Fact]
    public void A_landmark_that_is_left_behind_makes_way_for_the_next()
    {
        Begin();
        var land = CallLandmark();
        LeaveBehind(land);
        Until(static () => Battle.mgrLand is { m_ShowLand: null, m_IsSearch: false }, "It stays for ever.", 2);
    }

    [Fact]
    public void Landmarks_disappear_from_the_radar_when_the_fight_is_over()
    {
        Begin();
        var radar = Battle.mgrUI.m_UIResearchRader;
        var land = CallLandmark();
        // The icon has to be seen first, or its absence at the end would prove nothing.
        Until(() => land.m_State == LandState.BoxShow && radar.objIcon.obj.IsActive, "No box comes.");
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 0);
        Step(30);
        Assert.False(land.m_BoxObj.IsActive || radar.objIcon.obj.IsActive || radar.m_RaderObj.IsActive);
    }

    [Fact]
    public void A_probe_ends_with_the_place_of_its_landmark()
    {
        Begin();
        var search = Battle.mgrUI.m_UIResearch;
        search.SetResearch(CallLandmark());
        Assert.True(search.obj.IsActive);
        Battle.mgrIntro.ShowMapChangeStart(Places.Saltglass);
        // The new place is there before the battle goes on, so both are awaited.
        Until(
            static () => Battle.mgrStage.m_MapData!.Id == Places.Saltglass && Battle.is_play,
            "The place doesn't change."
        );
        Assert.False(search.obj.IsActive || Battle.mgrUI.m_UIResearchRader.m_RaderObj.IsActive);
    }

    /// <summary>The server takes no more than a place has.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void No_more_landmarks_come_than_their_place_has(int count)
    {
        // The table is changed before the battle begins, so that these figures hold from its first
        // frame.
        var map = PLAY_DATA.ins.dataMap.dic[PLAY_DATA.ins.COMMON_STAGE_DATA!.MapId];
        map.ProbeLandMarkCount = count;
        map.ProbeLandMarkCallTime = 0.5f;
        // In millionths: one comes each time.
        map.ProbeLandMarkRate = 1_000_000;
        Begin();
        // The ships have to last for all the frames below, though nobody steers them.
        MakeShipsSurvive();
        int came = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            Step();
            if (Battle.mgrLand.m_ShowLand is not { } land)
                continue;
            came++;
            // Each landmark is sent away and awaited until it is gone. Otherwise the next frame
            // would count the same one again.
            LeaveBehind(land);
            Until(static () => Battle.mgrLand.m_ShowLand is null, "It stays.", 2);
        }
        // With a count of 3 the loop meets three landmarks, and the frames that are left must
        // bring no fourth.
        Assert.Equal(count, came);
    }

    [Fact]
    public void Several_landmarks_of_a_kind_count_each()
    {
        Begin();
        var search = Battle.mgrUI.m_UIResearch;
        var land = CallLandmark();
        // The kind is kept here and given back before each round, so that the same landmark can be
        // probed twice under one id.
        var kind = land.m_Data!;
        for (int seen = 1; seen <= 2; seen++)
        {
            search.Hide();
            land.m_Data = kind;
            search.SetResearch(land);
            search.SetSuccess();
            Assert.Equal(seen, Battle.ProbList[$"{kind.Id}"]);
        }
    }
}
