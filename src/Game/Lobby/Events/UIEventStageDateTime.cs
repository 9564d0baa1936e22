using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The time left in an event with stages, and the number of tickets for flights. Tickets come back with time.</summary>
public sealed class UIEventStageDateTime : Component
{
    public Node objTimeDesc;
    public Text txtLeftDate;

    /// <summary>Shown once the event is over for flights. It also tells whether there are still gifts to collect.</summary>
    public Text objDelay;

    /// <summary>Shows and sells tickets. Hidden once there are no more flights to use them for.</summary>
    public ButtonObject btnTicket;
    public Group plus;
    public Text txtTicket;
    public Text txtNextTicket;

    /// <summary>Called when no flight is possible any more.</summary>
    public Action? Ended;

    public void SetData(P_EventStageGroupData data)
    {
        pData = data;
        wasOver = IsOver;
        Refresh();
    }

    /// <summary>Offers more tickets.</summary>
    public void ClickTicket() =>
        LobbyManager.ins.uiCharge.Show(
            RewardType.EventTicket,
            static () => LobbyManager.ins.Find(LobbyManager.ins.uiTop.CURRENT_POPUP)?.BackAddBeforeWindow()
        );

    protected override void OnUpdate()
    {
        if (pData is null)
            return;
        Refresh();
        if (IsOver == wasOver)
            return;
        wasOver = IsOver;
        if (wasOver)
            Ended?.Invoke();
    }

    // The event on show; null before the first one.
    P_EventStageGroupData? pData;

    // Whether the time for flights was over in the last frame.
    bool wasOver;

    bool IsOver => !EventStageBoard.AllowsFlights(pData!);

    void Refresh()
    {
        objTimeDesc.SetActive(!IsOver);
        objDelay.SetActive(IsOver);
        btnTicket.SetActive(!IsOver);
        if (IsOver)
            objDelay.Value = UIEventItemData.EndText(PLAY_DATA.ins.IsHaveEventStageReward(pData!));
        else
            txtLeftDate.Value = Utility.TimeLeft(
                Utility.RemainDateTimeString(pData!.EndDate - NetworkManager.ins.GetCurrentTime())
            );
        UILobbyCharge.ShowPlus(plus, RewardType.EventTicket);
        int secondsLeft = UpdateTickets();
        txtTicket.Write($"{NetworkManager.ins.CurrentEventTicket}/{Most}");
        txtNextTicket.SetActive(secondsLeft >= 0);
        if (secondsLeft >= 0)
            FuelClock.Write(txtNextTicket, secondsLeft);
    }

    /// <summary>The number of tickets up to which they come back.</summary>
    static int Most => PLAY_DATA.ins.dataSystem.GetInt("EventTicketRecoveryMax", 0);

    /// <summary>Counts the tickets that have come back since the server's last answer.</summary>
    /// <returns>The seconds until the next ticket; -1 if the player has the maximum.</returns>
    int UpdateTickets()
    {
        var hub = NetworkManager.ins;
        var (count, left) = FuelClock.At(
            pData!.EventTicket,
            Most,
            pData.NextEventTicketTime - hub.GetCurrentTime(),
            FuelClock.PeriodOf("EventTicketRecoveryTime")
        );
        if (count != hub.CurrentEventTicket)
        {
            hub.CurrentEventTicket = count;
            NetworkManager.Screens.Publish(ScreenEvent.Goods);
        }
        return left;
    }
}
