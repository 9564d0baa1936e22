namespace Vimra.Game;

/// <summary>The kinds of rewards and prices.</summary>
public enum RewardType
{
    None,

    /// <summary>Crystals.</summary>
    Cash,

    /// <summary>Credits.</summary>
    Money,

    /// <summary>Case points.</summary>
    GachaPoint,
    ChallengePoint,
    PVPPoint,
    SocialPoint,
    DataPoint,
    BoostPoint,

    /// <summary>Fuel.</summary>
    PlayToken,

    /// <summary>Experience of the account.</summary>
    Exp,

    /// <summary>A portrait.</summary>
    Thumbnail,
    Ship,
    ShipExp,
    Item,
    InventorySlot,
    BoostCard,

    /// <summary>One reward, drawn from a group.</summary>
    RewardData,

    /// <summary>All that a package holds.</summary>
    RewardPackData,

    /// <summary>The offer of a special errand.</summary>
    SpecialScout,

    /// <summary>A subscription, which brings a mail each day.</summary>
    Subscribe,
    ChargeData,

    /// <summary>Real money.</summary>
    USCash,
    ShipSkill,
    Stage,
    CashPurchase,
    MoneyPurchase,
    Score,
    GuildPoint,

    /// <summary>A pack with a reward for each of some account levels.</summary>
    LevelPackData,
    EventTicket,

    /// <summary>A membership, with a gift each day and more rewards for quests.</summary>
    MemberShip,

    /// <summary>Seconds by which a planet's next gifts come earlier.</summary>
    PlanetSupportTime,
    GuildExp,
    GuildContributionPoint,
    Max,
}
