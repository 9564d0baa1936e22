using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks whether to continue an interrupted run or to end it. The back key doesn't close it.</summary>
public sealed class UIChallengeContinuePopup : UIPopupBase
{
    public ChallengeLeagueMark m_LeagueMark;
    public Text m_Title;
    public Text m_Desc;
    public ButtonObject m_ContinueBtn;
    public ButtonObject m_CancelBtn;

    public override void Show()
    {
        base.Show();
        var leagues = NetworkManager.ins.userData.ChallengeData;
        m_LeagueMark.SetData(Run.Side, leagues.GetSeasonData(Run.Side).LeagueType, isSmall: false);
        m_Title.Value = Words(Title);
        m_Desc.Value = Words(Question);
        m_CancelBtn.txt!.Value = Words(End);
        m_ContinueBtn.txt!.Value = Words(Continue);
    }

    /// <summary>Continues the run. If its season is over, the player is told.</summary>
    public void OnClickContinue()
    {
        var hub = NetworkManager.ins;
        if (!hub.ChallengeSystemData.IsOpen(hub.GetCurrentTime()) || !hub.ContinueChallenge())
        {
            LobbyManager.ins.popup.Show(Text.Strings("SM_ChallengeSeasonFinish"), null);
            ShowPostponedNews();
        }
        Hide();
    }

    /// <summary>Gives the run up.</summary>
    public void OnClickCancel()
    {
        NetworkManager.ins.SendChallengeStop(Hide);
        ShowPostponedNews();
    }

    protected override void CreateList() => NetworkManager.Screens.Subscribe(ScreenEvent.League, this, LeaveEnded);

    protected override void ClickBack() { }

    // The ids of the texts.
    const int Title = 16824;
    const int Question = 16825;
    const int End = 16826;
    const int Continue = 16827;

    /// <summary>Shows the gifts of the day and a guide that is due: after a login, both wait for the player's answer.</summary>
    static void ShowPostponedNews() => LobbyManager.ins.uiLobby.OrNull()?.ShowNews();

    /// <summary>Closes the popup if the run has ended meanwhile, because its report has arrived late.</summary>
    void LeaveEnded()
    {
        if (!IsOpen || Run.isContinue())
            return;
        Hide();
        ShowPostponedNews();
    }

    static P_ChallengeData.ChallengeTemp Run => NetworkManager.ins.userData.ChallengeData.IngData;

    static string Words(int id) => PLAY_DATA.ins.setUI.GetUIString(id);
}
