using Vimra.Game;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Server.Tests;

/// <summary>The places that the popup of an item leads to.</summary>
public sealed class ItemSourceTests : ServerTest
{
    [Fact]
    public void Items_are_available_in_the_places_that_their_popup_leads_to()
    {
        LogIn();
        foreach (var item in Tables.dataItem.dic.Values)
        {
            // Not for boxes, packages and tickets.
            if (item is { MainType: 5, SubType: 3 or 5 or 7 or 8 })
                continue;
            foreach (var place in UILobbyItemPopup.PlacesOf(item))
                Assert.True(IsThere(item, place), $"{item.id}: {place}");
        }
    }

    [Fact]
    public void The_way_to_errands_leads_to_some_that_bring_the_item()
    {
        foreach (var item in Tables.dataItem.dic.Values)
            if (Tables.dataRader.m_Dic.GetValueOrDefault(item.raderId) is { } ways)
                foreach (var (code, side) in ways.RaderCode.Zip(ways.RaderValue))
                    if (code == RaderCode.ScoutMove)
                        Assert.All(
                            Tables.dataScout.dicSideGroup.Where(it => side is "0" || side == $"{(int)it.Key}"),
                            it =>
                                Assert.Contains(
                                    it.Value.Values,
                                    errand => errand.Rewards.Any(gift => gift.RecordID == $"{item.id}")
                                )
                        );
    }

    bool IsThere(ITEM_DATA item, UIRaderListData place) =>
        place.m_RaderCode switch
        {
            RaderCode.ShopMove => Tables.dataShop.dic.Values.Any(it =>
                $"{(int)it.TabId}" == place.m_Radervalue && IsIn(item, it)
            ),
            RaderCode.MileageShopMove => Tables.dataGachaShop.dic.Exists(it =>
                IsItem(item, it.RewardType, Utility.ToId(it.RecordId))
            ),
            RaderCode.SupplyMove => Tables.dataSupplies.dic.Values.Any(it => it.Reward.Any(group => IsIn(item, group))),
            RaderCode.ScoutMove => Tables.dataScout.dic.Values.Any(it =>
                it.RewardGroupId.Split('_').Any(group => IsIn(item, Utility.ToId(group)))
            ),
            _ => true,
        };

    bool IsIn(ITEM_DATA item, SHOP_DATA goods) =>
        IsItem(item, goods.RewardType, goods.RecordId)
        || IsItem(item, goods.Bonus_RewardType, goods.Bonus_RecordId)
        || IsIn(item, goods.RecordId);

    bool IsIn(ITEM_DATA item, int rewardGroup) =>
        Tables.dataReward.dicGroup.TryGetValue(rewardGroup, out var rewards)
        && rewards.Exists(it => IsItem(item, it.RewardType, it.RecordId));

    /// <summary>Whether a reward is the item. Ships that the player already has turn into data tapes.</summary>
    bool IsItem(ITEM_DATA item, RewardType type, int record) =>
        type switch
        {
            RewardType.Item => record == item.id,
            RewardType.Ship => Tables.dataShip.dic.GetValueOrDefault(record)?.TapeDriveItemId == item.id,
            _ => Utility.GetRecoridID(type) == item.id,
        };
}
