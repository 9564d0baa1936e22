namespace Vimra.Game;

// Notes for developers who make manoeuvres, in test flights without a server.
public partial class BackgroundSpace
{
    /// <summary>Logs where ship and camera are at the point that has just been passed.</summary>
    public void PrintPoint()
    {
        if (PLAY_DATA.ins.IS_GUEST && Notes is { } notes)
            notes.LogPoint(currentMove, StageCamera, Battle.player!.tranBody);
    }

    /// <summary>
    /// Logs where a manoeuvre from the point before has to leave ship and camera, and moves the ship to this point.
    /// </summary>
    public void PrintPrevPoint(int value)
    {
        if (Notes is { } notes && notes.LogManoeuvre(value, StageCamera, Battle.player!.tranBody))
            MovePoint(value, isInverse: true);
    }

    public void MovePoint(int value, bool isInverse)
    {
        Battle.mgrEnemy.Reset();
        ReturnPlayerCam();
        CamRotReset();
        ResetLevel(value, isInverse);
        ResetCamZ();
    }

    public void CamRotReset() => Look.Euler = base_cam_eul;

    public void ResetCamZ() => SetCamZ(0);

    RoadNotes? notes;

    RoadNotes? Notes =>
        tranLevelCam == null || tranLevelShip == null
            ? null
            : notes ??= new(tranGround!, tranRotGround!, tranLevelCam.Parent ?? tran);
}
