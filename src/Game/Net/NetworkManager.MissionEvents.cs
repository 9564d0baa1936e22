namespace Vimra.Game;

// Takes the rewards of mission events: for missions, and for points.
public sealed partial class NetworkManager
{
    /// <summary>
    /// Takes the rewards of missions. The screen shows them itself: first what they bring flies to the top bar and to the gauge.
    /// </summary>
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

    /// <summary>Takes a reward for points, and shows it at once.</summary>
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

    [Renewal(RenewalType.RenewalMissionEventList)]
    void UpdateEventMissionData(P_MissionEventData[] value)
    {
        foreach (var it in value)
            SetMissionEvent(it);
        Screens.Publish(ScreenEvent.MissionEvents);
    }

    /// <summary>Removes events that are over. A screen that shows one of them closes itself.</summary>
    [Renewal(RenewalType.RenewalDeleteMissionEventList)]
    void UpdateDeleteEventMissionData(string[] value)
    {
        foreach (string id in value)
            userData.MissionEventList.Remove(id);
        Screens.Publish(ScreenEvent.MissionEvents);
    }

    /// <summary>Takes the new state of a mission event. Screens look their event up again by its id.</summary>
    public void SetMissionEvent(P_MissionEventData source) => userData.MissionEventList[source.EventID] = source;
}
