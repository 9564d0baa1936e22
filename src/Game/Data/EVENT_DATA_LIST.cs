namespace Vimra.Game;

/// <summary>An event of the lobby.</summary>
public sealed class EVENT_DATA
{
    public int Id;

    [Column("Type")]
    public EVENT_DATA_LIST.EVENT_TYPE type;

    /// <summary>
    /// A value whose meaning depends on the type. For event stages it is the id of their group, for a sale that of the goods. For
    /// missions it is the week in which they begin, from 0; the ids of the missions begin with it.
    /// </summary>
    public int TypeValue;

    /// <summary>The conditions for the event's popup in the lobby. It opens once for each that is met.</summary>
    [Column("PopupCondition")]
    public UNLOCK_CONTENS_CODE[] PopupConditions = new UNLOCK_CONTENS_CODE[2];

    /// <summary>The value of each condition.</summary>
    [Column("PopupValue")]
    public int[] PopupValues = new int[2];

    /// <summary>The present, a row of <see cref="PLAY_DATA.dataEventReward"/>; 0 for none.</summary>
    public int RewardID;

    /// <summary>The picture of the event's popup.</summary>
    public string ImageMain = "";

    [Column("Image_KR")]
    public string ImageNameKR = "";

    [Column("Image_US")]
    public string ImageNameUS = "";

    [Column("Image_JP")]
    public string ImageNameJP = "";

    [Column("BannerImage_KR")]
    public string BannerImageKR = "";

    [Column("BannerImage_US")]
    public string BannerImageUS = "";

    [Column("BannerImage_JP")]
    public string BannerImageJP = "";

    /// <summary>Whether the event always runs, without being started by the server.</summary>
    public bool Is_Always;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strEvent"/>.</summary>
    public int StringId;

    public string GetImageName() => PictureNames.Choose(ImageNameKR, ImageNameUS, ImageNameJP);

    public string GetBannerImage() => PictureNames.Choose(BannerImageKR, BannerImageUS, BannerImageJP);

    /// <summary>The name of the event in the player's language; empty if there is none.</summary>
    public string Name => Utility.GetString(StringId, PLAY_DATA.ins.strEvent, isName: true);
}

/// <summary>The events that the server can run.</summary>
public sealed class EVENT_DATA_LIST : DataClassParent
{
    /// <summary>The kinds of events.</summary>
    public enum EVENT_TYPE
    {
        None,

        /// <summary>Missions for a while.</summary>
        MissionType,

        /// <summary>A present for all who meet its conditions.</summary>
        ReservationType,

        /// <summary>A sale: <see cref="EVENT_DATA.TypeValue"/> names the goods.</summary>
        PickUPType,

        /// <summary>Stages for a while.</summary>
        EventStageGroupType,

        /// <summary>Rewards for time in the game.</summary>
        TimeRewardType,

        /// <summary>A present for the first purchase.</summary>
        FirstCashType,

        /// <summary>Rewards for what players spend.</summary>
        ConsumeType,
        Max,
    }

    public OrderedDictionary<int, EVENT_DATA> dic = [];
    public OrderedDictionary<int, EVENT_DATA> dicAlways = [];

    /// <summary>The event of each group of event stages.</summary>
    public OrderedDictionary<int, EVENT_DATA> dicEventStageGroup = [];

    protected override void Load()
    {
        dic = TableReader.Read("EventData", (EVENT_DATA row) => row.Id);
        if (!PLAY_DATA.HasLobbyPopups)
            foreach (var row in dic.Values)
                if (row is { type: EVENT_TYPE.ReservationType, TypeValue: 0 })
                    (row.PopupConditions[0], row.PopupValues[0]) = PLAY_DATA.NeverMet;
        dicAlways = new(dic.Where(it => it.Value.Is_Always));
        dicEventStageGroup = [];
        foreach (var row in dic.Values)
            if (row.type == EVENT_TYPE.EventStageGroupType)
                dicEventStageGroup.TryAdd(row.TypeValue, row);
    }

    /// <summary>The first event of the type that always runs.</summary>
    public EVENT_DATA? GetAlwaysEventData(EVENT_TYPE type)
    {
        foreach (var row in dicAlways.Values)
            if (row.type == type)
                return row;
        return null;
    }

    /// <summary>The event of a group of event stages.</summary>
    public EVENT_DATA? GetEventStageGroupData(int value) => dicEventStageGroup.GetValueOrDefault(value);
}

public partial class PLAY_DATA
{
    [Table(12)]
    public EVENT_DATA_LIST dataEvent = new();
}
