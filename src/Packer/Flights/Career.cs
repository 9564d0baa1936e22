using Vimra.Game;
using Vimra.Server;

namespace Vimra.Packer;

/// <summary>
/// A new player, whose flights are paid by the server's own code. All income goes into the ships at once, and into cases with
/// more of them. Scouting and friends would bring more.
/// </summary>
sealed partial class Career : IDisposable
{
    static readonly DateTime Begin = new(2027, 3, 10, 8, 0, 0, DateTimeKind.Utc);

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("vimra");
    readonly AccountStore store;
    readonly int firstSeed;
    string userId = "";
    DateTime now = Begin;

    /// <param name="seed">The seed of chance: another one brings other cases and flights.</param>
    public Career(int seed = 1)
    {
        store = new(folder.FullName);
        firstSeed = 1000 * seed;
    }

    public void Dispose()
    {
        store.Dispose();
        folder.Delete(recursive: true);
    }

    public P_UserData Data => store.Find(userId).Data;

    /// <summary>The flights so far, without daily battles.</summary>
    public int Flights { get; private set; }

    /// <summary>The flights whose faults are still to be printed, those of daily battles and licences among them.</summary>
    public List<TrialFlight> Flown { get; } = [];

    /// <summary>The hours over which the flights were spread: fuel has to come back.</summary>
    public double Hours => (now - Begin).TotalHours;

    /// <summary>The power that the last stage recommends.</summary>
    public float Recommended { get; private set; }

    /// <summary>The levels of the ships that fly, and of their parts, as text.</summary>
    public string Ships { get; private set; } = "";

    /// <summary>The counts of the materials for parts that are left, the commonest first, as text.</summary>
    public string Materials { get; private set; } = "";

    /// <summary>How many levels, grades, skills and parts the last flight has paid for.</summary>
    public int Improvements { get; private set; }

    /// <summary>Whether the chapter of a stage is open.</summary>
    public bool MayFly(string stage) => Data.StageGroupStateList.ContainsKey(stage[..3]);

    /// <summary>Flies a stage of the campaign, with the ships as they are now. The daily battles come before it.</summary>
    /// <param name="forLicence">Whether the income goes into the ships for the next licence.</param>
    public TrialFlight Fly(string stage, bool forLicence = false)
    {
        seeksLicence = forLicence;
        if (Flights > 0 && Flights % FlightsADay == 0)
            BeginDay();
        while (dailyBattle is { } battle)
            Fly($"{PLAY_DATA.PLAYMODE.DAILY_BATTLE}:{battle}", firstSeed - ++dailyFlights, nameof(C2S_DailyBattleEnd));
        return Fly(stage, firstSeed + ++Flights, nameof(C2S_StageEnd));
    }

    /// <param name="end">The request that ends a flight of this kind.</param>
    TrialFlight Fly(string stage, int seed, string end)
    {
        var flown = TrialFlight.Fly(stage, seed, TakeOff, flight => Land(flight, end));
        Flown.Add(flown);
        return flown;
    }

    /// <returns>The factor by which the squad is stronger than its ships.</returns>
    float TakeOff(TrialFlight flight)
    {
        if (userId.Length == 0)
            LogIn();
        SpendIncome();
        flight.Power = Start((STAGE_DATA_BASE)Tables.COMMON_STAGE_DATA!);
        return 1;
    }

    void Land(TrialFlight flight, string end)
    {
        now = now.AddSeconds(flight.Seconds);
        Send(end, flight.Report);
        if (
            seeksLicence
            && OpenLicence is { } licence
            && !ShipsOf(licence.EraType).Any()
            && Tables.COMMON_STAGE_DATA is STAGE_DATA stage
        )
            TakeAllStars(stage.StageGroupID);
        Improvements = SpendIncome();
        dailyBattle = NextDailyBattle(flight.Power);
        licenceFlight = NextLicenceFlight();
        Materials = string.Join(
            ' ',
            Tables
                .dataShipParts.m_Dic.Values.SelectMany(static ship => ship)
                .SelectMany(static part => part)
                .SelectMany(static level => level.NeedItems)
                .Distinct()
                .Order()
                .Select(it => ITEM_DATA_LIST.GetItemAllCount($"{it}", Data))
        );
        Ships = string.Join(", ", Flying.Select(static it => $"{it.Level} ({string.Join(' ', it.Parts)})"));
    }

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

    void LogIn()
    {
        var account = store.LogIn(new C2S_Auth { UserID = "career" }, now);
        userId = account.Data._id;
        store.Keep(account);
        store.Store();
        // The first case is a present, and a ship is in it.
        Send(new C2S_BuyShop { RecordID = $"{Tables.dataSystem.GetValue("Tuto_GachaShopId", 0)}", Count = 1 });
    }

    /// <summary>Starts a flight with the last squads, as soon as there is fuel for it.</summary>
    /// <returns>The power of the first squad.</returns>
    int Start(STAGE_DATA_BASE stage)
    {
        WaitForEntry(stage);
        Recommended = stage.RecommentAP;
        NetworkManager.ins.userData = Data;
        Tables.dataShip.CheckGroupIndex(Data);
        var squads = ChooseSquads(stage);
        (Tables.PLAY_SHIP, Tables.PLAY_WING) = (squads.Leaders, squads.Wingmen);
        string id = $"{stage.Id}";
        List<string> ships = [.. squads.Ships.Select(static it => it > 0 ? $"{it}" : null!)];
        Send(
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

    void WaitForEntry(STAGE_DATA_BASE stage)
    {
        int fuel = stage switch
        {
            STAGE_DATA it => it.NeedPlayToken,
            DAILY_BATTLE_STAGE_DATA it => it.NeedPlayToken,
            _ => 0,
        };
        while (Data.PlayToken < fuel || stage is STAGE_DATA flight && EntriesLeft(flight) < 1)
        {
            now = now.AddMinutes(5);
            Send(new C2S_ServerTime());
        }
    }

    /// <summary>The squads of the last flight of this kind, or the strongest one. A new ship leads the second one.</summary>
    static Squads ChooseSquads(STAGE_DATA_BASE stage)
    {
        var squads = Squads.For(
            stage switch
            {
                DAILY_BATTLE_STAGE_DATA it => new DailyBattleSortie(it),
                LICENSE_STAGE_DATA it => new LicenceSortie(it),
                _ => new CampaignSortie((STAGE_DATA)stage),
            }
        );
        if (squads.Count == 0)
            squads.FillStrongest();
        var others = NetworkManager
            .ins.userData.ShipList.Keys.Select(Utility.ToId)
            .Where(it => squads.MayFly(it) && !squads.Ships.Contains(it))
            .ToArray();
        if (others is [var newcomer] && squads.Ships[Squads.Size] == Squads.Empty)
            squads.Put(Squads.Size, newcomer);
        return squads;
    }

    int EntriesLeft(STAGE_DATA stage)
    {
        var chapter = store.Find(userId).Chapters.GetValueOrDefault($"{stage.StageGroupID}");
        return stage.EnterCount - (chapter?.StageList.GetValueOrDefault($"{stage.Id}")?.DailyPlayCount ?? 0);
    }

    bool TrySend(object request)
    {
        try
        {
            Send(request);
            return true;
        }
        catch (Refusal)
        {
            store.Undo();
            return false;
        }
    }

    void Send(object request) => Send(request.GetType().Name, request);

    void Send(string name, object request)
    {
        var context = new RequestContext(store, store.Find(userId), now);
        context.CatchUp();
        Answers.Answer(name, Json.Write(request), context);
        Answers.After(context);
        store.Keep(context.Account);
        store.Store();
    }
}
