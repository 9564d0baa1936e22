using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A run was left before its end. The player goes on with it, or ends it; the back key decides nothing.</summary>
public sealed class UIChallengeContinuePopup : UIPopupBase, ILobbyNews
{
    public ChallengeLeagueMark m_LeagueMark;
    public Text m_Title;
    public Text m_Desc;
    public ButtonObject m_ContinueBtn;
    public ButtonObject m_CancelBtn;

    /// <summary>Before all that is only told.</summary>
    public int Order => -10;
    public bool IsEvent => false;

    public bool ShowNext(Action closed)
    {
        if (!Run.isContinue())
            return false;
        answered = closed;
        Show();
        return true;
    }

    public override void Show()
    {
        base.Show();
        var leagues = NetworkManager.ins.userData.ChallengeData;
        m_LeagueMark.SetData(Run.Side, leagues.GetSeasonData(Run.Side).LeagueType, isSmall: false);
        m_Title.Value = Words(TitleWords);
        m_Desc.Value = Words(TitleWords + 1);
        m_CancelBtn.txt!.Value = Words(TitleWords + 2);
        m_ContinueBtn.txt!.Value = Words(TitleWords + 3);
    }

    public void OnClickContinue()
    {
        var hub = NetworkManager.ins;
        if (hub.ChallengeSystemData.IsOpen(hub.GetCurrentTime()) && hub.ContinueChallenge())
        {
            Hide();
            return;
        }
        // What was flown counts for the season that is over.
        OnClickCancel();
        LobbyManager.ins.popup.Show(Text.Strings("SM_ChallengeSeasonFinish"), null);
    }

    public void OnClickCancel() =>
        NetworkManager.ins.SendChallengeStop(() =>
        {
            Hide();
            LobbyManager.ins.Find<UILobbyChallenge>()!.RenewPlaces();
            answered?.Invoke();
            answered = null;
        });

    protected override void ClickBack() { }

    const int TitleWords = 16824;

    Action? answered;

    static P_ChallengeData.ChallengeTemp Run => NetworkManager.ins.userData.ChallengeData.IngData;

    static string Words(int id) => PLAY_DATA.ins.setUI.GetUIString(id);
}
