using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// A flight as it is started. Whoever starts one makes all of it at once, so that nothing of the last one is left in it; battle and
/// result read it. What a battle changes while it is flown stands in <see cref="PLAY_DATA"/>.
/// </summary>
public sealed record Flight
{
    public PLAYMODE Mode { get; init; } = PLAYMODE.MAX;

    /// <summary>Its row; none where a test flight has only a place.</summary>
    public COMMON_STAGE_DATA? Stage { get; init; }
    public SideType Side { get; init; }

    /// <summary>The era that it belongs to; -1 where eras make no difference.</summary>
    public int Era { get; init; }

    /// <summary>Ships of this era are stronger; 0 for none.</summary>
    public int StageEra { get; init; }

    // What it calls itself: a line over its name, and the name.
    public string Title { get; init; } = "";
    public string Name { get; init; } = "";

    // Ships by their ids, -1 for an empty place: three leaders, and two wingmen for each.
    public int[] Leaders { get; init; } = [-1, -1, -1];
    public int[] Wingmen { get; init; } = [-1, -1, -1, -1, -1, -1];

    // How the squads compare with what the stage asks for, a place for each: from 1 to 5, in a word, and in its colour.
    public int[] Levels { get; init; } = [1, 1, 1];
    public string[] LevelNames { get; init; } = ["", "", ""];
    public Color[] LevelColors { get; init; } = [Color.White, Color.White, Color.White];

    /// <summary>Who is asked to come along, by the user's id; empty for nobody.</summary>
    public string PartyUserID { get; init; } = "";
    public EPartyType PartyType { get; init; } = EPartyType.None;

    /// <summary>The companion as the server tells of it, and the ship that comes along; -1 without one.</summary>
    public P_PartyUserData? Companion { get; init; }
    public int CompanionShip { get; init; } = -1;

    /// <summary>The ship that an epic stage brings.</summary>
    public int EventShip { get; init; }

    /// <summary>The player's ships that a skill may call.</summary>
    public int[] Callable { get; init; } = [];

    // Of an event's stage, and of one over a planet, with the missions that have been cleared there.
    public string EventId { get; init; } = "";
    public string PlanetId { get; init; } = "";
    public string PlanetMissionId { get; init; } = "";
    public int PlanetClears { get; init; }

    // Of a run in the league: where it has come to.
    public int LeagueType { get; init; }
    public int RunStage { get; init; }
    public int RunStep { get; init; }

    /// <summary>The stage editor tries out a script alone.</summary>
    public bool IsScript { get; init; }

    /// <summary>A stage of the game is only tried out: nothing of it is told to the server.</summary>
    public bool IsTrial { get; init; }

    /// <summary>A battle that is shown alone: no server has opened it, and none hears how it went.</summary>
    public bool IsSample { get; init; }

    /// <summary>The wave that a try begins with.</summary>
    public int FirstWave { get; init; }

    /// <summary>Another space for test flights.</summary>
    public string TestSpace { get; init; } = "";
}
