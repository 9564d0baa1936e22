using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A ship on the player's side: it steers towards a place, turns its guns to what the aim has found, fires its three weapons, and
/// takes hits. Leads, their wingmen and escorts are such ships; friends and summoned ones are <see cref="SummonPlayer"/>s.
/// </summary>
public partial class Player : ShipSkill
{
    /// <summary>What shots hit.</summary>
    public FieldObject objCol;

    [Fresh]
    public SphereCollider? colSphere;

    [Fresh]
    public BoxCollider? colBox;

    /// <summary>Where it steers, in the space of the stage.</summary>
    public Vector3 dirPosition;

    /// <summary>The share of the way that it flies in a second.</summary>
    public float MoveSpeed = 10;

    // Where the guns look and the body leans, and where they are on their way to.
    public Quaternion rot_aim_dir = Quaternion.Identity;
    public Quaternion rot_aim_cur = Quaternion.Identity;
    public Quaternion rot_dir = Quaternion.Identity;
    public Quaternion rot_cur = Quaternion.Identity;

    /// <summary>How often it has handed over to another lead by itself.</summary>
    public int auto_change_cnt;

    /// <summary>0 to 2 for the leads, 10 to 15 for the wingmen, two for each lead; others carry what the stage gives them.</summary>
    public int pos_index;

    /// <summary>It comes or goes, and isn't steered.</summary>
    public bool is_intro;

    /// <summary>The row of the ship table.</summary>
    [Fresh]
    public SHIP_DATA data_ship = null!;

    /// <summary>The guns turn to what is aimed at.</summary>
    public bool is_target = true;

    // Fractions on the display, and those that they run to.
    public float printHP;
    public float dirHp;
    public float printVimra;
    public float dirVimra;
    public float printShild;
    public float dirShild;

    /// <summary>Its wings have opened.</summary>
    public bool is_do_intro;

    // Fighting power, and what each part of it comes from.
    public float power_total_ap;
    public float hp_total_ap;
    public float shield_total_ap;
    public float power_ship;
    public float power_level;
    public float power_parts;
    public float hp_ship;
    public float hp_level;
    public float hp_parts;
    public float shield_ship;
    public float shield_level;
    public float shield_parts;
    public float vimra_ship;
    public float vimra_level;
    public float vimra_parts;
    public float power_thumbnail_bonus;
    public float hp_thumbnail_bonus;
    public float shild_thumbnail_bonus;
    public float movespeed_thumbnail_bonus;
    public float vimra_thumbnail_bonus;
    public float hp_decal_bonus;
    public float power_decal_bonus;
    public float shield_decal_bonus;
    public float vimra_decal_bonus;
    public float movespeed_decal_bonus;

    // Factors on the damage that it takes, of any kind and by ramming.
    public float damage_down_per = 1;
    public float damage_down_tocrash_per = 1;

    /// <summary>Seconds off the wait for the next change of ships.</summary>
    public float tag_cool_time_down;
    public float landmark_time_down;

    public float Wingman_damage_per;

    // Fractions that passive skills add or take away.
    public float m_KillDebrisUpPer;
    public float m_MissileDamageDownPer;
    public float m_FromEliteDamageDownPer;
    public float m_LastAllySPUpPer;
    public float m_LastAllyRecoveryPer;
    public float m_LaserDamageDownPer;
    public float m_KillScorePer;

    /// <summary>What is seen of it, in the world.</summary>
    public (Vector3 Min, Vector3 Max) m_BoundBox;

    /// <summary>The corners that a search of the ground is measured by.</summary>
    [Fresh]
    public Node[] m_PointObjects = [];
    public Vector3[] m_Vec3s = [];

    [Fresh]
    public AudioObject? m_EnginSound;

    /// <summary>What its skills have learnt, and what works by itself.</summary>
    [Fresh]
    public PlayerSkillLevel skillLevel = null!;

    /// <summary>Only ships with a bar on the display have cards at work.</summary>
    [Fresh]
    public PlayerBoostCard? boost;

    // The lanes to both sides in which it aims. The aim keeps them up to date.
    public float area_half;
    public float area_half_gap1;
    public float area_center;
    public float min_x;
    public float max_x;
    public float min_x2;
    public float max_x2;
    public float min_x0;
    public float max_x0;

    public double m_TagSkillTime;

    /// <summary>It comes back as soon as it is gone.</summary>
    public bool m_IsReturnIntro;

    /// <summary>How far it drifts up and down.</summary>
    public float m_BoundPer;

    /// <summary>Stunned: it neither steers nor shoots until that time.</summary>
    public bool m_IsEMP;
    public double m_EMPApplyTime;

    [Fresh]
    public EffectObject? m_EMPEffectObject;

    [Fresh]
    public AudioObject? m_EMPSoundObject;

    [Fresh]
    public EffectObject? m_EvasionEffect;

    public double m_ShildSoundCoolTime;
    public bool is_HpWarning;

    /// <summary>Called once when it has left.</summary>
    [Fresh]
    public Action? fncHideFinish;

    /// <summary>The lead that takes over while this one is lost; else -1.</summary>
    public int m_ChengeCheck = -1;
    public bool m_IsDeathDirection;

    // Fractions added to the reach of its aim.
    public float m_AddTargetDistanceMaxLaser;
    public float m_AddTargetDistanceMaxAll;
    public bool m_IsTargetDistanceMaxAll;

    /// <summary>A fraction added to the pull on items.</summary>
    public float m_AddItemMagneticDegreePer;

    public bool m_IsReadyTagSkill;

    // Where what can be hit belongs in the model.
    public Vector3 local_col01;
    public Vector3 local_col02;

    public Vector3 vecDirRot;

    /// <summary>
    /// The quick step aside: below 0 it lasts until minus this time of the ship's clock, above the clock it can't be done until then.
    /// </summary>
    public double quick_move_start;
    public double quick_move_cool;

    [Fresh]
    public UIGameUserHP? uiUserHP;

    [Fresh]
    public Routine? cor_quickMove;
    public bool is_bg_rotation;

    [Fresh]
    public FieldShip? m_TargetSub;

    /// <summary>Half of it.</summary>
    public float m_ShipWidth;

    [ToBuild]
    public override void Init() { }

    /// <summary>Forgets what the last battle left, without touching the scene.</summary>
    [ToBuild]
    public void InitData() { }

    /// <summary>Takes the row at this place of the ship table.</summary>
    [ToBuild]
    public void SetData(int value) { }

    /// <summary>Takes its row and makes its own copy of the figures.</summary>
    /// <param name="isSquard">The caller chooses the weapons.</param>
    [ToBuild]
    public virtual void SetData(SHIP_DATA value, bool isSquard) { }

    /// <summary>Takes the three weapons of a row.</summary>
    [ToBuild]
    public void SetSquadShot(SHIP_DATA shipdata) { }

    [ToBuild]
    public void InitShot() { }

    /// <summary>Follows the options, also while the battle rests.</summary>
    [ToBuild]
    public void SetOptionData() { }

    /// <summary>Makes it ready for the next stage of a league run.</summary>
    [ToBuild]
    public void ChallengeStageChangeInit() { }

    /// <summary>Its frame, for all but wingmen.</summary>
    [ToBuild]
    public void UpdatePlayer() { }

    [ToBuild]
    public void UpdateShot() { }

    [ToBuild]
    public void StartEngineSound() { }
}
