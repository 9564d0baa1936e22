/*
 * Checks that a page of the collection which stays open follows the gifts that the player takes.
 * The account gets a ship for every entry of one group, the page is opened on that group, and the
 * effects of two gifts are compared before and after the first is taken.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Pages of the collection that stay open while the player takes gifts.</summary>
public sealed class CollectionScreenTests : SceneTest
{
    [Fact]
    public void A_gift_that_was_taken_shines_no_more_on_the_page_of_its_group()
    {
        var row = Tables.dataCollectionShipGroup.m_Dic.Values.First();
        Prepare(context =>
        {
            context.Data.Level = 20;
            // With the whole group owned, both the first and the second gift are ready.
            foreach (var it in Tables.dataCollectionShip.m_GroupDic[row.GroupId])
                context.Give(
                    RewardType.Ship,
                    Tables.dataShip.dic.Values.First(ship => ship.ShipGroupId == it.ShipGroupId).id,
                    1
                );
        });
        LogIn();
        FetchLobby();
        Scenes.Open(PLAY_DATA.SCENE_LOBBY);
        Settle();
        var page = LobbyManager.ins.Find<UILobbyCollectionShipList>()!;
        page.Show(new UICollectionGroupData(row), 0);
        Settle();
        var gifts = page.steps.steps.objStar_P_FX;
        Assert.True(gifts[0].IsActive);
        Assert.True(gifts[1].IsActive);
        // Step 1 belongs to index 0, so the first effect has to go out while the second stays on.
        Hub.SendRewardCollectionShipGroup(row.GroupId, 1);
        Settle();
        Assert.False(gifts[0].IsActive);
        Assert.True(gifts[1].IsActive);
    }
}
