namespace Vimra.Game;

/// <summary>The prices for more of something that is limited.</summary>
public sealed class CHARGE_DATA
{
    public int Id;

    /// <summary>The name by which the code finds the charge, unless it has the id.</summary>
    public string ChargeType = "";

    /// <summary>The number of times that the charge can be bought, as a rule each day.</summary>
    public int ChargeLimitCount;

    /// <summary>The amount that one charge gives.</summary>
    public int ChargeReward;

    /// <summary>The currency that pays.</summary>
    public RewardType CoinType;

    /// <summary>The price of the first charge, the second and so on, by numbers from 1.</summary>
    [NoColumn]
    public OrderedDictionary<int, int> CoinValue = [];

    /// <summary>All prices as an array, from the first.</summary>
    [Column("CoinValue")]
    public int[] Prices = [];

    /// <summary>The price of the next charge after a number of others. The last price serves for all that follow.</summary>
    public int PriceAfter(int charged) => Prices.Length == 0 ? 0 : Prices[Math.Clamp(charged, 0, Prices.Length - 1)];

    /// <summary>Numbers the prices, which end at the first empty one.</summary>
    internal void ReadPrices()
    {
        Prices = [.. Prices.TakeWhile(price => price != 0)];
        for (int i = 0; i < Prices.Length; i++)
            CoinValue.Add(i + 1, Prices[i]);
        if (CoinValue.Count == 0 && CoinType != RewardType.None)
            CoinValue.Add(1, 0);
    }
}

/// <summary>All charges.</summary>
public sealed class CHARGE_DATA_LIST : DataClassParent
{
    public const string Money = "Money";
    public const string PlayToken = "PlayToken";
    public const string EventTicket = "EventTicket";
    public const string InventoryExtend = "InventoryExtend";
    public const string Challenge = "Challenge";
    public const string ShipInitialize = "ShipInitialize";
    public const string GuildShopRefresh = "GuildShopRefresh";

    // Charges that guides give instead, once.
    public const string GuideMoney = "TutorialMoney";
    public const string GuidePlayToken = "TutorialPlayToken";

    /// <summary>The charges by name. If several have the same name, the last one counts.</summary>
    public Dictionary<string, CHARGE_DATA> dic = [];
    public OrderedDictionary<int, CHARGE_DATA> m_Indexdic = [];

    protected override void Load()
    {
        m_Indexdic = TableReader.Read("ChargeData", (CHARGE_DATA row) => row.Id);
        dic = [];
        foreach (var charge in m_Indexdic.Values)
        {
            charge.ReadPrices();
            dic[charge.ChargeType] = charge;
        }
    }
}

public partial class PLAY_DATA
{
    [Table(25)]
    public CHARGE_DATA_LIST dataCharge = new();
}
