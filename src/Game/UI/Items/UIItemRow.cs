namespace Vimra.Game;

/// <summary>Items or rewards side by side, such as those of a letter, a quest or a stage.</summary>
public sealed class UIItemRow : SharedWidgets<UILobbyItemIcon, P_RewardData>
{
    /// <summary>Called on a click on an icon; null to explain the thing.</summary>
    public Action<UILobbyItemIcon>? Clicked;

    public UIItemRow() => widget = "kit/item";

    /// <summary>Whether the rewards have been received.</summary>
    public bool isComplete;

    protected override void Draw(UILobbyItemIcon widget, P_RewardData row)
    {
        widget.SetBtnClick(Clicked);
        widget.SetData(row);
        widget.SetComplete(isComplete);
    }
}
