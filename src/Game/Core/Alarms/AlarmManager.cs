namespace Vimra.Game;

/// <summary>
/// Tells which ships and collections have something to take, to upgrade or to look at. It is calculated from the account whenever
/// a screen asks, so that no mark is out of date.
/// </summary>
public sealed class AlarmManager
{
    /// <summary>Makes all screens draw their marks again, after the account has changed.</summary>
    public void SetAlarm() => NetworkManager.Screens.Publish(ScreenEvent.Alarms);

    /// <summary>The possible upgrades of a ship, by its record id; null if the player doesn't have it.</summary>
    public ShipUpgradeInfo? GetShipUpgradeInfo(string id) =>
        NetworkManager.ins.userData.ShipList.TryGetValue(id, out var owned)
        && Data.dataShip.dic.TryGetValue(Utility.ToId(id), out var ship)
            ? new ShipUpgradeInfo(ship, owned)
            : null;

    /// <summary>Whether the player has a ship, by its record id, and can upgrade it in this way now.</summary>
    public bool CanUpgrade(int ship, ShipUpgradeType type) => GetShipUpgradeInfo($"{ship}")?.IsUpgrade(type) == true;

    /// <summary>Whether any ship of a side can be upgraded.</summary>
    public bool IsShipUpgrade(SideType type = SideType.All) =>
        NetworkManager
            .ins.userData.ShipList.Keys.Select(GetShipUpgradeInfo)
            .Any(it => it is not null && (type == SideType.All || it.m_SideType == type) && it.IsUpgrade());

    /// <summary>Whether the reward of any collection mission can be taken.</summary>
    public bool m_IsGetCollectionMisson => Data.dataCollectionMission.dic.Values.Any(CanTake);

    /// <summary>
    /// Whether the reward of a mission can be taken: the mission and all before it in its chain are done, and the reward hasn't
    /// been taken.
    /// </summary>
    public bool CanTake(COL_MISSION_DATA value) =>
        !IsTaken(value)
        && IsReached(value)
        && Data.dataCollectionMission.dicGroup[value.GroupId]
            .TakeWhile(it => it != value.Id)
            .Select(static it => Data.dataCollectionMission.dic[it])
            .All(it => IsTaken(it) || IsReached(it));

    /// <summary>Whether all conditions of a mission are met.</summary>
    public bool CheckColMission(COL_MISSION_DATA value)
    {
        for (int i = 0; i < value.Code.Length; i++)
            if (!IsMet(value.Code[i], value.Value[i], value.Count[i]))
                return false;
        return true;
    }

    /// <summary>Whether one condition of a mission is met: a ship or card of a group, at a grade.</summary>
    public bool IsMet(COL_MISSION_DATA.CODE code, int group, int grade) =>
        code switch
        {
            COL_MISSION_DATA.CODE.BoostCardGrade => Utility.IsGetBoostCardHistory(group, grade),
            COL_MISSION_DATA.CODE.ShipGradeUp => GradeOf(group) >= grade,
            _ => true,
        };

    /// <summary>The ship collections by side, in the order of their table.</summary>
    public ILookup<SideType, UICollectionGroupData> m_ShipGroupDataList =>
        Data
            .dataCollectionShipGroup.m_Dic.Values.Where(static it =>
                Data.dataCollectionShip.m_GroupDic.ContainsKey(it.GroupId)
            )
            .ToLookup(static it => it.SideType, static it => new UICollectionGroupData(it));

    /// <summary>The collections of boost cards.</summary>
    public IEnumerable<UICollectionGroupData> boostGroupList =>
        Data
            .dataCollectionBoostCardGroup.m_Dic.Values.Where(static it =>
                Data.dataCollectionBoostCard.m_GroupDic.ContainsKey(it.GroupId)
            )
            .Select(static it => new UICollectionGroupData(it));

    public bool IsShipGroupAlarm() => ShipGroups.Any(static it => it.IsAlarm);

    public bool IsShipGroupAlarm(SideType type) => m_ShipGroupDataList[type].Any(static it => it.IsAlarm);

    /// <summary>Whether a reward of a ship collection can be taken.</summary>
    /// <param name="groupId">The collection; null for all.</param>
    public bool IsShipGroupMisson(int? groupId = null) =>
        ShipGroups.Any(it => it.IsGetReward && (groupId is null || it.m_GroupShipData!.GroupId == groupId));

    public bool IsBoostGroupAlarm() => boostGroupList.Any(static it => it.IsAlarm);

    IEnumerable<UICollectionGroupData> ShipGroups => m_ShipGroupDataList.SelectMany(static it => it);

    static PLAY_DATA Data => PLAY_DATA.ins;

    static bool IsTaken(COL_MISSION_DATA value) =>
        NetworkManager
            .ins.userData.CollectionMissionList.GetValueOrDefault($"{value.GroupId}")
            ?.Contains(value.GroupDepth) == true;

    bool IsReached(COL_MISSION_DATA value) =>
        NetworkManager.ins.userData.Level >= value.AccountLevel && CheckColMission(value);

    /// <summary>The grade of the player's ship in a group; null if there is none.</summary>
    static int? GradeOf(int group) => Data.dataShip.dic.GetValueOrDefault(Utility.GetShipRecordId(group))?.Grade;
}

public partial class PLAY_DATA
{
    public readonly AlarmManager alram = new();
}
