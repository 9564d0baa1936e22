/*
 * Lists the players from a server packet and counts down to the season's end. Show keeps the
 * packet's side, which the reward button later passes on to the reward popup.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The ranking of all players of a season.</summary>
public sealed class UILobbyChallengeRankingPopup : UIPopupBase
{
    public Text txtTime;
    public UIReuseGrid grid;

    /// <summary>The popup with the rewards, which opens above this one.</summary>
    public UILobbyChallengeRewardPopup uiChallengeRewardPopup;

    public void Show(S2C_ChallengeRanking packet)
    {
        Show();
        side = packet.Side;
        grid.ChangeItem(packet.RankingList.Select(static it => new UIRankingItemData(it)));
        grid.PlayIntro();
        // Writes the time at once, as the timer is there for the later updates, one second apart.
        RefreshTimePrint();
        Every(1, RefreshTimePrint);
    }

    public void ClickRankingReward() => uiChallengeRewardPopup.ShowSeason(side);

    protected override void CreateList() =>
        grid.Made = it =>
            ((UILobbyRankingItem)it).m_OnMore = LobbyManager.ins.Find<UILobbyChallenge>()!.leaguePage.ShowPilot;

    /// <summary>
    /// Set by Show, so ClickRankingReward opens the rewards of the side on display.
    /// </summary>
    SideType side;

    void RefreshTimePrint()
    {
        var hub = NetworkManager.ins;
        Utility.WriteRemainTime(txtTime, hub.ChallengeSystemData.SeasonEndDate - hub.GetCurrentTime());
    }
}
