using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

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

    /// <summary>The corners that a search of the ground is measured by.</summary>
    [Fresh]
    public readonly Vector3[] m_PointObjects = new Vector3[4];
    public Vector3[] m_Vec3s = new Vector3[4];

    [Fresh]
    public SoundHandle m_EnginSound;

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
    public SoundHandle m_EMPSoundObject;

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

    public override void Init()
    {
        base.Init();
        while (shotData.Count < 3)
            shotData.Add(new SHOT_DATA { data = new SKILL_DATA(), skillindex = (byte)shotData.Count });
        skillLevel = new PlayerSkillLevel();
        m_ShipWidth = 0;
        is_target = true;
        InitData();
        StartOver();
    }

    /// <summary>Forgets what the last battle left, without touching the scene.</summary>
    public void InitData()
    {
        auto_change_cnt = 0;
        is_target = true;
        is_intro = is_do_intro = is_HpWarning = m_IsDeathDirection = is_bg_rotation = false;
        m_ChengeCheck = -1;
        quick_move_cool = 0;
        damage_down_per = damage_down_tocrash_per = 1;
        tag_cool_time_down = landmark_time_down = 0;
    }

    /// <summary>Takes the row at this place of the ship table.</summary>
    public void SetData(int value) => SetData(PLAY_DATA.ins.dataShip.list[value], false);

    /// <summary>Takes its row and makes its own copy of the figures.</summary>
    /// <param name="isSquard">The caller chooses the weapons.</param>
    public virtual void SetData(SHIP_DATA value, bool isSquard)
    {
        m_IsReadyTagSkill = m_IsReturnIntro = m_IsTargetDistanceMaxAll = false;
        m_LastAllyRecoveryPer = m_LastAllySPUpPer = m_KillDebrisUpPer = 0;
        m_LaserDamageDownPer = m_MissileDamageDownPer = m_FromEliteDamageDownPer = 0;
        m_AddTargetDistanceMaxLaser = m_AddTargetDistanceMaxAll = 0;
        normal_type_edit = -1;
        data_air = data_ship = value;
        data = new FIELD_SHIP_AIR_DATA();
        data.CopyToAirData(value);
        (data.is_player, data.type, data.vimra) = (true, AIR_DATA.PLAYER_TYPE.Player, 0);
        printHP = dirHp = 1;
        printVimra = dirVimra = 0;
        MoveSpeed = data.move_speed;
        if (!isSquard)
            SetSquadShot(value);
        SetOriSize();
        var model = shipModel!;
        model.SetParticleSize(1);
        model.SetThrotSize(1);
        model.SetThrotValue(DESIGN_VALUES.ins.THROTTLE_BOOSTER);
        model.WingSound = IsLight ? WingSoundLight : WingSound;
        objCol.tran.Tag = Utility.PLAYER;
        SetOptionData();
        SetSize();
        if (!HasBar)
            return;
        boost = new PlayerBoostCard();
        boost.Init(this);
    }

    /// <summary>Takes the three weapons of a row.</summary>
    public void SetSquadShot(SHIP_DATA shipdata)
    {
        Take(0, shipdata.normal_skill);
        Take(1, shipdata.skill1);
        Take(2, shipdata.skill2);
        InitShot();

        void Take(int slot, int skill)
        {
            if (skill == 0)
                return;
            if (!PLAY_DATA.ins.dataSkill.dic.TryGetValue(skill, out var row))
            {
                Log.Warning($"{shipdata.name} has a weapon {skill} that no table knows.");
                return;
            }
            shotData[slot].data = row;
            if (slot == 0)
                shotData[slot].bulletmodel = shipdata.normal_Model;
        }
    }

    public void InitShot()
    {
        ResetSkillData();
        foreach (var shot in shotData)
            shot.Init(GetTime());
    }

    /// <summary>It was built before the battle, and flies from now on.</summary>
    public void TakeOver()
    {
        boost?.TakeBar();
        SetOptionData();
        InitShot();
    }

    /// <summary>Follows the options, also while the battle rests.</summary>
    public void SetOptionData()
    {
        RefreshAutoY();
        SetBodySize(0);
        // A ship that is drawn larger isn't hit more often.
        if (shipModel!.tranColSphere.OrNull() is { } ball)
            widthCol = ball.Scale.X / DrawnSize;
        if (IsWingman)
            objCol.obj.SetActive(Option(OP_KEY.IS_SQUAD_DAMAGE) != 0);
    }

    /// <summary>Makes it ready for the next stage of a league run.</summary>
    public void ChallengeStageChangeInit()
    {
        StartOver();
        // Whoever has fought its last in the stage before is lost in this one.
        m_IsLastSkillMode = IsDown ? 2 : 0;
        m_StackSkill = 0;
        m_MoveStop = m_IsInvincible = is_possible_shot = is_front_shield = false;
        tranAct.LocalPosition = default;
        m_ShildSoundCoolTime = 0;
        ResetSkillData();
        m_SkillAction = null;
        normal_type_edit = -1;
        ResetBuffFontData();
        HideChildEffect();
        FieldShipChallengeStageChangeInit();
    }

    /// <summary>Its frame, for all but wingmen.</summary>
    public void UpdatePlayer()
    {
        CheckEMP();
        bool isSquad = data.type == AIR_DATA.PLAYER_TYPE.Player;
        if (isSquad)
            UpdateQuickMoveCool();
        if (m_AllStop)
        {
            TurnGuns(Quaternion.Identity, GetSmoothDeltaTime());
            return;
        }
        MoveSpeed = MathF.Max(data.move_speed + data.add_move_speed, 0);
        if (Play.mgrCam.m_ShipAdditional is { } view)
            MoveSpeed *= view.PC_ShipSpeed;
        if (!m_IsEMP)
            UpdateMove();
        BuffCheck();
        skillLevel.UpdatePassiveDot();
        if (!is_intro)
            StartEngineSound();
        else if (!isSquad)
            return;
        if (!m_IsEMP && !m_CenterMove && !Play.CheckControlLock())
        {
            UpdateShot();
            boost?.UpdateBoost();
        }
        UpdateCollision();
        UpdateCollisionCrash();
        if (m_UIBuffFontList.Count > 0 && !m_isStartBuffFont && !is_intro)
            Play.mgrUI.buffFontManager.SetBuffFont(this);
    }

    public void UpdateShot()
    {
        if (data.type == AIR_DATA.PLAYER_TYPE.Player && IsSquadEvading && Option(OP_KEY.IS_QUICK_MOVE_ATK) == 0)
            return;
        UpdateSkillStep();
        UpdateBulletShot(data, m_Target, -1, m_TargetSub);
    }

    public void StartEngineSound()
    {
        if (data_ship.Sound_Engine <= 0 || m_EnginSound.OrNull() is not null)
            return;
        var model = modelinterface!.tran;
        m_EnginSound = SoundManager.Instance.PlayShotSound(
            model.Position,
            SoundManager.m_SoundVal,
            data_ship.Sound_Engine,
            obj,
            false,
            false
        );
        m_EnginSound.OrNull()?.StartTargetMove(model);
    }

    protected override void OnDisabled()
    {
        m_EnginSound.OrNull()?.Hide();
        m_AudioObjectLoop.OrNull()?.Hide();
        m_EnginSound = m_AudioObjectLoop = default;
        m_MoveStop = m_AllStop = false;
        if (uiUserHP.OrNull() is not { } bar)
            return;
        Tween.Cancel(bar.uiQuickMove.obj);
        Tween.Cancel(bar.objGroup);
        bar.uiQuickMove.group.Alpha = bar.group.Alpha = 0;
    }

    const int WingSoundLight = 47;
    const int WingSound = 12;

    /// <summary>Leads and wingmen have a bar on the display. Robots and helpers have none, whatever place they carry.</summary>
    bool HasBar =>
        this is not SummonPlayer
        && data_ship.idx_tekko == 0
        && Play.mgrUI.status.user is var bars
        && (IsWingman ? pos_index - 10 < bars.wingHP.Length : pos_index < bars.userHP.Length);

    /// <summary>It stands still where it begins, and looks ahead.</summary>
    void StartOver()
    {
        dirPosition = tran.LocalPosition;
        rot_dir = rot_cur = rot_aim_dir = rot_aim_cur = Quaternion.Identity;
        vecDirRot = default;
        tran.Position = default;
        m_BoundPer = 0.4f;
        var model = shipModel!;
        // Others hit the ball of the ship, not that of its shape.
        model.tranColSphere.OrNull()?.SetActive(false);
        model.tranTopViewColSphere.OrNull()?.SetActive(false);
        model.tran.LocalRotation = Quaternion.Identity;
        model.obj.SetActive(true);
    }
}
