using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The sign that a bonus is running, with the time that it has left.</summary>
public sealed partial class UILobby
{
    public UILobbyButton btnHotTimeEvent = null!;

    public UIHotTimeEventAllViewPopup uiHotTimeEvent = null!;

    /// <summary>Tells what the bonuses are.</summary>
    public void ClickHotTimeEvent() => uiHotTimeEvent.SetData();

    /// <summary>Time as short as players need it: 3 d, 2 d 4 h, 5 h, 42 min.</summary>
    public static string Left(TimeSpan time) =>
        time switch
        {
            { TotalMinutes: < 1 } => "1 min",
            { TotalHours: < 1 } => $"{time.Minutes} min",
            { TotalDays: < 1 } => $"{time.Hours} h",
            { Days: < 3, Hours: > 0 } => $"{time.Days} d {time.Hours} h",
            _ => $"{time.Days} d",
        };

    const float BetweenLooks = 20;

    void RefreshBonus()
    {
        CancelCall(RefreshBonus);
        var running = PLAY_DATA.ins.hotTimeEvent.GetEventData().FindAll(static it => it.isStartEvent);
        btnHotTimeEvent.obj.SetActive(running.Count > 0);
        if (running.Count == 0)
            return;
        btnHotTimeEvent.txt!.Value = Left(running.Min(static it => it.endTime) - NetworkManager.ins.GetCurrentTime());
        After(BetweenLooks, RefreshBonus);
    }
}
