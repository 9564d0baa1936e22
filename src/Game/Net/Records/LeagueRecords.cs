namespace Vimra.Game;

public enum ChallengeRankingType
{
    Best,
    Season,
    SeasonGroup,
    Max,
}

/// <summary>The account's league records.</summary>
public sealed partial class P_ChallengeData
{
    public RecordData LightBest = new(); // best light-side record of all seasons
    public RecordData DarkBest = new(); // best dark-side record
    public SeasonRecordData LightSeason = new(); // light-side record of the current season
    public SeasonRecordData DarkSeason = new(); // dark-side record of the current season
    public ChallengeBattleData LightBattle = new(); // light-side state of the day
    public ChallengeBattleData DarkBattle = new(); // dark-side state of the day
    public ChallengeTemp IngData = new(); // run left open, if any

    public class RecordData
    {
        public int LeagueType = 1; // the league in which the player flies, from 1; a good season leads to a higher one
        public int LeagueAttend; // number of runs flown
        public long Score; // read it with P_BoardData.ToScore
        public List<P_ShipChall> ShipList = []; // ships of that record
    }

    public sealed partial class SeasonRecordData : RecordData
    {
        public int SeasonNO = -1;
        public int GroupNO; // ranking group of the player in the season
        public int DailyPlayCount; // runs today
        public int DailyCharge; // runs bought today
        public int BuyTicket; // extra runs bought; a new day takes off the used ones
        public bool New = true; // season record is new to the player
    }

    /// <summary>One side's state of the day, with its present run.</summary>
    public sealed class ChallengeBattleData
    {
        public int SelLev; // difficulty that the player chose for the run, 1 to 3
        public int Progress; // stages done in the run
        public int CurScore; // score of the day's runs
        public HashSet<int> RepairShip = []; // ship group ids under repair, not usable on that side
        public List<P_ShipChall> ShipData = [];
    }

    /// <summary>A run that can be continued.</summary>
    public sealed partial class ChallengeTemp
    {
        public SideType Side = SideType.Max;
        public int Stage; // league stage to continue with
        public int SelLev; // difficulty that the player chose for the run, 1 to 3
        public int Step; // difficulty of the next stage, one higher with each cleared one
        public OrderedDictionary<string, C2S_ShipData> ShipList = []; // ships' states by ship record id
        public float PlayTime; // seconds played
        public int Score; // score so far
        public float Vimra; // special gauge
        public List<string> SquadList = []; // squad's ship record ids
        public float ChallengeTime; // league clock
        public float ChallengeShuttleGage; // shuttle gauge
    }
}

/// <summary>A ship in a league record.</summary>
public sealed class P_ShipChall : P_ShipBase
{
    public bool Leader; // led a squad
    public int Group; // squad index
    public int Round; // run of the day in which it flew, by which the profile groups the ships
}

/// <summary>The league calendar.</summary>
public sealed partial class P_ChallengeSystemData
{
    public int SeasonNO;
    public DateTime SeasonBeginDate;
    public DateTime SeasonEndDate;
    public DateTime WaitEndDate; // end of the pause after the season
    public DateTime NextSeasonBeginDate;
}

/// <summary>A league stage report.</summary>
public class P_ChallEnd : P_StageEnd
{
    public float Vimra; // special gauge, while the run goes on
    public bool Clear; // at the run's end: whether its last stage was cleared
    public float ChallengeTime; // league clock, while the run goes on
    public float ChallengeShuttleGage; // shuttle gauge, while the run goes on
}

public sealed class C2S_ChallengeSystemData;

public sealed class S2C_ChallengeSystemData
{
    public P_ChallengeSystemData? ChallengeSystemData;
    public P_ChallengeData? ChallengeData; // account's league records, when sent
}

public sealed class C2S_ChallengeStart
{
    public int SeasonNO;
    public SideType Side;
    public int LeagueType; // league of the season record
    public List<string> ShipList = []; // squad ship list
    public int SelLev; // difficulty that the player chose, 1 to 3
}

public sealed class S2C_ChallengeStart
{
    public SideType Side;
    public int LeagueType; // league, stored in the season record
    public int StepLevel; // difficulty of the first stage
    public int Stage;
}

public sealed class C2S_ChallengeUpdate : P_ChallEnd
{
    public int SeasonNO;
    public SideType Side;
}

public sealed class S2C_ChallengeUpdate
{
    public int StepLevel; // difficulty of the next stage
    public int NextStage;
}

public sealed class C2S_ChallengeEnd : P_ChallEnd
{
    public int SeasonNO;
    public SideType Side;
    public int LeagueType;
}

public sealed class S2C_ChallengeEnd
{
    public SideType Side;
    public int LeagueType; // league after the run
    public P_ChallengeData? ChallengeData;
    public bool IsBest;
    public P_RewardedData? Point;
    public List<P_RewardedData> RewardedList = [];
    public List<P_RewardedData> DropItemRewardedList = [];
    public int GuildContrib;
    public int GuildExp;
    public OrderedDictionary<string, float> EventInfoList = []; // bonuses that applied, by their kind
    public int FinalScore;
    public List<int[]> ComboList = []; // one entry per stage played: the league stage id, then the combo step reached
}

public sealed class C2S_ChallengeStop;

public sealed class S2C_ChallengeStop
{
    public P_ChallengeData? ChallData; // account's league records after the open run is dropped
}

public sealed class C2S_ChallengeRanking
{
    public ChallengeRankingType Type;
    public SideType Side;
    public int ID; // chosen by the screen that asks, and returned in the reply
}

public sealed class S2C_ChallengeRanking
{
    public ChallengeRankingType Type;
    public SideType Side;
    public int ID; // that of the request
    public int Total; // number of ranked players
    public P_RankingData? MyRankingData; // player's own line
    public List<P_RankingData> RankingList = [];
    public int GroupNO;
    public bool RenewalMailList; // mail box changed (season rewards)
}

public sealed class C2S_ChargeChallenge
{
    public SideType Side; // side whose run is bought
}

public sealed class S2C_ChargeChallenge
{
    public P_RewardedData? Pay;
    public P_ChallengeData? ChallengeData;
}
