using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The gift for watching one of the game's own films: a few times a day, with a pause after each. On weekends it is a larger one.
/// </summary>
static class AdvertAnswers
{
    /// <summary>Tells the client of the present or the next weekend.</summary>
    public static void Announce(RequestContext context) => context.Push(RenewalType.RenewalAdsReward, Weekend(context));

    public static S2C_AdsReward Answer(C2S_AdsReward request, RequestContext context)
    {
        context.CheckOpen(UNLOCK_CONTENTS.Mail_AD);
        var data = context.Data;
        var today = context.Data.DailyData;
        Refusal.Unless(today.AdsCount < Tables.dataSystem.GetInt("AdsMailGet", 0), Result.SE_NotAdsRewardTime);
        Refusal.Unless(
            data.AdsDate.AddMinutes(Tables.dataSystem.GetInt("AdsMailCoolTime", 0)) <= context.Now,
            Result.SE_NotAdsRewardTime
        );
        context.CheckRoom(RewardType.Item, 1);
        data.AdsDate = context.Now;
        var weekend = Weekend(context);
        int gift =
            weekend.BeginDate <= context.Now ? weekend.ItemRecordID : Tables.dataSystem.GetInt("AdsMailReward", 0);
        return new S2C_AdsReward
        {
            AdsDate = data.AdsDate,
            DailyAdsCount = ++today.AdsCount,
            RewardedList = context.Give(RewardType.Item, gift, 1),
        };
    }

    /// <summary>The present weekend, or the next one.</summary>
    static P_AdsRewardData Weekend(RequestContext context)
    {
        var today = context.Today;
        // On a Sunday the weekend began the day before.
        int days = today.DayOfWeek == DayOfWeek.Sunday ? -1 : DayOfWeek.Saturday - today.DayOfWeek;
        var begin = today.AddDays(days) + RequestContext.DayBegin;
        return new P_AdsRewardData
        {
            BeginDate = begin,
            EndDate = begin.AddDays(2),
            ItemRecordID = Tables.dataSystem.GetInt("AdsMailWeekendReward", 0),
        };
    }
}
