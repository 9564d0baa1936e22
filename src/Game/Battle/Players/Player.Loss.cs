using Vimra.Engine;
using CODE = Vimra.Game.QUEST_DATA_LIST.CODE;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;

namespace Vimra.Game;

// The loss of a lead, and what follows it: a revival, a last special skill, another lead, or the end of the battle.
public partial class Player
{
    /// <summary>Whether the loss of the ship is being shown. The ship takes no damage meanwhile.</summary>
    public bool m_IsDeathDirection;

    /// <summary>The index of the lead that takes over while <see cref="End()"/> runs; -1 at all other times.</summary>
    public int m_ChengeCheck = -1;

    /// <summary>
    /// Starts what the leader's buff grants a lost ship: a revival, or a last special skill. Returns false if there is neither.
    /// </summary>
    public bool CheckLastLeaderSkill()
    {
        var leader = Battle.m_PlayerLeaderData;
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
        // A skill that can't be fired must not keep the ship alive.
        if (!CanStartSkill(data_ship.vimra_skill))
            return false;
        m_IsLastSkillMode = LastSkillGranted;
        Battle.mgrUI.skillMSG.ShowPilotCutIn(data_ship.vimra_skill, m_Target, isSpecial: true);
        return true;
    }

    /// <summary>Shows the loss for a moment, before a revival, a last skill or the end follows.</summary>
    public IEnumerator<Wait> DeathDirection()
    {
        m_IsDeathDirection = true;
        try
        {
            PlayEnd();
            Battle.mgrCam.ShakeCamera(CameraManager.HeavyShake);
            is_HpWarning = false;
            Battle.mgrUI.status.wavePrint.HideWarningEndless();
            Battle.mgrUI.m_DeathUIEffect.OrNull()?.StartDeath(DeathFlash);
            yield return Wait.Seconds(DeathTime, this);
            if (!CheckLastLeaderSkill())
                End();
        }
        finally
        {
            m_IsDeathDirection = false;
        }
    }

    protected override void EndLastSkill() => End();

    /// <summary>Ends a lost ship: the next lead takes over, or the stage has failed.</summary>
    public void End()
    {
        if (data.type != PLAYER_TYPE.Player)
        {
            Battle.mgrUI.m_UISummonInfo.Hide(data.type);
            return;
        }
        Battle.mgrStage.AddMissionCount(CODE.ShipDestroyCount, Utility.Interned($"{data_ship.ShipGroupId}"));
        Battle.mgrStage.MissionCountCheck(CODE.SurviveShipCount);
        m_ChengeCheck = CheckOtherPlayers();
        if (m_ChengeCheck == -1)
        {
            Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Fail, delay: 0, isDesyoty: true, isGamePlay: true);
            return;
        }
        Battle.mgrUI.change.Replace(m_ChengeCheck);
        int ships = GetSquardCount();
        if (m_LastAllySPUpPer != 0)
            VimraRecoveryAni(Battle.m_PlayerSpecialSkill.m_VimraMax * m_LastAllySPUpPer * ships);
        if (m_LastAllyRecoveryPer != 0)
            foreach (var it in Battle.list_player)
                if (it != null && it != this && it.data.hp > 0)
                    it.AddAllyRecoveryPer((it.data.hpmax + it.data.shieldmax) * m_LastAllyRecoveryPer * ships);
        m_ChengeCheck = -1;
    }

    /// <summary>The index of the first other lead that still flies; -1 if there is none.</summary>
    public int CheckOtherPlayers()
    {
        var leads = Battle.list_player;
        for (int i = 0; i < leads.Length; i++)
            if (leads[i].OrNull() is { } it && it != this && it.data.hp > 0)
                return i;
        return -1;
    }

    /// <summary>The number of ships in the squad: the lead and its wingmen.</summary>
    public int GetSquardCount()
    {
        int count = 1;
        foreach (var wingman in Battle.WingmenOf(pos_index))
            if (wingman != null)
                count++;
        return count;
    }

    // Seconds for which a loss is shown, and of the flash at its start.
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
            yield return Wait.For(StartRoutine(Resurrection(fnc: null)));
            PlaySound(HullRepairedSound);
            ComeBack();
            StartRoutine(shielding.With(UntilHidden));
            yield return Wait.Seconds(SafeAfterRevival, this);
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

    /// <summary>Repairs the hull by the percentage of the leader's buff, once for each ship of the squad.</summary>
    void ComeBack()
    {
        float share = (Battle.m_PlayerLeaderData.m_LeaderBuffData?.Value1 ?? 0) * 0.01f * GetSquardCount();
        HpRecoveryAni(data.hpmax * share, revive: true);
    }
}
