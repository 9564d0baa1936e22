using Vimra.Game;

namespace Vimra.Server;

/// <summary>The gift for watching one of the game's own films: a few times a day, with a pause after each.</summary>
static class AdvertAnswers
{
    public static S2C_AdsReward Answer(C2S_AdsReward request, Visit visit)
    {
        visit.CheckOpen(UNLOCK_CONTENTS.Mail_AD);
        var (data, today) = (visit.Data, visit.Data.DailyData);
        Refusal.Unless(today.AdsCount < Value("AdsMailGet", 0), Result.SE_NotAdsRewardTime);
        Refusal.Unless(data.AdsDate.AddMinutes(Value("AdsMailCoolTime", 0)) <= visit.Now, Result.SE_NotAdsRewardTime);
        visit.CheckRoom(RewardType.Item, 1);
        data.AdsDate = visit.Now;
        return new S2C_AdsReward
        {
            AdsDate = data.AdsDate,
            DailyAdsCount = ++today.AdsCount,
            RewardedList = visit.Give(RewardType.Item, Value("AdsMailReward", 0), 1),
        };
    }
}
