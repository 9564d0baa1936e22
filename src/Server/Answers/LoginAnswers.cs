using Vimra.Game;

namespace Vimra.Server;

/// <summary>Answers a client that starts, and fills new accounts.</summary>
static class LoginAnswers
{
    /// <summary>Gives a new account its first ships and portraits, and something to spend.</summary>
    public static void Begin(RequestContext context)
    {
        var data = context.Data;
        data.CreateDate = context.Now;
        data.NextPlayTokenTime = context.Now;
        data.PlayToken = Tables.lvAccount.dic.GetValueOrDefault(data.Level)?.PlayToken_Max ?? 0;
        data.InventorySlot = Tables.dataSystem.GetInt("InventoryDefaultSlot", 100);
        data.Cash = FirstCrystals;
        data.Money = FirstCredits;
        data.Flag = "Default";
        foreach (var side in new[] { SideType.LightSide, SideType.DarkSide })
        {
            int[] ships =
            [
                .. Tables
                    .dataShip.dicGroup.Values.Where(it => IsFirst(it, side))
                    .Take(FirstShips)
                    .Where(it => context.IsFirstCaseOpen || !ShopAnswers.IsInFirstCase(it))
                    .Select(static it => it.id),
            ];
            foreach (int ship in ships)
                context.Give(RewardType.Ship, ship, 1);
            // The first squad: a leader with two wingmen, and the leader of the second squad.
            Utility.SetPresetSave(side, Eras.Classic, PLAY_DATA.PLAYMODE.CAMPAIGN, ships, data);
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
    public static void NewDay(RequestContext context)
    {
        context.Data.DailyData = new P_DailyData();
        context.Push(RenewalType.RenewalDailyData, context.Data.DailyData);
    }

    public static S2C_UserData Answer(C2S_UserData request, RequestContext context)
    {
        var data = context.Data;
        if (context.Account.DeletedFrom is not null)
            throw new Refusal(Result.SE_DeletedUser, ResponseException.DeletedUser);
        context.IsLogin = true;
        context.CheckClock();
        data.CountryCode = request.CountryCode;
        data.LanguageCode = request.LanguageCode;
        data.OptionLanguageCode = request.OptionLanguageCode;
        // Other players can read these texts, so their length is limited.
        Refusal.Unless(
            new[] { data.CountryCode, data.LanguageCode, data.OptionLanguageCode }.All(static it =>
                it.Length <= LongestCode
            ),
            Result.SE_PacketError
        );
        ChatAnswers.BeginAnew(context.Account);
        // In a new version of the game, chapters may open earlier.
        CampaignAnswers.OpenChapters(context);
        data.UserState = data.Name.Length == 0 ? UserStateType.New : UserStateType.Normal;
        return new S2C_UserData
        {
            UtcNow = context.Now,
            UserData = data,
            ExtraData = context.Account.Extra,
            DailyBattle = context.Account.DailyBattle,
            ChatChannelNO = context.Account.ChatChannel,
            ForegroundChatRefreshSec = SecondsInOpenChat,
            BackgroundChatRefreshSec = SecondsBesideChat,
        };
    }

    public static S2C_Lobby Answer(C2S_Lobby request, RequestContext context)
    {
        context.TakePlayTime(request.PlayTime);
        EventStageAnswers.Announce(context);
        SpendingAnswers.Announce(context);
        SaleAnswers.Announce(context);
        PointShopAnswers.Announce(context);
        EventListAnswers.Announce(context);
        GiftAnswers.Announce(context);
        NoticeAnswers.Announce(context);
        BonusAnswers.Announce(context);
        AdvertAnswers.Announce(context);
        return new S2C_Lobby
        {
            MailList = new S2C_MailList { MailList = MailAnswers.Box(context) },
            FriendList = FriendAnswers.ListFor(context),
            GuildData = GuildAnswers.Report(new S2C_GuildData(), context),
            PlayTime = context.Data.DailyData.PlayTime,
        };
    }

    public static S2C_ServerTime Answer(C2S_ServerTime request, RequestContext context) =>
        new() { UtcNow = context.Now };

    public static S2C_RenewalSystemData Answer(C2S_RenewalSystemData request, RequestContext context)
    {
        context.Push(RenewalType.RenewalServerTime, context.Now);
        BonusAnswers.Announce(context);
        return new S2C_RenewalSystemData();
    }

    const int FirstCrystals = 500;
    const int FirstCredits = 30000;

    // The most letters in the code of a country or a language.
    const int LongestCode = 10;

    // The most ships of each side that new players have.
    const int FirstShips = 4;

    // The seconds between a client's requests for new lines while the chat is open.
    const int SecondsInOpenChat = 5;

    // The seconds between a client's requests for new lines while the chat is closed.
    const int SecondsBesideChat = 10;

    /// <summary>Whether a ship can be one of the first that players of a side have.</summary>
    static bool IsFirst(SHIP_DATA ship, SideType side) => ship.type_side == side && ship.Era_Type == Eras.Classic;
}

sealed partial class Account
{
    /// <summary>The player's state in the daily battles, by their groups.</summary>
    public OrderedDictionary<string, P_DailyBattle> DailyBattle = [];
}
