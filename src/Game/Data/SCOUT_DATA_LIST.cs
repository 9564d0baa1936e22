namespace Vimra.Game;

/// <summary>A flight that ships make on their own while the player does something else.</summary>
public sealed class SCOUT_DATA
{
    public int Id;
    public SideType Side_Type;
    public int Grade;

    /// <summary>1 normal, 2 special.</summary>
    public int Scout_Type;

    /// <summary>The minutes for which a special mission is offered.</summary>
    public int RemoveTime;

    /// <summary>The minutes that the ships are away.</summary>
    public int ScoutTime;
    public int NeedPlayToken;

    /// <summary>The account levels between which the mission is offered.</summary>
    public int MinAccountLv;
    public int MaxAccountLv;

    /// <summary>The conditions that the ships have to meet.</summary>
    public SCOUT_DATA_LIST.SHIP_CONDITION[] ShipCondition = new SCOUT_DATA_LIST.SHIP_CONDITION[3];
    public int[] Value = new int[3];
    public int[] Count = new int[3];
    public int Reward_Credit;
    public int Reward_Account_Exp;
    public string RewardGroupId = "";

    /// <summary>The rewards for the friend whose ship came along.</summary>
    public string Friend_RewardGroupId = "";
    public string SlotImage = "";
    public string BGImage = "";
    public int stringID;

    /// <summary>Whether battles find the mission, which is then offered for a while.</summary>
    public bool IsSpecial => Scout_Type == 2;

    /// <summary>Whether only one of the <see cref="Rewards"/> comes, because they are of one group.</summary>
    public bool BringsOneOf => !RewardGroupId.Contains('_') && Rewards.Skip(1).Any();

    /// <summary>The rewards of its groups, each of which brings one. Screens have room for two.</summary>
    public IEnumerable<P_RewardData> Rewards =>
        RewardGroupId
            .Split('_')
            .SelectMany(static it => PLAY_DATA.ins.dataReward.dicGroup.GetValueOrDefault(Utility.ToId(it), []))
            .Select(static it => it.Reward);
}

/// <summary>The scouting missions.</summary>
public sealed class SCOUT_DATA_LIST : DataClassParent
{
    public enum SHIP_CONDITION
    {
        None,

        /// <summary>A ship of this group.</summary>
        Ship,

        /// <summary>Ships of this era.</summary>
        Area,
        ShipGrade,
        ShipLevel,
        ShipCount,
        Max,
    }

    public OrderedDictionary<int, SCOUT_DATA> dic = [];
    public OrderedDictionary<int, SCOUT_DATA> dicSpecial = [];

    /// <summary>The missions of both sides, even when there are none.</summary>
    public OrderedDictionary<SideType, OrderedDictionary<int, SCOUT_DATA>> dicSideGroup = [];

    /// <summary>The number of errands of a side that an account has under way, or whose rewards it hasn't taken.</summary>
    public int CountAway(SideType side, P_UserData account) =>
        account.ScoutGroupData.ScoutList.Keys.Count(it => dic.GetValueOrDefault(Utility.ToId(it))?.Side_Type == side);

    protected override void Load()
    {
        dic = TableReader.Read("ScoutData", (SCOUT_DATA row) => row.Id);
        dicSpecial = new(dic.Where(it => it.Value.IsSpecial));
        dicSideGroup = new()
        {
            [SideType.LightSide] = new(dic.Where(it => it.Value.Side_Type == SideType.LightSide)),
            [SideType.DarkSide] = new(dic.Where(it => it.Value.Side_Type == SideType.DarkSide)),
        };
    }
}

public partial class PLAY_DATA
{
    [Table(37)]
    public SCOUT_DATA_LIST dataScout = new();
}
