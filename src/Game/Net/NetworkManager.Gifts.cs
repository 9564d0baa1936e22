namespace Vimra.Game;

// Takes gifts: for the time in the game today, for logging in at a certain hour, for adverts, and for spending.
public sealed partial class NetworkManager
{
    /// <summary>The larger gift for adverts on weekends; null until the server has told of it.</summary>
    public P_AdsRewardData? adsData;

    /// <summary>The hours at which players who are in the game get a gift; null until the server has told of them.</summary>
    public P_LoginTimeEventData? m_LoginTimeEventData;

    /// <param name="ids">The ids of gifts for which the player has been in the game long enough.</param>
    public void SendPlayTimeReward(List<int> ids, Action? done = null) =>
        Send<S2C_PlayTimeReward>(
            new C2S_PlayTimeReward { ID = ids, PlayTime = PLAY_DATA.ins.GetAccumulatedTime() },
            reply =>
            {
                userData.DailyData.PlayTimeReward = reply.PlayTimeReward;
                PLAY_DATA.ins.m_LocalData.SaveAccumulatedTime(PLAY_DATA.ins.GetAccumulatedTime());
                TakeGift(reply.RewardList);
                done?.Invoke();
            }
        );

    public void SendLoginTimeEventReward() =>
        Send<S2C_LoginTimeEventReward>(
            new C2S_LoginTimeEventReward(),
            reply =>
            {
                userData.LoginTimeEventDate = reply.LoginTimeEventDate;
                TakeGift(reply.RewardedList);
                Screens.Publish(ScreenEvent.LoginTimeEvent);
            }
        );

    /// <summary>Takes the gift for an advert that was watched to its end.</summary>
    public void SendAdsComplete() =>
        Send<S2C_AdsReward>(
            new C2S_AdsReward(),
            reply =>
            {
                userData.DailyData.AdsCount = reply.DailyAdsCount;
                userData.AdsDate = reply.AdsDate;
                TakeGift(reply.RewardedList);
                Screens.Publish(ScreenEvent.Adverts);
                Screens.Publish(ScreenEvent.Mails);
            }
        );

    /// <summary>Asks for the progress of an event that rewards spending.</summary>
    public void SendResEvent(int id, Action<S2C_ResEvent> done) => Send(new C2S_ResEvent { ID = id }, done);

    /// <param name="isPersonal">Whether to take the reward for the player's own spending, or that for the spending of all
    /// players.</param>
    /// <param name="done">Runs when the rewards are credited, to show them.</param>
    public void SendResEventReward(int id, bool isPersonal, Action<S2C_ResEventReward> done) =>
        Send<S2C_ResEventReward>(
            new C2S_ResEventReward { ID = id, Personal = isPersonal },
            reply =>
            {
                SetRewardData(reply.RewardList);
                done(reply);
            }
        );

    void TakeGift(List<P_RewardedData> rewards)
    {
        SetRewardData(rewards);
        ShowRewardData(rewards);
    }

    [Renewal(RenewalType.RenewalAdsReward)]
    void UpdateAdsData(P_AdsRewardData value)
    {
        adsData = value;
        Screens.Publish(ScreenEvent.Adverts);
    }

    [Renewal(RenewalType.RenewalLoginTimeEvent)]
    void UpdateRenewalLoginTimeEvent(P_LoginTimeEventData value)
    {
        m_LoginTimeEventData = value;
        Screens.Publish(ScreenEvent.LoginTimeEvent);
    }
}
