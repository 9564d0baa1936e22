using Vimra.Campaign;
using Vimra.Game;
using static Vimra.Packer.EnemyTables;

namespace Vimra.Packer;

/// <summary>The scripts of the campaign's flights, and those that are for the stage editor and for calls.</summary>
static class WaveTables
{
    public static IEnumerable<ComputedTable> All() =>
        [
            .. CampaignTables.Stages.Select(it => Write(it).Table),
            FirstFlight(),
            Practice(),
            .. from level in Enumerable.Range(1, 3)
            from side in (Side[])[Side.Solace, Side.Vigil]
            select EpicFlight(side, level),
            .. Campaign.ReliefFlights.All(),
            .. Campaign.SideFlights.All(),
            Shuttles(),
            CalledByEnemies(),
        ];

    /// <summary>The score of all enemies of a stage.</summary>
    public static int ScoreOf(CampaignTables.Stage stage) => Write(stage).Score;

    static FlightScript Write(CampaignTables.Stage stage)
    {
        var script = new FlightScript(stage);
        stage.Write(script);
        return script.Finish();
    }

    /// <summary>
    /// A new player's first flight, alone and two minutes long: to steer, to dodge, and the large button, which also brings down
    /// the boss at its end. The film behind that is the only way out.
    /// </summary>
    static ComputedTable FirstFlight()
    {
        var first = CampaignTables.Stages.First() with { Strength = 35 };
        var script = new FlightScript("Wave_Tutorial", first);
        script
            .Wave()
            .Do(ACT_TYPE.TutorialMoveGuide, 1, 0.5)
            .Speak(SpeechTables.GoodMorning, 1)
            .Fly(Formation.Pair, EnemyKind.Mine, 3.5);
        script
            .Wave()
            .Do(ACT_TYPE.TutorialMoveGuide, 0)
            .Speak(SpeechTables.FirstEnemies, 0.5)
            .Fly(Formation.Three, EnemyKind.Mite, 1);
        script
            .Wave()
            .Speak(SpeechTables.FirstShots, 0.5)
            .Fly(Formation.Arrow, EnemyKind.Mite)
            .Fly(Formation.ChainLeft, EnemyKind.Mite, 4);
        script
            .Wave()
            .Fly(Formation.Front, EnemyKind.Mite)
            .Fly(Formation.Horns, EnemyKind.Mite, 0.5)
            .Speak(SpeechTables.FirstCrowd, 2.5)
            .Do(ACT_TYPE.btnVimraCall, 1, 3.5);
        script
            .Wave()
            .Speak(SpeechTables.LastEnemies, 0.5)
            .Fly(Formation.Alone, EnemyKind.Burr, 1)
            .Fly(Formation.Pair, EnemyKind.Mite, 3);
        script.Boss(EnemyKind.FirstBurr).Speak(SpeechTables.FirstBoss, 7.5).Do(ACT_TYPE.btnVimraCall, 1, 9);
        return script
            .Wave(0)
            .Notify(Notice.SkyIsClear, 0.5)
            // The words of pilots take the place of the notice.
            .Speak(SpeechTables.FirstVictory, 2.1)
            .Film(HomeFromFirstFlight, 5.6)
            .Table;
    }

    // A row of CutSceneData.
    const int HomeFromFirstFlight = 1;

    /// <summary>The freight that comes in the league when the gauge is full. It leaves some time behind.</summary>
    static ComputedTable Shuttles()
    {
        var script = new FlightScript("VolunteerData", "Shuttles");
        const int Gap = 32;
        int shuttle = Id(EnemyKind.Shuttle, CampaignTables.Stages.First().Power);
        // The first call brings one, the next ones bring more, each on another way.
        Arrival[] ways = [Arrival.Straight, Arrival.BowFromLeft, Arrival.BowFromRight];
        foreach (var (i, way) in ways.Index())
        {
            int count = i + 1;
            script.CalledWave(number: count);
            // Side by side all the way: one that came later would fly through the others where they turn.
            for (int place = 0; place < count; place++)
                script.Call(shuttle, x: Gap * place - Gap / 2 * (count - 1), path: way);
        }
        return script.Table;
    }

    static ComputedTable CalledByEnemies()
    {
        var script = new FlightScript("AICallWaveData", "Called by enemies");
        foreach (var stage in CampaignTables.Stages)
            if (stage.Reinforcements is { } write)
                script.ReinforcementsOf(stage, write);
        return script.Table;
    }

    // The stages of the editor: they show what the campaign doesn't use. Their power is that of a squad in mid-game.
    const int Practised = 4500;

    /// <summary>
    /// A wave for each task that can clear one. Until it is done, its enemies come again. The way to the buoy is the last: only
    /// there it has an end.
    /// </summary>
    static ComputedTable Practice()
    {
        var script = new FlightScript("Wave_Practice", "Practice");
        (Goal Task, EnemyKind Who, Formation First, Formation Second)[] waves =
        [
            (Goal.ClearTheWay, EnemyKind.Mite, Formation.Arrow, Formation.ChainLeft),
            (Goal.LetMissilesPass, EnemyKind.Sentry, Formation.ChainLeft, Formation.ChainRight),
            (Goal.DownOrPast, EnemyKind.Burr, Formation.ChainRight, Formation.Gate),
            (Goal.ReachTheBuoy, EnemyKind.Dart, Formation.Gate, Formation.OverTheTop),
        ];
        foreach (var (task, who, first, second) in waves)
        {
            script.Wave().TaskOfWave(task);
            if (task == Goal.ReachTheBuoy)
                script.Call(FarBuoy, delay: 2000);
            int enemies = script.NextRow;
            CallGroup(script, first, who, after: 1);
            CallGroup(script, second, who, after: 6);
            script.Do(ACT_TYPE.GoToId, enemies, 14);
        }
        return script.End();
    }

    /// <summary>
    /// Calls a group of enemies that suit no stage, but <see cref="Practised"/>. <see cref="FlightScript.Fly"/> takes their power
    /// from its stage, and this script has none.
    /// </summary>
    /// <param name="after">Seconds.</param>
    static void CallGroup(FlightScript script, Formation formation, EnemyKind who, int after)
    {
        foreach (var (delay, x, z) in formation.Places)
            script.Call(Id(who, Practised), 1000 * after + delay, x, z, formation.Path);
    }

    /// <summary>
    /// A great battle: the road leads on whether its waves are beaten or not, and the last of its points asks for what only these
    /// battles ask. They are for the ships that these stages lend.
    /// </summary>
    static ComputedTable EpicFlight(Side side, int level)
    {
        bool isSolace = side == Side.Solace;
        int lent = Lent[(int)side - 1][level - 1];
        var like = CampaignTables.Stages.First(it =>
            (it.Era, it.Side, it.Level, it.Number) == ((int)Era.FirstLight, (int)side, level, 5)
        );
        var script = new FlightScript(
            $"Wave_EPIC_{(isSolace ? "Bridge" : "Gate")}_{level}",
            like with
            {
                Strength = lent,
                Walls = lent * RoadWalls[(int)side - 1][level - 1],
            }
        )
        {
            IsOfRoad = true,
        };
        script.Wave(0).Do(ACT_TYPE.WavePoint, Road).Guns(EnemyKind.Bombard, aside: 62, height: -24, 480, 640, 800);
        // Bells on the one road, moths on the other
        var small = isSolace ? EnemyKind.Chime : EnemyKind.Lackey;
        Next().Fly(Formation.Arrow, small).Fly(Formation.Three, EnemyKind.Burr, 4);
        Next()
            .Draw(Wall(Walls.RoadHalves, fromLevel: 3))
            .Fly(Formation.ChainLeft, small)
            .Fly(Formation.Pair, EnemyKind.Rime, 3);
        Next().Fly(Formation.Lanes, EnemyKind.Nettle).Fly(Formation.Front, small, 3);
        Next().Draw(Walls.RoadGates).Fly(Formation.Crossing, EnemyKind.Spall).Fly(Formation.Pair, EnemyKind.Sphinx, 3);
        Next().Fly(Formation.Front, small).Fly(Formation.Pair.Moved(0, 70), EnemyKind.Tocsin, 1);
        Next()
            .Draw(Wall(Walls.RoadHalves, fromLevel: 1))
            .Fly(Formation.Screw, small)
            .Fly(Formation.Three, EnemyKind.Rime, 4);
        Next().Fly(Formation.Alone, EnemyKind.Husk).Fly(Formation.Horns, small, 4);
        // Seen from the ships the road stands still now, and rushes past.
        script
            .Wave()
            .FlowTo(240, over: 2)
            .Do(ACT_TYPE.EpicEvent, isSolace ? HoldTheBridge : HoldTheGate + level - 1, 1);
        return script.Table;

        // On the way to Vigil's gate walls are open in the middle, from some difficulty on.
        Walls Wall(Walls other, int fromLevel) => isSolace || level < fromLevel ? other : Walls.RoadMiddles;

        // From one point of the road to the next
        FlightScript Next()
        {
            script.Ahead += 176;
            return script.Wave();
        }
    }

    // The path of the squad.
    const int Road = 103;

    // The last tasks of these battles: rows of WaveEpicEventData. Vigil's has one for each difficulty, from here on.
    const int HoldTheBridge = 1,
        HoldTheGate = 2;

    // The power of enemies that suit the squad which each side lends, at each difficulty.
    static readonly int[][] Lent =
    [
        [4950, 8500, 16200],
        [4500, 8500, 15500],
    ];

    // Shares of that power for enemies that draw walls across the road.
    static readonly double[][] RoadWalls =
    [
        [0.82, 0.82, 0.82],
        [0.82, 0.82, 1.2],
    ];
}
