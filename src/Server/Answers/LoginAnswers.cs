using Vimra.Game;

namespace Vimra.Server;

/// <summary>Answers a client that starts, and fills new accounts.</summary>
static class LoginAnswers
{
    public static void Begin(Visit visit)
    {
        var data = visit.Data;
        data.CreateDate = visit.Now;
        data.NextPlayTokenTime = visit.Now;
        data.PlayToken = Tables.lvAccount.dic.GetValueOrDefault(data.Level)?.PlayToken_Max ?? 0;
        data.InventorySlot = Tables.dataSystem.GetInt("InventoryDefaultSlot", 100);
        (data.Cash, data.Money) = (500, 30000);
        data.Flag = "Default";
        foreach (var side in new[] { SideType.LightSide, SideType.DarkSide })
        {
            int[] ships =
            [
                .. Tables
                    .dataShip.dicGroup.Values.Where(it => IsFirst(it, side))
                    .Take(FirstShips)
                    .Where(it => visit.IsFirstCaseOpen || !ShopAnswers.IsInFirstCase(it))
                    .Select(static it => it.id),
            ];
            foreach (int ship in ships)
                visit.Give(RewardType.Ship, ship, 1);
            // The first squad: a leader with two wingmen, and the leader of the second squad.
            Utility.SetPresetSave(side, 1, PLAY_DATA.PLAYMODE.CAMPAIGN, ships, data);
            if (Tables.dataLicenseData.dicSide.TryGetValue(side, out var licences))
                data.LicenseList.Add($"{licences[0].Id}");
        }
        data.FlagShip = data.ShipList.Count > 0 ? data.ShipList.Keys.First() : "";
        foreach (var portrait in Tables.dataThumbnail.dic.Values)
            if (portrait.UnlockCode == THUMBNAIL_DATA.UNLOCK_CODE.None)
                data.ThumbnailList.Add($"{portrait.Id}");
        data.Thumbnail = data.ThumbnailList.FirstOrDefault("");
    }

    /// <summary>Resets the counters of the day.</summary>
    public static void NewDay(Visit visit)
    {
        visit.Data.DailyData = new P_DailyData();
        visit.Push(RenewalType.RenewalDailyData, visit.Data.DailyData);
    }

    public static S2C_UserData Answer(C2S_UserData request, Visit visit)
    {
        var data = visit.Data;
        if (visit.Account.DeletedFrom is not null)
            throw new Refusal(Result.SE_DeletedUser, ResponseException.DeletedUser);
        visit.IsLogin = true;
        visit.CheckClock();
        (data.CountryCode, data.LanguageCode) = (request.CountryCode, request.LanguageCode);
        data.OptionLanguageCode = request.OptionLanguageCode;
        // Other players can read these texts, so their length is limited.
        Refusal.Unless(
            new[] { data.CountryCode, data.LanguageCode, data.OptionLanguageCode }.All(static it => it.Length <= 10),
            Result.SE_PacketError
        );
        ChatAnswers.BeginAnew(visit.Account);
        // In a new version of the game, chapters may open earlier.
        CampaignAnswers.OpenChapters(visit);
        data.UserState = data.Name.Length == 0 ? UserStateType.New : UserStateType.Normal;
        return new S2C_UserData
        {
            UtcNow = visit.Now,
            UserData = data,
            ExtraData = visit.Account.Extra,
            DailyBattle = visit.Account.DailyBattle,
            ChatChannelNO = visit.Account.ChatChannel,
            ForegroundChatRefreshSec = 5,
            BackgroundChatRefreshSec = 10,
        };
    }

    public static S2C_Lobby Answer(C2S_Lobby request, Visit visit)
    {
        visit.TakePlayTime(request.PlayTime);
        EventStageAnswers.Announce(visit);
        SpendingAnswers.Announce(visit);
        SaleAnswers.Announce(visit);
        PointShopAnswers.Announce(visit);
        EventListAnswers.Announce(visit);
        GiftAnswers.Announce(visit);
        NoticeAnswers.Announce(visit);
        BonusAnswers.Announce(visit);
        AdvertAnswers.Announce(visit);
        return new S2C_Lobby
        {
            MailList = new S2C_MailList { MailList = MailAnswers.Box(visit) },
            FriendList = FriendAnswers.ListFor(visit),
            GuildData = GuildAnswers.Report(new S2C_GuildData(), visit),
            PlayTime = visit.Data.DailyData.PlayTime,
        };
    }

    public static S2C_ServerTime Answer(C2S_ServerTime request, Visit visit) => new() { UtcNow = visit.Now };

    public static S2C_RenewalSystemData Answer(C2S_RenewalSystemData request, Visit visit)
    {
        visit.Push(RenewalType.RenewalServerTime, visit.Now);
        BonusAnswers.Announce(visit);
        return new S2C_RenewalSystemData();
    }

    const int FirstShips = 4;

    static bool IsFirst(SHIP_DATA ship, SideType side) => ship.type_side == side && ship.Era_Type == 1;
}

sealed partial class Account
{
    public OrderedDictionary<string, P_DailyBattle> DailyBattle = [];
}
