using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Whether a boost card can go into one of a ship's slots, and where the card is now. The answers hold for the moment of the
/// question.
/// </summary>
public sealed class BoostCardFit
{
    /// <param name="own">The same ship as the player has it.</param>
    /// <param name="slot">The index of the slot, from 0.</param>
    public BoostCardFit(SHIP_DATA ship, P_ShipData own, int slot, P_BoostCardData card)
    {
        var row = PLAY_DATA.ins.dataBoostCard.GetBoostCardData(Utility.ToId(card.RecordID));
        IsHere = own.BoostCard.ElementAtOrDefault(slot) == card.ItemID;
        if (!string.IsNullOrEmpty(card.ShipRecordID) && card.ShipRecordID != own.RecordID)
            Carrier = PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(card.ShipRecordID));
        else if (row is not null)
            SlotOfTwin = Enumerable
                .Range(0, own.BoostCard.Length)
                .FirstOrDefault(other => other != slot && GroupOf(own.BoostCard[other]) == row.GroupId, -1);
        WhyNot = WhyNotInto(ship, slot, row);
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
        Carrier is not null ? (Carrier.PilotName, Carrier.ShipName)
        : SlotOfTwin >= 0 ? ("", Utility.Fill(Text.Strings("SM_BoostCard_EquipSlot"), SlotOfTwin + 1))
        : ("", "");

    /// <summary>Why neither this card nor another one like it can go into this slot; empty if it could.</summary>
    public string WhyNot { get; }

    /// <summary>Whether the card can go into this slot. It must not be elsewhere.</summary>
    public bool Fits => WhyNot.Length == 0 && Carrier is null && SlotOfTwin < 0;

    /// <summary>The group of one of the player's cards; null if there is no such card.</summary>
    static int? GroupOf(string? id) =>
        NetworkManager.ins.userData.BoostCardList.TryGetValue(id ?? "", out var card)
            ? PLAY_DATA.ins.dataBoostCard.GetGroupIdToRecordId(Utility.ToId(card.RecordID))
            : null;

    static string WhyNotInto(SHIP_DATA ship, int slot, BOOSTCARD_DATA? card)
    {
        if (ship.boot_slot <= slot)
            return Utility.Fill(
                Text.Strings("SM_LimitShipGrade"),
                PLAY_DATA.ins.dataShip.GetBoostSlotGrade(ship.ShipGroupId, slot + 1)
            );
        if (card is not { ShipGroupId: > 0 } || card.ShipGroupId == ship.ShipGroupId)
            return "";
        var (pilot, name) = Utility.GetBoostShipNames(card);
        return Utility.Fill(Text.Strings("SM_BoostCard_ShipNot"), $"{pilot}\n{name}");
    }
}
