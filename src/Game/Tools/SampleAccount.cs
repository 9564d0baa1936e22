using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Provides all that a screen needs to be shown alone: the tables, the texts, and an account with a little of everything.
/// </summary>
public static class SampleAccount
{
    /// <param name="flagship">The row of a ship in ShipData.</param>
    public static void Open(string flagship = "91")
    {
        var data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        Scenes.Keep(data.Node);
        // Popups that open by themselves would cover the screen.
        data.launching_btns.UnionWith([
            LaunchSwitch.NoLobbyPopups,
            LaunchSwitch.NoGuildStages,
            LaunchSwitch.NoGuildBattles,
        ]);
        data.LoadCSV();
        data.IS_PLAY_LOBBY_INTRO = true;
        new Node("NetworkConnector").Add<NetworkConnector>();
        // The lobby needs this manager to start battles and to come back.
        _ = QLSceneLoadManager.Instance;
        var hub = new Node("NetworkManager").Add<NetworkManager>();
        var now = hub.GetCurrentTime();
        FillProfile(hub, flagship, now);
        FillCards(hub, flagship);
        BeginEvents(hub, now);
        SendNews(hub, now);
        data.m_LocalData.Init();
        FillShips(hub.userData);
    }

    static void FillProfile(NetworkManager hub, string flagship, DateTime now)
    {
        var account = hub.userData;
        account._id = "sample";
        account.Name = "Juniper";
        account.GuildName = "Lamplighters";
        account.FlagShip = flagship;
        account.Level = 34;
        account.Exp = 2100;
        account.Cash = 2480;
        account.Money = 316400;
        account.PlayToken = hub.CurrentPlayToken = 84;
        account.NextPlayTokenTime = now.AddSeconds(193);
        account.BoardData.Light[(int)BoardType.AP] = P_BoardData.FromScore(48210);
        account.BoardData.Dark[(int)BoardType.AP] = P_BoardData.FromScore(31870);
        account.LicenseList = ["1", "2", "11"];
    }

    static void FillCards(NetworkManager hub, string flagship)
    {
        P_BoostCardData[] cards = [Card(1, 13, flagship), Card(2, 35), Card(3, 42), Card(4, 42)];
        foreach (var card in cards)
            hub.userData.BoostCardList[card.ItemID] = card;
        hub.newBoostCard.Add(("2", "35"));
    }

    /// <summary>Gives the account a ship of each kind.</summary>
    static void FillShips(P_UserData account)
    {
        foreach (var ship in PLAY_DATA.ins.dataShip.dicGroup.Values)
            account.ShipList[$"{ship.id}"] = new P_ShipData
            {
                RecordID = $"{ship.id}",
                GroupID = ship.ShipGroupId,
                Level = 10,
                Parts = [1, 1, 1],
                AP = 1240 + 37 * ship.id,
                Decal = $"{4100 + ship.ShipGroupId}",
            };
    }

    /// <summary>Begins three bonuses, a season of the league, and an event with stages.</summary>
    static void BeginEvents(NetworkManager hub, DateTime now)
    {
        PLAY_DATA.ins.hotTimeEvent.SetData([Bonus(2, 43), Bonus(4, 190), Bonus(5, 70)]);
        hub.ChallengeSystemData = new() { SeasonBeginDate = now.AddDays(-10), SeasonEndDate = now.AddHours(53) };
        hub.dataEventStageRe = new()
        {
            EventID = "sample",
            BeginDate = now.AddDays(-3),
            EndDate = now.AddDays(6).AddHours(1),
            EndRewardDate = now.AddDays(9),
        };

        P_HotTimeEventData Bonus(int record, int minutes) =>
            new()
            {
                EventRecordID = $"{record}",
                BeginDate = now,
                EndDate = now.AddMinutes(minutes),
            };
    }

    /// <summary>Sends a message that runs over the screen, and two notices.</summary>
    static void SendNews(NetworkManager hub, DateTime now)
    {
        hub.systemMsgData =
        [
            new()
            {
                GUID = "event",
                Floating = true,
                EndDate = now.AddDays(1),
                LanguageList = { ["Default"] = "New event battles are open. Fly them for points." },
            },
        ];
        hub.notices = [Notice("Berths open on the Sable Line", now), Notice("The relay speaks again", now)];
    }

    static P_BoostCardData Card(int id, int record, string carrier = "") =>
        new()
        {
            ItemID = $"{id}",
            RecordID = $"{record}",
            ShipRecordID = carrier,
        };

    static P_NoticeData Notice(string title, DateTime now) =>
        new()
        {
            NoticeID = title,
            BeginDate = now.AddDays(-1),
            EndDate = now.AddDays(1),
            LanguageList =
            {
                ["Default"] = new()
                {
                    Title = title,
                    Message =
                        "Dockmasters ask all pilots to file their routes by the evening bell.\n\nWhoever flies late pays for the lamps.",
                },
            },
        };
}
