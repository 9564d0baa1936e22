namespace Vimra.Game;

/// <summary>
/// Tells which boost cards can be upgraded, and which ships carry them. Nothing is stored: the account is searched each time.
/// </summary>
public sealed class ShipBoostCardCheck
{
    /// <summary>
    /// The icon for the boost cards of a ship: it shows how many places the ship has, and how many are filled. Empty for a ship
    /// without places.
    /// </summary>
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

    /// <summary>
    /// Whether a card can be upgraded: the player has a second one of the same kind and grade, and there is a next grade.
    /// </summary>
    /// <param name="id">The item id of the card, not that of its row.</param>
    public bool IsUpgrade(string id) =>
        GetUpgradeCardFirst(id) is { } twin
        && PLAY_DATA.ins.dataBoostCard.GetNextGradeIndex(Utility.ToId(twin.RecordID)) != -1;

    /// <summary>
    /// The card that is used up when this one is upgraded: another of the same kind and grade, if possible one that no ship
    /// carries. Null if there is none. A card of the highest grade can have one, too.
    /// </summary>
    /// <param name="id">The item id of the card, not that of its row.</param>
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

    /// <summary>The ship that carries a card; null if none does.</summary>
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
