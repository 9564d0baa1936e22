using Ordering = System.Comparison<Vimra.Game.UIShipListItemData>;

namespace Vimra.Game;

// The orders of ships. Each compares several values in turn, and the id at last, so that no two ships are equal. An order may use
// only those above it: static fields get their values from top to bottom.
public sealed partial class UILobbyShipCardListAlign
{
    /// <summary>The lowest grades first. Busy ships still come last.</summary>
    public static readonly Ordering ShipSortGradeLowOrder = By(
        GetSortDoing,
        GetSortNull,
        Low(GetSortGradeValue),
        Low(GetSortLevelValue),
        GetSortIndex
    );

    /// <summary>The lowest levels first.</summary>
    public static readonly Ordering ShipSortLevelLowOrder = By(
        GetSortDoing,
        Low(GetSortLevelValue),
        GetSortNull,
        Low(GetSortGradeValue),
        GetSortIndex
    );

    /// <summary>The lowest power first.</summary>
    public static readonly Ordering ShipSortAPLowOrder = By(GetSortDoing, Low(GetSortAPValue), ShipSortLevelLowOrder);

    /// <summary>The comparison for an order.</summary>
    public static Ordering OrderOf(SortMode mode) =>
        mode switch
        {
            SortMode.LevelHighOrder => ShipSortLevelHighOrder,
            SortMode.APHighOrder => ShipSortAPHighOrder,
            SortMode.Solvane or SortMode.Karrath => ShipSortSolvane,
            SortMode.Veyra or SortMode.Oskren => ShipSortVeyra,
            SortMode.IDSort => ShipIdSort,
            SortMode.Squad => ShipSortSquad,
            SortMode.GradeHighOrder => ShipSortGradeHighOrder,
            _ => ShipSort,
        };

    static readonly Ordering ShipSortGradeHighOrder = By(
        GetSortDoing,
        GetSortNull,
        GetSortGradeValue,
        GetSortLevelValue,
        GetSortIndex
    );
    static readonly Ordering ShipSort = By(GetSortDoing, GetSortGet, ShipSortGradeHighOrder);
    static readonly Ordering ShipSortLevelHighOrder = By(
        GetSortDoing,
        GetSortLevelValue,
        GetSortNull,
        GetSortGradeValue,
        GetSortIndex
    );
    static readonly Ordering ShipSortAPHighOrder = By(GetSortDoing, GetSortAPValue, ShipSortLevelHighOrder);

    // Ships of the first era come first, whatever their side.
    static readonly Ordering ShipSortSolvane = By(
        GetSortDoing,
        GetSortNull,
        (a, b) => GetSortEra(a, b, Eras.Classic),
        ShipSortGradeHighOrder
    );

    // Ships of the second era come first, whatever their side.
    static readonly Ordering ShipSortVeyra = By(
        GetSortDoing,
        GetSortNull,
        (a, b) => GetSortEra(a, b, Eras.Sequel),
        ShipSortGradeHighOrder
    );
    static readonly Ordering ShipSortSquad = By(GetSortPlace, ShipSortGradeHighOrder);

    /// <summary>The same order the other way round.</summary>
    static Ordering Low(Ordering high) => (a, b) => high(b, a);

    /// <summary>Compares by the first key, then by the next one if the ships are equal there, and so on.</summary>
    static Ordering By(params Ordering[] keys) =>
        (a, b) =>
        {
            foreach (var key in keys)
                if (key(a, b) is not 0 and var found)
                    return found;
            return ShipIdSort(a, b);
        };

    /// <summary>Busy ships come last.</summary>
    static int GetSortDoing(UIShipListItemData a, UIShipListItemData b) => a.IsBusy.CompareTo(b.IsBusy);

    /// <summary>Ships that can be built come first.</summary>
    static int GetSortGet(UIShipListItemData a, UIShipListItemData b)
    {
        a.LookUp();
        b.LookUp();
        return b.IsGet.CompareTo(a.IsGet);
    }

    /// <summary>
    /// Ships that the player doesn't own come first, because they are listed only if they can be built. Of the others,
    /// those without their licence come last in some lists.
    /// </summary>
    static int GetSortNull(UIShipListItemData a, UIShipListItemData b) =>
        a.Own is null || b.Own is null
            ? (a.Own is not null).CompareTo(b.Own is not null)
            : a.IsBehind.CompareTo(b.IsBehind);

    static int GetSortGradeValue(UIShipListItemData a, UIShipListItemData b) =>
        (b.tData.Grade, b.tData.HiddenGrade).CompareTo((a.tData.Grade, a.tData.HiddenGrade));

    static int GetSortLevelValue(UIShipListItemData a, UIShipListItemData b) =>
        (b.Own?.Level ?? 0).CompareTo(a.Own?.Level ?? 0);

    static int GetSortAPValue(UIShipListItemData a, UIShipListItemData b) => (b.Own?.AP ?? 0).CompareTo(a.Own?.AP ?? 0);

    static int GetSortEra(UIShipListItemData a, UIShipListItemData b, int era) =>
        (b.tData.Era_Type == era).CompareTo(a.tData.Era_Type == era);

    static int GetSortIndex(UIShipListItemData a, UIShipListItemData b) =>
        a.tData.ShipGroupId.CompareTo(b.tData.ShipGroupId);

    /// <summary>Ships in squads come first, in the order of their places.</summary>
    static int GetSortPlace(UIShipListItemData a, UIShipListItemData b)
    {
        return PlaceOf(a).CompareTo(PlaceOf(b));

        static int PlaceOf(UIShipListItemData ship) => ship.set_pos < 0 ? int.MaxValue : ship.set_pos;
    }

    static int ShipIdSort(UIShipListItemData a, UIShipListItemData b) => a.tData.id.CompareTo(b.tData.id);
}
