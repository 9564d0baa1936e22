namespace Vimra.Game;

// The same stage once more.
public sealed partial class UIGameResult
{
    /// <summary>First that of a defeat, then that of a victory.</summary>
    public ButtonObject[] btnRewardRetry = [];

    /// <summary>Why it isn't possible.</summary>
    public UIObjectScroll RetryTooltip;

    [ToBuild]
    public void ClickRewardRetry() { }

    [ToBuild]
    public void RetryGame() { }
}
