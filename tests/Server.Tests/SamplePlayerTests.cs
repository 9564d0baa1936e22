/*
 * Logs in as the sample account and checks that its ships, items, cards, stars, letters and
 * friends are there, so that no screen is shown empty.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>The account with which single screens are shown.</summary>
public sealed class SamplePlayerTests : ServerTest
{
    [Fact]
    public void The_sample_player_has_something_for_every_screen()
    {
        LogIn(Server.AddSamplePlayer("91"));
        var data = Hub.userData;
        Assert.Equal(9, data.ShipList[data.FlagShip].GroupID);
        // The account owns exactly as many ships as the table has groups.
        Assert.Equal(Tables.dataShip.dicGroup.Count, data.ShipList.Count);
        Assert.NotEmpty(data.ItemList);
        Assert.NotEmpty(data.BoostCardList);
        Assert.Contains(data.StageGroupStateList.Values, static it => it.TotalStar > 0);
        Assert.NotEmpty(Letters());
        Assert.Equal(8, Ask<S2C_FriendList>(new C2S_FriendList()).FriendList!.Count);
    }
}
