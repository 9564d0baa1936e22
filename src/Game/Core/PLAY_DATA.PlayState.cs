using Vimra.Engine;

namespace Vimra.Game;

// The state of the present flight and of the lobby. Nothing of it is stored on the device.
public partial class PLAY_DATA
{
    /// <summary>The present or last flight. It is replaced when something of it changes.</summary>
    public Flight Flight { get; set; } = new();

    /// <summary>Begins another flight and resets all that belonged to the last one.</summary>
    public void Begin(Flight flight)
    {
        Flight = flight;
        PLAY_SHIP = [.. flight.Leaders];
        PLAY_WING = [.. flight.Wingmen];
        m_ShipListIndex = [.. flight.Callable];
        m_SkillSummonShipData = null;
        m_SkillFriendSummonData = null;
        STAGE_STATE = 0;
        STAGE_AP_HP = 0;
        PLANET_MISSION_CLEAR = false;
        PLAY_RETRAY_STAGE = -1;
    }

    /// <summary>Whether a new day has begun since the server opened the flight.</summary>
    public bool IsFlownOvernight => !IsSameDay(Flight.Since, NetworkManager.ins.GetCurrentTime());

    // The values of the flight, under the names used by battle and result.

    public PLAYMODE m_PlayMode => Flight.Mode;
    public COMMON_STAGE_DATA? COMMON_STAGE_DATA => Flight.Stage;
    public STAGE_DATA_BASE? DATA_STAGE => Flight.Stage as STAGE_DATA_BASE;

    /// <summary>The id of the stage; -1 if none is chosen, and in the league.</summary>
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

    /// <summary>
    /// The companion's ship: the one that the server has sent, as its owner may have raised or changed it since it was chosen.
    /// </summary>
    public int PLAY_FRIEND_SHIP =>
        m_PlayFriendData?.UserData?.FlagShip is { } sent ? Utility.ToId(sent.RecordID) : Flight.CompanionShip;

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

    /// <summary>Whether the battle was started by the stage editor, and leads back there.</summary>
    public bool IsToolFlight => tool_is || tool_play;

    /// <summary>Whether a server has opened the flight and waits for its report.</summary>
    public bool IsServed => !(IS_GUEST || IsToolFlight || Flight.IsSample) && NetworkManager.ins != null;

    // Values that change during the battle.

    /// <summary>
    /// The ids of the leaders that fly; <see cref="Game.Flight.NoShip"/> for none. The story can replace those of the flight.
    /// </summary>
    public int[] PLAY_SHIP = Flight.NoLeaders;

    /// <summary>
    /// The ids of the wingmen that fly, <see cref="CDefine.WingmenPerSquad"/> for each leader;
    /// <see cref="Game.Flight.NoShip"/> for none.
    /// </summary>
    public int[] PLAY_WING = Flight.NoWingmen;

    /// <summary>The ids of the player's ships that a skill can still summon.</summary>
    public List<int> m_ShipListIndex = [];

    /// <summary>The ship that the player's skill summons; null until it is drawn.</summary>
    public SHIP_DATA? m_SkillSummonShipData;

    /// <summary>The ship that the companion's skill summons; null until it is drawn.</summary>
    public SHIP_DATA? m_SkillFriendSummonData;

    /// <summary>
    /// The fraction by which the player's ships take more damage, because the stage is hard for the squad; negative for less.
    /// </summary>
    public float STAGE_STATE;

    /// <summary>
    /// The fraction by which enemies have more health and take less damage, because the stage is hard for the squad; negative
    /// for the opposite.
    /// </summary>
    public float STAGE_AP_HP;

    /// <summary>Whether the intro opens the lead's wings. Clips that do it themselves switch this off.</summary>
    public bool IS_CODE_WING;

    /// <summary>The distance at which the moving goal of a mission ends.</summary>
    public float m_DistanceMissionScale = 3050;

    /// <summary>Whether the battle over a planet was won.</summary>
    public bool PLANET_MISSION_CLEAR;

    /// <summary>The stage that is being flown again; -1 for none.</summary>
    public int PLAY_RETRAY_STAGE = -1;

    // Values that the lobby keeps from one flight to the next.

    /// <summary>Whether the game runs without a server. The lobby only starts test flights then.</summary>
    public bool IS_GUEST;

    /// <summary>Whether the player has come from the login to the lobby.</summary>
    public bool IS_LOGIN;

    /// <summary>Kept for the login scene, which doesn't need it at present.</summary>
    public bool IS_REPLAY;

    /// <summary>Whether the flagship has already arrived in the lobby, so that it needn't be shown again.</summary>
    public bool IS_PLAY_LOBBY_INTRO;

    /// <summary>The furthest open stage of the campaign, if it was the one that was started; 0 otherwise.</summary>
    public int PLAY_START_LAST_STAGE;

    /// <summary>The furthest open stage of the event, if it was the one that was started; 0 otherwise.</summary>
    public int PLAY_START_LAST_EVENT_STAGE;

    /// <summary>A preset stage for the light side's map; -1 for none. No screen presets one at present.</summary>
    public int STAGE_LIGHT_SHOW = -1;

    /// <summary>A preset stage for the dark side's map; -1 for none. No screen presets one at present.</summary>
    public int STAGE_DARK_SHOW = -1;

    /// <summary>The licence flight with which the lobby opens; below 1 for none.</summary>
    public int LICENSE_GO_ID;

    /// <summary>The season of the planets; null until the server has sent it.</summary>
    public P_PlanetSupportSystemData? m_PlanetSupportSystemData;

    /// <summary>The level chosen on the page of the league, from 0.</summary>
    public int m_ChallengeLod = 2;
}
