using Vimra.Game;

namespace Vimra.Server;

/// <summary>What this server never runs: adverts, and events that count what all players spend.</summary>
static class ClosedAnswers
{
    public static S2C_AdsReward Answer(C2S_AdsReward request, Visit visit) =>
        throw new Refusal(Result.SE_NotAdsRewardTime);

    public static S2C_ResEvent Answer(C2S_ResEvent request, Visit visit) =>
        throw new Refusal(Result.SE_NotFoundResEvent);

    public static S2C_ResEventReward Answer(C2S_ResEventReward request, Visit visit) =>
        throw new Refusal(Result.SE_NotFoundResEvent);
}
