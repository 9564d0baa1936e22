using Vimra.Engine;

namespace Vimra.Game;

// The items that enemies drop, and the count of those that were picked up.
public partial class ITEM_DROP_DATA_LIST
{
    /// <summary>Drops an item of each group, by the chance of the group.</summary>
    /// <param name="data">The groups.</param>
    /// <param name="createid">The id of the enemy's row.</param>
    /// <param name="agent">The ship that destroyed the enemy. Some ships find more.</param>
    public void CreateItem(int[]? data, int createid, Enemy ship, FieldShip? agent)
    {
        float more =
            agent.OrNull() is Player finder && finder.data.type != AIR_DATA.PLAYER_TYPE.Friend
                ? finder.m_KillDebrisUpPer
                : 0;
        foreach (int id in data ?? [])
        {
            if (id == 0)
                continue;
            if (!dicGroup.TryGetValue(id, out var group))
            {
                Log.Once(LogKind.Warning, $"Enemy {createid} would drop group {id}, which is not there.");
                continue;
            }
            float chance = ChanceOf(group.Client_Rate, group.Adv_Client_Rate) * (1 + more);
            if (PlayManager.Dice.Whole(0, PlayManager.AllChances) <= chance)
                Drop(Pick(group) is { } row ? BattleRules.Now.DropOf(row) : null, ship);
        }
    }

    /// <summary>Drops one item of a group for certain.</summary>
    /// <param name="data">The group; 0 for none.</param>
    public void CreateItem(int data, Enemy ship)
    {
        if (data == 0)
            return;
        if (!dicGroup.TryGetValue(data, out var group))
        {
            Log.Once(LogKind.Warning, $"Enemy {ship.ENEMY_ID} would drop group {data}, which is not there.");
            return;
        }
        Drop(Pick(group), ship);
    }

    /// <summary>Counts a picked-up item, for the server.</summary>
    /// <param name="value">The id of the item's row in this table.</param>
    public void GetItem(int value)
    {
        if (!dic.TryGetValue(value, out var row))
            return;
        string key = Utility.Interned($"{row.GroupId}_{row.Type}");
        var counts = PlayManager.ins.DropItemList;
        counts[key] = counts.GetValueOrDefault(key) + 1;
    }

    /// <summary>The chance that holds now: another one does while enemies are at their weakest.</summary>
    static int ChanceOf(int usual, int easy) =>
        PlayManager.ins.mgrStage.enemy_power == StageManager.ENEMY_POWER.DOWN2 ? easy : usual;

    static int ChanceOf(ITEM_DROP_DATA row) => ChanceOf(row.Client_Rate, row.Adv_Client_Rate);

    /// <summary>Chooses an item of a group by its weight; null if all weights are 0.</summary>
    ITEM_DROP_DATA? Pick(ITEM_DROP_GROUP group)
    {
        int sum = 0;
        foreach (int id in group.list)
            sum += ChanceOf(dic[id]);
        int left = PlayManager.Dice.Whole(0, sum);
        foreach (int id in group.list)
            if ((left -= ChanceOf(dic[id])) < 0)
                return dic[id];
        return null;
    }

    /// <param name="row">The item; null for none.</param>
    static void Drop(ITEM_DROP_DATA? row, Enemy ship)
    {
        if (row is null)
            return;
        var battle = PlayManager.ins;
        if (battle.mgrWave.CreateItem(row.ShardEnemyId, ship, row).OrNull() is not { } item)
            return;
        item.idx_item_drop = row.Id;
        // Once this is taken or missed, its shuttle needn't come again with the next stage.
        item.SetShuttleDropItem(
            ship.IsShuttle() && row.Reward == ITEM_DROP_DATA.RewardType.ChallengeTime && battle.m_ReShuttleCallCnt > 0
        );
    }
}
