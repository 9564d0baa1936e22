namespace Vimra.Game;

/// <summary>
/// Celebrates a ship: it rises before the sun, then the popup tells about it. A press skips the arrival, the next press leads on.
/// </summary>
public abstract class ShipShowcasePopup : UIPopupBase
{
    public ShipShowcase stage;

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
        // A ship that has arrived stays in the picture while the popup fades out.
        if (!HasArrived)
            stage.Clear();
        Once.Call(ref follow);
    }

    /// <summary>Called once, when the popup has closed.</summary>
    protected Action? follow;

    /// <summary>Whether the ship has arrived, and the popup tells about it.</summary>
    protected abstract bool HasArrived { get; }

    protected override void ClickBack() => OnClickSkip();

    /// <summary>Leads on after the ship: closes the popup, unless there are other ships.</summary>
    protected virtual void Next() => Hide();
}
