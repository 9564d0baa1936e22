using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A countdown that a wave starts. When it is over, the stage is lost.</summary>
public sealed class UIGameCountDown : Component
{
    public Node obj;
    public Rect rect;
    public Node objCount;
    public Text txtCount;

    /// <summary>Whether the last countdown has run out.</summary>
    public bool is_end_time;

    /// <summary>The time by the main clock at which the countdown is over; -1 while it rests.</summary>
    public double timeCount = -1;

    public void Init()
    {
        is_end_time = false;
        timeCount = -1;
        var status = PlayManager.ins.mgrUI.status;
        if (obj.Parent != status.rectTLL.Node)
            obj.SetParent(status.rectTLL, keepPlace: false);
        objCount.SetActive(false);
        obj.SetActive(false);
    }

    /// <summary>Starts the countdown.</summary>
    /// <param name="value">Seconds.</param>
    public void SetCountDown(float value)
    {
        obj.SetActive(true);
        objCount.SetActive(true);
        is_end_time = false;
        timeCount = Now + value;
        UpdateCountDown();
    }

    /// <summary>Updates the countdown. Called each frame. Once the battle is decided, the countdown stands still.</summary>
    public void UpdateCountDown()
    {
        if (timeCount < 0 || PlayManager.ins.mgrWave.m_GameResult != WaveManager.GameResult.Play)
            return;
        double left = timeCount - Now;
        if (left < 0)
        {
            is_end_time = true;
            timeCount = -1;
            left = 0;
            PlayManager.ins.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Fail, 0, isDesyoty: false);
        }
        if (left < DangerSeconds && (int)left != second)
            SoundManager.Instance.UIPlaySound(UIStatus.SecondSound);
        second = (int)left;
        txtCount.Write((long)(left * 100), "00:00");
        txtCount.Color =
            left < DangerSeconds ? Color.Named("danger")
            : left < WarnSeconds ? Color.Named("warn")
            : Color.White;
    }

    public void StopCountDown() => timeCount = -1;

    public void AddTime(float value)
    {
        if (timeCount >= 0)
            timeCount += value;
    }

    // From this many seconds left the countdown is yellow.
    const double WarnSeconds = 20;

    // From this many seconds left the countdown is red, and each second is heard.
    const double DangerSeconds = 10;

    /// <summary>The whole second that was last shown.</summary>
    int second;

    static double Now => PlayManager.ins.mgrTime.GetTime();
}
