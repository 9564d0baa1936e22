using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The order of portraits: those that one has, then by what they raise.</summary>
public sealed class PortraitOrderTests : GameTest
{
    // The orders, as they stand in the menu of the list
    const int ByFirepower = 0;
    const int ByHull = 1;
    const int BySpeed = 2;

    [Theory]
    [InlineData(ByFirepower, 3, 1, 2, 5, 4)]
    [InlineData(ByHull, 1, 3, 2, 5, 4)]
    [InlineData(BySpeed, 3, 1, 2, 4, 5)]
    public void Owned_ones_come_first_and_then_what_raises_most(int order, params int[] portraits)
    {
        new Node("hub").Add<NetworkManager>().userData.ThumbnailList = ["1", "2", "3"];
        THUMBNAIL_DATA[] all =
        [
            Row(1, (StatCode.Thumb_HP, 200)),
            Row(2),
            Row(3, (StatCode.Thumb_Powercore, 100), (StatCode.Thumb_MoveSpeed, 100)),
            Row(4, (StatCode.Thumb_MoveSpeed, 300)),
            // If a portrait raises the same stat twice, the later value counts.
            Row(5, (StatCode.Thumb_Powercore, 100), (StatCode.Thumb_Powercore, 200), (StatCode.Thumb_HP, 100)),
        ];
        Assert.Equal(portraits, UILobbyThumbnail.InOrder(all, order).Select(static it => it.Id));
    }

    static THUMBNAIL_DATA Row(int id, params (StatCode Code, int Value)[] stats) =>
        new()
        {
            Id = id,
            StatCode = [.. stats.Select(static it => it.Code)],
            StatValue = [.. stats.Select(static it => it.Value)],
        };
}
