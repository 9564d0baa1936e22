namespace Vimra.Game;

/// <summary>Items or rewards side by side, such as those of a letter, a quest or a stage.</summary>
public sealed class UIItemRow : PooledWidgets<UILobbyItemIcon, P_RewardData>
{
    public UIItemRow() => widget = "kit/item";

    // Set these before SetItems, which draws the rewards.

    /// <summary>Whether the rewards have been received.</summary>
    public bool isComplete;

    /// <summary>Whether the part of a reward that a bonus has added stands beside its number, and isn't in it.</summary>
    public bool TellsBonus;

    /// <summary>Called on a click on an icon; null to explain the thing.</summary>
    public Action<UILobbyItemIcon>? Clicked;

    protected override void Draw(UILobbyItemIcon widget, P_RewardData row)
    {
        widget.SetBtnClick(Clicked);
        int bonus = TellsBonus && row is P_RewardedData it ? UIItemCellListData.BonusOf(it) : 0;
        widget.SetData(row.Type, row.RecordID, row.Stack - bonus);
        widget.SetOrigin(bonus, isFriend: false);
        widget.SetComplete(isComplete);
    }
}
