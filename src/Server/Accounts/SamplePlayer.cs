using Vimra.Game;
using static Vimra.Game.MAIL_TYPE_DATA_LIST;

namespace Vimra.Server;

/// <summary>
/// Creates a sample player for screens that are opened alone: with all ships, a little of everything in the stores, the first
/// chapters cleared, mails to read, and friends.
/// </summary>
static class SamplePlayer
{
    public const string Name = "sample";

    /// <param name="flagship">The record id of the ship that the lobby shows.</param>
    public static void Make(AccountStore accounts, string flagship, bool isGuildMember, DateTime now)
    {
        var context = Enter(accounts, Name, "Juniper", now);
        foreach (
            var ship in Tables.dataShip.dicGroup.Values.Where(it => !context.Data.ShipList.ContainsKey($"{it.id}"))
        )
            context.Give(RewardType.Ship, ship.id, 1);
        context.Data.FlagShip = context.Data.ShipList.ContainsKey(flagship) ? flagship : context.Data.FlagShip;
        FitOut(context);
        context.Data.LicenseList = [.. Tables.dataLicenseData.list.Take(3).Select(static it => $"{it.Id}")];
        FillStores(context);
        Improve(context, context.Data.ShipList[context.Data.FlagShip]);
        var chapters = Tables.dataStageGroup.m_GroupDic.Values;
        // Three normal chapters, as Vigil's second one needs a licence, and two hard ones, which open the operations.
        foreach (
            var chapter in chapters
                .Where(static it => it.LevelType == Difficulty.Normal)
                .Take(3)
                .Concat(chapters.Where(static it => it.LevelType == Difficulty.Hard).Take(2))
        )
            CampaignAnswers.ClearChapter(context, chapter);
        FillMailBox(context);
        MeetOthers(accounts, context);
        SendScouts(context);
        Bots.CreateMissing(accounts, now);
        BefriendPilots(context);
        context.Data.GuildPoint = 340;
        // Some runs in the league, as the game's own pilots fly them.
        LeagueAnswers.Live(context, new Random(1));
        context.Data.ChallengePoint = 1860;
        if (isGuildMember)
            JoinGuild(context);
        context.Count(QUEST_DATA_LIST.CODE.StageClear, 3);
        SpendingAnswers.Count(context, QUEST_DATA_LIST.CODE.PTConsume, 234);
        // Adds the portraits that this player has earned now, so that none is announced later.
        PortraitAnswers.After(context);
        ChooseSquads(context);
        accounts.Keep(context.Account);
        accounts.Store();
    }

    const int Level = 34;

    // The grade of the flagship.
    const int Grade = 3;

    // With this the flagship is a little below the last level of its grade.
    const int ShipExperience = 40000;

    static readonly string[] others = ["Briar", "Odile", "Cade of the long watch", "Wren"];

    // The first of the others are friends. The rest ask to become some.
    const int FriendsAmongThem = 2;

    // The index of the one who has found something rare, which is news.
    const int LuckyOne = 2;

    static RequestContext Enter(AccountStore accounts, string id, string name, DateTime now)
    {
        var account = accounts.LogIn(new C2S_Auth { Type = AccountType.Quillon, UserID = id }, now);
        account.Data.Name = name;
        account.Data.Level = Level;
        account.Data.LoginDate = now;
        return new RequestContext(accounts, account, now);
    }

    /// <summary>Puts the strongest ships of each era into the first squad of its campaign.</summary>
    static void ChooseSquads(RequestContext context)
    {
        // This reckons what each ship is worth.
        BoardAnswers.After(context);
        foreach (
            var fleet in context.Data.ShipList.Values.GroupBy(static it =>
                Shipyard.RowOf(it) is var row ? (row.type_side, row.Era_Type) : default
            )
        )
            Utility.SetPresetSave(
                fleet.Key.type_side,
                fleet.Key.Era_Type,
                PLAY_DATA.PLAYMODE.CAMPAIGN,
                [
                    .. fleet
                        .OrderByDescending(static it => it.AP)
                        .Take(CDefine.MaxStageShip)
                        .Select(static it => Utility.ToId(it.RecordID)),
                ],
                context.Data
            );
    }

    /// <summary>Raises every second ship by a grade, and prepares the flagship for its next one.</summary>
    static void FitOut(RequestContext context)
    {
        var ships = context.Data.ShipList.Values.ToList();
        for (int i = 0; i < ships.Count; i++)
        {
            var ship = ships[i];
            bool isFlagship = ship.RecordID == context.Data.FlagShip;
            // The last ship has the highest grade, and needs no more data tapes.
            int grade =
                isFlagship ? Grade
                : i == ships.Count - 1 ? Tables.dataSystem.MaxShipGrade
                : 1 + i % 2;
            ShipAnswers.RaiseTo(context, ship, grade);
            Shipyard.Train(ship, ShipExperience);
            if (!isFlagship)
                continue;
            var next = Tables.dataShip.GetGrupGradeData(ship.GroupID, Grade + 1)!;
            context.Give(RewardType.Item, next.TapeDriveItemId, next.TapeDriveItemCount + 12);
        }
    }

    static void FillStores(RequestContext context)
    {
        var data = context.Data;
        data.Cash = 2480;
        data.Money = 316400;
        data.PlayToken = 84;
        data.BoostPoint = 1240;
        data.InventorySlot = 200;
        foreach (var item in Tables.dataItem.dic.Values.Where(static it => it.Is_View != 0))
            context.Give(RewardType.Item, item.id, 1 + item.id % 7);
        foreach (var card in Tables.dataBoostCard.m_Dic.Keys.Where(static (_, i) => i % 4 == 0).Take(24))
            context.Give(RewardType.BoostCard, card, 1);
    }

    /// <summary>Adds mails of many kinds and ages, with and without rewards. One of them runs out soon.</summary>
    static void FillMailBox(RequestContext context)
    {
        var crystals = P_RewardData.Of(RewardType.Cash, 0, 50);
        var credits = P_RewardData.Of(RewardType.Money, 0, 12000);
        string package = $"{Tables.dataShop.dic.Values.FirstOrDefault(static it => it.StringId > 0)?.Id}";
        var subscription = new P_MailData.P_MailExtraSubscribe { RecordID = package, Day = 4 };
        (MAIL_TYPE Kind, string Extra, P_RewardData[] Rewards)[] letters =
        [
            (
                MAIL_TYPE.InvenMax,
                "",
                [
                    .. Tables
                        .dataItem.dic.Values.Where(static it => it.Is_View != 0)
                        .Take(9)
                        .Select(static it => P_RewardData.Of(RewardType.Item, it.id, 3)),
                ]
            ),
            (MAIL_TYPE.Friend_Point, "", [P_RewardData.Of(RewardType.SocialPoint, 0, 20)]),
            (MAIL_TYPE.Shop_Subscribe, Json.Write(subscription), [crystals]),
            (MAIL_TYPE.Shop_Package, package, [crystals, credits]),
            (MAIL_TYPE.GM_MSG, "", []),
            (MAIL_TYPE.Friend_Point, "", [P_RewardData.Of(RewardType.SocialPoint, 0, 10)]),
            (MAIL_TYPE.Attend_ReturnUser, "2", [credits]),
            (MAIL_TYPE.Attend_Monthly, "13", [crystals]),
        ];
        for (int i = 0; i < letters.Length; i++)
        {
            var mail = context.Mail($"{letters[i].Kind}", letters[i].Rewards);
            mail.Extra = letters[i].Extra;
            mail.Date = context.Now.AddHours(-5 * (letters.Length - 1 - i));
            // If it were unread, it would open by itself each time.
            mail.Read = letters[i].Kind == MAIL_TYPE.Shop_Subscribe;
            if (i == 0)
                mail.ExpireDate = context.Now.AddHours(5);
        }
    }

    /// <summary>
    /// Gives a ship improved parts and material for more, other paints, and a boost card with two more of its kind in the stores.
    /// </summary>
    static void Improve(RequestContext context, P_ShipData ship)
    {
        const int BestPart = 6;
        ship.Parts = [BestPart, BestPart - 1, BestPart - 2];
        // Rows count from 0, so this is the level after the best part's.
        foreach (
            int item in Tables
                .dataShipParts.m_Dic[ship.GroupID]
                .SelectMany(static it => it[BestPart].NeedItems)
                .Distinct()
        )
            context.Give(RewardType.Item, item, 24);
        foreach (int paint in Tables.dataShipDecal.dicGroup[ship.GroupID])
            context.Give(RewardType.Item, paint, 1);
        var card = context.Data.BoostCardList.Values.First(static it =>
            Tables.dataBoostCard.GetNextGradeIndex(Utility.ToId(it.RecordID)) > 0
        );
        context.Give(RewardType.BoostCard, Utility.ToId(card.RecordID), 2);
        ship.BoostCard[0] = card.ItemID;
        card.ShipRecordID = ship.RecordID;
    }

    /// <summary>Sends ships of both sides on errands: one is back, one under way. A special errand is on offer.</summary>
    static void SendScouts(RequestContext context)
    {
        foreach (var side in new[] { SideType.LightSide, SideType.DarkSide })
        {
            var errands = Tables
                .dataScout.dicSideGroup[side]
                .Values.Where(it =>
                    it.MinAccountLv <= Level && Level <= it.MaxAccountLv && it.Id != ScoutCrew.GuideErrand
                )
                .ToLookup(static it => it.IsSpecial);
            context.Give(RewardType.SpecialScout, errands[true].First().Id, 1);
            // The part of their time that has passed: the first errand is back, the second one under way.
            double[] passed = [1, 0.4];
            foreach (var (errand, part) in errands[false].Zip(passed))
            {
                var end = context.Now.AddMinutes(errand.ScoutTime * (1 - part));
                context.Data.ScoutGroupData.ScoutList[$"{errand.Id}"] = new P_ScoutData { EndDate = end };
                foreach (
                    var ship in context
                        .Data.ShipList.Values.Where(it =>
                            it.ScoutRecordID is null
                            && it.RecordID != context.Data.FlagShip
                            && Shipyard.RowOf(it).type_side == side
                        )
                        // The best ships stay at home.
                        .OrderByDescending(static it => Shipyard.RowOf(it).Grade)
                        .TakeLast(1)
                )
                {
                    ship.ScoutRecordID = $"{errand.Id}";
                    ship.ScoutEndDate = end;
                }
            }
        }
    }

    /// <summary>
    /// Joins the largest guild on the flagship's side, as its second in command, who can do nearly everything there.
    /// </summary>
    static void JoinGuild(RequestContext context)
    {
        var side = Tables.dataShip.dic[Utility.ToId(context.Data.FlagShip)].type_side;
        var guild = GuildAnswers
            .All(context)
            .Where(it => it.Data.SideType == side)
            .MaxBy(static it => it.Members.Count);
        if (guild is null)
            return;
        GuildAnswers.AddMember(context, guild, context.Account, GuildMemberType.Queen);
        var me = guild.Members[context.Data._id];
        me.Contrib = 740;
        GuildLifeAnswers.Lend(context.Account, guild, context.Now.AddHours(-3));
        foreach (var quest in GuildQuestAnswers.QuestsOf(guild, me, context).Values.Take(3))
            quest.Count = Tables.dataGuildQuestData.m_Dic[Utility.ToId(quest.RecordID)].QuestCount;
        GuildLifeAnswers.AddRecentLife(context, guild);
        context.KeepGuild(guild);
    }

    /// <summary>Creates four other players: two friends, and two who ask to become friends.</summary>
    static void MeetOthers(AccountStore accounts, RequestContext context)
    {
        for (int i = 0; i < others.Length; i++)
        {
            var their = Enter(accounts, others[i], others[i], context.Now);
            Equip(their, i);
            if (i == LuckyOne)
                FindSomethingRare(their);
            var other = their.Account;
            if (i < FriendsAmongThem)
            {
                context.Account.Friends.Add(other.Data._id);
                other.Friends.Add(context.Data._id);
            }
            else
            {
                context.Account.Asked.Add(other.Data._id);
                other.Asking.Add(context.Data._id, context.Now);
            }
            accounts.Keep(other);
        }
    }

    /// <summary>Gives each player a portrait and a flagship, so that they can be told apart.</summary>
    static void Equip(RequestContext their, int number)
    {
        var data = their.Data;
        data.Level = Level - 5 * number;
        data.Thumbnail = data.ThumbnailList.ElementAtOrDefault(1 + number) ?? data.Thumbnail;
        var row = Tables.dataShip.dicGroup.Values.ElementAt((3 + 5 * number) % Tables.dataShip.dicGroup.Count);
        if (!data.ShipList.ContainsKey($"{row.id}"))
            their.Give(RewardType.Ship, row.id, 1);
        var ship = data.ShipList[$"{row.id}"];
        ShipAnswers.RaiseTo(their, ship, grade: 4 - number % 3);
        Shipyard.Train(ship, ShipExperience);
        data.FlagShip = ship.RecordID;
    }

    static void FindSomethingRare(RequestContext their)
    {
        var ship = Tables.dataShip.dicGroup.Values.First(static it => it.IsEpicGrade);
        var card = Tables.dataBoostCard.dicGroup.Values.First(static it => it.Card_Type == BoostCardType.Hero);
        RareFindNews.Spread(
            their,
            [.. their.Give(RewardType.Ship, ship.id, 1), .. their.Give(RewardType.BoostCard, card.Id, 1)]
        );
    }

    /// <summary>Makes friends with some of the game's own pilots, who were last online at different times.</summary>
    static void BefriendPilots(RequestContext context)
    {
        foreach (var pilot in context.Others().Where(static it => it.PilotID % 6 == 2).Take(6).ToArray())
        {
            context.Account.Friends.Add(pilot.Data._id);
            pilot.Friends.Add(context.Data._id);
            context.Keep(pilot);
        }
    }
}
