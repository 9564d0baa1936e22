namespace Vimra.Game;

// What it does to whom it hits, and how it ends.
public partial class Bullet
{
    /// <param name="isCancel">Without a burst.</param>
    [ToBuild]
    public void Hide(bool isCancel) { }

    /// <summary>Ends it at once, without any effect.</summary>
    [ToBuild]
    public void ActiveFalse(bool objactive) { }

    /// <summary>It strikes a ship, or something else.</summary>
    /// <returns>Nothing when it has struck this ship a moment ago.</returns>
    [ToBuild]
    public Bullet? Bomb(FieldShip? ship) => default;

    /// <summary>The same for one that stands.</summary>
    [ToBuild]
    public Bullet? BombNotMove(FieldShip? ship) => default;

    [ToBuild]
    public Bullet SetHitEffect(FieldShip? ship) => this;

    /// <summary>Wiped out by something, with a flash.</summary>
    [ToBuild]
    public void SuicideBomb() { }

    /// <summary>Chooses one of the player's ships for a bullet of an enemy.</summary>
    [ToBuild]
    public void CheckEnemyTarget() { }
}
