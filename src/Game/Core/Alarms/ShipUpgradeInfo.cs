namespace Vimra.Game;

/// <summary>The kinds of upgrades of a ship.</summary>
public enum ShipUpgradeType
{
    Grade,
    Level,
    Skill,
    Parts,

    /// <summary>A paint that the player hasn't seen.</summary>
    Decal,

    /// <summary>A reset to level 1.</summary>
    ShipInit,
}

/// <summary>The upgrades of a ship that are possible now, with what the account has.</summary>
public sealed class ShipUpgradeInfo(SHIP_DATA shipData, P_ShipData userShipData)
{
    public SideType m_SideType => shipData.type_side;

    /// <summary>Whether the ship gets a mark. Resetting it to level 1 is always possible, so ShipInit doesn't count.</summary>
    public bool IsUpgrade() => IsCheckGradeUp || IsCheckLevelUp || IsCheckSkillUp || IsCheckPartsUp || IsCheckNewDecal;

    public bool IsUpgrade(ShipUpgradeType type) =>
        type switch
        {
            ShipUpgradeType.Grade => IsCheckGradeUp,
            ShipUpgradeType.Level => IsCheckLevelUp,
            ShipUpgradeType.Skill => IsCheckSkillUp,
            ShipUpgradeType.Parts => IsCheckPartsUp,
            ShipUpgradeType.Decal => IsCheckNewDecal,
            _ => IsCheckShipInit,
        };

    /// <summary>Whether a learnt skill can have its next level. Skills are learnt by themselves.</summary>
    public bool IsShipSkillUpgrade(SHIP_SKILL_DATA skill) =>
        userShipData.SkillList.TryGetValue($"{skill.SkillId}", out int level)
        && level >= 1
        && Data.dataShipSkillLevel.StepAfter(skill, level) is { Condition_ShipLevel: >= 1 } step
        && Account.Money >= step.Cost
        && step.IsOpenFor(shipData, userShipData);

    /// <param name="slot">The part, from 0.</param>
    public bool IsShipPartsUpgrade(int slot)
    {
        var levels = Data.dataShipParts.m_Dic.GetValueOrDefault(shipData.ShipGroupId)?.ElementAtOrDefault(slot);
        int level = userShipData.Parts.ElementAtOrDefault(slot);
        if (levels is null || level < 1 || level >= levels.Count)
            return false;
        var step = levels[level - 1];
        var next = levels[level];
        return next.IsOpenFor(userShipData.Level, shipData.Grade)
            && Account.Money >= step.Cost
            && step.NeedItems.Zip(step.Needcounts).All(static it => Utility.GetItemCount(it.First) >= it.Second);
    }

    /// <summary>
    /// Whether the reward of a mission can be taken. Missions with random boxes don't count, so that the player opens those in
    /// person.
    /// </summary>
    public bool m_IsCheckMission =>
        NetworkManager
            .ins.dataShipMissionRe.GetValueOrDefault($"{shipData.ShipGroupId}")
            ?.Values.Any(it =>
                !it.Rewarded
                && Data.dataShipMission.dic.TryGetValue(Utility.ToId(it.RecordID), out var mission)
                && it.Count >= mission.missionCount
                && !mission.HasRandomBox
            ) == true;

    static PLAY_DATA Data => PLAY_DATA.ins;

    static P_UserData Account => NetworkManager.ins.userData;

    bool IsCheckGradeUp =>
        shipData.NextGrade is { } next
        && Account.Money >= next.Cost
        && Utility.GetItemCount(next.TapeDriveItemId) >= next.TapeDriveItemCount
        && userShipData.Level >= next.Condition_ShipLevel;

    bool IsCheckLevelUp =>
        Data.lvShip.dic.ContainsKey(userShipData.Level + 1)
        && userShipData.Level < Data.lvShip.GetGradeMaxLevel(shipData.Grade)
        && Account.ItemList.Values.Any(it =>
            Data.dataItem.dic.TryGetValue(Utility.ToId(it.RecordID), out var item)
            && ITEM_DATA_LIST.IsShipLevelUpItem(item.MainType, item.SubType)
            && (item.Side == SideType.All || item.Side == m_SideType)
        );

    bool IsCheckSkillUp => Data.dataShipSkill.SkillsOf(shipData.ShipGroupId).Exists(IsShipSkillUpgrade);

    bool IsCheckPartsUp => Enumerable.Range(0, userShipData.Parts.Length).Any(IsShipPartsUpgrade);

    bool IsCheckNewDecal =>
        NetworkManager.ins.newDecal is { Count: > 0 } unseen
        && Data.dataShipDecal.dicGroup.GetValueOrDefault(shipData.ShipGroupId)
            ?.Exists(it => unseen.ContainsKey($"{it}")) == true;

    bool IsCheckShipInit =>
        userShipData.Level > 1
        || userShipData.Parts.Any(static it => it > 1)
        || userShipData.SkillList.Values.Any(static it => it > 1);
}
