using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The look of a thing that can be owned or won, as its icon shows it.</summary>
/// <param name="Icon">The picture; null if there is none of it.</param>
/// <param name="Kind">The sign of its kind, for the corner; null for none.</param>
readonly record struct RewardLook(Sprite? Icon, int Grade = 1, Sprite? Kind = null)
{
    public static RewardLook Of(RewardType type, int id)
    {
        var data = PLAY_DATA.ins;
        if (UIModelThumbs.Current is not { } sprites)
            return default;
        return type switch
        {
            RewardType.Item => data.dataItem.dic.TryGetValue(id, out var item) ? Of(item, sprites) : default,
            RewardType.Ship when data.dataShip.dic.TryGetValue(id, out var ship) => new(
                ShipPicture(ship.ShipGroupId),
                ship.Grade
            ),
            RewardType.BoostCard when data.dataBoostCard.m_Dic.TryGetValue(id, out var card) => new(
                sprites.GetSpriteBoostCard(card.Image),
                card.Grade,
                sprites.GetSpriteBoostCardIcon(card.Card_Type, isSmall: true)
            ),
            RewardType.Thumbnail when data.dataThumbnail.dic.TryGetValue(id, out var portrait) => new(
                sprites.GetSpriteThumnail(portrait.Resource)
            ),
            RewardType.ShipSkill when data.dataShipSkill.dic.TryGetValue(id, out var skill) => new(
                sprites.GetShipSkillIcon(data.resShipSkillIcons.NameOf(skill.Icon))
            ),
            RewardType.SpecialScout when data.dataScout.dic.TryGetValue(id, out var scout) => new(
                Sprite.Find("icon_toast_scout"),
                scout.Grade
            ),
            RewardType.RewardPackData => new(sprites.GetItemSprite("Mail_PakegeBox")),
            _ => new(sprites.GetSpriteItem(type)),
        };
    }

    // The icons of tapes and paints show their ship, with a sign in the corner to tell them from it.
    static RewardLook Of(ITEM_DATA item, UIModelThumbs sprites)
    {
        if (ITEM_DATA_LIST.IsDataTape(item.MainType, item.SubType))
            return new(ShipPicture(item.Value), item.Grade, Sprite.Find("item/tape"));
        if (ITEM_DATA_LIST.IsDecal(item.MainType, item.SubType))
            return new(Sprite.Find(PLAY_DATA.ins.dataShip.GetShipIcon(item.id)), Kind: Sprite.Find("icon_card_decal"));
        bool hasSign = ITEM_DATA_LIST.IsIcon(item.MainType, item.SubType);
        return new(
            sprites.GetSpriteItem(item),
            item.Grade,
            hasSign ? sprites.GetSpriteCardIcon(item.MainType, item.SubType) : null
        );
    }

    static Sprite? ShipPicture(int group) => Sprite.Find(PLAY_DATA.ins.dataShip.GetShipOriginalIcon(group));
}
