namespace Vimra.Game;

/// <summary>A level of the guild's shop.</summary>
public sealed class GUILD_SHOP_DATA
{
    public int Id;

    /// <summary>The level of the shop, from 1.</summary>
    public int GuildShopLV;

    [Column("SideType")]
    public SideType sideType;

    /// <summary>The guild level that this level of the shop takes.</summary>
    [Column("GuildLV")]
    public int GuildLv;

    /// <summary>The guild money that this level of the shop takes.</summary>
    public int Cost;

    /// <summary>The number of goods on offer.</summary>
    public int Slot;
}

/// <summary>The levels of the guild's shop on both sides.</summary>
public sealed class GUILD_SHOP_DATA_LIST : DataClassParent
{
    public OrderedDictionary<SideType, OrderedDictionary<int, GUILD_SHOP_DATA>> m_SideTypeDic = [];
    public GUILD_SHOP_DATA? m_MaxLevelData;

    protected override void Load()
    {
        var rows = TableReader.Read("GuildShopData", (GUILD_SHOP_DATA row) => (row.sideType, row.GuildShopLV)).Values;
        m_MaxLevelData = rows.MaxBy(row => row.GuildShopLV);
        m_SideTypeDic = [];
        foreach (var row in rows)
            m_SideTypeDic.GetOrAdd(row.sideType).Add(row.GuildShopLV, row);
    }
}

public partial class PLAY_DATA
{
    [Table(58)]
    public GUILD_SHOP_DATA_LIST dataGuildShop = new();
}
