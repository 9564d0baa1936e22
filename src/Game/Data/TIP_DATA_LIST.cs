namespace Vimra.Game;

/// <summary>A tip for the time of loading.</summary>
public sealed class TIP_DATA
{
    public int Id;

    /// <summary>From this account level on.</summary>
    public int AccountLv;
    public int StringId;
}

/// <summary>The tips, numbered from 1, for higher and higher levels.</summary>
public sealed class TIP_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, TIP_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("TipData", (TIP_DATA row) => row.Id);

    /// <summary>The last tip that an account of this level may see; -1 when there are none.</summary>
    public int GetTipID(int accountLevel)
    {
        foreach (var tip in dic.Values)
            if (tip.AccountLv > accountLevel)
                return tip.Id - 1;
        return dic.Count == 0 ? -1 : dic.Count;
    }
}

public partial class PLAY_DATA
{
    [Table(66)]
    public TIP_DATA_LIST dataTip = new();
}
