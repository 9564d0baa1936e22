using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Reminds players who have left the game of what has become ready: fuel, scouts, supplies and the like, as far as their options ask
/// for it. Once they are back, nothing is left of it.
/// </summary>
public sealed class LocalPushManager : Component
{
    /// <summary>Kept on the device: 1 for players who want to hear of news.</summary>
    public const string PushAdKey = "PUSH_AD";

    /// <summary>The same for reminders at night.</summary>
    public const string PushNightKey = "PUSH_NIGHT";

    /// <summary>Where reminders go. Tests put their own here.</summary>
    public Action<Reminder> Send = Reminders.Add;
    public Action Cancel = Reminders.Clear;

    /// <summary>The player's own clock, which tells what is night.</summary>
    public Func<DateTime> Clock = static () => Time.Local;

    /// <summary>Sets a reminder for all that is under way.</summary>
    public void SetNotification()
    {
        // Whoever closes a minimised game has left it already.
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

    /// <summary>Takes all reminders back.</summary>
    /// <param name="IsClear">False when the player has entered the lobby: from then on there is something to remind of.</param>
    public void ClearNotification(bool IsClear)
    {
        if (!m_IsClear || IsClear)
        {
            Cancel();
            isSet = false;
        }
        m_IsClear |= !IsClear;
    }

    /// <summary>Whether the player wants to be left alone at that time.</summary>
    public bool IsPushNightCheck(TimeSpan notiTime) =>
        Preferences.GetInt(PushNightKey) == 0 && (Clock() + notiTime).Hour is > 20 or < 8;

    protected override void OnCreated()
    {
        App.Paused += SetNotification;
        App.Quitting += SetNotification;
        App.Resumed += Return;
        NetworkManager.Screens.Join(ScreenCall.LobbyEntered, this, () => ClearNotification(false));
        NetworkManager.Screens.Join(ScreenCall.LogOut, this, LogOut);
    }

    protected override void OnDestroyed()
    {
        App.Paused -= SetNotification;
        App.Quitting -= SetNotification;
        App.Resumed -= Return;
    }

    // The player is in the game.
    bool m_IsClear;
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

    /// <summary>Reckoned from the server's last word: what has come since then is part of the way.</summary>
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

    /// <summary>A ship lent to the guild earns credits by the minute, up to a limit.</summary>
    void SetNotificationGuildShare()
    {
        if (GuildShareCredit.Now is { IsFull: false, Rate: > 0 } earned)
            Remind(
                TimeSpan.FromMinutes(Math.Ceiling((earned.Max - earned.Count) / earned.Rate))
                    - TimeSpan.FromSeconds((Now - Data.pGuildData!.ShareShip!.ShareTime).Seconds),
                "SM_Push_Guild_Resource_Full"
            );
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

    /// <summary>The ships on a planet can carry no more. What they have found since the server's last word is part of the way.</summary>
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

    /// <summary>The season of the planets, if it is under way.</summary>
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
