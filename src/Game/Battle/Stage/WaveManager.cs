using Vimra.Engine;
using static Vimra.Game.ACT_TYPE;

namespace Vimra.Game;

/// <summary>Plays the script of a stage: brings its waves one after the other and decides how the battle ends.</summary>
[SceneSingleton]
public sealed partial class WaveManager : Component
{
    public enum GameResult
    {
        Play,
        Succese,
        Fail,
    }

    /// <summary>The value of <see cref="cur"/> before the first wave.</summary>
    public const int BeforeFirst = 9999;

    /// <summary>The value of <see cref="cur"/> after the battle: nothing of the script happens any more.</summary>
    public const int Over = -3;

    /// <summary>
    /// The place of the running wave, or one of the values above. In the waves after the battle it is
    /// <see cref="WAVE.AfterSuccess"/> or <see cref="WAVE.AfterFailure"/>.
    /// </summary>
    public int cur = BeforeFirst;

    /// <summary>Whether the battle is decided. At most the wave after it still runs.</summary>
    public bool IsDecided => cur < 0;

    /// <summary>The moment from which the next wave may come while enemies still live; -1 for never, 0 for at once.</summary>
    public double next_start;

    /// <summary>When the running wave began, by the battle's clock.</summary>
    public double wave_start_time;

    /// <summary>The wave whose rows were brought last.</summary>
    public WAVE? wave;

    /// <summary>The events that are still to come, in the order of their rows.</summary>
    [NotCopied]
    public List<WaveEvent> waveEvent = new(128);

    /// <summary>The clear mission that counted last.</summary>
    public STAGE_CLEAR_MISSION_DATA? m_MissionData;

    /// <summary>How often the script may still call the companion.</summary>
    public int m_FriendCallCnt;

    /// <summary>A jump leaves out the rows below this id; -1 for none.</summary>
    public int m_GoToID = -1;

    /// <summary>Whether the end of the battle has begun.</summary>
    public bool m_ClearAndFail;

    /// <summary>The place of the wave that an enemy has chosen to be the next; -1 for the one that follows.</summary>
    public int Shift_Index = -1;

    /// <summary>Whether the running wave jumps elsewhere, so that the next one doesn't follow it.</summary>
    public bool m_IsGotoIdAndWave;

    /// <summary>Whether the outro of a failure shows the lead's destruction.</summary>
    public bool m_IsFailDestory;

    /// <summary>Items that drift in the field.</summary>
    [NotCopied]
    public List<Enemy> m_ItemList = new(64);

    /// <summary>How the battle has ended; <see cref="GameResult.Play"/> until then.</summary>
    public GameResult m_GameResult;

    /// <summary>The ids of enemies that stay hidden until they are presented as bosses. Only the keys count.</summary>
    [NotCopied]
    public Dictionary<int, bool> dicBossAni = new(8);

    /// <summary>Further rows of an enemy, by its id.</summary>
    [NotCopied]
    public Dictionary<int, List<SHOW_ENEMY_DATA>> dicLinkEnemy = [];

    /// <summary>Enemies and shots that rows have brought, by the row's id, for hints that point at them.</summary>
    [NotCopied]
    public Dictionary<int, FieldObject> m_CheckList = new(64);

    /// <summary>When the fight began; -1 while the opening or the briefing before it is shown.</summary>
    public double start_time;

    public void Init()
    {
        InitData();
        MakeRoomForLinks();
        foreach (var (id, row) in PLAY_DATA.ins.groupEnemy)
            if (row.IsItem)
                ItemKind(id);
        // A test flight of the stage editor begins with the wave that is being worked on.
        if (
            PLAY_DATA.ins.IsToolFlight
            && Script?.wave.FindIndex(it => it.wave_index == PLAY_DATA.ins.test_wave_index) is > 0 and var first
        )
            cur = first - 1;
    }

    /// <summary>Puts the script back to its start.</summary>
    public void InitData()
    {
        waveEvent.Clear();
        dicLinkEnemy.Clear();
        dicBossAni.Clear();
        wave = null;
        cur = BeforeFirst;
        next_start = wave_start_time = 0;
        m_GameResult = GameResult.Play;
        m_FriendCallCnt = 1;
        m_GoToID = Shift_Index = -1;
        m_ClearAndFail = m_IsGotoIdAndWave = m_IsFailDestory = hasEnded = false;
        m_MissionData = null;
    }

    /// <summary>The number of the running wave, as its file gives it. Before the first wave it is <see cref="cur"/>.</summary>
    public int GetCurIndex() => wave?.wave_index ?? cur;

    /// <summary>Carries out the events that are due, once a frame while the battle is played.</summary>
    public void UpdateWave()
    {
        if (cur == Over)
            return;
        if (IsDecided && waveEvent.Count == 0)
        {
            EndLastWave();
            return;
        }
        double now = Now;
        for (int i = 0; i < waveEvent.Count; i++)
        {
            var it = waveEvent[i];
            if (now <= it.time)
                continue;
            if (it.act_type is ACT_TYPE.GoToWave or ACT_TYPE.GoToId)
            {
                // A jump that may not be made stays, and holds back all events after it.
                if (!MayJump())
                    return;
                // A jump replaces all events by those of its wave.
                if (TryJump(it))
                    return;
            }
            // The event is removed before it acts, as it may bring other waves with events of their own.
            waveEvent.RemoveAt(i--);
            WaveActs.WhenDue[(int)it.act_type]?.Invoke(this, it);
        }
    }

    /// <summary>Asked every frame: goes on to the next wave, or decides the battle after the last one.</summary>
    /// <param name="isvalue">Whether an enemy that counts for the wave is still there.</param>
    public void NextWave(bool isvalue)
    {
        bool isLesson = BattleRules.Now.IsLesson;
        if (IsDecided || m_ClearAndFail || isLesson && (waveEvent.Count > 0 || cur == BattleWaves))
            return;
        // While a road leads on, the count runs past the last wave.
        if (cur < BattleWaves || cur == BeforeFirst || IsRoad)
            GoOn(isvalue);
        else if (!isvalue && !m_IsGotoIdAndWave)
            Decide();
    }

    /// <summary>Goes on to the next wave at once, as the mission of the running one is done.</summary>
    public void NextWave()
    {
        if (IsDecided)
            return;
        if (cur >= BattleWaves)
        {
            Battle.mgrEnemy.SetResult();
            next_start = -1;
            NextWaveGameEnd(GameResult.Succese, delay: 2);
            return;
        }
        cur = TakeNext();
        waveEvent.Clear();
        LeaveBoss();
        Battle.mgrStage.ClaarStageWaveClearMission();
        Enter(cur);
        if (cur >= BattleWaves || cur == BattleWaves - 1 && wave!.enemys.Count == 0)
            Battle.mgrEnemy.ReadeyEnemyStop(0);
    }

    /// <summary>Goes to a wave at once.</summary>
    /// <param name="index">The wave's place in the script.</param>
    public void GoToWave(int index)
    {
        if (!IsDecided)
            Jump(index, row: -1);
    }

    /// <summary>Goes to a row of the script at once, with all rows that follow it in its wave.</summary>
    public void GoToId(int id)
    {
        if (!IsDecided)
            Jump(Script?.GoalOf(ACT_TYPE.GoToId, id) ?? -1, id);
    }

    /// <summary>Brings the rows of a wave: each acts at once or waits for its time.</summary>
    /// <param name="value">The wave's place in the script; below 0 for the wave after the battle.</param>
    /// <param name="is_main_wave">False to bring the rows of <see cref="wave"/> beside the running ones.</param>
    public void CreateWaveEnemy(int value, bool is_main_wave)
    {
        if (is_main_wave)
        {
            m_IsGotoIdAndWave = false;
            if (value < WAVE.AfterFailure || value >= BattleWaves)
                return;
            if (value < 0)
                waveEvent.Clear();
            else
                wave = Script!.wave[value];
        }
        if (wave is null)
            return;
        // Tasks come first, wherever they stand: the enemies of the wave belong to them.
        foreach (var row in wave.enemys)
            if (IsTask(row) && row.id >= m_GoToID)
                WaveActs.AtOnce[(int)row.act_type]!(this, row);
        bool pointsAtThem = false;
        foreach (var row in wave.enemys)
        {
            if (row.id < m_GoToID || IsTask(row) || value == 0 && IsOfOpening(row))
                continue;
            pointsAtThem |= row.act_type == HighlightUICall;
            if (IsSpawn(row.act_type))
                Spawn(row, is_main_wave);
            else if (WaveActs.AtOnce[(int)row.act_type] is { } act)
                act(this, row);
            else
                Queue(row);
        }
        if (!is_main_wave)
            return;
        if (!pointsAtThem)
            m_CheckList.Clear();
        m_GoToID = -1;
    }

    /// <summary>Brings the wave of this number without leaving the running one.</summary>
    public void CreateWaveEnemyIndex(int value)
    {
        if (Script?.wave_index_to_listpos.TryGetValue(value, out int at) != true)
        {
            Log.Warning($"The script has no wave {value} to call.");
            return;
        }
        // Where a road has halted, the script goes on by itself.
        if (Battle.mgrStage.bgSpace.OrNull() is { HasHalted: true })
        {
            cur = at;
            Enter(at);
            return;
        }
        // Waves that only others call stand behind those of the battle.
        bool isMain = at < BattleWaves;
        // On a road no other wave runs, so the called one stays.
        if (IsRoad)
        {
            wave = Script.wave[at];
            CreateWaveEnemy(at, isMain);
            return;
        }
        using var _ = Within(Script.wave[at]);
        CreateWaveEnemy(at, isMain);
    }

    /// <summary>Leaves out all events that the wave still had in store, also its jump back.</summary>
    public void ClearEvent()
    {
        waveEvent.Clear();
        m_IsGotoIdAndWave = false;
    }

    /// <summary>The wave of this number; null if there is none.</summary>
    public WAVE? GetWave(int value) => Script?.wave.Find(it => it.wave_index == value);

    static PlayManager Battle => PlayManager.ins;
    static WAVE_DATA? Script => PLAY_DATA.ins.stage;

    /// <summary>The number of waves that follow each other. Behind them the script has those that others call.</summary>
    internal static int BattleWaves => Script is { } script ? Math.Min(script.battle_wave_count, script.wave.Count) : 0;
    static double Now => Battle.mgrTime.GetTime();

    /// <summary>Whether the place itself calls the waves, as it does while its road leads on.</summary>
    static bool IsRoad =>
        Battle.mgrStage.PlaceWithRoad is { HasHalted: false } place
        && place.MAP_MOVES != null
        && !Battle.mgrEpic.IS_EPIC;

    /// <summary>Begins the next wave, if the running one is over or its time is up.</summary>
    /// <param name="isvalue">Whether an enemy that counts for the wave is still there.</param>
    void GoOn(bool isvalue)
    {
        bool isTimeUp = next_start != -1 && Now >= next_start && !Battle.mgrBoss.HasPath;
        if (isvalue && !isTimeUp || m_IsGotoIdAndWave)
            return;
        cur = TakeNext();
        var stage = Battle.mgrStage;
        if (
            stage.IsWaveMission()
            && !stage.IsWaveMissionClear()
            && m_MissionData is null or { Type: STAGE_CLEAR_MISSION_DATA_LIST.ClearType.DESTROY_ENEMY }
        )
        {
            Battle.mgrUI.m_UIClearMission.OrNull()?.FailAni();
            NextWaveGameEnd(GameResult.Fail, delay: 2);
            return;
        }
        if (cur >= BattleWaves || IsRoad)
            return;
        LeaveBoss();
        // The boss of the first wave has been there since the opening.
        if (Battle.mgrBoss.emgBoss != null && cur == 0)
            cur = 1;
        Enter(cur);
        if (wave is { enemys.Count: 0 })
            next_start = 0;
    }

    /// <summary>Returns the place of the next wave, and forgets the choice of an enemy.</summary>
    int TakeNext()
    {
        int next = cur == BeforeFirst ? 0 : Math.Min(cur + 1, BeforeFirst - 1);
        next = Math.Max(next, Shift_Index);
        Shift_Index = -1;
        return next;
    }

    /// <summary>Decides after the last wave, by its missions, whether the battle is won.</summary>
    void Decide()
    {
        var stage = Battle.mgrStage;
        bool isDone = stage.IsWaveMission()
            ? stage.IsWaveMissionClear()
            : !stage.IsStageMission() || stage.IsStageMissionClear();
        if (!isDone && stage.GetClearType() == STAGE_CLEAR_MISSION_DATA_LIST.ClearType.GOAL_DISTANCE)
            return;
        cur = Over;
        if (!isDone)
        {
            var panel = Battle.mgrUI.m_UIClearMission.OrNull();
            if (!PlayManager.IsBossStage)
            {
                panel?.FailAni();
                NextWaveGameEnd(GameResult.Fail, delay: 2);
                return;
            }
            panel?.ClearAni();
        }
        NextWaveGameEnd(GameResult.Succese, delay: 1);
    }

    /// <summary>Brings the rows of a wave, and begins its time.</summary>
    void Enter(int position)
    {
        CreateWaveEnemy(position, is_main_wave: true);
        if (position >= BattleWaves)
            return;
        if (position > 0 && IsLastWave())
            SoundManager.Instance.DuckAll();
        wave_start_time = Now;
        next_start = wave is { wave_wait_time: not 0 and var seconds } ? Now + seconds : -1;
    }

    /// <summary>Ends the flight beside a boss. The next wave may begin another one.</summary>
    static void LeaveBoss() => Battle.mgrBoss.id_point = Battle.mgrBoss.id_mission = -1;

    /// <summary>Whether the script may jump. With a clear mission it repeats its waves until that is done.</summary>
    static bool MayJump()
    {
        var stage = Battle.mgrStage;
        return stage.IsWaveMission() && !stage.IsWaveMissionClear()
            || stage.IsStageMission() && !stage.IsStageMissionClear()
            || !stage.isClearMission();
    }

    /// <summary>Goes where an event leads. False when there is no such wave or row.</summary>
    bool TryJump(in WaveEvent it)
    {
        bool isRow = it.act_type == ACT_TYPE.GoToId;
        if (Jump(Script?.GoalOf(it.act_type, it.value) ?? -1, isRow ? it.value : -1))
            return true;
        Log.Warning($"{Script?.file_name}: there is no {(isRow ? "row" : "wave")} {it.value} to go to.");
        // A jump to nowhere must not hold the battle for ever.
        m_IsGotoIdAndWave = false;
        return false;
    }

    /// <summary>Goes to a wave, or to a row in it. False when there is no such wave.</summary>
    /// <param name="row">The id of the row; -1 for the start of the wave.</param>
    bool Jump(int position, int row)
    {
        if (position < 0 || position >= BattleWaves)
            return false;
        waveEvent.Clear();
        m_GoToID = row;
        Battle.mgrEnemy.WaitEnemyHide();
        cur = position;
        Enter(cur);
        return true;
    }

    static bool IsTask(SHOW_ENEMY_DATA row) => row.act_type is ACT_TYPE.StageClearMission or WaveClearMission;

    /// <summary>Whether the opening has already carried out this row.</summary>
    static bool IsOfOpening(SHOW_ENEMY_DATA row) =>
        row.act_type is CutScenePlay
            ? row.enemy_show_delay <= 0
            : row is { act_type: IsAttackChange or TutorialEvent, enemy_show_delay: < 0 };

    /// <summary>Lets a row act when its time comes. What others must know before that is noted at once.</summary>
    void Queue(SHOW_ENEMY_DATA row)
    {
        switch (row.act_type)
        {
            case ACT_TYPE.GoToWave or ACT_TYPE.GoToId:
                m_IsGotoIdAndWave = true;
                break;
            case BossAnimation:
                dicBossAni.TryAdd(row.Svalue, true);
                break;
            case BossGaugeCall:
                Battle.mgrUI.uiBoss.is_boss = true;
                break;
        }
        waveEvent.Add(
            new WaveEvent(
                Id: row.id,
                act_type: row.act_type,
                time: Now + row.enemy_show_delay,
                value: row.enemy_index,
                value2: row.move_index,
                svalue: row.Svalue,
                Stype: row.Stype,
                Dir: new(row.enemy_dir_x, row.enemy_dir_y, row.enemy_dir_z)
            )
        );
    }
}
