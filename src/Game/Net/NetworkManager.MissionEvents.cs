namespace Vimra.Game;

/// <summary>Takes the rewards of mission events: for missions, and for points.</summary>
public sealed partial class NetworkManager
{
    /// <param name="missionList">By event id, the indices of the missions in its list.</param>
    /// <param name="done">Runs when the rewards are credited, to show them. The top bar then waits for
    /// <see cref="ScreenEvent.Goods"/>.</param>
    public RequestInfo? SendMissionEventReward(
        OrderedDictionary<string, List<int>> missionList,
        Action<S2C_MissionEventReward> done
    ) =>
        Send<S2C_MissionEventReward>(
            new C2S_MissionEventReward { MissionList = missionList },
            reply =>
            {
                foreach (var running in reply.MissionEventList)
                    SetMissionEvent(running);
                SetRewardData(reply.RewardedList, is_top: false);
                done(reply);
                Screens.Publish(ScreenEvent.MissionEvents);
            }
        );

    /// <param name="pointIndex">The index of the reward among those for the event's points.</param>
    public RequestInfo? SendMissionEventPointReward(string eventID, int pointIndex) =>
        Send<S2C_MissionEventGageReward>(
            new C2S_MissionEventGageReward { EventID = eventID, GageIndex = pointIndex },
            reply =>
            {
                if (reply.MissionEventData is { } running)
                    SetMissionEvent(running);
                SetRewardData(reply.RewardedList);
                ShowShips(reply.RewardedList, () => ShowRewardData(reply.RewardedList));
                Screens.Publish(ScreenEvent.MissionEvents);
            }
        );
}
