namespace Vimra.Packer;

/// <summary>The campaign: five stages a side and era, each flown at three difficulties.</summary>
static class CampaignTables
{
    // Per era and side, in order of flight: name, map, space backdrop, what the pilots are told.
    static readonly Dictionary<(int Era, int Side), (string Name, int Map, string Space, string Text)[]> Flights = new()
    {
        [(1, 1)] =
        [
            ("Morning patrol", 11, "Harbour", "A patrol that should have been dull."),
            ("Glass rain", 12, "Saltglass", "Something grows in the cracks of the moon."),
            ("Down the steps", 13, "Cinder", "Follow the seeds to where they land."),
            ("Hold the wall", 17, "Tidewall", "Nobody has climbed the wall before. Keep it so."),
            ("Ninth bell", 16, "Ninebell", "Eight bells answer. Go and ask the ninth."),
        ],
        [(1, 2)] =
        [
            ("Night shift", 18, "Underlight", "Count the lamps. There is one too many."),
            ("Lamps out", 14, "Lantern", "They go out one after the other, towards us."),
            ("The long way down", 15, "Shelf", "The short way is overgrown."),
            ("Broken glass", 12, "Saltglass", "Fly slowly. It hears with its thorns."),
            ("What the ash kept", 13, "Cinder", "It slept under the ash for a hundred years."),
        ],
        [(2, 1)] =
        [
            ("Second sunrise", 11, "Harbour", "There is another line behind the line."),
            ("Tide against stone", 17, "Tidewall", "The wall remembers who built it."),
            ("Letters from the shelf", 15, "Shelf", "Someone has been writing to us for years."),
            ("Nine answers", 16, "Ninebell", "All nine ring. None of them for us."),
            ("The last hour of day", 14, "Lantern", "Bring back the light before it sets."),
        ],
        [(2, 2)] =
        [
            ("Quiet tools", 18, "Underlight", "The old workshops are running again."),
            ("Cold forge", 13, "Cinder", "No fire, and still the iron glows."),
            ("A bell under water", 16, "Ninebell", "It rings when the tide turns. It is turning."),
            ("Glass for the lanterns", 12, "Saltglass", "We need ten panes. They need the whole moon."),
            ("The first hour of night", 17, "Tidewall", "Whatever happens, keep one lamp lit."),
        ],
    };

    static readonly string[] Missions = ["1_2_3", "4_5_6", "7_8_9"];
    static readonly int[] Fuel = [5, 8, 12];
    static readonly int[] Entries = [20, 5, 3];

    // The squad's power that makes a chapter fair, at its first stage and gained with each further one.
    static readonly Dictionary<int, (int First, int Step)[]> Power = new()
    {
        [1] = [(1500, 150), (2600, 400), (5200, 500)],
        [2] = [(4200, 400), (7000, 600), (10000, 2000)],
    };

    /// <summary>A stage as its script needs it. <see cref="Power"/> is what makes it fair.</summary>
    public sealed record Stage(int Id, string Name, int Era, int Side, int Level, int Number, int Power, bool IsLast);

    public static IEnumerable<Stage> Stages =>
        from flights in Flights
        from level in Enumerable.Range(1, 3)
        from number in Enumerable.Range(1, flights.Value.Length)
        let place = flights.Key
        select new Stage(
            Id(place.Era, place.Side, level, number),
            flights.Value[number - 1].Name,
            place.Era,
            place.Side,
            level,
            number,
            PowerOf(place.Era, level, number),
            number == flights.Value.Length
        );

    static int PowerOf(int era, int level, int number)
    {
        var (first, step) = Power[era][level - 1];
        return first + step * (number - 1);
    }

    public static IEnumerable<ComputedTable> All()
    {
        var stages = new ComputedTable(
            "StageData",
            "Id,WaveTable,StageGroupID,Is_Historical,TimeLimit,UseShipGroupID,StageMissionID,RecommendAP,EnterCount,"
                + "ChargeID,NeedPlayToken,PreviousStage,UnlockStage,Reward_Account_Exp,Reward_Ship_Exp,Reward_Credit,"
                + "First_RewardGroupId,RewardGroupId,First_RewardIcon,ShipRewardIcon,BGImage,BGIcon,MapId,StringId,"
                + "Is_Friend,Mode,StandardScore,ComboID,LogEventKey_enter,LogEventKey_clear,EraType,VictorySoundID,DefeatSoundID,EndingSceneID"
        );
        var texts = new ComputedTable("StageString", "id,Name_US,Title_US,Value_US");
        foreach (var ((era, side), flights) in Flights)
            for (var level = 1; level <= 3; level++)
            for (var number = 1; number <= flights.Length; number++)
            {
                var id = Id(era, side, level, number);
                var (name, _, _, text) = flights[number - 1];
                AddStage(stages, era, side, level, number, flights[number - 1]);
                texts.Row(id, name, $"{number}. {name}", text.Replace(",", "&nbsp;"));
            }
        return [stages, texts];
    }

    static int Id(int era, int side, int level, int number) => (era * 100 + side * 10 + level) * 1000 + number;

    static void AddStage(
        ComputedTable table,
        int era,
        int side,
        int level,
        int number,
        (string Name, int Map, string Space, string Text) flight
    )
    {
        var id = Id(era, side, level, number);
        var last = number == Flights[(era, side)].Length;
        var fuel = Fuel[level - 1];
        var chapterGift = 1010 + (era - 1) * 2 + side;
        table.Row(
            id,
            $"Wave_{id}",
            id / 1000,
            0,
            last ? 240 : 180,
            "0",
            Missions[level - 1],
            PowerOf(era, level, number),
            Entries[level - 1],
            11,
            fuel,
            number,
            number == 1 ? 0 : id - 1,
            fuel * 12,
            fuel * 10,
            300 * level * era + 60 * number,
            last ? $"{1000 + level}_{chapterGift}" : 1000 + level,
            $"{1100 + level}_{1200 + (era - 1) * 2 + side}",
            "0",
            "0",
            flight.Space,
            flight.Space,
            flight.Map,
            id,
            1,
            0,
            WaveTables.ScoreOf(Stages.First(it => it.Id == id)),
            1,
            "0",
            "0",
            era,
            80021,
            80022,
            last ? era * 10 + side : 0
        );
    }
}
