using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What is being played. Nothing of it is kept on the device.</summary>
public partial class PLAY_DATA
{
    /// <summary>The one that is flown, or has just been. What changes on the way replaces it.</summary>
    public Flight Flight { get; set; } = new();

    /// <summary>Takes up another flight; the last one is forgotten.</summary>
    public void Begin(Flight flight)
    {
        Flight = flight;
        (PLAY_SHIP, PLAY_WING) = ([.. flight.Leaders], [.. flight.Wingmen]);
        m_ShipListIndex = [.. flight.Callable];
        (m_SkillSummonShipData, m_SkillFriendSummonData) = (null, null);
        (STAGE_STATE, STAGE_AP_HP) = (0, 0);
        PLANET_MISSION_CLEAR = false;
        PLAY_RETRAY_STAGE = -1;
    }

    // The flight, as battle and result ask for it.

    public PLAYMODE m_PlayMode => Flight.Mode;
    public COMMON_STAGE_DATA? COMMON_STAGE_DATA => Flight.Stage;
    public STAGE_DATA_BASE? DATA_STAGE => Flight.Stage as STAGE_DATA_BASE;

    /// <summary>-1 when none is chosen, and in the league.</summary>
    public int STAGE_ID => DATA_STAGE?.Id ?? -1;
    public SideType PLAY_SIDE => Flight.Side;
    public int PLAY_ERA => Flight.StageEra;
    public int PLAY_CHAPTER => Flight.Era;
    public string PLAY_TITLE => Flight.Title;
    public string PLAY_STAGE_NAME => Flight.Name;
    public int[] PLAY_LOD => Flight.Levels;
    public string[] PLAY_LOD_STR => Flight.LevelNames;
    public Color[] PLAY_LOD_COL => Flight.LevelColors;
    public P_PartyUserData? m_PlayFriendData => Flight.Companion;
    public int PLAY_FRIEND_SHIP => Flight.CompanionShip;
    public int PLAY_EVENT_SHIP => Flight.EventShip;
    public string EVENT_STAGE_ID => Flight.EventId;
    public string PLANET_ID => Flight.PlanetId;
    public string PLANET_MISSION_ID => Flight.PlanetMissionId;
    public int PLANET_MISSION_CLEAR_CNT => Flight.PlanetClears;
    public CHALLENGE_BATTLE_LIST_DATA? CHALLENGE_DATA_STAGE => Flight.Stage as CHALLENGE_BATTLE_LIST_DATA;
    public int m_ChallengeStage => Flight.RunStage;
    public int m_ChallengeStepLevel => Flight.RunStep;
    public int m_ChallengeLeagueType => Flight.LeagueType;
    public bool tool_is => Flight.IsScript;
    public bool tool_play => Flight.IsTrial;
    public int test_wave_index => Flight.FirstWave;
    public string TEST_SPACE => Flight.TestSpace;

    /// <summary>The battle came from the stage editor, and leads back there.</summary>
    public bool IsToolFlight => tool_is || tool_play;

    /// <summary>A server has opened it, and waits for how it went.</summary>
    public bool IsServed => !(IS_GUEST || IsToolFlight || Flight.IsSample) && NetworkManager.ins != null;

    // What the battle makes of it.

    // Who flies: the story can bring others. Ids as in the flight.
    public int[] PLAY_SHIP = [-1, -1, -1];
    public int[] PLAY_WING = [-1, -1, -1, -1, -1, -1];

    /// <summary>Those of the player's ships that a skill may still call, and whom skills call.</summary>
    public List<int> m_ShipListIndex = [];
    public SHIP_DATA? m_SkillSummonShipData;
    public SHIP_DATA? m_SkillFriendSummonData;

    /// <summary>What the power of the squads does to damage and to the enemies' health.</summary>
    public float STAGE_STATE;
    public float STAGE_AP_HP;

    /// <summary>The intro leaves out the opening of the wings.</summary>
    public bool IS_CODE_WING;

    /// <summary>How near the goal of a mission comes.</summary>
    public float m_DistanceMissionScale = 3050;

    /// <summary>The battle over a planet has been won.</summary>
    public bool PLANET_MISSION_CLEAR;

    /// <summary>Set while a stage is flown once more; below 1 for none.</summary>
    public int PLAY_RETRAY_STAGE = -1;

    /// <summary>Asked once for each use: a ship's special skill is worth a show the first time on a day.</summary>
    public bool ShowsSpecial(int ship) =>
        specialsShown.Add((ship, NetworkManager.ins?.GetCurrentTime().Date ?? default));

    readonly HashSet<(int Ship, DateTime Day)> specialsShown = [];

    // What the lobby remembers from one flight to the next.

    /// <summary>Without a server: the lobby is then a place to start test flights from.</summary>
    public bool IS_GUEST;
    public bool IS_LOGIN;
    public bool IS_REPLAY;
    public bool IS_PLAY_LOBBY_INTRO;

    /// <summary>What the lobby has shown last of them: after a flight it counts on from there.</summary>
    public (long Fuel, long Money) m_ShownGoods;

    // The furthest stage that was open when one was started.
    public int PLAY_START_LAST_STAGE;
    public int PLAY_START_LAST_EVENT_STAGE;

    // Stages that the map opens with; -1 for none.
    public int STAGE_LIGHT_SHOW = -1;
    public int STAGE_DARK_SHOW = -1;

    /// <summary>The flight on the way to a licence that the lobby opens with; below 1 for none.</summary>
    public int LICENSE_GO_ID;

    /// <summary>The season of the planets, once the server has told it.</summary>
    public P_PlanetSupportSystemData? m_PlanetSupportSystemData;

    /// <summary>The level picked on the league's page, from 0.</summary>
    public int m_ChallengeLod = 2;
}
