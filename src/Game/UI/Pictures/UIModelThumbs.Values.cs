using Vimra.Engine;

namespace Vimra.Game;

// The sprites for sides, currencies, items and cards.
public sealed partial class UIModelThumbs
{
    /// <summary>The sign of a currency, as it stands before prices.</summary>
    public Sprite? GetGoodsSprite(RewardType type) => OrBlank(Currency.Of(type)?.Sign);

    /// <summary>The sign of a currency for a square ground.</summary>
    public Sprite? GetGoodsSquareSrite(RewardType type) =>
        Currency.Of(type) is { SquareSign.Length: > 0 } it ? GetUILobbyIcon(it.SquareSign) : GetGoodsSprite(type);

    /// <summary>The picture of a currency, for cells that show it as an item.</summary>
    public Sprite? GetSpriteItem(RewardType type) => OrBlank(Currency.Of(type)?.Picture);

    public Sprite? GetSpriteItem(ITEM_DATA item)
    {
        string name = PLAY_DATA.ins?.resItemIcons.NameOf(item.Icon) ?? "";
        return name.Length == 0 ? GetSprite(blank) : GetItemSprite(name);
    }

    /// <summary>The icon of a skill, by its number in the tables.</summary>
    public static Sprite? SkillIcon(int icon) =>
        Current?.GetShipSkillIcon(PLAY_DATA.ins.resShipSkillIcons.NameOf(icon));

    /// <summary>The small picture of a pilot, by its number in the tables.</summary>
    public static Sprite? PilotIcon(int icon) => Current?.GetSpritePilot(PLAY_DATA.ins.resPilotIcons.NameOf(icon));

    /// <summary>Shows the sign of crystals, credits or fuel on a picture, bought ones too, and nothing for all else.</summary>
    public void GetSprite(ref Image image, RewardType type) =>
        image.Sprite = type
            is RewardType.Cash
                or RewardType.Money
                or RewardType.PlayToken
                or RewardType.CashPurchase
                or RewardType.MoneyPurchase
            ? GetGoodsSprite(type)
            : GetSprite(blank);

    /// <summary>The sign of a side on ship cards.</summary>
    /// <param name="era">One of <see cref="Eras"/>.</param>
    public Sprite? GetSpriteCardSideMark(int era, SideType side, bool isSmall) =>
        marks.TryGetValue((era, side), out var mark)
            ? GetSpriteCard(isSmall ? mark.SmallCard : mark.Card)
            : GetSprite(blank);

    public Sprite? GetSpriteSideMark(int era, SideType side) =>
        marks.TryGetValue((era, side), out var mark) ? GetUIPlayLobbySprite(mark.Lobby) : GetSprite(blank);

    /// <summary>The icon of a licence, or a white mark until the player has earned it.</summary>
    public Sprite? GetLicenceIcon(LICENSE_DATA licence) =>
        licence.IsHeld
            ? Sprite.Find(licence.Icon) ?? GetSpriteSideMark(licence.EraType, licence.SideType)
            : GetSpriteSideMark_W(licence.EraType, licence.SideType);

    /// <summary>The mark of a side and era for coloured grounds.</summary>
    public Sprite? GetSpriteSideMark_W(int era, SideType side) =>
        marks.TryGetValue((era, side), out var mark) ? GetUIPlayLobbySprite(mark.OnColour) : GetSprite(blank);

    public Sprite? GetPlayLobbySpriteClassMark(int era, SideType side) => ClassMark(era, side, "");

    public Sprite? GetPlayLobbySpriteFormAndClassMark(int CampaignId, SideType side) =>
        ClassMark(CampaignId, side, "_h44");

    public Sprite? GetSpriteSideLobby(SideType side) =>
        side switch
        {
            SideType.DarkSide => GetUILobbyIcon("icon_side_dark"),
            SideType.LightSide => GetUILobbyIcon("icon_side_light"),
            _ => GetSprite(blank),
        };

    /// <summary>The sign of a kind of item on its card.</summary>
    public Sprite? GetSpriteCardIcon(int main, int sub) =>
        ITEM_DATA_LIST.IsPurse(main, sub) ? GetSpriteCard("icon_card_gold")
        : ITEM_DATA_LIST.IsMaterial(main, sub) ? GetSpriteCard("icon_card_material")
        : ITEM_DATA_LIST.IsShipLevelUpItem(main, sub) ? GetSpriteCard("icon_card_levelup")
        : ITEM_DATA_LIST.IsSelectBox(main, sub) ? GetSpriteCard("icon_card_zentrite")
        : GetSprite(blank);

    public Sprite? GetHotTimeEventIcon(HotTimeEventCodeType type) =>
        type switch
        {
            HotTimeEventCodeType.AccountEXPUp => GetUILobbyIcon("HotEvent_ExpUp"),
            HotTimeEventCodeType.ShipSXPUp => GetUILobbyIcon("HotEvent_SxpUp"),
            HotTimeEventCodeType.CreditUp => GetUILobbyIcon("HotEvent_CreditUp"),
            HotTimeEventCodeType.PTDown => GetUILobbyIcon("HotEvent_Zentrite"),
            HotTimeEventCodeType.RewardUp => GetUILobbyIcon("HotEvent_RewardUp"),
            HotTimeEventCodeType.CPUp => GetUILobbyIcon("HotEvent_CpUp"),
            _ => GetSprite(blank),
        };

    /// <summary>The mark of a collection's ships, or of the kind of its boost cards.</summary>
    public Sprite? GetCollectionIcon(UICollectionGroupData group) =>
        group.m_GroupShipData is { } ships
            ? GetUIPlayLobbySprite(PLAY_DATA.ins.resShipBattleIcons.NameOf(ships.Icon))
            : GetSpriteBoostCardIcon(group.m_GroupBoostCardData!.Icon, isSmall: false);

    public Sprite? GetSpriteBoostCardIcon(BoostCardType type, bool isSmall)
    {
        var (small, large) = type switch
        {
            BoostCardType.Mix => ("icon_card_hybrid", "BoostType_Mix"),
            BoostCardType.Attack => ("icon_card_attack", "BoostType_Attack"),
            BoostCardType.Armor => ("icon_card_defense", "BoostType_Armor"),
            BoostCardType.Util => ("icon_card_utility", "BoostType_Util"),
            BoostCardType.Hero => ("icon_card_boosthero", "BoostType_Hero"),
            _ => ("", ""),
        };
        if (small.Length == 0)
            return GetSpriteBoostCard(blank);
        return isSmall ? GetSpriteCard(small) : GetUILobbyIcon(large);
    }

    Sprite? OrBlank(string? name) => string.IsNullOrEmpty(name) ? GetSprite(blank) : GetItemSprite(name);

    /// <summary>The pictures that stand for a side in an era.</summary>
    /// <param name="OnColour">
    /// For coloured grounds. Two sides have no white mark of their own: the early dark side keeps its usual one, and the late
    /// light side has that of the early one.
    /// </param>
    readonly record struct SideMark(string Card, string SmallCard, string Lobby, string OnColour, string Class);

    static readonly Dictionary<(int Era, SideType Side), SideMark> marks = new()
    {
        [(Eras.Classic, SideType.LightSide)] = new(
            "icon_Solvane",
            "icon_Solvane_s",
            "icon_Solvane_h56",
            "icon_Solvane_h56_w",
            "img_age_solvane"
        ),
        [(Eras.Classic, SideType.DarkSide)] = new(
            "icon_karrath",
            "icon_karrath_s",
            "icon_karrath_h56",
            "icon_karrath_h56",
            "img_age_karrath"
        ),
        [(Eras.Sequel, SideType.LightSide)] = new(
            "icon_Veyra",
            "icon_Veyra_s",
            "icon_Veyra_h56",
            "icon_Solvane_h56_w",
            "img_age_veyra"
        ),
        [(Eras.Sequel, SideType.DarkSide)] = new(
            "icon_Oskren",
            "icon_Oskren_s",
            "icon_Oskren_h64",
            "icon_Oskren_h64_w",
            "img_age_oskren"
        ),
    };

    /// <summary>Whatever isn't the light side has the mark of the dark one.</summary>
    Sprite? ClassMark(int era, SideType side, string size) =>
        marks.TryGetValue((era, side == SideType.LightSide ? side : SideType.DarkSide), out var mark)
            ? GetUIPlayLobbySprite(mark.Class + size)
            : GetSprite(blank);
}
