using Vimra.Game;

namespace Vimra.Server;

/// <summary>Gives the player portraits as soon as their conditions are met.</summary>
static class PortraitAnswers
{
    public static void After(RequestContext context)
    {
        // All would look new to a client that doesn't have the account yet. The next request brings those that are.
        if (context.IsLogin)
            return;
        var owned = context.Data.ThumbnailList;
        int before = owned.Count;
        foreach (var row in Tables.dataThumbnail.dic.Values)
            if (IsEarned(row, context.Data))
                owned.Add($"{row.Id}");
        if (owned.Count > before)
            context.Push(RenewalType.RenewalThumbnailList, owned);
    }

    static bool IsEarned(THUMBNAIL_DATA row, P_UserData data) =>
        row.UnlockCode switch
        {
            THUMBNAIL_DATA.UNLOCK_CODE.None => true,
            // Without a value any ship counts, else only those of this group.
            THUMBNAIL_DATA.UNLOCK_CODE.ShipGetCount => data.ShipList.Values.Count(it =>
                row.UnlockValue == 0 || it.GroupID == row.UnlockValue
            ) >= row.UnlockCount,
            THUMBNAIL_DATA.UNLOCK_CODE.AccountAPUp => Reaches(row, it => data.BoardData.GetScore(BoardType.MaxAP, it)),
            THUMBNAIL_DATA.UNLOCK_CODE.StageClear => Utility.IsClearStage(row.UnlockValue, data),
            THUMBNAIL_DATA.UNLOCK_CODE.EpicStageClear => data.EpicStageGroupList.Values.Any(story =>
                story.StageList.TryGetValue($"{row.UnlockValue}", out var stage) && stage.Clear
            ),
            THUMBNAIL_DATA.UNLOCK_CODE.Challenge_League => Reaches(
                row,
                it => data.ChallengeData.GetSeasonData(it).LeagueType
            ),
            _ => false,
        };

    /// <summary>Whether the side that the portrait names has come so far. If it names none, any side will do.</summary>
    static bool Reaches(THUMBNAIL_DATA row, Func<SideType, int> come) =>
        new[] { SideType.LightSide, SideType.DarkSide }.Any(side =>
            (row.UnlockValue == 0 || row.UnlockValue == (int)side) && come(side) >= row.UnlockCount
        );
}
