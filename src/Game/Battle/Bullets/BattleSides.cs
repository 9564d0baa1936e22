using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Tells who is on which side, for shots and objects that look for opponents.</summary>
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
