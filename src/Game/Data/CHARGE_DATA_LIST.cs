namespace Vimra.Game;

/// <summary>Buying more of something that is limited.</summary>
public sealed class CHARGE_DATA
{
    public int Id;

    /// <summary>Its name, for those that aren't asked for by id.</summary>
    public string ChargeType = "";

    /// <summary>How often it can be bought, as a rule a day.</summary>
    public int ChargeLimitCount;

    /// <summary>What one charge gives.</summary>
    public int ChargeReward;
    public RewardType CoinType;

    /// <summary>The price of the first charge, the second and so on, by numbers from 1.</summary>
    [NoColumn]
    public OrderedDictionary<int, int> CoinValue = [];

    [Column("CoinValue")]
    public int[] Prices = [];

    /// <summary>The price of the next charge after so many. The last price serves for all that follow.</summary>
    public int PriceAfter(int charged) => Prices.Length == 0 ? 0 : Prices[Math.Clamp(charged, 0, Prices.Length - 1)];

    /// <summary>Prices end at the first empty one.</summary>
    internal void ReadPrices()
    {
        Prices = [.. Prices.TakeWhile(price => price != 0)];
        for (int i = 0; i < Prices.Length; i++)
            CoinValue.Add(i + 1, Prices[i]);
        if (CoinValue.Count == 0 && CoinType != RewardType.None)
            CoinValue.Add(1, 0);
    }
}

/// <summary>What can be charged.</summary>
public sealed class CHARGE_DATA_LIST : DataClassParent
{
    public const string Money = "Money";
    public const string PlayToken = "PlayToken";
    public const string EventTicket = "EventTicket";
    public const string InventoryExtend = "InventoryExtend";
    public const string Challenge = "Challenge";

    // What guides give instead, once.
    public const string LessonMoney = "TutorialMoney";
    public const string LessonPlayToken = "TutorialPlayToken";

    /// <summary>By name; the last of a name counts.</summary>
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
