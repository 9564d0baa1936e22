namespace Vimra.Game;

// What the player can skip, and when.
public sealed partial class IntroManager
{
    /// <summary>Skips the intro, the scene or the outro that plays.</summary>
    [ToBuild]
    public void ClickSkip() { }

    /// <summary>A press beside the button: in a scene it only brings the button up.</summary>
    [ToBuild]
    public void BgSkipClick() { }

    [ToBuild]
    public void SkipBtnHide() { }

    [ToBuild]
    public void EnableTutorialSkipBtn() { }

    /// <summary>Asks whether to leave the first tutorial. A scene is skipped without a question.</summary>
    [ToBuild]
    public void OnClickTutorialSkip() { }

    [ToBuild]
    public void TutorialSkip() { }

    [ToBuild]
    public void TutorialSkipCencel() { }

    /// <summary>Opens the result now.</summary>
    [ToBuild]
    public void SkipOutroReuslt() { }
}
