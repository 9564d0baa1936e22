using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Whether a boost card can go into one of a ship's slots, and where the card is now.</summary>
public sealed class BoostCardFit
{
    /// <param name="slot">The index of the slot, from 0.</param>
    public BoostCardFit(SHIP_DATA ship, P_ShipData own, int slot, P_BoostCardData card)
    {
        var tables = PLAY_DATA.ins;
        var account = NetworkManager.ins.userData;
        var row = tables.dataBoostCard.GetBoostCardData(Utility.ToId(card.RecordID));
        IsHere = own.BoostCard.ElementAtOrDefault(slot) == card.ItemID;
        if (!string.IsNullOrEmpty(card.ShipRecordID) && card.ShipRecordID != own.RecordID)
            Carrier = tables.dataShip.dic.GetValueOrDefault(Utility.ToId(card.ShipRecordID));
        else
            for (int other = 0; other < own.BoostCard.Length; other++)
                if (other != slot && GroupIn(other) is { } group && group == row?.GroupId)
                    SlotOfTwin = other;
        if (ship.boot_slot <= slot)
            WhyNot = Utility.Fill(
                Text.Strings("SM_LimitShipGrade"),
                tables.dataShip.GetBoostSlotGrade(ship.ShipGroupId, slot + 1)
            );
        else if (row is { ShipGroupId: > 0 } && row.ShipGroupId != ship.ShipGroupId)
            WhyNot = Utility.Fill(Text.Strings("SM_BoostCard_ShipNot"), Utility.GetBoostShipNames(row).Ship);
        else
            WhyNot = Place;

        int? GroupIn(int place) =>
            account.BoostCardList.TryGetValue(own.BoostCard[place] ?? "", out var there)
                ? tables.dataBoostCard.GetGroupIdToRecordId(Utility.ToId(there.RecordID))
                : null;
    }

    /// <summary>Whether the card is in this slot.</summary>
    public bool IsHere { get; }

    /// <summary>The other ship that carries the card; null if there is none.</summary>
    public SHIP_DATA? Carrier { get; }

    /// <summary>
    /// Another slot of the same ship that holds this card or one of its group; -1 if there is none. A ship carries only one card
    /// of a group.
    /// </summary>
    public int SlotOfTwin { get; } = -1;

    /// <summary>Tells where the card is; empty if no other ship or slot has it.</summary>
    public string Place =>
        Carrier is not null
            ? Utility.Fill(
                Text.Strings("SM_BoostCard_FittedTo"),
                Utility.GetString(Carrier.StringId, PLAY_DATA.ins.strShip, isName: true)
            )
        : SlotOfTwin >= 0 ? Utility.Fill(Text.Strings("SM_BoostCard_EquipSlot"), SlotOfTwin + 1)
        : "";

    /// <summary>Why the card can't go into this slot; empty if it can.</summary>
    public string WhyNot { get; }
}
