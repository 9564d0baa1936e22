namespace Vimra.Game;

/// <summary>What the missions of events bring, and their points.</summary>
public sealed partial class NetworkManager
{
    /// <param name="missionList">By event, the places of the missions in its list.</param>
    /// <param name="done">Shows what they have brought, which the account has by then.</param>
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
                SetRewardData(reply.RewardedList);
                done(reply);
                Screens.Tell(ScreenCall.MissionEvents);
            }
        );

    /// <param name="pointIndex">The gift's place among those for the event's points.</param>
    public RequestInfo? SendMissionEventPointReward(string eventID, int pointIndex, Action done) =>
        Send<S2C_MissionEventGageReward>(
            new C2S_MissionEventGageReward { EventID = eventID, GageIndex = pointIndex },
            reply =>
            {
                if (reply.MissionEventData is { } running)
                    SetMissionEvent(running);
                SetRewardData(reply.RewardedList);
                ShowShips(reply.RewardedList, () => ShowRewardData(reply.RewardedList));
                done();
                Screens.Tell(ScreenCall.MissionEvents);
            }
        );
}
