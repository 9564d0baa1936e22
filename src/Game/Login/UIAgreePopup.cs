using Vimra.Engine;
using static Vimra.Game.FirstText;

namespace Vimra.Game;

/// <summary>Asks for the terms before the first login.</summary>
public sealed class UIAgreePopup : Component
{
    public Node m_Obj;
    public Text m_Title;

    /// <summary>Terms, privacy, and messages at night, which nobody has to want.</summary>
    public Switch[] m_AgreeChecks = [];
    public Text[] m_AgreeTexts = [];
    public ButtonObject m_BtnAllAgree;
    public ButtonObject m_BtnAgree;

    /// <summary>Told whether the last item is ticked too.</summary>
    public Action<bool>? m_AgreeCallback;

    /// <summary>Told the confirmations of what has been agreed to at once.</summary>
    public Action<string, string>? m_AllAgreeCallback;
    public Action<string>? m_AgreeItemClickCallback;

    public void Show()
    {
        m_Title.Value = First(BeforeYouFly);
        for (int i = 0; i < m_AgreeTexts.Length; i++)
            m_AgreeTexts[i].Value = First(AcceptTerms + i);
        m_BtnAllAgree.txt!.Value = First(AcceptAll);
        m_BtnAgree.txt!.Value = First(Accept);
        m_Obj.SetActive(true);
        Refresh();
    }

    public void Hide() => m_Obj.SetActive(false);

    /// <summary>An item has been ticked, or no longer is.</summary>
    public void AgreeCheckBtnOnClick(int idx)
    {
        Refresh();
        if (idx == 1)
            return;
        var told = (idx, m_AgreeChecks[idx].IsOn) switch
        {
            (0, true) => TermsAccepted,
            (0, false) => TermsDeclined,
            (_, true) => MessagesOn,
            _ => MessagesOff,
        };
        m_AgreeItemClickCallback?.Invoke(Dated(told));
    }

    /// <summary>The terms or the privacy policy in full.</summary>
    public void AgreeOnClick(int idx) => GamePlatformControlManager.Instance.ShowAgreement(idx);

    public void AllAgreeBtnOnClick() => m_AllAgreeCallback?.Invoke(Dated(TermsAccepted), Dated(MessagesOn));

    public void AgreeBtnOnClick() => m_AgreeCallback?.Invoke(m_AgreeChecks[2].IsOn);

    static string First(FirstText key) => PLAY_DATA.ins.FirstString(key);

    static string Dated(FirstText key)
    {
        var today = Time.Local;
        return Utility.Fill(First(key), today.Year, today.Month, today.Day);
    }

    // Nobody flies without the first two.
    void Refresh() => m_BtnAgree.obj.SetActive(m_AgreeChecks[0].IsOn && m_AgreeChecks[1].IsOn);
}
