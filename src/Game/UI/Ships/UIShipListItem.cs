namespace Vimra.Game;

/// <summary>A ship in the strip and in the grid of ships. Lists that need more marks have cells that derive from it.</summary>
public class UIShipListItem : UIReuseScrollViewCell<UIShipCardData>
{
    public ButtonObject btn;
    public UILobbyShipCard ship;

    /// <summary>Called on a click on the ship, or on the button that builds it.</summary>
    public Action<UIShipListItem>? fncBtnClick;

    public override void ResetData()
    {
        ship.SetDataScroll(m_Data);
        Raise(m_Data.IsSelect);
    }

    protected override void OnCreated()
    {
        btn.btn.Click.Add(ClickItem);
        ship.fncGetClick = _ => ClickItem();
    }

    void ClickItem() => fncBtnClick?.Invoke(this);
}
