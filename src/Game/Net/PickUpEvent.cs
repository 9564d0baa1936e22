namespace Vimra.Game;

/// <summary>Goods that the shop sells for a while.</summary>
public sealed class PickUpEvent : EventDateTimeBase<P_PickUpEventData>
{
    /// <summary>Whether goods of the shop are on sale now, by their row.</summary>
    public bool IsPickUp(int key) => Find(key) is not null;

    /// <summary>The running sale of goods, by their row in the shop; null if there is none.</summary>
    public P_PickUpEventData? Find(int key) => Running.FirstOrDefault(it => Utility.ToId(it.ShopRecordID) == key);

    protected override IEnumerable<P_PickUpEventData> Arrange(IEnumerable<P_PickUpEventData> running) =>
        running.DistinctBy(static it => it.ShopRecordID);
}

public partial class PLAY_DATA
{
    public readonly PickUpEvent pickUpEvent = new();
}
