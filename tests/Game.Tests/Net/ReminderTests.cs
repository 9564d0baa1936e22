/*
 * Checks which reminders are handed to the system when the player leaves, and after how many
 * minutes each is due. Sending, cancelling and the clock are replaced by delegates, so the
 * reminders land in a list and the time stands still at noon. A test sets up the account and calls
 * Leave, which plays one round of returning, entering the lobby and leaving, then gives back the
 * delays. The constructor switches on every option used here and makes the tank full, so a test
 * sees only what it sets up itself.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Reminders of the system for the time when the game is closed. Now it is noon.</summary>
public sealed class ReminderTests : NetTest
{
    readonly List<Reminder> sent = [];
    readonly LocalPushManager push;
    /// <summary>
    /// Noon in UTC, from which the hours of the night are counted in the tests below.
    /// </summary>
    readonly DateTime now = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc);
    int cleared;

    public ReminderTests()
    {
        Tables["AccountLevelData"] = "Level,PlayToken_Max\n5,12";
        // The recovery time is in milliseconds, 600000 being the ten minutes for a unit of fuel.
        // The guild values give the income and the limit of a lent ship.
        Tables["SystemValueData"] = """
            Id,Code,Value
            1,PlayTokenRecoveryTime,600000
            2,Guild_ShareAP,5
            3,Guild_ShareCredit,1
            4,Guild_ShareCreditMaxTime,480
            """;
        Tables["ScoutData"] = """
            Id,stringID
            1001,1
            1002,1
            1003,1
            """;
        Tables["PlanetSupportData"] = """
            Id,MaxStack,Model,StringId
            1,3,a,1
            2,3,b,1
            3,3,c,1
            4,3,d,1
            """;
        PLAY_DATA.ins.LoadTables();
        push = PLAY_DATA.ins.Node.Add<LocalPushManager>();
        // From here on nothing reaches the system, and delays are measured from the fixed noon.
        push.Send = sent.Add;
        push.Cancel = () => cleared++;
        push.Clock = () => now;
        // The night is kept quiet unless a test changes this.
        Preferences.Set(LocalPushManager.PushNightKey, 0);
        Hub.ServerTime = now;
        Hub.SetTime = DateTime.UtcNow;
        Hub.userData.Level = 5;
        Hub.userData.PlayToken = 12;
        Hub.ExtraData.UserOption = new()
        {
            isPushScoutComplete = true,
            isPushZentriteFull = true,
            isPushGuildResourceFull = true,
            isPushPlanetSupportMax = true,
            isPushPlanetSupportNew = true,
        };
    }

    /// <summary>Minutes until each reminder, once the player has come back, entered the lobby and left the game.</summary>
    int[] Leave()
    {
        sent.Clear();
        // The order counts: SetNotification sends nothing before the lobby has been entered, and
        // after it has sent once it waits for the next return.
        push.ClearNotification(true);
        push.ClearNotification(false);
        push.SetNotification();
        return [.. sent.Select(static it => (int)Math.Round(it.After.TotalMinutes))];
    }

    void SetFuel(int fuel, int minutesToNext)
    {
        Hub.userData.PlayToken = fuel;
        Hub.userData.NextPlayTokenTime = now.AddMinutes(minutesToNext);
    }

    [Fact]
    public void Nothing_is_sent_before_the_lobby()
    {
        // This fuel would be announced after 15 minutes, so the empty list is due to the lobby
        // alone.
        SetFuel(10, minutesToNext: 5);
        push.SetNotification();
        Assert.Empty(sent);
    }

    [Fact]
    public void Reminders_are_sent_once_also_if_the_game_is_closed_while_it_is_minimised()
    {
        SetFuel(10, minutesToNext: 5);
        Leave();
        // A second leave without a return in between must add nothing to the one reminder of the
        // first.
        push.SetNotification();
        Assert.Single(sent);
    }

    [Fact]
    public void Reminders_are_taken_back_when_the_player_returns()
    {
        Leave();
        // Leave has cancelled too while it played the return, so only the difference counts.
        int before = cleared;
        push.ClearNotification(true);
        Assert.Equal(before + 1, cleared);
    }

    [Fact]
    public void A_reminder_that_the_player_has_switched_off_is_not_sent()
    {
        SetFuel(10, minutesToNext: 5);
        Hub.ExtraData.UserOption!.isPushZentriteFull = false;
        Assert.Empty(Leave());
    }

    // The tank holds 12, and each unit takes ten minutes.
    [Fact]
    public void Fuel_is_announced_when_the_tank_is_full()
    {
        // Full already, so the time of the next unit no longer matters.
        SetFuel(12, minutesToNext: 5);
        Assert.Empty(Leave());
        // Two units are missing: the first comes in 5 minutes, the second 10 later, which makes
        // 15.
        SetFuel(10, minutesToNext: 5);
        Assert.Equal([15], Leave());
        // One unit has come since the server last told.
        SetFuel(9, minutesToNext: -5);
        // The unit due 5 minutes ago makes it 10 of 12. The last two come at 5 and 15 minutes.
        Assert.Equal([15], Leave());
    }

    [Fact]
    public void The_night_is_left_out_unless_the_player_wants_it()
    {
        // Seen from noon the scouts end at 14:00, at 23:00 and at 09:00 the next day. Only the
        // second falls into the night.
        var scouts = Hub.userData.ScoutGroupData.ScoutList;
        scouts["1001"] = new() { EndDate = now.AddHours(2) };
        scouts["1002"] = new() { EndDate = now.AddHours(11) };
        scouts["1003"] = new() { EndDate = now.AddHours(21) };
        Assert.Equal([2 * 60, 21 * 60], Leave());
        Preferences.Set(LocalPushManager.PushNightKey, 1);
        Assert.Equal([2 * 60, 11 * 60, 21 * 60], Leave());
    }

    [Fact]
    public void A_scout_that_no_table_knows_is_not_announced()
    {
        // ScoutData has no row 9, though the end in an hour would otherwise be announced.
        Hub.userData.ScoutGroupData.ScoutList["9"] = new() { EndDate = now.AddHours(1) };
        Assert.Empty(Leave());
    }

    [Fact]
    public void A_lent_ship_earns_up_to_its_limit()
    {
        Hub.userData.ShipList["11"] = new();
        // 10 Ap at 5 per share give 2 credits a minute, and 480 minutes of that make 960. After
        // 100 minutes 380 are left.
        var share = new P_GdShipShare
        {
            ShipID = "11",
            Ap = 10,
            ShareTime = now.AddMinutes(-100),
        };
        PLAY_DATA.ins.pGuildData = new() { ShareShip = share };
        // Two credits a minute, 960 at most.
        Assert.Equal([380], Leave());
        // With the 200 credits of the last 100 minutes this makes 1000, beyond the limit of 960,
        // so there is nothing left to announce.
        share.preShare = 800;
        Assert.Empty(Leave());
    }

    /// <summary>
    /// Now lies inside the season, a day from either end. Planets are silent without one.
    /// </summary>
    static void BeginSeason(DateTime now) =>
        PLAY_DATA.ins.m_PlanetSupportSystemData = new()
        {
            SeasonBeginDate = now.AddDays(-1),
            SeasonEndDate = now.AddDays(1),
        };

    /// <summary>A planet that fills its hold of three by one each hour, since some hours ago.</summary>
    P_PlanetSupportData.PlanetData Mining(double hours, int stack = 0) =>
        new()
        {
            MiningStack = stack,
            MiningBeginDate = now.AddHours(-hours),
            MiningCurDate = now.AddHours(-hours),
            MiningEndDate = now.AddHours(1 - hours),
        };

    [Fact]
    public void Each_planet_tells_when_its_hold_will_be_full()
    {
        var planets = Hub.userData.PlanetSupportData.PlanetList;
        // One of three is in the hold and the next takes a full hour, so it is full after two
        // hours.
        planets["1"] = Mining(hours: 0, stack: 1);
        // The server last told of the others hours ago: one is nearly full by now, and one has been for a while.
        planets["3"] = Mining(hours: 2.5);
        // Five hours are more than the three it takes, so it gives no reminder. Planet 3 lacks
        // half an hour of its third, hence the 30 behind the 120.
        planets["4"] = Mining(hours: 5);
        BeginSeason(now);
        Assert.Equal([120, 30], Leave());
    }

    [Fact]
    public void A_planet_tells_when_the_last_of_its_missions_can_begin()
    {
        // The full hold keeps the mining quiet. Of the missions not yet started the last begins in
        // 40 minutes; the one at 50 has started and doesn't count.
        Hub.userData.PlanetSupportData.PlanetList["2"] = new()
        {
            MiningStack = 3,
            MissionList =
            [
                new() { StartTime = now.AddMinutes(-5) },
                new() { StartTime = now.AddMinutes(30) },
                new() { StartTime = now.AddMinutes(40) },
                new() { StartTime = now.AddMinutes(50), Started = true },
            ],
        };
        BeginSeason(now);
        Assert.Equal([40], Leave());
    }

    [Fact]
    public void Planets_tell_nothing_without_a_season()
    {
        // The same planet is announced after 120 minutes when there is a season.
        Hub.userData.PlanetSupportData.PlanetList["1"] = Mining(hours: 0, stack: 1);
        Assert.Empty(Leave());
    }
}
