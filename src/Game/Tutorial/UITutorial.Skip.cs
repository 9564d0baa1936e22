using Vimra.Engine;

namespace Vimra.Game;

// The part that lets the player skip a guide, after a question.
public sealed partial class UITutorial
{
    public ButtonObject m_BtnSkip;
    public Node m_ObjPopup;
    public Text m_TxtPopupDesc;
    public ButtonObject m_BtnPopupConfirm;
    public ButtonObject m_BtnPopupOk;
    public ButtonObject m_BtnPopupCancel;

    /// <summary>Shows the question whether to skip, or hides it if it is open.</summary>
    public void ShowSkipTutorial()
    {
        bool asks = !m_ObjPopup.IsActive;
        m_ObjPopup.SetActive(asks);
        if (!asks)
            return;
        m_TxtPopupDesc.Value = Text.Strings(IsSkip ? "SM_Tutorial_Skip" : "SM_Tutorial_SkipNot");
        m_BtnPopupOk.obj.SetActive(IsSkip);
        m_BtnPopupCancel.obj.SetActive(IsSkip);
        m_BtnPopupConfirm.obj.SetActive(!IsSkip);
    }

    /// <summary>Whether the guide may be skipped. A script that is played by itself always may.</summary>
    static bool IsSkip => UITutorialManager.Instance.m_TutorialData?.isSkip ?? true;

    /// <summary>
    /// Takes the back key before all screens that the guide has opened, but not before an open message box or a popup that is
    /// read first.
    /// </summary>
    bool TakeBackKey()
    {
        if (!m_Obj.IsShown || IsCovered && !m_ObjPopup.IsActive || Service<IMessageBox>.Found is { IsOpen: true })
            return false;
        ShowSkipTutorial();
        return true;
    }

    void OnClickPopupOK()
    {
        ShowSkipTutorial();
        UITutorialManager.Instance.SkipTutorial();
    }
}
