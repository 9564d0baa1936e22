using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Flight logs of one kind, and how many the player has.</summary>
public sealed record ExpLogs(ITEM_DATA Row, int Count);

/// <summary>The items that give experience to ships, and how much of it a ship can take.</summary>
public static class FlightLogs
{
    /// <summary>The player's logs for ships of a side, the most valuable first.</summary>
    public static List<ExpLogs> HeldFor(SideType side)
    {
        var items = PLAY_DATA.ins.dataItem.dic;
        return
        [
            .. NetworkManager
                .ins.userData.ItemList.Values.GroupBy(static it => Utility.ToId(it.RecordID))
                .Where(it => items.TryGetValue(it.Key, out var log) && IsFor(side, log))
                .Select(it => new ExpLogs(items[it.Key], it.Sum(static stack => stack.Stack)))
                .OrderByDescending(static it => it.Row.Value)
                .ThenBy(static it => it.Row.id),
        ];
    }

    /// <summary>Whether an item gives experience to ships of a side.</summary>
    public static bool IsFor(SideType side, ITEM_DATA item) =>
        ITEM_DATA_LIST.IsShipLevelUpItem(item.MainType, item.SubType)
        && item.Value > 0
        && (item.Side == SideType.All || item.Side == side);

    /// <summary>Why a ship can't take more logs; empty if it can.</summary>
    public static string WhyFull(SHIP_DATA row, P_ShipData ship)
    {
        int last = Levels.GetGradeMaxLevel(row.Grade);
        if (!Levels.IsFull(ship.Level, ship.Exp, last))
            return "";
        return Levels.dic.TryGetValue(last + 1, out var next)
            ? Utility.Fill(Text.Strings(PLAY_DATA.SM_LimitShipGrade), next.Con_Grade)
            : Text.Strings("SM_Hanger_LevelMax");
    }

    /// <summary>The experience that a ship can still gain in its grade.</summary>
    /// <param name="lastLevel">The highest level of that grade.</param>
    public static long MissingExp(P_ShipData ship, int lastLevel)
    {
        long sum = -ship.Exp;
        for (int level = ship.Level; level <= lastLevel; level++)
            sum += Levels.NeedOf(level);
        return Math.Max(0, sum);
    }

    static LV_SHIP_DATA_LIST Levels => PLAY_DATA.ins.lvShip;
}
