using Vimra.Engine;

namespace Vimra.Game;

// Skills that show the battle from another camera.
public partial class ShipSkill
{
    /// <summary>The number of the last change of the view.</summary>
    int cameraTurn;

    /// <summary>Shows the battle from another camera for some seconds, if this is a ship that the player leads.</summary>
    /// <param name="index">The row of the camera.</param>
    void SetChangeCamera(float time, int index)
    {
        var battle = PlayManager.ins;
        bool isOfPlayer = IsPlayerSide && !data_air.IsRobot && !battle.IsFriendObj(obj);
        if (isOfPlayer && battle.mgrCam.IsChangeCheck(index))
            StartRoutine(viewing.With((time, index)));
    }

    /// <summary>Changes the view, and changes it back after some seconds.</summary>
    IEnumerable<Wait> ChangeCamera(RoutinePool<(float Time, int Index)> its)
    {
        var (time, index) = its.Argument;
        // If an older change of the view ends later, it must not bring the usual view back.
        int turn = ++cameraTurn;
        var cameras = PlayManager.ins.mgrCam;
        cameras.ChangeCamera(index, nextval: 0, CameraManager.SecondsOfView);
        try
        {
            yield return Wait.Seconds(time, this);
        }
        finally
        {
            if (turn == cameraTurn && cameras != null)
                cameras.SetFixCamera();
        }
    }
}
