using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ranking of all players or of one side. The player's own place is always to be seen.</summary>
public sealed class UILobbyRankingBoard : UILobbyPopupBase
{
    public Text txtSubTitle;
    public Text txtExplain;

    // With all players, or only with the two sides.
    public Tabs btnAllTabs;
    public Tabs btnNotAllTabs;
    public UIReuseGrid grid;
    public Node objNone;

    /// <summary>The own row, at the foot while it is out of sight.</summary>
    public Node tranMyRanking;
    public UILobbyRankingItem myRanking;
    public UIRankingUserMorePopup pilot;

    /// <summary>The league's own tells of their squads too.</summary>
    public UIChallengeUserMorePopup leaguePilot;

    public RANKING_BOARD_DATA? Board { get; private set; }
    public SideType sideType { get; private set; }

    /// <summary>Whom a ranking counts, by its tabs.</summary>
    public static SideType[] SidesOf(RANKING_BOARD_DATA board) =>
        TypeOf(board) switch
        {
            BoardType.Challenge => [SideType.LightSide, SideType.DarkSide],
            BoardType.AchievementLV or BoardType.BoostCardGrade => [SideType.All],
            _ => [SideType.All, SideType.LightSide, SideType.DarkSide],
        };

    public static BoardType TypeOf(RANKING_BOARD_DATA board) =>
        Enum.TryParse(board.RankingType, out BoardType type) ? type : BoardType.Max;

    public override void Init()
    {
        base.Init();
        btnAllTabs.Change.Add(ClickTab);
        btnNotAllTabs.Change.Add(ClickTab);
        grid.Made = it => ((UILobbyRankingItem)it).m_OnMore = ClickMore;
        myRanking.m_OnMore = ClickMore;
        scroll!.Change.Add(_ => MyRankData());
    }

    public void Show(RANKING_BOARD_DATA board, SideType side)
    {
        base.Show();
        SetRenderTextrueBg();
        Board = board;
        txtSubTitle.Value = Utility.GetString(board.StringId, PLAY_DATA.ins.strRankBoard, isName: true);
        txtExplain.Value = Utility.GetString(board.StringId, PLAY_DATA.ins.strRankBoard);
        var sides = SidesOf(board);
        btnAllTabs.SetActive(sides.Length == 3);
        btnNotAllTabs.SetActive(sides.Length == 2);
        btnAllTabs.Open = btnNotAllTabs.Open = Array.IndexOf(sides, side);
        SetSide(side);
    }

    public override void Hide()
    {
        CancelCalls();
        base.Hide();
    }

    readonly Dictionary<(int Board, SideType Side), Known> cache = [];
    UIRankingItemData? own;

    /// <summary>What the server has told, and until when that will do.</summary>
    readonly record struct Known(List<P_RankingData> List, P_RankingData? Own, DateTime Until);

    void ClickTab(int tab) => SetSide(SidesOf(Board!)[tab]);

    void SetSide(SideType side)
    {
        sideType = side;
        var key = (Board!.Id, side);
        if (cache.TryGetValue(key, out var known) && NetworkManager.ins.GetCurrentTime() < known.Until)
        {
            SetData(known);
            return;
        }
        Clear();
        SendRefreshRankingList();
    }

    void Clear()
    {
        own = null;
        grid.ClearItem();
        objNone.SetActive(false);
        MyRankData();
    }

    void SendRefreshRankingList()
    {
        var (hub, board, side) = (NetworkManager.ins, Board!, sideType);
        if (TypeOf(board) == BoardType.Challenge)
            hub.SendChallengeRanking(
                ChallengeRankingType.Best,
                side,
                board.Id,
                reply => Take(board, side, reply.RankingList, reply.MyRankingData)
            );
        else
            hub.SendRanking(TypeOf(board), side, board.Id, it => Take(board, side, it.RankingList, it.MyRankingData));
    }

    /// <summary>A late answer is kept, and opens nothing.</summary>
    void Take(RANKING_BOARD_DATA board, SideType side, List<P_RankingData> list, P_RankingData? own)
    {
        double minutes = Math.Max(1, PLAY_DATA.ins.dataSystem.GetValue("RankingCoolTime", 5));
        var known = new Known(list, own, NetworkManager.ins.GetCurrentTime().AddMinutes(minutes));
        cache[(board.Id, side)] = known;
        if (IsOpen && Board == board && sideType == side)
            SetData(known);
    }

    void SetData(Known known)
    {
        var type = TypeOf(Board!);
        own = known.Own is { } mine ? new UIRankingItemData(mine, type, Board!.Icon) : null;
        grid.ChangeItem(known.List.Select(it => new UIRankingItemData(it, type, Board!.Icon)));
        grid.PlayIntro();
        objNone.SetActive(known.List.Count == 0);
        if (own is not null)
        {
            myRanking.UpdateData(own);
            myRanking.objMyRanking.SetActive(true);
        }
        MyRankData();
        CancelCall(Renew);
        After((float)(known.Until - NetworkManager.ins.GetCurrentTime()).TotalSeconds, Renew);
    }

    void Renew() => SendRefreshRankingList();

    /// <summary>The own row stands at the foot unless the list shows it anyway.</summary>
    void MyRankData() => tranMyRanking.SetActive(own is not null && !IsSeen());

    bool IsSeen()
    {
        foreach (var cell in grid.CellListData)
            if (cell.Index >= 0 && cell.m_CellData is UIRankingItemData { IsOwn: true })
                return Canvas.AreaOf(cell.Rect).Y > Canvas.AreaOf(tranMyRanking.Rect).Top - OwnRow;
        return false;
    }

    // How much of the foot's height the own row takes with the dark before it.
    const float OwnRow = 180;

    void ClickMore(UIRankingItemData row)
    {
        var (data, board, side) = (row.pData, Board!, sideType);
        NetworkManager.ins.SendRankingUserInfoVisit(
            data.UserID,
            board.RankingType,
            data.Ranking,
            side,
            board.Icon,
            data.Thumbnail,
            false,
            reply =>
            {
                if (!IsOpen || reply.UserData is not { } host)
                    return;
                if (TypeOf(board) == BoardType.Challenge)
                    leaguePilot.Show(reply);
                else
                    pilot.Show(host, txtSubTitle.Value, row);
            }
        );
    }
}
