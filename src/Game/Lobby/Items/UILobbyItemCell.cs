using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A stack of items in the inventory.</summary>
public sealed class UILobbyItemCell : UIReuseScrollViewCell<P_ItemData>
{
    public UILobbyItemIcon icon;
    public Group groupIcon;
    public Text txtName;

    public UILobbyItem? screen;

    public override void ResetData()
    {
        icon.SetData(m_Data, screen!.isDataTapeMode);
        icon.BatchSaleSelected(screen.IsChosen(m_Data));
        // Tapes that a ship still needs can't be exchanged, so they are pale.
        groupIcon.Alpha = screen.isDataTapeMode && !icon.IsItemGradeMax() ? 0.5f : 1;
        txtName.Value = icon.NameBeside;
        txtName.Color = Color.Named(m_Data.newItem ? "paper" : "soft");
    }

    /// <summary>Shows how many items are gone from the stack.</summary>
    /// <param name="before">The number of items in each stack before.</param>
    public void ShowSold(Dictionary<string, int> before)
    {
        if (before.TryGetValue(m_Data.ItemID, out int count) && count > m_Data.Stack)
            icon.ShowSellMinus(count - m_Data.Stack);
    }

    protected override void OnCreated() => icon.SetBtnClick(_ => screen!.OnClickItem(this));
}
