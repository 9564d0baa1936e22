namespace Vimra.Game;

/// <summary>What can be told of boost cards and of the ships that carry them, reckoned from the account whenever a card asks.</summary>
public sealed class ShipBoostCardCheck
{
    /// <summary>The sign of the cards that a ship carries: how many places it can have, and how many are filled. Empty for a ship without any.</summary>
    public string GetShipBoostSlotIconName(SHIP_DATA ship, P_ShipData? own)
    {
        int filled = 0;
        foreach (string? card in own?.BoostCard ?? [])
            filled += string.IsNullOrEmpty(card) ? 0 : 1;
        return PLAY_DATA.ins.dataShip.GetMaxBoostSlot(ship.ShipGroupId) switch
        {
            < 1 => "",
            1 => oneSlot[Math.Min(filled, 1)],
            _ => twoSlots[Math.Min(filled, 2)],
        };
    }

    /// <summary>The player has another card like this one, to merge it with.</summary>
    /// <param name="id">The card's own id, not its row's.</param>
    public bool IsUpgrade(string id) =>
        GetUpgradeCardFirst(id) is { } twin
        && PLAY_DATA.ins.dataBoostCard.GetNextGradeIndex(Utility.ToId(twin.RecordID)) != -1;

    /// <summary>The card that is used up when this one is raised: a twin that lies in the stores, if there is one.</summary>
    public P_BoostCardData? GetUpgradeCardFirst(string id)
    {
        if (!Cards.TryGetValue(id, out var card))
            return null;
        P_BoostCardData? carried = null;
        foreach (var other in Cards.Values)
            if (other != card && other.RecordID == card.RecordID)
            {
                if (string.IsNullOrEmpty(other.ShipRecordID))
                    return other;
                carried ??= other;
            }
        return carried;
    }

    /// <summary>The ship that carries a card; none while it lies in the stores.</summary>
    public SHIP_DATA? ShipWith(string id) =>
        Cards.TryGetValue(id, out var card)
            ? PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(card.ShipRecordID))
            : null;

    static readonly string[] oneSlot = ["icon_boostcard_on_01", "icon_boostcard_on_02"];
    static readonly string[] twoSlots = ["icon_boostcard_on_03", "icon_boostcard_on_04", "icon_boostcard_on_05"];

    static OrderedDictionary<string, P_BoostCardData> Cards => NetworkManager.ins.userData.BoostCardList;
}

public partial class PLAY_DATA
{
    public readonly ShipBoostCardCheck shipBoostCardCheck = new();
}
