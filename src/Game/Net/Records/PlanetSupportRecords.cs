namespace Vimra.Game;

/// <summary>The present season of the planets.</summary>
public sealed class P_PlanetSupportSystemData
{
    public int SeasonNO;
    public DateTime SeasonBeginDate;
    public DateTime SeasonEndDate;
}

/// <summary>A planet's side totals.</summary>
public class P_PlanetGlobalBase
{
    public string RecordID = ""; // planet record id
    public long LightSidePoint;
    public long DarkSidePoint;
}

public sealed class P_PlanetGlobalData : P_PlanetGlobalBase
{
    public List<P_RankingData> LightRankingList = []; // best players of the light side
    public List<P_RankingData> DarkRankingList = []; // best players of the dark side
}

/// <summary>The account's planet support state.</summary>
public sealed class P_PlanetSupportData
{
    public int SeasonNO; // season the state belongs to
    public OrderedDictionary<string, PlanetData> PlanetList = [];

    /// <summary>The player's state on one planet.</summary>
    public sealed class PlanetData
    {
        public string RecordID = ""; // planet record id
        public DateTime BeginDate; // when the player's support began
        public DateTime EndDate; // end of the season
        public SideType Side;
        public int Contribute; // points that the player has earned for the side
        public int TotalStack; // gifts taken in total
        public List<int> ShipGroupIDList = []; // ship group ids assigned to the planet
        public int[] PlayingShipList = []; // ship group ids by squad place, as last flown in a mission; 0 for an empty place
        public int Point; // points of the ships there, which make gifts larger or quicker
        public int MiningStack; // gifts waiting to be taken
        public List<PointChangeData> PointChangeList = []; // earlier values of Point
        public DateTime MiningBeginDate; // when the next gift was begun
        public DateTime MiningCurDate; // moment MiningStack was counted
        public DateTime MiningEndDate; // when the next gift is ready
        public int MissionLevel = 1;
        public int MissionExp; // mission experience within the level
        public int MissionClear; // missions done
        public List<string> MissionPool = []; // planet mission record ids that may be offered next
        public List<MissionData> MissionList = [];

        /// <summary>Adds the gifts that have come until now, as long as there is room for them.</summary>
        public void Mine(DateTime now, int maxStack)
        {
            var period = MiningEndDate - MiningBeginDate;
            if (period <= TimeSpan.Zero || now < MiningEndDate || MiningStack >= maxStack)
                return;
            // The one that was ready at MiningEndDate, and those since.
            double ready = 1 + Math.Floor((now - MiningEndDate) / period);
            int gifts = (int)Math.Min(maxStack - MiningStack, ready);
            MiningStack += gifts;
            MiningBeginDate += gifts * period;
            MiningEndDate += gifts * period;
        }
    }

    /// <summary>A mission on offer.</summary>
    public sealed class MissionData
    {
        public string RecordID = ""; // planet mission record id
        public int Count; // not read by the client
        public bool Started; // its timer runs
        public DateTime StartTime; // when the timer started; before that, when the mission can begin
    }

    public sealed class PointChangeData
    {
        public DateTime Date;
        public int Point;
    }
}

public sealed class C2S_PlanetSupportSystemData;

public sealed class S2C_PlanetSupportSystemData
{
    public P_PlanetSupportSystemData? PlanetSupportSystemData;
    public List<P_PlanetGlobalData> PlanetGlobalList = []; // every planet's totals and rankings
}

public sealed class C2S_PlanetSupportCheck;

public sealed class S2C_PlanetSupportCheck
{
    public OrderedDictionary<string, P_RewardData[]> RewardList = []; // rewards due, by planet record id
}

public sealed class C2S_PlanetSupportGlobalData
{
    public string RecordID = ""; // planet record id, or empty text for every planet
}

public sealed class S2C_PlanetSupportGlobalData
{
    public List<P_PlanetGlobalData> PlanetGlobalList = [];
}

public sealed class C2S_PlanetSupportStart
{
    public string RecordID = ""; // planet record id
    public SideType Side;
    public List<int> ShipGroupIDList = []; // ship group ids to assign
}

public sealed class S2C_PlanetSupportStart
{
    public P_PlanetSupportData.PlanetData? PlanetData;
}

public sealed class C2S_PlanetSupportChangeShip
{
    public string RecordID = ""; // planet record id
    public List<int> ShipGroupIDList = []; // new assignment
}

public sealed class S2C_PlanetSupportChangeShip
{
    public P_PlanetSupportData.PlanetData? PlanetData;
}

public sealed class C2S_PlanetSupportRefresh
{
    public string RecordID = ""; // planet record id to recount
}

public sealed class S2C_PlanetSupportRefresh
{
    public P_PlanetSupportData.PlanetData? PlanetData;
}

public sealed class C2S_PlanetSupportReward
{
    public List<string> RecordIDList = []; // planets whose gifts are taken
}

public sealed class S2C_PlanetSupportReward
{
    public OrderedDictionary<string, P_RewardedData[]> RewardedList = []; // rewards by planet record id
    public List<P_PlanetSupportData.PlanetData> PlanetList = [];
}

public sealed class C2S_PlanetSupportMissionStart
{
    public string RecordID = ""; // planet record id
    public string MissionRecordID = ""; // planet mission record id whose timer starts
}

public sealed class S2C_PlanetSupportMissionStart
{
    public P_PlanetSupportData.PlanetData? PlanetData;
}

public sealed class C2S_PlanetSupportMissionItem
{
    public string RecordID = ""; // planet record id
    public string MissionRecordID = ""; // delivery mission
    public string ItemRecordID = "";
    public int ItemStack; // how many
}

public sealed class S2C_PlanetSupportMissionItem
{
    public string RecordID = "";
    public string MissionRecordID = "";
    public P_RewardedData? Donation;
    public List<P_RewardedData> RewardedList = [];
    public P_PlanetSupportData.PlanetData? PlanetData;
}

public sealed class C2S_PlanetSupportMissionInitCoolTime
{
    public string RecordID = "";
    public string MissionRecordID = ""; // mission whose waiting time is bought off
}

public sealed class S2C_PlanetSupportMissionInitCoolTime
{
    public P_RewardedData? Pay;
    public P_PlanetSupportData.PlanetData? PlanetData;
}

public sealed class C2S_PlanetSupportMissionReward
{
    public string RecordID = "";
    public string MissionRecordID = "";
    public bool Cost; // finish it at once for a price
}

public sealed class S2C_PlanetSupportMissionReward
{
    public P_RewardedData? Pay; // price paid, if any
    public List<P_RewardedData> RewardedList = [];
    public P_PlanetSupportData.PlanetData? PlanetData;
}

public sealed class C2S_PlanetSupportMissionStageStart
{
    public string RecordID = "";
    public string MissionRecordID = ""; // stage mission
    public List<string> ShipList = []; // squad ship list
    public string? PartyUserID; // battle companion's user id
    public EPartyType PartyType; // where the companion came from
}

public sealed class S2C_PlanetSupportMissionStageStart
{
    public string RecordID = "";
    public string MissionRecordID = "";
    public P_PartyUserData? PartyUserData;
}

public sealed class C2S_PlanetSupportMissionStageEnd : C2S_StageEndBase
{
    public string MissionRecordID = ""; // stage mission
}

public sealed class S2C_PlanetSupportMissionStageEnd : S2C_StageEndBase
{
    public string MissionRecordID = "";
    public P_PlanetSupportData.PlanetData? PlanetData;
}
