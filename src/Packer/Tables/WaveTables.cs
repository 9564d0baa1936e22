using static Vimra.Packer.EnemyTables;

namespace Vimra.Packer;

/// <summary>The scripts of the campaign's flights, and those that are for the stage editor and for calls.</summary>
static class WaveTables
{
    public static IEnumerable<ComputedTable> All() =>
        [
            .. CampaignTables.Stages.Select(it => Write(it).Table),
            Practice(),
            BossFlight(),
            EpicFlight(),
            Shuttles(),
            // No enemy calls for help yet; the game wants the file all the same.
            new FlightScript("AICallWaveData", "Called by enemies").Table,
        ];

    /// <summary>What all enemies of a stage are worth.</summary>
    public static int ScoreOf(CampaignTables.Stage stage) => Write(stage).Score;

    static FlightScript Write(CampaignTables.Stage stage)
    {
        var script = new FlightScript(stage);
        stage.Write(script);
        return script.Finish();
    }

    /// <summary>What comes in the league when the gauge is full: freight that leaves some time behind.</summary>
    static ComputedTable Shuttles()
    {
        var script = new FlightScript("VolunteerData", "Shuttles");
        int shuttle = Id(EnemyKind.Shuttle, CampaignTables.Stages.First().Power);
        for (int call = 1; call <= 3; call++)
        {
            script.OpenCall(call);
            for (int i = 0; i < call; i++)
                script.Call(shuttle, 500 * i, 25 * (1 - call) / 2 + 25 * i, 0, call);
        }
        return script.Table;
    }

    // The stages of the editor: they show what the campaign doesn't use. Their power is that of a squad in mid-game.
    const int Practised = 6000;

    static readonly Formation[] formations =
    [
        Formation.Arrow,
        Formation.ChainLeft,
        Formation.ChainRight,
        Formation.Gate,
        Formation.OverTheTop,
    ];

    /// <summary>A wave for each task that can clear one. Until it is done, the wave comes again.</summary>
    static ComputedTable Practice()
    {
        var script = new FlightScript("Wave_Practice", "Practice");
        EnemyKind[] crowd = [EnemyKind.Mite, EnemyKind.Dart, EnemyKind.Sentry, EnemyKind.Burr];
        for (int task = 0; task < crowd.Length; task++)
        {
            script.Wave(14).Do("WaveClearMission", task + 1);
            Fly(script, formations[task], crowd[task], 1000);
            Fly(script, formations[task + 1], crowd[task], 6000);
            if (crowd[task] == EnemyKind.Dart)
                script.Call(FarBuoy, 2000, 0, 0, 1);
            script.Do("GoToWave", task, 14);
        }
        return script.End();
    }

    /// <summary>A flight around a great one, task by task.</summary>
    static ComputedTable BossFlight()
    {
        var script = new FlightScript("Wave_BOSS_Teasel", "Around the teasel");
        int great = Id(EnemyKind.Teasel, Practised);
        for (int task = 0; task < 4; task++)
        {
            script.Wave(0);
            // The great one is there before the battle, and the first task is done on the way to it.
            if (task == 0)
                script.Call(great, -1, 0, 0, 1);
            script.Do("WaveMission", task + 1).Do("WavePoint", task == 0 ? 101 : 102);
            if (task > 0)
                Fly(script, formations[task], task == 2 ? EnemyKind.Husk : EnemyKind.Sentry, 2000);
        }
        return script.End();
    }

    static ComputedTable EpicFlight()
    {
        var script = new FlightScript("Wave_EPIC_Bridge", "The bridge of light");
        script.Wave(0).Do("WavePoint", 103).Do("EpicEvent", 1, 1);
        return script.End();
    }

    static void Fly(FlightScript script, Formation formation, EnemyKind who, int after)
    {
        foreach (var (delay, x, z) in formation.Places)
            script.Call(Id(who, Practised), after + delay, x, z, formation.Path);
    }
}
