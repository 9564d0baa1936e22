using Vimra.Game;

namespace Vimra.Server;

/// <summary>The boards of a player: how strong each side is, and how far. They follow whatever changes.</summary>
static class BoardAnswers
{
    public static void After(Visit visit)
    {
        var boards = visit.Data.BoardData;
        bool isNew = Update(boards.Light, SideType.LightSide, visit.Data);
        isNew |= Update(boards.Dark, SideType.DarkSide, visit.Data);
        if (isNew)
            visit.Push(RenewalType.RenewalBoardData, boards);
    }

    /// <summary>Scores stand in the upper bits of their numbers.</summary>
    internal static long Packed(long score) => Math.Min(score, MostPoints) << 36;

    internal const int MostPoints = (1 << 27) - 1;

    static bool Update(long[] board, SideType side, P_UserData data)
    {
        long[] before = [.. board];
        // Ships that the tables no longer know don't count.
        var ships = data.ShipList.Values.Where(it => Row(it)?.type_side == side).ToArray();
        // A side is as strong as its best squad.
        var squad = ships.OrderByDescending(static it => it.AP).Take(CDefine.MaxStageShip).ToArray();
        Set(BoardType.ArcWingGrade, ships.Sum(static it => Row(it)!.Grade));
        Set(BoardType.HP, squad.Sum(static it => it.HP));
        Set(BoardType.Shield, squad.Sum(static it => it.Shield));
        Set(BoardType.Power, squad.Sum(static it => it.Power));
        Set(BoardType.AP, squad.Sum(static it => it.AP));
        board[(int)BoardType.MaxAP] = Math.Max(board[(int)BoardType.MaxAP], board[(int)BoardType.AP]);
        Set(BoardType.CampaignMission, Stars(side, data));
        Set(BoardType.Challenge, data.ChallengeData.GetBestScore(side));
        if (side == SideType.LightSide)
        {
            Set(BoardType.BoostCardGrade, data.BoostCardList.Values.Sum(GradeOf));
            Set(BoardType.AchievementLV, data.QuestGroupData.AcheivementLevel);
        }
        return !board.AsSpan().SequenceEqual(before);

        void Set(BoardType type, float score) => board[(int)type] = Packed((long)score);
    }

    static SHIP_DATA? Row(P_ShipData ship) => Tables.dataShip.dic.GetValueOrDefault(Utility.ToId(ship.RecordID));

    static float GradeOf(P_BoostCardData card) =>
        Tables.dataBoostCard.m_Dic.GetValueOrDefault(Utility.ToId(card.RecordID))?.Grade ?? 0;

    static int Stars(SideType side, P_UserData data) =>
        data
            .StageGroupStateList.Where(it =>
                Tables.dataStageGroup.m_GroupDic.GetValueOrDefault(Utility.ToId(it.Key))?.SideType == side
            )
            .Sum(static it => it.Value.TotalStar);
}
