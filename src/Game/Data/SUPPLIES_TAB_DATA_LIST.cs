namespace Vimra.Game;

/// <summary>A tab of the supplies, which sells for one currency.</summary>
public sealed class SUPPLIES_TAB_DATA
{
    public int TabId;

    /// <summary>Whether the tab is offered.</summary>
    public bool IsSell;

    /// <summary>The currency of the tab.</summary>
    public RewardType SellType;

    /// <summary>The seconds until the tab has new goods.</summary>
    public float LifeTime;

    /// <summary>The charge that brings new goods at once, a row of <see cref="PLAY_DATA.dataCharge"/>.</summary>
    public int ChargeId;
    public string Image = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strSupplies"/>.</summary>
    public int StringId;
}

/// <summary>The tabs of the supplies.</summary>
public sealed class SUPPLIES_TAB_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SUPPLIES_TAB_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("SuppliesTabData", (SUPPLIES_TAB_DATA row) => row.TabId);

    /// <summary>
    /// The index of the tab that sells for a currency; 0 if there is none. The ids of the tabs count from 1 without a gap.
    /// </summary>
    public int GetTypeIndex(RewardType type)
    {
        foreach (var tab in dic.Values)
            if (tab.SellType == type)
                return tab.TabId - 1;
        return 0;
    }
}

public partial class PLAY_DATA
{
    [Table(40)]
    public SUPPLIES_TAB_DATA_LIST dataSuppliseTab = new();
}
