namespace Vimra.Game;

// Requests to improve ships and boost cards. Replies bring the new state of the ship.
public sealed partial class NetworkManager
{
    /// <summary>The record ids of ships that the hangar has not shown yet, by side.</summary>
    public readonly Dictionary<SideType, List<int>> newShip = new()
    {
        [SideType.LightSide] = [],
        [SideType.DarkSide] = [],
    };

    /// <summary>New ships that the collection has not shown yet, even if the hangar has.</summary>
    public readonly HashSet<int> newCollectionShip = [];

    /// <summary>Own ships that have gained a level since the hangar last showed them.</summary>
    public readonly HashSet<string> raisedShips = [];

    /// <summary>The ship that has last risen to another grade.</summary>
    public P_ShipData upgradedShip = new();

    /// <summary>Cards of kinds that the player has not seen yet, by their own id and the id of their kind.</summary>
    public readonly List<(string ItemID, string RecordID)> newBoostCard = [];

    /// <param name="packet">Holds the ship, the flight log and how many of it to use, with the level and the stock that the
    /// player sees.</param>
    /// <param name="done">Gets the new state of the ship, as with the requests below.</param>
    public void SendUserShipUseExpItem(C2S_ShipExpUp packet, Action<P_ShipData>? done = null) =>
        SendStep<S2C_ShipExpUp>(
            packet,
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                TakeShip(reply.ShipData, done);
            }
        );

    /// <summary>Raises a ship to its next grade, or builds one of a group that the player doesn't have.</summary>
    /// <param name="tapeDriveItemCount">The number of its data tapes that the player has.</param>
    public void SendUserShipUpgrade(int Groupid, int tapeDriveItemCount, Action<P_ShipData>? done = null) =>
        SendStep<S2C_ShipGradeUp>(
            new C2S_ShipGradeUp { GroupID = Groupid, TapeDriveItemCount = tapeDriveItemCount },
            reply =>
            {
                SetRewardData(reply.Pay);
                if (reply.DecalItemData is { } decal)
                    userData.HiddenItemList[decal.RecordID] = decal;
                if (reply.ShipData is { } ship)
                    Rename(reply.PrevShipRecordID, ship);
                userData.FlagShip = reply.FlagShip;
                TakeShip(reply.ShipData, done);
                if (reply.ShipData is null)
                    return;
                upgradedShip = reply.ShipData;
                Screens.Publish(ScreenEvent.ShipGradeUp);
            }
        );

    /// <param name="tabid">The part, from 1.</param>
    /// <param name="level">The part's level that the player sees.</param>
    public void SendUserShipPartsUpgradeReward(
        string recordID,
        int tabid,
        int level,
        Action<P_ShipData>? done = null
    ) =>
        SendStep<S2C_ShipPartsUp>(
            new C2S_ShipPartsUp
            {
                RecordID = recordID,
                TabID = tabid,
                CurPartsLevel = level,
            },
            reply =>
            {
                SetRewardData(reply.Pay);
                TakeShip(reply.ShipData, done);
            }
        );

    public void SendUserShipSkillUpgradeReward(
        string recordID,
        string skillrecordID,
        Action<P_ShipData>? done = null
    ) =>
        SendStep<S2C_ShipSkillUp>(
            new C2S_ShipSkillUp { RecordID = recordID, SkillRecordID = skillrecordID },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                TakeShip(reply.ShipData, done);
            }
        );

    /// <summary>Raises the level of a wingman's place, which makes wingmen there more useful.</summary>
    /// <param name="wingIndex">From 0.</param>
    /// <param name="level">The place's level that the player sees.</param>
    public void SendUserShipWingmanLevelUp(string shipid, int wingIndex, int level, Action<P_ShipData>? done = null) =>
        Send<S2C_ShipWingUp>(
            new C2S_ShipWingUp
            {
                RecordID = shipid,
                WingIndex = wingIndex,
                CurWingLevel = level,
            },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                TakeShip(reply.ShipData, done);
            }
        );

    public RequestInfo? SendChangeDecal(int valueRecord, int valueDecal, Action<P_ShipData>? done = null) =>
        Send<S2C_ShipDecal>(
            new C2S_ShipDecal { RecordID = $"{valueRecord}", DecalRecordID = $"{valueDecal}" },
            reply => TakeShip(reply.ShipData, done)
        );

    /// <param name="boostid">The card's own id.</param>
    /// <param name="equip">Whether to put the card on, or to take it off.</param>
    public void SendUserShipBoostCardEquip(
        int shipid,
        string boostid,
        bool equip,
        int slotidx,
        Action<P_ShipData>? done = null
    ) =>
        SendStep<S2C_EquipBoostCard>(
            new C2S_EquipBoostCard
            {
                RecordID = $"{shipid}",
                ItemID = boostid,
                Equip = equip,
                SlotIndex = slotidx,
            },
            reply =>
            {
                Service<IPractice>.Found?.RemoveBoostCardData();
                foreach (var card in reply.BoostCardList)
                    SetUserBoostCardData(card);
                TakeShip(reply.ShipData, done);
            }
        );

    /// <summary>Enhances a card with another one of its kind, which is used up.</summary>
    public void SendUserShipBoostCardUpgrade(string upgradeid, string removeid, Action<P_BoostCardData>? done = null) =>
        Send<S2C_UpgradeBoostCard>(
            new C2S_UpgradeBoostCard { ItemID = upgradeid, RemoveItemID = removeid },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                RemoveBoostCard(reply.RemoveItemID);
                if (reply.BoostCardData is not { } card)
                    return;
                SetUserBoostCardData(card);
                TellShips();
                done?.Invoke(card);
            }
        );

    /// <param name="selllist">The cards' own ids.</param>
    public void SendUserShipBoostCardSell(List<string> selllist, Action<List<P_RewardedData>>? done = null) =>
        Send<S2C_SellBoostCard>(
            new C2S_SellBoostCard { SellList = selllist },
            reply =>
            {
                SetRewardData(reply.RewardedList);
                foreach (string id in reply.SellList)
                    RemoveBoostCard(id);
                TellShips();
                done?.Invoke(reply.RewardedList);
            }
        );

    /// <summary>Asks what the player would get back for resetting a ship.</summary>
    public RequestInfo? SendUserShipInitCheck(string shipId, Action<List<P_RewardData>> done) =>
        Send<S2C_ShipInitCheck>(new C2S_ShipInitCheck { RecordID = shipId }, reply => done(reply.RewardList));

    /// <summary>Takes a ship back to its first level.</summary>
    /// <param name="done">Gets the answer, with what has come back for it.</param>
    public void SendUserShipInit(string shipId, Action<S2C_ShipInit>? done = null) =>
        Send<S2C_ShipInit>(
            new C2S_ShipInit { RecordID = shipId },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                SetRewardData(reply.RewardedList);
                userData.DailyData.ShipInitCharge = reply.DailyShipInitCharge;
                foreach (var card in reply.BoostCardList)
                    SetUserBoostCardData(card);
                TakeShip(reply.ShipData, done: null);
                done?.Invoke(reply);
            }
        );

    public void SendUserShipMissionReward(string recordID, string missionRecordID) =>
        SendUserShipMissionRewardAll(recordID, [missionRecordID]);

    /// <param name="rewardAbleList">The missions, all of them done.</param>
    public void SendUserShipMissionRewardAll(string recordID, List<string> rewardAbleList) =>
        Send<S2C_ShipMissionReward>(
            new C2S_ShipMissionReward { RecordID = recordID, MissionRecordIDList = rewardAbleList },
            reply =>
            {
                SetRewardData(reply.RewardedList);
                TakeShip(reply.ShipData, done: null);
                ShowRewardData(reply.RewardedList);
            }
        );

    /// <summary>Stores the new state of a card, and its kind for the collection.</summary>
    void SetUserBoostCardData(P_BoostCardData data)
    {
        userData.BoostCardList[data.ItemID] = data;
        userData.BoostCardHistory.Add(data.RecordID);
    }

    void RemoveBoostCard(string id)
    {
        userData.BoostCardList.Remove(id);
        foreach (var ship in userData.ShipList.Values)
            ship.BoostCard = [.. ship.BoostCard.Select(it => it == id ? "" : it)];
    }

    /// <summary>
    /// Replaces a ship's record id, as each grade has its own. The ship keeps its place in the list and its cards, and stays lent.
    /// </summary>
    /// <param name="before">The record id of the old grade; empty for a ship that is new.</param>
    void Rename(string before, P_ShipData ship)
    {
        if (string.IsNullOrEmpty(before) || !userData.ShipList.ContainsKey(before))
            return;
        userData.ShipList = new(
            userData.ShipList.Select(it => it.Key == before ? KeyValuePair.Create(ship.RecordID, ship) : it)
        );
        foreach (var card in userData.BoostCardList.Values.Where(it => it.ShipRecordID == before))
            card.ShipRecordID = ship.RecordID;
        if (PLAY_DATA.ins.pGuildData?.ShareShip is { } lent && lent.ShipID == before)
            lent.ShipID = ship.RecordID;
    }

    /// <summary>
    /// Stores the new state of a ship, and updates all screens that show it before <paramref name="done"/> runs.
    /// </summary>
    /// <param name="ship">Null if the reply has none. Nothing happens then.</param>
    void TakeShip(P_ShipData? ship, Action<P_ShipData>? done)
    {
        if (ship is null)
            return;
        CreditShip(ship);
        TellShips();
        done?.Invoke(ship);
    }

    /// <summary>Calculates the power of all ships again, and updates the screens that show them.</summary>
    public void TellShips()
    {
        PLAY_DATA.ins.dataTotalAPValue.Reset(userData);
        Screens.Publish(ScreenEvent.Ships);
        PLAY_DATA.ins.alram.SetAlarm();
    }
}
