using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// A ship on the player's side. It steers to a place, turns its guns to its target, fires three weapons and takes hits. Leads,
/// their wingmen and their robots (<see cref="BattleTekko"/>) are such ships; those that come to help are <see
/// cref="SummonPlayer"/>s.
/// </summary>
public partial class Player : ShipSkill
{
    /// <summary>Marks the ball of the hull. Hits are tested against shipModel.tranColSphere.</summary>
    public FieldObject objCol;

    [NotCopied]
    public SphereCollider? colSphere;

    /// <summary>The place that the ship steers to, in the space of the stage.</summary>
    public Vector3 dirPosition;

    /// <summary>Times the seconds of a frame, this is the share of the way to dirPosition that the ship flies in it.</summary>
    public float MoveSpeed = 10;

    // Turns of the guns (aim) and of the leaning body: cur is the present one, dir the one it goes to.
    public Quaternion rot_aim_dir = Quaternion.Identity;
    public Quaternion rot_aim_cur = Quaternion.Identity;
    public Quaternion rot_dir = Quaternion.Identity;
    public Quaternion rot_cur = Quaternion.Identity;

    /// <summary>How often the autopilot has handed over from this lead to another.</summary>
    public int auto_change_cnt;

    /// <summary>
    /// 0 to 2 for the leads, 10 to 15 for the wingmen, two for each lead. Other ships carry the number that the stage gives them.
    /// </summary>
    public int pos_index;

    /// <summary>The <see cref="pos_index"/> of the first wingman.</summary>
    public const int FirstWingman = 10;

    /// <summary>Whether the ship is coming in or leaving, and can't be steered.</summary>
    public bool is_intro;

    /// <summary>The row of the ship table.</summary>
    [NotCopied]
    public SHIP_DATA data_ship = null!;

    /// <summary>Whether the guns turn to the target.</summary>
    public bool is_target = true;

    // Gauges of the display, from 0 to 1: print is what they show now, dir what they run to.
    public float printHP;
    public float dirHp;
    public float printVimra;
    public float dirVimra;
    public float printShild;
    public float dirShild;

    /// <summary>Whether the wings have opened, which they do once in a battle.</summary>
    public bool is_do_intro;

    // Parts of the ship's figures: from all ships of its side (total_ap), its own row, its level, its parts, the portrait and the
    // paint.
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

    // Factors on the damage that the ship takes: from hits, and from ramming.
    public float damage_down_per = 1;
    public float damage_down_tocrash_per = 1;

    /// <summary>Seconds taken off the wait for the next change of ships.</summary>
    public float tag_cool_time_down;

    /// <summary>Seconds taken off the scan of a landmark.</summary>
    public float landmark_time_down;

    public float Wingman_damage_per;

    // Fractions from passive skills: 0.1 stands for 10 % more, or less where the name says "Down".
    public float m_KillDebrisUpPer;
    public float m_MissileDamageDownPer;
    public float m_FromEliteDamageDownPer;
    public float m_LastAllySPUpPer;
    public float m_LastAllyRecoveryPer;
    public float m_LaserDamageDownPer;
    public float m_KillScorePer;

    /// <summary>
    /// Four points at the sides of the ship, for the scan of a landmark: in the ship's space, and on the canvas.
    /// </summary>
    [NotCopied]
    public readonly Vector3[] m_PointObjects = new Vector3[4];
    public Vector3[] m_Vec3s = new Vector3[4];

    [NotCopied]
    public SoundHandle m_EnginSound;

    /// <summary>The levels of the ship's skills, and its passive effects.</summary>
    [NotCopied]
    public PlayerSkillLevel skillLevel = null!;

    /// <summary>The boost cards at work; null for ships without a bar on the display.</summary>
    [NotCopied]
    public PlayerBoostCard? boost;

    // The lanes in which the ship aims, set by UIAim. area_half and area_center are half widths, gap1 is how much narrower the
    // half for skills is. Then the edges: min_x and max_x for the guns, 2 for skills, 0 for the middle.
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

    /// <summary>Whether the ship comes in again as soon as it has left.</summary>
    public bool m_IsReturnIntro;

    /// <summary>Half of the way that the ship floats up and down.</summary>
    public float m_BoundPer;

    /// <summary>Whether the ship is stunned: until m_EMPApplyTime it neither steers nor shoots.</summary>
    public bool m_IsEMP;
    public double m_EMPApplyTime;

    [NotCopied]
    public EffectObject? m_EMPEffectObject;

    [NotCopied]
    public SoundHandle m_EMPSoundObject;

    [NotCopied]
    public EffectObject? m_EvasionEffect;

    public double m_ShildSoundCoolTime;
    public bool is_HpWarning;

    /// <summary>Called once when the ship has left.</summary>
    [NotCopied]
    public Action? fncHideFinish;

    /// <summary>The place of the lead that takes over when this one is lost; -1 at all other times.</summary>
    public int m_ChengeCheck = -1;
    public bool m_IsDeathDirection;

    // Fractions added to the distance at which the ship finds targets.
    public float m_AddTargetDistanceMaxLaser;
    public float m_AddTargetDistanceMaxAll;
    public bool m_IsTargetDistanceMaxAll;

    /// <summary>A fraction added to the reach within which items are drawn to the ship.</summary>
    public float m_AddItemMagneticDegreePer;

    public bool m_IsReadyTagSkill;

    // The places of objCol and of tranColSphere in the model. Wingmen are moved from there to the height of their lead.
    public Vector3 local_col01;
    public Vector3 local_col02;

    public Vector3 vecDirRot;

    /// <summary>When the dodge began, or the pause after it.</summary>
    public double quick_move_start;

    /// <summary>
    /// Below 0 the ship dodges, until minus this time of its clock. Above 0 it can't dodge again until this time.
    /// </summary>
    public double quick_move_cool;

    [NotCopied]
    public UIGameUserHP? uiUserHP;

    [NotCopied]
    public Routine? cor_quickMove;
    public bool is_bg_rotation;

    [NotCopied]
    public FieldShip? m_TargetSub;

    /// <summary>Half of the ship's width.</summary>
    public float m_ShipWidth;

    public bool IsWingman => pos_index >= FirstWingman;

    /// <summary>The wingman's place among all wingmen, from 0; negative for a lead.</summary>
    public int WingIndex => pos_index - FirstWingman;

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

    /// <summary>Takes the row at this index of the ship table.</summary>
    public void SetData(int value) => SetData(PLAY_DATA.ins.dataShip.list[value], false);

    /// <summary>Takes a row of the ship table and copies its figures.</summary>
    /// <param name="isSquard">Leaves the weapons to the caller.</param>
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
        data.is_player = true;
        data.type = AIR_DATA.PLAYER_TYPE.Player;
        data.vimra = 0;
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

    /// <summary>Takes the three weapons from a row of the ship table.</summary>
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

    /// <summary>
    /// Takes over from another ship during the battle. Both were built before it, and the other still has the bar on the display.
    /// </summary>
    public void TakeOver()
    {
        boost?.TakeBar();
        SetOptionData();
        InitShot();
    }

    /// <summary>Applies the options; they can change while the battle is paused.</summary>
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

    /// <summary>Prepares the ship for the next stage of a league run.</summary>
    public void ChallengeStageChangeInit()
    {
        StartOver();
        // A ship that fell in the stage before is lost as soon as this one begins.
        m_IsLastSkillMode = IsDown ? LastSkillRuns : NoLastSkill;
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

    /// <summary>Runs one frame of a lead or a helper. Wingmen have theirs in IntroManager.</summary>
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
        UpdateBulletShot(data, m_Target, Aims.WithPilot, m_TargetSub);
    }

    public void StartEngineSound()
    {
        if (data_ship.Sound_Engine <= 0 || m_EnginSound.OrNull() is not null)
            return;
        var model = modelinterface!.tran;
        m_EnginSound = SoundManager.Instance.PlayShotSound(
            model.Position,
            1,
            data_ship.Sound_Engine,
            obj,
            isDistanceCheck: false,
            isAmbient: false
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
        bar.uiQuickMove.group.Alpha = 0;
        // The bars come back with the next ship, which may be there in the same frame.
        bar.obj.SetActive(false);
    }

    const int WingSoundLight = 47;
    const int WingSound = 12;

    /// <summary>
    /// Whether the ship has a bar on the display. Leads and wingmen do; robots and helpers never, whatever their pos_index.
    /// </summary>
    bool HasBar =>
        this is not SummonPlayer
        && data_ship.idx_tekko == 0
        && Play.mgrUI.status.user is var bars
        && (IsWingman ? WingIndex < bars.wingHP.Length : pos_index < bars.userHP.Length);

    /// <summary>Puts the ship back to its start, at rest and looking ahead.</summary>
    void StartOver()
    {
        dirPosition = tran.LocalPosition;
        rot_dir = rot_cur = rot_aim_dir = rot_aim_cur = Quaternion.Identity;
        vecDirRot = default;
        tran.Position = default;
        m_BoundPer = 0.4f;
        var model = shipModel!;
        // The ship looks by itself for what it meets (Meet), so the colliders of its model are off.
        model.tranColSphere.OrNull()?.SetActive(false);
        model.tranTopViewColSphere.OrNull()?.SetActive(false);
        model.tran.LocalRotation = Quaternion.Identity;
        model.obj.SetActive(true);
    }
}
