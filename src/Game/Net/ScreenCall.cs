namespace Vimra.Game;

/// <summary>What the request hub tells the screens, after the account has changed.</summary>
public enum ScreenCall
{
    /// <summary>The lobby has its mails, friends and guild.</summary>
    LobbyEntered,

    /// <summary>Money, fuel and points: the top bar.</summary>
    Goods,

    /// <summary>What is limited each day has been used, or has come back with a new day.</summary>
    Limits,
    Account,
    FlagShip,
    Options,

    /// <summary>Those who make the game try other options out.</summary>
    Tuned,

    /// <summary>The marks of what is new or can be taken.</summary>
    Alarms,
    Thumbnails,
    Items,

    /// <summary>What the stores of the supplies offer.</summary>
    Supplies,

    /// <summary>What is for sale, its limits, the gifts for crystals.</summary>
    Shop,
    Scouts,

    /// <summary>An own ship is new, or has other levels, parts, skills, paint or cards.</summary>
    Ships,
    ShipMissions,

    /// <summary>An own ship has gained a level: it is among <see cref="NetworkManager.raisedShips"/>.</summary>
    ShipLevelUp,

    /// <summary>An account level has been reached; the first call comes before anything of it is credited.</summary>
    LevelUpComing,
    LevelUp,

    /// <summary>Some of them have moved, which can be worth a word.</summary>
    QuestsMoved,
    Quests,
    Boards,
    Attendance,
    GameRecords,
    League,

    /// <summary>Asked for by the league's own screen, which now has what it needs to open.</summary>
    LeagueCalendar,
    Guild,
    GuildMembers,
    Mails,
    Adverts,
    Friends,

    /// <summary>Something has been said.</summary>
    Chat,
    Notices,
    EventNotices,
    SystemMessages,

    /// <summary>A player has found something rare.</summary>
    SystemChat,
    Banners,

    /// <summary>The event list, goods for a while and the like: one has begun or ended.</summary>
    Events,
    MissionEvents,

    /// <summary>How far events are that count what is spent.</summary>
    ResourceEvents,
    LoginTimeEvent,
    HotTime,
    EventStages,

    /// <summary>Packages and packs that a player's progress brings up.</summary>
    Offers,
    PlanetSupport,

    /// <summary>The mail list is out of date.</summary>
    MailsChanged,

    /// <summary>The server offers a larger inventory.</summary>
    InventoryOffer,

    /// <summary>A battle that can't go on: out of it.</summary>
    LeaveBattle,

    /// <summary>The player can't go on, and is about to read why: a battle stands still.</summary>
    SentAway,

    /// <summary>The session ends: the last moment to save, stop and let go.</summary>
    LogOut,
}
