using static Vimra.Game.SCOUT_DATA_LIST;

namespace Vimra.Game;

/// <summary>
/// The rules for the crew of an errand: the conditions for its ships, the time that their skills save, and the price to finish at
/// once. The server uses the same rules.
/// </summary>
public static class ScoutCrew
{
    public const int MostShips = 5;

    /// <summary>
    /// The id of the errand from which new players learn. Each player has it once, and can finish it at once for free.
    /// </summary>
    public const int GuideErrand = 1;

    /// <summary>The id under which the server accepts the end of the guide's errand, when the guide itself is over.</summary>
    public const int GuideErrandEnd = 90;

    // Each begun span of so many seconds costs the same, if the errand is to be finished at once.
    const double PricedSeconds = 600;

    /// <summary>Whether the ships, including a companion's, meet a condition together.</summary>
    /// <param name="slot">The index of the condition, from 0. One that doesn't exist counts as met.</param>
    public static bool IsMet(SCOUT_DATA scout, int slot, IEnumerable<ScoutShip> ships) =>
        !Asks(scout, slot) || ships.Count(it => Fits(scout, slot, it)) >= Wanted(scout, slot);

    /// <summary>Whether the ships, including a companion's, meet all conditions together.</summary>
    public static bool IsMet(SCOUT_DATA scout, IReadOnlyCollection<ScoutShip> ships)
    {
        for (int slot = 0; slot < scout.ShipCondition.Length; slot++)
            if (!IsMet(scout, slot, ships))
                return false;
        return true;
    }

    /// <summary>The ships of the errand's side that aren't away, in the account's order.</summary>
    public static IEnumerable<ScoutShip> AtHome(SCOUT_DATA scout, P_UserData account) =>
        account
            .ShipList.Where(it => !account.IsShipDoingScout(it.Key))
            .Select(static it => ScoutShip.Of(it.Value))
            .OfType<ScoutShip>()
            .Where(it => it.Row.type_side == scout.Side_Type);

    /// <summary>
    /// Chooses a crew out of the ships at home, in which each ship helps with a condition that the others don't meet yet. It may
    /// still miss some. Ships that fit most conditions come first, then those outside the squads, then the weakest, because the
    /// player needs the others for battles. Of the squads, the last places come first.
    /// </summary>
    public static List<ScoutShip> Choose(SCOUT_DATA scout, P_UserData account)
    {
        int[] slots = [.. Enumerable.Range(0, scout.ShipCondition.Length).Where(it => Asks(scout, it))];
        var missing = slots.ToDictionary(static it => it, it => Wanted(scout, it));
        var crew = new List<ScoutShip>();
        foreach (
            var ship in AtHome(scout, account)
                .OrderByDescending(it => slots.Count(slot => Fits(scout, slot, it)))
                .ThenBy(it => account.PlaceOf(it.Row.ShipGroupId) >= 0)
                .ThenByDescending(it => account.PlaceOf(it.Row.ShipGroupId))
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

    /// <summary>The minutes that the ships' skills save, at most all of the errand.</summary>
    public static int MinutesSaved(SCOUT_DATA scout, IEnumerable<P_ShipData> ships)
    {
        int minutes = 0;
        // Thousandths of a percent of the time that is left after the minutes.
        float thousandths = 0;
        foreach (var (code, value) in ships.SelectMany(PassiveBuffs))
            if (code == BUFF_DATA_LIST.BUFF_CODE.PS_ScoutTimeDownAdd)
                minutes += value;
            else if (code == BUFF_DATA_LIST.BUFF_CODE.PS_ScoutTimeDownPer)
                thousandths += value;
        int saved = minutes + (int)MathF.Ceiling(thousandths * 0.001f / 100 * (scout.ScoutTime - minutes));
        return Math.Clamp(saved, 0, scout.ScoutTime);
    }

    /// <summary>The price in crystals to finish an errand at once; 0 if that is free.</summary>
    public static int CostOf(SCOUT_DATA scout, TimeSpan left)
    {
        double seconds = Math.Round(left.TotalSeconds);
        return scout.Id == GuideErrand || seconds <= 0
            ? 0
            : (int)(Math.Ceiling(seconds / PricedSeconds) * PLAY_DATA.ins.dataSystem.GetValue("ScoutCashComplete", 10));
    }

    /// <summary>The buffs of a ship's passive skills, each with its value at the skill's level.</summary>
    static IEnumerable<(BUFF_DATA_LIST.BUFF_CODE Code, int Value)> PassiveBuffs(P_ShipData ship)
    {
        var data = PLAY_DATA.ins;
        if (!data.dataShip.dic.TryGetValue(Utility.ToId(ship.RecordID), out var row))
            yield break;
        foreach (var skill in data.dataShipSkill.SkillsOf(row.ShipGroupId))
            if (
                skill.IsPassive
                && ship.SkillList.TryGetValue($"{skill.SkillId}", out int level)
                && data.dataShipSkillLevel.ValuesAt(skill, level) is [int more, ..]
                && data.dataBuff.m_Dic.TryGetValue(row.GetSkillId(skill.SkillKind), out var buff)
            )
                yield return (buff.BuffCode, buff.Value1 + more);
    }

    /// <summary>Whether a condition exists. The table leaves unused ones empty.</summary>
    static bool Asks(SCOUT_DATA scout, int slot) => scout.ShipCondition[slot] != SHIP_CONDITION.None;

    /// <summary>The number of ships that must fit a condition. A certain ship exists only once.</summary>
    static int Wanted(SCOUT_DATA scout, int slot) =>
        scout.ShipCondition[slot] == SHIP_CONDITION.Ship ? 1 : Math.Max(1, scout.Count[slot]);

    /// <summary>Whether a ship counts for a condition.</summary>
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
    /// <summary>The ship with its row; null if the tables don't have it.</summary>
    public static ScoutShip? Of(P_ShipBase? ship) =>
        PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(ship?.RecordID), out var row)
            ? new(row, ship!.Level)
            : null;
}
