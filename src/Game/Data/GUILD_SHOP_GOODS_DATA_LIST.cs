namespace Vimra.Game;

/// <summary>The goods that the guild's shop may offer at one of its levels.</summary>
public sealed class GUILD_SHOP_GOODS_DATA
{
    /// <summary>The level of the shop, a <see cref="GUILD_SHOP_DATA.GuildShopLV"/>.</summary>
    public int GuildShopId;

    [Numbered(Key = nameof(GUILD_SHOP_GOODS.Reward))]
    public GUILD_SHOP_GOODS[] GuildGoods = [];
}

/// <summary>One of the goods of a level.</summary>
public sealed class GUILD_SHOP_GOODS
{
    /// <summary>A group of rewards.</summary>
    public int Reward;

    /// <summary>The level of contribution that a member needs to buy it.</summary>
    public int Contribute;
}

/// <summary>The goods that the guild's shop may offer.</summary>
public sealed class GUILD_SHOP_GOODS_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, GUILD_SHOP_GOODS_DATA> m_Dic = [];

    /// <summary>The most goods of any level.</summary>
    public int m_MaxCount;

    protected override void Load()
    {
        m_Dic = TableReader.Read("GuildShopGoodsData", (GUILD_SHOP_GOODS_DATA row) => row.GuildShopId);
        m_MaxCount = m_Dic.Values.Select(row => row.GuildGoods.Length).Append(0).Max();
    }
}

public partial class PLAY_DATA
{
    [Table(59)]
    public GUILD_SHOP_GOODS_DATA_LIST dataGuildShopGoods = new();
}
