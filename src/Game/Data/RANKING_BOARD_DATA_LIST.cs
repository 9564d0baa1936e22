namespace Vimra.Game;

/// <summary>A board of the rankings.</summary>
public sealed class RANKING_BOARD_DATA
{
    /// <summary>From 1 without gaps.</summary>
    public int Id;

    /// <summary>The value by which players are ranked, a name of <c>BoardType</c>.</summary>
    public string RankingType = "";
    public string Image = "";
    public string Icon = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strRankBoard"/>.</summary>
    public int StringId;
}

/// <summary>The boards of the rankings.</summary>
public sealed class RANKING_BOARD_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, RANKING_BOARD_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("RankingBoardData", (RANKING_BOARD_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(53)]
    public RANKING_BOARD_DATA_LIST dataRankBoard = new();
}
