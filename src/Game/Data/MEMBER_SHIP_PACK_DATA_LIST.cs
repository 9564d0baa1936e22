namespace Vimra.Game;

/// <summary>A membership, with a reward at once and rewards every day.</summary>
public sealed class MEMBER_SHIP_PACK_DATA
{
    public int Id;
    public RewardType RewardType;
    public int RecordId;
    public int Stack;

    /// <summary>The rewards of each day.</summary>
    [Numbered("Daily_", Key = nameof(MS_DAILY_REWARD_DATA.RewardType))]
    public MS_DAILY_REWARD_DATA[] DailyRewardDatas = [];

    /// <summary>Whether quests also pay their second reward.</summary>
    public bool Is_QuestReward;
    public string Image_KR = "";
    public string Image_US = "";
    public string Image_JP = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strMemberShipPack"/>.</summary>
    public int String;

    public string GetImage() => PictureNames.Choose(Image_KR, Image_US, Image_JP);
}

/// <summary>One of the rewards of each day.</summary>
public sealed class MS_DAILY_REWARD_DATA
{
    public RewardType RewardType;
    public int RecordId;
    public int Stack;
}

/// <summary>The memberships.</summary>
public sealed class MEMBER_SHIP_PACK_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, MEMBER_SHIP_PACK_DATA> dic = [];

    protected override void Load() =>
        dic = TableReader.Read("MemberShipPackData", (MEMBER_SHIP_PACK_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(64)]
    public MEMBER_SHIP_PACK_DATA_LIST dataMemberShipPack = new();
}
