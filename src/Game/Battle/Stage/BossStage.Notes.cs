using Vimra.Engine;

namespace Vimra.Game;

// For whoever makes manoeuvres, in the stage editor.
public partial class BossStage
{
    /// <summary>The editor's switch for it.</summary>
    public const string PrintKey = "TBPP";

    /// <summary>Tells where ship and camera are at the point that is just passed.</summary>
    public void PrintPoint()
    {
        if (PLAY_DATA.ins.tool_is && Preferences.GetInt(PrintKey) == 1)
            Notes.Note(currentMove, Eye, mgr.player.shipModel!.tran);
    }

    /// <summary>Tells where a manoeuvre from the point before has to lead, and goes there.</summary>
    public void PrintPrevPoint(int value)
    {
        if (Notes.TellWay(value, Eye, mgr.player.shipModel!.tran))
            MovePoint(value, true);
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
