using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// Steering by the finger, and by the pilot, who takes over when the finger has left.
public sealed partial class ControlManager
{
    /// <summary>Handles a finger that comes down, or leaves.</summary>
    public void Press(bool value)
    {
        // On slow machines a whole pull may lie between two frames.
        if (!value && isPress && MayPress && !Cams.IsMoveY && MeasureFlick())
            Lead.QuickMove();
        isPress = value && MayPress;
        if (!MayPress)
            return;
        if (Battle.mgrEpic.IsEpicEvent())
            Battle.mgrUI.status.epicEvent.TouchPress(value);
        var change = Battle.mgrUI.change;
        if (value)
        {
            BeginTouch();
            change.Hide();
        }
        else
            change.Show(isChange: false);
        foreach (var it in change.btnChange)
            it.group.Alpha = value ? PaleWhileSteering : 1;
        timeTouchOut = value ? Touched : Lead.GetTime() + AutoDelay;
    }

    /// <summary>Whether nobody has touched the screen for a while.</summary>
    public bool CheckTouchTime() => timeTouchOut != Touched && Lead.GetTime() > timeTouchOut;

    /// <summary>Steers the lead after the finger, or lets the pilot fly. Called each frame while ships fly.</summary>
    public void UpdatePressPoint()
    {
        if (Battle.CheckControlLock() || IsCutScene || !Battle.is_play || Battle.is_Boss_CutScene)
            return;
        if (Cams.m_IsCameraAni)
        {
            // The ship must not jump when the view has changed.
            if (isPress)
                BeginTouch();
        }
        else if (!isPress && timeTouchOut == Touched)
            // The show that has cut the finger off is over. The finger steers on, unless it has left meanwhile.
            Press(Input.IsTouching);
        else if (isPress)
            Steer();
        else if (CheckTouchTime())
            SetAuto();
    }

    // Marks that stand in place of a time of the ship's clock.
    const double Never = -1;
    const double Touched = 0;

    /// <summary>The time at which the pilot takes over.</summary>
    double timeTouchOut = Never;

    /// <summary>The time at which the ship flies back to the middle, because there is nothing to shoot at.</summary>
    double timeCenterMove = Never;

    // The places of ship and finger when the finger came down. That of the finger lies on the canvas; in the view from above,
    // on the ground.
    Vector3 startPlayer;
    Vector3 startTouch;

    /// <summary>
    /// The finger's Y in units of the canvas when its speed was last measured. By pixels, a window that shrinks would pull the
    /// finger down.
    /// </summary>
    float touch_y;

    /// <summary>The seconds since the finger's speed was last measured.</summary>
    float secondsMeasured;

    /// <summary>
    /// The shortest time in seconds over which the speed of a finger is measured, a little less than a sixtieth. Quick screens
    /// show several frames between two reports of a finger, and all of its way would count for the last of them.
    /// </summary>
    internal const float ShortestMeasure = 0.013f;

    /// <summary>Seconds without a target after which the pilot flies back to the middle.</summary>
    const double SecondsToCenter = 1;

    /// <summary>The alpha of the buttons for other leads while a finger steers.</summary>
    const float PaleWhileSteering = 0.5f;

    /// <summary>The share of the way to the target that the pilot flies in a frame, if the aim is one in depth.</summary>
    const float PilotShare = 0.2f;

    static Player Lead => Battle.player!;

    static bool IsCutScene => CutSceneManager.Instance.m_IsCutSnenePlay;

    /// <summary>Seconds from the end of a touch until the pilot takes over.</summary>
    static float AutoDelay => PLAY_DATA.ins.dataSystem.GetValue("AutoBattleDelayTime") * 0.001f;

    bool MayPress => btn.Enabled && Battle.is_play && !Battle.is_Boss_CutScene && !m_MoveHold && !IsCutScene;

    void BeginTouch()
    {
        startPlayer = Place(Lead);
        startTouch = TouchPoint();
        touch_y = (Input.TouchBegan ? Input.TouchStart.Y : Input.Pointer.Y) / Canvas.Scale;
        secondsMeasured = 0;
    }

    Vector3 TouchPoint()
    {
        if (Cams.IsMoveY)
            return HitGround(Input.Pointer, out var ground) ? ground : startTouch;
        return new Vector3(Canvas.FromScreen(Input.Pointer), 0);
    }

    /// <summary>Moves the lead as far from its start as the finger has moved from its own.</summary>
    void Steer()
    {
        UpdateMoveMax();
        var moved = TouchPoint() - startTouch;
        if (!Cams.IsMoveY)
        {
            if (MeasureFlick())
                Lead.QuickMove();
            moved = ToFlight(moved);
        }
        var to = startPlayer + moved;
        if (Option(OP_KEY.IS_MOVE_Y) != 0 && Option(OP_KEY.IS_MOVE_CON_Y) == 0)
            to.Y = FollowHeight(Battle.mgrUI.aim.targetEnemy);
        Lead.dirPosition = Inside(to);
    }

    /// <summary>
    /// Measures the finger's speed, and tells whether it has just moved down as fast as a dodge asks for. Called in each frame in
    /// which a finger steers, and when it leaves: a measurement may take several calls.
    /// </summary>
    bool MeasureFlick()
    {
        secondsMeasured += Time.RealDelta;
        if (secondsMeasured < ShortestMeasure)
            return false;
        // The option counts in sixtieths of a second.
        float y = Input.Pointer.Y / Canvas.Scale;
        float way = touch_y - y;
        float least = Option(OP_KEY.QUICK_MOVE_SENSOR) * secondsMeasured * 60;
        touch_y = y;
        secondsMeasured = 0;
        return way > least;
    }

    /// <summary>
    /// Turns the way of the finger into that of the ship, in the view from behind: to the sides, and up or ahead as the options
    /// say.
    /// </summary>
    Vector3 ToFlight(Vector3 moved)
    {
        float up = moved.Y / MAX_HEIGHT;
        float rateZ = Option(OP_KEY.MOVE_RATE_Z);
        moved.X *= Option(OP_KEY.MOVE_RATE_X);
        moved.Z = -MIN_FLY_Z;
        if (Option(OP_KEY.IS_MOVE_CON_Y) != 0)
            moved.Y = up * (MAX_FLY_Y - MIN_FLY_Y) * Option(OP_KEY.MOVE_Y_SPEED);
        else if (rateZ != 0)
        {
            moved.Y = 0;
            moved.Z = up * (MAX_FLY_Z - MIN_FLY_Z) * rateZ;
        }
        return moved;
    }

    Vector3 Inside(Vector3 place) =>
        Vector3.Clamp(place, new(-MOVE_MAX, MIN_FLY_Y, MIN_FLY_Z), new(MOVE_MAX, MAX_FLY_Y, MAX_FLY_Z));

    /// <summary>The height that brings the lead nearer to that of its target, or to the middle if there is none.</summary>
    static float FollowHeight(FieldShip? target)
    {
        float y = Lead.dirPosition.Y;
        float wanted = target == null ? 0 : target.GetTargetPos().Y;
        return y - (y - wanted) * Option(OP_KEY.MOVE_Y_AUTO_SPEED) * Time.SmoothDelta;
    }

    /// <summary>Lets the pilot fly after an enemy that can be shot at.</summary>
    void SetAuto()
    {
        var change = Battle.mgrUI.change;
        if (!change.is_obj_visible || change.idx_auto == 0)
            return;
        if (Battle.mgrBoss.emgBoss != null && Battle.mgrBoss.stage.IS_CONTROL_LOCK)
            return;
        AutoEnemy = Battle.mgrUI.aim.targetEnemy.OrNull() ?? Battle.mgrEnemy.GetTargetEnemy(0);
        var to = Lead.dirPosition;
        if (AutoEnemy == null)
        {
            double now = Battle.mgrTime.GetTime();
            if (timeCenterMove == Never)
                timeCenterMove = now + SecondsToCenter;
            else if (now > timeCenterMove)
                Lead.dirPosition = to with { X = 0 };
            return;
        }
        timeCenterMove = Never;
        var target = AutoEnemy.GetTargetPos();
        to.X = Option(OP_KEY.AIM_3D_IS) == 0 ? XBefore(target) : to.X + (target.X - to.X) * PilotShare;
        to.X = Math.Clamp(to.X, -MOVE_MAX, MOVE_MAX);
        if (HasHeight)
            to.Y = Math.Clamp(FollowHeight(AutoEnemy), MIN_FLY_Y, MAX_FLY_Y);
        Lead.dirPosition = to;
    }

    /// <summary>The X at which the lead is seen right under the target.</summary>
    static float XBefore(Vector3 target)
    {
        var eye = Cams.camStage;
        var ship = eye.ToScreen(Lead.tran.Position);
        return eye.FromScreen(new(eye.ToScreen(target).X, ship.Y), ship.Z).X;
    }
}
