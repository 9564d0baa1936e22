using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.IntroManager.INTROY_TYPE;
using CODE = Vimra.Game.QUEST_DATA_LIST.CODE;

namespace Vimra.Packer;

/// <summary>A stage, flown to its end by the game's own pilot or by a bot.</summary>
public sealed class TrialFlight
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

    /// <summary>
    /// The combo's count, as a share of the score that the stage is worth. The combo is full when all its steps are reached.
    /// </summary>
    public float Combo { get; set; }
    public bool IsComboFull { get; set; }

    /// <summary>The damage to the leads by the name of its source, in shares of all hulls and shields.</summary>
    public Dictionary<string, float> Blows { get; set; } = [];

    /// <summary>
    /// The share of that damage that came from shots which had been in the picture for less than half a second.
    /// </summary>
    public float Sudden { get; set; }

    /// <summary>The longest time without an enemy in the picture, in seconds, and the wave in which it was.</summary>
    public float Quiet { get; set; }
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
        In(() => names = [.. SampleBattle.Names.Where(it => it.StartsWith(beginning))]);
        return beginning.Length == 0 ? [.. names.Where(it => !it.Contains(':'))]
            : names.Length == 0 ? [beginning]
            : names;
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
        BotKind bot = BotKind.Pilot,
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
            bot: new(bot) { MayUseSpecial = special },
            rate: rate
        );

    /// <param name="muster">Chooses the squad, and returns the factor by which it is stronger than its ships.</param>
    /// <param name="land">Runs after the flight, while the tables are still there.</param>
    internal static TrialFlight Fly(
        string stage,
        int seed,
        Func<TrialFlight, float> muster,
        Action<TrialFlight>? land = null,
        Bot? bot = null,
        int rate = UsualRate
    )
    {
        var flight = new TrialFlight();
        Log.Written += flight.Note;
        try
        {
            In(() =>
            {
                Dice.Seed = seed;
                SampleBattle.Choose(stage, wingmen: false);
                float more = muster(flight);
                Scenes.Open(PLAY_DATA.SCENE_PLAY);
                flight.Fly(more, bot ?? new(BotKind.Pilot), rate);
                land?.Invoke(flight);
            });
        }
        finally
        {
            Log.Written -= flight.Note;
        }
        return flight;
    }

    /// <summary>Runs an action with the tables and scenes of the sources, and with a sample account.</summary>
    static void In(Action act)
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

    internal const int UsualRate = 60;

    // Seconds after which a flight counts as endless.
    const int Patience = 900;

    static readonly Dictionary<string, string> tables = TableCheck.Content;

    static PlayManager Battle => PlayManager.ins;

    void Note(LogKind kind, string text)
    {
        // Sounds come from the published packages, which aren't needed here.
        if (kind != LogKind.Info && !text.StartsWith("There is no sound", StringComparison.Ordinal))
            Faults.Add(text);
    }

    /// <param name="more">The factor by which the squad is stronger than its ships.</param>
    void Fly(float more, Bot bot, int rate)
    {
        float picture = 1f / rate;
        int fight = 0,
            quiet = 0;
        float whole = 1,
            left = 0;
        for (int i = 0; i < Patience * rate && End == Ending.None; i++)
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(30));
            PlayManager.RunToPicture(picture);
            if (Battle != null && Battle.mgrIntro.introType is OUTRO_SUCCESS or OUTRO_FAIL)
                End = Battle.mgrWave.m_GameResult == WaveManager.GameResult.Succese ? Ending.Won : Ending.Lost;
            if (Battle == null || !Battle.is_play || Battle.mgrIntro.is_intro)
                continue;
            if (fight++ == 0)
            {
                Strengthen(more);
                // Sounds aren't needed.
                SoundManager.Instance.SetSoundVolume(0);
                whole = Squad.Sum(it => it.data.hpmax + it.data.shieldmax);
                Battle.LeadHurt += (shot, value) =>
                {
                    string name = shot.OrNull()?.shotData.data?.name ?? "Rammed";
                    Blows[name] = Blows.GetValueOrDefault(name) + value;
                    if (shot != null && Sights.SecondsOf(shot) < 0.5f)
                        Sudden += value;
                };
            }
            bot.Steer(fight * picture, rate);
            bool isBusy =
                Battle.mgrEnemy.is_enemy_in_screen
                || Battle.mgrWave.cur < 0
                || Battle.is_Boss_CutScene
                // A talk before the fight holds it.
                || Battle.is_Pause
                // A clip flies the squad from one point of its way to the next.
                || Battle.mgrBoss.stage.aniEndTime != -1
                || Battle.mgrUI.status.epicEvent.data is not null;
            quiet = isBusy ? 0 : quiet + 1;
            if (quiet * picture > Quiet)
                (Quiet, QuietWave) = (quiet * picture, Battle.mgrWave.GetCurIndex());
            Seconds = fight * picture;
            // The last task of a great battle is flown by a ship that comes for it.
            if (!Battle.mgrEpic.IsEpicEvent())
                left = Squad.Sum(it => it.data.hp + it.data.shield);
            if (fight * Sights.PicturesASecond / rate > (fight - 1) * Sights.PicturesASecond / rate)
                Sights.Note(Battle);
        }
        if (Battle == null)
            return;
        Report.Clear = End == Ending.Won;
        NetworkManager.SetStageEnd(Report);
        Sudden /= Math.Max(Blows.Values.Sum(), 1);
        Blows = Blows.ToDictionary(it => it.Key, it => it.Value / whole);
        Hull = left / whole;
        ShipsLost = Squad.Count(it => it.data.hp <= 0);
        Combo = Battle.m_ComboTotalCount / Math.Max(PLAY_DATA.ins.COMMON_STAGE_DATA?.StandardScore ?? 0, 1);
        IsComboFull = Battle.m_ComboData is not null && Battle.m_ComboTotalCount >= Battle.m_ComboTotalCountMax;
        foreach (var mission in Battle.mgrStage.m_MissionList)
            if (mission.m_MissionData is { } row)
                Stars[$"{row.MissionCode}"] = End == Ending.Won && IsEarned(mission);
    }

    static IEnumerable<Player> Squad => Battle.list_player.OfType<Player>();

    /// <summary>Whether the task of a star was done, or kept until the end.</summary>
    static bool IsEarned(StageManager.StageMission mission) =>
        mission.m_MissionState == StageManager.MissionState.NowComplete
        || mission
            is {
                m_MissionState: StageManager.MissionState.InProgress,
                m_MissionData.MissionCode: CODE.SurviveShipCount
                    or CODE.StageTimeCheck
                    or CODE.UnderAttackByCount
                    or CODE.UnderCrashCount
                    or CODE.LeftHPCount
            };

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
