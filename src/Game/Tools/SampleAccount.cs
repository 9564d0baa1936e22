using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Provides all that a screen needs to be shown alone: the tables, the texts, and an account with a little of everything.
/// </summary>
public static class SampleAccount
{
    public static void Open(string flagship = "91")
    {
        var data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        Scenes.Keep(data.Node);
        // Popups that open by themselves would cover the screen.
        data.launching_btns.UnionWith(["not_lobby_popup", "notguildstage", "notguildbattle"]);
        data.LoadCSV();
        data.IS_PLAY_LOBBY_INTRO = true;
        new Node("NetworkConnector").Add<NetworkConnector>();
        // The lobby needs this manager to start battles and to come back.
        _ = QLSceneLoadManager.Instance;
        var account = new Node("NetworkManager").Add<NetworkManager>().userData;
        (account._id, account.Name, account.Level, account.FlagShip) = ("sample", "Juniper", 34, flagship);
        (account.Cash, account.Money, account.PlayToken) = (2480, 316400, 84);
        (account.Exp, account.GuildName) = (2100, "Lamplighters");
        account.BoardData.Light[(int)BoardType.AP] = 48210L << 36;
        account.BoardData.Dark[(int)BoardType.AP] = 31870L << 36;
        var now = NetworkManager.ins.GetCurrentTime();
        account.NextPlayTokenTime = now.AddSeconds(193);
        NetworkManager.ins.CurrentPlayToken = account.PlayToken;
        data.hotTimeEvent.SetData([
            .. new[] { ("2", 43), ("4", 190), ("5", 70) }.Select(it => new P_HotTimeEventData
            {
                EventRecordID = it.Item1,
                BeginDate = now,
                EndDate = now.AddMinutes(it.Item2),
            }),
        ]);
        NetworkManager.ins.ChallengeSystemData = new()
        {
            SeasonBeginDate = now.AddDays(-10),
            SeasonEndDate = now.AddHours(53),
        };
        NetworkManager.ins.dataEventStageRe = new()
        {
            EventID = "sample",
            BeginDate = now.AddDays(-3),
            EndDate = now.AddDays(6).AddHours(1),
            EndRewardDate = now.AddDays(9),
        };
        foreach (var card in (P_BoostCardData[])[Card(1, 13, flagship), Card(2, 35), Card(3, 42), Card(4, 42)])
            account.BoostCardList[card.ItemID] = card;
        NetworkManager.ins.newBoostCard.Add(("2", "35"));
        account.LicenseList = ["1", "2", "11"];
        NetworkManager.ins.systemMsgData =
        [
            new()
            {
                GUID = "event",
                Floating = true,
                EndDate = now.AddDays(1),
                LanguageList = { ["Default"] = "New event battles are open. Fly them for points." },
            },
        ];
        NetworkManager.ins.notices =
        [
            Notice("Berths open on the Sable Line", now),
            Notice("The relay speaks again", now),
        ];
        data.m_LocalData.Init();
        foreach (var ship in data.dataShip.dicGroup.Values)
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
