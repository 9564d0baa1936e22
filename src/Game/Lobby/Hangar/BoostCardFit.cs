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
        {
            var (pilot, name) = Utility.GetBoostShipNames(row);
            WhyNot = Utility.Fill(Text.Strings("SM_BoostCard_ShipNot"), $"{pilot}\n{name}");
        }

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

    /// <summary>
    /// The pilot and the ship that carry the card. If it is in another slot of this ship, that is told in place of the ship. Both
    /// are empty for a free card.
    /// </summary>
    public (string Pilot, string Ship) Place =>
        Carrier is { StringId: var text }
            ? (
                Utility.GetString(text, PLAY_DATA.ins.strShip, isCode: true),
                Utility.GetString(text, PLAY_DATA.ins.strShip, isName: true)
            )
        : SlotOfTwin >= 0 ? ("", Utility.Fill(Text.Strings("SM_BoostCard_EquipSlot"), SlotOfTwin + 1))
        : ("", "");

    /// <summary>Why neither this card nor another one like it can go into this slot; empty if it could.</summary>
    public string WhyNot { get; } = "";

    /// <summary>Whether the card can go into this slot. It must not be elsewhere.</summary>
    public bool Fits => WhyNot.Length == 0 && Carrier is null && SlotOfTwin < 0;
}
