using static Vimra.Game.SCOUT_DATA_LIST;

namespace Vimra.Game;

/// <summary>
/// Who goes on an errand: what its ships have to be, how much sooner they are home, and what it costs to have them back at once. The
/// server goes by the same rules.
/// </summary>
public static class ScoutCrew
{
    public const int MostShips = 5;

    /// <summary>The errand with which new players learn it. It is theirs once, and ends at once for nothing.</summary>
    public const int LessonId = 1;

    /// <summary>The number of a guide under which it is taken in, when its own is over.</summary>
    public const int LessonEnd = 90;

    /// <summary>Whether ships, with that of a companion, are together what one of the conditions asks for.</summary>
    /// <param name="slot">The condition, from 0. One that isn't there is met.</param>
    public static bool IsMet(SCOUT_DATA scout, int slot, IEnumerable<ScoutShip> ships) =>
        scout.ShipCondition[slot] == SHIP_CONDITION.None
        || ships.Count(it => Fits(scout, slot, it)) >= Wanted(scout, slot);

    public static bool IsMet(SCOUT_DATA scout, IReadOnlyCollection<ScoutShip> ships)
    {
        for (int slot = 0; slot < scout.ShipCondition.Length; slot++)
            if (!IsMet(scout, slot, ships))
                return false;
        return true;
    }

    /// <summary>Ships of the errand's side that are at home, in the order of the account.</summary>
    public static IEnumerable<ScoutShip> AtHome(SCOUT_DATA scout, P_UserData account) =>
        account
            .ShipList.Where(it => !account.IsShipDoingScout(it.Key))
            .Select(static it => ScoutShip.Of(it.Value))
            .OfType<ScoutShip>()
            .Where(it => it.Row.type_side == scout.Side_Type);

    /// <summary>
    /// A crew for the errand, no larger than it takes: those that help with most conditions, and of those the weakest. The player wants to
    /// fly with the others.
    /// </summary>
    public static List<ScoutShip> Choose(SCOUT_DATA scout, IEnumerable<ScoutShip> ships)
    {
        int[] slots = [.. Enumerable.Range(0, scout.ShipCondition.Length).Where(it => Asks(scout, it))];
        var missing = slots.ToDictionary(static it => it, it => Wanted(scout, it));
        var crew = new List<ScoutShip>();
        foreach (
            var ship in ships
                .OrderByDescending(it => slots.Count(slot => Fits(scout, slot, it)))
                .ThenBy(static it => it.Row.Grade)
                .ThenBy(static it => it.Level)
        )
        {
            int[] helps = [.. slots.Where(slot => missing[slot] > 0 && Fits(scout, slot, ship))];
            if (helps.Length == 0 || crew.Count == MostShips)
                continue;
            foreach (int slot in helps)
                missing[slot]--;
            crew.Add(ship);
        }
        return crew;
    }

    /// <summary>Minutes that the skills of the ships take off.</summary>
    public static int MinutesSaved(SCOUT_DATA scout, IEnumerable<P_ShipData> ships)
    {
        var data = PLAY_DATA.ins;
        int minutes = 0;
        float thousandths = 0;
        foreach (var ship in ships)
        {
            if (
                !data.dataShip.dic.TryGetValue(Utility.ToId(ship.RecordID), out var row)
                || !data.dataShipSkillLevel.m_Dic.TryGetValue(row.ShipGroupId, out var levels)
            )
                continue;
            foreach (var skill in data.dataShipSkill.m_DicGroup.GetValueOrDefault(row.ShipGroupId) ?? [])
                if (
                    skill.SkillKind > LastActiveKind
                    && ship.SkillList.TryGetValue($"{skill.SkillId}", out int level)
                    && levels.GetValueOrDefault(skill.SkillType)?.ElementAtOrDefault(level - 1)
                        is { Values: [int more, ..] }
                    && data.dataBuff.m_Dic.TryGetValue(row.GetSkillId(skill.SkillKind), out var buff)
                )
                    if (buff.BuffCode == BUFF_DATA_LIST.BUFF_CODE.PS_ScoutTimeDownAdd)
                        minutes += buff.Value1 + more;
                    else if (buff.BuffCode == BUFF_DATA_LIST.BUFF_CODE.PS_ScoutTimeDownPer)
                        thousandths += buff.Value1 + more;
        }
        int saved = minutes + (int)MathF.Ceiling(thousandths * 0.001f / 100 * (scout.ScoutTime - minutes));
        return Math.Clamp(saved, 0, scout.ScoutTime);
    }

    /// <summary>Crystals to have them back at once: every ten minutes that have begun cost the same.</summary>
    public static int CostOf(SCOUT_DATA scout, TimeSpan left)
    {
        double seconds = Math.Round(left.TotalSeconds);
        return scout.Id == LessonId || seconds <= 0
            ? 0
            : (int)(Math.Ceiling(seconds / 600) * PLAY_DATA.ins.dataSystem.GetValue("ScoutCashComplete", 10));
    }

    // Skills of these kinds are used in battles; the others work by themselves.
    const int LastActiveKind = 5;

    static bool Asks(SCOUT_DATA scout, int slot) => scout.ShipCondition[slot] != SHIP_CONDITION.None;

    /// <summary>A certain ship is there once.</summary>
    static int Wanted(SCOUT_DATA scout, int slot) =>
        scout.ShipCondition[slot] == SHIP_CONDITION.Ship ? 1 : Math.Max(1, scout.Count[slot]);

    static bool Fits(SCOUT_DATA scout, int slot, ScoutShip ship)
    {
        int value = scout.Value[slot];
        return scout.ShipCondition[slot] switch
        {
            SHIP_CONDITION.Ship => ship.Row.ShipGroupId == value,
            SHIP_CONDITION.Area => ship.Row.Era_Type == value,
            SHIP_CONDITION.ShipGrade => ship.Row.Grade >= value,
            SHIP_CONDITION.ShipLevel => ship.Level >= value,
            SHIP_CONDITION.ShipCount => true,
            _ => false,
        };
    }
}

/// <summary>A ship for an errand, the player's or a companion's.</summary>
public sealed record ScoutShip(SHIP_DATA Row, int Level)
{
    /// <summary>None for a ship that the tables don't know.</summary>
    public static ScoutShip? Of(P_ShipBase? ship) =>
        PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(ship?.RecordID), out var row)
            ? new(row, ship!.Level)
            : null;
}
