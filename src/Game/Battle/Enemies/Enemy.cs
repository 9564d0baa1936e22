using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// One object of the other side: fighters, large ships with their guns, what those carry, but also volunteers on the player's
/// side, and items. The pool of <see cref="EnemyManager"/> keeps it for the whole battle.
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

    // Ids of its row, and of the row of the wave.
    public int ENEMY_ID;
    public int WAVE_ID;

    // Rotations of the root and of the body: now, and where they turn to.
    public Quaternion rot_cur = Quaternion.Identity;
    public Quaternion rot_dir = Quaternion.Identity;
    public Quaternion rot_body_cur = Quaternion.Identity;
    public Quaternion rot_body_dir = Quaternion.Identity;

    /// <summary>The body's rotation that one way of looking holds.</summary>
    public Quaternion rot_lock_body = Quaternion.Identity;

    /// <summary>When it leaves; -1 for never.</summary>
    public double out_time = -1;

    /// <summary>It leaves for good when its last act ends.</summary>
    public bool is_out_hide;

    /// <summary>When its wait for its turn ends.</summary>
    public double delay_end_time;

    public float rot_speed;
    public float speed_rate = 1;

    // A stop at a point of the path: its length, the point, its end.
    public float time_stop;
    public int stop_index = -1;
    public double time_stop_next = -1;

    public int look_type;

    // The piece of the path that it flies: its length, what was left of it, what was left at first.
    public float min_point_distance = -1;
    public float dis_before_point = -1;
    public float point_distance = -1;

    // Where the path makes it look.
    public Vector3 vec_point_look;
    public int vec_point_look_type;
    public float time_look;
    public double time_next_look;
    public Quaternion rot_body_point = Quaternion.Identity;
    public Quaternion rot_point = Quaternion.Identity;

    // The balls that can be hit, as the model was built.
    public float org_col_radius;
    public float org_col_topview_radius;
    public Vector3 org_col_vec3;

    /// <summary>It is destroyed, and only its end is still to be seen.</summary>
    public bool is_hide_delay;

    /// <summary>What it drops in this life lies there already.</summary>
    public bool is_create_item;

    /// <summary>The row that dropped this item.</summary>
    public int idx_item_drop;

    /// <summary>How often it has begun its paths anew.</summary>
    public int loop_cnt;

    // What it does, and where on the path of that act it is.
    public int act_index;
    public ACT actType = ACT.NONE;

    [Fresh]
    public Dictionary<ACT, List<POINT>> actMove = new((int)ACT.MAX);

    /// <summary>How far its start from another ship has come.</summary>
    public int index_mother_intro;
    public Vector3 dropStartPos;

    /// <summary>The path of each act.</summary>
    [Fresh]
    public int[] point_index = new int[(int)ACT.MAX];
    public Vector3 vec_before;
    public Vector3 point_dir;

    /// <summary>The wave from which a weapon takes part.</summary>
    public int show_wave;

    /// <summary>It waits at a point for a later wave.</summary>
    public bool stop_wave;
    public float point_rot;

    [Fresh]
    public Player? m_TargetPlayer;

    [Fresh]
    public SoundHandle m_EnginSound;

    /// <summary>How far ahead its place in the battle is.</summary>
    public float start_pos;
    public Vector3 enemy_dir;

    // A roll that takes its time: seconds, degrees, its end and the point that began it.
    public bool is_rot_type;
    public float rot_type_degree;
    public float rot_type_start;
    public float rot_type_value;
    public float rot_type_rot_z;
    public double rot_type_time;
    public int rot_point_index;

    // Where a skill throws it, or an item slides; and when.
    public Vector3 m_FieldPos;
    public Vector3 m_FieldStartPos;
    public float m_Time;
    public double m_StartTime;
    public double m_EndTime;

    public double m_CrowdControlDelay;
    public int m_CrowdControlStep;
    public float m_CrowdControlDistanceHalf;
    public CrowdControlState m_CrowdControlState;

    [Fresh]
    public Player? m_CrowdControlAgent;

    /// <summary>All that the same field has caught.</summary>
    [Fresh]
    public List<Enemy>? m_CheckColList;

    // The model trembles.
    public Quaternion m_OriginRotation = Quaternion.Identity;
    public float m_ShakeIntensity;

    /// <summary>Who called it: a row's id, or -1.</summary>
    public int m_CallAgentId = -1;
    public bool m_IsRotHold;
    public bool m_IsEnginSoundCreate;

    // Stunned, until when, and what is seen and heard of it.
    public bool m_IsEMP;
    public double m_EMPApplyTime;

    [Fresh]
    public EffectObject? m_EMPEffectObject;

    [Fresh]
    public SoundHandle m_EMPSoundObject;

    public float m_VimraWaveSpeed;

    // Under another's will, and flying off under it.
    public bool m_HushveilState;
    public bool m_HushveilOuttro;
    public Vector3 m_Movement;
    public Quaternion m_CrowdControlRot = Quaternion.Identity;

    [Fresh]
    public FieldShip? m_AgentFieldShip;

    [Fresh]
    public EffectObject? m_TempEffectObject;

    // How long and how hard a reserve ship fights it once it has got away.
    public float wingmanAttack_Time;
    public float wingmanAttack_DPS;

    // What its end is worth.
    public int vimra_point;
    public int score_point;

    /// <summary>It is just jumping in.</summary>
    public bool is_intro;

    [Fresh]
    public FieldShip? objKillPlayer;

    /// <summary>The side on which it passed the lead ship; -1 until then.</summary>
    public int wingmainAttak_dir = -1;

    // A goal that comes nearer by itself.
    public bool Is_Move;
    public float radarSpeed;

    // How far and how fast the lead ship draws this item.
    public float m_ItemMagneticDegree;
    public float m_ItemMagneticSpeed;

    /// <summary>The groups of items that it drops, and whether the wave chose them.</summary>
    [Fresh]
    public int[]? m_DropItems;
    public bool m_IsChangeDropItems;
    public bool m_ItemHaveEnemy;

    /// <summary>The one whose model it wears, where that isn't its own.</summary>
    [Fresh]
    public ENEMY_DATA? InDressOf;

    // A shuttle, and what it has dropped.
    public bool m_IsShettleDrop;
    public bool m_IsShettleDropItem;

    [Fresh]
    public ArcwingFXSimpleAdditive? effHit;

    // An item that slides from where it was dropped, and slows down.
    public bool m_IsItemShipModelMove;
    public bool m_IsItemOrgSpeedDownTime;
    public float m_ItemOrgSpeedDownValFrom;
    public float m_ItemOrgSpeedDownVal;

    public STAGE_CLEAR_MISSION_DATA_LIST.ClearTypeCheck m_MissionCheckType;

    /// <summary>Its rules are looked at in this frame.</summary>
    public bool is_ai;

    /// <summary>Once, when its model stands.</summary>
    public override void Init()
    {
        base.Init();
        (objAct, tranAct) = (objBody, tranBody);
        var model = shipModel!;
        org_col_radius = model.col_sphere.OrNull()?.Radius ?? 0;
        org_col_topview_radius = model.col_TopView_sphere.OrNull()?.Radius ?? 0;
        org_col_vec3 = model.GetColTran().LocalPosition;
        model.obj.SetActive(true);
        data = new FIELD_SHIP_AIR_DATA();
        // What can only be aimed at has no look.
        model.tranModel.OrNull()?.SetLayers(Layers.Number(BackgroundSpace.LitApart));
        foreach (var ball in (ReadOnlySpan<Node?>)[model.tranColSphere, model.tranTopViewColSphere])
            if (ball != null)
                (ball.Name, ball.Tag, ball.Layer) = ("enemy_crash", Utility.ENEMY, Layers.Number("COL_ENEMY_CRASH"));
        shotData = [.. Enumerable.Range(0, 3).Select(static gun => new SHOT_DATA { skillindex = (byte)gun })];
        mountHeights = [.. model.tranWeapon.Select(static it => it.LocalPosition.Y)];
        // Enemies have no flames.
        foreach (var it in model.throttles)
            World.Destroy(it.Node);
        model.throttles = [];
    }

    /// <summary>Its body can be seen in the field.</summary>
    public bool IsOnField => objBody.IsShown;

    public override int GetLoopCnt() => loop_cnt;

    public float GetWingmanAttackTime() => wingmanAttack_Time;

    public float GetWingmanAttackDPS() => wingmanAttack_DPS;

    /// <summary>True without a mother, and while she is there and alive.</summary>
    public bool CheckMotherActive() =>
        enemy_mother.OrNull() is not { } mother || mother.IsOnField && mother.data.hp > 0;

    public void RefreshCube() => shipModel!.obj.SetActive(PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.ENEMY_CUBE_IS) == 0);

    public void SetActiveBody(bool value) => objBody.SetActive(value);
}
