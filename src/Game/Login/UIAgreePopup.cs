using Vimra.Engine;
using static Vimra.Game.FirstText;

namespace Vimra.Game;

/// <summary>Asks the player to accept the terms before the first login.</summary>
public sealed class UIAgreePopup : Component
{
    public Node m_Obj;
    public Text m_Title;

    /// <summary>The switches for the terms, the privacy policy, and messages at night, which are optional.</summary>
    public Switch[] m_AgreeChecks = [];
    public Text[] m_AgreeTexts = [];
    public ButtonObject m_BtnAllAgree;
    public ButtonObject m_BtnAgree;

    /// <summary>Called when the player accepts, with whether the optional item is ticked.</summary>
    public Action<bool>? m_AgreeCallback;

    /// <summary>Called when the player accepts everything at once, with the two confirmations.</summary>
    public Action<string, string>? m_AllAgreeCallback;

    /// <summary>Called when the player ticks or unticks an item, with the confirmation.</summary>
    public Action<string>? m_AgreeItemClickCallback;

    public void Show()
    {
        m_Title.Value = First(BeforeYouFly);
        for (int i = 0; i < m_AgreeTexts.Length; i++)
            m_AgreeTexts[i].Value = First(items[i]);
        m_BtnAllAgree.txt!.Value = First(AcceptAll);
        m_BtnAgree.txt!.Value = First(Accept);
        m_Obj.SetActive(true);
        Refresh();
    }

    public void Hide() => m_Obj.SetActive(false);

    /// <summary>Called when an item has been ticked or unticked.</summary>
    public void AgreeCheckBtnOnClick(int idx)
    {
        Refresh();
        bool isOn = m_AgreeChecks[idx].IsOn;
        if (idx == Terms)
            m_AgreeItemClickCallback?.Invoke(Dated(isOn ? TermsAccepted : TermsDeclined));
        else if (idx == Messages)
            m_AgreeItemClickCallback?.Invoke(Dated(isOn ? MessagesOn : MessagesOff));
    }

    /// <summary>Opens the terms or the privacy policy in full.</summary>
    public void AgreeOnClick(int idx) => GamePlatformControlManager.Instance.ShowAgreement(idx);

    public void AllAgreeBtnOnClick() => m_AllAgreeCallback?.Invoke(Dated(TermsAccepted), Dated(MessagesOn));

    public void AgreeBtnOnClick() => m_AgreeCallback?.Invoke(m_AgreeChecks[Messages].IsOn);

    // The indexes of the switches. The first two are also the pages of <see cref="GamePlatformControlManager.ShowAgreement"/>.
    const int Terms = 0;
    internal const int Privacy = 1;
    const int Messages = 2;

    // The texts of the switches, in the same order.
    static readonly FirstText[] items = [AcceptTerms, AcceptPrivacy, AcceptMessages];

    static string First(FirstText key) => PLAY_DATA.ins.FirstString(key);

    /// <summary>A confirmation with today's date.</summary>
    static string Dated(FirstText key)
    {
        var today = Time.Local;
        return Utility.Fill(First(key), today.Year, today.Month, today.Day);
    }

    void Refresh() => m_BtnAgree.obj.SetActive(m_AgreeChecks[Terms].IsOn && m_AgreeChecks[Privacy].IsOn);
}
