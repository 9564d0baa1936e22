/*
 * Checks two rules of waiting: IsDueAgain, which brings a popup back after its period, and
 * HasWaited, which holds one until the next day or week. Both get the two times as arguments, so
 * no clock is involved. Most cases lie in pairs around an edge. A popup seen on Saturday at 14:00
 * is due on Sunday, as 15:00 has passed in between. One seen on January 1 isn't due on January 2,
 * but one seen in February is due in February a year later.
 */
using System.Globalization;
using static Vimra.Game.UIShopPackageRelatedPrintCheck;

namespace Vimra.Game.Tests;

/// <summary>The days, weeks and months after which the popups of goods come up again.</summary>
public sealed class ShopPeriodTests : PopupTest
{
    /// <summary>
    /// The format is exact and the culture fixed, so the cases mean the same on each machine, and a
    /// mistyped time throws instead of being read as another one.
    /// </summary>
    static DateTime At(string time) => DateTime.ParseExact(time, "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    // Popups begin their week on Saturday at 15:00, and their month on its second day. The 31st of December 2027 is a Friday.
    [Theory]
    [InlineData(ShopResetType.None, "2027-12-01 12:00", "2028-06-01 12:00", false)]
    [InlineData(ShopResetType.Daily, "2027-12-31 23:59", "2028-01-01 00:00", true)]
    [InlineData(ShopResetType.Daily, "2027-12-31 00:00", "2027-12-31 23:59", false)]
    [InlineData(ShopResetType.Weekly, "2027-12-29 12:00", "2028-01-01 14:59", false)]
    [InlineData(ShopResetType.Weekly, "2027-12-29 12:00", "2028-01-01 15:00", true)]
    [InlineData(ShopResetType.Weekly, "2028-01-01 15:00", "2028-01-08 14:59", false)]
    [InlineData(ShopResetType.Weekly, "2027-12-25 14:00", "2027-12-26 09:00", true)]
    [InlineData(ShopResetType.Monthly, "2027-12-05 12:00", "2027-12-31 12:00", false)]
    [InlineData(ShopResetType.Monthly, "2027-12-05 12:00", "2028-01-02 00:00", true)]
    [InlineData(ShopResetType.Monthly, "2027-12-05 12:00", "2028-01-01 23:59", false)]
    [InlineData(ShopResetType.Monthly, "2028-01-01 12:00", "2028-01-02 12:00", false)] // seen for January
    [InlineData(ShopResetType.Monthly, "2027-02-28 12:00", "2028-02-10 12:00", true)]
    public void A_popup_comes_back_when_its_period_has_ended(
        ShopResetType reset,
        string last,
        string then,
        bool isDue
    ) => Assert.Equal(isDue, IsDueAgain(reset, At(last), At(then)));

    // Here weeks begin on Monday.
    [Theory]
    [InlineData(UNLOCK_JUMP_TYPE.none, "2027-12-31 12:00", "2027-12-31 12:00", true)]
    [InlineData(UNLOCK_JUMP_TYPE.day, "2027-12-31 00:10", "2027-12-31 23:50", false)]
    [InlineData(UNLOCK_JUMP_TYPE.day, "2027-12-31 23:50", "2028-01-01 00:00", true)]
    [InlineData(UNLOCK_JUMP_TYPE.week, "2027-12-27 08:00", "2028-01-02 23:59", false)]
    [InlineData(UNLOCK_JUMP_TYPE.week, "2027-12-27 08:00", "2028-01-03 00:00", true)]
    public void Some_popups_wait_for_the_next_day_or_week(
        UNLOCK_JUMP_TYPE wait,
        string unlocked,
        string then,
        bool isOver
    ) => Assert.Equal(isOver, HasWaited(wait, At(unlocked), At(then)));
}
