using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with the rewards of the league: for the ranks in the player's group, and for each league.</summary>
public sealed class UIChallengeLeagueRewardPopup : UILobbyChallengeRewardPopup
{
    public Tabs tabs;
    public Rect scroll;

    /// <summary>Tells how to get to the next league.</summary>
    public Text objTxt;

    /// <summary>The emblem of the player's league, beside that text.</summary>
    public ChallengeLeagueMark ownMark;

    // The part with the player's reward if the season ended now.
    public Node objMyReward;
    public Node objReward;
    public Node objHighRanking;
    public Image imgScab;
    public Text txtLowRanking;
    public UILobbyItemIcon[] rewardItems = [];
    public Node objNoneReward;

    /// <param name="rank">The player's rank; -1 for none.</param>
    public void ShowGroup(SideType side, int league, int rank)
    {
        sideType = side;
        leagueType = league;
        place = rank;
        Show();
        tabs.Open = GroupTab;
        SetTab(GroupTab);
    }

    protected override void CreateList() => tabs.Change.Add(SetTab);

    // The index of the tab with the rewards for ranks in the group. The other one has those for leagues.
    const int GroupTab = 0;

    // The top of the list below the text on leagues.
    const float BelowText = 300;

    // The top of the list below the player's rank.
    const float BelowPlace = 572;

    SideType sideType;
    int leagueType;

    // The player's rank; -1 for none.
    int place;

    void SetTab(int tab)
    {
        bool isGroup = tab == GroupTab;
        objMyReward.SetActive(isGroup);
        objTxt.SetActive(!isGroup);
        ownMark.SetActive(!isGroup);
        if (!isGroup)
            ownMark.SetData(sideType, leagueType);
        StretchList(isGroup ? BelowPlace : BelowText);
        Fill(sideType, isGroup ? ChallengeRewardType.SeasonGroup : ChallengeRewardType.LeagueUp, leagueType);
        if (isGroup)
            ShowOwnPlace();
        else
            MoveNextLeaguePosition();
    }

    /// <summary>Moves the top of the list, and keeps its end.</summary>
    void StretchList(float top)
    {
        float end = scroll.Height * scroll.Pivot.Y - scroll.Anchored.Y;
        scroll.Height = end - top;
        scroll.Anchored = scroll.Anchored with { Y = scroll.Height * scroll.Pivot.Y - end };
    }

    void ShowOwnPlace()
    {
        bool hasPlace = place > 0;
        objReward.SetActive(hasPlace);
        objNoneReward.SetActive(!hasPlace);
        if (!hasPlace)
            return;
        bool isMedal = place <= LeagueGift.Medals;
        objHighRanking.SetActive(isMedal);
        txtLowRanking.SetActive(!isMedal);
        imgScab.SpriteName = isMedal ? $"icon_rank_0{place}_b" : "blank";
        var row = PLAY_DATA.ins.dataChallenge.GetGroupRewardIndexData(sideType, leagueType, place);
        txtLowRanking.Value = row is null ? "" : $"{row.RankMin} - {row.RankMax}";
        UILobbyChallengeRewardItem.ShowGifts(row, rewardItems);
    }

    /// <summary>Scrolls to the league that the player can reach next.</summary>
    void MoveNextLeaguePosition()
    {
        for (int i = 0; i < grid.MaxCellData; i++)
            if (grid.GetCellData(i) is LeagueGift { IsNext: true })
                grid.SetPosition(i, isMiddle: true);
    }
}
