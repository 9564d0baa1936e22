using Vimra.Engine;

namespace Vimra.Game;

// The back key, while no popup takes it.
public sealed partial class PlayManager
{
    /// <summary>Leaves or skips what lies in front. If that is the battle itself, the key pauses it.</summary>
    /// <returns>Always true: in a battle, nothing else may take the key.</returns>
    bool HandleBackKey()
    {
        var front = mgrUI.status.statusModeFront;
        if (mgrUI.pause.obj.IsShown)
            LeavePause();
        else if (mgrUI.uiresult.obj.IsShown)
            mgrUI.uiresult.Back();
        else if (m_ChallengeNextStageLoading || CutSceneManager.Instance.m_IsCutSnenePlay)
            // The key skips no films, which have a button for that, and can't interrupt the loading of the league's next stage.
            return true;
        else if (BattleRules.Now.CanBeSkipped)
            mgrIntro.AskTutorialSkip();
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
