using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// An object of the other side: a fighter, a large ship or one of its guns, a carried fighter, but also a volunteer on the
/// player's side, or an item. The pool of <see cref="EnemyManager"/> keeps it for the whole battle.
/// </summary>
[Pooled]
public partial class Enemy : EnemyAI
{
    public const string MultiTarget = "MultiTarget";

    public enum CrowdControlState
    {
        None,
        GravityField,
        VimraWave,
        VimraStasis,
    }

    // The ids of the enemy's row and of the wave's row.
    public int ENEMY_ID;
    public int WAVE_ID;

    // Rotations of the root and of the body: now, and where they turn to.
    public Quaternion rot_cur = Quaternion.Identity;
    public Quaternion rot_dir = Quaternion.Identity;
    public Quaternion rot_body_cur = Quaternion.Identity;
    public Quaternion rot_body_dir = Quaternion.Identity;

    /// <summary>The rotation of the body that look_type 4 holds.</summary>
    public Quaternion rot_lock_body = Quaternion.Identity;

    /// <summary>The time at which the enemy leaves; -1 for never.</summary>
    public double out_time = -1;

    /// <summary>Whether the enemy is gone for good after ACT.OUTTRO, instead of returning.</summary>
    public bool is_out_hide;

    /// <summary>The time until which the enemy waits for its turn.</summary>
    public double delay_end_time;

    public float rot_speed;
    public float speed_rate = 1;

    // A stop at a point of the path: its seconds, the index of the point, the time of its end.
    public float time_stop;
    public int stop_index = -1;
    public double time_stop_next = -1;

    public int look_type;

    // The leg of the path that the enemy flies: its length, the distance left in the last frame, the distance left at first.
    public float min_point_distance = -1;
    public float dis_before_point = -1;
    public float point_distance = -1;

    // Where a point of the path makes the body look, and how long the body turns there.
    public Vector3 vec_point_look;
    public int vec_point_look_type;
    public float time_look;
    public double time_next_look;
    public Quaternion rot_body_point = Quaternion.Identity;
    public Quaternion rot_point = Quaternion.Identity;

    // The collision spheres as the model was built: radius, radius in the view from above, place.
    public float org_col_radius;
    public float org_col_topview_radius;
    public Vector3 org_col_vec3;

    /// <summary>Whether the enemy is destroyed, and only its end is still shown.</summary>
    public bool is_hide_delay;

    /// <summary>Whether the enemy has already dropped its items.</summary>
    public bool is_create_item;

    /// <summary>The id of the drop's row that this item came from; 0 for other enemies.</summary>
    public int idx_item_drop;

    /// <summary>How many times the enemy has returned and begun its paths anew.</summary>
    public int loop_cnt;

    // The act of the enemy, and the index of the next point on the path of that act.
    public int act_index;
    public ACT actType = ACT.NONE;

    [NotCopied]
    public Dictionary<ACT, List<POINT>> actMove = new((int)ACT.MAX);

    /// <summary>
    /// The start from another ship: the row of that ship while the enemy waits for it, then Launched, OnItsWay or Turned.
    /// </summary>
    public int index_mother_intro;
    public Vector3 dropStartPos;

    /// <summary>The id of the path of each act; -1 for none.</summary>
    [NotCopied]
    public int[] point_index = new int[(int)ACT.MAX];
    public Vector3 vec_before;
    public Vector3 point_dir;

    /// <summary>The wave from which a weapon takes part.</summary>
    public int show_wave;

    /// <summary>Whether the enemy waits at a point for a later wave.</summary>
    public bool stop_wave;
    public float point_rot;

    [NotCopied]
    public Player? m_TargetPlayer;

    [NotCopied]
    public SoundHandle m_EnginSound;

    /// <summary>The depth of the enemy's place in the battle.</summary>
    public float start_pos;
    public Vector3 enemy_dir;

    // A roll over some seconds: its seconds (rot_type_degree), its first, current and last degrees, its end and the point that
    // began it.
    public bool is_rot_type;
    public float rot_type_degree;
    public float rot_type_start;
    public float rot_type_value;
    public float rot_type_rot_z;
    public double rot_type_time;
    public int rot_point_index;

    // The place to which a skill throws the enemy or an item slides, and the times of that.
    public Vector3 m_FieldPos;
    public Vector3 m_FieldStartPos;
    public float m_Time;
    public double m_StartTime;
    public double m_EndTime;

    public double m_CrowdControlDelay;
    public int m_CrowdControlStep;
    public float m_CrowdControlDistanceHalf;
    public CrowdControlState m_CrowdControlState;

    [NotCopied]
    public Player? m_CrowdControlAgent;

    /// <summary>All enemies that the same gravity field has caught.</summary>
    [NotCopied]
    public List<Enemy>? m_CheckColList;

    // The rotation of the model before it trembles, and how strongly it does.
    public Quaternion m_OriginRotation = Quaternion.Identity;
    public float m_ShakeIntensity;

    /// <summary>The id of the enemy that called this one; -1 for none.</summary>
    public int m_CallAgentId = -1;
    public bool m_IsRotHold;
    public bool m_IsEnginSoundCreate;

    // A stun: whether it lasts, until when, its effect and its sound.
    public bool m_IsEMP;
    public double m_EMPApplyTime;

    [NotCopied]
    public EffectObject? m_EMPEffectObject;

    [NotCopied]
    public SoundHandle m_EMPSoundObject;

    public float m_VimraWaveSpeed;

    // Whether one of the player's ships controls the enemy's mind, and whether the enemy flies off under that.
    public bool m_HushveilState;
    public bool m_HushveilOuttro;
    public Vector3 m_Movement;
    public Quaternion m_CrowdControlRot = Quaternion.Identity;

    [NotCopied]
    public FieldShip? m_AgentFieldShip;

    [NotCopied]
    public EffectObject? m_TempEffectObject;

    // The seconds for which a waiting lead fights the enemy once it has got away, and the damage per second.
    public float wingmanAttack_Time;
    public float wingmanAttack_DPS;

    // The points that a kill brings, for the special gauge and for the score.
    public int vimra_point;
    public int score_point;

    /// <summary>Whether the enemy is just jumping in.</summary>
    public bool is_intro;

    [NotCopied]
    public FieldShip? objKillPlayer;

    /// <summary>The side on which the enemy passed the lead: 1 for left, 0 for right, -1 until then.</summary>
    public int wingmainAttak_dir = -1;

    // Whether the goal of a mission comes nearer by itself, and how fast.
    public bool Is_Move;
    public float radarSpeed;

    // The distance from which the lead draws this item, and the speed.
    public float m_ItemMagneticDegree;
    public float m_ItemMagneticSpeed;

    /// <summary>The groups of items that the enemy drops, and whether the wave chose them.</summary>
    [NotCopied]
    public int[]? m_DropItems;
    public bool m_IsChangeDropItems;
    public bool m_ItemHaveEnemy;

    /// <summary>The row of the enemy whose model this one wears; null for its own.</summary>
    [NotCopied]
    public ENEMY_DATA? ModelRow;

    // Whether the enemy is a shuttle, and whether the item came from one.
    public bool m_IsShettleDrop;
    public bool m_IsShettleDropItem;

    [NotCopied]
    public ArcwingFXSimpleAdditive? effHit;

    // An item that slides from where it was dropped, and slows down.
    public bool m_IsItemShipModelMove;
    public bool m_IsItemOrgSpeedDownTime;
    public float m_ItemOrgSpeedDownValFrom;
    public float m_ItemOrgSpeedDownVal;

    public STAGE_CLEAR_MISSION_DATA_LIST.ClearTypeCheck m_MissionCheckType;

    /// <summary>Whether the enemy checks its rules in this frame.</summary>
    public bool is_ai;

    /// <summary>Prepares the enemy. Called once, when its model has been built.</summary>
    public override void Init()
    {
        base.Init();
        objAct = objBody;
        tranAct = tranBody;
        var model = shipModel!;
        org_col_radius = model.col_sphere.OrNull()?.Radius ?? 0;
        org_col_topview_radius = model.col_TopView_sphere.OrNull()?.Radius ?? 0;
        org_col_vec3 = model.GetColTran().LocalPosition;
        BuildHull(model);
        model.obj.SetActive(true);
        data = new FIELD_SHIP_AIR_DATA();
        // A place to aim at (MultiTarget) has no model.
        model.tranModel.OrNull()?.SetLayers(Layers.Number(BackgroundSpace.LitApart));
        foreach (var ball in (ReadOnlySpan<Node?>)[model.tranColSphere, model.tranTopViewColSphere])
            if (ball != null)
            {
                ball.Name = "enemy_crash";
                ball.Tag = Utility.ENEMY;
                ball.Layer = Layers.Number("COL_ENEMY_CRASH");
            }
        shotData = [.. Enumerable.Range(0, 3).Select(static gun => new SHOT_DATA { skillindex = (byte)gun })];
        mountHeights = [.. model.tranWeapon.Select(static it => it.LocalPosition.Y)];
        // Enemies have no flames.
        foreach (var it in model.throttles)
            World.Destroy(it.Node);
        model.throttles = [];
    }

    /// <summary>Whether the body is shown in the field.</summary>
    public bool IsOnField => objBody.IsShown;

    public override int GetLoopCnt() => loop_cnt;

    public float GetWingmanAttackTime() => wingmanAttack_Time;

    public float GetWingmanAttackDPS() => wingmanAttack_DPS;

    /// <summary>Whether enemy_mother is in the field and alive; true if there is none.</summary>
    public bool CheckMotherActive() =>
        enemy_mother.OrNull() is not { } mother || mother.IsOnField && mother.data.hp > 0;

    public void RefreshCube() => shipModel!.obj.SetActive(PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.ENEMY_CUBE_IS) == 0);

    public void SetActiveBody(bool value) => objBody.SetActive(value);
}
