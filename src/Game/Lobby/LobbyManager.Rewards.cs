/*
 * Maps a reward's type and record id to a sprite: currencies and packs by type alone, portraits,
 * items and ship skills through their data tables.
 */
using Vimra.Engine;

namespace Vimra.Game;

// The part of the lobby that finds the pictures of rewards.
public partial class LobbyManager
{
    /// <summary>The picture of a reward; an empty one if it has none.</summary>
    public Sprite? GetRewardIcon(RewardType value, int RecordId)
    {
        var data = PLAY_DATA.ins;
        // The when guards do the lookup, so an id missing from its table doesn't throw: an Item
        // with an unknown RecordId fails its guard and falls to the last arm, the blank sprite,
        // like a type without an arm.
        return value switch
        {
            RewardType.Cash
            or RewardType.Money
            or RewardType.SocialPoint
            or RewardType.PlayToken
            or RewardType.CashPurchase
            or RewardType.MoneyPurchase
            or RewardType.GuildPoint => uiSprites.GetGoodsSquareSrite(value),
            RewardType.Thumbnail when data.dataThumbnail.dic.TryGetValue(RecordId, out var portrait) =>
                uiSprites.GetSpriteThumnail(portrait.Resource),
            RewardType.Item when data.dataItem.dic.TryGetValue(RecordId, out var item) => uiSprites.GetSpriteItem(item),
            RewardType.RewardPackData => uiSprites.GetItemSprite("Mail_PakegeBox"),
            RewardType.ShipSkill when data.dataShipSkill.dic.TryGetValue(RecordId, out var skill) =>
                uiSprites.GetShipSkillIcon(data.resShipSkillIcons.NameOf(skill.Icon)),
            _ => uiSprites.GetSprite(UIModelThumbs.blank),
        };
    }
}
