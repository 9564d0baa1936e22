namespace Vimra.Game;

/// <summary>The common ranking of both sides by their contributions to a planet.</summary>
static class ReliefRanking
{
    /// <summary>
    /// The players of both sides, the best first. The account's own player is among them if the server has listed them, or if the
    /// contribution is large enough.
    /// </summary>
    /// <returns>Empty until the server has sent the points of the planet.</returns>
    public static List<(SideType Side, UIRankingItemData Data)> Of(P_PlanetSupportData.PlanetData planet)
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
        // The server ranks each side by itself. Its records get the common ranks, because nothing else reads them.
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
