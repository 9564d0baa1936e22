namespace Vimra.Game;

/// <summary>Goods that the shop sells for a while.</summary>
public sealed class PickUpEvent : EventDateTimeBase<P_PickUpEventData>
{
    /// <summary>Whether goods of the shop are on sale now, by their row.</summary>
    public bool IsPickUp(int key) => Find(key) is not null;

    public P_PickUpEventData? Find(int key) => Running.FirstOrDefault(it => Utility.ToId(it.ShopRecordID) == key);

    protected override IEnumerable<P_PickUpEventData> Choose(IEnumerable<P_PickUpEventData> running) =>
        running.DistinctBy(static it => it.ShopRecordID);
}

/// <summary>Weeks in which case points buy other things.</summary>
public sealed class MileageShopEvent : EventDateTimeBase<P_GachaShopEventData>
{
    /// <summary>The group of goods that is on sale; 0 for the usual one.</summary>
    public int GetGroupID() => Running.Count > 0 ? Running[0].GroupID : 0;

    protected override IEnumerable<P_GachaShopEventData> Choose(IEnumerable<P_GachaShopEventData> running) =>
        running.OrderBy(static it => it.BeginDate);
}

public partial class PLAY_DATA
{
    public readonly PickUpEvent pickUpEvent = new();
    public readonly MileageShopEvent mileageShopEvent = new();
    public readonly ConsumptionEvent consumptionEvent = new();
    public readonly EventShortcutList eventShortcutList = new();
}
