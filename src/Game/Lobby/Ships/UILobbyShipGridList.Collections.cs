/*
 * Shows collections in the grid's place of single ships. ShowBase calls DrawCollections on each
 * fill and stops there if it returns true. A press on a collection closes the grid, then goes to
 * the mode's own Click.
 */
using Vimra.Engine;

namespace Vimra.Game;

// The grid's second layout: collections of ships or boost cards, one below the other.
public sealed partial class UILobbyShipGridList
{
    public Node normalList;
    public Node collectionList;
    public UIReuseGrid collectionGrid;

    void InitCollections() =>
        collectionGrid.Made = it => ((UICollectionListItemBase)it).m_OnClickItem = OnClickCollection;

    /// <summary>Shows the collections. False if the list has single ships.</summary>
    bool DrawCollections()
    {
        // Null only if the mode has no collections; an empty array still opens the collection
        // layout, counted as "0" and "/0".
        var groups = Rows.Mode.Collections?.Of(Rows.m_SideType).ToArray();
        normalList.SetActive(groups is null);
        collectionList.SetActive(groups is not null);
        if (groups is null)
            return false;
        // The first group decides the cell for all rows; with no groups, the ship cell is used.
        bool isOfShips = groups is not [{ m_GroupShipData: null }, ..];
        collectionGrid.SetCell(isOfShips ? "ships/collection-ships" : "ships/collection-cards");
        UICollectionShipListData[] rows =
        [
            .. groups.Select(static it => new UICollectionShipListData(it, Rows.Chosen)),
        ];
        collectionGrid.ChangeItem(rows);
        collectionGrid.PlayIntro();
        txtCount.Value = $"{groups.Sum(static it => it.m_GetCount)}";
        txtOf.Value = $"/{rows.Sum(static it => it.m_Count)}";
        return true;
    }

    void OnClickCollection(UICollectionGroupData group, int id)
    {
        // Taken before Hide, which can run the mode's Closed callback.
        var collections = Rows.Mode.Collections;
        Hide();
        collections?.Click(group, id);
    }
}
