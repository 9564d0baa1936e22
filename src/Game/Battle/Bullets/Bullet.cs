using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A shot in the field: a bolt, a missile, a shot with a tail, or a beam that stands. Between two flights it waits hidden in its
/// pool. Times are those of its own clock.
/// </summary>
[Needs(typeof(CapsuleCollider))]
public sealed partial class Bullet : FieldObject
{
    public enum BulletType
    {
        Other,
        Beam,
        Missile,
        Tail,
    }

    /// <summary>The shape that can be hit.</summary>
    [NotCopied]
    public CapsuleCollider cap_col = null!;

    // The parts of the look, from the template.
    public Particles[] pars = [];
    public Trail[] trails = [];

    /// <summary>A beam: from its first to its second point.</summary>
    public Lines[] lines = [];
    public Node? objHead;

    /// <summary>The bar of a piece of a wall. It hurts from end to end, as it is drawn.</summary>
    public Lines? bar;

    /// <summary>Marks the end of a beam that something stops.</summary>
    public Node? objDot;

    /// <summary>The flash of a hit on a hull.</summary>
    public EFFECT_TYPE EFFECT = EFFECT_TYPE.EffectHitPlayer;

    /// <summary>The flash of a hit on a shield.</summary>
    public EFFECT_TYPE EFFECT_SHIELD = EFFECT_TYPE.EffectHitPlayer;

    /// <summary>The cosine of half the angle within which a burst of grains hits.</summary>
    public float m_CheckRotation;

    /// <summary>Half the angle of a burst of grains, in degrees.</summary>
    public float m_Angle;

    /// <summary>The name of the pool, such as "beam_red".</summary>
    [NotCopied]
    public string strKey = "";

    [NotCopied]
    public BulletType m_BulletType;

    /// <summary>The shot that the bullet belongs to. Its row tells what the bullet does.</summary>
    [NotCopied]
    public SHOT_DATA shotData = new();

    /// <summary>The values of the ship that fired the bullet; null if no ship has.</summary>
    [NotCopied]
    public AIR_DATA? airData;

    /// <summary>That ship, perhaps gone by now: read <see cref="fieldAgent"/>.</summary>
    [NotCopied]
    public FieldShip? fieldAgentobj;

    [NotCopied]
    public Damage m_Damage;

    /// <summary>The function of the skill, which tells what happens where the bullet ends.</summary>
    [NotCopied]
    public SKILLFUNCTION_DATA_LIST.FUNCTION m_Func;

    /// <summary>The buffs for ships that the bullet hits. Bullets of one shot share the list.</summary>
    [NotCopied]
    public List<int>? m_DeBuffList;

    /// <summary>The bullet's own clock, while something slows it.</summary>
    [NotCopied]
    public CustomTime? m_CustomTime;

    /// <summary>The ship that fired the bullet; null if it is gone.</summary>
    public FieldShip? fieldAgent
    {
        get => fieldAgentobj.OrNull();
        set => fieldAgentobj = value;
    }

    /// <summary>The family of a bullet: "beam_red" is a "beam".</summary>
    public static string GetModelKey(string value) =>
        value.StartsWith(BulletManager.BEAM_DUNMAUL) ? BulletManager.BEAM_DUNMAUL
        : value.StartsWith(BulletManager.BEAM) ? BulletManager.BEAM
        : value.StartsWith(BulletManager.TAIL) ? BulletManager.TAIL
        : value.StartsWith(BulletManager.MISSILE) ? BulletManager.MISSILE
        : value;

    public bool IsBeam() => modelKey is BulletManager.BEAM or BulletManager.IONBEAM;

    /// <summary>Prepares a new bullet of a pool. Called once.</summary>
    /// <param name="value">The bullet's number in the pool.</param>
    /// <param name="valueKey">The name of the pool.</param>
    public void InitBullet(int value, string valueKey)
    {
        strKey = valueKey;
        modelKey = GetModelKey(valueKey);
        m_BulletType =
            valueKey.Contains(BulletManager.MISSILE, StringComparison.OrdinalIgnoreCase) ? BulletType.Missile
            : valueKey.Contains(BulletManager.TAIL, StringComparison.OrdinalIgnoreCase) ? BulletType.Tail
            : BulletType.Other;
        Node.Name = $"{value:0000}{valueKey}";
        Init();
    }

    public override void Init()
    {
        tran.Tag = Utility.BULLET;
        cap_col = Get<CapsuleCollider>()!;
        cap_col.Enabled = false;
        tailTime = trails.Length > 0 ? trails[0].Seconds : 0;
        line_length = [.. lines.Select(static it => it.Points.Count > 1 ? it.Points[1] : Vector3.Zero)];
        // The glow around a shot does no damage, which is fair to the player.
        if (Node.GetBelow<Shot>() is { Length: 0 } shot)
            thickness = shot.Radius * ShareOfGlow;
        cap_col.IsAcross = bar != null;
    }

    /// <summary>Works out the power of the shot, with what the levels of the ship's skill add.</summary>
    public void SetPower(AIR_DATA air, SHOT_DATA shotdata)
    {
        if (PLAY_DATA.ins.IS_GUEST || shotdata.data is not { } row)
            return;
        int skill = shotdata.org_id == 0 ? row.id : shotdata.org_id;
        float level = ShipSkill.LevelOf(air, skill)?.Add_Rate_Power * 0.001f ?? 0;
        m_Damage.SetPower(
            air.power + row.add_power + air.add_power,
            row.rate_power + shotdata.add_skill_rate_power,
            air.add_rate_power,
            level,
            shotdata.is_miss,
            row.rate_power_count_miss
        );
    }

    public void ParticlePause() => SetParticleSpeed(0);

    public void ParticlePlay() => SetParticleSpeed(1);

    /// <summary>Marks the bullet if it counts for the mission to evade such shots.</summary>
    /// <param name="isInit">
    /// Whether the bullet has just been fired. Others count only if they haven't passed the lead yet.
    /// </param>
    public void CheckMissionEvadeProjectTile(bool isInit)
    {
        string model = PlayManager.ins.mgrStage.m_MissionCheckModel;
        if (model.Length > 0 && model == shotData.data?.model)
            m_EvadeMissionCheck |= isInit || mgr.Lead.tran.Position.Z < tran.Position.Z;
    }

    protected override void OnDisabled()
    {
        HideTIme();
        m_IsStop = false;
        m_AudioLoop.OrNull()?.Hide();
        m_AudioLoop = default;
    }

    /// <summary>The radius of bullets whose look doesn't tell it.</summary>
    const float Slim = 0.5f;

    /// <summary>The share of a glowing shot's radius that does damage.</summary>
    const float ShareOfGlow = 0.4f;

    /// <summary>The family of the bullet, from <see cref="GetModelKey"/>.</summary>
    string modelKey = "";

    /// <summary>The seconds of the tail, as the template has them.</summary>
    float tailTime;

    /// <summary>The ends of the lines, as the template has them.</summary>
    Vector3[] line_length = [];

    /// <summary>The radius in which the bullet hits.</summary>
    float thickness = Slim;

    /// <summary>Whether the bullet counts for the mission to evade such shots.</summary>
    bool m_EvadeMissionCheck;

    static BulletManager mgr => PlayManager.ins.mgrBullet;

    /// <summary>Whether this is the beam of a large cannon, which stays at its muzzle.</summary>
    bool IsCannonBeam => modelKey == BulletManager.BEAM_DUNMAUL;

    void SetParticleSpeed(float value)
    {
        foreach (var it in pars)
            it.PlaySpeed = value;
    }
}
