using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The views of a battle. Each is a row of the table of cameras.
public sealed partial class CameraManager
{
    /// <summary>In place of the seconds of a change: as many as the row of the new view gives.</summary>
    public const float SecondsOfView = -1;

    /// <summary>Whether a view may take the place of the current one.</summary>
    public bool IsChangeCheck(int value) =>
        Views.TryGetValue(value, out var next)
        && (m_NowCamera is null || next.OrderPriority <= m_NowCamera.OrderPriority);

    /// <summary>Changes the view as <see cref="SetCamera"/> does, if it may take the place of the current one.</summary>
    public void ChangeCamera(int value, int nextval, float speed)
    {
        if (IsChangeCheck(value))
            SetCamera(value, nextval, speed);
    }

    /// <summary>Changes the view.</summary>
    /// <param name="value">The id of the view.</param>
    /// <param name="nextval">
    /// The id of a second view, in which the camera ends after it has bent towards the first; 0 for none.
    /// </param>
    /// <param name="speed">The seconds of the change, or <see cref="SecondsOfView"/>.</param>
    public void SetCamera(int value, int nextval, float speed)
    {
        if (!Views.TryGetValue(value, out var view))
        {
            Log.Warning($"There is no view {value}.");
            return;
        }
        var next = Views.GetValueOrDefault(nextval);
        ApplyView(view);
        m_ChangeSpeed = speed == SecondsOfView ? view.Camera_Move_Time : speed;
        m_Coroutine?.Stop();
        Tween.Cancel(tranRotCamStage);
        if (next is null)
        {
            m_IsCameraAni = m_ChangeSpeed != 0;
            SetNowCamera(view);
        }
        else
            m_Coroutine = StartRoutine(bending.With((view, next)));
    }

    /// <summary>Returns to the view that skills have left.</summary>
    public void SetFixCamera() => SetCamera(m_CameraFixIndex, nextval: 0, SecondsOfView);

    /// <summary>Changes to the view of the start. Returns the seconds that this takes.</summary>
    /// <param name="speed">The seconds of the change, or <see cref="SecondsOfView"/>.</param>
    public float SetNormalCamera(float speed)
    {
        int start = PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_START_TOP_CAMERA) ? FromAbove : Behind;
        SetCamera(start, nextval: 0, speed);
        m_CameraFixIndex = Behind;
        return m_ChangeSpeed;
    }

    /// <summary>Holds a change of the view, while somebody speaks or teaches.</summary>
    public void MovePause() => Hold(true);

    public void MoveResume() => Hold(false);

    /// <summary>Ends a change of the view. Called when the camera has arrived.</summary>
    public void CameraAniEnd()
    {
        m_IsCameraAni = false;
        m_LTDescrLocalMove = m_LTDescrLocalRot = default;
        if (IsMoveY)
            Battle.mgrCon.SetPositionMinMaxZ();
    }

    /// <summary>Whether the battle is seen from above.</summary>
    public bool IsTopView => m_NowCamera is { TopViewCheck: 1 };

    /// <summary>Whether guns fire at all that is seen from above, wherever they point.</summary>
    public bool IsTopViewShot => IsTopView && PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_TOPVIEW_AUTOSHOT);

    /// <summary>Whether the view is the one from above in which ships can also fly ahead.</summary>
    public bool IsMoveY => m_NowCamera is { Camera_ModeCheck: CAMERA_DATA.Mode.TopViewMoveY };

    // The ids of the views with which a battle can start.
    const int Behind = 1;
    const int FromAbove = 21;

    /// <summary>The seconds of the change that runs.</summary>
    float m_ChangeSpeed;
    Tween m_LTDescrLocalMove;
    Tween m_LTDescrLocalRot;
    readonly RoutinePool<(CAMERA_DATA By, CAMERA_DATA To)> bending;
    Routine? m_Coroutine;

    static OrderedDictionary<int, CAMERA_DATA> Views => PLAY_DATA.ins.dataCamera.m_Dic;

    static Vector3 TurnOf(CAMERA_DATA view) => new(view.LookRotation_X, 0, 0);

    static Vector3 PlaceOf(CAMERA_DATA view) => new(0, view.LookForward_Y, view.LookForward_Z);

    void ApplyView(CAMERA_DATA view)
    {
        bool couldFlyAhead = IsMoveY;
        m_NowCamera = view;
        // In the other views nothing else brings the lead back, and enemies behind it couldn't be shot at.
        if (couldFlyAhead && !IsMoveY && Battle.player.OrNull() is { } lead)
            lead.dirPosition.Z = StageManager.ShipZ;
        if (view.Is_CameraFix == 1)
            m_CameraFixIndex = view.id;
        m_ShipAdditional = PLAY_DATA.ins.dataShipAdditional.m_Dic.GetValueOrDefault(view.ShipAdditional);
        ShipModelInterface.IsTopView = IsTopView;
    }

    /// <summary>Moves the camera straight to a view.</summary>
    void SetNowCamera(CAMERA_DATA view)
    {
        SetRoomToMove(view);
        m_LTDescrLocalMove = Tween.Move(tranRotCamStage, PlaceOf(view), m_ChangeSpeed);
        m_LTDescrLocalRot = Tween
            .Rotate(tranRotCamStage, TurnOf(view), m_ChangeSpeed)
            .Then(this, static it => it.CameraAniEnd());
        SizeShips();
    }

    /// <summary>Moves the camera in a curve, towards one view and to its end in another.</summary>
    IEnumerable<Wait> TwoPointCamMove(RoutinePool<(CAMERA_DATA By, CAMERA_DATA To)> its)
    {
        var (by, to) = its.Argument;
        var fromPlace = tranRotCamStage.LocalPosition;
        var fromTurn = tranRotCamStage.LocalEuler;
        ApplyView(to);
        m_ChangeSpeed += to.Camera_Move_Time;
        m_IsCameraAni = m_ChangeSpeed != 0;
        SizeShips();
        SetRoomToMove(to);
        var clock = Battle.mgrTime.m_BaseTime;
        double start = clock.GetTime();
        while (true)
        {
            float share = m_ChangeSpeed > 0 ? (float)((clock.GetTime() - start) / m_ChangeSpeed) : 1;
            if (share >= 1)
                break;
            tranRotCamStage.LocalEuler = Utility.BezierCurvePointOne(
                share,
                fromTurn,
                Near(TurnOf(by)),
                Near(TurnOf(to))
            );
            tranRotCamStage.LocalPosition = Utility.BezierCurvePointOne(share, fromPlace, PlaceOf(by), PlaceOf(to));
            yield return Wait.EndOfFrame;
        }
        tranRotCamStage.LocalEuler = TurnOf(to);
        tranRotCamStage.LocalPosition = PlaceOf(to);
        CameraAniEnd();

        // Angles are read as 0 to 360 degrees. This makes the camera turn the short way round.
        Vector3 Near(Vector3 turn) => new(fromTurn.X + Rotations.Short(fromTurn.X, turn.X), turn.Y, turn.Z);
    }

    void SetRoomToMove(CAMERA_DATA view)
    {
        ADD_MOVE_LENGHT = view.ADD_MOVE_LENGHT;
        ADD_CAM_MOVE_LENGHT = view.ADD_CAM_MOVE_LENGHT;
        Battle.mgrCon.UpdateMoveMax();
    }

    void SizeShips()
    {
        foreach (var it in Battle.list_player)
            it.OrNull()?.SetBodySize(m_ChangeSpeed);
        foreach (var it in Battle.list_squad)
            it.OrNull()?.SetBodySize(m_ChangeSpeed);
    }

    void Hold(bool isHeld)
    {
        m_LTDescrLocalMove.Hold(isHeld);
        m_LTDescrLocalRot.Hold(isHeld);
    }
}
