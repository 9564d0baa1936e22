using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What runs for a while: bonuses, the event with its stages and the league's season, each with the time that it has left.</summary>
public sealed partial class UILobby
{
    public UILobbyButton btnHotTimeEvent = null!;

    public UIHotTimeEventAllViewPopup uiHotTimeEvent = null!;

    /// <summary>Tells what the bonuses are.</summary>
    public void ClickHotTimeEvent() => uiHotTimeEvent.SetData();

    // Seconds.
    const double BetweenLooks = 20;

    /// <summary>Brings all buttons up to date: now and then, and just when something begins or ends.</summary>
    void RefreshButtons()
    {
        CancelCall(RefreshButtons);
        if (!obj.IsActive)
            return;
        var now = NetworkManager.ins.GetCurrentTime();
        next = now.AddSeconds(BetweenLooks);
        foreach (var button in buttons)
        {
            button.Refresh();
            if (now < button.Sign.Until && button.Sign.Until < next)
                next = button.Sign.Until;
        }
        ShowBonus(now);
        ShowEvents();
        ShowFoldedNews();
        After((float)(next - now).TotalSeconds, RefreshButtons);
    }

    void ShowBonus(DateTime now)
    {
        var running = PLAY_DATA.ins.hotTimeEvent.GetEventData().FindAll(static it => it.isStartEvent);
        btnHotTimeEvent.obj.SetActive(running.Count > 0);
        if (running.Count > 0)
            btnHotTimeEvent.txtState!.Value = Utility.RemainShortString(running.Min(static it => it.endTime) - now);
    }

    // When the times are written again.
    DateTime next;
}
