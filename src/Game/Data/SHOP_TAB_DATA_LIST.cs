namespace Vimra.Game;

/// <summary>A tab of the shop.</summary>
public sealed class SHOP_TAB_DATA
{
    public int TabId;
    public int StringId;
}

/// <summary>The ids of the shop's three kinds of tabs; 0 while the shop has none of that kind.</summary>
public static class ShopTabType
{
    public static int LuckyBox { get; internal set; }
    public static int Package { get; internal set; }
    public static int Crystal { get; internal set; }
}

/// <summary>The tabs of the shop in their order.</summary>
public sealed class SHOP_TAB_DATA_LIST : DataClassParent
{
    public List<SHOP_TAB_DATA> list = [];

    protected override void Load()
    {
        list = TableReader.Read<SHOP_TAB_DATA>("ShopTabData");
        ShopTabType.LuckyBox = Existing(1);
        ShopTabType.Package = Existing(2);
        ShopTabType.Crystal = Existing(3);
    }

    int Existing(int id) => list.Any(tab => tab.TabId == id) ? id : 0;
}

public partial class PLAY_DATA
{
    [Table(18)]
    public SHOP_TAB_DATA_LIST dataShopTab = new();
}
