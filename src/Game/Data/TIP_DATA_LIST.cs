using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A tip for the time of loading.</summary>
public sealed class TIP_DATA
{
    public int Id;

    /// <summary>The account level from which on the tip is shown.</summary>
    public int AccountLv;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strTip"/>.</summary>
    public int StringId;
}

/// <summary>The tips, numbered from 1, for higher and higher levels.</summary>
public sealed class TIP_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, TIP_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("TipData", (TIP_DATA row) => row.Id);

    /// <summary>Picks a random tip that an account of this level may see; null if there are no tips.</summary>
    public TIP_DATA? Draw(int accountLevel) =>
        dic.Count > 0 ? dic.GetValueOrDefault(Dice.Cosmetic.Next(GetTipID(accountLevel)) + 1) : null;

    /// <summary>The id of the last tip that an account of this level may see: at least 1, but 0 if there are no tips.</summary>
    public int GetTipID(int accountLevel)
    {
        foreach (var tip in dic.Values)
            if (tip.AccountLv > accountLevel)
                return Math.Max(tip.Id - 1, 1);
        return dic.Count;
    }
}

public partial class PLAY_DATA
{
    [Table(66)]
    public TIP_DATA_LIST dataTip = new();
}
