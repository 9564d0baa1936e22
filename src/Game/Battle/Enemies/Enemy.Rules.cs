namespace Vimra.Game;

// Longer actions of the rules on an enemy.
public partial class Enemy
{
    /// <summary>
    /// Sets whether the enemy can be damaged. One that can't be folds its wings or shells, so that players see it. A part is
    /// closed then, and shots pass it.
    /// </summary>
    internal void SetDamageable(bool value)
    {
        is_damage_doing = value;
        if (!IsWeapon)
        {
            SetWings(value);
            return;
        }
        SwitchCollider();
        if (shipModel!.GetColTran().IsActive)
            shipModel.PlayBody("TurretOpen");
    }

    /// <summary>
    /// Takes the shield, and lowers the hull to some percent as a hit would, also while nothing else can damage the enemy.
    /// </summary>
    internal void LowerTo(int percent)
    {
        data.shield = 0;
        if (percent >= MathF.Round(data.hp / data.hpmax * 100))
            return;
        if (percent <= 0)
            Crash(by: null);
        else
            Lose(
                data.hp - data.hpmax * percent * 0.01f,
                agent: null,
                DAMAGE_ARMOR_TYPE.None,
                bullet: null,
                DAMAGE_FONT_TYPE.DamageType
            );
    }

    /// <param name="isSeen">Whether players see the wings move; false while the enemy only just comes.</param>
    internal void SetWings(bool isOpen, bool isSeen = true)
    {
        string pose = isOpen ? ShipAnimation.WING_OPEN : ShipAnimation.WING_CLOSE;
        if (isOpen == m_isWingOpen || !shipModel!.CheckAniBody(pose))
            return;
        if (isSeen)
            shipModel.PlayBody(pose);
        else
            shipModel.JumpTo(pose);
        m_isWingOpen = isOpen;
    }

    /// <summary>Plays an animation, and hides the enemy at its end.</summary>
    internal void LeaveWith(int animation)
    {
        m_IsAniHIde = true;
        RestartCall(shipAni?.SetAnimation(animation, 0) ?? 0, AnimationHide);
    }

    void AnimationHide()
    {
        m_IsAniHIde = false;
        DirectOut();
    }
}
