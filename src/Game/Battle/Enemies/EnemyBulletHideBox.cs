using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A shelter: shots of enemies end in it, except beams and lasting ones.</summary>
[Needs(typeof(BoxCollider), typeof(TriggerVolume))]
public sealed class EnemyBulletHideBox : Component
{
    protected override void OnCreated() => Get<TriggerVolume>()!.Entered.Add(EndShot);

    static void EndShot(Collider it)
    {
        if (
            PlayManager.ins.mgrBullet.GetHitBullet(it).OrNull()
                is { is_player: false, shotData.data: { view_time: <= 1, speed: > 0 } } bullet
            && !BulletManager.IsChargeBeam(bullet.strKey)
        )
            bullet.Hide(isCancel: true);
    }
}
