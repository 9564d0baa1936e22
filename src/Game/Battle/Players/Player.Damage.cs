using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;

namespace Vimra.Game;

// Damage to a ship. It hits the shield first, then the hull.
public partial class Player
{
    /// <summary>The time before which the sound of a broken shield isn't played again.</summary>
    public double m_ShildSoundCoolTime;

    /// <summary>Applies a hit with the factor that the ship has for hits.</summary>
    public override void Damage(float value, DAMAGE_ARMOR_TYPE type, Bullet? bullet, DAMAGE_FONT_TYPE fontType) =>
        DamageReal(MathF.Max(value * damage_down_per * (1 + data.HitDamagePer), 0), type, bullet, fontType);

    /// <summary>Applies a hit to the shield, then to the hull, after all that changes its damage.</summary>
    public void DamageReal(float value, DAMAGE_ARMOR_TYPE type, Bullet? bullet, DAMAGE_FONT_TYPE fontType)
    {
        if (IsDown || IsEvading || IsSafe)
            return;
        value = WithShieldBonus(Battle.m_PlayerLeaderData?.GetPlayerDamageCheck(value, this) ?? value);
        var shot = bullet.OrNull()?.shotData.data;
        if (data.type == PLAYER_TYPE.Player)
            boost?.UpdateEventValue(BOOSTCARD_CONDITION_DATA_LIST.CODE_EVENT.B_Event_TargetHit, shot?.bullet_type ?? 0);
        value = WithStageRates(value, shot?.model ?? "", bullet.OrNull()?.fieldAgent);
        var tally = Battle.mgrUI.change;
        if (!IsWingman)
        {
            tally.DamageValue += value;
            Battle.TellHurt(bullet.OrNull(), value);
        }
        bool isShown = !GetIsDamagePrint(bullet);
        if (data.shield > 0)
        {
            // If the shield breaks, the number shows only what gets through to the hull.
            if (isShown)
                ShowNumber(data.shield > value ? value : value - data.shield, type, bullet, isShield: true, fontType);
            if (!BattleRules.Now.HurtsPlayer)
                value = 0;
            value = HitShield(value, type);
        }
        if (value > 0 && isShown)
            ShowNumber(value, type, bullet, isShield: false, fontType);
        data.hp = MathF.Max(data.hp - value, 0);
        if (!IsWingman)
            tally.DamageCount++;
        DamagePrint();
        ShowWear();
    }

    /// <summary>Applies a step of damage that lasts. Neither dodging nor the stage's rates lessen it.</summary>
    public override void DotDamage(float damage, DAMAGE_ARMOR_TYPE type)
    {
        if (IsDown || IsProtected)
            return;
        damage = MathF.Max(WithShieldBonus(damage * (1 + data.HitDamagePer)), 0);
        if (!BattleRules.Now.HurtsPlayer)
            damage = 0;
        if (data.shield > 0)
        {
            ShowNumber(damage, type, bullet: null, isShield: true, DAMAGE_FONT_TYPE.DotTime);
            damage = HitShield(damage, type);
        }
        if (damage > 0)
            ShowNumber(damage, type, bullet: null, isShield: false, DAMAGE_FONT_TYPE.DotTime);
        data.hp = MathF.Max(data.hp - damage, 0);
        DamagePrint();
        ShowWear();
    }

    /// <summary>Damages the ship when a league run takes too long. Nothing lessens this damage.</summary>
    public void ChallengePenaltyDamage(float damage)
    {
        if (IsDown)
            return;
        float rest = MathF.Max(damage - MathF.Max(data.shield, 0), 0);
        data.shield = MathF.Max(data.shield - damage, 0);
        data.hp = MathF.Max(data.hp - rest, 0);
        DamagePrint();
        ShowWear();
    }

    /// <summary>Whether the damage numbers of this hit stay hidden.</summary>
    public bool GetIsDamagePrint(Bullet? bullet) =>
        bullet.OrNull()?.shotData.data is { } shot
        && shot.model.StartsWith(BulletManager.BEAM)
        && Option(OP_KEY.IS_BASE_BEAM_SHOW) == 0;

    /// <summary>Shows hull and shield on the display after a change, and ends a ship that has lost both.</summary>
    public void DamagePrint()
    {
        if (IsWingman)
            PrintWingman();
        else if (data.type != PLAYER_TYPE.Player)
            PrintHelper();
        else if (IsLead)
            PrintLead();
    }

    // Rows of the effect and sound tables.
    internal const int LostEffect = 48;
    const int ShieldBrokenSound = 35;

    /// <summary>
    /// Whether shots and ships pass without a hit: for the whole squad while the lead dodges, for one ship while it shows a
    /// skill.
    /// </summary>
    bool IsEvading => data.type == PLAYER_TYPE.Player && (IsSquadEvading || m_IsPlaySkillAni);

    static bool IsSquadEvading => Battle.player.OrNull() is { IsDodging: true };

    /// <summary>Whether a skill, a loss or a revival protects the ship from hits and lasting damage.</summary>
    bool IsProtected => is_front_shield || m_IsLastSkillMode != NoLastSkill || m_IsInvincible || m_IsDeathDirection;

    /// <summary>
    /// Whether hits do no damage. Beside IsProtected, the options and the show of a special skill prevent that.
    /// </summary>
    bool IsSafe => IsProtected || Option(OP_KEY.NO_DAMAGE_IS) != 0 || Battle.mgrUI.skillMSG.IsShowing;

    /// <summary>The damage after what a ship with a standing shield is spared.</summary>
    float WithShieldBonus(float value) =>
        data is { shieldmax: > 0, shield: > 0 } ? MathF.Max(value * (1 - data.m_InShieldDamageDownPer), 0) : value;

    /// <summary>The damage of a hit after what the ship's skills, the stage and the options change.</summary>
    float WithStageRates(float value, string model, FieldShip? from)
    {
        if (data.type == PLAYER_TYPE.Player)
            value = WithPassiveSkills(value, model, from);
        var tables = PLAY_DATA.ins;
        if (model.StartsWith(BulletManager.TAIL))
            value += tables.dataSystem.GetValue(BulletManager.TAIL_BASE_DMG, 0);
        else if (model.StartsWith(BulletManager.MISSILE))
            value += tables.dataSystem.GetValue(BulletManager.MISSILE_BASE_DMG, 0);
        value *= 1 + tables.STAGE_STATE;
        float rate = Option(OP_KEY.DAMAGE_USER_RATE);
        if (rate != 0)
            value *= rate;
        // NaN would make the ship immortal.
        return value > 0 ? value : 0;
    }

    /// <summary>The damage of a hit after what the ship's passive skills take off.</summary>
    float WithPassiveSkills(float value, string model, FieldShip? from)
    {
        if (model.StartsWith(BulletManager.MISSILE) || model.StartsWith(BulletManager.TAIL))
            value *= 1 - m_MissileDamageDownPer;
        else if (model.StartsWith(BulletManager.BEAM))
            value *= (1 - m_LaserDamageDownPer) * (1 - data.m_LaserDamageDownPer);
        if (from is Enemy { data_enemy.IsElite: true })
            value *= 1 - m_FromEliteDamageDownPer;
        return value;
    }

    /// <summary>Takes damage off the shield.</summary>
    /// <returns>The damage left for the hull, converted for its armour.</returns>
    float HitShield(float value, DAMAGE_ARMOR_TYPE type)
    {
        float through = value - data.shield;
        data.shield = MathF.Max(-through, 0);
        if (through <= 0)
            return 0;
        if (type == DAMAGE_ARMOR_TYPE.Shield || type == data.Armor_type)
            through = Utility.GetDamage(type, through);
        return MathF.Max(through, 0);
    }

    void ShowNumber(float value, DAMAGE_ARMOR_TYPE type, Bullet? bullet, bool isShield, DAMAGE_FONT_TYPE font) =>
        Battle.mgrUI.damageManger.SetDamage(value, this, type, bullet, isShield, font);

    /// <summary>Shows the wear of the hull. Wingmen look as worn as their lead.</summary>
    void ShowWear()
    {
        shipModel!.CheckDamageEffect(data);
        if (data.type != PLAYER_TYPE.Player || IsWingman)
            return;
        foreach (var wingman in Battle.WingmenOf(pos_index))
            wingman.OrNull()?.shipModel!.CheckDamageEffect(data);
    }

    /// <summary>Plays the sound of a ship that is lost.</summary>
    void PlayEnd() => SoundManager.PlayAt(data_ship.Sound_Destroy, modelinterface!.tran.Position);

    /// <summary>Shows the wingman's values. One that has lost hull and shield leaves.</summary>
    void PrintWingman()
    {
        Battle.mgrUI.status.user.UpdateSquardHP(this);
        if (!IsDown)
            return;
        PlayEnd();
        OuttroMotion();
    }

    /// <summary>Removes a companion or a called ship that has lost hull and shield. UISummonInfo shows their values.</summary>
    void PrintHelper()
    {
        if (!IsDown)
            return;
        PlayEnd();
        var place = tran.Position;
        obj.SetActive(false);
        Battle.mgrEffect.ShowEffectBundle(Utility.GetEffectName(LostEffect), place);
        Battle.mgrUI.m_UISummonInfo.Hide(data.type);
        if (data.type == PLAYER_TYPE.Friend)
            Battle.mgrUI.status.btnFriendSummon.Hide();
    }

    /// <summary>Shows the lead's values, with alarms for a broken shield and a weak hull, and lets it act or end.</summary>
    void PrintLead()
    {
        var display = Battle.mgrUI;
        if (
            data_ship.shieldmax != 0
            && data.shield <= 0
            && !display.status.isShieldBroken
            && m_ShildSoundCoolTime < GetTime()
        )
        {
            display.panelEffect.ShowShieldBroken();
            PlayInView(ShieldBrokenSound);
            m_ShildSoundCoolTime = GetTime() + PLAY_DATA.ins.m_ShieldEffectSound_CoolTime;
        }
        display.status.UpdateHP(data, is_set: false);
        if (!is_HpWarning && IsHullLow)
        {
            is_HpWarning = true;
            display.status.wavePrint.Warning();
        }
        if (IsDown)
        {
            PlayEnd();
            if (!CheckLastLeaderSkill())
                End();
        }
        else if (display.change.is_obj_visible && display.change.idx_auto == UIChange.FullAuto)
            HelpItself(display.change);
    }

    /// <summary>Plays a sound at the camera, so that it is always heard.</summary>
    static void PlayInView(int sound) =>
        SoundManager.Instance.PlayShotSound(
            Battle.mgrCam.camStage.Node.Position,
            volume: 1,
            sound,
            agent: null,
            isDistanceCheck: false,
            isAmbient: false
        );
}
