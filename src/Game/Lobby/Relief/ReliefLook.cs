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

    /// <summary>
    /// The players with the highest contributions to a planet, of both sides, ranked anew together. The account's own player is
    /// among them if the server has listed them, or if the contribution is large enough.
    /// </summary>
    /// <returns>Empty until the server has sent the points of the planet.</returns>
    public static List<(SideType Side, UIRankingItemData Data)> RankersOf(P_PlanetSupportData.PlanetData planet)
    {
        if (NetworkManager.ins.dataGlobal.GetValueOrDefault(planet.RecordID) is not { } all)
            return [];
        var account = NetworkManager.ins.userData;
        var players = all
            .DarkRankingList.Select(static it => (Side: SideType.DarkSide, Data: it))
            .Concat(all.LightRankingList.Select(static it => (Side: SideType.LightSide, Data: it)))
            .ToList();
        // The account knows a newer score of its own player than the server's list.
        bool wasListed = players.RemoveAll(it => it.Data.UserID == account._id) > 0;
        if (
            wasListed
            || planet.Contribute > 0
                && planet.Contribute >= PLAY_DATA.ins.dataSystem.GetValue("PlanetSupport_RankingPoint", 1)
        )
            players.Add((planet.Side, EntryOf(account, planet.Contribute)));
        players = [.. players.OrderByDescending(static it => it.Data.Score)];
        // The server ranks each side by itself.
        for (int i = 0; i < players.Count; i++)
            players[i].Data.Ranking = i + 1;
        return [.. players.Select(static it => (it.Side, new UIRankingItemData(it.Data)))];
    }

    static P_RankingData EntryOf(P_UserData account, int score) =>
        new()
        {
            UserID = account._id,
            Name = account.Name,
            CountryCode = account.CountryCode,
            Thumbnail = account.Thumbnail,
            GuildName = account.GuildName,
            Score = score,
        };
}
