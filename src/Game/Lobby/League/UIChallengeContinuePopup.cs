using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks whether to continue an interrupted run or to end it. The back key doesn't close it.</summary>
public sealed class UIChallengeContinuePopup : UIPopupBase, ILobbyNews
{
    public ChallengeLeagueMark m_LeagueMark;
    public Text m_Title;
    public Text m_Desc;
    public ButtonObject m_ContinueBtn;
    public ButtonObject m_CancelBtn;

    /// <summary>Lower than for all other popups of the main menu, so that this question comes first.</summary>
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
            // After the run, back leads to the league from wherever its rewards have led.
            PLAY_DATA.ins.AddBeforeWindowMove(new(BeforWindow.WindowsName.Lobby_Challenge_League, Run.Side));
            Hide();
            return;
        }
        // The season is over. The finished stages still count for it.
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
