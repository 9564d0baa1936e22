using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Parts that several pages on planets share.</summary>
static class ReliefLook
{
    /// <summary>Shows the emblem of a side, or hides the image if there is no side.</summary>
    public static void Show(Image mark, SideType side)
    {
        mark.SetActive(side is SideType.LightSide or SideType.DarkSide);
        mark.Sprite = UIModelThumbs.Current?.GetSpriteSideLobby(side);
    }

    /// <summary>Shows the ships that the player has on a planet; none if the player doesn't support it.</summary>
    public static void ShowSquad(UILobbyShipCardMini[] cards, P_PlanetSupportData.PlanetData? planet) =>
        cards.ShowEach(
            planet?.ShipGroupIDList ?? [],
            static (card, group) => card.SetData(Utility.GetShipRecordId(group))
        );

    /// <summary>The picture of a planet's reward.</summary>
    public static Sprite? PictureOf(PLANET_SUPPORT_DATA row) =>
        row.RewardType1 == RewardType.Item && PLAY_DATA.ins.dataItem.dic.TryGetValue(row.RecordId1, out var item)
            ? UIModelThumbs.Current?.GetSpriteItem(item)
            : UIModelThumbs.Current?.GetSpriteItem(row.RewardType1);

    /// <summary>The picture of a planet's reward; null if the tables don't have the planet.</summary>
    public static Sprite? PictureOf(P_PlanetSupportData.PlanetData planet) =>
        PLAY_DATA.ins.dataPlanetSupport.dic.TryGetValue(Utility.ToId(planet.RecordID), out var row)
            ? PictureOf(row)
            : null;

    /// <summary>The colour for the percentage of the recommended points that a squad has.</summary>
    public static Color ColourOf(int percent) =>
        Color.Named(
            percent < 100 ? "danger"
            : percent > 100 ? "g5"
            : "paper"
        );
}
