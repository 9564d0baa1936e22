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
    public static int LuckyBox => Existing(LuckyBoxId);
    public static int Package => Existing(PackageId);
    public static int Crystal => Existing(CrystalId);

    // The ids themselves, for tables and screens that are made before the tabs are read.
    internal const int LuckyBoxId = 1;
    internal const int PackageId = 2;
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
