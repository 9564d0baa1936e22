namespace Vimra.Game;

// Pauses a battle whose window is minimised.
public sealed partial class PlayManager
{
    void PauseInBackground()
    {
        if (mgrUI.pause.obj.IsActive || mgrUI.uiresult.obj.IsActive)
            return;
        if (!BattleRules.Now.CanBeSkipped)
            mgrUI.ClickOption();
        else if (
            !mgrUI.popup.IsOpen && (CutSceneManager.Instance.m_TutorialCallBack is not null || !FirstFlight.IsDone)
        )
            mgrIntro.AskTutorialSkip();
    }
}
