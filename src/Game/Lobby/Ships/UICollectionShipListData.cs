namespace Vimra.Game;

/// <summary>A collection with all its ships or boost cards, for the grid.</summary>
public sealed class UICollectionShipListData : ISizedRow
{
    /// <param name="chosen">The row id of the ship or card that is highlighted.</param>
    public UICollectionShipListData(UICollectionGroupData group, int chosen)
    {
        m_CardGroupData = group;
        Chosen = chosen;
        m_ShipCardDatas = [.. group.Ships.Select(static it => UIShipCardData.Of(it, NetworkManager.ins.userData))];
        m_ShowCardIndex = [.. group.BoostCards];
        foreach (var ship in m_ShipCardDatas)
        {
            // Collections show ships in their original paint, and with the tapes for the next grade.
            ship.IsOriginal = ship.IsCollection = true;
            ship.IsDateTape = ship.Own is not null;
            ship.IsTextNotFound = ship.Own is null;
            ship.IsSelect = ship.tData.id == chosen;
        }
    }

    public UICollectionGroupData m_CardGroupData { get; }

    /// <summary>The row id of the ship or card that is highlighted.</summary>
    public int Chosen { get; }

    /// <summary>The ships; empty for a collection of boost cards.</summary>
    public IReadOnlyList<UIShipCardData> m_ShipCardDatas { get; }

    /// <summary>The ids of the boost cards' rows; empty for a collection of ships.</summary>
    public IReadOnlyList<int> m_ShowCardIndex { get; }

    public int m_Count => m_ShipCardDatas.Count + m_ShowCardIndex.Count;

    /// <summary>The height of the collection in the grid, in canvas units.</summary>
    public float CellSize =>
        m_CardGroupData.m_GroupShipData is null
            ? HeightOf(BoostCardsInRow, BoostCardHeight)
            : HeightOf(ShipsInRow, ShipHeight);

    // These follow the layouts ships/collection-ships and ships/collection-cards.
    const int ShipsInRow = 4;
    const int BoostCardsInRow = 5;
    const float HeadHeight = 80;
    const float Gap = 16;
    const float BoostCardHeight = 184;

    // The height of a ship's card, with the tapes below it.
    const float ShipHeight = 272;

    float HeightOf(int columns, float card)
    {
        int rows = (m_Count + columns - 1) / columns;
        return HeadHeight + rows * (card + Gap);
    }
}
