namespace Vimra.Game;

/// <summary>A tab of the shop.</summary>
public sealed class SHOP_TAB_DATA
{
    public int TabId;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strShopTab"/>.</summary>
    public int StringId;
}

/// <summary>The ids of the shop's three kinds of tabs; 0 while the shop has none of that kind.</summary>
public static class ShopTabType
{
    public static int LuckyBox => Existing(1);
    public static int Package => Existing(2);
    public static int Crystal => Existing(CrystalId);

    /// <summary>The id of the tab with crystals, for tables that are read before the tabs.</summary>
    internal const int CrystalId = 3;

    static int Existing(int id) => PLAY_DATA.ins.dataShopTab.list.Exists(tab => tab.TabId == id) ? id : 0;
}

/// <summary>The tabs of the shop in their order.</summary>
public sealed class SHOP_TAB_DATA_LIST : DataClassParent
{
    public List<SHOP_TAB_DATA> list = [];

    protected override void Load() => list = TableReader.Read<SHOP_TAB_DATA>("ShopTabData");
}

public partial class PLAY_DATA
{
    [Table(18)]
    public SHOP_TAB_DATA_LIST dataShopTab = new();
}
