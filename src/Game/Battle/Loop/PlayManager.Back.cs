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
        bool isPaused = mgrUI.pause.obj.IsShown;
        if (mgrUI.uiresult.obj.IsShown && !isPaused)
            mgrUI.uiresult.Back();
        else if (mgrIntro.obj.IsShown && !isPaused && !front.objFront.IsShown)
            mgrIntro.ClickSkip();
        else if (front.objFront.IsShown)
            front.ClickSkip();
        else if (mgrUI.status.bossIntro.btnSkip.IsShown)
            mgrIntro.endAni.EndBossEnemy();
        else if (!isPaused || Time.Scale != 0)
            mgrUI.ClickOption();
        else if (mgrIntro.IsOutro)
            mgrUI.pause.Hide();
        else
            mgrUI.pause.OnClickContinue();
        return true;
    }
}
