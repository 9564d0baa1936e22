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

    // PLACE AND TIME

    /// <summary>The enemy's place in the battle, as its wave gives it. Its paths begin there.</summary>
    public Vector3 enemy_dir;

    /// <summary>The depth of that place.</summary>
    public float start_pos;

    /// <summary>Whether the enemy is just jumping in.</summary>
    public bool is_intro;

    /// <summary>The time until which the enemy waits for its turn.</summary>
    public double delay_end_time;

    /// <summary>The time at which the enemy leaves; -1 for never.</summary>
    public double out_time = -1;

    /// <summary>Whether the enemy is gone for good after ACT.OUTTRO, instead of returning.</summary>
    public bool is_out_hide;

    /// <summary>How many times the enemy has returned and begun its paths anew.</summary>
    public int loop_cnt;

    /// <summary>The wave from which a weapon takes part.</summary>
    public int show_wave;

    /// <summary>
    /// The start from another ship: the row of that ship while the enemy waits for it, then Launched, OnItsWay or Turned.
    /// </summary>
    public int index_mother_intro;

    /// <summary>The place from which the enemy falls, if another one has dropped it.</summary>
    public Vector3 dropStartPos;

    // Whether the goal of a mission comes nearer by itself, and how fast.
    public bool Is_Move;
    public float radarSpeed;

    // PATHS

    // The act of the enemy, and the index of the next point on the path of that act.
    public int act_index;
    public ACT actType = ACT.NONE;

    [NotCopied]
    public Dictionary<ACT, List<POINT>> actMove = new((int)ACT.MAX);

    /// <summary>The id of the path of each act; -1 for none.</summary>
    [NotCopied]
    public int[] point_index = new int[(int)ACT.MAX];

    /// <summary>The point to which the enemy flies now.</summary>
    public Vector3 point_dir;

    /// <summary>Where the enemy was before it moved in this frame.</summary>
    public Vector3 vec_before;
    public float speed_rate = 1;

    // The leg of the path that the enemy flies: its length, the distance left in the last frame, the distance left at first.
    public float min_point_distance = -1;
    public float dis_before_point = -1;
    public float point_distance = -1;

    // A stop at a point of the path: its seconds, the index of the point, the time of its end.
    public float time_stop;
    public int stop_index = -1;
    public double time_stop_next = -1;

    /// <summary>Whether the enemy waits at a point for a later wave.</summary>
    public bool stop_wave;

    // ROTATION

    // Rotations of the root and of the body: now, and where they turn to.
    public Quaternion rot_cur = Quaternion.Identity;
    public Quaternion rot_dir = Quaternion.Identity;
    public Quaternion rot_body_cur = Quaternion.Identity;
    public Quaternion rot_body_dir = Quaternion.Identity;
    public float rot_speed;
    public int look_type;

    /// <summary>The rotation of the body that look_type 4 holds.</summary>
    public Quaternion rot_lock_body = Quaternion.Identity;

    /// <summary>Whether a rule has kept the body still. The enemy then flies on to where the body looks.</summary>
    public bool m_IsRotHold;

    // Where a point of the path makes the body look, how long the body turns there and until when, and its rotation before.
    public Vector3 vec_point_look;
    public int vec_point_look_type;
    public float time_look;
    public double time_next_look;
    public Quaternion rot_body_point = Quaternion.Identity;

    /// <summary>The rotation with which an enemy that another ship has launched begins to turn to its place.</summary>
    public Quaternion rot_point = Quaternion.Identity;

    /// <summary>The degrees by which the enemy rolls on this leg of its path, unless the path has rolls over some seconds.</summary>
    public float point_rot;

    // Rolls over some seconds: whether the path has any, the seconds of this one (rot_type_degree), its first, current and last
    // degrees, its end and the point that began it.
    public bool is_rot_type;
    public float rot_type_degree;
    public float rot_type_start;
    public float rot_type_value;
    public float rot_type_rot_z;
    public double rot_type_time;
    public int rot_point_index;

    // THROWN, STUNNED OR CONTROLLED

    // The place to which a skill throws the enemy or an item slides, where a throw began, and the times of both: seconds, start
    // and end.
    public Vector3 m_FieldPos;
    public Vector3 m_FieldStartPos;
    public float m_Time;
    public double m_StartTime;
    public double m_EndTime;

    // A throw: the skill, its step and the time at which that ends, half of the way, the movement in a second, the rotation to
    // which the enemy turns, and the ship that throws it.
    public CrowdControlState m_CrowdControlState;
    public int m_CrowdControlStep;
    public double m_CrowdControlDelay;
    public float m_CrowdControlDistanceHalf;
    public Vector3 m_Movement;
    public Quaternion m_CrowdControlRot = Quaternion.Identity;

    [NotCopied]
    public Player? m_CrowdControlAgent;
    public float m_VimraWaveSpeed;

    /// <summary>All enemies that the same gravity field has caught.</summary>
    [NotCopied]
    public List<Enemy>? m_CheckColList;

    // The rotation of the model before it trembles, and how strongly it does.
    public Quaternion m_OriginRotation = Quaternion.Identity;
    public float m_ShakeIntensity;

    // A stun: whether it lasts, until when, its effect and its sound.
    public bool m_IsEMP;
    public double m_EMPApplyTime;

    [NotCopied]
    public EffectObject? m_EMPEffectObject;

    [NotCopied]
    public SoundHandle m_EMPSoundObject;

    // Whether one of the player's ships controls the enemy's mind, whether the enemy flies off under that, the ship, and the
    // effect.
    public bool m_HushveilState;
    public bool m_HushveilOuttro;

    [NotCopied]
    public FieldShip? m_AgentFieldShip;

    [NotCopied]
    public EffectObject? m_TempEffectObject;

    // FIGHT AND END

    /// <summary>Whether the enemy checks its rules in this frame.</summary>
    public bool is_ai;

    /// <summary>The target, if that is one of the player's ships.</summary>
    [NotCopied]
    public Player? m_TargetPlayer;

    /// <summary>The id of the enemy that called this one; -1 for none.</summary>
    public int m_CallAgentId = -1;

    // The seconds for which a waiting lead fights the enemy once it has got away, and the damage per second.
    public float wingmanAttack_Time;
    public float wingmanAttack_DPS;

    /// <summary>The side on which the enemy passed the lead: 1 for left, 0 for right, -1 until then.</summary>
    public int wingmainAttak_dir = -1;

    /// <summary>The mission that counts this enemy when it gets past the squad.</summary>
    public STAGE_CLEAR_MISSION_DATA_LIST.ClearTypeCheck m_MissionCheckType;

    /// <summary>The ship that has destroyed the enemy.</summary>
    [NotCopied]
    public FieldShip? objKillPlayer;

    /// <summary>Whether the enemy is destroyed, and only its end is still shown.</summary>
    public bool is_hide_delay;

    // The points that a kill brings, for the special gauge and for the score.
    public int vimra_point;
    public int score_point;

    // ITEMS

    /// <summary>The groups of items that the enemy drops, and whether the wave chose them.</summary>
    [NotCopied]
    public int[]? m_DropItems;
    public bool m_IsChangeDropItems;

    /// <summary>Whether the marker shows that the enemy carries an item.</summary>
    public bool m_ItemHaveEnemy;

    /// <summary>Whether the enemy has already dropped its items.</summary>
    public bool is_create_item;

    // Whether the enemy is a shuttle, and whether the item came from one.
    public bool m_IsShettleDrop;
    public bool m_IsShettleDropItem;

    /// <summary>The id of the drop's row that this item came from; 0 for other enemies.</summary>
    public int idx_item_drop;

    // An item that slides from where it was dropped, and then takes a new speed: whether it does the one or the other, and the
    // speeds before and after.
    public bool m_IsItemShipModelMove;
    public bool m_IsItemOrgSpeedDownTime;
    public float m_ItemOrgSpeedDownValFrom;
    public float m_ItemOrgSpeedDownVal;

    // The distance from which the lead draws this item, and the speed.
    public float m_ItemMagneticDegree;
    public float m_ItemMagneticSpeed;

    // MODEL AND SOUND

    /// <summary>The row of the enemy whose model this one wears; null for its own.</summary>
    [NotCopied]
    public ENEMY_DATA? ModelRow;

    // The collision spheres as the model was built: radius, radius in the view from above, place.
    public float org_col_radius;
    public float org_col_topview_radius;
    public Vector3 org_col_vec3;

    [NotCopied]
    public ArcwingFXSimpleAdditive? effHit;

    // The sound of the engine, and whether it has begun.
    [NotCopied]
    public SoundHandle m_EnginSound;
    public bool m_IsEnginSoundCreate;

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
