namespace Vimra.Game;

// Which stages an account has opened and cleared. Those that take an account serve the server, too.
public static partial class Utility
{
    public static bool IsUnLockStage(int stageid, P_UserBase? account = null)
    {
        account ??= Own;
        return Stage(stageid) is { } stage
            && account.StageGroupStateList.ContainsKey($"{stage.StageGroupID}")
            && (stage.UnlockStage == 0 || IsClearStage(stage.UnlockStage, account));
    }

    /// <summary>
    /// Whether a stage is cleared. The account stores the furthest cleared stage of each chapter; all before it are cleared, too.
    /// </summary>
    public static bool IsClearStage(int stageid, P_UserBase? account = null) =>
        Stage(stageid) is { } stage && GetLastStagePre(stage.StageGroupID, account) >= stage.PreviousStage;

    /// <summary>The position of the furthest cleared stage in a chapter; -1 for none.</summary>
    public static int GetLastStagePre(int stagegroupid, P_UserBase? account = null) =>
        (account ?? Own).StageGroupStateList.TryGetValue($"{stagegroupid}", out var state)
        && Stage(ToId(state.LastStageRecordID)) is { } last
            ? last.PreviousStage
            : -1;

    /// <summary>
    /// Whether a stage of the daily battles is open. The first one always is, the others only while their battle is running.
    /// </summary>
    public static bool IsUnLockDailyBattleStage(int stageid) =>
        PLAY_DATA.ins.dataDailyBattleStage.dic.TryGetValue(stageid, out var stage)
        && (
            stage.UnlockStage == 0
            || NetworkManager.ins.DailyBattle.ContainsKey($"{stage.StageGroupID}")
                && PLAY_DATA.ins.clearDailyBattleStage.Contains(stage.UnlockStage)
        );

    public static bool IsUnLockEventStage(int stageid) =>
        PLAY_DATA.ins.dataEventStage.dic.TryGetValue(stageid, out var stage)
        && (stage.UnlockStage == 0 || PLAY_DATA.ins.clearEventStage.Contains(stage.UnlockStage));

    /// <summary>Whether the condition of a chapter is met.</summary>
    /// <param name="lv">The account level that is needed in any case.</param>
    public static bool IsUnLockContent(
        STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE code,
        string value,
        int lv,
        P_UserBase? account = null
    )
    {
        account ??= Own;
        return account.Level >= lv
            && code switch
            {
                STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.None => true,
                STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.ShipGet => value
                    .Split('_')
                    .All(account.ShipList.ContainsKey),
                STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.StageClear => IsClearStage(ToId(value), account),
                STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.StageOpen => IsUnLockStage(ToId(value), account),
                STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.LicenseOpen => account.LicenseList.Contains(value),
                _ => false,
            };
    }

    /// <summary>
    /// The last open stage before a closed one, to which shortcuts lead; -1 for none. Once a harder level opens, it is the furthest
    /// one of that.
    /// </summary>
    /// <param name="side">The side of the campaign; Max for that of the flagship.</param>
    /// <param name="era">The era of the campaigns; 0 for all.</param>
    public static int GetCurStage(SideType side = SideType.Max, int era = 0)
    {
        var data = PLAY_DATA.ins;
        if (side == SideType.Max && FlagShip is var (_, ship))
            side = ship.type_side;
        int lastOpen = -1;
        foreach (var campaign in data.dataCampaign.m_Dic)
        {
            int lastBeforeClosed = -1;
            foreach (var group in data.dataStageGroup.m_Dic.GetValueOrDefault(campaign.CampaignID) ?? [])
            {
                if (group.SideType != side || era != 0 && group.EraType != era)
                    continue;
                var stages = data.dataStage.dicGroup.GetValueOrDefault(group.StageGroupID) ?? [];
                int openCount = stages.TakeWhile(static it => IsUnLockStage(it.Id)).Count();
                if (openCount > 0)
                    lastOpen = stages[openCount - 1].Id;
                // No return yet: the groups of harder levels follow in the same campaign.
                if (openCount < stages.Count)
                    lastBeforeClosed = lastOpen;
            }
            if (lastBeforeClosed != -1)
                return lastBeforeClosed;
        }
        return lastOpen;
    }

    /// <summary>Whether an account has the licence for a side and an era.</summary>
    public static bool IsLicense(SideType side, int era, P_UserBase? account = null) =>
        PLAY_DATA.ins.dataLicenseData.list.Find(it => it.SideType == side && it.EraType == era) is { } licence
        && (account ?? Own).LicenseList.Contains($"{licence.Id}");

    static P_UserData Own => NetworkManager.ins.userData;

    static STAGE_DATA? Stage(int id) => PLAY_DATA.ins.dataStage.dic.GetValueOrDefault(id);
}
