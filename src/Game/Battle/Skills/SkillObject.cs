using System.Numerics;
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

/// <summary>An area that a skill or a bullet leaves in the field: a wave, a net, slow time, a field that pulls.</summary>
public sealed partial class SkillObject : FieldObject
{
    /// <summary>The function of the skill, whose kind tells what the area does.</summary>
    [NotCopied]
    public SKILLFUNCTION_DATA m_Func;

    /// <summary>The row of the skill.</summary>
    [NotCopied]
    public SKILL_DATA m_Skill;

    /// <summary>The ship whose skill it is; null while the object is free.</summary>
    [NotCopied]
    public FieldShip? m_AgentShip;

    /// <summary>The radius of the damage.</summary>
    [NotCopied]
    public float m_BombRadius;

    /// <summary>Starts what a skill leaves around its ship.</summary>
    public void Set(SKILLFUNCTION_DATA func, SKILL_DATA skill, FieldShip agentobj, int org_skill) =>
        Set(func, skill, agentobj, agentobj.tran.Position, org_skill);

    /// <summary>Starts what a skill leaves at another place.</summary>
    public void Set(SKILLFUNCTION_DATA func, SKILL_DATA skill, FieldShip agentobj, Vector3 pos, int org_skill)
    {
        var ship = agentobj.data;
        Take(func, skill, agentobj, org_skill, ship.is_player, ship.power, skill.rate_power);
        Begin(pos);
    }

    /// <summary>Starts what a bullet leaves where it ends.</summary>
    public void Set(Bullet? bullet)
    {
        if (
            bullet == null
            || bullet.shotData.data is not { } skill
            || bullet.fieldAgent is not { } agent
            || !PLAY_DATA.ins.dataSkillFnc.dic.TryGetValue(skill.function_id, out var func)
        )
            return;
        Take(func, skill, agent, skill.id, bullet.is_player, bullet.m_Damage.orgPower, bullet.m_RatePower);
        m_BombRadius = bullet.bomb_radius;
        m_IsDamage = true;
        EFFECT = bullet.EFFECT;
        m_Damage.DataCopy(bullet.m_Damage);
        Begin(bullet.tran.Position);
    }

    /// <summary>Ends the object and frees it for the next skill.</summary>
    public void Hide()
    {
        StopRoutines();
        m_AgentShip = null;
        obj.SetActive(false);
    }

    /// <summary>The battle's own time, which goes on while the field is slow.</summary>
    public static double GetTime() => Clock.Now;

    static readonly Dictionary<FUNCTION, Func<SkillObject, IEnumerable<Wait>>> kinds = SkillKind.Find(
        typeof(SkillObject),
        static (method, _) => method.CreateDelegate<Func<SkillObject, IEnumerable<Wait>>>()
    );

    /// <summary>The steps of this object for each kind. They are made once, so that no skill leaves garbage.</summary>
    readonly Dictionary<FUNCTION, IEnumerable<Wait>> steps;

    /// <summary>Hides the object once the given steps have ended.</summary>
    readonly RoutinePool<Routine> hiding;

    /// <summary>The skill whose levels count.</summary>
    int m_Orgskill;

    /// <summary>Whether the player's side uses the skill.</summary>
    bool m_IsPlayer;

    /// <summary>The power of the ship, or of the bullet that has left this.</summary>
    float m_Power;

    /// <summary>The factor of the skill on that power.</summary>
    float m_RatePower;

    /// <summary>Whether a bullet has left this object, which then uses the bullet's damage.</summary>
    bool m_IsDamage;

    /// <summary>The damage of that bullet.</summary>
    Damage m_Damage;

    /// <summary>The flash of hits on ships.</summary>
    Bullet.EFFECT_TYPE EFFECT;

    /// <summary>The opponents in reach at the last hit.</summary>
    readonly List<FieldShip> near = new(16);

    public SkillObject()
    {
        steps = kinds.ToDictionary(static it => it.Key, it => it.Value(this));
        hiding = new(HideAfter);
    }

    static IClock Clock => PlayManager.ins.mgrTime.m_BaseTime;

    /// <summary>Takes over a skill, with nothing left of the last one. What only a bullet has is set after that.</summary>
    void Take(
        SKILLFUNCTION_DATA func,
        SKILL_DATA skill,
        FieldShip ship,
        int levelsOf,
        bool isPlayer,
        float power,
        float ratePower
    )
    {
        m_Func = func;
        m_Skill = skill;
        m_AgentShip = ship;
        m_Orgskill = levelsOf;
        m_IsPlayer = isPlayer;
        m_Power = power;
        m_RatePower = ratePower;
        m_BombRadius = 0;
        m_IsDamage = false;
        EFFECT = Bullet.EFFECT_TYPE.EffectHitPlayer;
    }

    /// <summary>Places the object and starts its steps. A kind without steps leaves nothing in the field.</summary>
    void Begin(Vector3 place)
    {
        if (!steps.TryGetValue(m_Func.Func, out var work))
            return;
        tran.Position = place;
        tran.Rotation = Quaternion.Identity;
        obj.SetActive(true);
        StartRoutine(hiding.With(StartRoutine(work)));
    }

    IEnumerable<Wait> HideAfter(RoutinePool<Routine> its)
    {
        yield return Wait.For(its.Argument);
        Hide();
    }

    /// <summary>The ship whose skill it is; null if that is a placed object, or gone.</summary>
    ShipSkill? Caster => m_AgentShip.OrNull() as ShipSkill;

    /// <summary>A value of the skill, with what the levels of its caster add.</summary>
    int GetSkillFncValue(SKILLFNC_VALUE_TYPE type) =>
        Caster?.GetSkillFncValue(type, m_Func, m_Orgskill) ?? m_Func.GetValue(type);

    /// <summary>Adds to a size or a time what the levels of the player's ship give.</summary>
    void AddLevelAbility(ref float value, SKILLFNC_VALUE_TYPE type)
    {
        if (m_IsPlayer && Caster?.GetSkillLevel(m_Orgskill) is { } level)
            value += type switch
            {
                SKILLFNC_VALUE_TYPE.Area => level.Add_Area,
                SKILLFNC_VALUE_TYPE.AreaTime => level.Add_AreaTime,
                _ => 0,
            };
    }

    /// <summary>A time of the function's row, in seconds.</summary>
    float GetSeconds(SKILLFNC_VALUE_TYPE type) => GetSkillFncValue(type) * 0.001f;

    /// <summary>The seconds that the skill lasts.</summary>
    float Duration => m_Func.GetTime(m_AgentShip.OrNull()?.data, m_Orgskill);

    /// <summary>Puts the object before the ship whose skill it is.</summary>
    void PlaceAhead(float distance)
    {
        if (m_AgentShip.OrNull() is not { } ship)
            return;
        var way = ship.tran.Forward;
        if (m_Func.TargetIgnoreYaxis && m_Skill.dis_follow == 0 && m_IsPlayer)
            way.Y = 0;
        if (way == Vector3.Zero)
            way = Vector3.UnitZ;
        tran.Position = ship.tran.Position + Vector3.Normalize(way) * distance;
        tran.Rotation = Rotations.Look(Vector3.Normalize(way));
    }

    /// <summary>Shortens a distance in the view from above, so that nothing goes farther than the picture.</summary>
    float SeenFromAbove(float length) => ShipSkill.ReachInView(m_Func, length);

    /// <summary>Damages all opponents within m_BombRadius.</summary>
    void NetDemage()
    {
        BattleSides.FindOpponents(m_IsPlayer, tran.Position, m_BombRadius, near, isFriendsShipAlone: true);
        foreach (var it in near)
            Hurt(it);
    }

    /// <summary>Damages an opponent, and shows it.</summary>
    /// <param name="isHeard">Whether the hit has a sound.</param>
    void Hurt(FieldShip ship, bool isHeard = true)
    {
        ShowHit(ship);
        if (isHeard)
            SoundManager.PlayAt(m_Skill.GetDamageSound(ship.data.shield > 0), ship.tran.Position);
        if (ship is SetupObject thing)
        {
            thing.Damage(m_Power * m_RatePower, DAMAGE_ARMOR_TYPE.None, bullet: null, DAMAGE_FONT_TYPE.DamageType);
            return;
        }
        var armour = m_Skill.Damage_Armor_Type;
        float power = m_IsDamage ? m_Damage.GetPower(ship.data.Armor_type, armour, ship.data) : m_Power * m_RatePower;
        ship.Damage(power, m_AgentShip, armour, bullet: null, DAMAGE_FONT_TYPE.DamageType);
        ShipSkill.SetHitSipBuff(ship as ShipSkill, m_Func);
    }

    /// <summary>Shows the flash of a hit on a ship.</summary>
    void ShowHit(FieldShip ship) =>
        PlayManager.ins.mgrEffect.ShowEffectBundle(
            Utility.GetHitEffectName(EFFECT, m_Skill.model),
            ship.GetColTarget()
        );

    SoundHandle PlaySound(int id) => SoundManager.PlayAt(id, tran.Position);

    /// <summary>Shows an effect at the place of the object, scaled to a radius if there is one.</summary>
    ShownEffect Show(int id, float radius = 0, int sound = 0) => Show(Utility.GetEffectName(id), radius, sound);

    ShownEffect Show(string key, float radius, int sound = 0) =>
        ShownEffect.Request(
            this,
            key,
            tran.Position,
            (Area: this, Radius: radius, Sound: sound),
            static (on, it) =>
            {
                it.tran.Position = on.Area.tran.Position;
                if (on.Radius > 0)
                    it.SetScale(on.Radius);
                if (on.Sound > 0)
                    on.Area.PlaySound(on.Sound);
            }
        );

    /// <summary>Shows an effect that goes on until it is ended.</summary>
    ShownEffect ShowLoop(string key, float radius) =>
        ShownEffect.Request(
            this,
            key,
            tran.Position,
            (Area: this, Radius: radius),
            static (on, it) =>
            {
                it.AttachTo(on.Area.tran);
                it.time_hide = -1;
                if (on.Radius > 0)
                    it.SetScale(on.Radius);
            }
        );
}
