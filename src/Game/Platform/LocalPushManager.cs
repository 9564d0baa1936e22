using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Reminds players who have left the game when something is ready, such as fuel, errands or supplies, if their options ask for
/// it. When they return, all reminders are removed.
/// </summary>
public sealed class LocalPushManager : Component
{
    /// <summary>Stored on the device: 1 for players who want news.</summary>
    public const string PushAdKey = "PUSH_AD";

    /// <summary>Stored on the device: 1 for players who want reminders at night.</summary>
    public const string PushNightKey = "PUSH_NIGHT";

    /// <summary>Adds a reminder. Tests replace it.</summary>
    public Action<Reminder> Send = Reminders.Add;

    /// <summary>Removes all reminders. Tests replace it.</summary>
    public Action Cancel = Reminders.Clear;

    /// <summary>The time on the device, which decides what is night.</summary>
    public Func<DateTime> Clock = static () => Time.Local;

    /// <summary>Sets the reminders for everything under way.</summary>
    public void SetNotification()
    {
        // If the game is closed while it is minimised, the reminders are set already.
        if (!m_IsClear || isSet || NetworkManager.ins == null)
            return;
        if (Hub.ExtraData.UserOption is not { } wanted)
            return;
        isSet = true;
        (bool IsOn, Action Set)[] kinds =
        [
            (wanted.isPushScoutComplete, SetNotificationScout),
            (wanted.isPushZentriteFull, SetNotificationZentrite),
            (wanted.isPushSuppliesUpdate, SetNotificationSupplies),
            (wanted.isPushGuildResourceFull, SetNotificationGuildShare),
            (wanted.isPushChallengeSeason, SetNotificationChallenge),
            (wanted.isPushPlanetSupportMax, SetNotificationPlanetSupportMax),
            (wanted.isPushPlanetSupportReset, SetNotificationPlanetSupportReset),
            (wanted.isPushPlanetSupportNew, SetNotificationPlanetSupportNew),
        ];
        foreach (var (isOn, set) in kinds)
            if (isOn)
                set();
    }

    /// <summary>Removes all reminders.</summary>
    /// <param name="IsClear">False if the player has just entered the lobby. From then on, there is something to remind
    /// of.</param>
    public void ClearNotification(bool IsClear)
    {
        if (!m_IsClear || IsClear)
        {
            Cancel();
            isSet = false;
        }
        m_IsClear |= !IsClear;
    }

    /// <summary>Whether a reminder after this time would come at night and the player doesn't want that.</summary>
    public bool IsPushNightCheck(TimeSpan notiTime) =>
        Preferences.GetInt(PushNightKey) == 0 && (Clock() + notiTime).Hour is >= NightBegin or < NightEnd;

    protected override void OnCreated()
    {
        App.Paused += SetNotification;
        App.Quitting += SetNotification;
        App.Resumed += Return;
        NetworkManager.Screens.Subscribe(ScreenEvent.LobbyEntered, this, () => ClearNotification(false));
        NetworkManager.Screens.Subscribe(ScreenEvent.LogOut, this, LogOut);
    }

    protected override void OnDestroyed()
    {
        App.Paused -= SetNotification;
        App.Quitting -= SetNotification;
        App.Resumed -= Return;
    }

    // Hours of the day.
    const int NightBegin = 21;
    const int NightEnd = 8;

    // Whether the player has entered the lobby since the last login.
    bool m_IsClear;

    // Whether the reminders have been set since the player has left the game.
    bool isSet;

    static PLAY_DATA Data => PLAY_DATA.ins;
    static NetworkManager Hub => NetworkManager.ins;
    static P_UserData Account => Hub.userData;
    static DateTime Now => Hub.GetCurrentTime();

    void Return() => ClearNotification(true);

    void LogOut()
    {
        ClearNotification(true);
        m_IsClear = false;
    }

    void Remind(TimeSpan after, string key, params ReadOnlySpan<object?> names)
    {
        if (after > TimeSpan.Zero && !IsPushNightCheck(after))
            Send(new Reminder(after, Text.Strings(key + "_Title"), Utility.Fill(Text.Strings(key), names)));
    }

    void SetNotificationScout()
    {
        if (!Data.ContentsOpen(UNLOCK_CONTENTS.Scout))
            return;
        foreach (var (id, scout) in Account.ScoutGroupData.ScoutList)
            if (Data.dataScout.dic.TryGetValue(Utility.ToId(id), out var row))
                Remind(
                    scout.EndDate - Now,
                    "SM_Push_Scout_Complete",
                    Account.Name,
                    Data.strScout.dic.GetValueOrDefault(row.stringID)?.name
                );
    }

    /// <summary>Worked out from the server's last answer, so fuel that has come back since then is included.</summary>
    void SetNotificationZentrite()
    {
        int missing = (Data.lvAccount.dic.GetValueOrDefault(Account.Level)?.PlayToken_Max ?? 0) - Account.PlayToken;
        double period = Data.dataSystem.GetValue("PlayTokenRecoveryTime", 0);
        if (missing > 0 && period > 0)
            Remind(
                Account.NextPlayTokenTime - Now + TimeSpan.FromMilliseconds(period * (missing - 1)),
                "SM_Push_Zentrite_Full"
            );
    }

    void SetNotificationSupplies()
    {
        var tab = Data.dataSuppliseTab.dic.Values.FirstOrDefault(static it => it.SellType == RewardType.Money);
        if (
            tab is not null
            && Data.ContentsOpen(UNLOCK_CONTENTS.Supply)
            && Hub.SupplliesGroupList.TryGetValue($"{tab.TabId}", out var group)
        )
            Remind(group.NextResetTime - Now, "SM_Push_Supplies_Update");
    }

    /// <summary>Reminds when a ship lent to the guild, which earns credits by the minute, reaches its limit.</summary>
    void SetNotificationGuildShare()
    {
        if (GuildShareCredit.Now is { } earned)
            Remind(earned.UntilFull, "SM_Push_Guild_Resource_Full");
    }

    void SetNotificationChallenge()
    {
        if (Data.ContentsOpen(UNLOCK_CONTENTS.Challenge))
            Remind(Hub.ChallengeSystemData.NextSeasonBeginDate - Now, "SM_Push_Challenge_Season", Account.Name);
    }

    void SetNotificationPlanetSupportReset()
    {
        if (Season is { } season)
            Remind(season.SeasonEndDate - Now, "SM_Push_PlanetSupport_Initialize");
    }

    /// <summary>
    /// Reminds when the ships on a planet can carry no more. Worked out from the server's last answer, so what they have found
    /// since then is included.
    /// </summary>
    void SetNotificationPlanetSupportMax()
    {
        foreach (var (planet, row) in Planets)
            if (planet.MiningStack < row.MaxStack)
                Remind(
                    planet.MiningBeginDate
                        + (planet.MiningEndDate - planet.MiningBeginDate) * (row.MaxStack - planet.MiningStack)
                        - Now,
                    "SM_Push_PlanetSupport_RewardMax",
                    NameOf(row)
                );
    }

    void SetNotificationPlanetSupportNew()
    {
        foreach (var (planet, row) in Planets)
        {
            var due = planet
                .MissionList.Where(it => !it.Started && it.StartTime > Now)
                .Select(static it => it.StartTime)
                .DefaultIfEmpty()
                .Max();
            Remind(due - Now, "SM_Push_PlanetSupport_NewMission", NameOf(row));
        }
    }

    /// <summary>The current season of the planets; null if there is none.</summary>
    static P_PlanetSupportSystemData? Season =>
        Data.ContentsOpen(UNLOCK_CONTENTS.PlanetSupport)
        && Data.m_PlanetSupportSystemData is { } season
        && season.SeasonBeginDate <= Now
        && Now < season.SeasonEndDate
            ? season
            : null;

    static IEnumerable<(P_PlanetSupportData.PlanetData Planet, PLANET_SUPPORT_DATA Row)> Planets =>
        from it in Season is null ? [] : Account.PlanetSupportData.PlanetList
        let row = Data.dataPlanetSupport.dic.GetValueOrDefault(Utility.ToId(it.Key))
        where row is not null
        select (it.Value, row);

    static string? NameOf(PLANET_SUPPORT_DATA row) => Data.strPlanetSupport.dic.GetValueOrDefault(row.StringId)?.name;
}
