namespace Vimra.Game;

// How a stage ends.
public sealed partial class IntroManager
{
    [ToBuild]
    public void StartOutroSuccess(STAGE_CLEAR_MISSION_DATA? mission) { }

    /// <param name="isDestroy">The ship was shot down.</param>
    [ToBuild]
    public void StartOutroFail(bool isDestroy) { }

    /// <summary>Clears away what belongs to the fight.</summary>
    /// <param name="isChange">Another stage follows.</param>
    [ToBuild]
    public void FinishBase(bool isChange) { }

    /// <summary>Ship and cameras go where the end is played.</summary>
    /// <returns>The seconds that it takes.</returns>
    [ToBuild]
    public float SetEndDefaultState() => default;

    [ToBuild]
    public void ShowSuccessTitle() { }

    /// <summary>Opens the result, unless a boss still has its own end to play.</summary>
    [ToBuild]
    public void ShowResult() { }
}
