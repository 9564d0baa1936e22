namespace Vimra.Game;

// Pauses a battle whose window is minimised.
public sealed partial class PlayManager
{
    void PauseInBackground()
    {
        if (mgrUI.pause.obj.IsActive || mgrUI.uiresult.obj.IsActive)
            return;
        if (!BattleRules.Now.CanBeSkipped)
        {
            mgrUI.ClickOption();
            return;
        }
        // The first flight has no pause: its question whether to skip it holds the time. The flight counts as done when its last
        // film begins, but as long as that plays, it can be held, too.
        bool isOver = FirstFlight.IsDone && CutSceneManager.Instance.m_TutorialCallBack is null;
        if (!isOver && !mgrUI.popup.IsOpen)
            mgrIntro.AskTutorialSkip();
    }
}
