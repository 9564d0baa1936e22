namespace Vimra.Game;

/// <summary>Where a companion comes from.</summary>
public enum EPartyType
{
    None,

    /// <summary>A stranger whom the server has recommended.</summary>
    Recomm,
    Friend,

    /// <summary>A member of the player's guild, with the ship that they lend.</summary>
    Guild,
}

/// <summary>The score boards of a player. Each side has its own.</summary>
public enum BoardType
{
    /// <summary>The grades of all ships together.</summary>
    ArcWingGrade,

    /// <summary>The grades of all boost cards together.</summary>
    BoostCardGrade,

    /// <summary>The stars of the campaign.</summary>
    CampaignMission,

    /// <summary>The additional hull that all ships together bring to each of them.</summary>
    HP,

    /// <summary>The additional shield that all ships together bring to each of them.</summary>
    Shield,

    /// <summary>The additional attack power that all ships together bring to each of them.</summary>
    Power,

    /// <summary>The power of the best squad.</summary>
    AP,

    /// <summary>The highest <see cref="AP"/> so far.</summary>
    MaxAP,

    /// <summary>The best score in the league.</summary>
    Challenge,

    /// <summary>The experience of all achievements.</summary>
    AchievementLV,
    Max,
}

/// <summary>A ship as a table row with a level.</summary>
public class P_ShipBase
{
    /// <summary>The ship record id.</summary>
    public string RecordID = "";
    public int Level = 1;

    /// <summary>The record id of the ship's decal; empty for none.</summary>
    public string Decal = "";
}

/// <summary>An owned ship, keyed in the account by RecordID.</summary>
public sealed class P_ShipData : P_ShipBase
{
    /// <summary>The ship group id, which all grades of one ship share.</summary>
    public int GroupID;

    /// <summary>The experience within the level.</summary>
    public int Exp;

    /// <summary>The level of each part slot.</summary>
    public int[] Parts = new int[CDefine.MaxShipParts];

    /// <summary>The levels of the skills, by ship-skill record id.</summary>
    public OrderedDictionary<string, int> SkillList = [];

    /// <summary>The record ids of the ship missions already rewarded.</summary>
    public HashSet<string> RewardedMissionList = [];

    /// <summary>The instance id of the card in each slot; empty for none.</summary>
    public string[] BoostCard = new string[CDefine.MaxBoostCard];

    /// <summary>The hit points.</summary>
    public float HP;
    public float Shield;

    /// <summary>The attack power.</summary>
    public float Power;

    /// <summary>The combat power.</summary>
    public float AP;

    /// <summary>The record id of the errand that the ship is on; null for none.</summary>
    public string? ScoutRecordID;

    /// <summary>The end of the ship's errand.</summary>
    public DateTime ScoutEndDate;

    /// <summary>The ship's count toward its ship missions.</summary>
    public int ClearCount;

    /// <summary>The level of the place for each wingman, when the ship leads.</summary>
    public int[] Wings = new int[CDefine.MaxStageShip - 1];

    /// <summary>The level of a wingman's place, at least 1. Places count from 0.</summary>
    public int WingLevel(int place) => Math.Max(1, Wings.ElementAtOrDefault(place));

    /// <summary>A copy of the ship, to try out changes. Lists stay shared.</summary>
    public P_ShipData Copy() => (P_ShipData)MemberwiseClone();
}

/// <summary>An owned stack.</summary>
public class P_ItemBase
{
    /// <summary>The <see cref="ItemID"/> of a paint, which is owned or not, and takes no room in the inventory.</summary>
    public const string NoStack = "-1";

    /// <summary>The instance id made by the server; in a <see cref="P_GdWantedItem"/> the member's user id.</summary>
    public string ItemID = "";

    /// <summary>The record id of the item or boost card.</summary>
    public string RecordID = "";

    /// <summary>Whether the player hasn't looked at the item yet.</summary>
    public bool newItem;
}

public class P_ItemData : P_ItemBase
{
    /// <summary>The number of items.</summary>
    public int Stack;
}

/// <summary>A reward as tables and mails describe it.</summary>
public class P_RewardData
{
    public RewardType Type;
    public string RecordID = "";
    public int Stack;

    /// <summary>A reward as tables name it.</summary>
    public static P_RewardData Of(RewardType type, int record, int stack) =>
        new()
        {
            Type = type,
            RecordID = $"{record}",
            Stack = stack,
        };
}

/// <summary>A reward as the server has applied it.</summary>
public sealed class P_RewardedData : P_RewardData
{
    /// <summary>The account's new amount of the reward: a number, or its record as JSON text.</summary>
    public string Object = "";

    /// <summary>The reward before a bonus, or the one for which this one stands in; null otherwise.</summary>
    public P_RewardData? Orig;

    /// <summary>Not read by the client.</summary>
    public int AddFree;

    /// <summary>Not read by the client.</summary>
    public int AddPurchase;
}

/// <summary>The new state that comes with fuel.</summary>
public sealed class PlayTokenReward
{
    public int PlayToken;
    public DateTime NextPlayTokenTime;
}

/// <summary>The new state that comes with tickets for event stages.</summary>
public sealed class EventTicketReward
{
    public int EventTicket;
    public DateTime NextEventTicketTime;
}

/// <summary>The card of another player.</summary>
public partial class P_UserSimpleData
{
    public string _id = "";
    public string Name = "";
    public int Level = 1;

    /// <summary>The portrait record id.</summary>
    public string Thumbnail = "";

    /// <summary>The guild's name; empty without one.</summary>
    public string GuildName = "";
    public DateTime LoginDate;
    public P_ShipData? FlagShip;
    public P_BoardData? BoardData;

    /// <summary>Whether the profile is hidden from visitors.</summary>
    public bool ProtectUser;

    /// <summary>Whether the hangar is hidden from visitors.</summary>
    public bool ProtectHanger;
}

/// <summary>A player's score boards.</summary>
public sealed partial class P_BoardData
{
    /// <summary>Whether the server has renewed the boards.</summary>
    public bool Renewal;

    /// <summary>The board values of the light side, by <see cref="BoardType"/>.</summary>
    public long[] Light = new long[(int)BoardType.Max];

    /// <summary>The board values of the dark side, by <see cref="BoardType"/>.</summary>
    public long[] Dark = new long[(int)BoardType.Max];
}

/// <summary>The battle companion chosen for a stage or a scout.</summary>
public sealed class P_PartyUserData
{
    /// <summary>Where the companion came from.</summary>
    public EPartyType PartyType;
    public P_UserSimpleData? UserData;
}

/// <summary>One line of a ranking board.</summary>
public sealed class P_RankingData
{
    /// <summary>The place, from 1.</summary>
    public int Ranking;
    public string UserID = "";
    public string Name = "";
    public string CountryCode = "";

    /// <summary>The portrait record id.</summary>
    public string Thumbnail = "";
    public string GuildName = "";
    public int Score;
}

/// <summary>A counted task.</summary>
public class P_MissionData
{
    /// <summary>The record id of the mission or quest.</summary>
    public string RecordID = "";

    /// <summary>The progress count.</summary>
    public int Count;
    public bool Rewarded;
}

/// <summary>The time window shared by the event records.</summary>
public class P_EventBase
{
    public DateTime BeginDate;
    public DateTime EndDate;
}

public sealed class P_BoostCardData : P_ItemBase
{
    /// <summary>The ship that the card is equipped on.</summary>
    public string ShipRecordID = "";
}
