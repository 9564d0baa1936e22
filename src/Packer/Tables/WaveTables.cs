using static Vimra.Packer.EnemyTables;

namespace Vimra.Packer;

/// <summary>
/// The scripts of the campaign's stages. A handful of formations is flown by other enemies, in another order and closer together as
/// the stages go on; the last stage of a chapter ends with a great one.
/// </summary>
static class WaveTables
{
    /// <summary>How a group flies in.</summary>
    /// <param name="Path">The path on which it comes.</param>
    /// <param name="Places">Milliseconds after the start of the wave, and the place: to the side, and how far behind the others.</param>
    sealed record Formation(int Path, params (int Delay, int X, int Z)[] Places);

    static readonly Formation[] formations =
    [
        // An arrow, its tip first
        new(1, (0, 0, 0), (300, -18, 50), (300, 18, 50), (600, -36, 100), (600, 36, 100)),
        // A chain from the left, and one from the right
        new(2, (0, -40, 0), (500, -24, 0), (1000, -8, 0), (1500, 8, 0), (2000, 24, 0), (2500, 40, 0)),
        new(3, (0, 40, 0), (500, 24, 0), (1000, 8, 0), (1500, -8, 0), (2000, -24, 0), (2500, -40, 0)),
        // A gate with an open middle
        new(1, (0, -45, 0), (0, 45, 0), (700, -30, 60), (700, 30, 60), (1400, -45, 120), (1400, 45, 120)),
        // Over the top, one after the other into the same line
        new(4, (0, -10, 0), (700, 10, 40), (1400, -10, 80), (2100, 10, 120), (2800, 0, 160)),
        // A wide front
        new(1, (0, -48, 0), (200, -24, 20), (400, 0, 40), (600, 24, 20), (800, 48, 0)),
        // Two pairs that cross
        new(5, (0, -35, 0), (400, 35, 30), (1800, -20, 60), (2200, 20, 90)),
    ];

    // Who flies them, the easiest first. A stage begins a little further on than the one before.
    static readonly EnemyKind[] crowd =
    [
        EnemyKind.Mite,
        EnemyKind.Mite,
        EnemyKind.Dart,
        EnemyKind.Mite,
        EnemyKind.Burr,
        EnemyKind.Dart,
        EnemyKind.Mine,
        EnemyKind.Burr,
        EnemyKind.Sentry,
        EnemyKind.Dart,
        EnemyKind.Sentry,
        EnemyKind.Burr,
    ];

    const string Columns =
        "id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index,Value,enemy_show_delay,enemy_dir_x,enemy_dir_y,enemy_dir_z,"
        + "move_index,intro_index,call_id";

    /// <summary>A wave of these milliseconds is over even when some of its enemies still fly.</summary>
    const int Patience = 14000;

    public static IEnumerable<ComputedTable> All() =>
        [
            .. CampaignTables.Stages.Select(it => Write(it).Table),
            Practice(),
            BossFlight(),
            EpicFlight(),
            Shuttles(),
            // No enemy calls for help yet; the game wants the file all the same.
            new Writer("AICallWaveData", "Called by enemies").Table,
        ];

    /// <summary>What all enemies of a stage are worth.</summary>
    public static int ScoreOf(CampaignTables.Stage stage) => Write(stage).Score;

    static Writer Write(CampaignTables.Stage stage)
    {
        var script = new Writer($"Wave_{stage.Id}", stage.Name);
        int waves = 6 + stage.Number + (stage.Level - 1) / 2;
        for (int wave = 0; wave < waves; wave++)
        {
            script.Open(wave, Patience);
            if (wave == 0)
                script.Do("SpeechCall", stage.Side * 10 + (stage.Number == 1 ? 1 : 4), 1500);
            else if (wave == waves / 2)
                script.Do("SpeechCall", stage.Side * 10 + 2, 500);
            AddWave(script, stage, wave, isLast: wave == waves - 1);
        }
        if (stage.IsLast)
            AddGreatOne(script, stage, waves);
        return script;
    }

    /// <summary>What comes in the league when the gauge is full: freight that leaves some time behind.</summary>
    static ComputedTable Shuttles()
    {
        var script = new Writer("VolunteerData", "Shuttles");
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

    /// <summary>A wave for each task that can clear one. Until it is done, the wave comes again.</summary>
    static ComputedTable Practice()
    {
        var script = new Writer("Wave_Practice", "Practice");
        EnemyKind[] crowd = [EnemyKind.Mite, EnemyKind.Dart, EnemyKind.Sentry, EnemyKind.Burr];
        for (int task = 0; task < crowd.Length; task++)
        {
            script.Open(task, Patience);
            script.Do("WaveClearMission", task + 1, 0);
            script.Fly(formations[task], Id(crowd[task], Practised), 1000);
            script.Fly(formations[task + 1], Id(crowd[task], Practised), 6000);
            if (crowd[task] == EnemyKind.Dart)
                script.Call(EnemyTables.FarBuoy, 2000, 0, 0, 1);
            script.Do("GoToWave", task, Patience);
        }
        return script.End();
    }

    /// <summary>A flight around a great one, task by task.</summary>
    static ComputedTable BossFlight()
    {
        var script = new Writer("Wave_BOSS_Teasel", "Around the teasel");
        int great = Id(EnemyKind.Teasel, Practised);
        for (int task = 0; task < 4; task++)
        {
            script.Open(task, 0);
            if (task == 0)
                script.Call(great, 0, 0, 0, 1);
            script.Do("WaveMission", task + 1, 0);
            script.Do("WavePoint", task == 0 ? 101 : 102, 0);
            script.Fly(formations[task], Id(task == 2 ? EnemyKind.Husk : EnemyKind.Sentry, Practised), 2000);
        }
        return script.End();
    }

    static ComputedTable EpicFlight()
    {
        var script = new Writer("Wave_EPIC_Bridge", "The bridge of light");
        script.Open(0, 0);
        script.Do("WavePoint", 103, 0);
        script.Do("EpicEvent", 1, 1000);
        return script.End();
    }

    static void AddWave(Writer script, CampaignTables.Stage stage, int wave, bool isLast)
    {
        // Every stage has its own order, the same on every day.
        int turn = stage.Era * 5 + stage.Side * 3 + stage.Number * 2 + stage.Level + wave * 3;
        int reach = Math.Min(crowd.Length, 2 + stage.Number + wave / 2 + 2 * (stage.Era - 1) + stage.Level);
        script.Fly(formations[turn % formations.Length], Id(crowd[(turn + wave) % reach], stage.Power), 0);
        // Later stages send a second group before the first has gone.
        if (wave % 2 == 1 && stage.Number + stage.Level > 3)
            script.Fly(formations[(turn + 2) % formations.Length], Id(crowd[turn % reach], stage.Power), 5000);
        if (isLast && stage.Number > 1 || stage.Level == 3 && wave == 3)
            script.Call(Id(EnemyKind.Husk, stage.Power), 3000, 0, 60, 1);
    }

    static void AddGreatOne(Writer script, CampaignTables.Stage stage, int wave)
    {
        int great = Id(stage.Side == 1 ? EnemyKind.Teasel : EnemyKind.OldBurr, stage.Power);
        // No patience: it stays until it falls or the time is up.
        script.Open(wave, 0);
        script.Do("Warning", 2500, 0);
        script.Do("WaveNotify", stage.Side, 500);
        script.Do("SpeechCall", stage.Side * 10 + 3, 4000);
        script.Do("BossGaugeCall", great, 2500);
        script.Call(great, 2500, 0, 0, 1);
        script.Fly(formations[stage.Era], Id(EnemyKind.Mite, stage.Power), 15000);
        script.Fly(formations[stage.Era + 3], Id(EnemyKind.Dart, stage.Power), 30000);
    }

    /// <summary>Writes a script row by row.</summary>
    sealed class Writer
    {
        public ComputedTable Table { get; }

        public int Score { get; private set; }

        public Writer(string file, string name)
        {
            Table = new(file, Columns);
            Table.Row(row++, name, "EnemyData01.csv");
        }

        public void Open(int wave, int patience) => Table.Row(row++, "", "", wave, patience);

        /// <summary>What comes after success and failure.</summary>
        public ComputedTable End()
        {
            Open(-1, 0);
            Do("BattleEnd", 1, 1000);
            Open(-2, 0);
            Do("BattleEnd", 1, 1000);
            return Table;
        }

        public void Fly(Formation formation, int enemy, int after)
        {
            foreach (var (delay, x, z) in formation.Places)
                Call(enemy, after + delay, x, z, formation.Path);
        }

        public void Call(int enemy, int delay, int x, int z, int path)
        {
            Table.Row(row++, "", "", "", "", "EnemyCall", enemy, "", delay, x, 0, z, 0, path);
            Score += EnemyTables.ScoreOf(enemy);
        }

        /// <summary>A wave that is called by a number of its own.</summary>
        public void OpenCall(int number) =>
            Table.Row(row++, "", "", "", "", "", "", "", "", "", "", "", "", "", number);

        public void Do(string act, int value, int delay) => Table.Row(row++, "", "", "", "", act, "", value, delay);

        int row;
    }
}
