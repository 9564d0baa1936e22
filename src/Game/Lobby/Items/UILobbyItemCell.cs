using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A stack in the inventory, with its name.</summary>
public sealed class UILobbyItemCell : UIReuseScrollViewCell<P_ItemData>
{
    public UILobbyItemIcon icon;
    public Group groupIcon;
    public Text txtName;

    /// <summary>Set when the list is made.</summary>
    public UILobbyItem? screen;

    public override void ResetData()
    {
        icon.SetData(m_Data, screen!.isDataTapeMode);
        icon.BatchSaleSelected(screen.IsChosen(m_Data));
        // A ship still needs these.
        groupIcon.Alpha = screen.isDataTapeMode && !icon.IsItemGradeMax() ? 0.5f : 1;
        // The picture and the corner tell that it is a tape.
        txtName.Value = icon.ShipOfTape is { } ship
            ? Utility.GetString(ship.StringId, PLAY_DATA.ins.strShip, isName: true)
            : UILobbyItemIcon.NameOf(RewardType.Item, m_Data.RecordID);
        txtName.Color = Color.Named(m_Data.newItem ? "paper" : "soft");
    }

    /// <summary>Tells how many of it have gone.</summary>
    /// <param name="before">How many there were of each stack.</param>
    public void ShowSold(Dictionary<string, int> before)
    {
        if (before.TryGetValue(m_Data.ItemID, out int count) && count > m_Data.Stack)
            icon.ShowSellMinus(count - m_Data.Stack);
    }

    protected override void OnCreated() => icon.SetBtnClick(_ => screen!.OnClickItem(this));
}
