namespace Vimra.Game;

// Buys more of things that are limited. Replies bring the new totals, and how often it has been done. Credits and fuel are also
// bought in guides, so these two requests can be sent as steps of a guide.
public sealed partial class NetworkManager
{
    public void SendChargeMoney() =>
        SendStep<S2C_ChargeMoney>(
            new C2S_ChargeMoney(),
            reply =>
            {
                userData.DailyData.MoneyCharge = reply.DailyMoneyCharge;
                TakeCharge(reply.Pay, reply.RewardedData);
            }
        );

    /// <param name="done">Runs when there is more fuel.</param>
    public void SendChargePlayToken(Action? done = null) =>
        SendStep<S2C_ChargePlayToken>(
            new C2S_ChargePlayToken(),
            reply =>
            {
                userData.DailyData.PlayTokenCharge = reply.DailyPlayTokenCharge;
                TakeCharge(reply.Pay, reply.RewardedData);
                done?.Invoke();
            }
        );

    /// <param name="done">Runs when there are more tickets.</param>
    public void SendChargeEventTicket(string eventID, Action? done = null) =>
        Send<S2C_ChargeEventTicket>(
            new C2S_ChargeEventTicket { EventID = eventID },
            reply =>
            {
                userData.DailyData.EventTicketCharge = reply.DailyEventTicketCharge;
                TakeCharge(reply.Pay, reply.RewardedData);
                Screens.Publish(ScreenEvent.EventStages);
                done?.Invoke();
            }
        );

    /// <param name="done">Runs when there is more room.</param>
    public void SendChargeInventorySlot(Action? done = null) =>
        Send<S2C_ChargeInventorySlot>(
            new C2S_ChargeInventorySlot(),
            reply =>
            {
                userData.InventorySlotCharge = reply.InventorySlotCharge;
                TakeCharge(reply.Pay, reply.RewardedData);
                Screens.Publish(ScreenEvent.Items);
                done?.Invoke();
            }
        );

    void TakeCharge(P_RewardedData? paid, P_RewardedData? gained)
    {
        SetRewardData(paid, valueRefresh: false);
        SetRewardData(gained, valueRefresh: true);
        PLAY_DATA.ins.alram.SetAlarm();
    }
}
