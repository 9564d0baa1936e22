using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A collection in the grid: its head, with how far the player has come, and what belongs to it.</summary>
public abstract class UICollectionListItemBase : UIReuseScrollViewCell<UICollectionShipListData>
{
    public ButtonObject m_BtnGroup;
    public Text m_TxtName;
    public Text m_TxtCount;

    /// <summary>A step can be taken, or something is new.</summary>
    public Node m_ObjBubble;

    /// <summary>A press on a ship or card, by the id of its row; 0 for the head.</summary>
    public Action<UICollectionGroupData, int>? m_OnClickItem;

    public override void ResetData()
    {
        var group = m_Data.m_CardGroupData;
        m_TxtName.Value = group.Name;
        m_TxtCount.Value = $"{group.m_GetCount}/{m_Data.m_Count}";
        m_TxtCount.Color = group.IsGetReward ? Color.Accent : Color.Named("soft");
        m_ObjBubble.SetActive(group.IsAlarm);
        ShowCards();
    }

    protected abstract void ShowCards();

    protected override void OnCreated() => m_BtnGroup.btn.Click.Add(() => Click(0));

    protected void Click(int id) => m_OnClickItem?.Invoke(m_Data.m_CardGroupData, id);
}

/// <summary>A collection of ships.</summary>
public sealed class UICollectionShipListItem : UICollectionListItemBase
{
    public UIShipCards cards;

    protected override void ShowCards()
    {
        cards.Clicked ??= Click;
        cards.SetItems(m_Data.m_ShipCardDatas);
    }
}

/// <summary>A collection of boost cards.</summary>
public sealed class UICollectionBoostListItem : UICollectionListItemBase
{
    public UIBoostCards cards;

    protected override void ShowCards()
    {
        cards.Clicked ??= Click;
        cards.SetItems(m_Data.m_ShowCardIndex);
    }
}

/// <summary>Large cards of ships side by side.</summary>
public sealed class UIShipCards : SharedWidgets<UILobbyShipCard, UIShipCardData>
{
    /// <summary>Gets the id of the ship's row.</summary>
    public Action<int>? Clicked;

    public UIShipCards() => widget = "ships/card";

    protected override void Draw(UILobbyShipCard widget, UIShipCardData row)
    {
        widget.SetDataScroll(row);
        widget.fncBtnClick = (ship, _) => Clicked?.Invoke(ship);
        widget.fncGetClick = Clicked;
    }
}

/// <summary>Boost cards side by side, grey while the player has never had them.</summary>
public sealed class UIBoostCards : SharedWidgets<UILobbyBoostCard, int>
{
    /// <summary>Gets the id of the card's row.</summary>
    public Action<int>? Clicked;

    public UIBoostCards() => widget = "kit/boost-card";

    protected override void Draw(UILobbyBoostCard widget, int row)
    {
        (widget.IS_GRAY, widget.IS_NEW, widget.IS_EQUIP, widget.IS_SHOP_BTN, widget.IS_UPGRADE) = (
            true,
            true,
            false,
            false,
            false
        );
        widget.SetDataRecordID(row);
        widget.btn.fncOnClick = _ => Clicked?.Invoke(row);
    }
}
