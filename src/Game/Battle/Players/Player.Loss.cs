using Vimra.Engine;
using CODE = Vimra.Game.QUEST_DATA_LIST.CODE;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;

namespace Vimra.Game;

// The loss of a lead and what follows it, and the skill that a new lead begins with.
public partial class Player
{
    /// <summary>
    /// Starts what the leader's buff grants a lost ship: a revival, or a last special skill. Returns false if there is neither.
    /// </summary>
    public bool CheckLastLeaderSkill()
    {
        var leader = Play.m_PlayerLeaderData;
        if (leader.CheckRevive(this))
        {
            leader.SetRevive(this);
            SkillReset();
            m_IsLastSkillMode = LastSkillGranted;
            StartRoutine(Revive());
            return true;
        }
        if (m_IsLastSkillMode != NoLastSkill || !leader.CheckEndSpacialSkill(this))
            return false;
        SkillReset();
        m_IsLastSkillMode = LastSkillGranted;
        // A skill that can't be fired must not keep the ship alive.
        if (CanStartSkill(data_ship.vimra_skill))
        {
            Play.mgrUI.skillMSG.ShowPilotCutIn(data_ship.vimra_skill, m_Target, true);
            return true;
        }
        m_IsLastSkillMode = NoLastSkill;
        return false;
    }

    /// <summary>Shows the loss for a moment, before a revival, a last skill or the end follows.</summary>
    public IEnumerator<Wait> DeathDirection()
    {
        m_IsDeathDirection = true;
        try
        {
            PlayEnd();
            Play.mgrCam.ShakeCamera(CameraManager.HeavyShake);
            is_HpWarning = false;
            Play.mgrUI.status.wavePrint.HideWarningEndless();
            Play.mgrUI.m_DeathUIEffect.OrNull()?.StartDeath(DeathFlash);
            double end = GetTime() + DeathTime;
            while (GetTime() < end)
                yield return Wait.Frame;
            if (!CheckLastLeaderSkill())
                End();
        }
        finally
        {
            m_IsDeathDirection = false;
        }
    }

    /// <summary>Ends a lost ship: the next lead takes over, or the stage has failed.</summary>
    public void End()
    {
        if (data.type != PLAYER_TYPE.Player)
        {
            Play.mgrUI.m_UISummonInfo.Hide(data.type);
            return;
        }
        Play.mgrStage.AddMissionCount(CODE.ShipDestroyCount, Utility.Interned($"{data_ship.ShipGroupId}"));
        Play.mgrStage.MissionCountCheck(CODE.SurviveShipCount);
        m_ChengeCheck = CheckOtherPlayers();
        if (m_ChengeCheck == -1)
        {
            Play.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Fail, 0, true, true);
            return;
        }
        Play.mgrUI.change.Replace(m_ChengeCheck);
        int squad = GetSquardCount();
        if (m_LastAllySPUpPer != 0)
            VimraRecoveryAni(Play.m_PlayerSpecialSkill.m_VimraMax * m_LastAllySPUpPer * squad);
        if (m_LastAllyRecoveryPer != 0)
            foreach (var it in Play.list_player)
                if (it != null && it != this && it.data.hp > 0)
                    it.AddAllyRecoveryPer((it.data.hpmax + it.data.shieldmax) * m_LastAllyRecoveryPer * squad);
        m_ChengeCheck = -1;
    }

    /// <summary>The index of the first other lead that still flies; -1 if there is none.</summary>
    public int CheckOtherPlayers()
    {
        var leads = Play.list_player;
        for (int i = 0; i < leads.Length; i++)
            if (leads[i].OrNull() is { } it && it != this && it.data.hp > 0)
                return i;
        return -1;
    }

    /// <summary>The number of ships in the squad: the lead and its wingmen.</summary>
    public int GetSquardCount()
    {
        var wings = Play.list_squad;
        int left = 2 * pos_index;
        return left + 1 >= wings.Length ? 1 : 1 + (wings[left] == null ? 0 : 1) + (wings[left + 1] == null ? 0 : 1);
    }

    /// <summary>Changes to the strongest lead that is ready, by hull and shield.</summary>
    public bool AutoChange()
    {
        if (data.type == PLAYER_TYPE.Friend || !Play.IS_SHIP_TAG)
            return false;
        var leads = Play.list_player;
        Player? best = null;
        for (int i = 0; i < leads.Length; i++)
            if (
                i != pos_index
                && PLAY_DATA.ins.PLAY_SHIP[i] >= 1
                && leads[i].OrNull() is { data.hp: >= 1 } it
                && Play.mgrUI.change.IsReady(i)
                && (best is null || it.data.hp + it.data.shield > best.data.hp + best.data.shield)
            )
                best = it;
        return best is not null && Play.mgrUI.change.ClickChange(best.pos_index);
    }

    /// <summary>Ends the ship's skills, drops its targets and ends a stun.</summary>
    public void SkillReset()
    {
        m_Target = m_TargetSub = null;
        HideSkillFunction(true);
        EndEMP();
    }

    /// <summary>Repairs the hull, and the shield with what is left over.</summary>
    public void AddAllyRecoveryPer(float val)
    {
        if (data.hp <= 0)
            return;
        float hull = MathF.Min(val, data.hpmax - data.hp);
        HpRecoveryAni(hull, false);
        if (val > hull && data.shieldmax > 0)
            ShieldRecoveryAni(val - hull, false);
    }

    /// <param name="isTag">Whether the skill comes with a change of ships; it counts for missions then.</param>
    public void StartTagSkill(bool isTag)
    {
        if (!m_IsReadyTagSkill)
            return;
        m_IsReadyTagSkill = false;
        bool isLead = pos_index < Play.list_player.Length;
        if (isLead && isTag)
            Play.UseTag[pos_index]++;
        if (!SetSkill(data_ship.change_skill, m_Target))
            return;
        if (isLead)
        {
            SoundManager.Instance.UIPlaySound(TagSound);
            Play.mgrStage.AddMissionCount(CODE.TagSkillUseCount, Utility.Interned($"{data_ship.ShipGroupId}"));
            CheckTagSkack();
        }
        m_TagSkillTime = GetTime();
    }

    const int TagSound = 90034;

    // Seconds.
    const float DeathTime = 1.2f;
    const float DeathFlash = 0.2f;

    // Seconds in which a revived ship takes no damage.
    const float SafeAfterRevival = 3;

    IEnumerator<Wait> Revive()
    {
        m_IsInvincible = true;
        try
        {
            dirPosition.X = 0;
            yield return Wait.For(StartRoutine(Resurrection(null)));
            PlaySound(HullRepairedSound);
            ComeBack();
            StartRoutine(shielding.With(-1));
            double end = GetTime() + SafeAfterRevival;
            while (GetTime() < end)
                yield return Wait.Frame;
        }
        finally
        {
            // If the ship was hidden meanwhile, its routine ended before it was repaired.
            if (data.hp <= 0)
                ComeBack();
            HideFrontShield();
            m_IsInvincible = false;
            m_IsLastSkillMode = NoLastSkill;
        }
    }

    void ComeBack() =>
        HpRecoveryAni(
            data.hpmax * (Play.m_PlayerLeaderData.m_LeaderBuffData?.Value1 ?? 0) * 0.01f * GetSquardCount(),
            true
        );
}
