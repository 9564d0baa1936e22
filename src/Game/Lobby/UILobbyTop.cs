using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The money over every screen of the lobby, and the buttons that lead back and home.</summary>
[One]
public sealed partial class UILobbyTop : Component
{
    public Node objTop = null!;
    public Node objBottom = null!;
    public Text txtToken = null!;
    public Text txtTokenMax = null!;
    public Text txtTokenTime = null!;
    public Text txtCash = null!;
    public Text txtMoney = null!;

    public void Init()
    {
        RefreshTop(true);
        ChangeBottom(false);
        BackKey.Add(0, TakeBackKey);
    }

    public void ShowTop() => objTop.SetActive(true);

    public void HideTop() => objTop.SetActive(false);

    public void ChangeBottom(bool value) => objBottom.SetActive(value);

    /// <summary>Brings all figures to what the account has. They count up, unless the lobby has just opened.</summary>
    public void RefreshTop(bool isInit)
    {
        var account = NetworkManager.ins.userData;
        Count(txtCash, ref cash, account.Cash, isInit);
        Count(txtMoney, ref money, account.Money, isInit);
        RefreshToken();
    }

    /// <summary>A number as short as its place asks for.</summary>
    public static string Short(long value) =>
        value switch
        {
            >= 10_000_000 => $"{value / 1_000_000f:0.0}M",
            >= 100_000 => $"{value / 1000f:0.0}K",
            _ => $"{value:#,0}",
        };

    protected override void OnUpdate() => UpdatePrintTokenTime();

    protected override void OnDestroyed() => BackKey.Remove(TakeBackKey);

    const float LongestCount = 1;
    const float SecondsForOne = 0.05f;

    long cash;
    long money;
    string shownToken = "";

    static void Count(Text text, ref long shown, long target, bool isInit)
    {
        Tween.Cancel(text);
        long from = shown;
        shown = target;
        if (isInit || from == target)
            text.Value = Short(target);
        else
            Tween.Value(
                text,
                0,
                1,
                Math.Min(Math.Abs(target - from) * SecondsForOne, LongestCount),
                share => text.Value = Short(from + (long)((target - from) * (double)share))
            );
    }

    void RefreshToken()
    {
        var hub = NetworkManager.ins;
        txtToken.Value = $"{hub.CurrentPlayToken}";
        txtTokenMax.Value = $"/{Most}";
    }

    static int Most =>
        PLAY_DATA.ins.lvAccount.dic.GetValueOrDefault(NetworkManager.ins.userData.Level)?.PlayToken_Max ?? 0;

    /// <summary>Fuel comes back with time. The server's figures stay: what is shown is reckoned from them.</summary>
    void UpdatePrintTokenTime()
    {
        var hub = NetworkManager.ins;
        if (hub == null || hub.CurrentPlayToken >= Most)
        {
            ShowTime("");
            return;
        }
        var now = hub.GetCurrentTime();
        var next = hub.userData.NextPlayTokenTime;
        double period = Math.Max(1, PLAY_DATA.ins.dataSystem.GetValue("PlayTokenRecoveryTime", 300000) / 1000);
        int come = next > now ? 0 : 1 + (int)((now - next).TotalSeconds / period);
        int count = Math.Min(Most, hub.userData.PlayToken + come);
        if (count != hub.CurrentPlayToken)
        {
            hub.CurrentPlayToken = count;
            RefreshToken();
        }
        var left = next.AddSeconds(come * period) - now;
        ShowTime(count >= Most ? "" : $"{left.Minutes:00}:{left.Seconds:00}");
    }

    void ShowTime(string time)
    {
        if (shownToken != time)
            txtTokenTime.Value = shownToken = time;
    }
}
