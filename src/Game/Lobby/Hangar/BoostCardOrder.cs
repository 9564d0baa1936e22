namespace Vimra.Game;

/// <summary>The orders in which the player's boost cards can be listed.</summary>
public enum BoostCardOrder
{
    /// <summary>The highest grades first.</summary>
    HighGrade,

    /// <summary>The lowest grades first.</summary>
    RowGrade,

    /// <summary>Free cards that the ship can take first, whatever their grade.</summary>
    Equip,
}

public static class BoostCardOrders
{
    /// <summary>
    /// Sorts cards: first those of a running guide; then by grade, if the order says so; then cards that no ship carries; then
    /// cards that this ship can take; and last by the id of their row.
    /// </summary>
    /// <param name="shipGroup">The group of the ship that the cards are chosen for.</param>
    public static List<P_BoostCardData> Sort(
        this BoostCardOrder order,
        IEnumerable<P_BoostCardData> cards,
        int shipGroup
    )
    {
        return [.. cards.OrderBy(KeyOf)];

        (int Guide, int Grade, bool IsCarried, bool IsForOthers, int Kind, int Id) KeyOf(P_BoostCardData card)
        {
            int id = Utility.ToId(card.ItemID);
            int guide = card.ItemID switch
            {
                IPractice.FirstCard => 0,
                IPractice.SecondCard => 1,
                _ => 2,
            };
            // Cards without a row in the table go to the end.
            if (!PLAY_DATA.ins.dataBoostCard.m_Dic.TryGetValue(Utility.ToId(card.RecordID), out var row))
                return (guide, Grade: int.MaxValue, IsCarried: true, IsForOthers: true, Kind: int.MaxValue, id);
            int grade = order switch
            {
                BoostCardOrder.HighGrade => -row.Grade,
                BoostCardOrder.RowGrade => row.Grade,
                _ => 0,
            };
            bool isCarried = !string.IsNullOrEmpty(card.ShipRecordID);
            bool isForOthers = row.ShipGroupId > 0 && row.ShipGroupId != shipGroup;
            return (guide, grade, isCarried, isForOthers, row.Id, id);
        }
    }
}
