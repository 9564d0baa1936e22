using Vimra.Engine;

namespace Vimra.Game;

// The back key, while no popup takes it.
public sealed partial class PlayManager
{
    /// <summary>
    /// Takes the back key before all windows. A flight that can be skipped is left; while nothing moves, the key has to wait.
    /// </summary>
    bool TakeBackKeyFirst()
    {
        bool isStill = m_ChallengeNextStageLoading || CutSceneManager.Instance.m_IsCutSnenePlay;
        // A pause or the result in front of that can be left.
        if (isStill && !mgrUI.pause.obj.IsShown && !mgrUI.uiresult.obj.IsShown)
            return true;
        if (!BattleRules.Now.CanBeSkipped)
            return false;
        mgrIntro.OnClickTutorialSkip();
        return true;
    }

    bool TakeBackKey()
    {
        var front = mgrUI.status.statusModeFront;
        if (mgrUI.pause.obj.IsShown)
            LeavePause();
        else if (mgrUI.uiresult.obj.IsShown)
            mgrUI.uiresult.Back();
        else if (front.objFront.IsShown)
            front.ClickSkip();
        else if (mgrIntro.obj.IsShown)
            mgrIntro.ClickSkip();
        else if (mgrUI.status.bossIntro.btnSkip.IsShown)
            mgrIntro.endAni.EndBossEnemy();
        else
            mgrUI.ClickOption();
        return true;
    }

    void LeavePause()
    {
        // A pause that is still opening has to be seen first.
        if (!mgrUI.pause.IsTimeHeld)
            return;
        if (mgrIntro.IsOutro)
            mgrUI.pause.Hide();
        else
            mgrUI.pause.OnClickContinue();
    }
}
