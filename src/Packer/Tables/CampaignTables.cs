using Vimra.Campaign;

namespace Vimra.Packer;

/// <summary>The campaign: ten flights a side and era, each flown at three difficulties. Every fifth meets a boss.</summary>
static class CampaignTables
{
    static readonly Dictionary<(int Era, int Side), Flight[]> Flights = new()
    {
        [(1, 1)] = SolaceFirst.Flights,
        [(1, 2)] = VigilFirst.Flights,
        [(2, 1)] = SolaceLate.Flights,
        [(2, 2)] = VigilLate.Flights,
    };

    static readonly int[] Fuel = [5, 8, 12];

    // Credits of a stage by era and difficulty: about the cost of a part's next level at that time.
    static readonly int[][] Credits =
    [
        [300, 1800, 3600],
        [2400, 4200, 6000],
    ];

    /// <summary>
    /// The first flights bring a new player flight logs, so that the ships grow as fast as the power that is asked of them.
    /// </summary>
    const int FlightsWithLogs = 3,
        LogsGift = 1010;

    static readonly int[] Entries = [20, 5, 3];

    // The squad's power that makes a flight fair, by era and difficulty. It rises gently, but most of the tenth flights need much
    // more.
    static readonly Dictionary<int, int[][]> Power = new()
    {
        [1] =
        [
            [1100, 1500, 1750, 2300, 2500, 2500, 2850, 2850, 2950, 3050],
            [2800, 3000, 3050, 3100, 3200, 3300, 3400, 3500, 3650, 4400],
            [4600, 4750, 4900, 5050, 5200, 5350, 5500, 5650, 5800, 6600],
        ],
        [2] =
        [
            [1800, 1900, 2000, 2150, 2300, 2500, 2700, 2900, 3100, 3800],
            [3900, 4050, 4200, 4400, 4600, 4850, 5100, 5350, 5600, 6600],
            [6800, 7200, 7600, 8000, 8500, 9000, 9600, 10200, 10800, 13000],
        ],
    };

    /// <summary>A stage as its script needs it.</summary>
    /// <param name="Power">The power that the stage recommends for a squad.</param>
    /// <param name="Strength">The power for which its enemies are made.</param>
    /// <param name="Walls">The power for which enemies are made that draw walls of shots.</param>
    public sealed record Stage(
        int Id,
        string Name,
        int Era,
        int Side,
        int Level,
        int Number,
        int Power,
        Map Map,
        double Strength,
        double Walls,
        int Defends,
        Action<FlightScript> Write
    )
    {
        /// <summary>Writes the wave that the stage's boss calls for help; null for none.</summary>
        public Action<FlightScript>? Calls { get; init; }

        /// <summary>
        /// The name of the stage's script. Other tables name the first five scripts by the ids of their stages.
        /// </summary>
        public string Script => Number <= 5 ? $"Wave_{Id}" : $"Wave_{Id / 1000}_{Number:00}";
    }

    public static IEnumerable<Stage> Stages =>
        from flights in Flights
        from level in Enumerable.Range(1, 3)
        from number in Enumerable.Range(1, flights.Value.Length)
        let place = flights.Key
        let flight = flights.Value[number - 1]
        let power = PowerOf(place.Era, level, number)
        select new Stage(
            Id(place.Era, place.Side, level, number),
            flight.Name,
            place.Era,
            place.Side,
            level,
            number,
            power,
            flight.Map,
            power * flight.Strength[level - 1] / 100.0,
            power * flight.Walls[level - 1] / 100.0,
            flight.Defends,
            flight.Script
        )
        {
            Calls = flight.Calls,
        };

    static int PowerOf(int era, int level, int number) => Power[era][level - 1][number - 1];

    /// <summary>All lines of the campaign's flights, with the ids by which scripts call them.</summary>
    public static IEnumerable<(int Id, string Flight, Pilot Who, string Text)> Lines =>
        from stage in Stages
        where stage.Level == 1
        let flight = Flights[(stage.Era, stage.Side)][stage.Number - 1]
        from line in flight.Lines.Select((it, i) => (FlightScript.SpeechOf(stage, i + 1), flight.Name, it.Who, it.Text))
        select line;

    public static IEnumerable<ComputedTable> All()
    {
        var stages = new ComputedTable("StageData");
        var texts = new ComputedTable("StageString", "id,Name_US,Title_US,Value_US,Condition1_US");
        foreach (var ((era, side), flights) in Flights)
            for (var level = 1; level <= 3; level++)
            for (var number = 1; number <= flights.Length; number++)
            {
                var id = Id(era, side, level, number);
                var flight = flights[number - 1];
                AddStage(stages, Stages.First(it => it.Id == id), flight);
                texts.Row(
                    id,
                    flight.Name,
                    $"{number}. {flight.Name}",
                    flight.Text.Replace(",", "&nbsp;"),
                    flight.Guards
                );
            }
        return [stages, texts];
    }

    static int Id(int era, int side, int level, int number) => (era * 100 + side * 10 + level) * 1000 + number;

    static void AddStage(ComputedTable table, Stage stage, Flight flight)
    {
        var (id, era, side, level, number) = (stage.Id, stage.Era, stage.Side, stage.Level, stage.Number);
        var isLast = number == Flights[(era, side)].Length;
        var fuel = Fuel[level - 1];
        var chapterGift = 1010 + (era - 1) * 2 + side;
        var finds = $"{1100 + level}_{1110 + level}_{1200 + (era - 1) * 2 + side}";
        table.Row(
            ("Id", id),
            ("WaveTable", stage.Script),
            ("StageGroupID", id / 1000),
            ("Is_Historical", 0),
            ("TimeLimit", flight.TimeLimit),
            ("UseShipGroupID", "0"),
            ("StageMissionID", string.Join('_', flight.Stars.Select(it => 100 * level + (int)it))),
            ("RecommendAP", stage.Power),
            ("EnterCount", Entries[level - 1]),
            ("ChargeID", 11),
            ("NeedPlayToken", fuel),
            ("PreviousStage", number),
            ("UnlockStage", number == 1 ? 0 : id - 1),
            ("Reward_Account_Exp", fuel * (level == 1 ? 12 : 24)),
            ("Reward_Ship_Exp", fuel * 10 + 5 * number),
            ("Reward_Credit", Credits[era - 1][level - 1] + 60 * number),
            (
                "First_RewardGroupId",
                isLast ? $"{1000 + level}_{chapterGift}_{finds}"
                : (era, level) is (1, 1) && number <= FlightsWithLogs ? $"{1000 + level}_{LogsGift}_{finds}"
                : $"{1000 + level}_{finds}"
            ),
            ("RewardGroupId", finds),
            ("First_RewardIcon", isLast ? "icon_fragment" : "0"),
            ("ShipRewardIcon", "0"),
            ("BGImage", flight.Picture),
            ("BGIcon", flight.Picture),
            ("MapId", (int)stage.Map),
            ("StringId", id),
            ("Is_Friend", 1),
            ("Mode", flight.Defends > 0 ? 1 : 0),
            ("Mode_Value", flight.Defends),
            ("Mode_IconSub", flight.GuardsSign),
            ("StandardScore", WaveTables.ScoreOf(stage)),
            ("ComboID", 1),
            ("LogEventKey_enter", number == 1 ? $"Chapter_{id / 1000}_enter" : "0"),
            ("LogEventKey_clear", isLast ? $"Chapter_{id / 1000}_clear" : "0"),
            ("EraType", era),
            ("VictorySoundID", 80021),
            ("DefeatSoundID", 80022),
            ("EndingSceneID", isLast ? era * 10 + side : (int)flight.Leaving)
        );
    }
}
