using Vimra.Engine;

namespace Vimra.Game;

// Flights that clips have ship and camera do by themselves.
public partial class BossStage
{
    [ToBuild]
    public void SetType(STAGE_TYPE value) { }

    [ToBuild]
    public void SetDicAniTime() { }

    /// <summary>Ship and camera are back in their places at once.</summary>
    [ToBuild]
    public void ReturnPlayerCam() { }

    [ToBuild]
    public void SetPlayerParent(Node tranParent) { }

    [ToBuild]
    public void MoveResetPlayerCam() { }
}
