using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Whom bullets meet, and who wipes them out.
public partial class BulletManager
{
    /// <summary>The bullet in flight to which a collider belongs.</summary>
    [ToBuild]
    public Bullet? GetHitBullet(Collider value) => default;

    /// <summary>A bullet strikes a ship: it bursts there, or flies through.</summary>
    /// <returns>The bullet, for its damage; nothing when the hit doesn't count.</returns>
    [ToBuild]
    public Bullet? BombBullet(Bullet? value, FieldShip ship) => default;

    /// <summary>The same by its collider.</summary>
    public Bullet? BombBullet(Collider value, FieldShip ship) => BombBullet(GetHitBullet(value), ship);

    /// <summary>The same for bullets that stand.</summary>
    [ToBuild]
    public Bullet? BombBulletNotMove(Collider value, FieldShip ship) => default;

    /// <summary>Wipes one out.</summary>
    [ToBuild]
    public void RemoveBombBullet(Bullet? value) { }

    /// <summary>Wipes out all that enemies have fired.</summary>
    [ToBuild]
    public void BombEnemyBullet() { }

    /// <summary>Stops the charged beams of the other side at a depth.</summary>
    [ToBuild]
    public void CheckSpeedZero(bool isplayer, float pos) { }

    // Wipe out bullets of the other side in a ball: all, light alone, missiles alone.
    [ToBuild]
    public void AllEraseAreaHide(Vector3 pos, float len, bool isplayer) { }

    [ToBuild]
    public void LaserEraseAreaHide(Vector3 pos, float len, bool isplayer) { }

    [ToBuild]
    public void MissileEraseAreaHide(Vector3 pos, float len, bool isplayer) { }
}
