using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A step of the combo: a message that goes again, or the name at the top that stays until the next step.</summary>
public sealed class UIComboMessageObject : Component
{
    public Node m_Obj;
    public Text? m_Text;
    public Animator m_Ani;

    // Seconds.
    public float m_OpenTime;
    public float m_CloseTime;

    public void Init()
    {
        m_Obj.SetActive(false);
        m_OpenTime = m_Ani.LengthOf("Popup_Combo_Open") + m_Ani.LengthOf("Popup_Combo_Loop");
        m_CloseTime = m_Ani.LengthOf("Popup_Combo_Close");
    }

    public void Play(int index)
    {
        int bonus = PlayManager.ins.m_ComboData?.BonusScore.ElementAtOrDefault(index) ?? 0;
        m_Text.OrNull()?.Write($"+{bonus:#,0}");
        m_Obj.SetActive(true);
        m_Ani.Play("Popup_Combo_Open");
        After(m_OpenTime, this, static it => it.Close());
    }

    public void Close()
    {
        if (!m_Obj.IsActive)
            return;
        m_Ani.Play("Popup_Combo_Close");
        After(m_CloseTime, this, static it => it.Hide());
    }

    public void Hide()
    {
        CancelCalls();
        m_Obj.SetActive(false);
    }

    public void InitTop()
    {
        m_Obj.SetActive(false);
        m_CloseTime = m_Ani.LengthOf("Popup_Combo_S_Close");
    }

    public void PlayTop(float aniTime)
    {
        CancelCalls();
        if (aniTime > 0)
            After(aniTime, this, static it => it.PlayTopAni());
        else
            PlayTopAni();
    }

    public void PlayTopAni()
    {
        m_Obj.SetActive(true);
        m_Ani.Play("Popup_S_Combo_Open");
    }

    /// <summary>Closes the name at the top. Returns the seconds that this takes.</summary>
    public float CloseTop()
    {
        CancelCalls();
        if (m_Obj.IsActive)
        {
            m_Ani.Play("Popup_Combo_S_Close");
            After(m_CloseTime, this, static it => it.Hide());
        }
        return m_CloseTime;
    }
}
