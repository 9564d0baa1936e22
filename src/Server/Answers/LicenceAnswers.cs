/*
 * Starts and settles licence flights, keeping per licence the highest stage cleared. A start looks
 * up the stage, checks the licence's condition and the pilot's progress, then begins a battle
 * under the stage's id. The end must follow such a start, because it takes the stage from that
 * battle. Only a first clear pays rewards and moves progress on.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>Flights for a pilot's licence. The last one earns it.</summary>
static class LicenceAnswers
{
    public static S2C_LicenseStageStart Answer(C2S_LicenseStageStart request, RequestContext context)
    {
        var (stage, licence) = Find(request.RecordID);
        Refusal.Unless(LICENSE_DATA_LIST.IsConditionCheck(licence, context.Data), Result.SE_NotOpenedStageGroup);
        // Ids serve as progress: after stage 12, a stage with UnlockStage 12 may start, one with
        // 13 is refused.
        Refusal.Unless(Last(context, licence) >= stage.UnlockStage, Result.SE_NotPrevStageClear);
        context.CheckSquad(request.ShipList, new LicenceSortie(stage) { Account = context.Data });
        context.BeginBattle(PLAY_DATA.PLAYMODE.LICENSE_STAGE, stage.Id, request.ShipList);
        return new S2C_LicenseStageStart { RecordID = $"{stage.Id}" };
    }

    public static S2C_LicenseStageEnd Answer(C2S_LicenseStageEnd request, RequestContext context)
    {
        var battle = context.EndBattle(PLAY_DATA.PLAYMODE.LICENSE_STAGE, request, request.Clear);
        var (stage, licence) = Find($"{battle.Stage}");
        var data = context.Data;
        var reply = new S2C_LicenseStageEnd
        {
            RecordID = $"{stage.Id}",
            LicenseList = data.LicenseList,
            LicenseStageList = data.LicenseStageList,
        };
        if (!request.Clear)
            return reply;
        // Must be read before the progress is overwritten below. With 12 stored, clearing 12 or 11
        // again is not a first clear, so progress never drops.
        bool isFirst = Last(context, licence) < stage.Id;
        reply.SetClear(isFirst);
        if (!isFirst)
            return reply;
        reply.ExRewardedList = context.DrawAll(stage.First_RewardGroupId);
        context.Collect(stage, request, reply);
        data.LicenseStageList[$"{licence.Id}"] = $"{stage.Id}";
        // New accounts already hold a licence from LoginAnswers.Begin, so the list is checked to
        // avoid a duplicate.
        if (
            stage.Id == Tables.dataLicenseStageData.GetLastRecordID(licence.Id)
            && !data.LicenseList.Contains($"{licence.Id}")
        )
            data.LicenseList.Add($"{licence.Id}");
        CampaignAnswers.OpenChapters(context);
        return reply;
    }

    static (LICENSE_STAGE_DATA, LICENSE_DATA) Find(string? id) =>
        Tables.dataLicenseStageData.dic.TryGetValue(Utility.ToId(id), out var stage)
        && Tables.dataLicenseData.dic.TryGetValue(stage.LicenseID, out var licence)
            ? (stage, licence)
            : throw new Refusal(Result.SE_DataMismatchStage);

    /// <summary>
    /// Without an entry, ToId receives null, and its result decides which stage may come first.
    /// </summary>
    static int Last(RequestContext context, LICENSE_DATA licence) =>
        Utility.ToId(context.Data.LicenseStageList.GetValueOrDefault($"{licence.Id}"));
}
