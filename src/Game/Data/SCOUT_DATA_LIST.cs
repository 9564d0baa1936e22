namespace Vimra.Game;

/// <summary>A scouting mission, which ships fly on their own while the player does something else.</summary>
public sealed class SCOUT_DATA
{
    public int Id;
    public SideType Side_Type;

    /// <summary>From 1 for the easiest. Lists are sorted by it.</summary>
    public int Grade;

    /// <summary>1 normal, 2 special.</summary>
    public int Scout_Type;

    /// <summary>The minutes for which a special mission is offered.</summary>
    public int RemoveTime;

    /// <summary>The minutes that the ships are away.</summary>
    public int ScoutTime;

    /// <summary>The fuel that the mission takes.</summary>
    public int NeedPlayToken;

    /// <summary>The account level from which on the mission is offered.</summary>
    public int MinAccountLv;

    /// <summary>The account level up to which the mission is offered.</summary>
    public int MaxAccountLv;

    /// <summary>The conditions that the ships have to meet.</summary>
    public SCOUT_DATA_LIST.SHIP_CONDITION[] ShipCondition = new SCOUT_DATA_LIST.SHIP_CONDITION[3];

    /// <summary>The ship, era, grade or level that each condition asks for.</summary>
    public int[] Value = new int[3];

    /// <summary>The number of ships that must meet each condition.</summary>
    public int[] Count = new int[3];
    public int Reward_Credit;
    public int Reward_Account_Exp;

    /// <summary>The groups of rewards, joined by '_'. Each brings one.</summary>
    public string RewardGroupId = "";

    /// <summary>The groups of rewards for the friend whose ship came along, joined by '_'.</summary>
    public string Friend_RewardGroupId = "";
    public string SlotImage = "";

    /// <summary>The place behind the mission's page, a file in the folder of the lobby's places.</summary>
    public string BGImage = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strScout"/>.</summary>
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

    /// <summary>The number of missions of a side that an account has under way, or whose rewards it hasn't taken.</summary>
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
