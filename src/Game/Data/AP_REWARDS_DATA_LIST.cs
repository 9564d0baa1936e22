namespace Vimra.Game;

/// <summary>The reward for an amount of power.</summary>
public sealed class AP_REWARDS_DATA
{
    public int Id;
    public SideType SideType;

    /// <summary>The power of all ships of the side that earns the reward.</summary>
    public int AP;

    [Column("RewardType")]
    public AP_REWARDS_DATA_LIST.APREWARD_TYPE APRewardType;

    /// <summary>The id of the item, card or ship.</summary>
    public int RecordId;
    public int Stack;

    /// <summary>Not read by the game.</summary>
    public int IconSize;
}

/// <summary>The rewards for power on both sides.</summary>
public sealed class AP_REWARDS_DATA_LIST : DataClassParent
{
    public enum APREWARD_TYPE
    {
        Item,
        BoostCard,
        Ship,
    }

    /// <summary>The steps of each side. The first is the start, at no power and without a reward.</summary>
    public Dictionary<SideType, List<AP_REWARDS_DATA>> dic = [];

    protected override void Load()
    {
        var rows = TableReader.Read("APRewardData", (AP_REWARDS_DATA row) => row.Id).Values;
        foreach (var side in new[] { SideType.LightSide, SideType.DarkSide })
            dic[side] = [new(), .. rows.Where(row => row.SideType == side)];
    }
}

public partial class PLAY_DATA
{
    [Table(41)]
    public AP_REWARDS_DATA_LIST dataAPRewards = new();
}
