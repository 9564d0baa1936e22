namespace Vimra.Game;

/// <summary>One of the things that a select box offers.</summary>
public sealed class SELECT_BOX_DATA
{
    public int Id;

    /// <summary>The box, by the <see cref="ITEM_DATA.Value"/> of its item.</summary>
    public int GroupId;
    public string Desc = "";
    public RewardType RewardType;
    public int RecordId;
    public int Stack;
}

/// <summary>The things that select boxes offer.</summary>
public sealed class SELECT_BOX_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SELECT_BOX_DATA> dic = [];
    public OrderedDictionary<int, List<SELECT_BOX_DATA>> dicGroup = [];

    /// <summary>The things that a box offers, in the order in which players see them; none for an unknown box.</summary>
    /// <param name="box">The <see cref="SELECT_BOX_DATA.GroupId"/>.</param>
    public IEnumerable<SELECT_BOX_DATA> OffersOf(int box) =>
        dicGroup.GetValueOrDefault(box, []).OrderByDescending(static it => it.Id);

    protected override void Load()
    {
        dic = TableReader.Read("SelectBoxData", (SELECT_BOX_DATA row) => row.Id);
        dicGroup = dic.Values.InGroups(row => row.GroupId);
    }
}

public partial class PLAY_DATA
{
    [Table(131)]
    public SELECT_BOX_DATA_LIST dataSelectBox = new();
}
