using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Plays the script of a stage: brings its waves one after the other and decides how the battle ends.</summary>
[One]
public sealed partial class WaveManager : Component
{
    public enum GameResult
    {
        Play,
        Succese,
        Fail,
    }

    /// <summary>Before the first wave.</summary>
    public const int BeforeFirst = 9999;

    /// <summary>The battle is over: nothing of the script happens any more.</summary>
    public const int Over = -3;

    /// <summary>The place of the running wave, or one of the values above; -1 and -2 in the waves after success and failure.</summary>
    public int cur = BeforeFirst;

    /// <summary>From when on the wave may be left while enemies live: -1 for never, 0 for at once.</summary>
    public double next_start;
    public double wave_start_time;

    /// <summary>The wave whose rows were brought last.</summary>
    public WAVE? wave;

    /// <summary>What is still to happen, in the order of its rows.</summary>
    [Fresh]
    public List<WaveEvent> waveEvent = [];

    /// <summary>Used by the enemies' own shifts; -1 for none.</summary>
    public int Shift_Index = -1;

    /// <summary>The clear mission that counted last.</summary>
    public STAGE_CLEAR_MISSION_DATA? m_MissionData;

    public int m_FriendCallCnt;

    /// <summary>A jump leaves out the rows below this id; -1 for none.</summary>
    public int m_GoToID = -1;

    /// <summary>The end has begun.</summary>
    public bool m_ClearAndFail;

    /// <summary>The running wave jumps elsewhere, so that the next one doesn't follow it.</summary>
    public bool m_IsGotoIdAndWave;
    public bool m_IsFailDestory;
    public bool m_IsFailPlayGame;

    /// <summary>Items that drift in the field.</summary>
    [Fresh]
    public List<Enemy> m_ItemList = [];
    public GameResult m_GameResult;

    /// <summary>Enemies that stay hidden until a boss has been presented.</summary>
    [Fresh]
    public Dictionary<int, bool> dicBossAni = [];

    /// <summary>Further rows of an enemy, by its id.</summary>
    [Fresh]
    public Dictionary<int, List<SHOW_ENEMY_DATA>> dicLinkEnemy = [];

    /// <summary>What rows have brought, by the row's id, for hints that point at it.</summary>
    [Fresh]
    public Dictionary<int, FieldObject> m_CheckList = [];

    /// <summary>When the league began to show its enemies; -1 before.</summary>
    public double start_time;

    [ToBuild]
    public void InitData() { }

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public int GetCurIndex() => default;

    /// <summary>Once a frame while the battle is played.</summary>
    [ToBuild]
    public void UpdateWave() { }

    /// <summary>Asked every frame: goes on to the next wave, or decides the battle after the last one.</summary>
    /// <param name="isvalue">An enemy that counts for the wave is still there.</param>
    [ToBuild]
    public void NextWave(bool isvalue) { }

    /// <summary>Goes on at once: the wave's own mission is done.</summary>
    [ToBuild]
    public void NextWave() { }

    [ToBuild]
    public void GoToWave(int index) { }

    [ToBuild]
    public void GoToId(int id) { }

    [ToBuild]
    public void CreateWaveEnemy(int value, bool is_main_wave) { }

    /// <summary>Brings the wave of this number without leaving the running one.</summary>
    [ToBuild]
    public void CreateWaveEnemyIndex(int value) { }

    [ToBuild]
    public void ClearEvent() { }

    [ToBuild]
    public WAVE? GetWave(int value) => default;

    [ToBuild]
    public void UpdateBackgroundSpeed(float value) { }

    [ToBuild]
    public void UpdateBackgroundHeight(float value) { }
}
