namespace Vimra.Game;

// A run in the league: one stage follows the other in the same battle.
public sealed partial class IntroManager
{
    /// <summary>A stage is cleared.</summary>
    [ToBuild]
    public void ChalingeNextStage() { }

    [ToBuild]
    public void SetChallengeStageLoaing() { }

    /// <summary>Tells the server how far the run has come.</summary>
    [ToBuild]
    public void SendNextStage() { }

    /// <summary>Opens the frame over the next stage.</summary>
    [ToBuild]
    public void BlackOpenStage() { }

    [ToBuild]
    public void ChallengeNextStageStart() { }

    [ToBuild]
    public void DelayDontShowBriefingChallengePlay() { }

    /// <summary>The run is over: a stage has failed, or the player gives up.</summary>
    [ToBuild]
    public void ChallengeStageEnd(bool isEnd) { }
}
