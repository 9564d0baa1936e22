using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The frame of an enemy: its marks, its flight, its shots and its rules.
public partial class Enemy
{
    /// <summary>Whether the enemy checks its rules in this frame.</summary>
    public bool is_ai;

    /// <summary>The sound of the engine, if it lasts.</summary>
    [NotCopied]
    public SoundHandle m_EnginSound;

    /// <summary>Whether the sound of the engine has begun. One that doesn't last isn't played again.</summary>
    public bool m_IsEnginSoundCreate;

    /// <summary>Updates the enemy. Called each frame.</summary>
    public void UpdateEnemy()
    {
        is_ai = false;
        var show = PlayManager.ins.mgrIntro.endAni;
        if (show.obj.IsShown && show.m_EndEnemy == this)
        {
            tranBody.LocalRotation = Quaternion.Identity;
            return;
        }
        if (target_mother != null)
        {
            MarkTarget(target_mother);
            return;
        }
        if (actType == ACT.STANBY)
            return;
        PlayEngineSound();
        MarkParts();
        if (!Move())
            return;
        ClearView();
        // Parts of a ship that explodes neither shoot nor have a mark.
        if (enemy_mother.OrNull() is { is_hide_delay: true })
            ShowMarker(isOn: false);
        else if (IsOnField && PlayManager.ins.is_play)
            Fight();
        else if (PlayManager.ins.mgrIntro.IsOutro)
            ShowMarker(isOn: false);
    }

    /// <summary>Shoots, if it may.</summary>
    public void UpdateShot()
    {
        if (PlayManager.ins.mgrWave.IsDecided || actType != ACT.BATTLE)
            return;
        UpdateSkillStep();
        if (!is_attack_doing || enemy_mother.OrNull() is { is_mother_fighter: true, actType: not ACT.BATTLE })
            return;
        if (IsFarCannon && PlayManager.ins.player.OrNull()?.data.type_side == SideType.DarkSide)
        {
            // If the player flies for the dark side, the cannon fires into space.
            targetType = Aims.AroundGun;
            SetTargetType();
        }
        if (Aims.IsAtPlace(targetType))
        {
            UpdateBulletShot(data, m_Target, targetType, valueTargetSub: null);
            return;
        }
        if (m_Target == null || !m_Target.IsShown || m_TargetPlayer.OrNull() is { is_intro: true })
            SetTargetPlayer();
        UpdateBulletShot(data, m_Target, AimType, valueTargetSub: null);
    }

    /// <summary>Updates the enemy if it is a cannon on the ground or on a large ship. Returns false for all others.</summary>
    public bool UpdateVorlance()
    {
        if (show_data!.act_type != ACT_TYPE.Vorlance)
            return false;
        var battle = PlayManager.ins;
        if (battle.mgrUI.status.epicEvent.dark01.CheckIsEventEnemy(this))
            return true;
        tranBody.LocalRotation = Quaternion.Identity;
        // The cannon drifts along with the background.
        if (IsFarCannon)
        {
            float way = battle.mgrStage.flow_speed * GetSmoothDeltaTime();
            tran.Position -= new Vector3(0, tran.Position.Z < CannonEnd + SinksWithin ? way * SinkRate : 0, way);
        }
        if (!Aims.IsAtPlace(targetType) && battle.player != null)
            vecTarget = battle.player.tran.Position;
        SetHeadTarget();
        if (IsFarCannon ? tran.Position.Z < CannonEnd : !battle.mgrEpic.IS_EPIC && HasPassedPlayer())
            Hide(valueCheck: true);
        return true;
    }

    /// <summary>Whether the enemy has flown past the lead.</summary>
    internal bool HasPassedPlayer()
    {
        var battle = PlayManager.ins;
        if (IsMoveY)
            return battle.mgrCon.MIN_SCREEN_IN_MOVE_Z > tran.Position.Z + org_col_topview_radius + PassedBy;
        return battle.player.OrNull() is { } lead
            && lead.tran.Position.Z + lead.widthCol > tran.Position.Z + org_col_radius + PassedBy;
    }

    /// <summary>The place of the collision sphere as the model was built, wherever the view from above has moved it.</summary>
    public override Vector3 GetColTarget()
    {
        if (!ShipModelInterface.IsTopView)
            return base.GetColTarget();
        var ball = shipModel!.GetColTran();
        return ball.Parent is { } parent ? parent.ToWorld(org_col_vec3) : ball.Position;
    }

    /// <summary>The radius of the collision sphere.</summary>
    public float GetColradius() => widthCol;

    /// <summary>The depth at which a cannon on the ground is removed.</summary>
    const float CannonEnd = 500;

    // The cannon sinks into its ground, so that it doesn't vanish before the player's eyes: over how many metres, and how fast.
    const float SinksWithin = 70;
    const float SinkRate = 0.75f;

    /// <summary>How far behind the lead an enemy counts as past it.</summary>
    const float PassedBy = 50;

    // The highest transparency, and the metres behind the lead at which it is reached.
    const float MostClear = 0.75f;
    const float ClearAfter = 12;

    /// <summary>
    /// Makes the enemy transparent between the camera and the lead, so that the player sees ships and shots through it.
    /// </summary>
    void ClearView()
    {
        var battle = PlayManager.ins;
        float behind =
            battle.is_play && !battle.mgrCam.IsTopView && battle.player.OrNull() is { } lead
                ? lead.tran.Position.Z - tran.Position.Z
                : 0;
        shipModel!.Look.Transparency = MostClear * Math.Clamp(behind / ClearAfter, 0, 1);
    }

    /// <summary>Whether the enemy is a cannon on a ground that flows past.</summary>
    bool IsFarCannon => show_data!.act_type == ACT_TYPE.Vorlance && !IsInLevel;

    /// <summary>Moves the enemy. Returns false while a skill has hold of it.</summary>
    bool Move()
    {
        if (m_HushveilState && actType == ACT.BATTLE)
        {
            if (m_HushveilOuttro)
                SetHushveilOuttroMove();
            return false;
        }
        double now = GetTime();
        if (m_CrowdControlDelay < now)
            m_CrowdControlReleaseSpeed = 0;
        switch (m_CrowdControlState)
        {
            case CrowdControlState.GravityField:
                GravityMove();
                return false;
            case CrowdControlState.VimraWave:
                VimraWaveMove();
                return false;
            case CrowdControlState.VimraStasis:
                VimraStasisMove();
                return false;
        }
        if (m_IsEMP && now >= m_EMPApplyTime)
            EndEMP();
        if (m_IsEMP)
            return true;
        UpdateMove();
        CheckPassed();
        return true;
    }

    /// <summary>Tells missions and a league's shuttles when the enemy has flown past the lead.</summary>
    void CheckPassed()
    {
        if (m_MissionCheckType == default && !m_IsShettleDropItem || !HasPassedPlayer())
            return;
        var battle = PlayManager.ins;
        if (m_MissionCheckType == STAGE_CLEAR_MISSION_DATA_LIST.ClearTypeCheck.ENEMY_DESTROY_AND_EVADE)
            battle.mgrStage.ClearMissionCheck(STAGE_CLEAR_MISSION_DATA_LIST.ClearType.DESTROY_AND_EVADE);
        m_MissionCheckType = default;
        if (m_IsShettleDropItem && battle.is_play)
        {
            battle.m_ReShuttleCallCnt = Math.Max(0, battle.m_ReShuttleCallCnt - 1);
            m_IsShettleDropItem = false;
        }
    }

    /// <summary>Shoots and checks the rules, then moves marks and collision sphere along.</summary>
    void Fight()
    {
        BuffCheck();
        if (!is_hide_delay && PlayManager.ins.mgrBoss.CheckBossWepon(this))
        {
            if (!m_IsEMP)
                UpdateShot();
            is_ai = true;
            UpdateAI(isDeath: false, is_doing: false);
        }
        // The enemy may have fallen by now, or left.
        if (is_hide_delay || !IsShown)
            return;
        UpdateCollisionShaderChange();
        if (uiHP != null && uiHP.IsShown)
            SetPositionUI();
        if (out_time != -1 && !is_out_hide && out_time < GetTime() && !m_IsEMP)
            SetOutro();
        ProjectCollider();
        if (m_UIBuffFontList.Count > 0 && !m_isStartBuffFont)
            PlayManager.ins.mgrUI.buffFontManager.SetBuffFont(this);
    }

    /// <summary>
    /// Moves the collision sphere into the lead's plane, where automatic shots fly in the view from above. In the picture its
    /// place and size stay the same.
    /// </summary>
    void ProjectCollider()
    {
        var battle = PlayManager.ins;
        if (!IsTopViewShot || battle.player == null)
            return;
        var ball = shipModel!.GetColTran();
        ball.LocalPosition = org_col_vec3;
        if (!is_target_doing)
            return;
        var place = ball.Position;
        var camera = battle.mgrCam.camStage;
        var (from, way) = camera.Ray(camera.ToScreen(place).AsVector2());
        float distance = way.Y == 0 ? -1 : (battle.player.tran.Position.Y - from.Y) / way.Y;
        if (distance <= 0)
            return;
        var hit = from + way * distance;
        var eye = battle.mgrCam.tranCamStageChild.Position;
        float far = Vector3.Distance(eye, place);
        if (far > 0)
            shipModel.SetColSize(Vector3.Distance(eye, hit) / far);
        ball.Position = hit;
    }

    static bool IsTopViewShot => PlayManager.ins.mgrCam.IsTopViewShot;

    void PlayEngineSound()
    {
        if (m_IsEnginSoundCreate || data_enemy!.Sound_Engine <= 0 || !IsOnField || !shipModel!.obj.IsShown)
            return;
        var sound = SoundManager.Instance.PlayShotSound(
            shipModel.tran.Position,
            1,
            data_enemy.Sound_Engine,
            obj,
            isDistanceCheck: true,
            isAmbient: data_enemy.is_Sound_Ambient
        );
        if (sound.OrNull() is not { } playing)
            return;
        m_IsEnginSoundCreate = true;
        playing.StartTargetMove(shipModel.tran);
        // Sounds that don't loop end by themselves.
        if (playing.m_AudioSource.Loops)
            m_EnginSound = sound;
    }
}
