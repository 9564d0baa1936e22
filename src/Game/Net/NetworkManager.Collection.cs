namespace Vimra.Game;

// Takes the rewards of the collection: for steps of its groups, and for its missions.
public sealed partial class NetworkManager
{
    /// <param name="rewardId">The step, from 1.</param>
    public void SendRewardCollectionShipGroup(int group, int rewardId) =>
        Send<S2C_CollectionGroupReward>(
            new C2S_CollectionGroupReward { Group = group, RewardID = rewardId },
            reply =>
            {
                userData.CollectionGroupList = reply.CollectionGroupList;
                TakeFromCollection(reply.RewardedList);
            }
        );

    /// <param name="rewardId">The step, from 1.</param>
    public void SendBoostCollectionGroupReward(int group, int rewardId) =>
        Send<S2C_BoostCollectionGroupReward>(
            new C2S_BoostCollectionGroupReward { Group = group, RewardID = rewardId },
            reply =>
            {
                userData.CollectionBoostGroupList = reply.BoostCollectionGroupList;
                TakeFromCollection(reply.RewardedList);
            }
        );

    public void SendCollectionMission(string value) => SendCollectionMissionAll([value]);

    public void SendCollectionMissionAll(List<string> value) =>
        Send<S2C_CollectionMissionReward>(
            new C2S_CollectionMissionReward { RecordIDList = value },
            reply =>
            {
                userData.CollectionMissionList = reply.CollectionMissionList;
                TakeFromCollection(reply.RewardedList);
            }
        );

    /// <summary>Credits and shows rewards. Setting the alarms also lets the collection's screens draw anew.</summary>
    void TakeFromCollection(List<P_RewardedData> rewards)
    {
        SetRewardData(rewards);
        ShowRewardData(rewards);
        PLAY_DATA.ins.alram.SetAlarm();
    }
}
