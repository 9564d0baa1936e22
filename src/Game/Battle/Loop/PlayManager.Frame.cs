using Vimra.Engine;

namespace Vimra.Game;

// The battle's frame.
public sealed partial class PlayManager
{
    protected override void OnUpdate()
    {
        if (live != this || m_ChallengeNextStageLoading || CutSceneManager.Instance.m_IsCutSnenePlay)
            return;
        MaterialValues.Global.Set(STR_SHADER_TIMESCALE, (float)mgrTime.m_CustomDest.GetTime());
        if (is_Pause)
            return;
        if (!is_EventPause)
            BeforeShots();
        mgrBullet.UpdateBullet();
        mgrEffect.UpdateEffect();
        if (is_EventPause)
            return;
        AfterShots();
        if (IsOutro)
            mgrEnemy.UpdateEnemy();
        if (is_play)
            Play();
        else if (!IsOutro)
            WaitForPlay();
    }

    bool IsOutro => mgrIntro.introType is IntroManager.INTROY_TYPE.OUTRO_FAIL or IntroManager.INTROY_TYPE.OUTRO_SUCCESS;

    void BeforeShots()
    {
        mgrStage.UpdateBackground();
        mgrEffect.SuperpositionsRemove();
        SoundManager.Instance.SuperpositionsRemove();
        mgrBoss.UpdateBoss(is_play && !is_Boss_CutScene);
    }

    void AfterShots()
    {
        player.OrNull()?.UpdateCollisionShaderChange();
        mgrUI.damageManger.UpdateHUD();
        mgrUI.buffFontManager.UpdateHUD();
        mgrUI.status.user.UpdateUserHP();
        mgrUI.status.countdown.UpdateCountDown();
        mgrCon.UpdateMoveMax();
        if (mgrStage.bgSpace.OrNull() is { tranLandMarkPosition.Length: > 0 })
            mgrLand.UpdateLand();
    }

    void Play()
    {
        if (!mgrIntro.is_intro)
        {
            mgrCon.UpdatePressPoint();
            player.OrNull()?.UpdatePlayer();
        }
        if (Fly(playerFriend))
            Fly(playerFriend!.m_SummonShip);
        Fly(playerSummon);
        mgrIntro.UpdateWingSquard(mgrIntro.is_intro);
        mgrEnemy.UpdateEnemy();
        mgrObject.ObjectUpdate();
        mgrWave.UpdateWave();
        mgrUI.change.UpdateChangeDelay();
        mgrUI.wingmanEngage.UpdateWingMainDamage();
        mgrUI.m_UIMissionTargets.OrNull()?.UpdatePosition();
        mgrUI.status.UpdateBuffAndStack();
        mgrUI.uiBoss.UpdateMother();
        mgrUI.change.wingmanSpeech.OrNull()?.UpdateSpeech();
        foreach (var it in m_BgEffets)
            it.PlaySpeed = mgrTime.GetScale();
    }

    static bool Fly(SummonPlayer? ship)
    {
        if (ship == null || !ship.IsShown)
            return false;
        ship.UpdatePlayer();
        return true;
    }

    /// <summary>Before it begins: enemies take their places, and the squad flies on.</summary>
    void WaitForPlay()
    {
        bool hasSkip = mgrUI.status.statusModeFront.btnSkip.IsShown;
        if (mgrIntro.is_intro || mgrIntro.obj.IsActive || hasSkip)
        {
            bool isMission = Data.GetOption(PLAY_DATA.OP_KEY.IS_MISSION_PLAY) != 0;
            mgrEnemy.UpdateIntro(!isMission);
            if (isMission && hasSkip && mgrBoss.id_point != -1)
                mgrBoss.stage.UpdateLevel(true);
        }
        if (hasSkip && !mgrIntro.is_intro && !mgrIntro.m_IsChallengeNextStageChagne)
            player.OrNull()?.UpdateMove();
        mgrIntro.UpdateWingSquard(mgrIntro.is_intro);
    }
}
