namespace Vimra.Game;

/// <summary>The orders in which the player's boost cards can be listed.</summary>
public enum BoostCardOrder
{
    HighGrade,
    RowGrade,

    /// <summary>Puts the cards first that the ship can take.</summary>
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
                return (guide, int.MaxValue, true, true, int.MaxValue, id);
            int grade = order switch
            {
                BoostCardOrder.HighGrade => -row.Grade,
                BoostCardOrder.RowGrade => row.Grade,
                _ => 0,
            };
            bool isForOthers = row.ShipGroupId > 0 && row.ShipGroupId != shipGroup;
            return (guide, grade, !string.IsNullOrEmpty(card.ShipRecordID), isForOthers, row.Id, id);
        }
    }
}
