using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// A flight as it was started. Create it as a whole, so that nothing of the last flight remains; battle and result read it.
/// Values that change during the battle are in <see cref="PLAY_DATA"/>.
/// </summary>
public sealed record Flight
{
    /// <summary>Stands for the id of a ship in an empty place, or for a companion who isn't there.</summary>
    public const int NoShip = -1;

    public PLAYMODE Mode { get; init; } = PLAYMODE.MAX;

    /// <summary>When the server opened the flight. It stays the same if the stage is flown again.</summary>
    public DateTime Since { get; init; } = NetworkManager.ins.OrNull()?.GetCurrentTime() ?? default;

    /// <summary>The row of the stage; null for a test flight without one.</summary>
    public COMMON_STAGE_DATA? Stage { get; init; }
    public SideType Side { get; init; }

    /// <summary>The era of the stage; -1 if eras make no difference.</summary>
    public int Era { get; init; }

    /// <summary>The era whose ships are stronger; 0 for none.</summary>
    public int StageEra { get; init; }

    /// <summary>The line over <see cref="Name"/>.</summary>
    public string Title { get; init; } = "";

    /// <summary>The name of the flight, as players read it.</summary>
    public string Name { get; init; } = "";

    /// <summary>The ids of the squads' leaders; <see cref="NoShip"/> for an empty place.</summary>
    public int[] Leaders { get; init; } = NoLeaders;

    /// <summary>
    /// The ids of <see cref="CDefine.WingmenPerSquad"/> wingmen for each leader; <see cref="NoShip"/> for an empty place.
    /// </summary>
    public int[] Wingmen { get; init; } = NoWingmen;

    /// <summary>New places for leaders, all of them empty.</summary>
    public static int[] NoLeaders => [.. Enumerable.Repeat(NoShip, CDefine.MaxSquadron)];

    /// <summary>New places for wingmen, all of them empty.</summary>
    public static int[] NoWingmen => [.. Enumerable.Repeat(NoShip, CDefine.MaxSquadron * CDefine.WingmenPerSquad)];

    /// <summary>How hard the stage is for each squad, from 1 to 5.</summary>
    public int[] Levels { get; init; } = [1, 1, 1];

    /// <summary><see cref="Levels"/> as words.</summary>
    public string[] LevelNames { get; init; } = ["", "", ""];

    /// <summary>The colours of <see cref="LevelNames"/>.</summary>
    public Color[] LevelColors { get; init; } = [Color.White, Color.White, Color.White];

    /// <summary>The user id of the player who is asked to come along; empty for nobody.</summary>
    public string PartyUserID { get; init; } = "";
    public EPartyType PartyType { get; init; } = EPartyType.None;

    /// <summary>The companion's data from the server; null without a companion.</summary>
    public P_PartyUserData? Companion { get; init; }

    /// <summary>The ship that comes along; <see cref="NoShip"/> without a companion.</summary>
    public int CompanionShip { get; init; } = NoShip;

    /// <summary>The ship that an epic stage brings into the battle.</summary>
    public int EventShip { get; init; }

    /// <summary>The player's ships that a skill may summon.</summary>
    public int[] Callable { get; init; } = [];

    /// <summary>The event of the stage; empty for none.</summary>
    public string EventId { get; init; } = "";

    /// <summary>The planet of the stage; empty for none.</summary>
    public string PlanetId { get; init; } = "";

    /// <summary>The mission on that planet; empty for none.</summary>
    public string PlanetMissionId { get; init; } = "";

    /// <summary>The missions that have been done for that planet.</summary>
    public int PlanetClears { get; init; }

    /// <summary>The number of the league, from 1 for the lowest; 0 outside of the league.</summary>
    public int LeagueType { get; init; }

    /// <summary>The stage of the run in the league.</summary>
    public int RunStage { get; init; }

    /// <summary>The number of that stage within the run.</summary>
    public int RunStep { get; init; }

    /// <summary>Whether the stage editor tests a script without a stage.</summary>
    public bool IsScript { get; init; }

    /// <summary>Whether a stage is only tested: the server isn't told about it.</summary>
    public bool IsTrial { get; init; }

    /// <summary>Whether the battle is opened alone, without a server that opens it and gets the result.</summary>
    public bool IsSample { get; init; }

    /// <summary>The wave with which a test begins.</summary>
    public int FirstWave { get; init; }

    /// <summary>The name of the map for a test flight; empty for that of the stage.</summary>
    public string TestSpace { get; init; } = "";
}
