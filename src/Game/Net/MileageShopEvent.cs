namespace Vimra.Game;

/// <summary>Weeks in which case points buy other things.</summary>
public sealed class MileageShopEvent : EventDateTimeBase<P_GachaShopEventData>
{
    /// <summary>The group of goods that is on sale; 0 for the usual one.</summary>
    public int GetGroupID() => Running.Count > 0 ? Running[0].GroupID : 0;

    protected override IEnumerable<P_GachaShopEventData> Arrange(IEnumerable<P_GachaShopEventData> running) =>
        running.OrderBy(static it => it.BeginDate);
}

public partial class PLAY_DATA
{
    public readonly MileageShopEvent mileageShopEvent = new();
}
