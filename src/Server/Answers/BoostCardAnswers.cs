/*
 * Moves boost cards between the player's stock and the slots of ships, merges two equal cards into
 * one of the next grade, and turns cards into points. The link between a card and its ship is
 * stored at both ends, as the card's ItemID in the slot and as the ship's RecordID on the card, so
 * PutOn, TakeOff and Remove have to keep the two in step. Card ids from requests go through Find,
 * which gives the owned card with its table row or refuses the request.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Puts boost cards on ships, enhances them and sells them.</summary>
static class BoostCardAnswers
{
    /// <summary>Puts a card into a slot of a ship, or takes it off. The card that was there before is free again.</summary>
    public static S2C_EquipBoostCard Answer(C2S_EquipBoostCard request, RequestContext context)
    {
        context.CheckOpen(UNLOCK_CONTENTS.BoostCardSlot);
        var data = context.Data;
        Refusal.Unless(data.ShipList.TryGetValue(request.RecordID, out var ship), Result.SE_NotFoundShip);
        // While a guide runs, putting on ignores the ItemID of the request and uses a newly given
        // card. Taking off looks up the requested card even then.
        var (card, row) = context.IsInGuide && request.Equip ? Give(context) : Find(context, request.ItemID);
        var model = Shipyard.RowOf(ship);
        int slot = request.SlotIndex;
        // The slot must lie within both the number that the model allows and the stored array.
        // With a boot_slot of 2 and an array of 4, slots 0 and 1 pass and 2 is refused.
        Refusal.Unless(slot >= 0 && slot < Math.Min(model.boot_slot, ship.BoostCard.Length), Result.SE_ShortShipGrade);
        List<P_BoostCardData> changed = request.Equip
            ? PutOn(data, ship, slot, card, row)
            : [TakeOff(ship, slot, card)];
        return new S2C_EquipBoostCard { ShipData = ship, BoostCardList = changed };
    }

    public static S2C_UpgradeBoostCard Answer(C2S_UpgradeBoostCard request, RequestContext context)
    {
        var (card, row) = Find(context, request.ItemID);
        var (twin, _) = Find(context, request.RemoveItemID);
        // The same id sent twice would otherwise use up the very card that is being raised.
        Refusal.Unless(card != twin && card.RecordID == twin.RecordID, Result.SE_MismatchBoostCardGrade);
        int next = Tables.dataBoostCard.GetNextGradeIndex(row.Id);
        Refusal.Unless(next > 0, Result.SE_MaxBoostCardGrade);
        // The price is that of the present grade, as the row was found before RecordID changes.
        var paid = context.Pay(RewardType.Money, row.Cost);
        // If the twin sits on a ship, Remove empties its slot too. The raised card keeps its
        // ItemID, so a ship that carries it needs no change.
        Remove(context, twin);
        card.RecordID = $"{next}";
        context.Data.BoostCardHistory.Add(card.RecordID);
        return new S2C_UpgradeBoostCard
        {
            Pay = paid,
            BoostCardData = card,
            RemoveItemID = twin.ItemID,
        };
    }

    /// <summary>Sells cards, but none that is on a ship.</summary>
    public static S2C_SellBoostCard Answer(C2S_SellBoostCard request, RequestContext context)
    {
        int points = 0;
        foreach (string id in request.SellList)
        {
            // An id that is listed twice is refused the second time, because the first round has
            // already removed the card.
            var (card, row) = Find(context, id);
            Refusal.Unless(string.IsNullOrEmpty(card.ShipRecordID), Result.SE_AlreadyBoostCardEquiped);
            Remove(context, card);
            points += row.ChangePoint;
        }
        return new S2C_SellBoostCard
        {
            SellList = request.SellList,
            RewardedList = context.Give(RewardType.BoostPoint, 0, points),
        };
    }

    /// <summary>Puts a card into a slot of a ship.</summary>
    /// <returns>The card, and the one that was there before.</returns>
    static List<P_BoostCardData> PutOn(
        P_UserData data,
        P_ShipData ship,
        int slot,
        P_BoostCardData card,
        BOOSTCARD_DATA row
    )
    {
        // A ShipGroupId of 0 fits any ship.
        Refusal.Unless(
            row.ShipGroupId == 0 || row.ShipGroupId == Shipyard.RowOf(ship).ShipGroupId,
            Result.SE_MismatchBoostCardAndShip
        );
        // A card on another ship isn't moved over; it has to be taken off there first.
        Refusal.Unless(string.IsNullOrEmpty(card.ShipRecordID), Result.SE_AlreadyBoostCardEquiped);
        // A ship carries one card of a kind.
        Refusal.Unless(
            !ship.BoostCard.Where((_, i) => i != slot).Any(it => GroupOf(it) == row.GroupId),
            Result.SE_AlreadyBoostCardEquiped
        );
        List<P_BoostCardData> changed = [card];
        // The old card is released before the slot is overwritten, since the slot's id is what
        // leads to it. If the slot was empty, only the new card is returned.
        if (data.BoostCardList.TryGetValue(ship.BoostCard[slot] ?? "", out var before))
        {
            before.ShipRecordID = "";
            changed.Add(before);
        }
        ship.BoostCard[slot] = card.ItemID;
        card.ShipRecordID = ship.RecordID;
        return changed;

        // The check above leaves out the slot that is being filled, so a card can replace one of
        // its own group.
        int GroupOf(string? id) =>
            Tables.dataBoostCard.GetGroupIdToRecordId(
                Utility.ToId(data.BoostCardList.GetValueOrDefault(id ?? "")?.RecordID)
            );
    }

    /// <summary>
    /// The slot has to be in range already. If it holds another card than the requested one,
    /// nothing is changed.
    /// </summary>
    static P_BoostCardData TakeOff(P_ShipData ship, int slot, P_BoostCardData card)
    {
        Refusal.Unless(ship.BoostCard[slot] == card.ItemID, Result.SE_DataMismatchBoostCard);
        ship.BoostCard[slot] = "";
        card.ShipRecordID = "";
        return card;
    }

    /// <summary>Gives the player the card of a guide, which was made there of two lent ones.</summary>
    static (P_BoostCardData, BOOSTCARD_DATA) Give(RequestContext context)
    {
        context.Give(RewardType.BoostCard, Tables.dataSystem.GetInt("Tuto_BoostcardIdAfter", 0), 1);
        // Takes the last key for the new card, which relies on the list keeping new cards at its
        // end.
        return Find(context, context.Data.BoostCardList.Keys.Last());
    }

    /// <summary>
    /// Refuses an id that the player doesn't own as well as a card whose row is not in the table,
    /// so callers need no null checks.
    /// </summary>
    static (P_BoostCardData, BOOSTCARD_DATA) Find(RequestContext context, string? id) =>
        context.Data.BoostCardList.TryGetValue(id ?? "", out var card)
        && Tables.dataBoostCard.m_Dic.TryGetValue(Utility.ToId(card.RecordID), out var row)
            ? (card, row)
            : throw new Refusal(Result.SE_DataMismatchBoostCard);

    /// <summary>
    /// Also blanks the slot of the ship that carries the card, which would otherwise point at a
    /// card that is gone. The ship gets a new array of the same length, so the other slots keep
    /// their places.
    /// </summary>
    static void Remove(RequestContext context, P_BoostCardData card)
    {
        context.Data.BoostCardList.Remove(card.ItemID);
        if (context.Data.ShipList.TryGetValue(card.ShipRecordID ?? "", out var ship))
            ship.BoostCard = [.. ship.BoostCard.Select(it => it == card.ItemID ? "" : it)];
    }
}
