namespace Vimra.Game;

/// <summary>Celebrates a ship: it comes up before the sun, and what is told of it follows. A press goes past the arrival, the next one on.</summary>
public abstract class ShipStagePopup : UIPopupBase
{
    public ShipStage stage;

    public void OnClickSkip()
    {
        if (HasArrived)
            Next();
        else
            stage.Skip();
    }

    public override void Hide()
    {
        base.Hide();
        stage.Clear();
        var next = follow;
        follow = null;
        next?.Invoke();
    }

    /// <summary>Runs once, when the popup has closed.</summary>
    protected Action? follow;

    /// <summary>The ship is there, and is being told of.</summary>
    protected abstract bool HasArrived { get; }

    protected override void ClickBack() => OnClickSkip();

    /// <summary>What comes after that: nothing more, unless there are other ships.</summary>
    protected virtual void Next() => Hide();
}
