namespace Vimra.Game;

/// <summary>The state of a reward.</summary>
public enum RewardState
{
    /// <summary>The reward can be taken.</summary>
    GetReward,
    Normal,
    None,

    /// <summary>The reward has been taken.</summary>
    Complete,
}

/// <summary>The player's progress in a collection of ships or boost cards.</summary>
public sealed class UICollectionGroupData
{
    public UICollectionGroupData(COLLECTION_SHIP_GROUP_DATA group)
    {
        var account = NetworkManager.ins.userData;
        (m_GroupShipData, SideType) = (group, group.SideType);
        var ships = PLAY_DATA.ins.dataCollectionShip.m_GroupDic[group.GroupId];
        m_GetCount = ships.Count(static it => Utility.IsGetShip(it.ShipGroupId));
        IsShipWaiting = ships.Exists(static it => IsWaiting(Utility.GetShipRecordId(it.ShipGroupId)));
        m_RewardStates = States(group.Reawrds, account.CollectionGroupList.GetValueOrDefault($"{group.GroupId}"));
    }

    public UICollectionGroupData(COLLECTION_BOOSTCARD_GROUP_DATA group)
    {
        var hub = NetworkManager.ins;
        (m_GroupBoostCardData, SideType) = (group, group.SideType);
        var cards = PLAY_DATA.ins.dataCollectionBoostCard.m_GroupDic[group.GroupId];
        m_GetCount = cards.Count(static it => Utility.IsGetBoostCardHistory(it.BoostGroupId));
        m_RewardStates = States(
            group.Reawrds,
            hub.userData.CollectionBoostGroupList.GetValueOrDefault($"{group.GroupId}")
        );
        IsNewBoostCard = hub.newBoostCard.Exists(it =>
            PLAY_DATA.ins.dataBoostCard.m_Dic.TryGetValue(Utility.ToId(it.RecordID), out var card)
            && cards.Exists(member => member.BoostGroupId == card.GroupId)
        );
    }

    // The row of the collection. One of the two is null.
    public COLLECTION_SHIP_GROUP_DATA? m_GroupShipData { get; }
    public COLLECTION_BOOSTCARD_GROUP_DATA? m_GroupBoostCardData { get; }
    public SideType SideType { get; }

    public string Name =>
        m_GroupShipData is { } ships
            ? Utility.GetString(ships.StringId, PLAY_DATA.ins.strCollectionList, isName: true)
            : Utility.GetString(m_GroupBoostCardData!.StringId, PLAY_DATA.ins.strCollectionBoostCardList, isName: true);

    public string Image => m_GroupShipData?.Image ?? m_GroupBoostCardData!.Image;

    /// <summary>The rewards, each for a number of ships or cards.</summary>
    public COLLECTION_GROUP_REWARD_DATA[] Steps => m_GroupShipData?.Reawrds ?? m_GroupBoostCardData!.Reawrds;

    /// <summary>The number of ships or cards in the collection.</summary>
    public int Count =>
        m_GroupShipData is { } ships
            ? PLAY_DATA.ins.dataCollectionShip.m_GroupDic[ships.GroupId].Count
            : PLAY_DATA.ins.dataCollectionBoostCard.m_GroupDic[m_GroupBoostCardData!.GroupId].Count;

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

    static bool IsWaiting(int ship) =>
        PLAY_DATA.ins.alram.GetShipUpgradeInfo($"{ship}") is { } info
        && (
            NetworkManager.ins.newCollectionShip.Contains(ship)
            || info.IsUpgrade(ShipUpgradeType.Grade)
            || info.m_IsCheckMission
        );

    /// <param name="taken">The numbers of the rewards that have been taken, from 1.</param>
    RewardState[] States(COLLECTION_GROUP_REWARD_DATA[] steps, int[]? taken) =>
        [
            .. steps.Select(
                (step, i) =>
                    step.RewardCondition <= 0 ? RewardState.None
                    : m_GetCount < step.RewardCondition ? RewardState.Normal
                    : taken?.Contains(i + 1) == true ? RewardState.Complete
                    : RewardState.GetReward
            ),
        ];
}
