namespace Vimra.Game;

public partial class Enemy
{
    /// <summary>A shot has hit it.</summary>
    [ToBuild]
    public void Damage(Bullet value) { }

    [ToBuild]
    public override void Damage(
        float value,
        FieldShip? agent,
        DAMAGE_ARMOR_TYPE type,
        Bullet? bullet,
        DAMAGE_FONT_TYPE fontType
    ) { }

    [ToBuild]
    public override void DotDamage(float damage, DAMAGE_ARMOR_TYPE type) { }

    /// <summary>It is destroyed, and somebody earns it.</summary>
    [ToBuild]
    public override void DamageBomb(FieldShip? agent) { }

    [ToBuild]
    public override void Bomb(FieldShip? killer, bool isAI) { }

    [ToBuild]
    public override void Bomb(bool isAI) { }

    [ToBuild]
    public void AddBombScore() { }

    [ToBuild]
    public void SetCreateBombEffect() { }

    [ToBuild]
    public void CallHide() { }

    [ToBuild]
    public void CallDelayHide() { }

    /// <summary>Strikes others while it is thrown.</summary>
    [ToBuild]
    public void UpdateCollisionCrash() { }

    [ToBuild]
    public void HpRecoveryAni(float value) { }

    [ToBuild]
    public void ShieldRecoveryAni(float value) { }

    [ToBuild]
    public void VimraRecoveryAni(float value) { }
}
