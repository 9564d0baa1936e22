using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A collection in the grid: its head with the player's progress, and its ships or cards.</summary>
public abstract class UICollectionListItemBase : UIReuseScrollViewCell<UICollectionShipListData>
{
    public ButtonObject m_BtnGroup;
    public Image m_ImgIcon;
    public Text m_TxtName;
    public Text m_TxtCount;

    /// <summary>Shown if there is a reward to collect or something new.</summary>
    public Node m_ObjBubble;

    /// <summary>Called with the row id of the pressed ship or card, or with 0 for the head.</summary>
    public Action<UICollectionGroupData, int>? m_OnClickItem;

    public override void ResetData()
    {
        var group = m_Data.m_CardGroupData;
        m_ImgIcon.Sprite = UIModelThumbs.Current?.GetCollectionIcon(group);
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
        cards.Chosen = m_Data.Chosen;
        cards.SetItems(m_Data.m_ShowCardIndex);
    }
}

/// <summary>A row of large ship cards.</summary>
public sealed class UIShipCards : PooledWidgets<UILobbyShipCard, UIShipCardData>
{
    /// <summary>Called with the id of the ship's row.</summary>
    public Action<int>? Clicked;

    public UIShipCards() => widget = "ships/card";

    protected override void Draw(UILobbyShipCard widget, UIShipCardData row)
    {
        widget.SetDataScroll(row);
        widget.fncBtnClick = (ship, _) => Clicked?.Invoke(ship);
    }
}

/// <summary>A row of boost cards. Those that the player has never had are grey.</summary>
public sealed class UIBoostCards : PooledWidgets<UILobbyBoostCard, int>
{
    /// <summary>Called with the id of the card's row.</summary>
    public Action<int>? Clicked;

    /// <summary>The row id of the highlighted card.</summary>
    public int Chosen;

    public UIBoostCards() => widget = "kit/boost-card";

    protected override void Draw(UILobbyBoostCard widget, int row)
    {
        widget.IS_GRAY = widget.IS_NEW = true;
        widget.IS_EQUIP = widget.IS_SHOP_BTN = widget.IS_UPGRADE = false;
        widget.SetDataRecordID(row, isSelect: row == Chosen);
        widget.btn.fncOnClick = _ => Clicked?.Invoke(row);
    }
}
