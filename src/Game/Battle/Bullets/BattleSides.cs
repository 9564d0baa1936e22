using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Finds the ships of each side, for shots, skills and placed objects.</summary>
static class BattleSides
{
    /// <summary>Finds all opponents around a place that can be damaged now: ships and placed objects.</summary>
    /// <param name="isPlayer">The side that looks for them: whether it is the player's.</param>
    /// <param name="into">The list to fill. It is emptied first.</param>
    /// <param name="isFriendsShipAlone">
    /// Whether the ship that the companion called is also found if the companion is too far away.
    /// </param>
    public static void FindOpponents(
        bool isPlayer,
        Vector3 place,
        float radius,
        List<FieldShip> into,
        bool isFriendsShipAlone = false
    )
    {
        into.Clear();
        var battle = PlayManager.ins;
        foreach (var enemy in battle.mgrEnemy.list)
            if (
                (isPlayer ? battle.mgrEnemy.CheckEnemyDamage(enemy) : battle.mgrEnemy.CheckEnemyVoluntierDamage(enemy))
                && IsWithin(enemy, place, radius)
            )
                into.Add(enemy);
        var things = isPlayer ? battle.mgrObject.m_EnemySetupObject : battle.mgrObject.m_PlayerSetupObject;
        foreach (var thing in things)
            if (thing.m_ObjectStep == SetupObject.ObjectStep.Battle && thing.IsShown && IsWithin(thing, place, radius))
                into.Add(thing);
        if (!isPlayer)
            FindSquad(place, radius, into, isFriendsShipAlone);
    }

    /// <summary>Adds the player's ships near a place: the lead, the companion, and the ships that both have called.</summary>
    public static void FindSquad(Vector3 place, float radius, List<FieldShip> into, bool isFriendsShipAlone = false)
    {
        var battle = PlayManager.ins;
        AddIfNear(battle.player);
        bool isFriendNear = AddIfNear(battle.playerFriend);
        if (isFriendNear || isFriendsShipAlone && IsFlying(battle.playerFriend))
            AddIfNear(battle.playerFriend!.m_SummonShip);
        AddIfNear(battle.playerSummon);

        bool AddIfNear(Player? ship)
        {
            if (!IsFlying(ship) || Vector3.Distance(ship!.GetTargetPos(), place) >= radius)
                return false;
            into.Add(ship);
            return true;
        }
    }

    /// <summary>Finds all ships of a side, also those that wait and those that are lost.</summary>
    /// <param name="into">The list to fill. It is emptied first.</param>
    public static void FindFriends(bool isPlayer, List<ShipSkill> into)
    {
        into.Clear();
        var battle = PlayManager.ins;
        if (!isPlayer)
        {
            foreach (var enemy in battle.mgrEnemy.list)
                into.Add(enemy);
            return;
        }
        Add(battle.list_player);
        Add(battle.list_squad);
        Add([battle.playerFriend, battle.playerFriend.OrNull()?.m_SummonShip, battle.playerSummon]);

        void Add(ReadOnlySpan<Player?> ships)
        {
            foreach (var ship in ships)
                if (ship != null)
                    into.Add(ship);
        }
    }

    /// <summary>Adds all leads and wingmen that aren't lost, also those that wait for their turn.</summary>
    public static void AddFleet(List<ShipSkill> into)
    {
        Add(PlayManager.ins.list_player);
        Add(PlayManager.ins.list_squad);

        void Add(Player?[] ships)
        {
            foreach (var ship in ships)
                if (ship != null && ship.data.hp > 0)
                    into.Add(ship);
        }
    }

    /// <summary>Adds the nearest enemies around a place.</summary>
    /// <param name="most">The number of enemies that are added at most.</param>
    public static void AddEnemiesNear(Vector3 place, float radius, int most, List<ShipSkill> into)
    {
        PlayManager.ins.mgrEnemy.GetFieldSelList(place, radius, NoSkill, near);
        for (int i = 0; i < Math.Min(near.Count, most); i++)
            into.Add(near[i]);
    }

    /// <summary>The next enemy in the list that is ahead of a ship or an object; null if there is none.</summary>
    /// <param name="isAhead">Whether the enemy is ahead.</param>
    /// <param name="next">The index from which to look. Afterwards it is that of the enemy behind the found one.</param>
    public static Enemy? NextAhead<T>(T from, Func<T, Enemy, bool> isAhead, ref int next)
        where T : FieldShip
    {
        var enemies = PlayManager.ins.mgrEnemy;
        while (next < enemies.list.Count)
        {
            var enemy = enemies.list[next];
            next++;
            if (enemies.CheckEnemy(enemy) && isAhead(from, enemy))
                return enemy;
        }
        return null;
    }

    /// <summary>
    /// Whether a ship can fight now: an enemy must be one that can be hit, and a ship that was called must have arrived.
    /// </summary>
    public static bool IsFighting(ShipSkill ship) =>
        ship switch
        {
            Enemy enemy => PlayManager.ins.mgrEnemy.CheckEnemyDamage(enemy),
            SummonPlayer helper => IsAlive(helper),
            _ => ship.data.hp > 0,
        };

    /// <summary>The place that attacks on the lead are marked at and fall on: in its column, at the usual depth and height.</summary>
    public static Vector3 PlaceOfLead =>
        new(PlayManager.ins.player.OrNull()?.tran.Position.X ?? 0, 0, StageManager.ShipZ);

    /// <summary>Whether a ship is in the field and has arrived.</summary>
    public static bool IsFlying(Player? ship) => ship != null && ship.obj.IsActive && !ship.is_intro;

    /// <summary>
    /// Draws the target of an enemy on the player's side. It is the lead, unless a toss gives it to one of the others; the last
    /// toss that does so counts.
    /// </summary>
    public static FieldShip? DrawTarget()
    {
        var battle = PlayManager.ins;
        FieldShip? drawn = battle.player;
        if (IsAlive(battle.playerFriend))
        {
            if (Toss())
                drawn = battle.playerFriend;
            if (IsAlive(battle.playerFriend!.m_SummonShip) && Toss())
                drawn = battle.playerFriend.m_SummonShip;
        }
        if (battle.mgrObject.m_PlayerSetupObject.Count > 0 && Toss())
            drawn = battle.mgrObject.GetTargetPlayerSetupObject();
        if (IsAlive(battle.playerSummon) && Toss())
            drawn = battle.playerSummon;
        return drawn;
    }

    /// <summary>The radius of the collision sphere.</summary>
    public static float RadiusOf(FieldShip ship) =>
        (ship.modelinterface.OrNull() ?? ship.shipModel.OrNull())?.GetColTran().Scale.X ?? ship.widthCol;

    /// <summary>The key of no skill. No enemy is proof against it, so a search with it finds all.</summary>
    const string NoSkill = "0";

    /// <summary>The enemies of AddEnemiesNear. One list is enough, because it is used within one call.</summary>
    static readonly List<Enemy> near = Scenes.ListOf<Enemy>();

    static bool IsAlive(Player? ship) => IsFlying(ship) && ship!.data.hp > 0;

    static bool Toss() => PlayManager.Dice.Next() < 0.5f;

    /// <summary>Whether a ship is within a radius. A large ship is as near as the nearest place to aim at on it.</summary>
    static bool IsWithin(FieldShip ship, Vector3 place, float radius)
    {
        if (Vector3.Distance(ship.GetColTarget(), place) <= radius)
            return true;
        if (ship is Enemy enemy)
            foreach (var it in enemy.listMultiTarget)
                if (Vector3.Distance(it.GetColTarget(), place) <= radius)
                    return true;
        return false;
    }
}
