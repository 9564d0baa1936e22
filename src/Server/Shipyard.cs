using Vimra.Game;

namespace Vimra.Server;

/// <summary>Makes ships for accounts, trains them and computes their power.</summary>
static class Shipyard
{
    /// <summary>A new ship: in its first paint, with the skills that it comes with.</summary>
    public static P_ShipData Make(SHIP_DATA row)
    {
        var ship = new P_ShipData
        {
            RecordID = $"{row.id}",
            GroupID = row.ShipGroupId,
            Decal = $"{FirstDecal(row.ShipGroupId)}",
        };
        Reset(ship);
        return ship;
    }

    /// <summary>Takes a ship back to its first level, with bare parts and free places for cards.</summary>
    public static void Reset(P_ShipData ship)
    {
        ship.Level = 1;
        ship.Exp = 0;
        Array.Fill(ship.Parts, 1);
        Array.Fill(ship.Wings, 1);
        Array.Fill(ship.BoostCard, "");
        foreach (var skill in Tables.dataShipSkill.SkillsOf(ship.GroupID))
            if (skill.Is_ShipGetUnlock != 0 || ship.SkillList.ContainsKey($"{skill.SkillId}"))
                ship.SkillList[$"{skill.SkillId}"] = 1;
    }

    /// <summary>
    /// Teaches a ship the skills that it doesn't come with, once it meets their conditions. This is done after every answer.
    /// </summary>
    public static void UnlockSkills(P_ShipData ship, SHIP_DATA row)
    {
        foreach (var skill in Tables.dataShipSkill.SkillsOf(ship.GroupID))
            if (
                skill.Is_ShipGetUnlock == 0
                && Tables.dataShipSkillLevel.StepAfter(skill, 0)?.IsOpenFor(row, ship) == true
            )
                ship.SkillList.TryAdd($"{skill.SkillId}", 1);
    }

    /// <summary>The row of a ship of an account. Accounts only have ships that the tables know.</summary>
    public static SHIP_DATA RowOf(P_ShipData ship) => Tables.dataShip.dic[Utility.ToId(ship.RecordID)];

    /// <summary>The credits, then the items that went into a ship. Its experience is converted to flight logs.</summary>
    public static List<P_RewardData> RefundOf(P_ShipData ship)
    {
        long credits = 0;
        var items = new OrderedDictionary<int, int>();
        var parts = Tables.dataShipParts.m_Dic.GetValueOrDefault(ship.GroupID) ?? [];
        for (int part = 0; part < Math.Min(parts.Count, ship.Parts.Length); part++)
            foreach (var step in parts[part].Take(ship.Parts[part] - 1))
            {
                credits += step.Cost;
                for (int i = 0; i < step.NeedItems.Length; i++)
                    items[step.NeedItems[i]] = items.GetValueOrDefault(step.NeedItems[i]) + step.Needcounts[i];
            }
        for (int place = 0; place < ship.Wings.Length; place++)
            credits += Tables.dataWingmanSlot.dic.Values.Take(ship.WingLevel(place) - 1).Sum(static it => it.cost);
        foreach (var (skill, level) in ship.SkillList)
            credits += SkillLevels(ship.GroupID, skill).Take(level - 1).Sum(static it => it.Cost);
        long exp =
            ship.Exp + Tables.lvShip.dic.Values.Where(it => it.Level < ship.Level).Sum(static it => (long)it.NeedExp);
        var logs = Tables.dataItem.dic.Values.Where(it =>
            ITEM_DATA_LIST.IsShipLevelUpItem(it.MainType, it.SubType) && it is { Side: SideType.All, Value: > 0 }
        );
        foreach (var log in logs.OrderByDescending(static it => it.Value))
        {
            items[log.id] = (int)(exp / log.Value);
            exp %= log.Value;
        }
        return
        [
            new() { Type = RewardType.Money, Stack = (int)credits },
            .. items
                .Where(static it => it.Value > 0)
                .Select(static it => P_RewardData.Of(RewardType.Item, it.Key, it.Value)),
        ];
    }

    /// <summary>The levels of a skill, by the id under which accounts keep it.</summary>
    public static List<SHIP_SKILL_LEVEL_DATA> SkillLevels(int group, string id) =>
        Tables.dataShipSkill.SkillsOf(group).Find(it => $"{it.SkillId}" == id) is { } skill
            ? Tables.dataShipSkillLevel.LevelsOf(skill) ?? []
            : [];

    /// <summary>
    /// Computes the power of a ship and stores it there. This is done after every answer, for all ships of the player.
    /// </summary>
    public static void UpdatePower(P_ShipData ship, ShipOwner owner) =>
        new ShipAPValue(RowOf(ship), ship, null, owner).WriteTo(ship);

    /// <summary>
    /// Adds experience. The level only rises to the last one of the ship's grade. False if that one is full already.
    /// </summary>
    public static bool Train(P_ShipData ship, long exp)
    {
        int last = LastLevel(ship);
        if (Tables.lvShip.IsFull(ship.Level, ship.Exp, last))
            return false;
        (ship.Level, ship.Exp) = Tables.lvShip.Train(ship.Level, ship.Exp, exp, last);
        return true;
    }

    /// <summary>The last level of a ship's grade.</summary>
    public static int LastLevel(P_ShipData ship) => Tables.lvShip.GetGradeMaxLevel(RowOf(ship).Grade);

    /// <summary>
    /// Whether none of a player's ships can be improved in the way that a task asks for, before it gets a new grade. Tasks that
    /// come again and again then count as done: nobody could do them any more.
    /// </summary>
    public static bool IsBeyond(QUEST_DATA_LIST.CODE task, P_UserData data) =>
        task is QUEST_DATA_LIST.CODE.ShipLevelUpCount or QUEST_DATA_LIST.CODE.ShipPartsUpCount
        && data.ShipList.Values.All(it =>
            it.Level >= LastLevel(it) && (task == QUEST_DATA_LIST.CODE.ShipLevelUpCount || !HasOpenPart(it))
        );

    /// <summary>Whether a part of the ship has a further level that the ship's own level and grade allow.</summary>
    static bool HasOpenPart(P_ShipData ship)
    {
        int grade = RowOf(ship).Grade;
        return (Tables.dataShipParts.m_Dic.GetValueOrDefault(ship.GroupID) ?? [])
            .Zip(ship.Parts, static (levels, level) => levels.ElementAtOrDefault(level))
            .Any(next => next?.IsOpenFor(ship.Level, grade) == true);
    }

    static int FirstDecal(int group) =>
        (Tables.dataShipDecal.dicGroup.GetValueOrDefault(group) ?? []).Find(it =>
            Tables.dataShipDecal.dic[it].IsOriginal
        );
}
