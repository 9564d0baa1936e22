using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.SETUP_OBJECT_DATA_LIST;

namespace Vimra.Game;

/// <summary>
/// Something that a ship's skill puts into the field: a turret, a shield, a lamp that repairs ships, mines. It flies to its
/// place, unfolds and works until its time is over or it is destroyed. Times are those of its own clock.
/// </summary>
[Pooled]
public sealed partial class SetupObject : FieldShip, IClock
{
    public enum ObjectStep
    {
        /// <summary>The object flies to its place.</summary>
        Move,

        /// <summary>The object unfolds there.</summary>
        ModelChange,

        /// <summary>The object works, and can be hit.</summary>
        Battle,
    }

    /// <summary>The row of the object.</summary>
    [NotCopied]
    public SETUP_OBJECT_DATA? m_SeupObjectData;

    /// <summary>The ship whose skill has placed the object.</summary>
    [NotCopied]
    public ShipSkill? m_ShipSkill;

    /// <summary>That skill. Its levels count for the object.</summary>
    [NotCopied]
    public int m_OrgSkill;

    [NotCopied]
    public ObjectStep m_ObjectStep;

    /// <summary>The time at which the object goes; -1 for never.</summary>
    [NotCopied]
    public double m_ShowTime = -1;

    /// <summary>The seconds for which the object works; -1 for no end.</summary>
    [NotCopied]
    public float Active_time;

    /// <summary>Whether the end of the object has begun.</summary>
    [NotCopied]
    public bool m_IsDestroy;

    /// <summary>Whether enemies shoot at the object first.</summary>
    [NotCopied]
    public bool m_IsTopMainTarget;

    // The steps of the object, in the order of its life. Each life uses them again.
    readonly IEnumerable<Wait> unfolding;
    readonly IEnumerable<Wait> opening;
    readonly IEnumerable<Wait> shielding;
    readonly IEnumerable<Wait> strengthening;
    readonly IEnumerable<Wait> volley;
    readonly RoutinePool<float> wave;

    public SetupObject()
    {
        unfolding = ModelChange();
        opening = ShieldGenerator();
        shielding = KeepShield();
        strengthening = BuffObject();
        volley = MultiGuideMissileStep();
        wave = new(BulletEraseArea);
        works = Works();
    }

    public override void Init()
    {
        base.Init();
        data = new FIELD_SHIP_AIR_DATA();
        shotData = [new SHOT_DATA(), new SHOT_DATA { skillindex = 1 }, new SHOT_DATA { skillindex = 2 }];
    }

    /// <summary>Sends the object out from a ship.</summary>
    /// <param name="agent">The ship.</param>
    /// <param name="len">The distance that the object flies.</param>
    /// <param name="org_skill">The skill that places it.</param>
    public void SetData(SETUP_OBJECT_DATA objdata, ShipSkill agent, float len, int org_skill)
    {
        m_SeupObjectData = objdata;
        m_ShipSkill = agent;
        m_OrgSkill = org_skill;
        m_ObjectStep = ObjectStep.Move;
        m_ShowTime = -1;
        m_IsDestroy = false;
        m_Target = null;
        m_HitCount = 0;
        m_MaxHitCount = 0;
        TakeFigures(objdata, agent);
        LoadGuns(objdata);
        obj.SetActive(true);
        FlyOut(objdata, agent.tran.Position, len);
        PlayAttackSound(objdata, agent);
        BindBar();
        m_IsTopMainTarget = IsAbsorber && data.is_player;
        if (m_IsTopMainTarget)
            PlayManager.ins.m_TopMainTargetPlayer.Add(this);
    }

    /// <summary>Lets the object fly or work. Called each frame.</summary>
    public void UpdateSetupObject()
    {
        if (m_ObjectStep == ObjectStep.Move)
            Fly();
        else if (m_ObjectStep == ObjectStep.Battle && !m_IsDestroy)
            Work();
        UpdateMines();
    }

    /// <summary>Takes the object out of the field, with all that it has given and laid.</summary>
    public void Hide()
    {
        if (!obj.IsActive)
            return;
        // The routines give back themselves what they have taken.
        StopRoutines();
        TakeBack();
        ClearMines();
        Release(ref m_Bullet);
        Release(ref model);
        modelinterface = null;
        m_EnginSound.OrNull()?.Hide();
        m_EnginSound = default;
        if (uiHP != null)
        {
            uiHP.Init();
            uiHP = null;
        }
        if (m_IsTopMainTarget)
            PlayManager.ins.m_TopMainTargetPlayer.Remove(this);
        HideTIme();
        obj.SetActive(false);
    }

    /// <summary>Ends an object that is shot to pieces.</summary>
    public void SetupObjectDestroy()
    {
        if (m_IsDestroy)
            return;
        SoundManager.PlayAt(m_SeupObjectData!.Sound_Destroy, tran.Position);
        if (Kind == FUNCTION.ShieldGenerator)
            Hide();
        else
            ShowTimeEnd();
    }

    /// <summary>Ends an object whose time is over.</summary>
    public void ShowTimeEnd()
    {
        m_IsDestroy = true;
        if (Kind != FUNCTION.ShieldGenerator)
        {
            EndEffect();
            return;
        }
        model.OrNull()?.SetTouchable(false);
        PlayManager.ins.mgrEffect.ShowEffectBundle(Utility.GetEffectName(ShieldDown), tran.Position);
        SoundManager.PlayAt(ShieldDownSound, tran.Position);
        After(ShieldDownSeconds, this, static it => it.EndEffect());
    }

    /// <summary>A row of the table of effects.</summary>
    const int ShieldDown = 189;

    // Rows of the table of sounds.
    const int FoldingSound = 2011;
    const int ShieldDownSound = 2036;

    // Seconds in which a shield goes out.
    const float ShieldDownSeconds = 1;

    /// <summary>The model of the object at its place; null while it flies there, and for mines.</summary>
    SetupObjectModel? model;

    /// <summary>The direction in which the object flies and aims: that of its side.</summary>
    Vector3 m_Movement;

    /// <summary>Units a second: first the speed of the crate, then that with which the object drifts.</summary>
    float m_Speed;

    SoundHandle m_EnginSound;

    /// <summary>The kind of the object, which tells how it works.</summary>
    FUNCTION Kind => m_SeupObjectData?.Func ?? FUNCTION.None;

    /// <summary>Whether the object takes hits until it is full, and then bursts.</summary>
    bool IsAbsorber =>
        Kind
            is FUNCTION.HitAbsorbBombObject
                or FUNCTION.HitAbsorbEMPObject
                or FUNCTION.HitAbsorbIonType3Object
                or FUNCTION.HitAbsorbGFieldObject;

    /// <summary>Works out the object's values from those of its owner, with what the levels of the skill add.</summary>
    void TakeFigures(SETUP_OBJECT_DATA row, ShipSkill agent)
    {
        var level = agent.GetSkillLevel(m_OrgSkill);
        Active_time = row.Active_time == -1 ? -1 : row.Active_time + (level?.Add_SetupObject_Time ?? 0);
        var owner = agent.data;
        data.type = AIR_DATA.PLAYER_TYPE.SetupObject;
        data.model = row.model;
        data.is_player = owner.is_player;
        data.type_side = owner.type_side;
        data.power = owner.power * (row.Rate_power_apply + (level?.Add_SetupObject_Power ?? 0));
        data.hp = data.hpmax = owner.hpmax * (row.Rate_HP_apply + (level?.Add_SetupObject_HP ?? 0));
        data.shield = data.shieldmax =
            owner.shieldmax * (row.Rate_shield_apply + (level?.Add_SetupObject_Shield ?? 0)) + OwnersShield(agent);
        data.TargetDistanceMin = row.TargetDistanceMin;
        data.TargetDistanceMax = row.TargetDistanceMax;
    }

    /// <summary>
    /// The shield that the owner adds: for ships of the player by their level, for a companion by the power of its flagship.
    /// </summary>
    static float OwnersShield(ShipSkill agent) =>
        agent.data.type switch
        {
            AIR_DATA.PLAYER_TYPE.Player => ((Player)agent).hp_level,
            AIR_DATA.PLAYER_TYPE.Friend => PLAY_DATA.ins.m_PlayFriendData?.UserData?.FlagShip?.AP ?? 0,
            _ => 0,
        };

    /// <summary>Lets the object shoot, be hit and drift, until its time is over or the lead has passed it.</summary>
    void Work()
    {
        var row = m_SeupObjectData!;
        var lead = PlayManager.ins.player!;
        if (m_ShowTime != -1 && m_ShowTime < GetTime())
        {
            // Shields and mines have sounds of their own.
            if (Kind is not (FUNCTION.ShieldGenerator or FUNCTION.MineObject))
                SoundManager.PlayAt(FoldingSound, tran.Position);
            ShowTimeEnd();
            return;
        }
        var place = tran.Position;
        bool isPassed = !data.is_player && place.Z < lead.tran.Position.Z;
        if (isPassed && Vector3.Distance(place, lead.tran.Position) > row.Enemy_Delete_Distance)
        {
            Hide();
            return;
        }
        if (m_Speed > 0)
            tran.LocalPosition += m_Movement * m_Speed * GetDeltaTime();
        if (row.Sound_Engine > 0 && m_EnginSound.OrNull() is null)
        {
            m_EnginSound = SoundManager.PlayAt(row.Sound_Engine, place, tran);
            m_EnginSound.OrNull()?.StartTargetMove(tran);
        }
        UpdateShot();
        UpdateCollision();
        if (row.Is_Crash)
            UpdateCollisionCrash();
        UpdateBar();
    }

    /// <summary>Shows the effect with which the object goes, and takes it out of the field.</summary>
    void EndEffect()
    {
        if (m_SeupObjectData is { End_type: 1 } row && Kind != FUNCTION.MineObject)
            PlayManager.ins.mgrEffect.ShowEffectBundle(row.End_type_value, tran.Position);
        Hide();
    }

    /// <summary>Attaches the crate or the model to the object.</summary>
    void Attach(FieldObject? part)
    {
        if (part == null)
            return;
        part.tran.SetParent(tranAni, keepPlace: false);
        part.tran.LocalPosition = Vector3.Zero;
        part.tran.LocalRotation = Quaternion.Identity;
        part.SetActive(true);
    }

    /// <summary>Gives the crate or the model back, for other objects.</summary>
    static void Release<T>(ref T? part)
        where T : FieldObject
    {
        if (part != null)
        {
            part.SetActive(false);
            part.tran.SetParent(PlayManager.ins.mgrStage.m_SkillAndSetupObjectTran, keepPlace: false);
        }
        part = null;
    }

    /// <summary>Gives the object a marker with its bars.</summary>
    void BindBar()
    {
        uiHP = PlayManager.ins.mgrUI.listHp.GetUIHP();
        uiHP.SetEnemy(this);
        UpdateBar();
    }

    void UpdateBar()
    {
        if (uiHP == null)
            return;
        uiHP.UpdateHP(data);
        uiHP.UpdateMove(tran.Position);
        if (m_ShowTime != -1)
            // With a second more than its time, the bar never looks full: it moves from the start.
            uiHP.UpdateTime(MathF.Max((float)(m_ShowTime - GetTime()) / (Active_time + 1), 0));
    }
}
