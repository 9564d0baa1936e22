using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A step in a list of gifts or levels, which a line connects. The step's ring and the line light up as far as the player has
/// come.
/// </summary>
public abstract class UIStepCell<TRow> : UIReuseScrollViewCell<TRow>
{
    /// <summary>The line from the step before.</summary>
    public Image up;
    public PolygonGraphic ring;

    /// <summary>The line to the next step.</summary>
    public Image down;

    /// <param name="isNextReached">Whether the next step is reached; null if this is the last one.</param>
    protected void ShowWay(bool isReached, bool? isNextReached)
    {
        up.SetActive(Index > 0);
        down.SetActive(isNextReached is not null);
        up.Color = ring.Color = Lit(isReached);
        down.Color = Lit(isNextReached == true);
    }

    static Color Lit(bool isReached) => isReached ? Color.Accent : Color.White.WithAlpha(0.2f);
}
