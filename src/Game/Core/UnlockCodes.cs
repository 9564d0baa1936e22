namespace Vimra.Game;

/// <summary>Contents that are closed until the player has come far enough.</summary>
public enum UNLOCK_CONTENTS
{
    None,
    Hanger,
    Campaign,
    Epic,
    Challenge,
    Shop,
    Supply,
    Inventory,
    Scout,
    Collection,
    Mail,
    Friend,
    Ranking,
    Quest,

    /// <summary>Only announces a chapter or a story.</summary>
    StageGroupOpen,
    APReward,
    Guild,

    /// <summary>The main menu, as a screen on which popups of the shop can open.</summary>
    Lobby,

    /// <summary>Resets of ships to level 1.</summary>
    ShipInitialize,
    BoostCardSlot,

    /// <summary>The daily battles and the battles on record.</summary>
    WarRoom,

    /// <summary>Not read by the game.</summary>
    DailySequelLight,

    /// <summary>Not read by the game.</summary>
    DailySequelDark,

    /// <summary>New grades of ships.</summary>
    Hanger_Grade,

    /// <summary>Letters with a gift for looking at an advertisement.</summary>
    Mail_AD,
    DailyLight,
    DailyDark,
    BattleRecordLight,
    BattleRecordDark,

    /// <summary>The second squad of a flight.</summary>
    SquadSlot2,

    /// <summary>The third squad of a flight.</summary>
    SquadSlot3,
    EventStage,

    /// <summary>Wingmen.</summary>
    WingSlot,
    PlanetSupport,

    /// <summary>Events that reward what players spend.</summary>
    ZentriteEvent,
    Max,
}

/// <summary>
/// The conditions that open a content. Each has a value;
/// <see cref="PLAY_DATA.IsContentOpen(UNLOCK_CONTENS_CODE, int, P_UserBase?)"/> checks them.
/// </summary>
public enum UNLOCK_CONTENS_CODE
{
    /// <summary>Always met.</summary>
    None,

    /// <summary>Never met.</summary>
    NoCheck,

    /// <summary>The account has at least this level.</summary>
    AccountLv,

    /// <summary>The stage can be flown.</summary>
    StageOpen,

    /// <summary>The stage is cleared.</summary>
    StageClear,

    /// <summary>Always met.</summary>
    EpicStageOpen,

    /// <summary>Never met, but popups of the shop with it come at certain times.</summary>
    TimeLogin,

    /// <summary>The guide has been seen.</summary>
    Tutorial,

    /// <summary>Ships can carry boost cards. The value makes no difference.</summary>
    BoostOpen,

    /// <summary>The account has so many ships of a side and an era.</summary>
    EraShipGet,

    /// <summary>The licence has been earned.</summary>
    LicenseOpen,

    /// <summary>The flight on the way to a licence is cleared.</summary>
    LicenseStageClear,

    /// <summary>Never met.</summary>
    ScoutFriendUse,

    /// <summary>Something has been bought for real money. The value makes no difference.</summary>
    FirstCash,

    /// <summary>The account has a ship of the group.</summary>
    ShipGet,
    Max,
}
