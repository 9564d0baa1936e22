using Vimra.Campaign;
using Vimra.Game;

namespace Vimra.Packer;

// What happens in a flight besides enemies: words, tasks, clocks, views.
sealed partial class FlightScript
{
    /// <summary>Shows an enemy or a friend in a second picture, until it leaves or falls.</summary>
    /// <param name="from">The distance of the camera.</param>
    public FlightScript Watch(EnemyKind who, double after, int from = 90) =>
        Do(ACT_TYPE.SubCamera, IdOf(who), after, more: from);

    /// <summary>Stops the battle to show the first two of a kind from near, side by side.</summary>
    public FlightScript ShowPair(EnemyKind who, double after) =>
        Do(ACT_TYPE.EnemyAnimation, PairClip, after, IdOf(who));

    // Rows of the table of cut scenes.
    const int LateGreatClip = 3,
        PairClip = 4;

    /// <summary>Sets the clock of the flight.</summary>
    public FlightScript Clock(int seconds) => Do(ACT_TYPE.SetTimeLimit, 1000 * seconds);

    /// <summary>A wave that adds seconds to the flight's clock as it begins, so that quick squads gain time.</summary>
    public FlightScript Answer(int seconds) => Wave(AnswerPatience).Do(ACT_TYPE.AddTimeLimit, 1000 * seconds, 0.2);

    // Seconds, more than a quick squad needs.
    const double AnswerPatience = 26;

    /// <summary>A countdown. When it is over, the flight is lost, unless the boss has fallen.</summary>
    public FlightScript Hurry(int seconds, double after = 0) => Do(ACT_TYPE.CountDown, 1000 * seconds, after);

    /// <summary>All lights out: no display, no shots, wings folded.</summary>
    public FlightScript LightsOut(double after = 0) =>
        Do(ACT_TYPE.IsUiHide, 1, after)
            .Do(ACT_TYPE.IsAttackChange, 0, after)
            .Do(ACT_TYPE.IsShipTag, 0, after)
            .Do(ACT_TYPE.ShipChangeMode, 1, after);

    public FlightScript LightsOn(double after = 0) =>
        Do(ACT_TYPE.IsUiHide, 0, after)
            .Do(ACT_TYPE.IsAttackChange, 1, after)
            .Do(ACT_TYPE.IsShipTag, 1, after)
            .Do(ACT_TYPE.ShipChangeMode, 0, after);

    /// <summary>Warns of enemies that come from behind or out of nowhere.</summary>
    /// <param name="time">Milliseconds for which the warning stays.</param>
    public FlightScript Caution(double after = 0, int time = 1500) => Do(ACT_TYPE.Caution, time, after);

    /// <summary>Warns of a wave that is harder than the others.</summary>
    public FlightScript Warn() => Do(ACT_TYPE.Warning, 1800);

    /// <summary>Shows a notice in the middle of the picture.</summary>
    public FlightScript Notify(Notice notice, double after) => Do(ACT_TYPE.WaveNotify, (int)notice, after);

    /// <summary>Changes how fast the ground flows past.</summary>
    /// <param name="speed">Units a second.</param>
    /// <param name="over">The seconds that the change takes.</param>
    public FlightScript FlowTo(int speed, double over, double after = 0) =>
        Do(ACT_TYPE.MapFlowSpeedChange, speed, after, Milliseconds(over));

    /// <summary>Changes how far the ground lies below the ships.</summary>
    /// <param name="over">The seconds that the change takes.</param>
    public FlightScript FloorTo(int depth, double over, double after = 0) =>
        Do(ACT_TYPE.MapFloorHeightChange, depth, after, Milliseconds(over));

    /// <summary>One of the flight's own lines.</summary>
    public FlightScript Say(int line, double after = 1) => Speak(SpeechOf(stage!, line), after);

    /// <summary>A line that isn't the flight's own: one of <see cref="SpeechTables"/>.</summary>
    public FlightScript Speak(int speech, double after) => Do(ACT_TYPE.SpeechCall, speech, after);

    /// <summary>Teaches something. Only the lowest difficulty has lessons.</summary>
    public FlightScript Teach(Lesson lesson, double after = 1.5) =>
        stage is { Level: 1, Side: var side }
            ? Do(
                ACT_TYPE.TutorialEvent,
                lesson == Lesson.Afterglow ? (int)lesson + side : 10 * side + (int)lesson,
                after
            )
            : this;

    /// <summary>One of the flight's own lines, which is said when the flight has succeeded.</summary>
    public FlightScript SayWhenWon(int line)
    {
        victoryLine = SpeechOf(stage!, line);
        return this;
    }

    /// <summary>
    /// Stand for the era of stages outside the campaign, whose flights suit all eras: so their lines have ids of their own.
    /// </summary>
    public const int OtherModes = 3,
        Planets = 4;

    /// <summary>The id of a line of a stage.</summary>
    /// <param name="line">The place of the line among those of its flight, from 1.</param>
    public static int SpeechOf(CampaignTables.Stage stage, int line) =>
        (stage.Era * 10 + stage.Side) * 1000 + stage.Number * 10 + line;

    /// <summary>From now on only this clears the stage.</summary>
    public FlightScript Task(Goal goal) => Do(ACT_TYPE.StageClearMission, (int)goal);

    /// <summary>Only this clears the wave.</summary>
    public FlightScript TaskOfWave(Goal goal) => Do(ACT_TYPE.WaveClearMission, (int)goal);

    /// <summary>From now on the battle is seen from above.</summary>
    /// <param name="isFree">Whether the squad also flies ahead and back there, instead of only to the sides.</param>
    public FlightScript FromAbove(bool isFree = false) =>
        Do(ACT_TYPE.CameraChange, OnTheWay, more: isFree ? FreeTopView : TopView);

    /// <summary>From now on the battle is seen from behind the ships again.</summary>
    public FlightScript FromBehind() => Do(ACT_TYPE.CameraChange, OnTheWay, more: UsualView);

    // Rows of CameraData. The camera bends towards the last one on its way, so that the ships stay in the picture.
    const int UsualView = 1,
        BossView = 3,
        TopView = 4,
        FreeTopView = 21,
        OnTheWay = 5;

    /// <summary>Back to an earlier wave, as long as the task is not done.</summary>
    public FlightScript RepeatFromWave(int wave, double after) => Do(ACT_TYPE.GoToWave, wave, after);

    /// <summary>Back to a row of an earlier wave, so that the rows before it aren't repeated.</summary>
    public FlightScript RepeatFromRow(int row, double after) => Do(ACT_TYPE.GoToId, row, after);

    /// <summary>Something else that happens in the flight. Each <see cref="ACT_TYPE"/> has values of its own.</summary>
    /// <param name="more">A second value, of those that have one.</param>
    public FlightScript Do(ACT_TYPE act, int value, double after = 0, int more = 0)
    {
        Act(
            act,
            ("Value", value),
            ("enemy_show_delay", Milliseconds(after)),
            // Some look for it here, some there.
            ("move_index", more),
            ("Svalue", more)
        );
        return this;
    }

    /// <summary>A film over the battle: a row of the table of films.</summary>
    public FlightScript Film(int film, double after = 0)
    {
        Act(ACT_TYPE.CutScenePlay, ("enemy_index", film), ("enemy_show_delay", Milliseconds(after)));
        return this;
    }
}
