namespace Vimra.Game;

/// <summary>Gifts for time: for what the player has flown today, for logging in at a certain hour, and for what all players spend.</summary>
public sealed partial class NetworkManager
{
    /// <param name="ids">Those that the player has flown long enough for.</param>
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
                Screens.Tell(ScreenCall.LoginTimeEvent);
            }
        );

    /// <summary>An advert was watched to its end.</summary>
    public void SendAdsComplete() =>
        Send<S2C_AdsReward>(
            new C2S_AdsReward(),
            reply =>
            {
                (userData.DailyData.AdsCount, userData.AdsDate) = (reply.DailyAdsCount, reply.AdsDate);
                TakeGift(reply.RewardedList);
                Screens.Tell(ScreenCall.Adverts);
                Screens.Tell(ScreenCall.Mails);
            }
        );

    /// <summary>Asks how far an event is that counts what all players spend.</summary>
    public void SendResEvent(int id, Action<S2C_ResEvent> done) => Send(new C2S_ResEvent { ID = id }, done);

    /// <param name="isPersonal">The reward for the player's own share, and not the common one.</param>
    /// <param name="done">Shows the rewards, which the account has by then.</param>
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
        ShowShips(rewards, () => ShowRewardData(rewards));
    }
}
