using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Names of waves one after the other, warnings for a time, and the warning that lasts while the lead ship is in danger.</summary>
public sealed class UIGameWavePrint : Component
{
    public Node obj;
    public Rect rect;

    // The title: a word, or a number.
    public Text txtWave;
    public Text txtWaveNum;
    public Text txtDesc;
    public UIObjectScroll lblComment;

    /// <summary>Texts of waves that wait for their turn.</summary>
    public readonly List<int> listComment = [];

    /// <summary>Seconds that one takes.</summary>
    public float comment_time = 1;

    /// <summary>The lasting warning is on.</summary>
    public bool isEndless;

    /// <summary>It stops in a pause, and goes on after it.</summary>
    public bool isActiveWarning;
    public AudioObject? m_WarningSound;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void PrintWave(int value) { }

    [ToBuild]
    public void NextWaveComment() { }

    /// <param name="value">Milliseconds.</param>
    [ToBuild]
    public void Warning(int value, string strText) { }

    /// <param name="value">Milliseconds.</param>
    [ToBuild]
    public void Caution(int value, string strSub) { }

    [ToBuild]
    public void CloseWarningSound() { }

    /// <summary>Until <see cref="HideWarningEndless"/>.</summary>
    [ToBuild]
    public void Warning() { }

    [ToBuild]
    public void HideWarningEndless() { }

    [ToBuild]
    public void HideWarning() { }

    [ToBuild]
    public void ActiveWarning(bool isActive) { }
}
