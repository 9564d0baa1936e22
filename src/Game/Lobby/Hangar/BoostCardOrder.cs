namespace Vimra.Game;

/// <summary>The orders in which a player can look at his boost cards.</summary>
public enum BoostCardOrder
{
    HighGrade,
    RowGrade,

    /// <summary>Those that can go to the ship first.</summary>
    Equip,
}

public static class BoostCardOrders
{
    /// <summary>
    /// Sorts cards: those of a running lesson stand in front; then by grade, if that is asked for; those that no ship carries before the
    /// others, those that this ship can take before those of other ships, and the rest by their kinds.
    /// </summary>
    /// <param name="shipGroup">The ship that they are chosen for.</param>
    public static List<P_BoostCardData> Sort(
        this BoostCardOrder order,
        IEnumerable<P_BoostCardData> cards,
        int shipGroup
    )
    {
        var sorted = cards.ToArray();
        Array.Sort(Array.ConvertAll(sorted, KeyOf), sorted);
        return [.. sorted];

        (int Lesson, int Grade, bool IsCarried, bool IsForOthers, int Kind, int Id) KeyOf(P_BoostCardData card)
        {
            int id = Utility.ToId(card.ItemID);
            // What no table knows stands at the end.
            if (!PLAY_DATA.ins.dataBoostCard.m_Dic.TryGetValue(Utility.ToId(card.RecordID), out var row))
                return (Lesson(id), int.MaxValue, true, true, int.MaxValue, id);
            int grade = order switch
            {
                BoostCardOrder.HighGrade => -row.Grade,
                BoostCardOrder.RowGrade => row.Grade,
                _ => 0,
            };
            bool isForOthers = row.ShipGroupId > 0 && row.ShipGroupId != shipGroup;
            return (Lesson(id), grade, !string.IsNullOrEmpty(card.ShipRecordID), isForOthers, row.Id, id);
        }
    }

    // A lesson lends two cards of its own.
    static int Lesson(int id) =>
        id switch
        {
            -1 => 0,
            -2 => 1,
            _ => 2,
        };
}
