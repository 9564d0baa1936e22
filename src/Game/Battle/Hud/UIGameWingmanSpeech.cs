using Vimra.Engine;
using KEY = Vimra.Game.WINGMAN_SPEECH_DATA.KEY;

namespace Vimra.Game;

/// <summary>What the waiting leads' pilots have to say about the fight.</summary>
public sealed class UIGameWingmanSpeech : Component
{
    public const int LOST_SPEECH = 10;
    public const int SKILL_SPEECH = 3;

    public enum STATUS_HP
    {
        Normal,
        Warning,
        Danger,
    }

    // Fractions of a hull.
    public float warning_hp;
    public float danger_hp;
    public float player_hp;

    /// <summary>The chance of lines that are drawn for, in percent.</summary>
    public float spheech_rate;

    /// <summary>How long a line is shown, in seconds.</summary>
    public float view_time;

    [ToBuild]
    public void Init() { }

    /// <summary>Whether this lead waits, lives and has something to say.</summary>
    [ToBuild]
    public bool CheckPlayerBase(int value) => default;

    [ToBuild]
    public void UpdateSpeech() { }

    [ToBuild]
    public bool DirectSpeech(int valueP, KEY eventKey) => default;

    /// <summary>One of the waiting leads speaks.</summary>
    /// <param name="isRan">Only sometimes.</param>
    [ToBuild]
    public void DirectSpeechEvent(KEY valueEvent, bool isRan) { }

    /// <summary>An enemy got away.</summary>
    [ToBuild]
    public void LostEnemy() { }

    /// <param name="isUpComboStep">It completes a step of the combo.</param>
    [ToBuild]
    public void DirectSpeechEnemyKill(Enemy valueE, bool isUpComboStep) { }
}
