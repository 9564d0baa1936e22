namespace Vimra.Game;

/// <summary>The messages of <see cref="NetworkManager"/> to the screens, after the account has changed.</summary>
public enum ScreenEvent
{
    /// <summary>The lobby has its mails, friends and guild.</summary>
    LobbyEntered,

    /// <summary>Money, fuel and points: the top bar.</summary>
    Goods,

    /// <summary>Daily limits have changed, by use or by a new day.</summary>
    Limits,

    /// <summary>A day has begun, and its limits have come.</summary>
    NewDay,
    Account,
    FlagShip,

    /// <summary>Developers have changed options, to try them out.</summary>
    Tuned,

    /// <summary>The marks of what is new or can be taken.</summary>
    Alarms,
    Thumbnails,
    Items,

    /// <summary>The goods of the supplies have changed.</summary>
    Supplies,

    /// <summary>The goods of the shop have changed, their limits, or the gifts for crystals.</summary>
    Shop,
    Scouts,

    /// <summary>An own ship is new, or has other levels, parts, skills, paint or cards.</summary>
    Ships,
    ShipMissions,

    /// <summary>An own ship has gained a level: it is among <see cref="NetworkManager.raisedShips"/>.</summary>
    ShipLevelUp,

    /// <summary>An own ship has risen to another grade: <see cref="NetworkManager.upgradedShip"/>.</summary>
    ShipGradeUp,

    /// <summary>The next rewards bring a new account level. None of them is credited yet.</summary>
    LevelUpComing,

    /// <summary>A new account level has been reached, and its rewards are credited.</summary>
    LevelUp,

    /// <summary>The counts of some quests have changed, which toasts may announce.</summary>
    QuestsMoved,
    Quests,
    Boards,
    Attendance,
    GameRecords,
    League,

    /// <summary>The calendar of the league has come, so that its screen can open.</summary>
    LeagueCalendar,
    Guild,
    GuildMembers,
    Mails,
    Adverts,
    Friends,

    /// <summary>The chat has new lines.</summary>
    Chat,
    Notices,
    EventNotices,
    SystemMessages,

    /// <summary>A player has found something rare.</summary>
    SystemChat,
    Banners,

    /// <summary>An event has begun or ended, such as an entry of the event list or a sale.</summary>
    Events,
    MissionEvents,

    /// <summary>The progress of events that reward spending has changed.</summary>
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

    /// <summary>The battle can't go on, and is left.</summary>
    LeaveBattle,

    /// <summary>The player can't go on playing, and is about to read why. A battle stands still.</summary>
    SentAway,

    /// <summary>The session ends: the last moment to save, stop and let go.</summary>
    LogOut,
}
