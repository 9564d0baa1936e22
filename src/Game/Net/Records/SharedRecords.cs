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
    public string RecordID = ""; // ship record id
    public int Level = 1;
    public string Decal = ""; // decal record id applied to the ship, empty for none
}

/// <summary>An owned ship, keyed in the account by RecordID.</summary>
public sealed class P_ShipData : P_ShipBase
{
    public int GroupID; // ship group id: all grades of one ship share it
    public int Exp; // experience within the level
    public int[] Parts = new int[CDefine.MaxShipParts]; // level of each part slot
    public OrderedDictionary<string, int> SkillList = []; // skill level by ship-skill record id
    public HashSet<string> RewardedMissionList = []; // ship-mission record ids already rewarded
    public string[] BoostCard = new string[CDefine.MaxBoostCard]; // instance id of the card in each slot, empty for none
    public float HP; // hit points
    public float Shield;
    public float Power; // attack power
    public float AP; // combat power
    public string? ScoutRecordID; // record id of the errand that the ship is on, null when none
    public DateTime ScoutEndDate; // end of that errand
    public int ClearCount; // ship's count toward its ship missions
    public int[] Wings = new int[CDefine.MaxStageShip - 1]; // level of the place for each wingman, when it leads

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

    public string ItemID = ""; // instance id made by the server
    public string RecordID = ""; // item record id
    public bool newItem; // the player hasn't looked at it yet
}

public class P_ItemData : P_ItemBase
{
    public int Stack; // how many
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
    public string Object = ""; // what the account has of it now: a number, or its record as JSON text
    public P_RewardData? Orig; // the reward before a bonus, or that for which this one stands in; else null
    public int AddFree; // not read by the client
    public int AddPurchase; // not read by the client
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
    public string Thumbnail = ""; // portrait record id
    public string GuildName = ""; // guild name, empty without one
    public DateTime LoginDate;
    public P_ShipData? FlagShip;
    public P_BoardData? BoardData;
    public bool ProtectUser; // profile hidden from visitors
    public bool ProtectHanger; // hangar hidden from visitors
}

/// <summary>A player's score boards.</summary>
public sealed partial class P_BoardData
{
    public bool Renewal; // server has renewed the boards
    public long[] Light = new long[(int)BoardType.Max]; // light-side board values by BoardType
    public long[] Dark = new long[(int)BoardType.Max]; // dark-side board values by BoardType
}

/// <summary>The battle companion chosen for a stage or a scout.</summary>
public sealed class P_PartyUserData
{
    public EPartyType PartyType; // where the companion came from
    public P_UserSimpleData? UserData;
}

/// <summary>One line of a ranking board.</summary>
public sealed class P_RankingData
{
    public int Ranking; // place, from 1
    public string UserID = "";
    public string Name = "";
    public string CountryCode = "";
    public string Thumbnail = ""; // portrait record id
    public string GuildName = "";
    public int Score;
}

/// <summary>A counted task.</summary>
public class P_MissionData
{
    public string RecordID = ""; // mission record id
    public int Count; // progress count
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
    public string ShipRecordID = ""; // ship it is equipped on
}
