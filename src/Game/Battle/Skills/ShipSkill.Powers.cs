using System.Numerics;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Powers that reach other ships without any shot.
public partial class ShipSkill
{
    // Rows of the table of effects.
    internal const int StunWaveEffect = 161;
    const int WaveEffect = 167;
    const int HushveilEffect = 185;
    const int HullGlowEffect = 192;

    // Rows of the table of sounds.
    internal const int StunWaveSound = 2001;
    const int HushveilSound = 2010;
    const int WaveSound = 2025;

    // Seconds.
    const float HullGlows = 1.5f;

    // The shortest distance over which the wave throws enemies.
    const float ShortestThrow = 250;

    // The least and the most degrees by which a thrown enemy is turned about each axis.
    const float LeastTumble = 15;
    const float MostTumble = 75;

    /// <summary>The number of buffs and powers that light the rim. It stays lit until the last one ends.</summary>
    int rimLights;

    /// <summary>Controls the minds of the enemies ahead.</summary>
    [SkillKind(FUNCTION.Hushveil)]
    void Hushveil(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        float area = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area, fnc, org_skill);
        int most = Math.Max(GetSkillFncValue(SKILLFNC_VALUE_TYPE.MaxVimraCount, fnc, org_skill), 1);
        ShowAround(HushveilEffect, area, HushveilSound);
        var caught = GetAhead(area, EnemyManager.HUSHVEIL);
        for (int i = 0; i < Math.Min(caught.Count, most); i++)
            caught[i].SetHushveilState(PlayManager.Dice.Whole(0, 2) == 1, this);
    }

    /// <summary>Stuns the opponents near the ship.</summary>
    [SkillKind(FUNCTION.EMP)]
    void EMP(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        float area = GetArea(fnc, org_skill);
        float time = GetSeconds(SKILLFNC_VALUE_TYPE.ApplyTime, fnc, org_skill);
        ShowAround(StunWaveEffect, area, StunWaveSound);
        Stun(this, tran.Position, area, time, fnc);
    }

    /// <summary>Throws the enemies ahead away, the harder the nearer they are.</summary>
    [SkillKind(FUNCTION.VimraWave)]
    IEnumerable<Wait> VimraWave(RoutinePool<SkillUse> its)
    {
        var (fnc, skill, org_skill) = its.Argument;
        float area = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area, fnc, org_skill);
        yield return ShowAround(WaveEffect, area, WaveSound).Arrival;
        foreach (var enemy in GetAhead(area, EnemyManager.VIMRAWAVE))
        {
            Strike(enemy, fnc: null, skill);
            if (enemy.data.hp > 0)
                Throw(enemy, fnc, org_skill);
        }
        var glow = ShowHullGlow(HullGlowEffect);
        try
        {
            yield return Wait.Seconds(HullGlows, this);
        }
        finally
        {
            EndHullGlow(glow);
        }
    }

    /// <summary>Makes homing shots lose the ship.</summary>
    [SkillKind(FUNCTION.Jamming)]
    IEnumerable<Wait> Jamming(RoutinePool<SkillUse> its)
    {
        var (fnc, skill, org_skill) = its.Argument;
        SetBulletDeBufList(fnc, org_skill);
        data.m_IsFollowCancel = fnc.GetValue(SKILLFNC_VALUE_TYPE.IsFollowCancel) == 1;
        SoundStronger();
        try
        {
            yield return Wait.Seconds(fnc.GetTime(data, org_skill), this);
        }
        finally
        {
            data.m_IsFollowCancel = false;
        }
    }

    /// <summary>Stuns the opponents near a place. A ship of the player stuns only enemies ahead of it.</summary>
    internal static void Stun(FieldShip by, Vector3 place, float area, float time, SKILLFUNCTION_DATA fnc)
    {
        var battle = PlayManager.ins;
        if (by.data.is_player)
        {
            var enemies = battle.mgrEnemy.GetFieldSelFrontList(
                place,
                area,
                by.tran,
                battle.m_FrontCheck,
                EnemyManager.EMP
            );
            foreach (var enemy in enemies ?? [])
            {
                enemy.SetEMPApply(time);
                SetHitSipBuff(enemy, fnc);
            }
            return;
        }
        List<FieldShip> ships = [];
        BattleSides.FindSquad(place, area, ships);
        if (Lead is { } lead)
        {
            // Other hits spare a lead that is still coming in.
            if (lead is { is_intro: true, data.hp: > 0 })
                ships.Add(lead);
            ships.AddRange(lead.GetPartners());
        }
        foreach (var it in ships)
            if (it is Player ship && Vector3.Distance(ship.GetTargetPos(), place) < area)
            {
                ship.SetEMPApply(time);
                SetHitSipBuff(ship, fnc);
            }
    }

    /// <summary>Shows light about the hull while a power lasts. A later one takes its place.</summary>
    internal ShownEffect ShowHullGlow(int id)
    {
        SetRimLight(true);
        return ShownEffect.Request(
            this,
            id,
            tran.Position,
            this,
            static (ship, it) =>
            {
                ship.m_EffectObjLoop.OrNull()?.Hide(isShowEndEffect: true);
                ship.m_EffectObjLoop = it;
                it.CoverHull(ship);
            }
        );
    }

    /// <summary>Lets the light about the hull run out.</summary>
    internal void EndHullGlow(ShownEffect glow)
    {
        SetRimLight(false);
        if (glow.Effect == m_EffectObjLoop)
            m_EffectObjLoop = null;
        glow.End(runsOut: true);
    }

    /// <summary>Counts a light of the rim that begins or ends. Each begin needs its end.</summary>
    void SetRimLight(bool isOn)
    {
        rimLights += isOn ? 1 : -1;
        if (shipModel != null)
            shipModel.m_ArcwingFXFresnel.Enabled = rimLights > 0;
    }

    /// <summary>Damages an enemy by the power of a skill, without a shot.</summary>
    /// <param name="fnc">The function whose debuffs the enemy gets; null for none.</param>
    void Strike(Enemy enemy, SKILLFUNCTION_DATA? fnc, SKILL_DATA skill)
    {
        var armour = skill.Damage_Armor_Type;
        float power = Utility.GetPower(enemy.data.Armor_type, armour, data.power, skill.rate_power, enemy.data);
        enemy.Damage(power, this, armour, bullet: null, DAMAGE_FONT_TYPE.DamageType);
        if (fnc is not null)
            enemy.AddBuffList(GetEnemyBuffList(fnc), data, skill, data.power * skill.rate_power, power2: -1);
    }

    /// <summary>Throws an enemy away from the ship, the farther and faster the nearer it is, and lets it tumble.</summary>
    void Throw(Enemy enemy, SKILLFUNCTION_DATA fnc, int org_skill)
    {
        ref var dice = ref PlayManager.Dice;
        var from = enemy.tran.Position;
        var way = from - tran.Position;
        float distance = MathF.Max(way.Length(), 1);
        float push =
            GetSkillFncValue(SKILLFNC_VALUE_TYPE.Distance, fnc, org_skill)
            * GetPercent(SKILLFNC_VALUE_TYPE.RateDistance, fnc, org_skill)
            / distance;
        float speed =
            GetSkillFncValue(SKILLFNC_VALUE_TYPE.Speed, fnc, org_skill)
            * GetPercent(SKILLFNC_VALUE_TYPE.RateSpeed, fnc, org_skill)
            / distance;
        var goal = from + Direction(way) * MathF.Max(push, ShortestThrow);
        goal.Y = from.Y;
        float side = tran.ToLocal(from).X >= 0 ? -1 : 1;
        var tumble = Rotations.FromEuler(
            -dice.Between(LeastTumble, MostTumble),
            dice.Between(LeastTumble, MostTumble),
            side * dice.Between(LeastTumble, MostTumble)
        );
        if (this is Player ship)
            enemy.SetVimraWave(goal, speed, enemy.tran.Rotation * tumble, ship);
    }

    /// <summary>The enemies ahead of the ship that a skill can catch, the nearest first.</summary>
    /// <param name="kind">The skill, as the table names it for enemies that are proof against it.</param>
    List<Enemy> GetAhead(float area, string kind) =>
        PlayManager.ins.mgrEnemy.GetFieldSelFrontList(tran.Position, area, tran, PlayManager.ins.m_FrontCheck, kind)
        ?? [];

    /// <summary>Shows an effect that goes along with the ship and fills an area around it.</summary>
    ShownEffect ShowAround(int id, float area, int sound = 0) =>
        ShownEffect.Request(
            this,
            id,
            tran.Position,
            (Ship: this, Area: area, Sound: sound),
            static (on, it) =>
            {
                it.AttachTo(on.Ship.tran);
                it.SetScale(on.Area);
                if (on.Sound > 0)
                    on.Ship.PlaySound(on.Sound);
            }
        );
}
