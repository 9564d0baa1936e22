using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What the player's own place in the group brings, and what each league.</summary>
public sealed class UIChallengeLeagueRewardPopup : UILobbyChallengeRewardPopup
{
    public Tabs tabs;
    public Rect scroll;

    // Now, if the season ended.
    public Node objMyReward;
    public Node objReward;
    public Node objHighRanking;
    public Image imgScab;
    public Text txtLowRanking;
    public UILobbyItemIcon[] rewardItems = [];
    public Node objNoneReward;

    /// <param name="rank">The player's own place; -1 for none.</param>
    public void ShowGroup(SideType side, int league, int rank)
    {
        (sideType, leagueType, place) = (side, league, rank);
        Show();
        tabs.Open = 0;
        SetTab(0);
    }

    protected override void CreateList() => tabs.Change.Add(SetTab);

    // Where the list begins, below the tabs and below the own place.
    const float BelowTabs = 188;
    const float BelowPlace = 572;

    SideType sideType;
    int leagueType;
    int place;

    void SetTab(int tab)
    {
        bool isGroup = tab == 0;
        objMyReward.SetActive(isGroup);
        StretchList(isGroup ? BelowPlace : BelowTabs);
        Fill(
            sideType,
            isGroup ? ChallengeRewardType.SeasonGroup : ChallengeRewardType.LeagueUp,
            leagueType,
            isGroup ? place : -1
        );
        if (isGroup)
            ShowOwnPlace();
        else
            MoveNextLeaguePosition();
    }

    /// <summary>Begins the list somewhere else. It ends where it did.</summary>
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
        bool isMedal = place <= 3;
        objHighRanking.SetActive(isMedal);
        txtLowRanking.SetActive(!isMedal);
        imgScab.SpriteName = isMedal ? $"icon_rank_0{place}_b" : "blank";
        txtLowRanking.Value = $"{place}";
        UILobbyChallengeRewardItem.ShowGifts(
            PLAY_DATA.ins.dataChallenge.GetGroupRewardIndexData(sideType, leagueType, place),
            rewardItems
        );
    }

    /// <summary>The list begins where the player is about to rise to.</summary>
    void MoveNextLeaguePosition()
    {
        for (int i = 0; i < grid.MaxCellData; i++)
            if (grid.GetCellData(i) is LeagueGift { IsNext: true })
                grid.SetPosition(i, isMiddle: true);
    }
}
