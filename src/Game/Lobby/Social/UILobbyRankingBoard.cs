using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The board of a ranking, for all players or for one side. The player's own row is always visible.</summary>
public sealed class UILobbyRankingBoard : UILobbyPopupBase
{
    public Text txtSubTitle;
    public Text txtExplain;

    /// <summary>The tabs with all players and both sides.</summary>
    public Tabs btnAllTabs;

    /// <summary>The tabs with only the sides.</summary>
    public Tabs btnNotAllTabs;
    public UIReuseGrid grid;
    public Node objNone;

    /// <summary>The player's own row, shown while it isn't visible in the list.</summary>
    public Node tranMyRanking;
    public UILobbyRankingItem myRanking;

    // The places for that row, with their shades: at the top once the list has passed it, else at the foot.
    public Rect topPos;
    public Rect bottomPos;

    /// <summary>The details about a player.</summary>
    public UIRankingUserMorePopup pilot;

    /// <summary>The details for the league's ranking, which show the squads, too.</summary>
    public UIChallengeUserMorePopup leaguePilot;

    /// <summary>The ranking that was opened last; null before the first one.</summary>
    public RANKING_BOARD_DATA? Board => open?.Board;

    /// <summary>The side of that ranking; All for one of all players, and before the first one.</summary>
    public SideType sideType => open?.Side ?? SideType.All;

    /// <summary>The sides for which a ranking exists, in the order of its tabs.</summary>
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
        txtSubTitle.Value = Utility.GetString(board.StringId, PLAY_DATA.ins.strRankBoard, isName: true);
        txtExplain.Value = Utility.GetString(board.StringId, PLAY_DATA.ins.strRankBoard);
        var sides = SidesOf(board);
        // A ranking that exists only once has no tabs.
        bool hasAll = sides.Contains(SideType.All);
        btnAllTabs.SetActive(sides.Length > 1 && hasAll);
        btnNotAllTabs.SetActive(sides.Length > 1 && !hasAll);
        btnAllTabs.Open = btnNotAllTabs.Open = Array.IndexOf(sides, side);
        Open(new(board, side));
    }

    public override void Hide()
    {
        CancelCalls();
        base.Hide();
    }

    /// <summary>A ranking of all players or of one side.</summary>
    readonly record struct Ranking(RANKING_BOARD_DATA Board, SideType Side)
    {
        public BoardType Type => TypeOf(Board);
    }

    /// <summary>The ranking that was opened last; null before the first one.</summary>
    Ranking? open;
    readonly Dictionary<Ranking, CachedRanking> cache = [];

    /// <summary>The player's own row; null if the server sends none.</summary>
    UIRankingItemData? own;

    /// <summary>The index of the player's own row in the list; -1 if it isn't there.</summary>
    int ownIndex = -1;

    /// <summary>An answer of the server, and the time until which it is used.</summary>
    readonly record struct CachedRanking(List<P_RankingData> List, P_RankingData? Own, DateTime Until);

    void ClickTab(int tab)
    {
        if (Board is { } board)
            Open(new(board, SidesOf(board)[tab]));
    }

    /// <summary>Shows a ranking as the server sent it a moment ago, or requests it.</summary>
    void Open(Ranking ranking)
    {
        open = ranking;
        // The league moves with every flight, so its ranking is always asked for.
        if (
            ranking.Type != BoardType.Challenge
            && cache.TryGetValue(ranking, out var known)
            && NetworkManager.ins.GetCurrentTime() < known.Until
        )
        {
            SetData(ranking, known);
            return;
        }
        Clear();
        SendRefreshRankingList();
    }

    void Clear()
    {
        own = null;
        ownIndex = -1;
        grid.ClearItem();
        objNone.SetActive(false);
        MyRankData();
    }

    void SendRefreshRankingList()
    {
        if (open is not { } asked)
            return;
        var hub = NetworkManager.ins;
        if (asked.Type == BoardType.Challenge)
            hub.SendChallengeRanking(
                ChallengeRankingType.Best,
                asked.Side,
                asked.Board.Id,
                reply => Take(asked, reply.RankingList, reply.MyRankingData),
                Lose
            );
        else
            hub.SendRanking(
                asked.Type,
                asked.Side,
                asked.Board.Id,
                it => Take(asked, it.RankingList, it.MyRankingData)
            )?.OnLost = Lose;

        // The player may have opened another ranking meanwhile, or this one again while its rows were being renewed.
        void Lose()
        {
            if (open == asked && grid.MaxCellData == 0 && !objNone.IsActive)
                LeaveEmpty();
        }
    }

    /// <summary>Stores an answer, and shows it if its ranking is still open.</summary>
    void Take(Ranking asked, List<P_RankingData> list, P_RankingData? mine)
    {
        double minutes = Math.Max(1, PLAY_DATA.ins.dataSystem.GetValue("RankingCoolTime", 5));
        var known = new CachedRanking(list, mine, NetworkManager.ins.GetCurrentTime().AddMinutes(minutes));
        cache[asked] = known;
        // While rows are shown, this is only their renewal, and the player may be reading them.
        if (IsOpen && open == asked)
            SetData(asked, known, isRenewal: grid.MaxCellData > 0);
    }

    void SetData(Ranking ranking, CachedRanking known, bool isRenewal = false)
    {
        own = known.Own is { } mine ? RowOf(mine) : null;
        ownIndex = known.List.FindIndex(static it => it.UserID == NetworkManager.ins.userData._id);
        grid.ChangeItem(known.List.Select(RowOf), keepsPlace: isRenewal);
        if (!isRenewal)
            grid.PlayIntro();
        objNone.SetActive(known.List.Count == 0);
        if (own is not null)
        {
            myRanking.UpdateData(own);
            myRanking.objMyRanking.SetActive(true);
        }
        MyRankData();
        RestartCall((float)(known.Until - NetworkManager.ins.GetCurrentTime()).TotalSeconds, SendRefreshRankingList);

        UIRankingItemData RowOf(P_RankingData it) => new(it, ranking.Type, ranking.Board.Icon);
    }

    /// <summary>Shows the player's own row at the top or at the foot, unless it is visible in the list.</summary>
    void MyRankData()
    {
        var edge = own is null ? null : EdgeForOwn();
        tranMyRanking.SetActive(edge != null);
        topPos.SetActive(edge == topPos);
        bottomPos.SetActive(edge == bottomPos);
        if (edge != null)
            myRanking.Rect.Anchored = edge.Anchored;
    }

    /// <summary>
    /// The place for the player's own row: topPos if the row lies above the visible part of the list, bottomPos if it lies below or
    /// isn't in the list; null if it is visible.
    /// </summary>
    Rect? EdgeForOwn()
    {
        if (ownIndex < 0)
            return bottomPos;
        if (grid.CellListData.FirstOrDefault(it => it.Index == ownIndex).OrNull() is not { } cell)
            return grid.CellListData.Any(it => it.Index > ownIndex) ? topPos : bottomPos;
        float middle = Canvas.AreaOf(cell.Rect).Middle.Y;
        return middle > Canvas.AreaOf(scroll!.Rect).Top ? topPos
            : middle < Canvas.AreaOf(bottomPos).Top ? bottomPos
            : null;
    }

    void ClickMore(UIRankingItemData row)
    {
        if (open is not { } ranking)
            return;
        var data = row.pData;
        NetworkManager.ins.SendRankingUserInfoVisit(
            data.UserID,
            ranking.Board.RankingType,
            data.Ranking,
            ranking.Side,
            ranking.Board.Icon,
            data.Thumbnail,
            isLeague: false,
            reply =>
            {
                if (!IsOpen || reply.UserData is not { } host)
                    return;
                if (ranking.Type == BoardType.Challenge)
                    leaguePilot.Show(reply);
                else
                    pilot.Show(host, txtSubTitle.Value, row);
            }
        );
    }
}
