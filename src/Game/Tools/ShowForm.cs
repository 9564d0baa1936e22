using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows widgets at work together: ships are listed, looked for and sorted, and leave the list after a question.
/// </summary>
public sealed class ShowForm : Component
{
    public InputFocus search;
    public UIDropDown order;
    public UIReuseGrid grid;
    public UIPopup popup;

    public void Refresh()
    {
        var found = ships.Where(it => it.ShipName.Contains(search.Value, StringComparison.OrdinalIgnoreCase));
        grid.ChangeItem(orders[order.curSel] == ByName ? found.OrderBy(static it => it.ShipName) : found);
    }

    public void Ask(SHIP_DATA ship) =>
        popup.ShowSelect(
            $"Take {ship.ShipName} off the list?",
            () =>
            {
                ships.Remove(ship);
                Refresh();
            }
        );

    protected override void OnStarted()
    {
        ships = [.. PLAY_DATA.ins.dataShip.dicGroup.Values];
        grid.Made = it => ((ShowFormRow)it).Chosen = Ask;
        order.AddBtn(orders);
        order.Change.Add(_ => Refresh());
        Refresh();
    }

    // Texts that other screens have for the same choices.
    const string AsTheyCame = "SM_Mail_New";
    const string ByName = "SM_Friend_Nickname";

    static readonly string[] orders = [AsTheyCame, ByName];

    List<SHIP_DATA> ships = [];
}

public sealed class ShowFormRow : UIReuseScrollViewCell<SHIP_DATA>
{
    public Text txtName;
    public Action<SHIP_DATA>? Chosen;

    public override void ResetData() => txtName.Value = m_Data.ShipName;

    public void OnClick() => Chosen?.Invoke(m_Data);
}
