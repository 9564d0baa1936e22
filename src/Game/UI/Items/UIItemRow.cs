namespace Vimra.Game;

/// <summary>What can be won or owned, side by side: the rewards of a letter, a quest or a stage.</summary>
public sealed class UIItemRow : SharedWidgets<UILobbyItemIcon, P_RewardData>
{
    /// <summary>What a click on an icon does; without it the thing is explained.</summary>
    public Action<UILobbyItemIcon>? Clicked;

    public UIItemRow() => widget = "kit/item";

    /// <summary>They have been received.</summary>
    public bool isComplete;

    protected override void Draw(UILobbyItemIcon widget, P_RewardData row)
    {
        widget.SetBtnClick(Clicked);
        widget.SetData(row);
        widget.SetComplete(isComplete);
    }
}
