/*
 * Runs story battles from start to end, sells further entries and clears the daily counts. The
 * start checks access and entries but counts nothing; the end books the entries flown and, after a
 * clear, gives the rewards. Story fetches the one state object that these steps share, so changes
 * to it reach both the account and the reply.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Epic battles, which tell stories. They lend the ships, and each story has its entries a day.</summary>
static class EpicAnswers
{
    public static void NewDay(RequestContext context)
    {
        // Only the counts of the day are cleared; the stages in StageList keep their state.
        foreach (var story in context.Data.EpicStageGroupList.Values)
        {
            story.DailyPlayCount = 0;
            story.DailyCharge = 0;
        }
    }

    public static S2C_EpicStageStart Answer(C2S_EpicStageStart request, RequestContext context)
    {
        context.CheckOpen(UNLOCK_CONTENTS.Epic);
        var (stage, row) = Find(request.RecordID);
        // An UnlockStage of 0 means that no other stage has to be cleared first.
        Refusal.Unless(
            stage.UnlockStage == 0 || Utility.IsClearStage(stage.UnlockStage, context.Data),
            Result.SE_NotPrevStageClear
        );
        var story = Story(context, row);
        Refusal.Unless(story.DailyPlayCount < row.EnterCount, Result.SE_MaxStagePlay);
        // The ship list is empty because the player brings no ships of their own.
        context.BeginBattle(PLAY_DATA.PLAYMODE.EPIC, stage.Id, []);
        return new S2C_EpicStageStart { RecordID = $"{stage.Id}" };
    }

    public static S2C_EpicStageEnd Answer(C2S_EpicStageEnd request, RequestContext context)
    {
        var battle = context.EndBattle(PLAY_DATA.PLAYMODE.EPIC, request, request.Clear);
        var (stage, row) = Find($"{battle.Stage}");
        var story = Story(context, row);
        // Entries are booked before the test for a clear, so a defeat is booked as well.
        story.DailyPlayCount += context.EntriesFlown;
        var reply = new S2C_EpicStageEnd
        {
            RecordID = $"{stage.Id}",
            StageData = RequestContext.StateOf(story.StageList, stage),
            StageGroupStateData = story,
        };
        if (!request.Clear)
            return reply;
        // Clear must be read before it is set, or no clear would count as the first and
        // First_RewardGroupId would never be drawn.
        bool isFirst = !reply.StageData.Clear;
        reply.StageData.Clear = true;
        reply.SetClear(isFirst);
        var bonuses = new Bonuses(context, HotTimeEventType.EpicEvent, row.Side_Type);
        reply.ExRewardedList = bonuses.DrawAll(isFirst ? stage.First_RewardGroupId : stage.RewardGroupId);
        reply.EventInfoList = bonuses.Applied;
        context.RewardStars(stage, request, reply.StageData, reply);
        context.Collect(stage, request, reply);
        return reply;
    }

    public static S2C_ChargeEpicStage Answer(C2S_ChargeEpicStage request, RequestContext context)
    {
        if (!Tables.dataEpicGroup.dic.TryGetValue(Utility.ToId(request.GroupID), out var row))
            throw new Refusal(Result.SE_DataMismatchStage);
        var story = Story(context, row);
        // RefillEntries gets both counters by reference and runs before the story is put into the
        // reply, which therefore shows the counts after the refill.
        return new S2C_ChargeEpicStage
        {
            Pay = context.RefillEntries(row.ChargeID, ref story.DailyCharge, ref story.DailyPlayCount),
            EpicStageGroupData = story,
        };
    }

    /// <summary>
    /// A stage whose group is missing from the tables is refused just like an unknown stage.
    /// </summary>
    static (EPIC_STAGE_DATA, EPIC_STAGE_GROUP_DATA) Find(string? id) =>
        Tables.dataEpicStage.dic.TryGetValue(Utility.ToId(id), out var stage)
        && Tables.dataEpicGroup.dic.TryGetValue(stage.StageGroupID, out var row)
            ? (stage, row)
            : throw new Refusal(Result.SE_DataMismatchStage);

    /// <summary>The player's state in a story. It is created on the first call.</summary>
    static P_EpicStageGroupData Story(RequestContext context, EPIC_STAGE_GROUP_DATA row)
    {
        // The reset time is set anew on each call, so a state created on an earlier day doesn't
        // keep an old one.
        var story = context.Data.EpicStageGroupList.GetOrAdd($"{row.ID}");
        story.RecordID = $"{row.ID}";
        story.NextResetTime = context.Tomorrow;
        return story;
    }
}
