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
    /// <summary>The planet record id.</summary>
    public string RecordID = "";
    public long LightSidePoint;
    public long DarkSidePoint;
}

public sealed class P_PlanetGlobalData : P_PlanetGlobalBase
{
    /// <summary>The best players of the light side.</summary>
    public List<P_RankingData> LightRankingList = [];

    /// <summary>The best players of the dark side.</summary>
    public List<P_RankingData> DarkRankingList = [];
}

/// <summary>The account's planet support state.</summary>
public sealed class P_PlanetSupportData
{
    /// <summary>The season the state belongs to.</summary>
    public int SeasonNO;
    public OrderedDictionary<string, PlanetData> PlanetList = [];

    /// <summary>The player's state on one planet.</summary>
    public sealed class PlanetData
    {
        /// <summary>The planet record id.</summary>
        public string RecordID = "";

        /// <summary>When the player's support began.</summary>
        public DateTime BeginDate;

        /// <summary>The end of the season.</summary>
        public DateTime EndDate;
        public SideType Side;

        /// <summary>The points that the player has earned for the side.</summary>
        public int Contribute;

        /// <summary>The number of gifts taken in total.</summary>
        public int TotalStack;

        /// <summary>The ship group ids assigned to the planet.</summary>
        public List<int> ShipGroupIDList = [];

        /// <summary>The ship group ids by squad place, as last flown in a mission; 0 for an empty place.</summary>
        public int[] PlayingShipList = [];

        /// <summary>The points of the ships on the planet, which make gifts larger or quicker.</summary>
        public int Point;

        /// <summary>The number of gifts waiting to be taken.</summary>
        public int MiningStack;

        /// <summary>The values of <see cref="Point"/> so far; the last one is the present one.</summary>
        public List<PointChangeData> PointChangeList = [];

        /// <summary>When the next gift was begun.</summary>
        public DateTime MiningBeginDate;

        /// <summary>The moment at which <see cref="MiningStack"/> was counted.</summary>
        public DateTime MiningCurDate;

        /// <summary>When the next gift is ready.</summary>
        public DateTime MiningEndDate;
        public int MissionLevel = 1;

        /// <summary>The mission experience within the level.</summary>
        public int MissionExp;

        /// <summary>The number of missions done.</summary>
        public int MissionClear;

        /// <summary>The record ids of the planet missions that may be offered next.</summary>
        public List<string> MissionPool = [];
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
        /// <summary>The planet mission record id.</summary>
        public string RecordID = "";

        /// <summary>Not read by the client.</summary>
        public int Count;

        /// <summary>Whether the mission's timer runs.</summary>
        public bool Started;

        /// <summary>When the timer started; before that, when the mission can begin.</summary>
        public DateTime StartTime;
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

    /// <summary>Every planet's totals and rankings.</summary>
    public List<P_PlanetGlobalData> PlanetGlobalList = [];
}

public sealed class C2S_PlanetSupportCheck;

public sealed class S2C_PlanetSupportCheck
{
    /// <summary>The rewards due, by planet record id.</summary>
    public OrderedDictionary<string, P_RewardData[]> RewardList = [];
}

public sealed class C2S_PlanetSupportGlobalData
{
    /// <summary>The planet record id, or empty text for every planet.</summary>
    public string RecordID = "";
}

public sealed class S2C_PlanetSupportGlobalData
{
    public List<P_PlanetGlobalData> PlanetGlobalList = [];
}

public sealed class C2S_PlanetSupportStart
{
    /// <summary>The planet record id.</summary>
    public string RecordID = "";
    public SideType Side;

    /// <summary>The group ids of the ships to assign.</summary>
    public List<int> ShipGroupIDList = [];
}

public sealed class S2C_PlanetSupportStart
{
    public P_PlanetSupportData.PlanetData? PlanetData;
}

public sealed class C2S_PlanetSupportChangeShip
{
    /// <summary>The planet record id.</summary>
    public string RecordID = "";

    /// <summary>The group ids of the ships now assigned.</summary>
    public List<int> ShipGroupIDList = [];
}

public sealed class S2C_PlanetSupportChangeShip
{
    public P_PlanetSupportData.PlanetData? PlanetData;
}

public sealed class C2S_PlanetSupportRefresh
{
    /// <summary>The record id of the planet to recount.</summary>
    public string RecordID = "";
}

public sealed class S2C_PlanetSupportRefresh
{
    public P_PlanetSupportData.PlanetData? PlanetData;
}

public sealed class C2S_PlanetSupportReward
{
    /// <summary>The planets whose gifts are taken.</summary>
    public List<string> RecordIDList = [];
}

public sealed class S2C_PlanetSupportReward
{
    /// <summary>The rewards, by planet record id.</summary>
    public OrderedDictionary<string, P_RewardedData[]> RewardedList = [];
    public List<P_PlanetSupportData.PlanetData> PlanetList = [];
}

public sealed class C2S_PlanetSupportMissionStart
{
    /// <summary>The planet record id.</summary>
    public string RecordID = "";

    /// <summary>The record id of the planet mission whose timer starts.</summary>
    public string MissionRecordID = "";
}

public sealed class S2C_PlanetSupportMissionStart
{
    public P_PlanetSupportData.PlanetData? PlanetData;
}

public sealed class C2S_PlanetSupportMissionItem
{
    /// <summary>The planet record id.</summary>
    public string RecordID = "";

    /// <summary>The delivery mission.</summary>
    public string MissionRecordID = "";
    public string ItemRecordID = "";

    /// <summary>The number of items.</summary>
    public int ItemStack;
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

    /// <summary>The mission whose waiting time is bought off.</summary>
    public string MissionRecordID = "";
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

    /// <summary>Whether to finish the mission at once for a price.</summary>
    public bool Cost;
}

public sealed class S2C_PlanetSupportMissionReward
{
    /// <summary>The price paid, if any.</summary>
    public P_RewardedData? Pay;
    public List<P_RewardedData> RewardedList = [];
    public P_PlanetSupportData.PlanetData? PlanetData;
}

public sealed class C2S_PlanetSupportMissionStageStart
{
    public string RecordID = "";

    /// <summary>The stage mission.</summary>
    public string MissionRecordID = "";

    /// <summary>The ships of the squad.</summary>
    public List<string> ShipList = [];

    /// <summary>The battle companion's user id.</summary>
    public string? PartyUserID;

    /// <summary>Where the companion came from.</summary>
    public EPartyType PartyType;
}

public sealed class S2C_PlanetSupportMissionStageStart
{
    public string RecordID = "";
    public string MissionRecordID = "";
    public P_PartyUserData? PartyUserData;
}

public sealed class C2S_PlanetSupportMissionStageEnd : C2S_StageEndBase
{
    /// <summary>The stage mission.</summary>
    public string MissionRecordID = "";
}

public sealed class S2C_PlanetSupportMissionStageEnd : S2C_StageEndBase
{
    public string MissionRecordID = "";
    public P_PlanetSupportData.PlanetData? PlanetData;
}
