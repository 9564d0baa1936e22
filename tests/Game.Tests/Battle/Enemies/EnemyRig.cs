namespace Vimra.Game.Tests;

/// <summary>A battle past its opening, into which a test brings its own enemies.</summary>
public abstract class EnemyRig : BattleRig
{
    protected EnemyRig()
    {
        Begin();
        HoldScript();
        ClearField();
    }

    /// <summary>The weakest enemy of a model that the stage knows, as a row of its own.</summary>
    protected static ENEMY_DATA RowOf(string model) =>
        PLAY_DATA.ins.groupEnemy.Values.First(it => it.model == model).Copy();

    /// <summary>The id of <see cref="BringCarrier"/>'s enemy, by which others name it.</summary>
    protected const int Carrier = 7001;

    /// <summary>Brings a large enemy that can carry others.</summary>
    protected static Enemy BringCarrier()
    {
        var row = RowOf("Gorse");
        row.id = Carrier;
        return Bring(row);
    }

    protected static Enemy Bring(ENEMY_DATA row, SHOW_ENEMY_DATA? wave = null)
    {
        var enemy = Battle.mgrEnemy.GetEnemy(row.model)!;
        enemy.Show(row, wave ?? new SHOW_ENEMY_DATA(), false);
        return enemy;
    }

    /// <summary>Adds a path in the place of the test's last one, and returns its id.</summary>
    /// <param name="points">The points as the table has them.</param>
    protected static int AddPath(string points)
    {
        const int Path = 9001;
        PLAY_DATA.ins.dataMovePoint.dic[Path] = Read(points);
        return Path;
    }

    static POINT_DATA Read(string points)
    {
        var paths = new MOVE_POINT_DATA();
        paths.Parse("1,," + points);
        return paths.dic[1];
    }
}
