using Vimra.Game;
using static Vimra.Game.WAVE_MISSION_DATA_LIST;
using static Vimra.Packer.EnemyTables;

namespace Vimra.Packer;

// Flights past a boss: it keeps its place, and the squad flies by, way after way. All other enemies come straight at the squad.
sealed partial class FlightScript
{
    /// <summary>The tasks of such flights, for the table of missions.</summary>
    public List<(string Column, object Value)[]> Tasks { get; } = [];

    /// <summary>Brings the boss. It is there from the first moment, and so are the parts on its mounts.</summary>
    /// <param name="hoops">Groups of mounts. Those of the first are shot off first.</param>
    public FlightScript Past(EnemyKind who, EnemyKind part, params int[][] hoops)
    {
        (isPast, boss) = (true, IdOf(who));
        parts = [.. hoops.Select((_, nth) => Id(part, Power, nth))];
        // Ways count from 1, and so do the waves in which they are flown.
        wave = 0;
        Wave(0)
            .Act(
                ACT_TYPE.EnemyCall,
                ("enemy_index", boss),
                ("enemy_show_delay", -1),
                ("enemy_dir_x", 0),
                ("enemy_dir_y", 0),
                ("enemy_dir_z", 0),
                ("move_index", 0),
                ("intro_index", 1)
            );
        Score += ScoreOf(boss);
        foreach (var (nth, mounts) in hoops.Index())
        foreach (int mount in mounts)
            Row(ACT_TYPE.EnemyWeapon, parts[nth], -1, mother: boss, mount: mount);
        return this;
    }

    /// <summary>A way past the boss.</summary>
    /// <param name="path">The path of the squad.</param>
    /// <param name="speed">Units a second.</param>
    /// <param name="count">How many parts have to be shot off.</param>
    /// <param name="hoop">Which group of parts fights; 0 for none.</param>
    public FlightScript Way(int path, int speed, TYPE task, string icon, int hoop = 0, int count = 0)
    {
        if (Tasks.Count > 0)
            Wave(0);
        int id = (stage!.Side * 10 + Level) * 10 + Tasks.Count + 1,
            goal = hoop > 0 ? parts[hoop - 1] : boss;
        Tasks.Add([
            ("Id", id),
            ("Desc", $"{stage.Name} {Level}"),
            ("Type", task),
            ("Boss_id", boss),
            ("Speed", speed),
            ("Loop_index", 1),
            ("Count", task == TYPE.DESTROY_ENEMY_END ? 1 : count),
            ("Destroy_enemy", task == TYPE.POINT_FINISH ? "" : goal),
            ("Action_enemy", hoop > 0 ? goal : ""),
            ("Next_enemy", ""),
            ("Icon", icon),
            ("Camera_Z", 190),
        ]);
        return Do(ACT_TYPE.WaveMission, id).Do(ACT_TYPE.WavePoint, path);
    }

    /// <summary>Enemies that come at the squad, from a point of its path that calls them by this number.</summary>
    public FlightScript OnCall(int number)
    {
        room = Crowd;
        return CalledWave(number);
    }

    bool isPast;

    // Further cells of those enemies: no path home, and the units a second at which they come nearer while they fight.
    static readonly (string, object)[] straightOn = [("outtro_index", -1), ("move_speed", 120)];

    // The ids of the boss's parts, by the group in which they are shot off.
    int[] parts = [];
}
