using Vimra.Campaign;

namespace Vimra.Packer;

/// <summary>The campaign: ten flights a side and era, each flown at three difficulties. Every fifth meets a boss.</summary>
static class CampaignTables
{
    static readonly (Era Era, Side Side, Flight[] Flights)[] Chapters =
    [
        (Era.FirstLight, Side.Solace, SolaceFirst.Flights),
        (Era.FirstLight, Side.Vigil, VigilFirst.Flights),
        (Era.Afterglow, Side.Solace, SolaceLate.Flights),
        (Era.Afterglow, Side.Vigil, VigilLate.Flights),
    ];

    // By difficulty: what a flight costs, and how often a stage can be flown on a day.
    static readonly (int Fuel, int Entries)[] Difficulties = [(Fuel: 5, Entries: 20), (8, 5), (12, 3)];

    // Credits of a stage by era and difficulty: about the cost of a part's next level at that time.
    static readonly int[][] Credits =
    [
        [300, 1800, 3600],
        [2400, 4200, 6000],
    ];

    /// <summary>
    /// The first flights bring a new player flight logs, so that the ships grow as fast as the power that is asked of them.
    /// </summary>
    const int FlightsWithLogs = 3;

    // Groups of RewardData. The number of the difficulty is added to these.
    const int FirstClear = 1000,
        Salvage = 1100,
        Materials = 1110;

    // The number of the chapter is added to these.
    const int ChapterEnd = 1010,
        Tapes = 1200;

    const int Logs = 1010;

    // The squad's power that makes a flight fair, by era and difficulty. It rises gently, but most of the tenth flights need much
    // more.
    static readonly Dictionary<Era, int[][]> Power = new()
    {
        [Era.FirstLight] =
        [
            [1100, 1500, 1750, 2300, 2500, 2500, 2850, 2850, 2950, 3050],
            [2800, 3000, 3050, 3100, 3200, 3300, 3400, 3500, 3650, 4400],
            [4600, 4750, 4900, 5050, 5200, 5350, 5500, 5650, 5800, 6600],
        ],
        [Era.Afterglow] =
        [
            [1800, 1900, 2000, 2150, 2300, 2500, 2700, 2900, 3100, 3800],
            [3900, 4050, 4200, 4400, 4600, 4850, 5100, 5350, 5600, 6600],
            [6800, 7200, 7600, 8000, 8500, 9000, 9600, 10200, 10800, 13000],
        ],
    };

    /// <summary>A stage as its script needs it.</summary>
    /// <param name="Era">The era; outside the campaign such as <see cref="FlightScript.OtherModes"/>.</param>
    /// <param name="Power">The power that the stage recommends for a squad.</param>
    /// <param name="Strength">The power for which its enemies are made.</param>
    /// <param name="Walls">The power for which enemies are made that draw walls of shots.</param>
    /// <param name="Guards">Whether the squad guards something behind it, which enemies damage that get past.</param>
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
        bool Guards,
        Action<FlightScript> Write
    )
    {
        /// <summary>Writes the wave that the stage's boss calls for help; null for none.</summary>
        public Action<FlightScript>? Reinforcements { get; init; }

        /// <summary>Whether the lead leaves alone after a victory, without the squad.</summary>
        public bool LeavesAlone { get; init; }

        /// <summary>
        /// The name of the stage's script. Other tables name the first five scripts by the ids of their stages.
        /// </summary>
        public string Script => Number <= 5 ? $"Wave_{Id}" : $"Wave_{Id / 1000}_{Number:00}";
    }

    public static IEnumerable<Stage> Stages => All.Select(static it => it.Stage);

    static IEnumerable<(Stage Stage, Flight Flight)> All =>
        from chapter in Chapters
        from level in Enumerable.Range(1, 3)
        from entry in chapter.Flights.Index()
        let flight = entry.Item
        let number = entry.Index + 1
        let power = PowerOf(chapter.Era, level, number)
        select (
            new Stage(
                Id: ((int)chapter.Era * 100 + (int)chapter.Side * 10 + level) * 1000 + number,
                flight.Name,
                (int)chapter.Era,
                (int)chapter.Side,
                level,
                number,
                power,
                flight.Map,
                Strength: power * flight.Strength[level - 1] / 100.0,
                Walls: power * flight.Walls[level - 1] / 100.0,
                Guards: flight.GuardedHull > 0,
                flight.Script
            )
            {
                Reinforcements = flight.Reinforcements,
                LeavesAlone = flight.Leaving == Leaving.Fast,
            },
            flight
        );

    static int PowerOf(Era era, int level, int number) =>
        Power[era][level - 1].ElementAtOrDefault(number - 1) is > 0 and var power
            ? power
            : throw new InvalidDataException($"Power in CampaignTables.cs has no value for flight {number} of {era}.");

    /// <summary>All lines of the campaign's flights, with the ids by which scripts call them.</summary>
    public static IEnumerable<(int Id, string Flight, Pilot Who, string Text)> Lines =>
        from it in All
        where it.Stage.Level == 1
        from line in it.Flight.Lines.Index()
        select (FlightScript.SpeechOf(it.Stage, line.Index + 1), it.Flight.Name, line.Item.Who, line.Item.Text);

    public static IEnumerable<ComputedTable> Tables()
    {
        var stages = new ComputedTable("StageData");
        var texts = new ComputedTable("StageString", "id,Name_US,Title_US,Value_US,Condition1_US");
        foreach (var (stage, flight) in All)
        {
            AddStage(stages, stage, flight);
            texts.Row(stage.Id, flight.Name, $"{stage.Number}. {flight.Name}", flight.Text, flight.GuardedName);
        }
        return [stages, texts];
    }

    // The row of ChargeData with which players buy further entries.
    const int EntryCharge = 11;

    /// <summary>Adds the row of a stage. Its columns are explained at <see cref="Game.STAGE_DATA"/>.</summary>
    static void AddStage(ComputedTable table, Stage stage, Flight flight)
    {
        var (id, era, side, level, number) = (stage.Id, stage.Era, stage.Side, stage.Level, stage.Number);
        var chapter = (era - 1) * 2 + side;
        var isLast = number == Chapters[chapter - 1].Flights.Length;
        var (fuel, entries) = Difficulties[level - 1];
        var finds = $"{Salvage + level}_{Materials + level}_{Tapes + chapter}";
        table.Row(
            ("Id", id),
            ("WaveTable", stage.Script),
            ("StageGroupID", id / 1000),
            ("Is_Historical", 0),
            ("TimeLimit", flight.TimeLimit),
            ("UseShipGroupID", "0"),
            ("StageMissionID", string.Join('_', flight.Stars.Select(it => 100 * level + (int)it))),
            ("RecommendAP", stage.Power),
            ("EnterCount", entries),
            ("ChargeID", EntryCharge),
            ("NeedPlayToken", fuel),
            ("PreviousStage", number),
            ("UnlockStage", number == 1 ? 0 : id - 1),
            ("Reward_Account_Exp", fuel * (level == 1 ? 12 : 24)),
            ("Reward_Ship_Exp", fuel * 10 + 5 * number),
            ("Reward_Credit", Credits[era - 1][level - 1] + 60 * number),
            (
                "First_RewardGroupId",
                isLast ? $"{FirstClear + level}_{ChapterEnd + chapter}_{finds}"
                : (era, level) is (1, 1) && number <= FlightsWithLogs ? $"{FirstClear + level}_{Logs}_{finds}"
                : $"{FirstClear + level}_{finds}"
            ),
            ("RewardGroupId", finds),
            ("First_RewardIcon", isLast ? "icon_fragment" : "0"),
            ("ShipRewardIcon", "0"),
            ("BGImage", flight.Picture),
            ("BGIcon", flight.Picture),
            ("MapId", (int)stage.Map),
            ("StringId", id),
            ("Is_Friend", 1),
            ("Mode", stage.Guards ? 1 : 0),
            ("Mode_Value", flight.GuardedHull),
            ("Mode_IconSub", flight.GuardedSign),
            ("StandardScore", WaveTables.ScoreOf(stage)),
            ("ComboID", 1),
            ("LogEventKey_enter", number == 1 ? $"Chapter_{id / 1000}_enter" : "0"),
            ("LogEventKey_clear", isLast ? $"Chapter_{id / 1000}_clear" : "0"),
            ("EraType", era),
            ("VictorySoundID", SoundIds.Victory),
            ("DefeatSoundID", SoundIds.Defeat),
            ("EndingSceneID", isLast ? era * 10 + side : (int)flight.Leaving)
        );
    }
}
