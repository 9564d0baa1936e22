using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Whoever knows it all skips the guide, after one question.</summary>
public sealed partial class UITutorial
{
    public ButtonObject m_BtnSkip;
    public Node m_ObjPopup;
    public Text m_TxtPopupDesc;
    public ButtonObject m_BtnPopupConfirm;
    public ButtonObject m_BtnPopupOk;
    public ButtonObject m_BtnPopupCancel;

    /// <summary>Asks, or takes the question back.</summary>
    public void ShowSkipTutorial()
    {
        bool asks = !m_ObjPopup.IsActive;
        m_ObjPopup.SetActive(asks);
        m_ObjBack.SetActive(!asks);
        if (!asks)
            return;
        m_TxtPopupDesc.Value = Text.Strings(IsSkip ? "SM_Tutorial_Skip" : "SM_Tutorial_SkipNot");
        m_BtnPopupOk.obj.SetActive(IsSkip);
        m_BtnPopupCancel.obj.SetActive(IsSkip);
        m_BtnPopupConfirm.obj.SetActive(!IsSkip);
    }

    /// <summary>Scripts that are played by themselves can always be left.</summary>
    static bool IsSkip => UITutorialManager.Instance.m_TutorialData?.isSkip ?? true;

    /// <summary>A guide keeps the key from all that it has opened, but not from a message that lies over it.</summary>
    bool TakeBackKey()
    {
        if (!m_Obj.IsShown || Partner<IMessageBox>.Found is { IsOpen: true })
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
