using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Hits of bullets on ships, and skills that wipe bullets out.
public partial class BulletManager
{
    /// <summary>The bullet in flight to which a collider belongs.</summary>
    public Bullet? GetHitBullet(Collider value) => value.Get<Bullet>() is { IsShown: true } it ? it : null;

    /// <summary>Lets a bullet strike a ship: it bursts there, or flies through.</summary>
    /// <returns>The bullet, for its damage; null if the hit doesn't count.</returns>
    public Bullet? BombBullet(Bullet? value, FieldShip ship)
    {
        if (value == null || !CanStrike(value) || value.StillComes(ship))
            return null;
        return TryPierce(value, ship) ? value.SetHitEffect(ship) : value.Bomb(ship);
    }

    /// <summary>Lets the bullet that a collider belongs to strike a ship.</summary>
    public Bullet? BombBullet(Collider value, FieldShip ship) => BombBullet(GetHitBullet(value), ship);

    /// <summary>
    /// Lets the bullet that a collider belongs to strike an object that stands. Even bullets with m_IsNoHit do.
    /// </summary>
    public Bullet? BombBulletNotMove(Collider value, FieldShip ship)
    {
        if (GetHitBullet(value) is not { m_IsBoom: false } it)
            return null;
        return TryPierce(it, ship) ? it.SetHitEffect(ship) : it.BombNotMove(ship);
    }

    /// <summary>Wipes out a bullet.</summary>
    public void RemoveBombBullet(Bullet? value)
    {
        if (value != null && CanStrike(value))
            value.SuicideBomb();
    }

    /// <summary>Wipes out all bullets of enemies.</summary>
    public void BombEnemyBullet() =>
        ForAll(static it =>
        {
            if (!it.is_player)
                PlayManager.ins.mgrBullet.RemoveBombBullet(it);
        });

    /// <summary>Stops the charged beams of the other side at a depth.</summary>
    public void CheckSpeedZero(bool isplayer, float pos)
    {
        for (int i = 0; i < pools.Count; i++)
            if (pools.GetAt(i) is var (key, beams) && IsChargeBeam(key))
                foreach (var it in beams.All)
                    if (it.Node.IsActive && it.is_player != isplayer)
                    {
                        it.m_StopPosZ = pos;
                        it.m_IsStop = true;
                    }
    }

    /// <summary>Removes all bullets of the other side within a radius.</summary>
    public void AllEraseAreaHide(Vector3 pos, float len, bool isplayer) =>
        Erase(pos, len, isplayer, light: true, missiles: true);

    /// <summary>Removes the beams of the other side within a radius.</summary>
    public void LaserEraseAreaHide(Vector3 pos, float len, bool isplayer) =>
        Erase(pos, len, isplayer, light: true, missiles: false);

    /// <summary>Removes the missiles of the other side, and its shots with tails, within a radius.</summary>
    public void MissileEraseAreaHide(Vector3 pos, float len, bool isplayer) =>
        Erase(pos, len, isplayer, light: false, missiles: true);

    /// <summary>
    /// Lets a bullet of the player's side hit what it has met on its way of this frame. Returns false if there is nothing.
    /// </summary>
    internal bool CheckBeforeMoveSpace(Bullet bullet, Vector3 way, float length)
    {
        if (bullet.m_IsBoom || bullet.m_IsNoHit && !bullet.m_IsTargetBoss)
            return false;
        if (!targets.IsNear(bullet.vec_before, way, length) || !FindHit(bullet, way, length, out var hit, out var ship))
            return false;
        // A shot at a part of a large ship hits that part, even if the hull is in the way.
        if (bullet.aimedAt.OrNull() is Enemy part && part.HangsOn(ship) && !bullet.listShip.Contains(part))
            ship = part;
        if (bullet.m_IsNoHit)
        {
            // The bullet only looks for a boss to end at.
            if (ship is not Enemy { data_enemy.IsGreat: true })
                return false;
            bullet.Hide(isCancel: false);
            return true;
        }
        bullet.vec_before = hit.Point;
        if (ship is SetupObject thing)
            thing.Damage(bullet);
        else if (bullet.bomb_radius != 0 && !bullet.m_IsOnlyHitBombRadius)
            bullet.Bomb(ship);
        else
            ((Enemy)ship).Damage(bullet);
        return true;
    }

    /// <summary>A row of the table of sounds.</summary>
    const int ErasedSound = 2052;

    /// <summary>All that a bullet has met on its way. One list is enough, because it is used within one call.</summary>
    static readonly List<RayHit> met = Scenes.ListOf<RayHit>();

    // The places of enemies in this frame. Most bullets are far from all of them, and need no closer look.
    readonly BroadPhase targets = new();

    static bool CanStrike(Bullet it) => it is { IsShown: true, m_IsBoom: false, m_IsNoHit: false };

    /// <summary>Lets the bullet fly through a ship, if it still can. Returns whether it does.</summary>
    static bool TryPierce(Bullet bullet, FieldShip ship)
    {
        if (bullet.m_PiercingCnt < 1)
            return false;
        bullet.m_PiercingCnt--;
        bullet.listShip.Add(ship);
        return true;
    }

    /// <summary>
    /// Finds the ship that a bullet hits on its way. Only the nearest one counts: an item or a volunteer in front covers the
    /// enemies behind it for this frame. A bullet that has flown through ships still touches them, so it looks past them, and
    /// past all that can't be hit.
    /// </summary>
    bool FindHit(Bullet bullet, Vector3 way, float length, out RayHit hit, out FieldShip ship)
    {
        ship = null!;
        int layers = LAYER_COL_ENEMY_CRASH;
        // Enemies come towards the bullets, and may have flown over the place where one starts.
        if (!Physics.Ray(bullet.vec_before, way, length, layers, out hit, touching: true))
            return false;
        if (bullet.listShip.Count == 0)
            return CanHit(hit.Collider, out ship);
        met.Clear();
        Physics.RayAll(bullet.vec_before, way, length, layers, met, touching: true);
        foreach (var it in met)
            if (CanHit(it.Collider, out ship) && !bullet.listShip.Contains(ship))
            {
                hit = it;
                return true;
            }
        return false;
    }

    /// <summary>Whether bullets of the player's side can hit the ship that a collider belongs to.</summary>
    static bool CanHit(Collider collider, out FieldShip ship)
    {
        ship = collider.GetAbove<FieldShip>()!;
        return ship switch
        {
            SetupObject thing => thing.m_ObjectStep == SetupObject.ObjectStep.Battle,
            Enemy enemy => enemy.data_enemy is { IsVolunteer: false, IsItem: false, CanBeShot: true },
            _ => false,
        };
    }

    /// <summary>Removes the bullets of the other side within a radius.</summary>
    /// <param name="isPlayer">The side that removes them: whether it is the player's.</param>
    void Erase(Vector3 pos, float len, bool isPlayer, bool light, bool missiles)
    {
        bool hasErased = false;
        for (int i = 0; i < pools.Count; i++)
            foreach (var it in pools.GetAt(i).Value.All)
            {
                if (!it.Node.IsActive || it.m_IsBoom || it.is_player == isPlayer)
                    continue;
                if (!IsErased(it.shotData.data?.model ?? "", light, missiles))
                    continue;
                if (Vector3.DistanceSquared(it.tran.Position, pos) >= len * len)
                    continue;
                it.SuicideBomb();
                hasErased = true;
            }
        if (hasErased)
            SoundManager.PlayAt(ErasedSound, pos);
    }

    static bool IsErased(string model, bool light, bool missiles) =>
        light && (model.StartsWith(BEAM) || model.StartsWith(SPHERE) || model.StartsWith(VORLANCE))
        || missiles && (model.StartsWith(TAIL) || model.StartsWith(MISSILE));
}
