using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Hits on an enemy, and how it is destroyed.
public partial class Enemy
{
    /// <summary>Whether the enemy is destroyed, and only its end is still shown.</summary>
    public bool is_hide_delay;

    /// <summary>The ship that has destroyed the enemy.</summary>
    [NotCopied]
    public FieldShip? objKillPlayer;

    /// <summary>The glow of a hull that is hit.</summary>
    [NotCopied]
    public ArcwingFXSimpleAdditive? effHit;

    /// <summary>The enemy that takes the damage of this one: for a place to aim at, the ship that it belongs to.</summary>
    public Enemy Whole => target_mother.OrNull() ?? this;

    /// <summary>Applies the hit of a shot.</summary>
    public void Damage(Bullet value)
    {
        if (!CanBeHit || value.is_player && data_enemy!.IsVolunteer)
            return;
        var battle = PlayManager.ins;
        if (battle.mgrBullet.BombBullet(value, this).OrNull() is not { } bullet)
            return;
        BulletManager.CountHit(bullet);
        var skill = bullet.shotData!.data!;
        PlayHitSound(skill.model);
        if (Whole.data_enemy!.Grade == ENEMY_DATA.Great)
            Whole.Flash();
        float power = bullet.m_Damage.GetPower(data.Armor_type, skill.Damage_Armor_Type, data);
        bullet.GiveBuffs(Whole, power);
        Damage(power, bullet.fieldAgent, skill.Damage_Armor_Type, bullet, DAMAGE_FONT_TYPE.DamageType);
    }

    /// <summary>
    /// Applies damage to the shield, then to the hull. The places to aim at on a large ship pass theirs on to the ship.
    /// </summary>
    public override void Damage(
        float value,
        FieldShip? agent,
        DAMAGE_ARMOR_TYPE type,
        Bullet? bullet,
        DAMAGE_FONT_TYPE fontType
    )
    {
        if (target_mother != null)
        {
            target_mother.Damage(value, agent, type, bullet, fontType);
            return;
        }
        if (!is_hide_delay && !isCredited && CanBeHit && is_damage_doing)
            Lose(DamageOf(value, agent), agent, type, bullet, fontType);
    }

    public override void DotDamage(float damage, DAMAGE_ARMOR_TYPE type)
    {
        if (is_hide_delay || isCredited)
            return;
        damage = MathF.Max(damage + damage * data.HitDamagePer, 0);
        data.hp -= TakeFromShield(damage, type, null, DAMAGE_FONT_TYPE.DotTime);
        RefreshBar();
        if (data.hp > 0 || data.shield > 0)
            return;
        AddBombScore();
        Bomb(killer: null, isAI: true);
    }

    public override void Bomb(FieldShip? killer, bool isAI)
    {
        if (!is_hide_delay)
            objKillPlayer = killer;
        Bomb(isAI);
    }

    /// <summary>Ends the enemy, only once.</summary>
    /// <param name="isAI">Whether the enemy's rules for its death act first.</param>
    public override void Bomb(bool isAI)
    {
        if (is_hide_delay)
            return;
        // The rules for the enemy's death must not end it a second time.
        is_hide_delay = true;
        if (isAI)
            UpdateAI(isDeath: true, is_doing: false);
        if (isCredited)
            BurstLoads(objKillPlayer);
        if (target_mother != null)
        {
            // A place to aim at has no explosion of its own.
            is_hide_delay = false;
            Deactivate();
            return;
        }
        CountForCallers();
        PlayManager.ins.mgrEnemy.SetShift(this);
        ResetAI();
        ReleaseMarker();
        var show = PlayManager.ins.mgrIntro.endAni;
        if (ENEMY_ID == show.ShowIntro_BossID && BattleRules.Now.PresentsBosses)
        {
            show.ShowHideBossEnemy(this);
            return;
        }
        SetCreateBombEffect();
        // The enemy may have been taken out of the battle meanwhile.
        if (!is_hide_delay)
            return;
        if (data_enemy!.Sound_Destroy >= 1)
            PlaySound(data_enemy.Sound_Destroy, tran.Position);
        shipModel!.GetColTran().SetActive(false);
        if (data_enemy.Grade == ENEMY_DATA.Great)
            After(GreatBurns, this, static it => it.FallApart());
        else
            FallApart();
    }

    public void HpRecoveryAni(float value) =>
        Recover(ref data.hp, data.hpmax, data.hp <= 0 ? 0 : value, DAMAGE_FONT_TYPE.RecoveryHP);

    public void ShieldRecoveryAni(float value) =>
        Recover(ref data.shield, data.shieldmax, value, DAMAGE_FONT_TYPE.RecoveryShield);

    public void VimraRecoveryAni(float value) =>
        data.vimra = data.vimramax > 0 ? MathF.Min(data.vimra + value, data.vimramax) : data.vimra;

    /// <summary>Shows a hit on a guarded ship, after an enemy has got past.</summary>
    /// <param name="left">The share left of what is defended, 0 to 1.</param>
    public void Strike(float left)
    {
        Flash(left);
        ShownEffect.Request(this, Struck, GetTargetPos(), widthCol, static (size, burst) => burst.SetScale(size));
    }

    /// <summary>The effect of a hit on a guarded ship.</summary>
    const int Struck = 101;

    /// <summary>Seconds in which explosions run over a boss, until the last takes it apart.</summary>
    const float GreatBurns = 2.1f;

    /// <summary>Flashes the hull, so that the hit is seen.</summary>
    void Flash() => Flash((data.hp + data.shield) / MathF.Max(1, data.hpmax + data.shieldmax));

    void Flash(float left)
    {
        effHit = effHit.OrNull() ?? shipModel!.Get<ArcwingFXSimpleAdditive>();
        effHit.OrNull()?.Hit(left);
    }

    /// <summary>
    /// Whether this is a part of a ship, and can be shot off it. The shape of a ship is rough and may hide its parts, and they
    /// may hide each other.
    /// </summary>
    internal bool HangsOn(FieldShip ship) =>
        ship is Enemy hull
        && enemy_mother.OrNull() is { } mother
        && (mother == (hull.target_mother.OrNull() ?? hull) || IsWeapon && hull.IsWeapon && mother == hull.enemy_mother)
        && actType == ACT.BATTLE
        && is_damage_doing
        && data.hp > 0;

    bool CanBeHit =>
        actType is not (ACT.NONE or ACT.WAIT or ACT.STANBY) && PlayManager.ins.mgrBoss.CheckBossWepon(this);

    /// <summary>Takes damage from the shield, then from the hull. Nothing changes it any more.</summary>
    void Lose(float damage, FieldShip? agent, DAMAGE_ARMOR_TYPE type, Bullet? bullet, DAMAGE_FONT_TYPE fontType)
    {
        float lost = TakeFromShield(damage, type, bullet, fontType);
        data.hp -= lost;
        RefreshBar();
        if (data_enemy!.is_DMG_Effect)
            shipModel!.CheckDamageEffect(data);
        shipModel!.mother.OrNull()?.CheckHP();
        var aim = PlayManager.ins.mgrUI.aim;
        if (aim.targetEnemy == this)
            aim.AnimationDamage();
        if (data.hp <= 0 && data.shield <= 0)
            DamageBomb(agent);
        else if (agent.OrNull() is { } by && by.data.type != AIR_DATA.PLAYER_TYPE.SetupObject)
            CreditHit(by, bullet, lost);
    }

    /// <summary>The damage of a hit, after all that changes it in this battle.</summary>
    float DamageOf(float value, FieldShip? agent)
    {
        var registry = PLAY_DATA.ins;
        if (registry.IS_GUEST)
            value = registry.GetOption(PLAY_DATA.OP_KEY.GUEST_ATTACK) * 100;
        float damage = value + value * data.HitDamagePer;
        if (PlayManager.ins.m_PlayerLeaderData is { } leader)
            damage = leader.GetEnemyDamageCheck(damage, agent, this);
        damage = MathF.Max(damage, 0) * MathF.Max(1 - registry.STAGE_AP_HP, 0);
        float rate = registry.GetOption(PLAY_DATA.OP_KEY.DAMAGE_ENEMY_RATE);
        return float.IsFinite(damage) ? damage * (rate == 0 ? 1 : rate) : 0;
    }

    /// <summary>Lets the shield take what it can, and shows all numbers.</summary>
    /// <returns>The damage left for the hull.</returns>
    float TakeFromShield(float damage, DAMAGE_ARMOR_TYPE type, Bullet? bullet, DAMAGE_FONT_TYPE font)
    {
        var numbers = PlayManager.ins.mgrUI.damageManger;
        if (data.shield > 0)
        {
            // For a hit that breaks the shield, the number shows only what goes beyond the shield.
            float over = damage - data.shield;
            bool isDot = font == DAMAGE_FONT_TYPE.DotTime;
            numbers.SetDamage(over < 0 || isDot ? damage : over, this, type, bullet, isShield: true, font);
            data.shield = MathF.Max(-over, 0);
            if (over <= 0)
                return 0;
            damage = type == DAMAGE_ARMOR_TYPE.Shield || type == data.Armor_type ? Utility.GetDamage(type, over) : over;
        }
        if (damage <= 0)
            return 0;
        numbers.SetDamage(damage, this, type, bullet, isShield: false, font);
        return damage;
    }

    /// <summary>Adds to the hull or the shield, up to its maximum, and shows how much.</summary>
    void Recover(ref float now, float most, float value, DAMAGE_FONT_TYPE font)
    {
        value = MathF.Min(value, most - now);
        if (value <= 0)
            return;
        now += value;
        PlayManager.ins.mgrUI.damageManger.SetDamage(value, this, DAMAGE_ARMOR_TYPE.None, null, isShield: false, font);
        RefreshBar();
    }

    /// <summary>Breaks the model up, then removes the enemy.</summary>
    void FallApart()
    {
        float delay = MathF.Max(shipModel!.DESTROY_DELAY, shipModel.BreakUp());
        if (delay > 0)
            After(delay, this, static it => it.CallHide());
        else
            CallHide();
    }

    void RefreshBar() => uiHP.OrNull()?.UpdateHP(data);

    void PlayHitSound(string shot)
    {
        int sound = PLAY_DATA.ins.GetEnemyHitSound(data_enemy!.model, shot, data.shield > 0);
        if (SoundManager.Instance.IsSoundPlay(sound, obj))
            PlaySound(sound, shipModel!.GetColTran().Position);
    }

    static void PlaySound(int id, Vector3 place) =>
        SoundManager.Instance.PlayShotSound(place, 1, id, null, isDistanceCheck: true, isAmbient: false);
}
