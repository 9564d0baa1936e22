using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A step of the combo, in one of two places: as a message that goes again, or as the name at the top that stays until the next
/// step. Methods with "Top" are for the name, the others for the message.
/// </summary>
public sealed class UIComboMessageObject : Component
{
    public Node m_Obj;
    public Text? m_Text;
    public Animator m_Ani;

    /// <summary>The seconds from the message's opening until it closes.</summary>
    public float m_OpenTime;

    /// <summary>The seconds that closing takes.</summary>
    public float m_CloseTime;

    public void Init()
    {
        m_Obj.SetActive(false);
        m_OpenTime = m_Ani.LengthOf("Popup_Combo_Open") + m_Ani.LengthOf("Popup_Combo_Loop");
        m_CloseTime = m_Ani.LengthOf("Popup_Combo_Close");
    }

    /// <summary>Opens the message, which closes by itself.</summary>
    /// <param name="index">The step of the combo, from 0 on.</param>
    public void Play(int index)
    {
        CancelCalls();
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

    /// <summary>Opens the name at the top.</summary>
    /// <param name="aniTime">The seconds until then, in which the name of the last step closes.</param>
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

    /// <summary>Closes the name at the top.</summary>
    /// <returns>The seconds that this takes, also if the name wasn't shown.</returns>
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
