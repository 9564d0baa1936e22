using Vimra.Engine;

namespace Vimra.Game;

// The end of a battle.
public partial class WaveManager
{
    public WaveManager() => ending = new(End);

    /// <summary>Ends the battle. Every end goes through here, and only the first one counts.</summary>
    /// <param name="isDesyoty">Whether the outro of a failure shows the lead's destruction.</param>
    /// <param name="isGamePlay">Whether the fight itself has decided the battle. Nothing depends on that.</param>
    public void NextWaveGameEnd(GameResult result, float delay, bool isDesyoty = true, bool isGamePlay = false)
    {
        // Once the battle has ended and its last wave runs, only a failure can still change the result.
        if (m_ClearAndFail || hasEnded && result == GameResult.Succese)
            return;
        m_ClearAndFail = true;
        StartRoutine(ending.With(new(result, delay, isDesyoty)));
    }

    /// <summary>Begins the outro of a victory after some seconds.</summary>
    public void DelayGameClear(float delay)
    {
        if (delay > 0)
            After(delay, this, static it => it.GameClear());
        else
            GameClear();
    }

    /// <summary>Begins the outro of a failure after some seconds.</summary>
    public void DelayGameFail(float delay)
    {
        if (delay > 0)
            After(delay, this, static it => it.GameFail());
        else
            GameFail();
    }

    /// <summary>Begins the outro of a victory, once no enemy is being presented.</summary>
    public void GameClear()
    {
        if (HasShow)
        {
            DelayGameClear(Moment);
            return;
        }
        Battle.is_clear = true;
        Battle.is_play = false;
        Battle.mgrUI.uiShortDialogue.AllSpeechHide();
        if (!BattleRules.Now.IsRun)
            Battle.mgrIntro.OutSquad();
        Battle.mgrIntro.StartOutroSuccess(m_MissionData);
    }

    /// <summary>Begins the outro of a failure, once no enemy is being presented.</summary>
    public void GameFail()
    {
        if (HasShow)
        {
            DelayGameFail(Moment);
            return;
        }
        Battle.is_play = Battle.is_clear = false;
        Battle.mgrIntro.OutSquad();
        Battle.mgrUI.uiShortDialogue.AllSpeechHide();
        Battle.mgrIntro.StartOutroFail(m_IsFailDestory);
        Battle.mgrUI.HideUI();
        Battle.mgrUI.status.distancePoint.OrNull()?.Hide();
    }

    /// <summary>Moves ship and cameras to where the end is played, for the wave after the battle.</summary>
    public void InitPlayer()
    {
        Battle.mgrIntro.SetEndDefaultState();
        Level(Battle.player);
    }

    /// <summary>Whether the last wave of the battle runs.</summary>
    public bool IsLastWave() => BattleWaves == cur + 1;

    /// <summary>Whether the last wave runs or is over.</summary>
    public bool IsAtEnd => cur != BeforeFirst && cur >= BattleWaves - 1;

    // Seconds that the last items may take to reach the player, by the battle's clock.
    const float ItemPatience = 30;

    // Seconds until the next look whether something has ended: a show, or the flight of the last items.
    const float Moment = 0.1f;
    const float ItemCheck = 0.5f;

    /// <summary>Seconds that are added before the outro while the fall of an enemy is shown.</summary>
    const float SecondsOfFall = 1.5f;

    /// <summary>Seconds from the start of the wave after a victory until the lead celebrates.</summary>
    const float SecondsToSalute = 1.1f;

    /// <summary>Whether the wave after the battle has begun.</summary>
    bool hasEnded;

    /// <param name="Delay">The seconds before the outro.</param>
    /// <param name="IsDestroyed">Whether the outro of a failure shows the lead's destruction.</param>
    readonly record struct Ending(GameResult Result, float Delay, bool IsDestroyed);

    /// <summary>The end of the battle, which waits for the last items.</summary>
    readonly RoutinePool<Ending> ending;

    /// <summary>Whether an enemy is being presented or seen falling. The end of the battle waits for that.</summary>
    static bool HasShow => !Battle.mgrIntro.IsOutro && Battle.mgrIntro.endAni.obj.IsActive;

    IEnumerable<Wait> End(RoutinePool<Ending> its)
    {
        var (result, delay, isDestroyed) = its.Argument;
        bool isRepeated = hasEnded && m_GameResult == result;
        m_GameResult = result;
        // The script stops, and no clock runs out any more.
        cur = Over;
        bool isRun = BattleRules.Now.IsRun;
        if (result == GameResult.Succese && !isRun)
            Battle.mgrEnemy.Scatter(isWon: true);
        if (!isRun)
            Battle.mgrLand.EndSearch();
        yield return Wait.Seconds(Moment);
        FollowItemAll();
        double deadline = Now + ItemPatience;
        // After a last cut scene the battle stands still, and no item would ever arrive.
        while (result == GameResult.Succese && m_ItemList.Count > 0 && Now < deadline && !Battle.is_Pause)
            yield return Wait.Seconds(ItemCheck);
        var last = result == GameResult.Succese ? Script?.succese_wave : Script?.fail_wave;
        if (!isRun && last is not null && !isRepeated)
        {
            StartLastWave(last, isDestroyed);
            yield break;
        }
        Battle.mgrUI.status.ChallengeTimeStop();
        if (result == GameResult.Succese && delay > 0)
            Salute();
        if (result == GameResult.Fail)
            DelayGameFail(delay);
        else
            DelayGameClear(delay > 0 && !isRun && Battle.mgrIntro.endAni.IsPlayAni() ? delay + SecondsOfFall : delay);
    }

    /// <summary>Ends the wave after the battle.</summary>
    void EndLastWave()
    {
        cur = Over;
        m_ClearAndFail = true;
        if (m_GameResult == GameResult.Succese)
            DelayGameClear(1);
        else
            DelayGameFail(1);
    }

    /// <summary>Starts the wave after the battle, with what is said and shown then. Its own script leads to the end.</summary>
    void StartLastWave(WAVE last, bool isDestroyed)
    {
        // A player who loses the ship now still fails.
        hasEnded = true;
        m_ClearAndFail = false;
        wave = last;
        InitPlayer();
        m_IsFailDestory = isDestroyed;
        Battle.mgrBullet.AllHide();
        Battle.mgrEnemy.ReadeyEnemyStop(0);
        Battle.is_endWave = true;
        Battle.player.OrNull()?.DisableHpWarning();
        cur = last.wave_index;
        CreateWaveEnemy(cur, is_main_wave: true);
        Battle.mgrIntro.OutSquad();
        // By then the enemies have fled, and the last line is being read.
        if (m_GameResult == GameResult.Succese)
            After(SecondsToSalute, this, static it => it.Salute());
    }

    void Salute() => Battle.player.OrNull()?.Salute();
}
