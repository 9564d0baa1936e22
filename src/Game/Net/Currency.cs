namespace Vimra.Game;

/// <summary>
/// All that the game knows of a currency. A new one is a name in <see cref="RewardType"/>, a field of the account, an entry here,
/// and the item that explains it.
/// </summary>
/// <param name="Get">Reads the amount from the account; null if it is stored elsewhere, such as with an event.</param>
/// <param name="Set">Stores the amount in the account; null if it is stored elsewhere.</param>
public sealed record Currency(Func<P_UserData, long>? Get = null, Action<P_UserData, long>? Set = null)
{
    /// <summary>The currency of a reward type; null if the type is none.</summary>
    public static Currency? Of(RewardType type) => all.GetValueOrDefault(type);

    /// <summary>The id of the item that explains the currency to players; 0 for none.</summary>
    public int Item { get; init; }

    /// <summary>The picture of the sign before a price; empty for none.</summary>
    public string Sign { get; init; } = "";

    /// <summary>The picture of the same sign on a square ground; empty for none.</summary>
    public string SquareSign { get; init; } = "";

    /// <summary>The picture in an item's cell; empty for none.</summary>
    public string Picture { get; init; } = "";

    /// <summary>The colour of an amount in the currency's own store: that of its sign.</summary>
    public string Tint { get; init; } = "paper";

    /// <summary>The most that an account can hold; 0 when there is no limit.</summary>
    public long Most => Limit?.Invoke(PLAY_DATA.ins.dataSystem) ?? 0;

    /// <summary>The refusal for a player who would have more than <see cref="Most"/>.</summary>
    public Result? Excess { get; init; }

    /// <summary>The refusal for a player who has too little to pay a price.</summary>
    public Result? Shortage { get; init; }

    /// <summary>
    /// The key of the text for a player who wants to buy more and has the most already. If it is empty, nothing is said.
    /// </summary>
    public string FullForCharge { get; init; } = "";

    /// <summary>
    /// The key of the text for a player who takes a reward and has the most already. If it is empty, nothing is said.
    /// </summary>
    public string FullForReward { get; init; } = "";

    Func<SYSTEM_VALUE_DATA_LIST, long>? Limit { get; init; }

    static readonly Currency cash = new(static it => it.Cash, static (it, total) => it.Cash = total)
    {
        Item = 1,
        Sign = "icon_lumeth",
        SquareSign = "icon_list_lumeth",
        Picture = "Icon_Cash",
        Limit = static it => it.GetMaxCash(),
        Excess = Result.SE_MaxCash,
        Shortage = Result.SE_ShortCash,
        FullForCharge = "SM_CashMaxChargeNot",
        FullForReward = "SM_CashMaxRewardNot",
    };

    static readonly Currency money = new(static it => it.Money, static (it, total) => it.Money = total)
    {
        Item = 2,
        Sign = "icon_gold",
        SquareSign = "icon_list_gold",
        Picture = "Icon_Credit",
        Limit = static it => it.GetMaxMoney(),
        Excess = Result.SE_MaxMoney,
        Shortage = Result.SE_ShortMoney,
        FullForCharge = "SM_CreditMaxChargeNot",
        FullForReward = "SM_CreditMaxRewardNot",
    };

    static readonly Dictionary<RewardType, Currency> all = new()
    {
        [RewardType.Cash] = cash,
        [RewardType.CashPurchase] = cash,
        [RewardType.Money] = money,
        [RewardType.MoneyPurchase] = money,
        [RewardType.PlayToken] = new(static it => it.PlayToken, static (it, total) => it.PlayToken = (int)total)
        {
            Item = 3,
            Sign = "icon_zentrite",
            SquareSign = "icon_list_zentrite",
            Picture = "Icon_PlayToken",
            Limit = static it => it.GetMaxPlayToken(),
            Excess = Result.SE_MaxPlayToken,
            Shortage = Result.SE_ShortPlayToken,
            FullForCharge = "SM_PlayTokenMaxChargeNot",
            FullForReward = "SM_PlayTokenMaxRewardNot",
        },
        [RewardType.SocialPoint] = new(static it => it.SocialPoint, static (it, total) => it.SocialPoint = (int)total)
        {
            Item = 4,
            Sign = "icon_heart_point",
            Tint = "vigil",
            Picture = "Icon_FriendPoint",
            Limit = static it => it.GetMaxFriendPoint(),
            Excess = Result.SE_MaxSocialPoint,
            Shortage = Result.SE_ShortSocialPoint,
            FullForReward = "SM_FriendPointMaxRewardNot",
        },
        [RewardType.GachaPoint] = new(static it => it.GachaPoint, static (it, total) => it.GachaPoint = (int)total)
        {
            Item = 6,
            Sign = "icon_LuckyTicket",
            SquareSign = "icon_LuckyTicket_SS",
            Picture = "icon_TicketLucky",
            Shortage = Result.SE_ShortGachaPoint,
        },
        [RewardType.GuildPoint] = new(static it => it.GuildPoint, static (it, total) => it.GuildPoint = (int)total)
        {
            Item = 7,
            Sign = "icon_guild_point",
            Picture = "Icon_GuildPoint",
            Limit = static it => it.GetMaxGuildPoint(),
            Excess = Result.SE_MaxGuildPoint,
            Shortage = Result.SE_ShortGuildPoint,
            FullForReward = "SM_GuildPointMaxRewardNot",
        },
        [RewardType.ChallengePoint] = new(
            static it => it.ChallengePoint,
            static (it, total) => it.ChallengePoint = (int)total
        )
        {
            Item = 8,
            Sign = "icon_challenge_point",
            Tint = "g5",
            Picture = "Icon_ChallengePoint",
            Limit = static it => it.GetMaxChallengePoint(),
            Excess = Result.SE_MaxChallengePoint,
            Shortage = Result.SE_ShortChallengePoint,
            FullForCharge = "SM_CPointMaxRewardNot",
        },
        [RewardType.BoostPoint] = new(static it => it.BoostPoint, static (it, total) => it.BoostPoint = (int)total)
        {
            Item = 9,
            Sign = "icon_boost_point",
            Tint = "solace",
            Picture = "Icon_BoosterPoint",
            Limit = static it => it.GetMaxBoostPoint(),
            Excess = Result.SE_MaxBoostPoint,
            Shortage = Result.SE_ShortBoostPoint,
        },
        [RewardType.DataPoint] = new(static it => it.DataPoint, static (it, total) => it.DataPoint = (int)total)
        {
            Sign = "icon_dataPoint",
            Tint = "soft",
            Picture = "icon_fragment",
            Limit = static it => it.GetMaxDataTapePoint(),
            Excess = Result.SE_MaxDataPoint,
            Shortage = Result.SE_ShortDataPoint,
            FullForCharge = "SM_DataPointMaxChangeNot",
        },
        [RewardType.PVPPoint] = new(static it => it.PVPPoint, static (it, total) => it.PVPPoint = (int)total)
        {
            Shortage = Result.SE_ShortPVPPoint,
        },
        // Inventory slots are bought and counted like currencies.
        [RewardType.InventorySlot] = new(
            static it => it.InventorySlot,
            static (it, total) => it.InventorySlot = (int)total
        ),
        // These amounts are stored elsewhere: with the running event, a planet or a guild.
        [RewardType.EventTicket] = new()
        {
            Item = 10,
            Sign = "icon_ticket_Eventbattle_S",
            SquareSign = "icon_ticket_Eventbattle_SS",
            Picture = "icon_ticket_Event01",
            Limit = static it => it.GetMaxEventTicket(),
            FullForCharge = "SM_EventTicketMax",
        },
        [RewardType.PlanetSupportTime] = new() { Item = 13, Picture = "item/saved" },
        [RewardType.GuildExp] = new() { Item = 11, Picture = "Icon_GuildEXP" },
        [RewardType.GuildContributionPoint] = new() { Item = 12, Picture = "Icon_GuildCon" },
    };
}
