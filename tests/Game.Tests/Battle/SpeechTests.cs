/*
 * Checks the lines that pilots speak during a battle and the lessons that may come with them.
 * Write puts rows into the speech tables, then SpeechRequest or a lesson asks for them by id, and
 * the test steps the battle until the words are over. Lessons are queued with AddTutorialEvents
 * and started with NextTutorialEnvet, after which the next one follows by itself when one ends. A
 * line has to be written before it is asked for.
 */
using Vimra.Engine;
using Code = Vimra.Game.TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE;

namespace Vimra.Game.Tests;

/// <summary>Words and lessons in the middle of the picture.</summary>
public sealed class SpeechTests : BattleRig
{
    static UIShortDialogue Speech => Battle.mgrUI.uiShortDialogue;

    static UIInGameBattleTutorial Lessons => Battle.mgrUI.m_UIInGameBattleTutorial!;

    [Fact]
    public void A_pilot_finishes_all_lines_before_the_next_one_speaks_and_the_battle_waits()
    {
        Write(1, "first", next: 3);
        Write(2, "last");
        Write(3, "more");
        Begin();
        // There is no line 99.
        foreach (int line in (int[])[1, 2, 99])
            Speech.SpeechRequest(line, 0);
        List<string> said = [];
        // The clock counts down. It is noted while the lines are still waiting and compared after
        // they have ended.
        float left = Battle.mgrUI.status.curTime;
        Until(
            () =>
            {
                // A name stays in the picture for many steps, so it is noted when it differs from
                // the last one.
                if (Speech.m_CenterObj.IsActive && said.LastOrDefault() != Speech.m_TxtName.Value)
                    said.Add(Speech.m_TxtName.Value);
                return !Speech.isDoingCenterAni;
            },
            "They never end."
        );
        Assert.Equal(["first", "more", "last"], said);
        Assert.Equal(left, Battle.mgrUI.status.curTime, 0.1);
        Pass(1);
        // Half a second is asked for after a whole one, which leaves room for a late start of the
        // clock.
        Assert.True(Battle.mgrUI.status.curTime < left - 0.5, "The battle stands still.");
    }

    [Fact]
    public void Pilots_on_both_sides_can_speak_at_the_same_time()
    {
        Write(1, "left", SPEECH_DATA.OnTheLeft, seconds: 3);
        Write(2, "right", SPEECH_DATA.OnTheRight, seconds: 3);
        Begin();
        Speech.SpeechRequest(1, 0);
        Pass(0.3f);
        Speech.SpeechRequest(2, 0);
        // The first line has run for 0.6 of its 3 seconds by now, so both must still be on.
        Pass(0.3f);
        Assert.True(Speech.isDoingLeftSequence);
        Assert.True(Speech.isDoingRightSequence);
    }

    [Fact]
    public void Lessons_wait_for_their_moments_and_for_each_other()
    {
        Write(1, "hull");
        Begin();
        Lessons.AddTutorialEvents([
            Lesson(Code.UIGuide_HP, speech: 1),
            Lesson(Code.None),
            Lesson(Code.Event_EnemyKillCount, 2),
            Lesson(Code.UIGuide_Score),
        ]);
        Lessons.NextTutorialEnvet();
        Assert.True(Lessons.m_Obj.IsActive);
        Until(static () => !Speech.isDoingCenterAni, "It never ends.");
        // The lesson without a code has neither words nor a count to wait for, so it has been
        // passed over and the one that wants two kills is waiting.
        Assert.Equal(Code.Event_EnemyKillCount, Lessons.m_NowEnvet!.EventCode);
        Assert.False(Lessons.m_Obj.IsActive);
        // One of two kills is not enough, so the same lesson must still be there afterwards.
        Lessons.Count();
        Assert.True(Lessons.IsCheckTutorialEvent(Code.Event_EnemyKillCount));
        // Lessons without words are over at once.
        Lessons.Count();
        Assert.Null(Lessons.m_NowEnvet);
    }

    [Fact]
    public void The_lesson_about_items_points_at_one_that_can_still_be_taken()
    {
        Write(1, "item");
        Begin();
        Lessons.AddTutorialEvents([Lesson(Code.Event_ItemDrop, speech: 1, holds: true)]);
        Lessons.NextTutorialEnvet();
        // This item is gone before the lesson can point at it. The two seconds that follow show
        // that the lesson keeps waiting.
        Drop().Hide(false);
        Pass(2);
        Assert.False(Battle.is_Pause);
        Drop();
        Until(static () => Battle.is_Pause, "The lesson doesn't come.", 2);

        // Picks an item that has an effect and doesn't follow, and lets a foe drop it far up the
        // field, so that the lead doesn't take it at once.
        static Enemy Drop()
        {
            var drop = PLAY_DATA.ins.dataItemDrop.dic.Values.First(static it =>
                it is { Effect: > 0, IS_Follows: false }
            );
            return Battle.mgrWave.CreateItem(drop.ShardEnemyId, Foes.Make(20, 500), drop)!;
        }
    }

    [Theory]
    [InlineData(SPEECH_DATA.OnTheLeft)]
    [InlineData(SPEECH_DATA.OnTheRight)]
    public void A_warning_makes_room_for_a_pilot_who_speaks(int side)
    {
        Write(1, "Ines", side);
        Begin();
        Battle.mgrUI.uiMsg.ShowCenterAlramMessage(UIMessageType.Caution, "", "Careful", 3, null);
        // Goes from the text up to the part that fades and takes its group, whose alpha tells
        // whether the warning can be seen.
        var words = Battle.mgrUI.uiMsg.centerAlram.msgObj!.maintxt!.GetAbove<FadesWhenCovered>()!.Get<Group>()!;
        Pass(0.5f);
        Assert.Equal(1, words.Alpha);
        Speech.SpeechRequest(1, 0);
        // The line lasts 0.5 seconds, so the pilot is still speaking after 0.45 and the warning
        // must have faded out by then.
        Pass(0.45f);
        Assert.Equal(0, words.Alpha);
        Pass(1);
        // Less than two of the warning's three seconds have passed, so it has to come back once
        // the line is over.
        Assert.Equal(1, words.Alpha);
    }

    [Theory]
    [InlineData(SPEECH_DATA.OnTheLeft)]
    [InlineData(SPEECH_DATA.InTheMiddle)]
    public void A_lesson_goes_on_after_the_pause(int side)
    {
        Write(1, "hull", side);
        Begin();
        Lessons.AddTutorialEvents([Lesson(Code.UIGuide_HP, speech: 1, holds: true)]);
        Lessons.NextTutorialEnvet();
        Pass(0.1f);
        Battle.mgrUI.pause.Show();
        // The lesson holds the battle as well as the pause window does. A second of steps under
        // the window must not end that hold.
        Step(60);
        Assert.True(Battle.is_Pause);
        Battle.mgrUI.pause.Hide();
        // With the window closed, the rest of the line has to run on, since its end is what lets
        // the battle go.
        Until(static () => !Battle.is_Pause, "It waits for ever.");
        Assert.Null(Lessons.m_NowEnvet);
    }

    [Theory]
    [InlineData(SPEECH_DATA.OnTheLeft)]
    [InlineData(SPEECH_DATA.OnTheRight)]
    public void A_lesson_does_not_end_with_a_line_that_was_spoken_before(int side)
    {
        Write(1, "before", side, seconds: 3);
        Write(2, "lesson", SPEECH_DATA.OnTheLeft, seconds: 3);
        Begin();
        Speech.SpeechRequest(1, 0);
        Pass(0.3f);
        Lessons.AddTutorialEvents([Lesson(Code.UIGuide_HP, speech: 2, holds: true)]);
        Lessons.NextTutorialEnvet();
        Pass(1);
        // The earlier line has run for 1.3 of its 3 seconds. On the right it runs beside the
        // lesson's line and on the left it comes first; in both cases the lesson must still hold
        // the battle.
        Assert.True(Battle.is_Pause);
        Until(static () => !Battle.is_Pause, "It waits for ever.");
    }

    [Fact]
    public void Lessons_can_be_cancelled()
    {
        Begin();
        Lessons.AddTutorialEvents([Lesson(Code.Event_EnemyKill), Lesson(Code.UIGuide_HP)]);
        Lessons.NextTutorialEnvet();
        // The cancelling event ends the lesson that waits for a kill and also drops the queued one
        // about the hull, so asking for the next one finds nothing.
        Lessons.AddTutorialEvents([Lesson(Code.EventCode_Cancel)]);
        Assert.Null(Lessons.m_NowEnvet);
        Lessons.NextTutorialEnvet();
        Assert.Null(Lessons.m_NowEnvet);
    }

    [Fact]
    public void The_lesson_in_rolling_waits_for_a_pull()
    {
        Begin();
        // The lead must have arrived and be free of its skill's motion before it can answer to a
        // pull.
        Until(static () => Lead is { is_intro: false, m_IsPlaySkillAni: false }, "It doesn't arrive.");
        Lessons.AddTutorialEvents([Lesson(Code.Event_Evade_Ing, holds: true)]);
        Lessons.NextTutorialEnvet();
        Pull(5);
        // A pull of 5 is too short to count, so the lesson keeps holding the battle and showing
        // its hint.
        Step(60);
        Assert.True(Battle.is_Pause);
        Assert.True(Lessons.m_EvadeObj.IsActive);
        Pull(200);
        Assert.False(Battle.is_Pause);
        Assert.False(Lessons.m_EvadeObj.IsActive);

        // Plays one whole touch from press to release. Two steps follow each event so that it is
        // handled before the next one arrives, and EvadePress is called by hand around the move.
        // Pulling down lowers y: a pull of 200 goes from 300 to 100.
        static void Pull(float down)
        {
            Input.Push(new(InputKind.Down, new(200, 300)));
            Step(2);
            Lessons.EvadePress(true);
            Input.Push(new(InputKind.Move, new(200, 300 - down)));
            Step(2);
            Input.Push(new(InputKind.Up, new(200, 300 - down)));
            Step(2);
            Lessons.EvadePress(false);
        }
    }

    /// <summary>
    /// The defaults make a lesson without words that doesn't hold the battle. A speech of 0 stands
    /// for no line.
    /// </summary>
    static TUTORIAL_INGAME_EVENT_DATA Lesson(Code code, int count = 0, int speech = 0, bool holds = false) =>
        new()
        {
            EventCode = code,
            m_Val = count,
            Speech_ID = speech,
            Is_GamePause = holds,
        };

    /// <summary>Adds a line, during which the battle waits.</summary>
    /// <param name="who">The name of the pilot who speaks.</param>
    /// <param name="next">The id of the line that follows; 0 for none.</param>
    static void Write(int id, string who, int side = SPEECH_DATA.InTheMiddle, float seconds = 0.5f, int next = 0)
    {
        var tables = PLAY_DATA.ins;
        // Each line needs a row in two tables under the same id: this one says where, how long and
        // what follows, the other who speaks and what. Seconds become whole milliseconds, so 0.5
        // gives 500. A row that already has the id is replaced.
        tables.dataSpeech.dic[id] = new()
        {
            Id = id,
            DirectionType = side,
            LifeTime = (int)(seconds * 1000),
            LinkSpeechId = next,
            IsGamePause = true,
        };
        tables.strSpeech.dic[id] = new()
        {
            id = id,
            name = who,
            Value = "…",
        };
    }
}
