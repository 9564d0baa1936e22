using Vimra.Engine;
using static Vimra.Game.BOOSTCARD_CONDITION_DATA_LIST;
using static Vimra.Game.TUTORIAL_INGAME_EVENT_DATA_LIST;

namespace Vimra.Game;

// What a hit or a kill brings to the player, and who gets the credit.
public partial class Enemy
{
    /// <summary>The points that a kill adds to the special gauge.</summary>
    public int vimra_point;

    /// <summary>The points that a kill adds to the score.</summary>
    public int score_point;

    /// <summary>Destroys the enemy and credits the kill.</summary>
    public override void DamageBomb(FieldShip? agent)
    {
        if (is_hide_delay || isCredited)
            return;
        var battle = PlayManager.ins;
        TellTutorial();
        if (!battle.mgrBoss.CheckBossWepon(this))
            return;
        // Skills that react to the kill may hit the enemy again.
        isCredited = true;
        bool isItem = idx_item_drop != 0;
        if (isItem)
            PickUp(agent);
        else
            score_point = BattleRules.Now.ScoreFor(score_point, agent);
        battle.mgrUI.status.UpdateVP(battle.player!.data);
        battle.mgrUI.status.AddScore(data_enemy!, score_point);
        battle.mgrUI.damageManger.SetScore(score_point, this);
        if (agent.OrNull() is Player { data.type: AIR_DATA.PLAYER_TYPE.Player } ship)
        {
            if (ship == battle.player && !isItem)
                battle.mgrCam.DistanceShakeCamera(tran.Position.Z);
            ship.boost?.UpdateEventValue(CODE_EVENT.B_Event_TargetDeath, 0);
        }
        battle.mgrUI.status.AddComboCount(score_point);
        if (!isItem)
            CreditKill(agent);
        Bomb(agent, isAI: true);
    }

    /// <summary>Adds the score and the combo of a kill that no ship gets credit for.</summary>
    public void AddBombScore()
    {
        if (isCredited)
            return;
        isCredited = true;
        score_point = BattleRules.Now.ScoreFor(score_point);
        var status = PlayManager.ins.mgrUI.status;
        status.UpdateVP(PlayManager.ins.player!.data);
        status.AddScore(data_enemy!, score_point);
        status.AddComboCount(score_point);
    }

    /// <summary>The sound when a slot of the special gauge is about to fill.</summary>
    const int GaugeSound = 40;

    /// <summary>Whether the kill has been counted already.</summary>
    bool isCredited;

    /// <summary>
    /// Credits a hit: it fills the special gauge, drives boost cards, and counts for the ship's share of the damage.
    /// </summary>
    void CreditHit(FieldShip by, Bullet? bullet, float lost)
    {
        var battle = PlayManager.ins;
        if (by is Player { boost: { } cards } && by.data.type == AIR_DATA.PLAYER_TYPE.Player)
            cards.UpdateEventValue(CODE_EVENT.B_Event_MyAttackHit, bullet.OrNull()?.shotData?.data?.bullet_type ?? 0);
        if (IsLeadsWork(by))
        {
            var lead = battle.player!;
            battle.m_PlayerSpecialSkill.AddVimra(lead.data_ship.vimra_recoveryHit * (1 + lead.data.m_HitGainPer));
            battle.mgrUI.status.UpdateVP(lead.data);
            for (int i = 0; i < battle.list_player.Length && i < battle.player_damage.Length; i++)
                if (battle.list_player[i].OrNull()?.data.id == lead.data.id)
                {
                    battle.player_damage[i] += (ulong)lost;
                    break;
                }
        }
        else if (battle.playerFriend.OrNull() is { } friend && by == friend && friend.data.m_AllyGainPer != 0)
            battle.m_PlayerSpecialSkill.AddVimra(
                friend.data_ship.vimra_recoveryHit * (1 + friend.data.m_HitGainPer) * friend.data.m_AllyGainPer
            );
    }

    /// <summary>Whether a hit or kill counts for the lead. With a companion in the field, those of wingmen don't.</summary>
    static bool IsLeadsWork(FieldShip by) =>
        PlayManager.ins.playerFriend == null
        || by.data.type == AIR_DATA.PLAYER_TYPE.Player && by == PlayManager.ins.player;

    void CreditKill(FieldShip? agent)
    {
        // Parts that had not left their carrier bring only their score.
        if (
            agent.OrNull() is not { } by
            || by.data.type == AIR_DATA.PLAYER_TYPE.SetupObject
            || enemy_mother != null && actType is ACT.NONE or ACT.WAIT or ACT.STANBY
        )
            return;
        var battle = PlayManager.ins;
        var gauge = battle.m_PlayerSpecialSkill;
        if (IsLeadsWork(by))
        {
            var lead = battle.player!;
            if (!gauge.IsFullCount() && gauge.m_Vimra + vimra_point >= gauge.m_VimraMax * (gauge.m_Count + 1))
                SoundManager.Instance.UIPlaySound(GaugeSound);
            lead.CheckKillCount();
            if (ENEMY_ID != battle.mgrIntro.endAni.ShowIntro_BossID)
                battle.mgrUI.status.ShuttleCallCount();
            gauge.AddVimra(vimra_point * (1 + lead.data.m_KillGainPer));
            battle.mgrUI.change.wingmanSpeech.DirectSpeechEnemyKill(this, battle.mgrUI.status.GetComboNextStep() == 1);
        }
        else if (
            by.data.type == AIR_DATA.PLAYER_TYPE.Friend
            && battle.playerFriend.OrNull() is { IsShown: true } friend
        )
        {
            friend.CheckKillCount();
            float share = PLAY_DATA.ins.dataSystem.GetShare("WaitShipVimraSharePer", 0);
            gauge.AddVimra(vimra_point * (1 + friend.data.m_KillGainPer) * share);
        }
    }

    /// <summary>Reports the kill to a lesson that waits for a number of kills, or for that of one enemy.</summary>
    void TellTutorial()
    {
        if (PlayManager.ins.mgrUI.m_UIInGameBattleTutorial.OrNull() is not { m_NowEnvet: { } lesson } lessons)
            return;
        if (lessons.IsCheckTutorialEvent(TUTORIAL_EVENT_CODE.Event_EnemyKillCount))
            lessons.Count();
        else if (lessons.IsCheckTutorialEvent(TUTORIAL_EVENT_CODE.Event_EnemyKill) && lesson.m_Val == ENEMY_ID)
            lessons.Happen();
    }

    /// <summary>Gives the lead what a collected item brings.</summary>
    void PickUp(FieldShip? agent)
    {
        score_point = 0;
        if (!PLAY_DATA.ins.dataItemDrop.dic.TryGetValue(idx_item_drop, out var drop))
            return;
        var battle = PlayManager.ins;
        var texts = battle.mgrUI.buffFontManager;
        if (drop.Reward == ITEM_DROP_DATA.RewardType.Score)
        {
            score_point = BattleRules.Now.ScoreFor(
                PlayManager.Dice.Whole(drop.MinStack, Math.Max(drop.MinStack, drop.MaxStack) + 1),
                agent
            );
            texts.ShowItemText(isIcon: false, Utility.Interned($"{score_point}"), battle.player!);
        }
        else
            texts.ShowItemText(isIcon: true, "", battle.player!);
        if (!drop.IsReported)
            return;
        PLAY_DATA.ins.dataItemDrop.GetItem(idx_item_drop);
        battle.GetItemCount++;
        battle.DropItemCount++;
        string count = Utility.Interned($"x {battle.GetItemCount}");
        battle.mgrUI.uiMsg.ShowTopNormalMessage(
            UIMessageType.ItemGet,
            count,
            strTitle: "",
            hideTime: 1,
            shipData: null
        );
    }

    /// <summary>Counts the loss for the enemy that called this one, and for the ship that this one was a part of.</summary>
    void CountForCallers()
    {
        var battle = PlayManager.ins;
        if (m_CallAgentId != -1 && battle.m_SummonChildDestroyList.TryGetValue(m_CallAgentId, out var children))
            battle.m_SummonChildDestroyList[m_CallAgentId] = (children.Came, children.Destroyed + 1);
        if (show_data is not { mohter_index: not 0 and var mother, weapon_index: > 0 and var mount })
            return;
        var lost = battle.m_PartsSummonChildDestroyList;
        lost[(mother, mount)] = lost.GetValueOrDefault((mother, mount)) + 1;
    }
}
