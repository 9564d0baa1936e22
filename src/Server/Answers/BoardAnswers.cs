using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The score boards of a player, with the power and progress of each side. They are updated after every answer.
/// </summary>
static class BoardAnswers
{
    public static void After(RequestContext context)
    {
        var boards = context.Data.BoardData;
        bool isNew = context.Account.HasNewBoards;
        isNew |= Update(boards.Light, SideType.LightSide, context);
        isNew |= Update(boards.Dark, SideType.DarkSide, context);
        if (isNew)
            context.Push(RenewalType.RenewalBoardData, boards);
        context.Account.HasNewBoards = false;
    }

    /// <summary>Updates the boards of a player who may be away, when the skills of the guild begin or end to count.</summary>
    internal static void AfterGuild(RequestContext context, Account member)
    {
        After(context.Of(member));
        member.HasNewBoards = true;
        context.Keep(member);
    }

    /// <summary>The stored number of a score.</summary>
    internal static long Packed(long score) => P_BoardData.FromScore(Math.Min(score, MostPoints));

    // Scores are sent in 28 bits, one of them for the sign.
    internal const int MostPoints = (1 << 27) - 1;

    /// <summary>Updates the boards of a side, and the power of its ships. True if a board has changed.</summary>
    static bool Update(long[] board, SideType side, RequestContext context)
    {
        var data = context.Data;
        long[] before = [.. board];
        // Ships that the tables no longer know don't count.
        var ships = data.ShipList.Values.Where(it => Row(it)?.type_side == side).ToArray();
        Set(BoardType.ArcWingGrade, ships.Sum(static it => Row(it)!.Grade));
        // All ships of a side together raise the values of each of them.
        var (power, hp, shield) = SideGrowth.ShareOf(ships, side);
        Set(BoardType.Power, power);
        Set(BoardType.HP, hp);
        Set(BoardType.Shield, shield);
        var owner = ShipOwner.Of(data, side, context.Guild?.Data.SkillList);
        foreach (var ship in ships)
        {
            Shipyard.UnlockSkills(ship, Row(ship)!);
            Shipyard.UpdatePower(ship, owner);
        }
        // A side is as strong as its best squad.
        Set(BoardType.AP, ships.Select(static it => it.AP).OrderDescending().Take(CDefine.MaxStageShip).Sum());
        board[(int)BoardType.MaxAP] = Math.Max(board[(int)BoardType.MaxAP], board[(int)BoardType.AP]);
        Set(BoardType.CampaignMission, Stars(side, data));
        Set(BoardType.Challenge, data.ChallengeData.GetBestScore(side));
        // These two belong to no side, and are stored once.
        if (side == SideType.LightSide)
        {
            Set(BoardType.BoostCardGrade, data.BoostCardList.Values.Sum(GradeOf));
            var achieved = data.QuestGroupData;
            Set(BoardType.AchievementLV, Tables.lvQuest.TotalAt(achieved.AcheivementLevel, achieved.AcheivementExp));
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

sealed partial class Account
{
    /// <summary>Whether the guild has changed the boards, so that the next reply has to bring them.</summary>
    public bool HasNewBoards;
}
