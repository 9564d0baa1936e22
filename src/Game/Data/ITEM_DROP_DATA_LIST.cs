namespace Vimra.Game;

/// <summary>Something that a destroyed enemy may leave behind, or the head of a group of such things.</summary>
public sealed class ITEM_DROP_DATA
{
    /// <summary>The kinds of things that the collector can gain.</summary>
    public enum RewardType
    {
        None,
        Money,
        Score,
        ChallengeTime,
        BuffID,
        Item,
        Max,
    }

    public int Id;
    public int GroupId;

    /// <summary>0 for the group's head, which carries its chance; 2 for money, 3 for goods.</summary>
    public int Type;

    /// <summary>Whether the server gives this to the account after the battle. All else acts at once.</summary>
    public bool IsReported => Type is 2 or 3;

    /// <summary>The group's chance in a million, or a member's weight within its group.</summary>
    public int Client_Rate;

    /// <summary>The chance or weight while the enemies are at their weakest.</summary>
    public int Adv_Client_Rate;

    /// <summary>The kind of thing that the collector gains.</summary>
    [Column("RewardType")]
    public RewardType Reward;

    /// <summary>The id of the item or buff; 0 for others.</summary>
    public int RecordId;

    /// <summary>The least amount. Each time, chance decides.</summary>
    public int MinStack;

    /// <summary>The greatest amount.</summary>
    public int MaxStack;

    /// <summary>The enemy that appears as the thing to collect.</summary>
    public int ShardEnemyId;

    /// <summary>Whether the thing flies to the player by itself.</summary>
    [NotZero]
    public bool IS_Follows;

    /// <summary>The id of the thing that falls instead in a league battle; -1 for nothing, 0 for the same.</summary>
    public int Change_ItemDropId_Challenge;

    /// <summary>The sign around the thing that tells what it is: a row of Res_Effect, 0 for none.</summary>
    public int Effect;
}

/// <summary>A group of things, of which one falls.</summary>
public sealed class ITEM_DROP_GROUP
{
    /// <summary>The id of its head row.</summary>
    public int Id;
    public int GroupId;

    /// <summary>The chance in a million that something of the group falls.</summary>
    public int Client_Rate;

    /// <summary>The chance in a million while the enemies are at their weakest.</summary>
    public int Adv_Client_Rate;

    /// <summary>The members' row ids.</summary>
    public int[] list = [];
}

/// <summary>The things that destroyed enemies leave behind.</summary>
public sealed partial class ITEM_DROP_DATA_LIST : DataClassParent
{
    public Dictionary<int, ITEM_DROP_DATA> dic = [];
    public Dictionary<int, ITEM_DROP_GROUP> dicGroup = [];

    protected override void Load()
    {
        var rows = TableReader.Read("ItemDropData", (ITEM_DROP_DATA row) => row.Id);
        dic = new(rows);
        dicGroup = rows
            .Values.InGroups(row => row.GroupId)
            .ToDictionary(group => group.Key, group => Group(group.Value));
    }

    static ITEM_DROP_GROUP Group(List<ITEM_DROP_DATA> rows)
    {
        var head = rows.LastOrDefault(row => row.Type == 0);
        return new()
        {
            Id = head?.Id ?? 0,
            GroupId = rows[0].GroupId,
            Client_Rate = head?.Client_Rate ?? 0,
            Adv_Client_Rate = head?.Adv_Client_Rate ?? 0,
            list = [.. rows.Where(row => row.Type != 0).Select(row => row.Id)],
        };
    }
}

public partial class PLAY_DATA
{
    [Table(77, InFirstRun = true)]
    public ITEM_DROP_DATA_LIST dataItemDrop = new();
}
