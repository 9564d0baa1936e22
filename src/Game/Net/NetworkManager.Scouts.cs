namespace Vimra.Game;

// Sends ships on errands, and receives them with their rewards.
public sealed partial class NetworkManager
{
    /// <summary>The ids of errands that the player has not seen yet, by side. The values are always true.</summary>
    public readonly Dictionary<SideType, Dictionary<int, bool>> newScout = new()
    {
        [SideType.LightSide] = [],
        [SideType.DarkSide] = [],
    };

    /// <summary>The ids of special errands that have just been found, until a popup has announced them.</summary>
    public readonly List<string> newSpecialScout = [];

    /// <summary>Sends ships on an errand.</summary>
    /// <param name="userID">The id of the companion; empty for none.</param>
    /// <param name="shipId">The companion's ship.</param>
    /// <param name="_shipArr">The ships, by their record ids.</param>
    /// <param name="done">Runs when they are on their way.</param>
    public void SendScoutStart(
        SCOUT_DATA _scoutData,
        string userID,
        string shipId,
        IEnumerable<int> _shipArr,
        EPartyType partyType,
        Action done
    ) =>
        SendStep(
            new C2S_Scout
            {
                RecordID = $"{_scoutData.Id}",
                ShipList = [.. _shipArr.Select(static it => $"{it}")],
                PartyUserID = userID,
                PartyUserFlagShip = shipId,
                PartyType = partyType,
            },
            (S2C_Scout reply) =>
            {
                TakeScouts(reply.ScoutGroupData, reply.ShipList);
                SetRewardData(reply.Pay, valueRefresh: true);
                if (userID.Length > 0)
                    LetRest(userID, partyType, reply.FriendCoolEndTime, _scoutData.Side_Type);
                Screens.Publish(ScreenEvent.Scouts);
                done();
            }
        );

    /// <summary>Receives the ships of an errand.</summary>
    /// <param name="cost">The price for having them back early; 0 if they have come home.</param>
    /// <param name="done">Gets the reply, whose rewards are credited by then.</param>
    public void SendScoutClear(SCOUT_DATA _scoutData, int cost, Action<S2C_ScoutReward> done) =>
        SendStep(
            new C2S_ScoutReward { RecordID = $"{_scoutData.Id}", Cost = cost },
            (S2C_ScoutReward reply) =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                TakeScouts(reply.ScoutGroupData, reply.ShipList);
                SetRewardData(reply.RewardedList);
                SetRewardData(reply.ExRewardedList);
                SetRewardData(reply.PartyRewardedList);
                SetRewardData(reply.SocialPoint, valueRefresh: true);
                PLAY_DATA.ins.toastScoutCheck.Remove($"{_scoutData.Id}");
                PLAY_DATA.ins.alram.SetAlarm();
                Screens.Publish(ScreenEvent.Scouts);
                done(reply);
                // The companion rests now, and the guild has earned something.
                SendFriendList();
                if (PLAY_DATA.ins.pGuildData is not null)
                    SendGuild();
            }
        );

    /// <summary>
    /// Whether a ship is on an errand, or has come home with rewards that have not been taken. Only the list of errands counts,
    /// not the clock.
    /// </summary>
    public bool IsShipDoingScout(string shipRecordID) => userData.IsShipDoingScout(shipRecordID);

    /// <summary>Lets the companion rest until the given time before the next errand.</summary>
    void LetRest(string companion, EPartyType type, DateTime until, SideType side)
    {
        switch (type)
        {
            case EPartyType.Friend:
                Friends.scoutCoolList[companion] = until;
                break;
            case EPartyType.Guild:
                PLAY_DATA.ins.SetGuildScoutCollTime(companion, until);
                break;
        }
        // The recommended stranger goes, even if another companion was chosen.
        PLAY_DATA.ins.CheckPasserbyTime(PLAY_DATA.ins.GetPasserby(side, -1)?.UserData?._id);
    }

    void TakeScouts(P_ScoutGroupData? scouts, List<P_ShipData> ships)
    {
        userData.ScoutGroupData = scouts ?? userData.ScoutGroupData;
        foreach (var ship in ships)
            if (userData.ShipList.ContainsKey(ship.RecordID))
                userData.ShipList[ship.RecordID] = ship;
        Screens.Publish(ScreenEvent.Ships);
    }
}

public sealed partial class P_UserData
{
    public bool IsShipDoingScout(string id) =>
        ShipList.TryGetValue(id, out var ship)
        && ship.ScoutRecordID is { Length: > 0 } errand
        && ScoutGroupData.ScoutList.TryGetValue(errand, out var scout)
        && ship.ScoutEndDate >= scout.EndDate;
}
