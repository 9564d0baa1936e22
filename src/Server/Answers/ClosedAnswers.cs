using Vimra.Game;

namespace Vimra.Server;

/// <summary>What this server never runs: adverts.</summary>
static class ClosedAnswers
{
    public static S2C_AdsReward Answer(C2S_AdsReward request, Visit visit) =>
        throw new Refusal(Result.SE_NotAdsRewardTime);
}
