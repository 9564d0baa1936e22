/*
 * Handles three purchases along one path: the handler picks a price table and a goods type, and
 * hands context.Charge a reference to the purchase counter. The reply then carries the payment,
 * the goods and that counter.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Sells more of things that are limited: credits, fuel and inventory slots. The price rises each time.</summary>
static class ChargeAnswers
{
    public static S2C_ChargeMoney Answer(C2S_ChargeMoney request, RequestContext context)
    {
        // The guide has its own price table but no counter of its own, so purchases inside and
        // outside it share MoneyCharge.
        var (paid, gained) = context.Charge(
            context.IsInGuide ? CHARGE_DATA_LIST.GuideMoney : CHARGE_DATA_LIST.Money,
            RewardType.Money,
            ref context.Data.DailyData.MoneyCharge
        );
        // The counter is read only after Charge, which got it by reference, so the reply shows the
        // value that Charge left.
        return new S2C_ChargeMoney
        {
            Pay = paid,
            RewardedData = gained,
            DailyMoneyCharge = context.Data.DailyData.MoneyCharge,
        };
    }

    public static S2C_ChargePlayToken Answer(C2S_ChargePlayToken request, RequestContext context)
    {
        var (paid, gained) = context.Charge(
            context.IsInGuide ? CHARGE_DATA_LIST.GuidePlayToken : CHARGE_DATA_LIST.PlayToken,
            RewardType.PlayToken,
            ref context.Data.DailyData.PlayTokenCharge
        );
        return new S2C_ChargePlayToken
        {
            Pay = paid,
            RewardedData = gained,
            DailyPlayTokenCharge = context.Data.DailyData.PlayTokenCharge,
        };
    }

    /// <summary>Sells inventory slots. They are bought for good, so their count isn't reset each day.</summary>
    public static S2C_ChargeInventorySlot Answer(C2S_ChargeInventorySlot request, RequestContext context)
    {
        // This counter lies outside DailyData, and the price table is the same in the guide.
        var (paid, gained) = context.Charge(
            CHARGE_DATA_LIST.InventoryExtend,
            RewardType.InventorySlot,
            ref context.Data.InventorySlotCharge
        );
        return new S2C_ChargeInventorySlot
        {
            Pay = paid,
            RewardedData = gained,
            InventorySlotCharge = context.Data.InventorySlotCharge,
        };
    }
}
