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
    /// <summary>The best light-side record of all seasons.</summary>
    public RecordData LightBest = new();

    /// <summary>The best dark-side record.</summary>
    public RecordData DarkBest = new();

    /// <summary>The light-side record of the current season.</summary>
    public SeasonRecordData LightSeason = new();

    /// <summary>The dark-side record of the current season.</summary>
    public SeasonRecordData DarkSeason = new();

    /// <summary>The light-side state of the day.</summary>
    public ChallengeBattleData LightBattle = new();

    /// <summary>The dark-side state of the day.</summary>
    public ChallengeBattleData DarkBattle = new();

    /// <summary>The run left open, if any.</summary>
    public ChallengeTemp IngData = new();

    public class RecordData
    {
        /// <summary>The league in which the player flies, from 1; a good season leads to a higher one.</summary>
        public int LeagueType = 1;

        /// <summary>The number of runs flown.</summary>
        public int LeagueAttend;

        /// <summary>The score; read it with <see cref="P_BoardData.ToScore"/>.</summary>
        public long Score;

        /// <summary>The ships of the record.</summary>
        public List<P_ShipChall> ShipList = [];
    }

    public sealed partial class SeasonRecordData : RecordData
    {
        public int SeasonNO = -1;

        /// <summary>The ranking group of the player in the season.</summary>
        public int GroupNO;

        /// <summary>The number of runs today.</summary>
        public int DailyPlayCount;

        /// <summary>The number of runs bought today.</summary>
        public int DailyCharge;

        /// <summary>The extra runs bought; a new day takes off the used ones.</summary>
        public int BuyTicket;

        /// <summary>Whether the season record is new to the player.</summary>
        public bool New = true;
    }

    /// <summary>One side's state of the day, with its present run.</summary>
    public sealed class ChallengeBattleData
    {
        /// <summary>The difficulty that the player chose for the run, 1 to 3.</summary>
        public int SelLev;

        /// <summary>The number of stages done in the run.</summary>
        public int Progress;

        /// <summary>The score of the day's runs.</summary>
        public int CurScore;

        /// <summary>The group ids of ships under repair, which can't fly on this side.</summary>
        public HashSet<int> RepairShip = [];
        public List<P_ShipChall> ShipData = [];
    }

    /// <summary>A run that can be continued.</summary>
    public sealed partial class ChallengeTemp
    {
        public SideType Side = SideType.Max;

        /// <summary>The league stage to continue with.</summary>
        public int Stage;

        /// <summary>The difficulty that the player chose for the run, 1 to 3.</summary>
        public int SelLev;

        /// <summary>The difficulty of the next stage, one higher with each cleared one.</summary>
        public int Step;

        /// <summary>The states of the ships, by ship record id.</summary>
        public OrderedDictionary<string, C2S_ShipData> ShipList = [];

        /// <summary>The seconds played.</summary>
        public float PlayTime;

        /// <summary>The score so far.</summary>
        public int Score;

        /// <summary>The special gauge.</summary>
        public float Vimra;

        /// <summary>The squad's ship record ids.</summary>
        public List<string> SquadList = [];

        /// <summary>The league clock.</summary>
        public float ChallengeTime;

        /// <summary>The shuttle gauge.</summary>
        public float ChallengeShuttleGage;
    }
}

/// <summary>A ship in a league record.</summary>
public sealed class P_ShipChall : P_ShipBase
{
    /// <summary>Whether the ship led a squad.</summary>
    public bool Leader;

    /// <summary>The squad index.</summary>
    public int Group;

    /// <summary>The run of the day in which the ship flew, by which the profile groups the ships.</summary>
    public int Round;
}

/// <summary>The league calendar.</summary>
public sealed partial class P_ChallengeSystemData
{
    public int SeasonNO;
    public DateTime SeasonBeginDate;
    public DateTime SeasonEndDate;

    /// <summary>The end of the pause after the season.</summary>
    public DateTime WaitEndDate;
    public DateTime NextSeasonBeginDate;
}

/// <summary>A league stage report.</summary>
public class P_ChallEnd : P_StageEnd
{
    /// <summary>The special gauge, while the run goes on.</summary>
    public float Vimra;

    /// <summary>At the run's end: whether its last stage was cleared.</summary>
    public bool Clear;

    /// <summary>The league clock, while the run goes on.</summary>
    public float ChallengeTime;

    /// <summary>The shuttle gauge, while the run goes on.</summary>
    public float ChallengeShuttleGage;
}

public sealed class C2S_ChallengeSystemData;

public sealed class S2C_ChallengeSystemData
{
    public P_ChallengeSystemData? ChallengeSystemData;

    /// <summary>The account's league records, when sent.</summary>
    public P_ChallengeData? ChallengeData;
}

public sealed class C2S_ChallengeStart
{
    public int SeasonNO;
    public SideType Side;

    /// <summary>The league of the season record.</summary>
    public int LeagueType;

    /// <summary>The ships of the squad.</summary>
    public List<string> ShipList = [];

    /// <summary>The difficulty that the player chose, 1 to 3.</summary>
    public int SelLev;
}

public sealed class S2C_ChallengeStart
{
    public SideType Side;

    /// <summary>The league, which is stored in the season record.</summary>
    public int LeagueType;

    /// <summary>The difficulty of the first stage.</summary>
    public int StepLevel;
    public int Stage;
}

public sealed class C2S_ChallengeUpdate : P_ChallEnd
{
    public int SeasonNO;
    public SideType Side;
}

public sealed class S2C_ChallengeUpdate
{
    /// <summary>The difficulty of the next stage.</summary>
    public int StepLevel;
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

    /// <summary>The league after the run.</summary>
    public int LeagueType;
    public P_ChallengeData? ChallengeData;
    public bool IsBest;
    public P_RewardedData? Point;
    public List<P_RewardedData> RewardedList = [];
    public List<P_RewardedData> DropItemRewardedList = [];
    public int GuildContrib;
    public int GuildExp;

    /// <summary>The bonuses that applied, by their kind.</summary>
    public OrderedDictionary<string, float> EventInfoList = [];
    public int FinalScore;

    /// <summary>One entry per stage played: the league stage id, then the combo step reached.</summary>
    public List<int[]> ComboList = [];
}

public sealed class C2S_ChallengeStop;

public sealed class S2C_ChallengeStop
{
    /// <summary>The account's league records after the open run is dropped.</summary>
    public P_ChallengeData? ChallData;
}

public sealed class C2S_ChallengeRanking
{
    public ChallengeRankingType Type;
    public SideType Side;

    /// <summary>The id that the screen chooses for its request, and gets back in the reply.</summary>
    public int ID;
}

public sealed class S2C_ChallengeRanking
{
    public ChallengeRankingType Type;
    public SideType Side;

    /// <summary>The id of the request.</summary>
    public int ID;

    /// <summary>The number of ranked players.</summary>
    public int Total;

    /// <summary>The player's own line.</summary>
    public P_RankingData? MyRankingData;
    public List<P_RankingData> RankingList = [];
    public int GroupNO;

    /// <summary>Whether the mail box has changed (season rewards).</summary>
    public bool RenewalMailList;
}

public sealed class C2S_ChargeChallenge
{
    /// <summary>The side whose run is bought.</summary>
    public SideType Side;
}

public sealed class S2C_ChargeChallenge
{
    public P_RewardedData? Pay;
    public P_ChallengeData? ChallengeData;
}
