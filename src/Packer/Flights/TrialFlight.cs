using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>A stage, flown to its end by the game's own pilot or by a simulated player.</summary>
/// <remarks>Flights are sent from process to process as JSON, so all results can be set.</remarks>
public sealed partial class TrialFlight
{
    public enum Ending
    {
        None,
        Won,
        Lost,
    }

    /// <summary>The power of the squad.</summary>
    public int Power { get; set; }

    public Ending End { get; set; }

    /// <summary>Seconds from the first moment of the fight, by the player's clock.</summary>
    public float Seconds { get; set; }

    /// <summary>The share of all hulls and shields that is left.</summary>
    public float Hull { get; set; }

    public int ShipsLost { get; set; }

    /// <summary>The tasks that earn stars, and whether each was done. In a lost flight none is.</summary>
    public Dictionary<string, bool> Stars { get; set; } = [];

    /// <summary>The combo's count, as a share of the score that the stage is worth.</summary>
    public float Combo { get; set; }

    /// <summary>Whether the combo has reached all its steps.</summary>
    public bool IsComboFull { get; set; }

    /// <summary>The damage to the leads by the name of its source, in shares of all hulls and shields.</summary>
    public Dictionary<string, float> Damage { get; set; } = [];

    /// <summary>
    /// The share of that damage that came from shots which had been in the picture for less than half a second.
    /// </summary>
    public float Sudden { get; set; }

    /// <summary>The longest time without an enemy in the picture, in seconds.</summary>
    public float Quiet { get; set; }

    /// <summary>The wave in which that time was.</summary>
    public int QuietWave { get; set; }

    public Sights Sights { get; set; } = new();

    /// <summary>The report that the game would send to the server.</summary>
    public C2S_StageEnd Report { get; set; } = new();

    /// <summary>Errors and warnings.</summary>
    public List<string> Faults { get; set; } = [];

    /// <summary>
    /// All stages whose names begin so: see <see cref="SampleBattle.Names"/>. Without a beginning those of the campaign.
    /// </summary>
    public static string[] Stages(string beginning)
    {
        string[] names = [];
        WithContent(() => names = [.. SampleBattle.Names.Where(it => it.StartsWith(beginning))]);
        // Stages of other modes have the mode before a colon.
        if (beginning.Length == 0)
            return [.. names.Where(it => !it.Contains(':'))];
        // Scripts that no stage has can be flown by their own names.
        return names.Length == 0 ? [beginning] : names;
    }

    /// <param name="stage">A name that <see cref="SampleBattle"/> knows.</param>
    /// <param name="share">The squad's power, as a share of what the stage recommends.</param>
    /// <param name="seed">The seed of all chance: the same one flies the same way.</param>
    /// <param name="ships">The groups of those that lead; none for the <see cref="SampleSquad"/>.</param>
    /// <param name="special">Whether the ships may use their special skills.</param>
    /// <param name="rate">Pictures a second.</param>
    public static TrialFlight Fly(
        string stage,
        float share = 1,
        int seed = 1,
        PlayStyle style = PlayStyle.Pilot,
        int[]? ships = null,
        bool special = true,
        int rate = UsualRate
    ) =>
        Fly(
            stage,
            seed,
            flight =>
            {
                flight.Power = (int)(SampleBattle.FairPower * share);
                return SampleSquad.Choose(flight.Power, ships ?? []);
            },
            player: new(style) { MayUseSpecial = special },
            rate: rate
        );

    /// <param name="prepare">Chooses the squad, and returns the factor by which it is stronger than its ships.</param>
    /// <param name="conclude">Runs after the flight, while the tables are still there.</param>
    internal static TrialFlight Fly(
        string stage,
        int seed,
        Func<TrialFlight, float> prepare,
        Action<TrialFlight>? conclude = null,
        SimulatedPlayer? player = null,
        int rate = UsualRate
    )
    {
        var flight = new TrialFlight();
        Log.Written += flight.NoteFault;
        try
        {
            WithContent(() =>
            {
                Dice.Seed = seed;
                SampleBattle.Choose(stage, wingmen: false);
                float strength = prepare(flight);
                Scenes.Open(PLAY_DATA.SCENE_PLAY);
                flight.Run(strength, player ?? new(PlayStyle.Pilot), rate);
                conclude?.Invoke(flight);
            });
        }
        finally
        {
            Log.Written -= flight.NoteFault;
        }
        return flight;
    }

    /// <summary>Runs an action with the tables and scenes of the sources, and with a sample account.</summary>
    static void WithContent(Action act)
    {
        World.Reset();
        Gpu.IsDrawing = false;
        using var content = new ContentCheck();
        Scenes.Source = new SceneFiles();
        TableText.Package = tables.GetValueOrDefault;
        try
        {
            SampleAccount.Open();
            act();
        }
        finally
        {
            World.Reset();
            Scenes.Source = null;
            TableText.Package = null;
            Gpu.IsDrawing = true;
        }
    }

    /// <summary>Pictures a second, unless a flight asks for others.</summary>
    internal const int UsualRate = 60;

    static readonly Dictionary<string, string> tables = TableCheck.Content;

    void NoteFault(LogKind kind, string text)
    {
        // Sounds come from the published packages, which aren't needed here.
        if (kind != LogKind.Info && !text.StartsWith("There is no sound", StringComparison.Ordinal))
            Faults.Add(text);
    }
}
