namespace Vimra.Game;

/// <summary>Items or rewards side by side, such as those of a letter, a quest or a stage.</summary>
public sealed class UIItemRow : PooledWidgets<UILobbyItemIcon, P_RewardData>
{
    public UIItemRow() => widget = "kit/item";

    /// <summary>Whether the rewards have been received.</summary>
    public bool isComplete;

    /// <summary>Whether the part of a reward that a bonus has added stands beside its number, and isn't in it.</summary>
    public bool TellsBonus;

    /// <param name="isComplete">Whether the rewards have been received.</param>
    public void SetItems(IEnumerable<P_RewardData> list, bool isComplete)
    {
        this.isComplete = isComplete;
        SetItems(list);
    }

    protected override void Draw(UILobbyItemIcon widget, P_RewardData row)
    {
        int bonus = TellsBonus && row is P_RewardedData it ? UIItemCellListData.BonusOf(it) : 0;
        widget.SetData(row.Type, row.RecordID, row.Stack - bonus);
        widget.SetOrigin(bonus, isFriend: false);
        widget.SetComplete(isComplete);
    }
}
