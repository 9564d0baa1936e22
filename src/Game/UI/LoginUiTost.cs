using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A short message that confirms a choice: it slides in, stays for two seconds and leaves.</summary>
public sealed class LoginUiTost : Component
{
    public Node m_Obj;
    public Rect m_Tran;
    public Text m_Text;

    public void Show(string text) => Show(text, "");

    /// <summary>Shows two texts one after the other.</summary>
    public void Show(string text, string next)
    {
        m_NextStr = next;
        Tween.Cancel(m_Obj);
        m_Text.Value = text;
        m_Tran.Anchored = new Vector2(0, Away);
        m_Obj.SetActive(true);
        Tween.Anchored(m_Obj, new Vector2(0, Here), SlideSeconds, Ease.OutQuart);
        RestartCall(ReadSeconds, HideAni);
    }

    public void Hide()
    {
        CancelCall(HideAni);
        Tween.Cancel(m_Obj);
        m_Obj.SetActive(false);
    }

    const float SlideSeconds = 0.5f;

    // Seconds from the start to the end of the message, with those in which it slides in.
    const float ReadSeconds = 2;

    // Heights of the message: outside the screen, and where it can be read.
    const float Away = -120;
    const float Here = 40;

    /// <summary>The text that follows; empty for none.</summary>
    string m_NextStr = "";

    void HideAni() => Tween.Anchored(m_Obj, new Vector2(0, Away), SlideSeconds, Ease.OutQuart, done: Next);

    void Next()
    {
        if (m_NextStr.Length > 0)
            Show(m_NextStr);
        else
            Hide();
    }
}
