/*
 * Compares the places that item popups lead to with the tables that say where items come from.
 * Both tests query for items whose way leads to nothing and expect an empty result, so a failure
 * shows the items by their id. The first takes the places from UILobbyItemPopup and lets IsThere
 * search the table that belongs to each; IsIn and IsItem then compare single rewards. The second
 * reads the table of ways itself and looks at errands side by side.
 */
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
        var missing =
            from item in Tables.dataItem.dic.Values
            where !IsContainer(item)
            from place in UILobbyItemPopup.PlacesOf(item)
            where !IsThere(item, place)
            select $"{item.id}: {place}";
        Assert.Empty(missing);
    }

    /// <summary>Whether an item is a package, a box or a ticket. Their popups lead to places where they are opened.</summary>
    static bool IsContainer(ITEM_DATA item) => item is { MainType: 5, SubType: 3 or 5 or 7 or 8 };

    [Fact]
    public void The_way_to_errands_leads_to_some_that_bring_the_item()
    {
        // RaderCode and RaderValue are parallel lists, which Zip pairs up by position. A way with
        // the value "0" has to hold for each side in the table, so an errand on just one side is
        // not enough; another value is checked only against the side with that number. This is
        // stricter than IsThere, which accepts an errand of either side.
        var missing =
            from item in Tables.dataItem.dic.Values
            where Tables.dataRader.m_Dic.ContainsKey(item.raderId)
            let ways = Tables.dataRader.m_Dic[item.raderId]
            from way in ways.RaderCode.Zip(ways.RaderValue)
            where way.First == RaderCode.ScoutMove
            from side in Tables.dataScout.dicSideGroup
            where way.Second == BothSides || way.Second == $"{(int)side.Key}"
            where !side.Value.Values.Any(errand => errand.Rewards.Any(it => it.RecordID == $"{item.id}"))
            select $"{item.id}: no errand of {side.Key} brings it";
        Assert.Empty(missing);
    }

    // Stands for a side in the table of ways.
    const string BothSides = "0";

    /// <summary>
    /// The code of the place decides which table is searched, and its value matters only for stages
    /// and tabs of the shop. A stage fits if an entry of the item ends in "_" and the value: for 3,
    /// "a_3" fits and "a_13" does not. Codes without a branch of their own count as there.
    /// </summary>
    bool IsThere(ITEM_DATA item, UIRaderListData place) =>
        place.m_RaderCode switch
        {
            // Every stage pays credits.
            RaderCode.StageMove => IsItem(item, RewardType.Money, 0)
                || item.RadarStageMove.Any(it => it.EndsWith($"_{place.m_Radervalue}")),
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

    /// <summary>
    /// Goods can bring the item directly, as a bonus, or inside a reward group. The last check
    /// reads RecordId as the number of such a group.
    /// </summary>
    bool IsIn(ITEM_DATA item, SHOP_DATA goods) =>
        IsItem(item, goods.RewardType, goods.RecordId)
        || IsItem(item, goods.Bonus_RewardType, goods.Bonus_RecordId)
        || IsIn(item, goods.RecordId);

    /// <summary>
    /// A number without a reward group gives false and does not throw, so callers can pass record
    /// numbers that may not be groups.
    /// </summary>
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
