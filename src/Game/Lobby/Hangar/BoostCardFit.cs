using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Whether a boost card can go into a ship's place, and what it is doing instead.</summary>
public sealed class BoostCardFit
{
    /// <param name="slot">From 0.</param>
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

    /// <summary>It is in this place.</summary>
    public bool IsHere { get; }

    /// <summary>Another ship that carries it.</summary>
    public SHIP_DATA? Carrier { get; }

    /// <summary>Another place of the ship with a card of its kind, or with this one: a ship carries one of each; -1 for none.</summary>
    public int SlotOfTwin { get; } = -1;

    /// <summary>Where it is, in words; empty for one that is free.</summary>
    public string Place =>
        Carrier is not null
            ? Utility.Fill(
                Text.Strings("SM_BoostCard_FittedTo"),
                Utility.GetString(Carrier.StringId, PLAY_DATA.ins.strShip, isName: true)
            )
        : SlotOfTwin >= 0 ? Utility.Fill(Text.Strings("SM_BoostCard_EquipSlot"), SlotOfTwin + 1)
        : "";

    /// <summary>What keeps it from this place; empty when it can go there.</summary>
    public string WhyNot { get; }
}
