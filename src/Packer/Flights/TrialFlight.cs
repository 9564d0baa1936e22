using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.IntroManager.INTROY_TYPE;

namespace Vimra.Packer;

/// <summary>A stage of the campaign, flown to its end by the game's own pilot.</summary>
public sealed class TrialFlight
{
    public enum Ending
    {
        None,
        Won,
        Lost,
    }

    /// <summary>Of the squad.</summary>
    public int Power { get; private set; }

    public Ending End { get; private set; }

    /// <summary>From the first moment of the fight, as the player's clock goes.</summary>
    public float Seconds { get; private set; }

    /// <summary>The share of all hulls and shields that is left.</summary>
    public float Hull { get; private set; }
    public int ShipsLost { get; private set; }

    /// <summary>The longest time without an enemy in the picture, in seconds, and the wave in which it was.</summary>
    public float Quiet { get; private set; }
    public int QuietWave { get; private set; }

    /// <summary>What the game would tell the server.</summary>
    public C2S_StageEnd Report { get; } = new();

    /// <summary>Errors and warnings.</summary>
    public List<string> Faults { get; } = [];

    /// <param name="share">The squad's power, as a share of what the stage recommends.</param>
    /// <param name="seed">The same one flies the same way.</param>
    public static TrialFlight Fly(int stage, float share = 1, int seed = 1)
    {
        var flight = new TrialFlight();
        World.Reset();
        Dice.Seed = seed;
        Log.Written += flight.Note;
        using var content = new ContentCheck();
        Scenes.Source = new SceneFiles();
        TableText.Package = tables.GetValueOrDefault;
        try
        {
            SampleAccount.Open();
            SampleBattle.Choose(stage, wingmen: false);
            flight.Power = (int)(PLAY_DATA.ins.DATA_STAGE!.RecommentAP * share);
            float more = TrialSquad.Choose(flight.Power);
            Scenes.Open(PLAY_DATA.SCENE_PLAY);
            flight.Fly(more);
        }
        finally
        {
            Log.Written -= flight.Note;
            World.Reset();
            Scenes.Source = null;
            TableText.Package = null;
        }
        return flight;
    }

    const float Frame = 1 / 60f;

    // Seconds after which a flight counts as endless.
    const int Patience = 900;

    static readonly Dictionary<string, string> tables = TableCheck.Content;

    static PlayManager Battle => PlayManager.ins;

    void Note(LogKind kind, string text)
    {
        // Sounds come from the published packages, which nobody needs here.
        if (kind != LogKind.Info && !text.StartsWith("There is no sound", StringComparison.Ordinal))
            Faults.Add(text);
    }

    /// <param name="more">What the squad is stronger by.</param>
    void Fly(float more)
    {
        int fight = 0,
            quiet = 0;
        for (int frame = 0; frame < Patience * 60 && End == Ending.None; frame++)
        {
            Background.Wait(TimeSpan.FromSeconds(30));
            World.Step(Frame);
            End = Battle.OrNull()?.mgrIntro.introType switch
            {
                OUTRO_SUCCESS => Ending.Won,
                OUTRO_FAIL => Ending.Lost,
                _ => Ending.None,
            };
            if (Battle == null || !Battle.is_play || Battle.mgrIntro.is_intro)
                continue;
            if (fight++ == 0)
                Strengthen(more);
            // It uses its special skill and hands over in time.
            Battle.mgrUI.change.idx_auto = 2;
            quiet =
                Battle.mgrEnemy.is_enemy_in_screen || Battle.mgrWave.cur < 0 || Battle.is_Boss_CutScene ? 0 : quiet + 1;
            if (quiet * Frame > Quiet)
                (Quiet, QuietWave) = (quiet * Frame, Battle.mgrWave.GetCurIndex());
            Seconds = fight * Frame;
        }
        if (Battle == null)
            return;
        Report.Clear = End == Ending.Won;
        NetworkManager.SetStageEnd(Report);
        var squad = Battle.list_player.OfType<Player>().ToArray();
        Hull = squad.Sum(it => it.data.hp + it.data.shield) / squad.Sum(it => it.data.hpmax + it.data.shieldmax);
        ShipsLost = squad.Count(it => it.data.hp <= 0);
    }

    static void Strengthen(float more)
    {
        foreach (var ship in Battle.list_player.Concat(Battle.list_squad))
            if (ship != null)
            {
                var it = ship.data;
                it.power *= more;
                it.hp = it.hpmax *= more;
                it.shield = it.shieldmax *= more;
            }
    }
}
