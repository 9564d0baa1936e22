using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Enemies that belong to the place, such as turrets on its ground.
public partial class BackgroundSpace
{
    /// <summary>Who stands there: kinds of enemies, or rows that have a strength of their own.</summary>
    public int[] ENEMY_INDEX = [];
    public bool IS_ENEMY_RANDOM;

    /// <summary>Ships that stand where enemies will be, named by the enemies' ids. Without any, all ships of the place are meant.</summary>
    public Node[] TranEnemys = [];
    public Node? tranCreateParent;

    // Where they stand: on a road within its ground, elsewhere in the world.
    [Fresh]
    public Vector3[] vecEPos = [];

    [Fresh]
    public Vector3[] vecERot = [];

    [Fresh]
    public Vector3[] vecEScale = [];

    [Fresh]
    public List<Enemy> listEnemy = [];

    /// <summary>Takes the places of all enemies, and the ships that stood there away.</summary>
    public void InitEnemy()
    {
        if (TranEnemys.Length == 0)
            SetEnemyList();
        if (ENEMY_INDEX.Length != TranEnemys.Length)
            ENEMY_INDEX = new int[TranEnemys.Length];
        listEnemy.Clear();
        bool isEpic = Battle.mgrEpic.IS_EPIC;
        int count = isEpic ? 0 : TranEnemys.Length;
        (vecEPos, vecERot, vecEScale) = (new Vector3[count], new Vector3[count], new Vector3[count]);
        for (int i = 0; i < TranEnemys.Length; i++)
        {
            var it = TranEnemys[i];
            if (it == null)
                continue;
            if (!isEpic)
            {
                vecEPos[i] = mapType == MAP_TYPE.LEVEL ? it.LocalPosition : it.Position;
                (vecERot[i], vecEScale[i]) = (it.Euler, it.LocalScale);
                if (int.TryParse(it.Name, out int id))
                    ENEMY_INDEX[i] = id;
            }
            World.Destroy(it);
        }
        TranEnemys = [];
        MakeStrong();
    }

    /// <summary>Guns of a place are as strong as most of those who come there, whatever the stage and its difficulty.</summary>
    void MakeStrong()
    {
        var all = PLAY_DATA.ins.groupEnemy;
        if (Array.TrueForAll(ENEMY_INDEX, all.ContainsKey))
            return;
        int usual = (PLAY_DATA.ins.stage?.wave ?? [])
            .SelectMany(static it => it.enemys)
            .Select(it => all.GetValueOrDefault(it.enemy_index))
            .Where(static it => it is { is_wave_check: true })
            .CountBy(static it => it!.Level)
            .DefaultIfEmpty()
            .MaxBy(static it => it.Value)
            .Key;
        for (int i = 0; i < ENEMY_INDEX.Length; i++)
            if (!all.ContainsKey(ENEMY_INDEX[i]))
                ENEMY_INDEX[i] =
                    all.Values.FirstOrDefault(it => it.stringID == ENEMY_INDEX[i] && it.Level == usual)?.id
                    ?? ENEMY_INDEX[i];
    }

    /// <summary>Finds the ships that stand for enemies.</summary>
    public void SetEnemyList()
    {
        var ships = Node.GetAllBelow<ShipModel>();
        if (ships.Count == 0)
            return;
        tranCreateParent = ships[0].Node.Parent;
        TranEnemys = [.. ships.Select(static it => it.Node)];
        ENEMY_INDEX = [.. ships.Select(static it => int.TryParse(it.Name, out int id) ? id : 0)];
    }

    /// <param name="pos">The tile that they stand on; -1 for the farthest, -2 for where they were placed.</param>
    public void CreateEnemy(int pos)
    {
        if (vecEPos.Length == 0 || ENEMY_INDEX.Length == 0)
            return;
        int ahead =
            pos == -1 ? TILE_DEPTH * (TILE_SHOW_COUNT - 1)
            : pos >= 0 ? TILE_DEPTH * pos
            : 0;
        float floor = PLAY_DATA.ins.IS_GUEST ? 0 : Row?.FloorHeight ?? 0;
        var place = new Node("EnemyPlace");
        for (int i = 0; i < vecEPos.Length; i++)
        {
            place.Position = vecEPos[i] + new Vector3(0, -floor, ahead);
            place.Euler = vecERot[i];
            int id = IS_ENEMY_RANDOM
                ? ENEMY_INDEX[PlayManager.Dice.Whole(0, ENEMY_INDEX.Length)]
                : ENEMY_INDEX[i < ENEMY_INDEX.Length ? i : 0];
            if (Battle.mgrWave.CreateEnemy(id, place, ACT_TYPE.Vorlance) is { } enemy)
                PutOnGround(enemy, i, place.Position);
        }
        World.Destroy(place);
    }

    public void DeleteEnemy()
    {
        foreach (var it in listEnemy)
            it.OrNull()?.Hide(false);
        listEnemy.Clear();
    }

    void PutOnGround(Enemy enemy, int i, Vector3 place)
    {
        if (tranCreateParent != null)
            enemy.tran.SetParent(tranCreateParent);
        if (!listEnemy.Contains(enemy))
            listEnemy.Add(enemy);
        enemy.actType = Enemy.ACT.BATTLE;
        // What hangs upside down is hit as if it stood. It may have hung there in an earlier life.
        if (enemy.shipModel.OrNull()?.GetColTran().OrNull() is { } ball)
            ball.LocalScale = ball.LocalScale with { Y = MathF.CopySign(ball.LocalScale.Y, vecEScale[i].Y) };
        enemy.tran.LocalScale = vecEScale[i];
        enemy.tran.Euler = vecERot[i];
        bool isRoad = mapType == MAP_TYPE.LEVEL;
        if (isRoad)
            enemy.tran.LocalPosition = vecEPos[i];
        else
            enemy.tran.Position = place;
        enemy.obj.SetActive(true);
        if (isRoad)
            enemy.shipModel.OrNull()?.tranModel.SetLayers(Layers.Number("Default"));
        // Its part of the road may still be hidden, and then no frame of its own would take the arrow to it away.
        if (!enemy.IsShown)
            enemy.uiHP.OrNull()?.point.Hide();
    }
}
