namespace Vimra.Game;

/// <summary>The state of a reward.</summary>
public enum RewardState
{
    /// <summary>The reward can be taken.</summary>
    GetReward,

    /// <summary>The reward hasn't been earned yet.</summary>
    Normal,

    /// <summary>There is no reward.</summary>
    None,

    /// <summary>The reward has been taken.</summary>
    Complete,
}

/// <summary>The player's progress in a collection of ships or boost cards.</summary>
public sealed class UICollectionGroupData
{
    public UICollectionGroupData(COLLECTION_SHIP_GROUP_DATA group)
    {
        m_GroupShipData = group;
        var ships = PLAY_DATA.ins.dataCollectionShip.m_GroupDic[group.GroupId];
        Count = ships.Count;
        m_GetCount = ships.Count(static it => Utility.IsGetShip(it.ShipGroupId));
        IsShipWaiting = ships.Exists(static it => IsWaiting(Utility.GetShipRecordId(it.ShipGroupId)));
        m_RewardStates = StatesOf(NetworkManager.ins.userData.CollectionGroupList);
    }

    public UICollectionGroupData(COLLECTION_BOOSTCARD_GROUP_DATA group)
    {
        var hub = NetworkManager.ins;
        m_GroupBoostCardData = group;
        var cards = PLAY_DATA.ins.dataCollectionBoostCard.m_GroupDic[group.GroupId];
        Count = cards.Count;
        m_GetCount = cards.Count(static it => Utility.IsGetBoostCardHistory(it.BoostGroupId));
        m_RewardStates = StatesOf(hub.userData.CollectionBoostGroupList);
        IsNewBoostCard = hub.newBoostCard.Exists(it =>
            PLAY_DATA.ins.dataBoostCard.m_Dic.TryGetValue(Utility.ToId(it.RecordID), out var card)
            && cards.Exists(member => member.BoostGroupId == card.GroupId)
        );
    }

    /// <summary>The row of a collection of ships; null for one of boost cards.</summary>
    public COLLECTION_SHIP_GROUP_DATA? m_GroupShipData { get; }

    /// <summary>The row of a collection of boost cards; null for one of ships.</summary>
    public COLLECTION_BOOSTCARD_GROUP_DATA? m_GroupBoostCardData { get; }

    public SideType SideType => Row.SideType;

    public string Name =>
        Utility.GetString(
            Row.StringId,
            m_GroupShipData is null ? PLAY_DATA.ins.strCollectionBoostCardList : PLAY_DATA.ins.strCollectionList,
            isName: true
        );

    public string Image => Row.Image;

    /// <summary>The rewards, each for a number of ships or cards.</summary>
    public COLLECTION_GROUP_REWARD_DATA[] Steps => Row.Reawrds;

    /// <summary>The number of ships or cards in the collection.</summary>
    public int Count { get; }

    /// <summary>This collection with the present data of the account.</summary>
    public UICollectionGroupData Now => m_GroupShipData is { } ships ? new(ships) : new(m_GroupBoostCardData!);

    public bool IsCollectionShip(int shipGroupId) =>
        m_GroupShipData is { } ships
        && PLAY_DATA.ins.dataCollectionShip.m_GroupDic[ships.GroupId].Exists(it => it.ShipGroupId == shipGroupId);

    /// <summary>The ships of the collection: those of the player as they are, the others as they are first obtained.</summary>
    public IEnumerable<SHIP_DATA> Ships =>
        (PLAY_DATA.ins.dataCollectionShip.m_GroupDic.GetValueOrDefault(m_GroupShipData?.GroupId ?? 0) ?? [])
            .Select(static it =>
                PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.GetShipRecordId(it.ShipGroupId))
                ?? PLAY_DATA.ins.dataShip.GetShipDataToGroupID(it.ShipGroupId)
            )
            .OfType<SHIP_DATA>();

    /// <summary>The cards of the collection, by row id: the player's best of each kind, else the first grade.</summary>
    public IEnumerable<int> BoostCards =>
        (PLAY_DATA.ins.dataCollectionBoostCard.m_GroupDic.GetValueOrDefault(m_GroupBoostCardData?.GroupId ?? 0) ?? [])
            .Select(static it =>
                Utility.GetBoostCardRecordId(it.BoostGroupId) is > 0 and var best
                    ? best
                    : PLAY_DATA.ins.dataBoostCard.GetBoostCardDataToGroupID(it.BoostGroupId)?.Id ?? 0
            )
            .Where(static it => it > 0);

    /// <summary>The number of ships that the player has, or of cards that the player has ever had.</summary>
    public int m_GetCount { get; }

    /// <summary>The state of each reward.</summary>
    public RewardState[] m_RewardStates { get; }

    /// <summary>Whether the collection has a card that the player hasn't looked at.</summary>
    public bool IsNewBoostCard { get; }

    /// <summary>Whether one of the ships is new, can reach its next grade or has completed a mission.</summary>
    public bool IsShipWaiting { get; }

    public bool IsGetReward => m_RewardStates.Contains(RewardState.GetReward);

    public bool IsAlarm => IsGetReward || IsNewBoostCard || IsShipWaiting;

    COLLECTION_GROUP_DATA Row => (COLLECTION_GROUP_DATA?)m_GroupShipData ?? m_GroupBoostCardData!;

    static bool IsWaiting(int ship) =>
        PLAY_DATA.ins.alram.GetShipUpgradeInfo($"{ship}") is { } info
        && (
            NetworkManager.ins.newCollectionShip.Contains(ship)
            || info.IsUpgrade(ShipUpgradeType.Grade)
            || info.m_IsCheckMission
        );

    /// <param name="taken">For each collection, the numbers of the rewards that have been taken, from 1.</param>
    RewardState[] StatesOf(IReadOnlyDictionary<string, int[]> taken)
    {
        int[] done = taken.GetValueOrDefault($"{Row.GroupId}", []);
        return [.. Steps.Select((step, i) => StateOf(step, isTaken: done.Contains(i + 1)))];
    }

    RewardState StateOf(COLLECTION_GROUP_REWARD_DATA step, bool isTaken) =>
        step.RewardCondition <= 0 ? RewardState.None
        : m_GetCount < step.RewardCondition ? RewardState.Normal
        : isTaken ? RewardState.Complete
        : RewardState.GetReward;
}
