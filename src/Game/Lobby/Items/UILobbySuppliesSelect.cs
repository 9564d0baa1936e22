using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The list of the supplies' stores, with the player's amount of each store's currency.</summary>
public sealed class UILobbySuppliesSelect : UILobbyPopupBase
{
    public UIReuseGrid grid;

    public static List<SUPPLIES_TAB_DATA> suppliesTabDataList => [.. PLAY_DATA.ins.dataSuppliseTab.dic.Values];

    public override MenuSign Sign => new() { HasNews = suppliesTabDataList.Exists(UILobbySupplies.HasPresent) };

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UISuppliesStore)it).screen = this;
        NetworkManager.Screens.Subscribe(ScreenEvent.Supplies, this, grid.VisibleCellAllUpdate);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.SupplyMove] = new() { Open = _ => Show() };
    }

    public override void Show()
    {
        base.Show();
        // Each store tells the money that it takes.
        LobbyManager.ins.uiTop.HideTop();
        grid.ChangeItem(suppliesTabDataList);
        grid.PlayIntro();
    }

    public void ClickButton(UISuppliesStore store)
    {
        var next = LobbyManager.ins.Find<UILobbySupplies>();
        LobbyManager.ins.uiTop.GoOn(() => next!.ShowIndex(store.Index));
    }
}

/// <summary>A store in the list.</summary>
public sealed class UISuppliesStore : UIReuseScrollViewCell<SUPPLIES_TAB_DATA>
{
    public Image m_Img;
    public Text txtName;
    public Image imgPointIcon;
    public Text txtPoint;

    /// <summary>Shown if the store has a free present.</summary>
    public Node objPresent;

    public UILobbySuppliesSelect? screen;

    public override void ResetData()
    {
        m_Img.SpriteName = m_Data.Image;
        txtName.Value = Utility.GetString(m_Data.StringId, PLAY_DATA.ins.strSupplies, isName: true);
        imgPointIcon.Sprite = UIModelThumbs.Current?.GetGoodsSprite(m_Data.SellType);
        ShowBalance(txtPoint, m_Data.SellType);
        objPresent.SetActive(UILobbySupplies.HasPresent(m_Data));
    }

    public void OnClick() => screen!.ClickButton(this);

    /// <summary>Writes how much the player has of a store's currency, in the colour of the currency.</summary>
    public static void ShowBalance(Text txt, RewardType type)
    {
        txt.Value = $"{PriceTag.BalanceOf(type):#,0}";
        txt.Color = Color.Named(Currency.Of(type)?.Tint ?? "paper");
    }
}
