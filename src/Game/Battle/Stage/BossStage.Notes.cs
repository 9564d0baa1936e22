using Vimra.Engine;

namespace Vimra.Game;

// Notes for developers who make manoeuvres, in the stage editor.
public partial class BossStage
{
    /// <summary>The preference by which the stage editor switches these notes on.</summary>
    public const string PrintKey = "TBPP";

    /// <summary>Logs where ship and camera are at the point that has just been passed.</summary>
    public void PrintPoint()
    {
        if (PLAY_DATA.ins.tool_is && Preferences.GetInt(PrintKey) == 1)
            Notes.LogPoint(currentMove, Eye, mgr.player.shipModel!.tran);
    }

    /// <summary>
    /// Logs where a manoeuvre from the point before has to leave ship and camera, and moves the ship to this point.
    /// </summary>
    public void PrintPrevPoint(int value)
    {
        if (Notes.LogManoeuvre(value, Eye, mgr.player.shipModel!.tran))
            MovePoint(value, isInverse: true);
    }

    public void MovePoint(int value, bool isInverse)
    {
        SetDicAniTime();
        CamRotReset();
        ResetLevel(value, isInverse);
        ResetCamZ();
    }

    public void CamRotReset()
    {
        Tween.Cancel(Look);
        Look.Euler = base_cam_eul;
    }

    public void ResetCamZ() => Look.LocalPosition = Look.LocalPosition with { Z = mgr.Camera_Z };

    RoadNotes? notes;

    RoadNotes Notes => notes ??= new(tranGround, tranRotGround, tranLevelCam.Parent ?? tran);
}
