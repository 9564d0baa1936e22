using Vimra.Engine;

namespace Vimra.Game;

// How a ship comes and goes, and how it floats in between.
public partial class Player
{
    [ToBuild]
    public virtual void IntroMotion(bool isWaveCreatecall) { }

    [ToBuild]
    public void PlayIntro() { }

    [ToBuild]
    public void HideArcwingFXFresnel() { }

    [ToBuild]
    public void EndIntro() { }

    [ToBuild]
    public void EndBoost() { }

    /// <summary>Joins the leader when the stage is won: 0 at the right, others at the left.</summary>
    [ToBuild]
    public void IntroMotionClearGame(int index) { }

    [ToBuild]
    public virtual void OuttroMotion() { }

    /// <summary>Leaves to the side.</summary>
    [ToBuild]
    public void SetOut(Action? valueHide) { }

    [ToBuild]
    public void EndOuttro() { }

    /// <summary>Flies off into the depth.</summary>
    [ToBuild]
    public void FinishMotion() { }

    /// <summary>Back to rest, and floats again.</summary>
    [ToBuild]
    public void RefreshAutoY() { }

    [ToBuild]
    public void LoopMotion() { }

    [ToBuild]
    public void LoopMotionCancel() { }
}
