using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Provides all that a screen needs to be shown alone: the tables, the texts, and an account with a little of everything.
/// </summary>
public static class SampleAccount
{
    /// <summary>The id of the ship that leads the squad unless another one is asked for.</summary>
    public const string Flagship = "91";

    /// <param name="flagship">The id of a ship in ShipData.</param>
    public static void Open(string flagship = Flagship)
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
        P_BoostCardData[] cards =
        [
            Card(id: 1, record: 13, carrier: flagship),
            Card(id: 2, record: 35),
            // Two that are alike can be merged.
            Card(id: 3, record: 42),
            Card(id: 4, record: 42),
        ];
        foreach (var card in cards)
            hub.userData.BoostCardList[card.ItemID] = card;
        hub.newBoostCard.Add((cards[1].ItemID, cards[1].RecordID));
    }

    // The paints that ships come with have the ids from here on, in the order of their groups.
    const int FirstPaint = 4100;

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
                Decal = $"{FirstPaint + ship.ShipGroupId}",
            };
    }

    /// <summary>Begins three bonuses, a season of the league, and an event with stages.</summary>
    static void BeginEvents(NetworkManager hub, DateTime now)
    {
        PLAY_DATA.ins.hotTimeEvent.SetData([
            Bonus(record: 2, minutes: 43),
            Bonus(record: 4, minutes: 190),
            Bonus(record: 5, minutes: 70),
        ]);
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

    /// <param name="record">The card's row in the table.</param>
    /// <param name="carrier">The id of the ship that carries the card; empty for none.</param>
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
