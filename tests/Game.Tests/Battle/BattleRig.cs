using System.Collections.Concurrent;
using Vimra.Engine;
using Vimra.Packer;

namespace Vimra.Game.Tests;

/// <summary>
/// A whole battle without a window: the battle's own scene, with the tables, ships and maps that the game comes with. It flies
/// the first stage of the campaign with three leaders and their wingmen, and repeats exactly.
/// </summary>
public abstract partial class BattleRig : IDisposable
{
    /// <param name="stage">A stage of the campaign.</param>
    /// <param name="wingmen">Whether each leader has its two wingmen.</param>
    protected BattleRig(int stage = 0, bool wingmen = true)
    {
        World.Reset();
        Dice.Seed = 1;
        Log.Written += Note;
        content = new ContentCheck();
        Scenes.Source = new SceneFiles();
        TableText.Package = Tables.GetValueOrDefault;
        SampleAccount.Open();
        SampleBattle.Choose(stage, wingmen);
        // The battle's seconds are those of the test.
        PLAY_DATA.ins.dicOption![PLAY_DATA.OP_KEY.PLAY_SPEED] = 1;
    }

    /// <summary>All tables of the game. A test may write others over them.</summary>
    protected Dictionary<string, string> Tables { get; } = new(shipped, StringComparer.OrdinalIgnoreCase);

    /// <summary>Names the errors that the game has to log in this test, by a part of each.</summary>
    protected void ExpectErrors(params IEnumerable<string> parts) => expectedErrors.AddRange(parts);

    /// <summary>The lines that the game has logged since the test began.</summary>
    protected ConcurrentQueue<(LogKind Kind, string Text)> Logged { get; } = [];

    protected static PlayManager Battle => PlayManager.ins;

    protected static Player Lead => Battle.player!;

    /// <summary>Opens the battle that the test has chosen in <see cref="PLAY_DATA"/>.</summary>
    protected static void Open()
    {
        Scenes.Open(PLAY_DATA.SCENE_PLAY);
        Step(2);
    }

    /// <summary>Opens the battle and begins the fight at once, without the intro.</summary>
    protected static void Begin()
    {
        Open();
        // The rest is what the intro does at its end.
        Battle.mgrIntro.CancelCalls();
        Battle.mgrIntro.StopRoutines();
        Battle.mgrIntro.obj.SetActive(false);
        Battle.mgrCam.SetNormalCamera(0);
        Battle.SetPlayerStageTran();
        Battle.StartPlay();
        Battle.mgrIntro.IntroSquad();
        Battle.is_play = true;
        Step();
    }

    protected static void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
            World.Step(UsualFrame);
        }
    }

    /// <summary>The row of a script that brings an enemy.</summary>
    protected const string OneEnemy = "EnemyCall,111,,0,0,0,0,0,1";

    /// <summary>Chooses a script with a wave for each row, two seconds apart.</summary>
    protected void Script(params string[] rows)
    {
        var lines = new List<string>
        {
            "id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index,Value,enemy_show_delay,"
                + "enemy_dir_x,enemy_dir_y,enemy_dir_z,move_index,intro_index",
            "0,Story,EnemyData01.csv",
        };
        for (int i = 0; i < rows.Length; i++)
            lines.AddRange([$"{i * 2 + 1},,,{i},2000", $"{i * 2 + 2},,,,,{rows[i]}"]);
        Tables["Wave_Story"] = string.Join('\n', lines);
        SampleBattle.Choose("Wave_Story");
    }

    /// <summary>Connects the game to a server whose answers the test gives.</summary>
    private protected static ScriptedServer Connect()
    {
        var server = new ScriptedServer();
        NetworkConnector.ins.Post = server.Post;
        NetworkConnector.ins.IsReachable = static _ => true;
        return server;
    }

    /// <summary>Flies on until the server has got a request, such as the report of the flight.</summary>
    private protected static void UntilTold(ScriptedServer server) =>
        Until(() => server.Got.Count > 0, "The server isn't told.");

    /// <summary>Flies on for some seconds of the game, which the options make longer than the player's.</summary>
    protected static void Pass(double seconds)
    {
        // A little less, so that rounding doesn't add a frame.
        for (double end = Time.Now + seconds - 0.001; Time.Now < end; )
            Step();
    }

    /// <summary>Flies on until a condition holds.</summary>
    /// <param name="failure">The message if that takes longer than these seconds.</param>
    protected static void Until(Func<bool> condition, string failure, float seconds = 30)
    {
        for (int frame = 0; !condition(); frame++)
        {
            Assert.True(frame < seconds * 60, failure);
            Step();
        }
    }

    /// <summary>Waits until a condition has held and ended, and returns for how many of the lead's seconds it held.</summary>
    /// <param name="within">The seconds in which the condition has to begin.</param>
    protected static float SecondsWhile(Func<bool> condition, float within = 30)
    {
        Until(condition, "It never begins.", within);
        double start = Lead.GetTime();
        Until(() => !condition(), "It never ends.");
        return (float)(Lead.GetTime() - start);
    }

    /// <summary>Waits until a condition holds, and returns how many of the engine's seconds that took.</summary>
    /// <param name="frame">The seconds that a frame takes.</param>
    protected static double SecondsUntil(Func<bool> condition, float frame)
    {
        double start = Time.Now;
        while (!condition())
        {
            Assert.True(Time.Now < start + 30, "It never comes.");
            World.Step(frame);
        }
        return Time.Now - start;
    }

    /// <summary>The seconds of a frame on a usual screen.</summary>
    protected const float UsualFrame = 1 / 60f;

    /// <summary>The seconds of a frame on a slow screen.</summary>
    protected const float SlowFrame = 1 / 20f;

    /// <summary>An id that no table has.</summary>
    protected const int MissingId = 987654;

    public virtual void Dispose()
    {
        Log.Written -= Note;
        World.Reset();
        Scenes.Source = null;
        TableText.Package = null;
        Preferences.DeleteAll();
        content.Dispose();
        GC.SuppressFinalize(this);
        GameTest.CheckErrors(ErrorsLogged, expectedErrors);
    }

    /// <summary>The texts of the errors among <see cref="Logged"/>.</summary>
    protected IEnumerable<string> ErrorsLogged =>
        Logged.Where(static it => it.Kind == LogKind.Error).Select(static it => it.Text);

    readonly ContentCheck content;
    readonly List<string> expectedErrors = [];

    void Note(LogKind kind, string text) => Logged.Enqueue((kind, text));

    static readonly Dictionary<string, string> shipped = TableCheck.Content;
}
