using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class ReminderTests : NetTest
{
    readonly List<Reminder> sent = [];
    readonly LocalPushManager push;
    readonly DateTime now = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc);
    int cleared;

    public ReminderTests()
    {
        Tables["AccountLevelData"] = "Level,PlayToken_Max\n5,12";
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
        push.Send = sent.Add;
        push.Cancel = () => cleared++;
        push.Clock = () => now;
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
    string Leave()
    {
        sent.Clear();
        push.ClearNotification(true);
        push.ClearNotification(false);
        push.SetNotification();
        return string.Join(' ', sent.Select(it => Math.Round(it.After.TotalMinutes)));
    }

    [Fact]
    public void Nothing_is_sent_before_the_lobby_and_all_is_taken_back_after_it()
    {
        Hub.userData.PlayToken = 10;
        Hub.userData.NextPlayTokenTime = now.AddMinutes(5);
        push.SetNotification();
        Assert.Empty(sent);
        Leave();
        // The game is closed while it is minimised.
        push.SetNotification();
        Assert.Single(sent);
        int before = cleared;
        push.ClearNotification(true);
        Assert.Equal(before + 1, cleared);
        Hub.ExtraData.UserOption!.isPushZentriteFull = false;
        Assert.Equal("", Leave());
    }

    [Fact]
    public void Fuel_is_announced_when_the_tank_is_full()
    {
        Hub.userData.NextPlayTokenTime = now.AddMinutes(5);
        Assert.Equal("", Leave());
        Hub.userData.PlayToken = 10;
        Assert.Equal("15", Leave());
        // One unit of fuel has come since the server last told.
        Hub.userData.PlayToken = 9;
        Hub.userData.NextPlayTokenTime = now.AddMinutes(-5);
        Assert.Equal("15", Leave());
    }

    [Fact]
    public void The_night_is_left_out_unless_the_player_wants_it()
    {
        foreach (var (id, hours) in (ReadOnlySpan<(string, int)>)[("1001", 2), ("1002", 11), ("1003", 21), ("9", 1)])
            Hub.userData.ScoutGroupData.ScoutList[id] = new() { EndDate = now.AddHours(hours) };
        Assert.Equal("120 1260", Leave());
        Preferences.Set(LocalPushManager.PushNightKey, 1);
        Assert.Equal("120 660 1260", Leave());
    }

    [Fact]
    public void A_lent_ship_earns_up_to_its_limit()
    {
        Hub.userData.ShipList["11"] = new();
        var share = new P_GdShipShare
        {
            ShipID = "11",
            Ap = 10,
            ShareTime = now.AddMinutes(-100),
        };
        PLAY_DATA.ins.pGuildData = new() { ShareShip = share };
        // Two credits a minute, 960 at most.
        Assert.Equal("380", Leave());
        share.preShare = 800;
        Assert.Equal("", Leave());
    }

    [Fact]
    public void Planets_tell_of_full_holds_and_of_new_missions()
    {
        var planets = Hub.userData.PlanetSupportData.PlanetList;
        planets["1"] = new()
        {
            MiningStack = 1,
            MiningBeginDate = now.AddMinutes(-10),
            MiningCurDate = now,
            MiningEndDate = now.AddMinutes(50),
            MissionList = [new() { StartTime = now.AddMinutes(-5) }],
        };
        planets["2"] = new()
        {
            MiningStack = 3,
            MissionList =
            [
                new() { StartTime = now.AddMinutes(30) },
                new() { StartTime = now.AddMinutes(40) },
                new() { StartTime = now.AddMinutes(50), Started = true },
            ],
        };
        // The server last told of these planets hours ago: one is nearly full by now, and one has been for a while.
        foreach (var (planet, hours) in (ReadOnlySpan<(string, double)>)[("3", 2.5), ("4", 5)])
            planets[planet] = new()
            {
                MiningBeginDate = now.AddHours(-hours),
                MiningCurDate = now.AddHours(-hours),
                MiningEndDate = now.AddHours(1 - hours),
            };
        Assert.Equal("", Leave());
        PLAY_DATA.ins.m_PlanetSupportSystemData = new()
        {
            SeasonBeginDate = now.AddDays(-1),
            SeasonEndDate = now.AddDays(1),
        };
        Assert.Equal("110 30 40", Leave());
    }
}
