using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A shot in the field: a bolt, a missile, something with a tail, or a beam that stands. It waits hidden in its pool between two
/// flights. Moments are those of its own clock.
/// </summary>
public sealed partial class Bullet : FieldObject
{
    public enum BulletType
    {
        Other,
        Beam,
        Missile,
        Tail,
    }

    // What the file gives.
    public Node tranCol;
    public Node objCol;
    public CapsuleCollider cap_col;
    public Particles[] pars = [];
    public Trail[] trails = [];

    /// <summary>A beam: from its first to its second point.</summary>
    public Lines[] lines = [];
    public Node? objHead;

    /// <summary>Marks the end of a beam that something stops.</summary>
    public Node? objDot;
    public EFFECT_TYPE SHOT_EFFECT;
    public EFFECT_TYPE EFFECT;
    public EFFECT_TYPE EFFECT_SHIELD;

    /// <summary>The cosine within which a burst of grains hits, and its angle as it is seen.</summary>
    public float m_CheckRotation;
    public float m_Angle;

    // Its place in the pool.
    [Fresh]
    public string strKey = "";

    [Fresh]
    public string strColName = "";

    [Fresh]
    public BulletType m_BulletType;

    // The shot, and who fired it.
    [Fresh]
    public SHOT_DATA? shotData;

    [Fresh]
    public AIR_DATA? airData;

    [Fresh]
    public FieldShip? fieldAgentobj;

    [Fresh]
    public bool is_player;

    [Fresh]
    public Damage m_Damage = new();

    [Fresh]
    public SKILLFUNCTION_DATA_LIST.FUNCTION m_Func;

    /// <summary>Buffs for whom it hits. Bullets of one shot share the list.</summary>
    [Fresh]
    public List<int>? m_DeBuffList;

    // Flight.
    /// <summary>Units a second; 0 for a beam that stands.</summary>
    [Fresh]
    public float speed;

    [Fresh]
    public float rot_speed;

    [Fresh]
    public Quaternion rot_dir = Quaternion.Identity;

    [Fresh]
    public Quaternion rot_cur = Quaternion.Identity;

    /// <summary>How fast it turns after its target: 1 is usual.</summary>
    [Fresh]
    public float m_GuidedRotSpeedRatio = 1;

    [Fresh]
    public Vector3 vecStart;

    [Fresh]
    public Node? tranStart;

    /// <summary>Where it was at the begin of this frame; then where it hits.</summary>
    [Fresh]
    public Vector3 vec_before;

    /// <summary>Where it was before it moved in this frame.</summary>
    [Fresh]
    public Vector3 vec_current;

    [Fresh]
    public Vector3 vecLast;

    /// <summary>How far it may fly; 0 for no limit.</summary>
    [Fresh]
    public float shot_degree;

    // Its target.
    [Fresh]
    public FieldShip? fieldTartget;

    /// <summary>Above 0 it is guided, and lets a target go that is nearer than this.</summary>
    [Fresh]
    public int value_target;

    [Fresh]
    public double follow_time;

    /// <summary>0 for one that has a target.</summary>
    [Fresh]
    public double m_SuicideTime;

    // Its path.
    [Fresh]
    public int point;

    [Fresh]
    public bool is_point_local;

    /// <summary>The point that it flies to; -1 for none, -2 when it has passed the last.</summary>
    [Fresh]
    public int index_point = -1;

    /// <summary>Where it turns to at the end of its path: see the aims of enemies.</summary>
    [Fresh]
    public int aim_type;

    // Its end; -1 for none.
    [Fresh]
    public double hide_time = -1;

    [Fresh]
    public double view_time = -1;

    // Hits.
    /// <summary>Seconds between two hits on the same ship; -1 when it ends with the first.</summary>
    [Fresh]
    public float delay_col_check = -1;

    /// <summary>A beam ends at its target.</summary>
    [Fresh]
    public bool block_col_check;

    [Fresh]
    public float bomb_radius;

    /// <summary>It hurts only when it bursts.</summary>
    [Fresh]
    public bool m_IsOnlyHitBombRadius;

    /// <summary>A factor on the power of its burst.</summary>
    [Fresh]
    public float m_RatePower = 1;

    /// <summary>The effect of its burst; empty for the usual one.</summary>
    [Fresh]
    public string? m_Explosion;

    /// <summary>Ships that it may still fly through.</summary>
    [Fresh]
    public int m_PiercingCnt;

    [Fresh]
    public bool m_IsNoHit;

    /// <summary>One without hits that ends at a boss.</summary>
    [Fresh]
    public bool m_IsTargetBoss;

    /// <summary>It has burst, and neither flies nor hits any more.</summary>
    [Fresh]
    public bool m_IsBoom;

    [Fresh]
    public FieldShip? m_HitShip;

    [Fresh]
    public int m_HitSoundTemp;

    // Held by a skill, at this depth.
    [Fresh]
    public bool m_IsStop;

    [Fresh]
    public float m_StopPosZ;

    /// <summary>Its own clock, while something slows it.</summary>
    [Fresh]
    public CustomTime? m_CustomTime;

    /// <summary>Who fired it.</summary>
    public FieldShip? fieldAgent
    {
        get => fieldAgentobj.OrNull();
        set => fieldAgentobj = value;
    }

    /// <summary>The family of a bullet: "beam_red" is a "beam".</summary>
    [ToBuild]
    public static string GetModelKey(string value) => value;

    [ToBuild]
    public bool IsBeam() => default;

    /// <summary>Once, as one more of its pool.</summary>
    [ToBuild]
    public void InitBullet(int value, string valueKey) { }

    [ToBuild]
    public override void Init() { }

    [ToBuild]
    public void ShowPlayer(AIR_DATA air, SHOT_DATA shot, Node valueTran) { }

    [ToBuild]
    public void ShowEnemy(FieldShip ship, AIR_DATA air, SHOT_DATA shot, Node valueTran, int value_aim) { }

    /// <summary>A shot that no ship has fired.</summary>
    /// <param name="angle">Euler angles.</param>
    [ToBuild]
    public void ShowNone(SHOT_DATA shot, Vector3 startpos, Vector3 angle, float power) { }

    /// <summary>What all launches begin with.</summary>
    /// <param name="value">The muzzle.</param>
    [ToBuild]
    public void Show(Node value) { }

    [ToBuild]
    public void SetBullet(AIR_DATA? air, SHOT_DATA shot) { }

    [ToBuild]
    public void SetPower(AIR_DATA air, SHOT_DATA shotdata) { }

    /// <param name="value">The distance below which it lets the target go; 0 only aims.</param>
    /// <param name="value_follow_time">Seconds for which it holds on to it in any case.</param>
    [ToBuild]
    public void SetTarget(FieldShip valueTarget, int value, int value_follow_time) { }

    [ToBuild]
    public SoundHandle PlayShotSound() => default;

    /// <summary>Holds it where it is. Whoever calls this sets <see cref="m_StopPosZ"/>.</summary>
    [ToBuild]
    public void SetStop() { }

    [ToBuild]
    public void ParticlePause() { }

    [ToBuild]
    public void ParticlePlay() { }

    /// <summary>Marks it when it counts for the mission to evade such shots.</summary>
    [ToBuild]
    public void CheckMissionEvadeProjectTile(bool isInit) { }
}
