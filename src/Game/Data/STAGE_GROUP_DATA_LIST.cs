namespace Vimra.Game;

/// <summary>A chapter: the stages of one campaign, side and difficulty.</summary>
public sealed class STAGE_GROUP_DATA
{
    public int StageGroupID;
    public string Desc = "";
    public int CampaignID;
    public SideType SideType;

    /// <summary>A value of <see cref="Difficulty"/>.</summary>
    public int LevelType;

    /// <summary>One of <see cref="Eras"/>.</summary>
    public int EraType;

    /// <summary>The account level that the group takes, besides the condition.</summary>
    public int UnlockAccountLv;
    public STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE UnlockCode;

    /// <summary>The stage or licence that the condition asks for; ships joined by '_'.</summary>
    public string UnlockValue = "";

    /// <summary>Not read by the game.</summary>
    public int UnlockCount;

    /// <summary>The rewards for rising numbers of stars.</summary>
    [Numbered]
    public STAGE_GROUP_DATA_LIST.GroupReward[] m_Rewards = [];

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strStageGroup"/>.</summary>
    public int StringId;

    /// <summary>The name of the difficulty.</summary>
    public string LevelName => Utility.GetLodName(LevelType);
}

/// <summary>The chapters of the campaigns.</summary>
public sealed partial class STAGE_GROUP_DATA_LIST : DataClassParent
{
    public sealed class GroupReward
    {
        /// <summary>Stars of the group that are needed.</summary>
        public int StageGroupReward;
        public RewardType RewardType;
        public int RecordId;
        public int Stack;
    }

    /// <summary>The groups of each campaign.</summary>
    public OrderedDictionary<int, List<STAGE_GROUP_DATA>> m_Dic = [];

    /// <summary>All groups by their own id.</summary>
    public OrderedDictionary<int, STAGE_GROUP_DATA> m_GroupDic = [];

    protected override void Load()
    {
        m_GroupDic = TableReader.Read("StageGroupData", (STAGE_GROUP_DATA group) => group.StageGroupID);
        m_Dic = m_GroupDic.Values.InGroups(group => group.CampaignID);
    }
}

public partial class PLAY_DATA
{
    [Table(95)]
    public STAGE_GROUP_DATA_LIST dataStageGroup = new();
}
