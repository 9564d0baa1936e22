using Vimra.Game;
using Vimra.Server;

namespace Vimra.Packer;

/// <summary>
/// A new player, whose flights are paid by the server's own code. All income goes into the ships at once, and into cases with
/// more of them. Scouting and friends would bring more.
/// </summary>
sealed partial class Career : IDisposable
{
    /// <param name="way">A number for the luck: another one brings other cases and flights.</param>
    public Career(int way = 1) => (store, luck) = (new(folder.FullName), 1000 * way);

    public P_UserData Data => store.Find(id).Data;

    /// <summary>Flights so far, and the hours over which they were spread: fuel has to come back.</summary>
    public int Flights { get; private set; }
    public double Hours => (now - Begin).TotalHours;

    /// <summary>The power that the last stage recommends.</summary>
    public float Recommended { get; private set; }

    /// <summary>Levels and parts of the ships that fly.</summary>
    public string Ships { get; private set; } = "";

    /// <summary>The materials for parts that are left, the commonest first.</summary>
    public string Materials { get; private set; } = "";

    /// <summary>How many levels, grades, skills and parts the last flight has paid for.</summary>
    public int Better { get; private set; }

    /// <summary>Whether the chapter of a stage is open.</summary>
    public bool MayFly(string stage) => Data.StageGroupStateList.ContainsKey(stage[..3]);

    /// <summary>Flies a stage of the campaign, with the ships as they are now. The daily battles come before it.</summary>
    public TrialFlight Fly(string stage)
    {
        if (Flights > 0 && Flights % FlightsADay == 0)
            // A new day has daily battles of its own. They are looked up after its first flight.
            (now, DailyBattle) = (now.Date.AddDays(1) + Begin.TimeOfDay, null);
        while (DailyBattle is { } battle)
            Fly($"{PLAY_DATA.PLAYMODE.DAILY_BATTLE}:{battle}", luck - ++dailyFlights, nameof(C2S_DailyBattleEnd));
        return Fly(stage, luck + ++Flights, nameof(C2S_StageEnd));
    }

    /// <summary>Takes the next flight for a licence, if one is open.</summary>
    public void FlyForLicence()
    {
        seeksLicence = true;
        if (LicenceFlight is { } next)
            Fly($"{PLAY_DATA.PLAYMODE.LICENSE_STAGE}:{next}", luck + ++Flights, nameof(C2S_LicenseStageEnd));
    }

    TrialFlight Fly(string stage, int seed, string end) =>
        TrialFlight.Fly(
            stage,
            seed,
            flight =>
            {
                if (id.Length == 0)
                    LogIn();
                Grow();
                flight.Power = Muster((STAGE_DATA_BASE)Tables.COMMON_STAGE_DATA!);
                return 1;
            },
            flight =>
            {
                now = now.AddSeconds(flight.Seconds);
                Ask(end, flight.Report);
                if (
                    seeksLicence
                    && OpenLicence is { } licence
                    && !ShipsOf(licence.EraType).Any()
                    && Tables.COMMON_STAGE_DATA is STAGE_DATA it
                )
                    TakeAllStars(it.StageGroupID);
                Better = Grow();
                DailyBattle = NextDailyBattle(flight.Power);
                LicenceFlight = NextLicenceFlight();
                Materials = string.Join(
                    ' ',
                    Tables
                        .dataShipParts.m_Dic.Values.SelectMany(it => it)
                        .SelectMany(it => it)
                        .SelectMany(it => it.NeedItems)
                        .Distinct()
                        .Order()
                        .Select(it => ITEM_DATA_LIST.GetItemAllCount($"{it}", Data))
                );
                Ships = string.Join(", ", Flying.Select(it => $"{it.Level} ({string.Join(' ', it.Parts)})"));
            }
        );

    public void Dispose()
    {
        store.Dispose();
        folder.Delete(recursive: true);
    }

    static readonly DateTime Begin = new(2027, 3, 10, 8, 0, 0, DateTimeKind.Utc);

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("vimra");
    readonly AccountStore store;
    readonly int luck;
    string id = "";
    DateTime now = Begin;

    static PLAY_DATA Tables => PLAY_DATA.ins;

    /// <summary>The ships that get all income: those that fly, or those for the licence that is to be earned.</summary>
    IEnumerable<P_ShipData> Flying =>
        ShipsOf(seeksLicence && OpenLicence is { } licence ? licence.EraType : Tables.PLAY_CHAPTER);

    IEnumerable<P_ShipData> ShipsOf(int era) =>
        Data.ShipList.Values.Where(it =>
            Tables.dataShip.dic[Utility.ToId(it.RecordID)] is var row
            && row.type_side == Tables.PLAY_SIDE
            && row.Era_Type == era
        );

    /// <summary>The case for crystals that holds ships of the side that flies.</summary>
    static int CaseOfSide =>
        Tables.dataShop.dic.Values.First(it => it.TabId == ShopTabType.LuckyBox && it.Side == Tables.PLAY_SIDE).Id;

    /// <summary>The case for credits, with materials for ships.</summary>
    static int CaseOfMaterials =>
        Tables
            .dataShop.dic.Values.First(it => it.TabId == ShopTabType.LuckyBox && it.Sell_CoinType == RewardType.Money)
            .Id;

    void LogIn()
    {
        var account = store.LogIn(new C2S_Auth { UserID = "career" }, now);
        id = account.Data._id;
        store.Keep(account);
        store.Store();
        // The first case is a present, and a ship is in it.
        Ask(new C2S_BuyShop { RecordID = $"{Tables.dataSystem.GetValue("Tuto_GachaShopId", 0)}", Count = 1 });
    }

    /// <summary>Waits for fuel and entries, and takes off with the last squads. A new ship leads the second one.</summary>
    /// <returns>The power of the first squad.</returns>
    int Muster(STAGE_DATA_BASE stage)
    {
        var flight = stage as STAGE_DATA;
        int fuel = flight?.NeedPlayToken ?? (stage as DAILY_BATTLE_STAGE_DATA)?.NeedPlayToken ?? 0;
        while (Data.PlayToken < fuel || flight is not null && EntriesLeft(flight) < 1)
        {
            now = now.AddMinutes(5);
            Ask(new C2S_ServerTime());
        }
        Recommended = stage.RecommentAP;
        NetworkManager.ins.userData = Data;
        Tables.dataShip.CheckGroupIndex(Data);
        var squads = Squads.For(
            stage switch
            {
                DAILY_BATTLE_STAGE_DATA it => new DailyBattleSortie(it),
                LICENSE_STAGE_DATA it => new LicenceSortie(it),
                _ => new CampaignSortie(flight!),
            }
        );
        if (squads.Count == 0)
            squads.FillStrongest();
        int[] others =
        [
            .. Data.ShipList.Keys.Select(Utility.ToId).Where(it => squads.MayFly(it) && !squads.Ships.Contains(it)),
        ];
        if (others is [var newcomer] && squads.Ships[Squads.Size] == Squads.Empty)
            squads.Put(Squads.Size, newcomer);
        (Tables.PLAY_SHIP, Tables.PLAY_WING) = (squads.Leaders, squads.Wingmen);
        string id = $"{stage.Id}";
        List<string> ships = [.. squads.Ships.Select(it => it > 0 ? $"{it}" : null!)];
        Ask(
            stage switch
            {
                DAILY_BATTLE_STAGE_DATA => new C2S_DailyBattleStart { RecordID = id, ShipList = ships },
                LICENSE_STAGE_DATA => new C2S_LicenseStageStart { RecordID = id, ShipList = ships },
                _ => new C2S_StageStart { RecordID = id, ShipList = ships },
            }
        );
        NetworkManager.ins.userData = Data;
        return squads.PowerOf(0, 0).Own;
    }

    bool seeksLicence;

    /// <summary>The next flight for a licence; null if none is open, or if its first ship is missing.</summary>
    int? LicenceFlight { get; set; }

    int? NextLicenceFlight() =>
        OpenLicence is { } licence && ShipsOf(licence.EraType).Any()
            ? Tables
                .dataLicenseStageData.dicGroup[licence.Id]
                .Find(it => it.Id > Utility.ToId(Data.LicenseStageList.GetValueOrDefault($"{licence.Id}")))
                ?.Id
            : null;

    /// <summary>The licence that the side that flies can earn now, or as soon as it has the first ship for it.</summary>
    LICENSE_DATA? OpenLicence =>
        Tables
            .dataLicenseData.dicSide[Tables.PLAY_SIDE]
            .Find(it =>
                !Data.LicenseList.Contains($"{it.Id}")
                && LICENSE_DATA_LIST.IsConditionCheck(it, Data, withoutShip: true)
            );

    /// <summary>
    /// Gives all stars of a chapter. Its last reward is the first ship for the next licence, and the pilot doesn't fly for stars
    /// as players do.
    /// </summary>
    void TakeAllStars(int chapter)
    {
        var context = new RequestContext(store, store.Find(id), now);
        CampaignAnswers.Clear(context, Tables.dataStageGroup.m_GroupDic[chapter]);
        store.Keep(context.Account);
        store.Store();
    }

    int EntriesLeft(STAGE_DATA stage)
    {
        var chapter = store.Find(id).Chapters.GetValueOrDefault($"{stage.StageGroupID}");
        return stage.EnterCount - (chapter?.StageList.GetValueOrDefault($"{stage.Id}")?.DailyPlayCount ?? 0);
    }

    /// <summary>
    /// Fetches all rewards, and puts them into the ships that fly: a new grade first, then the cheapest improvement.
    /// </summary>
    /// <returns>The number of improvements.</returns>
    int Grow()
    {
        int better = 0;
        Fetch();
        while (TryAsk(new C2S_BuyShop { RecordID = $"{CaseOfSide}", Count = 1 })) { }
        while (!SavesForGrade(ref better))
            if (Wishes().OrderBy(it => it.Cost).Any(it => TryAsk(it.Request)))
                better++;
            else if (!TryAsk(new C2S_BuyShop { RecordID = $"{CaseOfMaterials}", Count = 1 }))
                break;
        return better;
    }

    /// <summary>
    /// Takes the grades that are ready. Answers true if only the credits for one are missing: then all credits are saved for it.
    /// </summary>
    bool SavesForGrade(ref int better)
    {
        foreach (var ship in Flying.ToArray())
        {
            var row = Tables.dataShip.dic[Utility.ToId(ship.RecordID)];
            if (
                Tables.dataShip.GetGrupGradeData(row.ShipGroupId, row.Grade + 1) is not { } next
                || ship.Level < next.Condition_ShipLevel
                || !Data.ItemList.Values.Any(it =>
                    it.RecordID == $"{next.TapeDriveItemId}" && it.Stack >= next.TapeDriveItemCount
                )
            )
                continue;
            if (!TryAsk(new C2S_ShipGradeUp { GroupID = row.ShipGroupId }))
                return true;
            better++;
        }
        return false;
    }

    IEnumerable<(int Cost, object Request)> Wishes()
    {
        foreach (var ship in Flying)
        {
            var row = Tables.dataShip.dic[Utility.ToId(ship.RecordID)];
            foreach (var log in Tables.dataItem.dic.Values)
                if (ITEM_DATA_LIST.IsShipLevelUpItem(log.MainType, log.SubType))
                    yield return (
                        ship.Level,
                        new C2S_ShipExpUp
                        {
                            RecordID = ship.RecordID,
                            ItemRecordID = $"{log.id}",
                            Stack = 1,
                        }
                    );
            foreach (var (skill, level) in ship.SkillList)
                if (Shipyard.SkillLevels(row.ShipGroupId, skill).ElementAtOrDefault(level - 1) is { } step)
                    yield return (step.Cost, new C2S_ShipSkillUp { RecordID = ship.RecordID, SkillRecordID = skill });
            var parts = Tables.dataShipParts.m_Dic[row.ShipGroupId];
            for (int part = 0; part < parts.Count; part++)
                yield return (
                    parts[part][ship.Parts[part] - 1].Cost,
                    new C2S_ShipPartsUp
                    {
                        RecordID = ship.RecordID,
                        TabID = part + 1,
                        CurPartsLevel = ship.Parts[part],
                    }
                );
        }
    }

    bool TryAsk(object request)
    {
        try
        {
            Ask(request);
            return true;
        }
        catch (Refusal)
        {
            store.Undo();
            return false;
        }
    }

    void Ask(object request) => Ask(request.GetType().Name, request);

    void Ask(string name, object request)
    {
        var context = new RequestContext(store, store.Find(id), now);
        context.CatchUp();
        Answers.Answer(name, Json.Write(request), context);
        Answers.After(context);
        store.Keep(context.Account);
        store.Store();
    }
}
