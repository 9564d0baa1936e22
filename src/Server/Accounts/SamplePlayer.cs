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
        var visit = Enter(accounts, Name, "Juniper", now);
        foreach (var ship in Tables.dataShip.dicGroup.Values.Where(it => !visit.Data.ShipList.ContainsKey($"{it.id}")))
            visit.Give(RewardType.Ship, ship.id, 1);
        visit.Data.FlagShip = visit.Data.ShipList.ContainsKey(flagship) ? flagship : visit.Data.FlagShip;
        FitOut(visit);
        visit.Data.LicenseList = [.. Tables.dataLicenseData.list.Take(3).Select(static it => $"{it.Id}")];
        FillStores(visit);
        Improve(visit, visit.Data.ShipList[visit.Data.FlagShip]);
        var chapters = Tables.dataStageGroup.m_GroupDic.Values;
        // Three normal chapters, as Vigil's second one needs a licence, and two hard ones, which open the operations.
        foreach (
            var chapter in chapters
                .Where(static it => it.LevelType == 1)
                .Take(3)
                .Concat(chapters.Where(static it => it.LevelType == 2).Take(2))
        )
            CampaignAnswers.Clear(visit, chapter);
        FillMailBox(visit);
        MeetOthers(accounts, visit);
        SendScouts(visit);
        People.Arrive(accounts, now);
        BefriendPilots(visit);
        visit.Data.GuildPoint = 340;
        LeagueAnswers.Live(visit, new Random(1));
        visit.Data.ChallengePoint = 1860;
        if (isGuildMember)
            JoinGuild(visit);
        visit.Count(QUEST_DATA_LIST.CODE.StageClear, 3);
        SpendingAnswers.Count(visit, QUEST_DATA_LIST.CODE.PTConsume, 234);
        // Adds the portraits that this player has earned now, so that none is announced later.
        PortraitAnswers.After(visit);
        ChooseSquads(visit);
        accounts.Keep(visit.Account);
        accounts.Store();
    }

    const int Level = 34;

    // The flagship is a little below the last level of its grade.
    const int Grade = 3;
    const int ShipExperience = 40000;

    static readonly string[] others = ["Briar", "Odile", "Cade of the long watch", "Wren"];
    const int LuckyOne = 2;

    static Visit Enter(AccountStore accounts, string id, string name, DateTime now)
    {
        var account = accounts.LogIn(new C2S_Auth { Type = AccountType.Quillon, UserID = id }, now);
        (account.Data.Name, account.Data.Level, account.Data.LoginDate) = (name, Level, now);
        return new Visit(accounts, account, now);
    }

    /// <summary>Puts the strongest ships of each era into the first squad of its campaign.</summary>
    static void ChooseSquads(Visit visit)
    {
        // This reckons what each ship is worth.
        BoardAnswers.After(visit);
        foreach (
            var fleet in visit.Data.ShipList.Values.GroupBy(static it =>
                Tables.dataShip.dic[Utility.ToId(it.RecordID)] is var row ? (row.type_side, row.Era_Type) : default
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
                visit.Data
            );
    }

    /// <summary>Raises every second ship by a grade, and prepares the flagship for its next one.</summary>
    static void FitOut(Visit visit)
    {
        var ships = visit.Data.ShipList.Values.ToList();
        for (int i = 0; i < ships.Count; i++)
        {
            var ship = ships[i];
            bool isFlagship = ship.RecordID == visit.Data.FlagShip;
            // The last ship has the highest grade, and needs no more data tapes.
            int grade =
                isFlagship ? Grade
                : i == ships.Count - 1 ? Tables.dataSystem.GetInt("MaxShipGrade", 5)
                : 1 + i % 2;
            while (Tables.dataShip.dic[Utility.ToId(ship.RecordID)] is var row && row.Grade < grade)
                ShipAnswers.Rename(visit, ship, Tables.dataShip.GetGrupGradeData(row.ShipGroupId, row.Grade + 1)!);
            Shipyard.Train(ship, ShipExperience);
            if (!isFlagship)
                continue;
            var next = Tables.dataShip.GetGrupGradeData(ship.GroupID, Grade + 1)!;
            visit.Give(RewardType.Item, next.TapeDriveItemId, next.TapeDriveItemCount + 12);
        }
    }

    static void FillStores(Visit visit)
    {
        var data = visit.Data;
        (data.Cash, data.Money, data.PlayToken, data.BoostPoint) = (2480, 316400, 84, 1240);
        data.InventorySlot = 200;
        foreach (var item in Tables.dataItem.dic.Values.Where(static it => it.Is_View != 0))
            visit.Give(RewardType.Item, item.id, 1 + item.id % 7);
        foreach (var card in Tables.dataBoostCard.m_Dic.Keys.Where(static (_, i) => i % 4 == 0).Take(24))
            visit.Give(RewardType.BoostCard, card, 1);
    }

    /// <summary>Adds mails of many kinds and ages, with and without rewards. One of them runs out soon.</summary>
    static void FillMailBox(Visit visit)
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
            var mail = visit.Mail($"{letters[i].Kind}", letters[i].Rewards);
            (mail.Extra, mail.Date) = (letters[i].Extra, visit.Now.AddHours(-5 * (letters.Length - 1 - i)));
            // If it were unread, it would open by itself each time.
            mail.Read = letters[i].Kind == MAIL_TYPE.Shop_Subscribe;
            if (i == 0)
                mail.ExpireDate = visit.Now.AddHours(5);
        }
    }

    /// <summary>
    /// Gives a ship improved parts and material for more, other paints, and a boost card with two more of its kind in the stores.
    /// </summary>
    static void Improve(Visit visit, P_ShipData ship)
    {
        ship.Parts = [6, 5, 4];
        foreach (
            int item in Tables.dataShipParts.m_Dic[ship.GroupID].SelectMany(static it => it[6].NeedItems).Distinct()
        )
            visit.Give(RewardType.Item, item, 24);
        foreach (int paint in Tables.dataShipDecal.dicGroup[ship.GroupID])
            visit.Give(RewardType.Item, paint, 1);
        var card = visit.Data.BoostCardList.Values.First(static it =>
            Tables.dataBoostCard.GetNextGradeIndex(Utility.ToId(it.RecordID)) > 0
        );
        visit.Give(RewardType.BoostCard, Utility.ToId(card.RecordID), 2);
        (ship.BoostCard[0], card.ShipRecordID) = (card.ItemID, ship.RecordID);
    }

    /// <summary>Sends ships of both sides on errands: one is back, one under way. A special errand is on offer.</summary>
    static void SendScouts(Visit visit)
    {
        foreach (var side in new[] { SideType.LightSide, SideType.DarkSide })
        {
            var errands = Tables
                .dataScout.dicSideGroup[side]
                .Values.Where(it =>
                    it.MinAccountLv <= Level && Level <= it.MaxAccountLv && it.Id != ScoutCrew.GuideErrand
                )
                .ToLookup(static it => it.Scout_Type == 2);
            visit.Give(RewardType.SpecialScout, errands[true].First().Id, 1);
            foreach (var (errand, way) in errands[false].Zip([1, 0.4]))
            {
                var end = visit.Now.AddMinutes(errand.ScoutTime * (1 - way));
                visit.Data.ScoutGroupData.ScoutList[$"{errand.Id}"] = new P_ScoutData { EndDate = end };
                foreach (
                    var ship in visit
                        .Data.ShipList.Values.Where(it =>
                            it.ScoutRecordID is null
                            && it.RecordID != visit.Data.FlagShip
                            && Tables.dataShip.dic[Utility.ToId(it.RecordID)].type_side == side
                        )
                        // The best ships stay at home.
                        .OrderByDescending(static it => Tables.dataShip.dic[Utility.ToId(it.RecordID)].Grade)
                        .TakeLast(1)
                )
                    (ship.ScoutRecordID, ship.ScoutEndDate) = ($"{errand.Id}", end);
            }
        }
    }

    /// <summary>
    /// Joins the largest guild on the flagship's side, as its second in command, who can do nearly everything there.
    /// </summary>
    static void JoinGuild(Visit visit)
    {
        var side = Tables.dataShip.dic[Utility.ToId(visit.Data.FlagShip)].type_side;
        var guild = GuildAnswers.All(visit).Where(it => it.Data.SideType == side).MaxBy(static it => it.Members.Count);
        if (guild is null)
            return;
        GuildAnswers.Admit(visit, guild, visit.Account, GuildMemberType.Queen);
        var me = guild.Members[visit.Data._id];
        (me.News, me.Contrib) = (GuildUser_State.In, 740);
        GuildLifeAnswers.Lend(visit.Account, guild, visit.Now.AddHours(-3));
        foreach (var quest in GuildQuestAnswers.QuestsOf(guild, me, visit).Values.Take(3))
            quest.Count = Tables.dataGuildQuestData.m_Dic[Utility.ToId(quest.RecordID)].QuestCount;
        GuildLifeAnswers.Gather(visit, guild);
        visit.KeepGuild();
    }

    /// <summary>Creates four other players: two friends, and two who ask to become friends.</summary>
    static void MeetOthers(AccountStore accounts, Visit visit)
    {
        for (int i = 0; i < others.Length; i++)
        {
            var their = Enter(accounts, others[i], others[i], visit.Now);
            Equip(their, i);
            if (i == LuckyOne)
                FindSomethingRare(their);
            var other = their.Account;
            if (i < 2)
            {
                visit.Account.Friends.Add(other.Data._id);
                other.Friends.Add(visit.Data._id);
            }
            else
            {
                visit.Account.Asked.Add(other.Data._id);
                other.Asking.Add(visit.Data._id, visit.Now);
            }
            accounts.Keep(other);
        }
    }

    /// <summary>Gives each player a portrait and a flagship, so that they can be told apart.</summary>
    static void Equip(Visit their, int number)
    {
        var data = their.Data;
        data.Level = Level - 5 * number;
        data.Thumbnail = data.ThumbnailList.ElementAtOrDefault(1 + number) ?? data.Thumbnail;
        var row = Tables.dataShip.dicGroup.Values.ElementAt((3 + 5 * number) % Tables.dataShip.dicGroup.Count);
        if (!data.ShipList.ContainsKey($"{row.id}"))
            their.Give(RewardType.Ship, row.id, 1);
        var ship = data.ShipList[$"{row.id}"];
        for (int grade = 2; grade <= 4 - number % 3; grade++)
            if (Tables.dataShip.GetGrupGradeData(row.ShipGroupId, grade) is { } next)
                ShipAnswers.Rename(their, ship, next);
        Shipyard.Train(ship, ShipExperience);
        data.FlagShip = ship.RecordID;
    }

    static void FindSomethingRare(Visit their)
    {
        var ship = Tables.dataShip.dicGroup.Values.First(static it => it.IsEpicGrade);
        var card = Tables.dataBoostCard.dicGroup.Values.First(static it => it.Card_Type == BoostCardType.Hero);
        FindAnswers.Spread(
            their,
            [.. their.Give(RewardType.Ship, ship.id, 1), .. their.Give(RewardType.BoostCard, card.Id, 1)]
        );
    }

    /// <summary>Makes friends with some of the game's own pilots, who were last online at different times.</summary>
    static void BefriendPilots(Visit visit)
    {
        foreach (var pilot in visit.Others().Where(static it => it.PilotID % 6 == 2).Take(6).ToArray())
        {
            visit.Account.Friends.Add(pilot.Data._id);
            pilot.Friends.Add(visit.Data._id);
            visit.Keep(pilot);
        }
    }
}
