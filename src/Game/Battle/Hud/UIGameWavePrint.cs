using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Names of waves one after the other, warnings for a time, and the warning that lasts while the lead ship is in danger.
/// </summary>
public sealed class UIGameWavePrint : Component
{
    public Node obj;
    public Rect rect;

    /// <summary>The title, if it is a word.</summary>
    public Text txtWave;

    /// <summary>The title, if it is a number.</summary>
    public Text txtWaveNum;

    public UIObjectScroll lblComment;

    /// <summary>Texts of waves that wait for their turn.</summary>
    public readonly List<int> listComment = new(8);

    /// <summary>Seconds that a text takes: as long as its clip.</summary>
    public float comment_time = 1;

    /// <summary>Whether the lasting warning is on.</summary>
    public bool isEndless;

    /// <summary>Whether the lasting warning plays. It stops in a pause, and goes on after it.</summary>
    public bool isActiveWarning;

    public void Init()
    {
        txtWave.Value = txtWaveNum.Value = "";
        isEndless = isActiveWarning = false;
        lblComment.obj.SetActive(false);
        listComment.Clear();
        Status.ani.Prepare(layers: Warnings + 1);
        comment_time = Math.Max(1, Status.ani.LengthOf("WaveComment"));
    }

    /// <summary>Shows the text of a wave, after those that wait.</summary>
    public void PrintWave(int value)
    {
        // A wave without a text would hold up all texts that follow.
        if (!PLAY_DATA.ins.strWave.dic.ContainsKey(value))
            return;
        listComment.Add(value);
        NextWaveComment();
    }

    /// <summary>Shows the next text that waits, if none is being shown.</summary>
    public void NextWaveComment()
    {
        if (listComment.Count == 0 || lblComment.obj.IsActive)
            return;
        var text = PLAY_DATA.ins.strWave.dic[listComment[0]];
        listComment.RemoveAt(0);
        bool isNumber = int.TryParse(text.name, out _);
        txtWaveNum.Value = isNumber ? text.name : "";
        txtWave.Value = isNumber ? "" : text.name;
        lblComment.txt.Value = text.Value;
        if (text.Value.Length > 0)
            Status.ani.Play("WaveComment", layer: Comments);
        RestartCall(comment_time + 0.1f, this, showNext);
    }

    /// <summary>Shows a warning for a time. <see cref="Warning()"/> is the lasting one.</summary>
    /// <param name="value">Milliseconds.</param>
    public void Warning(int value, string strText) => ShowMessage(UIMessageType.Warning, value, strText, "");

    /// <summary>Shows for a time that the player has to be careful, and why.</summary>
    /// <param name="value">Milliseconds.</param>
    public void Caution(int value, string strSub) =>
        ShowMessage(UIMessageType.Caution, value, strSub, Text.Strings(Careful));

    /// <summary>Lets the warning be heard for some seconds, if the lasting one isn't.</summary>
    public void Sound(float seconds)
    {
        if (isActiveWarning)
            return;
        PlaySound();
        After(seconds, this, endSound);
    }

    public void CloseWarningSound()
    {
        CancelCall(endSound);
        m_WarningSound.OrNull()?.Hide();
    }

    /// <summary>Warns until <see cref="HideWarningEndless"/>.</summary>
    public void Warning()
    {
        if (isEndless)
            return;
        isEndless = isActiveWarning = true;
        Status.ani.Play("WarningStart", layer: Warnings);
        Status.ActiveWarningBg(true);
        PlaySound();
    }

    /// <summary>Ends the lasting warning.</summary>
    public void HideWarningEndless()
    {
        if (!isEndless)
            return;
        HideWarning();
        isEndless = false;
    }

    /// <summary>Takes the lasting warning out of the picture. It still counts as on: see <see cref="isEndless"/>.</summary>
    public void HideWarning()
    {
        Status.ani.Play("WarningEnd", layer: Warnings);
        CloseWarningSound();
        isActiveWarning = false;
    }

    /// <summary>Stops the lasting warning for a pause, or lets it go on.</summary>
    public void ActiveWarning(bool isActive)
    {
        if (!isActiveWarning)
            return;
        Status.ActiveWarningBg(isActive);
        CloseWarningSound();
        if (isActive)
            PlaySound();
    }

    static readonly Action<UIGameWavePrint> showNext = static it => it.NextWaveComment();
    static readonly Action<UIGameWavePrint> endSound = static it => it.CloseWarningSound();

    /// <summary>A text by its number.</summary>
    const string Careful = "50056";
    const int WarningSound = 90008;

    // Layers of the display's animator.
    const int Comments = 1;
    const int Warnings = 2;

    SoundHandle m_WarningSound;

    static UIStatus Status => PlayManager.ins.mgrUI.status;

    void ShowMessage(UIMessageType type, int milliseconds, string text, string title)
    {
        if (!PlayManager.ins.is_play || Status.objWarning.IsActive)
            return;
        // The text of a wave stands at the same place, so it ends.
        if (lblComment.obj.IsActive)
            Status.ani.Play("WaveComment", from: 1, layer: Comments);
        float seconds = milliseconds * 0.001f;
        PlayManager.ins.mgrUI.uiMsg.ShowCenterAlramMessage(type, text, title, seconds, shipData: null);
        Sound(seconds);
    }

    void PlaySound()
    {
        CloseWarningSound();
        m_WarningSound = SoundManager.Instance.UIPlayShotSound(default, 1, WarningSound, isAutoHide: false);
    }
}
