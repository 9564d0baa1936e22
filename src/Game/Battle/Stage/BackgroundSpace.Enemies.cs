using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Enemies that belong to the place, such as turrets on its ground.
public partial class BackgroundSpace
{
    /// <summary>
    /// The enemies of the place, as ids of rows or as kinds. For kinds, <see cref="ChooseEnemyRows"/> picks the row of the right
    /// level.
    /// </summary>
    public int[] ENEMY_INDEX = [];

    /// <summary>Whether each place gets any of these enemies, and not the one with its index.</summary>
    public bool IS_ENEMY_RANDOM;

    /// <summary>
    /// Ships that mark where enemies will stand, named by the enemies' ids. If there are none, all ships of the place are marks.
    /// </summary>
    public Node[] TranEnemys = [];

    /// <summary>The parent of the enemies; null if they only stand in the world.</summary>
    public Node? tranCreateParent;

    /// <summary>The positions of the enemies: on a road in the space of their parent, elsewhere in the world.</summary>
    [NotCopied]
    public Vector3[] vecEPos = [];

    /// <summary>The angles of the enemies in the world.</summary>
    [NotCopied]
    public Vector3[] vecERot = [];

    /// <summary>The scales of the enemies in the space of their parent.</summary>
    [NotCopied]
    public Vector3[] vecEScale = [];

    /// <summary>The enemies of the place that were created.</summary>
    [NotCopied]
    public List<Enemy> listEnemy = [];

    /// <summary>Notes where all enemies stand, and removes the ships that marked these places.</summary>
    public void InitEnemy()
    {
        if (TranEnemys.Length == 0)
            SetEnemyList();
        if (ENEMY_INDEX.Length != TranEnemys.Length)
            ENEMY_INDEX = new int[TranEnemys.Length];
        listEnemy.Clear();
        bool isEpic = Battle.mgrEpic.IS_EPIC;
        int count = isEpic ? 0 : TranEnemys.Length;
        vecEPos = new Vector3[count];
        vecERot = new Vector3[count];
        vecEScale = new Vector3[count];
        for (int i = 0; i < TranEnemys.Length; i++)
        {
            var it = TranEnemys[i];
            if (it == null)
                continue;
            if (!isEpic)
            {
                vecEPos[i] = mapType == MAP_TYPE.LEVEL ? it.LocalPosition : it.Position;
                vecERot[i] = it.Euler;
                vecEScale[i] = it.LocalScale;
                if (int.TryParse(it.Name, out int id))
                    ENEMY_INDEX[i] = id;
            }
            World.Destroy(it);
        }
        TranEnemys = [];
        ChooseEnemyRows();
    }

    /// <summary>Finds the ships that mark enemies.</summary>
    public void SetEnemyList()
    {
        var ships = Node.GetAllBelow<ShipModel>();
        if (ships.Count == 0)
            return;
        tranCreateParent = ships[0].Node.Parent;
        TranEnemys = [.. ships.Select(static it => it.Node)];
        ENEMY_INDEX = [.. ships.Select(static it => int.TryParse(it.Name, out int id) ? id : 0)];
    }

    /// <summary>Creates all enemies of the place, as they stand on one of its tiles.</summary>
    /// <param name="pos">
    /// The index of the tile, <see cref="FarthestTile"/>, or <see cref="WhereTheyStand"/> without tiles.
    /// </param>
    public void CreateEnemy(int pos)
    {
        if (vecEPos.Length == 0 || ENEMY_INDEX.Length == 0)
            return;
        int ahead = pos switch
        {
            FarthestTile => TILE_DEPTH * (TILE_SHOW_COUNT - 1),
            WhereTheyStand => 0,
            _ => TILE_DEPTH * pos,
        };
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

    /// <summary>Removes the enemies of the place.</summary>
    public void DeleteEnemy()
    {
        foreach (var it in listEnemy)
            it.OrNull()?.Hide(valueCheck: false);
        listEnemy.Clear();
    }

    // Values of CreateEnemy that name no tile.
    const int FarthestTile = -1;
    const int WhereTheyStand = -2;

    /// <summary>
    /// Gives the guns of the place the level that most enemies of the stage have, so that one place fits stages of any
    /// difficulty.
    /// </summary>
    void ChooseEnemyRows()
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

    void PutOnGround(Enemy enemy, int i, Vector3 place)
    {
        if (tranCreateParent != null)
            enemy.tran.SetParent(tranCreateParent);
        if (!listEnemy.Contains(enemy))
            listEnemy.Add(enemy);
        enemy.actType = Enemy.ACT.BATTLE;
        // Enemies that hang upside down have a negative scale. The hit ball takes the same sign, also on a reused enemy.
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
        // Only what is drawn takes the light of the place: the hit shapes keep the layer on which shots find them.
        if (isRoad)
            foreach (var it in enemy.shipModel.OrNull()?.tranModel.GetAllBelow<MeshRenderer>() ?? [])
                it.Node.Layer = Layers.Number("Default");
        // While its part of the road is hidden, the enemy has no frames in which it would hide the arrow that points at it.
        if (!enemy.IsShown)
            enemy.uiHP.OrNull()?.point.Hide();
    }
}
