namespace Vimra.Game;

/// <summary>How a reward stands.</summary>
public enum RewardState
{
    /// <summary>It can be taken.</summary>
    GetReward,
    Normal,
    None,

    /// <summary>It has been taken.</summary>
    Complete,
}

/// <summary>How far the player has come with a collection of ships or boost cards.</summary>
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

    // The row of its kind; the other one is missing.
    public COLLECTION_SHIP_GROUP_DATA? m_GroupShipData { get; }
    public COLLECTION_BOOSTCARD_GROUP_DATA? m_GroupBoostCardData { get; }
    public SideType SideType { get; }

    public string Name =>
        m_GroupShipData is { } ships
            ? Utility.GetString(ships.StringId, PLAY_DATA.ins.strCollectionList, isName: true)
            : Utility.GetString(m_GroupBoostCardData!.StringId, PLAY_DATA.ins.strCollectionBoostCardList, isName: true);

    public string Image => m_GroupShipData?.Image ?? m_GroupBoostCardData!.Image;

    /// <summary>What so many of it bring.</summary>
    public COLLECTION_GROUP_REWARD_DATA[] Steps => m_GroupShipData?.Reawrds ?? m_GroupBoostCardData!.Reawrds;

    /// <summary>How many belong to it.</summary>
    public int Count =>
        m_GroupShipData is { } ships
            ? PLAY_DATA.ins.dataCollectionShip.m_GroupDic[ships.GroupId].Count
            : PLAY_DATA.ins.dataCollectionBoostCard.m_GroupDic[m_GroupBoostCardData!.GroupId].Count;

    /// <summary>The same group, as the account has it now.</summary>
    public UICollectionGroupData Now => m_GroupShipData is { } ships ? new(ships) : new(m_GroupBoostCardData!);

    public bool IsCollectionShip(int shipGroupId) =>
        m_GroupShipData is { } ships
        && PLAY_DATA.ins.dataCollectionShip.m_GroupDic[ships.GroupId].Exists(it => it.ShipGroupId == shipGroupId);

    public bool HasCard(int cardGroup) =>
        m_GroupBoostCardData is { } cards
        && PLAY_DATA.ins.dataCollectionBoostCard.m_GroupDic[cards.GroupId].Exists(it => it.BoostGroupId == cardGroup);

    /// <summary>Its ships: the player's own, the others as they can first be had.</summary>
    public IEnumerable<SHIP_DATA> Ships =>
        (PLAY_DATA.ins.dataCollectionShip.m_GroupDic.GetValueOrDefault(m_GroupShipData?.GroupId ?? 0) ?? [])
            .Select(static it =>
                PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.GetShipRecordId(it.ShipGroupId))
                ?? PLAY_DATA.ins.dataShip.GetShipDataToGroupID(it.ShipGroupId)
            )
            .OfType<SHIP_DATA>();

    /// <summary>Its boost cards, by the ids of their rows: the best that the player has of each kind, else the first grade.</summary>
    public IEnumerable<int> BoostCards =>
        (PLAY_DATA.ins.dataCollectionBoostCard.m_GroupDic.GetValueOrDefault(m_GroupBoostCardData?.GroupId ?? 0) ?? [])
            .Select(static it =>
                Utility.GetBoostCardRecordId(it.BoostGroupId) is > 0 and var best
                    ? best
                    : PLAY_DATA.ins.dataBoostCard.GetBoostCardDataToGroupID(it.BoostGroupId)?.Id ?? 0
            )
            .Where(static it => it > 0);

    /// <summary>Ships or cards of the collection that the player has, or has had.</summary>
    public int m_GetCount { get; }

    /// <summary>For each step of the collection.</summary>
    public RewardState[] m_RewardStates { get; }

    /// <summary>There is a card that the player has not looked at.</summary>
    public bool IsNewBoostCard { get; }

    /// <summary>One of its ships is new, can reach the next grade or has done a mission.</summary>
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

    /// <param name="taken">The numbers of the steps that have been rewarded, from 1 on.</param>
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
