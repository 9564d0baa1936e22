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
    /// <summary>
    /// Stands where the model has its collision sphere. Hits are tested against the model's own one,
    /// <see cref="ShipModelInterface.tranColSphere"/>.
    /// </summary>
    public FieldObject objCol;

    /// <summary>The collider of <see cref="objCol"/>.</summary>
    [NotCopied]
    public SphereCollider? colSphere;

    /// <summary>The place of objCol in the model, from which wingmen move it to the height of their lead.</summary>
    public Vector3 local_col01;

    /// <summary>The place of the model's own collision sphere, which is moved in the same way.</summary>
    public Vector3 local_col02;

    /// <summary>
    /// 0 to 2 for the leads, 10 to 15 for the wingmen, two for each lead. Other ships carry the number that the stage gives them.
    /// </summary>
    public int pos_index;

    /// <summary>The <see cref="pos_index"/> of the first wingman.</summary>
    public const int FirstWingman = 10;

    /// <summary>The row of the ship table.</summary>
    [NotCopied]
    public SHIP_DATA data_ship = null!;

    /// <summary>The levels of the ship's skills, and its passive effects.</summary>
    [NotCopied]
    public PlayerSkillLevel skillLevel = null!;

    /// <summary>The boost cards at work; null for ships without a bar on the display.</summary>
    [NotCopied]
    public PlayerBoostCard? boost;

    /// <summary>The ship's bar on the display; null for ships that have none.</summary>
    [NotCopied]
    public UIGameUserHP? uiUserHP;

    /// <summary>How full the hull's gauge on the display is, from 0 to 1. It runs to <see cref="dirHp"/>.</summary>
    public float printHP;

    /// <summary>The share of its hull that the ship has. For a ship that helps, that of its shield while there is one.</summary>
    public float dirHp;

    /// <summary>How full the shield's gauge on the display is, from 0 to 1. It runs to <see cref="dirShild"/>.</summary>
    public float printShild;
    public float dirShild;

    /// <summary>
    /// Stays 0, as does <see cref="dirVimra"/>: all leads share the gauge of the special skill, <see cref="PlayerSpecialSkill"/>.
    /// </summary>
    public float printVimra;
    public float dirVimra;

    /// <summary>The sound of the engine, while it runs.</summary>
    [NotCopied]
    public SoundHandle m_EnginSound;

    public bool IsWingman => pos_index >= FirstWingman;

    /// <summary>The wingman's place among all wingmen, from 0; negative for a lead.</summary>
    public int WingIndex => pos_index - FirstWingman;

    /// <summary>
    /// Prepares a new ship; <see cref="SetData(SHIP_DATA, bool)"/> follows. Both are called once, as each battle builds its ships
    /// anew. In the next stage of a league they go on: <see cref="ChallengeStageChangeInit"/> resets what the lead may not take along.
    /// </summary>
    public override void Init()
    {
        base.Init();
        while (shotData.Count < 3)
            shotData.Add(new SHOT_DATA { data = new SKILL_DATA(), skillindex = (byte)shotData.Count });
        skillLevel = new PlayerSkillLevel();
        m_ShipWidth = 0;
        InitData();
        StartOver();
    }

    /// <summary>Sets the flags and factors of a new ship, without touching the scene.</summary>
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
    public void SetData(int value) => SetData(PLAY_DATA.ins.dataShip.list[value], isSquard: false);

    /// <summary>Takes a row of the ship table and copies its figures.</summary>
    /// <param name="isSquard">Whether the caller chooses the weapons, as for wingmen (<see cref="SetSquadShot"/>).</param>
    public virtual void SetData(SHIP_DATA value, bool isSquard)
    {
        m_IsReadyTagSkill = m_IsReturnIntro = false;
        m_LastAllyRecoveryPer = m_LastAllySPUpPer = m_KillDebrisUpPer = 0;
        m_LaserDamageDownPer = m_MissileDamageDownPer = m_FromEliteDamageDownPer = 0;
        m_AddTargetDistanceMaxLaser = m_AddTargetDistanceMaxAll = allRangeBuffs = 0;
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

    /// <summary>Makes all weapons ready to fire anew.</summary>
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
        if (Battle.mgrCam.m_ShipAdditional is { } view)
            MoveSpeed *= view.PC_ShipSpeed;
        if (!m_IsEMP)
            UpdateMove();
        BuffCheck();
        skillLevel.UpdatePassiveDot();
        if (!is_intro)
            StartEngineSound();
        else if (!isSquad)
            return;
        if (!m_IsEMP && !m_CenterMove && !Battle.CheckControlLock())
        {
            UpdateShot();
            boost?.UpdateBoost();
        }
        UpdateCollision();
        UpdateCollisionCrash();
        if (m_UIBuffFontList.Count > 0 && !m_isStartBuffFont && !is_intro)
            Battle.mgrUI.buffFontManager.SetBuffFont(this);
    }

    /// <summary>Fires what is due. A squad that dodges holds its fire, unless the options say otherwise.</summary>
    public void UpdateShot()
    {
        if (data.type == AIR_DATA.PLAYER_TYPE.Player && IsSquadEvading && Option(OP_KEY.IS_QUICK_MOVE_ATK) == 0)
            return;
        UpdateSkillStep();
        UpdateBulletShot(data, m_Target, Aims.WithPilot, m_TargetSub);
    }

    /// <summary>Starts the sound of the engine, unless it runs already.</summary>
    public void StartEngineSound()
    {
        if (data_ship.Sound_Engine <= 0 || m_EnginSound.OrNull() is not null)
            return;
        var model = modelinterface!.tran;
        m_EnginSound = SoundManager.Instance.PlayShotSound(
            model.Position,
            volume: 1,
            data_ship.Sound_Engine,
            agent: obj,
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

    static PlayManager Battle => PlayManager.ins;

    /// <summary>Whether this is the lead that flies now.</summary>
    bool IsLead => this == Battle.player;

    protected static float Option(OP_KEY key) => PLAY_DATA.ins.GetOption(key);

    // Sounds of the wings, for ships of the light side and for all others.
    const int WingSoundLight = 47;
    const int WingSound = 12;

    /// <summary>
    /// Whether the ship has a bar on the display. Leads and wingmen do; robots and helpers never, whatever their pos_index.
    /// </summary>
    bool HasBar =>
        this is not SummonPlayer
        && !data_ship.IsRobot
        && Battle.mgrUI.status.user is var bars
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
        // The ship looks for what touches it by itself (FindTouched), so the colliders of its model are off.
        model.tranColSphere.OrNull()?.SetActive(false);
        model.tranTopViewColSphere.OrNull()?.SetActive(false);
        model.tran.LocalRotation = Quaternion.Identity;
        model.obj.SetActive(true);
    }
}
