using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What is being played: the lobby and the server's replies fill it, the battle flies it. Nothing of it is kept on the device.</summary>
public partial class PLAY_DATA
{
    public PLAYMODE m_PlayMode = PLAYMODE.MAX;

    /// <summary>Without a server: the lobby is then a place to start test flights from.</summary>
    public bool IS_GUEST;
    public bool IS_LOGIN;
    public bool IS_REPLAY;
    public bool IS_PLAY_LOBBY_INTRO;

    /// <summary>What the lobby has shown last of them: after a flight it counts on from there.</summary>
    public (long Fuel, long Money) m_ShownGoods;

    // The stage; -1 when none is chosen.
    public int STAGE_ID = -1;
    public STAGE_DATA_BASE? DATA_STAGE;
    public COMMON_STAGE_DATA? COMMON_STAGE_DATA;
    public SideType PLAY_SIDE;
    public int PLAY_ERA;
    public int PLAY_CHAPTER;
    public string PLAY_TITLE = "";
    public string PLAY_STAGE_NAME = "";

    /// <summary>Set while a stage is flown once more; below 1 for none.</summary>
    public int PLAY_RETRAY_STAGE = -1;
    public int PLAY_START_LAST_STAGE;
    public int PLAY_START_LAST_EVENT_STAGE;

    // Ships by their ids, -1 for an empty place: three leaders, and two wingmen for each.
    public int[] PLAY_SHIP = [-1, -1, -1];
    public int[] PLAY_WING = [-1, -1, -1, -1, -1, -1];

    /// <summary>The companion, and the ship that comes along.</summary>
    public P_PartyUserData? m_PlayFriendData;
    public int PLAY_FRIEND_SHIP = -1;

    /// <summary>Asked once for each use: a ship's special skill is worth a show the first time on a day.</summary>
    public bool ShowsSpecial(int ship) =>
        specialsShown.Add((ship, NetworkManager.ins?.GetCurrentTime().Date ?? default));

    readonly HashSet<(int Ship, DateTime Day)> specialsShown = [];

    /// <summary>The ship that an epic stage brings.</summary>
    public int PLAY_EVENT_SHIP;

    /// <summary>The player's ships that a skill may call in the league.</summary>
    public List<int> m_ShipListIndex = [];

    // Ships that skills call.
    public SHIP_DATA? m_SkillSummonShipData;
    public SHIP_DATA? m_SkillFriendSummonData;

    // How the squads compare with what the stage asks for, a place for each.
    public int[] PLAY_LOD = [1, 1, 1];
    public string[] PLAY_LOD_STR = ["", "", ""];
    public Color[] PLAY_LOD_COL = [Color.White, Color.White, Color.White];

    /// <summary>What that does to damage and to the enemies' health.</summary>
    public float STAGE_STATE;
    public float STAGE_AP_HP;

    // Stages that the map opens with; -1 for none.
    public int STAGE_LIGHT_SHOW = -1;
    public int STAGE_DARK_SHOW = -1;

    /// <summary>The flight on the way to a licence that the lobby opens with; below 1 for none.</summary>
    public int LICENSE_GO_ID;

    /// <summary>The intro leaves out the opening of the wings.</summary>
    public bool IS_CODE_WING;

    // Of an event's stage, and of one on a planet.
    public string? EVENT_STAGE_ID;
    public string? PLANET_ID;
    public string? PLANET_MISSION_ID;
    public int PLANET_MISSION_CLEAR_CNT;
    public bool PLANET_MISSION_CLEAR;

    /// <summary>The season of the planets, once the server has told it.</summary>
    public P_PlanetSupportSystemData? m_PlanetSupportSystemData;

    // The league's run.
    public CHALLENGE_BATTLE_LIST_DATA? CHALLENGE_DATA_STAGE;
    public int m_ChallengeStage;
    public int m_ChallengeStepLevel;
    public int m_ChallengeLeagueType;

    /// <summary>The level picked on the league's page, from 0.</summary>
    public int m_ChallengeLod = 2;

    /// <summary>How near the goal of a mission comes.</summary>
    public float m_DistanceMissionScale = 3050;

    /// <summary>The stage editor tries out a stage, from this wave on.</summary>
    public bool tool_is;

    /// <summary>The stage editor flies a stage of the game with its own script: nothing of it is told to the server.</summary>
    public bool tool_play;

    /// <summary>The battle came from the stage editor, and leads back there.</summary>
    public bool IsToolFlight => tool_is || tool_play;

    public int test_wave_index;

    /// <summary>Another space for test flights.</summary>
    public string? TEST_SPACE;
}
