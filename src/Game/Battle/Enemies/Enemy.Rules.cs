namespace Vimra.Game;

// Longer actions of the rules on an enemy.
public partial class Enemy
{
    /// <summary>Sets whether the enemy can be damaged. A part that can't be is closed, and shots pass it.</summary>
    internal void SetDamageable(bool value)
    {
        is_damage_doing = value;
        if (!IsWeapon)
            return;
        SwitchBall();
        if (shipModel!.GetColTran().IsActive)
            shipModel.PlayBody("TurretOpen");
    }

    /// <summary>Lowers the hull to some percent, as a hit would.</summary>
    internal void LowerTo(int percent)
    {
        data.shield = 0;
        if (percent >= MathF.Round(data.hp / data.hpmax * 100))
            return;
        bool couldBeHurt = is_damage_doing;
        is_damage_doing = true;
        if (percent <= 0)
            Crash(null);
        else
            Damage(
                data.hp - data.hpmax * percent * 0.01f,
                null,
                DAMAGE_ARMOR_TYPE.None,
                null,
                DAMAGE_FONT_TYPE.DamageType
            );
        if (data.hp > 0)
            is_damage_doing = couldBeHurt;
    }

    internal void SetWings(bool isOpen)
    {
        string pose = isOpen ? ShipAnimation.WING_OPEN : ShipAnimation.WING_CLOSE;
        if (isOpen == m_isWingOpen || !shipModel!.CheckAniBody(pose))
            return;
        shipModel.JumpTo(pose);
        m_isWingOpen = isOpen;
    }

    /// <summary>Plays an animation, and hides the enemy at its end.</summary>
    internal void LeaveWith(int animation)
    {
        m_IsAniHIde = true;
        CancelCall(AnimationHide);
        After(shipAni?.SetAnimation(animation, 0) ?? 0, AnimationHide);
    }

    void AnimationHide()
    {
        m_IsAniHIde = false;
        DirectOut();
    }
}
